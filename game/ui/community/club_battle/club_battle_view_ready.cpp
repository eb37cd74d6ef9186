/*
 * Fills the club's screen between battles and sends the player's application and defence team to
 * the server. UpdateView is the hub: it draws the record, the team, the member list and the two
 * buttons from the shared account() data. The team alone may have to be fetched first; LoadDefTeam
 * asks for it while m_DefTeam is null and draws the slots when the answer arrives, and InitView
 * sets it back to null. Callbacks of requests go through m_visit, which ends when the view is
 * disabled.
 */
#include "game/ui/community/club_battle/club_battle_view_ready.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/club_battle/club_battle_popups.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/team/team_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;
using engine::toText;

COMPONENT(ClubBattleDefMemberItem)
COMPONENT(ClubBattleView_Ready)

namespace {

// Needs a loaded club, as Info() is dereferenced here.
void askForOwnTeam(OnValue<TeamInfo> done) {
    const UserData_Club& club = account().club;
    testPhotonServer::RequestClubBattleLoadTeam(club.Info()->guildCode, club.myMemberInfo.userSn, false, done);
}

// Empty when the player may enter the club.
std::string applicationRefusal() {
    const UserData_Club& club = account().club;
    const auto rules = tables().GetClubBattleSetData();
    const auto grade = GuildMemberLevel(club.myMemberInfo.memberLevel);
    // The checks go from the player's rank to the club's level and then its size, and the first to
    // fail gives the reason. Both minimums are inclusive: with ClubMinMember at 10, ten members
    // pass and nine are refused.
    if (grade != GuildMemberLevel::SUB_OWNER && grade != GuildMemberLevel::OWNER)
        return GetUIText("ToastMsg_CannotApplyClubBattle");
    if (club.Info()->level < rules->ClubMinLv) return GetUIText("ToastMsg_NotEnoughClubLevel");
    if (std::ssize(club.MEMBER) < rules->ClubMinMember)
        return format(GetUIText("ToastMsg_NotEnoughClubMember"), rules->ClubMinMember);
    return {};
}

}  // namespace

// Taken by value, so that sorting and moving leave the shared member list as it was.
std::vector<ClubBattleDefMemberItemData> LoadMemberListData(std::vector<GuildMemberInfo> members) {
    // Members of equal power keep their incoming order, so the same list gives the same places.
    std::ranges::stable_sort(members, std::greater(), &GuildMemberInfo::battlePower);
    std::vector<ClubBattleDefMemberItemData> rows;
    for (int place = 0; GuildMemberInfo & member : members) {
        // Places count from 0 over the sorted list, and the index starts again after each
        // kDefendersInZone rows: were that 5, place 4 would get 5 and place 5 would get 1. Members
        // without a zone get an index too, which OnItemUpdate hides.
        rows.push_back({std::move(member), zoneOf(place), place % kDefendersInZone + 1});
        ++place;
    }
    return rows;
}

// The first matching case wins, so their order matters. The button is open in one case only:
// applications are being taken and the club has not applied yet.
BattleEntry battleEntry() {
    const ClubBattleInfo& battle = account().CLUB_BATTLE;
    const ClubPhase &phase = currentPhase(), &next = phaseOf(battle.MATCH_STATE_NEXT);
    const auto isPreliminary = [](const ClubPhase& one) { return one.isBattle && !one.isFinals; };
    const auto stage = [&] { return format("- {0} -", GetUIText(phase.stage)); };
    // Views of literals, since BattleEntry keeps only a view of the id and is used after this call
    // has returned.
    constexpr std::string_view kEntered = "Commodity_CompleteApplication", kAlone = "ClubBattle_Lobby_NoMatching";

    // In the break before a preliminary battle the club sees how its application went: not made,
    // matched, or made but without an opponent.
    if (phase.status == eGUILD_MATCH_STATUS::BREAK_TIME && isPreliminary(next))
        return {!battle.STATE_APPLY  ? "Commodity_NonApplication"
                : battle.STATE_MATCH ? kEntered
                                     : kAlone,
                GetNextStateText()};
    if (phase.takesApplications)
        return {battle.STATE_APPLY ? kEntered : "Commodity_Application", stage(), !battle.STATE_APPLY};
    // ClubBattleWindow picks the play view for a battle with a match, so an applied club that
    // reads this has no opponent.
    if (isPreliminary(phase) && battle.STATE_APPLY) return {kAlone, stage()};
    if (phase.isCheering && battle.STATE_MATCH) return {"Commodity_Preparing", stage()};
    // Without a state id, UpdateBattleEntryButton shows the no-schedule label in place of both
    // lines.
    return {};
}

void ClubBattleDefMemberItem::OnItemUpdate(const ClubBattleDefMemberItemData& data) {
    m_Data = data;
    const GuildMemberInfo& member = data.m_Info;
    setText(m_lblAreaName, data.IsNotDefTeam() ? "-" : toText(data.m_area));
    setText(m_lblAreaIndex, data.IsNotDefTeam() ? "" : toText(data.m_areaIdx));
    setText(m_lblMemberLevel, format(Constants::COLOR_TEXT_YELLOW_CODE, format("Lv. {0}", member.userLevel)));
    setText(m_lblMemberName, engine::escapeMarkup(member.name));
    setText(m_lblMemberBattlePoint, toText(member.battlePower, "N0"));
    m_Thumb->UpdateView(member.mainCharacterID, member.transcendGrade, static_cast<int>(member.awaken.size()));
    showGrade(GuildMemberLevel(member.memberLevel), m_LevelLabel, m_LevelSprite, m_Frame_Deco);
    showTimeAgo(m_LoginLabel, member.loginTime);
    setText(m_lblPoint, contributionText(member.guildUserPoint, member.weekGuildPoint));
    onClick(m_btnMemberInfo, this, &ClubBattleDefMemberItem::OnClickInfo);
}

void ClubBattleView_Ready::created() {
    onClick(m_btnBattleEntry, this, &ClubBattleView_Ready::OnClickBattleEntry);
    onClick(m_btnDefTeamEdit, this, &ClubBattleView_Ready::OnClickDefTeamEdit);
}

void ClubBattleView_Ready::InitView() {
    clearPicture(m_txtClubMark);
    for (const auto& label :
         {m_lblClubName, m_lblClubRank, m_lblClubHistory_Win, m_lblClubHistory_Lose, m_lblClubBattlePower})
        setText(label, "");
    m_DefTeam = nullptr;
}

void ClubBattleView_Ready::UpdateView() {
    const auto& club = account().club.Info();
    if (!club) return;
    UpdateClubInfo(*club);
    LoadDefTeam();
    LoadScrollList();
    UpdateBattleEntryButton();
    UpdateDefTeamEditButton();
}

void ClubBattleView_Ready::UpdateClubInfo(const GuildInfo& club) {
    const ClubBattleInfo& battle = account().CLUB_BATTLE;
    showClubMark(m_txtClubMark, club.mark);
    setText(m_lblClubName, levelText(club.level) + " " + engine::escapeMarkup(club.name));
    setText(m_lblClubHistory_Win, format(GetUIText("Commodity_RecordWin"), battle.TOTAL_WIN));
    setText(m_lblClubHistory_Lose, format(GetUIText("Commodity_RecordLose"), battle.TOTAL_LOSE));
    // Rank 0 stands for no rank and shows as a dash.
    setText(m_lblClubRank,
            format(GetUIText("Commodity_Ranking"), battle.TOTAL_RANK == 0 ? "-" : toText(battle.TOTAL_RANK)));
}

void ClubBattleView_Ready::LoadScrollList() {
    m_listMemberItem = LoadMemberListData(account().club.MEMBER);
    int64_t power = 0;
    // Only members with a zone count: rows of 900 and 500 in zones and one of 300 without give
    // 1400.
    for (const auto& row : m_listMemberItem) power += row.IsNotDefTeam() ? 0 : row.m_Info.battlePower;
    setText(m_lblClubBattlePower, toText(power, "N0"));

    const auto fill = [this](ClubBattleDefMemberItem& row, const ClubBattleDefMemberItemData& data, int index) {
        row.OnItemUpdate(data);
        row.ACT_CLICK_INFO = [this, index] { OnClickMemberInfo(index); };
    };
    m_ScrollView.Show<ClubBattleDefMemberItem>("ClubBattleDefMemberItem", m_listMemberItem, fill,
                                               CUIListView::Scroll::Stay);
}

void ClubBattleView_Ready::LoadDefTeam() {
    if (m_DefTeam) return UpdateDefTeamSlot();
    askForOwnTeam(m_visit.during([this](bool ok, const TeamInfo* team) {
        if (!ok) return;  // to be asked again, not to be shown as none
        // A team whose leader is 0 counts as none: nothing is stored, and the slots are drawn from
        // the team that the account holds.
        if (team && team->leaderSn != 0) {
            account().CLUB_BATTLE.SetDefTeamInServer(*team);
            m_listDefTeamInServer = team->characters;
            UserData_Club& club = account().club;
            // The player's entry takes the team's power, because the member list is sorted and
            // totalled by this field the next time it is built.
            for (GuildMemberInfo& member : club.MEMBER)
                if (member.userSn == club.myMemberInfo.userSn) member.battlePower = team->battlePower;
        }
        UpdateDefTeamSlot();
    }));
}

void ClubBattleView_Ready::UpdateDefTeamSlot() {
    m_DefTeam = account().CLUB_BATTLE.GetDefTeam();
    const std::vector<int64_t> places = m_DefTeam->m_PlaceSnNo();
    bool hasDefenders = false;
    for (int place = 0; const auto& slot : m_listDefTeamSlot) {
        const UserCharacterPtr character = defender(engine::valueAt(places, place++));
        show(slot, character != nullptr);
        slot->UpdateView(character);
        hasDefenders |= character != nullptr;
    }
    show(m_DefTeamView_BP, hasDefenders);
    show(m_DefTeamView_Empty, !hasDefenders);
    // The power is worked out anew before the label reads it from TeamSnumPowerData.
    m_DefTeam->UpdateData_BattlePower();
    setText(m_DefTeamView_BP_Value, toText(m_DefTeam->TeamSnumPowerData.battlePower, "N0"));
}

// Once the server has sent a team, only its own character records are searched; a number missing
// there is not looked up among the account's characters.
UserCharacterPtr ClubBattleView_Ready::defender(int64_t sn) const {
    return m_listDefTeamInServer.empty() ? account().userData.GetUserCharacter(sn)
                                         : characterAmong(m_listDefTeamInServer, sn);
}

void ClubBattleView_Ready::UpdateBattleEntryButton() {
    const BattleEntry entry = battleEntry();
    const std::string_view look = entry.isOpen ? "{0}" : "[7B7B7B]{0}[-]";
    ZorvaneUtil::SetButtonEnable(m_btnBattleEntry, entry.isOpen);
    setText(m_lblBattleEntry_State, entry.stateId.empty() ? "" : format(look, GetUIText(entry.stateId)));
    setText(m_lblBattleEntry_Match, entry.stateId.empty() ? "" : format(look, entry.match));
    show(m_lblBattleEntry_NoSchedule, entry.stateId.empty());
}

void ClubBattleView_Ready::UpdateDefTeamEditButton() {
    ZorvaneUtil::SetButtonEnable(m_btnDefTeamEdit, currentPhase().editsDefence);
}

void ClubBattleView_Ready::OnClickBattleEntry() {
    // The button's look depends on the phase and the club's application alone; the player's rank
    // and the club's level and size are tested here, at the click.
    if (const std::string refusal = applicationRefusal(); !refusal.empty()) return windows().ShowToastPopup(refusal);
    const auto answered = m_visit.during([this](bool ok) {
        if (ok) UpdateView();
    });
    if (const auto question = windows().ShowPopup<PopupMessageLarge>())
        question->SetData("Commodity_Msg_Notice", "Commodity_PopupText_ApplyClubBattle1",
                          "Commodity_PopupText_ApplyClubBattle2",
                          [answered] { testPhotonServer::RequestClubBattleApply(answered); });
}

// The team is saved first, so that the server hears of lost members and of its power today.
void ClubBattleView_Ready::OnClickDefTeamEdit() {
    // The result goes unused: the editor opens whether the save succeeded, failed or was not
    // needed.
    const auto edit = m_visit.during([](bool) {
        if (const auto editor = windows().PushWindow<TeamWindow>()) editor->SetTeaminClubBattle();
    });
    askForOwnTeam(m_visit.during([edit](bool ok, const TeamInfo* team) {
        if (!ok) return;  // an empty editor would replace the team
        if (!team || team->leaderSn == 0) return edit(false);
        testPhotonServer::RequestClubBattleSaveTeam(account().CLUB_BATTLE.SetDefTeamInServer(*team), edit);
    }));
}

void ClubBattleView_Ready::OnClickMemberInfo(int index) {
    // The row holds only an index, and the list may have been rebuilt since the row was bound.
    if (index < 0 || index >= std::ssize(m_listMemberItem)) return;
    if (const auto popup = windows().ShowPopup<PopupClubBattleTeamMemberInfo>())
        popup->UpdateView(m_listMemberItem[index].m_Info, false);
}

}  // namespace zorvane
