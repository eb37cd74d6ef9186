// What screens pay for each object that they show and take away again. The pool may not allocate.

#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/assets/assets.h"
#include "engine/device/device.h"
#include "engine/widgets/basic_widgets.h"
#include "game/content/zv_resource_manager.h"

namespace zorvane {
namespace {

// A list row of ten parts.
void issueAndReturn(benchmark::State& state) {
    const bool pooled = state.range(0);
    engine::Device device;
    engine::Assets assets("/nowhere");
    engine::World world;
    world.part<engine::Templates>().otherwise = [pooled](std::string_view name) {
        return engine::Template::make(std::string(name), [pooled](engine::Object& root) {
            root.add<ZVInGameCacheObject>()->isUse = pooled;
            for (int i = 0; i < 5; ++i) {
                root.add<engine::Sprite>();
                root.add<engine::Label>();
            }
        });
    };
    const auto cache = zvResourceManager::ins();
    const auto list = world.make("list");
    const auto show = [&] { cache->DestroyOrCache(cache->Instantiate("OutGame/PrefabUI/Thumbnail", list)); };
    show();
    const size_t before = s_allocations;
    for (auto _ : state) show();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(s_allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(issueAndReturn)->ArgName("pooled")->Arg(0)->Arg(1);

}  // namespace
}  // namespace zorvane
