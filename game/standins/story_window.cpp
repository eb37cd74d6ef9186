#include "game/standins/story_window.h"

namespace zorvane {

COMPONENT(StoryWindow)

}  // namespace zorvane
