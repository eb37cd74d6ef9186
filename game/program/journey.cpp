#include "game/program/journey.h"
#include "game/app/state/game_manager.h"

#include <unistd.h>

#include <iostream>

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/layouts/template.h"
#include "game/app/state/user_info.h"
#include "game/program/account_check.h"
#include "game/tables/missing_text.h"
#include "game/ui/framework/window_manager.h"
#include "server/local_server.h"
#include "server/players/sample_players.h"

namespace zorvane {

using Failure = Journey::Failure;

namespace {

const engine::Ticks kFirstMorning = engine::moment(2026, 3, 2, 10);  // a Monday
constexpr int kStepsAfterSpoiling = 8;

Failure withTrouble(const std::string& json, const std::function<void(const server::Trouble&)>& make) {
    Failure why;
    const auto trouble = engine::fromJson<server::Trouble>(json, engine::Keys::Exact, &why);
    if (!trouble) return why;
    if (Protocol known; !trouble->protocol.empty() && !engine::parseEnum(trouble->protocol, known))
        return engine::format("there is no operation \"{0}\"", trouble->protocol);
    make(*trouble);
    return {};
}

}  // namespace

Journey::Journey(engine::AppOptions options)
    : m_options(std::move(options)), m_ownsFolder(m_options.settings.empty()), m_time(kFirstMorning) {
    if (m_ownsFolder) {
        m_options.settings = std::filesystem::temp_directory_path() / engine::format("journey_{0}", getpid());
        std::filesystem::remove_all(m_options.settings);
    }
    addSure("seed", [this](const Words& words) { m_seed = static_cast<uint32_t>(words.number()); });
    addSure("room", [this](const Words& words) { m_room = static_cast<int>(words.number()); });
    addSure("taught", [this](const Words& words) {
        m_player = LocalGame::Sample::Newcomer;
        m_taught = static_cast<int>(words.number());
    });
    addSure("hours", [this](const Words& words) {
        engine::Clock& clock = app().device.clock;
        clock.hold(clock.utc() + engine::oneHour * words.number());
    });
    addSure("network", [this](const Words& words) { setNetwork(words.text != "off"); });
    addSure("disconnect", [this](const Words&) { local().server().cutConnection(); });
    for (const auto& [step, count] :
         {std::pair{"helped", &server::Friends::helps}, {"hearts", &server::Friends::hearts}})
        addSure(step, [this, count](const Words& words) {
            local().server().game.amend(server::kVeteranSerial, [&](server::Call& call) {
                call.player.friends.*count = static_cast<int>(words.number());
            });
        });
    addSure("mute", [this](const Words&) { local().server().cutChat(); });
    addSure("chat", [this](const Words& words) {
        const auto [channel, rest] = words.cut();
        const auto [sender, message] = rest.cut();
        local().server().game.chat().publish(channel, sender, message.text);
    });
    addSure("maintenance", [this](const Words& words) { local().server().web.setMaintenance(words.text); });
    addSure("oldest", [this](const Words& words) { local().server().web.setMinVersion(words.text); });
    addSure("restart", [this](const Words&) { startAgain(); });
    add("as", [this](const Words& words) { return choosePlayer(words); });
    add("device", [this](const Words& words) { return setDevice(words); });
    add("trouble", [this](const Words& words) {
        return withTrouble(words.text, [&](const server::Trouble& trouble) { local().server().game.add(trouble); });
    });
    add("spoil", [this](const Words& words) {
        return withTrouble(words.text, [&](const server::Trouble& trouble) { m_spoiler.aim(trouble); });
    });
    add("spoil-all", [this](const Words& words) {
        const auto [folder, json] = words.cut();
        return withTrouble(json.text, [&](const server::Trouble& trouble) { m_spoiler.aimAtAll(folder, trouble); });
    });
    add("match", [this](const Words& words) { return enterMatch(words); });
    add("rookies", [this](const Words&) { return fieldRookies(); });
    add("deal", [this](const Words& words) { return dealHand(words); });
    add("shortcut", [this](const Words& words) -> Failure {
        const auto [name, depth] = words.cut();
        EWINDOW_NAME window{};
        ePopup popup{};
        if (!engine::parseEnum(name, window) && !engine::parseEnum(name, popup)) return "no screen is called " + name;
        local();
        GameManager::ins()->ShortCut(0, name, depth.text, "");
        return {};
    });
    add("settled", [this](const Words&) { return settle(TeamOrder::Kept); });
    add("roam", [this](const Words& words) { return roam(words); });
    addSure("tracks", [this](const Words&) { std::cout << m_tracks.report() << std::flush; });
    add("quits",
        [this](const Words&) { return waitFor([&] { return app().world.quitAsked(); }) ? "" : "the game goes on"; });
}

Journey::~Journey() {
    m_local.reset();
    if (m_ownsFolder) std::filesystem::remove_all(m_options.settings);
}

int Journey::run() {
    const bool passed = play(m_options.script);
    if (!passed) app().savePicture("build/failed/" + std::filesystem::path(m_options.script).stem().string() + ".png");
    m_spoiler.endCopy(passed);
    app().finish();
    return passed ? 0 : 1;
}

LocalGame& Journey::local() {
    if (m_local) return *m_local;
    engine::globalRandom() = engine::Random(m_seed);
    launch();
    if (m_room)
        m_local->server().game.amend(server::kVeteranSerial, [&](server::Call& call) { crowdBag(call, *m_room); });
    if (m_taught)
        m_local->server().game.amend(server::kNewcomerSerial,
                                     [&](server::Call& call) { call.player.info.tutorialStep = *m_taught; });
    if (m_player && !m_local->enterAs(*m_player) && !m_spoiler.hasStruck())
        engine::logError("the log-in does not reach the lobby");
    if (!m_options.open.empty()) app().open(m_options.open);
    return *m_local;
}

void Journey::launch() {
    m_local = std::make_unique<LocalGame>(m_options, m_seed++, m_time);
    m_local->server().game.onRequest = [this](Protocol protocol) { noteRequest(protocol); };
    engine::Device& device = app().device;
    if (m_profile) device.profile = *m_profile;
    setNetwork(device.profile.online());
}

void Journey::relaunch() {
    m_spoiler.endCopy(true);
    m_time = app().device.clock.local();
    m_profile = app().device.profile;
    app().world.quit();
    m_local.reset();
    launch();
}

void Journey::startAgain() {
    relaunch();
    app().open("Logo");
}

bool Journey::playsByItself() {
    const auto game = GameManager::existing();
    return game && game->SceneStatus == eScene_Status::InGame;
}

bool Journey::isFault(engine::LogLevel level, std::string_view text) const {
    return level == engine::LogLevel::Error || text.starts_with(kMissingText);
}

Failure Journey::choosePlayer(const Words& words) {
    if (isRunning()) return "the journey has begun already";
    if (words.text == "nobody") return m_player.reset(), "";
    if (words.text != "newcomer" && words.text != "veteran") return "there are newcomer, veteran and nobody";
    m_player = words.text == "veteran" ? LocalGame::Sample::Veteran : LocalGame::Sample::Newcomer;
    return {};
}

Failure Journey::setDevice(const Words& words) {
    const auto [name, json] = words.cut();
    const engine::Field* field = engine::classOf<engine::DeviceProfile>().field(name);
    if (!field) return engine::format("a device has no \"{0}\"", name);
    Failure why;
    if (const auto value = engine::fromJson<engine::JsonValue>(json.text, engine::Keys::Exact, &why))
        engine::setField(*field->type, field->in(&app().device.profile), *value, why);
    return why;
}

void Journey::noteRequest(Protocol protocol) {
    m_tracks.noteRequest(protocol);
    if (const auto trouble = m_spoiler.strike(std::string(engine::enumName(protocol)), m_options.settings))
        m_local->server().game.addFirst(*trouble);
}

bool Journey::breaksOff(bool hasFailed) {
    if (!m_spoiler.hasStruck()) return false;
    if (hasFailed) m_stepsSinceSpoiling = kStepsAfterSpoiling;
    return ++m_stepsSinceSpoiling > kStepsAfterSpoiling;
}

Failure Journey::finish() {
    if (m_spoiler.isAiming()) return "the operation that was to be spoiled has not been sent";
    return m_spoiler.hasStruck() ? recover() : settle(TeamOrder::Kept);
}

void Journey::setNetwork(bool on) {
    app().device.profile.reachability = on ? engine::Reachability::Local : engine::Reachability::None;
    local().server().setReachable(on);
}

// Replies may still be under way.
Failure Journey::settle(TeamOrder order) {
    const auto differences = [&]() -> Failure {
        const std::optional<server::Player> kept = local().server().restedPlayer();
        if (!kept || !GameManager::existing() || !account().userData.teamInfoData.m_isInit) return {};
        return unannounced(accountDifferences(account().userData, *kept, order));
    };
    waitFor([&] { return differences().empty(); });
    return differences();
}

}  // namespace zorvane
