/*
 * Checks the loader of asset lists, the loading of scenes and the helpers that darken the court or
 * find objects. The fixture puts the loader on an object in a fresh world; list loads report
 * through a callback, which needs the frames of step to arrive.
 */
#include "game/content/asset_loader.h"

#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/device/device.h"
#include "game/content/ab_load_operation.h"

namespace zorvane {
namespace {

class AssetLoaderTest : public testing::Test {
protected:
    void step() {
        for (int i = 0; i < 40; ++i) {
            device.step(0.02f);
            assets.step();
            world.step(0.02f);
        }
    }
    engine::Device device;
    engine::Assets assets;
    engine::World world;
    engine::Ref<AssetLoader> loader = world.make("loader")->add<AssetLoader>();
};

TEST_F(AssetLoaderTest, LoadsEachNameOnce) {
    AssetLoader::AssetList loaded;
    // Four names give three entries: JStadium is merged, and Nothing keeps an entry without an
    // asset.
    loader->LoadListAsync(false, {"JStadium", "JBgm", "JStadium", "Nothing"},
                          [&](AssetLoader::AssetList list) { loaded = std::move(list); });
    step();
    ASSERT_EQ(loaded.size(), 3u);
    EXPECT_TRUE(loaded["JStadium"] && loaded["JBgm"]);
    EXPECT_FALSE(loaded["Nothing"]);
}

TEST_F(AssetLoaderTest, AListMayMixTypes) {
    AssetLoader::AssetList loaded;
    loader->LoadListAsync(false, {"JBgm", "UI/MainWindowFrame"},
                          [&](AssetLoader::AssetList list) { loaded = std::move(list); });
    step();
    ASSERT_TRUE(loaded["JBgm"] && loaded["UI/MainWindowFrame"]);
    EXPECT_EQ(loaded["JBgm"]->type, engine::AssetType::Text);
    EXPECT_EQ(loaded["UI/MainWindowFrame"]->type, engine::AssetType::Template);
}

TEST_F(AssetLoaderTest, AnAdditiveSceneJoinsTheOneThatStandsAndEndsWithIt) {
    // A scene made by hand needs no file or bundle, so its load is done as soon as it is asked
    // for.
    const auto scene = std::make_shared<engine::Asset>();
    scene->name = "Stands";
    scene->type = engine::AssetType::Template;
    scene->bytes = R"({"name": "Stands"})";
    ASSERT_TRUE(loadSceneFrom(scene, engine::SceneMode::Additive)->done);
    step();
    const auto added = world.find("Stands");
    EXPECT_TRUE(added && loader);
    loadSceneFrom(scene, engine::SceneMode::Single);
    step();
    // Both handles turn false once their objects are gone: the Single load ends the added scene
    // and the loader's own object.
    EXPECT_FALSE(added || loader);
}

TEST_F(AssetLoaderTest, BlacksOutTheCourtAndGivesItBack) {
    const auto court = world.make("court");
    court->setTag("Map");
    const auto floor = court->addChild("floor")->add<engine::SpriteRenderer>();
    const auto sky = court->addChild("BlueSky")->add<engine::SpriteRenderer>();
    const engine::Colour brown{0.5f, 0.25f, 0, 1};
    floor->setColour(brown);
    loader->EnvironmentToPitchDark(true, false);
    EXPECT_EQ(floor->colour(), (engine::Colour{0, 0, 0, 1}));
    // The sky is left out by its name while the floor, under the same tagged court, turns black.
    EXPECT_EQ(sky->colour(), engine::Colour());
    loader->EnvironmentToPitchDark(false, true);
    // The former colour has to be remembered by the loader, as nothing here passes it back.
    EXPECT_EQ(floor->colour(), brown);
}

TEST_F(AssetLoaderTest, FindsObjectsAroundAnother) {
    const auto root = world.make("a");
    const auto first = root->addChild("b")->addChild("c"), last = root->addChild("c");
    last->setLayer(3);
    EXPECT_EQ(AssetLoader::FindChildByName("a", root), root);
    // The nearer c is found, although b with its own c was added first.
    EXPECT_EQ(AssetLoader::FindChildByName("c", root), last);
    EXPECT_FALSE(AssetLoader::FindChildByName("d", root));
    EXPECT_EQ(AssetLoader::FindRootInTag(first), root);
    // The climb stays within one layer: the inner c goes up through b to a, while the other c,
    // alone in layer 3, is its own root.
    EXPECT_EQ(AssetLoader::FindRootInTag(last), last);
    root->add<engine::SpriteRenderer>();
    EXPECT_EQ(AssetLoader::FindRootHasComponent<engine::SpriteRenderer>(first), root);
}

}  // namespace
}  // namespace zorvane
