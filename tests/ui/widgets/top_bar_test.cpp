/*
 * Checks the bar at the top of the windows: the goods it shows, its title, its buttons and the
 * marks for news. The fixture fills the header of the account, and the tests then change the
 * account or the window and read the labels. The bar does not follow the data by itself in these
 * tests; UpdateGoods, UpdateTopBar or a change of window brings it up to date.
 */
#include "game/account/areas/zv_user_data_friend.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/friend_records.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"
#include "game/ui/widgets/top_bar/top_bar_rows.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using enum EWINDOW_NAME;

class TopBar : public WidgetsTest {
protected:
    TopBar() {
        TeamInfoData& header = user().teamInfoData;
        // The level is in place before UpdateMaxShoes runs. The first test expects a maximum of 34
        // at level 2 and of 36 at level 3.
        header.Level = 2;
        header.UpdateMaxShoes();
        header.SetGoodsData(GoodsId::GOLD, 12'345'678);
        header.SetGoodsData(GoodsId::BLUE_GEM, 1000);
        header.SetGoodsData(GoodsId::FREE_BLUE_GEM, 234);
        header.SetGoodsData(GoodsId::SHOES, 1234);
    }
};

TEST_F(TopBar, FollowsItsWindows) {
    windows().UpdateGoods();
    EXPECT_FALSE(player.shown("btnBack"));
    EXPECT_FALSE(player.shown("Goods0/m_Panel"));
    // More shoes may be held than the maximum, and the label then shows both numbers as they are.
    EXPECT_EQ(player.textOf("Goods1"), "1,234/34");
    // Paid and free gems are added up: 1000 + 234.
    EXPECT_EQ(player.textOf("Goods3"), "1,234");
    look("top_bar_lobby");
    ++user().teamInfoData.Level;
    windows().UpdateGoods();
    EXPECT_EQ(player.textOf("Goods1"), "1,234/36");

    windows().UpdateTopBar(StoryWindow);
    EXPECT_TRUE(player.shown("m_Advice"));
    look("top_bar_story");

    windows().UpdateTopBar(LeagueWindow);
    EXPECT_EQ(player.textOf("contentsLabel"), GetUIText("Commodity_TopBar_MainLeague"));
    EXPECT_FALSE(player.shown("Goods0/m_btnAdd"));
    EXPECT_TRUE(player.shown("Goods1/m_btnAdd"));
    EXPECT_FALSE(player.shown("m_Advice"));
    look("top_bar_league");

    windows().UpdateTopBar(GachaResultWindow);
    EXPECT_FALSE(player.shown("naviIconMenu"));
    EXPECT_FALSE(player.shown("Goods3/m_Panel"));

    windows().UpdateTopBar(AwayExchangWindow);
    player.seconds(0.3f);
    EXPECT_TRUE(player.touch("inventoryIconMenu"));
    // The touch on the inventory button is taken, but in this window it must not open a popup.
    EXPECT_FALSE(windows().IS_ACTIVE_POPUP());
}

TEST_F(TopBar, TheSameWindowAgainKeepsWhatItHasSet) {
    windows().UpdateTopBar(ShopWindow);
    windows().SetTopGoods(GoodsId::FRIEND_POINT, false);
    user().teamInfoData.SetGoodsData(GoodsId::FRIEND_POINT, 7);
    // The same window again must not put back its usual goods, though it has to read the new
    // count.
    windows().UpdateTopBar(ShopWindow);
    EXPECT_EQ(player.textOf("Goods3"), "7");
}

TEST_F(TopBar, TheMenuLosesItsMarkWithTheLastNews) {
    account().friendData.SetFriendList({{.friendCode = "A", .canReceivePoint = true}});
    windows().PushWindow(SubQuestWindow);
    EXPECT_TRUE(player.shown("naviIconMenu/m_iconAlarm"));
    const auto gift = windows().ShowPopupConfirmMessage("", "");
    account().friendData.UpdateFriendPointReceive();
    // Nothing here updates the bar after the points are taken, so closing the popup has to do it.
    gift->OnClickClose();
    EXPECT_FALSE(player.shown("naviIconMenu/m_iconAlarm"));
}

TEST_F(TopBar, ANewWindowShowsThatTheLastMailHasExpired) {
    // The mail lasts one second from now. The two seconds below outlive it, and the next change of
    // window has to notice.
    GameManager::ins()->SetPosts({UserPost{.expireTime = (serverNow() + engine::oneSecond).count}});
    windows().UpdateTopBar(StoryWindow);
    EXPECT_TRUE(player.shown("mailIconMenu/m_iconAlarm"));
    player.seconds(2);
    windows().UpdateTopBar(ShopWindow);
    EXPECT_FALSE(player.shown("mailIconMenu/m_iconAlarm"));
}

TEST_F(TopBar, AMessageGoesOnWhenTheBarComesBack) {
    windows().ShowToastSystem("The stadium opens");
    player.seconds(1);
    // Switching the bar off in the middle of the message must not leave it standing for good.
    hide(windows().mTopBar());
    show(windows().mTopBar());
    player.seconds(20);
    EXPECT_FALSE(player.shown("ToastTop"));
}

TEST_F(TopBar, EveryWindowFitsInBothLanguages) {
    for (const auto language : {engine::Language::English, engine::Language::Japanese}) {
        game.app.device.profile.language = language;
        for (const auto& window : engine::enumList<EWINDOW_NAME>().members) {
            const TopBarRow row = topBarRow(EWINDOW_NAME(window.value));
            // A row with a title id must have a text for it, and a row without one must give none.
            // A missing translation shows up here with the window's name.
            EXPECT_EQ(row.titleId.empty(), GetUIText(row.titleId).empty()) << window.name;
            windows().UpdateTopBar(row.window);
            player.seconds(0.2f);
            EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>()) << window.name;
        }
    }
}

TEST_F(TopBar, TheShoesTellWhenTheyComeBack) {
    // No shoes are left and the count starts now, so both the next one and the full set are still
    // to come.
    user().teamInfoData.SetShoesUpdate(0, serverNow().count);
    GameManager::ins()->SetShoesTimer();
    player.seconds(0.3f);
    player.touch("Goods1/m_Button");
    const std::string next = player.textOf("ToolTipShoes/m_lblNext");
    // The times are compared as text, which agrees with their order only while both are written in
    // the same layout.
    EXPECT_GT(player.textOf("ToolTipShoes/m_lblTotal"), next);
    // Longer than one second, so a countdown in seconds must have changed its text.
    player.seconds(1.1f);
    EXPECT_LT(player.textOf("ToolTipShoes/m_lblNext"), next);
    look("top_bar_shoes");
    player.touch("naviIconMenu");
    EXPECT_FALSE(player.shown("ToolTipShoes"));
    // The touch beside the open tooltip only closes it and does not reach the menu.
    EXPECT_FALSE(windows().IS_ACTIVE_POPUP());
}

}  // namespace
}  // namespace zorvane
