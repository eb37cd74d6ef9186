/*
 * Checks the rules by which a world runs its objects: the order of hooks, destruction, handles,
 * copies, scenes, time and look-ups. Most tests place Witness components, which note each hook as
 * "object.hook" in one list shared by all of them. A test changes the world or steps it, then
 * takes the list and compares it as one line of text. To act in the middle of a hook, it puts a
 * function into doIn under the name of that hook.
 */
#include "engine/objects/world.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

using namespace engine;

// Outlives each test, so SetUp has to clear it.
std::vector<std::string> events;

std::string takeEvents() {
    std::string all;
    // The list is emptied as it is read, so every call returns only what came since the last one.
    for (const std::string& event : std::exchange(events, {})) all += (all.empty() ? "" : " ") + event;
    return all;
}

// Tells each hook it gets, and does what a test wants in it.
class Witness : public Component {
    // Only the fields named here are known to the engine; doIn and unlisted are left out.
    FIELDS(Witness, Component, number, friendly, others)
    HANDLERS(OnClick, SetNumber)
public:
    void created() override { tell("created"); }
    void enabled() override { tell("enabled"); }
    void started() override { tell("started"); }
    void fixedUpdate() override { tell("fixed"); }
    void update() override { tell("update"); }
    void lateUpdate() override { tell("late"); }
    void disabled() override { tell("disabled"); }
    void destroyed() override { tell("destroyed"); }
    void pauseChanged(bool paused) override { tell(paused ? "aside" : "back"); }
    void OnClick() { tell("click"); }
    void SetNumber(int value) { number = value; }

    int number = 0;
    Ref<Witness> friendly;
    std::vector<Ref<Object>> others;
    // The keys are the words given to tell, such as "fixed" or "late"; another key is never looked
    // up.
    std::map<std::string, std::function<void()>> doIn;
    Ref<Object> unlisted;

private:
    void tell(const std::string& hook) {
        events.push_back(object().name() + "." + hook);
        // Runs a copy, because the function may destroy this witness and with it the map that
        // holds the original.
        if (const auto found = doIn.find(hook); found != doIn.end()) std::function(found->second)();
    }
};

// No object ever gets one; it serves the look-up that has to find nothing.
class Quiet : public Component {
    FIELDS(Quiet, Component)
};

class WorldTest : public testing::Test {
protected:
    void SetUp() override {
        events.clear();
        // The sink refers to this fixture, so TearDown must put the former one back before the
        // fixture is gone.
        m_former = setLogSink([this](LogLevel, std::string_view text) { logged.emplace_back(text); });
    }
    void TearDown() override { setLogSink(m_former); }

    Ref<Witness> witness(const std::string& name, Ref<Object> parent = {}) {
        return world.make(name, parent)->add<Witness>();
    }

    World world;
    std::vector<std::string> logged;
    LogSink m_former;
};

TEST_F(WorldTest, HooksComeInTheirOrder) {
    world.build("a", nullptr, [&](Object& a) {
        a.add<Witness>();
        world.make("b", &a)->add<Witness>();
        world.make("off", &a)->add<Witness>();
        a.find("off")->setActive(false);
        EXPECT_EQ(takeEvents(), "");
    });
    // Hooks wait until build returns. Then created goes from the children up, also to the inactive
    // one, while enabled goes from the parent down and leaves "off" out.
    EXPECT_EQ(takeEvents(), "b.created off.created a.created a.enabled b.enabled");
    world.step(0.02f);
    EXPECT_EQ(takeEvents(), "a.started b.started a.fixed b.fixed a.update b.update a.late b.late");
    world.step(0.01f);
    // Half of 0.02 seconds is too short for a fixed step, and started does not come twice.
    EXPECT_EQ(takeEvents(), "a.update b.update a.late b.late");

    world.find("a")->setActive(false);
    world.find("a");
    // "off" was inactive before, so it has nothing to tell.
    EXPECT_EQ(takeEvents(), "a.disabled b.disabled");
    world.step(0.01f);
    EXPECT_EQ(takeEvents(), "");
    // find passes over inactive objects, so the way back to "a" is through the roots.
    world.roots()[0]->setActive(true);
    world.step(0.001f);
    EXPECT_EQ(takeEvents(), "a.enabled b.enabled a.update b.update a.late b.late");
    world.roots()[0]->destroy();
    EXPECT_EQ(takeEvents(), "");
    world.step(0.001f);
    // destroy lets the object live through one more frame. Then all are disabled from the parent
    // down and destroyed from the children up; "off" was not enabled and skips the first part.
    EXPECT_EQ(takeEvents(),
              "a.update b.update a.late b.late a.disabled b.disabled b.destroyed off.destroyed a.destroyed");
    EXPECT_EQ(world.objectCount(), 0u);
}

TEST_F(WorldTest, ObjectsThatLeaveTheirTreeInTheFirstHookGetTheOthersToo) {
    world.build("scene", nullptr, [&](Object& scene) {
        for (const char* name : {"a", "b", "c"}) {
            const Ref<Witness> kept = world.make(name, &scene)->add<Witness>();
            // Leaving the tree here changes the list of children while the hooks are being handed
            // out. Neither the one that leaves nor the next may miss its enabled.
            if (name[0] != 'c') kept->doIn["created"] = [kept] { kept->object().keepOverScenes(); };
        }
    });
    EXPECT_EQ(takeEvents(), "a.created b.created c.created a.enabled b.enabled c.enabled");
}

TEST_F(WorldTest, AddingRunsCreatedBeforeTheNextLine) {
    const Ref<Object> off = world.make("off");
    off->setActive(false);
    off->add<Witness>();
    // Even an inactive object gets created at once; enabled waits until it is active.
    EXPECT_EQ(takeEvents(), "off.created");
    off->setActive(true);
    off->get<Witness>()->setEnabled(false);
    EXPECT_EQ(takeEvents(), "off.enabled off.disabled");
}

TEST_F(WorldTest, HandlesReadAsNoneAfterEitherWayOfDestruction) {
    const Ref<Witness> now = witness("now"), later = witness("later");
    now->object().destroyNow();
    EXPECT_FALSE(now);
    EXPECT_THROW(now->number = 1, EmptyRef);
    later->object().destroy();
    // destroy only marks the object, so the handle stays good until the step ends, whereas
    // destroyNow empties it before returning.
    EXPECT_TRUE(later);
    world.step(0.01f);
    EXPECT_FALSE(later);
    EXPECT_EQ(Ref<Witness>(), later);
}

TEST_F(WorldTest, AnObjectMayDestroyItselfInAnyOfItsHooks) {
    for (const char* hook : {"started", "fixed", "update", "late", "disabled"}) {
        const Ref<Witness> self = witness("self");
        // After destroyNow the function still reads self and hook, which live in its captures; the
        // copy made by tell keeps them alive.
        self->doIn[hook] = [self, hook] {
            self->object().destroyNow();
            EXPECT_FALSE(self) << hook;
        };
        // No step brings this hook, so it is caused by hand; the others come with the step of
        // 0.02, which is long enough for a fixed one.
        if (std::string(hook) == "disabled") self->object().setActive(false);
        world.step(0.02f);
        EXPECT_FALSE(self) << hook;
        EXPECT_EQ(world.objectCount(), 0u) << hook;
    }
    EXPECT_TRUE(logged.empty());
}

TEST_F(WorldTest, AFaultStopsNeitherTheFrameNorTheOthers) {
    const Ref<Witness> bad = witness("bad");
    witness("good");
    bad->doIn["update"] = [] { throw std::runtime_error("oops"); };
    world.step(0.001f);
    // The message names the object, the type and the text of the exception. "bad" was made first,
    // so its fault comes before the update of "good".
    EXPECT_EQ(logged, std::vector<std::string>{"bad (Witness): oops"});
    EXPECT_NE(takeEvents().find("good.update"), std::string::npos);
}

TEST_F(WorldTest, ObjectsMadeDuringAFrameStartBeforeItIsDrawnAndUpdateInTheNext) {
    const Ref<Witness> maker = witness("maker");
    maker->doIn["update"] = [&] {
        // Without this question the second frame would make another one.
        if (!world.find("made")) witness("made");
    };
    world.step(0.001f);
    // The new object gets created and enabled inside the update that makes it and started at the
    // end of the same frame, but no update or late yet.
    EXPECT_EQ(takeEvents(),
              "maker.created maker.enabled maker.started maker.update made.created made.enabled maker.late "
              "made.started");
    world.step(0.001f);
    EXPECT_EQ(takeEvents(), "maker.update made.update maker.late made.late");
}

TEST_F(WorldTest, ACopyPointsIntoItself) {
    const Ref<Object> outside = world.make("outside");
    const Ref<Witness> original = witness("row");
    const Ref<Witness> inner = witness("inner", &original->object());
    inner->object().setActive(false);
    original->number = 7;
    original->friendly = inner;
    // One handle points into the tree that is copied and one out of it. The first has to lead to
    // the copy's own child, the second stays as it is.
    original->others = {&inner->object(), outside};
    original->object().setScale({2, 2, 2});
    takeEvents();

    const Ref<Object> copy = world.copy(original->object(), nullptr);
    // With the original gone, a handle of the copy that still pointed there would read as none.
    original->object().destroyNow();
    ASSERT_EQ(copy->name(), "row(Clone)");
    const Ref<Witness> twin = copy->get<Witness>();
    EXPECT_EQ(twin->number, 7);
    EXPECT_EQ(twin->friendly, copy->find("inner")->get<Witness>());
    EXPECT_EQ(twin->others, (std::vector<Ref<Object>>{copy->find("inner"), outside}));
    EXPECT_FALSE(copy->find("inner")->activeSelf());
    EXPECT_EQ(copy->scale(), (Vec3{2, 2, 2}));
    EXPECT_TRUE(takeEvents().starts_with("inner.created row(Clone).created row(Clone).enabled"));
}

TEST_F(WorldTest, APoolEmptiesOnlyTheHandlesFromOutside) {
    const Ref<Witness> card = witness("card");
    world.make("part", &card->object());
    card->friendly = card;
    card->object().renewLease();  // issued
    const Ref<Witness> held = world.find("card")->get<Witness>();
    held->unlisted = world.find("card/part");
    held->others = {world.find("card")};
    std::vector<Ref<Witness>> caught;
    // The hook keeps a handle inside its own captures, which belong to the object just as its
    // fields do.
    held->doIn["update"] = [&, kept = std::vector{held}] { caught.emplace_back(kept[0] ? kept[0].get() : nullptr); };
    EXPECT_TRUE(held);
    held->object().renewLease();  // returned
    // The object lives on, only this handle from outside has ended. Whoever wants the card has to
    // look it up again.
    EXPECT_FALSE(held);
    const Ref<Witness> again = world.find("card")->get<Witness>();
    ASSERT_TRUE(again);
    EXPECT_TRUE(again->friendly);
    // This holds although the field is not listed in FIELDS.
    EXPECT_TRUE(again->unlisted);
    EXPECT_TRUE(again->others[0]) << "a list is kept as a field is, whoever asks";
    world.step(0.1f);
    EXPECT_EQ(caught, std::vector{again}) << "and its hooks are its own";
}

TEST_F(WorldTest, TellsOnceThatTheProgramWasPutAside) {
    witness("a");
    takeEvents();
    // Only a change is told: the first false and the repeated values stay silent, which leaves one
    // "aside" and one "back".
    for (const bool paused : {false, true, true, false, false}) world.setPaused(paused);
    EXPECT_EQ(takeEvents(), "a.aside a.back");
}

TEST_F(WorldTest, ScenesChangeAtTheEndOfTheFrameAndKeepWhatIsMarked) {
    const Ref<Witness> kept = witness("kept", world.make("holder"));
    const Ref<Witness> left = witness("left");
    kept->object().keepOverScenes();
    std::string order;
    // In its last hook an object can ask whether it goes because the scene changes.
    left->doIn["destroyed"] = [&] { order += world.leavingScene() ? "leaving " : "staying "; };
    world.loadScene(
        "one", [&] { witness("first"); }, [&] { order += "one "; });
    world.loadScene(
        "two", [&] { witness("second"); }, [&] { order += "two"; });
    EXPECT_TRUE(left);
    world.step(0.01f);
    // Both requests are carried out in turn at the end of one frame, each with its own final call.
    // "first" is therefore made and removed again within that step.
    EXPECT_EQ(order, "leaving one two");
    EXPECT_TRUE(kept);
    EXPECT_FALSE(world.find("first"));
    EXPECT_TRUE(world.find("second"));
    EXPECT_EQ(world.sceneName(), "two");
}

TEST_F(WorldTest, FixedStepsFollowScaledTimeUpToTwelve) {
    witness("w");
    const auto steps = [&](float dt, float scale) {
        world.setTimeScale(scale);
        takeEvents();
        world.step(dt);
        return std::ranges::count(events, "w.fixed");
    };
    world.step(0);
    EXPECT_EQ(steps(0.05f, 0), 0);
    // The counts fit a fixed step of 0.02 seconds: 0.05 holds two and leaves 0.01, which the next
    // 0.01 completes to a third.
    EXPECT_EQ(steps(0.05f, 1), 2);
    EXPECT_EQ(steps(0.01f, 1), 1);
    // 6.6 seconds would be 330 steps, but a frame runs twelve at most. The rest is dropped and not
    // made up for later, as the next line shows.
    EXPECT_EQ(steps(1, 6.6f), 12);
    EXPECT_LE(steps(0.001f, 1), 1);
}

TEST_F(WorldTest, LookUpsSeeInactiveOnesOnlyBelowAnObject) {
    const Ref<Witness> top = witness("top");
    const Ref<Witness> off = witness("off", &top->object());
    witness("leaf", &off->object());
    off->object().setActive(false);
    EXPECT_TRUE(top->object().find("off/leaf"));
    EXPECT_FALSE(world.find("/top/off"));
    // The name is a path from the object, so a grandchild is not found by its own name alone.
    EXPECT_FALSE(top->object().find("leaf"));
    EXPECT_EQ(top->object().allBelow<Witness>().size(), 3u);
    // The search includes the object it starts from: three in all, and only "top" is active.
    // getAbove begins with its own object in the same way.
    EXPECT_EQ(top->object().allBelow<Witness>(Search::ActiveOnly).size(), 1u);
    EXPECT_EQ(top->object().find("off/leaf")->getAbove<Witness>()->object().name(), "leaf");
    EXPECT_FALSE(top->object().getBelow<Quiet>());
}

TEST_F(WorldTest, DataCallsMethodsByName) {
    const Ref<Witness> w = witness("w");
    takeEvents();
    EXPECT_TRUE(w->object().send("OnClick"));
    EXPECT_EQ(takeEvents(), "w.click");
    EXPECT_TRUE(w->call("SetNumber", std::string("12")));
    EXPECT_EQ(w->number, 12);
    EXPECT_TRUE(w->call("SetNumber", 1e20f));
    // A number too large for an int ends at the largest one.
    EXPECT_EQ(w->number, std::numeric_limits<int>::max());
    EXPECT_FALSE(w->object().send("Unknown"));
}

TEST_F(WorldTest, PlacesAndAnglesFollowTheParents) {
    const Ref<Object> parent = world.make("parent"), child = world.make("child", parent);
    parent->setTransform({{10, 0, 0}, {0, 0, 90}, {2, 2, 2}});
    child->setPosition({1, 0, 0});
    EXPECT_NEAR(child->worldPosition().x, 10, 1e-4);
    // The child's (1, 0, 0) is scaled to (2, 0, 0), turned by 90 degrees to (0, 2, 0) and moved by
    // 10, which gives (10, 2, 0).
    EXPECT_NEAR(child->worldPosition().y, 2, 1e-4);
    const uint64_t before = child->moves();
    parent->setPosition({0, 0, 0});
    // The count also grows when only a parent has moved, so it tells whether a place in the world
    // may have changed.
    EXPECT_GT(child->moves(), before);
    child->setWorldPosition({5, 6, 7});
    const Vec3 place = child->worldPosition();
    EXPECT_NEAR(place.x, 5, 1e-4);
    EXPECT_NEAR(place.y, 6, 1e-4);
    child->setParent(nullptr, Keep::World);
    EXPECT_NEAR(child->position().x, 5, 1e-4);
    // To look the same without its parent, the child takes over the parent's scale of 2.
    EXPECT_NEAR(child->scale().x, 2, 1e-4);
    parent->setActive(false);
    child->setParent(parent, Keep::Local);
    EXPECT_FALSE(child->activeInScene());
}

TEST_F(WorldTest, AChildThatLeavesInItsHookCostsItsSiblingsNothing) {
    const Ref<Object> list = world.make("list");
    const Ref<Witness> a = witness("a", list), b = witness("b", list), c = witness("c", list);
    // Removes a child while the list is handing out disabled to its children, so the walk must not
    // lose its place.
    a->doIn["disabled"] = [&] { a->object().destroyNow(); };
    list->setActive(false);
    EXPECT_FALSE(b->isActive());

    // Now a child leaves during the walk that enables them, and the one after it must still have
    // its turn.
    b->doIn["enabled"] = [&] { b->object().setParent(nullptr, Keep::Local); };
    list->setActive(true);
    EXPECT_TRUE(c->isActive());
}

TEST_F(WorldTest, AChildMayTakeItsParentAlongWhenItIsDestroyed) {
    const Ref<Object> popup = world.make("popup");
    const Ref<Witness> part = witness("part", popup);
    part->doIn["disabled"] = [&] { popup->destroyNow(); };
    takeEvents();
    part->object().destroyNow();
    // The popup's end reaches the part while the part is already being destroyed. Each hook still
    // comes just once.
    EXPECT_EQ(takeEvents(), "part.disabled part.destroyed");
    EXPECT_EQ(world.objectCount(), 0u);
}

TEST_F(WorldTest, WhatALastHookPutsBelowItsObjectEndsWithIt) {
    const Ref<Witness> list = witness("list");
    Ref<Witness> row;
    // The row appears when its parent is already in its last hook, and must not be left behind as
    // an object without one.
    list->doIn["destroyed"] = [&] { row = witness("row", &list->object()); };
    list->object().destroyNow();
    EXPECT_FALSE(row);
    EXPECT_EQ(world.objectCount(), 0u);
}

TEST_F(WorldTest, AnObjectShownAgainOnItsWayOutStaysActive) {
    const Ref<Witness> button = witness("button");
    // Called on the way to being hidden, this makes the object active again from inside
    // setActive(false), and the later wish has to win.
    world.beforeHidden = [](Object& hidden) { hidden.setActive(true); };
    button->object().setActive(false);
    world.beforeHidden = nullptr;
    EXPECT_TRUE(button->isActive());
}

TEST_F(WorldTest, APartMaySignInWhileAStageRuns) {
    int calls = 0;
    world.onStage(FrameStage::Input, [this, &calls] {
        // Twenty entries are likely to make a growing list move in memory while the world is still
        // going through the stages. Draw comes later in the same frame, so all of them are called
        // in it.
        for (int i = 0; i < 20; ++i) world.onStage(FrameStage::Draw, [&calls] { ++calls; });
    });
    world.step(0.01f);
    EXPECT_EQ(calls, 20);
}

}  // namespace
