/*
 * Checks the small parts from which popups and windows are put together: choosers, tabs and cost
 * lines, texts for times, scopes that block input, moving labels and effects. Many tests write a
 * layout as text, turn it into live objects with make(), let time pass and then read texts,
 * positions or child counts. Callbacks add to a string or a counter, so the order and the number
 * of calls can be compared at the end.
 */
#include "engine/motion/animator.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/ui/widgets/effects/zv_animation_init.h"
#include "game/ui/widgets/effects/zv_effects.h"
#include "game/ui/widgets/forms/cost_line.h"
#include "game/ui/widgets/forms/count_chooser.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/forms/stat_row.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/moving_label.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/time_texts.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using engine::Object;
using engine::oneHour;
using engine::oneMinute;
using engine::oneSecond;
using engine::Ref;

class Forms : public WidgetsTest {
protected:
    // An object from the text of a layout.
    static Ref<Object> make(std::string layout) {
        // The layout goes through the same template reader as an asset with that text, and the
        // result hangs below the window parent, where the player's touches reach it.
        engine::Asset asset;
        asset.name = "Made";
        asset.bytes = std::move(layout);
        return engine::instantiate(*engine::Template::read(asset), windows().mWindowParent());
    }
};

TEST_F(Forms, APopupIsMadeOfTemplates) {
    const Ref<Object> popup = make(R"({
        "template": "UI/PopupFrame", "PopupFrame": {"width": 640, "height": 560}, "PopupConfirm": {},
        "UIText": {"key": "Commodity_PopupText_Quantity"},
        "children": [
            {"name": "Tabs", "at": [0, 152], "TabBar": {"keys": ["Attack", "Defence", "Health"]}},
            {"name": "Stat", "at": [0, 80], "template": "UI/StatRow", "StatRow": {"width": 520}},
            {"name": "Count", "at": [0, -32], "template": "UI/CountChooser"},
            {"name": "Cost", "at": [0, -112], "template": "UI/CostLine"},
            {"name": "Buttons", "at": [0, -208], "template": "UI/ConfirmButtons"}]})");
    popup->get<PopupConfirm>()->SetPanelDepth(310);
    // With 1000 gold and a price of 500 each, two pieces can just be paid for.
    user().teamInfoData.SetGoodsData(GoodsId::GOLD, 1000);
    std::string told;
    popup->getBelow<TabBar>()->ACT_SELECT = [&](int index) { told += "tab " + std::to_string(index) + ";"; };
    popup->get<PopupConfirm>()->ACT_CONFIRM = [&] { told += "confirm;"; };
    popup->get<PopupConfirm>()->ACT_CLOSE = [&](auto) { told += "close;"; };
    popup->getBelow<StatRow>()->Show("Attack", "120", "135");
    // The count runs from 1 to 9, and each change rewrites the cost line, which is how the two
    // parts are joined.
    popup->getBelow<CountChooser>()->Show(
        1, 9, [&](int count) { popup->getBelow<CostLine>()->Show(GoodsId::GOLD, 500 * count); });
    player.seconds(0.3f);

    // Minus does nothing at the lower end, and plus leads to 2, so the cost is 1,000. Tab0 is
    // already selected and the second touch of Tab2 changes nothing, so only one tab is reported.
    for (const char* path : {"m_btnMinus", "m_btnPlus", "Tab0", "Tab2", "Tab2"}) player.touch(path);
    EXPECT_EQ(player.textOf("Cost"), "1,000 / 1,000");
    player.touch("m_btnMax");
    // The largest count is 9, and 9 times 500 is 4,500. The owned amount is coloured because it
    // falls short.
    EXPECT_EQ(player.textOf("Cost"), "[FF4E59]1,000[-] / 4,500");
    EXPECT_FALSE(player.find("m_btnPlus")->get<engine::Button>()->isEnabled());
    player.touch("m_slider");
    // The touch lands in the middle of the slider, halfway between 1 and 9.
    EXPECT_EQ(popup->getBelow<CountChooser>()->count(), 5);
    popup->getBelow<TabBar>()->SetAlarm(1, true);
    look("forms");
    player.touch("m_btnConfirm");
    // Confirming also closes the popup, and the confirmation is told first.
    EXPECT_EQ(told, "tab 2;confirm;close;");
}

TEST_F(Forms, TimesAreToldInTheirLargestUnits) {
    // 51 hours are two days of 24 hours and 3 more. Time left is told in two units, and a time
    // that has passed becomes zero instead of negative.
    EXPECT_EQ(timeLeftText(oneHour * 51), "2 d 3 h left");
    EXPECT_EQ(timeLeftText(oneSecond * 90), "1 min 30 s left");
    EXPECT_EQ(timeLeftText(oneSecond * -5), "0 s left");
    // Time ago has a single unit, and hours go on past 24: 29 hours stay hours, while 48 are told
    // as days.
    EXPECT_EQ(timeAgoText(oneHour * 29), "29 h ago");
    EXPECT_EQ(timeAgoText(oneHour * 48), "2 d ago");
    EXPECT_EQ(timeAgoText(oneSecond * 40), "0 min ago");
    EXPECT_EQ(lastSeenText(engine::oneDay * 31), "Resting");
    // The clock has no days, so its hours run past 24.
    EXPECT_EQ(clockText(oneHour * 26 + oneMinute * 3 + oneSecond * 9), "26:03:09");
}

TEST_F(Forms, ACountdownWritesOnceASecondAndEndsOnce) {
    const auto label = make(R"({"Label": {}})")->get<engine::Label>();
    int writes = 0, ends = 0;
    // The comma expression counts the call and returns the text. From 3.5 seconds the label shows
    // 3, 2, 1 and 0, which makes four writes, the first of them at once.
    countDown(
        label, serverNow() + oneSecond * 3.5, [&](auto left) { return ++writes, clockText(left); }, [&] { ++ends; });
    EXPECT_EQ(label->text(), "00:00:03");
    // Runs on well past the end, so a second call of the end callback would be noticed.
    player.seconds(5);
    EXPECT_EQ(label->text(), "00:00:00");
    EXPECT_EQ(writes, 4);
    EXPECT_EQ(ends, 1);
}

TEST_F(Forms, ScopesEndWithTheLastOfTheirKind) {
    // Held in optionals so that the test can end these outer scopes by hand, after the inner ones
    // have gone.
    std::optional<BackKeyBlock> block(std::in_place);
    std::optional<HiddenWindow> hidden(std::in_place);
    {
        const BackKeyBlock innerBlock;
        const HiddenWindow innerHidden;
    }
    // The inner scopes have ended, but the outer ones still hold, so nothing may be released yet.
    EXPECT_TRUE(windows().isEscapeDisableUseWindow());
    // The windows are hidden by scaling, which can be read from the top bar.
    EXPECT_LT(windows().mTopBar()->object().scale().x, 1);
    block.reset();
    hidden.reset();
    EXPECT_FALSE(windows().isEscapeDisableUseWindow());
    EXPECT_EQ(windows().mTopBar()->object().scale().x, 1);

    int clicks = 0;
    onClick(place<engine::Button>("UI/SmallButton"), [&] { ++clicks; });
    {
        const TouchBlock touches;
        // This touch falls within the block and is lost; only the one after it counts.
        player.touch("SmallButton");
    }
    player.frames(1);
    player.touch("SmallButton");
    EXPECT_EQ(clicks, 1);
}

TEST_F(Forms, OnlyATextThatIsTooLongMoves) {
    const Ref<Object> ticker = make(R"({"Panel": {"clips": true, "clipSize": [200, 40]}, "MovingLabel": {},
        "children": [{"name": "m_TargetLabel", "Label": {"text": "one\ntwo", "pivot": "Left"}}]})");
    const auto label = ticker->getBelow<engine::Label>();
    player.seconds(3);
    // A line break becomes a blank, since the label moves along a single line. The text fits, so
    // it rests at its starting position of 10.
    EXPECT_EQ(label->text(), "one two");
    EXPECT_EQ(label->object().position().x, 10);
    label->setText("a text that is much too long for this panel");
    player.seconds(2.5f);
    // The long text has travelled from 10 to about -20, and a second child, a copy of the label,
    // follows behind it.
    EXPECT_NEAR(label->object().position().x, -20, 2);
    EXPECT_EQ(ticker->childCount(), 2u);
    label->setText("another text that is much too long for it");
    player.seconds(0.1f);
    // A new text must reach the copy too, or the old one would come into view after it.
    EXPECT_EQ(ticker->child(1)->get<engine::Label>()->text(), label->text());
    // A text that fits again removes the copy and puts the label back at its start.
    label->setText("short");
    player.frames(4);
    EXPECT_EQ(label->object().position().x, 10);
    EXPECT_EQ(ticker->childCount(), 1u);
}

TEST_F(Forms, EffectStepsFollowEachOtherAndEndOnce) {
    // Supplies templates for names that are not found otherwise, so the steps need no assets. Only
    // "Missing" has none.
    engine::world().part<engine::Templates>().otherwise = [](std::string_view name) -> engine::TemplatePtr {
        if (name == "Missing") return nullptr;
        return engine::Template::make(std::string(name), [](Object& root) {
            root.add<engine::Animator>();
            root.add<zvEffect_Text>();
        });
    };
    const auto effect =
        make(R"({"zvEffect_Continuous": {}, "children": [{"name": "ParentEffect"}]})")->get<zvEffect_Continuous>();
    int ends = 0;
    effect->InitResourcesName({"First", "Missing", "Last"}, false, {});
    // Gives more texts than there may be labels to take them, which must not stop the effect.
    effect->SetEffectTextLabel({"more texts", "than labels"});
    effect->EffectEnd = [&] { ++ends; };
    effect->EffectPlay();
    EXPECT_TRUE(player.shown("First") && !player.shown("Last"));
    EXPECT_TRUE(player.waitFor([&] { return ends == 1; }));
    // The step without a template is passed over, so the sequence still reaches its last part and
    // reports its end once.
    EXPECT_TRUE(!player.shown("First") && player.shown("Last"));
    // Hiding an effect that has already ended must not report the end again.
    hide(effect);
    EXPECT_EQ(ends, 1);
}

TEST_F(Forms, AShakeAndAPoseArePutBack) {
    const Ref<Object> body =
        make(R"({"angles": [0, 0, 3], "zvAnimationInit": {}, "zvEffect_Shake": {"EndShakeTime": 0.2},
        "children": [{"name": "Arm", "at": [5, 0]}]})");
    player.frames(3);
    // The body starts at 3 degrees, so 6 or more can only come from the shake.
    EXPECT_GE(std::abs(body->angles().z), 6);
    player.seconds(0.5f);
    // The shake ends after 0.2 seconds and returns to the layout's angle, not to zero.
    EXPECT_EQ(body->angles().z, 3);

    body->setPosition({1, 0, 0});
    body->find("Arm")->setPosition({});
    body->find("Arm")->setActive(false);
    // Switching the body off restores the pose of its children: the arm is back at 5 and active.
    // The body's own position is not part of that and stays at 1.
    body->setActive(false);
    EXPECT_EQ(body->position().x, 1);
    EXPECT_EQ(body->find("Arm")->position().x, 5);
    EXPECT_TRUE(body->find("Arm")->activeSelf());
}

}  // namespace
}  // namespace zorvane
