/*
 * Runs tweens in a World step by step and checks positions, scales, colours and end callbacks
 * after each stretch. The fixture holds one object, a counter for finished tweens, and a helper
 * that advances the world in frames of a tenth of a second. Starting a tween only sets it going:
 * its progress comes from the steps, so the number of steps before a check is part of what is
 * tested. The last two tests cover smoothing and curves, which need no world.
 */
#include "engine/motion/tween.h"

#include <gtest/gtest.h>

#include "engine/motion/smooth.h"
#include "engine/objects/world.h"

namespace {

using namespace engine;

// A target for fades and colour tweens. Alpha is part of the one stored colour, so both kinds
// change the same field.
class Lamp : public Component {
    FIELDS(Lamp, Component, m_colour)
public:
    Colour colour() const { return m_colour; }
    void setColour(Colour colour) { m_colour = colour; }
    float alpha() const { return m_colour.a; }
    void setAlpha(float alpha) { m_colour.a = alpha; }

private:
    Colour m_colour;
};

class TweenTest : public testing::Test {
protected:
    void steps(int count, float dt = 0.1f) {
        for (int i = 0; i < count; ++i) world.step(dt);
    }

    World world;
    Ref<Object> ball = world.make("ball");
    int ended = 0;
};

TEST_F(TweenTest, EveryEaseLeadsFromStartToEnd) {
    // Goes through the enum's own list, so an ease added there is checked without a change here.
    for (const EnumMember& member : enumList<Ease>().members) {
        const Ease ease = static_cast<Ease>(member.value);
        EXPECT_NEAR(eased(ease, 0), 0, 1e-6) << member.name;
        EXPECT_NEAR(eased(ease, 1), 1, 1e-6) << member.name;
        if (member.name.starts_with("InOut")) {
            EXPECT_NEAR(eased(ease, 0.5f), 0.5f, 1e-6) << member.name;
        }
    }
    // Half squared is 0.25, and one minus half cubed is 0.875.
    EXPECT_FLOAT_EQ(eased(Ease::InQuad, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(eased(Ease::OutCubic, 0.5f), 0.875f);
    // This ease shoots past its end before it comes back, so values above 1 are right. The bounce
    // below is at the low point after its first hit, at 0.75.
    EXPECT_GT(eased(Ease::OutBack, 0.7f), 1);
    EXPECT_FLOAT_EQ(eased(Ease::OutBounce, 1.5f / 2.75f), 0.75f);
}

TEST_F(TweenTest, LandsExactlyOnItsEndThenTouchesNothing) {
    // These fractions have no exact float form, yet the end is compared exactly: the last step has
    // to set the target itself, not a sum that comes close.
    const Vec3 target{0.1f, 0.7f, -3.3f};
    moveTo(ball, target, {.time = 0.3f, .ease = Ease::InOutBack, .from = Vec3{0.3f, 0, 0}, .onEnd = [&] { ++ended; }});
    // A given start applies at once, before the first step.
    EXPECT_EQ(ball->position(), (Vec3{0.3f, 0, 0}));
    steps(2);
    EXPECT_NE(ball->position(), target);
    EXPECT_EQ(ended, 0);
    steps(1);
    EXPECT_EQ(ball->position(), target);
    EXPECT_EQ(ended, 1);
    // Moved by hand after the end, the ball must stay there. A tween still alive would pull it
    // back.
    ball->setPosition({});
    steps(3);
    EXPECT_EQ(ball->position(), Vec3{});
    EXPECT_EQ(ended, 1);
}

// A timer that adds up the frames, as the game's own, and is asked after the tweens.
TEST_F(TweenTest, NeverOutlastsATimerOfTheSameLength) {
    for (const float length : {0.1f, 0.25f, 0.3f, 0.6f, 1.f, 1.7f, 2.5f}) {
        for (const float dt : {1 / 30.f, 1 / 60.f, 0.02f, 0.1f}) {
            float passed = 0;
            ended = 0;
            // Time left over from the delay must count for the movement. With 0.25 s and frames of
            // 0.1 s the timer is done after three frames. The delay of 0.125 ends within the
            // second, and if the remaining 0.075 were lost, the third would not finish the move.
            moveTo(ball, {1, 0, 0}, {.time = length / 2, .delay = length / 2, .onEnd = [&] { ++ended; }});
            while (passed < length) {
                world.step(dt);
                passed += world.time().delta;
            }
            EXPECT_EQ(ended, 1) << length << " s at " << dt;
        }
    }
}

TEST_F(TweenTest, RunsInScaledTime) {
    moveTo(ball, {1, 0, 0}, {.time = 0.4f, .ease = Ease::Linear});
    world.setTimeScale(0);
    steps(5);
    EXPECT_EQ(ball->position(), Vec3{});
    // At double speed a step of 0.1 s counts as 0.2 s, which is half of 0.4.
    world.setTimeScale(2);
    steps(1);
    EXPECT_FLOAT_EQ(ball->position().x, 0.5f);
    steps(1);
    EXPECT_EQ(ball->position().x, 1);
}

TEST_F(TweenTest, StartsFromWhatItFindsAfterItsDelay) {
    scaleTo(ball, 3, {.time = 0.2f, .delay = 0.1f, .ease = Ease::Linear});
    // The scale changes during the delay, and the tween starts from this new value. The first step
    // uses up the delay, the second goes half the way from 2 to 3, which gives 2.5.
    ball->setScale({2, 2, 2});
    steps(2);
    EXPECT_FLOAT_EQ(ball->scale().x, 2.5f);
    rotateTo(ball, {0, 0, 720}, {.time = 0, .onEnd = [&] { ++ended; }});
    // Even with no length, the end is not called from within rotateTo but in the next step.
    EXPECT_EQ(ended, 0);
    steps(1);
    EXPECT_EQ(ended, 1);
    // Angles are kept as given: two full turns stay 720 and do not become 0.
    EXPECT_EQ(ball->angles(), (Vec3{0, 0, 720}));
}

TEST_F(TweenTest, MovesInTheSpaceItIsTold) {
    const Ref<Object> hand = world.make("hand");
    hand->setTransform({{10, 0, 0}, {}, {2, 2, 2}});
    ball->setParent(hand, Keep::Local);
    moveTo(ball, {20, 4, 0}, {.time = 0.1f, .space = Space::World});
    steps(1);
    // The parent stands at 10 with a scale of 2, so the world place (20, 4) is (20 - 10) / 2 = 5
    // and 4 / 2 = 2 in local terms.
    EXPECT_EQ(ball->position(), (Vec3{5, 2, 0}));
}

TEST_F(TweenTest, SecondOneDoesNotStopTheFirst) {
    moveTo(ball, {1, 0, 0}, {.time = 0.4f, .onEnd = [&] { ++ended; }});
    moveTo(ball, {5, 0, 0}, {.time = 0.2f, .onEnd = [&] { ++ended; }});
    // While both run, the later one writes last and wins. Once it has ended, the longer first one
    // takes the ball to its own target, and both report their end.
    steps(2);
    EXPECT_EQ(ball->position().x, 5);
    steps(2);
    EXPECT_EQ(ball->position().x, 1);
    EXPECT_EQ(ended, 2);
}

TEST_F(TweenTest, StopsPausesAndResumesByObjectAndKind) {
    const auto end = [&] { ++ended; };
    const Ref<Object> other = world.make("other");
    moveTo(ball, {1, 0, 0}, {.time = 0.2f, .onEnd = end});
    scaleTo(ball, 2, {.time = 0.2f, .onEnd = end});
    moveTo(other, {1, 0, 0}, {.time = 0.2f, .onEnd = end});
    steps(1);
    // Kinds are matched without regard to case. The next call names a kind the ball does not have,
    // and must leave its scale tween running.
    stopTweens(ball, "MoveTo");
    stopTweens(ball, "rotateto");
    pauseTweens(other);
    const Vec3 stopped = ball->position(), paused = other->position();
    steps(3);
    EXPECT_EQ(ball->position(), stopped);
    EXPECT_EQ(ball->scale().x, 2);
    EXPECT_EQ(other->position(), paused);
    EXPECT_EQ(ended, 1);
    // Half of the time had passed before the pause, so a single step is enough to finish.
    resumeTweens(other);
    steps(1);
    EXPECT_EQ(other->position().x, 1);
    scaleTo(ball, 5);
    // Without a kind, all tweens of the ball stop. The one just started has not had a step, so the
    // scale stays 2.
    stopTweens(ball);
    steps(9);
    EXPECT_EQ(ball->scale().x, 2);
    EXPECT_EQ(ended, 2);
}

TEST_F(TweenTest, EndsSilentlyWithItsTarget) {
    const auto end = [&] { ++ended; };
    const Ref<Lamp> lamp = ball->add<Lamp>();
    fadeTo(lamp, 0, {.time = 0.2f, .onEnd = end});
    // The object goes away in the middle of a step, from a callback of one of its own tweens. None
    // of the tweens may then report an end, nor may the one started below on an empty reference.
    valueTo(ball, 0, 1, {.time = 0.2f, .onUpdate = [&](float) { ball->destroyNow(); }, .onEnd = end});
    moveTo(Ref<Object>(), {}, {.onEnd = end});
    steps(5);
    EXPECT_FALSE(ball);
    EXPECT_EQ(ended, 0);
}

TEST_F(TweenTest, CallbacksMayStartAndStopTweens) {
    std::vector<float> seen;
    const auto more = [&] {
        // So many tweens are started from within an end callback that the running list must cope
        // with growing while it is worked through.
        for (int i = 0; i < 100; ++i) scaleTo(ball, 2, {.time = 0.1f, .onEnd = [&] { ++ended; }});
    };
    moveTo(ball, {1, 0, 0}, {.time = 0.1f, .onEnd = more});
    valueTo(ball, 0, 10, {.time = 0.2f, .ease = Ease::Linear, .onUpdate = [&](float v) { seen.push_back(v); }});
    steps(1);
    // The new tweens do not run in the step that started them. They get their first step with the
    // next one, and all end there.
    EXPECT_EQ(ended, 0);
    steps(1);
    EXPECT_EQ(ended, 100);
    EXPECT_EQ(seen, (std::vector<float>{5, 10}));
    // The first tween ends earlier in the same step than the second would move the ball. Its
    // callback stops the second, so the ball stays at the origin and does not reach 7.
    moveTo(ball, {}, {.time = 0.1f, .onEnd = [&] { stopTweens(ball); }});
    moveTo(ball, {7, 7, 7}, {.time = 0.1f});
    steps(2);
    EXPECT_EQ(ball->position(), Vec3{});
}

TEST_F(TweenTest, ColoursBlinkUntilStopped) {
    const Ref<Lamp> lamp = ball->add<Lamp>();
    // Back and forth takes 0.4 s, or four steps: red falls from 1 to 0 in two and rises again in
    // two. It repeats until it is stopped.
    colourTo(lamp, {0, 1, 1, 0}, {.time = 0.2f, .ease = Ease::Linear, .repeat = Repeat::PingPong});
    std::vector<float> reds;
    for (int i = 0; i < 6; ++i) {
        steps(1);
        // Rounded to hundredths so that the list can be compared exactly.
        reds.push_back(std::round(lamp->colour().r * 100) / 100);
    }
    EXPECT_EQ(reds, (std::vector<float>{0.5f, 0, 0.5f, 1, 0.5f, 0}));
    stopTweens(ball, "colorto");
    lamp->setColour({});
    steps(3);
    EXPECT_EQ(lamp->colour(), Colour{});
}

TEST_F(TweenTest, ShakeEndsWhereItBegan) {
    const Vec3 home{0.1f, 0.2f, 0.3f};
    ball->setPosition(home);
    shake(ball, {0.5f, 0, 0.5f}, {.time = 1});
    float furthest = 0;
    // Nine of the ten steps, as the tenth puts the ball back home.
    for (int i = 0; i < 9; ++i) {
        steps(1);
        const Vec3 thrown = ball->position() - home;
        furthest = std::max(furthest, thrown.length());
        EXPECT_EQ(ball->position().y, home.y);
    }
    EXPECT_GT(furthest, 0);
    // With at most 0.5 on each of two axes, the longest throw is about 0.71. The y axis has no
    // strength and must not move at all.
    EXPECT_LT(furthest, 0.8f);
    steps(1);
    EXPECT_EQ(ball->position(), home);

    // It gives way to whoever moves the object meanwhile, and goes back when it is stopped.
    shake(ball, {0.5f, 0, 0.5f}, {.time = 1});
    steps(2);
    // Someone else moves the ball by 10 during the shake. Stopping may take back only the shake's
    // own offset, so x ends at 0.1 + 10, not at its old value.
    ball->setPosition(ball->position() + Vec3{10, 0, 0});
    steps(1);
    stopTweens(ball, "shake");
    EXPECT_NEAR(ball->position().x, 10.1f, 1e-5);
    EXPECT_NEAR(ball->position().z, 0.3f, 1e-5);
}

TEST_F(TweenTest, PathsPassThroughTheirPoints) {
    const std::vector<Vec3> points{{2, 4, 0}, {4, 0, 0}};
    // The ball's own place is the start of the path, so the first point is reached after half of
    // the time.
    moveAlong(ball, points, {.time = 1, .ease = Ease::Linear});
    steps(5);
    EXPECT_NEAR(ball->position().x, 2, 1e-5);
    EXPECT_NEAR(ball->position().y, 4, 1e-5);
    steps(5);
    EXPECT_EQ(ball->position(), points[1]);
    EXPECT_EQ(alongPath({}, 0.5f), Vec3{});
    EXPECT_EQ(alongPath(std::vector<Vec3>{{1, 2, 3}}, 0.5f), (Vec3{1, 2, 3}));
    EXPECT_EQ(alongPath(points, 1.2f), points[1]);
    // Called directly, the path has only the given points: halfway between (2, 4) and (4, 0) is
    // (3, 2). Without points the result is the origin, and beyond 1 it stays at the last point.
    EXPECT_EQ(alongPath(points, 0.5f), (Vec3{3, 2, 0}));
}

TEST(Smooth, DampingDoesNotDependOnTheFrameLength) {
    const auto follow = [](int steps) {
        Vec3 at, velocity;
        // The same 0.3 s is cut into 3 or 30 frames, and both must end at nearly the same place.
        for (int i = 0; i < steps; ++i) at = smoothDamp(at, {10, 0, 0}, velocity, 0.15f, 0.3f / steps);
        return at.x;
    };
    EXPECT_NEAR(follow(3), follow(30), 1e-3);
    EXPECT_GT(follow(3), 9);
    EXPECT_LT(follow(3), 10);
    Vec3 velocity{1, 2, 3};
    // A frame without length must change neither the place nor the velocity.
    EXPECT_EQ(smoothDamp({1, 1, 1}, {5, 5, 5}, velocity, 0.15f, 0), (Vec3{1, 1, 1}));
    EXPECT_EQ(velocity, (Vec3{1, 2, 3}));
}

TEST(Smooth, CurvesFollowTheirKeys) {
    // A curve without keys gives back what it is asked.
    EXPECT_EQ(Curve().at(0.3f), 0.3f);
    // Each key holds time, value, slope before and slope after. With flat slopes, halfway from 1
    // to 3 is 2. Before the first key and behind the last, their values hold.
    const Curve curve{{{0, 1, 0, 0}, {2, 3, 0, 0}, {3, 0, -3, 0}}};
    EXPECT_EQ(curve.at(-1), 1);
    EXPECT_FLOAT_EQ(curve.at(1), 2);
    EXPECT_EQ(curve.at(2), 3);
    EXPECT_EQ(curve.at(9), 0);
    // The slope of 1 leaving the first key and entering the second matches the line between them,
    // so the curve is straight.
    const Curve straight{{{0, 0, 0, 1}, {1, 1, 1, 0}}};
    EXPECT_FLOAT_EQ(straight.at(0.3f), 0.3f);
}

}  // namespace
