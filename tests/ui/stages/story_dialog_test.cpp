/*
 * Opens the story dialog popup on rows written into the dialog table and plays it with simulated
 * touches and seconds, then reads back what is on screen. The fixture numbers the rows in list
 * order, so a test's list reads as the story it plays. Each ending adds to finishes, which shows
 * both a missing end and a doubled one. The splitting of a line into typing steps is checked apart
 * from the popup, as a plain function.
 */
#include "engine/base/json.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/stages/story/zv_popup_story_dialog.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using Texts = std::vector<std::string>;

// Each expected entry is the whole text on show after one step. A colour tag takes no step of its
// own, and while it is open each step closes it with [-], so a half-typed line is still valid
// markup: "[FF0000FF]ab[-]c" has three letters and three steps. Brackets that form no tag are
// typed letter by letter, and a multi-byte letter is one step.
TEST(Typing, StepsOverLettersAndWholeTags) {
    const std::pair<const char*, Texts> cases[] = {
        {"", {}},
        {"あa", {"あ", "あa"}},
        {"[FF0000FF]ab[-]c", {"[FF0000FF]a[-]", "[FF0000FF]ab[-]", "[FF0000FF]ab[-]c"}},
        {"[FF0000]a[-][00FF00]b", {"[FF0000]a[-]", "[FF0000]a[-][00FF00]b[-]"}},
        {"a[", {"a", "a["}},
        {"[F]", {"[", "[F", "[F]"}},
    };
    for (const auto& [line, steps] : cases) EXPECT_EQ(typingSteps(line), steps) << line;
}

class StoryDialog : public WidgetsTest {
protected:
    static constexpr int kStage = 1011001;
    static constexpr const char *kFirst = "Dialog_1011001_1", *kSecond = "Dialog_1011001_2";

    static JStoryModeDialogData row(std::string event, std::string value = {}) {
        return {.StageDialogGroupId = kStage, .EventType = event, .Value1 = value};
    }
    // With the defaults the popup opens. For a refused combination the returned reference is
    // false.
    static engine::Ref<zvPopupStoryDialog> make(int stage = kStage, eInGameRule rule = eInGameRule::INGAME_STORY,
                                                StoryIngameType type = StoryIngameType::Start) {
        return zvPopupStoryDialog::DoShowPopup(type, rule, stage, windows().popupParent());
    }
    static void setRows(std::vector<JStoryModeDialogData> rows) {
        for (int id = 0; JStoryModeDialogData & told : rows) told.Id = ++id;
        tables().SetTableJsonData(TABLEDATA::JStoryModeDialog, R"({"array":)" + engine::toJson(rows) + "}");
    }
    // The stage must be one the popup opens for, since the reference is used unchecked. The
    // listener is set before InitViewData, so that an end reached during set-up is counted too.
    void open(int stage = kStage) {
        dialog = make(stage);
        dialog->dialogFinishListener = [this] { ++finishes; };
        dialog->InitViewData();
        player.seconds(0.4f);
    }
    void play(const std::vector<JStoryModeDialogData>& rows) {
        setRows(rows);
        open();
    }
    // Touching while a line is typing completes it; touching a complete line moves on.
    void next() {
        player.touch("DialogParent/Next");
        player.seconds(0.1f);
    }
    std::string line() { return player.textOf("Dialog/Text/Value"); }

    engine::Ref<zvPopupStoryDialog> dialog;
    int finishes = 0;
};

// The first call is the accepted baseline and the later ones depart from it. Emptying the table
// comes last, because without rows the other refusals would prove nothing.
TEST_F(StoryDialog, OpensOnlyWhereThereIsSomethingToTell) {
    EXPECT_TRUE(make());
    EXPECT_FALSE(make(0));
    EXPECT_FALSE(make(7));
    EXPECT_FALSE(make(1011004));
    EXPECT_FALSE(make(kStage, eInGameRule::INGAME_RAID));
    EXPECT_FALSE(make(kStage, eInGameRule::INGAME_SUB_STORY));
    EXPECT_FALSE(make(kStage, eInGameRule::INGAME_STORY, StoryIngameType::Result));
    setRows({});
    EXPECT_FALSE(make());
}

TEST_F(StoryDialog, PassesSilentRowsAtItsStartAndEndsOnce) {
    // The first four rows need no touch, so the fifth is already typing when play returns. They
    // include an unknown event, a background named "Missing" and a text of "None".
    play({row("BGMOn", "BGM_Lobby"), row("NoSuchEvent"), row("BgOn", "Missing"), row("CharOnText", "None"),
          row("CharOnText", kFirst)});
    EXPECT_FALSE(line().empty());
    EXPECT_NE(line(), GetUIText(kFirst));
    next();
    EXPECT_EQ(line(), GetUIText(kFirst));
    EXPECT_TRUE(player.shown("ArrowTexture"));
    EXPECT_EQ(finishes, 0);
    // The first touch leaves the last row and the second comes after the end. Together they must
    // still count as one finish.
    next();
    next();
    EXPECT_EQ(finishes, 1);
}

TEST_F(StoryDialog, ANewLineStopsTheTypingOfTheOldOne) {
    play({row("CharOnText", kFirst), row("CharOnText", kSecond)});
    // Both clicks fall before the next frame: one completes the first line, the other starts the
    // second. If the first line's typing were still running, its letters would break the prefix
    // check in one of the 30 frames.
    dialog->OnClickNext();
    dialog->OnClickNext();
    for (int frame = 0; frame < 30; ++frame) {
        player.frames(1);
        ASSERT_TRUE(GetUIText(kSecond).starts_with(line())) << line();
    }
}

TEST_F(StoryDialog, ATitleStandsItsTimeAndASkippedOneDoesNothingLater) {
    play({row("TitleOn", kFirst), row("TitleOn", kSecond), row("CharOnText", kFirst)});
    // A touch does not cut a title short, so the first one is still up here.
    next();
    EXPECT_EQ(player.textOf("Title"), GetUIText(kFirst));
    player.seconds(2.5f);
    EXPECT_EQ(player.textOf("Title"), GetUIText(kSecond));
    player.touch("Skip");
    // Three seconds outlast a title's time, so a timer left over from the skipped title would show
    // up as a second finish.
    player.seconds(3);
    EXPECT_EQ(finishes, 1);
    EXPECT_FALSE(player.shown("Dialog"));
}

TEST_F(StoryDialog, ATouchDuringAFadeCostsNoLine) {
    play({row("FadeIn", "1"), row("CharOnText", kFirst), row("CharOnText", kSecond)});
    // Both touches land inside the fade. Had they been kept and counted as steps, the second line
    // would be showing afterwards.
    next();
    next();
    player.seconds(3);
    EXPECT_EQ(line(), GetUIText(kFirst));
    EXPECT_FALSE(player.shown("fadeSprite"));
}

TEST_F(StoryDialog, ARepeatedBattleShowsNoRow) {
    // The flag must be set before open, which is where the rows would start. The end is still
    // reported once, without a touch.
    GameManager::ins()->isRepeatBattle = true;
    open();
    player.seconds(0.1f);
    EXPECT_EQ(finishes, 1);
    EXPECT_FALSE(player.shown("Dialog"));
}

TEST_F(StoryDialog, TheSampleWithEveryEventPlaysByItself) {
    constexpr int lemonadeBreak = 1011003;
    std::set<eStoryDialogEventType> events;
    for (const auto& told : tables().all<TABLEDATA::JStoryModeDialog>("StageDialogGroupId", lemonadeBreak))
        events.insert(StoryDialogInfo(told).eventType);
    // Compares the distinct event types in the sample with the enumerators, so a new enumerator
    // fails here until the sample has a row for it.
    EXPECT_EQ(events.size(), engine::enumList<eStoryDialogEventType>().members.size());

    open(lemonadeBreak);
    player.touch("Auto");
    ASSERT_TRUE(player.waitFor([&] { return player.shown("CutInParent/2") && player.shown("ArrowTexture"); }, 60));
    look("dialog_cut_ins");
    ASSERT_TRUE(player.waitFor([&] { return player.shown("angry") && player.shown("ArrowTexture"); }, 60));
    look("dialog_portraits");
    // The red channel is enough to tell a portrait in full colour from a dimmed one.
    const auto isLit = [&](const char* slot) { return player.find(slot)->get<engine::Texture>()->colour().r == 1; };
    EXPECT_TRUE(isLit("TextureParent/2/tex"));
    EXPECT_FALSE(isLit("TextureParent/0/tex"));
    EXPECT_TRUE(player.waitFor([&] { return finishes == 1; }, 60));
    // Whatever the events did to the popup's position, it ends at the origin.
    EXPECT_EQ(dialog->object().position(), engine::Vec3());
}

}  // namespace
}  // namespace zorvane
