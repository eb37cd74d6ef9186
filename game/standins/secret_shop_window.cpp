/*
 * Holds the COMPONENT line of SecretShopWindow, whose Init is inline.
 */
#include "game/standins/secret_shop_window.h"

namespace zorvane {

COMPONENT(SecretShopWindow)

}  // namespace zorvane
