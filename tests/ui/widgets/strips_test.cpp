/*
 * Checks the strips from which a player picks a character or a piece of equipment, together with
 * their order menu and filter popups. Tests fill the account first, then place a strip and call
 * SetData, which reads what is owned. From there on most steps are touches by object path, and the
 * result is read from the strip's own list or from the cards in view. The order of cards, the
 * focus and the moment at which a filter takes effect are the main points.
 */
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_view_equip.h"
#include "game/ui/widgets/strips/scroll_view_player.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

class Strips : public WidgetsTest {
protected:
    static void ownCharacters(int count) {
        const Rows<JCharacterData> rows = tables().GetTableData<TABLEDATA::JCharacter>();
        // The table's rows are used over and over. The level is 1 + (i * 7) % 20, so any 20
        // characters in a row have the levels 1 to 20 once each: i = 3 gives 2.
        for (int i = 0; i < count; ++i) ownCharacter(rows[i % rows.size()]->Id, 1 + i * 7 % 20);
        user().teamInfoData.CurrentCharacterSlot = 300;
    }
    void touch(std::initializer_list<std::string_view> paths) {
        for (const std::string_view path : paths) {
            // The assertion leaves only this helper, so the test itself goes on after a failed
            // touch.
            ASSERT_TRUE(player.touch(path)) << path;
            // Gives menus and popups time to open or close before the next path is looked up.
            player.seconds(0.2f);
        }
    }
    int equipmentAt(int index) {
        // The card must exist, as what is found is used at once.
        return player.find("View/" + std::to_string(index))->get<EquipThumbnail>()->INFO()->ItemId;
    }
};

TEST_F(Strips, TheCaptainLeadsAndMaterialsComeLast) {
    const UserCharacters owned = {ownCharacter(kWhistle), ownCharacter(kCoach), ownCharacter(kMilo), ownCharacter(kPia),
                                  ownCharacter(kCoach)};
    owned[4]->IsMain = true;
    user().UpdateUserTeam({1, owned[3]->Sn});
    // The main character leads and the team's member follows in both calls. The flag only
    // rearranges the other three: 2, 1, 0 with it and 0, 2, 1 without. Two entries are the same
    // character, and comparing pointers tells them apart.
    EXPECT_EQ(inStripOrder(owned, true), (UserCharacters{owned[4], owned[3], owned[2], owned[1], owned[0]}));
    EXPECT_EQ(inStripOrder(owned, false), (UserCharacters{owned[4], owned[3], owned[0], owned[2], owned[1]}));
}

TEST_F(Strips, FiveHundredCharactersAreSortedAndFilteredByTouches) {
    ownCharacters(500);
    const auto strip = place<ScrollView_Player>("ScrollView_Player", {0, -40});
    strip->SetData(nullptr);
    touch({"m_BtnOrder"});
    look("strip_menu");
    touch({"m_btnLevel"});
    EXPECT_EQ(strip->shownCharacters().front()->Level, 20);
    look("strip_sorted");
    // Choosing the same order again turns it round, so the lowest level now leads.
    touch({"m_BtnOrder", "m_btnLevel"});
    EXPECT_EQ(strip->shownCharacters().front()->Level, 1);

    touch({"m_BtnFilter", "m_listFilterElement/Fighting", "m_listFilterRarity/Hero", "m_listFilterRarity/Legend"});
    look("strip_filter");
    touch({"PopupFilterSelect/m_btnConfirm"});
    const size_t passing = strip->shownCharacters().size();
    // Without this an empty result would pass the loop below unchecked.
    ASSERT_GT(passing, 0u);
    for (const UserCharacterPtr& one : strip->shownCharacters())
        EXPECT_TRUE(one->m_refCharacterTableData->ElementalType == 2 && one->m_refCharacterTableData->Rarity >= 3);
    touch({"View/1"});
    look("strip_filtered");

    touch({"m_BtnFilter", "m_btnReset"});
    EXPECT_FALSE(player.shown("m_listFilterElement/Fighting/check"));
    // Closing drops the reset, so the strip keeps its filter. Only the confirm button hands it
    // over.
    touch({"PopupFilterSelect/m_btnClose"});
    EXPECT_EQ(strip->shownCharacters().size(), passing);
    touch({"m_BtnFilter", "m_btnReset", "PopupFilterSelect/m_btnConfirm"});
    EXPECT_EQ(strip->shownCharacters().size(), 500u);
}

TEST_F(Strips, TheBottomStripKeepsItsSortAndFindsAFocusAfterASale) {
    ownCharacters(500);
    user().UpdateUserTeam({1, 1, 9, 14});
    auto strip = place<ScrollView_Player_Bottom>("ScrollView_Player_Bottom", {0, -350});
    int told = 0;
    strip->SetData(1, [&](auto) { ++told; });
    EXPECT_EQ(player.textOf("m_lblItemCount"), "[FF4E59]500[-]/300");
    // Two touches on the same card make one call of the handler.
    touch({"m_BtnOrder", "m_btnBP", "m_ScrollViewUI/4", "m_ScrollViewUI/4"});
    EXPECT_EQ(told, 1);
    look("strip_bottom");

    touch({"m_BtnOrder"});
    engine::touches().click({900, 200});
    player.frames(2);
    EXPECT_FALSE(player.shown("ScrollOrderView"));

    strip->SetFocusChar(strip->shownCharacters()[300]->Sn);
    // Card 300 is far out of view at first, so setting the focus also has to bring it into sight.
    EXPECT_TRUE(player.shown("m_ScrollViewUI/300/m_State_Select"));
    user().DelUserCharacterData(strip->focused()->Sn);
    strip->RefreshView();
    // The focused character is gone from the account, and the focus falls back to the first card.
    EXPECT_TRUE(player.shown("m_ScrollViewUI/0/m_State_Select"));

    strip->object().destroyNow();
    // A new strip takes over the order chosen in the one just destroyed.
    place<ScrollView_Player_Bottom>("ScrollView_Player_Bottom");
    EXPECT_EQ(player.textOf("m_BtnOrderLabel"), "Power");
}

TEST_F(Strips, TheBottomStripFollowsTheScreensWidth) {
    ownCharacters(30);
    const auto strip = place<ScrollView_Player_Bottom>("ScrollView_Player_Bottom", {0, -350});
    strip->SetData(1, nullptr);
    strip->SetFocusChar(strip->shownCharacters()[20]->Sn);
    for (const float width : {1560.f, 1280.f}) {
        game.app.world.part<engine::Screen>().setSize(width, 720);
        player.frames(2);
        // At a height of 720 one unit is one pixel, so the width of the screen can be used as it
        // is.
        EXPECT_EQ(player.find("m_ScrollViewUI")->get<engine::Panel>()->clipArea().width, width - strip->BUTTON_WIDTH);
        EXPECT_TRUE(player.shown("m_ScrollViewUI/20/m_State_Select"));
        look("strip_bottom_" + std::to_string(static_cast<int>(width)));
    }
}

TEST_F(Strips, EquipmentGoesByPartWithStonesAndWornOnesLast) {
    ownCharacter(kMilo)->SetEquipment(*ownEquipment(kRing));
    for (const int id : {kWhetstone, kJersey, 11106, 12202, 13305, 14404, 13303}) ownEquipment(id);
    const auto strip = place<ScrollView_Equip>("ScrollView_Equip", {0, -40});
    int told = 0;
    strip->SetData(PARTS::NONE, [&](auto) { ++told; });
    // Eight pieces are owned. Six take the places 0 to 5, the whetstone comes next and the worn
    // ring is last, although it was created first.
    EXPECT_EQ(equipmentAt(6), kWhetstone);
    EXPECT_EQ(equipmentAt(7), kRing);
    touch({"View/6", "View/1", "View/1"});
    // Three touches over two cards make one call of the handler, not one for each touch.
    EXPECT_EQ(told, 1);
    look("strip_equipment");

    touch({"m_Tabs/RING"});
    EXPECT_EQ(equipmentAt(0), 11106);
    EXPECT_EQ(equipmentAt(1), kRing);
    touch({"m_BtnFilter", "m_listFilterItem/GrowStone", "m_listFilterRare/Legend"});
    // Picking a rarity has taken away the mark set on GrowStone just before.
    EXPECT_FALSE(player.shown("GrowStone/check"));
    look("strip_equipment_filter");
    touch({"PopupFilterSelectEquip/m_btnConfirm"});
    EXPECT_EQ(equipmentAt(0), kRing);
    EXPECT_FALSE(player.shown("View/1"));
}

TEST_F(Strips, AFilterWithoutAFlagIsNone) {
    const auto popup = windows().ShowPopup<PopupFilterSelect>();
    // Starts with a value, so that the check at the end proves the popup handed over an empty
    // filter. The two touches set a flag and clear it again.
    std::optional<FilterInfo> handed(true);
    popup->ACT_UPDATE = [&](auto filter) { handed = filter; };
    player.seconds(0.2f);
    touch({"Passion", "Passion", "m_btnConfirm"});
    EXPECT_FALSE(handed);
}

TEST_F(Strips, FitInJapanese) {
    // Set before the strip is made, so that its texts are looked up in this language.
    game.app.device.profile.language = engine::Language::Japanese;
    place<ScrollView_Equip>("ScrollView_Equip", {0, -40})->SetData(PARTS::NONE, nullptr);
    touch({"m_BtnOrder"});
    look("strip_menu_japanese");
    touch({"m_btnReinforce", "m_BtnFilter"});
    look("strip_filter_japanese");
}

}  // namespace
}  // namespace zorvane
