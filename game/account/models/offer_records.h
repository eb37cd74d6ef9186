/*
 * Plain records for shop banners and coupons; a new coupon reads the device clock for its times.
 */
#pragma once

#include <string>

#include "engine/device/device.h"

namespace zorvane {

// A banner of the shop.
struct WebBannerShopInfo {
    int Id = 0;
    std::string BannerImage;
    int ViewType = 0;
    int ShopId = 0;
    int SlotNumber = 0;
    int64_t StartTime = 0;
    int64_t EndTime = 0;
    int BannerShopType = 0;
    int DailyShopGroup = 0;
};

struct CouponInfoData {
    int64_t Sn = 0;
    std::string Title;
    int64_t StartTime = engine::device().clock.local().count;
    // Members are initialised in order of declaration, so StartTime must stay above this one. A
    // coupon given only a start expires at that same moment.
    int64_t ExpireTime = StartTime;
    int CollaborationType = 0;
};

}  // namespace zorvane
