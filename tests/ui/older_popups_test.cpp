/*
 * Calls the handlers of popups, the out-of-game UI manager and the back button manager directly in
 * a small World. Callbacks made by says() append words to one shared string that takeTold()
 * empties, so an expected text proves which callbacks ran and in what order. The last test uses no
 * fixture: it starts a headless App and advances it frame by frame.
 */
#include <gtest/gtest.h>

#include "engine/app/app.h"
#include "engine/device/device.h"
#include "engine/widgets/touch.h"
#include "game/app/zorvane_application.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/net/protocol/enums.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_back_button_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/framework/zv_popup_base.h"

namespace {

using namespace engine;
using namespace zorvane;

class OlderPopupsTest : public testing::Test {
protected:
    auto says(std::string name) {
        return [this, name] { told += name + " "; };
    }
    std::string takeTold() { return std::exchange(told, {}); }
    // A popup with these children, each of them a panel.
    Ref<zvPopupBase> makePopup(const std::vector<std::string>& children, const std::vector<int>& depths = {}) {
        // The popup component goes on last, when the root's panel and the children exist, because
        // the tests expect it to know them: goParentDapth is 200 and btn_Yes can be clicked at
        // once.
        const Ref<Object> made = world.build("popup", {}, [&](Object& popup) {
            popup.add<Panel>()->setDepth(200);
            for (size_t i = 0; i < children.size(); ++i) {
                const Ref<Panel> panel = world.make(children[i], &popup)->add<Panel>();
                if (i < depths.size()) panel->setDepth(depths[i]);
            }
            popup.add<zvPopupBase>();
        });
        return made->get<zvPopupBase>();
    }
    void click(const Ref<Button>& button) { button->onClick(*button); }

    Device device;
    World world;
    std::string told;
};

// The selected action runs before the close listener. A back event on the popup, though already
// inactive, still adds "back exit closed". ClearListener() must drop the listener, or the last
// click would tell "closed".
TEST_F(OlderPopupsTest, EachSelectionRunsItsActionAndCloses) {
    const Ref<zvPopupBase> popup = makePopup({"ButtonConfirm", "ButtonYes", "ButtonNo", "ButtonExit"});
    popup->CallbackOnPopupYes = says("yes");
    popup->CallbackOnPopupExit = says("exit");
    popup->CallbackOnBackButton = says("back");
    popup->onClickCloseListener = says("closed");
    click(popup->btn_Yes);
    EXPECT_FALSE(popup->object().activeSelf());
    popup->OnBackButtonEvent();
    EXPECT_EQ(takeTold(), "yes closed back exit closed ");
    popup->ClearListener();
    // Destroys the popup from within its own click, so the rest of the click has to cope with an
    // object that is gone.
    popup->CallbackOnPopupNo = [&] { popup->object().destroyNow(); };
    click(popup->btn_No);
    EXPECT_EQ(takeTold(), "");
}

// Closing the older popup must remove its own entry, not the newest. The count of 2 needs a stack
// that is empty when the test starts.
TEST_F(OlderPopupsTest, EachTakesItselfOffTheStack) {
    const Ref<zvPopupBase> first = makePopup({}), second = makePopup({});
    EXPECT_EQ(windows().st_basePopup.size(), 2u);
    first->OnClickClose();
    ASSERT_EQ(windows().st_basePopup.size(), 1u);
    EXPECT_EQ(windows().st_basePopup[0].get(), &second->object());
    EXPECT_FALSE(first->isEnableValue);
    EXPECT_TRUE(second->isEnableValue);
}

// The new depth replaces the hundreds and keeps the rest: with 300, 5 becomes 305 and 112 becomes
// 312, not 412. Without a panel the lowest order is -1.
TEST_F(OlderPopupsTest, ArrangeTheirPanels) {
    const Ref<zvPopupBase> popup = makePopup({"a", "b"}, {5, 112});
    EXPECT_EQ(popup->goParentDapth, 200);
    const Ref<Panel> a = popup->object().find("a")->get<Panel>(), b = popup->object().find("b")->get<Panel>();
    popup->SetPanelDapth(300);
    EXPECT_EQ(a->depth(), 305);
    EXPECT_EQ(b->depth(), 312);
    popup->AddPanelSortOrder(7);
    EXPECT_EQ(a->sortingOrder(), 7);
    popup->OnClickClose();
    EXPECT_EQ(a->sortingOrder(), 0);
    const Ref<zvPopupBase> bare = world.make("bare")->add<zvPopupBase>();
    EXPECT_EQ(bare->GetSortOrderMin(), -1);
    EXPECT_EQ(bare->startSortOrderGap, 0);
}

// An unforced hide leaves a forced popup up but already gives the escape key back. A later
// unforced show ends the forcing, so the same hide then works.
TEST_F(OlderPopupsTest, TheLoadingPopupStaysWhileItIsForced) {
    const auto application = ZorvaneApplication::Instance();
    const auto ui = world.make("ui")->add<zvOutGameUIMng>();
    ui->ShowLoadingPopup(false);
    EXPECT_FALSE(application->isEscapeDisable) << "without a popup";
    ui->PopupLoading = makePopup({});
    const auto shown = [&] { return ui->PopupLoading->object().activeSelf(); };
    ui->ShowLoadingPopup(true);
    EXPECT_TRUE(application->isEscapeDisable);
    ui->HideLoadingPopup(false);
    EXPECT_TRUE(shown());
    EXPECT_FALSE(application->isEscapeDisable);
    ui->ShowLoadingPopup(false);
    ui->HideLoadingPopup(false);
    EXPECT_FALSE(shown());
}

// In steps of half a second, 2.5 is reported as 3 2 2 1 1 1, without a 0. The second reset is
// ignored while the first runs: nine steps make 4.5 seconds, so a restart with 9 would leave out
// "end".
TEST_F(OlderPopupsTest, ACountdownReportsTheSecondsLeft) {
    const auto ui = world.make("ui")->add<zvOutGameUIMng>();
    world.step(0.5f);
    ui->CoroutineStartCallback = says("start");
    ui->CoroutineRoofCallback = [&](int left) { told += std::to_string(left) + " "; };
    ui->CoroutineEndCallback = says("end");
    ui->OnClickReset(2.5f);
    ui->OnClickReset(9);
    for (int i = 0; i < 9; ++i) world.step(0.5f);
    EXPECT_EQ(takeTold(), "start 3 2 2 1 1 1 end ");
    EXPECT_FALSE(ui->CoroutineRoofCallback);
}

TEST_F(OlderPopupsTest, ResultsOfTheServerAreTold) {
    std::vector<std::string> lines;
    const LogSink former = setLogSink([&](LogLevel, std::string_view text) { lines.emplace_back(text); });
    ZorvaneApplication::Instance();
    const auto ui = world.make("ui")->add<zvOutGameUIMng>();
    EXPECT_EQ(ui->CommonResultMsgPopup(0, 0, says("fine")), 0);
    EXPECT_EQ(ui->CommonResultMsgPopup(18, 0, says("failed")), 18);
    // Put back before the assertions, because a failing ASSERT leaves the test at once and the
    // sink writes into the local lines.
    setLogSink(former);
    EXPECT_EQ(takeTold(), "failed ");
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_EQ(lines[0], "Not PopupPrefabName : PopupSystemToast") << "a toast was asked for, without a layout";
}

// Entries are tried from the newest down. The first press passes over the destroyed sender and the
// inactive senderObject and runs "once", which is then used up; the Loop entry answers the next
// two. With that removed, the fourth press reaches the quit popup and turns it off.
TEST_F(OlderPopupsTest, TheBackKeyRunsTheTopmostLiveAction) {
    using Entry = ZVBackButtonEventStruct;
    const Ref<zvPopupBase> stays = makePopup({}), goes = makePopup({});
    EXPECT_TRUE(Entry::AddBackButtonEvent(stays.get(), says("nowhere"))) << "a scene without a manager";
    const auto manager = ZVBackButtonManager::ins();
    manager->quitCheckPopupComonenet = world.make("quit");
    const BackButtonPtr loop = Entry::AddBackButtonEvent(stays.get(), says("loop"), Entry::actionType::Loop);
    Entry::AddBackButtonEvent(stays.get(), says("once"));
    const BackButtonPtr hidden = Entry::AddBackButtonEvent(stays.get(), says("hidden"));
    hidden->senderObject = world.make("hidden");
    hidden->senderObject->setActive(false);
    Entry::AddBackButtonEvent(goes.get(), says("gone"));
    goes->object().destroyNow();
    EXPECT_FALSE(Entry::AddBackButtonEvent(nullptr, says("nobody")));
    for (int i = 0; i < 3; ++i) manager->OnBackButtonEvent();
    EXPECT_EQ(takeTold(), "once loop loop ");
    EXPECT_TRUE(manager->quitCheckPopupComonenet->activeSelf());
    Entry::SubBackButtonEvent(loop);
    manager->OnBackButtonEvent();
    EXPECT_FALSE(manager->quitCheckPopupComonenet->activeSelf());
}

TEST(OutGameUITest, BringsItsLoadingPopupAndMarksTouchesForAMoment) {
    App app(AppOptions{.headless = true});
    connectContent();
    const auto ui = zvOutGameUIMng::Instance();
    ASSERT_TRUE(ui->PopupLoading);
    app.frame(0.1f);
    touches().press({640, 260});
    app.frame(0.1f);
    ASSERT_TRUE(ui->touchEffectObj);
    EXPECT_NEAR(ui->touchEffectObj->position().y, 100, 0.01);
    ui->ShowLoadingPopup(false);
    EXPECT_EQ(touches().objectAt({10, 10}).get(), &ui->PopupLoading->object()) << "nothing behind it can be touched";
    // Eleven frames make 1.1 seconds, by which time the touch mark has to be gone.
    for (int i = 0; i < 11; ++i) app.frame(0.1f);
    EXPECT_FALSE(ui->touchEffectObj);
}

}  // namespace
