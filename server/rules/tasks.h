#pragma once

// The one place where deeds count: towards missions, achievements, quests, guide missions, club missions and the golden
// pass. Operations only say what was done, with `Call::did`.

#include "game/tables/mission_records.h"
#include "server/operations.h"

namespace server {

// Hands out the tasks that the tables have for the player now, and begins those of a new day, week or month. A new day
// also tells the buffs that everybody has from then on.
void renewTasks(Call& call);
// Counts the call's deeds, and tells the player of every task that has moved.
void countDeeds(Call& call);

// The row that a task counts by; none for one that is finished or that the tables do not know.
const JDailyMissionData* rowOf(Tables& tables, const MissionInfo& mission);
const JAchievementData* rowOf(Tables& tables, const AchievementInfo& achievement);
const JQuestMissionData* rowOf(Tables& tables, const Quest& quest);

}  // namespace server
