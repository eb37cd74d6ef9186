/*
 * Disturbs a local server by chance and records how much of the game a run has reached. Storm
 * takes its chances from one seeded generator, so that an added or moved draw changes all the
 * mishaps after it. Tracks keeps places as text in a set, tells onNews of new ones, and in its
 * report holds the set against the enumerations of windows, popups and operations.
 */
#include "game/program/roaming.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "game/program/witness.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "server/local_server.h"

namespace zorvane {

namespace {

// On average one deed in 25 meets a mishap.
constexpr float kMishapsPerDeed = 0.04f;
constexpr int kMostDeedsOffline = 12;

// The last ones end the session, so that they have to be rare for the monkey to get anywhere. The local server
// counts lateness in frames, and the monkey's are long: two seconds can be past the client's patience.
server::Trouble someTrouble(engine::Random& random) {
    const auto& results = engine::enumList<ResponseResult>().members;
    // One draw is held against rising limits, so each share is the gap between two of them: 0.72
    // is past 0.7 and below 0.8 and gives the body "{}". The last three kinds share the top tenth.
    const float choice = random.fraction();
    if (choice < 0.35f) return {.late = random.between(0.1f, 2)};
    // Counting from 1 leaves out the first member of the enumeration.
    if (choice < 0.7f) return {.result = results[random.whole(1, static_cast<int>(results.size()))].value};
    if (choice < 0.8f) return {.body = "{}"};
    if (choice < 0.9f) return {.body = "null"};
    if (choice < 0.94f) return {.late = 15};
    if (choice < 0.97f) return {.hangUp = true};
    return {.silent = true};
}

// Builds the same "kind name" text that Tracks notes; if the two differed, a place that was
// reached would be reported as missed. A member with the value 0 gets no line.
std::string linesFor(std::string_view kind, const engine::EnumList& all, const std::set<std::string>& reached) {
    std::string lines;
    for (const engine::EnumMember& member : all.members) {
        const std::string place = engine::format("{0} {1}", kind, member.name);
        if (member.value != 0) lines += (reached.contains(place) ? "reached " : "missed ") + place + "\n";
    }
    return lines;
}

}  // namespace

void Storm::blow(server::LocalServer& server) {
    // Counted down before a new draw: when 3 is set below, isOnline() is false for this deed and
    // the next two, and true again at the third call after it, unless another mishap sets a new
    // count.
    if (m_deedsOffline > 0) --m_deedsOffline;
    if (m_random.fraction() >= kMishapsPerDeed) return;
    const float choice = m_random.fraction();
    if (choice < 0.75f) {
        const server::Trouble trouble = someTrouble(m_random);
        engine::logInfo("storm: trouble " + engine::toJson(trouble));
        server.game.add(trouble);
    } else if (choice < 0.85f) {
        engine::logInfo("storm: network off");
        // The storm only counts here. Whoever drives the game has to ask isOnline() and act on it.
        m_deedsOffline = m_random.whole(1, kMostDeedsOffline);
    } else if (choice < 0.95f) {
        engine::logInfo("storm: disconnect");
        server.cutConnection();
    } else {
        engine::logInfo("storm: mute");
        server.cutChat();
    }
}

void Tracks::noteScreens() {
    for (const std::string& name : screensInSight()) {
        // A name that is in neither enumeration is passed over.
        if (EWINDOW_NAME window; engine::parseEnum(name, window)) note("window " + name);
        if (ePopup popup; engine::parseEnum(name, popup)) note("popup " + name);
    }
}

void Tracks::noteRequest(Protocol protocol) { note(engine::format("operation {0}", engine::enumName(protocol))); }

void Tracks::note(std::string place) {
    // insert reports true only for a new place, so onNews hears of each one once.
    if (m_reached.insert(place).second) onNews(place);
}

std::string Tracks::report() const {
    return linesFor("window", engine::enumList<EWINDOW_NAME>(), m_reached) +
           linesFor("popup", engine::enumList<ePopup>(), m_reached) +
           linesFor("operation", engine::enumList<Protocol>(), m_reached);
}

bool isInLobby() {
    if (!WindowManager::existing() || windows().GetCurrentPopup()) return false;
    const auto window = windows().CurrentMainWindow();
    // The lobby can be the current window and still be hidden, so its object is asked as well.
    return window && window->mWindowName() == EWINDOW_NAME::LobbyWindow && window->object().activeInScene();
}

}  // namespace zorvane
