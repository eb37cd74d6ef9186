// An auto-played story match without a window, at 30 frames a second and the usual speed. `timesWatched` is how many
// times faster it runs than a player would see it. And what the drawing of its first frame takes.

#include <benchmark/benchmark.h>

#include "bench/counted_canvas.h"
#include "engine/widgets/drawing.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

constexpr float kFrame = 1 / 30.f;

class Matches : MatchTest {
public:
    // From loading the scene to the result; in seconds that a player would have watched.
    double play(int seed) {
        const double before = engine::realTime();
        start(eInGameRule::INGAME_STORY, seed);
        turns().DoActionToggleAuto(true);
        while (turns().info.curGamePlayingStatus != eGamePlayingStatus::Finish) game.app.frame(kFrame);
        return engine::realTime() - before;
    }
    void begin() { start(); }

private:
    void TestBody() override {}
};

void storyMatch(benchmark::State& state) {
    Matches matches;
    int seed = 0;
    double watched = 0;
    for (auto _ : state) watched += matches.play(++seed);
    state.counters["secondsWatched"] = benchmark::Counter(watched, benchmark::Counter::kAvgIterations);
    state.counters["timesWatched"] = benchmark::Counter(watched, benchmark::Counter::kIsRate);
}
BENCHMARK(storyMatch)->Iterations(20)->Unit(benchmark::kMillisecond);

void matchFrame(benchmark::State& state) {
    Matches matches;
    matches.begin();
    const auto counter = std::make_shared<Counter>();
    const auto canvas = countedCanvas(counter);
    const auto draw = [&] { engine::drawWorld(*canvas, {}); };
    for (draw(); !counter->isWhole; draw()) continue;
    for (auto _ : state) draw();
    state.counters["triangles"] = static_cast<double>(counter->triangles);
    state.counters["drawCalls"] = static_cast<double>(counter->calls);
}
BENCHMARK(matchFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace zorvane
