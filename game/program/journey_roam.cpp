// The steps of a journey that let the monkey roam through the whole game.

#include "engine/app/monkey.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/program/journey.h"

namespace zorvane {

namespace {

constexpr int kLongestOuting = 150;   // deeds, after which the monkey wants back to the lobby
constexpr int kLongestWayOut = 1500;  // enough for a match that cannot be given up

}  // namespace

Journey::Failure Journey::roam(const Words& words) {
    const auto [count, rest] = words.cut();
    const auto [luck, weather] = rest.cut();
    const auto deeds = engine::parseNumber<int>(count), seed = engine::parseNumber<int>(luck);
    const bool isStormy = weather.text == "stormy";
    if (!deeds || !seed || (!isStormy && weather.text != "calm")) return "it takes a count, a seed, and calm or stormy";
    engine::Monkey monkey(*seed);
    Storm storm(~*seed);
    int away = 0;
    for (int done = 0; done < *deeds; ++done) {
        if (app().world.quitAsked()) {
            startAgain();
            local().skipDownload();
        }
        if (isStormy) {
            storm.blow(local().server());
            setNetwork(storm.isOnline());
        }
        if (const Failure why = letAct(monkey); !why.empty()) return engine::format("deed {0}: {1}", done + 1, why);
        m_tracks.noteScreens();
        away = isInLobby() ? 0 : away + 1;
        monkey.wantsOut = away > kLongestOuting;
        if (away > kLongestOuting + kLongestWayOut) return "there is no way back to the lobby";
    }
    // In a storm the client misses what the server has done, until it logs in again.
    const Failure drift = isStormy ? "" : settle(TeamOrder::Any);
    return drift.empty() ? logInAgain() : drift;
}

Journey::Failure Journey::logInAgain() {
    setNetwork(true);
    relaunch();
    if (!local().enterAs(m_player.value_or(LocalGame::Sample::Newcomer))) return "the next log-in fails";
    return settle(TeamOrder::Kept);
}

}  // namespace zorvane
