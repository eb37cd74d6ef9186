/*
 * Plays a script of steps against a game that runs together with its own server, and turns the
 * outcome into an exit code. The constructor registers steps; those that shape the start are only
 * stored, and the first call of local() launches the game, replays the stored changes on the
 * server's accounts, logs in and opens the screen asked for. Later steps act on the running pair.
 * A step's Failure is a text, and an empty one means success.
 */
#include "game/program/journey.h"
#include "game/app/state/game_manager.h"

#include <unistd.h>

#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/layouts/template.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/sound_manager.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/program/account_check.h"
#include "game/tables/missing_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "server/local_server.h"
#include "server/players/sample_players.h"
#include "server/rules/leagues.h"

namespace zorvane {

using Failure = Journey::Failure;

namespace {

const engine::Ticks kFirstMorning = engine::moment(2026, 3, 2, 10);  // a Monday

// The path names fields and places in lists, with dots between them.
template <class Record>
Failure setWithin(Record& record, const std::string& path, const std::string& json) {
    // Type and place move down together, so place always points at a value of that type. For
    // "characters.0.level" they go from the record to the list, to its first element, and to the
    // number in it.
    const engine::Type* type = &engine::typeOf<Record>;
    void* place = &record;
    for (const std::string& name : engine::split(path, ".")) {
        // A field name is tried before an index. A negative index becomes a huge unsigned number
        // in the comparison and ends as an unknown name.
        const auto index = engine::parseNumber<int>(name);
        if (const engine::Field* field = type->record ? type->record().field(name) : nullptr)
            std::tie(type, place) = std::pair{field->type, field->in(place)};
        else if (index && type->count && static_cast<size_t>(*index) < type->count(place))
            std::tie(type, place) = std::pair{type->element, type->at(place, *index)};
        else
            return engine::format("there is no \"{0}\" in \"{1}\"", name, path);
    }
    Failure why;
    if (const auto value = engine::fromJson<engine::JsonValue>(json, engine::Keys::Exact, &why))
        engine::setField(*type, place, *value, why);
    return why;
}

// Repeats the kind of the last character, so the account must have one already. A roster that is
// long enough stays as it is.
void fillRoster(server::Call& call, int count) {
    while (std::ssize(call.player.characters) < count)
        call.player.addCharacter(call.player.characters.back().characterId);
}

void fillLocker(server::Call& call, int count) {
    server::Player& player = call.player;
    // Takes the original by value, so the new serial goes to the copy and the one in the bag keeps
    // its own.
    const auto copyInto = [&](auto& shelf, auto one) {
        one.sn = player.nextSerial();
        shelf.push_back(one);
    };
    for (int i = 0; i < count; ++i) {
        copyInto(player.locker.characters, player.characters.back());
        copyInto(player.locker.equipment, player.equipment.back());
    }
}

void fillTickets(server::Call& call, int count) {
    while (std::ssize(call.player.tickets) < count) issueTicket(call, call.player.tickets.front().ticketId);
}

}  // namespace

Journey::Journey(engine::AppOptions options)
    : m_options(std::move(options)), m_ownsFolder(m_options.settings.empty()), m_time(kFirstMorning) {
    // The folder carries the process number so that journeys running side by side do not share it.
    // What an earlier process with the same number left behind is cleared first.
    if (m_ownsFolder) {
        m_options.settings = std::filesystem::temp_directory_path() / engine::format("journey_{0}", getpid());
        std::filesystem::remove_all(m_options.settings);
    }
    addTrialSteps();
    // The hook is shared by the whole program and holds this journey, so the destructor has to
    // take it off again.
    SoundManager::onPlayed = [this](const std::string& key) { m_heard.push_back(key); };
    // For steps that matter only before the launch: once the game runs they would change nothing,
    // so they fail instead.
    const auto addFirst = [this](const std::string& name, std::function<void(const Words&)> step) {
        add(name, [this, step = std::move(step)](const Words& words) -> Failure {
            if (isRunning()) return "the journey has begun already";
            return step(words), "";
        });
    };
    addFirst("seed", [this](const Words& words) { m_seed = static_cast<uint32_t>(words.number()); });
    // The four functions take a call and a number. They are only queued here, since there is no
    // server yet, and local() runs them in the order of the script.
    for (const auto& [step, amend] : {std::pair{"room", &server::crowdBag},
                                      {"tickets", &fillTickets},
                                      {"players", &fillRoster},
                                      {"stored", &fillLocker}})
        addFirst(step, [this, amend](const Words& words) {
            m_veteransPast.push_back([=](server::Call& call) { amend(call, static_cast<int>(words.number())); });
        });
    addFirst("kept", [this](const Words& words) {
        m_veteransPast.push_back([words](server::Call& call) {
            const auto [path, json] = words.cut();
            // By the time this runs the step has long returned, so a wrong path or value can only
            // be logged, not handed back as the step's failure.
            if (const Failure why = setWithin(call.player, path, json.text); !why.empty()) engine::logError(why);
        });
    });
    addFirst("taught", [this](const Words& words) {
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
    addSure("expelled", [this](const Words&) {
        server::GameServer& game = local().server().game;
        std::string club;
        // Takes the code out and clears the tag in one go; the code is still needed to name the
        // channel below.
        game.amend(server::kVeteranSerial,
                   [&](server::Call& call) { club = std::exchange(call.player.clubTag, {}).code; });
        game.chat().publish("club_" + club, "", "");
    });
    addSure("maintenance", [this](const Words& words) { local().server().web.setMaintenance(words.text); });
    addSure("oldest", [this](const Words& words) { local().server().web.setMinVersion(words.text); });
    addSure("restart", [this](const Words&) {
        // What became of a spoiled reply is judged before a restart could wipe it away.
        if (m_spoiler.hasStruck())
            m_lastStep = m_stepsTaken;
        else
            startAgain();
    });
    add("as", [this](const Words& words) { return choosePlayer(words); });
    add("device", [this](const Words& words) { return setDevice(words); });
    add("row", [this](const Words& words) { return setRow(words); });
    add("match", [this](const Words& words) { return enterMatch(words); });
    add("rookies", [this](const Words&) { return fieldRookies(); });
    add("deal", [this](const Words& words) { return dealHand(words); });
    // The two enums serve only to refuse unknown names; the shortcut itself gets the name as text.
    // local() comes first so that the game is running when the manager is asked for.
    add("shortcut", [this](const Words& words) -> Failure {
        const auto [name, depth] = words.cut();
        EWINDOW_NAME window{};
        ePopup popup{};
        if (!engine::parseEnum(name, window) && !engine::parseEnum(name, popup)) return "no screen is called " + name;
        local();
        GameManager::ins()->ShortCut(0, name, depth.text, "");
        return {};
    });
    add("heard", [this](const Words& words) -> Failure {
        if (waitFor([&] { return engine::contains(m_heard, words.text); })) return {};
        return engine::format("\"{0}\" was not played, only \"{1}\"", words.text, engine::join(m_heard, "\", \""));
    });
    add("settled", [this](const Words&) { return settle(TeamOrder::Kept); });
    add("quits",
        [this](const Words&) { return waitFor([&] { return app().world.quitAsked(); }) ? "" : "the game goes on"; });
}

// The order matters: the sound hook goes first because it holds this journey, and the game ends
// before the folder it was given is removed.
Journey::~Journey() {
    SoundManager::onPlayed = {};
    ZVRandom::luck.reset();
    m_local.reset();
    if (m_ownsFolder) std::filesystem::remove_all(m_options.settings);
}

int Journey::run() {
    const bool passed = play(m_options.script);
    // The picture is taken before finish(), while the failed screen is still there.
    if (!passed) app().savePicture("build/failed/" + std::filesystem::path(m_options.script).stem().string() + ".png");
    m_spoiler.endCopy(passed);
    app().finish();
    return passed ? 0 : 1;
}

LocalGame& Journey::local() {
    if (m_local) return *m_local;
    // Seeded before the launch, so that what the launch draws is the same for the same seed.
    engine::globalRandom() = engine::Random(m_seed);
    launch();
    // The changes go in before the log-in, so the client receives an account that already has
    // them. They reach the veteran even when someone else logs in.
    for (const auto& amendment : m_veteransPast) m_local->server().game.amend(server::kVeteranSerial, amendment);
    if (m_taught)
        m_local->server().game.amend(server::kNewcomerSerial,
                                     [&](server::Call& call) { call.player.info.tutorialStep = *m_taught; });
    // A log-in that stops short is no error once the spoiler has struck.
    if (m_player && !m_local->enterAs(*m_player) && !m_spoiler.hasStruck())
        engine::logError("the log-in does not reach the lobby");
    if (!m_options.open.empty()) app().open(m_options.open);
    return *m_local;
}

void Journey::launch() {
    // Set before anything else here, because setNetwork below calls local(), which would otherwise
    // launch again.
    m_local = std::make_unique<LocalGame>(m_options, m_seed, m_time);
    // A match has the same luck however long the way to it was.
    app().world.sceneLoaded.connect([seed = m_seed++] {
        // Runs on each loaded scene with the number captured at launch, while m_seed has moved on
        // by one. From a seed of 7 every scene of the first launch starts at 7, and every scene
        // after a relaunch at 8.
        engine::globalRandom() = engine::Random(seed);
        ZVRandom::luck = static_cast<int>(seed);
    });
    m_local->server().game.onRequest = [this](Protocol protocol) { noteRequest(protocol); };
    app().afterFrame = [this] { watch(); };
    engine::Device& device = app().device;
    // Only a relaunch leaves a profile here; the first launch keeps the device's own.
    if (m_profile) device.profile = *m_profile;
    if (!device.profile.timeZone.empty()) {
        // The new clock is held at the same instant in UTC, so only the local time changes with
        // the zone.
        engine::Clock abroad(device.profile.timeZone);
        abroad.hold(device.clock.utc());
        device.clock = abroad;
    }
    setNetwork(device.profile.online());
}

void Journey::relaunch() {
    m_spoiler.endCopy(true);
    // Clock and profile must be read before the reset below, which destroys the game they belong
    // to.
    m_time = app().device.clock.utc() + engine::Clock().zone();
    m_profile = app().device.profile;
    app().world.quit();
    m_local.reset();
    // Calls launch() and not local(), so the queued changes and the log-in are not done a second
    // time.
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

// A text that begins with the missing-text mark is a fault at any log level.
bool Journey::isFault(engine::LogLevel level, std::string_view text) const {
    return level == engine::LogLevel::Error || text.starts_with(kMissingText);
}

Failure Journey::choosePlayer(const Words& words) {
    if (isRunning()) return "the journey has begun already";
    // Without a player local() skips the log-in.
    if (words.text == "nobody") return m_player.reset(), "";
    if (words.text != "newcomer" && words.text != "veteran") return "there are newcomer, veteran and nobody";
    m_player = words.text == "veteran" ? LocalGame::Sample::Veteran : LocalGame::Sample::Newcomer;
    return {};
}

Failure Journey::setDevice(const Words& words) {
    const auto [name, json] = words.cut();
    // The profile changes at once, but launch() is where the time zone is put into the clock, so a
    // new zone shows there after a restart.
    return setWithin(app().device.profile, name, json.text);
}

// From then on the journey has a content folder of its own, which holds links to all that it did not change.
Failure Journey::setRow(const Words& words) {
    if (isRunning()) return "the journey has begun already";
    const auto [table, rest] = words.cut();
    const auto [key, json] = rest.cut();
    const std::string folder = m_options.settings + "/content", file = folder + "/tables/" + table + ".json";
    // Only the first row step builds the folder; later ones find m_options.data pointing to it and
    // keep the earlier changes.
    if (m_options.data != folder) {
        // The links need an absolute target, since a relative one would be looked up from the
        // folder the link is in.
        const std::filesystem::path from = std::filesystem::absolute(m_options.data);
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        for (const auto& entry : std::filesystem::recursive_directory_iterator(from)) {
            const std::filesystem::path to = folder / entry.path().lexically_relative(from);
            if (entry.is_directory())
                std::filesystem::create_directory(to);
            else
                std::filesystem::create_symlink(entry, to);
        }
        m_options.data = folder;
    }

    Failure why;
    std::string text;
    if (!engine::readFile(file, text, &why)) return why;
    const auto fields = engine::fromJson<engine::JsonValue>(json.text, engine::Keys::Exact, &why);
    if (!fields) return why;
    engine::JsonValue::Array rows =
        engine::fromJson<engine::JsonValue>(text).value_or(engine::JsonValue())["array"].items();
    // The first member of a row is its key, as text or as a whole number; both are compared as
    // text, so 12 matches "12".
    const auto hasKey = [&key](const engine::JsonValue& row) {
        const engine::JsonValue& id = row.members().front().value;
        return key == (id.isText() ? id.toText() : std::to_string(id.toWhole()));
    };
    auto row = std::ranges::find_if(rows, hasKey);
    if (row == rows.end()) {
        // A missing row can be added only if the given fields begin with the key itself: for key
        // 900, {"Id": 900, "Count": 5} is accepted and {"Count": 5} is not.
        if (rows.empty() || fields->members().empty() || !hasKey(*fields))
            return engine::format("{0} has no row {1}", table, key);
        // The new row starts as a copy of the last one, so fields that the step does not name
        // still have values.
        rows.push_back(engine::JsonValue(rows.back()));
        row = std::prev(rows.end());
    }
    for (const auto& [name, value] : fields->members()) row->set(name, value);
    // The file may be a link into the original content. Removing it takes away only the link;
    // writing through it would change the original table.
    std::filesystem::remove(file);
    engine::JsonValue changed;
    changed.set("array", std::move(rows));
    return engine::writeFile(file, engine::toJson(changed), &why) ? "" : why;
}

// Both sides must agree: the profile is what the game sees, and the server's switch decides
// whether it can be reached.
void Journey::setNetwork(bool on) {
    app().device.profile.reachability = on ? engine::Reachability::Local : engine::Reachability::None;
    local().server().setReachable(on);
}

// Replies may still be under way.
Failure Journey::settle(TeamOrder order) {
    // With no player at rest on the server, or before the client has its account, there is nothing
    // to compare, and that counts as no difference.
    const auto differences = [&]() -> Failure {
        const std::optional<server::Player> kept = local().server().restedPlayer();
        if (!kept || !GameManager::existing() || !account().userData.teamInfoData.m_isInit) return {};
        return unannounced(accountDifferences(account().userData, *kept, order));
    };
    waitFor([&] { return differences().empty(); });
    // Compares once more instead of using the result of the wait, so that a failure names the
    // differences that are left.
    return differences();
}

}  // namespace zorvane
