#include "game/match/combat/figure_look.h"
namespace zorvane {
COMPONENT(FigureLook)
void FigureLook::Dress(int, int) {}
}  // namespace zorvane
