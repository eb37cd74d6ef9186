/*
 * Plays real matches through the states of the playing manager and checks what each turn leaves
 * behind. begin() brings a match to its first choice with chance and damage switched off, attack()
 * answers an open choice, and the TurnLog tells when that turn has been judged. A test waits for
 * the choice to open before it attacks, and takes the rivals' turn from the log before it expects
 * the next choice. Much is set directly in the turn info, which play() returns by reference, so
 * its values change under the test as the match goes on.
 */
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/throws/zv_in_game_shoot_base.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/results/battle_reports.h"
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"
#include "tests/match/turn_log.h"

namespace zorvane {
namespace {

using Check = eTurnCheckType;
using Offence = eOffenceActionType;
using Reaction = eCatcherActionType;
using Status = eGamePlayingStatus;
using enum eInGameRule;

float health(const CharacterRef& character) { return character->GetCharStatApplyValue(eCharacterStat::Health); }

// The damage struct has static switches of its own, which are cleared so that the blow lands even
// where begin() has ruled out damage. Rounding up makes sure that a fraction of health is taken
// too: 99.5 becomes a blow of 100.
void strike(const CharacterRef& target, const CharacterRef& attacker, float amount) {
    ZVInGameDamageStruct::debugSwitch = {};
    target->DoApplyDamage(ZVInGameDamageStruct::MakeSecond(attacker, target, static_cast<int>(std::ceil(amount))));
}

void lock(const CharacterRef& character, eAbilityLock lock) {
    character->info.noUseSwitch.AddNoUseSwitchInfo(
        std::make_shared<ZVInGameCharNoUseSwitchStruct>(ZVInGameCharNoUseSwitchStruct{lock}));
}

class Turns : public MatchTest {
protected:
    // Up to the first choice, at the highest speed and without the jump ball. Nobody is hurt unless the test says so.
    void begin(eTeamType first, eInGameRule rule = INGAME_STORY) {
        // The log is started and the switches are set before play begins, so that no state is
        // missed and the first side is already fixed. The assertions end only begin(), not the
        // test that called it.
        enter(rule);
        log = TurnLog::Start();
        forced().isSkipJumpBall = forced().isForceStartOffenceTeam = forced().isForceNoDamage = true;
        forced().forceStartOffenctTeam = first;
        ASSERT_TRUE(reach(eGameStatus::PlayingStart));
        turns().DoActionToggleGameSpeed(eBattleSpeed::X4);
        // The player's side is ready when the blocks can be chosen. For the rivals it is enough
        // that control is awaited, as nobody has to choose.
        ASSERT_TRUE(first == eTeamType::Team_Left ? choiceOpens() : comesTo(Status::WaitingControl));
    }
    bool comesTo(Status status) {
        return player.waitFor([&] { return play().curGamePlayingStatus == status; }, 30);
    }
    bool choiceOpens() {
        // The state alone is not enough, because the selection may still be held back while it
        // lasts.
        return player.waitFor(
            [] { return play().curGamePlayingStatus == Status::WaitingControl && !play().isSelectBlock; });
    }
    // Only a turn logged after the call is returned, never one that is already there. The
    // reference points into the log and may break when the next turn is added, so it is copied
    // wherever it has to last. If no turn comes, the access throws after the log has been printed.
    const TurnLog::Turn& nextTurn() {
        const size_t before = log->turns.size();
        EXPECT_TRUE(player.waitFor([&] { return log->turns.size() > before; }, 30)) << log->text();
        return log->turns.at(before);
    }
    // The open choice is answered as a block would answer it.
    TurnLog::Turn attack(Offence offence) {
        // The selection is closed first, as after a real pick, and the manager is started last,
        // when attacker, target and kind are all in place.
        turns().SetBlockSelectable(false);
        play().curOffenceType = offence;
        play().curOfnCharCtr = home().info.insideCharCtrList.back();
        play().curDefCharCtr = guests().info.EnemyTargetingCharCtr;
        // Every answer counts as two merged blocks, which is why one pass raises the pass count by
        // 2.
        play().curAddPassLevel = 2;
        // For a pass the target is a teammate in the other line. It is looked up only now, since
        // the thrower has to be known.
        if (offence == Offence::Pass) play().curDefCharCtr = turns().DoSelectOffencePassCatcherInOtherLine();
        turns().DoActionGamePlaying(Status::TurnActionStart);
        return nextTurn();
    }
    // This stays in force until it is changed, and so also meets the rivals' throws.
    static void react(Reaction reaction) {
        forced().isForceCatcherAction = true;
        forced().forceCatcherActionType = reaction;
    }

    static ZVInGamePlayingManager::ManagerInfo& play() { return turns().info; }
    static ZVInGamePlayingManager::DebugSwitch& forced() { return turns().debugSwitch; }
    engine::Ref<TurnLog> log;
};

TEST_F(Turns, TheJumpBallEndsWithTheAttackersAndTheChosenSpeed) {
    engine::device().settings.setInt("INGAME_FASTPLAY_1", 5);
    start();
    EXPECT_FALSE(turns().IsGamePlaying());
    // The stored speed waits for the jump ball: the scale is still 1 here and becomes 6.6 once
    // play has begun.
    EXPECT_EQ(engine::world().time().scale, 1);
    player.seconds(3.2f);
    picture("jump_ball");
    ASSERT_TRUE(player.waitFor([] { return turns().IsGamePlaying(); }));
    EXPECT_EQ(play().curHasBallCharCtr()->info.myTeamCtr, play().ofnTeamCtr);
    EXPECT_TRUE(play().curHasBallCharCtr()->IsInside());
    EXPECT_FLOAT_EQ(engine::world().time().scale, 6.6f);
}

TEST_F(Turns, TheRuleOverridesWhatIsStoredAndARunOfBattlesOverridesBoth) {
    engine::device().settings.setInt("INGAME_AUTOPLAY_1", 1);
    engine::device().settings.setInt("INGAME_AUTOPLAY_7", 1);
    // Each call starts a new match, because what is stored and what the rule says are put together
    // at the start.
    const auto chosen = [&](eInGameRule rule) {
        start(rule);
        return std::tuple(forced().isAutoPlay, forced().isFullAutoMode, forced().battleSpeed);
    };
    EXPECT_EQ(chosen(INGAME_STORY), std::tuple(true, false, eBattleSpeed::BASE));
    EXPECT_EQ(chosen(INGAME_MAINLEAGUE), std::tuple(false, false, eBattleSpeed::BASE));
    EXPECT_EQ(chosen(INGAME_CLUBBATTLE), std::tuple(true, true, eBattleSpeed::X2));
    GameManager::ins()->isRepeatBattle = true;
    GameManager::ins()->SetRepeatBattleSpeed(eRepeatBattleSpeed::X4);
    EXPECT_EQ(chosen(INGAME_SUB_STORY), std::tuple(true, false, eBattleSpeed::X4));
    // Changes made during a run must not be stored, so the same rule has to come back to manual
    // play at base speed once the run is over.
    turns().DoActionToggleAuto(true);
    turns().DoActionToggleGameSpeed(eBattleSpeed::X2);
    GameManager::ins()->isRepeatBattle = false;
    EXPECT_EQ(chosen(INGAME_SUB_STORY), std::tuple(false, false, eBattleSpeed::BASE)) << "those were the run's own";
}

TEST_F(Turns, AShotEndsAsItsTargetReactsAndTheSidesChange) {
    // A catch does not stop a power shot, and a heal that has nothing to use ends as no action.
    // The sides change after these as well.
    const std::tuple<Offence, Reaction, Check> cases[] = {
        {Offence::NormalShoot, Reaction::Normal, Check::Damage},
        {Offence::NormalShoot, Reaction::Dodge, Check::Dodge},
        {Offence::NormalShoot, Reaction::PerfectCatch, Check::PercectCatch},
        {Offence::MissShoot, Reaction::Normal, Check::Miss},
        {Offence::PowerShoot, Reaction::Catch, Check::Damage},
        {Offence::Heal, Reaction::Normal, Check::OfnNoAction},
    };
    begin(eTeamType::Team_Left);
    int round = 0;
    for (const auto& [offence, reaction, check] : cases) {
        SCOPED_TRACE(engine::enumName(check));
        ASSERT_TRUE(choiceOpens());
        // A round holds a turn of each side, so the count goes up by one for each pass through the
        // loop.
        EXPECT_EQ(play().curPlayingTurnCount, ++round);
        EXPECT_EQ(play().curHasBallCharCtr()->info.teamTypeNo, 1);
        react(reaction);
        EXPECT_EQ(attack(offence).check, check);
        // Taking the rivals' turn here also keeps it from being mistaken for the result of the
        // next attack.
        EXPECT_FALSE(nextTurn().isPlayers);
    }
    EXPECT_EQ(play().useCountPowerSkill, 1);
}

TEST_F(Turns, ACatcherKeepsTheBallHoweverLongItTakesToGetHoldOfIt) {
    begin(eTeamType::Team_Left);
    // The first round is a plain catch. In the second the target is hit critically and still has
    // to end up with the ball.
    forced().isForceOffenceType = true;
    for (const Reaction reaction : {Reaction::Catch, Reaction::Normal}) {
        SCOPED_TRACE(engine::enumName(reaction));
        ASSERT_TRUE(choiceOpens());
        react(reaction);
        forced().isForceCritical = reaction == Reaction::Normal;
        // The catcher is taken from the copied turn, because the turn info moves on to other
        // characters as the sides change.
        const CharacterRef catcher = attack(Offence::NormalShoot).target;
        ASSERT_TRUE(comesTo(Status::WaitingControl));
        EXPECT_EQ(play().curHasBallCharCtr(), catcher);
        EXPECT_TRUE(catcher->view->goBall->activeInScene());
    }
}

TEST_F(Turns, TheBallLeavesNoEffectsToTheNextMatch) {
    start();
    // The ball is left once without a holder and once in the captain's hands, since its effects
    // hang on different parents.
    for (const bool isHeld : {false, true}) {
        turns().SetHasBallCharacter(isHeld ? home().info.captainCharCtr : nullptr, true);
        play().ballCtr->DoShowPassFx(2);
        play().ballCtr->DoShowTeamPassTrail(1);
        play().ballCtr->TeamPassTrailChangeParent(false);
        // The trail is remembered before the restart, after which the controller may no longer
        // point to it. It may be destroyed or merely switched off.
        const auto trail = play().ballCtr->curTeamPassTrail;
        match().Restart();
        ASSERT_TRUE(reach(eGameStatus::PlayingStart));
        EXPECT_FALSE(play().ballCtr->curPassBuff) << isHeld;
        EXPECT_FALSE(trail && trail->activeInScene()) << isHeld;
    }
}

TEST_F(Turns, PassesKeepTheBallAndCountUpToTheLimit) {
    begin(eTeamType::Team_Left);
    // A stolen pass would hand the ball over and end the chain, hence the lock.
    lock(guests().info.insideCharCtrList[0], eAbilityLock::isCantSteal);
    for (int passes = 1; passes <= 3; ++passes) {
        // Each pass crosses between the court and the outer line, so the holder's place flips
        // every time.
        const bool wasInside = play().curHasBallCharCtr()->IsInside();
        EXPECT_EQ(attack(Offence::Pass).check, Check::Pass);
        ASSERT_TRUE(choiceOpens());
        EXPECT_NE(play().curHasBallCharCtr()->IsInside(), wasInside);
        // Three passes of two blocks each give 2, 4 and 6.
        EXPECT_EQ(play().curPassCount, 2 * passes);
    }
    EXPECT_EQ(log->count(Status::TurnChange), 0);
    picture("after_passes");
    play().curOfnBlockAddDamagePercent = 35;
    attack(Offence::NormalShoot);
    // The count of 6 reaches the throw as the table's maximum, while the number of passes used
    // stays 3 and the running count starts again at 0.
    EXPECT_EQ(play().curDamageInfo->passCount, tables().GetGameFormulaData()->MaxPassN);
    EXPECT_EQ(play().curDamageInfo->ofnBlockAddDamagePercent, 35);
    EXPECT_EQ(play().useCountPass, 3);
    EXPECT_EQ(play().curPassCount, 0);
    nextTurn();
    EXPECT_EQ(play().curDamageInfo->ofnBlockAddDamagePercent, 0) << "the rivals had no part in the player's timing";
}

TEST_F(Turns, AccuratePassersLoseNoPassToClumsyRivals) {
    // The row is changed as a copy and loaded before the match begins. With base and minimum at 0,
    // only the passers' own accuracy can make the pass arrive.
    JGameFormulaData rules = *tables().GetGameFormulaData();
    rules.PassBasePer = rules.PassMin = 0;
    tables().SetTableJsonData(TABLEDATA::JGameFormula, R"({"array":[)" + engine::toJson(rules) + "]}");
    begin(eTeamType::Team_Left);
    for (const CharacterRef& passer : home().info.charCtrList)
        passer->AddCharUpdateStat(eCharacterStat::PassSuccess, 200, 0);
    EXPECT_EQ(attack(Offence::Pass).check, Check::Pass);
}

TEST_F(Turns, AnEnemysPassCountsOnceHoweverManyThePlayerMergedBefore) {
    begin(eTeamType::Team_Right);
    lock(home().info.insideCharCtrList[0], eAbilityLock::isCantSteal);
    // This stands for a value left over from the player's merging. The rivals' pass must add 1,
    // not 3.
    play().curAddPassLevel = 3;
    const auto pass = std::make_shared<ZVInGameUIPlayingBlockEnemyAIStruct>();
    pass->curBlockType = eGamePlayingBlockType::Offence_Pass;
    // A single pass is the whole list of the rivals' blocks, so their AI has nothing else to take.
    play().enemyAIMgr->info.offenceBlockSpwan.curOffenceBlockList = {pass};
    EXPECT_EQ(nextTurn().check, Check::Pass);
    EXPECT_EQ(play().curPassCount, 1);
}

TEST_F(Turns, AGhostTakesAPassThatHasNoReceiverAndLeavesAfterwards) {
    begin(eTeamType::Team_Left);
    lock(guests().info.insideCharCtrList[0], eAbilityLock::isCantSteal);
    // With the outer line empty there is no teammate to throw to.
    home().info.outsideCharCtrList.clear();
    attack(Offence::Pass);
    ASSERT_TRUE(choiceOpens());
    // The ghost is kept in a variable, since after its throw the ball belongs to somebody else.
    const CharacterRef ghost = play().curHasBallCharCtr();
    ASSERT_TRUE(ghost->info.isGhost);
    EXPECT_TRUE(ghost->object().activeSelf());
    attack(Offence::NormalShoot);
    EXPECT_FALSE(ghost->object().activeSelf());
}

TEST_F(Turns, AStolenPassGoesToTheOtherSide) {
    begin(eTeamType::Team_Left);
    guests().info.insideCharCtrList[0]->AddCharUpdateStat(eCharacterStat::StealProb, 10000, 0);
    CharacterRef nearest;
    // The nearest rival is worked out at the moment the action starts, while everybody still
    // stands where the pass finds them. The target at that time is the receiver; the turn that is
    // logged later names the thief instead.
    HangEventManager::Receive("OnTurnOffenceActionStart", log.get(), [&](const HangEventSendStruct&) {
        const engine::Vec3 goal = play().curDefCharCtr->object().worldPosition();
        nearest = std::ranges::min(guests().info.insideCharCtrList, {}, [&](const CharacterRef& one) {
            return (one->object().worldPosition() - goal).length();
        });
    });
    // Even then some arrive.
    while (log->turns.size() < 20 && attack(Offence::Pass).check == Check::Pass) ASSERT_TRUE(choiceOpens());
    const TurnLog::Turn stolen = log->turns.back();
    ASSERT_EQ(stolen.check, Check::PassSteal);
    EXPECT_EQ(stolen.target, nearest);
    ASSERT_TRUE(comesTo(Status::WaitingControl));
    EXPECT_EQ(play().ofnTeamCtr.get(), &guests());
    EXPECT_EQ(play().curHasBallCharCtr(), stolen.target);
}

TEST_F(Turns, EveryTeamPassEndsInTheTeamsShot) {
    begin(eTeamType::Team_Left);
    for (int group = 1; group <= 5; ++group) {
        SCOPED_TRACE(group);
        ASSERT_TRUE(choiceOpens());
        home().info.teamPassSkillGroupId = group;
        // A full gauge lets the captain call the team pass, and the pass must use all of it.
        home().info.captainCharCtr->SetCharUpdateStat(eCharacterStat::LeaderPoint, 100, 0);
        // One of the passes is played without any ghosts at hand, and has to end in its shot all
        // the same.
        if (group == 3) play().ghostCharacterList.clear();
        turns().DoActionSelectOffenceActionTeamPassSkill();
        if (group == 1) {
            player.seconds(0.9f);
            picture("team_pass");
        }
        const TurnLog::Turn turn = nextTurn();
        EXPECT_EQ(turn.offence, Offence::TeamPassShoot);
        EXPECT_EQ(turn.check, Check::Damage);
        EXPECT_EQ(turn.attacker->info.formationNo, 0);
        EXPECT_EQ(home().info.captainCharCtr->GetCharStatApplyValue(eCharacterStat::LeaderPoint), 0);
        if (group == 1) {
            // This is checked for the first group only, before other hits have been added to the
            // count.
            EXPECT_EQ(guests().info.teamActionCount.GetValue(eSkillActiveActionEventType::Damage), 3) << "it bounces";
        }
        for (const CharacterRef& ghost : play().ghostCharacterList) EXPECT_FALSE(ghost->object().activeSelf());
        // The rivals take their turn before the next group is set up, or the choice would not
        // open.
        nextTurn();
    }
    EXPECT_EQ(play().useCountTeamSkill, 5);
}

TEST_F(Turns, TheTargetIsNobodyWhoHidesAndAlwaysOneWhoProvokes) {
    begin(eTeamType::Team_Left);
    const auto inside = guests().info.insideCharCtrList;
    ASSERT_GE(inside.size(), 3u);
    // This refers to the team's own pointer, so it follows every change made below.
    const CharacterRef& target = guests().info.EnemyTargetingCharCtr;
    inside[0]->OnClick();
    EXPECT_EQ(target, inside[0]);
    lock(inside[1], eAbilityLock::isUntargetable);
    // A click on someone who cannot be targeted leaves the old target in place, and the step to
    // the next one passes over him.
    inside[1]->OnClick();
    EXPECT_EQ(target, inside[0]);
    turns().DoSelectNextEnemyTarget();
    EXPECT_EQ(target, inside[2]);

    turns().SetBlockSelectable(false);
    // Once the selection is closed, clicks change nothing.
    inside[0]->OnClick();
    EXPECT_EQ(target, inside[2]);
    // The forced list wins even over the lock, which is still on this character.
    guests().info.enemyTargetingForceCharCtrList = {inside[1]};
    turns().DoSelectNextEnemyTarget();
    EXPECT_EQ(target, inside[1]);
}

TEST_F(Turns, InALeagueTheWeakestOfTheBeatenElementIsTheTarget) {
    // The supporter is set before the line-up, which builds the guests from these data.
    account().competitionData.LeagueData.targetTeamInfoData.supporterId = 1010133;
    lineUp(INGAME_MAINLEAGUE);
    ASSERT_TRUE(guests().info.supporterCharCtr);
    EXPECT_EQ(guests().info.supporterCharCtr->charId, 1010133);
    const CharacterRef attacker = home().info.insideCharCtrList[0];
    const auto inside = guests().info.insideCharCtrList;
    attacker->info.playerType = eElementalType::FIGHTING;
    for (const CharacterRef& rival : inside) rival->info.playerType = eElementalType::NONE;
    // Rivals without an element are not beaten by any, so there is no favourite among them.
    EXPECT_EQ(turns().GetLeagueTargetCharacter(attacker), nullptr);

    inside[0]->info.playerType = eElementalType::COURAGE;
    inside[1]->info.playerType = inside[2]->info.playerType = eElementalType::PASSION;
    // Adding 1 minus the current health leaves exactly 1. This rival is the weakest of all but has
    // the wrong element, so picking the one with 2 shows that the element is asked for before the
    // health.
    inside[0]->AddCharUpdateStat(eCharacterStat::Health, 1 - health(inside[0]), 0);
    inside[2]->AddCharUpdateStat(eCharacterStat::Health, 2 - health(inside[2]), 0);
    EXPECT_EQ(turns().GetLeagueTargetCharacter(attacker), inside[2]);
    // With the favourite hidden, the other rival of the beaten element follows, though it has full
    // health.
    lock(inside[2], eAbilityLock::isUntargetable);
    EXPECT_EQ(turns().GetLeagueTargetCharacter(attacker), inside[1]);
}

TEST_F(Turns, AnEnemysSkillsComeWhenTheyAreDueAndNoMoreOftenThanAllowed) {
    begin(eTeamType::Team_Left);
    const CharacterRef enemy = guests().info.insideCharCtrList[0];
    ZVInGameCharacterData& data = *enemy->info.charData;
    // The first row is due from round 2, the second below half health, and the space and capital
    // in the first condition must not matter. The number of uses stands in SkillCount: the last
    // skill of the second row has none and is never used.
    data.refAiTableData = {
        Row(JAIData{.ConditionType = " Turn", .TurnValue = 2, .SkillGroupId = {0, 9}, .SkillCount = {5, 2}}),
        Row(JAIData{.ConditionType = "health", .HealthPercent = 50, .SkillGroupId = {9, 9}, .SkillCount = {1}})};
    // The counts need a row for each row of the table and a column for each skill.
    data.dic_AiSkillCount = {{0, 0}, {0, 0}};
    using Counts = std::vector<std::vector<int>>;
    // The player does nothing in a round; its own turn and the rivals' are both taken from the log
    // before the counts are read.
    const auto afterARound = [&] {
        EXPECT_TRUE(choiceOpens());
        turns().DoNoAction();
        nextTurn();
        nextTurn();
        return data.dic_AiSkillCount;
    };
    EXPECT_EQ(afterARound(), (Counts{{0, 0}, {0, 0}}));
    EXPECT_EQ(afterARound(), (Counts{{0, 1}, {0, 0}}));
    // Losing 0.6 of it leaves 40 percent, which is below the 50 of the second row. In the round
    // after that both limits of 2 and 1 are reached, and nothing more is counted.
    enemy->AddCharUpdateStat(eCharacterStat::Health, -0.6f * health(enemy), 0);
    EXPECT_EQ(afterARound(), (Counts{{0, 2}, {1, 0}}));
    EXPECT_EQ(afterARound(), (Counts{{0, 2}, {1, 0}}));
}

TEST_F(Turns, WhoeverIsHealedInTimeStaysOnTheCourt) {
    begin(eTeamType::Team_Left);
    const CharacterRef enemy = guests().info.insideCharCtrList[0];
    // The stat is changed directly, so the listener has to be called by hand. It puts the
    // character on the list of the fallen at 0 and takes it off again at 1.
    enemy->AddCharUpdateStat(eCharacterStat::Health, -health(enemy), 0);
    enemy->info.onChangeHPListener();
    EXPECT_EQ(play().curDeadCharCtrList.size(), 1u);
    enemy->AddCharUpdateStat(eCharacterStat::Health, 1, 0);
    enemy->info.onChangeHPListener();
    EXPECT_TRUE(play().curDeadCharCtrList.empty());
}

TEST_F(Turns, WhoFallsWithTheBallAsATurnBeginsLeavesItOnTheCourt) {
    begin(eTeamType::Team_Right);
    CharacterRef fallen;
    // The handler stays registered for the whole match, but acts once, at the first start of a
    // turn in which the home side attacks.
    HangEventManager::Receive("OnGameTurnStart", log.get(), [&](const HangEventSendStruct&) {
        if (fallen || play().ofnTeamCtr.get() != &home()) return;
        fallen = play().curHasBallCharCtr();
        if (fallen) strike(fallen, {}, health(fallen));
    });
    ASSERT_TRUE(player.waitFor([&] { return bool(fallen); }, 30));
    // The choice can open only if the ball has found a living holder in the same team.
    ASSERT_TRUE(choiceOpens());
    EXPECT_TRUE(fallen->info.isDead);
    EXPECT_EQ(play().curHasBallCharCtr()->info.myTeamCtr.get(), &home());
    EXPECT_FALSE(play().curHasBallCharCtr()->info.isDead);
}

TEST_F(Turns, TheClockGoesOnWithTheNextChoiceHoweverManyHaveFallenBeforeIt) {
    begin(eTeamType::Team_Left);
    const auto fellOne = [] {
        const CharacterRef last = guests().info.insideCharCtrList.back();
        strike(last, {}, health(last));
    };
    // One rival falls before the throw and another as the rivals' turn starts. Each fall may hold
    // the clock, and it has to run again after both, with three of the five left.
    HangEventManager::Receive("OnGameTurnStart", log.get(), [&](const HangEventSendStruct&) { fellOne(); });
    fellOne();
    attack(Offence::NormalShoot);
    ASSERT_TRUE(comesTo(Status::WaitingControl));
    EXPECT_EQ(guests().info.aliveCharCtrList.size(), 3u);
    EXPECT_FALSE(play().gamePlayingTimer->isPause);
}

TEST_F(Turns, AClockThatRunsOutDuringAChoiceEndsPlayWithADraw) {
    begin(eTeamType::Team_Left);
    // The home side now has more players left, yet a clock that runs out still gives no winner.
    guests().info.aliveCharCtrList.pop_back();
    turns().DoNoAction();  // still on its way when time is up
    // These two values make the timer end at its next step.
    play().gamePlayingTimer->applyFinishLoop = 1;
    play().gamePlayingTimer->applyFinishTime = 0;
    ASSERT_TRUE(comesTo(Status::Finish));
    // A turn asked for after the end is not begun, while the result is still let through, and only
    // once.
    turns().DoActionGamePlaying(Status::TurnActionStart);
    turns().DoActionGamePlaying(Status::GamePlayResult);
    EXPECT_EQ(log->count(Status::TurnActionStart), 0);
    EXPECT_EQ(log->count(Status::GamePlayResult), 1);
    EXPECT_EQ(play().curPlayTime, 600);
    EXPECT_EQ(play().winTeamCtr, nullptr);
}

TEST_F(Turns, AClockThatRunsOutDuringAThrowLetsItLand) {
    begin(eTeamType::Team_Right);
    // The throw is already under way when time is up. Play must end after the turn has been
    // judged, so exactly one turn stands in the log.
    ASSERT_TRUE(comesTo(Status::TurnActionStart));
    play().gamePlayingTimer->applyFinishLoop = 1;
    play().gamePlayingTimer->applyFinishTime = 0;
    ASSERT_TRUE(comesTo(Status::Finish));
    EXPECT_EQ(log->turns.size(), 1u);
}

TEST_F(Turns, WinnersHoldTheirHeadsUpHoweverTiredTheyAre) {
    begin(eTeamType::Team_Left);
    forced().isForceAllKillEnemyTeam = true;
    forced().isForceNoDamage = false;
    // Losing four fifths of their health makes the winners tired, which has a pose of its own. It
    // must not show once the winning pose is over.
    for (const CharacterRef& winner : home().info.charCtrList) strike(winner, {}, health(winner) * 0.8f);
    attack(Offence::PowerShoot);
    ASSERT_TRUE(comesTo(Status::GamePlayResult_Animation));
    const auto someoneIs = [](std::string_view state) {
        return std::ranges::any_of(home().info.charCtrList, [state](const CharacterRef& winner) {
            return winner->view->animFront->state().starts_with(state);
        });
    };
    ASSERT_TRUE(player.waitFor([&] { return someoneIs("walk"); }));
    ASSERT_TRUE(player.waitFor([&] { return someoneIs("winning"); }));
    ASSERT_TRUE(player.waitFor([&] { return !someoneIs("winning"); }));
    // The next pose needs a moment to set in before it can be judged.
    player.frames(2);
    EXPECT_FALSE(someoneIs("idel2"));
}

TEST_F(Turns, AReplayInPlaceKnowsNothingOfTheBattleBefore) {
    begin(eTeamType::Team_Left);
    forced().isForceAllKillEnemyTeam = true;
    forced().isForceNoDamage = false;
    attack(Offence::PowerShoot);
    ASSERT_TRUE(comesTo(Status::GamePlayResult_Animation));
    EXPECT_EQ(play().winTeamCtr.get(), &home());
    player.seconds(0.8f);
    picture("closing_scene");

    // The battle starts over without leaving the scene, so everything counted before has to be
    // cleared by the reset.
    match().ResetGame();
    match().GameActionForGameStatus(eGameStatus::Ready);
    ASSERT_TRUE(choiceOpens());
    EXPECT_EQ(log->count(Status::Finish), 0);
    EXPECT_EQ(play().winTeamCtr, nullptr);
    EXPECT_EQ(match().GetStageClearCondition(BattleResultConditionId::STAGE_CLEAR), 0);
    EXPECT_EQ(play().useCountPowerSkill, 0);
    EXPECT_EQ(play().passCountMax, tables().GetGameFormulaData()->MaxPassN);
    // A small time shows that the clock was set back, and passing 5 shows that it runs again.
    EXPECT_LT(play().curPlayTime, 5);
    EXPECT_TRUE(player.waitFor([] { return play().curPlayTime > 5; }));
}

TEST_F(Turns, EachStarAsksForItsOwnDeed) {
    using enum BattleResultConditionId;
    lineUp();
    // Every counter gets a number of its own, so a condition that reads the wrong one gives a
    // wrong result. The list below must keep this order: 1 for the team skill up to 5 for the
    // time, which is the time played.
    play().useCountTeamSkill = 1;
    play().useCountPass = 2;
    play().useCountSpecialSkill = 3;
    play().useCountDoubleShot = 4;
    play().curPlayTime = 5;
    for (int count = 0; const auto condition : {USE_TEAMSKILL, USE_PASS, USE_SPECIALSKILL, USE_DOUBLESHOT, REMAIN_TIME})
        EXPECT_EQ(match().GetStageClearCondition(condition), ++count);
}

TEST_F(Turns, AnAthleticTargetRisesALevelWithWhatWasLeftOfTheBlow) {
    start(INGAME_ATHLETIC);
    const CharacterRef target = guests().info.charCtrList.front();
    float beaten = 0;
    for (int level = 2; level <= 4; ++level) {
        // A level counts with its full health as soon as it is beaten.
        beaten += target->GetCharStatApplyValue(eCharacterStat::HealthMax);
        // The blow is 10 more than the target has left, and those 10 are taken from the next
        // level. They are not part of the total until that level falls too or the report is made.
        strike(target, home().info.captainCharCtr, health(target) + 10);
        // The rise happens while the fallen are taken out, and since no turn is running the step
        // is called directly.
        turns().DoActionOutForDeadCharList({});

        const float full = tables().GetEnemyData(tables().GetAthleticLevelData(level)->EnemyId)->Health;
        EXPECT_EQ(play().athleticLastLevel, level);
        EXPECT_EQ(play().athleticTotalDamage, beaten);
        EXPECT_EQ(target->GetCharStatApplyValue(eCharacterStat::HealthMax), full);
        EXPECT_EQ(health(target), full - 10);
    }
    reports::athletic(match(), {});  // with what the last one has lost
    EXPECT_EQ(play().athleticTotalDamage, beaten + 10);
}

TEST_F(Turns, ReflectedDamageComesBackWhenTheActionIsOver) {
    begin(eTeamType::Team_Left);
    forced().isForceNoDamage = false;
    react(Reaction::Normal);
    guests().info.EnemyTargetingCharCtr->AddCharUpdateStat(eCharacterStat::DamageReflection, 50, 0);
    // The last one inside is the thrower that attack() picks.
    const float before = health(home().info.insideCharCtrList.back());
    // The attacker's health is read when the turn is judged, by which time the reflected part must
    // have been taken and the object for it cleared.
    EXPECT_LT(health(attack(Offence::NormalShoot).attacker), before);
    EXPECT_FALSE(play().isReflectionTurn);
    EXPECT_EQ(play().damageReflectionObject, nullptr);
}

TEST_F(Turns, WhenTheLastOfBothTeamsGoAtOnceThePlayerWins) {
    begin(eTeamType::Team_Left);
    // Each team is cut down to one player with nobody outside to step in, so a single blow leaves
    // it empty.
    for (ZVInGameTeamController* team : {&home(), &guests()}) {
        team->info.insideCharCtrList.resize(1);
        team->info.outsideCharCtrList.clear();
        team->info.aliveCharCtrList = team->info.insideCharCtrList;
        const CharacterRef last = team->info.insideCharCtrList.front();
        strike(last, {}, health(last));
    }
    turns().DoNoAction();
    ASSERT_TRUE(comesTo(Status::GamePlayResult));
    // The home side has lost everybody as well and is marked so, but it is still named the winner.
    EXPECT_TRUE(home().info.isLose);
    EXPECT_EQ(play().winTeamCtr.get(), &home());
    EXPECT_EQ(log->count(Status::TurnChange), 0);
}

TEST_F(Turns, TheSupporterStaysForTheResultPageOfASingleWin) {
    begin(eTeamType::Team_Left);
    guests().info.aliveCharCtrList.pop_back();
    // This refers to the pointer in the account, so it shows when the result step clears it.
    const auto& supporter = account().userData.teamInfoData.SupporterInfo = std::make_shared<FriendInfo>();
    match().SetRepeatBattle(true);
    for (const int matches : {1, 2}) {
        GameManager::ins()->maxRepeatBattleCount = matches;
        turns().DoActionGamePlayResult({});
        EXPECT_EQ(bool(supporter), matches == 1);
    }
}

TEST_F(Turns, TheNextRaidTeamComesInBeforeTheSidesChange) {
    begin(eTeamType::Team_Left, INGAME_RAID);
    // The inner team is struck down each turn until the second raid team appears. The limit on
    // turns ends the loop if it never does.
    while (home().info.raidTeamIndex == 0 && log->turns.size() < 10) {
        ASSERT_TRUE(choiceOpens());
        for (const CharacterRef& player : home().info.insideCharCtrList) strike(player, {}, health(player));
        turns().DoNoAction();
        // The places must be filled again by the time the sides change, as the next turn looks for
        // its target there.
        ASSERT_TRUE(comesTo(Status::TurnChange));
        EXPECT_FALSE(home().info.insideCharCtrList.empty());
    }
    EXPECT_EQ(home().info.raidTeamIndex, 1);
    EXPECT_TRUE(choiceOpens());
}

TEST_F(Turns, AThrowFliesIsCaughtAndHits) {
    begin(eTeamType::Team_Right);
    forced().isForceOffenceType = true;
    forced().isForceNoDamage = false;
    // Auto play lets the throws follow each other without answers, and the base speed makes the
    // phases long enough to be caught.
    turns().DoActionToggleAuto(true);
    turns().DoActionToggleGameSpeed(eBattleSpeed::BASE);
    const auto shotIs = [&](eShootActionStatus phase) {
        return player.waitFor(
            [&] {
                const auto& shot = turns().curShootInfo;
                // The shot must belong to the current damage, or the finished one of the turn
                // before would be taken for this one.
                return shot && shot->damageInfo == play().curDamageInfo && shot->curActionStatus == phase;
            },
            30);
    };
    react(Reaction::Normal);
    ASSERT_TRUE(shotIs(eShootActionStatus::Ball));
    // The target is copied, because the turn info names somebody else as soon as the next turn
    // starts.
    const CharacterRef target = play().curDefCharCtr;
    const float before = health(target);
    player.seconds(0.12f);
    picture("throw_in_flight");
    ASSERT_TRUE(player.waitFor([&] { return health(target) < before; }));
    player.seconds(0.12f);
    picture("hit");

    // From here on the throws are to be caught, and the wait goes on until one has reached the end
    // of its catch.
    react(Reaction::PerfectCatch);
    ASSERT_TRUE(shotIs(eShootActionStatus::Catch_Finish));
    player.seconds(0.2f);
    picture("catch");
    EXPECT_EQ(nextTurn().check, Check::PercectCatch);
}

}  // namespace
}  // namespace zorvane
