/*
 * Keeps the last rank per stage group in the device settings, turns a boss's AI rows into headed
 * skill texts, and fills the enemy cards. For the texts, bossSkills picks and orders the rows, and
 * the helpers look up their skill groups in the data storage.
 */
#include "game/ui/relay_raid/raid/raid_rules.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::format;

namespace {

std::string rankKey(int stageGroupId) { return format("RaidRankStageGroup{0}", stageGroupId); }

std::vector<const ZVSkillTableData*> GetSkillGroupTableDataList(int group) {
    std::vector<const ZVSkillTableData*> skills;
    for (const auto& skill : ZorvaneDataStorage::Instance()->ListSkillTableData)
        if (group > 0 && skill->SkillGroupId == group) skills.push_back(&*skill);
    return skills;
}

std::string GetSkillName(int group) {
    const auto skills = GetSkillGroupTableDataList(group);
    return skills.empty() ? "" : GetUIText(skills.front()->NameId);
}

// Rows of a group that share their description say it once.
std::string GetSkillInfo(const std::vector<int>& groups) {
    std::vector<std::string> lines;
    for (const int group : groups)
        for (const ZVSkillTableData* skill : GetSkillGroupTableDataList(group))
            lines.push_back(ZorvaneUtil::ParserSkillDesc(skill->DescriptionId, 1, "[FF5555]"));
    // Merges equal neighbours only: A, A, B becomes A, B.
    lines.erase(std::unique(lines.begin(), lines.end()), lines.end());
    return engine::replaceAll(engine::replaceAll(engine::join(lines, "\n"), "@", "\n"), "<#TAB>", "");
}

}  // namespace

int lastRaidRank(int stageGroupId) { return engine::device().settings.getInt(rankKey(stageGroupId)); }

void rememberRaidRank(int stageGroupId, int rank) { engine::device().settings.setInt(rankKey(stageGroupId), rank); }

std::vector<BossSkill> bossSkills(const Rows<JAIData>& rules) {
    std::vector<BossSkill> skills;
    // Adds one entry for each row with this condition. The row's text is trimmed and lowered
    // first, so condition must be given in lower case. Rows without groups are skipped, which
    // keeps front() below valid: the name comes from the first group, the description from all of
    // them.
    const auto list = [&](std::string_view condition, std::string_view headingId, auto value, auto order) {
        std::vector<const JAIData*> rows;
        for (const Row<JAIData>& rule : rules)
            if (engine::lowerCase(engine::trimmed(rule->ConditionType)) == condition && !rule->SkillGroupId.empty())
                rows.push_back(&*rule);
        // Stable, so rows with equal values stay in table order.
        std::ranges::stable_sort(rows, order, value);
        for (const JAIData* row : rows)
            skills.push_back(
                {format(GetUIText(headingId), format("{0:0.##}", row->*value), GetSkillName(row->SkillGroupId.front())),
                 GetSkillInfo(row->SkillGroupId)});
    };
    // Health runs downwards, as 70, 50, 30, the order in which a weakening boss reaches the
    // values; turns run upwards.
    list("health", "Raid_Stage_Ready_Tooltip_Hp", &JAIData::HealthPercent, std::greater());
    list("turn", "Raid_Stage_Ready_Tooltip_Turn", &JAIData::TurnValue, std::less());
    return skills;
}

void showEnemies(const std::vector<engine::Ref<PlayerThumbnail>>& cards, const std::vector<int>& enemyIds) {
    for (size_t i = 0; i < cards.size(); ++i) {
        // Cards beyond the enemies are hidden, and enemies beyond the cards are left out: 5 cards
        // with 3 ids hide the last two.
        show(cards[i], i < enemyIds.size());
        if (i < enemyIds.size()) cards[i]->UpdateEnemyView(enemyIds[i]);
    }
}

}  // namespace zorvane
