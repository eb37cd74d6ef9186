/*
 * Checks small widgets alone in an empty world, without the game or a server. Each test builds an
 * object, adds the widget under test and reads back what it did to the scale, position, depth,
 * collider or sprite beside it. Several widgets work on their neighbours on the same object, so
 * those are added first.
 */
#include <gtest/gtest.h>

#include "engine/assets/asset.h"
#include "engine/device/device.h"
#include "engine/layouts/template.h"
#include "engine/motion/widget_tween.h"
#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/screen_fit.h"
#include "game/ui/framework/top_bar_icon_menu.h"

namespace zorvane {
namespace {

using engine::Object;
using engine::Ref;

class SmallWidgetsTest : public testing::Test {
protected:
    engine::Screen& screen() { return world.part<engine::Screen>(); }

    // The order matters: the device exists before the world, and the world before the root that is
    // made in it. They go in reverse.
    engine::Device device;
    engine::World world;
    Ref<engine::UIRoot> root = world.make("UI Root")->add<engine::UIRoot>();
};

TEST_F(SmallWidgetsTest, OnlyScreensWiderThanTheReferenceAreScaled) {
    struct Case {
        float width, height, scale;
    };
    // 2340 × 1080 is 19.5:9 and keeps its scale. 2400 × 1080 is 20:9 and is widened by 20 / 18.5,
    // about 1.08, so an x of 2 becomes about 2.16 while y stays 3.
    for (const auto& [width, height, scale] : {Case{2340, 1080, 1}, {2400, 1080, 20 / 18.5f}, {1280, 720, 1}}) {
        screen().setSize(width, height);
        const Ref<Object> wide = world.make("wide");
        wide->setScale({2, 3, 4});
        wide->add<ZVScreenRateAutoScale>();
        EXPECT_NEAR(wide->scale().x, 2 * scale, 0.0001f) << width;
        EXPECT_EQ(wide->scale().y, 3);
    }
}

TEST_F(SmallWidgetsTest, AnEdgeKeepsItsDistanceClearOfNotches) {
    engine::Asset layout;
    layout.name = layout.file = "edge";
    layout.bytes = R"({"at": [-50, -20], "ScreenEdge": {"x": 1, "y": 1}})";
    const Ref<Object> edge = engine::instantiate(*engine::Template::read(layout), &root->object());
    // The edge lies at half the screen: 640 - 50 gives 590 and 360 - 20 gives 340.
    EXPECT_EQ(edge->position(), (engine::Vec3{590, 340, 0}));
    screen().setSize(1560, 720);
    // The safe area ends at 40 + 1480 = 1520, which is 740 from the middle of a screen 1560 wide;
    // less 50 that makes 690. The widget follows the new size without being called.
    screen().setSafeArea({40, 0, 1480, 720});
    EXPECT_EQ(edge->position(), (engine::Vec3{690, 340, 0}));
}

TEST_F(SmallWidgetsTest, APanelKeepsJustAboveTheOneAroundIt) {
    const Ref<engine::Panel> around = world.make("around")->add<engine::Panel>();
    around->setDepth(310);
    // The object in between has no panel, so the search must climb past it. The inner depth of 7
    // is replaced by 310 + 1.
    const Ref<Object> inner = world.make("inner", world.make("between", &around->object()));
    inner->add<engine::Panel>()->setDepth(7);
    const auto finder = inner->add<AutoPanelDepthFinder>();
    EXPECT_EQ(inner->get<engine::Panel>()->depth(), 311);
    inner->setParent(nullptr, engine::Keep::Local);
    finder->init();
    // With no panel above it any more, the depth found before is left as it is.
    EXPECT_EQ(inner->get<engine::Panel>()->depth(), 311);
}

TEST_F(SmallWidgetsTest, TheChosenTabIsDeaf) {
    const Ref<ButtonTab> tab = world.make("tab")->add<ButtonTab>();
    int clicked = 0;
    tab->INDEX = 3;
    tab->ACT_CLICK_TAB = [&](int index) { clicked = index; };
    tab->OnClick();
    EXPECT_EQ(clicked, 3);
    EXPECT_TRUE(tab->ACTIVE());
    // An active tab switches its collider off, so it cannot be chosen a second time; making it
    // inactive brings the collider back.
    EXPECT_FALSE(tab->object().get<engine::BoxCollider>()->isEnabled());
    // From here on a click leaves the state alone, and the tab stays active until ActiveButton is
    // called.
    tab->SetAutoActiveChange(false);
    tab->OnClick();
    EXPECT_TRUE(tab->ACTIVE());
    tab->ActiveButton(false);
    EXPECT_TRUE(tab->object().get<engine::BoxCollider>()->isEnabled());
}

TEST_F(SmallWidgetsTest, AnIconShowsWhereThePlayerIs) {
    const Ref<Object> icon = world.make("icon");
    const auto sprite = icon->add<engine::Sprite>();
    const auto button = icon->add<engine::Button>();
    const auto menu = icon->add<TopBarIconMenu>();
    menu->Init(eTopbarIconType::CHAT, nullptr);
    EXPECT_EQ(sprite->name(), "Common_Chat_Button_JP");
    menu->SetActiveIcon(eTopbarIconActiveType::DISABLE);
    EXPECT_EQ(sprite->name(), "Common_Chat_Button2_JP");
    EXPECT_FALSE(button->isEnabled());
}

TEST_F(SmallWidgetsTest, AGameTipBlinksUntilItWasRead) {
    const Ref<Object> object = world.make("tip");
    object->add<engine::Sprite>()->setAlpha(0.3f);
    const auto tip = object->add<SetGameAdviceInfo>();
    tip->SetGameTipGroup(5);
    EXPECT_NEAR(object->get<engine::Sprite>()->alpha(), 0.3f, 0.001f);
    // The stored key alone marks the group as read, even with the value 0. The alpha then returns
    // to 1 from wherever the blinking had left it.
    device.settings.setInt("GameTipGroupId_5", 0);
    tip->SetGameTipGroup(5);
    EXPECT_EQ(object->get<engine::Sprite>()->alpha(), 1);
}

}  // namespace
}  // namespace zorvane
