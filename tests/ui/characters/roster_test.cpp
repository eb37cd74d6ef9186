/*
 * Checks the character screens on two levels: rules called directly on characters and table rows
 * that a test makes itself, and windows driven by touches, whose labels are read afterwards. Both
 * work on shared state: characters, items and jobs go into user() and account(), and rows are set
 * through tables(). So a test first makes what is owned, then opens or refreshes a window, and
 * then touches it. The order in which things are made matters where a list or a serial number
 * follows from it.
 */
#include "game/account/areas/user_data_arbeit.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/character_sheet.h"
#include "game/ui/characters/combinations.h"
#include "game/ui/characters/lists/character_sale.h"
#include "game/ui/characters/lists/popup_material_character.h"
#include "game/ui/characters/lists/popup_player_view.h"
#include "game/ui/characters/player_window.h"
#include "game/ui/characters/refusals.h"
#include "game/ui/characters/window/player_window_equip.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

class Roster : public WidgetsTest {
protected:
    static constexpr int kMiloAtTheTop = 1010135, kMiloLegend = 1010144;

    // Time runs before each touch and after the last one, so that a popup or list has come to rest
    // before it is hit or read. A failed ASSERT leaves this helper but not the test that called
    // it, so the checks after it still run.
    void touch(std::initializer_list<std::string_view> paths) {
        for (const std::string_view path : paths) {
            player.seconds(0.3f);
            ASSERT_TRUE(player.touch(path)) << path;
        }
        player.seconds(0.3f);
    }
    std::string text(std::string_view path) { return player.find(path)->get<engine::Label>()->text(); }
    static void setTable(TABLEDATA table, const std::string& rows) {
        tables().SetTableJsonData(table, R"({"array":[)" + rows + "]}");
    }
};

TEST_F(Roster, ASaleListsWhoCanBeSparedFirstAndSelectsOnlyThose) {
    const auto captain = ownCharacter(kMilo), member = ownCharacter(kPia), locked = ownCharacter(kPia),
               coach = ownCharacter(kCoach), whistle = ownCharacter(kWhistle), dressed = ownCharacter(kNori),
               spare = ownCharacter(kMilo), working = ownCharacter(kMilo);
    account().arbeit.ArbeitInfoList = {{.place3 = working->Sn}};
    captain->IsMain = locked->IsLock = true;
    user().UpdateUserTeam({1, captain->Sn, member->Sn});
    dressed->SetEquipment(*ownEquipment(kJersey));
    const UserCharacters& all = user().GetUserCharacterList();
    // Both orders end with the working one, the captain and his team mate. They differ in the
    // rest: the single sale puts the locked one behind the others, the multiple sale puts him
    // first.
    EXPECT_EQ(inSaleOrder(all), (UserCharacters{dressed, spare, coach, whistle, locked, working, captain, member}));
    EXPECT_EQ(inMultiSaleOrder(all),
              (UserCharacters{locked, coach, whistle, dressed, spare, working, captain, member}));
    // Being free of locks, teams, jobs and equipment is not enough: the whistle has none of these
    // and is still left out.
    EXPECT_EQ(sparedFirst(all), (UserCharacters{spare, coach}));
}

TEST_F(Roster, TheOrderOfAScreensRefusalsDecides) {
    const auto character = ownCharacter(kMilo);
    constexpr Refusal kLockFirst[] = {{Obstacle::Captain}, {Obstacle::Locked}, {Obstacle::Equipped}};
    constexpr Refusal kLockLast[] = {{Obstacle::Equipped}, {Obstacle::Locked}};
    EXPECT_FALSE(firstRefusal(kLockFirst, *character));
    character->IsLock = true;
    character->SetEquipment(*ownEquipment(kJersey));
    EXPECT_EQ(firstRefusal(kLockFirst, *character)->obstacle, Obstacle::Locked);
    EXPECT_EQ(firstRefusal(kLockLast, *character)->obstacle, Obstacle::Equipped);
}

TEST_F(Roster, AHighGradeWarnsBeforeALevelDoes) {
    EXPECT_EQ(lossWarning({ownCharacter(kMilo)}), "");
    EXPECT_EQ(lossWarning({ownCharacter(kMilo, 2)}), GetUIText("Commodity_PopupText_LevelUpPlayer"));
    EXPECT_EQ(lossWarning({ownCharacter(kMilo, 2), ownCharacter(kNori)}),
              GetUIText("Commodity_PopupText_NoticePlayerSell"));
}

// Row 1 is to be raised: person 7, grade 5, element 1. Row 2 fails by its grade, 4 by its element,
// 8 by its person. With IsTranscendUp a matching element is enough for 5, though its person is 8,
// while 6 has the same person without the element and fails. Row 3 asks for neither, fits, and
// comes first in the result.
TEST_F(Roster, AMaterialFitsByPersonOrByItsOwnRule) {
    setTable(TABLEDATA::JCharacter, R"(
        {"Id":1,"CharPersonId":7,"Grade":5,"ElementalType":1}, {"Id":2,"CharPersonId":7,"Grade":4},
        {"Id":3,"IsTranscendUp":true,"Rarity":4}, {"Id":4,"IsTranscendUp":true,"ElementalType":2},
        {"Id":5,"IsTranscendUp":true,"ElementalType":1,"CharPersonId":8}, {"Id":6,"IsTranscendUp":true,"CharPersonId":8},
        {"Id":7,"IsTranscendUp":true,"CharPersonId":7,"Grade":5}, {"Id":8,"CharPersonId":8,"Grade":5})");
    std::vector<int> ids;
    for (const auto& kind : materialKinds(*tables().GetCharacterData(1))) ids.push_back(kind->Id);
    EXPECT_EQ(ids, (std::vector{3, 1, 5, 7}));
}

TEST_F(Roster, PartnersAreTakenAtTheirLowestGradeAndNobodyIsNone) {
    setTable(TABLEDATA::JCharacter, R"({"Id":1,"CharPersonId":7,"Grade":3},{"Id":2,"CharPersonId":7,"Grade":1},
                                       {"Id":3,"CharPersonId":7,"Grade":1},{"Id":4,"CharPersonId":5},{"Id":5})");
    JSkill_DoubleData shot;
    shot.DoubleShotChar = {9, 7, 5};
    // Nobody has person 9, so 7 is next. Its lowest grade is 1, shared by rows 2 and 3, and the
    // earlier row is taken.
    EXPECT_EQ(doubleShotPartner(shot)->Id, 2);
    // Person 5 is the character asked about and drops out, and the 0 is skipped although row 5
    // names no person. For person 7 this gives the first of its rows, not the lowest grade as
    // above.
    EXPECT_EQ(otherMembers({.PersonId = {5, 0, 7}}, *tables().GetCharacterData(4)),
              Rows<JCharacterData>{tables().GetCharacterData(1)});
}

TEST_F(Roster, EmptyPartsGetTheBestItemThatIsFreeAndFits) {
    setTable(TABLEDATA::JItem_Equip, R"(
        {"Id":1,"Parts":1,"Rarity":3,"Grade":6,"MainStatType":"Health"},
        {"Id":2,"Parts":1,"Rarity":4,"Grade":1,"MainStatType":"Health"},
        {"Id":3,"Parts":2,"Rarity":1,"MainStatType":"Attack"}, {"Id":4,"Parts":2,"Rarity":4,"MainStatType":"Attack"},
        {"Id":5,"Parts":6,"Rarity":4,"UsePersonId":201,"MainStatType":"Attack"},
        {"Id":6,"Parts":6,"Rarity":3,"UsePersonId":101,"MainStatType":"Attack"},
        {"Id":7,"Parts":5,"IsGrowStone":true,"MainStatType":"Attack"}, {"Id":8,"Parts":4,"MainStatType":"Attack"})");
    // Items are made in the order of their ids so that serial number and id agree; SetEquipment
    // below takes the serial number.
    for (int id = 1; id <= 8; ++id) ownEquipment(id);
    const auto milo = ownCharacter(kMilo);
    milo->SetEquipment(3);
    ownCharacter(kPia)->SetEquipment(8);
    // Part 1 gets item 2, as rarity 4 beats grade 6. Part 2 keeps item 3, which is already worn,
    // although 4 is rarer. In part 6 the rarer item 5 is bound to another person, so 6 is taken.
    // Item 7 is a grow stone and 8 is worn by Pia, so parts 5 and 4 stay empty.
    EXPECT_EQ(autoEquipment(*milo), (std::vector<int64_t>{2, 3, 6}));
}

TEST_F(Roster, EquipmentAddsWholeNumbersToStatsAndItsOwnShareToChances) {
    setTable(TABLEDATA::JItem_Equip, R"({"Id":1,"Parts":2,"MainStatType":"Attack","MainStat":[120]})");
    setTable(TABLEDATA::JEquipOption, R"({"Id":1,"StatType":"Attack"},{"Id":2,"StatType":"CriticalProb"})");
    const auto milo = ownCharacter(kMilo, 999);
    const float before = RateSheet(*milo)[eCharacterStat::CriticalProb].stat;
    // The three texts are lists that belong together by position: option 1 has 10.5 and option 2
    // has 2, with nothing added by reinforcement.
    user().CreateEquipment(UserEquipItem{.sn = 1,
                                         .itemId = 1,
                                         .level = 1,
                                         .equipOptionId = "1,2",
                                         .optionBaseValue = "10.5,2",
                                         .optionReinforceValue = "0,0"});
    milo->SetEquipment(1);
    // The item gives 120 and its option 10.5, which counts as 10, hence 130.
    EXPECT_EQ(GetTotalValue(*milo, eCharacterStat::Attack, true), milo->m_refCharacterTableData->Attack.back() + 130);
    const RateSheet::Rate after = RateSheet(*milo)[eCharacterStat::CriticalProb];
    EXPECT_FLOAT_EQ(after.stat, before + 2);
    EXPECT_EQ(after.stat_add, 2);
    for (const auto& [rate, shown] : {std::pair{12.5f, "12.5"}, {12.f, "12"}, {12.346f, "12.35"}, {-1.5f, "-1.5"}})
        EXPECT_EQ(rateText(rate), shown);
}

TEST_F(Roster, AnUnknownTabWithoutACaptainShowsTheFirstProfileAndAGoneCharacterGivesWay) {
    ownCharacter(kPia);
    const auto milo = ownCharacter(kMilo);
    const auto window = windows().PushWindow<PlayerWindow>();
    window->SetEnterState("Nonsense", "");
    EXPECT_EQ(text("m_PanelPlayerInfo/m_lblName"), "Pia Lark");
    // This Ref is checked again after the change to Milo. That check has a meaning only as long as
    // the Ref does not keep the object alive by itself.
    const engine::Ref<engine::Object> profile = player.find("m_PlayerOption");
    ASSERT_TRUE(profile);

    window->SetData(milo, eManageTab::Info, "");
    player.frames(2);
    EXPECT_EQ(text("m_PanelPlayerInfo/m_lblName"), "Milo Fern");
    EXPECT_TRUE(profile) << "the tab stays for the next character";
    user().DelUserCharacterData(milo->Sn);
    window->RefreshView();
    EXPECT_EQ(text("m_PanelPlayerInfo/m_lblName"), "Pia Lark");
}

TEST_F(Roster, ThePickerHandsBackOneMaterialOrNone) {
    const auto target = ownCharacter(kMiloAtTheTop), twin = ownCharacter(kMiloAtTheTop, 9);
    ownCharacter(kMiloAtTheTop)->IsMain = true;
    ownCharacter(kMilo);
    EXPECT_EQ(ownedMaterials(*target).size(), 2u);
    UserCharacterPtr chosen;
    const auto open = [&] {
        const auto popup = windows().ShowPopup<PopupMaterialCharacter>();
        popup->SetData(target, chosen);
        popup->ACT_CONFIRM = [&](UserCharacterPtr material) { chosen = material; };
    };
    const auto undressed = std::make_shared<UserCharacterInfo>(*twin);
    twin->SetEquipment(*ownEquipment(kJersey));
    open();
    touch({"m_ScrollView/View/0"});
    // The stored object is replaced while the picker is open, so a picker that held on to the old
    // pointer would hand back the dressed twin. The comparison below is one of pointers.
    user().SetUserCharacterData(undressed);  // as the reply to the popup above does
    windows().CloseCurrentPopup();
    touch({"m_ScrollView/View/0"});
    look("material");
    touch({"m_ScrollView/View/1", "m_btnConfirm"});
    EXPECT_EQ(chosen, undressed);
    player.seconds(3);  // the toast about the captain is in the way
    // The picker now starts with the earlier choice, so the touch takes it back and confirming
    // hands over null.
    open();
    touch({"m_ScrollView/View/0", "m_btnConfirm"});
    EXPECT_FALSE(chosen);
}

TEST_F(Roster, TheChoiceForAnExtractionOutlastsAnotherOrder) {
    ownCharacter(kMiloLegend, 5);
    ownCharacter(kNori);
    ownCharacter(kMilo);
    windows().ShowPopup<PopupPlayerView>()->SetEnterState("Extraction", "");
    touch({"m_PieceScrollView/View/0"});
    EXPECT_EQ(text("m_LbCharacterName"), "Milo Fern");
    look("extraction");
    touch({"m_BtnCharSort", "m_btnLevel", "m_BtnCharSort", "m_btnLevel", "m_PieceScrollView/View/0"});
    EXPECT_EQ(text("m_LbCharacterName"), "Nori Wavewell");
    touch({"m_PieceScrollView/View/0"});
    EXPECT_EQ(text("m_LbCharacterName"), "Choose a player");
    touch({"m_TapHero", "m_PieceScrollView/View/0"});
    EXPECT_EQ(text("m_LbPieceCount"), "10");
}

TEST_F(Roster, TheMultiSaleAddsUpAndStartsOverWithAFilter) {
    const int gold = ownCharacter(kMilo)->m_refCharacterTableData->SellGoldCount;
    ownCharacter(kMilo);
    account().arbeit.ArbeitInfoList = {{.place2 = ownCharacter(kMilo)->Sn}};
    windows().ShowPopup<PopupSalePlayerMulti>()->SetData();
    touch({"View/0", "View/1", "View/2"});
    EXPECT_EQ(text("saleGold"), engine::format("{0:N0}", 2 * gold)) << "nobody is sold from a job";
    look("multi_sale");
    touch({"Fighting"});
    // The filter leaves no row and also drops the choice; otherwise the sum would still count
    // players who can no longer be seen.
    EXPECT_EQ(text("saleGold"), "0");
    EXPECT_FALSE(player.find("View/0"));
}

}  // namespace
}  // namespace zorvane
