/*
 * Selects the banners for this platform that are running now, and reports a tap on the strip with
 * the row behind it.
 */
#include "game/ui/lobby/lobby_banners.h"

#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"

namespace zorvane {

COMPONENT(LobbyBanners)

bool isShownNow(const JLobbyBanner& row) {
    const auto start = engine::parseDate(row.StartTime), end = engine::parseDate(row.EndTime);
    const engine::Ticks now = serverNow();
    // Both limits are exclusive, and a row with a date that cannot be parsed is not shown.
    return start && end && *start < now && now < *end;
}

Rows<JLobbyBanner> currentBanners() {
    Rows<JLobbyBanner> rows = tables().all<TABLEDATA::JLobbyBanner>("Platform", bannerPlatform());
    std::erase_if(rows, [](const Row<JLobbyBanner>& row) { return !isShownNow(*row); });
    return rows;
}

void LobbyBanners::SetBanner(const Rows<JLobbyBanner>& rows) {
    std::vector<std::string> pictures;
    for (const Row<JLobbyBanner>& row : rows) pictures.push_back(row->BannerImage);
    // The callback keeps its own copy of the rows, in the same order as the pictures, so the index
    // fits both.
    Show(pictures, [this, rows](int index) {
        if (!TutorialManager::ins()->IsTutorialRunning()) ACT_CLICK(*rows[index]);
    });
}

}  // namespace zorvane
