#pragma once

#include "game/tables/row.h"
#include "game/ui/widgets/banner_strip.h"

namespace zorvane {

struct JLobbyBanner;

ENUM(BannerType, None = 0, Web = 1, Gacha = 2, Package = 3, Quest = 4, Cafe = 5, CafePosting = 6, GoldenPass = 7)

// By the server's clock.
bool isShownNow(const JLobbyBanner& row);
// Those of this build's market.
Rows<JLobbyBanner> currentBanners();

// The lobby's strip of banners. They lead nowhere during the tutorial.
class LobbyBanners : public BannerStrip {
    FIELDS(LobbyBanners, BannerStrip)
public:
    void SetBanner(const Rows<JLobbyBanner>& rows);
    engine::Action<const JLobbyBanner&> ACT_CLICK;
};

}  // namespace zorvane
