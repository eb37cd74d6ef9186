/*
 * Checks what happens when callbacks change the thing that is calling them. An Action overwrites
 * itself during its own call, and a Signal has listeners that connect others, throw, or lose the
 * object that owns them. The tests record the calls in a string, or count the copies of a captured
 * pointer.
 */
#include <gtest/gtest.h>

#include "engine/objects/world.h"

namespace {

using namespace engine;

class Owner : public Component {
    FIELDS(Owner, Component)
};

TEST(Callbacks, AnActionMayReplaceItselfWhileItRuns) {
    std::string log;
    Action<int> action;
    action(1);
    action = [&, text = std::string("first")](int n) {
        action = [&](int) { log += "second"; };
        // text belongs to the lambda that was just replaced, so the running callable has to
        // outlive the assignment above.
        log += text + std::to_string(n) + " ";
    };
    action(1);
    action(2);
    EXPECT_EQ(log, "first1 second");
}

TEST(Callbacks, ListenersComeGoAndFailWithoutHarmToOthers) {
    World world;
    const LogSink former = setLogSink([](LogLevel, std::string_view) {});
    const Ref<Owner> owner = world.make("owner")->add<Owner>();
    std::string log;
    Signal<> signal;
    signal.connect(owner.get(), [&] { log += "owned "; });
    signal.connect([&] {
        log += "free ";
        // A listener connected during a round waits for the next one: "late" is missing from the
        // first log and appears once in the second.
        signal.connect([&] { log += "late "; });
        throw 1;
    });
    signal.connect(bound(owner.get(), [&] { log += "bound "; }));
    signal();
    EXPECT_EQ(log, "owned free bound ");
    log.clear();
    owner->object().destroyNow();
    signal();
    EXPECT_EQ(log, "free late ");
    setLogSink(former);
}

TEST(Callbacks, ALongLivedSignalLetsGoOfListenersWhoseOwnersAreDestroyed) {
    World world;
    Signal<> resized;
    const auto held = std::make_shared<int>();
    for (int opened = 0; opened < 100; ++opened) {
        const Ref<Object> popup = world.make("popup");
        resized.connect(popup.get(), [held] {});
        popup->destroyNow();
    }
    // held itself counts as one, so at most one of the hundred connections may still keep its
    // captured copy.
    EXPECT_LE(held.use_count(), 2);
}

}  // namespace
