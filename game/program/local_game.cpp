/*
 * Runs the game and a server in one process by pointing the game's global hooks at that server:
 * the makers of its game and chat peers, and its web addresses. The constructor sets these hooks
 * and the destructor takes them back, so two of these objects must not live at once. To enter the
 * lobby, a sample player's key is stored on the device, the login scene is opened, and a driver
 * touches the button and waits for the main window.
 */
#include "game/program/local_game.h"

#include "engine/app/driver.h"
#include "engine/peer/chat_peer.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/login/platform_settings.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "server/local_server.h"
#include "server/players/sample_players.h"

namespace zorvane {

namespace {

// The server stands on this machine, wherever the device says that it is.
int64_t serverTime() { return (engine::device().clock.utc() + engine::Clock().zone()).count; }

}  // namespace

// The game is built first, since the server's folder comes from the device's profile and its time
// from the device's clock. The server is therefore made in the body, although its member is
// declared before the game.
LocalGame::LocalGame(engine::AppOptions options, uint32_t seed, std::optional<engine::Ticks> time)
    : game(std::move(options)) {
    // Must come before the server is made, so that its clock, which is derived from the device's,
    // begins at the same moment.
    if (time) game.app.device.clock.hold(engine::toUtc(*time, game.app.device.clock.zone()));
    const std::string& content = game.app.options.data;
    m_server = std::make_unique<server::LocalServer>(server::GameServer::Settings{.folder = serverFolder(),
                                                                                  .tables = content + "/tables",
                                                                                  .now = [] { return serverTime(); },
                                                                                  .seed = seed,
                                                                                  .hasSamplePlayers = true,
                                                                                  .takesCommands = true},
                                                     content);
    zvLoginManager::damagedAccount = m_server->game.damagedAccount();
    engine::GamePeer::setMaker(m_server->peers());
    engine::ChatPeer::setMaker(m_server->chatPeers());
    lookUpServersAt(m_server->web.address());
    game.app.device.web.waitsForAnswers = game.app.options.headless;
    if (game.app.options.headless) game.app.device.web.limits.answerSeconds = 600;  // frames do not pass meanwhile
}

// This body runs before the members are destroyed: the game goes while the server still exists,
// but can no longer get new peers from it.
LocalGame::~LocalGame() {
    engine::GamePeer::setMaker({});
    engine::ChatPeer::setMaker({});
    ZorvaneApplication::addresses = {};
    zvLoginManager::damagedAccount.clear();
}

// Writes the account type and the key to the device's stored settings, so it must come before the
// login scene opens. The key is asked of the server by serial number.
void LocalGame::signInAs(Sample player) {
    StoredUserSettings device;
    device.SetUserAccountType(AccountType::DEVELOPER);
    device.SetUserKey(
        m_server->game.keyOf(player == Sample::Veteran ? server::kVeteranSerial : server::kNewcomerSerial));
}

// The switch is set after each scene that loads, because the application may not exist yet when
// this is called.
void LocalGame::skipDownload() {
    game.app.world.sceneLoaded.connect([] {
        if (const auto application = ZorvaneApplication::existing()) application->EnableBundle = false;
    });
}

bool LocalGame::enterAs(Sample player) {
    signInAs(player);
    skipDownload();
    engine::Driver driver(game.app);
    // Answers are waited for during the log-in, whatever the mode. The old value is put back below
    // on success and failure alike, so an early return here would leave it changed.
    const bool waited = std::exchange(game.app.device.web.waitsForAnswers, true);
    platformSettings.noticePage.clear();
    game.app.open(std::string(ZorvaneScene::SceneName_Login));
    // Each part runs only if the one before succeeded. The wait for btn_Story that follows is a
    // courtesy to the next touch: its result is ignored and does not change what is returned.
    const bool entered = driver.waitFor([&] { return driver.shown("btnTouchLogin"); }, 30) &&
                         driver.touch("btnTouchLogin") &&
                         driver.waitFor([] { return bool(windows().CurrentMainWindow()); });
    // The lobby's first requests lie in the way of a touch.
    if (entered)
        driver.waitFor([&] { return driver.shown("btn_Story") && driver.obstacle(*driver.find("btn_Story")).empty(); },
                       1);
    game.app.device.web.waitsForAnswers = waited;
    return entered;
}

// The address must not end in a slash, as the paths added here begin with one. The maintenance
// table keeps its servers, and only their gateways are replaced.
void lookUpServersAt(const std::string& url) {
    platformSettings.oauthTokenServer = platformSettings.oauthUserInfoServer = url;
    ServerAddresses& addresses = ZorvaneApplication::addresses;
    addresses.downloads = url + "/ZorvaneGlobal/";
    addresses.patches = url + "/patch/ZorvaneTaiwan/";
    for (auto& [server, gateway] : addresses.MaintenanceAddress) gateway = url + "/maintenance/checkmaintenance";
}

std::string serverFolder() { return engine::device().profile.dataFolder + "/server"; }

}  // namespace zorvane
