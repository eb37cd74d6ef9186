/*
 * Holds ChallengeWindow's COMPONENT line, in one source file.
 */
#include "game/standins/challenge_window.h"

namespace zorvane {

COMPONENT(ChallengeWindow)

}  // namespace zorvane
