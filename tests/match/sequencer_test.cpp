/*
 * Checks the building blocks that time a match's presentation: units with a ready, a playing and a
 * finish phase, groups that run them in order or together, and steps that pause, count or move a
 * panel. Callbacks append words to told, and frames moves the fixture's world on in steps of 0.05
 * seconds. The tests compare the words after a given number of frames, so the durations are chosen
 * to end between two steps.
 */
#include <gtest/gtest.h>

#include "game/match/timing/zv_in_game_action_object.h"
#include "game/match/timing/zv_in_game_counting.h"
#include "game/match/timing/zv_in_game_show_and_hide_adction.h"

namespace {

using namespace engine;
using namespace zorvane;

using Unit = ZVInGameActionObject;
using Group = ZVInGameActionGroupObject;

class SequencerTest : public testing::Test {
protected:
    // The result is not needed. The call makes sure that the event manager exists before a test
    // uses timers; world is already built by then, as members come before the constructor's body.
    SequencerTest() { ZVInGameEventManager::ins(); }

    void frames(int count) {
        while (count-- > 0) world.step(0.05f);
    }
    auto says(std::string name) {
        return [this, name] { told += name + " "; };
    }
    // Empties the record as well, so each check sees just what was told since the last one.
    std::string takeTold() { return std::exchange(told, {}); }

    // Plays for `time` seconds; without a time it is over at once.
    std::shared_ptr<Unit> makeUnit(const std::string& name, float time) {
        const auto unit = std::make_shared<Unit>(name);
        unit->SetReady(says(name + ":ready"));
        // The unit comes in as an argument. Capturing the shared pointer would make the unit own
        // itself, and a dropped one would stay alive.
        unit->SetPlaying([this, name, time](Unit& unit, const Action<>& done) {
            told += name + " ";
            // The cast gives both branches the same type, void. The timer belongs to the unit's
            // tweenObject, so it stops when the unit goes.
            time > 0 ? void(unit.tweenObject.AddTimer(time, done)) : done();
        });
        unit->SetFinish(says(name + ":end"));
        return unit;
    }

    World world;
    std::string told;
};

TEST_F(SequencerTest, AUnitWhosePhasesNeedNoTimeIsDoneInTheCall) {
    const auto unit = makeUnit("a", 0);
    unit->DoAction(says("done"));
    EXPECT_EQ(takeTold(), "a a:end done ");
    EXPECT_EQ(unit->actionName, "a_[0.00]");
    EXPECT_TRUE(unit->actionPlaying->isFinish);
    // A finished unit is not ended a second time; the callback runs at once.
    unit->DoActionSkip(says("nothing to skip"));
    EXPECT_EQ(takeTold(), "nothing to skip ");
}

TEST_F(SequencerTest, AnOrderedRunStartsEachUnitInALaterFrame) {
    const auto group = std::make_shared<Group>("group");
    // A group without units calls back at once.
    group->DoActionOrder(says("empty"));
    for (const char* name : {"a", "b", ""}) group->AddAction(makeUnit(name, 0));
    // A unit without a name gets the group's name and its place, counted from 1. The words it
    // tells keep the empty name, because makeUnit has captured that.
    EXPECT_EQ(group->actionAllList[2]->name, "group_3");
    group->DoActionReady(says("ready"));
    EXPECT_EQ(takeTold(), "empty a:ready b:ready :ready ready ");
    group->DoActionOrder(says("done"), says("next"));
    EXPECT_EQ(takeTold(), "next a a:end ");
    frames(1);
    EXPECT_EQ(takeTold(), "next b b:end ");
    frames(1);
    EXPECT_EQ(takeTold(), "next  :end ");
    frames(1);
    EXPECT_EQ(takeTold(), "done ");
    EXPECT_FALSE(group->isSkipable);
    // The three units take one frame each, and 3 * 0.05 = 0.15 is added to the name.
    EXPECT_EQ(group->name, "group_0.15");
}

TEST_F(SequencerTest, SkippingPutsEveryWaitingUnitIntoItsEndState) {
    const auto group = std::make_shared<Group>("group");
    // A unit of 0.08 seconds ends in its second frame. After four frames a is over and b is still
    // playing.
    for (const char* name : {"a", "b", "c"}) group->AddAction(makeUnit(name, 0.08f));
    group->onActionSkipListener = says("skipped");
    group->DoActionOrder(says("done"));
    frames(4);
    EXPECT_EQ(takeTold(), "a a:end b ");
    group->DoActionSkip(says("all"));
    EXPECT_EQ(takeTold(), "skipped ");
    // Skipping does not end the units within the call or in the next frame, so a caller has to
    // wait for its callback.
    frames(1);
    EXPECT_EQ(takeTold(), "");
    frames(10);
    // c is told to end without having played, so that what it would have shown still reaches its
    // final state.
    EXPECT_EQ(takeTold(), "b:end c:end all ");
    group->DoActionSkip(says("once only"));
    EXPECT_EQ(takeTold(), "once only ");
}

TEST_F(SequencerTest, AllAtOnceCallsBackAfterTheLast) {
    const auto group = std::make_shared<Group>("group");
    group->DoAction(says("none"));
    group->AddAction(makeUnit("a", 0.14f));
    group->AddAction(makeUnit("b", 0));
    group->DoAction(says("all"));
    EXPECT_EQ(takeTold(), "none a b b:end ");
    // Three frames make 0.15 seconds, just past a's 0.14. The group waits for the unit that ends
    // last, not for the one added last.
    frames(3);
    EXPECT_EQ(takeTold(), "a:end all ");
}

TEST_F(SequencerTest, WhatIsDroppedWhileItRunsEndsThere) {
    auto group = std::make_shared<Group>("group");
    group->AddAction(makeUnit("a", 0.04f));
    const std::weak_ptr<Group> watch = group;
    group->DoActionOrder(says("done"));
    // The test holds the one owning pointer. A running order must not keep the group alive, and
    // a's end is not told although its time would have passed.
    group.reset();
    EXPECT_TRUE(watch.expired());
    frames(5);
    EXPECT_EQ(takeTold(), "a ");
}

TEST_F(SequencerTest, StepsPauseOnlyWhenTheyMay) {
    const auto step = std::make_shared<ZVInGameAction>();
    step->onPauseListener = says("paused");
    step->onResumeListener = says("resumed");
    step->DoPause();
    // A second pause in a row tells nothing, and neither does one while isPauseable is false.
    step->DoPause();
    step->DoResume();
    step->isPauseable = false;
    step->DoPause();
    EXPECT_EQ(takeTold(), "paused resumed ");
    const auto tried = std::make_shared<ZVInGameActionSuccessOrFail>();
    tried->SetOnAction([](const Action<>&, const Action<>& fail) { fail(); });
    tried->DoAction(says("won"), says("lost"));
    EXPECT_EQ(takeTold(), "lost ");
}

TEST_F(SequencerTest, CountersRollToTheirEnd) {
    std::vector<float> values;
    auto rolls = ZVInGameCountingOfFloat::DoPlay(
        0, 10, 0.24f, [&](ZVInGameCountingOfFloat& c) { values.push_back(c.curValue); }, says("done"));
    const std::weak_ptr<ZVInGameAction> watch = rolls;
    // Two frames, a pause that does not count, and three more frames make 0.25 seconds, just past
    // the 0.24 of the roll.
    frames(2);
    rolls->DoPause();
    frames(5);
    rolls->DoResume();
    frames(3);
    EXPECT_EQ(takeTold(), "done ");
    EXPECT_EQ(rolls->curValue, 10);
    // The listener hears the start and four frames, the last at 0.20 / 0.24 * 10 = 8.33. The fifth
    // frame sets the end value and calls back without telling the listener, so 10 is found in
    // curValue alone.
    ASSERT_EQ(values.size(), 5u);
    EXPECT_EQ(values[0], 0);
    EXPECT_TRUE(std::ranges::is_sorted(values));
    EXPECT_NEAR(values.back(), 8.33, 0.01);
    rolls.reset();
    // The finished counter is let go one frame after the last outside pointer.
    frames(1);
    EXPECT_TRUE(watch.expired());

    std::string whole;
    // Whole numbers are told when they change. The roll without time tells its start, 7, and ends
    // in the call; the other one tells 0, 1 and 2, and its end is the full stop.
    const auto note = [&](ZVInGameCountingOfInt& c) { whole += std::to_string(c.curValue); };
    ZVInGameCountingOfInt::DoPlay(0, 3, 0.5f, note, [&] { whole += "."; });
    ZVInGameCountingOfInt::DoPlay(7, 9, 0, note, [&] { whole += "!"; });
    frames(11);
    EXPECT_EQ(whole, "07!12.");
}

TEST_F(SequencerTest, ShowsAndHidesWithAMove) {
    const auto slide = std::make_shared<ZVInGameShowAndHideAdction>();
    slide->aniObj = world.make("panel");
    slide->vecMovePosEnd = {0, 100, 0};
    slide->time = 0.09f;
    slide->onChangeShowListener = [this](bool shown) { told += shown ? "shown " : "hidden "; };
    slide->DoShowAnimation(true, says("done"));
    // A second request for the state that is already under way calls back at once and leaves the
    // move as it is.
    slide->DoShowAnimation(true, says("already"));
    frames(1);
    EXPECT_EQ(slide->curShowAniStatus, eShowAniStatus::Showing);
    EXPECT_GT(slide->aniObj->position().y, 0);
    frames(1);
    EXPECT_EQ(takeTold(), "already shown done ");
    EXPECT_EQ(slide->aniObj->position().y, 100);
    slide->DoShowAnimation(false, says("done"));
    // Showing without a move cuts the hiding short: the panel is back at its end position, and the
    // callback of the hiding is not called.
    slide->DoShow(true);
    frames(5);
    EXPECT_EQ(takeTold(), "shown ");
    EXPECT_EQ(slide->aniObj->position().y, 100);
}

}  // namespace
