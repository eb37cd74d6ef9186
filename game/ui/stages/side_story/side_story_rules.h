#pragma once

#include <map>

#include "game/app/state/sub_story_progress.h"

// What a chapter of the side story shows of the player's progress.
namespace zorvane::sideStory {

using Stage = SubStoryProgress::SubStoryStagePtr;
using Stages = std::vector<Stage>;  // by number, then by difficulty

bool hasStar(const Stage& stage, size_t star);

// Only the stages of the usual kind have stars.
struct Stars {
    int earned = 0;
    int possible = 0;

    float share() const;  // 0 where none is possible
    std::string percentText() const;
};
Stars starsOf(const Stages& chapter);

// Behind a stage with difficulties, any of them opens the way.
bool isLocked(const Stage& stage);
// Whether a tap on it moves the selection there.
bool isSelectable(const Stage& stage);
// The number of the farthest stage that a win has opened.
int startingStage(const Stages& chapter);

// By page, one stage for each number: a difficulty takes the place of what is before it once that is cleared.
std::map<int, Stages> pagesOf(const Stages& chapter);

}  // namespace zorvane::sideStory
