/*
 * Turns account records and owned things into the common reward form that screens show. Each
 * constructor delegates to one in the header, choosing the product type, the id and the count.
 * Single things count as 1 and carry their serial.
 */
#include "game/account/reward_info.h"

#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/team_info_data.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

using enum ProductType;

RewardInfo::RewardInfo(const UserGoods& goods) : RewardInfo(GOODS, goods.goodsId, goods.goodsCount) {}
// The type of the fourth argument picks the overload: an int64_t is the serial, while an int would
// be taken as the level and a bool as the event flag.
RewardInfo::RewardInfo(const UserCharacterExp& character)
    : RewardInfo(CHARACTER, character.characterId, 1, character.sn) {}
RewardInfo::RewardInfo(const UserEquipItem& item) : RewardInfo(EQUIP_ITEM, item.itemId, 1, item.sn) {}
// Sub items are told apart by id alone here, so sn stays 0.
RewardInfo::RewardInfo(const UserSubItem& item) : RewardInfo(SUB_ITEM, item.itemId, item.itemCount) {}
RewardInfo::RewardInfo(const AwayGameTicket& ticket)
    : RewardInfo(AWAY_GAME_TICKET, ticket.ticketId, 0, ticket.ticketSn) {}
RewardInfo::RewardInfo(const UserGoodsData& goods)
    : RewardInfo(GOODS, static_cast<int>(goods.goodsId), goods.goodsCount) {}
RewardInfo::RewardInfo(const UserCharacterInfo& character)
    : RewardInfo(CHARACTER, character.CharacterId, 1, character.Sn) {}
RewardInfo::RewardInfo(const UserEquipmentInfoData& item) : RewardInfo(EQUIP_ITEM, item.ItemId, 1, item.Sn) {}
RewardInfo::RewardInfo(const UserItemInfoData& item) : RewardInfo(SUB_ITEM, item.ItemId, item.Count) {}

}  // namespace zorvane
