/*
 * Gathers in one table what differs between the kinds of match once play has ended: how the result
 * is reported, who takes the answer, whether it can be restarted in place and how the result page
 * looks. Other code asks resultRule for a row and follows its member pointers, so it needs no
 * switch of its own. A row that stops early keeps the defaults of ResultRule, which means no
 * restart, no celebration of levels and a page without fill or buttons. Two helpers answer related
 * questions: the price of a stage in shoes, and whether a story buff applies.
 */
#include "game/match/results/result_rules.h"

#include "game/app/state/game_manager.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/net/protocol/enums.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"

namespace zorvane {

namespace {

using enum eInGameRule;
using enum ResultPage::Buttons;
using Hud = ZVInGameUIManager;
using Match = ZVInGameManager;

// Names for the two columns of title and subtitle, whose order differs by rule: the story puts the
// area first, the sub story and the challenges put the stage first.
constexpr auto kArea = &ZVInGameStageData::areaName;
constexpr auto kStage = &ZVInGameStageData::subName;

// clang-format off
constexpr ResultRule kRules[] = {
    {INGAME_STORY, reports::story, &Match::ResStoryStageBattleResult, &Hud::ReStartStoryGame, true,
     {&Hud::UpdateResultUIView_Story, kArea, kStage, Story, GoodsId::SHOES, true, true}},
    {INGAME_SUB_STORY, reports::subStory, &Match::ResSubStoryStageBattleResult, &Hud::ReStartSubStoryGame, true,
     {&Hud::UpdateResultUIView_SubStory, kStage, kArea, Story, GoodsId::SHOES, true, true}},
    {INGAME_TEAM_CHALLENGE, reports::teamChallenge, &Match::ResTeamChallengeBattleResult,
     &Hud::ReStartTeamChallengeGame, true,
     {&Hud::UpdateResultUIView_TeamChallange, kArea, kStage, TeamChallenge, GoodsId::NONE, true, true}},
    {INGAME_CHALLENGE_TOWER, reports::tower, &Match::ResChallengeTowerBattleResult, nullptr, false,
     {&Hud::UpdateResultUIView_Challenge, kStage, kArea, Challenge, GoodsId::TOWER_TICKET, false, false}},
    {INGAME_CHALLENGE_DailyBattle, reports::dailyBattle, &Match::ResChallengeDailyBattleResult,
     &Hud::ReStartWeelkyGame, false,
     {&Hud::UpdateResultUIView_Challenge, kStage, kArea, Challenge, GoodsId::WEEKLY_TICKET, false, false}},
    {INGAME_CHALLENGE_UNDERGROUND, reports::underground, &Match::ResUndergroundStadiumBattleResult,
     &Hud::ReStartUnderGroundGame, false,
     {&Hud::UpdateResultUIView_Challenge, kStage, kArea, Challenge, GoodsId::SHOES, true, false}},
    {INGAME_MAINLEAGUE, reports::mainLeague, &Match::ResMainLeaugeBattleResult},
    {INGAME_AWAYGAME, reports::awayGame, &Match::ResAwayGameBattleResult, nullptr, true,
     {&Hud::UpdateResultUIView_AwayGame, kArea, nullptr, AwayGame, GoodsId::SHOES, true, true}},
    {INGAME_FRIENDBATTLE, reports::friendMatch, &Match::ResFriendMatchBattleResult},
    {INGAME_RELAYGAME, reports::relayGame, &Match::ResRelayGameBattleResult},
    {INGAME_RAID, reports::raid, &Match::ResRaidBattleResult, &Hud::ReStartRaidGame, true},
    {INGAME_CLUBBATTLE, reports::clubBattle, &Match::ResClubBattleResult},
    {INGAME_ATHLETIC, reports::athletic, &Match::ResAthleticBattleResult},
};
// clang-format on

}  // namespace

// The rows and the fallback both have static storage, so the reference may be kept. Check a member
// pointer before using it: many rows leave restart null, and the fallback leaves them all null.
const ResultRule& resultRule(eInGameRule rule) {
    static constexpr ResultRule unknown;
    const auto row = std::ranges::find(kRules, rule, &ResultRule::rule);
    return row != std::end(kRules) ? *row : unknown;
}

// The kind of stage is found by casting, since each kind keeps its cost in a record of its own. A
// null stage fails every cast and costs 0, just like a kind that is not listed.
int shoesOf(const ZVInGameStageData* stage) {
    if (const auto* story = dynamic_cast<const ZVInGameStageData_Story*>(stage))
        return story->storyStageData->EnergyCount;
    if (const auto* subStory = dynamic_cast<const ZVInGameStageData_SubStory*>(stage))
        return subStory->subStoryStageData->EnergyCount;
    if (const auto* floor = dynamic_cast<const ZVInGameStageData_UndergroundStadium*>(stage))
        return floor->undergroundStadiumData->EnergyCount;
    if (const auto* raid = dynamic_cast<const ZVInGameStageData_Raid*>(stage)) return raid->raidStageData->EnergyCount;
    return 0;
}

bool isStoryBoosted(BuffType buff) {
    // The rule is checked first, so the buffs are only looked up in a story match. The sub story
    // does not count as one.
    return currentMatchRule() == INGAME_STORY && !GameManager::ins()->GetGlobalBuff(buff).empty();
}

}  // namespace zorvane
