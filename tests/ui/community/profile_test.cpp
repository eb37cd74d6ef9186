#include "game/account/areas/zv_user_data_friend.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/friend_records.h"
#include "game/ui/community/profile/popup_user_info.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

// The chat leads to profiles, also from a match's entry and out of a match.
TEST_F(GameTest, WhoLooksAtAProfileStillMeetsTheFriendWhomTheyChose) {
    ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
    account().friendData.SetTargetTeamInfoData({.userSn = 5});
    ShowUserInfo("602361467");
    ASSERT_TRUE(player.waitFor([&] { return player.textOf("PopupUserInfo/m_FriendCode") == "602361467"; }));
    EXPECT_EQ(account().friendData.targetTeamInfoData.userSn, 5);
}

}  // namespace
}  // namespace zorvane
