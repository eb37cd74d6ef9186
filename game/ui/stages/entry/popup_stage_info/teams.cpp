/*
 * Draws the two sides of the stage entry popup, the player's team and the opponent, one at a time.
 * The tab handlers set isHomeTeam and call UpdateView; the update for the side that is not on view
 * returns at once. Both updates end in showSide, which swaps tabs, pictures and groups and then
 * refills the skill plates. The home side reads m_TeamInfo, which may be null, and the away side
 * reads m_stage.
 */
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/skill_rows.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/friend_records.h"
#include "game/tables/stage_records.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/team/popup_team_buff.h"
#include "game/ui/team/team_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

using engine::Ref;

namespace {

// "" for one who has none.
std::string leaderSkillText(int skillGroupId) {
    // The row id is the group times 100 plus 41, so group 12 reads row 1241.
    return skillDescription(tables().GetSkill_LeaderData(skillGroupId * 100 + 41));
}

void showPassive(const Ref<engine::Object>& plate, const Ref<engine::Label>& label, const std::string& text) {
    // An empty text hides the plate, so callers pass "" to switch one off.
    show(plate, !text.empty());
    setText(label, text);
}

void showTab(const Ref<engine::Button>& tab, bool isOn, std::string_view on, std::string_view off) {
    // The sprite sits on the tab's own object, while the label is looked up beneath it, so a tab
    // needs both.
    setSprite(tab->object().get<engine::Sprite>(), isOn ? on : off);
    tab->object().getBelow<engine::Label>()->setColour(isOn ? engine::Colour() : engine::Colour{0.7f, 0.7f, 0.7f, 1});
}

}  // namespace

void PopupStageInfo::OnClickTeamSelect(int teamNo) {
    // The choice comes first because OnClickHomeTeam redraws at once. A tap on a team while the
    // opponent is on view also brings the home side back.
    chooseTeam(teamNo);
    OnClickHomeTeam();
}

void PopupStageInfo::OnClickHomeTeam() {
    isHomeTeam = true;
    UpdateView();
}

void PopupStageInfo::OnClickAwayTeam() {
    isHomeTeam = false;
    UpdateView();
}

void PopupStageInfo::UpdateHomeTeam() {
    // With this guard and its twin in UpdateAwayTeam, a caller may run both updates and only the
    // side on view is drawn.
    if (!isHomeTeam) return;
    // The team's data is refreshed before its power is read. Without a team the label shows 0.
    if (m_TeamInfo) m_TeamInfo->UpdateData();
    setText(m_lblPowerHome, engine::toText(m_TeamInfo ? m_TeamInfo->TeamSnumPowerData.battlePower : 0, "N0"));
    showSide();
}

void PopupStageInfo::UpdateAwayTeam() {
    if (isHomeTeam) return;
    const int power = m_stage.enemyPower();
    setText(m_lblPowerAway, engine::toText(power, "N0"));
    showSide();
}

void PopupStageInfo::showSide() {
    ChangeTabButton_Home(isHomeTeam);
    ChangeTabButton_Away(!isHomeTeam);
    setSprite(stadium, isHomeTeam ? "Story_StadiumHome_JP" : "Story_StadiumEnemy_JP");
    setSprite(stadiumBg, isHomeTeam ? "Common_frame_Home_JP" : "Common_frame_Enemy_JP");
    show(homeObj, isHomeTeam);
    show(awayObj, !isHomeTeam);
    // The skill button needs a team to act on, so it is hidden on the away side and also on a home
    // side without one.
    show(m_btnTeamSkill, isHomeTeam && m_TeamInfo);
    show(m_panel->toSupporters, isHomeTeam);
    UpdatePassiveInfo();
}

void PopupStageInfo::ChangeTabButton_Home(bool isOn) {
    // The on and off sprites differ in number as well as in suffix: home is button 1 when on and 2
    // when off, and the away tab is the reverse.
    showTab(homeTeamBtn, isOn, "Common_InfoButton1_on_JP", "Common_InfoButton2_off_JP");
}

void PopupStageInfo::ChangeTabButton_Away(bool isOn) {
    showTab(awayTeamBtn, isOn, "Common_InfoButton2_on_JP", "Common_InfoButton1_off_JP");
}

void PopupStageInfo::UpdateRecommandTeamPower() {
    setText(m_lblRecommandPower, engine::toText(m_stage.enemyPower(), "N0"));
}

void PopupStageInfo::UpdatePlayerList() { isHomeTeam ? showHomePlayers() : showAwayPlayers(); }

void PopupStageInfo::showAwayPlayers() {
    const auto* away = m_stage.as<AwayGame>();
    // Only an away game whose ticket is not a bot has a real team behind it. Other stages, and bot
    // tickets, are drawn from the enemy ids.
    const bool isRealTeam = away && away->ticket->isBot == 0;
    for (int index = 0; const Ref<PlayerState>& place : awayPlayerList) {
        // There may be fewer enemies than places. With five ids, places 0 to 4 take an enemy, and
        // later ones keep what Init leaves.
        const bool isTaken = index < std::ssize(m_stage.enemyIdList);
        place->m_Thumb->Init();
        if (isRealTeam)
            place->m_Thumb->UpdateView(account().userData.targetTeamInfoData.GetCharacterInfoByPosition(index));
        else if (isTaken)
            place->m_Thumb->UpdateEnemyView(m_stage.enemyIdList[index]);
        show(place->m_Boss, m_stage.isBoss(index));
        // The boss mark wins: a leader who is also the boss gets no leader mark.
        show(place->m_Leader, isTaken && index == m_stage.enemyLeaderIndex && !m_stage.isBoss(index));
        ++index;
    }
}

// A leader's plate shares its room with the supporter's where there can be one; otherwise the larger plate is used.
void PopupStageInfo::UpdatePassiveInfo() {
    std::string leader, supporter;
    // On the away side the supporter's text stays empty, which hides that plate.
    if (!isHomeTeam) {
        leader = leaderSkillText(tables().GetEnemyData(m_stage.enemyLeaderId())->SkillGroupId);
    } else {
        if (const auto who = m_TeamInfo ? account().userData.GetUserCharacter(m_TeamInfo->LeaderSn) : nullptr)
            leader = who->SKILL_LEADER_DESC();
        if (m_SelectSupporterData)
            supporter =
                leaderSkillText(tables().GetCharacterData(m_SelectSupporterData->mainCharacterID)->SkillGroupId);
    }
    // This asks whether the panel has a supporter button at all, not whether it is visible.
    const bool sharesRoom = isHomeTeam && m_panel->toSupporters;
    // The leader's text goes to exactly one of the two leader plates; the other gets "" and is
    // hidden.
    showPassive(m_TeamLeaderPassive, m_TeamLeaderPassive_Desc, sharesRoom ? leader : "");
    showPassive(m_TeamLeaderPassive_Away, m_TeamLeaderPassive_Away_Desc, sharesRoom ? "" : leader);
    showPassive(m_TeamSupportPassive, m_TeamSupportPassive_Desc, supporter);
}

void PopupStageInfo::OnClickTeamEdit() {
    const auto window = windows().PushWindow<TeamWindow>();
    if (!window) return;
    window->SetWindow(TeamWindow::eMode::NORMAL, teamSelectIndex);
    window->IS_ENTER_STAGE_POPUP = true;
}

void PopupStageInfo::OnClickBuffList_Away() {
    const auto popup = windows().ShowPopup<PopupTeamBuff>();
    if (!popup) return;
    // The branch is picked at compile time, since the record types have different members. A stage
    // with no record has no opponent to list, so the popup just opened is closed again.
    std::visit(
        [&]<class Record>(const Record& record) {
            if constexpr (std::is_same_v<Record, std::monostate>)
                popup->OnClickClose();
            else if constexpr (std::is_same_v<Record, EntryStage::SubStory>)
                popup->SetDataAway(record->m_table);
            else if constexpr (std::is_same_v<Record, AwayGame>)
                popup->SetDataAway(record.ticket, record.enemyInfo ? &*record.enemyInfo : nullptr);
            else
                popup->SetDataAway(record);
        },
        m_stage.record);
}

}  // namespace zorvane
