/*
 * Copies item records into owned items and groups such items by type. The conversions write only
 * what their record supplies, so an item converted again keeps its other fields.
 */
#include "game/account/models/user_item_info_data.h"

#include <algorithm>

#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// Sn and Type stay as they were, which is 0 in a new object.
UserItemInfoData& UserItemInfoData::ConvertItemInfoData(const UserSubItem& record) {
    ItemId = record.itemId;
    Count = record.itemCount;
    m_refJItemTableData = tables().GetItemSubData(ItemId);
    return *this;
}

UserItemInfoData& UserItemInfoData::ConvertItemInfoData(const UserItemData& record) {
    Sn = record.Sn;
    ItemId = record.ItemId;
    Type = record.Type;
    Count = record.Count;
    return *this;
}

std::vector<std::pair<int, UserItems>> UserItemInfoData::GetGroupSortTable(const UserItems& items, eGroupSortType by) {
    std::vector<std::pair<int, UserItems>> groups;
    if (by != eGroupSortType::ItemType) return groups;
    for (const UserItemPtr& item : items) {
        // A linear search over a vector keeps the types in order of appearance. The iterator that
        // insert returns is needed because growing the vector invalidates the old one.
        auto group = std::ranges::find(groups, item->Type, &std::pair<int, UserItems>::first);
        if (group == groups.end()) group = groups.insert(group, {item->Type, {}});
        group->second.push_back(item);
    }
    return groups;
}

std::string UserItemInfoData::name() const { return std::to_string(Sn) + "_" + std::to_string(ItemId); }

}  // namespace zorvane
