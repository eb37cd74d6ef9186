#include "game/ui/stages/entry/popup_stage_info.h"

namespace zorvane {

// No series ever begins.
void PopupStageInfo::OnClickStoryRepeatBattle() {}

}  // namespace zorvane
