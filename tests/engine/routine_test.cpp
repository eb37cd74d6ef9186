/*
 * Checks when routines run, wait and end. Runner offers small coroutines that append to a log and,
 * through Counted, keep count of the frames still alive. The tests start them with run, advance
 * the world by hand, and compare the log to see the exact order of steps. They also end routines
 * from outside, from within and by exceptions.
 */
#include <gtest/gtest.h>
#include <sanitizer/asan_interface.h>

#include "engine/objects/world.h"

namespace {

using namespace engine;

class Runner : public Component {
    FIELDS(Runner, Component)
public:
    std::string log;
    RoutineHandle own;
    int live = 0;
    const int* local = nullptr;

    // Lives in a coroutine's frame, so its destructor tells when that frame is destroyed, also if
    // the routine is ended halfway.
    struct Counted {
        explicit Counted(int& count) : count(count) { ++count; }
        ~Counted() { --count; }
        int& count;
    };

    // The name is taken by value because the coroutine outlives the call: a reference to a
    // temporary would dangle after the first wait.
    Routine CoSteps(std::string name, int steps) {
        Counted counted(live);
        for (int i = 0; i < steps; ++i) {
            log += name + std::to_string(i) + " ";
            co_await nextFrame();
        }
        log += name + "end ";
    }
    Routine CoWait(Wait wait) {
        co_await wait;
        log += "done";
    }
    Routine CoOuter() {
        log += "[";
        co_await CoSteps("in", 1);
        log += "]";
    }
    Routine CoThrow() {
        co_await nextFrame();
        throw std::runtime_error("bad step");
    }
    Routine CoCatch() {
        try {
            co_await CoThrow();
        } catch (const std::runtime_error&) {
            log += "caught";
        }
    }
    Routine CoEndSelf() {
        Counted counted(live);
        co_await nextFrame();
        // Stopping from within does not cut the current step short. The code runs on to the next
        // co_await and ends there, so "last" is logged and "never" is not.
        own.stop();
        log += "last ";
        co_await nextFrame();
        log += "never";
    }
    Routine CoHideSelf() {
        Counted counted(live);
        co_await nextFrame();
        object().setActive(false);
        log += "last ";
        // The owner is already hidden, yet the inner routine still starts and runs to its first
        // wait, which logs "never0". Nothing resumes it.
        co_await CoSteps("never", 1);
    }
    Routine CoShowLocal() {
        const int number = 0;
        local = &number;
        co_await nextFrame();
    }
    Routine CoDestroySelf() {
        Counted counted(live);
        co_await nextFrame();
        object().destroyNow();
        log += "last";
        co_await nextFrame();
        log += "never";
    }
};

class RoutineTest : public testing::Test {
protected:
    World world;
    Ref<Runner> runner = world.make("runner")->add<Runner>();
    // The test is tried before each step, so 0 means that it held at once. The limit of 1000 turns
    // an endless wait into a wrong count instead of a hang.
    int stepsUntil(float dt, const std::function<bool()>& test) {
        int steps = 0;
        for (; steps < 1000 && !test(); ++steps) world.step(dt);
        return steps;
    }
};

TEST_F(RoutineTest, RunsToItsFirstWaitAtOnce) {
    runner->run(runner->CoSteps("a", 2));
    EXPECT_EQ(runner->log, "a0 ");
    runner->run(runner->CoSteps("b", 1));
    world.step(0.01f);
    EXPECT_EQ(runner->log, "a0 b0 a1 bend ");
    world.step(0.01f);
    EXPECT_EQ(runner->live, 0);
    runner->log.clear();
    runner->run(runner->CoOuter());
    world.step(0.01f);
    // The inner routine's end resumes the outer one within the same step, so "]" needs no frame of
    // its own.
    EXPECT_EQ(runner->log, "[in0 inend ]");
}

TEST_F(RoutineTest, WaitsAsLongAsTold) {
    bool open = false;
    // Steps are 0.02 long. At scale 2 a second takes 1 / 0.04 = 25 of them, and in real time 50
    // even at scale 0. In the last case the condition is tried at once, where exchange gives
    // false, and again in the next frame, where it gives true.
    const struct {
        const char* what;
        std::function<Wait()> wait;
        float scale;
        int frames;
    } cases[] = {
        {"zero seconds is the next frame", [] { return seconds(0); }, 1, 1},
        {"scaled", [] { return seconds(1); }, 2, 25},
        {"real time ignores the scale", [] { return realSeconds(1); }, 0, 50},
        {"fixed step", [] { return fixedStep(); }, 0.5f, 2},
        {"a true condition does not wait", [] { return until([] { return true; }); }, 1, 0},
        {"a condition is tried each frame", [&] { return until([&] { return std::exchange(open, true); }); }, 1, 1},
    };
    for (const auto& [what, wait, scale, frames] : cases) {
        runner->log.clear();
        world.setTimeScale(scale);
        runner->run(runner->CoWait(wait()));
        EXPECT_EQ(stepsUntil(0.02f, [&] { return runner->log == "done"; }), frames) << what;
    }
}

TEST_F(RoutineTest, EndsWithItsOwnerAndFromInside) {
    runner->run(runner->CoSteps("a", 9));
    runner->object().setActive(false);
    EXPECT_EQ(runner->live, 0);
    // On a hidden object a routine does not even take its first step, so "b0" is missing from the
    // log.
    runner->run(runner->CoSteps("b", 9));
    EXPECT_EQ(runner->log, "a0 ");
    runner->object().setActive(true);

    runner->log.clear();
    runner->own = runner->run(runner->CoEndSelf());
    EXPECT_TRUE(runner->own.running());
    world.step(0.01f);
    EXPECT_EQ(runner->log, "last ");
    EXPECT_EQ(runner->live, 0);
    EXPECT_FALSE(runner->own.running());

    runner->log.clear();
    runner->run(runner->CoHideSelf());
    world.step(0.01f);
    EXPECT_EQ(runner->log, "last never0 ");
    EXPECT_EQ(runner->live, 0);

    runner->object().setActive(true);
    runner->run(runner->CoDestroySelf());
    world.step(0.01f);
    // The Ref turns empty once its object is destroyed.
    EXPECT_FALSE(runner);
}

TEST_F(RoutineTest, ASlotHoldsOneRun) {
    RoutineSlot slot;
    slot = runner->run(runner->CoSteps("a", 5));
    // The new run logs "b0" before the assignment ends the old one, which is why just one frame is
    // left alive.
    slot = runner->run(runner->CoSteps("b", 5));
    world.step(0.01f);
    EXPECT_EQ(runner->log, "a0 b0 b1 ");
    EXPECT_EQ(runner->live, 1);
}

TEST_F(RoutineTest, AFaultEndsOneRoutineAndReachesWhoAwaitsIt) {
    std::string logged;
    const LogSink former = setLogSink([&](LogLevel, std::string_view text) { logged += text; });
    runner->run(runner->CoThrow());
    runner->run(runner->CoCatch());
    runner->run(runner->CoSteps("a", 1));
    world.step(0.01f);
    setLogSink(former);
    // Logged once, although CoThrow ran twice: the second time the exception went to CoCatch,
    // which awaited it.
    EXPECT_EQ(logged, "runner (Runner): bad step");
    EXPECT_EQ(runner->log, "a0 caughtaend ");
}

TEST_F(RoutineTest, ATestThatEndsItsOwnRoutineRunsToItsEnd) {
    bool isDue = false;
    runner->run(runner->CoWait(until([this, &isDue] {
        // Hides the owner while its routine is asking this very condition. The condition still
        // returns true, but the wait must not go on to log "done".
        if (isDue) runner->object().setActive(false);
        return isDue;
    })));
    isDue = true;
    world.step(0.01f);
    EXPECT_EQ(runner->log, "");
}

#if __has_feature(address_sanitizer)
TEST_F(RoutineTest, TheSanitizerWatchesWhatAnEndedRoutineHeld) {
    const RoutineHandle routine = runner->run(runner->CoShowLocal());
    EXPECT_FALSE(__asan_address_is_poisoned(runner->local));
    world.step(0.01f);
    EXPECT_FALSE(routine.running());
    // Just the address is examined. Reading through the pointer after the routine has ended would
    // itself be the error that the sanitizer reports.
    EXPECT_TRUE(__asan_address_is_poisoned(runner->local));
}
#endif

}  // namespace
