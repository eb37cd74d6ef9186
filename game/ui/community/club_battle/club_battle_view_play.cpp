/*
 * Draws the running club battle: the zones of one club at a time, the scores of both, and the
 * player's remaining attacks. A refresh asks the server for the home club, then for the away club,
 * and redraws only when both have succeeded; the widgets then read the account's CLUB_BATTLE state
 * without asking again. Each side hands its whole member list to its zones, which pick out their
 * own, and a touched zone opens the popup for it. The helpers for medals and attack icons also
 * serve the popups.
 */
#include "game/ui/community/club_battle/club_battle_view_play.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/club_battle/club_battle_popups.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(ClubBattleTeamPlayer)
COMPONENT(ClubBattleAreaGroup)
COMPONENT(ClubBattleView_Play_Club)
COMPONENT(ClubBattleScore)
COMPONENT(ClubBattleView_Play_Info)
COMPONENT(ClubBattleView_Play_State)
COMPONENT(ClubBattleView_Play)

namespace {

const ClubBattleInfo& battle() { return account().CLUB_BATTLE; }

void showZone(const ClubBattleClubInfo& club, int zone) {
    if (const auto popup = windows().ShowPopup<PopupClubBattleAreaInfo>()) popup->SetData(club, zone);
}

}  // namespace

std::string attacksLeftText(int memberCount, int attacksMade) {
    // With an AttackCount of 2, 20 members and 13 attacks made, the text is 27/40.
    const int all = tables().GetClubBattleSetData()->AttackCount * memberCount;
    return format("{0}/{1}", all - attacksMade, all);
}

int starsAtStake(const ClubBattleClubInfo& home, const ClubBattleClubInfo& away) {
    // Both clubs are given this same ceiling: the larger team counts, up to
    // CLUB_BATTLE_DEF_MEMBER_MAX members, at STAR_MAX stars each.
    const auto members = static_cast<int>(std::max(home.m_listTeam.size(), away.m_listTeam.size()));
    return STAR_MAX * std::min(members, CLUB_BATTLE_DEF_MEMBER_MAX);
}

void showMedals(const std::vector<Ref<engine::Sprite>>& medals, int lit) {
    // Lights medals from the first one on. With lit at 0 or less they all stay dark, and a lit
    // beyond the list's length simply lights them all.
    for (int i = 0; const auto& medal : medals)
        setSprite(medal, i++ < lit ? "ClubBattle_Icon_Medal" : "ClubBattle_Icon_Medal_Off");
}

void showAttackChance(const Ref<engine::Sprite>& icon, bool isLeft) {
    setSprite(icon, isLeft ? "ClubBattle_Atk_Chance_On" : "ClubBattle_Atk_Chance_Off");
}

void ClubBattleTeamPlayer::SetData(const ClubBattleTeamInfo* info) {
    if (!info) return m_Thumb->Init();
    m_Thumb->UpdateView(info->mainCharacterId, info->transcendGrade, static_cast<int>(info->awaken.size()));
    m_Thumb->ActiveStar(true);
}

void ClubBattleAreaGroup::SetData(const ClubBattleMembers& club) {
    m_listTeamInfo = club;
    // m_areaNo counts from 0 and member.area from 1, so zone 0 keeps the members with area 1. The
    // filter runs on the zone's own copy, as the other zones are given the same list.
    std::erase_if(m_listTeamInfo, [this](const ClubBattleTeamInfo& member) { return member.area != m_areaNo + 1; });
    UpdateView();
    UpdatePlayer();
}

void ClubBattleAreaGroup::UpdateView() {
    const int points = tables().GetClubBattleAreaData(m_areaNo + 1)->WinBattlePoint;
    setText(m_lblAreaName, format(GetUIText("ClubBattle_Ground_DefenceZone"), m_areaNo + 1));
    setText(m_lblMessage,
            format(GetUIText("ClubBattle_Ground_NoticeZoneBattlePoint"), format("[01E1FC]{0}[-]", points)));
}

void ClubBattleAreaGroup::UpdatePlayer() {
    // Stars already taken come off the zone's full count: with a STAR_MAX of 3, five members and 4
    // stars taken show 11 and /15. Members beyond the last thumbnail still count here, though they
    // are not drawn.
    const int most = STAR_MAX * static_cast<int>(m_listTeamInfo.size());
    int left = most;
    for (const ClubBattleTeamInfo& member : m_listTeamInfo) left -= member.starCount;
    setText(m_lblAreaPlayerCount, toText(left));
    setText(m_lblAreaPlayerCountMax, format("/{0}", most));
    // The pointers lead into m_listTeamInfo and are read only during the call. Thumbnails left
    // over once the members run out get null, which sends them back to Init.
    for (size_t i = 0; i < m_listPlayer.size(); ++i)
        m_listPlayer[i]->SetData(i < m_listTeamInfo.size() ? &m_listTeamInfo[i] : nullptr);
}

void ClubBattleView_Play_Club::created() {
    onClick(m_btnChangeClub, this, &ClubBattleView_Play_Club::OnClickChangeView);
    for (const auto& area : m_listArea) area->ACT_ENTRY = [this](int zone) { OnClickEntryArea(zone); };
}

void ClubBattleView_Play_Club::SetData(const ClubBattleMembers& club) {
    for (const auto& area : m_listArea) area->SetData(club);
    UpdateTimer();
}

void ClubBattleView_Play_Club::SetActiveFlag(bool isActive) {
    show(m_btnChangeClub_Flag, isActive);
    for (const auto& area : m_listArea) area->SetActiveFlag(isActive);
}

void ClubBattleView_Play_Club::UpdateTimer() {
    countDown(m_lblTimer, phaseEnd(), battleClock("ClubBattle_Ground_EndCountdown"));
}

void ClubBattleScore::UpdateView(const GuildMatchGuildInfo& club) {
    setText(m_Club_Name, engine::escapeMarkup(club.guildName));
    setText(m_Attack_Member, format(GetUIText("Commodity_MemberNumber"), club.memberCount));
    setText(m_Attack_Able_Cnt, attacksLeftText(club.memberCount, club.totalAttackCount));
    setText(m_Gain_Star, toText(club.totalStarCount));
    setText(m_WinPoint, toText(club.totalBattlePoint, "N0"));
}

void ClubBattleScore::ShowMark(int markId) { showClubMark(m_Club_Mark, markId); }

void ClubBattleScore::ShowStarsAtStake(int stars) { setText(m_Gain_Star_Total, format("/{0}", stars)); }

void ClubBattleView_Play_Info::UpdateView() {
    // Sends no request of its own, so the account's battle state must be loaded already; the
    // history popup calls this too, after each page it receives.
    Updateview_Home();
    Updateview_Away();
    UpdateView_Public();
}

void ClubBattleView_Play_Info::Updateview_Home() {
    m_Home->UpdateView(battle().HOME.m_ClubInfo);
    LoadTeamMark_Home();
}

void ClubBattleView_Play_Info::Updateview_Away() {
    m_Away->UpdateView(battle().AWAY.m_ClubInfo);
    LoadTeamMark_Away();
}

void ClubBattleView_Play_Info::LoadTeamMark_Home() { m_Home->ShowMark(battle().HOME.m_ClubInfo.guildMark); }
void ClubBattleView_Play_Info::LoadTeamMark_Away() { m_Away->ShowMark(battle().AWAY.m_ClubInfo.guildMark); }

void ClubBattleView_Play_Info::UpdateView_Public() {
    for (const auto& side : {m_Home, m_Away}) side->ShowStarsAtStake(starsAtStake(battle().HOME, battle().AWAY));
}

void ClubBattleView_Play_State::UpdateView() {
    const int attacks = std::min<int>(tables().GetClubBattleSetData()->AttackCount, m_listAttack.size());
    // Used attacks go dark from the first icon: with 2 attacks and one made, icon 0 is off and
    // icon 1 on, the reverse of the order on a defender's card.
    for (int i = 0; i < attacks; ++i) showAttackChance(m_listAttack[i], i >= battle().HOME.m_MyInfo.attackCount);
}

void ClubBattleView_Play::created() {
    m_View_Home->ACT_CHANGE_VIEW = [this] { ShowView_Away(); };
    m_View_Away->ACT_CHANGE_VIEW = [this] { ShowView_Home(); };
    m_View_Home->ACT_ENTRY = ShowPopupEntry_Home;
    m_View_Away->ACT_ENTRY = ShowPopupEntry_Away;
    ShowView_Away();
}

void ClubBattleView_Play::RefreshView() {
    const auto draw = m_visit.during([this](bool ok) {
        if (!ok) return;
        // Which side is visible is read when the reply comes, so a switch made during the requests
        // is kept.
        showSide(m_View_Home->object().activeSelf());
        m_View_Info->UpdateView();
        m_View_State->UpdateView();
    });
    testPhotonServer::RequestClubBattleHomeInfo(m_visit.during([draw](bool ok) {
        if (ok) testPhotonServer::RequestClubBattleAwayInfo(draw);
    }));
    setText(m_lblPlayState, GetUIText(currentPhase().playing));
}

void ClubBattleView_Play::ShowPopupEntry_Home(int zone) { showZone(battle().HOME, zone); }
void ClubBattleView_Play::ShowPopupEntry_Away(int zone) { showZone(battle().AWAY, zone); }

void ClubBattleView_Play::showSide(bool isHome) {
    show(m_View_Home, isHome);
    show(m_View_Away, !isHome);
    // Only the side being shown is filled; the hidden one keeps its earlier members until it is
    // shown through here.
    isHome ? m_View_Home->SetData(battle().HOME.m_listTeam) : m_View_Away->SetData(battle().AWAY.m_listTeam);
}

void ClubBattleView_Play::showFlags(bool shown) {
    for (const auto& side : {m_View_Home, m_View_Away}) side->SetActiveFlag(shown);
}

}  // namespace zorvane
