/*
 * Plays the older match in its own scene, from the touch on a block to the next turn, and looks at
 * score, places, ball and camera. Each test begins when the left team may choose; from there it
 * touches a prepared run of blocks or starts one of the stage's routines directly, then waits for
 * the state it expects. StageState tells when a turn is over, IsAttackPhase() whether the left
 * team attacks, and seesCourt() whether the camera has been handed back after a cut. Both teams
 * begin with a score of 7 that falls with each hit.
 */
#include "engine/widgets/touch.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/devtools/prototype/stage_manager_view.h"
#include "tests/devtools/scene_fixture.h"

namespace zorvane {

using namespace engine;

namespace {

// At the left team's first choice.
class OlderMatchScene : public SceneTest {
protected:
    void SetUp() override {
        SceneTest::SetUp();
        open("TestScene_Match");
        // A fatal failure here keeps the test body from running, so no test starts outside the
        // choice.
        ASSERT_TRUE(choiceOpens());
    }
    bool choiceOpens() {
        return player.waitFor([] { return stage().State() == StageState::WaitInput; }, 30);
    }
    // A block of the holder, alone or in a run.
    void touchRunOf(int length) {
        // Rewrites the whole board so that the result does not depend on the blocks dealt. Slots 1
        // to length become strikers and the rest passes: 3 gives a special shot, 2 a power shot,
        // and 0 leaves a pass under the touch.
        for (const BlockRef& block : stage().BlockSystem->blockList) {
            block->Player = stage().Current_Thrower1;
            block->InitBlock(block->SlotIndex <= length ? BlockAttribute::STRIKER : BlockAttribute::PASS);
        }
        player.touch("Block1");
    }
    void play(Routine action) {
        // Leaves WaitInput before the routine starts; otherwise choiceOpens() would be satisfied
        // by the turn that is still open.
        stage().SetState(StageState::GameProgress);
        stage().run(std::move(action));
    }
    static StageManager& stage() { return *StageManager::Instance(); }
    // Places count from 1, the lists from 0. A place outside the team throws instead of reading
    // past the end.
    static PlayerRef left(int place) { return stage().LeftPlayerList.at(place - 1); }
    static PlayerRef right(int place) { return stage().RightPlayerList.at(place - 1); }
    static bool seesCourt() { return stage().CamController->cam->sees(layerNumber("Default")); }
    static int holders() {
        const auto holds = [](const PlayerRef& each) { return each->HasBall(); };
        return std::ranges::count_if(stage().LeftPlayerList, holds) +
               std::ranges::count_if(stage().RightPlayerList, holds);
    }
};

TEST_F(OlderMatchScene, ASpecialShotArrivesAndTheNextTurnBeginsWithNoBlockChosen) {
    touchRunOf(3);
    EXPECT_EQ(stage().ShootType, ShootType::SPECIAL);
    ASSERT_TRUE(player.waitFor([] { return !seesCourt(); }));
    ASSERT_TRUE(choiceOpens());
    EXPECT_TRUE(seesCourt());
    EXPECT_EQ(stage().RightScore(), 6);
    // The player hit leaves the inner field and right(5) takes over place 1. The attack then
    // passes to the right team.
    EXPECT_FALSE(right(1)->IsInner);
    EXPECT_EQ(right(5)->PlaceNumber, 1);
    EXPECT_FALSE(stage().IsAttackPhase());
    EXPECT_TRUE(stage().BlockSystem->SelectedBlockList.empty());
}

TEST_F(OlderMatchScene, AStoppedShotGivesTheCameraBack) {
    touchRunOf(3);
    ASSERT_TRUE(player.waitFor([] { return stage().DirectingStep == DirectingStep::Ball; }));
    player.seconds(0.5f);
    ASSERT_FALSE(seesCourt());
    // Ends the shot halfway, so its remaining steps never run. Layer, target, field of view and
    // angle must be restored all the same, or the court would stay out of sight.
    stage().stopRoutines();
    player.seconds(0.5f);
    EXPECT_TRUE(seesCourt());
    EXPECT_EQ(stage().Ball->object().layer(), layerNumber("Default"));
    EXPECT_EQ(stage().CamController->Target.get(), &stage().object());
    EXPECT_EQ(stage().CamController->cam->fieldOfView, 18);
    EXPECT_NEAR(stage().CamController->object().angles().y, 0, 0.01f);
}

TEST_F(OlderMatchScene, ADodgeLeavesTheAttackWithTheThrowers) {
    // Set before the touch, so that the shot meets a catcher who avoids it: the score stays at 7
    // and the attack with the left team.
    stage().BeshotType = BeshotType::Avoid;
    touchRunOf(2);
    ASSERT_TRUE(choiceOpens());
    EXPECT_EQ(stage().AttackType, AttackType::PowerShoot);
    EXPECT_TRUE(stage().IsAttackPhase());
    EXPECT_EQ(stage().RightScore(), 7);
    EXPECT_EQ(holders(), 1);
}

TEST_F(OlderMatchScene, APassGoesToTheOtherLineAndKeepsTheAttack) {
    touchRunOf(0);
    ASSERT_TRUE(choiceOpens());
    EXPECT_TRUE(stage().IsAttackPhase());
    EXPECT_FALSE(stage().Current_Thrower1->IsInner);
    EXPECT_EQ(holders(), 1);
}

TEST_F(OlderMatchScene, ADoubleShotLeavesOnlyWhenItsPairThrows) {
    // The ball is taken from left(1) before left(3) becomes the thrower, so the count of one
    // holder at the end cannot include a leftover.
    left(1)->SetHasBall(false);
    stage().Current_Thrower1 = left(3);
    const Vec3 home = left(2)->place();
    play(stage().DoubleShoot(right(2)));
    player.seconds(0.8f);
    EXPECT_EQ(stage().DirectingStep, DirectingStep::Ready);  // the holder's gesture has passed nothing to the catcher
    ASSERT_TRUE(player.waitFor([] { return stage().RightScore() == 6; }));
    EXPECT_EQ(left(2)->place(), home);
    EXPECT_TRUE(seesCourt());
    EXPECT_TRUE(choiceOpens());
    EXPECT_EQ(holders(), 1);
}

TEST_F(OlderMatchScene, ASkillHitsNobodyAndKeepsTheTurn) {
    play(stage().Skill(right(1)));
    // Holds without a frame in between, because run() carries the routine up to its first wait at
    // once.
    EXPECT_FALSE(seesCourt());
    ASSERT_TRUE(choiceOpens());
    EXPECT_TRUE(seesCourt());
    EXPECT_TRUE(stage().IsAttackPhase());
    EXPECT_EQ(stage().RightScore(), 7);
}

TEST_F(OlderMatchScene, WhenTheTimeIsOverTheOthersAttackAndThenShootUnasked) {
    stage().TimeSystem->ResetLimitTime();
    // The clocks are started by hand here. After 5.5 s the label has gone down by the five whole
    // seconds.
    stage().TimeSystem->run(stage().TimeSystem->RunLimitTime());
    stage().TimeSystem->run(stage().TimeSystem->RunPlayTime());
    player.seconds(5.5f);
    EXPECT_EQ(player.textOf("Label_PlayTime"), "02:55");
    ASSERT_TRUE(player.waitFor([this] { return player.shown("cutSceneRefreeTimeOver"); }, 15));
    ASSERT_TRUE(choiceOpens());
    EXPECT_FALSE(stage().IsAttackPhase());
    EXPECT_EQ(holders(), 1);
    // Nobody touches a block; the state has to leave the choice by itself within the time allowed.
    EXPECT_TRUE(player.waitFor([] { return stage().State() == StageState::GameProgress; }, 20));
}

TEST_F(OlderMatchScene, WhatHasNobodyOrNoSpotIsSkipped) {
    stage().run(stage().TeamAttack(nullptr));
    stage().run(stage().Pass(nullptr));
    EXPECT_EQ(stage().State(), StageState::WaitInput);

    // Four inner players and six spots: the seventh out finds neither a new holder nor a spot.
    for (int out = 1; out <= 7; ++out) {
        // PlayerOutProcess() works on the current catcher, so that has to be set before the
        // routine starts.
        const PlayerRef hit = stage().Current_Catcher = right(out);
        const Vec3 stood = hit->place();
        stage().run(stage().PlayerOutProcess());
        player.seconds(4.5f);
        EXPECT_FALSE(hit->IsInner) << out;
        EXPECT_EQ(hit->place() == stood, out == 7) << out;
    }
    EXPECT_EQ(right(7)->PlaceNumber, 11);
}

TEST_F(OlderMatchScene, ABarWithoutAMaximumIsEmpty) {
    const Ref<Object> bar = left(1)->object().find("spriteHP");
    const float full = bar->scale().x;
    left(1)->SetCurrHealth(50);
    // A full bar stands for 100 here, so 50 halves it. With a maximum of 0 the same call must give
    // an empty bar, not the result of a division by zero.
    EXPECT_FLOAT_EQ(bar->scale().x, full / 2);
    left(1)->MaxHealth = 0;
    left(1)->SetCurrHealth(50);
    EXPECT_EQ(bar->scale().x, 0);
}

TEST_F(OlderMatchScene, AutoPlayIsSwitchedOnThenFasterThenOff) {
    // The scale is 1 both in the first step and after switching off; only the middle step speeds
    // up the world.
    for (const float speed : {1.f, 2.f, 1.f}) {
        stage().mgrView->OnToggleAutoPlay();
        EXPECT_EQ(world().time().scale, speed);
    }
}

TEST_F(OlderMatchScene, AGaugeWithoutATimeIsEmpty) {
    const auto clocks = stage().TimeSystem;
    // Sets the starting time through the field reader, as a scene file would. A remaining 3 out of
    // 0 must then show as empty.
    ASSERT_TRUE(readJson(R"({"initLimitTime": 0})", classOf<TimeSystemController>(), clocks.get()));
    clocks->SetCurrLimitTime(3);
    EXPECT_EQ(player.find("SliderInputGauge")->get<Progress>()->value(), 0);
}

TEST_F(OlderMatchScene, AStealerStepsInFrontOfTheCatcher) {
    stage().Current_Catcher = left(6);
    right(1)->PassSteal();
    EXPECT_EQ(right(1)->place(), (Vec3{5.5f, 0, 2}));
    stage().Current_Catcher = left(2);
    right(2)->PassSteal();
    EXPECT_EQ(right(2)->place(), (Vec3{1, 0, 4}));
    // The stealer faces right only for the steal and has turned back after 1.1 s.
    EXPECT_TRUE(right(2)->IsRightDirection());
    player.seconds(1.1f);
    EXPECT_FALSE(right(2)->IsRightDirection());
}

TEST_F(OlderMatchScene, TheRefereeComesInForTheJumpBallAndGoesBack) {
    const Ref<Object> referee = player.find("Referee");
    const float z = referee->position().z;
    stage().mgrView->StartGameReady();
    player.seconds(11);
    // The referee's five units forward and the player's jump are both looked at after 11 s; four
    // seconds later the referee must stand exactly where he began.
    EXPECT_FLOAT_EQ(referee->position().z, z - 5);
    EXPECT_EQ(right(1)->view->goPlayerFront->get<Animator>()->state(), "jump");
    player.seconds(4);
    EXPECT_FLOAT_EQ(referee->position().z, z);
}

// Takes the aim's step in every frame, which the model leaves to its scene.
class Aiming : public Component {
    FIELDS(Aiming, Component)
public:
    void update() override {
        const auto input = object().get<InputController>();
        input->ProcessTouchInput();
        // Keeps the last player aimed at, since the test looks only after the drag has ended and
        // PlayerAfter() may be empty again by then.
        if (input->PlayerAfter()) aimedAt = input->PlayerAfter();
    }
    PlayerRef aimedAt;
};

TEST_F(OlderMatchScene, AnAimLeadsFromTheHolderToATeamMateOrAnInnerPlayer) {
    const auto aiming = stage().object().add<Aiming>();
    const auto aims = [&](const PlayerRef& from, const PlayerRef& to) {
        player.dragBetween(*Driver::placeOf(*from->view->goCenter), *Driver::placeOf(*to->view->goCenter), 0.5f);
        player.frames(2);
        EXPECT_FALSE(to->IsSelected());
        // Reads the aim and clears it in one go, so that a drag without a target cannot pass on
        // the result of the one before.
        return std::exchange(aiming->aimedAt, nullptr) == to;
    };
    EXPECT_TRUE(aims(left(1), left(6)));
    // right(6) is an opponent but not an inner player. In the next case the drag begins at
    // left(5), who does not hold the ball.
    EXPECT_FALSE(aims(left(1), right(6)));
    EXPECT_FALSE(aims(left(5), left(6)));
}

}  // namespace

}  // namespace zorvane
