/*
 * Checks the art that is drawn from a name and the theme that colours it. The fixture captures the
 * log and then loads the real theme, so a fault in the theme file shows up as logged text.
 */
#include "engine/window/art.h"

#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/window/canvas.h"
#include "engine/window/theme.h"

namespace {

using namespace engine;

struct ArtTest : testing::Test {
    ArtTest() {
        // The sink goes in before the theme is loaded, or complaints about the theme would be
        // missed.
        former = setLogSink([this](LogLevel, std::string_view line) { logged += line; });
        loadTheme("data/theme.json");
    }
    ~ArtTest() override { setLogSink(former); }

    std::string logged;
    LogSink former;
};

TEST_F(ArtTest, FollowsFromTheWordsOfAName) {
    EXPECT_EQ(logged, "");
    // Names are compared with a typical word by size alone. "levelupbtn" counts as a button by its
    // ending, but "iconless_popup" is no icon; the spelling "Guage" is accepted, and an empty name
    // gets an icon's size.
    const struct {
        std::string_view like;
        std::vector<std::string_view> names;
    } kinds[] = {
        {"btn", {"m_ConfirmBtn", "Mission_Btn_ShortCut", "levelupbtn", "CloseBtn"}},
        {"icon", {"Common_grade_SS_icon_Jp", "iconBonus2", "Lobby/ShopIcon", "한국어", ""}},
        {"gauge", {"UIFX_Gauge_Loop", "Arbeit_Frame_Time_Guage_Complete", "ingame_HpBar"}},
        {"portrait", {"thumbnail_cha_1001", "texCharThumbnail"}},
        {"panel", {"Sprite_Bg", "iconless_popup"}},
    };
    for (const auto& [like, names] : kinds)
        for (const std::string_view name : names) EXPECT_EQ(artSize(name), artSize(like)) << name;
}

TEST_F(ArtTest, LeavesWhiteReadable) {
    const auto light = [](Colour colour) {
        const auto linear = [](float part) { return std::pow((part + 0.055f) / 1.055f, 2.4f); };
        return 0.2126f * linear(colour.r) + 0.7152f * linear(colour.g) + 0.0722f * linear(colour.b);
    };
    ASSERT_FALSE(theme().hues.empty());
    // This is the contrast ratio with white, whose luminance is 1. A ratio above 3.4 means a
    // luminance below 1.05 / 3.4 - 0.05, about 0.26.
    for (const std::vector<Colour>& hues : {theme().hues, theme().buttonHues, {theme().panel, theme().accent}})
        for (const Colour hue : hues) EXPECT_GT(1.05f / (light(hue) + 0.05f), 3.4f) << hue.r << hue.g << hue.b;
}

TEST_F(ArtTest, DrawsEveryShapeAtAnySize) {
    // Nothing is compared here: the test passes if sizes from 0 to far beyond the canvas can be
    // drawn at all.
    Canvas canvas(64, 64);
    canvas.begin(theme().ground);
    for (const std::string_view name : {"icon", "star", "btn", "bg", "frame", "line", "gauge", "thumb"})
        for (const float size : {0.0f, 0.5f, 3.0f, 2000.0f})
            for (const float fill : {0.0f, 0.01f, 1.0f}) drawArt(canvas, name, {0, 0, size, size / 2}, {}, fill);
    canvas.end();
}

TEST_F(ArtTest, AThemeThatCannotBeReadIsReportedAndPlain) {
    const std::string path = testing::TempDir() + "broken_theme.json";
    writeFile(path, R"({"ground": "none"})");
    loadTheme(path);
    EXPECT_NE(logged.find("broken_theme.json"), std::string::npos);
    EXPECT_NE(logged.find("ground"), std::string::npos);
    EXPECT_EQ(theme().text, Colour());
    EXPECT_GT(artSize("btn").x, 0);
    // The theme is shared by the whole process, so the real one is put back.
    loadTheme("data/theme.json");
}

}  // namespace
