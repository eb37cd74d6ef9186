#pragma once

#include <cstdint>
#include <vector>

#include "game/account/owned.h"
#include "game/tables/character_records.h"
#include "game/tables/row.h"

namespace zorvane {

// Whom the popups list, and in which order. Within a group characters keep the order given.

// The captain, team members, the others, trainers, materials for the limit break.
UserCharacters inBrowsingOrder(const UserCharacters& sorted);
// Those whom the player can spare come first.
UserCharacters inSaleOrder(const UserCharacters& sorted);
// Those in no team, the captain, team members.
UserCharacters inMultiSaleOrder(const UserCharacters& sorted);
// Whom a sale selects by itself: free characters that wear nothing, then free trainers.
UserCharacters sparedFirst(const UserCharacters& sorted);

// What a limit break of the target may use up: the kinds, the rarest first, and the player's own, by grade.
Rows<JCharacterData> materialKinds(const JCharacterData& target);
UserCharacters ownedMaterials(const UserCharacterInfo& target);

// The characters that the player has picked, by serial and in that order.
class CharacterSelection {
public:
    const std::vector<int64_t>& serials() const { return m_serials; }
    UserCharacters characters() const;  // those that the account still has
    int size() const { return static_cast<int>(m_serials.size()); }
    bool empty() const { return m_serials.empty(); }
    bool has(const UserCharacterInfo& character) const;

    void add(const UserCharacterInfo& character);
    bool remove(const UserCharacterInfo& character);  // false when it was not picked
    void clear() { m_serials.clear(); }

private:
    std::vector<int64_t> m_serials;
};

}  // namespace zorvane
