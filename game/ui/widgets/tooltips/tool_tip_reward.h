/*
 * Declares the tooltip that explains a reward. SetData is the way in; it picks a private show
 * method by reward type, and those methods reveal and fill the optional sections.
 */
#pragma once

#include "game/account/reward_info.h"
#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

class RewardThumbnail;

// Explains a reward of any type.
class ToolTipReward : public ToolTipCard {
    FIELDS(ToolTipReward, ToolTipCard, m_Thumb, m_lblRewardType, m_lblRewardName, m_lblDesc, m_ViewGS, m_lblGSCount,
           m_ViewChar, m_lblCharBattlePoint, m_ViewEquip, m_EquipTypeIcon, m_lblEquipMainOptLabel,
           m_lblEquipMainOptValue, m_lblEquipOptCount, m_ViewGrow, m_lblGrowExpValue, m_ViewTick, m_lbTickValue)
public:
    // `position` is that of the reward's card in the world.
    void SetData(const RewardInfo& reward, engine::Vec3 position);

private:
    void showHeld(const RewardInfo& reward);
    // Hands over to showGrowth for grow stones.
    void showEquipment(int id);
    // Needs only the table id, so the character need not be owned.
    void showCharacter(int id);
    // Shared by showEquipment and showCharacter; SetData does not call it directly.
    void showGrowth(int exp);
    // Takes the whole reward because it needs both sn, for the owned invitation, and id, for the
    // table row.
    void showTicket(const RewardInfo& reward);

    engine::Ref<RewardThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblRewardType, m_lblRewardName, m_lblDesc;

    // What only some types have.
    engine::Ref<engine::Object> m_ViewGS, m_ViewChar, m_ViewEquip, m_ViewGrow, m_ViewTick;
    engine::Ref<engine::Sprite> m_EquipTypeIcon;
    engine::Ref<engine::Label> m_lblGSCount, m_lblCharBattlePoint, m_lblEquipMainOptLabel, m_lblEquipMainOptValue,
        m_lblEquipOptCount, m_lblGrowExpValue, m_lbTickValue;
};

}  // namespace zorvane
