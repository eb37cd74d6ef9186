#pragma once

#include <string>

#include <functional>

#include "game/account/sorted_lists.h"

// In which order the strips of characters and equipment show what the player owns.
namespace zorvane {

std::string_view GetSortLabelKey(eSORT kind);  // "" for a kind that no menu offers

struct SortChoice {
    eSORT kind = eSORT::RARE;
    bool isUp = false;

    // The same kind again turns the direction; another one begins with the highest.
    void choose(eSORT chosen) { *this = {chosen, chosen == kind && !isUp}; }
    const std::string& text() const;  // for the button
};

// Group by group, the lowest number first, each in the order given. Every character is asked for once.
UserCharacters inGroups(const UserCharacters& sorted, const std::function<int(const UserCharacterInfo&)>& groupOf);

// The captain, those in a team, the others and the trainers, each in the order given. With `materialsLast`, materials
// for the limit break follow the trainers.
UserCharacters inStripOrder(const UserCharacters& sorted, bool materialsLast);

// Lets only this part pass, whichever the filter named; NONE lets all pass.
void filterByPart(EquipFilterInfo& filter, PARTS part);

// What nobody wears, growth stones, what is worn. A part other than NONE takes the place of those that the filter
// names.
UserEquipments inStripOrder(const UserEquipments& all, PARTS part, EquipFilterInfo filter, SortChoice sort);

}  // namespace zorvane
