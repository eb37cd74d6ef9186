/*
 * Runs a headless App with a single counting button and drives it in two ways: by script files
 * handed to a ScriptPlayer, and by raw touches followed by a frame. The script tests compare the
 * last logged line, which tells why a script failed and where. Clicks and objects live on in the
 * app between scripts of the same test, so later expectations build on earlier touches. The last
 * tests check how presses, releases and clicks reach the component.
 */
#include "engine/app/app.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/app/script.h"
#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"

namespace {

using namespace engine;
using testing::EndsWith;
using testing::HasSubstr;

// Counts its clicks and shows the count as text, which is what a script's "expect" compares. The
// flags let a test see a press and make the component refuse the click that would follow.
class Counter : public Component {
    FIELDS(Counter, Component, m_text)
    HANDLERS(OnClick, OnPress)
public:
    void OnClick() { m_text = std::to_string(++m_clicks); }
    void OnPress(bool down) {
        m_held = down;
        // The release is told before the click, so a component that has already acted on the hold
        // can still call the click off here.
        if (!down && m_hasActed) touches().cancelClick();
    }
    std::string m_text = "0";
    int m_clicks = 0;
    bool m_held = false;
    bool m_hasActed = false;
};
COMPONENT(Counter)

Routine CoRemove(Ref<Object> object, float after) {
    // The parameters are taken by value, so the coroutine holds its own copies and can use them
    // after the wait, when the caller has long returned.
    co_await seconds(after);
    object->destroy();
}

// The button sits in the middle of the screen, where {640, 360} touches it. The folder is declared
// before the app because the app's settings are built from it.
class AppTest : public testing::Test {
protected:
    AppTest() : app({.headless = true, .settings = folder}) {
        const Ref<Object> button = world().make("Button", world().make("Counter", uiRoot()));
        button->add<BoxCollider>();
        counter = button->add<Counter>();
        // Runs one frame so that the tests begin with an app that has already been stepped.
        app.frame(0.01f);
    }
    ~AppTest() override { std::filesystem::remove_all(folder); }

    // Why the script fails; empty when it passes.
    std::string play(const std::string& steps) {
        std::filesystem::create_directories(folder);
        // The stream is a temporary, closed at the end of this statement, so the script is
        // completely written before the player reads it.
        std::ofstream(folder + "/steps") << steps;
        std::string last;
        // Each line replaces the one before, so what is returned is the last thing logged. The
        // sink refers to a local and is therefore taken out before returning.
        const LogSink former = setLogSink([&](LogLevel, std::string_view text) { last = text; });
        const bool passed = ScriptPlayer(app).play(folder + "/steps");
        setLogSink(former);
        return passed ? "" : last;
    }
    // A button directly below the UI root. It has no label, so a test that touches it by its text
    // must add one.
    Ref<Object> addButton(const std::string& name, Vec3 at) {
        const Ref<Object> button = world().make(name, uiRoot());
        button->setPosition(at);
        button->add<BoxCollider>();
        button->add<Button>();
        return button;
    }
    Ref<Label> addLabel(const std::string& text, Ref<Object> parent = uiRoot()) {
        const Ref<Label> label = world().make("Text", parent)->add<Label>();
        label->setText(text);
        return label;
    }

    // The process id keeps test processes that run side by side out of each other's folders.
    std::string folder = testing::TempDir() + "/app_" + std::to_string(getpid());
    App app;
    Ref<Counter> counter;
};

TEST_F(AppTest, ALabelWithoutAFontShowsTheLetterFormsOfTheDevicesLanguage) {
    const auto scriptIn = [&](Language language, const std::string& font) {
        app.device.profile.language = language;
        // The frame lets the app take up the new language before the label is made. "直" is a
        // character that Japanese and Korean share, so the script cannot be told from the text.
        app.frame(0.01f);
        const Ref<Label> label = world().make("Label", uiRoot())->add<Label>();
        label->setFont(font);
        label->setText("直");
        return label->layout().style().script;
    };
    EXPECT_EQ(scriptIn(Language::Japanese, ""), Script::Japanese);
    EXPECT_EQ(scriptIn(Language::Japanese, "NanumSquareEB"), Script::Korean);
    EXPECT_EQ(scriptIn(Language::Korean, ""), Script::Korean);
}

TEST_F(AppTest, AScriptTouchesWaitsAndExpects) {
    // Both forms of address, a path and a bare name, reach the same button, hence the count of 2.
    EXPECT_EQ(play("# two clicks\n"
                   "touch Counter/Button\n"
                   "touch Button\n"
                   "expect Counter = 2\n"
                   "absent Nothing\n"
                   "picture " +
                   folder + "/frame.png\n"),
              "");
    EXPECT_GT(std::filesystem::file_size(folder + "/frame.png"), 100u);
    EXPECT_NE(visibleTree().find("    Button  BoxCollider, Counter \"2\"\n"), std::string::npos);
}

TEST_F(AppTest, AScriptTellsWhatFailedAndWhere) {
    EXPECT_THAT(play("jump\ntouch Button\n"), EndsWith("steps:1: there is no step \"jump\""));
    EXPECT_THAT(play("\nexpect Button = 7\n"), EndsWith("steps:2: \"Button\" shows \"0\", not \"7\""));
    EXPECT_THAT(play("play steps\n"), EndsWith("steps plays itself"));

    // The folder exists by now, because play() above created it. "maybe" lets a step fail without
    // failing the script.
    std::ofstream(folder + "/way") << "touch Button\nmaybe touch Nothing\nexpect Button ~ 2\n";
    EXPECT_THAT(play("play way\n"), EndsWith("way:3: \"Button\" shows \"1\", not \"2\""));
    // The same script passes the second time: its first line clicks again, and the count goes from
    // 1 to the expected 2.
    EXPECT_EQ(play("play way\n"), "");
}

TEST_F(AppTest, ATouchNamesWhatIsInTheWayAndWaitsUntilItIsGone) {
    const Ref<Object> blocker = addButton("Blocker", {});
    // The blocker covers the button for 30 seconds of the app's time, far longer than a plain
    // "touch" waits.
    counter->run(CoRemove(blocker, 30));
    EXPECT_THAT(play("touch Button\n"), EndsWith("UI Root/Blocker is in the way"));
    // "tap" does not mind the blocker, which swallows it, so the count stays 0. "within 30" then
    // waits long enough for the blocker to go.
    EXPECT_EQ(play("tap Button\nexpect Button = 0\nwithin 30 touch Button\nexpect Button = 1\n"), "");
}

TEST_F(AppTest, AScriptFailsOnErrorsThatItDidNotAnnounceAndOnPlaceholders) {
    const Ref<Object> button = addButton("Broken", {300, 0, 0});
    addLabel("Go", button);
    onClick(button->get<Button>(), [] { throw std::runtime_error("out of order"); });
    EXPECT_THAT(play("touch \"Go\"\n"), HasSubstr("out of order"));
    // An error announced with "allow" no longer fails the script, though the click still throws.
    EXPECT_EQ(play("allow out of order\ntouch \"Go\"\n"), "");
    EXPECT_THAT(play("monkey 50\n"), HasSubstr("UI Root/Broken"));

    addLabel("{0:N0} gold");
    EXPECT_THAT(play("frames 1\n"), HasSubstr("is not filled"));
}

TEST_F(AppTest, APictureTellsWhatAnEyeWouldSee) {
    // Takes a picture and removes the object afterwards, so that one case's flaw does not show up
    // in the next.
    const auto flaw = [&](const Ref<Object>& object) {
        const std::string why = play("picture " + folder + "/flaw.png\n");
        object->destroyNow();
        return why;
    };
    const Ref<Label> atEdge = addLabel("At the edge");
    atEdge->object().setPosition({630, 0, 0});
    EXPECT_THAT(flaw(&atEdge->object()), EndsWith("leaves the screen"));

    const Ref<Label> boxed = addLabel("More than any letters could make fit");
    // Shrinking has its limits: this text is too long for a box 60 wide even with smaller letters.
    boxed->setOverflow(Overflow::Shrink);
    boxed->setSize(60, 20);
    EXPECT_THAT(flaw(&boxed->object()), EndsWith("leaves its box"));

    const Ref<Label> small = addLabel("Small print");
    small->object().setScale({0.5f, 0.5f, 1});
    EXPECT_THAT(flaw(&small->object()), EndsWith("is too small to read"));

    const Ref<Object> button = addButton("Yes", {300, 0, 0});
    // Only the label is destroyed after this picture. The button stays for the next case, where
    // "No" stands 80 to its right and overlaps it.
    EXPECT_THAT(flaw(&addLabel("Yes, by all means", button)->object()), EndsWith("leaves its button"));
    EXPECT_THAT(flaw(addButton("No", {380, 0, 0})), EndsWith("UI Root/Yes overlaps UI Root/No"));
    EXPECT_THAT(flaw(instantiate("Counter", uiRoot())), HasSubstr("has no layout of its own"));
    EXPECT_EQ(flaw(button), "");
}

TEST_F(AppTest, ATextThatStandsInTheWorldMayPassTheScreensEdge) {
    const Ref<Camera> camera = world().first<Camera>();
    Object& plate = addLabel("Over a player's head")->object();
    const auto flawAtEdge = [&](bool orthographic) {
        camera->orthographic = orthographic;
        // Places the text at the right edge (x = 1) at half height and keeps its depth. This is
        // worked out anew each time, since the projection decides where the edge lies in the
        // world.
        plate.setWorldPosition(camera->fromViewport({1, 0.5f, camera->toViewport(plate.worldPosition()).z}));
        return play("picture " + folder + "/flaw.png\n");
    };
    EXPECT_THAT(flawAtEdge(true), EndsWith("leaves the screen"));
    EXPECT_EQ(flawAtEdge(false), "");
}

TEST_F(AppTest, TheMonkeyFindsADeadEnd) {
    EXPECT_EQ(play("monkey 20\n"), "");
    // The button is all there is to touch, so at least half of the 20 tries must have become
    // clicks.
    EXPECT_GT(counter->m_clicks, 10);

    const Ref<Object> blocker = world().make("Blocker", uiRoot());
    // The collider covers the screen but has no handler, so touches end there and the monkey has
    // nowhere to go.
    blocker->add<BoxCollider>()->size = {2000, 2000, 0};
    EXPECT_THAT(play("monkey 20\n"), HasSubstr("nothing can be touched"));
}

TEST_F(AppTest, AHiddenObjectHearsTheReleaseOnce) {
    touches().press({640, 360});
    app.frame(0.01f);
    EXPECT_TRUE(counter->m_held);
    counter->object().setActive(false);
    // The release comes at once with the hiding, before another frame runs.
    EXPECT_FALSE(counter->m_held);
    // Set by hand as a marker: a second release would reset it to false.
    counter->m_held = true;
    touches().release({640, 360});
    app.frame(0.01f);
    EXPECT_TRUE(counter->m_held);
    EXPECT_EQ(counter->m_clicks, 0);
}

TEST_F(AppTest, AHoldThatHasActedGivesNoClickEvenWhenItSaysSoAtTheRelease) {
    counter->m_hasActed = true;
    touches().click({640, 360});
    app.frame(0.01f);
    EXPECT_EQ(counter->m_clicks, 0);
    counter->m_hasActed = false;
    touches().click({640, 360});
    app.frame(0.01f);
    EXPECT_EQ(counter->m_clicks, 1);
}

TEST_F(AppTest, TheFrontObjectTakesTheTouch) {
    const Ref<Object> blocker = world().make("Blocker", uiRoot());
    blocker->add<BoxCollider>()->size = {2000, 2000, 0};
    touches().click({640, 360});
    app.frame(0.01f);
    EXPECT_EQ(counter->m_clicks, 0);
    blocker->setActive(false);
    touches().click({640, 360});
    // The default collider does not reach 60 to the right of the middle, so of these two clicks
    // just the first counts.
    touches().click({640 + 60, 360});
    app.frame(0.01f);
    EXPECT_EQ(counter->m_clicks, 1);
}

}  // namespace
