#pragma once

#include "game/account/owned.h"
#include "game/ui/characters/refusals.h"
#include "game/ui/widgets/strips/strip_order.h"

// Whom a character may be fed, in which order they are offered, and what comes of it.
namespace zorvane {

// True when it cannot be fed as it is; the player has then been told, except of a material for the limit break.
bool refuseMaterial(const UserCharacterPtr& material, const Remedies& remedies);
bool isFreeToFeed(const UserCharacterInfo& material);  // at most its equipment stands in the way

// Trainers, ordinary ones, locked ones, those at work, the captain, team members, materials for the limit break.
UserCharacters inMaterialOrder(const UserCharacters& characters, SortChoice sort);

// Those that can be given without a question: the element's own first, trainers before the others, the least valuable
// first.
UserCharacters autoSelectionOrder(UserCharacters characters, int element);

std::vector<int64_t> serialsOf(const UserCharacters& characters);

struct LevelPreview {
    int Now_LEVEL = 0;
    int64_t Now_Exp = 0;  // within the level; at the highest, all that it took
    int Next_Exp = 0;     // to leave the level

    float share() const { return Next_Exp > 0 ? static_cast<float>(Now_Exp) / static_cast<float>(Next_Exp) : 0; }
};
LevelPreview previewLevel(const UserCharacterInfo& character, int64_t addedExp);

}  // namespace zorvane
