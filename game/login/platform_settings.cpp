/*
 * Opens the game's store page outside the game, choosing the address by the market type that
 * ZorvaneApplication holds.
 */
#include "game/login/platform_settings.h"

#include "engine/device/device.h"
#include "game/app/zorvane_application.h"

namespace zorvane {

namespace {

std::string storePage(ProviderType market) {
    if (market == ProviderType::ANDROID) return platformSettings.googlePlayPage;
    if (market == ProviderType::ONESTORE) return platformSettings.oneStorePage;
    if (market == ProviderType::IOS) return platformSettings.appStorePage;
    // Any other market, NONE included, gets a link built from the package name.
    return platformSettings.marketLink + platformSettings.package;
}

}  // namespace

void openStorePage() { engine::device().outside.open(storePage(ZorvaneApplication::Instance()->userMarketType)); }

}  // namespace zorvane
