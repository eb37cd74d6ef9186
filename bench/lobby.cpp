// A second start without a window, from the launch to the lobby: as the newcomer, and with 1,000 characters and 2,000
// items. And the lobby at rest, between two turns of its banners, which allocates nothing.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "bench/allocations.h"
#include "engine/app/driver.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/login/platform_settings.h"
#include "game/program/local_game.h"
#include "server/local_server.h"
#include "server/players/players.h"

namespace zorvane {
namespace {

// A device on which the newcomer has played, and owns so much.
class UsedDevice {
public:
    // Plays one log-in to get the newcomer's data, tops up a copy of it and saves that where later
    // launches find it. The sizes are minimums: with 0 and 0 nothing is added, and what the
    // newcomer owns already counts towards them.
    UsedDevice(size_t characters, size_t items) {
        const auto local = launch();
        server::Player player = *local->server().player();
        while (player.characters.size() < characters) player.addCharacter(player.characters.front().characterId);
        while (player.equipment.size() < items) player.addEquipItem(kItem);
        server::Players(serverFolder() + "/players").save(std::move(player));
    }
    ~UsedDevice() { std::filesystem::remove_all(m_folder); }

    // Starts a game on the device's folder and returns it once the lobby's story button shows. It
    // throws if a step fails, so callers always get a game in the lobby.
    std::unique_ptr<LocalGame> launch() const {
        auto local = std::make_unique<LocalGame>(engine::AppOptions{.headless = true, .settings = m_folder}, 1);
        local->skipDownload();
        local->signInAs(LocalGame::Sample::Newcomer);
        platformSettings.noticePage.clear();
        engine::Driver player(local->game.app);
        const bool entered = player.waitFor([&] { return player.shown("btnTouchLogin"); }, 30) &&
                             player.touch("btnTouchLogin") && player.waitFor([&] { return player.shown("btn_Story"); });
        if (!entered) throw std::runtime_error("the log-in does not end in the lobby");
        return local;
    }

private:
    static constexpr int kItem = 11101;
    // Set before the constructor's body runs, which needs it for its launch.
    const std::string m_folder = std::filesystem::temp_directory_path() / ("lobby_" + std::to_string(getpid()));
};

void secondStart(benchmark::State& state) {
    // An argument of 1000 means 2,000 items; 0 leaves the newcomer as it is.
    const UsedDevice device(state.range(0), 2 * state.range(0));
    for (auto _ : state) {
        auto local = device.launch();
        // Reading the count and ending the game stay off the clock. The game must end here, before
        // the next iteration launches another on the same folder.
        state.PauseTiming();
        state.counters["characters"] = static_cast<double>(account().userData.GetUserCharacterList().size());
        local.reset();
        state.ResumeTiming();
    }
}
// Process time includes the work of background threads, not just that of the main one.
BENCHMARK(secondStart)->ArgName("characters")->Arg(0)->Arg(1000)->MeasureProcessCPUTime()->Iterations(12);

void lobbyAtRest(benchmark::State& state) {
    const UsedDevice device(0, 0);
    // Declared after the device, so the game ends before the folder is deleted.
    const auto local = device.launch();
    engine::Driver player(local->game.app);
    // Lets the work of entering die down before allocations are counted.
    player.seconds(1.5f);
    const size_t before = s_allocations;
    for (auto _ : state) player.frames(1);
    // A sum over the 70 frames, not an average, so even a single allocation shows as 1.
    state.counters["allocations"] = static_cast<double>(s_allocations - before);
}
BENCHMARK(lobbyAtRest)->Iterations(70);

}  // namespace
}  // namespace zorvane
