/*
 * Decides which characters a list shows and in which order, and what may serve as material for a
 * limit break. The sale orders give each character a group number and leave the grouping to
 * inGroups; sparedFirst then filters the result of inSaleOrder. One rule, isMaterialFor, serves
 * both the table's kinds and the player's own characters. CharacterSelection keeps serials and
 * looks the characters up in the account when asked.
 */
#include "game/ui/characters/lists/character_lists.h"

#include <algorithm>

#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/account/sorted_lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

namespace {

// The order of these values is the order of the groups in a sale list, so moving a name moves its
// characters.
enum SaleGroup { Free, Trainers, Materials, Locked, AtWork, Captain, InTeam };

// The first test that holds decides, so a reason to keep a character outranks its kind: a locked
// trainer is Locked, not Trainers.
int saleGroup(const UserCharacterInfo& character) {
    if (character.IsMain) return Captain;
    if (character.IsInTeam()) return InTeam;
    if (character.IsInTeam_Arbeit()) return AtWork;
    if (character.IsLock) return Locked;
    if (character.m_refCharacterTableData->IsTrainer) return Trainers;
    return character.m_refCharacterTableData->IsTranscendUp ? Materials : Free;
}

// The same person fits at the target's grade or above. Otherwise the row needs IsTranscendUp; then
// an element other than 0 decides alone, and with element 0 a CharPersonId of 0 fits every target.
// For a target with person 7, grade 3 and element 2, person 7 at grade 2 without the flag fails,
// while a flagged row of element 2 passes whatever its person.
bool isMaterialFor(const JCharacterData& material, const JCharacterData& target) {
    if (material.CharPersonId == target.CharPersonId && material.Grade >= target.Grade) return true;
    if (!material.IsTranscendUp) return false;
    if (material.ElementalType != 0) return material.ElementalType == target.ElementalType;
    return material.CharPersonId == 0 || material.CharPersonId == target.CharPersonId;
}

}  // namespace

UserCharacters inBrowsingOrder(const UserCharacters& sorted) { return inStripOrder(sorted, true); }

UserCharacters inSaleOrder(const UserCharacters& sorted) { return inGroups(sorted, saleGroup); }

UserCharacters inMultiSaleOrder(const UserCharacters& sorted) {
    return inGroups(sorted, [](const UserCharacterInfo& one) {
        return one.IsMain ? Captain : one.IsInTeam() ? InTeam : Free;
    });
}

UserCharacters sparedFirst(const UserCharacters& sorted) {
    UserCharacters spared = inSaleOrder(sorted);
    std::erase_if(spared, [](const UserCharacterPtr& one) {
        const int group = saleGroup(*one);
        // Equipment counts for the Free group only: a trainer stays even if it wears something.
        return group == Free ? !one->GetUserEquipmentInfoDataList().empty() : group != Trainers;
    });
    return spared;
}

Rows<JCharacterData> materialKinds(const JCharacterData& target) {
    Rows<JCharacterData> kinds = tables().GetTableData<TABLEDATA::JCharacter>();
    std::erase_if(kinds, [&](const auto& row) { return !isMaterialFor(*row, target); });
    std::ranges::stable_sort(kinds, std::greater(), [](const auto& row) { return row->Rarity; });
    return kinds;
}

UserCharacters ownedMaterials(const UserCharacterInfo& target) {
    UserCharacters materials = account().userData.GetUserCharacterList();
    std::erase_if(materials, [&](const UserCharacterPtr& one) {
        // The target would pass as its own material, having the same person and grade. The serial
        // keeps it out, while a second copy of it stays in.
        return one->Sn == target.Sn || !isMaterialFor(*one->m_refCharacterTableData, *target.m_refCharacterTableData);
    });
    return GetUserCharacterListSort(materials, eSORT::GRADE, false);
}

UserCharacters CharacterSelection::characters() const {
    UserCharacters owned;
    // A serial that the account no longer knows is skipped, so the result can be shorter than
    // size().
    for (const int64_t serial : m_serials)
        if (UserCharacterPtr character = account().userData.GetUserCharacter(serial)) owned.push_back(character);
    return owned;
}

bool CharacterSelection::has(const UserCharacterInfo& character) const {
    return engine::contains(m_serials, character.Sn);
}

void CharacterSelection::add(const UserCharacterInfo& character) {
    if (!has(character)) m_serials.push_back(character.Sn);
}

bool CharacterSelection::remove(const UserCharacterInfo& character) { return std::erase(m_serials, character.Sn) > 0; }

}  // namespace zorvane
