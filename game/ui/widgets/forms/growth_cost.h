#pragma once

#include <functional>

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/numbered_fields.h"

namespace zorvane {

class ItemThumbnail;
struct JItem_SubData;

// What one step of growth takes.
struct GrowthPrice {
    int goodsId = 0;
    int goodsCost = 0;  // by the table
    std::optional<BuffType> discount;
    ProductAmounts items;  // without empty places

    template <class PriceRow>
    static GrowthPrice of(const PriceRow& row, ProductAmounts items, std::optional<BuffType> discount) {
        std::erase_if(items, [](const ProductAmount& item) { return item.id <= 0; });
        return {row.GoodsId, row.GoodsCost, discount, std::move(items)};
    }

    bool isDiscounted() const;
    int shownCost() const;  // after the discounts of this moment
    // Requests name the table's cost.
    UserGoods sentGoods() const { return {.goodsId = goodsId, .goodsCount = goodsCost}; }
    std::vector<UserSubItem> sentItems() const;
};

// One sub item of a price, with how many of it the player has and needs.
class GrowthItemSlot : public engine::Component {
    FIELDS(GrowthItemSlot, engine::Component, m_Button, m_Name, m_Count, m_thumb)
public:
    void SetData(int id, int count, engine::Action<const JItem_SubData&> clicked);

private:
    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Label> m_Name, m_Count;
    engine::Ref<ItemThumbnail> m_thumb;
};

// The price of a step: its goods with the mark of a discount, and as many sub items as its layout has room for.
class GrowthCost : public engine::Component {
    FIELDS(GrowthCost, engine::Component, m_SubItems, m_GoodsIcon, m_GoodsLabel, m_sprGlobaBuff)
public:
    // True when the player has all of it. A step without a price shows nothing and cannot be paid.
    bool Show(const std::optional<GrowthPrice>& price);

    engine::Action<const JItem_SubData&> ACT_CLICK_ITEM;

private:
    void SetSubItem(const ProductAmounts& items);
    void SetSubItemPosition(size_t shown);

    std::vector<engine::Ref<GrowthItemSlot>> m_SubItems;
    engine::Ref<engine::Texture> m_GoodsIcon;
    engine::Ref<engine::Label> m_GoodsLabel;
    engine::Ref<engine::Object> m_sprGlobaBuff;
    engine::RoutineSlot m_watch;
};

// Draws the screen anew once the price is another: discounts begin and end while it is shown.
engine::Routine watchPrice(std::function<int()> price);

// White, or red for what the player cannot pay.
void showCost(const engine::Ref<engine::Label>& label, std::string_view cost, bool isShort);

// Offers to make a badge from lesser ones; one without a recipe gives the toast, if there is any. Other items do
// nothing.
void offerBadgeRecipe(const JItem_SubData& item, std::string_view noRecipeToast = {});

}  // namespace zorvane
