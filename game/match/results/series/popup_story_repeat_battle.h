#pragma once

#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

enum class eRepeatBattleSpeed : int;
enum class eStageType : int;

// Sets a series up: how many matches, or in the underground stadium up to which floor, and how they are played.
class PopupStoryRepeatBattle : public PopupBase {
    FIELDS(PopupStoryRepeatBattle, PopupBase, m_lblTitle, lb_repeatCountDesc, lb_repeatCountDescInfo, lb_optionTitle,
           lb_repeatSpeedTitle, countLabel, m_inputCount, btn_Left, shoesSlider, btn_Right, consume, retention,
           btn_PowerSave, btn_ResultLose, btn_BaseSpeed, btn_X2, btn_X4, btn_Confirm)
public:
    // Asks for the set-up and counts down. `enter` then begins the first match, with the series running.
    static void OfferSeries(int energyCount, eStageType inStageType, engine::Action<> enter);

    void Init() override;
    void UpdateView(int energyCount, eStageType inStageType);  // with the cost of one match
    void UpdateSlider(bool isSlider);                          // the choice follows the slider, or the other way round
    void UpdateViewShoes();
    void OnClickBattleCount(bool isAdd);
    void OnChangeCount();
    void OnClickPowerSaveCheck();
    void OnClickResultLoseCheck();
    void OnClickX4Check();
    void OnClickX2Check();
    void OnClickBaseSpeedCheck();
    void OnClickConfirm();

    int GetShoesMaxFloor() const;  // below the first floor when not even that can be paid
    int GetNeedUnderGroundShoes() const;
    int FloorDif() const { return m_most - m_least; }
    bool IsUnderground() const;

    engine::Action<> ACT_Confirm;

    void update() override;

private:
    void showCaptions();
    void showOptions();
    void toggleSpeed(eRepeatBattleSpeed speed);

    engine::Ref<engine::Label> m_lblTitle, lb_repeatCountDesc, lb_repeatCountDescInfo, lb_optionTitle,
        lb_repeatSpeedTitle, countLabel;
    engine::Ref<engine::Input> m_inputCount;
    engine::Ref<engine::Slider> shoesSlider;
    engine::Ref<UIIconTitleValuePatternObject> consume, retention;
    engine::Ref<engine::Button> btn_Left, btn_Right, btn_Confirm;
    engine::Ref<engine::Button> btn_PowerSave, btn_ResultLose, btn_BaseSpeed, btn_X2, btn_X4;  // each holds its "Check"

    eStageType curStageType{};
    int m_EnergyCount = 0;
    // A number of matches from 0 on, or the last floor from the first on. The most is what the player can pay for.
    int m_least = 0, m_chosen = 0, m_most = 0;
    bool m_isTyped = false;  // the choice, by the player
};

}  // namespace zorvane
