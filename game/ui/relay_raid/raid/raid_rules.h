#pragma once

#include "game/tables/row.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

struct JAIData;

// The rank that was last started in a stadium; 0 for none.
int lastRaidRank(int stageGroupId);
void rememberRaidRank(int stageGroupId, int rank);

// What a boss does, and when.
struct BossSkill {
    std::string heading, description;
};

// The rules by health, falling, then those by turn, rising.
std::vector<BossSkill> bossSkills(const Rows<JAIData>& rules);

// Cards beyond the line-up are hidden.
void showEnemies(const std::vector<engine::Ref<PlayerThumbnail>>& cards, const std::vector<int>& enemyIds);

}  // namespace zorvane
