/*
 * Runs the team part of the entry popup: the team tabs, the home and away sides, the players'
 * places, the team skill and the skill plates. A tap on a team tab sets the chosen index, the
 * account's current team and m_TeamInfo together, then redraws the home side. isHomeTeam decides
 * which side the updates draw. Swapping two players takes two taps, with _selectedPosition holding
 * the first between them. m_TeamInfo may be null, and the home side then shows no members and a
 * power of 0.
 */
#include "engine/widgets/scroll_view.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/skill_rows.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/friend_records.h"
#include "game/ui/stages/entry/popup_stage_info.h"
#include "game/ui/team/popup_team_buff.h"
#include "game/ui/team/popup_team_skill_change.h"
#include "game/ui/team/team_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/team_player_slot.h"

namespace zorvane {

using engine::Ref;

namespace {

// The vertical distance from one team tab to the next.
constexpr float kTeamTabPitch = 46;

// "" for one who has none.
std::string leaderSkillText(int skillGroupId) {
    // Group 7, for instance, reads row 741: the group times 100, plus 41.
    return skillDescription(tables().GetSkill_LeaderData(skillGroupId * 100 + 41));
}

void showPassive(const Ref<engine::Object>& plate, const Ref<engine::Label>& label, const std::string& text) {
    // The text alone decides whether the plate is seen, so "" is the way to hide it.
    show(plate, !text.empty());
    setText(label, text);
}

void showTab(const Ref<engine::Button>& tab, bool isOn, std::string_view on, std::string_view off) {
    setSprite(tab->object().get<engine::Sprite>(), isOn ? on : off);
    tab->object().getBelow<engine::Label>()->setColour(isOn ? engine::Colour() : engine::Colour{0.7f, 0.7f, 0.7f, 1});
}

}  // namespace

void PopupStageInfo::UpdateTeamButton(int teamNo) {
    // Tabs are added until there is one for each team and are kept between calls. With three tabs
    // and five teams, two are made; with enough tabs the loop does nothing.
    while (std::ssize(m_listTeamButton) < account().userData.GetUserTeamCount()) {
        const Ref<engine::Object> made = engine::world().copy(*m_TeamButton, &m_TeamScrollView->object());
        // The size is read before the new tab joins the list, so it is that tab's index from 0:
        // the first lies at 0, the third at -92.
        made->setPosition({0, -kTeamTabPitch * static_cast<float>(m_listTeamButton.size()), 0});
        made->setName("TeamTab" + std::to_string(m_listTeamButton.size() + 1));
        made->setActive(true);
        m_listTeamButton.push_back(made->get<ButtonTeamTab>());
        m_listTeamButton.back()->ACT_CLICK_TEAM = [this](int number) { OnClickTeamSelect(number); };
        m_TeamScrollView->recompute();
    }
    // Team numbers start at 1, unlike the list's indices.
    for (int number = 1; const Ref<ButtonTeamTab>& tab : m_listTeamButton) {
        tab->SetData(number);
        // On the away side no team tab is lit, whichever team is chosen.
        tab->ActiveButton(isHomeTeam && number == teamNo);
        ++number;
    }
}

void PopupStageInfo::OnClickTeamSelect(int teamNo) {
    // The popup's index, the account's index and m_TeamInfo must name the same team: battle
    // requests send the index, while the screen is drawn from m_TeamInfo.
    teamSelectIndex = account().userData.currentTeamIndex = teamNo;
    m_TeamInfo = account().userData.GetUserTeamInfo(teamNo);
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
    // Returns when the other side is on view, so both updates can be called in a row without one
    // undoing the other.
    if (!isHomeTeam) return;
    // Has to come before the power is read on the next line.
    if (m_TeamInfo) m_TeamInfo->UpdateData();
    setText(m_lblPowerHome, std::to_string(m_TeamInfo ? m_TeamInfo->TeamSnumPowerData.battlePower : 0));
    showSide();
}

void PopupStageInfo::UpdateAwayTeam() {
    if (isHomeTeam) return;
    const int power = m_stage.enemyPower();
    // Only away games use the "N0" format here; other kinds print plain digits, as the home label
    // does.
    setText(m_lblPowerAway, curStageType == eStageType::Away ? engine::toText(power, "N0") : std::to_string(power));
    showSide();
}

void PopupStageInfo::showSide() {
    // Each tab changes its button number along with its state, and the two tabs do so in opposite
    // ways.
    showTab(homeTeamBtn, isHomeTeam, "Common_InfoButton1_on_JP", "Common_InfoButton2_off_JP");
    showTab(awayTeamBtn, !isHomeTeam, "Common_InfoButton2_on_JP", "Common_InfoButton1_off_JP");
    setSprite(stadium, isHomeTeam ? "Story_StadiumHome_JP" : "Story_StadiumEnemy_JP");
    setSprite(stadiumBg, isHomeTeam ? "Common_frame_Home_JP" : "Common_frame_Enemy_JP");
    show(homeObj, isHomeTeam);
    show(awayObj, !isHomeTeam);
    show(m_btnTeamSkill, isHomeTeam && m_TeamInfo);
    show(m_panel->toSupporters, isHomeTeam);
    // Comes from here so that the plates follow each change of side.
    UpdatePassiveInfo();
}

void PopupStageInfo::UpdateRecommandTeamPower() {
    setText(m_lblRecommandPower, engine::toText(m_stage.enemyPower(), "N0"));
}

void PopupStageInfo::UpdatePlayerList() { isHomeTeam ? showHomePlayers() : showAwayPlayers(); }

void PopupStageInfo::showHomePlayers() {
    for (int index = 0; const Ref<PlayerState>& place : homePlayerList) {
        const UserCharacterPtr member = m_TeamInfo ? m_TeamInfo->GetCharacterInfoByPosition(index) : nullptr;
        // The index is passed and then moved on, so the tap handler gets this place's number. The
        // member was looked up before that, and nothing after this line may use index for the
        // current place.
        place->m_Thumb->UpdateButton(index++, member,
                                     [this](int tapped, UserCharacterPtr who) { OnClickCharacterThumb(tapped, who); });
        // A member exists only when there is a team, so m_TeamInfo can be read here without a
        // check of its own.
        show(place->m_Leader, member && member->Sn == m_TeamInfo->LeaderSn);
    }
    // Each redraw drops a half-made swap. This is also what ends the selection after the second
    // tap.
    ResetCharacterPositionChangeState();
}

void PopupStageInfo::showAwayPlayers() {
    const auto* away = m_stage.as<AwayGame>();
    const bool isRealTeam = away && away->ticket->isBot == 0;
    for (int index = 0; const Ref<PlayerState>& place : awayPlayerList) {
        // Guards the read of enemyIdList below, which may hold fewer ids than there are places.
        const bool isTaken = index < std::ssize(m_stage.enemyIdList);
        place->m_Thumb->Init();
        if (isRealTeam)
            place->m_Thumb->UpdateView(account().userData.targetTeamInfoData.GetCharacterInfoByPosition(index));
        else if (isTaken)
            place->m_Thumb->UpdateEnemyView(m_stage.enemyIdList[index]);
        show(place->m_Boss, m_stage.isBoss(index));
        // A place shows the boss mark or the leader mark, not both.
        show(place->m_Leader, isTaken && index == m_stage.enemyLeaderIndex && !m_stage.isBoss(index));
        ++index;
    }
}

// The swap is the client's own: the server keeps the team as it was.
void PopupStageInfo::OnClickCharacterThumb(int index, const UserCharacterPtr& character) {
    if (!m_TeamInfo) return;
    // This is the second tap. It comes before the check for a character, so a player can also be
    // moved to an empty place.
    if (_selectedPosition) {
        m_TeamInfo->ChangePosition(*_selectedPosition, index);
        return showHomePlayers();
    }
    // The first tap must hit a player; an empty place starts nothing.
    if (!character) return;
    _selectedPosition = index;
    // Marks the first places, as many as the team has characters: with five, places 0 to 4 are
    // offered for the swap.
    for (int number = 0; const Ref<PlayerState>& place : homePlayerList)
        show(place->m_Change, number++ < m_TeamInfo->GetTeamCharacterCount());
}

void PopupStageInfo::ResetCharacterPositionChangeState() {
    _selectedPosition.reset();
    for (const Ref<PlayerState>& place : homePlayerList) engine::hide(place->m_Change);
}

void PopupStageInfo::OnClickCancelSelectedCharacter() { ResetCharacterPositionChangeState(); }

void PopupStageInfo::UpdateTeamSkill() {
    if (!m_TeamInfo) return;
    const SkillTeamInfo own = m_TeamInfo->TEAM_SKILL();
    // A team whose skill has no table row gets the default one. SetTeamSkill also writes it to the
    // team, so this changes data as well as the display.
    SetTeamSkill(own.TABLE() ? own : SkillTeamInfo(SkillTeamInfo::defaultId()));
}

void PopupStageInfo::SetTeamSkill(const SkillTeamInfo& skill) {
    if (!m_TeamInfo) return;
    m_TeamInfo->SetTeamSkill(skill);
    // The skill must have a table row here, which is why UpdateTeamSkill swaps out one without.
    replacePicture(m_TeamSkill_Thumb, skill.TABLE()->SkillIcon);
    setText(m_TeamSkill_Name, skill.NAME());
}

void PopupStageInfo::OnClickTeamSkill() {
    if (!m_TeamInfo) return;
    const auto popup = windows().ShowPopup<PopupTeamSkillChange>();
    if (!popup) return;
    popup->SetData(m_TeamInfo->TeamNo, m_TeamInfo->TEAM_SKILL(), false);
    // The confirmed skill comes back through SetTeamSkill, which keeps the team, the icon and the
    // name in step.
    popup->ACT_CONFIRM = bound(this, [this](const SkillTeamInfo& skill) { SetTeamSkill(skill); });
}

// A leader's plate shares its room with the supporter's where there can be one; otherwise the larger plate is used.
void PopupStageInfo::UpdatePassiveInfo() {
    std::string leader, supporter;
    if (!isHomeTeam) {
        leader = leaderSkillText(tables().GetEnemyData(m_stage.enemyLeaderId())->SkillGroupId);
    } else {
        // A missing team and a leader who is not found both leave the text empty, and the plate
        // hidden.
        if (const auto who = m_TeamInfo ? account().userData.GetUserCharacter(m_TeamInfo->LeaderSn) : nullptr)
            leader = who->SKILL_LEADER_DESC();
        if (m_SelectSupporterData)
            supporter =
                leaderSkillText(tables().GetCharacterData(m_SelectSupporterData->mainCharacterID)->SkillGroupId);
    }
    // True only for a home side whose panel has a supporter button. A home side without that
    // button uses the larger plate, the one named for the away side.
    const bool sharesRoom = isHomeTeam && m_panel->toSupporters;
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

void PopupStageInfo::OnClickBuffList_Home() {
    if (const auto popup = windows().ShowPopup<PopupTeamBuff>()) popup->SetData(m_TeamInfo);
}

void PopupStageInfo::OnClickBuffList_Away() {
    const auto popup = windows().ShowPopup<PopupTeamBuff>();
    if (!popup) return;
    // Each record type needs its own call, and the members used in one branch do not exist in the
    // others, so the choice is made at compile time. The opponent's info is passed as null when
    // the away record has none.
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
