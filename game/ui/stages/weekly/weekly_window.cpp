/*
 * Switches between a carousel of days and the steps of a chosen day, with a banner that follows
 * `selectDay`. `m_eState` names the view, and `UpdateView` redraws it when the window starts, when
 * the server's answer arrives and when the day changes. Whether a clicked day is open is judged by
 * `m_daysDrawn`, the moment the carousel was last drawn, while remaining times count from the
 * current server time. Scrolling changes the chosen day only while `isScrollview` is set.
 */
#include "game/ui/stages/weekly/weekly_window.h"

#include "engine/base/format.h"
#include "game/account/account_steps.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/stage_records.h"
#include "game/net/requests/trial_requests.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/weekly_days.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;

COMPONENT(WeeklyWindow)

namespace {

constexpr float kSecondsUntilCentring = 0.1f;

}  // namespace

void WeeklyWindow::Init() {
    _windowName = EWINDOW_NAME::WeeklyWindow;
    tableList = tables().GetTableData<TABLEDATA::JWeeklyGame>();
    for (const Row<JWeeklyGameData>& row : tableList) {
        const Ref<WeeklyItem> item =
            engine::world().copy(*weeklyItemObj, &parentWrapContents->object())->get<WeeklyItem>();
        item->object().setName(engine::format("Day{0}", row->DaySet));
        show(item);
        item->Init();
        item->onClickListener = bound(this, &WeeklyWindow::OnClickWeeklyItem);
        // Kept in the order of `tableList`, because `SetWeeklySelectView` pairs the two by index.
        weeklyItemList.push_back(item);
    }
    parentWrapContents->arrange();
    centerOnChild->onCentred.set(this, &WeeklyWindow::onDayCentred);
}

void WeeklyWindow::enabled() {
    BaseMainWindow::enabled();
    testPhotonServer::RequestChallengeWeeklyList(bound(this, [this](int, int, const ResWeeklyGameList* reply) {
        if (reply) take(*reply);
    }));
}

void WeeklyWindow::take(const ResWeeklyGameList& reply) {
    steps::header().SetGoodsData(GoodsId::WEEKLY_TICKET, reply.dungeonTicket);
    // The locks on the steps are read from this list, so it must be stored before the view is
    // drawn.
    GameManager::ins()->SetDailyBattleClearList(std::make_shared<std::vector<int>>(reply.clearList));
    windows().UpdateGoods();
    // The answer may come after the window was left; it is then kept in the account without
    // drawing.
    if (isActive()) UpdateView();
}

void WeeklyWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    UpdateView();
}

void WeeklyWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    bannerObj->SetIconTexture("");
    m_eState = eState::WeeklySelect;
}

bool WeeklyWindow::OnClickBackButton() {
    // False when there is no inner view to leave; from the steps it goes back to the days and
    // returns true.
    if (m_eState == eState::WeeklySelect) return false;
    SetWeeklySelectView();
    return true;
}

// The steps of a day that has passed are closed.
void WeeklyWindow::OnDayChange() {
    if (!weekly::isOpen(selectDay, weekly::dayOf(serverNow()))) m_eState = eState::WeeklySelect;
    UpdateView();
}

void WeeklyWindow::update() {
    time += engine::world().time().delta;
    // The texts are renewed about once a second instead of on each frame.
    if (time <= 1) return;
    time = 0;
    UpdateTime();
}

void WeeklyWindow::UpdateView() {
    m_eState == eState::WeeklyDifficult ? SetDifficultView(selectDay) : SetWeeklySelectView();
}

void WeeklyWindow::showState(eState state) {
    m_eState = state;
    isScrollview = false;
    engine::show(m_WeeklySelectView, state == eState::WeeklySelect);
    engine::show(m_WeeklyDfficultView, state == eState::WeeklyDifficult);
}

void WeeklyWindow::SetWeeklySelectView() {
    showState(eState::WeeklySelect);
    m_daysDrawn = serverNow();
    const int today = weekly::dayOf(m_daysDrawn);
    for (size_t i = 0; i < tableList.size(); ++i) weeklyItemList[i]->UpdateView(*tableList[i], today);
    const Row<JWeeklyGameStageData>& lastPlayed = GameManager::ins()->ChallengeDailyBattleData;
    // On a weekday today is chosen. At the weekend it is the day of the last played step, or
    // Monday without one.
    selectDayOnBanner(!weekly::isWeekend(today) ? today : lastPlayed ? lastPlayed->DaySet : weekly::kMonday);
    run(CoCentreOnSelectedDay());
}

engine::Routine WeeklyWindow::CoCentreOnSelectedDay() {
    co_await engine::seconds(kSecondsUntilCentring);
    // The player may have opened a day's steps during the wait; going on would turn `isScrollview`
    // on while the carousel is hidden.
    if (m_eState != eState::WeeklySelect) co_return;
    for (const Ref<WeeklyItem>& item : weeklyItemList)
        if (item->day() == selectDay) centerOnChild->centreOn(&item->object());
    // Set last, so that movements of the carousel before this point cannot replace the chosen day.
    isScrollview = true;
}

void WeeklyWindow::onDayCentred() {
    if (isScrollview) selectDayOnBanner(centerOnChild->centred()->get<WeeklyItem>()->day());
}

void WeeklyWindow::OnClickWeeklyItem(int inDay) {
    weekly::isOpen(inDay, weekly::dayOf(m_daysDrawn)) ? SetDifficultView(inDay) : toast("Challenge_Weekly_Notintime");
}

void WeeklyWindow::SetDifficultView(int inDay) {
    showState(eState::WeeklyDifficult);
    selectDayOnBanner(inDay);
    const WeeklySteps ladder = tables().all<TABLEDATA::JWeeklyGameStage>("DaySet", inDay);
    showWeeklySteps(m_DifficultScroll, ladder, m_previews);
    m_DifficultScroll.SetFocus(highestUnlocked(ladder), false);
}

void WeeklyWindow::selectDayOnBanner(int day) {
    // A day without a row leaves the choice and the banner's picture as they were; the times are
    // renewed all the same.
    for (const Row<JWeeklyGameData>& row : tableList) {
        if (row->DaySet != day) continue;
        selectDay = day;
        bannerObj->SetIconTexture(row->MainDescImage);
        bannerObj->SetTitle(GetUIText(row->MainNameTextId));
    }
    UpdateTime();
}

void WeeklyWindow::UpdateTime() {
    const auto timeLeft = [this](int day) { return weekly::closingTime(day, m_daysDrawn) - serverNow(); };
    const int daysToWait = weekly::daysUntilOpen(selectDay, weekly::dayOf(m_daysDrawn));
    // A wait of 3 days reads as 3 whole days. At 1 or less the time up to `closingTime` is used,
    // which can go down to hours and minutes.
    bannerObj->SetValue(weeklyTimeLimitText(daysToWait > 1 ? engine::oneDay * daysToWait : timeLeft(selectDay)));
    for (const Ref<WeeklyItem>& item : weeklyItemList) item->UpdateTime(timeLeft(item->day()));
}

}  // namespace zorvane
