/*
 * Checks the timers, the event loop that drives them, and the delays and groups built on both.
 * Each test owns a world and steps it by hand in frames of 0.1 s, so results depend on frame
 * counts and not on the clock. Listeners append their names to one string, which takeTold()
 * returns and empties; comparing it checks which calls came, how often and in what order.
 */
#include <gtest/gtest.h>

#include "engine/motion/tween.h"
#include "game/match/timing/delays.h"

namespace {

using namespace engine;
using namespace zorvane;

struct Screen : Component {
    FIELDS(Screen, Component)
};

// Starts a timer while its scene is being torn down. That timer must neither run nor bring a new
// loop into being.
struct WaitsAsItEnds : Component {
    void destroyed() override {
        ZVInGameTimer::Delay(0, [] { ADD_FAILURE(); });
    }
    FIELDS(WaitsAsItEnds, Component)
};

class TimersTest : public testing::Test {
protected:
    TimersTest() { ZVInGameEventManager::ins(); }

    void frames(int count, float dt = 0.1f) {
        while (count-- > 0) world.step(dt);
    }
    // A listener that writes its name down.
    auto says(std::string name) {
        return [this, name] { told += name + " "; };
    }
    std::string takeTold() { return std::exchange(told, {}); }

    World world;
    std::string told;
};

// Frames of 0.1 s until a timer of 3.3 s ends. Counted pauses: two on top of each other in frame 2, taken back in
// frames 5 and 8, so that 6 frames do not count.
TEST_F(TimersTest, FollowTheMatchSpeedAndNestedPauses) {
    struct Case {
        float speed;
        bool realTime;
        bool pauses;
        int frames;
    };
    // A frame counts 0.1 s times the speed: 3.3 / 0.165 gives 20 frames and 3.3 / 0.66 gives 5,
    // while real time needs 33 at any speed. Pauses add their 6, as in 20 + 6 = 26.
    for (const Case& c : {Case{1, false, false, 33}, Case{1.65f, false, false, 20}, Case{6.6f, false, false, 5},
                          Case{1.65f, true, false, 33}, Case{1, false, true, 39}, Case{1.65f, false, true, 26},
                          Case{6.6f, false, true, 11}, Case{6.6f, true, true, 39}}) {
        world.setTimeScale(c.speed);
        bool done = false;
        // A little under 3.3, so that rounding in the summed frames cannot push the end one frame
        // further.
        const TimerPtr timer = ZVInGameTimer::Delay(3.29f, c.realTime, [&] { done = true; });
        int frame = 0;
        while (!done && frame < 100) {
            ++frame;
            if (c.pauses && frame == 2) timer->DoPauseCount(true), timer->DoPauseCount(true);
            if (c.pauses && (frame == 5 || frame == 8)) timer->DoPauseCount(false);
            frames(1);
        }
        EXPECT_EQ(frame, c.frames) << c.speed << (c.realTime ? " real" : " scaled") << (c.pauses ? " paused" : "");
    }
}

TEST_F(TimersTest, StandStillWithTheMatchUnlessTheyCountRealTime) {
    world.setTimeScale(0);
    ZVInGameTimer::Delay(0.1f, says("scaled"));
    ZVInGameTimer::Delay(0.1f, true, says("real"));
    frames(5);
    EXPECT_EQ(takeTold(), "real ");
    world.setTimeScale(1);
    frames(2);
    EXPECT_EQ(takeTold(), "scaled ");
}

TEST_F(TimersTest, TellTheirListenersInOrder) {
    const auto timer = std::make_shared<ZVInGameTimer>();
    timer->loop = 2;
    timer->finishTime = 0.25f;
    timer->tickTime = 0.04f;  // due more than once a frame
    timer->onStartTimeListener = says("start");
    timer->onTickTimeListener = says("tick");
    timer->onFinishTimeListener = says("finish");
    timer->onStartLoopListener = says("startLoop");
    timer->onChangeLoopListener = says("changeLoop");
    timer->onFinishLoopListener = says("finishLoop");
    timer->onRemoveListener = says("remove");
    timer->Start();
    EXPECT_EQ(takeTold(), "start startLoop ");
    // 0.04 s fits twice into a frame, yet a frame tells one tick. After 0.2 of 0.25 s the timer
    // stands at 80 percent.
    frames(2);
    EXPECT_EQ(takeTold(), "tick tick ");
    EXPECT_NEAR(timer->percent, 80, 0.1);
    frames(1);
    EXPECT_EQ(takeTold(), "tick finish startLoop changeLoop ");
    frames(3);
    EXPECT_EQ(takeTold(), "tick tick tick finish finishLoop remove ");
    EXPECT_FALSE(timer->isStart);
    EXPECT_EQ(timer->percent, 100);
    frames(5);
    EXPECT_EQ(takeTold(), "");
}

TEST_F(TimersTest, WithoutLengthEndInTheNextPassAndNeverInTheCall) {
    for (const float length : {0.0f, -1.0f}) {
        // The inner timer is started during a pass and has to wait for the next one even without a
        // length, so a chain of such delays cannot run off within a single frame.
        const TimerPtr timer = ZVInGameTimer::Delay(length, [&] { ZVInGameTimer::Delay(0, says("inner")); });
        frames(1);
        EXPECT_EQ(timer->percent, 100);
        EXPECT_EQ(takeTold(), "");
        frames(1);
        EXPECT_EQ(takeTold(), "inner ");
    }
}

TEST_F(TimersTest, DueTogetherFireInTheOrderTheyWereStarted) {
    const TimerPtr a = ZVInGameTimer::Delay(0.05f, says("a"));
    ZVInGameTimer::Delay(0.01f, says("b"));
    ZVInGameTimer::Delay(0.03f, says("c"));
    // All three are due in the same frame. Starting a again moves it from the front of the order
    // to its end.
    a->Start();
    frames(1);
    EXPECT_EQ(takeTold(), "b c a ");
}

TEST_F(TimersTest, MayBeRemovedAndStartedAtAnyTime) {
    const TimerPtr timer = ZVInGameTimer::Delay(0.25f, says("end"));
    frames(1);
    timer->Remove();
    // Only 0.2 s have passed two frames after the restart. Keeping the earlier 0.1 s, or counting
    // twice a frame because of two starts, would already exceed 0.25 s.
    timer->Start();
    timer->Start();
    frames(2);
    EXPECT_EQ(takeTold(), "") << "it counts once a frame, from its last start";
    frames(1);
    EXPECT_EQ(takeTold(), "end ");

    // Again and again from its own listeners.
    int runs = 0;
    timer->onFinishTimeListener = [&] { ++runs; };
    timer->onFinishLoopListener = [&] {
        if (runs < 3) timer->Start();
    };
    timer->Start();
    frames(20);
    EXPECT_EQ(runs, 3);
    timer->onFinishLoopListener = {};
    timer->onFinishTimeListener = [&] {
        if (++runs < 6) timer->Start();
    };
    timer->Start();
    frames(20);
    EXPECT_EQ(runs, 6);

    // By one that runs before it in the same pass.
    TimerPtr later;
    // later is captured by reference and filled in on the next line. Both timers are due in the
    // same frame, and the first must still be able to stop the second.
    ZVInGameTimer::Delay(0.1f, [&] { later->Remove(); });
    later = ZVInGameTimer::Delay(0.1f, says("removed"));
    frames(3);
    EXPECT_EQ(takeTold(), "");
}

TEST_F(TimersTest, RemovedInItsOwnFinishStillTellsTheEndOfThatLoop) {
    const TimerPtr timer = ZVInGameTimer::Delay(0.1f, nullptr);
    timer->onFinishTimeListener = [&] { timer->Remove(); };
    timer->onFinishLoopListener = says("finishLoop");
    frames(3);
    EXPECT_EQ(takeTold(), "finishLoop ");
    timer->onFinishTimeListener = {};
}

TEST_F(TimersTest, GrowWhileTheyRunAndStartAfreshWhenCleared) {
    const TimerPtr timer = ZVInGameTimer::Delay(0.25f, says("end"));
    frames(1);
    // Makes it 0.45 s in all: three more frames bring it to 0.4 s, the fourth to 0.5 s and past
    // the end.
    timer->AddTime(0.2f);
    frames(3);
    EXPECT_EQ(takeTold(), "");
    frames(1);
    EXPECT_EQ(takeTold(), "end ");
    timer->loop = 7;
    timer->Clear();
    EXPECT_EQ(timer->loop, 1);
    EXPECT_FALSE(timer->onFinishTimeListener);
}

TEST_F(TimersTest, AFailingListenerStopsNobody) {
    ZVInGameTimer::Delay(0, [] { throw std::runtime_error("expected by this test"); });
    ZVInGameTimer::Delay(0, says("next"));
    frames(3);
    EXPECT_EQ(takeTold(), "next ");
}

TEST_F(TimersTest, EndWithTheObjectTheyServeAndKeepAnythingElseAlive) {
    const Ref<Screen> screen = world.make("screen")->add<Screen>();
    delay(screen, 0.1f, says("screen"));
    delayReal(screen, 0.1f, says("screen"));
    screen->object().destroyNow();

    struct Throw {
        std::string target = "target";
    };
    auto thrown = std::make_shared<Throw>();
    const std::weak_ptr<Throw> watch = thrown;
    // The lambda has only a raw pointer, so after reset() the delay alone keeps the object alive.
    // It must let go once it has fired.
    delay(thrown, 0.1f, [this, self = thrown.get()] { told += self->target; });
    thrown.reset();
    frames(2);
    EXPECT_EQ(takeTold(), "target");
    frames(1);
    EXPECT_TRUE(watch.expired());
}

TEST_F(TimersTest, EndWithTheirSceneWhichMakesNoLoopMeanwhile) {
    ZVInGameTimer::Delay(1, says("old"))->onRemoveListener = says("removed");
    world.make("waits")->add<WaitsAsItEnds>();
    // When the loader runs, the old loop is gone, and the timer started by the dying component
    // must not have made another. The Delay in here brings the new one.
    world.loadScene("next", [&] {
        EXPECT_FALSE(ZVInGameEventManager::existing());
        ZVInGameTimer::Delay(0.1f, says("new"));
    });
    frames(5);
    EXPECT_EQ(takeTold(), "removed new ");
}

TEST_F(TimersTest, WatchesRunUntilTheirCheckHolds) {
    const auto loop = ZVInGameEventManager::ins();
    const auto once = std::make_shared<ZVInGameEventBase>();
    once->onUpdateListener = says("once");
    loop->AddEvent(once);
    const auto watch = std::make_shared<ZVInGameEventBase>();
    int asked = 0;
    // Holds on the third pass. The event is told then, and the late update of that same pass still
    // follows it.
    watch->onCheckListener = [&](ZVInGameEventBase&) { return ++asked == 3; };
    watch->onLateUpdateListener = says("late");
    watch->onEventListener = says("happened");
    loop->AddEvent(watch);
    const auto never = std::make_shared<ZVInGameEventBase>();
    never->onUpdateListener = says("never");
    loop->AddEvent(never);
    never->Remove();
    frames(5);
    EXPECT_EQ(takeTold(), "once late late happened late ");
}

TEST_F(TimersTest, ThePausedLoopTakesNothingInAndAClearedOneForgetsAll) {
    const auto loop = ZVInGameEventManager::ins();
    ZVInGameTimer::Delay(1, says("end"))->onLateUpdateListener = says("late");
    frames(1);
    takeTold();
    loop->PauseCount(true);
    loop->PauseCount(true);
    loop->PauseCount(false);
    // One of the two pauses is still in force: the running timer keeps getting late updates, but
    // this one is not taken in.
    ZVInGameTimer::Delay(0, says("added"));
    frames(2);
    EXPECT_EQ(takeTold(), "late late ");
    loop->PauseCount(false);
    frames(1);
    EXPECT_EQ(takeTold(), "added late ");
    // Clears the loop in the middle of a pass. The timer due right after it and the one of 1 s are
    // both dropped, and 20 frames would be long enough for either.
    ZVInGameTimer::Delay(0, [&] { loop->Clear(); });
    ZVInGameTimer::Delay(0, says("forgotten"));
    frames(20);
    EXPECT_EQ(takeTold(), "");
}

TEST_F(TimersTest, GroupsPauseResumeAndStopTogether) {
    const Ref<Object> ball = world.make("ball");
    ZVInGameTweenObject group = delays(nullptr, {{0.15f, says("first")}, {0.35f, says("second")}});
    group.AddTimer(ZVInGameTimer::Delay(0.35f, true, says("real")));
    moveTo(group.AddiTweenObject(ball), {10, 0, 0}, {.time = 1, .ease = Ease::Linear});
    group.SetOnFinishListener(says("stopped"));
    frames(2);
    EXPECT_EQ(takeTold(), "first ");
    group.Pause();
    group.Pause();
    frames(5);
    EXPECT_NEAR(ball->position().x, 2, 0.01);
    // One Resume sets the tween and the scaled timers going again. The real-time timer needs two:
    // it stands at 0.2 s until the second, reaches 0.3 s and is stopped short of its 0.35 s.
    group.Resume();
    frames(2);
    EXPECT_EQ(takeTold(), "second ") << "timers of real time count their pauses";
    group.Resume();
    frames(1);
    group.Stop();
    frames(5);
    EXPECT_EQ(takeTold(), "stopped ");
    EXPECT_NEAR(ball->position().x, 5, 0.01);
}

TEST_F(TimersTest, TheLastOfSeveralCallsBack) {
    // With nothing to wait for, the callback comes at once. The one for two comes at the second
    // done(), and a third changes nothing.
    whenAllDone(0, says("none"));
    const Action<> done = whenAllDone(2, says("both"));
    done();
    EXPECT_EQ(takeTold(), "none ");
    done();
    done();
    EXPECT_EQ(takeTold(), "both ");
}

}  // namespace
