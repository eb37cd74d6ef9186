/*
 * Turns the stages of the various modes into one common EntryStage, whether they come from a table
 * row or from the ticket of an away game. An overload of entryStage serves each kind of source,
 * and the templates stageWithStars and trial fill in what several of them share. The overloads
 * then add or replace what is special to their mode, such as the subtitle or the cost. The
 * enemies' power and the mark of a boss are not stored but worked out when asked for.
 */
#include "game/ui/stages/entry/entry_stage.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/window/text_layout.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/match/combat/character_stat_object.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

using engine::format;

namespace {

constexpr int kStageClearCondition = 101;  // has no value to tell
constexpr int kBossRank = 3;

// Ids of 0 or less are empty places. Those behind them move up: 0, 12, 0, 7 becomes 12, 7.
std::vector<int> withoutEmptyPlaces(std::vector<int> enemies) {
    std::erase_if(enemies, [](int id) { return id <= 0; });
    return enemies;
}

// What the stages of story and side story share.
template <class Record>
EntryStage stageWithStars(const Record& row) {
    EntryStage stage{.id = row.Id,
                     .title = GetUIText(row.StageTitleTextId),
                     .stadiumId = row.StadiumId,
                     .enemyIdList = withoutEmptyPlaces(row.EnemyIdList),
                     .stageRewardId = row.StageRewardId,
                     .shoes = row.EnergyCount,
                     .hasDialogue = row.StoryPrologue > 0 || row.StoryEpilogue > 0};
    // The condition ids decide how many stars there are. Value, goods and count are read from
    // their own lists at the same place.
    for (size_t star = 0; star < row.StarclearConditionId.size(); ++star)
        stage.stars.push_back({row.StarclearConditionId[star], engine::valueAt(row.StarclearConditionValue, star),
                               engine::valueAt(row.StarclearGoodsId, star),
                               engine::valueAt(row.StarclearGoodsCount, star)});
    return stage;
}

template <class Record>
EntryStage trial(const Row<Record>& row, std::string title, int rewardId) {
    // The list of enemies is taken over as it stands in the row, empty places included. The text
    // id None gives an empty tip.
    return {.record = row,
            .id = row->Id,
            .title = std::move(title),
            .tip = row->TipMessageTextId == "None" ? "" : GetUIText(row->TipMessageTextId),
            .stadiumId = row->StadiumId,
            .enemyIdList = row->EnemyIdList,
            .stageRewardId = rewardId};
}

int battlePowerOf(const JEnemyData& enemy) {
    // The enemy has one SkillLevel, which is passed for three arguments. The power is read last,
    // after the enemy's stats have been added and updated.
    ZVInGameCharacterStatObject stats;
    stats.SetCharacterInfo(enemy.Rarity, enemy.SkillLevel, enemy.SkillLevel, enemy.SkillLevel,
                           enemy.TranscendSkillLevel);
    stats.AddStat(std::make_shared<ZVInGameCharacterStatGroupSturct>(enemy), true);
    stats.UpdateCurrentStat();
    return stats.battlePower;
}

}  // namespace

std::string StarCondition::text() const {
    const Row<JStarclearConditionData> row = tables().GetStarclearConditionData(type);
    const std::string& pattern = GetUIText(row->ClearConditionTextId);
    // Without a type, or for the plain clearing of a stage, the pattern is the whole text.
    // Otherwise the value is put in: 3 in a pattern like "Win by {0}" gives "Win by 3".
    return type > 0 && type != kStageClearCondition ? format(pattern, value) : pattern;
}

int EntryStage::enemyPower() const {
    // The ticket already carries the power of the other team. Its list may hold the ids of a
    // player's characters, which are not rows of JEnemyData to add up.
    if (const auto* away = as<AwayGame>()) return away->ticket->battlePower;
    int sum = 0;
    // An enemy without a row adds nothing to the sum.
    for (const int enemyId : enemyIdList)
        if (const Row<JEnemyData> enemy = tables().GetEnemyData(enemyId)) sum += battlePowerOf(*enemy);
    return sum;
}

int EntryStage::enemyLeaderId() const { return engine::valueAt(enemyIdList, enemyLeaderIndex); }

bool EntryStage::isBoss(int place) const {
    // The place counts within enemyIdList, from which empty places may have been removed, so it
    // can differ from the place in the table's row.
    return tables().GetEnemyData(engine::valueAt(enemyIdList, place))->RankType == kBossRank;
}

EntryStage entryStage(const Row<JStoryStageData>& row) {
    EntryStage stage = stageWithStars(*row);
    stage.record = row;
    // A world 2 and a stage 5 add " 2 - 5" to the title. Without a row for the world the title
    // stays as it is and there is no subtitle.
    if (const Row<JStoryWorldData> world = tables().GetStoryWorldData(row->WorldId)) {
        stage.title += format(" {0} - {1}", world->WorldNum, row->StageNum);
        stage.subtitle = inDifficultyColour(world->Difficulty, GetUIText(world->WorldNameTextId));
    }
    return stage;
}

EntryStage entryStage(const EntryStage::SubStory& info) {
    const JSubStoryStageData& row = *info->m_table;
    EntryStage stage = stageWithStars(row);
    stage.record = info;
    stage.title = format(GetUIText("SubStory_StageNumber"), row.StageNum) + " " + stage.title;
    // A chapter gets the colour of EASY whatever the type of the stage.
    if (const Row<JSubStoryData> chapter = tables().GetSubStoryData(row.ChapterId))
        stage.subtitle =
            inDifficultyColour(static_cast<int>(eChallenge_BaseDifficulty::EASY), GetUIText(chapter->ChapterTextId));
    // stageWithStars has filled the stars from the row without looking at the type, so they are
    // taken out again here.
    if (info->m_Type == eSubStoryStageType::Difficulty) stage.stars.clear();
    return stage;
}

EntryStage entryStage(const Row<JWeeklyGameStageData>& row) {
    EntryStage stage = trial(row, GetUIText("Commodity_TopBar_WeeklyGame"), row->StageRewardId);
    stage.subtitle = format(GetUIText("Challenge_WeeklyDiffiuclt_Step"), row->Difficulty);
    // Replaces the list that trial took over unfiltered.
    stage.enemyIdList = withoutEmptyPlaces(row->EnemyIdList);
    return stage;
}

EntryStage entryStage(const Row<JChallengeTowerData>& floor) {
    return trial(floor, format(GetUIText("Challenge_Tower_Title"), floor->FloorNum), floor->RewardId);
}

EntryStage entryStage(const Row<JUndergroundStadiumData>& floor) {
    EntryStage stage =
        trial(floor, format(GetUIText("Challenge_UndergroundStadium_FloorTitle"), floor->FloorNum), floor->RewardId);
    // trial sets no energy cost, so it is added here.
    stage.shoes = floor->EnergyCount;
    return stage;
}

EntryStage entryStage(const AwayGame& game) {
    const UserInvitationInfoData& ticket = *game.ticket;
    // A bot's name is the id of a text. A player's name is free text and is escaped, so that
    // brackets in it are not read as colour codes.
    const std::string name = ticket.isBot == 1 ? GetUIText(ticket.name) : engine::escapeMarkup(ticket.name);
    EntryStage stage{.record = game,
                     .id = ticket.ticketSn,
                     .title = format(GetUIText("Commodity_Team"), name),
                     .subtitle = GetUIText(tables().GetStadiumData(ticket.m_refTableData->StadiumId)->NameId),
                     .stadiumId = ticket.m_refTableData->StadiumId,
                     .shoes = ticket.m_refTableData->EnergyCount};
    // A bot's team comes from the league's table by poolSn, so the stage is complete without
    // enemyInfo and keeps the default leader.
    if (ticket.isBot != 0) {
        stage.enemyIdList = tables().GetMainLeagueEnemyData(static_cast<int>(ticket.poolSn))->EnemyList;
        return stage;
    }
    // -1 stands for no known leader. It stays until enemyInfo is there and one of its characters
    // has the sn of the leader.
    stage.enemyLeaderIndex = -1;
    // Until then the stage has no enemies, but enemyPower can already answer from the ticket.
    if (!game.enemyInfo) return stage;
    for (const UserCharacter& character : game.enemyInfo->characters) {
        // The size before the character is added is the place that it will get: if the second of
        // three is the leader, the index is 1.
        if (character.sn == game.enemyInfo->leaderSn) stage.enemyLeaderIndex = std::ssize(stage.enemyIdList);
        stage.enemyIdList.push_back(character.characterId);
    }
    return stage;
}

EntryStage entryStage(const Row<JTeamChallengeData>& row) {
    return trial(row, GetUIText(row->EnemyTeamNameId), row->StageRewardId);
}

EntryStage entryStage(const Row<JTutorialStageData>& row) {
    // Record, id, reward and cost are not set and keep their defaults.
    return {.title = GetUIText("Tutorial_StageName"),
            .subtitle = GetUIText("Tutorial_StageTitle"),
            .stadiumId = row->StadiumId,
            .enemyIdList = withoutEmptyPlaces(row->EnemyIdList)};
}

std::string inDifficultyColour(int difficulty, std::string_view text) {
    // The text goes in as it is, between the colour code and the closing mark; the callers here
    // pass texts from the table.
    return format("[{0}]{1}[-]", ZorvaneUtil::GetDifficultColor(eChallenge_BaseDifficulty(difficulty)), text);
}

}  // namespace zorvane
