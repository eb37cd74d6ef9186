#pragma once

#include <string>

#include "game/account/sorted_lists.h"

// In which order the strips of characters and equipment show what the player owns.
namespace zorvane {

struct SortChoice {
    eSORT kind = eSORT::RARE;
    bool isUp = false;

    // The same kind again turns the direction; another one begins with the highest.
    void choose(eSORT chosen) { *this = {chosen, chosen == kind && !isUp}; }
    const std::string& text() const;  // for the button
};

// The captain, those in a team, the others and the trainers, each in the order given. With `materialsLast`, materials
// for the limit break follow the trainers.
UserCharacters inStripOrder(UserCharacters sorted, bool materialsLast);

// What nobody wears, growth stones, what is worn. A part other than NONE takes the place of those that the filter
// names.
UserEquipments inStripOrder(const UserEquipments& all, PARTS part, EquipFilterInfo filter, SortChoice sort);

}  // namespace zorvane
