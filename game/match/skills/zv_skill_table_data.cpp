/*
 * Copies one row of a skill table into the record that the match shares through SkillPtr. The row
 * does not carry its own table, so the caller passes that along and it ends up in SkillTypeId.
 */
#include "game/match/skills/zv_skill_table_data.h"

#include "game/tables/character_records.h"

namespace zorvane {

// Most fields keep the name they have in the row, but three do not: SkillNameId becomes NameId,
// DescripionId becomes DescriptionId, and the row's SkillType becomes SkillEffect. SkillTypeId
// therefore holds the table and never the row's SkillType. A field added to the struct must be
// added here as well, or it silently keeps its default.
ZVSkillTableData::ZVSkillTableData(const JSkill_CommonData& row, eSkillType table)
    : Id(row.Id),
      SkillGroupId(row.SkillGroupId),
      SkillTypeId(table),
      SkillPattenNumberId(row.SkillPattenNumberId),
      NameId(row.SkillNameId),
      DescriptionId(row.DescripionId),
      SkillIcon(row.SkillIcon),
      AnimationType(row.AnimationType),
      FxPrefab(row.FxPrefab),
      SkillSound(row.SkillSound),
      SkillEffectType(row.SkillEffectType),
      SkillEffect(row.SkillType),
      SpecialAction(row.SpecialAction),
      TargetSetId(row.TargetSetId),
      SkillUseTurn(row.SkillUseTurn),
      SkillProbType(row.SkillProbType),
      SkillProb(row.SkillProb),
      SkillProbTargetId(row.SkillProbTargetId),
      RefTargetId(row.RefTargetId),
      RefTargetStat(row.RefTargetStat),
      RefTargetStat1(row.RefTargetStat1),
      StatTextId(row.StatTextId),
      StatName(row.StatName),
      StatAddValue(row.StatAddValue),
      StatAddValue1(row.StatAddValue1),
      StatAddPercent(row.StatAddPercent),
      StatAddPercent1(row.StatAddPercent1),
      ActiveSkillIdList(row.ActiveSkillIdList),
      SkillBallResoure(row.SkillBallResoure),
      TargetResourceNameOnce(row.TargetResourceNameOnce),
      TargetResourceNameKeep(row.TargetResourceNameKeep),
      TargetResourceNameIcon(row.TargetResourceNameIcon),
      DoubleShotChar(row.DoubleShotChar),
      DoubleShotMain(row.DoubleShotMain),
      Variable1(row.Variable1),
      Variable2(row.Variable2),
      Variable3(row.Variable3) {}

}  // namespace zorvane
