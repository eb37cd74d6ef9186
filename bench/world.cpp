// The frame, routines and layouts against what the same work costs by hand, in one run.

#include <benchmark/benchmark.h>

#include "engine/layouts/template.h"
#include "engine/objects/copy.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/touch.h"
#include "engine/widgets/widget.h"

namespace {

using namespace engine;

struct Busy : Component {
    void update() override { benchmark::DoNotOptimize(++count); }
    int count = 0;
    FIELDS(Busy, Component, count)
};
struct Idle : Component {
    FIELDS(Idle, Component)
};

// Each (objects / busy)-th object gets a Busy: 10000 and 1000 give a step of 10, so objects 0, 10,
// 20 and so on. `busy` must lie between 1 and `objects`, or a division by zero follows. Where it
// does not divide evenly there are more: 10 and 4 give a step of 2 and 5 busy ones.
void makeCrowd(World& world, int objects, int busy) {
    for (int i = 0; i < objects; ++i) {
        const Ref<Object> object = world.make("object");
        if (i % (objects / busy) == 0)
            object->add<Busy>();
        else
            object->add<Idle>();
    }
    // One frame runs here, so that what the first step does for new objects stays out of the timed
    // loops.
    world.step(0.001f);
}

void PlainVirtualCalls(benchmark::State& state) {
    World world;
    makeCrowd(world, 10000, 1000);
    // Plain pointers hold because nothing is destroyed while the loop runs. Calling through the
    // base class keeps the calls virtual, as a frame's are.
    std::vector<Component*> components;
    for (const Ref<Busy>& busy : world.all<Busy>()) components.push_back(busy.get());
    for (auto _ : state)
        for (Component* component : components) component->update();
}
BENCHMARK(PlainVirtualCalls);

void Frame(benchmark::State& state) {
    World world;
    makeCrowd(world, 10000, 1000);
    for (auto _ : state) world.step(0.0001f);
}
BENCHMARK(Frame);

void FrameOfIdleObjects(benchmark::State& state) {
    World world;
    makeCrowd(world, 10000, 1);
    for (auto _ : state) world.step(0.0001f);
}
BENCHMARK(FrameOfIdleObjects);

// A coroutine with one wait, resumed by hand.
struct Bare {
    // The body starts at once and runs to its first wait inside the call. At its end it stays
    // suspended, so the frame still exists when the caller destroys it; if it did not suspend
    // there, it would free itself and destroy() would free it again.
    struct promise_type {
        Bare get_return_object() { return {std::coroutine_handle<promise_type>::from_promise(*this)}; }
        std::suspend_never initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() {}
    };
    std::coroutine_handle<promise_type> handle;
};
// The coroutine keeps the reference, so the counter must outlive the last resume.
Bare coBare(int& count) {
    ++count;
    co_await std::suspend_always{};
    ++count;
}

struct Runner : Component {
    Routine CoOnce() {
        ++count;
        co_await nextFrame();
        ++count;
    }
    int count = 0;
    FIELDS(Runner, Component)
};

constexpr int kRoutines = 1000;

void BareCoroutines(benchmark::State& state) {
    int count = 0;
    std::vector<Bare> waiting;
    for (auto _ : state) {
        for (int i = 0; i < kRoutines; ++i) waiting.push_back(coBare(count));
        for (Bare& bare : waiting) {
            bare.handle.resume();
            bare.handle.destroy();
        }
        // Clearing keeps the vector's capacity, so later passes do not pay for its growth.
        waiting.clear();
    }
    benchmark::DoNotOptimize(count);
}
BENCHMARK(BareCoroutines);

void Routines(benchmark::State& state) {
    World world;
    const Ref<Runner> runner = world.make("runner")->add<Runner>();
    for (auto _ : state) {
        // CoOnce counts before and after one wait, as coBare does, so the two benchmarks differ in
        // the machinery and not in the work.
        for (int i = 0; i < kRoutines; ++i) runner->run(runner->CoOnce());
        world.step(0.001f);
    }
}
BENCHMARK(Routines);

struct Plate : Widget {
    std::string name, text;
    float fill = 1;
    FIELDS(Plate, Widget, name, text, fill)
};

constexpr int kWidgets = 60;

// Builds 61 objects, the root and 60 widgets, and leaves it to the caller to destroy them.
Ref<Object> makeByHand(World& world) {
    const Ref<Object> root = world.make("Popup");
    root->add<Panel>()->setDepth(310);
    for (int i = 0; i < kWidgets; ++i) {
        const Ref<Object> object = world.make("Widget", root);
        object->setPosition({i * 10.f, 0, 0});
        const Ref<Plate> plate = object->add<Plate>();
        plate->setColour({1, 0.5f, 0.25f, 1});
        plate->setSize(120, 40);
        plate->setDepth(i);
        plate->name = "Button";
        plate->text = "A text of some length for a label";
        object->add<BoxCollider>()->size = {120, 40, 0};
    }
    return root;
}

void PopupByHand(benchmark::State& state) {
    World world;
    // Destroying within the loop is part of the time; otherwise popups would pile up in the world
    // from pass to pass.
    for (auto _ : state) makeByHand(world)->destroyNow();
}
BENCHMARK(PopupByHand);

void PopupFromLayout(benchmark::State& state) {
    World world;
    const Ref<Object> original = makeByHand(world);
    // Copying the hand-made popup gives both benchmarks the same tree. The original goes before
    // the loop starts, so it does not burden the timed passes.
    const TemplatePtr popup = Template::make("Popup", [&](Object& root) { copyTree(*original, root); });
    original->destroyNow();
    for (auto _ : state) instantiate(*popup)->destroyNow();
}
BENCHMARK(PopupFromLayout);

}  // namespace
