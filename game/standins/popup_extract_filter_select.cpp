/*
 * Holds the COMPONENT line of PopupExtractFilterSelect, whose SetFilter is inline.
 */
#include "game/standins/popup_extract_filter_select.h"

namespace zorvane {

COMPONENT(PopupExtractFilterSelect)

}  // namespace zorvane
