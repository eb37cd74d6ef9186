/*
 * Checks Settings, a store of keyed values that writes each change to its file at once. The tests
 * therefore open a second Settings on the same file to see what a restart would find. The fixture
 * gives every test an empty folder and collects the log in logged. Several tests damage or block
 * the file first and check what survives.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <fstream>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/device/settings.h"

namespace {

using namespace engine;
namespace fs = std::filesystem;

class SettingsTest : public testing::Test {
protected:
    void SetUp() override {
        fs::remove_all(folder);
        m_former = setLogSink([this](LogLevel, std::string_view text) { logged += text; });
    }
    void TearDown() override {
        // The sink set in SetUp writes into this fixture, so it must be replaced before the
        // fixture is destroyed.
        setLogSink(m_former);
        fs::remove_all(folder);
    }

    const fs::path folder = fs::temp_directory_path() / ("settings_test_" + std::to_string(getpid()));
    const fs::path file = folder / "private" / "settings";
    std::string logged;

private:
    LogSink m_former;
};

TEST_F(SettingsTest, ValuesAreInTheFileAtOnce) {
    Settings settings(file);
    // Quotes, a backslash, a line break and a control character would each break a record that was
    // written without escaping.
    const std::string text = "한국어 \"quoted\" \\ \n next line \x01";
    settings.setInt("int", -2147483648);
    settings.setFloat("float", 0.1f);
    // Compared exactly after reading, so the file must hold enough digits, up to nine for a float.
    settings.setFloat("third", 1.0f / 3);
    settings.setText("text", text);
    settings.setText("", "no key");
    settings.setInt("gone", 1);
    settings.remove("gone");
    settings.remove("never there");

    const Settings next(file);  // as after a crash: the first was never closed
    EXPECT_EQ(next.getInt("int"), -2147483648);
    EXPECT_EQ(next.getFloat("float"), 0.1f);
    EXPECT_EQ(next.getFloat("third"), 1.0f / 3);
    EXPECT_EQ(next.getText("text"), text);
    EXPECT_EQ(next.getText(""), "no key");
    EXPECT_FALSE(next.has("gone"));
    EXPECT_EQ(logged, "");
}

TEST_F(SettingsTest, TheFallbackStandsForAbsentAndOtherKinds) {
    Settings settings({});
    EXPECT_EQ(settings.getInt("volume", 7), 7);
    EXPECT_EQ(settings.getText("volume"), "");
    settings.setFloat("volume", 0.5f);
    EXPECT_TRUE(settings.has("volume"));
    // A value of another kind is not converted: the stored 0.5 counts as absent for getInt. A key
    // holds one value, so setInt below replaces the float.
    EXPECT_EQ(settings.getInt("volume", 7), 7);
    settings.setInt("volume", 1);
    EXPECT_EQ(settings.getInt("volume", 7), 1);
    EXPECT_EQ(settings.getFloat("volume", 0.7f), 0.7f);
    settings.removeAll();
    EXPECT_FALSE(settings.has("volume"));
}

TEST_F(SettingsTest, OnlyTheUserCanReadThem) {
    fs::create_directories(file.parent_path());
    std::ofstream(file) << "";
    // The file already exists and is open to everybody, so it is not enough to choose the mode
    // when creating one.
    chmod(file.c_str(), 0666);
    Settings settings(file);
    settings.setText("userKey", "secret");
    EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    EXPECT_EQ(fs::status(file.parent_path()).permissions(), fs::perms::owner_all);
}

TEST_F(SettingsTest, ABrokenFileIsKeptAsideAndItsRestIsUsed) {
    Settings(file).setText("userKey", "secret");
    std::string whole;
    ASSERT_TRUE(readFile(file, whole));
    // The damage is a record cut off midway, a second copy without its last character, and a line
    // of stray bytes in front. An intact userKey record remains in each.
    for (const std::string& broken :
         {whole + "{\"key\":\"b\",\"ki", whole + whole.substr(0, whole.size() - 1), "\xFF\xFE garbage\n" + whole}) {
        logged.clear();
        std::ofstream(file) << broken;
        Settings settings(file);
        EXPECT_EQ(settings.getText("userKey"), "secret");
        EXPECT_NE(logged.find("is damaged"), std::string::npos);
        // The report of the damage must not repeat stored values.
        EXPECT_EQ(logged.find("secret"), std::string::npos);
        EXPECT_TRUE(fs::exists(file.string() + ".broken"));
        settings.setInt("next", 1);
        EXPECT_EQ(Settings(file).getInt("next"), 1);
    }
}

TEST_F(SettingsTest, ABrokenFileStaysUntilItsRestIsWritten) {
    Settings(file).setText("userKey", "secret");
    std::ofstream(file, std::ios::app) << "{\"key\":\"b\",\"ki";
    fs::create_directory(file.string() + ".new");  // nothing can be written there, as on a full disk
    // If the first start moved the broken file away before its replacement was written, the second
    // would find nothing.
    for (int start = 0; start < 2; ++start) EXPECT_EQ(Settings(file).getText("userKey"), "secret");
}

TEST_F(SettingsTest, AnUnchangedValueIsNotWrittenAgain) {
    Settings settings(file);
    settings.setText("skills", "1|2");
    const auto size = fs::file_size(file);
    settings.setText("skills", "1|2");
    EXPECT_EQ(fs::file_size(file), size);
}

TEST_F(SettingsTest, ManyChangesKeepTheFileSmall) {
    Settings settings(file);
    for (int i = 0; i < 10'000; ++i) settings.setInt("slider", i);
    // This allows under 20 bytes for each of the 10,000 changes, so replaced values cannot all
    // stay in the file.
    EXPECT_LT(fs::file_size(file), 200'000u);
    EXPECT_EQ(Settings(file).getInt("slider"), 9'999);
}

TEST_F(SettingsTest, AFolderThatCannotBeWrittenIsReportedAndTheGameGoesOn) {
    // Folders cannot be made under /proc, even by root. The value is still kept in memory.
    Settings settings("/proc/none/settings");
    settings.setInt("a", 1);
    EXPECT_NE(logged.find("cannot write"), std::string::npos);
    EXPECT_EQ(settings.getInt("a"), 1);
}

}  // namespace
