#pragma once

#include "game/account/stage_stars.h"

// How far the player has come in the story, as the map and the entry popup ask it.
namespace zorvane {

struct JStoryStageData;

// Until the tutorial's match is won, the story has nothing but that stage.
bool isBeforeTutorialMatch();
StageStars starsOf(const JStoryStageData& stage);
bool hasStar(const JStoryStageData& stage);

}  // namespace zorvane
