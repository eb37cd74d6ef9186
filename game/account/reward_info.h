#pragma once

#include <cstdint>

#include "game/net/protocol/enums.h"

namespace zorvane {

class UserCharacterInfo;
class UserEquipmentInfoData;
class UserItemInfoData;
struct AwayGameTicket;
struct UserCharacterExp;
struct UserEquipItem;
struct UserGoods;
struct UserGoodsData;
struct UserSubItem;

// A reward as popups, lists, thumbnails and tooltips show it.
struct RewardInfo {
    ProductType type = ProductType::NONE;
    int64_t sn = 0;  // of an owned character, equipment item or ticket
    int id = 0;      // of the type's table; a reward group for NONE
    int count = 0;   // no number is shown below 1
    bool isEvent = false;
    int level = 0;

    RewardInfo() = default;
    RewardInfo(ProductType type, int id, int count) : type(type), id(id), count(count) {}
    RewardInfo(ProductType type, int id, int count, int64_t sn) : type(type), sn(sn), id(id), count(count) {}
    RewardInfo(ProductType type, int id, int count, bool isEvent)
        : type(type), id(id), count(count), isEvent(isEvent) {}
    RewardInfo(ProductType type, int id, int count, int level) : type(type), id(id), count(count), level(level) {}

    explicit RewardInfo(const UserGoods& goods);
    explicit RewardInfo(const UserCharacterExp& character);
    explicit RewardInfo(const UserEquipItem& item);
    explicit RewardInfo(const UserSubItem& item);
    explicit RewardInfo(const AwayGameTicket& ticket);  // shown without a number
    explicit RewardInfo(const UserGoodsData& goods);
    explicit RewardInfo(const UserCharacterInfo& character);
    explicit RewardInfo(const UserEquipmentInfoData& item);
    explicit RewardInfo(const UserItemInfoData& item);
};

}  // namespace zorvane
