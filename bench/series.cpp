// Two hundred repeats of a story match in one scene, against the first twenty: as much is alive, and a frame of play
// costs the same.

#include <benchmark/benchmark.h>

#include <span>

#include "tests/match/series_fixture.h"

namespace zorvane {
namespace {

constexpr size_t kEarly = 20, kLate = 200;

class LongSeries : SeriesTest {
public:
    void measure(benchmark::State& state) {
        const std::vector<Round> rounds = playSeries(kLate + 1);
        if (rounds.size() <= kLate) return state.SkipWithError("the series has ended early");
        tell(state, "Early", std::span(rounds).first(kEarly + 1).last(kEarly));
        tell(state, "Late", std::span(rounds).last(kEarly));
    }

private:
    static void tell(benchmark::State& state, const std::string& when, std::span<const Round> rounds) {
        double seconds = 0, frames = 0;
        for (const Round& round : rounds) {
            seconds += round.seconds;
            frames += round.frames;
        }
        state.counters["frame" + when] = seconds / frames;
        state.counters["objects" + when] = static_cast<double>(rounds.back().objects);
        state.counters["timers" + when] = static_cast<double>(rounds.back().timers);
        state.counters["subscriptions" + when] = static_cast<double>(rounds.back().subscriptions);
    }
    void TestBody() override {}
};

void longSeries(benchmark::State& state) {
    LongSeries series;
    for (auto _ : state) series.measure(state);
}
BENCHMARK(longSeries)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace zorvane
