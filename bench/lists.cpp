// A frame of scrolling may cost no more with 10,000 entries than with 100, and makes no object.

#include <benchmark/benchmark.h>

#include <numeric>

#include "engine/app/app.h"
#include "engine/layouts/template.h"
#include "engine/widgets/scroll_view.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {
namespace {

// To and fro over the last 3,000 units, 40 of them in a frame.
void scrollAFrame(benchmark::State& state) {
    constexpr float kStep = 40;
    constexpr int kFramesOneWay = 75;
    engine::App app({.headless = true});
    const auto frame = engine::instantiate("UI/List", engine::uiRoot())->get<ListFrame>();
    std::vector<int> entries(state.range(0));
    std::iota(entries.begin(), entries.end(), 10'000);

    CUIListView list;
    list.m_ItemList = &frame->object();
    list.m_ItemSize = {392, 52};
    int fills = 0;
    list.Show<engine::Button>("UI/SmallButton", entries, [&fills](engine::Button& row, int entry) {
        ++fills;
        setCaption(&row, std::to_string(entry));
    });
    list.SetFocus(static_cast<int>(entries.size()) - 1, false);

    const int firstId = engine::world().make("before")->id();
    int frames = fills = 0;
    for (auto _ : state) {
        frame->View->moveBy({0, frames++ / kFramesOneWay % 2 ? kStep : -kStep});
        engine::world().step(1 / 60.f);
    }
    state.counters["objects made"] = engine::world().make("after")->id() - firstId - 1;
    state.counters["fills"] = benchmark::Counter(fills, benchmark::Counter::kAvgIterations);
}
BENCHMARK(scrollAFrame)->ArgName("entries")->Arg(100)->Arg(10'000);

}  // namespace
}  // namespace zorvane
