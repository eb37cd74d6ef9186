// The frames on the way from the title to the lobby, the map and a match, as in a window: what they take of the main
// thread, in milliseconds. The first frame of a scene builds it, and counts for itself.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <chrono>
#include <ctime>
#include <filesystem>
#include <thread>

#include "bench/counted_canvas.h"
#include "engine/app/script.h"
#include "engine/widgets/drawing.h"
#include "game/login/platform_settings.h"
#include "game/program/local_game.h"

namespace zorvane {
namespace {

double mainThreadTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

class Watcher {
public:
    explicit Watcher(engine::App& app) : m_app(app) {
        app.assets.setPatient(true);
        app.afterFrame = [this] { endFrame(); };
    }
    ~Watcher() { m_app.afterFrame = {}; }

    double longestFirst = 0;  // of a scene
    double longest = 0;       // of all others

private:
    void endFrame() {
        engine::drawWorld(*m_canvas, {});
        const double time = mainThreadTime() - m_begin;
        const bool isFirst = std::exchange(m_scene, m_app.world.sceneName()) != m_app.world.sceneName();
        double& most = isFirst ? longestFirst : longest;
        most = std::max(most, time);
        // What is read and decoded in the background gets the time that it would have.
        std::this_thread::sleep_for(std::chrono::milliseconds(m_counter->isWhole ? 1 : 16));
        m_begin = mainThreadTime();
    }

    engine::App& m_app;
    std::string m_scene;
    std::shared_ptr<Counter> m_counter = std::make_shared<Counter>();
    std::unique_ptr<engine::Canvas> m_canvas = countedCanvas(m_counter);
    double m_begin = mainThreadTime();
};

void titleToMatch(benchmark::State& state) {
    const std::string folder = std::filesystem::temp_directory_path() / ("drawing_" + std::to_string(getpid()));
    for (auto _ : state) {
        LocalGame local({.headless = true, .settings = folder}, 1, engine::moment(2026, 3, 2, 10));
        local.skipDownload();
        local.signInAs(LocalGame::Sample::Veteran);
        platformSettings.noticePage.clear();
        Watcher watcher(local.game.app);
        if (!engine::ScriptPlayer(local.game.app).play("bench/title_to_match.txt"))
            state.SkipWithError("the way to the match is blocked");
        state.counters["longestFirst"] = watcher.longestFirst;
        state.counters["longest"] = watcher.longest;
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(titleToMatch)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace zorvane
