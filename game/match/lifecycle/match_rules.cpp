/*
 * Holds what differs between the kinds of match in one constant table, a row for each rule, so
 * that code can ask for a property instead of branching on the rule. Each row gives the set-up
 * method of the manager, the team skill, the flags, when a boss is introduced, the two music
 * numbers and the transition. The values of a row follow the order of the fields in MatchRule, so
 * a field added there must be added in the same place here.
 */
#include "game/match/lifecycle/match_rules.h"

#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"

namespace zorvane {

namespace {

using enum eInGameRule;
using enum MatchRule::Boss;
using enum MatchRule::TeamSkill;
using enum eTransitionPattern;
using M = ZVInGameManager;

// clang-format off
constexpr MatchRule kRules[] = {
    // rule                        set-up                                   team skill repeats PvP    dialog boss         music   fade
    {},
    {INGAME_STORY,                 &M::InitStageSetting_Story,              OfTeam,    true,   false, true,  OnBossStage,  5,  4, Story},
    {INGAME_SUB_STORY,             &M::InitStageSetting_SubStory,           OfTeam,    true,   false, true,  OnBossStage,  5,  4, Story},
    {INGAME_TEAM_CHALLENGE,        &M::InitStageSetting_TeamChallenge,      OfTeam,    true,   false, false, Always,      14, 14, Story},
    {INGAME_CHALLENGE_TOWER,       &M::InitStageSetting_ChallengeTower,     OfTeam,    false,  false, false, OnBossStage,  6,  6, Story},
    {INGAME_CHALLENGE_DailyBattle, &M::InitStageSetting_DailyBattle,        OfTeam,    true,   false, false, Never,        7,  7, Story},
    {INGAME_CHALLENGE_UNDERGROUND, &M::InitStageSetting_UndergroundStadium, OfTeam,    true,   false, false, OnBossStage,  6,  6, Story},
    {INGAME_MAINLEAGUE,            &M::InitStageSetting_MainLeague,         OfTeam,    false,  true,  false, Never,        8,  8, Competition},
    {INGAME_AWAYGAME,              &M::InitStageSetting_AwayGame,           OfTeam,    false,  false, false, Never,        9,  9, Competition},
    {INGAME_FRIENDBATTLE,          &M::InitStageSettin_FriendMatch,         OfTeam,    false,  true,  false, Never,       10, 10, Competition},
    {INGAME_RELAYGAME,             &M::InitStageSetting_RelayGame,          None,      false,  false, false, OnBossStage, 13, 13, Story},
    {INGAME_RAID,                  &M::InitStageSetting_Raid,               OfRaid,    true,   false, false, Always,      13, 13, Story},
    {INGAME_CLUBBATTLE,            &M::InitStageSetting_ClubBattle,         None,      false,  true,  false, Never,        8,  8, Competition},
    {INGAME_ATHLETIC,              &M::InitStageSetting_Athletic,           None,      false,  false, false, Never,        0,  0, Story},
};
// clang-format on

}  // namespace

// Searches by the rule's value, so the order of the rows is free, except that the default row must
// stay first: it answers for NONE and for any value not listed. Its setUp is null, so check that
// before calling through it. The result refers to the constant table and may be kept.
const MatchRule& matchRule(eInGameRule rule) {
    const auto row = std::ranges::find(kRules, rule, &MatchRule::rule);
    return row == std::end(kRules) ? kRules[0] : *row;
}

}  // namespace zorvane
