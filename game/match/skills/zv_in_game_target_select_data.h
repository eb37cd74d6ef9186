#pragma once

#include <memory>
#include <vector>

#include "game/match/combat/character_stat.h"
#include "game/match/combat/character_types.h"
#include "game/match/combat/combat_types.h"

namespace zorvane {

class ZVRandom;
struct JTargetData;

ENUM(eTargetSelectType, None = 0, Self = 1, SelectEnemy = 2, SelfOther = 3, SelectEnemyOther = 4, Inside = 5,
     Outside = 6, All = 7, Invoker = 8, Captain = 9)
ENUM(eTargetSelectTeamType, None = 0, MyTeam = 1, EnemyTeam = 2, AllTeam = 3)
// The tables rely on DescendingOrder putting the lowest first, and AscendingOrder the highest.
ENUM(eTargetSelectOrderType, None = 0, FormationOrder = 1, Random = 2, DescendingOrder = 3, AscendingOrder = 4)
ENUM(eForceTargetSelectType, None = 0, SelectTarget = 1, Self = 2, SkillTarget = 3, DeadChar = 4)
// More and Below include equality, Over and Under do not.
ENUM(eConditionCharStatValueCheckType, None = 0, Same = 1, More = 2, Below = 3, Over = 4, Under = 5)

// A rule for whom a skill, a leader's buff or the enemy's choice affects: a pool, filters, an order and a count.
//
//     const ZVInGameTargetSelectData rule(id);
//     const auto targets = ZVInGameTargetSelectData::GetSelectTargetList(
//         {.selectTargetTableData = &rule, .selfCharCtr = thrower, .randomData = randomData});
struct ZVInGameTargetSelectData {
    struct SelectTargetListStruct {
        const ZVInGameTargetSelectData* selectTargetTableData = nullptr;
        CharacterRef selfCharCtr;  // its team is "my team"
        CharacterRef invkerCharCtr;
        std::shared_ptr<ZVRandom> randomData;  // one draw per candidate of a random order

        void SetTableData(const ZVInGameTargetSelectData* inRule) {
            if (inRule && !inRule->IsNullOrEmpty()) selectTargetTableData = inRule;
        }
    };

    ZVInGameTargetSelectData() = default;
    explicit ZVInGameTargetSelectData(int inId) { SetInfo(inId); }
    // Without its row a rule selects nobody. An unreadable stat is reported, and has the same effect.
    void SetInfo(int inId);
    void SetInfo(const JTargetData& row);
    bool IsNullOrEmpty() const { return id == 0; }

    // An absent target, captain or invoker leaves an empty entry, unless the rule filters or sorts. With the flag,
    // "all" leaves out the bench and those who are out.
    static std::vector<CharacterRef> GetSelectTargetList(const SelectTargetListStruct& inStruct,
                                                         bool inSelectAllOnlyActivated = false);

    int id = 0;
    eTargetSelectType selectType = eTargetSelectType::None;
    eTargetSelectTeamType teamType = eTargetSelectTeamType::None;
    eTargetSelectOrderType selectOrderType = eTargetSelectOrderType::None;
    int selectCharCount = 1;
    eForceTargetSelectType includeType = eForceTargetSelectType::None;
    eForceTargetSelectType excludeType = eForceTargetSelectType::None;
    eConditionCharStatValueCheckType condCharStatValueCheckType = eConditionCharStatValueCheckType::None;
    eCharacterStat condCharStatType = eCharacterStat::None;  // tested by the condition, sorted by
    eCharacterStat refCondCharStatType = eCharacterStat::None;
    float refCondCharValuePercent = 0;
    // Each of these filters is off when its first entry is 0.
    std::vector<eElementalType> charClassTypeList;
    std::vector<eAttributeType> skillAttributeList;
    std::vector<int> teamIdList;
};

}  // namespace zorvane
