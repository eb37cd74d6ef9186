/*
 * Checks that the player's choices are written to the device and read back, including entries that
 * are malformed or missing. The first test ends one device and opens another on the same folder,
 * as a new start of the program would. The others write the stored text directly and compare it
 * with what the settings make of it.
 */
#include "game/app/stored_user_settings.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/device/device.h"
#include "engine/objects/world.h"
#include "game/net/protocol/enums.h"

namespace zorvane {
namespace {

namespace fs = std::filesystem;

// A file that cannot be opened gives empty text.
std::string contents(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

TEST(StoredUserSettingsTest, OutliveTheProgramWithCredentialsApart) {
    const std::string folder = testing::TempDir() + "/stored_" + std::to_string(getpid());
    // Removes what an earlier run with the same process number may have left.
    fs::remove_all(folder);
    {
        // The block ends this device before the next one opens the folder, so the values below can
        // come only from the files.
        engine::Device device({.dataFolder = folder});
        engine::World world;
        StoredUserSettings player;
        player.SetUserKey("key-1");
        player.SetAppleIdToken("token-1");
        player.SetUserAccountType(AccountType::LUDOVIA);
        player.SetAdvertisingId("ad-1");
        player.isFx = false;
        player.SaveFxSetting();
        player.isNightPush = true;
        player.SavePushableSetting();
    }
    engine::Device device({.dataFolder = folder});
    engine::World world;
    StoredUserSettings player;
    player.LoadFxSetting();
    player.LoadPushableSetting();
    EXPECT_EQ(player.UserKey(), "key-1");
    EXPECT_EQ(player.AppleIdToken(), "token-1");
    EXPECT_EQ(player.userAccountType(), AccountType::LUDOVIA);
    EXPECT_EQ(player.AdvertisingId(), "ad-1");
    // The cut-in and push choices were never changed, so they come back as true.
    EXPECT_TRUE(player.isCutIn);
    EXPECT_FALSE(player.isFx);
    EXPECT_TRUE(player.isPush);
    EXPECT_TRUE(player.isNightPush);

    const std::string plain = contents(folder + "/settings/settings.jsonl");
    // Also shows that the file was read at all; with empty text the two checks below would pass
    // for nothing.
    EXPECT_NE(plain.find("ad-1"), plain.npos);
    EXPECT_EQ(plain.find("key-1"), plain.npos);
    EXPECT_EQ(plain.find("token-1"), plain.npos);
    // Only the owner may read and write the credentials.
    EXPECT_EQ(fs::status(folder + "/settings/credentials.jsonl").permissions(),
              fs::perms::owner_read | fs::perms::owner_write);
    fs::remove_all(folder);
}

class ChoicesTest : public testing::Test {
protected:
    engine::Device device;
    engine::World world;
    StoredUserSettings player;
};

TEST_F(ChoicesTest, EachTeamHasItsSkill) {
    struct Case {
        const char* before;
        int team, skill, slots;
        const char* after;
    };
    // Teams count from 1 and the text has one place per slot, filled up with 0 or cut to the
    // number of slots. Team 3 with 5 slots makes "1|2" into "1|2|2005|0|0"; team 7 with 2 slots
    // has no place, so its skill is dropped and "1|2|3" loses its third entry.
    for (const Case& c : {Case{"", 3, 2005, 5, "0|0|2005|0|0"}, Case{"1|2", 3, 2005, 5, "1|2|2005|0|0"},
                          Case{"1|2|3", 7, 2005, 2, "1|2"}, Case{"1|2", 1, 5, 0, ""}}) {
        device.settings.setText("teamskill", c.before);
        player.SetTeamSkill_ID(c.team, c.skill, c.slots);
        EXPECT_EQ(device.settings.getText("teamskill"), c.after);
    }
    device.settings.setText("teamskill", "0|2001|x");
    EXPECT_EQ(player.GetTeamSkill_ID(2), 2001);
    // -1, 0 and 4 lie outside the list, team 1 has 0 stored, and the x of team 3 is not a number:
    // each gives 0.
    for (const int other : {-1, 0, 1, 3, 4}) EXPECT_EQ(player.GetTeamSkill_ID(other), 0) << other;
}

TEST_F(ChoicesTest, TheCharacterListKeepsItsOrder) {
    struct Case {
        const char* stored;
        eSORT sort;
        bool up;
    };
    // Text without an underscore counts as nothing stored, so RARE and descending apply. With one,
    // both halves are read apart: FOO falls back to RARE but keeps its TRUE, and a number is taken
    // as the value of the sort, 5 being BP.
    for (const Case& c :
         {Case{"", eSORT::RARE, false}, Case{"LEVEL_TRUE", eSORT::LEVEL, true}, Case{"LEVEL", eSORT::RARE, false},
          Case{"FOO_TRUE", eSORT::RARE, true}, Case{"5_FALSE", eSORT::BP, false}}) {
        device.settings.setText("playersort", c.stored);
        eSORT sort{};
        bool up = false;
        player.GetPlayerWindowSort(sort, up);
        EXPECT_EQ(sort, c.sort) << c.stored;
        EXPECT_EQ(up, c.up) << c.stored;
    }
    player.SetPlayerWindowSort(eSORT::GRADE, true);
    EXPECT_EQ(device.settings.getText("playersort"), "GRADE_TRUE");
}

}  // namespace
}  // namespace zorvane
