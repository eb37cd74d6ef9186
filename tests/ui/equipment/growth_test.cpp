/*
 * Checks how equipment grows and the windows around it: feeding an item with others, the workshop
 * lists, the node maps and the detail panels. The rules are called with items that user() owns;
 * windows are opened first and then get their item through SetData. When the bag changes behind an
 * open window, the test refreshes the view before it looks again.
 */
#include "game/app/state/user_global_buff_info.h"
#include "game/ui/equipment/detail/equip_detail_view.h"
#include "game/ui/equipment/detail/player_all_equip_item.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/equipment/detail/zv_popup_item_tool_tip.h"
#include "game/ui/equipment/growth/common_equip_level_up.h"
#include "game/ui/equipment/growth/feeding.h"
#include "game/ui/equipment/node_map/equip_node_map_preset.h"
#include "game/ui/equipment/node_map/equip_node_map_window.h"
#include "game/ui/equipment/production/workshop_lists.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

class EquipGrowth : public WidgetsTest {
protected:
    static constexpr int kGloves = 11102, kBetterJersey = 12201, kLegendJersey = 14401, kHeroRing = 13306;
};

TEST_F(EquipGrowth, ThePreviewCountsTheBonusOfThePartAndPassedOnExperience) {
    const auto target = ownEquipment(kJersey), twin = ownEquipment(kJersey), gloves = ownEquipment(kGloves);
    const auto after = [&](const UserEquipments& materials) {
        const FeedPreview preview = previewFeeding(*target, materials);
        return std::tuple(preview.level, preview.rest, preview.gold);
    };
    EXPECT_EQ(after({}), std::tuple(1, 0, 0));
    EXPECT_EQ(after({gloves}), std::tuple(2, 10, 60));  // 40 of 30
    // The twin is of the target's own part and gives 48 instead of 40, so 18 are left after the
    // first 30.
    EXPECT_EQ(after({twin}), std::tuple(2, 18, 60));
    gloves->exp = 21;  // 16.8 are passed on, and 48 + 56 fill two levels exactly
    // The second level takes 74, since 30 + 74 is the 104 that both materials give together.
    EXPECT_EQ(after({twin, gloves}), std::tuple(3, 0, 120));
    gloves->exp = 1'000'000;
    const FeedPreview top = previewFeeding(*target, {gloves});
    // Experience beyond level 20 is dropped: neither a rest nor a need remains.
    EXPECT_EQ(std::tuple(top.level, top.rest, top.need), std::tuple(20, 0, 0));
}

TEST_F(EquipGrowth, BoundItemsAreListedLastAndNeverPicked) {
    const auto target = ownEquipment(kGloves), worn = ownEquipment(kJersey), preset = ownEquipment(kJersey),
               locked = ownEquipment(kJersey), jersey = ownEquipment(kJersey), ring = ownEquipment(kRing),
               stone = ownEquipment(kWhetstone), gloves = ownEquipment(kGloves);
    worn->SetEquipmentCharracterData(1);
    preset->presetCount = worn->presetCount = 1;
    locked->IsLock = true;
    const auto listed = feedCandidates(user().GetUserEquipmentItemList(), *target, PARTS::ARMOR, EquipFilterInfo(), {});
    // The ring and the gloves are of another part and drop out, while the stone is listed all the
    // same. The worn jersey is in a preset too, but being worn weighs more and puts it last.
    EXPECT_EQ(listed, (UserEquipments{stone, jersey, locked, preset, worn}));
    // The part asked for stands first, and bound items are left out instead of moved back. The
    // ring is missing too, though nothing binds it.
    EXPECT_EQ(autoPickOrder({worn, preset, locked, jersey, ring, stone, gloves}, PARTS::GLOVES),
              (UserEquipments{gloves, stone, jersey}));
}

TEST_F(EquipGrowth, TheGravestWarningWins) {
    const auto stone = ownEquipment(kWhetstone, 5), reinforced = ownEquipment(kJersey),
               legend = ownEquipment(kLegendJersey);
    reinforced->reinforceValue = 2;
    // A raised level outranks the grade of a legend, and this outranks reinforcement. A whetstone
    // gives no warning even at level 5.
    EXPECT_EQ(feedWarning({stone}), "");
    EXPECT_EQ(feedWarning({stone, reinforced}), "Commodity_PopupText_ReinforceEquip");
    EXPECT_EQ(feedWarning({legend, reinforced}), "Commodity_PopupText_NoticeEquipSell");
    EXPECT_EQ(feedWarning({legend, ownEquipment(kJersey, 2)}), "Commodity_PopupText_LevelUpEquip");
}

TEST_F(EquipGrowth, TenMaterialsAreTheMostAndTapsMakeNoObjects) {
    const auto target = ownEquipment(kLegendJersey);
    for (int i = 0; i < 12; ++i) ownEquipment(kGloves);
    const auto window = windows().PushWindow<Common_EquipLevelUp>();
    window->SetData(target);
    // Counted before the first tap, because a tap that created objects in the window would raise
    // the number.
    const size_t parts = window->object().allBelow<engine::Component>().size();
    for (int i = 0; i < 11; ++i) ASSERT_TRUE(player.touch("m_ScrollView/View/" + std::to_string(i)));
    // Eleven are tapped and ten are taken, at 60 gold each.
    EXPECT_EQ(player.textOf("m_lblLevelUpGold"), "600");
    EXPECT_TRUE(player.shown("\"Up to 10 at a time.\""));
    EXPECT_EQ(window->object().allBelow<engine::Component>().size(), parts);
}

TEST_F(EquipGrowth, NothingToPickIsToldAndGreysTheAutomaticChoice) {
    const auto isOffered = [&] { return player.find("m_btnRegistration")->get<engine::Button>()->isEnabled(); };
    const auto target = ownEquipment(kJersey);
    const auto window = windows().PushWindow<Common_EquipLevelUp>();
    window->SetData(target);
    EXPECT_FALSE(isOffered());
    EXPECT_TRUE(player.shown("\"There is nothing to choose from.\""));
    const auto gloves = ownEquipment(kGloves);  // by mail
    // The gloves arrive after the window has read the bag, so it has to look again before it can
    // offer them.
    windows().RefreshCurrentView();
    EXPECT_TRUE(isOffered());
    EXPECT_FALSE(player.shown("\"There is nothing to choose from.\""));
    for (const bool isLocked : {true, false}) {
        gloves->IsLock = isLocked;
        windows().RefreshCurrentView();
        EXPECT_EQ(isOffered(), !isLocked);
    }
}

TEST_F(EquipGrowth, OnlyItsOwnDiscountsLowerThePriceOfFeeding) {
    // The end lies far ahead so that the discount is still running whenever the test is run.
    const auto buff = [](BuffType type, int percent) {
        return UserGlobalBuffInfo{.buffInfo = {.buffType = static_cast<int>(type),
                                               .buffValue = percent,
                                               .endTime = engine::moment(2200, 1, 1).count}};
    };
    GameManager::ins()->SetListGlobalBuff({buff(BuffType::Gold_Reduce_Equip_LevelUp, 50),
                                           buff(BuffType::Gold_Reduce_Equip_ReinForce, 90),
                                           buff(BuffType::Gold_Reduce_Equip_LevelUp, 10)});
    ownEquipment(kGloves);
    windows().PushWindow<Common_EquipLevelUp>()->SetData(ownEquipment(kJersey));
    ASSERT_TRUE(player.touch("m_ScrollView/View/0"));
    // The two fitting discounts apply one after the other: 60 less 50 percent is 30, and less 10
    // percent is 27. Added up they would give 24. The 90 percent for reinforcement do not count
    // here.
    EXPECT_EQ(player.textOf("m_lblLevelUpGold"), "27");  // of 60
    EXPECT_TRUE(player.shown("m_sprGlobaBuff"));
    look("feeding_discount");
}

TEST_F(EquipGrowth, TheWorkshopSortsByFixedTieBreaksAndJoinsTheFirstPair) {
    const auto plain = ownEquipment(11201), better = ownEquipment(kBetterJersey), low = ownEquipment(kJersey);
    EXPECT_EQ(GetInvenListSort({low, better, plain}, eSORT::GRADE, false), (UserEquipments{plain, better, low}));
    // None of the three has been reinforced, so this order comes from the tie breaks alone.
    EXPECT_EQ(GetInvenListSort({low, plain, better}, eSORT::REINFORCE, true), (UserEquipments{better, low, plain}));

    const auto twin = ownEquipment(kBetterJersey);
    EXPECT_EQ(findComposeId({plain, better, low, twin}), kBetterJersey);
    // A locked item is no partner: the answer moves on to 11201, and the locked twin by itself
    // gives 0.
    twin->IsLock = true;
    EXPECT_EQ(findComposeId({plain, better, low, twin}), 11201);
    EXPECT_EQ(findComposeId({twin}), 0);
}

TEST_F(EquipGrowth, NodesOpenByGradeLinksAndConditions) {
    using enum eEquipNodeMapNodeState;
    const auto map = tables().GetEquipNodeMapDataList("Attack");
    // Node numbers start at 1, so node n is map[n - 1]. Node 6 needs both 4 and 5. Node 7 cannot
    // be opened in its own case, yet it is COMPLETE once it has been.
    const struct {
        int node;
        std::vector<int> opened;
        eEquipNodeMapNodeState state;
    } cases[] = {{1, {}, ACTIVE},     {2, {}, CLOSE}, {2, {1}, ACTIVE}, {6, {4}, CLOSE},
                 {6, {4, 5}, ACTIVE}, {7, {}, CLOSE}, {8, {7}, CLOSE},  {7, {7}, COMPLETE}};
    for (const auto& one : cases) {
        const auto isOpened = [&](int number) { return std::ranges::count(one.opened, number) > 0; };
        EXPECT_EQ(nodeStateOf(*map[one.node - 1], map, *tables().GetItemEquipData(kHeroRing), isOpened), one.state)
            << one.node;
    }
}

TEST_F(EquipGrowth, TheLaterMapIsShownAndZoomsByTapsPinchAndWheel) {
    const auto window = windows().PushWindow<EquipNodeMapWindow>();
    window->SetData(ownEquipment(kHeroRing));
    // The second item follows at once, without a frame in between; after the wait just its map may
    // be left.
    window->SetData(ownEquipment(13316));
    player.seconds(1);
    const auto maps = window->object().allBelow<EquipNodeMapPreset>();
    ASSERT_EQ(maps.size(), 1);
    EXPECT_TRUE(maps[0]->object().name().starts_with("NodeMap_Health"));

    // Two taps 0.4 seconds apart are two single ones; 0.1 seconds apart they are a double tap,
    // which zooms in fully. The half second at the end keeps the next pair apart from this one.
    const auto zoomAfterTaps = [&](float pause) {
        for (const float wait : {pause, 0.5f}) {
            engine::touches().click({800, 140});
            player.seconds(wait);
        }
        return maps[0]->ZOOM_RATE();
    };
    EXPECT_EQ(zoomAfterTaps(0.4f), 0);
    EXPECT_EQ(zoomAfterTaps(0.1f), 1);
    engine::touches().scroll({800, 140}, -3);
    player.frames(1);
    EXPECT_FLOAT_EQ(maps[0]->ZOOM_RATE(), 0.5f);
    engine::touches().press({700, 140}, 0);
    engine::touches().press({900, 140}, 1);
    // The frames let both fingers be seen 200 apart before they close to 150; a pinch needs that
    // first distance to compare with.
    player.frames(2);
    engine::touches().move({850, 140}, 1);
    player.seconds(1);
    EXPECT_EQ(maps[0]->ZOOM_RATE(), 0);
}

TEST_F(EquipGrowth, PanelsCompareAndDoNothingWithoutAnItem) {
    const auto view = place<EquipDetailView>("EquipDetailView", {-240, -34});
    // No item has been set yet, but the buttons can already be touched; none of them may open a
    // popup.
    for (const char* button : {"m_btnLock", "m_btnTrash", "m_btnLevelUp", "m_btnEquip"})
        ASSERT_TRUE(player.touch(button));
    EXPECT_FALSE(windows().IS_ACTIVE_POPUP());
    view->SetData(ownEquipment(kBetterJersey), ownEquipment(kJersey), ownCharacter(kMilo));
    place<EquipDetailView_GrowStone>("EquipDetailView_GrowStone", {240, -34})->SetData(ownEquipment(kWhetstone));
    player.frames(3);
    EXPECT_EQ(player.find("m_Main_Stat/Arrow")->get<engine::Sprite>()->name(), "Manager_UpDown_Icon1_JP");
    look("equip_panels");
}

TEST_F(EquipGrowth, AWornItemOpensItsDetailsAndATooltipStaysOnTheScreen) {
    const auto milo = ownCharacter(kMilo);
    user().SetUserEquipmentInfoData(PARTS::GLOVES, milo->Sn, ownEquipment(kGloves)->Sn);
    place<PlayerAllEquipItem>("PlayerAllEquipItem")->SetData(milo);
    const engine::Vec3 corner = windows().mUIRoot()->pointToWorld({640, -360, 0});
    const auto tip = zvPopupItemToolTip::DoShowPopup({ProductType::GOODS, 1, corner}, windows().popupParent());
    // The tip is asked for in the lower right corner, so its body has to move left and up to stay
    // on the screen.
    EXPECT_NEAR(tip->object().find("Body")->position().x, -210, 0.1);
    EXPECT_NEAR(tip->object().find("Body")->position().y, 122, 0.1);
    look("equip_row");
    ASSERT_TRUE(player.touch("m_Slots/GLOVES"));
    EXPECT_EQ(player.textOf("m_btnEquip"), "Take off");
}

}  // namespace
}  // namespace zorvane
