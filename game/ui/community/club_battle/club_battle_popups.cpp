/*
 * Fills the popups that open over a club battle: a zone's defenders, one club mate's team, and the
 * history of attacks. Filling a zone asks the server for that club, then draws from the account's
 * CLUB_BATTLE state, handing each card one defender or clearing it. A touched card branches on
 * whose club it shows: a club mate leads to the team popup, an opponent to a request whose reply
 * fills the target data before the attack popup opens. The history loads one page at a time and
 * lets a reply, not a click, change the current page.
 */
#include "game/ui/community/club_battle/club_battle_popups.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/models/team_places.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/club_battle/club_battle_view_play.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/leagues/popup_league_battle_info.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::toText;

COMPONENT(ClubBattleAreaInfoSlot)
COMPONENT(PopupClubBattleAreaInfo)
COMPONENT(PopupClubBattleTeamMemberInfo)
COMPONENT(PopupClubBattleInfo)
COMPONENT(BattleInfo)
COMPONENT(ClubBattleHistoryItem)
COMPONENT(PopupClubBattleHistory)

namespace {

constexpr int kLastHistoryPage = 4;

bool isOwn(const GuildMatchGuildInfo& club) { return club.guildCode == account().club.Info()->guildCode; }

}  // namespace

UserCharacterPtr characterAmong(const std::vector<UserCharacter>& records, int64_t sn) {
    const auto record = std::ranges::find(records, sn, &UserCharacter::sn);
    if (record == records.end()) return nullptr;
    const auto character = std::make_shared<UserCharacterInfo>();
    character->ConvertUserCharacterData(*record);
    return character;
}

void ClubBattleAreaInfoSlot::Init() {
    // Forgets the defender as well as hiding the card: the thumbnail's button may still be wired
    // from an earlier SetData, and ShowMemberInfoPopup ignores a touch when m_data is empty.
    m_data.reset();
    hide(m_View_Active);
    show(m_View_Deactive);
}

void ClubBattleAreaInfoSlot::SetData(const ClubBattleTeamInfo& _data, const GuildMatchGuildInfo& _clubInfo) {
    show(m_View_Active);
    hide(m_View_Deactive);
    // Both copies must be in place before the Update calls, which dereference m_data and compare
    // m_ClubInfo with the player's own club.
    m_data = _data;
    m_ClubInfo = _clubInfo;
    UpdateLabel();
    UpdateDeco();
    UpdateAttack();
    UpdateStar();
    UpdateFighting();
}

void ClubBattleAreaInfoSlot::UpdateLabel() {
    setText(m_lblLevel, levelText(m_data->level));
    setText(m_lblName, engine::escapeMarkup(m_data->name));
    setText(m_lblBattlePoint, toText(m_data->battlePower, "N0"));
    m_Thumb->UpdateView(m_data->mainCharacterId, m_data->transcendGrade, static_cast<int>(m_data->awaken.size()));
    m_Thumb->SetButton(true, [this](int, UserCharacterPtr) { ShowMemberInfoPopup(); });
}

void ClubBattleAreaInfoSlot::UpdateDeco() {
    const bool own = isOwn(m_ClubInfo);
    setSprite(m_sprTopFrame, own ? "ClubBattle_Popup_My_Frame" : "ClubBattle_PopUp_Enemy_Frame");
    setSprite(m_sprBottomFrame,
              own ? "ClubBattle_Area_Member_Star_Frame_My" : "ClubBattle_Area_Member_Star_Frame_Enemy");
}

void ClubBattleAreaInfoSlot::UpdateAttack() {
    // Chances still left light up from the first ball: with an AttackCount of 2 and one attack
    // made, left is 1, so ball 0 is on and ball 1 off.
    const int left = tables().GetClubBattleSetData()->AttackCount - m_data->attackCount;
    for (int i = 0; const auto& ball : m_listAttackBall) showAttackChance(ball, i++ < left);
}

void ClubBattleAreaInfoSlot::UpdateStar() {
    // starCount holds the stars already taken from this defender, so the lit medals are the rest:
    // with 3 icons and a starCount of 1, two stay lit.
    showMedals(m_listStar, static_cast<int>(m_listStar.size()) - m_data->starCount);
}

void ClubBattleAreaInfoSlot::ShowMemberInfoPopup() {
    if (!m_data) return;
    isOwn(m_ClubInfo) ? ShowPopupMemberInfo() : RequestClubBattleIn(m_ClubInfo.guildCode, m_data->userSn);
}

void ClubBattleAreaInfoSlot::ShowPopupMemberInfo() {
    if (const auto popup = windows().ShowPopup<PopupClubBattleTeamMemberInfo>()) popup->UpdateView(*m_data, true);
}

void ClubBattleAreaInfoSlot::RequestClubBattleIn(std::string inGuildCode, int64_t inTargetSn) {
    // Works on copies of the code and the defender, because the card may be refilled or cleared
    // while the request runs. The reply goes into the account's battle state before the popup
    // opens, as the popup is handed TargetTeamInfo from there; without a reply nothing is stored
    // or opened.
    const auto entered = [inGuildCode, target = *m_data](const ResGuildBattleIn* reply) {
        if (!reply) return;
        ClubBattleInfo& battle = account().CLUB_BATTLE;
        battle.SetTargetTeamInfoData(*reply);
        battle.SetTartgetData(inGuildCode, target.name, target.userSn);
        battle.TargetStarCount = reply->targetStarCount;  // the result counts from the stars that are left
        if (const auto popup = windows().ShowPopup<PopupLeagueBattleInfo>())
            popup->UpdateClubBattleView(battle.TargetTeamInfo, *reply);
    };
    testPhotonServer::RequestClubBattleIn(inGuildCode, inTargetSn, bound(this, entered));
}

void PopupClubBattleAreaInfo::SetData(const ClubBattleClubInfo& _ClubInfo, int _areaNo) {
    m_AreaNo = _areaNo;
    m_isHome = isOwn(_ClubInfo.m_ClubInfo);
    load();
}

void PopupClubBattleAreaInfo::Refresh() {
    PopupBase::Refresh();
    // Tests only that the optional holds a value, not which club it names: before SetData there is
    // no side for load() to dereference, and afterwards a refresh reloads either club.
    if (m_isHome) load();
}

void PopupClubBattleAreaInfo::load() {
    show(m_FrameBG_Home, *m_isHome);
    show(m_FrameBG_Away, !*m_isHome);
    const engine::Action<> draw = bound(this, &PopupClubBattleAreaInfo::UpdateView);
    *m_isHome ? RefreshHomeData(draw) : RefreshAwayData(draw);
    UpdateBottomMessage();
}

void PopupClubBattleAreaInfo::RefreshHomeData(engine::Action<> done) {
    // Draws whatever the outcome of the request: after a failure the cards show what the account
    // holds at that moment.
    testPhotonServer::RequestClubBattleHomeInfo([done](bool) { done(); });
}

void PopupClubBattleAreaInfo::RefreshAwayData(engine::Action<> done) {
    testPhotonServer::RequestClubBattleAwayInfo([done](bool) { done(); });
}

void PopupClubBattleAreaInfo::UpdateView() {
    const ClubBattleClubInfo& club = *m_isHome ? account().CLUB_BATTLE.HOME : account().CLUB_BATTLE.AWAY;
    setText(m_lblTitle, format(GetUIText("ClubBattle_Ground_DefenceZone"), m_AreaNo + 1));
    // Each zone takes a run of places as long as the slot list: with 5 slots, zone 1 starts at
    // place 5. In a list of 7 defenders the first two slots get places 5 and 6; place then stays
    // at 7, so the other three are cleared.
    for (size_t place = m_AreaNo * m_listSlot.size(); const auto& slot : m_listSlot)
        place < club.m_listTeam.size() ? slot->SetData(club.m_listTeam[place++], club.m_ClubInfo) : slot->Init();
}

void PopupClubBattleAreaInfo::UpdateBottomMessage() {
    show(m_Message_Home, *m_isHome);
    show(m_Message_Away, !*m_isHome);
    setText(m_Message_Home, GetUIText("ClubBattle_PopupText_NoticeAllyDefenceZone"));
    setText(m_Message_Away, format(GetUIText("ClubBattle_PopupText_NoticeEnemyDefenceZone"),
                                   tables().GetClubBattleSetData()->StarBattlePoint,
                                   tables().GetClubBattleAreaData(m_AreaNo + 1)->WinBattlePoint));
}

void PopupClubBattleTeamMemberInfo::UpdateView(const GuildMemberInfo& _info, bool isBattle) {
    m_MainCharThumbnail->UpdateView(_info.mainCharacterID, _info.transcendGrade, static_cast<int>(_info.awaken.size()));
    setText(m_UserNameLabel, levelNameText(_info.userLevel, _info.name));
    setText(m_PowerLabel, toText(_info.battlePower, "N0"));
    showLastSeen(m_LoginTimeLabel, _info.loginTime);
    const GuildInfo& club = *account().club.Info();
    showClubMark(m_ClubIcon, club.mark);
    // A mark without a row in the mark table is shown as belonging to no club, whatever name the
    // record has.
    setText(m_ClubNameLabel, tables().GetClubMarkData(club.mark) ? engine::escapeMarkup(club.name)
                                                                 : GetUIText("UserInfo_ClubUnattached"));
    showGrade(GuildMemberLevel(_info.memberLevel), m_LevelLabel, m_LevelSprite);
    RequestGetDetTeamData(_info.userSn, isBattle);
}

void PopupClubBattleTeamMemberInfo::UpdateView(const ClubBattleTeamInfo& _info, bool _isBattle) {
    const std::vector<GuildMemberInfo>& members = account().club.MEMBER;
    // The battle's entry is swapped for the club's member record with the same userSn, which has
    // the login time and member level that the other overload shows.
    const auto member = std::ranges::find(members, _info.userSn, &GuildMemberInfo::userSn);
    member == members.end() ? OnClickClose() : UpdateView(*member, _isBattle);
}

void PopupClubBattleTeamMemberInfo::RequestGetDetTeamData(int64_t userSn, bool isBattle) {
    const auto loaded = [this](bool ok, const TeamInfo* team) {
        if (ok && team) UpdateTeamMember(*team);
    };
    testPhotonServer::RequestClubBattleLoadTeam(account().club.Info()->guildCode, userSn, isBattle,
                                                bound(this, loaded));
}

void PopupClubBattleTeamMemberInfo::UpdateTeamMember(const TeamInfo& team) {
    // Thumbnails and leader marks share one index, so place may advance only at its last use in
    // the loop. With at(), more places than widgets throws instead of reading past the lists.
    for (size_t place = 0; const int64_t sn : placesOf(team)) {
        const UserCharacterPtr character = characterAmong(team.characters, sn);
        m_TeamThumbnailList.at(place)->UpdateView(character);
        show(m_LeaderObj.at(place++), character && sn == team.leaderSn);
    }
}

void BattleInfo::SetData(const BattleMember& inData, bool isAttack, int inResult, int inBattlePoint) {
    show(m_AttackObj, isAttack);
    setText(m_LevelLabel, levelText(inData.Level));
    setText(m_NameLabel, engine::escapeMarkup(inData.Name));
    setText(m_PointLabel, format(GetUIText("ClubBattle_PopupText_GetBattlePoint"), inBattlePoint));
    setSprite(m_Result, BattleResult(inResult) == BattleResult::WIN ? "MainLeague_Atk_Icon2" : "MainLeague_Def_Icon2");
}

void ClubBattleHistoryItem::UpdateView(const GuildBattleHistory& inData) {
    m_Member->SetData(inData.Member, inData.IsAttack, inData.State, inData.BattlePoint);
    m_TargetMember->SetData(inData.TargetMember, !inData.IsAttack, inData.State, inData.BattlePoint);
    const engine::TimeSpan past = serverNow() - engine::Ticks(inData.BattleTime);
    // A span under one minute, even a negative one when the battle's time lies ahead of the server
    // clock, gets the fixed text; from 60 seconds on the elapsed time is told.
    setText(m_TimeLabel,
            past < engine::oneMinute ? GetUIText("ClubBattle_BattleState_Desc_JustBefore") : timeAgoText(past));
    showMedals(m_StarList, inData.StarCount);
}

void PopupClubBattleHistory::Init() {
    PopupBase::Init();
    onClick(m_BtnPrev, this, &PopupClubBattleHistory::OnClickPrevPage);
    onClick(m_BtnNext, this, &PopupClubBattleHistory::OnClickNextPage);
    load(m_Page);
}

void PopupClubBattleHistory::OnClickPrevPage() {
    if (m_Page > 1) load(m_Page - 1);
}

void PopupClubBattleHistory::OnClickNextPage() {
    if (m_Page < kLastHistoryPage) load(m_Page + 1);
}

void PopupClubBattleHistory::load(int page) {
    // A click during a running request is dropped, so two page loads never overlap.
    if (std::exchange(m_isLoading, true)) return;
    testPhotonServer::RequestGuildBattleHistory(
        page, bound(this, [this, page](const ResGuildBattleHistory* reply) {
            // Cleared before the check for an empty reply, so that a failed load can be tried
            // again.
            m_isLoading = false;
            if (!reply) return;
            // The page changes only now, so after a failed load the label, the list and the next
            // click still agree. It must precede SetPage, which prints m_Page and sets the buttons
            // by it.
            m_Page = page;
            m_ScrollView.Show<ClubBattleHistoryItem>(
                "ClubBattleHistoryItem", reply->guildBattleHistories,
                [](ClubBattleHistoryItem& row, const GuildBattleHistory& attack) { row.UpdateView(attack); });
            SetCLubData();
            SetPage(reply->totalCount, reply->pageCount);
        }));
}

void PopupClubBattleHistory::SetCLubData() { m_Clubs->UpdateView(); }

void PopupClubBattleHistory::SetPage(int64_t inTotalCount, int inPageCount) {
    // Rounds up to whole pages, inPageCount being the rows on one: 41 attacks at 20 a page give
    // (41 + 19) / 20 = 3. Without a page size, a positive total counts as one page and an empty
    // history as 0.
    m_MaxPage = inPageCount > 0 ? (inTotalCount + inPageCount - 1) / inPageCount : inTotalCount > 0;
    setText(m_PageLabel, toText(m_Page, "N0"));
    UpdateButtonView();
}

void PopupClubBattleHistory::UpdateButtonView() {
    ZorvaneUtil::SetButtonEnable(m_BtnPrev, m_Page > 1);
    ZorvaneUtil::SetButtonEnable(m_BtnNext, m_Page < m_MaxPage);
}

}  // namespace zorvane
