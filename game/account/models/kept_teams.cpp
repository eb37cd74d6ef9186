#include "game/account/models/kept_teams.h"

#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

namespace {

std::string ownerKey(std::string_view key) { return std::string(key) + "Owner"; }
const std::string& thisAccount() { return account().userData.teamInfoData.friendCode; }

}  // namespace

std::string keptTeam(std::string_view key) {
    const engine::Settings& stored = engine::device().settings;
    return stored.getText(ownerKey(key), thisAccount()) == thisAccount() ? stored.getText(key) : "";
}

void keepTeam(std::string_view key, std::string_view text) {
    engine::device().settings.setText(key, text);
    engine::device().settings.setText(ownerKey(key), thisAccount());
}

}  // namespace zorvane
