/*
 * Plays throws, passes, steals and staged skills to their end and checks what they leave behind:
 * health, the holder of the ball, counted events, positions and effects. make() builds a shot with
 * its damage data, ball and listeners, a test changes what it needs, and play() runs it until it
 * has released itself. Holder changes go through the turns, which holder() reads, and falls are
 * collected in knockedOut. Shots whose phases are read along the way are started directly and kept
 * by the test.
 */
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/throws/zv_in_game_pass.h"
#include "game/match/combat/throws/zv_in_game_special_shoot.h"
#include "game/match/combat/throws/zv_in_game_special_skill.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "tests/match/skill_fixture.h"

namespace zorvane {
namespace {

using Reaction = eCatcherActionType;
using Offence = eOffenceActionType;
using Phase = eShootActionStatus;
using Event = eSkillActiveActionEventType;

class Throws : public SkillTest {
protected:
    static ZVInGameBallController& ball() { return *turns().info.ballCtr; }
    static CharacterRef holder() { return turns().info.curHasBallCharCtr(); }
    static CharacterRef mate() { return home().info.insideCharCtrList[1]; }

    // Gives me() the ball before the shot exists and sends its changes of holder on to the turns,
    // so that holder() follows. A fall is only noted in knockedOut. Tests may replace any of this
    // before they play the shot.
    template <class Shot>
    std::shared_ptr<Shot> make(Offence offence, Reaction reaction = Reaction::Normal, int damage = 100) {
        turns().SetHasBallCharacter(me(), true);
        const auto shot = std::make_shared<Shot>();
        shot->damageInfo = std::make_shared<ZVInGameDamageStruct>(ZVInGameDamageStruct{.ofnCharCtr = me(),
                                                                                       .defCharCtr = foe(),
                                                                                       .offenceType = offence,
                                                                                       .catcherActionType = reaction,
                                                                                       .damageValue = damage});
        shot->ballCtr = &ball();
        shot->onChangeHasBallChar = [](CharacterRef who, bool shown) { turns().SetHasBallCharacter(who, shown); };
        shot->mCharacterDeadListener = [this](CharacterRef who) { knockedOut.push_back(who); };
        return shot;
    }

    // To its end, with nobody but itself holding on to it. Returns the seconds from its completion to that end.
    double play(std::shared_ptr<ZVInGameShootBase> shot) {
        std::vector<double> completions;
        shot->DoAction([&] { completions.push_back(engine::gameTime()); });
        // Drops the reference held here, so callers have to move their shot in. From now on only
        // the running action keeps it alive; a copy left with the caller would make the last wait
        // fail.
        const std::weak_ptr<ZVInGameShootBase> playing = std::exchange(shot, nullptr);
        EXPECT_TRUE(
            player.waitFor([&] { return playing.expired() || playing.lock()->curActionStatus == Phase::Finish; }));
        const double end = engine::gameTime();
        EXPECT_TRUE(player.waitFor([&] { return playing.expired(); }));
        EXPECT_EQ(completions.size(), 1u);
        return completions.empty() ? -1 : end - completions.front();
    }

    // The first hit does 200, and each further one loses 25 percent of that: 200, 150, 100. The
    // skill is already invoked when it is returned.
    InvokeRef ballSkill(eSkillEffect effect, int target, float repeats = 0) {
        const InvokeRef skill = slotOf({define({.effect = effect,
                                                .action = eSkillSpecialActionType::PureDamage,
                                                .target = target,
                                                .turns = 1,
                                                .trigger = "Damage",
                                                .stat = "SkillDamage",
                                                .value = {200},
                                                .ball = "PowerShoot",
                                                .weakening = 25,
                                                .repeats = repeats,
                                                .interval = 0.2f})});
        skill->InvokeSkill();
        return skill;
    }

    std::vector<CharacterRef> knockedOut;
};

TEST_F(Throws, EveryOutcomeOfAShotCompletesOnce) {
    // A plain catch costs the full 100 health but wins the ball, a perfect catch costs nothing,
    // and a dodge or a miss does neither. The deadly case has to stay last, because knockedOut is
    // not emptied between cases and the others expect nobody in it.
    const struct {
        Reaction reaction;
        bool critical;
        int damage;
        float healthLeft;
        double playsOn;  // after the completion
        bool holdsBall;
        Event answered;  // by the catcher's skills
    } cases[] = {{Reaction::Normal, false, 100, 900, 0.5, true, Event::Normal},
                 {Reaction::Normal, true, 100, 900, 2, true, Event::CritialcalDamage},
                 {Reaction::Catch, false, 100, 900, 1.5, true, Event::Catch},
                 {Reaction::PerfectCatch, false, 100, 1000, 0, true, Event::PerfectCatch},
                 {Reaction::Dodge, false, 100, 1000, 0, false, Event::Miss},
                 {Reaction::Miss, false, 100, 1000, 0, false, Event::Miss},
                 {Reaction::Normal, false, 1000, 0, 2, false, Event::Normal}};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        // Takes back the damage of the case before, so that each one starts from 1000.
        foe()->SetCharUpdateStat(eCharacterStat::Health, 0, 0);
        auto shot = make<ZVInGameNormalShoot>(Offence::NormalShoot, c.reaction, c.damage);
        shot->damageInfo->isCritical = c.critical;
        foe()->info.actionCount = {};
        EXPECT_NEAR(play(std::move(shot)), c.playsOn, 0.07);
        EXPECT_EQ(health(foe()), c.healthLeft);
        EXPECT_EQ(holder() == foe(), c.holdsBall);
        EXPECT_EQ(knockedOut.size(), c.healthLeft == 0 ? 1u : 0u);
        // The expected event must be counted once and the rest of this list not at all. Normal and
        // CritialcalDamage are looked at only in the cases that expect them.
        for (const Event event : {Event::Catch, Event::PerfectCatch, Event::Miss, c.answered})
            EXPECT_EQ(foe()->info.actionCount.GetValue(event), event == c.answered) << engine::enumName(event);
    }
}

TEST_F(Throws, APowerShotRunsUpAndItsBallIsSeenInFlight) {
    // Starts well behind, so that the run-up can be measured: from x -6 the thrower must have come
    // to -3 or further before the ball flies.
    me()->object().setWorldPosition({-6, 0, 4});
    const auto shot = make<ZVInGameNormalShoot>(Offence::PowerShoot);
    shot->DoAction();
    ASSERT_TRUE(player.waitFor([&] { return shot->curActionStatus == Phase::Ball; }));
    EXPECT_GE(me()->object().worldPosition().x, -3);
    player.frames(6);
    picture("throw_flight");
    EXPECT_TRUE(player.shown("ZVInGameBallController/Ball"));
    EXPECT_EQ(player.find("ZVInGameBallController/Shadow")->worldPosition().y, 0);
    ASSERT_TRUE(player.waitFor([&] { return shot->curActionStatus == Phase::Catch_Finish; }));
    player.seconds(0.2f);
    picture("throw_hit");
    EXPECT_FALSE(player.shown("ZVInGameBallController/Ball"));
}

TEST_F(Throws, WhatCannotBePlayedCompletesAllTheSame) {
    // play() itself demands one completion from each of the five: no thief, no data at all, no
    // ball, no partner, and less than one repeat. The foe is not healed in between, so the health
    // below is the sum of them all.
    play(make<ZVInGamePassSteal>(Offence::Pass));  // nobody steals
    play(std::make_shared<ZVInGameNormalShoot>());
    auto withoutBall = make<ZVInGameNormalShoot>(Offence::NormalShoot);
    withoutBall->ballCtr = nullptr;
    play(std::move(withoutBall));
    play(make<ZVInGameDoubleShoot>(Offence::DoubleShoot));  // no partner
    auto noRepeats = make<ZVInGameSpecialShoot_Continue>(Offence::SpecialShoot);
    noRepeats->skillInvokeObj = ballSkill(eSkillEffect::Continue, Foe, 0.5f);
    play(std::move(noRepeats));
    EXPECT_EQ(health(foe()), 800);

    int completions = 0;
    // No frame is run before the check, so the callback has to come within the call.
    ball().DoShowEffectAtCatch(Offence::Pass, foe(), [&] { ++completions; });
    EXPECT_EQ(completions, 1);
}

TEST_F(Throws, AContinuingShotWeakensWithEachRepeat) {
    auto shot = make<ZVInGameSpecialShoot_Continue>(Offence::SpecialShoot);
    // 3.9 repeats make three hits, as the fraction is dropped. The loss is 50 each time, a quarter
    // of the first hit; a quarter of the hit before would make the third one 112.5 instead of 100.
    shot->skillInvokeObj = ballSkill(eSkillEffect::Continue, Foe, 3.9f);
    EXPECT_NEAR(play(std::move(shot)), 0, 0.01);
    EXPECT_EQ(health(foe()), 1000 - 200 - 150 - 100);
    EXPECT_EQ(holder(), foe());
}

TEST_F(Throws, EachCatcherOfAChainHasItsOwnOutcome) {
    // Leaves the second catcher 100 of 1000 health, so the chain's second hit of 150 knocks it
    // out. The third hit, 100, must still reach the last catcher.
    foe(1)->SetCharUpdateStat(eCharacterStat::Health, -900, 0);
    auto shot = make<ZVInGameSpecialShoot_Chain>(Offence::SpecialShoot);
    shot->skillInvokeObj = ballSkill(eSkillEffect::Chain, Foes);
    shot->catcherCtrList = {foe(0), foe(1), foe(2)};
    std::vector<CharacterRef> holders;
    // Replaces the listener from make() but still tells the turns, or holder() would keep its old
    // answer. Calls without a character take the ball from everybody and are not recorded, so the
    // list names only those who were given it.
    shot->onChangeHasBallChar = [&](CharacterRef who, bool shown) {
        if (who) holders.push_back(who);
        turns().SetHasBallCharacter(who, shown);
        EXPECT_FALSE(who && foe(0)->view->goBall->activeInScene()) << "there is one ball";
    };
    play(std::move(shot));
    EXPECT_EQ((std::vector{health(foe(0)), health(foe(1)), health(foe(2))}), (std::vector{800.f, 0.f, 900.f}));
    EXPECT_EQ(knockedOut, std::vector{foe(1)});
    EXPECT_EQ(holders, std::vector{foe(2)});
    EXPECT_FALSE(holder());
}

TEST_F(Throws, APartnerRunsUpForADoubleShot) {
    const engine::Vec3 thrower = me()->object().worldPosition();
    auto shot = make<ZVInGameDoubleShoot>(Offence::DoubleShoot);
    shot->subShooterCtr = mate();
    play(std::move(shot));
    EXPECT_NEAR((mate()->object().worldPosition() - thrower - engine::Vec3{0.75f, 0, 0.75f}).length(), 0, 0.001);
}

TEST_F(Throws, APassArrivesOrIsStolen) {
    auto pass = make<ZVInGamePass>(Offence::Pass);
    pass->catcherCtr = mate();
    play(std::move(pass));
    EXPECT_EQ(holder(), mate());

    for (int times = 1; times <= 5; ++times) {
        auto steal = make<ZVInGamePassSteal>(Offence::Pass);
        steal->catcherCtr = home().info.outsideCharCtrList[0];
        steal->passStillCharCtr = foe(1);
        steal->onChangeHasBallChar = [](CharacterRef who, bool shown) {
            // At the moment the thief becomes the holder the ball must have come close to them,
            // not still be on its way from the thrower.
            if (who == foe(1)) EXPECT_LT((ball().object().worldPosition() - who->object().worldPosition()).length(), 3);
            turns().SetHasBallCharacter(who, shown);
        };
        play(std::move(steal));
        EXPECT_EQ(holder(), foe(1));
        const CharacterRef receiver = home().info.outsideCharCtrList[0];
        EXPECT_GT((receiver->object().worldPosition() - foe(1)->object().worldPosition()).length(), 0.8f);
        EXPECT_EQ(foe(1)->info.actionCount.GetValue(Event::Steal), times);
    }

    const auto leg = make<ZVInGamePass>(Offence::Pass);
    leg->catcherCtr = mate();
    int completions = 0;
    // This variant completes after the flight and leaves the phase at Ball. The pass is kept in a
    // local, unlike in play(), so that the phase can be read after the completion.
    leg->DoActionSkipCatchAni([&] { ++completions; });
    player.seconds(2);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(leg->curActionStatus, Phase::Ball);
}

TEST_F(Throws, ASkillIsStagedAndTheStageCleared) {
    for (const bool plain : {true, false}) {
        auto staging = make<ZVInGameSpecialSkill>(Offence::Skill);
        staging->isNoShowCutScene = plain;
        staging->skillInvokeObj = slotOf({10122});
        std::string told;
        staging->mStartListener = [&] {
            // Without a cut scene the performer is already raised above DepthMaxValue here; with
            // one it is not. In both cases depth and layer must be back to normal once the staging
            // is over.
            EXPECT_EQ(me()->info.sortOrderObject->curSortOrderDepth > SortOrderDepthObject::DepthMaxValue, plain);
            told += "start ";
        };
        staging->mCatchFinishListener = [&] { told += "apply"; };
        play(std::move(staging));
        EXPECT_EQ(told, "start apply");
        EXPECT_LT(me()->info.sortOrderObject->curSortOrderDepth, SortOrderDepthObject::DepthMaxValue);
        EXPECT_EQ(me()->info.charBodyObject->layer(), engine::layerNumber("Default"));
    }
}

TEST_F(Throws, TheBallLooksLikeItsThrow) {
    // Compares names without the "(Clone)" of an instantiated object; a missing effect reads as an
    // empty name.
    const auto is = [](const engine::Ref<engine::Object>& effect) {
        return effect ? engine::replaceAll(effect->name(), "(Clone)", "") : "";
    };
    // Equal types on both sides leave the stat given below as the only difference between the two
    // NormalShoot calls.
    me()->info.subPlayerType = foe()->info.subPlayerType = eAttributeType::Defence;
    me()->info.playerType = foe()->info.playerType = eElementalType::PASSION;
    EXPECT_EQ(is(ball().SelectShootBallObject(Offence::NormalShoot, me(), foe())), "NomalShoot");
    EXPECT_EQ(is(ball().SelectShootBallObject(Offence::TeamPassShoot, me(), foe())), "PowerShoot_Defence");
    give(me(), eCharacterStat::AllElementalDmg, 10);
    EXPECT_EQ(is(ball().SelectShootBallObject(Offence::NormalShoot, me(), foe())), "Plus_PowerShoot_Striker");
    EXPECT_EQ(is(ball().SelectShootBallObject(Offence::None)), "");
    // One ball goes through all the steps, and 0 comes last so that there is an effect to take
    // away. 9 stacks show LV4.
    for (const auto& [stack, effect] : {std::pair{2, "StackLV1"}, {3, "StackLV2"}, {9, "StackLV4"}, {0, ""}}) {
        ball().DoShowStackFx(stack);
        EXPECT_EQ(is(ball().curPassBuff), effect);
    }
    ball().DoShowTeamPassTrail(6);
    EXPECT_EQ(is(ball().curTeamPassTrail), "TeamPassFX_Ball1_Trail");
    // The pass effect also has to clear the team pass trail that was put up just before.
    ball().DoShowPassFx(5);
    EXPECT_EQ(is(ball().curPassBuff), "PassBuffLv5");
    EXPECT_FALSE(ball().curTeamPassTrail);
}

TEST(PassPaths, ArcAndBounce) {
    const std::vector<engine::Vec3> arc = ZVInGamePass::GetPassMovePosList({0, 1, 0}, {6, 1, 0});
    ASSERT_EQ(arc.size(), 7u);
    EXPECT_FLOAT_EQ(arc[2].y, 1 + 1.98f);
    EXPECT_EQ(arc.back(), (engine::Vec3{6, 1, 0}));
    // 0.1 is the height of the straight line a seventh of the way up to 0.7, and the arc adds 0.7
    // to it. The first point thus lies past the start.
    EXPECT_FLOAT_EQ(ZVInGamePass::GetPassMovePosList({}, {7, 0.7f, 0}, 0, true)[0].y, 0.1f + 0.7f);
    // Halfway, at x 3, the path has sunk by 2 from height 2 and touches the ground.
    EXPECT_EQ(ZVInGamePass::GetBoundPassMovePosList({0, 2, 0}, {6, 2, 0}, -2).at(2), (engine::Vec3{3, 0, 0}));
}

}  // namespace
}  // namespace zorvane
