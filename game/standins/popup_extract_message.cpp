/*
 * Holds the COMPONENT line of PopupExtractMessage, whose SetData is inline.
 */
#include "game/standins/popup_extract_message.h"

namespace zorvane {

COMPONENT(PopupExtractMessage)

}  // namespace zorvane
