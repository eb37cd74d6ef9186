/*
 * Turns table rows into the data of a stage: names, stadium, music, enemies and the block table
 * they draw from. Each SetInfo looks up its row, keeps it in a member, and copies out what its
 * rule has; takeRow() and meetAt() do the parts that several rules share. Where a needed row is
 * missing, many versions return early, and the fields not yet written keep their former values.
 * Relay games and raids are filled by two calls, one for the stage and one for the enemy or the
 * rank.
 */
#include "game/match/lifecycle/zv_in_game_stage_data.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/league_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::format;

namespace {

constexpr int kBossStageType = 2;

// The bracketed code starts a colour and [-] ends it, so each line of a title has its own.
std::string oneLine(const std::string& text) { return format("[61FFE0]{0}[-]", text); }
std::string twoLines(const std::string& first, const std::string& second) {
    return format("[61FFE0]{0}[-]\n[FFEF99]{1}[-]", first, second);
}

// The id must have a stadium row, since its name is read straight from it.
const std::string& stadiumName(int id) { return GetUIText(tables().GetStadiumData(id)->NameId); }

std::vector<int> firstOf(std::vector<int> ids, size_t most) {
    // Seven ids are cut to five and three stay three. Without the minimum, resize would fill up
    // with zeros, which stand for empty places.
    ids.resize(std::min(ids.size(), most));
    return ids;
}

// What the stage rows of most rules have in common.
template <class Record>
void takeRow(ZVInGameStageData& stage, const Record& row, std::string enemyName, int blockSpawn) {
    // The records are unrelated types that share these column names. The enemy's name is passed
    // in, because its column and its source differ from rule to rule.
    stage.stadiumID = row.StadiumId;
    stage.bgm = row.Bgm;
    stage.enemies = {std::move(enemyName), row.EnemyTeamMark, firstOf(row.EnemyIdList, 5)};
    stage.setBlockSpawn(blockSpawn);
}

// A match against another player is called after its stadium.
void meetAt(ZVInGameStageData& stage, int stadium) {
    // Leaves areaName, the music and the enemies alone; a rule that has them sets them itself.
    stage.stadiumID = stadium;
    stage.subName = stadiumName(stadium);
    stage.name = oneLine(stage.subName);
}

}  // namespace

void ZVInGameStageData::setBlockSpawn(int id) {
    // Id and row are set together; writing the id alone would leave the row of another table
    // entry.
    aiBlockSpawnID = id;
    aiBlockSpawnData = tables().GetBlockSpawnData(id);
}

void ZVInGameStageData_Story::SetInfo(int inId) {
    // The reference is to the member, so the kept row is replaced even when nothing is found, and
    // IsNullOrEmpty() then tells of it.
    const auto& row = storyStageData = tables().GetStoryStageData(stageID = inId);
    if (!row) return;
    const Row<JStoryWorldData> world = tables().GetStoryWorldData(row->WorldId);
    areaName = GetUIText(row->StageTitleTextId);
    // World 3 and stage 12 give " 3 - 12".
    if (world) subName = format(" {0} - {1}", world->WorldNum, row->StageNum);
    name = twoLines(areaName, subName);
    isBossStage = row->StageType == kBossStageType;
    takeRow(*this, *row, GetUIText(row->EnemyTeamName), world->Difficulty);
}

void ZVInGameStageData_SubStory::SetInfo(int inId) {
    const auto& row = subStoryStageData = tables().GetSubStoryStageData(stageID = inId);
    if (!row) return;
    areaName = GetUIText(tables().GetSubStoryData(row->ChapterId)->ChapterTextId);
    subName = format(GetUIText("SubStory_StageNumber"), row->StageNum);
    name = twoLines(areaName, subName);
    // The type is a text in this table, so the number used by other rules does not apply.
    isBossStage = row->StageType == "Difficulty";
    // A difficulty of 0 takes block table 1; others are the table's id themselves, so 3 takes 3.
    takeRow(*this, *row, GetUIText(row->EnemyTeamName), row->Difficulty == 0 ? 1 : row->Difficulty);
}

void ZVInGameStageData_TeamChallenge::SetInfo(int inId) {
    const auto& row = teamChallengeStageData = tables().GetTeamChallengeData(stageID = inId);
    if (!row) return;
    areaName = GetUIText("Commodity_TopBar_TeamChallenge");
    subName = GetUIText(row->EnemyTeamNameId);
    name = twoLines(areaName, subName);
    // The enemy team's name serves twice, as the second line of the title and as the name of the
    // enemies.
    takeRow(*this, *row, subName, 11);
}

void ZVInGameStageData_ChallengeTower::SetInfo(int inId) {
    const auto& row = challengeTowerData = tables().GetChallengeTowerData(stageID = inId);
    if (!row) return;
    areaName = format(GetUIText("Challenge_Tower_Floor"), row->FloorNum);
    subName = GetUIText("Challenge_Tower_Name");
    // The tower's name comes first and the floor second, so subName leads here, unlike in the
    // story.
    name = twoLines(subName, areaName);
    isBossStage = row->StageType == kBossStageType;
    takeRow(*this, *row, GetUIText(row->EnemyTeamNameId), 4);
}

void ZVInGameStageData_DailyBattle::SetInfo(int inId) {
    static constexpr std::string_view kDays[] = {"Mon", "Tue", "Wed", "Thu", "Fri"};
    const auto& row = challengeDailyBattleData = tables().GetWeeklyGameStageData(stageID = inId);
    if (!row) return;
    areaName = format(GetUIText("Challenge_WeeklyDiffiuclt_Step"), row->Difficulty);
    // Days count from 1, so 3 picks "Wed" and the text key ends in it. For a number outside 1 to 5
    // subName is left as it was.
    if (row->DaySet >= 1 && row->DaySet <= std::ssize(kDays))
        subName = GetUIText(format("Challenge_Weekly_Ingame_StageName{0}", kDays[row->DaySet - 1]));
    name = twoLines(subName, areaName);
    takeRow(*this, *row, GetUIText(row->EnemyTeamName), 5);
}

void ZVInGameStageData_UndergroundStadium::SetInfo(int inId) {
    const auto& row = undergroundStadiumData = tables().GetUnderGroundStadiumData(stageID = inId);
    if (!row) return;
    areaName = format(GetUIText("Challenge_UndergroundStadium_FloorTitle"), row->FloorNum);
    // One line only, in the colour that other titles use for their second line.
    name = format("[FFEF99]{0}[-]", areaName);
    isBossStage = row->StageType == kBossStageType;
    takeRow(*this, *row, GetUIText(row->EnemyTeamNameId), 4);
}

// The tier leads to its grade, and the grade to the stadium. stageID ends up as the stadium's id,
// not as the tier passed in.
void ZVInGameStageData_League::SetInfo(int inId) {
    mainLeagueTierData = tables().GetMainLeagueTierData(inId);
    mainLeagueGradeData = tables().GetMainLeagueGradeData(mainLeagueTierData->LeagueGrade);
    if (!mainLeagueGradeData) return;
    meetAt(*this, stageID = mainLeagueGradeData->StadiumId);
    setBlockSpawn(6);
}

void ZVInGameStageData_AwayGame::SetInfo(int inId) {
    const Row<JItem_AwayGameData> invitation = tables().GetItemAwayGameData(inId);
    if (!invitation) return;
    // The stadium's id serves as the stage's too; the invitation's row is not kept.
    stageID = stadiumID = invitation->StadiumId;
    areaName = stadiumName(stadiumID);
    name = oneLine(areaName);
    setBlockSpawn(7);
}

void ZVInGameStageData_FriendMatch::SetInfo(int /*inId*/) {
    // The stadium comes from the friend settings, whatever id is passed, and stageID is not
    // touched.
    meetAt(*this, tables().GetFriendData(0)->FriendlyMatchStadiumId);
    setBlockSpawn(1);
}

// Sets no enemies and no block table; those come with SetInfoEnemy(), and until both rows are
// found the stage counts as empty.
void ZVInGameStageData_RelayGame::SetInfo(int inId) {
    const auto& row = relayGameStageData = tables().GetRelayGameStageData(stageID = inId);
    if (!row) return;
    name = areaName = GetUIText(row->StageTitleTextId);
    stadiumID = row->StadiumId;
    bgm = row->Bgm;
    isBossStage = row->StageType == kBossStageType;
}

void ZVInGameStageData_RelayGame::SetInfoEnemy(int inReleayGameEnemyId) {
    const auto& row = relayGameEnemyData = tables().GetRelayGameEnemyData(inReleayGameEnemyId);
    // At most four enemies here, where takeRow() allows five.
    enemies = {GetUIText(row->TeamName), row->TeamMark, firstOf(row->EnemyList, 4)};
    setBlockSpawn(2);
}

void ZVInGameStageData_Raid::SetInfo(int inId) {
    const auto& row = raidStageData = tables().GetRaidStageData(stageID = inId);
    if (!row) return;
    const RaidGameTeamInfo& raid = account().userData.RaidGameTeam;
    const std::string& stadium = GetUIText(tables().GetRaidStadiumData(row->RaidStageGroupId)->RaidStadiumName);
    // The rank is written into the title as it stands at this call; a later change needs another
    // call to show.
    name = areaName = stadium + "\n" + format(GetUIText("Raid_Current_Rank_Number"), raid.Rank());
    takeRow(*this, *row, areaName, raid.RAID_TYPE() == eRaidType::REINFORCE ? 9 : 8);
}

void ZVInGameStageData_Raid::SetInfoRank(int inGroupId, int inElementalType, int inRank) {
    // Touches nothing but the rank's row, without which the raid counts as empty.
    raidRankData = tables().GetRaidRankData(inGroupId, inElementalType, inRank);
}

void ZVInGameStageData_ClubBattle::SetInfo(eGUILD_MATCH_STATUS clubMatchState) {
    // Set before the result is looked up, so the block table is there even when the state has no
    // row.
    setBlockSpawn(tables().GetClubBattleSetData()->BlockSpawnId);
    clubBattleResultData = tables().GetClubBattleResultData(clubMatchState);
    if (!clubBattleResultData) return;
    meetAt(*this, clubBattleResultData->StadiumId);
    bgm = clubBattleResultData->BgmId;
}

void ZVInGameStageData_Athletic::SetInfo(int inId) {
    athleticLevelData = tables().GetAthleticLevelData(stageID = inId);
    // The level names only the enemy; stadium and music belong to the event held by the game
    // manager.
    const Row<JAthleticData>& event = GameManager::ins()->AthleticData;
    stadiumID = event->StadiumId;
    bgm = event->Bgm;
    name = areaName = stadiumName(stadiumID);
    // A single enemy, who lends the team his name; its mark stays 0.
    enemies = {GetUIText(tables().GetEnemyData(athleticLevelData->EnemyId)->NameId), 0, {athleticLevelData->EnemyId}};
    setBlockSpawn(1);
}

}  // namespace zorvane
