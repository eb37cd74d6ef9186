/*
 * Steps a small world by fixed times and checks which state an Animator is in, how it poses the
 * parts below it and which handlers its clips call. The animation data comes from the strings
 * below through a replaced source, so no files are needed. Handlers are heard by a component on
 * the same object, which collects them in one string whose order the tests compare. The later
 * tests cover the content check, the length of effects, particles and reuse from a pool.
 */
#include "engine/motion/animator.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/motion/effect.h"
#include "engine/motion/particles.h"
#include "engine/motion/sprite_renderer.h"

namespace {

using namespace engine;

// The tests' numbers follow from these states. "idel" comes first and is therefore where the
// animator starts. In "shoot", "Zoom" has no time and is called at the start, while "Number" at 9
// lies beyond the length of 0.3 and is called at the end. "Nobody" has no handler and must pass
// without harm. The follow-on of "wait" takes its name from a number that a test sets.
constexpr const char* kBody = R"({"states": [
    {"name": "idel", "length": 0.4, "loop": true,
     "events": [{"time": 0.1, "call": "Step"}],
     "poses": [{"part": "arm", "keys": [{"time": 0}, {"time": 0.2, "position": {"y": 2}, "opacity": 0.5}]}]},
    {"name": "shoot", "length": 0.3, "next": "End",
     "events": [{"time": 0.3, "call": "Throw", "with": "fast"}, {"call": "Zoom", "with": 14.5},
                {"time": 9, "call": "Number", "with": 7}, {"time": 0.2, "call": "Nobody"}]},
    {"name": "End", "length": 0.1},
    {"name": "wait", "length": 0.1, "loop": true, "next": "open{Type}"},
    {"name": "open2", "length": 0.1}
]})";

// Stands in when an animator has no data of its own. The trigger "reward" differs from its state's
// name, so it can be found only through the "trigger" field.
constexpr const char* kDefault = R"({"states": [{"name": "rest"}, {"name": "ArbeitReward", "trigger": "reward"}]})";

// Writes down what the clips call.
class Hearer : public Component {
    FIELDS(Hearer, Component)
    HANDLERS(Step, Throw, Zoom, Number)
public:
    // Writes the arm's height at the moment of the call, which shows whether the pose was applied
    // before the event was told.
    void Step() { heard += " step" + std::to_string(static_cast<int>(object().find("arm")->position().y)); }
    void Throw(std::string how) {
        // The word is written down before the callback runs, because a test's callback may switch
        // the state or destroy this object.
        heard += " " + how;
        if (onThrow) onThrow();
    }
    // std::to_string(14.5f) gives "14.500000"; the first four characters leave "14.5".
    void Zoom(float value) { heard += " " + std::to_string(value).substr(0, 4); }
    void Number(int value) { heard += " " + std::to_string(value); }
    std::string heard;
    std::function<void()> onThrow;
};

// One object "body" with a part "arm", a Hearer and an Animator playing kBody. The world is
// declared first because the initializer of body uses it.
class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() {
        // Set before the animator is added and given its animation. "none" yields no asset at all,
        // whereas an unknown name yields an asset whose text is not valid JSON, so both kinds of
        // failure can be tested.
        world.part<Animations>().source = [](std::string_view name) -> AssetPtr {
            auto asset = std::make_shared<Asset>();
            asset->file = name;
            asset->bytes = equalIgnoringCase(name, "body") ? kBody : name == "default" ? kDefault : "{]";
            return name == "none" ? nullptr : asset;
        };
        world.make("arm", body)->add<SpriteRenderer>();
        // The height of 1 is set before the animator exists, and it is the rest position to which
        // the arm must return when a state does not move it.
        body->find("arm")->setPosition({0, 1, 0});
        hearer = body->add<Hearer>();
        animator = body->add<Animator>();
        animator->setAnimation("body");
    }
    void steps(int count, float dt = 0.1f) {
        for (int i = 0; i < count; ++i) world.step(dt);
    }

    World world;
    Ref<Object> body = world.make("body");
    Ref<Hearer> hearer;
    Ref<Animator> animator;
};

TEST_F(AnimatorTest, PosesThenTellsItsEvents) {
    EXPECT_EQ(animator->state(), "idel");
    steps(1);
    const Ref<Object> arm = body->find("arm");
    // At 0.1 the clip is halfway to its key at 0.2: the rest height 1 plus half of 2 gives 2, and
    // the opacity is halfway from 1 to 0.5.
    EXPECT_FLOAT_EQ(arm->position().y, 2);
    EXPECT_FLOAT_EQ(arm->get<SpriteRenderer>()->alpha(), 0.75f);
    EXPECT_EQ(hearer->heard, " step2");
    // Five steps make 0.5 seconds, which is 0.1 into the second round of the 0.4 long loop, so the
    // event is due again.
    steps(4);
    EXPECT_EQ(hearer->heard, " step2 step2");
    arm->setAngles({0, 0, 9});
    animator->play("shoot");
    EXPECT_EQ(arm->position().y, 1) << "parts go back to rest";
    EXPECT_EQ(arm->get<SpriteRenderer>()->alpha(), 1);
    EXPECT_EQ(arm->angles().z, 9) << "what no key changes is left alone";
}

TEST_F(AnimatorTest, StatesFollowEachOther) {
    EXPECT_TRUE(animator->play("shoot"));
    EXPECT_EQ(animator->state(), "shoot");
    EXPECT_FLOAT_EQ(animator->length(), 0.3f);
    steps(1);
    EXPECT_EQ(hearer->heard, " 14.5");
    animator->play("shoot");
    // One long step passes the whole state: the events come in order of time, with the one at 9
    // told at the end of the state, and "End" follows.
    steps(1, 0.35f);
    EXPECT_EQ(hearer->heard, " 14.5 14.5 fast 7");
    EXPECT_EQ(animator->state(), "End");
    steps(5);
    EXPECT_EQ(animator->state(), "End");

    EXPECT_TRUE(animator->hasState("wait"));
    EXPECT_FALSE(animator->play("dance"));
    EXPECT_EQ(animator->state(), "End");
    // Without a number "Type" no state fits "open{Type}", so "wait" goes on looping. With 2 the
    // name becomes "open2", which is entered at the end of a round.
    animator->play("wait");
    steps(5);
    EXPECT_EQ(animator->state(), "wait");
    animator->setNumber("Type", 2);
    steps(1);
    EXPECT_EQ(animator->state(), "open2");
}

TEST_F(AnimatorTest, TriggersWaitForTheFrameAndCanBeTakenBack) {
    animator->trigger("shoot");
    EXPECT_EQ(animator->state(), "idel");
    steps(1);
    EXPECT_EQ(animator->state(), "shoot");
    animator->trigger("wait");
    // Takes back the trigger before a step can act on it; "shoot" lasts 0.3, so it is still
    // running after the next step.
    animator->resetTriggers();
    steps(1);
    EXPECT_EQ(animator->state(), "shoot");
}

TEST_F(AnimatorTest, FreezesHurriesAndBeginsAnewWithItsObject) {
    animator->play("shoot");
    animator->speed = 0;
    steps(9);
    EXPECT_EQ(animator->state(), "shoot");
    // A step of 0.1 at speed 5 counts as 0.5, more than the 0.3 of "shoot".
    animator->speed = 5;
    steps(1);
    EXPECT_EQ(animator->state(), "End");
    // Disabling the component keeps its state, while deactivating the object makes the animator
    // begin again with its first state.
    animator->setEnabled(false);
    animator->setEnabled(true);
    EXPECT_EQ(animator->state(), "End");
    body->setActive(false);
    body->setActive(true);
    EXPECT_EQ(animator->state(), "idel");
}

TEST_F(AnimatorTest, EventsMayChangeEverything) {
    hearer->onThrow = [&] { animator->play("wait"); };
    animator->play("shoot");
    // The handler switches to "wait" in the middle of the events. The remaining "7" is still told,
    // and the follow-on "End" must not replace the state that the handler chose.
    steps(1, 0.3f);
    EXPECT_EQ(animator->state(), "wait");
    EXPECT_EQ(hearer->heard, " 14.5 fast 7");
    // Here the object vanishes while its own animator is telling events; afterwards the Ref must
    // test as false.
    hearer->onThrow = [&] { body->destroyNow(); };
    animator->play("shoot");
    steps(2, 0.3f);
    EXPECT_FALSE(animator);
}

TEST_F(AnimatorTest, WithoutNameOrDataItPlaysWhatFits) {
    const Ref<Object> original = world.make("BODY");
    world.make("figure", original)->add<Animator>();
    EXPECT_EQ(original->getBelow<Animator>()->state(), "rest");
    // The copy plays the data for the copied object's name: "BODY" matches "body" because the
    // source ignores case.
    EXPECT_EQ(world.copy(*original, nullptr)->getBelow<Animator>()->state(), "idel");
    animator->setAnimation("none");
    EXPECT_EQ(animator->state(), "rest");
    animator->trigger("reward");
    steps(1);
    EXPECT_EQ(animator->state(), "ArbeitReward");
}

TEST_F(AnimatorTest, DataThatCannotBeReadIsLoggedOnce) {
    std::vector<std::string> logged;
    const LogSink former = setLogSink([&](LogLevel, std::string_view text) { logged.emplace_back(text); });
    for (const char* name : {"broken", "body", "broken"}) animator->setAnimation(name);
    EXPECT_EQ(animator->state(), "rest");
    EXPECT_FALSE(animator->hasState("idel"));
    // The sink refers to the local vector, so it is taken out before an ASSERT can leave the test.
    setLogSink(former);
    ASSERT_EQ(logged.size(), 1u);
    EXPECT_TRUE(logged[0].starts_with("broken:"));
}

TEST_F(AnimatorTest, TheContentCheckFindsWhatWouldNeverPlay) {
    CheckedFile file;
    file.content.area = "animations";
    // Each flaw stands for one reason below. The follow-on "open{Type}" is not reported, since its
    // name depends on a number known only while playing.
    file.json = *fromJson<JsonValue>(R"({"states": [{"name": "a", "next": "b"}, {"name": "c", "lenght": 2},
        {"name": "c", "next": "a"}, {"next": "open{Type}"}]})");
    ContentFaults faults;
    checkAnimations({file}, faults);
    std::string reasons;
    for (const ContentFault& fault : faults) reasons += fault.reason + "; ";
    EXPECT_EQ(reasons,
              "states have no \"lenght\"; \"c\" is there twice; a state has no name; "
              "the follow-on state \"b\" is missing; ");
}

TEST_F(AnimatorTest, EffectsHaveALength) {
    EXPECT_FLOAT_EQ(effectLength(*body).value(), 0.4f) << "a looping state has a length";
    animator->setEnabled(false);
    // Zero means that nothing plays, whereas nullopt further down means that the effect has no
    // end.
    EXPECT_EQ(effectLength(*body), 0);
    const Ref<Particles> sparks = body->add<Particles>();
    sparks->duration = 1.2f;
    sparks->startDelay = 0.3f;
    EXPECT_FLOAT_EQ(effectLength(*body).value(), 1.5f);
    sparks->loops = true;
    EXPECT_EQ(effectLength(*body), std::nullopt);
    sparks->object().setActive(false);
    EXPECT_EQ(effectLength(*body), 0);
}

TEST_F(AnimatorTest, ParticlesPlayTheirTime) {
    const Ref<Object> effect = world.make("effect");
    const Ref<Particles> parent = effect->add<Particles>(), child = world.make("child", effect)->add<Particles>();
    EXPECT_TRUE(parent->isPlaying());
    // With the default duration the particles still play after 0.9 seconds and have ended after
    // 1.1.
    steps(9);
    EXPECT_TRUE(parent->isPlaying());
    steps(2);
    EXPECT_FALSE(parent->isPlaying());
    child->loops = true;
    // play() starts the child as well; as the child now loops, it outlasts the parent.
    parent->play();
    steps(99);
    EXPECT_FALSE(parent->isPlaying());
    EXPECT_TRUE(child->isPlaying());
    parent->stop();
    EXPECT_TRUE(child->isPlaying()) << "its sparks still burn";
    parent->clear();
    EXPECT_FALSE(child->isPlaying());
    parent->play(Particles::Alone);
    EXPECT_TRUE(parent->isPlaying());
    EXPECT_FALSE(child->isPlaying());
    effect->setActive(false);
    EXPECT_FALSE(parent->isPlaying());
    effect->setActive(true);
    EXPECT_TRUE(child->isPlaying());
}

TEST_F(AnimatorTest, PlaysEachTimeItIsTakenFromAPool) {
    Object& pooled = *body;
    for (int round = 0; round < 3; ++round) {
        pooled.setActive(false);
        pooled.renewLease();
        steps(1);
        pooled.renewLease();
        // Activation begins "idel" anew, so the two steps pass its event at 0.1. The text is
        // cleared in each round so that an earlier round cannot make the check pass.
        pooled.setActive(true);
        pooled.get<Hearer>()->heard.clear();
        steps(2);
        EXPECT_NE(pooled.get<Hearer>()->heard, "") << round;
    }
}

}  // namespace
