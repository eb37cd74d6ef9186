/*
 * Uses widgets as a player would and checks what they tell and show. Most tests read a layout from
 * JSON text, put it below a UI root, queue touches, text or keys, and let one world step deliver
 * them before they look at the result. The others set values directly, where a widget has to
 * answer without a frame, or hand it pictures through a loader of their own.
 */
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"

namespace {

using namespace engine;

// What a screen does with its widgets; it notes what happened.
class Screenful : public Component {
    // Handlers are listed by name because a layout refers to them as text, as in "onClick":
    // "OnConfirm".
    FIELDS(Screenful, Component)
    HANDLERS(OnConfirm, OnCount)
public:
    void OnConfirm() { notes += "confirm "; }
    void OnCount(int count) { notes += "count" + std::to_string(count) + " "; }
    std::string notes;
};
// Lets the key "Screenful" in a layout add this component.
COMPONENT(Screenful)

class WidgetsTest : public testing::Test {
protected:
    WidgetsTest() {
        world.make("Camera")->add<Camera>();
        root = world.make("UI Root");
        root->add<UIRoot>();
    }
    // Makes a layout in the middle of the screen, where a unit is a pixel and y points up.
    Ref<Object> make(std::string layout) {
        // A template is read from an asset, so the text is wrapped in one that has no file behind
        // it.
        Asset asset;
        asset.name = asset.file = "layout";
        asset.bytes = std::move(layout);
        return instantiate(*Template::read(asset), root);
    }
    // Turns a place counted from the middle, with y up, into one counted from the top left, with y
    // down: (45, 45) becomes (685, 315).
    static Vec2 pixel(float x, float y = 0) { return {640 + x, 360 - y}; }
    void click(float x, float y = 0) {
        touches().click(pixel(x, y));
        // The touch is only queued until this step, so the handlers have run when click returns.
        world.step(0.02f);
    }
    void type(std::string text) {
        touches().type(std::move(text));
        world.step(0.02f);
    }
    void press(std::initializer_list<const char*> keys) {
        // All keys go into the same frame and take effect in the order given.
        for (const char* key : keys) touches().pressKey(key);
        world.step(0.02f);
    }

    World world;
    Ref<Object> root;
};

TEST(ScreenSize, AWindowWithoutASizeDoesNotSpoilTheSafeArea) {
    World world;
    Screen& screen = world.part<Screen>();
    screen.setSafeArea({40, 0, 1200, 720});
    screen.setSize(0, 0);
    screen.setSize(2560, 1440);
    // The area grows with the screen: at twice 1280 by 720, 40 and 1200 become 80 and 2400. Scaled
    // by way of a size of 0 the numbers would be lost.
    EXPECT_EQ(screen.safeArea(), (Rect{80, 0, 2400, 1440}));
}

TEST_F(WidgetsTest, AClickRunsTheCallsOfTheLayoutAndTheHandlersOfCode) {
    const Ref<Object> popup = make(R"({"Screenful": {}, "children": [
        {"name": "ok", "Sprite": {"name": "Btn"}, "Button": {"onClick": "OnConfirm"}},
        {"name": "three", "at": [200, 0], "Sprite": {"name": "Btn"},
         "Button": {"onClick": ["OnConfirm", {"method": "OnCount", "argument": "3"}]}}]})");
    std::string& notes = popup->get<Screenful>()->notes;
    click(0);
    click(200);
    EXPECT_EQ(notes, "confirm confirm count3 ");

    const Ref<Button> ok = popup->find("ok")->get<Button>();
    EXPECT_FALSE(ok->onClick.empty());
    // It assigns instead of appending, so "added " alone proves that it ran after the OnConfirm of
    // the layout. The other order would leave "added confirm ".
    ok->onClick.add([&] { notes = "added "; });
    click(0);
    EXPECT_EQ(notes, "added ");
    // Unlike add, onClick replaces what was there, the calls of the layout included; otherwise
    // "confirm " would come more than once.
    onClick(ok, popup->get<Screenful>().get(), &Screenful::OnConfirm);
    click(0);
    EXPECT_EQ(notes, "added confirm ");

    // Copies keep what data named, not what code added.
    EXPECT_TRUE(world.copy(*ok->object().parent()->find("ok"), root)->get<Button>()->onClick.empty());
    EXPECT_FALSE(world.copy(*popup->find("three"), popup)->get<Button>()->onClick.empty());
    ok->onClick.clear();
    EXPECT_TRUE(ok->onClick.empty());
}

TEST_F(WidgetsTest, AHandlerMayRebindTheButtonOrDestroyIt) {
    const Ref<Object> object = make(R"({"Button": {}})");
    const Ref<Button> button = object->get<Button>();
    std::string notes;
    onClick(button, [&] {
        notes += "1";
        // Both the rebinding and the add happen while the click is being handed out. They count
        // from the next click on, so the first one notes only "1".
        onClick(button, [&] {
            notes += "2";
            button->object().destroyNow();
        });
        button->onClick.add([&] { notes += "3"; });
    });
    click(0);
    EXPECT_EQ(notes, "1");
    click(0);
    // The handler noting "3" still runs after the one before it has destroyed the button, so the
    // calls under way must not live in the button alone.
    EXPECT_EQ(notes, "123");
    EXPECT_FALSE(button);
}

TEST_F(WidgetsTest, APopupIsAnsweredOnceHoweverQuickTheTaps) {
    const Ref<Object> popup = make(R"({"children": [{"name": "yes", "BoxCollider": {}, "Button": {}}]})");
    int answers = 0;
    onClick(popup->find("yes")->get<Button>(), [&] {
        ++answers;
        // destroy waits for the end of the frame, so the popup still exists when the second tap of
        // the same frame arrives. That tap must be dropped all the same.
        popup->destroy();
    });
    touches().click(pixel(0));
    click(0);
    EXPECT_EQ(answers, 1);
}

TEST_F(WidgetsTest, AGreyButtonIsDeafUnlessItAnswers) {
    const Ref<Button> button = make(R"({"Button": {"enabled": false}})")->get<Button>();
    int clicks = 0;
    onClick(button, [&] { ++clicks; });
    click(0);
    EXPECT_EQ(clicks, 0);
    // The second argument lets a button that is not enabled answer clicks nevertheless.
    button->setEnabled(false, true);
    click(0);
    EXPECT_EQ(clicks, 1);
    button->setEnabled(true);
    click(0);
    EXPECT_EQ(clicks, 2);
    click(45, 45);  // the very edge, though a pressed button looks smaller
    EXPECT_EQ(clicks, 3);
}

TEST_F(WidgetsTest, AToggleMayBeSetInsideItsOwnHandler) {
    const Ref<Object> object = make(R"({"Toggle": {"mark": "on"}, "Button": {}, "children": [{"name": "on"}]})");
    const Ref<Toggle> toggle = object->get<Toggle>();
    EXPECT_FALSE(toggle->value());
    EXPECT_FALSE(object->find("on")->activeSelf());
    int told = 0, clicks = 0;
    toggle->onChange.set([&] {
        ++told;
        // On the second click the value goes to false and is set back here. That change does not
        // call the handler again, so told grows by one for each click.
        toggle->setValue(true);
    });
    onClick(object->get<Button>(), [&] { ++clicks; });
    click(0);
    EXPECT_TRUE(toggle->value());
    click(0);
    EXPECT_TRUE(toggle->value());  // the handler has set it back
    EXPECT_TRUE(object->find("on")->activeSelf());
    EXPECT_EQ(told, 2);
    toggle->setValue(true);
    EXPECT_EQ(told, 2);

    toggle->setEnabled(false);
    click(0);
    EXPECT_EQ(told, 2);
    // The button on the same object hears the third click too, though the toggle is off.
    EXPECT_EQ(clicks, 3);
}

TEST_F(WidgetsTest, ASliderTellsOnlyThePlayersMoves) {
    const Ref<Slider> slider = make(R"({"Slider": {"width": 240, "height": 40}})")->get<Slider>();
    std::vector<float> told;
    slider->onChange.set([&] {
        told.push_back(slider->value());
        // Snaps to tenths after noting the raw value: 0.25 is told, and 0.3 is what stays.
        slider->setValue(std::round(slider->value() * 10) / 10);
    });
    slider->setValue(0.5f);
    EXPECT_TRUE(told.empty());
    touches().press(pixel(5));  // the thumb, a little beside its middle
    // The thumb keeps its distance to the finger: 50 to the left on a way of 200 (240 less 40)
    // takes 0.5 to 0.25. If its middle jumped to the finger, the value would be 0.275.
    touches().move(pixel(-45));
    world.step(0.02f);
    EXPECT_EQ(told, std::vector<float>{0.25f});
    EXPECT_FLOAT_EQ(slider->value(), 0.3f);
    // Far beyond the end the value stops at 0.
    touches().release(pixel(-500));
    world.step(0.02f);
    EXPECT_EQ(slider->value(), 0);
    click(100);  // the end of the way
    EXPECT_EQ(slider->value(), 1);
    EXPECT_EQ(told.size(), 3u);
    slider->setEnabled(false);
    click(0);
    EXPECT_EQ(slider->value(), 1);
}

TEST_F(WidgetsTest, AnInputIsTypedIntoUpToItsLimit) {
    const Ref<Object> object = make(R"({"Input": {"limit": 6, "label": "text"},
                                        "children": [{"name": "text", "Label": {}}]})");
    const Ref<Input> input = object->get<Input>();
    std::string notes;
    input->onChange.set([&] { notes += input->label()->text() + ","; });
    input->onSubmit.set([&] { notes += "!"; });
    // Nothing is selected yet, so this text reaches no input.
    type("lost");
    click(0);
    EXPECT_TRUE(input->isSelected());
    type("가a");
    // Left puts the cursor between the two letters and Backspace removes the one before it. Both
    // keys share a frame, and onChange is called once.
    press({"Left", "Backspace"});
    type("나");
    EXPECT_EQ(notes, "가a,a,나a,");
    // Delete takes the first letter, which leaves "a". The second Left finds the cursor at the
    // beginning already, so Right ends up behind the "a".
    press({"Home", "Delete", "End", "Left", "Left", "Right"});
    type("⚾️🏀xyz");  // the ball of two units still fits, what follows does not
    EXPECT_EQ(input->value(), "a⚾️🏀x");
    // The length counts UTF-16 units, not characters: 1 for a, 2 for each ball and 1 for x.
    EXPECT_EQ(input->length(), 6u);
    press({"Escape"});
    EXPECT_FALSE(input->isSelected());
    input->select();
    press({"Return"});
    EXPECT_FALSE(input->isSelected());
    EXPECT_EQ(notes.back(), '!');
    input->setValue("12345678");
    EXPECT_EQ(input->value(), "123456");
}

TEST_F(WidgetsTest, AnInputsHandlerMayChangeItAndHearsOfThat) {
    const Ref<Input> input = make(R"({"Input": {}})")->get<Input>();
    std::vector<std::string> seen;
    input->onChange.set([&] {
        seen.push_back(input->value());
        std::string digits = input->value();
        if (!digits.empty() && !std::isdigit(digits.back())) digits.pop_back();
        input->setValue(digits);
    });
    input->select();
    type("12ab");
    // Each setValue in the handler that changes the text calls it again with the new text. It ends
    // at "12", where the value set equals the one present.
    EXPECT_EQ(seen, (std::vector<std::string>{"12ab", "12a", "12"}));
    seen.clear();
    input->setValue("12");
    EXPECT_TRUE(seen.empty());

    int rounds = 0;
    input->onChange.set([&] { input->setValue(std::to_string(++rounds)); });  // never content
    input->setValue("x");
    // A handler that changes the value every time would go on forever, so the input has to give up
    // at some point. The test leaves the exact number open.
    EXPECT_LT(rounds, 1000);
}

TEST_F(WidgetsTest, AnInputThatIsLeftShowsWhereItsTextBegins) {
    const Ref<Input> input = make(R"({"Input": {}})")->get<Input>();
    input->select();
    type(std::string(100, 'x'));
    press({"Escape"});
    // If the text still showed its end, a click at the left would put the cursor among later
    // letters and "a" would not come first.
    click(-150);
    type("a");
    EXPECT_EQ(input->value().front(), 'a');
}

TEST_F(WidgetsTest, HidingAnInputEndsTheTyping) {
    const Ref<Input> input = make(R"({"Input": {"manyLines": true}})")->get<Input>();
    int submits = 0;
    input->onSubmit.set([&] { ++submits; });
    input->select();
    type("a");
    press({"Return"});
    // With many lines Return is part of the text and does not submit; hiding the input does.
    EXPECT_EQ(input->value(), "a\n");
    EXPECT_EQ(submits, 0);
    show(input, false);
    EXPECT_EQ(submits, 1);
    type("b");
    EXPECT_EQ(input->value(), "a\n");
}

TEST_F(WidgetsTest, ALabelHasItsSizeAtOnce) {
    const Ref<Label> label = make(R"({"active": false, "Label": {"fontSize": 20, "text": "a"}})")->get<Label>();
    const float narrow = label->width();
    setText(label, "aaaa");
    EXPECT_FLOAT_EQ(label->width(), 4 * narrow);
    // A line is 25 high at font size 20. At the width of two letters "aaaa" needs two lines, hence
    // the 50 below.
    EXPECT_EQ(label->height(), 25);
    label->setOverflow(Overflow::GrowHeight);
    label->setSize(2 * narrow, 0);
    EXPECT_EQ(label->width(), 2 * narrow);
    EXPECT_EQ(label->height(), 50);
    label->setOverflow(Overflow::Shrink);
    label->setSize(3 * narrow, 25);
    EXPECT_LE(label->layout().size().x, 3 * narrow + 1);
    EXPECT_EQ(label->layout().lineCount(), 1u);
    // Shrinking changes the layout only; the size that was asked for is kept.
    EXPECT_EQ(label->fontSize(), 20);
}

TEST_F(WidgetsTest, OfSeveralPicturesAskedForTheLatestIsShown) {
    const Ref<Texture> texture = make(R"({"active": false, "Texture": {}})")->get<Texture>();
    std::vector<std::pair<std::string, AssetAnswer>> asked;
    // Keeps the answers instead of giving them, so the test decides when and in which order
    // pictures arrive.
    world.part<Pictures>().loader = [&](const std::string& name, AssetAnswer answer) {
        asked.emplace_back(name, std::move(answer));
    };
    std::string shown;
    // The inner function may run after load has returned, so it needs its own copy of name.
    const auto load = [&](const char* name) { loadInto(texture, name, [&, name] { shown += name; }); };
    load("a");
    load("b");
    load("b");
    // The third call finds "b" on its way and does not ask again. Its function takes the place of
    // the earlier one, so shown gets a single "b".
    ASSERT_EQ(asked.size(), 2u);
    asked[1].second(nullptr);
    // The answer for "a" comes after "b" was wanted and must change nothing.
    asked[0].second(nullptr);
    EXPECT_EQ(texture->name(), "b");
    EXPECT_EQ(shown, "b");
    load("b");
    EXPECT_EQ(shown, "bb");
    load("c");
    load("b");  // it is there already: what was on its way is no longer wanted
    asked[2].second(nullptr);
    EXPECT_EQ(texture->name(), "b");

    // A thumbnail that went through a pool meanwhile has to be asked for again.
    texture->object().renewLease();
    load("d");
    texture->object().renewLease();
    asked.back().second(nullptr);
    EXPECT_EQ(texture->name(), "b");
    load("d");
    asked.back().second(nullptr);
    EXPECT_EQ(texture->name(), "d");

    world.part<Pictures>().loader = nullptr;
    load("e");
    EXPECT_EQ(texture->name(), "d");
    // Without a loader the picture is not there at once but after the next frame.
    world.step(0.02f);
    EXPECT_EQ(texture->name(), "e");
}

TEST_F(WidgetsTest, ASpriteIsAsLargeAsItsPicture) {
    const std::string file = testing::TempDir() + "widgets_sheet.png";
    Canvas canvas(40, 20);
    canvas.begin({});
    canvas.savePng(file);
    auto sheet = std::make_shared<Asset>();
    readFile(file, sheet->bytes);
    // Only a part of the 40 by 20 picture has a name, which gives "left" a size of its own.
    sheet->sprites = {{"left", {0, 0, 10, 20}}};
    world.part<Pictures>().source = [&](std::string_view name) -> AssetPtr {
        return name == "sheet" ? sheet : nullptr;
    };
    const Ref<Sprite> sprite = make(R"({"Sprite": {"name": "left", "atlas": "sheet"}})")->get<Sprite>();
    sprite->resizeToNatural();
    EXPECT_EQ((Vec2{sprite->width(), sprite->height()}), (Vec2{10, 20}));
    sprite->setName("whole");
    // The sheet has no part called "whole", so the size is that of the entire picture.
    EXPECT_EQ(sprite->naturalSize(), (Vec2{40, 20}));
    sprite->setFill(1.5f);
    EXPECT_EQ(sprite->fill(), 1);
}

TEST_F(WidgetsTest, MissingWidgetsAreAccepted) {
    // Using an empty handle directly throws, but these helpers have to do nothing. The test passes
    // if none of them throws or crashes.
    setText(Ref<Label>(), "x");
    setText(Ref<Input>(), "x");
    setSprite(Ref<Sprite>(), "x");
    setValue(Ref<Slider>(), 1);
    setValue(Ref<Toggle>(), true);
    loadInto(nullptr, "x");
    onClick(nullptr, [] {});
    show(Ref<Label>());
    hide(Ref<Object>());
}

}  // namespace
