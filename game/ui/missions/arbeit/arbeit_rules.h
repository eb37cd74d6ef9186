#pragma once

// What the part-time jobs ask and give, apart from their screens.

#include <optional>
#include <string>
#include <vector>

#include "game/account/owned.h"
#include "game/account/reward_info.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/row.h"

namespace zorvane {

ENUM(ARBEIT_STATUS, OPEN = 0, ACTIVE = 1, COMPLETE = 2)

// A job of the list with its rows.
struct ArbeitJob {
    static constexpr int SLOT_COUNT = 4;

    ArbeitJob() = default;
    explicit ArbeitJob(const ArbeitInfo& record);

    ArbeitInfo info;
    Row<JArbeitData> row;
    Row<JArbeitDescriptionData> texts;
    std::optional<RewardInfo> reward;

    ARBEIT_STATUS status() const;  // complete as soon as the server's clock has reached its end
    int places() const;            // never more than it names attributes for
    std::string durationText() const;
};

// How a team meets a job's conditions.
struct ArbeitFit {
    ArbeitFit(const ArbeitJob& job, const UserCharacters& team);

    int qualified = 0;  // members of the needed rarity and level
    bool hasQualified = false;
    std::vector<bool> matched;  // by place: a member of its own has its attribute

    bool holds() const { return hasQualified && std::ranges::count(matched, false) == 0; }
};

// The place of the member who is the same person; -1 when there is none.
int placeOfPerson(const UserCharacters& team, const UserCharacterInfo& character);
// Those who can work and have no job.
UserCharacters idleCharacters();
// Gives each place that nobody matches the weakest candidate who will do.
void fillTeam(const ArbeitJob& job, UserCharacters& team, const UserCharacters& candidates);

// The experience that lies within that level.
int GetExp(int level, int totalExp);

struct ArbeitProgress {
    ArbeitProgress(int level, int totalExp);

    bool isMax = false;
    int exp = 0, needed = 0;  // within the level

    float GetExpPercent() const;  // from 0 to 1
};

// What a level offers. The first one comes from the settings.
Row<JArbeitLevelData> GetArbeitLevelData(int level);
bool isTopArbeitLevel(int level);

}  // namespace zorvane
