/*
 * Draws one row of a tower's list from a floor and its state. `SetData` fills the number labels
 * and calls the virtual `SetState`, so the underground's row adds its covers without a `SetData`
 * of its own. `SetFocus` decides which labels are switched on.
 */
#include "game/ui/stages/towers/tower_stage_item.h"

#include "engine/base/format.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::show;
using State = eTowerStageState;

COMPONENT(TowerStageItem)
COMPONENT(MonthlyTowerStageItem)

void TowerStageItem::SetData(const Floor& data, State state) {
    m_TowerStageData = data;
    // The four labels carry the same text, so a change of focus needs no new one.
    for (const auto& label : {m_FocusLabel, m_FocusLabel_Normal, m_FocusLabel_Complete, m_FocusLabel_Lock})
        setText(label, floorText(data.FloorNum));
    SetState(state);
    show(m_Boss, data.isBoss);
}

void TowerStageItem::SetState(State state) {
    show(m_STATE_NOR, state == State::None);
    show(m_STATE_Lock, state == State::Lock);
    show(m_STATE_Complete, state == State::Complete);
    setSprite(m_FrameSprite, state == State::None ? "ChallengeTower_Floor_On" : "ChallengeTower_Floor_Off");
}

void TowerStageItem::SetFocus(bool isFocus, bool isEffect) {
    show(m_Focus, isFocus);
    SetEffect(isEffect);
    show(m_FocusLabel, isFocus);
    for (const auto& label : {m_FocusLabel_Normal, m_FocusLabel_Complete, m_FocusLabel_Lock}) show(label, !isFocus);
}

std::string MonthlyTowerStageItem::floorText(int floorNo) const {
    return engine::format(GetUIText("Challenge_UndergroundStadium_Floor"), floorNo);
}

void MonthlyTowerStageItem::SetState(State state) {
    // With None both covers below are hidden, which leaves the frame sprite set by the base.
    TowerStageItem::SetState(state);
    show(m_FrameSprite_Off, state == State::Lock);
    show(m_FrameSprite_Complete, state == State::Complete);
}

}  // namespace zorvane
