#pragma once

#include <optional>

#include "game/account/models/post_box_data.h"
#include "game/account/models/user_character_data.h"
#include "game/account/models/user_item_info_data.h"
#include "game/account/team_info_data.h"

namespace zorvane {

struct JCharacterData;
struct JGoodsData;
struct JItem_EquipData;

// The older form of what a battle brings.
struct ResultDataBase {
    std::optional<zvGoods> currentGoods;
    std::vector<PostBoxData> newPostBoxList;
    std::vector<UserCharacterData> newCharacterList;
    std::vector<UserItemData> newItemList;
    std::vector<UserItemData> updateItemList;
    std::vector<UserItemData> itemDataListFromBase;
    std::vector<UserItemData> itemDataListFromBonus;
};

// What a result screen lists of it.
struct UserResultBaseData {
    struct cViewResult {
        ProductType m_ProductType = ProductType::NONE;
        int m_ProductID = 0;
        int m_ProductCount = 0;
        int64_t m_Sn = 0;
    };

    std::vector<cViewResult> m_ViewResultList;
    std::vector<UserItemData> m_ResultNewItemList;
    std::vector<UserItemData> m_ResultItemList;
    std::vector<UserCharacterData> m_ResultCharacterList;
    std::vector<PostBoxData> m_ResultPostBoxList;

    bool IsNullOrEmpty() const { return m_ViewResultList.empty(); }
    int GetResultCount() const { return static_cast<int>(m_ViewResultList.size()); }
    void SetResultData(const ResultDataBase& result);
    void SetResultData(const std::vector<UserItemData>& baseItems);  // those of one kind become one entry
    // An entry for each item and each post, then the base items.
    void ConvertDataBaseItem(const std::vector<UserItemData>& items, const std::vector<PostBoxData>& posts,
                             const std::vector<UserItemData>& baseItems);
};

// A reward with the row of its type.
struct cZorvaneInGameRewardInfo {
    int m_ProductType = 0;
    Row<JGoodsData> goods;
    Row<JItem_EquipData> ItemEquip;
    Row<JItem_SubData> ItemSub;
    Row<JCharacterData> character;

    bool Set_RewardData(int productId, int productType);  // false when the type's table lacks it
};

}  // namespace zorvane
