/*
 * Plays whole story matches on auto play and checks that the skills used leave no stats, targeting
 * or locks behind, then checks the skill tables themselves. The match test fills the account with
 * characters, picks team and stage by seed, samples both teams while the match runs, and removes
 * all skills before it looks for leftovers. The table tests play nothing: they hold characters,
 * enemies, skills and target rules against each other. The last test lines up one stage and
 * triggers the enemy's skill choice by hand.
 */
#include <set>

#include "engine/base/numbers.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "game/tables/character_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"
#include "tests/match/turn_log.h"

namespace zorvane {
namespace {

class SkillMatches : public MatchTest {
protected:
    // Serials run on from here without a gap, so a test can reach any recruit by adding a number
    // below the count that recruitEverybody returns.
    static constexpr int kFirstSerial = 100;

    // One transcended character of each person, with every skill. Returns how many there are.
    static int recruitEverybody() {
        // The first row with a skill group stands for its person. Rows without a group are skipped
        // before the insertion, so they do not use up the person for a later row.
        std::set<int> persons;
        for (const Row<JCharacterData>& row : tables().GetTableData<TABLEDATA::JCharacter>()) {
            if (row->SkillGroupId == 0 || !persons.insert(row->CharPersonId).second) continue;
            const auto character = std::make_shared<UserCharacterInfo>();
            // The person is already in the set at this point, hence the minus one: the first
            // recruit gets 100, the second 101.
            character->ConvertUserCharacterData({.sn = kFirstSerial + std::ssize(persons) - 1,
                                                 .characterId = row->Id,
                                                 .level = 20,
                                                 .offenceSkillLevel = 10,
                                                 .powerShootLevel = 10,
                                                 .defenceSkillLevel = 10,
                                                 .transcendGrade = 1,
                                                 .transcendSkillLevel = 1});
            account().userData.SetUserCharacterDataInLogin(character);
        }
        return static_cast<int>(persons.size());
    }

    // Call this after all skills were removed, since a skill that still runs may rightly hold
    // stats and locks.
    static void expectNothingLeft(const ZVInGameTeamController& team) {
        EXPECT_TRUE(team.info.enemyTargetingForceCharCtrList.empty());
        for (const CharacterRef& character : team.info.charCtrList) {
            // Groups are told apart by the start of their code name, so buffs from other sources
            // may stay on the character.
            for (const StatGroupPtr& group : character->info.statObject.StatList)
                EXPECT_FALSE(group->codeName.starts_with("SkillStat_")) << group->codeName;
            // The loop walks the numeric values from 0 up to and including isCantSteal; a lock
            // with a higher value would not be looked at.
            for (int lock = 0; lock <= static_cast<int>(eAbilityLock::isCantSteal); ++lock)
                EXPECT_FALSE(character->HasLock(eAbilityLock(lock))) << engine::enumName(eAbilityLock(lock));
        }
    }
};

// MATCH_SEEDS=200 plays that many. The seeds go round all persons and the later stages.
TEST_F(SkillMatches, EndAndLeaveNoStatOrLockBehind) {
    const char* asked = std::getenv("MATCH_SEEDS");
    const int seeds = asked ? engine::parseNumber<int>(asked).value() : 2;
    const int persons = recruitEverybody();
    const Rows<JStoryStageData> stages = tables().GetTableData<TABLEDATA::JStoryStage>();
    // Collects over all seeds which skills were seen lasting on somebody. If it stayed empty, the
    // checks for leftovers would have proved nothing.
    std::set<int> lasted;
    for (int seed = 1; seed <= seeds; ++seed) {
        SCOPED_TRACE(seed);
        // Each seed moves the team on by seven recruits and wraps at the end. With 30 persons,
        // seed 1 takes serials 107 to 111, and seed 4 takes 128, 129, 100, 101 and 102. Five
        // different members need at least five persons.
        const auto sn = [&](int place) { return kFirstSerial + (seed * 7 + place) % persons; };
        account().userData.UpdateUserTeam({1, sn(0), sn(1), sn(2), sn(3), sn(4), sn(1)});
        // seed % 13 lies between 0 and 12, so the index lies between 7 and 19: seed 1 plays
        // stages[18], seed 13 stages[19]. The table needs at least twenty rows.
        account().storyData.curStoryStageData = stages[19 - seed % 13];
        // Team and stage must be in the account by now, because the start is told no more than the
        // rule and the seed.
        start(eInGameRule::INGAME_STORY, seed);
        const engine::Ref<TurnLog> log = TurnLog::Start();
        turns().DoActionToggleAuto(true);
        turns().DoActionToggleGameSpeed(eBattleSpeed::X4);
        const auto isOver = [&] { return log->count(eGamePlayingStatus::GamePlayResult) > 0; };
        bool playsOnWithoutHealth = false;
        // The condition is also the probe: each time it is asked, it samples both teams before it
        // answers. What appears and vanishes between two calls goes unnoticed.
        player.waitFor(
            [&] {
                for (const ZVInGameTeamController* team : {&home(), &guests()}) {
                    for (const CharacterRef& character : team->info.charCtrList)
                        for (const auto& stat : character->info.addSkillStatList)
                            if (stat) lasted.insert(stat->skillId);
                    // Empty health counts against the match only while it waits for control, and
                    // only for characters in insideCharCtrList. The |= keeps a finding from an
                    // earlier sample.
                    if (turns().info.curGamePlayingStatus == eGamePlayingStatus::WaitingControl)
                        playsOnWithoutHealth |= std::ranges::any_of(team->info.insideCharCtrList,
                                                                    [](const auto& one) { return one->IsHPEmpty(); });
                }
                // A log that has been quiet for more than 30 ends the wait early. The match then
                // counts as stuck, and the check of isOver below fails with the log as its
                // message.
                return isOver() || log->quietFor() > 30;
            },
            2000);
        EXPECT_TRUE(isOver()) << log->text();
        EXPECT_FALSE(playsOnWithoutHealth) << log->text();
        // Skills may still be running when the result comes. Removing them first means that
        // whatever is found afterwards was not taken back by its skill.
        ZVInGameSkillManager::ins()->LocalMgr()->Remove_SkillAll();
        expectNothingLeft(home());
        expectNothingLeft(guests());
        // The exchange empties the list as it reads it, so an error is reported under the seed
        // that caused it and not again under the next.
        EXPECT_EQ(std::exchange(errors, {}), std::vector<std::string>());
    }
    EXPECT_FALSE(lasted.empty());
    std::cout << lasted.size() << " different skills lasted on somebody\n";
}

TEST_F(SkillMatches, PlayersAndEnemiesHaveEveryKindOfSkill) {
    std::set<int> ofPlayers, ofEnemies;
    for (const auto& row : tables().GetTableData<TABLEDATA::JCharacter>()) ofPlayers.insert(row->SkillGroupId);
    for (const auto& row : tables().GetTableData<TABLEDATA::JEnemy>()) ofEnemies.insert(row->SkillGroupId);
    // Players and enemies are checked one after the other, so a kind of skill that only enemies
    // have still fails for the players.
    for (const std::set<int>& groups : {ofPlayers, ofEnemies}) {
        std::set<int> effects, actions, pools;
        std::set<std::string> triggers;
        for (const SkillPtr& skill : ZorvaneDataStorage::Instance()->ListSkillTableData) {
            // A skill whose group belongs to nobody on this side cannot be met in a match, so it
            // does not count as coverage.
            if (!groups.contains(skill->SkillGroupId)) continue;
            effects.insert(skill->SkillEffect);
            triggers.insert(skill->SkillProbType);
            actions.insert(skill->SpecialAction);
            pools.insert(tables().GetTargetData(skill->TargetSetId)->Type);
        }
        // The ranges are numeric and include their last enumerator. Effects and target pools start
        // at 1 and special actions at 2, so the values below are not demanded.
        for (int effect = 1; effect <= int(eSkillEffect::StackStat); ++effect)
            EXPECT_TRUE(effects.contains(effect)) << effect;
        for (int action = 2; action <= int(eSkillSpecialActionType::PureDamage); ++action)
            EXPECT_TRUE(actions.contains(action)) << action;
        for (int pool = 1; pool <= int(eTargetSelectType::Captain); ++pool) EXPECT_TRUE(pools.contains(pool)) << pool;
        // The match also fires GameStart, but before any skill is on a character, and TurnStart, twice in the
        // attackers' turns: skills wait for OffenceTurn and DefenceTurn.
        using enum eSkillActiveActionEventType;
        // The table stores triggers as text, so the comparison goes by the exact spelling of each
        // enumerator, CritialcalDamage included. Renaming one without the table makes this fail.
        for (const auto trigger : {Damage,
                                   Miss,
                                   Steal,
                                   Catch,
                                   PerfectCatch,
                                   Normal,
                                   CritialcalDamage,
                                   Heal,
                                   ChangeHealth,
                                   OffenceTurn,
                                   DefenceTurn,
                                   SkillTurnDown,
                                   Pass,
                                   NormalShoot,
                                   StrongShoot,
                                   SpecialSkill,
                                   SubSpecialSkill,
                                   PowerSkill,
                                   SubPowerSkill,
                                   TeamSkill,
                                   SubTeamSkill,
                                   DoubleShoot,
                                   DoubleShoot_Sub,
                                   SubDefenceSkill,
                                   SubTranscendSkill})
            EXPECT_TRUE(triggers.contains(std::string(engine::enumName(trigger)))) << engine::enumName(trigger);
    }
}

// The count of turns stands beside the health bar, and would promise something to everybody else.
TEST_F(SkillMatches, OnlyThoseCountTurnsWhoseSkillsGrowWithThem) {
    // One skill of the group that refers to a second stat is enough. The text is compared as it
    // stands, without trimming blanks around None.
    const auto usesTurns = [](int group) {
        return std::ranges::any_of(ZorvaneDataStorage::Instance()->ListSkillTableData, [group](const SkillPtr& skill) {
            return skill->SkillGroupId == group && skill->RefTargetStat1 != "None";
        });
    };
    // The comparison works both ways: a StackMax without such a skill fails, and so does such a
    // skill without a StackMax.
    for (const auto& row : tables().GetTableData<TABLEDATA::JCharacter>())
        EXPECT_EQ(row->StackMax > 0, usesTurns(row->SkillGroupId)) << row->Id;
    for (const auto& row : tables().GetTableData<TABLEDATA::JEnemy>())
        EXPECT_EQ(row->StackMax > 0, usesTurns(row->SkillGroupId)) << row->Id;
}

// Only a chain brings the ball to more than its first target.
TEST_F(SkillMatches, EveryBallFliesAtTheMarkedOpponentAndReachesAllItsTargets) {
    for (const SkillPtr& row : ZorvaneDataStorage::Instance()->ListSkillTableData) {
        const ZVInGameSkillDataStruct skill(1, row->Id);
        // Skills without a ball have no flight to check.
        if (skill.BallType == 0) continue;
        const ZVInGameTargetSelectData& rule = skill.targetSelectData;
        EXPECT_TRUE(rule.selectType == eTargetSelectType::SelectEnemy ||
                    rule.includeType == eForceTargetSelectType::SelectTarget)
            << skill.Id;
        // Also an equivalence: a chain limited to one target fails just as another skill with two
        // targets does.
        EXPECT_EQ(rule.selectCharCount > 1, skill.SkillEffect == eSkillEffect::Chain) << skill.Id;
    }
}

TEST_F(SkillMatches, TheLastCaptainsTemperRisesWithEachCall) {
    account().storyData.curStoryStageData = tables().GetTableData<TABLEDATA::JStoryStage>()[19];
    lineUp();
    const auto& enemies = guests().info.insideCharCtrList;
    // The captain is recognised by his eight AI skills, not by an id or a place in the list.
    const auto found = std::ranges::find(enemies, 8u, [](const auto& one) { return one->info.aiSkillList.size(); });
    ASSERT_NE(found, enemies.end());
    const CharacterRef captain = *found;
    // Takes away four fifths of the current health: at 1000 the change is -800. This has to happen
    // before the skill choice is invoked below.
    captain->SetCharUpdateStat(eCharacterStat::Health, -0.8f * captain->GetCharStatApplyValue(eCharacterStat::Health),
                               0);
    turns().SelectOffenceTeam(false);
    turns().info.curPlayingTurnCount = 1;
    // Nothing is meant to follow the call, so the continuation is empty; the seconds after it give
    // the skill time to take effect.
    turns().SetEnemyAISkillInvoke([] {});
    player.seconds(4);
    // The rise is read from updateStat as a percentage, so attack values from buff groups do not
    // blur the exact 7.
    EXPECT_EQ(captain->info.statObject.updateStat.GetStatData(eCharacterStat::Attack)->ValueAddPercent, 7);
    EXPECT_GT(captain->GetCharStatApplyValue(eCharacterStat::Shield), 0);
}

}  // namespace
}  // namespace zorvane
