/*
 * Runs each test of the resource storage twice, with the content read from a folder and from
 * bundles, and expects the same answers. The fixture writes two layouts and a table and connects
 * the content; for the bundles it also initialises the bundle manager and then deletes the folder.
 * Requests run as routines, which step carries forward.
 */
#include "game/content/zorvane_resource_storage.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"
#include "engine/device/device.h"
#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/asset_bundle_manager.h"
#include "game/content/zorvane_resource_character_object.h"
#include "game/content/zv_resource_manager.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

using namespace engine;
namespace fs = std::filesystem;

// The same answers come from the bundles and from the packaged resources.
class ResourceStorageTest : public testing::TestWithParam<bool> {
protected:
    ResourceStorageTest() {
        put("layouts/InGame/Bear.json", R"({"ZVInGameCacheObject":{"isUse":true}})");
        put("layouts/InGame/Wolf.json", "{}");
        put("tables/JBgm.json", R"({"array":[{"Id":2,"FileName":"Title"}]})");
        connectContent();
        ZVTableJsonData::Instance().Init();
        storage = ZorvaneResourceStorage::Instance();
        if (!GetParam()) return;
        ZorvaneApplication::Instance()->isBundleLocalTestMode = true;
        storage->run(AssetBundleManager::Instance()->Initialize());
        step(40);
        // Must wait until the start-up is through with the folder. With it gone, an answer cannot
        // come from the loose files by mistake.
        fs::remove_all(folder + "/data");
        ZorvaneApplication::Instance()->EnableBundle = true;
    }
    // The table data is one instance for the process, so its contents and its source are set back
    // for the tests that follow.
    ~ResourceStorageTest() override {
        fs::remove_all(folder);
        ZVTableJsonData::Instance().Init();
        ZVTableJsonData::Instance().SetSource(readTableFile);
    }
    void put(const std::string& path, const std::string& text) const {
        fs::create_directories(fs::path(folder + "/data/" + path).parent_path());
        std::ofstream(folder + "/data/" + path) << text;
    }
    void step(int frames = 20) {
        for (int i = 0; i < frames; ++i) {
            device.step(0.02f);
            assets.step();
            world.step(0.02f);
        }
    }

    std::string folder = (fs::temp_directory_path() / ("storage" + std::to_string(getpid()))).string();
    Device device{DeviceProfile{.dataFolder = folder + "/phone"}};
    Assets assets{folder + "/data"};
    World world;
    Ref<ZorvaneResourceStorage> storage;
};
INSTANTIATE_TEST_SUITE_P(FromBundlesAndNot, ResourceStorageTest, testing::Bool());

TEST_P(ResourceStorageTest, FindsAssetsByTheLastPartOfTheirPath) {
    std::vector<std::string> answers;
    for (const char* name : {"InGame/Bear", "Wolf", "nothing"})
        storage->run(ZorvaneResourceStorage::LoadAssetAsync(
            name, AssetType::Template, [&](const AssetPtr& found) { answers.push_back(found ? found->name : ""); }));
    // The answers need frames to arrive, and their order is not fixed, hence the sorting; an empty
    // string marks the name that was not found.
    EXPECT_TRUE(answers.empty());
    step();
    std::ranges::sort(answers);
    EXPECT_EQ(answers, (std::vector<std::string>{"", "Bear", "Wolf"}));
    // The folder part is ignored, even one that does not exist, but a path that ends in a slash
    // leaves no name to look for.
    EXPECT_EQ(ZorvaneResourceStorage::LoadAsset("Somewhere/Wolf", AssetType::Template)->name, "Wolf");
    EXPECT_FALSE(ZorvaneResourceStorage::LoadAsset("Wolf/", AssetType::Template));
}

TEST_P(ResourceStorageTest, PreloadedTemplatesAndTablesAreAtHand) {
    const Ref<zvResourceManager> cache = zvResourceManager::ins();
    cache->run(cache->PreLoadCacheAsync("InGame/Bear", eResourceUseType::InGame));
    // With bundles, the one that holds the table has to be open before LoadTable reads from it.
    if (GetParam())
        storage->run(ABDownloader::OpenBundle(ABDownloader::Instance()->FindAssetBundleName("JBgm"), false, 1));
    step();
    ZVTableJsonData::Instance().LoadTable(TABLEDATA::JBgm, GetParam());
    EXPECT_TRUE(cache->GetLoadedPrefabCache("InGame/Bear"));
    EXPECT_TRUE(ZVTableJsonData::Instance().GetBgmData(2));
}

TEST_P(ResourceStorageTest, CharactersAreHeldUnderTheirOwnNames) {
    const Ref<ZorvaneResource_CharacterObject> characters = storage->CharacterObject;
    ASSERT_TRUE(characters);
    int answers = 0;
    const auto count = [&](const TemplatePtr& found) { answers += found != nullptr; };
    // An empty name adds nothing to the count, so the single answer below is that of the bear.
    characters->run(characters->ResourceLoadAssetAsync("", count));
    characters->run(characters->CreateCacheObject("InGame/Bear", count));
    step();
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(characters->HasLoadedPrefab("Bear"));
    characters->run(characters->ResourceLoadAssetAsync("Bear", count));
    // The bear is held by now, so its answer comes within the call, without a step.
    EXPECT_EQ(answers, 2);
    EXPECT_TRUE(zvResourceManager::ins()->object().find("Bear/Bear(Clone)"));

    const Ref<zvResourceManager> cache = zvResourceManager::ins();
    std::vector<std::string> made;
    // The bear is already held and the wolf is not, yet the results keep the order asked for. The
    // unknown name calls the last function instead of the one that receives an object.
    for (const char* name : {"Wolf", "nobody", "Bear"})
        cache->InstantanlateCharacterAuto(
            {name, nullptr, [&](const Ref<Object>& object, const TemplatePtr&) { made.push_back(object->name()); },
             [&] { made.push_back("none"); }});
    step(40);
    EXPECT_EQ(made, (std::vector<std::string>{"Wolf(Clone)", "none", "Bear(Clone)"}));
}

}  // namespace
}  // namespace zorvane
