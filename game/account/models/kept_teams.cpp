/*
 * Keeps one text per key for several accounts on one device. The plain key holds the text of the
 * account named under the key with "Owner" added; texts of others lie under the key joined with
 * their account. After A saves "T" and then B does, "T_A" has A's text, "T" has B's and "TOwner"
 * says B.
 */
#include "game/account/models/kept_teams.h"

#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

namespace {

std::string ownerKey(std::string_view key) { return std::string(key) + "Owner"; }
std::string keyOf(const std::string& account, std::string_view key) { return std::string(key) + "_" + account; }
const std::string& thisAccount() { return account().userData.teamInfoData.friendCode; }

}  // namespace

std::string keptTeam(std::string_view key) {
    const engine::Settings& stored = engine::device().settings;
    // When no owner is noted, this account counts as the owner and reads the plain key.
    const bool isOwner = stored.getText(ownerKey(key), thisAccount()) == thisAccount();
    return stored.getText(isOwner ? key : keyOf(thisAccount(), key));
}

// What another account has kept is put aside until its player comes back.
void keepTeam(std::string_view key, std::string_view text) {
    engine::Settings& stored = engine::device().settings;
    const std::string owner = stored.getText(ownerKey(key), thisAccount());
    // This must come before the plain key is overwritten, or the other account's text would be
    // lost.
    if (owner != thisAccount()) stored.setText(keyOf(owner, key), stored.getText(key));
    stored.setText(key, text);
    stored.setText(ownerKey(key), thisAccount());
}

}  // namespace zorvane
