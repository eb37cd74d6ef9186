/*
 * Runs single steps of a turn between one attacker and one defender and reads what is left in
 * their stats and in the turn check. Skills made by the test are put straight into the slots, the
 * attack is set up by hand instead of through a choice, and play() then runs one step of the
 * playing manager until it reports completion. Nothing moves the match on between steps, so
 * effects, slots and forced reactions stay until a test changes them.
 */
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "tests/match/skill_fixture.h"

namespace zorvane {
namespace {

using Check = eTurnCheckType;
using Reaction = eCatcherActionType;
using Slot = eCharacterSkillType;

// Single steps of a turn, with skills of the test's own in the slots.
class TurnSkills : public SkillTest {
protected:
    // The base has to set up the match first, since the side and the ball are given to characters
    // that it creates.
    void SetUp() override {
        SkillTest::SetUp();
        turns().SelectOffenceTeam(true);
        turns().SetHasBallCharacter(me(), true);
    }

    InvokeRef learn(const CharacterRef& who, Slot slot, const Skill& skill, eSkillType type) {
        const InvokeRef learnt = slotOf({define(skill)}, 1, who);
        // The record is changed as a copy and then swapped in, so the one the skill was made with
        // stays as it is.
        auto record = std::make_shared<ZVInGameSkillDataStruct>(*learnt->tableData);
        record->SkillType = type;
        record->skillTableData = {};  // which would call it a leader's
        learnt->tableData = record;
        learnt->SetCharacterSkillType(slot);
        // A skill already in the slot is replaced, which lets a test learn again in a loop.
        return who->info.skillInvokeObjectTable[slot] = learnt;
    }
    void learnSpecial(const Skill& main, const Skill& sub) {
        learn(me(), Slot::Special_Main, main, eSkillType::SpecialSkill);
        learn(me(), Slot::Special_Sub, sub, eSkillType::SpecialSkill);
    }

    // Plays a step to its completion, and a while longer to see that it comes once.
    void play(void (ZVInGamePlayingManager::*step)(engine::Action<>)) {
        // The counter is shared with the callback, because a completion that comes late may arrive
        // after this method has returned.
        const auto calls = std::make_shared<int>();
        (turns().*step)([calls] { ++*calls; });
        player.waitFor([&] { return *calls > 0; }, 20);
        player.seconds(3);
        EXPECT_EQ(*calls, 1);
    }
    // The reaction stays forced after the attack, also for later steps. The result is read from
    // the turn info, where the step leaves it.
    Check attack(eOffenceActionType offence, Reaction reaction) {
        turns().debugSwitch.isForceCatcherAction = true;
        turns().debugSwitch.forceCatcherActionType = reaction;
        turns().info.curOffenceType = offence;
        turns().info.curOfnCharCtr = me();
        turns().info.curDefCharCtr = foe();
        play(&ZVInGamePlayingManager::DoActionTurnStart);
        return turns().info.curTurnCheckType;
    }
    static float attackOf(const CharacterRef& who) { return who->GetCharStatApplyValue(eCharacterStat::Attack); }

    // Attack starts at 100 in these tests, so this skill shows as 125.
    const Skill boost{.kind = eSkillEffectType::Buff,
                      .effect = eSkillEffect::Buff,
                      .target = Self,
                      .turns = 9,
                      .stat = "Attack",
                      .value = {25}};
    const Skill shot{
        .effect = eSkillEffect::Damage, .trigger = "Damage", .stat = "Attack", .value = {200}, .ball = "SpecialShoot"};
};

TEST_F(TurnSkills, ASkillWithoutABallLeavesTheTurnWithItsSide) {
    learnSpecial(boost, {.kind = eSkillEffectType::Debuff,
                         .effect = eSkillEffect::DeBuff,
                         .turns = 9,
                         .stat = "Attack",
                         .value = {-10}});
    // Neither skill throws anything, yet both take effect: the main one on the attacker and the
    // sub skill on the target, whose attack drops from 100 to 90.
    EXPECT_EQ(attack(eOffenceActionType::SpecialShoot, Reaction::Normal), Check::Skill);
    EXPECT_EQ(attackOf(me()), 125);
    EXPECT_EQ(attackOf(foe()), 90);
    EXPECT_EQ(turns().info.curHasBallCharCtr(), me());
}

TEST_F(TurnSkills, ASubSkillWithABallIsThrownAfterThePose) {
    learnSpecial(boost, shot);
    EXPECT_EQ(attack(eOffenceActionType::SpecialShoot, Reaction::Normal), Check::Damage);
    EXPECT_LT(health(foe()), 1000);
}

TEST_F(TurnSkills, APowerShotHasASubSkillOfItsOwn) {
    learn(me(), Slot::Power_Main, shot, eSkillType::PowerSkill);
    learn(me(), Slot::Power_Sub, boost, eSkillType::PowerSkill);
    EXPECT_EQ(attack(eOffenceActionType::PowerShoot, Reaction::Normal), Check::Damage);
    EXPECT_EQ(attackOf(me()), 125);
}

TEST_F(TurnSkills, TheSubSkillFollowsOnlyAShotThatHasStruck) {
    learnSpecial(shot, boost);
    // The caught shot has to come first. The boost lasts nine turns, and after a hit it would no
    // longer show whether a catch holds it back.
    EXPECT_EQ(attack(eOffenceActionType::SpecialShoot, Reaction::PerfectCatch), Check::PercectCatch);
    EXPECT_EQ(attackOf(me()), 100);
    EXPECT_EQ(health(foe()), 1000);
    EXPECT_EQ(attack(eOffenceActionType::SpecialShoot, Reaction::Catch), Check::Damage);
    EXPECT_EQ(attackOf(me()), 125);
    EXPECT_LT(health(foe()), 1000);
}

TEST_F(TurnSkills, PassesAndTimingStrengthenASkillShot) {
    Skill blow = shot;
    blow.stat = "SkillDamage";
    // Each call starts from the same state: effects gone, the change in health set back to 0,
    // which means the full 1000, and the skill learnt anew. What differs between calls is only the
    // two values set outside.
    const auto damage = [&] {
        foe()->RemoveSkill();
        foe()->SetCharUpdateStat(eCharacterStat::Health, 0, 0);
        learnSpecial(blow, {});
        attack(eOffenceActionType::SpecialShoot, Reaction::Normal);
        return 1000 - health(foe());
    };
    const float plain = damage();
    turns().info.curOfnBlockAddDamagePercent = 35;
    const float onTime = damage();
    EXPECT_GT(onTime, plain);
    // The passes come on top of the timing, so the last comparison shows that the two add up.
    turns().info.curPassCount = 2;
    EXPECT_GT(damage(), onTime);
}

TEST_F(TurnSkills, AShotThatCannotBeCaughtCleanlyHits) {
    give(foe(), eCharacterStat::PerfectCatchProb, 100);
    Skill unstoppable = shot;
    unstoppable.action = eSkillSpecialActionType::PerfectCatchIgnore;
    // None names no reaction, so the probability of 100 decides the plain shot, and only the
    // skill's own action can get past it.
    for (const auto& [skill, check] : {std::pair{shot, Check::PercectCatch}, {unstoppable, Check::Damage}}) {
        learnSpecial(skill, {});
        EXPECT_EQ(attack(eOffenceActionType::SpecialShoot, Reaction::None), check);
    }
}

TEST_F(TurnSkills, AnEffectOfOneTurnLastsThroughTheTurnsOfBothSides) {
    me()->info.charData->turnStackMax = foe()->info.charData->turnStackMax = 3;
    Skill brief = boost;
    brief.turns = 1;
    cast(brief);
    // The effect of one turn is still there after the first step and gone after the second.
    for (const int expected : {125, 100}) {
        play(&ZVInGamePlayingManager::DoActionTurnReady);
        EXPECT_EQ(attackOf(me()), expected);
    }
    EXPECT_EQ(me()->GetTurnStack(), 2);
    EXPECT_EQ(foe()->GetTurnStack(), 0) << "only the attackers count their turns";
}

TEST_F(TurnSkills, AnEmptySlotIsNoAction) {
    me()->info.skillInvokeObjectTable.clear();
    EXPECT_EQ(attack(eOffenceActionType::PowerShoot, Reaction::Normal), Check::OfnNoAction);
    // The attack above has already left OfnNoAction here. Without the reset the last check would
    // hold even if the call did nothing.
    turns().info.curTurnCheckType = Check::None;
    bool done = false;
    // With nothing to play the completion comes within the call itself, so there is no waiting.
    turns().DoActionSkill(me(), Slot::Team_Sub, [&] { done = true; });
    EXPECT_TRUE(done);
    EXPECT_EQ(turns().info.curTurnCheckType, Check::OfnNoAction);
}

TEST_F(TurnSkills, ADefenceSkillAnswersItsOwnReactionAlone) {
    learn(foe(), Slot::Defence_Main, {.target = Self, .trigger = "Miss"}, eSkillType::DefenceSkill);
    learn(foe(), Slot::Defence_Sub, boost, eSkillType::DefenceSkill);
    // The catch comes before the dodge, because the boost would outlast it and hide a wrong
    // answer.
    for (const auto& [reaction, expected] : {std::pair{Reaction::Catch, 100}, {Reaction::Dodge, 125}}) {
        attack(eOffenceActionType::NormalShoot, reaction);
        play(&ZVInGamePlayingManager::DoActionDefCharCatchPassiveSkillActive);
        EXPECT_EQ(attackOf(foe()), expected);
    }
    // The last attack still counts as dodged, so a defender with the same skills would answer
    // again. Only the lock can keep the attack at 100.
    foe()->RemoveSkill();
    foe()->info.noUseSwitch.currentNoUseSwitch.set(eAbilityLock::isCantDefenceSkill, true);
    play(&ZVInGamePlayingManager::DoActionDefCharCatchPassiveSkillActive);
    EXPECT_EQ(attackOf(foe()), 100) << "a silenced one does not answer";
}

TEST_F(TurnSkills, ATranscendSkillHoldsForAsLongAsItsCondition) {
    me()->info.charData->transcendSkillLevel = 1;
    me()->info.transcendSkillList = {
        learn(me(), Slot::Transcend_Main, {.target = Self, .trigger = "ChangeHealth", .onlyIf = Hurt},
              eSkillType::TranscendSkill),
        learn(me(), Slot::Transcend_Sub, boost, eSkillType::TranscendSkill)};
    // Each loss replaces the one before, so health goes 1000, 400, 300, 900. The second hurt step
    // stays at 125 because a condition that still holds does not add the boost again, and the
    // recovery takes it away.
    for (const auto& [lost, expected] : {std::pair{0.f, 100}, {600, 125}, {700, 125}, {100, 100}}) {
        me()->SetCharUpdateStat(eCharacterStat::Health, -lost, 0);
        play(&ZVInGamePlayingManager::DoActionTurnReady);
        EXPECT_EQ(attackOf(me()), expected) << lost;
    }
}

// "Each of your next 2 turns has a chance to begin with a blow on the strongest opponent."
TEST_F(TurnSkills, ABlowAtTheStartOfATurnFallsOnceInEachOfTheThrowers) {
    // The health of all the guests is summed, so the test need not know whom the blow picks.
    const auto lostBy = [](const auto& happening) {
        const auto total = [] {
            float sum = 0;
            for (const CharacterRef& one : guests().info.charCtrList) sum += health(one);
            return sum;
        };
        const float before = total();
        happening();
        return before - total();
    };
    registry().debugSwitch.isForceHitSkillProbSuceess = true;
    // The blow alone is cast first to learn its size; the next skill brings the same blow at the
    // start of turns.
    const float blow = lostBy([&] { cast(slotOf({50373})); });
    EXPECT_GT(blow, 0);
    cast(slotOf({50372}));
    // The turns alternate and only the caster's own count. The blow falls in the second and fourth
    // steps, and by the sixth both turns are used up.
    for (const auto& [isOwn, expected] :
         {std::pair{false, 0.f}, {true, blow}, {false, 0.f}, {true, blow}, {false, 0.f}, {true, 0.f}}) {
        turns().SelectOffenceTeam(isOwn);
        EXPECT_EQ(lostBy([&] { play(&ZVInGamePlayingManager::DoActionTurnReady); }), expected);
    }
}

}  // namespace
}  // namespace zorvane
