/*
 * Checks the bag, its popups and the rules behind them. A test puts items or characters into
 * user() or builds plain records, then calls a rule or opens a popup, and compares serial numbers,
 * labels or buttons. Popups get their subject after ShowPopup, and some report back through a
 * callback that the opener sets. The last test enters a sample account and carries an exchange
 * through to its reward.
 */
#include <gmock/gmock.h>

#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/ui/equipment/bag/popup_bag.h"
#include "game/ui/equipment/bag/popup_choice.h"
#include "game/ui/equipment/bag/popup_combine.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/equipment/bag/popup_extract.h"
#include "game/ui/equipment/bag/popup_sale_equip_multi.h"
#include "game/ui/equipment/bag/popup_sub_item.h"
#include "game/ui/equipment/bag/sub_item_rules.h"
#include "game/ui/equipment/presets/preset_popups.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "tests/app/game_fixture.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

class Bag : public WidgetsTest {
protected:
    static constexpr int kBadge = 211, kPatch = 222, kPiece = 1203;

    static UserItemPtr hold(int id, int count) { return user().CreateUserSubItem(UserSubItem{id, count}); }
    // The digits are joined without a separator, so the result is clear only as long as the serial
    // numbers stay below 10.
    static std::string serials(const auto& things) {
        std::string text;
        for (const auto& thing : things) text += std::to_string(keyOf(*thing));
        return text;
    }
    bool canTouch(std::string_view button) { return player.find(button)->get<engine::Button>()->isEnabled(); }
};

TEST_F(Bag, WhatIsMoreThanAStackIsListedAsSeveral) {
    const UserItemPtr badges = hold(kBadge, 20'050);
    hold(111, 9999);
    std::vector<int> counts;
    for (const UserItemPtr& stack : stacksOf(user().GetUserItemList(), eTabItem::All)) counts.push_back(stack->Count);
    // 20050 badges make 9999, 9999 and 52, and item 111 adds the fourth entry. The next check
    // shows that splitting leaves the owned item as it is.
    EXPECT_EQ(counts, (std::vector{9999, 9999, 9999, 52}));
    EXPECT_EQ(badges->Count, 20'050);
    EXPECT_EQ(stacksOf(user().GetUserItemList(), eTabItem::Badge).size(), 3u);
    EXPECT_TRUE(stacksOf(user().GetUserItemList(), eTabItem::UseItem).empty());
}

TEST_F(Bag, TheSaleListsLastAndNeverPicksWhatIsInUse) {
    // Serial numbers follow the order of these calls: 1 is worn, 2 is in a preset, 3 is locked, 4
    // is the stone, 5 the trained jersey and 6 the ring.
    ownEquipment(kJersey)->SetEquipmentCharracterData(ownCharacter(kMilo)->Sn);
    ownEquipment(kJersey)->presetCount = 1;
    ownEquipment(kJersey)->IsLock = true;
    const UserEquipmentPtr stone = ownEquipment(kWhetstone), trained = ownEquipment(kJersey, 2);
    const UserEquipmentPtr ring = ownEquipment(kRing);

    const UserEquipments listed = inSaleOrder(user().GetUserEquipmentItemList(), EquipFilterInfo());
    EXPECT_EQ(serials(listed), "654321");
    // Those in use, 3 to 1, are passed over. What was chosen before stays in front and counts
    // towards the limit: with the stone chosen and a limit of 2, one more fits.
    EXPECT_EQ(serials(filledUp({}, listed, 30)), "654");
    EXPECT_EQ(serials(filledUp({trained}, listed, 30)), "564");
    EXPECT_EQ(serials(filledUp({stone}, listed, 2)), "46");
    EXPECT_EQ(inBagOrder(listed, EquipFilterInfo(), {}).front()->Sn, 1);

    EXPECT_EQ(saleWarning({trained, ring}), "Commodity_PopupText_NoticeEquipSell");
    EXPECT_EQ(saleWarning({trained}), "Commodity_PopupText_LevelUpEquip");
    EXPECT_EQ(saleWarning({stone}), "");
}

TEST_F(Bag, NothingToSellGreysTheAutomaticChoice) {
    ownEquipment(kJersey)->IsLock = true;
    for (const bool hasSpare : {false, true}) {
        if (hasSpare) ownEquipment(kJersey);
        windows().ShowPopup<PopupSaleEquipMulti>()->SetData();
        EXPECT_EQ(canTouch("PopupSaleEquipMulti/m_btnAutoSelect"), hasSpare);
        // The popup has to go before the next round, or the path could lead to the old button.
        windows().CloseAllPopup(true);
    }
}

TEST_F(Bag, OfEqualPlayersTheBetterDressedIsListedFirst) {
    for (const int level : {1, 9}) ownCharacter(kMilo)->SetEquipment(ownEquipment(kJersey, level)->Sn);
    EXPECT_EQ(serials(wearers(user().GetUserCharacterList())), "21");
}

TEST_F(Bag, TicketsAreOrderedByRegionOrGrade) {
    UserInvitations tickets;
    for (const auto& [zone, grade] : {std::pair(2, 1), {1, 1}, {2, 3}}) {
        auto& ticket = *tickets.emplace_back(std::make_shared<UserInvitationInfoData>());
        ticket.ticketSn = std::ssize(tickets);
        ticket.m_refTableData = Row(JItem_AwayGameData{.Zone = zone, .Grade = grade});
    }
    TicketOrder order;
    EXPECT_EQ(serials(order.sorted(tickets)), "231");
    using enum eInvitationOrder;
    // Choosing the same key again turns the direction, while a new key keeps it: AREA starts
    // rising and turns to falling, GRADE stays falling, then turns to rising, and AREA stays
    // rising. Ties do not turn: within an area the higher grade stands first both ways, and within
    // a grade the lower area.
    for (const auto& [chosen, expected] : {std::pair(AREA, "312"), {GRADE, "321"}, {GRADE, "213"}, {AREA, "231"}}) {
        order.choose(chosen);
        EXPECT_EQ(serials(order.sorted(tickets)), expected);
    }
}

TEST_F(Bag, WhatIsOfferedForAnItem) {
    // The flag for selling does not decide alone: a CharacterPiece is sold without it, and a
    // ChoiceItem is not sold in spite of it. Of the two badges 211 can be combined and 213 cannot.
    const struct {
        int id;
        const char* useType;
        bool sellable;
        SubItemOffers offers;
    } cases[] = {{kBadge, "Badge", true, {.sell = true, .combine = true}},
                 {213, "Badge", true, {.sell = true}},
                 {213, "Badge", false, {}},
                 {kPatch, "CombineItem", false, {.combine = true}},
                 {1, "CharacterPiece", false, {.sell = true, .combine = true}},
                 {1, "ChoiceItem", true, {.use = true}},
                 {1, "RandomBox", true, {.sell = true, .use = true}}};
    for (const auto& one : cases)
        EXPECT_EQ(offersFor({.Id = one.id, .Sellable = one.sellable, .UseType = one.useType}), one.offers)
            << &one - cases;
    // With ClassRarity filled the box counts as one piece, and the fixed count of 5 is ignored.
    // Otherwise the fixed counts are added: 2 + 1.
    EXPECT_EQ(piecesInBox({.ClassRarity = {60, 40}, .FixitemCount = {5}}), 1);
    EXPECT_EQ(piecesInBox({.FixitemCount = {2, 1}}), 3);
}

TEST_F(Bag, DiscountsRoundHalvesToEven) {
    // A result that ends in one half goes to the even neighbour: 2.5 becomes 2, 3.5 becomes 4 and
    // 1012.5 becomes 1012. Rounding halves up would give 3 and 1013 for the first and the last.
    for (const auto& [gold, percent, left] : {std::tuple(5, 50, 2), {7, 50, 4}, {1250, 10, 1125}, {1125, 10, 1012}}) {
        Recipe recipe{.gold = gold};
        recipe.discount(percent);
        EXPECT_EQ(recipe.gold, left);
    }
}

TEST_F(Bag, ACombinationNeedsRoomForAllThatItMakes) {
    tables().SetTableJsonData(TABLEDATA::JCombineItem, R"({"array":[{"Id":1,"MaterialSubItemId":222,"MaterialCount":1,
        "RewardProductType":2,"RewardItemId":11101,"RewardItemCount":3}]})");
    // Two slots would take a single product, but the recipe makes three at a time, so the check
    // has to use the full count.
    user().teamInfoData.CurrentInventorySlot = 2;
    windows().ShowPopup<PopupSubItemCombine>()->SetData(hold(kPatch, 5), "", 0, true);
    player.seconds(0.3f);
    player.touch("m_btnConfirm");
    EXPECT_EQ(player.textOf("PopupSystemToast"), GetUIText("SERVER_ERROR_0500"));
}

TEST_F(Bag, ACharacterThatWouldBeMadeIsShownAtItsFirstLevel) {
    tables().SetTableJsonData(TABLEDATA::JCombineItem, R"({"array":[{"Id":1,"MaterialSubItemId":222,"MaterialCount":1,
        "RewardProductType":4,"RewardItemId":1010133,"RewardItemCount":1}]})");
    windows().ShowPopup<PopupSubItemCombine>()->SetData(hold(kPatch, 5), "", 0, true);
    look("bag_combine_character");
    EXPECT_EQ(player.textOf("m_characterThumbnail/thumbnailLevel"), "Lv.1");
}

TEST_F(Bag, ABadgeThatIsNotHeldCannotBeCombined) {
    user().teamInfoData.SetGoodsData(GoodsId::GOLD, 9999);
    // There is no held item to pass, so the type and the id say which badge is meant.
    windows().ShowPopup<PopupSubItemCombine>()->SetData(nullptr, "Badge", kBadge, false);
    look("bag_no_badges");
    EXPECT_THAT(player.textOf("m_Before/count"), testing::EndsWith("/5"));
    EXPECT_FALSE(player.shown("m_btnCancel"));
    EXPECT_FALSE(canTouch("m_btnConfirm"));
}

TEST_F(Bag, PiecesAreExchangedAsFarAsTheyAndTheGoldReach) {
    user().teamInfoData.SetGoodsData(GoodsId::GOLD, 20'000);
    windows().ShowPopup<PopupCharacterPieceCombine>()->SetData(hold(kPiece, 100), true);
    look("bag_exchange");
    player.touch("m_btnMax");
    // The button for the maximum goes by the pieces and stops at 3. The 20000 gold do not pay for
    // that many, so confirming is off until the number is down to 2.
    EXPECT_EQ(player.textOf("m_Count/m_lblCount"), "3");
    EXPECT_FALSE(canTouch("m_btnConfirm"));
    player.touch("m_btnMinus");
    EXPECT_TRUE(canTouch("m_btnConfirm"));
}

TEST_F(Bag, AShortCutChoosesTheTabAndThePart) {
    ownEquipment(kJersey);
    ownEquipment(kRing);
    const auto bag = windows().ShowPopup<PopupBag>();
    bag->SetEnterState("Equip", "Ring");
    EXPECT_TRUE(player.shown("m_Equip_ScrollView/View/0"));
    EXPECT_FALSE(player.shown("m_Equip_ScrollView/View/1"));
    bag->SetEnterState("Nonsense", "");
    EXPECT_EQ(player.textOf("m_lblMessage"), GetUIText("Inventory_Message_Wearing"));
}

TEST_F(Bag, PopupsWithNothingToOfferCloseAtOnce) {
    user().teamInfoData.lockerEquipSlotExpandCount = tables().GetGlobalData()->MaxLockerRoomEquipSlotExpandCount;
    windows().ShowPopup<PopupExpandInven>()->SetExpendLocker_Equip();
    windows().ShowPopup<PopupChoiceItem>()->SetData(1);
    EXPECT_EQ(windows().GetPopupCount(), 0);
}

TEST_F(Bag, TheOpenerOfAChosenRewardClosesIt) {
    const auto popup = windows().ShowPopup<PopupChoiceReward>();
    int answers = 0;
    popup->UpdateView(RewardInfo(ProductType::SUB_ITEM, kBadge, 12'000));
    popup->ACT_CONFIRM = [&] { ++answers; };
    look("bag_choice_reward");
    player.touch("m_btnConfirm");
    EXPECT_EQ(answers, 1);
    // Confirming calls back and does nothing to the popup itself, so an opener that forgets to
    // close it leaves it standing.
    EXPECT_TRUE(player.shown("PopupChoiceReward"));
}

TEST_F(Bag, TheExtractionKeepsFlagsWithoutAButtonAndWarnsOfTheTrained) {
    std::optional<FilterInfo> filter = FilterInfo();
    // No button of this popup stands for this flag. It has to come back unchanged beside the newly
    // touched element, or confirming would silently lose a part of the filter.
    filter->Player[0] = true;
    const auto popup = windows().ShowPopup<PopupExtractFilterSelect>();
    popup->SetFilter(filter, true);
    popup->ACT_UPDATE = [&](std::optional<FilterInfo> chosen) { filter = chosen; };
    look("bag_extract_filter");
    player.touch("Passion");
    player.touch("m_btnConfirm");
    ASSERT_TRUE(filter);
    EXPECT_TRUE(filter->Player[0] && filter->Element[0]);

    windows().ShowPopup<PopupExtractMessage>()->SetData(ownCharacter(kMilo, 2), {});
    look("bag_extract");
    EXPECT_EQ(player.textOf("m_LbSubDesc"), GetUIText("Commodity_PopupText_LevelUpPlayer"));
}

TEST_F(Bag, WhichNamesAPresetTakes) {
    tables().SetTableJsonData(TABLEDATA::JStringFilter, R"({"array":[{"Id":1,"Texts":""},{"Id":2,"Texts":"bad"}]})");
    // One letter is too short, and six of these wide characters are too long while five pass. A
    // banned word is found inside a name and regardless of case.
    for (const auto& [name, why] : {std::pair("", "Need_Input"),
                                    {"a", "Impossible_Name"},
                                    {"a b", "Impossible_Name"},
                                    {"一二三四五六", "Impossible_Name"},
                                    {"soBAD", "NotAvailable"},
                                    {"Old", "SameName"}})
        EXPECT_TRUE(whyPresetNameIsRefused(name, "Old").ends_with(why)) << name;
    EXPECT_EQ(whyPresetNameIsRefused("一二三四五", "Old"), "");
}

using VeteransBag = GameTest;

TEST_F(VeteransBag, AnExchangeShowsOnlyWhatItGained) {
    ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
    windows().ShowPopup<PopupSubItemInfo>()->SetInfo(account().userData.GetUserItem(1203));
    for (const char* button : {"m_btnCombination", "PopupCharacterPieceCombine/m_btnConfirm"}) {
        player.seconds(0.3f);
        player.touch(button);
    }
    ASSERT_TRUE(player.waitFor([&] { return player.shown("PopupReward"); }));
    EXPECT_EQ(player.find("PopupReward")->get<PopupReward>()->GetRewardCount(), 1);
    // The label has the gain of this one exchange, not the new total in the bag.
    EXPECT_EQ(player.textOf("m_QuantityCountLabel"), "×170");
}

}  // namespace
}  // namespace zorvane
