#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/ui/characters/base_player_sub_view.h"
#include "game/ui/characters/character_sheet.h"

namespace zorvane {

class GroupSkillView;
class Panel_PlayerOpt_Main;
struct JCharacterData;

// One stat of the information tab and what the equipment adds to it. Its object bears the name of the stat.
class PlayerStatLine : public engine::Component {
    FIELDS(PlayerStatLine, engine::Component, label, value, value_equip)
public:
    void ShowMainStat(const UserCharacterInfo& character);
    void ShowRate(const RateSheet& rates);

    void created() override;

private:
    engine::Ref<engine::Label> label, value, value_equip;
    eCharacterStat eStat = eCharacterStat::None;
};

// The first tab: level, element, type and main stats, and below those either the skills that take a team or, unfolded,
// the chances.
class PlayerWindow_Info : public BasePlayerSubView {
    FIELDS(PlayerWindow_Info, BasePlayerSubView, m_RightViewFrame, m_PlayerOption, m_lblLevel, m_lblLevelMax,
           m_lblLevelPercent, m_ProgressBar, m_Element_Top_Framen, m_Element_Label, m_Type_Icon, m_Type_Label,
           m_listMainStat, m_StatScrollPanel, m_listExpandStatItem, m_btnExpand, m_btnExpandOff, m_SkillView)
public:
    static constexpr float RIGHT_FRAME_HEIGHT = 165;
    static constexpr float RIGHT_FRAME_HEIGHT_EXPAND = 525;

    void Init() override;
    void SetData(UserCharacterPtr character, const std::string& arg0) override;

    void ChangePlayerOption() { RefreshData(); }
    void OnClickExpandOn() { ActiveRightExpandStat(true); }
    void OnClickExpandOff() { ActiveRightExpandStat(false); }

private:
    void SetStat(const UserCharacterInfo& character);
    void UpdateElementAndType(const JCharacterData& row);
    void showLevel(const UserCharacterInfo& character);
    void ActiveRightExpandStat(bool active);
    void showLowerHalf(bool isExpanded);

    engine::Ref<engine::Sprite> m_RightViewFrame, m_Element_Top_Framen, m_Type_Icon;
    engine::Ref<Panel_PlayerOpt_Main> m_PlayerOption;
    engine::Ref<engine::Label> m_lblLevel, m_lblLevelMax, m_lblLevelPercent, m_Element_Label, m_Type_Label;
    engine::Ref<engine::Progress> m_ProgressBar;
    std::vector<engine::Ref<PlayerStatLine>> m_listMainStat, m_listExpandStatItem;
    engine::Ref<engine::Object> m_StatScrollPanel;
    engine::Ref<engine::Button> m_btnExpand, m_btnExpandOff;
    engine::Ref<GroupSkillView> m_SkillView;
};

}  // namespace zorvane
