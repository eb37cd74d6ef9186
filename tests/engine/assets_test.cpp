/*
 * Builds content in a temporary folder and follows it through the asset code: lookup by path and
 * type, loading in the background, bundles and their manifest, the download cache, packing and the
 * content checks. The cases write small files with put() and compare either the bytes that come
 * back or the exact wording of a fault. Log lines are collected, so a test can demand silence or a
 * single message. Several tests run in stages, where a later stage relies on files that an earlier
 * one wrote, changed or removed.
 */
#include "engine/assets/assets.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>

#include "engine/assets/bundle.h"
#include "engine/assets/bundle_cache.h"
#include "engine/assets/check.h"
#include "engine/assets/hash.h"
#include "engine/assets/manifest.h"
#include "engine/assets/pack.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace {

namespace fs = std::filesystem;
using namespace engine;

// A folder of its own for each test, and the log's lines.
class Content : public testing::Test {
protected:
    Content() {
        former = setLogSink([this](LogLevel, std::string_view text) { log.emplace_back(text); });
    }
    ~Content() override {
        setLogSink(former);
        fs::remove_all(root);
    }

    // Creates the folders on the way, so a test can name any path below root. A failed write is
    // reported here but ends only this helper, not the test that called it.
    void put(const std::string& file, std::string_view text) {
        fs::create_directories(fs::path(at(file)).parent_path());
        std::string why;
        ASSERT_TRUE(writeFile(at(file), text, &why)) << why;
    }
    std::string get(const std::string& file) {
        std::string text;
        readFile(at(file), text);
        return text;
    }
    std::string at(const std::string& file) const { return root + "/" + file; }

    // mkdtemp replaces the six X in the string itself, which is why it needs a buffer it may write
    // to.
    std::string root = [] {
        std::string pattern = testing::TempDir() + "assetsXXXXXX";
        return std::string(mkdtemp(pattern.data()));
    }();
    std::vector<std::string> log;
    LogSink former;
};

// "(none)" sets a missing asset apart from one that is there but empty.
std::string textOf(const AssetPtr& asset) { return asset ? asset->bytes : "(none)"; }

TEST_F(Content, ResourcesAreFoundByPathAndType) {
    put("data/tables/Common/Database/JBgm.json", "bgm");
    put("data/layouts/Ui/Ok.json", "layout");
    put("data/art/Ui/Ok.png", "picture");
    put("data/art/Other/Ok.png", "another");
    put("data/art/Ui/Ok.sprites.json", R"([{"name":"left","area":{"x":0,"y":0,"width":8,"height":16}}])");
    put("data/theme.json", "theme");
    // Made after the files have been put, so that they are there when the assets are looked up.
    Assets assets(at("data"));

    // Case does not matter, and the type decides between files of the same name. A bare name is
    // enough; for "ok" the picture in Other wins, which sorts before Ui. A path whose folder is
    // wrong still finds the file by its name, while an empty name finds nothing.
    const struct {
        const char* path;
        AssetType type;
        const char* text;
    } cases[] = {{"common/database/jbgm", AssetType::Text, "bgm"},
                 {"JBgm", AssetType::Text, "bgm"},
                 {"Ui/Ok", AssetType::Template, "layout"},
                 {"Ui/Ok", AssetType::Texture, "picture"},
                 {"ok", AssetType::Texture, "another"},
                 {"Gone/Ok", AssetType::Template, "layout"},
                 {"Ui/Ok", AssetType::Sound, "(none)"},
                 {"theme", AssetType::Text, "theme"},
                 {"", AssetType::Text, "(none)"},
                 {"Ui/", AssetType::Template, "(none)"}};
    for (const auto& [path, type, text] : cases) EXPECT_EQ(textOf(assets.load(path, type)), text) << path;
    // The sprites come from Ok.sprites.json, which lies beside the picture and is attached to it
    // rather than loaded separately.
    const AssetPtr sheet = assets.load("Ui/Ok", AssetType::Texture);
    ASSERT_EQ(sheet->sprites.size(), 1u);
    EXPECT_EQ(sheet->sprites[0].name, "left");
    EXPECT_EQ(sheet->sprites[0].area, (Rect{0, 0, 8, 16}));
    // Assets that are not found leave no line in the log.
    EXPECT_TRUE(log.empty());
}

TEST_F(Content, NothingIsReadOrDecodedTwiceUntilItIsReleased) {
    put("data/texts/a.txt", "old");
    Assets assets(at("data"));
    int decodings = 0;
    const auto length = [&](const Asset& asset) {
        ++decodings;
        return std::make_shared<size_t>(asset.bytes.size());
    };
    AssetPtr held = assets.load("a", AssetType::Text);
    // The file changes while the asset is held, so releaseUnused() must keep the old one: both
    // lengths below are 3 for "old", not 5 for "newer".
    put("data/texts/a.txt", "newer");
    assets.releaseUnused();
    EXPECT_EQ(*assets.load("a", AssetType::Text)->decoded<size_t>(length), 3u);
    // Asks with another decoder and a const type and still gets the kept result, so the count of
    // decodings stays at 1.
    EXPECT_EQ(*held->decoded<const size_t>([&](const Asset& asset) { return length(asset); }), 3u);
    EXPECT_EQ(decodings, 1);

    // With the last holder gone, the release drops the asset and the next load reads the file
    // again.
    held.reset();
    assets.releaseUnused();
    EXPECT_EQ(textOf(assets.load("a", AssetType::Text)), "newer");
}

TEST_F(Content, BackgroundLoadsAnswerOnceOnALaterFrameInOrder) {
    put("data/texts/a.txt", "A");
    put("data/texts/b.txt", "B");
    Assets assets(at("data"));
    std::string answers;
    // Writes one character per answer, with "-" for an asset that could not be loaded, so the
    // string shows both the order and the number of answers.
    const auto note = [&](const AssetPtr& asset) { answers += asset ? asset->bytes : "-"; };
    const AssetRequest first = assets.loadLater("a", AssetType::Text, [&](const AssetPtr& asset) {
        note(asset);
        // A request made from within an answer waits for the next step, which is why its "A"
        // arrives separately. The exception that follows must not keep the other requests from
        // being answered.
        assets.loadLater("a", AssetType::Text, note);
        throw std::runtime_error("a faulty screen");
    });
    assets.loadLater("missing", AssetType::Text, note);
    const AssetRequest silent = assets.loadLater("b", AssetType::Text);
    assets.loadLater("b", AssetType::Text, note);
    // Asking a null bundle is answered like a missing asset, with "-".
    assets.loadLater(nullptr, "b", note);
    EXPECT_FALSE(first->done);
    EXPECT_EQ(answers, "");

    assets.step();
    // "A" is from the first request, "-" from the missing file, "B" from the second request for b
    // and "-" from the null bundle. The silent request adds nothing but is done as well.
    EXPECT_EQ(answers, "A-B-");
    EXPECT_TRUE(first->done && silent->done);
    EXPECT_EQ(textOf(silent->asset), "B");
    assets.step();
    EXPECT_EQ(answers, "A-B-A");
    assets.step();
    EXPECT_EQ(answers, "A-B-A");

    // A patient step does not wait for the reading to finish, so the loop below steps until the
    // answer is there. The 20 seconds keep a lost answer from hanging the test.
    assets.setPatient(true);
    const AssetRequest later = assets.loadLater("b", AssetType::Text, note);
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!later->done && std::chrono::steady_clock::now() < end) assets.step();
    EXPECT_EQ(answers, "A-B-AB");
    assets.loadLater("a", AssetType::Text, note);  // and never waited for
}

// A bundle with a text that compresses, a picture with sprites, and an empty text.
std::string sampleBundle() {
    // The order matters to the tests: "Long" comes first and so has offset 0, and "Empty" comes
    // last without sprites, which gives the index a recognisable end.
    BundleWriter writer;
    Asset asset;
    asset.name = "Long";
    asset.bytes = std::string(10000, 'x');
    writer.add(asset, "a/Long");
    asset.name = "Ball";
    asset.type = AssetType::Texture;
    asset.bytes = "picture";
    asset.sprites = {{"left", {0, 0, 8, 16}}};
    writer.add(asset, "b/Ball");
    // Resets the asset, so the picture's type, bytes and sprites do not carry over into the empty
    // text.
    asset = {};
    asset.name = "Empty";
    writer.add(asset, "Empty");
    return writer.finish();
}

TEST_F(Content, BundlesGiveAssetsByNameWhateverTheType) {
    put("ball", sampleBundle());
    // The 10000 equal letters alone would exceed this limit if they were stored unpacked.
    EXPECT_LT(sampleBundle().size(), 2000u);
    Assets assets(at("data"));
    const auto bundle = assets.openBundle(at("ball"));
    ASSERT_TRUE(bundle);
    ASSERT_EQ(bundle->entries().size(), 3u);
    EXPECT_EQ(bundle->entries()[1].path, "b/Ball");
    EXPECT_EQ(bundle->load("long")->bytes, std::string(10000, 'x'));
    EXPECT_EQ(textOf(bundle->load("Empty")), "");
    EXPECT_FALSE(bundle->load("none"));

    const AssetRequest request = assets.loadLater(bundle, "Ball");
    assets.step();
    ASSERT_TRUE(request->asset);
    EXPECT_EQ(request->asset->type, AssetType::Texture);
    EXPECT_EQ(request->asset->sprites.at(0).name, "left");
    // Loading later and loading at once give the same object, not two copies.
    EXPECT_EQ(request->asset, bundle->load("Ball"));

    // Keep leaves assets already handed out intact, and the bundle merely stops giving new ones.
    // Destroy, further down, empties even an asset that is still held.
    bundle->close(Bundle::Objects::Keep);
    EXPECT_EQ(textOf(request->asset), "picture");
    EXPECT_FALSE(bundle->load("Ball"));

    const auto again = assets.openBundle(at("ball"));
    const AssetPtr lost = again->load("Ball");
    again->close(Bundle::Objects::Destroy);
    EXPECT_EQ(textOf(lost), "");
}

TEST_F(Content, DamagedBundlesAreRefusedWithAReason) {
    const std::string good = sampleBundle();
    // Replaces the first place where the text occurs. The replacements used are as long as the
    // originals, so the index keeps its length and only its meaning is damaged.
    const auto changed = [&](std::string_view from, std::string_view to) {
        std::string bytes = good;
        bytes.replace(bytes.find(from), from.size(), to);
        return bytes;
    };
    std::string hugeIndex = good;
    hugeIndex[15] = '\x7f';
    // The word before the colon names the part that was refused. One byte too few or too many is a
    // fault of the contents, while a file cut off after 40 bytes already fails at the header.
    const struct {
        std::string bytes;
        const char* reason;
    } cases[] = {{"", "is not a bundle"},
                 {"BUNDLE1\n", "is not a bundle"},
                 {"PK" + good, "is not a bundle"},
                 {hugeIndex, "header: "},
                 {good.substr(0, 40), "header: "},
                 {good.substr(0, good.size() - 1), "contents: "},
                 {good + "x", "contents: "},
                 {changed("\"assets\":[", "\"assets\":{"), "index: "},
                 {changed("\"offset\":0", "\"offset\":9"), "index: \"Long\" lies outside"},
                 {changed("\"size\":10000", "\"size\":99999"), "index: \"Long\" lies outside"}};
    for (const auto& [bytes, reason] : cases) {
        put("bad", bytes);
        std::string why;
        EXPECT_FALSE(Bundle::open(at("bad"), &why)) << reason;
        EXPECT_TRUE(why.starts_with(at("bad") + ": " + reason)) << why;
    }
    std::string why;
    EXPECT_FALSE(Bundle::open(at("missing"), &why));
    EXPECT_EQ(why, at("missing") + ": No such file or directory");

    // Contents that do not unpack are told when they are asked for, and the rest goes on.
    std::string bytes = good;
    // The text found is the five characters that end the index, so 7 further on is the third byte
    // of the contents. That lies in "Long", which is stored first.
    bytes[bytes.find("[]}]}") + 7] ^= 0x55;
    put("bad", bytes);
    Assets assets(at("data"));
    const auto bundle = assets.openBundle(at("bad"));
    ASSERT_TRUE(bundle);
    const AssetRequest request = assets.loadLater(bundle, "Long");
    assets.step();
    EXPECT_TRUE(request->done);
    EXPECT_FALSE(request->asset);
    // The whole log is compared, so the damage must be told exactly once.
    EXPECT_EQ(log, std::vector{at("bad") + ": \"Long\" is damaged"});
    EXPECT_EQ(textOf(bundle->load("Ball")), "picture");
}

TEST(Manifest, FollowsDependenciesThroughCircles) {
    // Each bundle has a name, a variant, a hash and its direct dependencies. "a" and "b" need each
    // other, as do "b" and "c".
    Manifest manifest;
    manifest.bundles = {
        {"a", "", "1", {"b"}}, {"b", "", "2", {"c", "a"}}, {"c.hd", "hd", "3", {}}, {"c", "", "4", {"b"}}};
    EXPECT_EQ(manifest.names(), (std::vector<std::string>{"a", "b", "c.hd", "c"}));
    EXPECT_EQ(manifest.namesWithVariant(), (std::vector<std::string>{"c.hd"}));
    EXPECT_EQ(manifest.dependencies("a"), (std::vector<std::string>{"b"}));
    // The way from "a" leads over "b" back to "a", but a bundle is not listed among its own
    // dependencies, and each other one appears once.
    EXPECT_EQ(manifest.allDependencies("a"), (std::vector<std::string>{"b", "c"}));
    EXPECT_EQ(manifest.hash("c"), "4");
    EXPECT_EQ(manifest.hash("?"), "");
    EXPECT_TRUE(manifest.allDependencies("?").empty());
}

TEST_F(Content, TheCacheKeepsWhatMatchesItsHashAndWasUsedLast) {
    // The limit is 25 bytes and each text has 10, so two fit and a third pushes one out.
    BundleCache cache(at("gameCache"), 25);
    ASSERT_TRUE(cache.usable());
    // Puts the text where a finished download would lie and stores it under its true hash.
    const auto store = [&](const std::string& address, std::string_view text) {
        put("download", text);
        return cache.store(address, contentHash(text), at("download"));
    };
    const std::string a = "aaaaaaaaaa", b = "bbbbbbbbbb", c = "cccccccccc";
    EXPECT_TRUE(store("http://host/../../a", a));
    // Storing takes the download away, so nothing is left behind at its old place.
    EXPECT_FALSE(fs::exists(at("download")));
    EXPECT_TRUE(store("b", b));
    // get() expects a path below root, so the path that the cache gives is made relative first.
    EXPECT_EQ(get(fs::relative(cache.file("b", contentHash(b)), root)), b);
    EXPECT_FALSE(cache.contains("a", contentHash(a)));  // another address
    EXPECT_FALSE(cache.contains("b", contentHash(a)));

    // These bytes do not belong to the hash of c. The refusal names the downloaded file, and a
    // download without any hash is refused as well.
    put("download", "changed on the way");
    std::string why;
    EXPECT_FALSE(cache.store("c", contentHash(c), at("download"), &why));
    EXPECT_EQ(why, at("download") + ": the contents do not match their hash");
    EXPECT_FALSE(cache.store("c", "", at("download"), &why));
    EXPECT_EQ(why, at("download") + ": a download without a hash is not kept");
    EXPECT_FALSE(cache.contains("c", ""));

    // Without this, "a" would be the one unused for longest. Now "b" is, and it has to go when "c"
    // arrives: 30 bytes would exceed 25, and 20 remain.
    cache.markUsed("http://host/../../a", contentHash(a));
    EXPECT_TRUE(store("c", c));
    EXPECT_TRUE(cache.contains("http://host/../../a", contentHash(a)));
    EXPECT_FALSE(cache.contains("b", contentHash(b)));
    EXPECT_EQ(cache.size(), 20);
    // 26 bytes are more than the whole limit, so no clearing could make room.
    EXPECT_FALSE(store("d", std::string(26, 'd')));

    // A second cache on the same folder finds what the first one stored. With room for 10 bytes it
    // keeps "c", the last one stored.
    EXPECT_TRUE(BundleCache(at("gameCache"), 10).contains("c", contentHash(c)));
    cache.clear();
    EXPECT_FALSE(cache.contains("c", contentHash(c)));
    EXPECT_EQ(cache.size(), 0);
}

TEST_F(Content, IsPackedIntoBundlesWithIndexAndManifest) {
    // Sends all of tables, subfolders included, into one bundle. The other bundles below are named
    // after their folders in lower case, and the ending "hd" of Cube.hd becomes the variant.
    put("data/bundles.json", R"([{"folder":"tables","bundle":"database"}])");
    put("data/tables/JBgm.json", "{}");
    put("data/tables/Old/JSfx.json", "{}");
    put("data/art/Common/Ui/Ok.png", "picture");
    put("data/art/Sample/Cube.hd/Cube.png", "fine picture");
    put("data/layouts/Ingame/Hud.json", R"({"name":"Hud","children":[{"sprite":"Common/Ui/ok"}]})");
    put("data/theme.json", "{}");
    const PackResult first = packContent(at("data"), at("Android/"));
    EXPECT_TRUE(first.faults.empty()) << first.faults[0];
    EXPECT_EQ(first.bundles, 4);
    // Four content bundles, the index "abdata" and the manifest, which is named after the output
    // folder.
    EXPECT_EQ(first.written, 6);

    const auto holder = Bundle::open(at("Android/Android"));
    ASSERT_TRUE(holder);
    const auto manifest = Manifest::from(*holder);
    ASSERT_TRUE(manifest);
    EXPECT_EQ(manifest->names(),
              (std::vector<std::string>{"common_ui", "database", "ingame", "sample_cube.hd", "abdata"}));
    EXPECT_EQ(manifest->namesWithVariant(), (std::vector<std::string>{"sample_cube.hd"}));
    // The layout names the sprite "Common/Ui/ok" in another case than the file, and the dependency
    // is found all the same.
    EXPECT_EQ(manifest->dependencies("ingame"), (std::vector<std::string>{"common_ui"}));
    for (const std::string& name : manifest->names())
        EXPECT_EQ(manifest->hash(name), fileHash(at("Android/" + name))) << name;

    // The index gives the size of the bundle's file as a string.
    const auto size = std::to_string(fs::file_size(at("Android/common_ui")));
    EXPECT_TRUE(
        Bundle::open(at("Android/abdata"))
            ->load("ABData")
            ->bytes.starts_with(
                R"([{"name":"common_ui","variant":"","assets":[{"bundleName":"common_ui","assetName":"Ok","pathString":"Common/Ui/Ok"}],"size":")" +
                size + "\"}"));

    // The second time reads what changed and writes what differs.
    EXPECT_EQ(packContent(at("data"), at("Android")).written, 0);
    put("data/layouts/Ingame/Hud.json", R"({"name":"Hud"})");
    // The layout no longer names the sprite, so removing its picture leaves no dangling reference.
    fs::remove_all(at("data/art/Common"));
    const PackResult second = packContent(at("data"), at("Android"));
    // The bundle "ingame", the index and the manifest differ; "database" and "sample_cube.hd" stay
    // as they are, and the bundle without a source is deleted.
    EXPECT_EQ(second.written, 3);
    EXPECT_FALSE(fs::exists(at("Android/common_ui")));
    EXPECT_TRUE(Manifest::from(*Bundle::open(at("Android/Android")))->dependencies("ingame").empty());
}

TEST_F(Content, FaultsAreToldWithTheirFile) {
    // Sets up several faults: JSON that cannot be read, a sprite list that is not a list, and a
    // layout and a picture that share the name "Popup" within bundle "a". The two layouts also
    // share a name apart from case, which is not told until the unreadable files are mended.
    put("data/layouts/A/Popup.json", "{}");
    put("data/layouts/B/popup.json", "{\n\"name\" 7}");
    put("data/art/A/Popup.png", "");
    put("data/art/C/Sheet.png", "");
    put("data/art/C/Sheet.sprites.json", "{}");
    const auto faultyFiles = [this] {
        std::vector<std::string> files;
        for (const ContentFault& fault : checkContent(at("data"), {checkTemplateNames}))
            files.push_back(fs::relative(fault.file, at("data")));
        return files;
    };
    EXPECT_EQ(faultyFiles(), (std::vector<std::string>{"layouts/B/popup.json", "art/C/Sheet.sprites.json"}));

    // Packs twice to show that the faults are told again and not lost to anything kept from the
    // first run.
    for (int time = 0; time < 2; ++time) {
        const PackResult packed = packContent(at("data"), at("out"));
        ASSERT_EQ(packed.faults.size(), 3u);
        EXPECT_TRUE(packed.faults[0].starts_with(at("data/layouts/A/Popup.json") + ": the bundle \"a\" has"))
            << packed.faults[0];
        EXPECT_TRUE(packed.faults[1].starts_with(at("data/layouts/B/popup.json") + ": ")) << packed.faults[1];
        EXPECT_TRUE(packed.faults[2].starts_with(at("data/art/C/Sheet.sprites.json") + ": ")) << packed.faults[2];
    }

    // What hangs together is checked once every file can be read.
    put("data/layouts/B/popup.json", "{}");
    fs::remove(at("data/art/C/Sheet.sprites.json"));
    EXPECT_EQ(faultyFiles(), std::vector<std::string>{"layouts/B/popup.json"});
}

TEST(CheckFields, OneThatStandsTwiceIsToldWithItsLine) {
    CheckedFile file;
    file.content.file = "JBgm.json";
    file.json = *fromJson<JsonValue>("{\"array\": [\n{\"Id\": 1, \"Icon\": 2},\n{\"Id\": 1, \"Icon\": 2, \"Id\": 3}]}");
    ContentFaults faults;
    checkFieldsOnce({file}, faults);
    ASSERT_EQ(faults.size(), 1u);
    EXPECT_EQ(faults[0].file + ", " + faults[0].place + ": " + faults[0].reason,
              "JBgm.json, line 3: Id is there twice");
}

}  // namespace
