/*
 * Checks the story requests from the call to the callback and the account state behind it. Each
 * test scripts one answer with answerWith(), sends a request, runs a few frames so that the reply
 * can arrive, and then compares what was heard with what was stored. Starting a battle and taking
 * a world reward change the account on success, while the end of a battle passes its reply on
 * unread.
 */
#include "game/net/requests/story_requests.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/stage_records.h"
#include "tests/net/network_fixture.h"

namespace zorvane {
namespace {

class StoryRequests : public NetworkTest {
protected:
    void SetUp() override { connect(); }
    void answerWith(ResponseResult result, std::string body) {
        // Result and body are copied, since the lambda stays in use after this call has returned.
        answer = [=](Protocol protocol, const std::string&) { return responseOf(protocol, result, body); };
    }
};

TEST_F(StoryRequests, AStartedBattleSetsTheRuleAndPaysStamina) {
    const auto game = GameManager::ins();
    TeamInfoData& header = account().userData.teamInfoData;
    header.SupporterInfo = std::make_shared<FriendInfo>(FriendInfo{.friendCode = "123"});
    // Moves the server's time to 2001, far from the device's clock. The year found in
    // lastSupportTime below then shows which of the two was used for the stamp.
    ZorvaneTimeManager::Instance()->InitSCTimeDifference(engine::moment(2001, 1, 1).count);

    struct Case {
        ResponseResult result;
        const char* body;
        eInGameRule rule;
        int shoes;
    };
    // The error carries a count of 9 that must not be stored. A success without a body still sets
    // the rule but leaves the shoes alone. The shoes are not reset between rounds, so the round
    // that changes them comes last.
    for (const Case& c :
         {Case{ResponseResult::NOT_ENOUGH_SHOES, R"({"shoesCount":9})", eInGameRule::NONE, 0},
          Case{ResponseResult::OK, "", eInGameRule::INGAME_STORY, 0},
          Case{ResponseResult::OK, R"({"shoesCount":7,"shoesUpTime":5})", eInGameRule::INGAME_STORY, 7}}) {
        game->currentInGameRule = eInGameRule::NONE;
        answerWith(c.result, c.body);
        // An optional tells a callback that was not called from one that heard false: an empty
        // value equals neither result.
        std::optional<bool> started;
        testPhotonServer::RequestStoryStageBattleStart([&](bool ok) { started = ok; });
        frames(3);
        EXPECT_EQ(started, c.result == ResponseResult::OK);
        EXPECT_EQ(game->currentInGameRule, c.rule);
        EXPECT_EQ(header.GetGoodsCount(GoodsId::SHOES), c.shoes);
    }
    EXPECT_NE(sent.back().find("\"supporterCode\":\"123\""), std::string::npos);
    EXPECT_EQ(engine::calendar(engine::Ticks(header.SupporterInfo->lastSupportTime)).year, 2001);

    // Cleared so that the stamp must come from the sub story's own start; the successful answer of
    // the last round is still in place.
    header.SupporterInfo->lastSupportTime = 0;
    testPhotonServer::RequestSubStoryStageBattleStart([](bool) {});
    frames(3);
    EXPECT_EQ(game->currentInGameRule, eInGameRule::INGAME_SUB_STORY);
    EXPECT_EQ(engine::calendar(engine::Ticks(header.SupporterInfo->lastSupportTime)).year, 2001);
}

TEST_F(StoryRequests, ABattleEndIsHandedOnAsItArrives) {
    // The body is not JSON on purpose: it must reach the callback as it is, even with an error.
    answerWith(ResponseResult::INVALID_USER, "body");
    std::string heard;
    testPhotonServer::RequestStoryStageBattleEnd(
        1011001, BattleResult::WIN, {1, 2, 3}, {4, 5, 6}, {{BattleCount::Pass, 7}},
        [&](int result, int id, const std::string& body) { heard = engine::format("{0} {1} {2}", result, id, body); });
    frames(3);
    EXPECT_EQ(heard, "202 1005 body");
    // A sent entry is the protocol id, a space and the JSON, so five characters are skipped for
    // "1005 ".
    const auto request = engine::fromJson<ReqStoryStageBattleEnd>(sent[0].substr(5));
    ASSERT_TRUE(request);
    // The counts travel as an array of six indexed by BattleCount. Pass lands at index 4, and
    // kinds that were not given stay 0.
    EXPECT_EQ(request->battleCount, (BattleCounts{0, 0, 0, 0, 7, 0}));
    EXPECT_EQ(request->conditionValue, (std::array{4, 5, 6}));
}

TEST_F(StoryRequests, AWorldRewardGivesItsGainsAndIsRemembered) {
    account().userData.teamInfoData.ConvertGoodsInfo({.goodsId = 1, .goodsCount = 100});
    std::string heard;
    const auto ask = [&] {
        testPhotonServer::RequestStoryWorldReward(1011, 30, [&](int id, int result, const RewardDatabase* gains) {
            // This callback gets the id before the result, the reverse of the battle end. The -1
            // stands for missing gains.
            heard = engine::format("{0} {1} {2}", id, result, gains ? gains->goodsList.at(0).goodsCount : -1);
        });
        frames(3);
    };
    answerWith(ResponseResult::ALREADY_RECEIVE_WORLD_REWARD, "{}");
    ask();
    EXPECT_EQ(heard, "1007 1202 -1");
    // A refused reward is not remembered, even when the reason is that it was received before.
    EXPECT_TRUE(account().storyData.GetWorldInfo(1011).worldReward.empty());
    // The key is in capitals, so it has to be matched without regard to case. The reply holds the
    // new total of 150, and the callback hears the gain over the 100 set above, which is 50.
    answerWith(ResponseResult::OK, R"({"REWARDDATABASE":{"goodsList":[{"goodsId":1,"goodsCount":150}]}})");
    ask();
    EXPECT_EQ(heard, "1007 0 50");
    EXPECT_EQ(account().storyData.GetWorldInfo(1011).worldReward, std::vector{30});
}

}  // namespace
}  // namespace zorvane
