#include "game/net/protocol/command_operations.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "server/rules/equipment_levels.h"
#include "server/rules/goods.h"
#include "server/rules/raids.h"
#include "server/rules/rewards.h"

namespace server {

// The developers' commands. Only a server that is set to take them lets them come this far.
//
//     goods ID COUNT          the purse holds so many from now on
//     character ID EXP        a new character; "max" is enough experience for its level cap
//     equipexp ID EXP         a new piece of equipment
//     post TYPE ID COUNT      a mail with that product
//     raidrank RANK ELEMENT   the highest open rank in the stadiums that have this element today; 4 is every element
namespace {

using enum ResponseResult;
using Numbers = std::vector<int>;

constexpr int kMax = 999999999;
constexpr int kMostPieces = 1000;  // in one mail, of what is made piece by piece

ResponseResult setGoods(Call& call, const Numbers& numbers, ResGmCommnad& reply) {
    if (numbers[0] == 0 || engine::enumName(GoodsId(numbers[0])).empty()) return INVALID_PACKET_DATA;
    UserGoods& purse = recovered(call, numbers[0]);
    purse.goodsCount = numbers[1];
    report(purse, reply.rewardDatabase.goodsList);
    return OK;
}

ResponseResult giveCharacter(Call& call, const Numbers& numbers, ResGmCommnad& reply) {
    if (!call.tables.find<T::JCharacter>(numbers[0])) return INVALID_PACKET_DATA;
    give(call, ProductAmount{ProductType::CHARACTER, numbers[0], 1}, reply.rewardDatabase);
    for (UserCharacterExp& given : reply.rewardDatabase.characterList)
        given = giveCharacterExp(call, *call.player.character(given.sn), numbers[1]);
    return OK;
}

ResponseResult giveEquipment(Call& call, const Numbers& numbers, ResGmCommnad& reply) {
    const auto* row = call.tables.find<T::JItem_Equip>(numbers[0]);
    if (!row) return INVALID_PACKET_DATA;
    give(call, ProductAmount{ProductType::EQUIP_ITEM, numbers[0], 1}, reply.rewardDatabase);
    for (UserEquipItem& given : reply.rewardDatabase.equipItemList) {
        UserEquipItem& item = *call.player.equipItem(given.sn);
        item.exp = numbers[1];
        item.level = levelReached(call, *row, item.exp);
        given = item;
    }
    return OK;
}

ResponseResult post(Call& call, const Numbers& numbers, ResGmCommnad&) {
    const ProductAmount product{ProductType(numbers[0]), numbers[1], numbers[2]};
    if (product.type == ProductType::NONE || engine::enumName(product.type).empty()) return INVALID_PACKET_DATA;
    const bool isPieces = product.type == ProductType::EQUIP_ITEM || product.type == ProductType::CHARACTER ||
                          product.type == ProductType::AWAY_GAME_TICKET;
    if (isPieces && product.count > kMostPieces) return INVALID_PACKET_DATA;
    mail(call, ActionType::GM_COMMAND, "Post_Title_Attendance_Cheat", product);
    return OK;
}

ResponseResult setRaidRank(Call& call, const Numbers& numbers, ResGmCommnad& reply) {
    openRaidRank(call, numbers[0], numbers[1]);
    reply.raidStageList = raidStages(call);
    return OK;
}

constexpr struct {
    std::string_view name;
    size_t numbers;
    ResponseResult (*carryOut)(Call&, const Numbers&, ResGmCommnad&);
} kCommands[] = {{"goods", 2, setGoods},
                 {"character", 2, giveCharacter},
                 {"equipexp", 2, giveEquipment},
                 {"post", 3, post},
                 {"raidrank", 2, setRaidRank}};

ResponseResult command(Call& call, const ReqGMCommand& request, ResGmCommnad& reply) {
    const std::vector<std::string> words = engine::split(engine::trimmed(request.command), " ");
    Numbers numbers;
    for (size_t i = 1; i < words.size(); ++i) {
        numbers.push_back(words[i] == "max" ? kMax : engine::parseNumber<int>(words[i]).value_or(-1));
        if (numbers.back() < 0) return INVALID_PACKET_DATA;
    }
    for (const auto& known : kCommands)
        if (known.name == words[0] && known.numbers == numbers.size()) return known.carryOut(call, numbers, reply);
    return INVALID_PACKET_DATA;
}

}  // namespace

void addCommandOperations(Operations& operations) { operations.add<Protocol::GMCommand>(command); }

}  // namespace server
