#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/stages/towers/floors.h"

namespace zorvane {

// A floor in a tower's list: its number, whether it is cleared, locked or next, and whether it is the chosen one.
class TowerStageItem : public engine::Component {
    FIELDS(TowerStageItem, engine::Component, m_Button, m_FrameSprite, m_STATE_NOR, m_STATE_Lock, m_STATE_Complete,
           m_Boss, m_Focus, m_FocusLabel, m_FocusLabel_Normal, m_FocusLabel_Complete, m_FocusLabel_Lock, m_Effect)
public:
    void SetData(const Floor& data, eTowerStageState state);
    void SetFocus(bool isFocus, bool isEffect);
    void SetEffect(bool isEffect) { engine::show(m_Effect, isEffect); }
    engine::Action<const Floor&> ACT_CLICK;

    void started() override { onClick(m_Button, this, &TowerStageItem::OnClickButton); }

protected:
    virtual std::string floorText(int floorNo) const { return std::to_string(floorNo); }
    virtual void SetState(eTowerStageState state);

private:
    void OnClickButton() { ACT_CLICK(Floor(m_TowerStageData)); }  // the action fills this row anew

    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Sprite> m_FrameSprite;
    engine::Ref<engine::Object> m_STATE_NOR, m_STATE_Lock, m_STATE_Complete, m_Boss, m_Focus, m_Effect;
    engine::Ref<engine::Label> m_FocusLabel, m_FocusLabel_Normal, m_FocusLabel_Complete, m_FocusLabel_Lock;
    Floor m_TowerStageData;
};

// The underground's floors have a text for their number, and covers in place of a frame that changes.
class MonthlyTowerStageItem : public TowerStageItem {
    FIELDS(MonthlyTowerStageItem, TowerStageItem, m_FrameSprite_Off, m_FrameSprite_Complete)
protected:
    std::string floorText(int floorNo) const override;
    void SetState(eTowerStageState state) override;

private:
    engine::Ref<engine::Object> m_FrameSprite_Off, m_FrameSprite_Complete;
};

}  // namespace zorvane
