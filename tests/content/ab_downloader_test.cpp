/*
 * Checks the loader that finds, opens and closes asset bundles, together with its index and two
 * text helpers. The fixture packs a few layouts and a table into a folder of bundles, points the
 * loader at that folder and loads the manifest; a test then makes its requests and steps the
 * frames until they are answered. A check placed between a request and the next step therefore
 * sees the unfinished state. The last test serves the same folder over HTTP and counts the
 * fetches.
 */
#include "game/content/ab_downloader.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/assets/assets.h"
#include "engine/assets/bundle.h"
#include "engine/assets/pack.h"
#include "engine/device/device.h"

namespace zorvane {
namespace {

using namespace engine;
namespace fs = std::filesystem;

TEST(BundleIndex, AnswersWithTheFirstBundleAndTheFirstVariant) {
    ABIndex index;
    const auto bundle = [](std::string name, std::string variant, std::string asset) {
        return R"({"name":")" + name + R"(","variant":")" + variant + R"(","size":"1536","assets":[{"bundleName":")" +
               name + R"(","assetName":")" + asset + R"(","pathString":"Art/)" + asset + R"("}]})";
    };
    // The ball lies in two bundles without a variant, the cube in two that each have one, so a
    // plain search finds the ball but not the cube.
    index.read("[" + bundle("b1", "", "ball") + "," + bundle("b2", "", "ball") + "," + bundle("b3", "hd", "cube") +
               "," + bundle("b4", "sd", "cube") + "]");
    EXPECT_EQ(index.find("ball")->bundleName, "b1");
    EXPECT_EQ(index.find("Ball")->pathString, "Art/ball");
    EXPECT_FALSE(index.findOnly("ball"));
    EXPECT_FALSE(index.find("cube"));
    // The order of the variants asked for decides, not that of the bundles: full matches nothing,
    // sd comes before hd, so b4 wins although b3 is listed first.
    EXPECT_EQ(index.find("cube", {"full", "sd", "hd"})->bundleName, "b4");
    EXPECT_FALSE(index.find("ball", {"hd"}));
    EXPECT_EQ(index.size("B1"), 1536);
    // A list that cannot be parsed leaves the former index in place.
    index.read("[{");
    EXPECT_TRUE(index.find("ball"));
}

TEST(BundleRequestTest, SizesAndAddresses) {
    // 1536 / 1024 is 1.5 and is told as 2kb; 1024 itself stays in bytes, so the next unit starts
    // above it.
    EXPECT_EQ(byteCountText(1536, {"byte", "kb", "MB", "GB", "TB"}), "2kb");
    EXPECT_EQ(byteCountText(1024, {"byte", "kb", "MB", "GB", "TB"}), "1024byte");
    EXPECT_EQ(joinedAddress("http://a/", "b"), "http://a/b");
    EXPECT_EQ(joinedAddress("", "b"), "b");
}

// The hat needs the shelf, which needs the lamp.
class BundleLoader : public testing::Test {
protected:
    BundleLoader() {
        put("data/layouts/Hat/Hat.json", R"({"children":[{"template":"Shelf"}]})");
        put("data/layouts/Shelf/Shelf.json", R"({"children":[{"template":"Lamp"}]})");
        put("data/layouts/Lamp/Lamp.json", "{}");
        put("data/layouts/Cha_Cap/Cap.json", "{}");
        put("data/tables/JBgm.json", R"({"array":[]})");
        packContent(at("data"), at("Android"));
        // Nested templates are looked up through the loader too, so the shelf and the lamp must be
        // loaded before the hat can be built.
        world.part<Templates>().source = [](std::string_view name) {
            return ABDownloader::Instance()->GetLoadedAsset(name);
        };
        start(at("Android"));
    }
    ~BundleLoader() override { fs::remove_all(folder); }

    // The address must be set before the manifest is loaded from it. The loader is asked for
    // afresh, so that a test that has destroyed the old one can start again elsewhere.
    void start(std::string address) {
        loader = ABDownloader::Instance();
        loader->rootUrl = std::move(address);
        loader->run(loader->LoadManifest());
        step(10);
    }
    void step(int frames = 5) {
        for (int i = 0; i < frames; ++i) {
            device.step(0.02f);
            assets.step();
            world.step(0.02f);
        }
    }
    std::string at(const std::string& path) const { return folder + "/" + path; }
    void put(const std::string& path, const std::string& text) const {
        fs::create_directories(fs::path(at(path)).parent_path());
        std::ofstream(at(path)) << text;
    }

    std::string folder = (fs::temp_directory_path() / ("bundles" + std::to_string(getpid()))).string();
    Device device{DeviceProfile{.dataFolder = folder + "/phone"}};
    // Nothing creates this folder, so the content has to come from the bundles.
    Assets assets{folder + "/none"};
    World world;
    Ref<ABDownloader> loader;
};

TEST_F(BundleLoader, OpensABundleWithAllItNeeds) {
    const auto hat = loader->LoadBundleAsync("hat", false);
    EXPECT_EQ(loader->LoadBundleAsync("hat", false), hat);
    EXPECT_FALSE(loader->LoadAssetAsync("Hat", AssetType::Template, false));
    EXPECT_FALSE(loader->GetLoadedAsset("Hat"));
    step();
    EXPECT_TRUE(hat->GetBundle());
    EXPECT_TRUE(loader->IsBundleOfAssetLoaded("Lamp"));

    const auto asset = loader->LoadAssetAsync("Hat", AssetType::Template, false);
    // JBgm asked for as a template gets an operation that ends without an asset; an unknown name
    // gets no operation at all.
    const auto other = loader->LoadAssetAsync("JBgm", AssetType::Template, false);
    EXPECT_FALSE(loader->LoadAssetAsync("nothing", AssetType::Template, false));
    step();
    EXPECT_EQ(asset->GetAsset()->name, "Hat");
    EXPECT_TRUE(other->IsDone());
    EXPECT_FALSE(other->GetAsset());
    EXPECT_TRUE(instantiate("Hat")->child(0)->find("Object"));
}

TEST_F(BundleLoader, WhatABundleNeedsStaysOpenAsLongAsTheBundle) {
    loader->LoadBundleAsync("hat", false);
    loader->LoadBundleAsync("shelf", false);
    step();
    // Asking again for an open bundle counts as a second use: the first unload of the hat takes
    // the count from 2 to 1, the next one closes it.
    loader->LoadBundleAsync("hat", false);
    step();
    loader->UnloadAssetBundle("hat");
    EXPECT_TRUE(loader->IsBundleLoaded("hat"));
    loader->UnloadAssetBundle("hat");
    EXPECT_FALSE(loader->IsBundleLoaded("hat"));
    // The shelf was also asked for by itself, so it outlives the hat, and the lamp goes with the
    // shelf.
    EXPECT_TRUE(loader->IsBundleLoaded("shelf"));
    loader->UnloadAssetBundle("shelf");
    EXPECT_FALSE(loader->IsBundleLoaded("lamp"));
}

TEST_F(BundleLoader, TheEndOfAMatchClosesWhatOnlyTheMatchNeeded) {
    for (const char* name : {"hat", "cha_cap"}) loader->LoadBundleAsync(name, false);
    step();
    loader->UnloadAllAssetBundle();
    EXPECT_TRUE(loader->IsBundleLoaded("hat"));
    EXPECT_FALSE(loader->IsBundleLoaded("cha_cap"));

    loader->LoadBundleAsync("cha_cap", false);
    step();
    const auto cap = loader->LoadAssetAsync("Cap", AssetType::Template, false);
    loader->UnloadAllAssetBundle();
    step();
    EXPECT_EQ(cap->Error(), "cha_cap was closed while it was loading");
    loader->RemoveOperation("cha_cap");
    loader->LoadBundleAsync("cha_cap", true);
    step();
    loader->UnloadAllAssetBundle();
    EXPECT_TRUE(loader->IsBundleLoaded("cha_cap"));
}

TEST_F(BundleLoader, AFailureEndsTheLoadUntilItIsAskedForAnew) {
    // The lamp is two steps below the hat, so its failure has to pass through the shelf; the error
    // still names the lamp.
    fs::rename(at("Android/lamp"), at("lamp"));
    const auto hat = loader->LoadBundleAsync("hat", false);
    step();
    EXPECT_EQ(hat->Error(), "lamp is not a valid asset bundle.");
    EXPECT_FALSE(loader->IsBundleLoaded("hat"));
    EXPECT_EQ(loader->LoadBundleAsync("hat", false), hat);

    fs::rename(at("lamp"), at("Android/lamp"));
    // The failed operation is handed back until it is removed; without this line the next request
    // would get the old error.
    loader->RemoveOperation("hat");
    loader->LoadBundleAsync("hat", false);
    step();
    EXPECT_TRUE(loader->IsBundleLoaded("hat"));

    // Cancelling ends the wait too.
    const auto cap = loader->LoadBundleAsync("cha_cap", false);
    loader->RemoveOperation("cha_cap");
    EXPECT_EQ(cap->Error(), "cha_cap was cancelled");
}

TEST_F(BundleLoader, LoadsScenes) {
    const auto scene = loader->LoadSceneAsync("Cap", engine::SceneMode::Single, false);
    step();
    ASSERT_TRUE(scene->request());
    EXPECT_TRUE(scene->IsDone());
    EXPECT_EQ(world.sceneName(), "Cap");
    // A Single scene ends the objects of the world that stood before it, but the loader has to
    // survive the change.
    EXPECT_TRUE(loader);
}

TEST_F(BundleLoader, DownloadsEachVersionOnce) {
    httplib::Server server;
    server.set_keep_alive_max_count(1);
    std::atomic<int> requests = 0;
    server.Get("/Android/(.+)", [&](const httplib::Request& request, httplib::Response& response) {
        ++requests;
        std::ifstream file(at("Android/") + std::string(request.matches[1]), std::ios::binary);
        response.set_content({std::istreambuf_iterator<char>(file), {}}, "application/octet-stream");
    });
    const std::string address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1")) + "/Android";
    std::thread thread([&] { server.listen_after_bind(); });
    // The old loader must be gone at once, because start asks for the instance straight away and
    // gives it the new address.
    loader->object().destroyNow();
    start(address);
    const auto until = [&](auto test) {
        for (int i = 0; i < 20000 && !test(); ++i) {
            step(1);
            std::this_thread::yield();
        }
        return test();
    };
    EXPECT_TRUE(until([&] { return !loader->FindAssetBundleName("Lamp").empty(); }));
    loader->LoadBundleAsync("lamp", false);
    EXPECT_TRUE(until([&] { return loader->IsBundleLoaded("lamp"); }));
    EXPECT_TRUE(loader->IsBundleInCache("lamp"));
    // The lamp needs no other bundle, so one request is its own and the other two belong to the
    // manifest. Loading it again comes from the cache and leaves the count at 3.
    EXPECT_EQ(requests, 3);
    loader->RemoveOperation("lamp");
    loader->LoadBundleAsync("lamp", false);
    step();
    EXPECT_TRUE(loader->IsBundleLoaded("lamp"));
    EXPECT_EQ(requests, 3);
    server.stop();
    thread.join();
}

}  // namespace
}  // namespace zorvane
