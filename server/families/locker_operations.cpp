/*
 * Moves characters and equipment between a player's active lists and the locker, and lists the
 * locker in pages. All four moves go through one template, which is told the room at the
 * destination and the two answers for failure. Storing first checks that nothing in the request is
 * in use, while fetching relies on the template's checks alone. The first page of a list is an
 * append request with default values.
 */
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/preset_operations.h"
#include "server/rules/characters.h"
#include "server/rules/slots.h"
#include "server/rules/teams.h"

namespace server {

using enum ResponseResult;

namespace {

constexpr const char* kStored = "Locker_Count_Store";

// Where things go, and what is answered when they cannot.
struct Way {
    // The most things that the destination may hold in total, not the number that may be moved at
    // once.
    int slots;
    ResponseResult whenMissing, whenFull;
};

// Moves the things in the order of the request and stops at the first that fails; those moved
// before it stay moved. The two lists must be different ones, because push_back could void an
// iterator into the same list. A serial number given twice is missing the second time.
template <class Thing>
ResponseResult move(const std::vector<int64_t>& serials, std::vector<Thing>& from, std::vector<Thing>& to, Way way) {
    for (const int64_t sn : serials) {
        const auto thing = std::ranges::find(from, sn, &Thing::sn);
        if (thing == from.end()) return way.whenMissing;
        // Asked anew for each thing, so earlier moves of the same request count. With 100 slots
        // and 98 taken, two things fit and the third gets whenFull.
        if (std::ssize(to) >= way.slots) return way.whenFull;
        to.push_back(std::move(*thing));
        // The entry has been moved from, so it must be erased at once and not be left behind as an
        // empty shell.
        from.erase(thing);
    }
    return OK;
}

ResponseResult storeCharacters(Call& call, const ReqCharacterLockerIn& request, ResEmpty&) {
    Player& player = call.player;
    // All characters are checked before the first is moved. A refusal for being main, in a team,
    // at work or equipped therefore leaves both lists untouched.
    for (const int64_t sn : request.updateLockerCharacterSnList) {
        const UserCharacter* character = player.character(sn);
        if (!character) return NOT_FOUND_CHARACTER;
        if (character->isMain) return IS_MAIN;
        if (isInTeam(player, sn)) return CONTAIN_TEAM_CAHRACTER;
        if (isAtWork(player, sn)) return IS_ARBEIT_CHARACTER;
        if (findBy(player.equipment, &UserEquipItem::equipCharacterSn, sn)) return IS_EQUIPPED;
    }
    call.did(kStored, 0, static_cast<int>(request.updateLockerCharacterSnList.size()));
    return move(request.updateLockerCharacterSnList, player.characters, player.locker.characters,
                {lockerCharacterSlots(call), NOT_FOUND_CHARACTER, FULL_CHARACTER_LOCKER});
}

ResponseResult fetchCharacters(Call& call, const ReqCharacterLockerOut& request, ResEmpty&) {
    Player& player = call.player;
    return move(request.updateCharacterSnList, player.locker.characters, player.characters,
                {characterSlots(call), NOT_EXSIST_CHARACTER_LOCKER, MAX_CHARACTER_SLOT});
}

ResponseResult storeEquipment(Call& call, const ReqEquipLockerIn& request, ResEmpty&) {
    Player& player = call.player;
    for (const int64_t sn : request.updateLockerEquipSnList) {
        const UserEquipItem* item = player.equipItem(sn);
        // An unknown serial number passes this loop and is answered by move with
        // NOT_FOUND_EQUIP_ITEM.
        if (item && item->equipCharacterSn != 0) return IS_EQUIPPED;
        // An item that a preset still counts on has to stay among the active equipment, even when
        // nobody wears it.
        if (item && item->preSetCount > 0) return CANT_LOCKER_PRESET_EQUIP;
    }
    call.did(kStored, 0, static_cast<int>(request.updateLockerEquipSnList.size()));
    return move(request.updateLockerEquipSnList, player.equipment, player.locker.equipment,
                {lockerEquipmentSlots(call), NOT_FOUND_EQUIP_ITEM, FULL_EQUIP_LOCKER});
}

ResponseResult fetchEquipment(Call& call, const ReqEquipLockerOut& request, ResEmpty&) {
    Player& player = call.player;
    return move(request.updateEquipSnList, player.locker.equipment, player.equipment,
                {equipmentSlots(call), NOT_EXSIST_EQUIP_LOCKER, MAX_EQUIP_ITEM_SLOT});
}

ResponseResult moreCharacters(Call& call, const ReqAppendList& request, ResCharacterLockerList& reply) {
    // The index that comes back tells the client where to ask next. It is handed in again with the
    // following request.
    reply.shouldRequestIndex =
        page(call.player.locker.characters, request.shouldRequestIndex, reply.userCharacterLocker);
    return OK;
}

ResponseResult characters(Call& call, const ReqBase&, ResCharacterLockerList& reply) {
    return moreCharacters(call, {}, reply);
}

ResponseResult moreEquipment(Call& call, const ReqAppendList& request, ResEquipItemLockerList& reply) {
    reply.shouldRequestIndex =
        page(call.player.locker.equipment, request.shouldRequestIndex, reply.userEquipItemLocker);
    return OK;
}

ResponseResult equipment(Call& call, const ReqBase&, ResEquipItemLockerList& reply) {
    return moreEquipment(call, {}, reply);
}

}  // namespace

void addLockerOperations(Operations& operations) {
    operations.add<Protocol::CharacterLockerList>(characters);
    operations.add<Protocol::CharacterLockerAppendList>(moreCharacters);
    operations.add<Protocol::CharacterLockerIn>(storeCharacters);
    operations.add<Protocol::CharacterLockerOut>(fetchCharacters);
    operations.add<Protocol::EquipLockerList>(equipment);
    operations.add<Protocol::EquipLockerAppendList>(moreEquipment);
    operations.add<Protocol::EquipLockerIn>(storeEquipment);
    operations.add<Protocol::EquipLockerOut>(fetchEquipment);
}

}  // namespace server
