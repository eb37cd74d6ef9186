#pragma once

#include <map>

#include "game/account/owned.h"
#include "game/match/combat/character_stat_object.h"
#include "game/tables/row.h"

namespace zorvane {

// A buff that a line-up earns: by an exact number of characters of one team, or by a set of persons.
struct TeamDeckBuffTableStruct {
    enum class eFilterType { None, TeamCount, Person };

    int id = 0;
    eFilterType curFilterType = eFilterType::None;
    int teamNo = 0;
    int charCount = 0;
    std::vector<int> checkCharPersonIdList;
    StatGroupPtr buffStatGroupObj = std::make_shared<ZVInGameCharacterStatGroupSturct>();
    StatGroupPtr enemyTeamStatGroupObj = std::make_shared<ZVInGameCharacterStatGroupSturct>();

    bool CheckCondition_Filter(int inTeamId, int inCount) const;
    bool CheckCondition_Filter(const std::vector<int>& inPersonIds) const;
    bool CheckCondition_Filter(const Rows<JCharacterData>& inCharacters) const;
    // Meeting the persons makes no entry of its own: both always answer none.
    using Made = std::shared_ptr<const TeamDeckBuffTableStruct>;
    Made CheckAndCreateCondition_Filter(const std::vector<int>& /*inPersonIds*/) const { return nullptr; }
    Made CheckAndCreateCondition_Filter(const Rows<JCharacterData>& /*inCharacters*/) const { return nullptr; }
};
using TeamDeckBuffs = std::vector<std::shared_ptr<const TeamDeckBuffTableStruct>>;

// The catalogue of deck buffs. No table fills it: the combinations that reach a match are the team controller's.
struct zvTeamDataUtil {
    inline static TeamDeckBuffs stTeamDeckBuffDataList;

    // All in the catalogue's order.
    static TeamDeckBuffs stTeamDeckBuffDataList_TeamCount();
    static TeamDeckBuffs stTeamDeckBuffDataList_Person();
    static std::map<int, TeamDeckBuffs> stTeamDeckBuffDataTable_TeamCount();  // by team
    static std::map<int, TeamDeckBuffs> stTeamDeckBuffDataTable_Person();     // under each of its persons

    // What these rows earn together.
    static TeamDeckBuffs GetTeamDeckBuffTableDataList_TeamCount(const Rows<JCharacterData>& inCharacters,
                                                                const Rows<JEnemyData>& inEnemies);
    static TeamDeckBuffs GetTeamDeckBuffTableDataList_Person(const Rows<JCharacterData>& inCharacters,
                                                             const Rows<JEnemyData>& inEnemies);
};

// The deck buffs of one team, summed up for itself and for its opponent.
struct cTeamDeckBuff {
    TeamDeckBuffs teamDeckBuffDataList;
    ZVInGameCharacterStatObject statData;
    ZVInGameCharacterStatObject enemyTeamStatData;

    bool IsNullOrEmpty() const { return teamDeckBuffDataList.empty(); }
    // The opponent's sheet stays.
    void Clear();
    void SetData(const UserCharacters& inLineUp);
    void SetData(const Rows<JCharacterData>& inCharacters, const Rows<JEnemyData>& inEnemies = {});
    void SetData(const Rows<JEnemyData>& inEnemies) { SetData({}, inEnemies); }
    void UpdateData() { UpdateData_stat(); }
    void UpdateData_stat();
};

}  // namespace zorvane
