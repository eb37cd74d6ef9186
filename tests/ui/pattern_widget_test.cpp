/*
 * Checks a widget that binds labels, textures and nested rows by the names of its children, in a
 * World whose log sink counts messages. Parts that cannot be bound are reported there and then
 * left alone, so the tests read errors to see them.
 */
#include <gtest/gtest.h>

#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {
namespace {

using engine::Object;
using engine::Ref;
using Pattern = UIIconTitleValuePatternObject;

class PatternWidgetTest : public testing::Test {
protected:
    ~PatternWidgetTest() override { engine::setLogSink(m_formerSink); }

    void pass(float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) world.step(0.02f);
    }

    engine::World world;
    Ref<Object> root = world.make("root");
    int errors = 0;

private:
    // Declared last, so that errors exists before the sink that counts into it. The destructor
    // puts the former sink back while errors is still alive.
    engine::LogSink m_formerSink = engine::setLogSink([this](engine::LogLevel, std::string_view) { ++errors; });
};

// Setting a title without a label does nothing. Of two rows with one name the list keeps both,
// while the lookup gives the first.
TEST_F(PatternWidgetTest, BindsWhatItFindsAndLetsTheRestBe) {
    const Ref<engine::Label> value = root->addChild("value")->add<engine::Label>();
    const Ref<Pattern> first = root->addChild("row")->add<Pattern>();
    root->addChild("row")->add<Pattern>();

    const Ref<Pattern> pattern = Pattern::DoCreate(root, "missing");
    EXPECT_EQ(&pattern->object(), root.get());
    EXPECT_EQ(errors, 2) << "the missing child and the second row";
    pattern->SetValue("7");
    pattern->SetTitle("nowhere");
    EXPECT_EQ(value->text(), "7");
    EXPECT_EQ(pattern->Title(), "");
    EXPECT_EQ(pattern->GetChildUIPatternList().size(), 2u);
    EXPECT_EQ(pattern->GetChildUIPattern("row"), first);
}

// The answers are given in reverse, so the one for "earlier" arrives last and must not replace
// "later".
TEST_F(PatternWidgetTest, TheLaterPictureWins) {
    std::vector<engine::AssetAnswer> loads;
    world.part<engine::Pictures>().loader = [&](const std::string&, engine::AssetAnswer answer) {
        loads.push_back(answer);
    };
    const Ref<Object> subIcon = root->addChild("subIcon");
    subIcon->add<engine::Texture>();
    const Ref<Pattern> pattern = Pattern::DoCreate(root);
    pattern->SetSubIconTexture("earlier");
    pattern->SetSubIconTexture("later");
    EXPECT_FALSE(subIcon->activeSelf());
    loads[1](nullptr);
    loads[0](nullptr);
    EXPECT_EQ(pattern->SubIconTexture(), "later");
    EXPECT_TRUE(subIcon->activeSelf());
}

// The hold that counts lies between 0.2 and 0.4 seconds. The second after the release would reveal
// a late or repeated count.
TEST_F(PatternWidgetTest, APressCountsOnlyWhenItIsHeld) {
    int presses = 0;
    Pattern::DoCreate(root)->SetOnPressListener([&] { ++presses; }, 1);
    for (const auto& [held, counted] : {std::pair{0.2f, 0}, {0.4f, 1}}) {
        root->send("OnPress", true);
        pass(held);
        root->send("OnPress", false);
        pass(1);
        EXPECT_EQ(presses, counted);
    }
}

}  // namespace
}  // namespace zorvane
