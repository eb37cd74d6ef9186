/*
 * Holds CollectionWindow's COMPONENT line, in one source file.
 */
#include "game/standins/collection_window.h"

namespace zorvane {

COMPONENT(CollectionWindow)

}  // namespace zorvane
