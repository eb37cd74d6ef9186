#pragma once

#include <cstdint>
#include <string>

#include "game/account/owned.h"
#include "game/tables/row.h"

namespace zorvane {

struct JItem_SubData;

// What the server keeps of an item. Texts with several values separate them by commas.
struct UserItemData {
    int64_t Sn = 0;
    int ItemId = 0;
    int Type = 0;
    int Count = 0;
    bool IsEquip = false;
    bool IsLock = false;
    std::string OptionType;
    std::string OptionValue;
    std::string OptionGrade;
    std::string Skill;
    std::string SkillValue;
    int64_t EmblemItemSn1 = 0;
    int64_t EmblemItemSn2 = 0;
    bool IsImprint = false;
    int OpenEmblemSlotCount = 0;
    int level = 0;
    int exp = 0;
    int reinforceValue = 0;
    std::string equipOptionId;  // of JEquipOption
    std::string equipOptionBaseValue;
    std::string equipOptionReinforceValue;
    std::string nodeMap;  // see GameCommon::FromBase64String
    int presetCount = 0;
};

// An owned sub item.
class UserItemInfoData : public UserItemData {
public:
    virtual ~UserItemInfoData() = default;
};

}  // namespace zorvane
