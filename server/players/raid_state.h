#pragma once

#include "game/net/protocol/league_records.h"
#include "game/net/protocol/raid_records.h"

namespace server {

// The highest rank that was won in a stadium.
struct RaidClear {
    int stageGroupId = 0;
    int rank = 0;
    FIELDS(RaidClear, void, stageGroupId, rank)
};

struct RaidState {
    std::vector<RaidClear> clears;
    int playedRank = 0;  // of the reserved match
    FIELDS(RaidState, void, clears, playedRank)
};

// The stamina spent in a day earns that day's entries.
struct AthleticDay {
    int64_t begun = 0;
    int shoesSpent = 0, entriesUsed = 0;
    FIELDS(AthleticDay, void, begun, shoesSpent, entriesUsed)
};

struct AthleticState : AthleticDay {
    AthleticDay lastDay;
    int eventId = 0, bestDamage = 0, leaderId = 0;     // the record, and whose team set it
    std::vector<zorvane::AthleticLevelReward> prizes;  // of the match under way
    int playingLeaderId = 0;                           // likewise
    FIELDS(AthleticState, AthleticDay, lastDay, eventId, bestDamage, leaderId, prizes, playingLeaderId)

    AthleticState& today(int64_t now);
};

// A run through the relay game's map.
struct RelayState {
    int64_t resetTime = 0;
    std::vector<zorvane::RelayGameStage> stages;
    std::vector<zorvane::RelayGameCharacter> team;  // as they were when the run began
    std::vector<zorvane::UserEquipItem> equipment;
    std::vector<zorvane::RelayGameCheerCard> offered;
    FIELDS(RelayState, void, resetTime, stages, team, equipment, offered)
};

}  // namespace server
