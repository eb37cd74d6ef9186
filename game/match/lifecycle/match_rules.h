#pragma once

#include "game/match/lifecycle/in_game_rule.h"

namespace zorvane {

class ZVInGameManager;

// How the court is uncovered and covered again.
enum class eTransitionPattern { Story, Competition };

// What sets a rule apart while its match is set up and introduced.
struct MatchRule {
    enum class TeamSkill { None, OfTeam, OfRaid };
    enum class Boss { Never, OnBossStage, Always };  // when one is introduced, if the enemies have one

    eInGameRule rule = eInGameRule::NONE;
    bool (ZVInGameManager::*setUp)() = nullptr;
    TeamSkill teamSkill = TeamSkill::OfTeam;
    bool repeats = false;  // it can be part of a run of repeated battles
    bool isPvp = false;    // bonuses against other players count
    bool hasDialog = false;
    Boss boss = Boss::Never;
    int music = 0;      // for a stage that names none
    int bossMusic = 0;  // instead of it, in a boss battle
    eTransitionPattern transition = eTransitionPattern::Story;
};

// For an unknown rule, a row without a set-up.
const MatchRule& matchRule(eInGameRule rule);

}  // namespace zorvane
