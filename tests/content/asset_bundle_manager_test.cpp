/*
 * Follows the delivery of bundles to a phone from the address file to the finished cache. A local
 * HTTP server hands out bundles packed by the fixture, and a Phone holds the engine and the bundle
 * manager. A test prepares a phone, runs the start-up, which reads the address and then the
 * manifest found there, and in most cases goes on to the download. Routines advance as waitFor
 * steps the frames, while the server answers on other threads and logs what it was asked for. The
 * tests check that log as well as the results, and disturb the address, the bytes, the network or
 * the disk.
 */
#include "game/content/asset_bundle_manager.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/assets/assets.h"
#include "engine/assets/pack.h"
#include "engine/device/device.h"
#include "engine/layouts/skeleton.h"
#include "engine/layouts/template.h"
#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/zv_bundle_file_size.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/message.h"
#include "tests/site.h"

namespace zorvane {
namespace {

namespace fs = std::filesystem;

// Emptied before use as well as after, so that files left by a broken run cannot pass for a filled
// cache.
struct Folder {
    std::string path = testing::TempDir() + "/delivery_" + std::to_string(getpid());
    Folder() { fs::remove_all(path); }
    ~Folder() { fs::remove_all(path); }
    void put(const std::string& name, const std::string& text) const {
        fs::create_directories(fs::path(path + "/" + name).parent_path());
        std::ofstream(path + "/" + name) << text;
    }
};

// A phone with the game on it. Its folder outlives it, as a phone's does.
struct Phone {
    explicit Phone(const std::string& folder) : device({.dataFolder = folder}) {
        world.part<engine::Templates>().otherwise = engine::makeSkeleton;
    }

    // Gives up after 50,000 frames and yields after each, so that the server's threads get their
    // turn. The test is asked again for the result and so must not change anything by being
    // called.
    bool waitFor(const std::function<bool()>& test) {
        for (int i = 0; i < 50'000 && !test(); ++i) {
            device.step(0.05f);
            assets.step();
            world.step(0.05f);
            std::this_thread::yield();
        }
        return test();
    }
    // The start-up, as the log-in runs it.
    bool initialize() {
        const auto routine = manager->run(manager->Initialize());
        waitFor([&] { return !routine.running(); });
        return manager->isAssetBundleInit;
    }
    bool download() {
        bool done = false;
        const auto routine = manager->run(manager->DownloadAssetBundle([&] { done = true; }));
        // An error alone does not end the wait while the routine still runs, and one left from an
        // earlier attempt does not cut a new attempt short.
        waitFor([&] { return done || (!routine.running() && !error.empty()); });
        return done;
    }

    engine::Device device;
    engine::Assets assets;
    engine::World world;
    // Asked for once the device, the assets and the world stand; the order of these members
    // matters.
    engine::Ref<AssetBundleManager> manager = AssetBundleManager::Instance();
    std::string error;
};

class DeliveryTest : public testing::Test {
protected:
    DeliveryTest() {
        folder.put("data/layouts/Common/Ui/Lamp.json", "{}");
        folder.put("data/layouts/Cha_Cap/Cap.json", "{}");
        folder.put("data/layouts/Ingame/Ball/Ball.json", R"({"name":")" + std::string(200'000, 'x') + R"("})");
        engine::packContent(folder.path + "/data", folder.path + "/site/Android");
        server.Get("/.*/abRedirectionAddress.txt", [this](const httplib::Request&, httplib::Response& response) {
            note("address");
            response.status = addressStatus;
            response.set_content(address + "\r\n", "text/plain");
        });
        server.Get("/bundles/Android/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string name = request.matches[1];
            note(name);
            std::ifstream file(folder.path + "/site/Android/" + name, std::ios::binary);
            std::string bytes{std::istreambuf_iterator<char>(file), {}};
            // Each fault cuts one delivery of the ball to half its bytes under a status of
            // success, so the damage has to be noticed from the content.
            if (faults > 0 && name == "ingame_ball") --faults, bytes.resize(bytes.size() / 2);
            response.set_content(std::move(bytes), "application/octet-stream");
        });
        server.Get("/.*/bundleSize.txt", [this](const httplib::Request&, httplib::Response& response) {
            sizeList.empty() ? void(response.status = 404) : response.set_content(sizeList, "text/plain");
        });
        ZorvaneApplication::addresses.downloads = site.base + "/";
        address = site.base + "/bundles";
        tables().SetTableJsonData(TABLEDATA::JLocalize_UI, R"({"array":[
            {"Id":"DownloadMsg_Character","KOR":"players"},{"Id":"DownloadMsg_Ingame_Ball","KOR":"balls"},
            {"Id":"DownloadMsg_CommonUI","KOR":"common"}]})");
    }
    ~DeliveryTest() override {
        // The addresses and the tables are shared by the whole process, so what this fixture put
        // there would reach later tests.
        ZorvaneApplication::addresses = {};
        tables().Init();
    }
    // Has to come before initialize, which reads the file named here. The listener keeps a
    // reference to the phone and writes its last error there.
    void prepare(Phone& phone) const {
        const auto game = ZorvaneApplication::Instance();
        game->curRedirectionAdressFile_Url = game->GetRedirectionFileName();
        phone.manager->errorListener = [&phone](const std::string& error) { phone.error = error; };
    }
    void note(const std::string& name) {
        const std::scoped_lock lock(mutex);
        asked.push_back(name);
    }
    // Empties the log as it returns it, so each check covers just the requests since the one
    // before.
    std::vector<std::string> requests() {
        const std::scoped_lock lock(mutex);
        return std::exchange(asked, {});
    }

    Folder folder;
    std::mutex mutex;
    std::vector<std::string> asked;
    // Changed by the server's threads during a run, hence atomic, as asked has its mutex. The
    // address, its status and the size list have no lock and are changed between runs.
    std::atomic<int> faults = 0;
    std::string address;
    int addressStatus = 200;
    std::string sizeList;
    httplib::Server server;
    // Being the last member, it is destroyed first, while the server and all that its handlers use
    // still exist.
    const Site site{server};
};

TEST_F(DeliveryTest, TheFirstStartDownloadsEverythingTheSecondNothing) {
    const std::vector<std::string> all = {"cha_cap", "common_ui", "ingame_ball"};
    {
        Phone phone(folder.path + "/phone");
        prepare(phone);
        ASSERT_TRUE(phone.initialize()) << phone.error;
        EXPECT_EQ(requests(), (std::vector<std::string>{"address", "Android", "abdata"}));
        EXPECT_EQ(phone.manager->willDownloadAssetBundleNameList, all);
        EXPECT_GT(phone.manager->willDownloadFileSize, 0);

        std::vector<std::string> told;
        int percent = 0;
        phone.manager->onChangeLoadAssetBundleProgressListener = [&] {
            const std::string text = phone.manager->curLoadAssetBundleData()->uiText;
            if (told.empty() || told.back() != text) told.push_back(text);
            EXPECT_GE(phone.manager->GetDownloadPercent(), percent);
            percent = phone.manager->GetDownloadPercent();
            EXPECT_LE(percent, 100);
        };
        EXPECT_TRUE(phone.download());
        // The bundles come in the order of their names: cha_cap is told as players, common_ui as
        // common, ingame_ball as balls. Repeated texts are recorded once.
        EXPECT_EQ(told, (std::vector<std::string>{"players", "common", "balls"}));
        EXPECT_GT(percent, 50);
        EXPECT_EQ(phone.manager->GetDownloadPercent(), 100);
        EXPECT_EQ(requests(), all);

        // The game starts again on the same phone.
        ASSERT_TRUE(phone.initialize());
        EXPECT_TRUE(phone.manager->willDownloadAssetBundleNameList.empty());
        phone.device.profile.reachability = engine::Reachability::None;
        EXPECT_TRUE(phone.download());
        EXPECT_EQ(requests(), std::vector<std::string>());
    }
    Phone phone(folder.path + "/phone");
    prepare(phone);
    // The same server under another name. Cached bundles must still count: the address and Android
    // are read again, but neither abdata nor a bundle is.
    address.replace(address.find("127.0.0.1"), 9, "localhost");  // the server has moved
    ASSERT_TRUE(phone.initialize());
    EXPECT_TRUE(phone.manager->willDownloadAssetBundleNameList.empty());
    EXPECT_EQ(requests(), (std::vector<std::string>{"address", "Android"}));
}

TEST_F(DeliveryTest, GoesOnAfterFaultsAndWithoutANetworkForAWhile) {
    Phone phone(folder.path + "/phone");
    prepare(phone);
    ASSERT_TRUE(phone.initialize());
    // Four cut deliveries leave the fifth try whole, the last one allowed, as the next test shows.
    faults = 4;
    phone.manager->onChangeLoadAssetBundleProgressListener = [&] {
        if (phone.manager->downloadedCount == 2) phone.device.profile.reachability = engine::Reachability::None;
    };
    bool done = false;
    phone.manager->run(phone.manager->DownloadAssetBundle([&] { done = true; }));
    ASSERT_TRUE(phone.waitFor([&] { return bool(shownMessage()); }));
    EXPECT_FALSE(done);

    // The listener must go before the network returns, or a count still at 2 would take it away
    // again.
    phone.manager->onChangeLoadAssetBundleProgressListener = {};
    phone.device.profile.reachability = engine::Reachability::Carrier;
    shownMessage()->OnClickConfirm();
    EXPECT_TRUE(phone.waitFor([&] { return done; }));
    EXPECT_EQ(faults, 0);
    EXPECT_EQ(phone.error, "");
    EXPECT_TRUE(phone.manager->IsBundleInCache("ingame_ball"));
}

TEST_F(DeliveryTest, GivesUpOnABundleThatNeverArrives) {
    Phone phone(folder.path + "/phone");
    prepare(phone);
    ASSERT_TRUE(phone.initialize());
    faults = 1000;
    EXPECT_FALSE(phone.download());
    // 1000 - 995 gives five tries before the download ends with an error.
    EXPECT_EQ(faults, 995);
    EXPECT_NE(phone.error.find(" : " + address + "/Android/ingame_ball"), std::string::npos) << phone.error;
}

TEST_F(DeliveryTest, TellsOfAFullDisk) {
    Phone phone(folder.path + "/phone");
    prepare(phone);
    ASSERT_TRUE(phone.initialize());
    // Going over the file size limit would end the process by this signal; when it is ignored, the
    // write fails with an error that can be told.
    const auto former = std::signal(SIGXFSZ, SIG_IGN);
    rlimit free;
    getrlimit(RLIMIT_FSIZE, &free);
    // Ten bytes a file. The hard limit stays as it was, so that the soft one can be raised again
    // afterwards.
    const rlimit full{10, free.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    const bool done = phone.download();
    setrlimit(RLIMIT_FSIZE, &free);
    std::signal(SIGXFSZ, former);
    EXPECT_FALSE(done);
    EXPECT_NE(phone.error.find("cannot write"), std::string::npos) << phone.error;
    EXPECT_TRUE(phone.download());
}

TEST_F(DeliveryTest, TellsWhyItCannotStart) {
    Phone phone(folder.path + "/phone");
    prepare(phone);
    const std::string good = std::exchange(address, "/etc");
    EXPECT_FALSE(phone.initialize());
    EXPECT_EQ(phone.error, "names no web address : " + ZorvaneApplication::Instance()->GetRedirectionFileName());
    address = site.base + "/nowhere";
    EXPECT_FALSE(phone.initialize());
    EXPECT_EQ(phone.error, "the server answered 404 : " + address + "/Android/Android");
    // With a status of failure the body is taken as the reason, without its line end, and not as
    // an address.
    address = "its disk is full";
    addressStatus = 507;
    EXPECT_FALSE(phone.initialize());
    EXPECT_EQ(phone.error, "its disk is full");
    addressStatus = 200;
    address = good;
    EXPECT_TRUE(phone.initialize());
}

TEST_F(DeliveryTest, SizesAreListedBesideTheTexts) {
    EXPECT_EQ(AssetBundleManager::GetTotalFileSizeString(1024), "1024BYTE");
    // 2560 / 1024 is 2.5, and the text says 2KB.
    EXPECT_EQ(AssetBundleManager::GetTotalFileSizeString(2560), "2KB");
    Phone phone(folder.path + "/phone");
    prepare(phone);
    zvBundleFileSize sizes;
    const auto fetch = [&] {
        const auto routine = phone.manager->run(sizes.SetBundleFileSize());
        phone.waitFor([&] { return !routine.running(); });
    };
    fetch();
    EXPECT_FALSE(sizes.isFileLoadCondition) << "the server has no list yet";

    ASSERT_TRUE(zvBundleFileSize::CreateBundleListFile(folder.path + "/site"));
    std::ifstream written(folder.path + "/site/bundleSize.txt");
    const std::string list{std::istreambuf_iterator<char>(written), {}};
    // The added lines mix both kinds of line end. The size of c is no number and d is not listed,
    // so both count as nothing: 100 + 300 = 400.
    sizeList = list + "a,100,b,300\r\nc,many\r\n";
    fetch();
    EXPECT_TRUE(sizes.isFileLoadCondition);
    EXPECT_EQ(sizes.GetTotalFileSize({"a", "b", "c", "d"}), 400);
    EXPECT_EQ(sizes.GetTotalFileSize({"ingame_ball"}), fs::file_size(folder.path + "/site/Android/ingame_ball"));
}

}  // namespace
}  // namespace zorvane
