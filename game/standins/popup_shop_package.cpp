/*
 * Holds the COMPONENT line of PopupShopPackage, whose SetData is inline.
 */
#include "game/standins/popup_shop_package.h"

namespace zorvane {

COMPONENT(PopupShopPackage)

}  // namespace zorvane
