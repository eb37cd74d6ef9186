/*
 * Checks the widgets that show rewards: the single card with its held tooltip, the popup, the
 * centred row and the two-column view of lines. The fixture holds one sample list of mixed kinds,
 * from which the tests take entries by index. A card gets its data through UpdateView, a press
 * held long enough opens the tooltip, and the release closes it. The popup can also be given new
 * totals, which it compares with what the account holds.
 */
#include "game/account/areas/zv_user_data_friend.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/rewards/reward_views.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using enum ProductType;

class Rewards : public WidgetsTest {
protected:
    // Tests pick these by position, so the order matters: 0 to 3 are four different kinds, 5 is
    // the whetstone and 6 is the second kind of goods.
    const RewardInfos samples = {{GOODS, 1, 12'345}, {CHARACTER, kNori, 1},  {EQUIP_ITEM, kRing, 1},
                                 {SUB_ITEM, 301, 2}, {CHARACTER, kCoach, 3}, {EQUIP_ITEM, kWhetstone, 5},
                                 {GOODS, 2, 50}};
};

TEST_F(Rewards, TheTooltipStaysOnTheScreenAtEachEdge) {
    game.app.world.part<engine::Screen>().setSize(1920, 1080);  // pixels are not units here
    const auto card = place<RewardThumbnail>("RewardThumbnail");
    // Left, right, top and bottom. The sign of x also decides the side on which the tooltip is
    // expected.
    const engine::Vec2 places[] = {{-580, 0}, {580, 0}, {40, 230}, {-40, -300}};
    for (size_t i = 0; i < std::size(places); ++i) {
        card->object().setPosition({places[i].x, places[i].y, 0});
        card->UpdateView(samples[i]);
        press("RewardThumbnail", 0.2f);
        // Measured in the units of the UI root, where the screen is 720 high and so ends at 360
        // above and below, whatever its pixels.
        const engine::Rect frame = boundsBelow(*player.find("ToolTipReward/m_Frame"), *windows().mUIRoot());
        EXPECT_GE(frame.y, -360.1f);
        EXPECT_LE(frame.top(), 360.1f);
        // The tooltip opens towards the middle, 30 units from the card's position: for a card at
        // 580 its right edge is at 550, for one at -580 its left edge is at -550.
        EXPECT_NEAR(places[i].x > 0 ? places[i].x - frame.right() : frame.x - places[i].x, 30, 0.1);
        look("reward_tooltip_" + std::to_string(i));
        release();
        EXPECT_FALSE(player.shown("ToolTipReward"));
    }
    // Showing a character as a reward must not leave one in the account.
    EXPECT_TRUE(user().GetUserCharacterList().empty());
}

TEST_F(Rewards, AHeldCardKeepsItsClickAndItsTooltipCountsBothGems) {
    user().teamInfoData.SetGoodsData(GoodsId::BLUE_GEM, 1000);
    user().teamInfoData.SetGoodsData(GoodsId::FREE_BLUE_GEM, 234);
    const auto card = place<RewardThumbnail>("RewardThumbnail");
    int clicked = 0;
    card->UpdateView(1, samples[1], [&](int index, const RewardInfo&) { clicked = index; });
    // A null handler leaves the earlier one in place, but the index is replaced. That is why the
    // release below reports 6 and not 1.
    card->UpdateView(6, samples[6], nullptr);
    EXPECT_FALSE(player.shown("m_sprAttribute"));  // of the character before
    press("RewardThumbnail", 0.2f);
    EXPECT_EQ(player.textOf("m_lblGSCount"), "You have 1,234");
    // The open tooltip is given another kind of reward, so the part for goods has to make way for
    // the one for growth.
    player.find("ToolTipReward")->get<ToolTipReward>()->SetData(samples[5], {});
    EXPECT_FALSE(player.shown("m_ViewGS"));
    EXPECT_TRUE(player.shown("m_ViewGrow"));
    release();
    EXPECT_EQ(clicked, 6);
}

TEST_F(Rewards, AHoldTakesAsLongHoweverFastTheMatchGoes) {
    place<RewardThumbnail>("RewardThumbnail")->UpdateView(samples[0]);
    // The hold is measured in real time. By match time, 0.05 seconds at speed 6.6 would count as
    // 0.33 and open the tooltip too early, while at speed 0 it would never open.
    for (const float speed : {6.6f, 0.0f}) {
        game.app.world.setTimeScale(speed);
        press("RewardThumbnail", 0.05f);
        EXPECT_FALSE(player.shown("ToolTipReward"));
        release();
        press("RewardThumbnail", 0.2f);
        EXPECT_TRUE(player.shown("ToolTipReward"));
        release();
    }
}

TEST_F(Rewards, AnIconIsLoadedOnceAlsoOutOfSightAndAnUnknownRewardChangesNothing) {
    const auto card = place<RewardThumbnail>("RewardThumbnail");
    int loads = 0;
    card->UpdateView(0, samples[0], nullptr, [&] { ++loads; });
    // The card is hidden before its icon can be awaited, so the load has to finish or resume
    // without a second report.
    hide(card);
    player.frames(5);
    show(card);
    card->UpdateView(samples[0], false);
    // No such goods exist, so the card keeps the former reward and its count of 12,345.
    card->UpdateView(RewardInfo(GOODS, 987'654, 1), false);
    player.frames(5);
    EXPECT_EQ(loads, 1);
    EXPECT_EQ(player.textOf("m_lblCount"), "12,345");
}

TEST_F(Rewards, ThePopupShowsAnyNumberAndTellsOnceOfItsEnd) {
    for (const int count : {1, 5, 20}) {
        RewardInfos gains;
        for (int i = 0; i < count; ++i) gains.push_back(samples[i % samples.size()]);
        int closed = 0;
        ShowRewardPopup(gains)->ACT_SetClose = [&] { ++closed; };
        look("reward_popup_" + std::to_string(count));
        if (count < 20) {
            // An odd number of cards has one in the middle, number 0 of 1 or 2 of 5, and it stands
            // at half of the 1280 pixels.
            EXPECT_NEAR(pixelOf("View/" + std::to_string(count / 2)).x, 640, 1);
            player.touch("PopupReward/m_btnConfirm");
        } else {
            player.drag("View/5", {-600, 0}, 0.1f);
            // Twenty cards do not fit at once, so the last one comes into sight only after the row
            // is dragged.
            EXPECT_TRUE(player.waitFor([&] { return player.shown("View/19"); }));
            // A click in the corner, away from the button, closes the popup as well.
            engine::touches().click({20, 700});
            player.frames(2);
        }
        EXPECT_FALSE(player.shown("PopupReward"));
        EXPECT_EQ(closed, 1);
    }
}

TEST_F(Rewards, TotalsAreTakenAndOnlyGainsShown) {
    tables().SetTableJsonData(TABLEDATA::JFriend, R"({"array":[{"DailyMaxReceiveCount":30}]})");
    user().teamInfoData.SetGoodsData(GoodsId::GOLD, 500);
    user().teamInfoData.SetGoodsData(GoodsId::FRIEND_POINT, 10);
    const auto popup = windows().ShowPopup<PopupReward>();
    // These are new totals, not gains. Gold goes from 500 to 400 and is stored but not shown;
    // friend points go from 10 to 40 and show as 30.
    popup->SetData(std::vector<UserGoods>{{1, 400}, {12, 40}});
    EXPECT_EQ(popup->GetRewardCount(), 1);
    EXPECT_EQ(player.textOf("View/0/m_lblCount"), "30");
    EXPECT_EQ(heldCount(GOODS, 1), 400);

    for (const int received : {29, 30}) {
        account().friendData.DailyRecvFriendPoint = received;
        popup->SetViewLabel("Commodity_PopupTop_Notice", "Commodity_PopupText_FriendshipReward", true);
        // The limit in the table above is 30, so 29 leaves the text plain and 30 marks it.
        EXPECT_EQ(player.textOf("m_subTitle").find("[FF4E59]") != std::string::npos, received == 30);
    }
    look("reward_popup_friends");
}

TEST_F(Rewards, ARowIsCentredAndKeepsWithinItsWidth) {
    const auto row = windows().mWindowParent()->addChild("Row")->add<RewardRow>();
    // Seven comes first, so that the row of two has to do away with the cards left over. The
    // bounds take in active objects only.
    for (const size_t count : {7, 2}) {
        EXPECT_EQ(row->Show({samples.begin(), samples.begin() + count}).size(), count);
        const engine::Rect bounds = boundsBelow(row->object(), row->object(), engine::Search::ActiveOnly);
        EXPECT_NEAR(bounds.centre().x, 0, 0.1);
        EXPECT_LE(bounds.width, 600);
    }
}

TEST_F(Rewards, LinesGoOnInTheSecondColumn) {
    const auto view = windows().mWindowParent()->addChild("Lines")->add<RewardViewBase>();
    view->setup();
    RewardLines::Lines lines;
    for (int i = 0; i < 20; ++i) lines.push_back(view->object().find("RewardListScrollView")->addChild("Line"));
    view->UpdateRewardView(lines);
    EXPECT_EQ(lines[8]->position(), (engine::Vec3{-320, 155 - 8 * 54, 0}));
    EXPECT_EQ(lines[19]->position(), (engine::Vec3{320, 155 - 10 * 54, 0}));
    // Lines that are not handed over again are switched off.
    view->UpdateRewardView({lines[3]});
    EXPECT_FALSE(lines[0]->activeSelf());
    EXPECT_TRUE(lines[3]->activeSelf());
}

}  // namespace
}  // namespace zorvane
