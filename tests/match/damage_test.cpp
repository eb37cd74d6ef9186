/*
 * Follows a throw from the stats to the health it costs: the damage formula, the catcher's
 * reaction, and the shield, absorption, comeback, drain, reflection and healing that come with
 * applying it. The fixture strips both teams to bare stats, `give` replaces those of one
 * character, and `shot` builds a record from attacker to target with a fixed seed. The formula and
 * reaction tests call the record's update methods and read the outcome, while the others hand a
 * ready amount to the target through `strike`. Random draws are counted too, because one draw more
 * or less shifts all that follow from the same seed.
 */
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/lifecycle/hang_event_manager.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using enum eCharacterStat;
using Reaction = eCatcherActionType;
using Offence = eOffenceActionType;
using Event = eSkillActiveActionEventType;
using Stats = std::vector<std::pair<eCharacterStat, float>>;

// Everybody has 1000 health and no other stat than a test gives. The sample rules: at least 10 damage, 10 % for each
// pass, half for a catch, and 20 % more or 15 % less between elements.
class DamageTest : public MatchTest {
protected:
    void SetUp() override {
        lineUp();
        attacker = home().info.insideCharCtrList[0];
        target = guests().info.insideCharCtrList[0];
        // All characters are stripped, not just the two that meet, since team mates count in the
        // average attack and can absorb damage.
        for (ZVInGameTeamController* team : {&home(), &guests()})
            for (const CharacterRef& character : team->info.charCtrList) give(character, {});
    }

    // Replaces all stats and does not add to them, so a second call also brings the character back
    // to 1000 health. Ability locks are left alone and stay in force across calls.
    static void give(const CharacterRef& character, const Stats& stats) {
        character->RemoveSkill();
        const auto group = std::make_shared<ZVInGameCharacterStatGroupSturct>();
        group->AddStat(Health, 1000, 0);
        for (const auto& [stat, value] : stats) group->AddStat(stat, value, 0);
        character->info.statObject.Clear();
        character->info.statObject.AddStat(group, true);
        character->info.statObject.UpdateCurrentStat();
        // Everybody gets the same element, which gives no bonus either way, so that the numbers
        // depend on the given stats alone.
        character->info.playerType = eElementalType::PASSION;
        character->info.subPlayerType = eAttributeType::Attack;
    }

    // With this seed the defence is not pierced by luck.
    DamagePtr shot(Offence offence = Offence::NormalShoot, int damage = 0) {
        // Attacker and target are read at the time of the call, so a test may change them between
        // shots. Each record has its own generator with the same seed and starts with the same
        // draws.
        const auto record = std::make_shared<ZVInGameDamageStruct>();
        record->ofnCharCtr = attacker;
        record->defCharCtr = target;
        record->offenceType = offence;
        record->damageValue = damage;
        record->SetRandomData(std::make_shared<ZVRandom>(7));
        return record;
    }
    // The amount is given and not worked out. The answer is the health the target itself loses,
    // without what a shield or team mates take.
    float strike(int damage) { return target->DoApplyDamage(shot(Offence::NormalShoot, damage)); }
    static float health(const CharacterRef& character) { return character->GetCharStatApplyValue(Health); }
    // The caller keeps the result to lift the lock again: removal goes by this object and not by
    // the ability.
    static NoUseSwitchPtr lock(const CharacterRef& character, eAbilityLock ability) {
        const auto locks = std::make_shared<ZVInGameCharNoUseSwitchStruct>(ZVInGameCharNoUseSwitchStruct{ability});
        character->info.noUseSwitch.AddNoUseSwitchInfo(locks);
        return locks;
    }

    CharacterRef attacker, target;
};

TEST_F(DamageTest, AThrowIsWorkedOutByTheRules) {
    // The base is 1000 attack less 300 defence. Passes, timing, catches and the shot's own bonus
    // change the attack first: a pass gives 1100 - 300 = 800, a catch 500 - 300 = 200. Two passes
    // make 20 %, raised by a quarter to 25 %, so 1250 - 300 = 950. Criticals and elements change
    // what is left: 700 * 1.5 = 1050, and 75 + 25 - 25 - 50 = 25 % gives 875.
    const struct {
        const char* what;
        Stats attacker, target;
        std::function<void(ZVInGameDamageStruct&)> prepare;
        int damage;
    } cases[] = {
        {"attack less defence", {}, {}, {}, 700},
        {"a pass", {}, {}, [](auto& shot) { shot.passCount = 1; }, 800},
        {"passes that the team is good at", {{PassDamagePer, 25}}, {}, [](auto& shot) { shot.passCount = 2; }, 950},
        {"good timing", {}, {}, [](auto& shot) { shot.ofnBlockAddDamagePercent = 25; }, 950},
        {"caught", {}, {}, [](auto& shot) { shot.catcherActionType = Reaction::Catch; }, 200},
        {"critical", {{CriticalProb, 100}, {CriticalDamage, 150}}, {}, [](auto& shot) { shot.SetRandomSeed(1); }, 1050},
        {"pierced", {{DefThrough, 99}}, {}, {}, 1000},
        {"reduced by a share of the attack", {}, {{DamageReduction, 25}}, {}, 450},
        {"the bonus of its own kind of shot", {{NormalShootAddDmgPer, 50}, {PowerShootAddDmgPer, 99}}, {}, {}, 1200},
        {"skill damage in place of the attack", {{SkillDamage, 400}}, {}, {}, 100},
        {"never below the least", {}, {{Defence, 5000}}, {}, 10},
        {"element and attribute",
         {{PassionDmgAdd, 75}, {AllAttributeDmg, 25}},
         {{PassionRes, 25}, {AttackRes, 50}},
         {},
         875},
    };
    // Taken by value, as the attack and defence appended below must not get into the constant
    // table.
    for (auto [what, own, other, prepare, damage] : cases) {
        own.emplace_back(Attack, 1000);
        other.emplace_back(Defence, 300);
        give(attacker, own);
        give(target, other);
        const DamagePtr record = shot();
        if (prepare) prepare(*record);
        record->UpdateDamageValue(true);
        EXPECT_EQ(record->damageValue, damage) << what;
        // Two draws in each case, even where no critical hit is possible or the defence is zero in
        // effect.
        EXPECT_EQ(record->randomData->randomUsdCount, 2) << what;
        // The target has 1000 health, so exactly that much damage is already enough.
        EXPECT_EQ(record->isAbleDead, damage >= 1000) << what;
    }
}

TEST_F(DamageTest, ElementsBeatEachOtherInACircleThatLeavesOutNone) {
    using enum eElementalType;
    // The 20.f in the first entry makes the percentage a float for the whole list. Each element
    // gains 20 over the next in the circle and loses 15 the other way round. Equal elements, or
    // NONE on either side, give 0.
    for (const auto& [own, other, percent] : {std::tuple(PASSION, COURAGE, 20.f),
                                              {COURAGE, FIGHTING, 20},
                                              {FIGHTING, PASSION, 20},
                                              {PASSION, FIGHTING, -15},
                                              {PASSION, PASSION, 0},
                                              {NONE, NONE, 0},
                                              {NONE, COURAGE, 0},
                                              {COURAGE, NONE, 0}}) {
        attacker->info.playerType = own;
        target->info.playerType = other;
        EXPECT_EQ(ZVInGameDamageStruct::GetCharElementalTypeDamageAddPercent(attacker, target), percent)
            << engine::enumName(own) << " against " << engine::enumName(other);
    }
}

TEST_F(DamageTest, TheReactionTakesItsDrawsWhateverTheyDecide) {
    // The number of draws depends on how far the decision goes: a perfect catch settles it after
    // three, an ordinary one takes a fourth. Matter cannot catch even with both chances at 100,
    // yet takes the same four as a person who fails.
    const struct {
        Stats target;
        Offence offence;
        eCharSpecies species;
        Reaction reaction;
        int draws;
    } cases[] = {
        {{{PerfectCatchProb, 100}, {CatchProb, 100}},
         Offence::NormalShoot,
         eCharSpecies::Person,
         Reaction::PerfectCatch,
         3},
        {{{CatchProb, 100}}, Offence::NormalShoot, eCharSpecies::Person, Reaction::Catch, 4},
        {{{CatchProb, 100}}, Offence::Pass, eCharSpecies::Person, Reaction::None, 3},
        {{{PerfectCatchProb, 100}, {CatchProb, 100}}, Offence::PowerShoot, eCharSpecies::Matter, Reaction::Normal, 4},
        {{}, Offence::PowerShoot, eCharSpecies::Person, Reaction::Normal, 4},
    };
    give(attacker, {{ShotSuccess, 100}});
    for (const auto& [stats, offence, species, reaction, draws] : cases) {
        give(target, stats);
        target->info.charSpecies = species;
        const DamagePtr record = shot(offence);
        record->UpdateCatcherActionType(true, true, true);
        EXPECT_EQ(record->catcherActionType, reaction);
        EXPECT_EQ(record->randomData->randomUsdCount, draws);
    }
    // From here on the shot goes to a team mate, for whom neither the reaction nor the damage may
    // take a draw.
    target = home().info.insideCharCtrList[1];
    const DamagePtr toMate = shot();
    toMate->UpdateCatcherActionType(true, true, true);
    toMate->UpdateDamageValue(true);
    EXPECT_EQ(toMate->randomData->randomUsdCount, 0);
}

TEST_F(DamageTest, OnlyPlainShotsAreDodgedAndLocksForbidIt) {
    give(target, {{MissProb, 500}, {CatchProb, 100}});
    const auto count = [&](Offence offence, Reaction reaction) {
        // One record serves all 400 rounds, so its draws run on. A new record for each round would
        // start from the same seed and repeat a single result.
        const DamagePtr record = shot(offence);
        int found = 0;
        for (int i = 0; i < 400; ++i) {
            record->UpdateCatcherActionType(true, true, true);
            found += record->catcherActionType == reaction;
        }
        return found;
    };
    // A hit chance of 40 leaves 60 % dodges, about 240 of 400, which the margin of 35 covers.
    EXPECT_NEAR(count(Offence::NormalShoot, Reaction::Dodge), 236, 35) << "the chance to hit never falls below 40";
    EXPECT_EQ(count(Offence::SpecialShoot, Reaction::Catch), 400);
    lock(target, eAbilityLock::isCantMiss);
    // The same lock is set twice. Lifting one must leave the other in force, and catching returns
    // only when both are gone. The lock on dodging stays, so that all 400 are catches in the end.
    const NoUseSwitchPtr first = lock(target, eAbilityLock::isCantCatch),
                         second = lock(target, eAbilityLock::isCantCatch);
    target->info.noUseSwitch.SubNoUseSwitchInfo(first);
    EXPECT_EQ(count(Offence::NormalShoot, Reaction::Normal), 400);
    target->info.noUseSwitch.SubNoUseSwitchInfo(second);
    EXPECT_EQ(count(Offence::NormalShoot, Reaction::Catch), 400);
}

TEST_F(DamageTest, TheTeamsAverageAttackCountsEverybodyAndDrawsNothing) {
    give(attacker, {{Attack, 4000}, {AddAttackPer, 1000}});
    give(target, {{Defence, 300}});
    // The expected number rests on a team of five. 1700 plus 300 defence is 2000, which at 200
    // percent means an average of 1000, or 5000 in total. It all comes from the attacker, but the
    // four without attack still count in the division.
    ASSERT_EQ(home().info.charCtrList.size(), 5u);
    const DamagePtr record = shot(Offence::TeamPassShoot);
    record->UpdateDamageValue4AttackAverage(0, 200);
    EXPECT_EQ(record->damageValue, 1700);
    EXPECT_EQ(record->randomData->randomUsdCount, 0);
}

TEST_F(DamageTest, TheShieldGoesFirstAndOnlyWhatIsLeftCanBeLost) {
    give(target, {{Shield, 200}});
    // The shield falls from 200 to 150, so the target now stands 1150 of damage. The two checks
    // below lie on either side of that and change nothing themselves.
    EXPECT_EQ(strike(50), 0);
    EXPECT_FALSE(target->CheckWillDead(*shot(Offence::NormalShoot, 1149)));
    EXPECT_TRUE(target->CheckWillDead(*shot(Offence::NormalShoot, 1150)));
    // 150 go to the shield and 900 to the health. Of the next 400 only the last 100 can be lost.
    EXPECT_EQ(strike(1050), 900);
    EXPECT_EQ(target->GetCharStatApplyValue(Shield), 0);
    EXPECT_EQ(strike(400), 100);

    target->DoActionDead();
    // The second call must not count another knock-out, so Hit stays at 1.
    target->DoActionDead();
    EXPECT_EQ(attacker->info.actionCount.GetValue(Event::Hit), 1);
    // The attacker's counter holds the number of strikes, while the team's holds their amounts in
    // full: 50 + 1050 + 400 = 1500, with the shield's part and the surplus included.
    EXPECT_EQ(attacker->info.actionCount.GetValue(Event::DamageValue), 3);
    EXPECT_EQ(home().info.teamActionCount.GetValue(Event::DamageValue), 1500);
}

TEST_F(DamageTest, TeamMatesTakeOverTheirSharesOnce) {
    const CharacterRef first = guests().info.insideCharCtrList[1], second = guests().info.insideCharCtrList[2];
    give(first, {{DamageAbsorb, 25}});
    EXPECT_EQ(strike(400), 300);
    EXPECT_EQ(health(first), 900);
    // Together the two would take 200 %, so each share is halved: 50.5 of 101, cut to 50, and the
    // target loses nothing. Neither mate's share is passed on to the other, or their health would
    // differ from 950.
    give(first, {{DamageAbsorb, 100}});
    give(second, {{DamageAbsorb, 100}});
    EXPECT_EQ(strike(101), 0);
    EXPECT_EQ(health(first), 950);
    EXPECT_EQ(health(second), 950);
}

TEST_F(DamageTest, ACharacterComesBackOnce) {
    int knockOuts = 0;
    HangEventManager::Receive("OnApplyCharHit", &match(), [&](const HangEventSendStruct&) { ++knockOuts; });
    give(target, {{IntensityHealthPer, 25}});
    strike(5000);
    // The comeback leaves a quarter of 1000 health and sends no knock-out event. It is used up by
    // then, so the second strike is final.
    EXPECT_EQ(health(target), 250);
    EXPECT_EQ(knockOuts, 0);
    strike(5000);
    EXPECT_EQ(health(target), 0);
    EXPECT_EQ(knockOuts, 1);
}

TEST_F(DamageTest, TheAttackerDrainsLifeAndTheLargestReflectionWaits) {
    give(attacker, {{LifeDrain, 50}});
    // Starting at 750, the attacker drains half of 400 and reaches 950. The next 100 would make
    // 1050 and is capped at 1000.
    attacker->AddCharUpdateStat(Health, -250, 0);
    give(target, {{DamageReflection, 25}});
    strike(400);
    EXPECT_EQ(health(attacker), 950);
    strike(200);
    EXPECT_EQ(health(attacker), 1000);
    ASSERT_TRUE(turns().info.damageReflectionObject);
    // A quarter of 400 is 100 and of 200 is 50, and the larger one is kept. It has not been
    // applied yet, as the attacker's health above shows.
    EXPECT_EQ(turns().info.damageReflectionObject->damageValue, 100);
    EXPECT_EQ(turns().info.damageReflectionObject->defCharCtr, attacker);
}

TEST_F(DamageTest, HealingIsRaisedCappedReversedOrForbidden) {
    // Each call starts afresh from 1000 health and takes 500 away, so the results are 500 plus or
    // minus what the healing did: 200 * 1.5 = 300 more, or half of 200 less when reversed.
    const auto healed = [&](const Stats& stats, int amount) {
        give(target, stats);
        target->AddCharUpdateStat(Health, -500, 0);
        target->DoApplyHeal(shot(Offence::Heal, amount));
        return health(target);
    };
    EXPECT_EQ(healed({{HealPower, 50}}, 200), 800);
    EXPECT_EQ(healed({{ReverseHeal, 50}}, 200), 400);
    EXPECT_EQ(healed({}, 900), 1000);
    EXPECT_EQ(strike(100), 100);
    EXPECT_EQ(health(target), 900) << "nothing of the surplus was kept";
    // The lock outlasts the new stats that `healed` gives, so the health stays at 500.
    lock(target, eAbilityLock::isCantHeal);
    EXPECT_EQ(healed({}, 200), 500);
}

}  // namespace
}  // namespace zorvane
