/*
 * Compares three kinds of singletons by how they are made, what a change of scene does to them and
 * what becomes of a second object. Small types stand for each kind, and a world stepped by hand
 * provides the scenes. A reference turns false once its object is destroyed, which is how the
 * tests see who survived.
 */
#include "game/app/common/singletons.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

struct Kept : zorvane::zvSingleTon<Kept> {
    // Counts the calls, to tell an instance made on demand from one that was found.
    void Init() override { ++inits; }
    int inits = 0;
    FIELDS(Kept, zorvane::zvSingleTon<Kept>)
};
struct Mono : zorvane::MonoSingleton<Mono> {
    FIELDS(Mono, zorvane::MonoSingleton<Mono>)
};
struct Scene : zorvane::MonoSingletonForOneScene<Scene> {
    FIELDS(Scene, zorvane::MonoSingletonForOneScene<Scene>)
};

struct Asks : Component {
    // Runs while the scene is being taken down; asking for a singleton then has to throw, not make
    // one.
    void destroyed() override { EXPECT_THROW(Mono::ins(), std::logic_error); }
    FIELDS(Asks, Component)
};

class SingletonsTest : public testing::Test {
protected:
    void changeScene(std::function<void()> build = [] {}) {
        world.loadScene("next", std::move(build));
        // The change happens in this step, and build fills the new scene during it.
        world.step(0.01f);
    }
    World world;
};

TEST_F(SingletonsTest, AreFoundOrMadeOnce) {
    const Ref<Kept> made = Kept::Instance();
    EXPECT_EQ(made->object().name(), "_Kept");
    EXPECT_EQ(made->inits, 1);
    EXPECT_EQ(Kept::Instance(), made);
    made->object().destroyNow();
    const Ref<Kept> placed = world.make("placed")->add<Kept>();
    EXPECT_EQ(Kept::Instance(), placed);
    // An object that was placed by hand is found, and Init is not called for it.
    EXPECT_EQ(placed->inits, 0);
    EXPECT_EQ(Mono::ins()->object().name(), "Singleton of Mono");
    EXPECT_EQ(Scene::ins()->object().name(), "Scene");
}

TEST_F(SingletonsTest, DifferInWhatASceneChangeAndASecondObjectDo) {
    const Ref<Kept> kept = Kept::Instance();
    const Ref<Mono> mono = Mono::ins();
    const Ref<Scene> scene = Scene::ins();
    Ref<Mono> secondMono;
    Ref<Scene> nextScene, secondScene;
    changeScene([&] {
        // The old scene is already gone when build runs.
        EXPECT_FALSE(scene);
        // A second Kept is refused at once. A second Mono may stay until its scene ends, and a
        // second Scene goes with the next step.
        EXPECT_FALSE(world.make("kept")->add<Kept>());
        secondMono = world.make("mono")->add<Mono>();
        nextScene = world.make("scene")->add<Scene>();
        secondScene = world.make("scene")->add<Scene>();
    });
    EXPECT_EQ(Kept::Instance(), kept);
    EXPECT_EQ(Mono::ins(), mono);
    EXPECT_EQ(Scene::ins(), nextScene);
    EXPECT_TRUE(secondMono);
    world.step(0.01f);
    EXPECT_FALSE(secondScene);
    changeScene();
    EXPECT_FALSE(secondMono);
    EXPECT_FALSE(Scene::existing());
}

TEST_F(SingletonsTest, AreNotMadeWhileASceneEnds) {
    const Ref<Mono> mono = Mono::ins();
    // Without this the instance would simply be found and nothing would have to be made.
    mono->object().destroyNow();
    world.make("asks")->add<Asks>();
    changeScene();
    EXPECT_FALSE(Mono::existing());
}

}  // namespace
