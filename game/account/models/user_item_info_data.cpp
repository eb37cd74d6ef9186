#include "game/account/models/user_item_info_data.h"

#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

UserItemInfoData::UserItemInfoData(const UserSubItem& record)
    : m_refJItemTableData(tables().GetItemSubData(record.itemId)) {
    ItemId = record.itemId;
    Count = record.itemCount;
}

UserItemInfoData::UserItemInfoData(const UserItemData& record) {
    Sn = record.Sn;
    ItemId = record.ItemId;
    Type = record.Type;
    Count = record.Count;
}

std::string UserItemInfoData::name() const { return std::to_string(Sn) + "_" + std::to_string(ItemId); }

}  // namespace zorvane
