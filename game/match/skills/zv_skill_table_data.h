#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/match/skills/skill_types.h"
#include "game/tables/row.h"

namespace zorvane {

struct JSkill_CommonData;

// A skill of any of the eight tables. It never changes, so whoever needs it shares it. Lists hold one value per skill
// level. Descriptions name its fields.
struct ZVSkillTableData {
    ZVSkillTableData() = default;
    ZVSkillTableData(const JSkill_CommonData& row, eSkillType table);

    int Id = 0;
    int SkillGroupId = 0;  // a character's skills
    eSkillType SkillTypeId = eSkillType::NONE;
    int SkillPattenNumberId = 0;  // eSkillGroupChildType
    std::string NameId;
    std::string DescriptionId;
    std::string SkillIcon;
    int AnimationType = 0;  // eSkillCharAniType; 0: by the effect
    std::string FxPrefab;
    std::string SkillSound;
    int SkillEffectType = 0;    // eSkillEffectType
    int SkillEffect = 0;        // eSkillEffect
    int SpecialAction = 0;      // eSkillSpecialActionType
    int TargetSetId = 0;        // a JTarget
    int SkillUseTurn = 0;       // below 0: without end
    std::string SkillProbType;  // eSkillActiveActionEventType
    std::vector<float> SkillProb;
    int SkillProbTargetId = 0;  // a JTarget
    int RefTargetId = 0;        // a JTarget, and an eSkillRefTargetType
    std::string RefTargetStat;  // eCharacterStat
    std::string RefTargetStat1;
    std::string StatTextId;
    std::string StatName;  // eCharacterStat
    std::vector<float> StatAddValue;
    std::vector<float> StatAddValue1;
    std::vector<float> StatAddPercent;
    std::vector<float> StatAddPercent1;
    std::vector<int> ActiveSkillIdList;
    std::string SkillBallResoure = "none";
    std::string TargetResourceNameOnce;
    std::string TargetResourceNameKeep;
    std::string TargetResourceNameIcon;
    std::vector<int> DoubleShotChar;
    int DoubleShotMain = 0;
    std::vector<float> Variable1;
    std::vector<float> Variable2;
    std::vector<float> Variable3;

    FIELDS(ZVSkillTableData, void, Id, SkillGroupId, SkillTypeId, SkillPattenNumberId, NameId, DescriptionId, SkillIcon,
           AnimationType, FxPrefab, SkillSound, SkillEffectType, SkillEffect, SpecialAction, TargetSetId, SkillUseTurn,
           SkillProbType, SkillProb, SkillProbTargetId, RefTargetId, RefTargetStat, RefTargetStat1, StatTextId,
           StatName, StatAddValue, StatAddValue1, StatAddPercent, StatAddPercent1, ActiveSkillIdList, SkillBallResoure,
           TargetResourceNameOnce, TargetResourceNameKeep, TargetResourceNameIcon, DoubleShotChar, DoubleShotMain,
           Variable1, Variable2, Variable3)
};
using SkillPtr = std::shared_ptr<const ZVSkillTableData>;

}  // namespace zorvane
