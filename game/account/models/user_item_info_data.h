#pragma once

#include <cstdint>
#include <string>

#include "engine/base/fields.h"
#include "game/account/owned.h"
#include "game/tables/row.h"

namespace zorvane {

struct JItem_SubData;
struct UserSubItem;

// What is kept of an item. Texts with several values separate them by commas.
struct UserItemData {
    int64_t Sn = 0;
    int ItemId = 0;
    int Type = 0;
    int Count = 0;
    bool IsEquip = false;
    bool IsLock = false;
    std::string OptionType;  // eCharacterStat numbers: the older form of the options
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
    enum class eGroupSortType { None = 0, ItemType = 1 };
    // The items by their type, in the order the types appear; nothing for any other way of grouping.
    static std::vector<std::pair<int, UserItems>> GetGroupSortTable(const UserItems& items, eGroupSortType by);

    UserItemInfoData() = default;
    explicit UserItemInfoData(const UserSubItem& record) { ConvertItemInfoData(record); }
    explicit UserItemInfoData(const UserItemData& record) { ConvertItemInfoData(record); }
    virtual ~UserItemInfoData() = default;

    UserItemInfoData& ConvertItemInfoData(const UserSubItem& record);
    UserItemInfoData& ConvertItemInfoData(const UserItemData& record);  // looks up no row

    virtual std::string name() const;  // for logs
    const Row<JItem_SubData>& TABLE() const { return m_refJItemTableData; }

    void SetNewItem(bool isNew) { isNewItem = isNew; }
    bool GetNewItem() const { return isNewItem; }
    virtual UserItemPtr ShallowCopy() const { return std::make_shared<UserItemInfoData>(*this); }

private:
    bool isNewItem = false;
    Row<JItem_SubData> m_refJItemTableData;
};

}  // namespace zorvane
