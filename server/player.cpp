/*
 * Looks up and adds what a player owns, in plain vectors. `purse` and `subItem` add a missing
 * record, while the lookups by `sn` or `teamNo` give null. The pointers and references lead into
 * those vectors, so an addition to the same list can make them invalid.
 */
#include "server/player.h"

namespace server {

namespace {

// Searches from the front and gives the first match. `Key` is deduced from both the member and the
// value, so their types must be the same.
template <class T, class Key>
T* find(std::vector<T>& list, Key T::*key, Key value) {
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? nullptr : &*found;
}

}  // namespace

UserGoods& Player::purse(int goodsId) {
    if (UserGoods* held = find(goods, &UserGoods::goodsId, goodsId)) return *held;
    return goods.emplace_back(UserGoods{.goodsId = goodsId});
}

UserSubItem& Player::subItem(int itemId) {
    if (UserSubItem* held = find(subItems, &UserSubItem::itemId, itemId)) return *held;
    return subItems.emplace_back(UserSubItem{.itemId = itemId});
}

UserCharacter* Player::character(int64_t sn) { return find(characters, &UserCharacter::sn, sn); }
UserEquipItem* Player::equipItem(int64_t sn) { return find(equipment, &UserEquipItem::sn, sn); }
UserTeam* Player::team(int teamNo) { return find(teams, &UserTeam::teamNo, teamNo); }

UserCharacter& Player::addCharacter(int characterId) {
    // Characters and equipment share one counter, raised before use: from 0, a character gets 1
    // and the next item 2.
    UserCharacter character{.sn = nextSerial(), .characterId = characterId, .level = 1};
    character.offenceSkillLevel = character.powerShootLevel = character.defenceSkillLevel = 1;
    return characters.emplace_back(std::move(character));
}

UserEquipItem& Player::addEquipItem(int itemId) {
    return equipment.emplace_back(UserEquipItem{.sn = nextSerial(), .itemId = itemId, .level = 1});
}

std::array<int64_t, 5> members(const UserTeam& team) {
    return {team.placeNo1, team.placeNo2, team.placeNo3, team.placeNo4, team.placeNo5};
}

}  // namespace server
