// The steps of a journey that let the monkey roam through the whole game.

#include "engine/app/monkey.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/program/journey.h"

namespace zorvane {

namespace {

constexpr int kShortOuting = 3;       // deeds, not worth a comparison of the accounts
constexpr int kLongestOuting = 150;   // after which the monkey wants back to the lobby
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
    setNetwork(true);
    m_tracks.noteScreens();
    for (int done = 0; done < *deeds || away > 0; ++done) {
        if (app().world.quitAsked()) {
            startAgain();
            local().skipDownload();
        }
        if (isStormy) {
            storm.blow(local().server());
            setNetwork(storm.isOnline());
        }
        monkey.wantsOut = away > kLongestOuting || done >= *deeds;
        Failure why = letAct(monkey);
        m_tracks.noteScreens();
        const int wasAway = std::exchange(away, isInLobby() ? 0 : away + 1);
        if (away > kLongestOuting + kLongestWayOut) why = "there is no way back to the lobby";
        // In a storm the client misses what the server has done, until it logs in again.
        if (why.empty() && !isStormy && away == 0 && wasAway > kShortOuting) why = settle(TeamOrder::Any);
        if (!why.empty()) return engine::format("deed {0}: {1}", done + 1, why);
    }
    return logInAgain();
}

// The client may have missed what the server has done, so their accounts are not compared.
Journey::Failure Journey::recover() {
    engine::Monkey monkey(m_seed);
    monkey.wantsOut = true;
    setNetwork(true);
    for (int done = 0; done < kLongestWayOut; ++done) {
        if (done > 0 && isInLobby()) return {};
        if (const Failure why = letAct(monkey); !why.empty()) return why;
    }
    return "there is no way back to the lobby";
}

Journey::Failure Journey::logInAgain() {
    setNetwork(true);
    relaunch();
    if (!local().enterAs(m_player.value_or(LocalGame::Sample::Newcomer))) return "the next log-in fails";
    return settle(TeamOrder::Kept);
}

}  // namespace zorvane
