#include "engine/widgets/press_listener.h"

namespace engine {

COMPONENT(PressListener)

}  // namespace engine
