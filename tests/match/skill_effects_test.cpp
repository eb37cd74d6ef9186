/*
 * Casts made-up and sample skills in a standing match and checks what they do to stats, locks,
 * health, icons and texts as the turns go by. The builders fill in a table row, the fixture's
 * cast() defines, invokes and lands it, and nextTurn() moves time on by half a turn, so a skill of
 * one turn ends at the second call. Effects pile up on the same characters within a test, which
 * makes the order of casts part of each case. The target rules at the end are run directly on
 * table rows and mostly without any skill.
 */
#include "game/match/combat/tween_icon_object.h"
#include "game/match/combat/zv_in_game_char_buff_skill_object.h"
#include "game/match/combat/zv_in_game_char_hp_bar_object.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "tests/match/skill_fixture.h"

namespace zorvane {
namespace {

using Kind = eSkillEffectType;
using Effect = eSkillEffect;
using Special = eSkillSpecialActionType;
using Stat = eCharacterStat;
using Event = eSkillActiveActionEventType;

class SkillEffects : public SkillTest {
protected:
    static Skill buff(std::string stat, float value, int turns) {
        return {.kind = Kind::Buff, .effect = Effect::Buff, .turns = turns, .stat = std::move(stat), .value = {value}};
    }
    // PureDamage takes off exactly the number given, so a test can work out the health that is
    // left: blow(120) on 600 leaves 480.
    static Skill blow(float damage) {
        return {.effect = Effect::Damage, .action = Special::PureDamage, .stat = "SkillDamage", .value = {damage}};
    }
    static Skill shield(float size, int turns) {
        return {.kind = Kind::Buff, .effect = Effect::Shield, .turns = turns, .stat = "Shield", .value = {size}};
    }
    static Skill state(Special action, int turns) { return {.kind = Kind::Unusual, .action = action, .turns = turns}; }
    // Makes the skill wait for an event. The turns given here replace those of the skill passed
    // in, which is why callers may build that one with 0.
    static Skill on(std::string trigger, int turns, Skill skill) {
        skill.trigger = std::move(trigger);
        skill.turns = turns;
        return skill;
    }
    static float foes(Stat stat) { return foe()->GetCharStatApplyValue(stat); }
    // Counts in the whole world, not on one character, so it also finds an object that its carrier
    // no longer lists.
    static size_t lasting() { return engine::world().all<ZVInGameSkillLastingObject>().size(); }
};

// Two turns are four steps: the buff reads 125 once cast and after three steps, and 100 after the
// fourth. What ticks does so at every second step, so 50 damage over two turns takes 600 to 550
// and then to 500. Healing by 500 stops at the maximum of 1000. A higher maximum lifts the health
// along with it, from 600 to 1100, and takes the same 500 back at its end.
TEST_F(SkillEffects, TurnByTurn) {
    Skill sting = on("SkillTurnDown", 2, {.effect = Effect::DotDamage, .stat = "SkillDamage", .value = {50}});
    Skill regain = on("SkillTurnDown", 2, {.effect = Effect::DotHeal, .stat = "Health", .value = {30}});
    Skill stacked = buff("Attack", 7, 1);
    stacked.effect = Effect::StackStat;
    const struct {
        const char* name;
        Skill skill;
        Stat stat;
        std::vector<float> values;  // once cast, and at the start of each side's turn; it begins with 600 health
    } cases[] = {
        {"damage", blow(120), Stat::Health, {480, 480}},
        {"healing", {.effect = Effect::Heal, .stat = "Health", .value = {500}}, Stat::Health, {1000, 1000}},
        {"damage over time", sting, Stat::Health, {600, 600, 550, 550, 500, 500}},
        {"healing over time", regain, Stat::Health, {600, 600, 630, 630, 660, 660}},
        {"a buff", buff("Attack", 25, 2), Stat::Attack, {125, 125, 125, 125, 100}},
        {"a higher maximum", buff("HealthMax", 500, 1), Stat::Health, {1100, 1100, 600}},
        {"a shield", shield(80, 1), Stat::Shield, {80, 80, 0}},
        {"a stack outlasts its skill", stacked, Stat::Attack, {107, 107, 107, 107}},
        {"at the caster's turns", on("TurnStart", 1, blow(10)), Stat::Health, {600, 590, 580, 580}},
    };
    match().info.teamMgr->info.defTeamCtr = &guests();
    for (const auto& [name, skill, stat, values] : cases) {
        // Clearing the changes undoes the case before, and 400 off the full 1000 gives the 600
        // that the values start from.
        foe()->info.statObject.updateStat.Clear();
        foe()->SetCharUpdateStat(Stat::Health, -400, 0);
        cast(skill);
        std::vector<float> seen{foes(stat)};
        while (seen.size() < values.size()) {
            nextTurn();
            seen.push_back(foes(stat));
        }
        EXPECT_EQ(seen, values) << name;
        // The list of values must be long enough for the skill to end, as the next case starts on
        // the same character.
        EXPECT_EQ(lasting(), 0u) << name;
    }
}

TEST_F(SkillEffects, SpecialActionsLockForTheirTurns) {
    using enum eAbilityLock;
    const std::pair<Special, eAbilityLock> cases[] = {{Special::BuffRemove, isNoBuff},
                                                      {Special::DebuffRemove, isNoDebuff},
                                                      {Special::UnusualRemove, isNoUnusual},
                                                      {Special::OffSkillUnused, isCantOffenceSkill},
                                                      {Special::DefSkillUnused, isCantDefenceSkill},
                                                      {Special::Stun, isNoUseBlock},
                                                      {Special::StealUnused, isCantSteal},
                                                      {Special::CatchUnused, isCantCatch},
                                                      {Special::DodgeUnused, isCantMiss},
                                                      {Special::HealUnused, isCantHeal},
                                                      {Special::Provoke, isForceTargeting},
                                                      {Special::Sneak, isUntargetable}};
    for (const auto& [action, lock] : cases) {
        // With the kind Buff, BuffRemove would take itself away at once and leave no lock to look
        // at. The kind Passive keeps it in place for its turn.
        cast(Skill{.kind = Kind::Passive, .action = action, .turns = 1});
        nextTurn();
        // After one step the action's own lock must be on and those of the other rows off; after
        // the second step its own is gone too.
        for (const auto& other : cases)
            EXPECT_EQ(foe()->HasLock(other.second), other.second == lock) << engine::enumName(action);
        nextTurn();
        EXPECT_FALSE(foe()->HasLock(lock)) << engine::enumName(action);
    }
}

// The shorter provocation runs out after two steps and must not take the mark with it, as the
// longer one holds for four. The list names the provoker once although two skills put him there.
TEST_F(SkillEffects, OfTwoProvocationsTheLongerHolds) {
    cast(Skill{.kind = Kind::Passive, .action = Special::Provoke, .turns = 2});
    EXPECT_EQ(guests().info.EnemyTargetingCharCtr, foe()) << "the mark moves at once";
    cast(Skill{.kind = Kind::Passive, .action = Special::Provoke, .turns = 1});
    for (int turn = 0; turn < 4; ++turn) {
        EXPECT_EQ(guests().info.enemyTargetingForceCharCtrList, std::vector{foe()}) << turn;
        nextTurn();
    }
    EXPECT_TRUE(guests().info.enemyTargetingForceCharCtrList.empty());
}

// The stun is there before the cleansing and goes; the ban on catching comes while the cleansing
// lasts and does not take hold. The later BuffRemove also sweeps away the cleansing itself, which
// is of the kind Buff, so the list ends up empty.
TEST_F(SkillEffects, CleansingRemovesStatesAndKeepsNewOnesOff) {
    cast(state(Special::Stun, 3));
    cast(Skill{.kind = Kind::Buff, .action = Special::UnusualRemove, .turns = 1});
    cast(state(Special::CatchUnused, 3));
    EXPECT_FALSE(foe()->HasLock(eAbilityLock::isNoUseBlock));
    EXPECT_FALSE(foe()->HasLock(eAbilityLock::isCantCatch));

    cast(Skill{.kind = Kind::Buff, .action = Special::BuffRemove, .turns = 3});  // takes itself away too
    EXPECT_FALSE(foe()->HasLock(eAbilityLock::isNoBuff));
    EXPECT_TRUE(foe()->info.addSkillStatList.empty());
}

// The second catch comes one step after the first and starts the four steps again. Without that
// the buff would end at the third step of the loop, where 125 is still expected. It also must not
// add up to 150 or show a second icon.
TEST_F(SkillEffects, ABuffAppliedAgainIsHeldOnceAndCountsAnew) {
    cast(on("Catch", 2, buff("Attack", 25, 0)));
    foe()->UpdateSkillActionEvent(Event::Catch);
    nextTurn();
    foe()->UpdateSkillActionEvent(Event::Catch);
    EXPECT_EQ(foes(Stat::Attack), 125);
    EXPECT_EQ(foe()->info.charBuffSkillObj->skillAllList.size(), 1u);
    for (int turn = 0; turn < 3; ++turn) nextTurn();
    EXPECT_EQ(foes(Stat::Attack), 125);
    nextTurn();
    EXPECT_EQ(foes(Stat::Attack), 100);
}

TEST_F(SkillEffects, TheTargetsStatsChangeWhatLands) {
    // The target's own stats work on what arrives: BuffTurn makes 3 turns of 2, and ShieldPower
    // makes 120 of the shield of 100.
    give(foe(), Stat::BuffTurn, 1);
    give(foe(), Stat::ShieldPower, 20);
    cast(shield(100, 2));
    EXPECT_FLOAT_EQ(foes(Stat::Shield_Max), 120);
    EXPECT_EQ(foe()->info.addSkillStatList.at(0)->curActiveTurnTime, 3);

    give(foe(), Stat::AntiBuff, 1);
    cast(buff("Attack", 25, 2));
    EXPECT_EQ(foes(Stat::Attack), 100);

    // The shield has to go first, or it could take the damage and hide what the stat does.
    // DotDamagePer at -150 leaves nothing of the 50, so the health stays at 1000.
    foe()->RemoveSkill();
    give(foe(), Stat::DotDamagePer, -150);
    cast(Skill{.effect = Effect::DotDamage, .stat = "SkillDamage", .value = {50}});
    EXPECT_EQ(health(foe()), 1000);

    foe()->SetCharUpdateStat(Stat::Health, -1000, 0);
    cast(state(Special::Stun, 3));
    EXPECT_FALSE(foe()->HasLock(eAbilityLock::isNoUseBlock)) << "who has fallen suffers no more";
}

// Shields do not add up: 40 left of the old one and a new one of 50 make 50. A blow of 70 then
// uses up the 50 and takes the other 20 from the health, which gives 980.
TEST_F(SkillEffects, ANewShieldReplacesTheOldAndIsWhole) {
    cast(shield(100, 3));
    player.seconds(1);
    EXPECT_TRUE(foe()->view->hpBar->GetBarData(eBarType::Shield)->parentObj->activeSelf());
    cast(blow(60));
    EXPECT_EQ(foes(Stat::Shield), 40);
    cast(shield(50, 3));
    EXPECT_EQ(foes(Stat::Shield), 50);
    cast(blow(70));
    EXPECT_EQ(health(foe()), 980);
    cast(shield(50, 0));
    cast(blow(70));
    EXPECT_TRUE(foe()->info.charBuffSkillObj->skillAllList.empty()) << "a spent one ends, whatever its turns";
}

// The buff lifts the health to 1500 and the blow leaves 300. Taking back the 500 at the end would
// give -200, so the health is held at 1.
TEST_F(SkillEffects, NobodyFallsWhenAHigherMaximumRunsOut) {
    cast(buff("HealthMax", 500, 1));
    cast(blow(1200));
    EXPECT_EQ(health(foe()), 300);
    nextTurn();
    nextTurn();
    EXPECT_EQ(foes(Stat::HealthMax), 1000);
    EXPECT_EQ(health(foe()), 1);
}

TEST_F(SkillEffects, TurnsOfOneClassCanBeTakenAway) {
    cast(buff("Attack", 25, 2));
    cast(state(Special::Stun, 2));
    // Takes two turns from skills of the kind Buff, which leaves the attack buff with none and
    // ends it at once. The stun is of the kind Unusual and keeps its turns.
    cast(Skill{.effect = Effect::TurnCancel, .stat = "BuffTurn", .value = {-2}});
    EXPECT_EQ(foes(Stat::Attack), 100);
    EXPECT_TRUE(foe()->HasLock(eAbilityLock::isNoUseBlock));

    cast(slotOf({50213}));  // a turn more for the team's boosts
    EXPECT_TRUE(player.shown("TextBuff"));
    EXPECT_FALSE(player.shown("TextDebuff"));
}

// A stack is worth a tenth of the caster's 100 attack, so three give 30, and AddStackPer raises
// that by a tenth to 33. The cast uses up the whole stack but keeps the number used, so it can
// still be read afterwards.
TEST_F(SkillEffects, ATurnStackMultipliesAndIsUsedUp) {
    give(me(), Stat::AddStackPer, 10);
    me()->info.charData->turnStackMax = 4;
    me()->AddTurnStack(3);
    EXPECT_TRUE(player.shown("FuryFX"));
    Skill skill = buff("Defence", 0, 2);
    skill.perStack = "Attack";
    cast(skill);
    EXPECT_FLOAT_EQ(foes(Stat::Defence), 33);
    EXPECT_EQ(me()->GetTurnStack(), 0);
    EXPECT_EQ(me()->GetTurnStackUsed(), 3);
    EXPECT_FALSE(player.shown("FuryFX"));
}

TEST_F(SkillEffects, OnlyAnOpenChanceIsDrawn) {
    // Returns how many random numbers a cast used up. The counter belongs to the generator shared
    // with the skill manager, so the difference is taken around the cast alone.
    const auto draws = [&](Skill skill, float chance) {
        skill.chance = chance;
        const int before = random->randomUsdCount;
        cast(skill);
        return random->randomUsdCount - before;
    };
    EXPECT_EQ(draws(buff("Attack", 1, 1), 0), 0);
    EXPECT_EQ(lasting(), 0u);
    EXPECT_EQ(draws(buff("Attack", 1, 1), 100), 0);
    EXPECT_EQ(draws(buff("Attack", 1, 1), 50), 1);
    EXPECT_EQ(draws(on("SkillTurnDown", 1, state(Special::None, 0)), 100), 1);  // this one always is
    foe()->RemoveSkill();
    give(foe(), Stat::Restoration, 30);
    // A Restoration of 30 takes the whole chance of 30 away, so the case is closed without a draw,
    // like a chance of 0.
    EXPECT_EQ(draws(state(Special::Stun, 1), 30), 0);
    EXPECT_FALSE(foe()->HasLock(eAbilityLock::isNoUseBlock));
    // A ticking skill draws even when its chance is gone, so a single miss could be luck. Nine
    // tries make a chance that is still open likely to show.
    for (int tries = 0; tries < 9; ++tries) draws(on("SkillTurnDown", 1, state(Special::None, 0)), 30);
    EXPECT_TRUE(foe()->info.addSkillHitList.empty()) << "nor does what ticks take hold";
}

TEST_F(SkillEffects, AConditionalPassiveSwitchesOnOnce) {
    Skill skill = on("ChangeHealth", -1, buff("Attack", 25, 0));
    skill.kind = Kind::Passive_Condition;
    skill.target = Self;
    skill.onlyIf = Hurt;
    // Casts the same slot twice; the passive must still be held once.
    cast(cast(skill));
    EXPECT_EQ(me()->info.addSkillHitList.size(), 1u);
    // Sets the total loss from the full 1000 and does not add to the last one. The condition holds
    // at half or less: 501 health gives no buff, 500 gives it, and 900 takes it away. At 400 it
    // would hold again, but the passive has already had its one use.
    const auto attackAt = [&](float lost) {
        me()->SetCharUpdateStat(Stat::Health, -lost, 0);
        me()->UpdateSkillActionEvent(Event::ChangeHealth);
        return me()->GetCharStatApplyValue(Stat::Attack);
    };
    EXPECT_EQ(attackAt(499), 100);
    EXPECT_EQ(attackAt(500), 125);
    EXPECT_EQ(attackAt(100), 100);
    EXPECT_EQ(attackAt(600), 100);
}

// The link waits until the carrier falls, so the other opponent is unhurt after the cast. The
// blast has to be defined first because the bomb needs its id. The slot is of level 2, which picks
// the second value, so 1000 becomes 900.
TEST_F(SkillEffects, ABombKeepsItsLinkForItsCarriersEnd) {
    Skill blast = blow(0);
    blast.value = {50, 100};
    blast.target = Foes;
    Skill bomb = state(Special::Boom, 3);
    bomb.links = {define(blast)};
    cast(slotOf({define(bomb)}, 2));
    EXPECT_EQ(health(foe(1)), 1000);
    cast(blow(1000));
    player.seconds(2);
    EXPECT_EQ(health(foe(1)), 900);
}

TEST_F(SkillEffects, ACircleOfSkillsIsCutOff) {
    give(foe(), Stat::Health, 9000);
    Skill linked = blow(1);
    linked.target = Foes;
    // The first skill defined in a test gets the id 1, so this one links to itself.
    linked.links = {1};
    cast(linked);
    EXPECT_LT(health(foe()), 10000);
    EXPECT_GT(health(foe()), 9900);

    // The blow changes the health and so sets off the event it waits for. One event may go round
    // 16 times at 1 damage each before the circle is cut, otherwise the calls would not end.
    cast(on("ChangeHealth", 1, blow(1)));
    const float before = health(foe());
    foe()->UpdateSkillActionEvent(Event::ChangeHealth);
    EXPECT_EQ(before - health(foe()), 16);
}

TEST_F(SkillEffects, TheChildrenOfASlotHaveItsLevel) {
    Skill skill = buff("Attack", 0, 1);
    skill.value = {10, 20, 30};
    // Level 3 picks the third value, 30, so attack is 130. The blow has a single value and still
    // does its 5 at that level. The 0 is kept in the slot's name but stands for no skill, and a
    // slot made of nothing else is not created at all.
    const InvokeRef slot = cast(slotOf({0, define(skill), define(blow(5))}, 3));
    EXPECT_EQ(slot->object().name(), "SkillInvoker_0_1_2");
    EXPECT_EQ(foes(Stat::Attack), 130);
    EXPECT_EQ(health(foe()), 995);
    EXPECT_EQ(slot->skillInvokeList[1]->tableData, slotOf({1}, 3)->tableData);
    EXPECT_FALSE(ZVInGameSkillInvokeObject::CreateSkillInvokObject({0}, 1));
}

class Card : public engine::Component {
    FIELDS(Card, engine::Component)
public:
    void Redraw(ZVInGameSkillBaseObject&) { ++redrawn; }
    int redrawn = 0;
};

// The slot is invoked twice but cools by one step at a time, so it is still cooling after the
// first and ready after the second. A listener added twice is called once, and taking it off once
// is enough, which leaves a single redraw.
TEST_F(SkillEffects, ASlotCoolsDownOnceATurnHoweverOftenItWasInvoked) {
    give(me(), Stat::CoolTime, 1);
    const InvokeRef slot = cast(cast(blow(1)));
    const auto card = engine::world().make("Card")->add<Card>();
    slot->AddOnChangeTurnCountListener(card.get(), &Card::Redraw);
    slot->AddOnChangeTurnCountListener(card.get(), &Card::Redraw);
    nextTurn();
    EXPECT_EQ(slot->curSkillStatus, eSkillStatus::Cooltime);
    slot->SubOnChangeTurnCountListener(card.get(), &Card::Redraw);
    nextTurn();
    EXPECT_EQ(slot->curSkillStatus, eSkillStatus::Ready);
    EXPECT_EQ(card->redrawn, 1);
}

// No turn passes between the casts and the reset, so nothing has run out by itself. The reset has
// to end the skills, lift their locks and empty the list of slots.
TEST_F(SkillEffects, AReplayInPlaceLeavesNothingOfThem) {
    cast(buff("Attack", 25, -1));
    cast(state(Special::Provoke, 3));
    match().ResetGame();
    EXPECT_EQ(lasting(), 0u);
    EXPECT_FALSE(foe()->HasLock(eAbilityLock::isForceTargeting));
    EXPECT_TRUE(registry().LocalMgr()->teamSkillInfoList[0][SkillGroup::Special].GetSkillObjectList().empty());
}

// The second number of a stat is the amount and the third the percentage. Thousands get a comma, a
// fraction below one loses its leading zero, and a stat that works as a switch, like AntiDebuff,
// shows its title alone. A blank title leaves just the name of the state, with no comma before it.
TEST_F(SkillEffects, FloatingTexts) {
    const struct {
        Effect effect;
        Special action;
        const char* title;
        ZVInGameCharacterStatStruct stat;
        const char* text;
    } cases[] = {{Effect::Buff, Special::None, "ATK", {Stat::Attack, 2500}, "ATK  +2,500"},
                 {Effect::DeBuff, Special::Stun, "ATK", {Stat::Attack, 0, -12.5f}, "ATK  -12.5%, Dizzy"},
                 {Effect::Buff, Special::None, "ATK", {Stat::Attack, 0, 0.25f}, "ATK  +.25%"},
                 {Effect::TurnCancel, Special::None, "Boost turns", {Stat::BuffTurn, -2}, "Boost turns  -2"},
                 {Effect::Buff, Special::None, "Guard", {Stat::AntiDebuff, 1}, "Guard"},
                 {Effect::Buff, Special::None, "Comeback", {Stat::IntensityHealthPer, 10}, "Comeback  10% restored"},
                 {Effect::None, Special::Sneak, " ", {}, "Hidden"},
                 {Effect::None, Special::PerfectCatchIgnore, "", {}, ""}};
    for (const auto& [effect, action, title, stat, text] : cases) {
        ZVInGameSkillDataStruct skill;
        skill.SkillEffect = effect;
        skill.SpecialActionType = action;
        skill.StatText = title;
        EXPECT_EQ(ZVInGameSkillBaseObject::GetStatEffectText(skill, &stat), text);
    }
}

// "Frees the team from weakening and keeps it off for a turn." "With a chance of 40%, opponents cannot steal passes."
TEST_F(SkillEffects, SampleSkillsDoWhatTheySay) {
    give(me(), Stat::Defence, 100);
    cast(slotOf({30372}));
    guests().info.curEnemyDefCharCtr = me();
    // Now the other side casts, with me() as its target, so the skill meets the protection that
    // the first one put there.
    cast(slotOf({10112}, 1, foe()));
    EXPECT_EQ(me()->GetCharStatApplyValue(Stat::Defence), 100);

    // The chance of 40% is forced to succeed so that the result does not hang on a draw. One
    // opponent ends up with the lock, not the whole team.
    registry().debugSwitch.isForceHitSkillProbSuceess = true;
    cast(slotOf({30272}));
    EXPECT_EQ(std::ranges::count_if(guests().info.insideCharCtrList,
                                    [](const auto& one) { return one->HasLock(eAbilityLock::isCantSteal); }),
              1);
}

TEST_F(SkillEffects, SampleSkillsShowAsIconsTextsAndEffects) {
    registry().debugSwitch.isForceHitSkillProbSuceess = true;
    // The order counts: the icons are listed with the newest first, so 40372, cast last, has to be
    // at the front.
    for (const int id : {10312, 20112, 10212, 10112, 20372, 40372}) cast(slotOf({id}));
    const auto& shown = *foe()->info.charBuffSkillObj;
    ASSERT_EQ(shown.skillAllList.size(), 3u);
    EXPECT_EQ(shown.skillAllList.front()->skillId, 40372);
    EXPECT_EQ(shown.curStatSkillObj->skillId, 10212);  // a stun goes before newer ones
    EXPECT_TRUE(player.waitFor([&] { return player.shown("StatFX_Special_Stun_head"); }, 2));
    player.seconds(0.7f);
    picture("skills_buffs");
    registry().LocalMgr()->DoShowUISkillDebug(true);
    player.frames(2);
    picture("skills_overlay");
    EXPECT_NE(player.textOf("Team1/Listitem").find("HP : [b]1000"), std::string::npos);
    // The icon object stays the same over the turns, so the blinking can be looked for on it
    // later.
    const auto icon = me()->view->hpBar->object().find("Plate/SkillIconList/0");
    EXPECT_FALSE(icon->get<TweenIconObject>());
    nextTurn();
    nextTurn();
    me()->RefleshSkill();
    EXPECT_TRUE(icon->get<TweenIconObject>()) << "it blinks in its last turn";
    registry().LocalMgr()->Remove_SkillAll();
    EXPECT_FALSE(player.shown("StatFX_Special_Stun_head"));
}

class TargetRules : public SkillTest {
protected:
    // The chosen ones as "h0 g2": the side and the place in its list.
    std::string select(JTargetData row, bool onlyActivated = false) const {
        // Fills in what a row leaves out. A MaxRangeNumber of 0 becomes 9, enough for the players
        // on the field, while -1 is passed on and chooses nobody.
        row.Id = 1;
        for (std::string* stat : {&row.Stat, &row.RefStatId})
            if (stat->empty()) *stat = "None";
        if (row.MaxRangeNumber == 0) row.MaxRangeNumber = 9;
        ZVInGameTargetSelectData rule;
        rule.SetInfo(row);
        std::vector<std::string> names;
        // foe(1) is handed over as the target at hand, while the team's current opponent is
        // foe(0). That is how g0 and g1 show which of the two a rule took. An empty entry is
        // written as "-".
        for (const CharacterRef& c : rule.GetSelectTargetList({&rule, me(), foe(1), random}, onlyActivated))
            names.push_back(!c ? "-" : (c->info.teamTypeNo == 1 ? "h" : "g") + std::to_string(c->info.formationNo));
        return engine::join(names, " ");
    }
};

TEST_F(TargetRules, PoolsFiltersAndOrders) {
    const auto& inside = home().info.insideCharCtrList;
    // This leaves h0 to h3 with 500, 1000, 300 and 1000 health, so that half, less than half and a
    // tie all occur.
    for (int i = 0; i < 4; ++i) {
        inside[i]->SetCharUpdateStat(Stat::Health, std::array{-500.f, 0.f, -700.f, 0.f}[i], 0);
        inside[i]->info.playerType = eElementalType(std::array{1, 3, 3, 2}[i]);
        inside[i]->info.subPlayerType = eAttributeType(std::array{5, 2, 5, 1}[i]);
        inside[i]->info.charData->TeamId = i;
    }
    // A player passes if one of the lists fits: element 1 lets in h0 and attribute 2 lets in h1. A
    // list that begins with 0 is left aside, so h0 is missing although its element 1 follows.
    // ConditionType 2 takes in h0 with exactly half its health, and 4 does not. In these sorts the
    // equals h1 and h3 keep their order. An included player comes first and uses up one of the
    // places, so two places give g0 and h1.
    const std::pair<JTargetData, const char*> cases[] = {
        {{.Type = 1}, "h0"},
        {{.Type = 2}, "g0"},
        {{.Type = 8}, "g1"},
        {{.Type = 4, .MaxRangeNumber = 1}, "g1"},
        {{.Team = 1, .Type = 3}, "h1 h2 h3"},
        {{.Team = 1, .Type = 6}, "h4"},
        {{.Team = 1, .Type = 9}, "h1"},
        {{.Team = 3, .Type = 5, .MaxRangeNumber = 5}, "h0 h1 h2 h3 g0"},
        {{.Team = 0, .Type = 5}, ""},
        {{.Team = 1, .Type = 5, .MaxRangeNumber = -1}, ""},
        {{.Team = 1, .Type = 5, .ElementType = {1}, .AttributeType = {2}}, "h0 h1"},
        {{.Team = 1, .Type = 5, .ElementType = {0, 1}, .TeamId = {2, 3}}, "h2 h3"},
        {{.Team = 1, .Type = 5, .ConditionType = 2, .Stat = "Health", .RefStatId = "HealthMax", .RefValuePer = 50},
         "h0 h1 h3"},
        {{.Team = 1, .Type = 5, .ConditionType = 4, .Stat = "Health", .RefStatId = "HealthMax", .RefValuePer = 50},
         "h1 h3"},
        {{.Team = 1, .Type = 5, .Condition = 3, .Stat = "Health"}, "h2 h0 h1 h3"},
        {{.Team = 1, .Type = 5, .Condition = 4, .Stat = "Health"}, "h1 h3 h0 h2"},
        {{.Team = 1, .Type = 3, .MaxRangeNumber = 2, .IncludeType = 1}, "g0 h1"},
        {{.Team = 1, .Type = 3, .IncludeType = 2, .ExcludeType = 2}, "h1 h2 h3"}};
    for (const auto& [rule, chosen] : cases) EXPECT_EQ(select(rule), chosen) << engine::toJson(rule);
    EXPECT_EQ(random->randomUsdCount, 0);
}

// h3 has the least health and changes places with h1, which puts h2 before h1 although they are
// equal. A stable sort would give h3 h1 h2.
TEST_F(TargetRules, OfThreeEqualsCanChangePlaces) {
    home().info.insideCharCtrList[3]->SetCharUpdateStat(Stat::Health, -1, 0);
    EXPECT_EQ(select({.Team = 1, .Type = 3, .Condition = 3, .Stat = "Health"}), "h3 h2 h1");
}

// Three candidates mean three draws, even though the provokers then take both places. h0 provoked
// last and goes first, although this Type leaves out the caster himself.
TEST_F(TargetRules, ARandomOrderDrawsForEachAndPutsTheLatestProvokerFirst) {
    home().info.enemyTargetingForceCharCtrList = {home().info.insideCharCtrList[2], me()};
    EXPECT_EQ(select({.Team = 1, .Type = 3, .Condition = 2, .MaxRangeNumber = 2}), "h0 h2");
    EXPECT_EQ(random->randomUsdCount, 3);
}

// Without a filter or a sort the empty target stays in the list as an entry. Whoever uses the list
// has to check for it, and the cast below must make no hit object from it.
TEST_F(TargetRules, AnAbsentTargetIsSkippedInFiltersAndSorts) {
    home().info.curEnemyDefCharCtr = nullptr;
    EXPECT_EQ(select({.Type = 2}), "-");
    EXPECT_EQ(select({.Type = 2, .ElementType = {1}}), "");
    EXPECT_EQ(select({.Type = 2, .Condition = 1}), "");
    cast(Skill{.effect = Effect::Damage});
    EXPECT_TRUE(engine::world().all<ZVInGameSkillHitObject>().empty());
}

}  // namespace
}  // namespace zorvane
