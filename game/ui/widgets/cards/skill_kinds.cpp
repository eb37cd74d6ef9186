/*
 * Ties the kinds of skill that one character can have to their title, their description getter and
 * the call that draws them on an icon. A screen looks a row up by kind, then calls the row's
 * pointers with its own character and icon, so it needs no switch over kinds. The table is
 * constant and holds no state.
 */
#include "game/ui/widgets/cards/skill_kinds.h"

#include "game/account/models/user_character_info.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

namespace {

using enum eSkillKind;
using Icon = SkillThumbnail;
using Who = UserCharacterInfo;

// Rows are found by `kind`, not by position, so their order is free. The duo row asks IsDuoSkill()
// first, so a character without a duo skill answers false and its icon isn't touched.
constexpr SkillKind kKinds[] = {
    {SPECIAL_SHOT, "Player_Skill_DeadlyShoot", true, &Who::SKILL_SPECIAL_DESC,
     [](Icon& icon, const Who& who) { return icon.SetSpecialShotSkill(who.SKILL_SPECIAL()); }},
    {POWER_SHOT, "Player_Skill_StrongShoot", true, &Who::SKILL_POWER_DESC,
     [](Icon& icon, const Who& who) { return icon.SetPowerShotSkill(who.SKILL_POWER()); }},
    {DEFENCE, "Player_Skill_DefenceSkill", true, &Who::SKILL_DEFENCE_DESC,
     [](Icon& icon, const Who& who) { return icon.SetDefenceSkill(who.SKILL_DEFENCE()); }},
    {TRANSCEND, "Player_Skill_TranscendenceSkill", true, &Who::SKILL_TRANSCEND_DESC,
     [](Icon& icon, const Who& who) { return icon.SetTranscendSkill(who.SKILL_TRANSCEND()); }},
    {LEADER, "Player_Skill_LeaderPassiveSkill", true, &Who::SKILL_LEADER_DESC,
     [](Icon& icon, const Who& who) { return icon.SetLeaderSkill(who.SKILL_LEADER()); }},
    {DOUBLE, "Player_Info_DoubleShoot", false, &Who::SKILL_DOUBLE_DESC,
     [](Icon& icon, const Who& who) { return icon.SetDoubleShotSkill(who.SKILL_DOUBLE()); }},
    {PERSONAL, "Player_Info_PlayerCombinationBuff", false, &Who::SKILL_PERSONAL_DESC,
     [](Icon& icon, const Who& who) { return icon.SetPersonalCombiBuff(who.SKILL_PERSONAL()); }},
    {SPECIAL_SHOT_DUO, "Player_Skill_DeadlyShoot", true, &Who::SKILL_SPECIAL_DUO_DESC,
     [](Icon& icon, const Who& who) { return who.IsDuoSkill() && icon.SetSpecialShotSkill(who.SKILL_SPECIAL_DUO()); }},
};

}  // namespace

const SkillKind* skillKind(eSkillKind kind) {
    // The result points into the constant table, so it stays valid and nobody frees it. TEAM_BUFF
    // (8) has no row: the search reaches the end and gives null.
    const auto found = std::ranges::find(kKinds, kind, &SkillKind::kind);
    return found == std::end(kKinds) ? nullptr : found;
}

}  // namespace zorvane
