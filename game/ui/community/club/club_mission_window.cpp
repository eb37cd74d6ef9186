/*
 * Shows the club's weekly missions with its level, experience and points, and collects their
 * rewards. Drawing starts from the account's club data in redraw, which fills the labels, the
 * gauge and the list together. A click on a row asks the server for the reward; the reply marks
 * the mission in the account, redraws the window and opens the reward popup. When that popup
 * closes, a notice follows if the club has gained a level.
 */
#include "game/ui/community/club/club_mission_window.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::Action;
using engine::bound;
using engine::escapeMarkup;
using engine::format;

COMPONENT(ClubMissionItem)
COMPONENT(ClubMissionWindow)
COMPONENT(ClubLevelUp)

namespace {

using Mission = UserData_Club::ClubMissionData;

// Any value of rewardCompleted other than 0 counts as collected.
Goal goalOfClub(const Mission& mission) {
    return goalOf(*mission.data, mission.nowCount, mission.rewardCompleted != 0);
}

std::vector<Mission> GetMissionList() {
    std::vector<Mission> missions = account().club.GetMissionList();
    // Sorts by the order of the goal's states. The sort is stable, so missions in the same state
    // keep the order they have in the account and rows don't change places between redraws without
    // cause.
    std::ranges::stable_sort(missions, {}, [](const Mission& mission) { return goalOfClub(mission).state(); });
    return missions;
}

int64_t GetMissionCount(bool isClear) {
    const auto& missions = account().club.GetMissionList();
    return isClear ? std::ranges::count(missions, 1, &Mission::rewardCompleted) : std::ssize(missions);
}

}  // namespace

// Ticks count from a Monday, too.
engine::TimeSpan untilMissionRenewal(engine::Ticks now) {
    // The division and multiplication drop the seconds before the remainder is taken. On Sunday at
    // 23:59:30 the time counts as 23:59 and one minute is left; on Monday at 00:00:30 it counts as
    // 00:00 and the full seven days are. The result is therefore never zero.
    const int64_t week = 7 * engine::oneDay.count, minute = engine::oneMinute.count;
    return engine::TimeSpan(week - now.count / minute * minute % week);
}

void ClubMissionItem::SetData(const Goal& goal, int clubExp) {
    SetUIData(goal);
    setText(m_ClubExpLb, format("EXP {0:N0}", clubExp));
}

// The player may have been expelled meanwhile.
void ClubMissionWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // Without a club Info() is null, and drawing the mark and the labels dereferences it, so this
    // test has to come before the redraw.
    account().club.Info() ? ResetData() : void(TryToPopWindow());
}

// A new week begins with new missions, which have been told, and without points.
void ClubMissionWindow::OnDayChange() {
    // The reply itself is ignored: the window draws from the account, also after a failure, and
    // keeps its scroll position.
    testPhotonServer::RequestClubMemberList(bound(this, [this](bool, const ResGuildMemberList*) { ResetData(); }));
}

void ClubMissionWindow::redraw(CUIListView::Scroll scroll) {
    // Replies can arrive while the window is hidden; nothing is drawn then, and OnStartWindow
    // draws it all when the window starts again.
    if (!object().activeInScene()) return;
    SetMark();
    SetLabel();
    SetExpGage();
    InitScrollView(scroll);
}

void ClubMissionWindow::InitScrollView(CUIListView::Scroll scroll) {
    m_ScrollView.Show<ClubMissionItem>("ClubMissionItem", GetMissionList(),
                                       std::bind_front(&ClubMissionWindow::UpdateSlot, this), scroll);
}

void ClubMissionWindow::UpdateSlot(ClubMissionItem& row, const Mission& mission) {
    const Goal goal = goalOfClub(mission);
    row.SetData(goal, mission.data->ClubEXP);
    // Captures id and rewards as copies, since goal is gone when this function returns and the
    // click comes later.
    row.ACT_CONFIRM = bound(this, [this, id = mission.id, rewards = goal.rewards] { ClickConfirm(id, rewards); });
}

void ClubMissionWindow::SetMark() { showClubMark(m_TxMark, account().club.Info()->mark); }

void ClubMissionWindow::SetLabel() {
    const UserData_Club& club = account().club;
    const GuildInfo& info = *club.Info();
    setText(m_LbCount, memberNumberText(info.memberCount, info.level));
    setText(m_LbLevel, format("Lv.{0:00}", info.level));
    setText(m_LbName, escapeMarkup(info.name));
    setText(m_LbExp,
            club.GetMaxLevel() ? "EXP MAX" : format("EXP {0:N0} / {1:N0}", club.GetNowExp(), club.GetNextExp()));
    setText(m_LbTotalValue, format("{0:N0}", club.myMemberInfo.guildUserPoint));
    setText(m_LbWeekValue, format("{0:N0}", club.myMemberInfo.weekGuildPoint));
    setText(m_LbMissionCount, format("{0}/{1}", GetMissionCount(true), GetMissionCount(false)));
}

void ClubMissionWindow::SetExpGage() {
    const UserData_Club& club = account().club;
    // The gauge is full at the highest level, and also if no next amount is known, which avoids a
    // division by zero. With 300 of 1200 it stands at 0.25.
    const bool isGrowing = !club.GetMaxLevel() && club.GetNextExp() > 0;
    setValue(m_ExpGage, isGrowing ? static_cast<float>(club.GetNowExp()) / static_cast<float>(club.GetNextExp()) : 1);
}

void ClubMissionWindow::SetDayTime() {
    // Runs with every update and reads the server's time, so a wrong clock on the device doesn't
    // move the countdown.
    const engine::TimeSpan left = untilMissionRenewal(serverNow());
    setText(m_LbDay, format(GetUIText("Club_MissionRenewal"), left.days(), left.hours(), left.minutes()));
}

// Works in two parts. The inner one belongs to the window and shows the result; the outer one
// captures nothing of the window, so the account and the navigation buttons are brought up to date
// even if the player has left.
void ClubMissionWindow::ClickConfirm(int id, RewardInfos rewardList) {
    const Action<int, int> celebrate = bound(this, [this, rewardList](int preLevel, int preMemberCount) {
        if (!object().activeInScene()) return;
        // The level notice waits for the reward popup to close, so the two don't lie over each
        // other.
        if (const auto popup = ShowRewardPopup(rewardList, "Commodity_PopupTop_Notice"))
            popup->ACT_SetClose = bound(this, [=, this] { showLevelUp(preLevel, preMemberCount); });
        SetData();
    });
    const auto finish = [id, celebrate](int level, int places, bool ok, const RewardDatabase*) {
        if (!ok) return;
        // Must precede celebrate, whose redraw reads the account: the mission would otherwise
        // still appear uncollected. A failed request leaves everything as it was.
        account().club.SetMissionRewardCompleted(id);
        celebrate(level, places);
        windows().UpdateNaviButton();
    };
    testPhotonServer::RequestClubMissionReward(id, finish);
}

void ClubMissionWindow::showLevelUp(int preLevel, int preMemberCount) {
    // The level from before the reward is compared with the present one: from 4 to 5 the notice
    // appears, from 5 to 5 it doesn't.
    if (!object().activeInScene() || preLevel >= account().club.Info()->level) return;
    if (const auto notice = engine::instantiate("DirectUI_ClubLevelUp", &object()))
        notice->get<ClubLevelUp>()->SetInfo(preLevel, preMemberCount);
}

// The old level isn't used; the new one and its number of places are read from the account. The
// part about members appears if the places have grown, for instance from 20 to 25, and stays
// hidden for a level that adds none.
void ClubLevelUp::SetInfo(int, int preMemberCount) {
    const int level = account().club.Info()->level, places = account().club.GetMaxMember(level);
    setText(m_LbMainLevel, clubLevelText(level));
    show(m_ObjMember, preMemberCount < places);
    setText(m_LbPreMember, std::to_string(preMemberCount));
    setText(m_LbNowMember, std::to_string(places));
    run(CoOfferClose());
}

// The button gets its handler after 1.5 seconds, so a hurried tap left over from the reward popup
// doesn't close the notice unread.
engine::Routine ClubLevelUp::CoOfferClose() {
    co_await engine::seconds(1.5f);
    onClick(m_BtnClose, this, &ClubLevelUp::OnClickClose);
}

}  // namespace zorvane
