/*
 * Keeps both sides of wearing in step: the item's serial on the character, and the wearer's serial
 * on the item.
 */
#include "server/rules/wearing.h"

#include "game/tables/item_records.h"

namespace server {

int64_t& worn(UserCharacter& character, int part) {
    static constexpr int64_t UserCharacter::*places[kParts] = {&UserCharacter::armorSn, &UserCharacter::gloveSn,
                                                               &UserCharacter::beltSn,  &UserCharacter::headbandSn,
                                                               &UserCharacter::shoesSn, &UserCharacter::ringSn};
    // The part must be from 1 to 6. The 0 that `partOf` can return would reach before the array.
    return character.*places[part - 1];
}

int partOf(Call& call, const UserEquipItem& item) {
    const auto* row = call.tables.find<T::JItem_Equip>(item.itemId);
    return row ? row->Parts : 0;
}

void takeOff(Player& player, UserEquipItem& item) {
    // Looks through all parts, so the item need not tell which one it is on.
    if (UserCharacter* wearer = player.character(item.equipCharacterSn))
        for (int part = 1; part <= kParts; ++part)
            if (worn(*wearer, part) == item.sn) worn(*wearer, part) = 0;
    item.equipCharacterSn = 0;
}

void putOn(Player& player, UserCharacter& character, UserEquipItem& item, int part) {
    // This comes first: an item already worn there empties the place, and is not taken for a
    // former one below.
    takeOff(player, item);
    if (UserEquipItem* former = player.equipItem(worn(character, part))) takeOff(player, *former);
    worn(character, part) = item.sn;
    item.equipCharacterSn = character.sn;
}

}  // namespace server
