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
    const auto [count, weather] = words.cut();
    const bool isStormy = weather.text == "stormy";
    if (!isStormy && !weather.text.empty() && weather.text != "calm") return "there are calm and stormy";
    engine::Monkey monkey(m_seed);
    Storm storm(~m_seed);
    int away = 0;
    for (int done = 0, deeds = engine::parseNumber<int>(count).value_or(0); done < deeds; ++done) {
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
