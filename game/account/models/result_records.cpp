/*
 * Gathers what a battle brought into the one list that a result screen shows, and finds the table
 * row behind a single reward. Base items are merged by type and id, while the other items and
 * posts get an entry each. Nothing here empties the view list, so further calls on the same object
 * add to it.
 */
#include "game/account/models/result_records.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// Only the base items reach the view list, which grows; the four other lists are replaced at each
// call.
void UserResultBaseData::SetResultData(const ResultDataBase& result) {
    SetResultData(result.itemDataListFromBase);
    m_ResultNewItemList = result.newItemList;
    m_ResultItemList = result.itemDataListFromBase;
    m_ResultCharacterList = result.newCharacterList;
    m_ResultPostBoxList = result.newPostBoxList;
}

void UserResultBaseData::SetResultData(const std::vector<UserItemData>& baseItems) {
    for (const UserItemData& item : baseItems) {
        // Type and id must both match, because the same id can occur in the tables of different
        // types. Two of an item and then three more become one entry of 5, which keeps the serial
        // of the first.
        const auto listed = std::ranges::find_if(m_ViewResultList, [&](const cViewResult& entry) {
            return entry.m_ProductID == item.ItemId && entry.m_ProductType == ProductType(item.Type);
        });
        if (listed != m_ViewResultList.end())
            listed->m_ProductCount += item.Count;
        else
            m_ViewResultList.push_back({ProductType(item.Type), item.ItemId, item.Count, item.Sn});
    }
}

void UserResultBaseData::ConvertDataBaseItem(const std::vector<UserItemData>& items,
                                             const std::vector<PostBoxData>& posts,
                                             const std::vector<UserItemData>& baseItems) {
    for (const UserItemData& item : items)
        m_ViewResultList.push_back({ProductType(item.Type), item.ItemId, item.Count, item.Sn});
    for (const PostBoxData& post : posts)
        m_ViewResultList.push_back({ProductType(post.ProductType), post.ProductIndex, post.ProductCount, post.Sn});
    // Base items go last and also merge into the entries added above: an item listed with 1 and a
    // base item of the same kind with 2 show as 3.
    SetResultData(baseItems);
}

bool cZorvaneInGameRewardInfo::Set_RewardData(int productId, int productType) {
    m_ProductType = productType;
    // Generic because each field holds another type of row. The field is overwritten before the
    // test, so a failed lookup leaves it empty, is logged and gives false.
    const auto keep = [&](auto& field, auto row) {
        field = std::move(row);
        if (!field) engine::logError(engine::format("Not TableData : {0} / {1}", productType, productId));
        return bool(field);
    };
    // Only the field of the given type is set; the others keep what an earlier call put there.
    switch (ProductType(productType)) {
        case ProductType::GOODS:
            return keep(goods, tables().GetGoodsData(productId));
        case ProductType::EQUIP_ITEM:
            return keep(ItemEquip, tables().GetItemEquipData(productId));
        case ProductType::SUB_ITEM:
            return keep(ItemSub, tables().GetItemSubData(productId));
        case ProductType::CHARACTER:
            return keep(character, tables().GetCharacterData(productId));
        default:
            // Other types have no field to fill here and count as a success.
            return true;
    }
}

}  // namespace zorvane
