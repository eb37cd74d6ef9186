#include "engine/app/app.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/app/script.h"
#include "engine/widgets/touch.h"

namespace {

using namespace engine;

class Counter : public Component {
    FIELDS(Counter, Component, m_text)
    HANDLERS(OnClick, OnPress)
public:
    void OnClick() { m_text = std::to_string(++m_clicks); }
    void OnPress(bool down) {
        m_held = down;
        if (!down && m_hasActed) touches().cancelClick();
    }
    std::string m_text = "0";
    int m_clicks = 0;
    bool m_held = false;
    bool m_hasActed = false;
};

class AppTest : public testing::Test {
protected:
    AppTest() : app({.headless = true, .settings = folder}) {
        const Ref<Object> button = world().make("Button", world().make("Popup_Sample", uiRoot()));
        button->add<BoxCollider>();
        counter = button->add<Counter>();
        app.frame(0.01f);
    }
    int play(const std::string& steps) {
        std::ofstream(folder + "/steps") << steps;
        return ScriptPlayer(app).play(folder + "/steps");
    }

    std::string folder = testing::TempDir();
    App app;
    Ref<Counter> counter;
};

TEST_F(AppTest, AScriptTouchesWaitsAndExpects) {
    EXPECT_EQ(play("# two clicks\n"
                   "touch Popup_Sample/Button\n"
                   "touch Button\n"
                   "expect Popup_Sample = 2\n"
                   "absent Nothing\n"
                   "picture " +
                   folder + "/frame.png\n"),
              0);
    EXPECT_GT(std::filesystem::file_size(folder + "/frame.png"), 100u);
    EXPECT_NE(visibleTree().find("    Button  BoxCollider, Counter \"2\"\n"), std::string::npos);
}

TEST_F(AppTest, AScriptTellsWhatFailedAndWhere) {
    std::vector<std::string> logged;
    const LogSink former = setLogSink([&](LogLevel, std::string_view text) { logged.emplace_back(text); });
    EXPECT_EQ(play("jump\n\nexpect Button = 7\n"), 2);
    setLogSink(former);
    ASSERT_EQ(logged.size(), 2u);
    EXPECT_TRUE(logged[0].ends_with("steps:1: there is no step \"jump\"")) << logged[0];
    EXPECT_TRUE(logged[1].ends_with("steps:3: \"Button\" shows \"0\", not \"7\"")) << logged[1];
}

TEST_F(AppTest, AHiddenObjectHearsTheReleaseOnce) {
    touches().press({640, 360});
    app.frame(0.01f);
    EXPECT_TRUE(counter->m_held);
    counter->object().setActive(false);
    EXPECT_FALSE(counter->m_held);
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
    touches().click({640 + 60, 360});
    app.frame(0.01f);
    EXPECT_EQ(counter->m_clicks, 1);
}

}  // namespace
