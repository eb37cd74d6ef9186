#pragma once

#include "engine/base/numbers.h"
#include "game/tables/item_records.h"
#include "game/tables/product_kinds.h"

namespace zorvane {

// One combination of sub items, from whichever table. Client and server price it alike.
struct Recipe {
    int inputId = 0;
    int need = 0;
    int gold = 0;
    ProductType type = ProductType::NONE;  // of the product; none where the server draws it
    int productId = 0;
    int productCount = 1;

    // How many combinations so many pieces are enough for.
    int mostFrom(int held) const { return need > 0 ? held / need : 0; }

    // Discounts follow one another, and each is rounded.
    void discount(int percent) {
        gold = engine::roundToInt(static_cast<float>(100 - percent) / 100 * static_cast<float>(gold));
    }
};

inline Recipe recipeOf(const JCombineBadgeData& row) {
    return {row.InputSubItemId, row.InputCount, row.GoodsCost, ProductType::SUB_ITEM, row.OutputSubItemId};
}

inline Recipe recipeOf(const JCombineItemData& row) {
    return {row.MaterialSubItemId, row.MaterialCount,  row.GoodsCost, ProductType(row.RewardProductType),
            row.RewardItemId,      row.RewardItemCount};
}

inline Recipe recipeOf(const JCombineCharacterPieceData& row, int pieceId) {
    return {pieceId, row.InputCount, row.GoodsCost};
}

}  // namespace zorvane
