/*
 * Holds a base record for what a match needs to know of its stage, and one derived record for each
 * rule. The code that sets up a match fills the record that fits its rule through SetInfo, after
 * which the common fields can be read through the base. The derived records add the table rows
 * they were filled from, for details that the common fields lack. IsNullOrEmpty() looks at those
 * rows where a rule overrides it, so it means something only after filling.
 */
#pragma once

#include <string>
#include <vector>

#include "game/tables/row.h"

namespace zorvane {

// Declared only, so that users of this header do not take in the table records; code that reads a
// row's columns includes them itself.
struct JAthleticLevelData;
struct JBlockSpawnData;
struct JChallengeTowerData;
struct JClubBattleResultData;
struct JMainLeagueGradeData;
struct JMainLeagueTierData;
struct JRaidRankData;
struct JRaidStageData;
struct JRelayGameEnemyData;
struct JRelayGameStageData;
struct JStoryStageData;
struct JSubStoryStageData;
struct JTeamChallengeData;
struct JUndergroundStadiumData;
struct JWeeklyGameStageData;
// The fixed underlying type lets the enum be passed by value without its list of values.
enum class eGUILD_MATCH_STATUS : int;

// The stage of a match: what it is called, where it is played and against whom. Each rule fills it from its own tables,
// and keeps the rows.
struct ZVInGameStageData {
    // Rules that meet another player leave this empty, as their tables name no enemies.
    struct Enemies {
        std::string name;
        int markId = 0;
        std::vector<int> ids;  // rows of enemies; 0 is an empty place
    };

    std::string name;  // with colour marks
    std::string areaName;
    std::string subName;
    int stageID = 0;
    int stadiumID = 0;
    // Changed through setBlockSpawn(), which keeps it in step with the row below.
    int aiBlockSpawnID = 0;
    Row<JBlockSpawnData> aiBlockSpawnData;  // what the enemies draw their blocks from
    int bgm = 0;                            // 0: the rule's own music
    bool isBossStage = false;
    Enemies enemies;  // where the tables name them

    virtual ~ZVInGameStageData() = default;
    // Without a table of its own, a stage just remembers its id.
    virtual void SetInfo(int inId) { stageID = inId; }
    // A row that the stage cannot be played without is missing.
    virtual bool IsNullOrEmpty() const { return false; }

    void setBlockSpawn(int id);
};

struct ZVInGameStageData_Story : ZVInGameStageData {
    Row<JStoryStageData> storyStageData;
    void SetInfo(int inId) override;
    bool IsNullOrEmpty() const override { return !storyStageData; }
};

struct ZVInGameStageData_SubStory : ZVInGameStageData {
    Row<JSubStoryStageData> subStoryStageData;
    void SetInfo(int inId) override;
    bool IsNullOrEmpty() const override { return !subStoryStageData; }
};

struct ZVInGameStageData_TeamChallenge : ZVInGameStageData {
    Row<JTeamChallengeData> teamChallengeStageData;
    void SetInfo(int inId) override;
    bool IsNullOrEmpty() const override { return !teamChallengeStageData; }
};

struct ZVInGameStageData_ChallengeTower : ZVInGameStageData {
    Row<JChallengeTowerData> challengeTowerData;
    void SetInfo(int inId) override;
    bool IsNullOrEmpty() const override { return !challengeTowerData; }
};

struct ZVInGameStageData_DailyBattle : ZVInGameStageData {
    Row<JWeeklyGameStageData> challengeDailyBattleData;
    void SetInfo(int inId) override;
    bool IsNullOrEmpty() const override { return !challengeDailyBattleData; }
};

struct ZVInGameStageData_UndergroundStadium : ZVInGameStageData {
    Row<JUndergroundStadiumData> undergroundStadiumData;
    void SetInfo(int inId) override;
    bool IsNullOrEmpty() const override { return !undergroundStadiumData; }
};

struct ZVInGameStageData_League : ZVInGameStageData {
    Row<JMainLeagueTierData> mainLeagueTierData;
    Row<JMainLeagueGradeData> mainLeagueGradeData;
    void SetInfo(int inId) override;  // the player's tier
};

// Keeps no row, so the base's IsNullOrEmpty() applies.
struct ZVInGameStageData_AwayGame : ZVInGameStageData {
    void SetInfo(int inId) override;  // the invitation's item
};

struct ZVInGameStageData_FriendMatch : ZVInGameStageData {
    void SetInfo(int inId) override;
};

// Filled in two steps, SetInfo() for the stage and SetInfoEnemy() for the opponent. They write
// different fields, so a new opponent can be set without filling the stage again.
struct ZVInGameStageData_RelayGame : ZVInGameStageData {
    Row<JRelayGameStageData> relayGameStageData;
    Row<JRelayGameEnemyData> relayGameEnemyData;
    void SetInfo(int inId) override;
    void SetInfoEnemy(int inReleayGameEnemyId);
    bool IsNullOrEmpty() const override { return !relayGameStageData || !relayGameEnemyData; }
};

// Needs both SetInfo() and SetInfoRank() before it stops counting as empty.
struct ZVInGameStageData_Raid : ZVInGameStageData {
    Row<JRaidStageData> raidStageData;
    Row<JRaidRankData> raidRankData;
    void SetInfo(int inId) override;
    void SetInfoRank(int inGroupId, int inElementalType, int inRank);
    bool IsNullOrEmpty() const override { return !raidStageData || !raidRankData; }
};

struct ZVInGameStageData_ClubBattle : ZVInGameStageData {
    Row<JClubBattleResultData> clubBattleResultData;
    using ZVInGameStageData::SetInfo;
    // An overload, not an override: it takes the match's state in place of an id. The using line
    // keeps the base's version visible, which this one would otherwise hide; a call through the
    // base with a number reaches that one and stores the id only.
    void SetInfo(eGUILD_MATCH_STATUS clubMatchState);
};

struct ZVInGameStageData_Athletic : ZVInGameStageData {
    Row<JAthleticLevelData> athleticLevelData;
    void SetInfo(int inId) override;  // the level
    bool IsNullOrEmpty() const override { return !athleticLevelData; }
};

}  // namespace zorvane
