/*
 * Checks what the chat sends, accepts and shows. The first tests call the rules directly; the last
 * one opens the popup in a game with an entered account and feeds messages into the manager as if
 * they had arrived.
 */
#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "game/net/protocol/friend_records.h"
#include "game/ui/community/chat/chat_item_info.h"
#include "game/ui/community/chat/chat_rules.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/lists/list_view.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

TEST(Chat, AnAnnouncementTravelsWithAllKeysInOrderAndWithoutAText) {
    ChatItemInfo row;
    row.Type = ChatItemInfo::eChatType::Achieve;
    row.name = "Ann";
    const std::string json = engine::toJson(row.Convert());
    EXPECT_TRUE(json.starts_with(R"({"m_DataName":"","m_FriendCode":"","m_ChatType":5,"m_ChannelNo":0,)"
                                 R"("m_NickName":"Ann","m_Text":null,"m_IsMine":false,"m_Char_ID":0,"m_Time":0,)"
                                 R"("achive_char_id":0,"size":0)"))
        << json;
    EXPECT_TRUE(json.ends_with(R"(,"endTime":0,"CheckFilter":false})")) << json;
}

TEST(Chat, RecommendsTheFirstChannelWithRoomOrElseTheEmptiest) {
    // Channel 3 is the first below the limit of 100. In the next call channel 1 is not listed and
    // therefore counts as empty. With all channels over the limit of 2, numbers 40 and 80 are the
    // emptiest with 5, and the lower number wins.
    EXPECT_EQ(recommendedChannel({{"channel_1", 100}, {"channel_2", 100}, {"channel_3", 37}}, 100), 3);
    EXPECT_EQ(recommendedChannel({{"channel_2", 1}}, 2), 1);
    std::vector<ChatChannelInfo> full;
    for (int number = 1; number <= 100; ++number) full.push_back({publicChannelName(number), number % 40 ? 9 : 5});
    EXPECT_EQ(recommendedChannel(full, 2), 40);
}

TEST(Chat, KeepsOnlyASizeThatARowCanHave) {
    // An impossible size becomes 0 while the message itself survives: value() would throw on an
    // empty result.
    for (const auto& [sent, kept] : {std::pair{"76", 76.f}, {"-76", 0.f}, {"1", 0.f}, {"1e30", 0.f}})
        EXPECT_EQ(receivedMessage("7", std::string(R"({"m_ChatType":3,"size":)") + sent + "}").value().size, kept)
            << sent;
}

class ChatTabs : public GameTest {};

TEST_F(ChatTabs, TheClubsTabIsFoundAgainWhereItWasLeft) {
    ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
    windows().ShowPopup(ePopup::PopupChatView);
    player.seconds(1);
    player.touch("m_TapClub");
    player.seconds(0.3f);
    // Thirty messages make the list long enough to scroll, so that there is a distance to keep.
    const std::vector<std::string> messages(30, R"({"m_ChatType":3,"m_Text":"Hi!"})");
    zvChatManager::Instance()->OnGetMessages("club_1000001", std::vector<std::string>(30, "1"), messages);
    player.seconds(0.3f);
    const auto list = engine::world().first<StackListView>();
    list->MoveToDistance(-500);
    // MoveToDistance is given a negative number, while the distance read back is positive.
    const float read = list->GetTotalDistance();
    EXPECT_GT(read, 0);
    for (const char* tab : {"m_TapPublic", "m_TapClub"}) {
        player.touch(tab);
        player.seconds(0.3f);
    }
    EXPECT_NEAR(list->GetTotalDistance(), read, 1);
}

}  // namespace
}  // namespace zorvane
