/*
 * Runs the club's main window: its head, its tabs and the button to the club battle. On each visit
 * enabled() empties it, draws the head from the account and starts a chain of requests: member
 * list, battle state, application, battle results and weekly reward. SetData() closes the chain by
 * drawing the window again and setting the pause after which update() may repeat the battle part.
 * The callbacks of the chain belong to m_visit, which disabled() ends, so that a late answer does
 * not touch a later visit.
 */
#include "game/ui/community/club/club_lobby_window.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_forms.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club/club_mission_window.h"
#include "game/ui/community/club/club_results.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/club_battle/club_battle_results.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/shop/shop_window.h"

namespace zorvane {

using engine::Action;
using engine::bound;
using engine::escapeMarkup;
using engine::format;

COMPONENT(ClubLobbyWindow)

namespace {

constexpr int kClubShop = 6;
// In seconds; update() takes unscaled frame time off it, so a slowed or paused game does not
// stretch it.
constexpr float kPauseBeforeAskingAgain = 5;

// Buffs alone count as a reward too, though rewardInfos() may be empty then.
bool hasRewards(const RewardDatabase& bundle) { return !rewardInfos(bundle).empty() || !bundle.userBuffList.empty(); }

}  // namespace

// Nothing of the last visit is shown while the answers come: it may have been to another club.
void ClubLobbyWindow::enabled() {
    Init();
    m_BtnClubMenu->Select(MemberMemo);
    for (const auto& page : m_MenuListObj) hide(page);
    for (CUIListView* list : {&m_MemberMemoListView, &m_MemberListView, &m_ClubHistoryListView, &m_ClubRequestListView})
        list->Clear();
    m_MemoListData = {};
    m_ClubMemberList.clear();
    // Hides the management button and Tab3 until the member list brings the player's real grade.
    setOwnGrade(GuildMemberLevel::NONE);
    // Expects a club in the account; whoever opens the window must see to that.
    showHead(*account().club.Info());
    UpdateClubBattleButton();
    ReqClubMemberList([this](bool) { RefreshClubBattleState(); });
}

// Stops the countdown, so a hidden window asks for nothing, and leaves the deletion of memos, so
// the next visit starts outside it with no memo picked.
void ClubLobbyWindow::disabled() {
    m_visit.end();
    m_secondsToAsk.reset();
    isDeleteMemo = false;
    m_DeleteMemoList.clear();
}

void ClubLobbyWindow::update() {
    // Empty means that no question is due, as while a refresh is running.
    if (!m_secondsToAsk) return;
    *m_secondsToAsk -= engine::unscaledFrameTime();
    // Both must hold. While the phase still has time left, the counter simply runs on below 0, and
    // the question goes out in the first frame after the time is up.
    if (*m_secondsToAsk <= 0 && account().CLUB_BATTLE.MatchRemainTime() < 1) RefreshClubBattleState();
}

// Runs on opening and again in SetData(), so the requests and both sort orders start afresh with
// each answer. Memos and members are not touched here; enabled() clears those.
void ClubLobbyWindow::Init() {
    InitButton();
    m_ClubRequestList.clear();
    isMemberListOrder = isRequestListOrder = false;
    m_CurBtnType = None;
}

void ClubLobbyWindow::InitButton() {
    using Self = ClubLobbyWindow;
    onClick(m_BtnClubIdCopy, this, &Self::OnClickClubCodeCopy);
    onClick(m_BtnClubManagement, this, &Self::OnClickClubEdit);
    onClick(m_BtnMission, this, &Self::OnClickMission);
    onClick(m_BtnShop, this, &Self::OnClickShop);
    onClick(m_BtnClubBattle, this, &Self::OnClickGoToClubBattle);
    onClick(m_BtnSendMemo, this, &Self::OnClickSendMemo);
    onClick(m_BtnDeleteMemo, this, &Self::OnClickDeleteMemo);
    onClick(m_BtnDeleteMemoCancel, this, &Self::OnClickDeleteMemoCancel);
    onClick(m_BtnAllSelectMemo, this, &Self::OnClickAllSelectMemo);
    onClick(m_BtnDeSelect, this, &Self::OnClickMemoDeSelect);
    onClick(m_BtnMemberSortOrder, this, &Self::OnClickMemberSortOrder);
    onClick(m_BtnRequestSortOrder, this, &Self::OnClickRequestSortOrder);
    m_BtnClubMenu->ACT_SELECT = bound(this, [this](int tab) { OnClickButtonTab(tab); });
}

// After a failure the grade stays what it was.
void ClubLobbyWindow::ReqClubMemberList(Action<bool> actFinish) {
    testPhotonServer::RequestClubMemberList(m_visit.during([this, actFinish](bool ok, const ResGuildMemberList* reply) {
        if (reply) setOwnGrade(GuildMemberLevel(reply->myMemberInfo->memberLevel));
        // Called after a failure too, or the chain begun in enabled() would stop here.
        actFinish(ok);
    }));
}

void ClubLobbyWindow::setOwnGrade(GuildMemberLevel grade) {
    m_ownGrade = grade;
    show(m_BtnClubManagement, grade == GuildMemberLevel::OWNER);
    // Relies on the grades rising in the order of the enum.
    show(m_BtnClubMenu->object().find("Tab3"), grade >= GuildMemberLevel::SUB_OWNER);
}

void ClubLobbyWindow::ReqClubInfo() {
    // The numbers in the answer are not used; the window draws what the account holds by then.
    testPhotonServer::RequestClubInfo(m_visit.during([this](int, int) { SetData(account().club.Info()); }));
}

void ClubLobbyWindow::RefreshClubBattleState() {
    // Keeps update() from starting a second chain while this one runs. SetData() sets the pause
    // again at the end.
    m_secondsToAsk.reset();
    ReqClubBattleState(m_visit.during([this] { ReqClubBattleApplyInfo(); }));
}

void ClubLobbyWindow::ReqClubBattleApplyInfo() {
    testPhotonServer::RequestClubBattleApplyInfo(m_visit.during([this](int, int result) {
        // A failure leaves the button as it is, but the results are still collected, since the
        // chain has to reach SetData().
        if (result == 0) UpdateClubBattleButton();
        collectBattleResults(m_visit, [this] { ReqGuildMatchWeeklyReward(); });
    }));
}

void ClubLobbyWindow::ReqGuildMatchWeeklyReward() {
    // Clears the flag before asking, so the reward is requested once although the chain repeats:
    // the first pass finds true and asks, the next finds false and goes straight to SetData().
    if (!std::exchange(account().club.canReceiveMatchReward, false)) return SetData(account().club.Info());
    testPhotonServer::RequestGuildMatchWeeklyReward(
        m_visit.during([this](const ResGuildMatchWeeklyReward* reply, bool) {
            // A missing reply or an empty bundle opens no popup; the window is drawn either way.
            if (reply && hasRewards(reply->rewardDatabase))
                if (const auto popup = windows().ShowPopup<PopupClubBattleReward>()) popup->SetData(*reply);
            SetData(account().club.Info());
        }));
}

void ClubLobbyWindow::SetData(const engine::Nested<GuildInfo>& inData) {
    Init();
    // Without a club no new pause is set either, so the repeated asking ends here.
    if (!inData) return;
    showHead(*inData);
    OnClickButtonTab(MemberMemo, true);
    UpdateClubBattleButton();
    // If the phase is already over, the server may not have moved on yet, and the 5 seconds keep
    // update() from asking in every frame. Otherwise 0 lets it ask as soon as the phase runs out.
    m_secondsToAsk = account().CLUB_BATTLE.MatchRemainTime() < 1 ? kPauseBeforeAskingAgain : 0;
}

// Used alone in enabled(), to show the club before the answers come, and again by SetData(). The
// kept copy supplies the code for the copy button.
void ClubLobbyWindow::showHead(const GuildInfo& club) {
    m_GuildInfo = club;
    showClubMark(m_ClubIcon, club.mark);
    setText(m_ClubNameLabel, escapeMarkup(club.name));
    setText(m_ClubIdLabel, escapeMarkup(club.guildCode));
    setText(m_ClubOwnerLabel, escapeMarkup(club.leaderName));
    setText(m_ClubJoinLabel, joinTypeText(club.joinType));
    setText(m_ClubNoticeLabel, escapeMarkup(club.notice));
    setText(m_ClubIntroLabel, escapeMarkup(club.intro));
    setText(m_LbClubLevel, clubLevelText(club.level));
    setText(m_MemberCountLabel, memberNumberText(club.memberCount, club.level));
    SetNewIcon();
}

void ClubLobbyWindow::SetNewIcon() { show(m_MissionNewIcon, account().club.isNewIcon()); }

void ClubLobbyWindow::UpdateClubBattleButton() {
    const ClubBattleInfo& battle = account().CLUB_BATTLE;
    const ClubPhase &phase = currentPhase(), &next = phaseOf(battle.MATCH_STATE_NEXT);
    const bool fights = phase.isBattle && battle.STATE_MATCH;
    // A break before a round that is not one of the finals, for a club that has applied and has a
    // match.
    const bool awaitsRound = battle.MATCH_STATE == eGUILD_MATCH_STATUS::BREAK_TIME && next.isBattle && !next.isFinals &&
                             battle.STATE_APPLY && battle.STATE_MATCH;
    // Starts with the general title. The cases with = replace it and those with += extend it; if
    // no case fits, the title stands alone. The finals are tested before the plain battle, because
    // a finals phase that is also a battle would fit both.
    std::string first = format("{0} ", GetUIText("ClubBattle_IconText_ClubBattle")), second;
    if (awaitsRound)
        first = GetNextStateText();
    else if (phase.isFinals && battle.STATE_MATCH)
        first += GetUIText(phase.stage);
    else if (phase.takesApplications || fights)
        first = GetUIText(phase.stage);
    else if (battle.MATCH_STATE == eGUILD_MATCH_STATUS::NO_FINAL_MATCH)
        first += GetUIText("ClubBattle_Text_EndSchedule");
    // A running battle takes precedence over the taking of applications.
    if (phase.takesApplications || fights) second = GetUIText(fights ? "Commodity_Ongoing" : "Commodity_Receipt");

    show(m_BtnClubBattle_Effect, fights);
    setText(m_BtnClubBattle_Label, second.empty() ? first : format("{0}\n{1}", first, second));
    // Comes after the label is set, as the countdown writes to the same one. It gets the first
    // line alone, because the time left takes the place of the second.
    UpdateClubBattleTimer(first, awaitsRound || (phase.isCheering && battle.STATE_MATCH));
}

void ClubLobbyWindow::UpdateClubBattleTimer(std::string frontString, bool isShow) {
    // A countdown from an earlier phase would go on overwriting the new text.
    if (!isShow) return stopCountdown(m_BtnClubBattle_Label);
    // Holds copies of the front text and the clock, since the countdown uses them after this
    // method has returned.
    const auto text = [frontString, clock = battleClock("Commodity_TimeCount")](engine::TimeSpan left) {
        return format("{0}\n{1}", frontString, clock(left));
    };
    countDown(m_BtnClubBattle_Label, phaseEnd(), text);
}

void ClubLobbyWindow::OnClickClubCodeCopy() {
    // With no code the clipboard is left alone and no toast claims a copy.
    if (m_GuildInfo.guildCode.empty()) return;
    // Takes the plain code, not the escaped text of the label, so it can be pasted as it is.
    engine::device().outside.copy(m_GuildInfo.guildCode);
    toast("ToastMsg_CompleteCopy");
}

void ClubLobbyWindow::OnClickClubEdit() {
    // Without a club the popup is not even opened, as there would be nothing to fill it with.
    const auto popup = account().club.Info() ? windows().ShowPopup<PopupClubEdit>() : nullptr;
    if (!popup) return;
    popup->SetData(*account().club.Info());
    // Tied to this visit: a change confirmed after the window was left does not redraw it.
    popup->ACT_UPDATE = m_visit.during([this] { OnClickClubEditFinish(); });
}

void ClubLobbyWindow::OnClickMission() {
    if (const auto missions = windows().PushWindow<ClubMissionWindow>()) missions->SetData();
}

void ClubLobbyWindow::OnClickShop() { ShopWindow::Open(kClubShop); }

void ClubLobbyWindow::OnClickGoToClubBattle() { windows().PushWindow(EWINDOW_NAME::ClubBattleWindow); }

}  // namespace zorvane
