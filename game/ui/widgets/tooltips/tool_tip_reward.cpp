/*
 * Fills the tooltip of a reward from its type and id. SetData hides the optional sections, writes
 * the texts that rewardLook finds, and then lets the reward's type choose the method that shows a
 * section of its own. Figures come from the account for goods and owned invitations, and from the
 * tables for the rest.
 */
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

using engine::format;

COMPONENT(ToolTipReward)

namespace {

std::string grouped(int number) { return engine::toText(number, "N0"); }

}  // namespace

void ToolTipReward::SetData(const RewardInfo& reward, engine::Vec3 position) {
    // A tooltip may be filled more than once, so the section of the previous reward must go first.
    // After this at most one section is shown.
    for (const auto& view : {m_ViewGS, m_ViewChar, m_ViewEquip, m_ViewGrow, m_ViewTick}) hide(view);
    PlaceBeside(position);
    m_Thumb->UpdateView(reward);
    m_Thumb->ActiveCount(false);

    const std::optional<RewardLook> known = rewardLook(reward.type, reward.id);
    // An unknown reward still overwrites the three labels, with the texts of a default look, and
    // then gets no section.
    const RewardLook look = known.value_or(RewardLook());
    setText(m_lblRewardType, look.kind);
    setText(m_lblRewardName, look.name);
    setText(m_lblDesc, look.description);
    if (!known) return;

    if (reward.type == ProductType::GOODS || reward.type == ProductType::SUB_ITEM) showHeld(reward);
    if (reward.type == ProductType::EQUIP_ITEM) showEquipment(reward.id);
    if (reward.type == ProductType::CHARACTER) showCharacter(reward.id);
    if (reward.type == ProductType::AWAY_GAME_TICKET) showTicket(reward);
}

void ToolTipReward::showHeld(const RewardInfo& reward) {
    show(m_ViewGS);
    setText(m_lblGSCount, format(GetUIText("Commondity_UserInvenValue"), grouped(heldCount(reward.type, reward.id))));
}

void ToolTipReward::showEquipment(int id) {
    const Row<JItem_EquipData> item = tables().GetItemEquipData(id);
    // Grow stones are equipment by type but are explained by the experience they give, not by
    // stats.
    if (item->IsGrowStone) return showGrowth(item->EquipExp);
    show(m_ViewEquip);
    setSprite(m_EquipTypeIcon, partSprite(PARTS(item->Parts)));
    setText(m_lblEquipMainOptLabel, GetUIText(item->MainStatType));
    // The main stat is that of a fresh item, at level 1.
    setText(m_lblEquipMainOptValue, grouped(atLevel(item->MainStat, 1)));
    // Items tied to a person by UsePersonId get no option text even if their row counts random
    // options. The label is then blanked, so no old count stays.
    const bool hasOptions = item->RandomOptionCount >= 1 && item->UsePersonId == 0;
    setText(m_lblEquipOptCount,
            hasOptions ? format(GetUIText("Commondity_EquipOptionValue"), grouped(item->RandomOptionCount)) : "");
}

void ToolTipReward::showCharacter(int id) {
    const Row<JCharacterData> row = tables().GetCharacterData(id);
    // These rows keep just the name and description, with no section below.
    if (row->IsTranscendUp) return;
    if (row->IsTrainer) return showGrowth(row->CharacterExp);
    // Battle power is computed by a character object, so a temporary one is built at level 1 with
    // its three basic skills at 1. It ends with this call.
    UserCharacterInfo beginner;
    beginner.ConvertUserCharacterData(UserCharacter{
        .characterId = id, .level = 1, .offenceSkillLevel = 1, .powerShootLevel = 1, .defenceSkillLevel = 1});
    show(m_ViewChar);
    setText(m_lblCharBattlePoint, grouped(beginner.BATTLE_POWER()));
}

void ToolTipReward::showGrowth(int exp) {
    show(m_ViewGrow);
    setText(m_lblGrowExpValue, grouped(exp));
}

void ToolTipReward::showTicket(const RewardInfo& reward) {
    // An invitation already in the account, found by its serial number, shows its exact battle
    // power. Otherwise the table gives the range: 1000 and 2500 become "1,000 ~ 2,500".
    const UserInvitationPtr owned = account().userData.GetUserInvitation(reward.sn);
    const Row<JItem_AwayGameData> row = tables().GetItemAwayGameData(reward.id);
    show(m_ViewTick);
    setText(m_lbTickValue,
            owned ? grouped(owned->battlePower) : format("{0:N0} ~ {1:N0}", row->MatchMin, row->MatchMax));
}

}  // namespace zorvane
