/*
 * Finds and adds what a player owns through `findBy` and `findOrAdd`. Characters, equipment and
 * tickets draw their serials from the one counter in `nextSerial`, so no two of them share a
 * number. The results point into vectors and can become invalid when the same list grows.
 */
#include "server/players/player.h"

#include "engine/base/lists.h"

namespace server {

UserGoods& Player::purse(int goodsId) { return findOrAdd(goods, &UserGoods::goodsId, goodsId); }
UserSubItem& Player::subItem(int itemId) { return findOrAdd(subItems, &UserSubItem::itemId, itemId); }

UserCharacter* Player::character(int64_t sn) { return findBy(characters, &UserCharacter::sn, sn); }
UserEquipItem* Player::equipItem(int64_t sn) { return findBy(equipment, &UserEquipItem::sn, sn); }
UserTeam* Player::team(int teamNo) { return findBy(teams, &UserTeam::teamNo, teamNo); }

UserCharacter& Player::addCharacter(int characterId) {
    UserCharacter character{.sn = nextSerial(), .characterId = characterId, .level = 1};
    character.offenceSkillLevel = character.powerShootLevel = character.defenceSkillLevel = 1;
    // Noted apart from `characters`, since `collected` is to name every character ever given.
    engine::addOnce(collected, characterId);
    return characters.emplace_back(std::move(character));
}

UserEquipItem& Player::addEquipItem(int itemId) {
    return equipment.emplace_back(UserEquipItem{.sn = nextSerial(), .itemId = itemId, .level = 1});
}

AwayGameTicket& Player::addTicket(int ticketId) {
    return tickets.emplace_back(AwayGameTicket{.ticketSn = nextSerial(), .ticketId = ticketId, .isBot = 1});
}

// Index 0 stands for place 1: with only places 1 and 3 filled, by 12 and 15, this gives {12, 0,
// 15, 0, 0}.
std::array<int64_t, 5> members(const UserTeam& team) {
    return {team.placeNo1, team.placeNo2, team.placeNo3, team.placeNo4, team.placeNo5};
}

}  // namespace server
