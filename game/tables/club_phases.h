#pragma once

// All that differs between the phases of the club battle, for the screens and for the server.

#include <algorithm>
#include <string_view>

#include "game/net/protocol/enums.h"
#include "game/tables/mission_records.h"
#include "game/tables/numbered_fields.h"

namespace zorvane {

struct ClubPhase {
    using Setting = int JClubBattleSetData::*;

    eGUILD_MATCH_STATUS status;
    bool takesApplications = false, editsDefence = false, isBattle = false, isCheering = false;
    bool isFinals = false;  // only the best clubs take part, and everybody watches

    // Keys of texts; empty where the phase has none.
    std::string_view stage = {};                // preliminary round, semi-final or final
    std::string_view round = {}, playing = {};  // a battle's name, and that it is under way
    std::string_view cheerButton = {}, cheerTitle = {}, cheerUntil = {};

    int resultId = 0;  // in JClubBattleResult
    Setting victoryBonus = nullptr, mostStake = nullptr, payout = nullptr;
    std::string JClubBattleSetData::*payoutTitle = nullptr;
};

inline constexpr ClubPhase kClubPhases[] = {
    {.status = eGUILD_MATCH_STATUS::BREAK_TIME},
    {.status = eGUILD_MATCH_STATUS::FIRST_BATTLE_APPLY,
     .takesApplications = true,
     .editsDefence = true,
     .stage = "ClubBattle_Text_PreliminaryRound"},
    {.status = eGUILD_MATCH_STATUS::FIRST_BATTLE,
     .isBattle = true,
     .stage = "ClubBattle_Text_PreliminaryRound",
     .round = "ClubBattle_Text_FirstBattle",
     .playing = "ClubBattle_Ground_PlayingFirstBattle",
     .resultId = 1,
     .victoryBonus = &JClubBattleSetData::FirstBattleVictoryBonus},
    {.status = eGUILD_MATCH_STATUS::SECOND_BATTLE_APPLY,
     .takesApplications = true,
     .stage = "ClubBattle_Text_PreliminaryRound"},
    {.status = eGUILD_MATCH_STATUS::SECOND_BATTLE,
     .isBattle = true,
     .stage = "ClubBattle_Text_PreliminaryRound",
     .round = "ClubBattle_Text_SecondBattle",
     .playing = "ClubBattle_Ground_PlayingSecondBattle",
     .resultId = 2,
     .victoryBonus = &JClubBattleSetData::SecondBattleVictoryBonus},
    {.status = eGUILD_MATCH_STATUS::SEMI_FINAL_CHEER,
     .isCheering = true,
     .isFinals = true,
     .stage = "ClubBattle_Text_SemiFinal",
     .cheerButton = "ClubBattle_IconText_CheerClubBattle",
     .cheerTitle = "ClubBattle_PopupTop_SemifinalCheerClubBattle",
     .cheerUntil = "ClubBattle_Cheer_UntilTheStartSemifinal",
     .mostStake = &JClubBattleSetData::SemifinalCheerMaxGold,
     .payout = &JClubBattleSetData::SemifinalCheerGetMultiple,
     .payoutTitle = &JClubBattleSetData::SemifinalCheerRewardPostTitle},
    {.status = eGUILD_MATCH_STATUS::SEMI_FINAL,
     .isBattle = true,
     .isFinals = true,
     .stage = "ClubBattle_Text_SemiFinal",
     .round = "ClubBattle_Text_SemiFinal",
     .playing = "ClubBattle_Ground_PlayingSemiFinal",
     .cheerButton = "ClubBattle_IconText_SemiFinal",
     .cheerTitle = "ClubBattle_PopupTop_OngoingSemifinal",
     .resultId = 3,
     .victoryBonus = &JClubBattleSetData::SemiFinalBattleVictoryBonus},
    {.status = eGUILD_MATCH_STATUS::FINAL_CHEER,
     .isCheering = true,
     .isFinals = true,
     .stage = "ClubBattle_Text_Final",
     .cheerButton = "ClubBattle_IconText_CheerClubBattle",
     .cheerTitle = "ClubBattle_PopupTop_FinalCheerClubBattle",
     .cheerUntil = "ClubBattle_Cheer_UntilTheStartFinal",
     .mostStake = &JClubBattleSetData::FinalCheerMaxGold,
     .payout = &JClubBattleSetData::FinalCheerGetMultiple,
     .payoutTitle = &JClubBattleSetData::FinalCheerRewardPostTitle},
    {.status = eGUILD_MATCH_STATUS::FINAL,
     .isBattle = true,
     .isFinals = true,
     .stage = "ClubBattle_Text_Final",
     .round = "ClubBattle_Text_Final",
     .playing = "ClubBattle_Ground_PlayingFinal",
     .cheerButton = "ClubBattle_IconText_Final",
     .cheerTitle = "ClubBattle_PopupTop_OngoingFinal",
     .resultId = 4,
     .victoryBonus = &JClubBattleSetData::FinalBattleVictoryBonus},
    {.status = eGUILD_MATCH_STATUS::NO_FINAL_MATCH},
};

// The break's row for a status that has none.
constexpr const ClubPhase& phaseOf(eGUILD_MATCH_STATUS status) {
    for (const ClubPhase& phase : kClubPhases)
        if (phase.status == status) return phase;
    return kClubPhases[0];
}

// The strongest members of a club defend, five to a zone, and each has three stars to lose.
inline constexpr int CLUB_BATTLE_DEF_MEMBER_MAX = 20;
inline constexpr int kDefendersInZone = 5;
inline constexpr int STAR_MAX = 3;

// Counted from 1, for a place in the order of power; 0 for one who does not defend.
constexpr int zoneOf(int place) { return place < CLUB_BATTLE_DEF_MEMBER_MAX ? place / kDefendersInZone + 1 : 0; }

inline ProductAmounts rankRewardsOf(const JClubRankingRewardData& row) {
    ProductAmounts rewards;
    for (size_t i = 0; i < std::min({row.RewardItemType.size(), row.RewardItemId.size(), row.RewardItemCount.size()});
         ++i)
        rewards.push_back({ProductType(row.RewardItemType[i]), row.RewardItemId[i], row.RewardItemCount[i]});
    return rewards;
}

}  // namespace zorvane
