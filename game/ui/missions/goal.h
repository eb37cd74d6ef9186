#pragma once

#include <string>

#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

// Where a goal is played.
struct GoalShortCut {
    int openContentsId = 0;
    std::string id, depth1, depth2;

    void follow() const;
};

// A mission, an achievement, a guide mission or a step of a quest, as the player has it.
struct Goal {
    enum class State { Claimable, UnderWay, Done };  // in the order of the lists

    std::string name, desc;  // keys of texts
    std::string icon;
    int count = 0, target = 0;
    bool isFinished = false;
    bool isTaken = false;  // its reward
    RewardInfos rewards;
    GoalShortCut shortCut;

    State state() const { return isTaken ? State::Done : isFinished ? State::Claimable : State::UnderWay; }
    int shownCount() const { return std::max(0, std::min(count, target)); }
    float share() const;  // all of it for a target of 0
    std::string description() const;
};

// Of a row of any of their tables.
template <class Record>
Goal goalOf(const Record& row, int count, bool isTaken) {
    Goal goal{.name = row.MissionName,
              .desc = row.MissionDesc,
              .count = count,
              .target = row.Count,
              .isFinished = count >= row.Count,
              .isTaken = isTaken,
              .shortCut = {row.OpenContentsId, row.ShortCutId, row.Depth1, row.Depth2}};
    if constexpr (requires { row.MissionIcon; }) goal.icon = row.MissionIcon;
    if constexpr (requires { row.RewardProductType1; }) goal.rewards = rewardInfos(rewardsOf(row));
    return goal;
}

// "Until 2024/5/31" for an event that tells its end; "" for one that does not, or whose end is no date.
std::string endDateText(bool isTold, std::string_view endTime);

}  // namespace zorvane
