#pragma once

#include "game/net/protocol/shop_records.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

struct ShopData {
    ShopInfo shopInfo;
    std::optional<PackageMonth> month;
    std::optional<PackageRankUp> rankup;
};

// Shows nothing of its own yet.
class PopupShopPackage : public PopupBase {
    FIELDS(PopupShopPackage, PopupBase)
public:
    void SetData(std::vector<ShopData>, int /*packageId*/) {}
};

}  // namespace zorvane
