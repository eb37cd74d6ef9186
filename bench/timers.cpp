// One pass of the match's loop over a few hundred timers against a plain loop over as many callbacks. A pass
// allocates nothing: see the counter beside each time.

#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "game/match/timing/delays.h"

namespace zorvane {
namespace {

constexpr int kTimers = 300;
constexpr float kLong = 1e9f;

template <class Pass>
void measure(benchmark::State& state, const Pass& pass) {
    pass();  // takes in what waits
    const size_t before = s_allocations;
    for (auto _ : state) pass();
    state.counters["allocations"] = static_cast<double>(s_allocations - before);
}

void plainCalls(benchmark::State& state) {
    std::vector<float> passed(kTimers);
    std::vector<std::function<void()>> calls;
    for (float& time : passed) calls.emplace_back([&time] { benchmark::DoNotOptimize(time += 0.01f); });
    measure(state, [&] {
        for (const auto& call : calls) call();
    });
}
BENCHMARK(plainCalls);

void waitingTimers(benchmark::State& state) {
    engine::World world;
    for (int i = 0; i < kTimers; ++i) ZVInGameTimer::Delay(kLong, [] {});
    const auto loop = ZVInGameEventManager::ins();
    measure(state, [&] { loop->update(); });
}
BENCHMARK(waitingTimers);

void plainCallsWithUpdates(benchmark::State& state) {
    int calls = 0;
    std::vector<std::function<void()>> updates(kTimers * 2, [&] { benchmark::DoNotOptimize(++calls); });
    measure(state, [&] {
        for (const auto& update : updates) update();
    });
}
BENCHMARK(plainCallsWithUpdates);

void timersWithUpdates(benchmark::State& state) {
    engine::World world;
    int calls = 0;
    for (int i = 0; i < kTimers; ++i)
        ZVInGameTimer::Delay(kLong, nullptr)->onUpdateListener = [&] { benchmark::DoNotOptimize(++calls); };
    const auto loop = ZVInGameEventManager::ins();
    measure(state, [&] { loop->update(); });
}
BENCHMARK(timersWithUpdates);

}  // namespace
}  // namespace zorvane
