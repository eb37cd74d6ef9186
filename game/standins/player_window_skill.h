/*
 * A player sub view that ignores the duo skill switch and does not call ACT_DuoSkillClickAble
 * itself.
 */
#pragma once

#include "game/ui/characters/base_player_sub_view.h"

namespace zorvane {

class PlayerWindow_Skill : public BasePlayerSubView {
    FIELDS(PlayerWindow_Skill, BasePlayerSubView)
public:
    void SetDuoSkill(bool) {}
    engine::Action<bool> ACT_DuoSkillClickAble;
};

}  // namespace zorvane
