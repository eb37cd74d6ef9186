/*
 * Runs the window manager in a headless app and checks what it does to windows, popups, messages
 * and toasts. The fixture ties layout names to small test classes, so a push or a popup request
 * builds one of these instead of a real screen. The test windows write their hooks into one shared
 * string, which a test empties before the step it examines and compares afterwards. Time passes
 * only when the player object is told to run frames or seconds, so a check with no such call in
 * front of it demands an immediate effect.
 */
#include <gtest/gtest.h>

#include "engine/app/driver.h"
#include "engine/layouts/skeleton.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/framework/base_sub_window.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/popup_system_toast.h"
#include "game/ui/framework/screen_fit.h"
#include "game/ui/framework/server_errors.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {
namespace {

using engine::Object;
using engine::Ref;
using engine::world;
using enum EWINDOW_NAME;

std::string events;  // what the windows were told
// Empties the log while returning it, so an expectation sees just the hooks since the last call.
std::string takeEvents() { return std::exchange(events, ""); }

// Windows that note their hooks. Their names follow from the templates.
template <class Base>
class Noting : public Base {
public:
    // Each hook notes itself before it calls the base, so whatever the base sets off in turn
    // stands later in the log.
    void OnEnterWindow() override {
        note("enter");
        Base::OnEnterWindow();
    }
    void OnStartWindow() override {
        note("start");
        Base::OnStartWindow();
    }
    void OnPauseWindow() override {
        note("pause");
        Base::OnPauseWindow();
    }
    void OnHideWindow() override {
        note("hide");
        Base::OnHideWindow();
    }
    void OnExitWindow() override {
        note("exit");
        Base::OnExitWindow();
    }

protected:
    // Must run in Init, before the first hook, because note() builds its text from this field. The
    // name of the object decides which window a shared test class stands for.
    void takeName() { engine::parseEnum(this->object().name(), this->_windowName); }

private:
    // Five letters are kept: LobbyWindow on entering gives "Lobby enter; ". GachaWindow and
    // GachaResultWindow both become "Gacha", so the log alone can't tell a main window from its
    // sub windows.
    void note(const char* hook) {
        events += std::string(engine::enumName(this->mWindowName())).substr(0, 5) + " " + hook + "; ";
    }
};

class TestWindow : public Noting<BaseMainWindow> {
    FIELDS(TestWindow, BaseMainWindow)
public:
    void Init() override { takeName(); }
};
COMPONENT(TestWindow)

class TestSubWindow : public Noting<BaseSubWindow> {
    FIELDS(TestSubWindow, BaseSubWindow)
public:
    // The base gets the main window first; the test of the sub window kinds reads it back through
    // MAIN_WINDOW().
    void Init(Ref<BaseMainWindow> main) override {
        BaseSubWindow::Init(main);
        takeName();
    }
};
COMPONENT(TestSubWindow)

class TestPopup : public PopupBase {
    FIELDS(TestPopup, PopupBase)
public:
    // Tests compare this count before and after a step instead of expecting a fixed number, since
    // opening a popup may already refresh it.
    void Refresh() override { ++refreshed; }
    void Block() { DisableEscape(true); }
    int refreshed = 0;
};
COMPONENT(TestPopup)

class WindowsTest : public testing::Test {
protected:
    WindowsTest() : app({.headless = true, .settings = testing::TempDir()}), player(app) {
        // Several layouts share one class, which then learns from its object's name which window
        // it is.
        for (const char* window : {"lobbywindow", "storywindow", "gachawindow", "towerwindow"})
            engine::nameSkeleton(window, "TestWindow");
        for (const char* window : {"commonbase", "storymapselectwindow", "gacharesultwindow", "gacharesultwindow_item"})
            engine::nameSkeleton(window, "TestSubWindow");
        for (const char* popup : {"PopupBag", "PopupMail", "PopupSweep", "PopupAttendance"})
            engine::nameSkeleton(popup, "TestPopup");
        // Has an object but no window component, which gives the tests a window that can't be
        // made.
        engine::nameSkeleton("raidwindow", "Sprite");
        // Layouts that screens get later do not count here.
        auto& templates = world().part<engine::Templates>();
        // The capture takes the old source before the assignment replaces it, so the filter calls
        // the old one and not itself. Null for a tested name keeps packaged layouts out and leaves
        // the skeletons named above; the test of packaged also covers an empty source.
        templates.source = [packaged = templates.source](std::string_view name) -> engine::AssetPtr {
            const bool isTested = name.find("/Window/") != name.npos || name.starts_with("PopupBag") ||
                                  name == "PopupMail" || name == "PopupSweep" || name == "PopupAttendance";
            return isTested || !packaged ? nullptr : packaged(name);
        };
        GameManager::ins()->SetSceneStatus(eScene_Status::OutGame);
        makeScene();
        // The log is global and outlives a fixture, so leftovers of an earlier test are dropped
        // here.
        takeEvents();
    }

    // Static, so it can also be passed to loadScene as the builder of the scene after a match.
    static void makeScene() {
        const Ref<Object> root = engine::uiRoot();
        for (const char* name : {"WindowParent", "PopupParent", "SystemParent"}) root->addChild(name);
    }
    // Leaves the menus and returns. Status and cache are dealt with before each load, and
    // InitOutGame is handed over separately from makeScene because it needs the parents which that
    // creates. The match scene gets a bare UI root without them.
    void goThroughAMatch() {
        GameManager::ins()->SetSceneStatus(eScene_Status::InGame);
        zvResourceManager::ins()->DestroyOrCacheAll();
        world().loadScene("Match", [] { engine::uiRoot(); });
        player.frames(3);
        GameManager::ins()->SetSceneStatus(eScene_Status::OutGame);
        zvResourceManager::ins()->DestroyOrCacheAll();
        world().loadScene("OutGame", makeScene, [] { windows().InitOutGame(); });
        player.frames(2);
    }
    static Ref<TestPopup> open(ePopup popup) { return windows().ShowPopup<TestPopup>(popup); }
    // The frame lets the key be handled before the caller looks at the result.
    void back() {
        player.key("Escape");
        player.frames(1);
    }
    std::string toastText() { return player.textOf("PopupSystemToast"); }

    // Declared before player, which is built from it; members are destroyed in reverse, so player
    // goes first.
    engine::App app;
    engine::Driver player;
};

TEST_F(WindowsTest, AWindowIsEnteredBeforeItIsReturnedAndKeptForTheNextTime) {
    const Ref<BaseWindow> lobby = windows().PushWindow(LobbyWindow);
    EXPECT_EQ(takeEvents(), "Lobby enter; Lobby start; ");
    windows().PushWindow(StoryWindow);
    EXPECT_EQ(takeEvents(), "Lobby exit; Story enter; Story start; ");
    EXPECT_FALSE(lobby->IsWindowActive());
    // Tower was never pushed, so this is refused and must leave no trace: the next log holds only
    // the change from Story to Lobby.
    EXPECT_FALSE(windows().PopWindow(TowerWindow));
    EXPECT_TRUE(windows().PopWindow(StoryWindow));
    EXPECT_EQ(takeEvents(), "Story exit; Lobby enter; Lobby start; ");
    // Lobby is already on top, so pushing it again returns the same object and calls no hook.
    windows().PushWindow(LobbyWindow);
    EXPECT_EQ(takeEvents(), "");
    EXPECT_EQ(windows().PushWindow(LobbyWindow), lobby);
}

TEST_F(WindowsTest, PopupsStackAndPauseTheWindow) {
    windows().PushWindow(LobbyWindow);
    takeEvents();
    // Declarators run from left to right, so bag is opened first and lies lower.
    const auto bag = open(ePopup::PopupBag), mail = open(ePopup::PopupMail);
    EXPECT_EQ(bag->PANEL()->depth(), 310);
    EXPECT_EQ(mail->PANEL()->depth(), 320);
    EXPECT_EQ(takeEvents(), "Lobby pause; Lobby pause; ");
    EXPECT_EQ(open(ePopup::PopupMail), mail);
    // Mail is reused while it is open, but Attendance gives a new popup per call. That makes Bag,
    // Mail and two Attendance, the count of 4 below.
    EXPECT_NE(open(ePopup::PopupAttendance), open(ePopup::PopupAttendance));
    EXPECT_EQ(windows().GetPopupCount(), 4);

    windows().PushWindow(StoryWindow);
    EXPECT_FALSE(mail->object().activeInScene());
    // The four popups of Lobby are hidden but still count for depth: the fifth gets 300 + 5 * 10 =
    // 350.
    EXPECT_EQ(open(ePopup::PopupSweep)->PANEL()->depth(), 350);
    windows().CloseCurrentPopup();
    takeEvents();
    windows().PopWindow();
    EXPECT_TRUE(mail->object().activeInScene());
    // Lobby comes back with popups still on it, so it is entered and paused but not started.
    EXPECT_EQ(takeEvents(), "Story exit; Lobby enter; Lobby pause; Lobby pause; ");

    windows().CloseAllPopup(false);
    // With nothing left to close the answer is true; the system popup test gets false while one is
    // still being closed.
    EXPECT_TRUE(windows().CloseCurrentPopup());
}

TEST_F(WindowsTest, AWindowThatIsOpenedAnewLeavesNoPopupBehind) {
    for (const EWINDOW_NAME window : {LobbyWindow, StoryWindow}) windows().PushWindow(window);
    const auto bag = open(ePopup::PopupBag);
    windows().PushWindow(TowerWindow);
    const auto mail = open(ePopup::PopupMail);
    // The stack is Lobby, Story with bag, Tower with mail. Story moves to the top and its old
    // entry goes along with bag, so the pops below lead to Tower and then straight to Lobby.
    windows().PushWindow(StoryWindow);
    player.frames(1);
    EXPECT_FALSE(bag);

    windows().PopWindow();
    EXPECT_TRUE(mail->object().activeInScene());
    mail->OnClickClose();
    windows().PopWindow();
    EXPECT_EQ(windows().CurrentMainWindow()->mWindowName(), LobbyWindow);
    EXPECT_FALSE(windows().IS_ACTIVE_POPUP());
}

TEST_F(WindowsTest, AWindowInsideAnotherClosesThePopupsThatItHides) {
    for (const EWINDOW_NAME window : {LobbyWindow, StoryWindow}) windows().PushWindow(window);
    open(ePopup::PopupMail);
    // A sub window stays within Story, so mail is closed, not set aside as it would be under
    // another main window. The back key then finds no popup in its way.
    const auto map = windows().PushWindow(StoryMapSelectWindow);
    EXPECT_FALSE(windows().IS_ACTIVE_POPUP());
    back();
    EXPECT_FALSE(map->IsWindowActive());
}

TEST_F(WindowsTest, ClosingAPopupRefreshesWhatLiesBelowAtOnce) {
    windows().PushWindow(LobbyWindow);
    const auto bag = open(ePopup::PopupBag), mail = open(ePopup::PopupMail);
    // Read after both are open, so that only the refresh caused by closing mail counts.
    const int before = bag->refreshed;
    mail->OnClickClose();
    EXPECT_GT(bag->refreshed, before);
    takeEvents();
    bag->OnClickClose();
    // The popup still exists until the frame ends, so a second click can reach it. It must not
    // start Lobby twice.
    bag->OnClickClose();
    EXPECT_EQ(takeEvents(), "Lobby start; ");
    player.frames(1);
    EXPECT_FALSE(bag);
}

TEST_F(WindowsTest, AMessageThatAnAnswerOpensIsANewOneAndIsSeen) {
    windows().PushWindow(LobbyWindow);
    // Two answers give the message a yes button, a single one gives it the confirm button used
    // further down. The count of 1 shows that closing the first message doesn't take the second
    // with it.
    windows().ShowPopupConfirmMessage(
        "First", "?", [] { windows().ShowPopupConfirmMessage("Second", "!"); }, nullptr);
    player.seconds(0.2f);
    ASSERT_TRUE(player.touch("Popup_Message/m_btnYes"));
    player.seconds(0.2f);
    EXPECT_EQ(player.textOf("Popup_Message/m_lblTitle"), "Second");
    EXPECT_EQ(windows().GetPopupCount(), 1);
    ASSERT_TRUE(player.touch("Popup_Message/m_btnConfirm"));
    player.seconds(0.2f);
    EXPECT_FALSE(player.shown("Popup_Message"));
}

TEST_F(WindowsTest, AnAnswerMayCloseEverythingAndLeadElsewhere) {
    windows().PushWindow(LobbyWindow);
    // The answer removes the very message that is calling it, then fails. The exception must not
    // reach the sender, and what was done before it stays done.
    const auto leave = [] {
        windows().CloseAllPopup(true);
        windows().PushWindow(StoryWindow);
        throw std::runtime_error("the rest fails");
    };
    const Ref<PopupBase> message = windows().ShowPopupConfirmMessage("", "", leave);
    message->object().send("OnClickConfirm");
    EXPECT_FALSE(message);
    EXPECT_EQ(windows().CurrentMainWindow()->mWindowName(), StoryWindow);
    EXPECT_EQ(windows().GetPopupCount(), 0);
}

TEST_F(WindowsTest, TheBackKeyPressesTheButtonOfAMessageWithoutAnotherWayOut) {
    windows().PushWindow(LobbyWindow);
    int pressed = 0;
    // The counter is shared by both rounds: without a cross the back key presses the button,
    // making it 1; with a cross it merely closes the message, so it stays 1.
    for (const bool hasCross : {false, true}) {
        const auto message = windows().ShowPopupConfirmMessage("", "", [&] { ++pressed; });
        message->object().get<Popup_Message>()->ActiveCloseButton(hasCross);
        back();
        EXPECT_EQ(windows().GetPopupCount(), 0);
        EXPECT_EQ(pressed, 1);
    }
}

TEST_F(WindowsTest, TheBlockerLiesUnderThePopupOnceItHasUnfolded) {
    const auto popup = open(ePopup::PopupBag);
    // After one frame the popup is still folded in height and the blocker is not shown. Once the
    // scale is exactly 1, the blocker lies at 309, one below the popup's 310.
    player.frames(1);
    EXPECT_LT(popup->object().scale().y, 1);
    EXPECT_FALSE(player.shown("PopupBag/BlockerBackground(Clone)"));
    player.seconds(0.2f);
    EXPECT_EQ(popup->object().scale().y, 1);
    ASSERT_TRUE(player.shown("PopupBag/BlockerBackground(Clone)"));
    EXPECT_EQ(player.find("PopupBag/BlockerBackground(Clone)")->get<engine::Panel>()->depth(), 309);
}

TEST_F(WindowsTest, ViewsMayBeDestroyedBehindTheManagersBack) {
    windows().PushWindow(LobbyWindow);
    const auto story = windows().PushWindow(StoryWindow);
    const auto bag = open(ePopup::PopupBag), mail = open(ePopup::PopupMail);
    // destroyNow takes effect at once, whereas destroy leaves the object until the frame ends. The
    // manager must pass over both kinds, as the count and the current window are read before that
    // frame.
    mail->object().destroyNow();
    EXPECT_EQ(windows().GetCurrentPopup(), Ref<PopupBase>(bag));
    bag->object().destroy();
    story->object().destroy();
    EXPECT_EQ(windows().GetPopupCount(), 0);
    EXPECT_EQ(windows().CurrentMainWindow()->mWindowName(), LobbyWindow);
    player.frames(1);
    // The kept Story is gone, so this has to build another instead of reusing it.
    EXPECT_TRUE(windows().PushWindow(StoryWindow));
}

TEST_F(WindowsTest, WhatCannotBeMadeLeavesEverythingAsItWas) {
    windows().PushWindow(LobbyWindow);
    const auto bag = open(ePopup::PopupBag);
    // Lets the popup unfold and its blocker appear first, or the blocker would upset the object
    // count compared at the end.
    player.seconds(0.3f);
    const size_t objects = world().objectCount();
    // NONE names no window, and RaidWindow yields an object without a window component. Neither
    // may hide the popup or leave objects behind.
    for (const EWINDOW_NAME missing : {NONE, RaidWindow}) {
        EXPECT_FALSE(windows().PushWindow(missing));
        player.frames(1);
        EXPECT_TRUE(bag->object().activeInScene());
    }
    EXPECT_FALSE(windows().ShowPopup(ePopup::NONE));
    player.frames(1);
    EXPECT_EQ(world().objectCount(), objects);
}

TEST_F(WindowsTest, SubWindowsCoverEachOtherAsTheirKindSays) {
    struct Case {
        ESUBWINDOW_VIEW_TYPE kind;
        const char* pushed;
        const char* popped;
    };
    const Case cases[] = {{ESUBWINDOW_VIEW_TYPE::OVERLAP, "Gacha enter; Gacha start; ",
                           "Gacha hide; Gacha exit; Gacha enter; Gacha start; "},
                          {ESUBWINDOW_VIEW_TYPE::CLOSE_PREWINDOW, "Gacha hide; Gacha enter; Gacha start; ",
                           "Gacha hide; Gacha exit; Gacha enter; Gacha start; "},
                          {ESUBWINDOW_VIEW_TYPE::CLOSE_ALL, "Gacha hide; Gacha enter; Gacha start; ",
                           "Gacha hide; Gacha exit; Gacha enter; Gacha start; "}};
    const auto main = windows().PushWindow<TestWindow>(GachaWindow);
    // Fetched once before the rounds, because its kind must be set before the push that acts on
    // it. Popping the main window clears the stack, and the kept objects are reused.
    const auto upper = windows().PushWindow<TestSubWindow>(GachaResultWindow_Item);
    windows().PopWindow(GachaWindow);
    for (const Case& test : cases) {
        windows().PushWindow(GachaWindow);
        const auto lower = windows().PushWindow<TestSubWindow>(GachaResultWindow);
        EXPECT_EQ(lower->MAIN_WINDOW(), Ref<BaseMainWindow>(main));
        EXPECT_FALSE(main->mainWindowParent->activeSelf());
        upper->mViewType = test.kind;
        takeEvents();
        windows().PushWindow(GachaResultWindow_Item);
        EXPECT_EQ(takeEvents(), test.pushed);
        // Only OVERLAP leaves the lower window visible, hence no hide in its pushed log. Going
        // back reads the same for all three kinds: the upper is hidden and exited, the lower
        // entered and started.
        EXPECT_EQ(lower->object().activeSelf(), test.kind == ESUBWINDOW_VIEW_TYPE::OVERLAP);
        back();
        EXPECT_EQ(takeEvents(), test.popped);
        // Takes down the lower window too, so the main content shows again and the next round
        // starts without sub windows.
        back();
        EXPECT_TRUE(main->mainWindowParent->activeSelf());
        EXPECT_FALSE(main->PopSubWindow());
    }
}

TEST_F(WindowsTest, TheBackKeyTakesDownWhatIsOnTop) {
    windows().PushWindow(LobbyWindow);
    windows().PushWindow(StoryWindow);
    windows().PushWindow(StoryMapSelectWindow);
    const auto bag = open(ePopup::PopupBag);
    bag->Block();
    windows().SetEscapeDisableUseWindow(*windows().CurrentMainWindow(), false);  // another's block is not its to end
    back();
    EXPECT_TRUE(bag);
    bag->object().destroy();  // with its block
    player.frames(1);
    // From here each press removes one layer: the popup, the sub window, then Story, which leaves
    // Lobby.
    open(ePopup::PopupMail);
    back();
    EXPECT_FALSE(windows().GetCurrentPopup());
    EXPECT_TRUE(player.shown("subWindowParent"));
    back();
    EXPECT_FALSE(player.shown("subWindowParent"));
    EXPECT_EQ(windows().CurrentMainWindow()->mWindowName(), StoryWindow);
    back();
    EXPECT_EQ(windows().CurrentMainWindow()->mWindowName(), LobbyWindow);
}

TEST_F(WindowsTest, TheStackComesBackAfterAMatch) {
    const auto lobby = windows().PushWindow(LobbyWindow);
    const auto tower = windows().PushWindow<TestWindow>(TowerWindow);
    const auto inside = windows().PushWindow(CommonBase);
    const auto bag = open(ePopup::PopupBag);
    const int drawnBefore = bag->refreshed;
    // Lobby, Tower and the popup must survive the scene change as the same objects, while the sub
    // window is dropped. Tower therefore shows its main content again.
    goThroughAMatch();
    ASSERT_TRUE(tower && lobby && bag);
    EXPECT_GT(bag->refreshed, drawnBefore) << "the match may have changed what it shows";
    EXPECT_FALSE(inside);
    EXPECT_TRUE(tower->mainWindowParent->activeInScene()) << "what was open inside it is gone";
    EXPECT_TRUE(bag->object().activeInScene());
    EXPECT_FALSE(lobby->object().activeInScene());
    EXPECT_EQ(windows().GetCurrentPopup(), Ref<PopupBase>(bag));
    // Tower is already current, yet pushing it closes the popup above it.
    windows().PushWindow(TowerWindow);
    EXPECT_FALSE(windows().GetCurrentPopup()) << "a link to the open window leads to the window";

    open(ePopup::PopupBag);
    windows().SetLobbyWindow();
    goThroughAMatch();
    // The cast is valid because the Lobby layout is built as a TestWindow, which derives from
    // BaseMainWindow.
    EXPECT_EQ(windows().CurrentMainWindow(), Ref<BaseMainWindow>(static_cast<BaseMainWindow*>(lobby.get())));
    EXPECT_FALSE(bag);

    // Asked for before the match, Gacha is on top afterwards, with Lobby below it for the back
    // key.
    windows().MoveWindowInOutGame(GachaWindow);
    goThroughAMatch();
    EXPECT_EQ(windows().CurrentMainWindow()->mWindowName(), GachaWindow);
    back();
    EXPECT_EQ(windows().CurrentMainWindow()->mWindowName(), LobbyWindow);
}

TEST_F(WindowsTest, ASystemPopupClosesOnlyItself) {
    const auto first = windows().ShowPopupApplicationClose();
    EXPECT_EQ(windows().ShowPopupApplicationClose(), first);
    const auto second = windows().ShowPopup(ePopup::Popup_Message, true);
    // The first is closed while the second, opened later, is still there; closing must go by popup
    // and not by what is on top.
    first->OnClickClose();
    player.frames(1);
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
    EXPECT_FALSE(windows().CloseCurrentPopup());
    player.frames(1);
    EXPECT_FALSE(second);
}

TEST_F(WindowsTest, AToastMakesRoomForTheNextBeforeItsActionRuns) {
    std::string finished;
    windows().ShowToastPopup("lost", [&] { finished += "lost "; });
    player.seconds(1);
    // Replaces the first toast before its time is up, so "lost" is never added. The action of
    // "one" opens "two" itself; if the old toast were cleared after its action, it would take
    // "two" down with it.
    windows().ShowToastPopup("one", [&] {
        finished += "one ";
        windows().ShowToastPopup("two", [&] { finished += "two "; });
    });
    player.seconds(1.4f);
    EXPECT_EQ(toastText(), "one");
    // 1.6 seconds after "one" appeared its time is over; at 1.4 it was still readable.
    player.seconds(0.2f);
    EXPECT_EQ(toastText(), "two");
    player.seconds(1.6f);
    EXPECT_FALSE(player.shown("PopupSystemToast"));
    EXPECT_EQ(finished, "one two ");
}

TEST_F(WindowsTest, AToastCanBeReadHoweverFastTheMatchGoes) {
    // The toast must follow real time. In game time, speed 0 would keep it forever, and at 6.6 the
    // 1.4 seconds would count as 9.24 and end it early.
    for (const float speed : {0.f, 6.6f}) {
        world().setTimeScale(speed);
        windows().ShowToastPopup("news");
        player.seconds(1.4f);
        EXPECT_TRUE(player.shown("PopupSystemToast")) << speed;
        player.seconds(0.2f);
        EXPECT_FALSE(player.shown("PopupSystemToast")) << speed;
    }
}

TEST_F(WindowsTest, AToastIsAsWideAsTheScreenHasBecome) {
    auto& screen = world().part<engine::Screen>();
    for (const float width : {1280.f, 1560.f}) {
        screen.setSize(width, 720);
        windows().ShowToastPopup("news");
        player.seconds(0.1f);
        // One unit wider than the screen: 1281, then 1561. The size is changed between toasts, so
        // a width remembered from the first would fail.
        EXPECT_EQ(player.find("PopupSystemToast/m_sprFrame")->get<engine::Sprite>()->width(), width + 1);
        player.seconds(1.6f);
    }
}

TEST_F(WindowsTest, EveryResultOfTheServerIsHandledInOnePlace) {
    ZorvaneApplication::Instance();
    struct Case {
        int result;
        const char* text;
    };
    // The first three results are passed back without a toast or a call of the action. 12345 shows
    // its own number and calls the action once, so told must equal whether there is a text.
    for (const auto& [result, text] : {Case{0, ""}, {18, ""}, {2400, ""}, {12345, "12345"}}) {
        int told = 0;
        EXPECT_EQ(windows().CommonResultMsgPopup(result, 0, [&] { ++told; }), result);
        player.frames(1);
        EXPECT_EQ(told, *text != 0) << result;
        EXPECT_EQ(toastText(), text);
        // Outlasts the toast, so its text can't be taken for that of the next case.
        player.seconds(2);
    }
    // The player reads why the game begins anew, however often that was answered.
    for (const int result : {202, 204}) EXPECT_EQ(windows().CommonResultMsgPopup(result), result);
    player.seconds(1);
    EXPECT_EQ(windows().GetPopupCount(), 1);
    // The second result adds no message and doesn't replace the text of the first. The scene
    // changes only after the player confirms.
    EXPECT_EQ(player.textOf("Popup_Message/m_lblDesc"), serverErrorText(202));
    EXPECT_NE(world().sceneName(), "Logo");
    player.touch("Popup_Message/m_btnConfirm");
    player.frames(2);
    EXPECT_EQ(world().sceneName(), "Logo");
}

TEST_F(WindowsTest, AnInnerPanelDrawsAboveItsPopup) {
    const Ref<TestPopup> popup = open(ePopup::PopupBag);
    const Ref<Object> list = popup->object().addChild("List");
    list->add<engine::Panel>();
    list->add<AutoPanelDepthFinder>();
    popup->object().getOrAdd<engine::Panel>()->setDepth(700);  // as a popup gets it: after its objects are made
    // The finder was added before the depth was set, so it has to read the depth later, during
    // this frame: 700 + 1.
    player.frames(1);
    EXPECT_EQ(list->get<engine::Panel>()->depth(), 701);
}

TEST_F(WindowsTest, AButtonThatIsSwitchedOffTakesNoTouchUnlessItIsToExplainItself) {
    int confirmed = 0;
    windows().ShowPopupConfirmMessage("title", "text", [&] { ++confirmed; });
    player.seconds(1);
    const auto button = player.find("m_btnConfirm")->get<engine::Button>();
    ZorvaneUtil::SetButtonEnable(button, false);
    // A non-empty answer names what keeps the touch from the button.
    EXPECT_NE(engine::Driver::obstacle(button->object()), "");
    player.touch("m_btnConfirm");
    EXPECT_EQ(confirmed, 0);
    // The last argument keeps a switched-off button touchable, so this touch reaches the action
    // and the count becomes 1.
    ZorvaneUtil::SetButtonEnable(button, false, true);
    player.frames(1);
    player.touch("m_btnConfirm");
    EXPECT_EQ(confirmed, 1);
}

}  // namespace
}  // namespace zorvane
