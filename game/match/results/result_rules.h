#pragma once

#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/lifecycle/zv_in_game_stage_data.h"
#include "game/match/results/battle_reports.h"

namespace zorvane {

class ZVInGameUIManager;
struct ResultPageInfo;
enum class BuffType : int;
enum class GoodsId : int;

// How the result page of a rule looks. Rules that are not played as stages have none.
struct ResultPage {
    enum class Buttons { None, Story, TeamChallenge, Challenge, AwayGame };

    void (ZVInGameUIManager::*fill)(ResultPageInfo&) = nullptr;
    std::string ZVInGameStageData::*title = &ZVInGameStageData::name;
    std::string ZVInGameStageData::*subTitle = nullptr;
    Buttons buttons = Buttons::None;  // beside the lobby's; they also decide where the back key leads
    GoodsId stock{};                  // what a match is paid with
    bool showsAccountExp = false;
    bool showsCharacterExp = false;
};

// What sets a rule apart once play has ended.
struct ResultRule {
    eInGameRule rule = eInGameRule::NONE;
    void (*report)(ZVInGameManager&, reports::OnAnswer) = nullptr;
    void (ZVInGameManager::*answer)(int, const std::string&, engine::Action<>) = nullptr;
    void (ZVInGameUIManager::*restart)() = nullptr;  // in place
    bool celebratesLevels = false;
    ResultPage page;
};

// For an unknown rule, a row without a report.
const ResultRule& resultRule(eInGameRule rule);

// What one match on the stage costs; 0 where it is not paid in shoes.
int shoesOf(const ZVInGameStageData* stage);

// Whether this is a story match during an event with that buff.
bool isStoryBoosted(BuffType buff);

}  // namespace zorvane
