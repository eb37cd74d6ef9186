/*
 * Runs the application object against a simulated phone and checks what passes between them:
 * version, permissions, stamina reminders and push topics. A call on the game leaves a question,
 * frames moves the device and then the world on, and the answer returns through a callback. The
 * callbacks append to one string, so the order of answers is checked along with their content.
 */
#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/phone/main_activity.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

class PhoneTest : public testing::Test {
protected:
    void frames(int count = 2) {
        for (int i = 0; i < count; ++i) {
            device.step(0.1f);
            world.step(0.1f);
        }
    }
    // The order of these members matters: MainActivity is built on the device, and destruction
    // runs in reverse, so device and world outlive the phone and the reference to the application.
    engine::Device device;
    engine::World world;
    MainActivity phone{device};
    engine::Ref<ZorvaneApplication> game = ZorvaneApplication::Instance();
};

TEST_F(PhoneTest, TellsTheVersionToEverybodyWhoAsked) {
    std::string heard;
    const auto hear = [&](const std::string& version) { heard += "<" + version + ">"; };
    EXPECT_TRUE(game->GetDevicePlayGamesServiceVersion(hear));
    EXPECT_TRUE(game->GetDevicePlayGamesServiceVersion(hear));
    // Both callers wait; neither is called before a frame has passed.
    EXPECT_EQ(heard, "");
    frames();
    EXPECT_EQ(std::exchange(heard, ""), "<2024.05.12><2024.05.12>");
    // A number of three parts is picked out of the text, so 1.2 is passed over for 5.0.24. A text
    // without one is handed on as it is.
    for (const char* text : {"n/a", "", "a 1.2 5.0.24 b"}) {
        game->GetDevicePlayGamesServiceVersion(hear);
        game->OnGetAppVersion(text);
    }
    EXPECT_EQ(std::exchange(heard, ""), "<n/a><><5.0.24>");
    // Each caller is told once, so further frames find nobody waiting.
    frames();
    EXPECT_EQ(heard, "");
}

TEST_F(PhoneTest, AsksForPermissionsAndHearsTheAnswer) {
    device.profile.refusedPermissions = {"camera"};
    std::string heard;
    // The text is captured by value because the returned callback outlives the parameter.
    const auto answer = [&](const char* text) { return [&heard, text] { heard += text; }; };
    game->RequestPermission(7, "camera", answer("yes "), answer("no "));
    game->RequestPermissionAuto(answer("all "), answer("none "));
    game->CheckPermission("camera", [&](bool granted) { heard += granted ? "open " : "closed "; });
    frames();
    EXPECT_EQ(std::exchange(heard, ""), "no all closed ");
    EXPECT_TRUE(game->CheckPermissionAuto());
    EXPECT_FALSE(game->CheckPermission("camera"));

    device.profile.permissions.clear();
    game->OnBrowseGalleryButtonPress([&](bool granted) { heard += granted ? "open " : "closed "; });
    game->OnGrantButtonPress([&](bool granted) { heard += granted ? "granted" : "refused"; });
    // The gallery button answers within the call, while the grant needs some frames.
    EXPECT_EQ(heard, "closed ");
    frames(5);
    EXPECT_EQ(heard, "closed granted");
}

TEST_F(PhoneTest, WithoutItsOwnPartEveryQuestionIsAnsweredAtOnce) {
    device.profile.platform = engine::Platform::iOS;
    std::string heard;
    const auto hear = [&](bool granted) { heard += granted ? "yes " : "no "; };
    EXPECT_FALSE(game->GetDevicePlayGamesServiceVersion([&](const std::string& v) { heard += "<" + v + "> "; }));
    game->OnBrowseGalleryButtonPress(hear);
    game->CheckPermission("camera", hear);
    game->CheckPermissionAuto(hear);
    // No frame is stepped here, so on iOS each callback has to run within its call. The gallery is
    // refused, while both permission checks are granted.
    EXPECT_EQ(heard, "<> no yes yes ");
}

TEST_F(PhoneTest, RemindsPlayersWhoLeftOfTheirStamina) {
    tables().SetTableJsonData(TABLEDATA::JGlobalData, R"({"array":[{"Id":1,"ShoesRecoveryTime":300}]})");
    const engine::Ticks now = engine::moment(2024, 3, 4, 12);
    device.clock.hold(now - device.clock.zone());
    TeamInfoData& header = account().userData.teamInfoData;
    header.MaxShoes = 10;
    header.DicGoods[GoodsId::SHOES] = {GoodsId::SHOES, 7, (now - engine::oneMinute).count};
    // Coming back must clear the reminders, and leaving sets them anew; -1 stands for none.
    const auto leave = [&] {
        world.setFocus(true);
        EXPECT_TRUE(phone.notifications.empty());
        world.setFocus(false);
        return phone.notifications.empty() ? -1 : phone.notifications.at(30001000).delay;
    };
    EXPECT_EQ(leave(), -1) << "the server's time is not known yet";
    ZorvaneTimeManager::Instance()->InitSCTimeDifference(now.count);
    // Three of ten are missing at 300 seconds each. One minute of the first has already passed,
    // which leaves 4 + 5 + 5 minutes, plus 3000 milliseconds.
    EXPECT_EQ(leave(), (4 + 5 + 5) * 60'000 + 3000);
    EXPECT_EQ(phone.notifications.at(30001000).message, "System_30001000");
    game->isPush = false;
    EXPECT_EQ(leave(), -1);
    game->isPush = true;
    header.DicGoods[GoodsId::SHOES].goodsCount = 10;
    EXPECT_EQ(leave(), -1);
}

TEST_F(PhoneTest, StartsWithTheServersAndTopicsOfItsBuild) {
    device.profile.language = engine::Language::ChineseSimplified;
    game->DataInit();
    EXPECT_EQ(device.services.push.topics(), std::set<std::string>{"/topics/zorvaneM_ENG"});
    device.settings.setInt("PUSHABLE_SETTING_NIGHT", 1);
    game->DataInit();
    EXPECT_TRUE(game->isBattleTestEnable);
    EXPECT_EQ(game->curRedirectionAdressFile_Url, game->GetRedirectionFileName());
    EXPECT_EQ(device.services.push.topics(), (std::set<std::string>{"/topics/zorvaneM_ENG", "/topics/zorvaneM_n"}));
    device.settings.setInt("PUSHABLE_SETTING_ALL", 0);
    game->ServerAddressType = eServerIPType::SERVER_LIVE;
    game->DataInit();
    EXPECT_FALSE(game->isBattleTestEnable);
    // Setting PUSHABLE_SETTING_ALL to 0 does not make DataInit drop the topics already subscribed.
    EXPECT_EQ(device.services.push.topics().size(), 2u);
}

}  // namespace
}  // namespace zorvane
