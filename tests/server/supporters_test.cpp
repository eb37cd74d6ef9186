/*
 * Plays story stage 11 with borrowed supporters and for the scouter's invitations. begin() enters
 * and starts a match and returns the result of the start; win() builds on it and reports a
 * victory. The tests move the clock on to end a supporter's rest or to reach the scouter's next
 * day.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

class StoryHelpers : public ServerTest {
protected:
    ResponseResult begin(std::string supporter = {}) {
        get<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 11});
        return ask<Protocol::StoryStageBattleStart>({.supporterCode = std::move(supporter)});
    }
    ResStoryStageBattleEnd win() {
        // EXPECT and not ASSERT, because ASSERT can only be used in functions that return void.
        EXPECT_EQ(begin(), OK);
        ReqStoryStageBattleEnd end{.stageId = 11};
        end.battleResult = static_cast<int>(BattleResult::WIN);
        return get<Protocol::StoryStageBattleEnd>(end);
    }
};

TEST_F(StoryHelpers, ASupporterRestsAfterAMatch) {
    table("JFriend", R"({"RecommendListCount":99,"UseSupporterCoolTime":60,"SupporterFPCount":5,
                         "DailyMaxSupporterFPCount":100})");
    start();
    create("lender");
    // create() below overwrites key, and the lender has to log in again at the end.
    const std::string lender = key;
    create("borrower");
    const auto offered = get<Protocol::FriendRecommendList>().recommendList;
    ASSERT_FALSE(offered.empty());
    EXPECT_EQ(std::ranges::count(offered, "borrower", &FriendInfo::name), 0);

    EXPECT_EQ(begin("nobody"), NOT_FRIEND);
    EXPECT_EQ(begin(offered[0].friendCode), OK);
    EXPECT_EQ(begin(offered[0].friendCode), ALREADY_USE_FRIEND);
    EXPECT_EQ(get<Protocol::FriendRecommendList>().recommendList.size(), offered.size() - 1);
    // One hour ends the UseSupporterCoolTime of 60.
    now += engine::oneHour.count;
    EXPECT_EQ(begin(offered[0].friendCode), OK);

    key = lender;
    logIn();
    // Two matches were helped in, at 5 points each. The second request finds nothing left, so the
    // total stays at 10.
    for (const int helps : {2, 0}) EXPECT_EQ(get<Protocol::SupportReward>().receiveCount, helps);
    EXPECT_EQ(goods(GoodsId::FRIEND_POINT), 10);
}

TEST_F(StoryHelpers, TheScouterGivesOneInvitationForAWinOnItsStage) {
    table("JStoryWorld", R"({"Id":1,"AwayGameTicketId":[5],"AwayGameTicketRatio":[1]})");
    start();
    create("name");
    EXPECT_TRUE(get<Protocol::AwayGameScouterInfo>().isClear);
    // A ticketSn of 0 means that the win brought no invitation.
    EXPECT_EQ(win().ticket->ticketSn, 0);

    now += engine::oneDay.count;
    EXPECT_EQ(get<Protocol::AwayGameScouterInfo>().scouterStageId, 11);
    EXPECT_EQ(win().ticket->ticketId, 5);
    EXPECT_TRUE(get<Protocol::AwayGameScouterInfo>().isClear);
    EXPECT_EQ(win().ticket->ticketSn, 0);
}

}  // namespace
}  // namespace server
