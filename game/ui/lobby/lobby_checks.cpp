// The lobby's start-up checks. Closing a popup starts the lobby again, so several runs may be under way at once.

#include <limits>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/user_data_quest.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/login/platform_settings.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/athletic_requests.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/net/requests/gacha_requests.h"
#include "game/net/requests/golden_pass_requests.h"
#include "game/net/requests/mission_requests.h"
#include "game/net/requests/post_requests.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/shop_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/profile/supporter_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/lobby/lobby_window.h"
#include "game/ui/lobby/notices/popup_web_view.h"
#include "game/ui/lobby/promotion.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/missions/attendance/popup_attendance.h"
#include "game/ui/missions/task_buttons.h"
#include "game/ui/shop/gacha/gacha_window.h"
#include "game/ui/shop/goldenpass/golden_pass_claims.h"
#include "game/ui/shop/packages/popup_time_package.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::Action;
using engine::device;
using engine::Ref;
using engine::Ticks;
using namespace testPhotonServer;

namespace {

constexpr std::string_view noticeSaveKey = "LastCloseNotice";
constexpr std::string_view kTutorialDraw = "GachaTutorial";
constexpr int kQuestButtonsInSight = 5;

// Days change at midnight of the server's clock: 23:59 yesterday counts as before today, 00:00
// today does not.
bool isBeforeToday(Ticks moment) { return moment < engine::startOfDay(serverNow()); }

bool isNewDay() { return isBeforeToday(GameManager::ins()->LastLoginCheckTime); }

bool hasAttendanceReward() {
    // An id of 0 is a reward too; only a negative one stands for none.
    return std::ranges::any_of(GameManager::ins()->AttendanceRewardInfo,
                               [](const AttendanceInfo& board) { return board.rewardId >= 0; });
}

Ticks noticesClosed() {
    // A missing or unreadable entry gives 0 ticks, which does not fall on today.
    return Ticks(engine::parseNumber<int64_t>(device().settings.getText(noticeSaveKey, "0")).value_or(0));
}

void setNoticesClosed(Ticks moment) { device().settings.setText(noticeSaveKey, std::to_string(moment.count)); }

// Goes on after any answer, and at once where nothing is due.
void askWhen(bool isDue, void (*request)(OnStatus), const Action<>& next) {
    if (!isDue) return next();
    request([next](int, int) { next(); });
}

Action<> afterRefilling(const Ref<QuestMission>& quests, const Action<>& next) {
    return [quests, next] {
        // The widget is tested when the callback runs, not when it is made. SetQuest is also
        // called when askWhen had nothing to ask, since it then calls this directly.
        if (quests) quests->SetQuest();
        next();
    };
}

}  // namespace

void LobbyWindow::CheckWindow() {
    using Lobby = LobbyWindow;
    // The lists are static because runChecks keeps only a span over them, and later checks run
    // long after this method has returned.
    static constexpr Check kInTutorial[] = {&Lobby::CheckAthletic, &Lobby::CheckQuestList,
                                            &Lobby::CheckGuideMissionList, &Lobby::endChecks};
    // The order matters: CheckAttendance may set the flag that CheckSupporterReward uses up, and
    // endChecks needs the mission lists refilled. The notice page is decided on early but opened
    // last, after the popups that hold up the run.
    static constexpr Check kUsual[] = {&Lobby::CheckGuideMissionList, &Lobby::CheckNoticeWebView,
                                       &Lobby::CheckAttendance,       &Lobby::CheckSupporterReward,
                                       &Lobby::CheckTimPackageReward, &Lobby::CheckClubBattleStatus,
                                       &Lobby::CheckAthletic,         &Lobby::CheckGoldenPass,
                                       &Lobby::CheckQuestList,        &Lobby::endChecks,
                                       &Lobby::ShowNoticeWebView};
    CheckTutorial() ? runChecks(kInTutorial) : runChecks(kUsual);
}

void LobbyWindow::runChecks(std::span<const Check> checks) {
    // Each check gets a callback that runs the rest of the list, so the checks follow one another
    // across server answers and popups. A check has to call it once: without the call the run
    // stops there, and a second call would repeat everything after it. Four checks leave spans of
    // 3, 2, 1 and 0, and the empty one ends the run.
    if (!checks.empty()) (this->*checks.front())(bound(this, [this, checks] { runChecks(checks.subspan(1)); }));
}

void LobbyWindow::CheckGuideMissionList(Next inOnFinish) {
    const OnStatus refill = bound(this, [this, inOnFinish](int, int result) {
        // A failed request is remembered, so that the next run asks again although the day is no
        // longer new.
        isGuideMissed = result != 0;
        if (guideMission) guideMission->SetMission();
        inOnFinish();
    });
    const bool isDue = (isNewDay() || isGuideMissed) && UserData_GuideMission::isEventTimeCheck();
    // Without a request the callback gets a result of 0, so the widget is still refreshed and the
    // flag is cleared.
    isDue ? RequestGuideMissionList(refill) : refill(0, 0);
}

void LobbyWindow::CheckNoticeWebView(Next callback) {
    const auto game = GameManager::ins();
    // A later day was written by a clock that was ahead.
    const bool wereClosedToday = engine::startOfDay(noticesClosed()) == engine::startOfDay(device().clock.local());
    // The page stays away only if the player chose so and also closed it today by the device's
    // clock. If it was closed yesterday, the choice is dropped and the page is due again.
    if (game->_isFirstRunApp && !(game->CheckNotShowNotice() && wereClosedToday)) {
        game->SetCheckNotShowNotice(false);
        willShowNoticePopup = true;
    }
    callback();
}

void LobbyWindow::CheckAttendance(Next inOnFinish) {
    // A run whose popup was taken away never goes on.
    if (m_awaitedAttendance && (!*m_awaitedAttendance || (*m_awaitedAttendance)->object().doomed())) {
        m_awaitedAttendance.reset();
        isAttendanceView = false;
    }
    // Another run is already showing the attendance or finishing its checks. This one stops
    // without calling its callback, and the other carries on once its popup closes. The reset
    // above keeps a popup that vanished from blocking every later run.
    if (isAttendanceView) return;
    // On a day already counted, with no choices owed, only rewards still at hand are shown.
    if (!isNewDay() && !areChoicesMissed)
        return hasAttendanceReward() ? UpdateAttendanceView(0, inOnFinish) : inOnFinish();

    const OnStatus greet = bound(this, [this, inOnFinish](int, int result) {
        // A failure is kept for the next run, which then asks for the choices again, while this
        // run goes on without the popup.
        areChoicesMissed = result != 0;
        if (areChoicesMissed) return inOnFinish();
        isSupporterReward = true;
        hasAttendanceReward() ? UpdateAttendanceView(0, inOnFinish) : inOnFinish();
    });
    // On the same day only the missed choices can have led here, so the attendance itself is not
    // requested again. On a new day the choices follow a successful attendance.
    if (!isNewDay()) return RequestChoiceAttendance(greet);
    RequestAttendance([greet](int, int result) {
        if (result == 0) RequestChoiceAttendance(greet);
    });
}

void LobbyWindow::UpdateAttendanceView(int inIndex, Next inOnFinish) {
    isAttendanceView = isSupporterReward = true;
    const auto popup = windows().ShowPopup<PopupAttendance>();
    if (!popup) return inOnFinish();
    // Kept so that a later run can tell whether the popup still exists.
    m_awaitedAttendance = popup;
    popup->ACT_CLOSE = bound(this, [this, inOnFinish](const Ref<engine::Object>& closed) {
        // This has to come before the popup is closed, because closing starts the lobby again.
        // That run would find the reference to a doomed popup, clear isAttendanceView and go on
        // beside this one; with the reference gone it stops at the flag, which stays set until
        // endChecks.
        m_awaitedAttendance.reset();
        windows().ClosePopup(closed);
        RequestPostList({});  // its rewards come by mail
        inOnFinish();
    });
    popup->UpdateView(inIndex, true);
}

void LobbyWindow::CheckSupporterReward(Next inOnClose) {
    // The flag is read and cleared in one step, so of several runs only one sends the request each
    // time it is set.
    if (!std::exchange(isSupporterReward, false)) return inOnClose();
    const Action<> askAgain = bound(this, [this] { isSupporterReward = true; });  // in the next run
    RequestSupporterReward([inOnClose, askAgain](bool success, int helped) {
        if (!success) askAgain();
        // The run waits for the popup if there is one; after a failure, or when nobody was helped,
        // it goes on at once.
        const auto popup = success && helped > 0 ? windows().ShowPopup<PopupSupporterReward>() : nullptr;
        if (!popup) return inOnClose();
        popup->ACT_FINISH = inOnClose;
        popup->UpdateView(helped);
    });
}

void LobbyWindow::CheckTimPackageReward(Next inOnClose) {
    ShowOfferCount();
    const auto offers = account().timePackageData.GetTimePackageList();
    // Finds the first offer not opened yet. One run shows one offer at most, and further ones wait
    // for later runs.
    const auto unseen = std::ranges::find(offers, 0, &UsetData_TimePackage::Package::open);
    const bool isReviewed = GameManager::ins()->isReviewServerConnected;
    const auto popup = isReviewed || unseen == offers.end() ? nullptr : windows().ShowPopup<PopupTimePackage>();
    if (!popup) return inOnClose();
    // A popup is asked for only when an unseen offer was found, so the iterator points at an entry
    // here.
    const UsetData_TimePackage::PackagePtr& offer = *unseen;
    // Marked before the server is told, so that another run does not pick the same offer.
    offer->open = 1;
    // The offer's buying time is passed on at its first showing, before SetInfo displays it.
    // Without a table row this step is left out.
    if (const auto row = tables().first<TABLEDATA::JTimePackage>("Id", offer->id)) offer->TimeStart(row->BuyTime);
    popup->ACT_FINISH = inOnClose;
    popup->SetInfo(offer);
    account().timePackageData.Open({offer->id});
}

// It counts anew when the next offer ends.
void LobbyWindow::ShowOfferCount() {
    const auto offers = account().timePackageData.GetTimePackageList();
    showTimed(btn_Guerilla, GameManager::ins()->isReviewServerConnected || !offers.empty());
    // Looks for the nearest end, leaving out offers whose end time is not positive. Ends of 0, 500
    // and 300 give 300; if none counts, the largest possible moment remains.
    engine::Ticks end(std::numeric_limits<int64_t>::max());
    for (const auto& offer : offers)
        if (offer->endTime > 0) end = std::min(end, engine::Ticks(offer->endTime));
    // The text ignores the time left and is just the number of offers; the countdown serves to
    // call this method again at the end.
    const auto count = [number = std::to_string(offers.size())](auto) { return number; };
    countDown(m_LbGuerillaPackageCount, end, count, bound(this, &LobbyWindow::ShowOfferCount));
}

void LobbyWindow::CheckClubBattleStatus(Next inOnFinish) {
    if (isPhaseKnown()) return inOnFinish();
    // The buttons are set after any answer, as both of its numbers are ignored.
    RequestClubBattleStatus(bound(this, [this, inOnFinish](int, int) {
        SetClubBattle();
        inOnFinish();
    }));
}

void LobbyWindow::CheckAthletic(Next inOnFinish) {
    // The callback is already bound to the window by runChecks, so only checks that touch the
    // window themselves need a bound() of their own.
    askWhen(!GameManager::ins()->IsAthleticOpen(), RequestAthleticStatus, inOnFinish);
}

void LobbyWindow::CheckGoldenPass(Next inOnFinish) {
    // The buttons are updated even when no request was due, since askWhen then calls this
    // directly.
    askWhen(isNewPassDue(), RequestGoldenPassInfo, bound(this, [this, inOnFinish] {
                UpdateButtonView();
                inOnFinish();
            }));
}

void LobbyWindow::CheckQuestList(Next inOnFinish) {
    askWhen(account().questData.isEventTimeCheck(), RequestQuestList, afterRefilling(quest, inOnFinish));
}

void LobbyWindow::endChecks(Next next) {
    // From here on a new run may pass CheckAttendance again.
    isAttendanceView = false;
    SetDragScroll();
    next();
}

void LobbyWindow::SetDragScroll() {
    // Five buttons still fit, a sixth makes the list scroll. The guide missions follow the quests'
    // count rather than their own, and without the quest widget they do not scroll.
    const bool scrolls = quest && quest->buttonCount > kQuestButtonsInSight;
    if (quest) quest->SetDragScroll(scrolls);
    if (guideMission) guideMission->SetDragScroll(scrolls);
}

void LobbyWindow::ShowNoticeWebView(Next next) {
    // The exchange stands first, so the wish is used up even when there is no page to show.
    const bool isDue = std::exchange(willShowNoticePopup, false) && !platformSettings.noticePage.empty();
    const auto popup = isDue ? windows().ShowPopup<PopupWebView>() : nullptr;
    if (popup) {
        popup->SetWebView(platformSettings.noticePage);
        // Only closing the page writes the time and ends the first run; until then a further run
        // of the checks may find the page due again.
        popup->ACT_CLOSE = [](const Ref<engine::Object>& closed) {
            setNoticesClosed(device().clock.local());
            GameManager::ins()->_isFirstRunApp = false;
            closed->destroyNow();
        };
    }
    next();
}

void LobbyWindow::CheckSecretShopResetTime(Next inOnFinish) {
    askWhen(GameManager::ins()->IsNewSecretShop(), RequestSecretShopResetTime, afterRefilling(quest, inOnFinish));
}

void LobbyWindow::CheckCrossPromotionInfo(Next inOnFinish) {
    // The callback holds the promotion itself instead of the window, and tests it when the answer
    // arrives.
    RequestCrossPromotionInfo([promotion = m_Promotion, inOnFinish] {
        if (promotion) promotion->Init();
        inOnFinish();
    });
}

void LobbyWindow::CallAchievementList(Next endListener) {
    RequestAchievementList([](int, int, const ResAchievementList* reply) {
        if (reply) account().missionData.SetMission(reply->achieveList);
    });
    // This does not wait for the answer. The missions are replaced when a reply comes, and stay as
    // they are without one.
    endListener();
}

bool LobbyWindow::CheckTutorial() {
    const Ref<TutorialManager> tutorial = TutorialManager::ins();
    const Ref<BaseMainWindow> current = windows().CurrentMainWindow();
    // Without a main window there is no tutorial to run. Otherwise the manager decides from the
    // saved step and the window's name.
    if (!current || !tutorial->CheckTutorial(account().userData.teamInfoData.tutorialStep, current->object().name()))
        return false;
    // Asking has an effect: during a tutorial it also sets the listener that waits for the draw.
    tutorial->ACT_STEP_CHANGE = TutorialChangeStep;
    return true;
}

void LobbyWindow::TutorialChangeStep(const JTutorialData& step) {
    if (!TutorialManager::ins()->IsTutorialRunning() || step.DoneEvent != kTutorialDraw) return;
    CheckResetMara();
    // The listener is removed after the step it waited for, so later steps do not ask for the draw
    // again.
    TutorialManager::ins()->ACT_STEP_CHANGE = {};
}

void LobbyWindow::CheckResetMara() { RequestGachaTutorialInfo(ResultGachaTutorialInfo); }

void LobbyWindow::ResultGachaTutorialInfo(bool isSuccess, const ResGachaTutorialInfo* info) {
    // The draw stays open while resets are left or a character is still named. With a limit of 3
    // and 3 resets used, only a named character keeps it open. A failed or empty answer counts as
    // decided, so the tutorial can move on.
    const bool isUndecided =
        isSuccess && info &&
        (info->ResetCount < tables().GetGlobalData()->GachaTutorialCount || !info->CharacterId.empty());
    if (!isUndecided) return FinishTutorialGacha();
    if (const auto gacha = windows().PushWindow<GachaWindow>()) gacha->SetResemara(*info);
}

// Sends the same text that TutorialChangeStep looks for in DoneEvent, so that the draw step can
// end.
void LobbyWindow::FinishTutorialGacha() { TutorialManager::ins()->OnCustomEvent(std::string(kTutorialDraw)); }

}  // namespace zorvane
