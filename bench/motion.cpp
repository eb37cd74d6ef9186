#include <benchmark/benchmark.h>

#include "engine/motion/tween.h"
#include "engine/objects/world.h"

// A frame with 1,000 running tweens against a plain loop over as many objects that does the same sums. The limit is
// three times the loop; with nothing under way a frame costs the same as without tweens.

namespace {

using namespace engine;

constexpr int kCount = 1000;
constexpr Vec3 kTo{100, 50, 0};
constexpr float kTime = 1e6f;

std::vector<Ref<Object>> makeObjects(World& world) {
    std::vector<Ref<Object>> objects;
    for (int i = 0; i < kCount; ++i) objects.push_back(world.make("object"));
    return objects;
}

void PlainLoop(benchmark::State& state) {
    World world;
    const std::vector<Ref<Object>> objects = makeObjects(world);
    std::vector<float> passed(kCount);
    for (auto _ : state) {
        world.step(0.01f);
        for (int i = 0; i < kCount; ++i) {
            passed[i] += 0.01f;
            objects[i]->setPosition(lerp(Vec3{}, kTo, eased(Ease::OutQuad, passed[i] / kTime)));
        }
    }
}
BENCHMARK(PlainLoop);

void RunningTweens(benchmark::State& state) {
    World world;
    for (const Ref<Object>& object : makeObjects(world)) moveTo(object, kTo, {.time = kTime});
    for (auto _ : state) world.step(0.01f);
}
BENCHMARK(RunningTweens);

void StartedAndEnded(benchmark::State& state) {
    World world;
    const std::vector<Ref<Object>> objects = makeObjects(world);
    for (auto _ : state) {
        for (const Ref<Object>& object : objects) moveTo(object, kTo, {.time = 0});
        world.step(0.01f);
    }
}
BENCHMARK(StartedAndEnded);

void NothingMoves(benchmark::State& state) {
    World world;
    if (state.range(0)) moveTo(world.make("object"), kTo, {.time = 0});
    for (auto _ : state) world.step(0.01f);
}
BENCHMARK(NothingMoves)->ArgName("tweened before")->Arg(0)->Arg(1);

}  // namespace
