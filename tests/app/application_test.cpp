/*
 * Checks the application object and its helpers for server addresses, build values, the login
 * token, fault mails, the clock and the screen shape. The tests set the simulated device or screen
 * to chosen values and compare what the game derives from them. The application is a single shared
 * instance within a world, so settings such as the server type are made on it first and then read
 * by the calls that follow. The clock tests add a time manager that runs on server time.
 */
#include "game/app/zorvane_application.h"

#include <gtest/gtest.h>

#include "engine/base/encoding.h"
#include "engine/device/device.h"
#include "engine/widgets/view.h"
#include "game/app/phone/zv_ios.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/base_records.h"

namespace zorvane {
namespace {

using engine::moment;

class ApplicationTest : public testing::Test {
protected:
    engine::Device device;
    engine::World world;
};

TEST_F(ApplicationTest, TellsWhereItsServersAre) {
    const auto application = ZorvaneApplication::Instance();
    const ServerAddresses& servers = ZorvaneApplication::addresses;
    EXPECT_EQ(application->GetRedirectionFileName(),
              servers.downloads + "TAIWAN/AZURE_DEV/ANDROID/TextFiles/abRedirectionAddress.txt");
    EXPECT_EQ(application->GetMaintenanceConfigFileName(eServerIPType::SERVER_QA),
              servers.MaintenanceAddress.at("SERVER_QA_TWN"));
    application->ServerAddressType = eServerIPType::SERVER_LIVE_REVIEW;
    application->userMarketType = ProviderType::ONESTORE;
    // The QA address above is looked up by name, whereas this one is put together from the patch
    // address, the server folder and the market.
    EXPECT_EQ(application->GetMaintenanceConfigFileName(eServerIPType::SERVER_LIVE_REVIEW),
              servers.patches + "AZURE_REVIEW/ONESTORE/TextFiles/Config.txt");
    application->ServerAddressType = static_cast<eServerIPType>(7);
    EXPECT_EQ(application->GetServerStr(), "AZURE_DEV");
}

TEST_F(ApplicationTest, TakesKnownValuesFromTheBuildMachine) {
    const auto application = ZorvaneApplication::Instance();
    application->isJenkinsBuild = true;
    application->ServerAddressType = eServerIPType::SERVER_LIVE;
    Build::user_market_type = "ONESTORE";
    // The build's values are taken over during a frame, so they have to be set before it.
    world.step(0.01f);
    EXPECT_EQ(application->userMarketType, ProviderType::ONESTORE);
    EXPECT_EQ(application->ServerAddressType, eServerIPType::SERVER_LIVE);
    // Build's value is static and outlives the fixture; left at ONESTORE, it could change the
    // market in later tests.
    Build::user_market_type = "ANDROID";
}

TEST_F(ApplicationTest, KnowsOldPhones) {
    const auto application = ZorvaneApplication::Instance();
    // API 25 is old and 26 is not. A text with no number, or one that ends at the dash, must count
    // as not old instead of failing.
    const std::pair<const char*, bool> cases[] = {{"Android OS 7.1 / API-25 (N)", true},
                                                  {"Android OS 8 / API-26 (O)", false},
                                                  {"Android", false},
                                                  {"Android-", false}};
    for (const auto& [text, old] : cases) {
        device.profile.systemText = text;
        EXPECT_EQ(application->CheckAndroidVersion(), old) << text;
    }
    device.profile.systemText = cases[0].first;
    device.profile.platform = engine::Platform::iOS;
    EXPECT_FALSE(application->CheckAndroidVersion());
}

TEST_F(ApplicationTest, RequestsCarryTheTokenOfTheLastLogIn) {
    ZorvaneApplication::Instance()->SetAccountLoginInfo({.userToken = "ticket"});
    EXPECT_EQ(*ReqBase().userToken, "ticket");
    // destroyNow removes the object at once, so the next Instance builds a new one, and requests
    // made after that no longer carry the ticket.
    ZorvaneApplication::Instance()->object().destroyNow();
    ZorvaneApplication::Instance();
    EXPECT_EQ(*ReqBase().userToken, "");
}

TEST_F(ApplicationTest, ReportsTheSameFaultOnce) {
    std::vector<std::string> mails;
    device.outside.opener = [&](const std::string& address) { mails.push_back(address); };
    for (const char* fault : {"a & b", "a & b", "c"}) ZorvaneApplication::Instance()->HandleException(fault, "here");
    ASSERT_EQ(mails.size(), 2u);
    // Escaping keeps the & of the fault from ending the mail's field early.
    EXPECT_NE(mails[0].find("a%20%26%20b"), std::string::npos);
    EXPECT_NE(mails[0].find("?subject=" + engine::percentEscaped("테스트빌드 오류 보고") + "&"), std::string::npos);
}

class ClockTest : public ApplicationTest {
protected:
    // The device clock is held without its zone, so the zone is subtracted from a local time.
    void setDevice(engine::Ticks local) { device.clock.hold(local - device.clock.zone()); }
    engine::Ref<ZorvaneTimeManager> clock = ZorvaneTimeManager::Instance();
};

TEST_F(ClockTest, GoesWithTheServerNotWithTheDevice) {
    setDevice(moment(2024, 3, 4, 9, 58, 30));
    EXPECT_EQ(clock->ServerNowTime(), moment(2024, 3, 4, 9, 58, 30));
    clock->SetServerNowTime(moment(2020, 1, 1));
    // The newer server time replaces the earlier one. The device shows 9:58:30 when the server has
    // 10:00, a lead of 90 seconds, so 9:59:30 on the device gives 10:01.
    clock->SetServerNowTime(moment(2024, 3, 4, 10));
    setDevice(moment(2024, 3, 4, 9, 59, 30));
    EXPECT_EQ(clock->ServerNowTime(), moment(2024, 3, 4, 10, 1));
    EXPECT_EQ(clock->GetRemainTime(moment(2024, 3, 4, 10).count), engine::TimeSpan{} - engine::oneMinute);
    EXPECT_EQ(clock->GetAddTimeNowTotalSecond(60), moment(2024, 3, 4, 10, 2).count);
    EXPECT_TRUE(clock->CheckToday(moment(2024, 3, 4, 23, 59).count));
    EXPECT_FALSE(clock->CheckToday(moment(2024, 3, 5).count));
}

TEST_F(ClockTest, CountsDaysFromMonday) {
    setDevice(moment(2024, 3, 4, 12));  // a Monday
    EXPECT_EQ(clock->DayIndex(), 1);
    // The day before Monday wraps to 7, not 0. The flag below makes DayIndex give that day as
    // well.
    EXPECT_EQ(clock->GetDayIndex(false), 7);
    ZorvaneApplication::Instance()->isCurrentDayOfWeekChange = true;
    EXPECT_EQ(clock->DayIndex(), 7);
    EXPECT_EQ(clock->GetDayIndex(false), 7);
}

TEST_F(ClockTest, RunsItsScheduleOnceASecond) {
    std::string calls;
    clock->CallTickProcess(eSchedule::NONE, [&] { calls += "never "; });
    clock->CallTickProcess(eSchedule::CHECK_TICKET, [&] { calls += "second "; });
    // Removes CHECK_TICKET before that action gets a turn, so "second" is not heard. What it adds
    // waits for the next pass, and its exception must not stop the schedule.
    clock->CallTickProcess(eSchedule::CHECK_SHOESUP, [&] {
        calls += "first ";
        clock->DelTickProcess(eSchedule::CHECK_TICKET);
        clock->CallTickProcess(eSchedule::GUILD_BOSS_TIME, [&] { calls += "added "; });
        throw std::runtime_error("a fault in one action");
    });
    // A kind that is already taken keeps its first action.
    clock->CallTickProcess(eSchedule::CHECK_SHOESUP, [&] { calls += "ignored "; });
    // With the time scale at 0, the schedule has to run on unscaled time.
    world.setTimeScale(0);
    const auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) world.step(0.3f);
        return std::exchange(calls, "");
    };
    // Four frames of 0.3 seconds make 1.2, enough for a run, but the first run needs one frame
    // more than the next.
    EXPECT_EQ(frames(4), "");
    EXPECT_EQ(frames(1), "first ");
    EXPECT_EQ(frames(3), "");
    EXPECT_EQ(frames(1), "first added ");
}

TEST_F(ApplicationTest, KnowsTheShapeOfTheScreen) {
    using enum eScreenRatio;
    struct Case {
        float width, height;
        eDeviceType device;
        eScreenRatio ratio;
        float scale, safeWidth, anchorX, anchorY;
    };
    // The safe width is the width less the margin on both sides: 2436 - 2 * 132 = 2172. A screen
    // of 2400 by 1080 is 20:9, has no ratio of its own here and is treated as 16:9 with scale 1.
    const Case cases[] = {{2436, 1125, eDeviceType::iPhoneX_XS, RATIO_19_5_9, 0.85f, 2172, 132, 63},
                          {1792, 828, eDeviceType::iPhoneXR, RATIO_19_5_9, 0.85f, 1616, 88, 42},
                          {1920, 1080, eDeviceType::NONE, RATIO_16_9, 1, 1920, 0, 0},
                          {2400, 1080, eDeviceType::NONE, RATIO_16_9, 1, 2400, 0, 0},
                          {2160, 1080, eDeviceType::NONE, RATIO_18_9, 0.9f, 2160, 0, 0},
                          {2220, 1080, eDeviceType::NONE, RATIO_18_5_9, 0.85f, 2220, 0, 0},
                          {1024, 768, eDeviceType::NONE, RATIO_4_3, 1, 1024, 0, 0}};
    for (const Case& c : cases) {
        world.part<engine::Screen>().setSize(c.width, c.height);
        const ZViOS shape;
        EXPECT_EQ(shape.GetDeviceType(), c.device) << c.width;
        EXPECT_EQ(shape.GetScreenRatioType(), c.ratio) << c.width;
        EXPECT_EQ(shape.GetFixedScreenRatio(), c.scale) << c.width;
        EXPECT_EQ(shape.GetSafeArea().width, c.safeWidth);
        EXPECT_EQ(shape.GetAnchorScreenX(), c.anchorX) << c.width;
        EXPECT_EQ(shape.GetAnchorScreenY(), c.anchorY) << c.width;
        // The width is reported for a recognised device; otherwise it is 0.
        EXPECT_EQ(shape.GetScreenWidth(), c.device == eDeviceType::NONE ? 0 : c.width);
    }
}

}  // namespace
}  // namespace zorvane
