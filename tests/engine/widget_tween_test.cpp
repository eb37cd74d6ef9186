/*
 * Plays tweens on objects of a small world and checks what they have written after a known number
 * of frames. A test starts a tween through playTween, add or build, moves time on with steps, and
 * reads the value back from the object or its widget.
 */
#include "engine/motion/widget_tween.h"

#include <gtest/gtest.h>

#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace {

using namespace engine;

class Plate : public Widget {
    FIELDS(Plate, Widget)
};

class WidgetTweenTest : public testing::Test {
protected:
    void steps(int count, float dt = 0.1f) {
        for (int i = 0; i < count; ++i) world.step(dt);
    }

    World world;
    Ref<Object> popup = world.make("popup");
    int ended = 0;
};

// As a popup unfolds over a match that stands still.
TEST_F(WidgetTweenTest, RunsInRealTimeAndSwitchesItselfOff) {
    world.setTimeScale(0);
    const Ref<TweenScale> tween = playTween<TweenScale>(popup, {1, 0, 1}, {1, 0.7f, 1}, 0.2f);
    tween->finished.set([&] { ++ended; });
    // The start value is there before the first frame, so the popup does not flash up at its
    // former size.
    EXPECT_EQ(popup->scale().y, 0);
    steps(1);
    // One step is 0.1 of 0.2 seconds, and half of the way to 0.7 is 0.35.
    EXPECT_FLOAT_EQ(popup->scale().y, 0.35f);
    steps(1);
    EXPECT_EQ(popup->scale(), (Vec3{1, 0.7f, 1}));
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(tween->isEnabled());
    // A finished tween is off and must not write again, or it would undo this scale.
    popup->setScale({2, 2, 2});
    steps(3);
    EXPECT_EQ(popup->scale().y, 2);

    // Switching it on plays from the start again. Each run that ends, backward ones too, calls
    // finished once.
    tween->setEnabled(true);
    EXPECT_EQ(popup->scale().y, 0);
    steps(2);
    EXPECT_EQ(ended, 2);
    tween->backward();
    EXPECT_EQ(popup->scale().y, 0.7f);
    steps(1);
    EXPECT_FLOAT_EQ(popup->scale().y, 0.35f);
    steps(1);
    EXPECT_EQ(popup->scale().y, 0);
    EXPECT_EQ(ended, 3);
}

TEST_F(WidgetTweenTest, PlacedOnesPlayWheneverTheirObjectIsShown) {
    world.build("window", popup, [&](Object& window) {
        // The values are set inside build, before the component gets its first hook.
        auto* tween = static_cast<TweenPosition*>(window.addComponent(componentType<TweenPosition>()));
        tween->to = {10, 0, 0};
        tween->duration = 0.2f;
        tween->delay = 0.1f;
        tween->repeat = Repeat::PingPong;
    });
    const Ref<Object> window = popup->find("window");
    std::vector<float> places;
    for (int i = 0; i < 6; ++i) {
        steps(1);
        places.push_back(std::round(window->position().x));
    }
    // The first step only uses up the delay. Each further one moves by 0.1 / 0.2 * 10 = 5, up to
    // 10, back to 0 and up again.
    EXPECT_EQ(places, (std::vector<float>{0, 5, 10, 5, 0, 5}));
    popup->setActive(false);
    steps(1);
    popup->setActive(true);
    EXPECT_EQ(window->position().x, 0);
}

TEST_F(WidgetTweenTest, OneWithoutValuesLeavesItsObjectAlone) {
    popup->setPosition({3, 4, 5});
    const Ref<TweenPosition> tween = popup->add<TweenPosition>();
    steps(2);
    restartTweens(popup);
    steps(2);
    EXPECT_EQ(popup->position(), (Vec3{3, 4, 5}));
    // Once it has a value to go to, the same tween moves the popup.
    tween->to = {1, 0, 0};
    tween->restart();
    steps(10);
    EXPECT_EQ(popup->position(), (Vec3{1, 0, 0}));
}

TEST_F(WidgetTweenTest, EachKindChangesWhatItSays) {
    const Ref<Plate> plate = popup->add<Plate>();
    const Ref<Panel> panel = world.make("panel", popup)->add<Panel>();
    const Ref<SpriteRenderer> sprite = world.make("sprite", popup)->add<SpriteRenderer>();
    const Ref<Camera> camera = world.make("camera")->add<Camera>();
    playTween<TweenHeight>(plate, 100, 50, 0.1f);
    playTween<TweenColor>(plate, {}, {1, 0, 0, 1}, 0.1f);
    playTween<TweenAlpha>(panel, 0, 0.5f, 0.1f);
    playTween<TweenAlpha>(sprite, 0, 0.25f, 0.1f);
    playTween<TweenFOV>(camera, 22, 14, 0);
    steps(1);
    EXPECT_EQ(plate->height(), 50);
    EXPECT_EQ(plate->colour(), (Colour{1, 0, 0, 1}));
    EXPECT_EQ(panel->alpha(), 0.5f);
    EXPECT_EQ(sprite->alpha(), 0.25f);
    EXPECT_EQ(camera->fieldOfView, 14);

    panel->object().get<TweenAlpha>()->delay = 0.4f;
    // The result is the longest delay and duration together, here 0.4 + 0.1 on the panel. While
    // the delay runs, the start value shows already.
    EXPECT_FLOAT_EQ(restartTweens(popup), 0.5f);
    EXPECT_EQ(panel->alpha(), 0);
}

TEST_F(WidgetTweenTest, FinishMayDestroyOrRestart) {
    const Ref<TweenScale> tween = playTween<TweenScale>(popup, {}, {1, 1, 1}, 0.1f);
    tween->finished.set([&] {
        if (++ended < 3)
            tween->restart();
        else
            popup->destroyNow();
    });
    // Nine frames leave time for more than three runs; the third call ends them by destroying the
    // popup and its tween.
    steps(9);
    EXPECT_EQ(ended, 3);
    EXPECT_FALSE(popup);
}

}  // namespace
