/*
 * Checks the arithmetic of character growth, then plays through its windows as a player would. The
 * GrowthRules cases call plain functions and need no game. GrowthTest cases usually start with
 * enter(), which prepares a sample player on a local server and logs in; they then open a window,
 * touch controls by path and compare what is shown with the account. Time passes just when the
 * player helper is told to run frames or seconds, so the waits between steps are part of each
 * case.
 */
#include "engine/app/looks.h"
#include "engine/layouts/template.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/growth_rules.h"
#include "game/ui/characters/growth/growth_results.h"
#include "game/ui/characters/growth/player_window_awaken.h"
#include "game/ui/characters/growth/player_window_level_up.h"
#include "game/ui/characters/growth/zv_popup_char_skill_tooltip.h"
#include "game/ui/characters/player_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "server/local_server.h"
#include "server/players/sample_players.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using engine::Ref;

// These are CharacterId values, which owned() looks for together with a level; the account itself
// finds a single character by its serial, Sn.
constexpr int kMilo = 1010133, kMiloAtTop = 1010135;

TEST(GrowthRules, HalvesGoToTheEvenNeighbour) {
    const JGlobalDataData rules{.ReduceExpRate = 50, .ElementExpBonus = 10};
    const JCharacterData material{.ElementalType = 1, .CharacterExp = 125};
    // 125 with a bonus of 10 percent is 137.5, and the half goes to the even 138. The bonus
    // applies to the sum: rounded by itself, 12.5 would become 12 and give 137.
    EXPECT_EQ(materialExp(rules, material, 0, {.ElementalType = 1}), 138);
    // Another element brings no bonus. Half of the 5 is 2.5, which goes to 2 before it is added,
    // giving 127; rounding the sum 127.5 would have given 128.
    EXPECT_EQ(materialExp(rules, material, 5, {.ElementalType = 2}), 127);
    // Discounts are applied one after the other, 1000 to 900 to 720, not added up to 30 percent,
    // which would give 700.
    EXPECT_EQ(discounted(discounted(1000, 10), 20), 720);
    EXPECT_EQ(discounted(1000, 100), 0);
}

TEST(GrowthRules, WhatFitsALimitBreak) {
    const JCharacterData character{.CharPersonId = 7, .Grade = 5, .ElementalType = 2};
    // For a material with IsTranscendUp, a person or element left at 0 fits everybody, and one
    // that is set must match. Other materials need the same person and the same grade, while their
    // element does not matter; there a person of 0 is no wildcard, as the last case shows.
    const std::pair<JCharacterData, bool> cases[] = {
        {{.IsTranscendUp = true}, true},
        {{.CharPersonId = 7, .ElementalType = 2, .IsTranscendUp = true}, true},
        {{.ElementalType = 1, .IsTranscendUp = true}, false},
        {{.CharPersonId = 8, .ElementalType = 2, .IsTranscendUp = true}, false},
        {{.CharPersonId = 7, .Grade = 5}, true},
        {{.CharPersonId = 7, .Grade = 4}, false},
        {{.Grade = 5, .ElementalType = 2}, false}};
    for (const auto& [material, fits] : cases)
        EXPECT_EQ(fitsLimitBreak(material, character), fits) << &material - &cases[0].first;
}

TEST(GrowthRules, AShortPriceListOffersNothing) {
    // The ladder is given 5 but has just two prices. Asking past the list gives no price instead
    // of a free step, and the sum up to 4 adds what exists, 0 and 10.
    const SkillLadder ladder{5, {0, 10}};
    EXPECT_EQ(ladder.priceAt(1), 10);
    EXPECT_EQ(ladder.priceAt(2), std::nullopt);
    EXPECT_EQ(ladder.spentUpTo(4), 10);
}

TEST(GrowthRules, TheRowOfMaterialsClosesUp) {
    // Up to six cards keep the full step of 125, so the last starts 5 x 125 = 625 after the first.
    // Beyond that the step shrinks to hold about the same width: 6 x 104 = 624, 9 x 70 = 630.
    for (const auto& [count, spacing] : {std::pair{1, 125}, {6, 125}, {7, 104}, {8, 89}, {9, 78}, {10, 70}})
        EXPECT_EQ(PlayerWindow_LevelUp::sourceSpacing(count), spacing);
}

// Helpers that use ASSERT return void, as GoogleTest requires, and a failed ASSERT leaves the
// helper, not the test that called it.
class GrowthTest : public GameTest {
protected:
    // The change is made to the server's record before login, so that the client receives the
    // amended player when it enters.
    void enter(const std::function<void(server::Call&)>& change = [](server::Call&) {}) {
        ASSERT_TRUE(local.server().game.amend(server::kVeteranSerial, change));
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
    }
    // Refers to the account's live list. A test that wants to compare later has to note the size
    // or the pointers beforehand.
    static const UserCharacters& all() { return account().userData.GetUserCharacterList(); }
    static UserCharacterPtr owned(int id, int level) {
        // The result is dereferenced unchecked, so the player must own a character with this id
        // and level.
        return *std::ranges::find_if(all(),
                                     [&](const auto& one) { return one->CharacterId == id && one->Level == level; });
    }
    void open(const UserCharacterPtr& character, eManageTab tab) {
        windows().PushWindow<PlayerWindow>()->SetData(character, tab, "");
    }
    bool comes(std::string_view path) {
        return player.waitFor([&] { return player.shown(path); });
    }
    // Waits until the control is shown, lets a quarter of a second pass, and runs two frames
    // afterwards so that the next line meets the effect of the touch.
    void touch(std::string_view path) {
        ASSERT_TRUE(comes(path)) << path;
        player.seconds(0.25f);
        ASSERT_TRUE(player.touch(path));
        player.frames(2);
    }
    // With WIDGET_PICTURES=1 it leaves its picture in build/pictures/.
    void look(const std::string& name) {
        player.seconds(0.3f);
        // The layout check runs whether or not pictures are wanted, so each call to look() is a
        // test in itself.
        EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>()) << name;
        if (std::getenv("WIDGET_PICTURES")) game.app.savePicture("build/pictures/growth_" + name + ".png");
    }
};

TEST_F(GrowthTest, WhatWasConfirmedIsSentAndWhatWasPromisedComes) {
    enter();
    const UserCharacterPtr milo = owned(kMilo, 1);
    open(milo, eManageTab::LevelUp);
    touch("m_Materials/View/0");
    touch("m_Materials/View/1");
    // Selection and preview are noted before confirming, because the touches that follow try to
    // disturb them.
    const UserCharacters chosen = engine::world().first<PlayerWindow_LevelUp>()->MaterialCharacterList();
    const std::string level = player.textOf("m_lblLevel_Next"), exp = player.textOf("m_lblLevelExp");
    const size_t before = all().size();
    touch("m_btnLevelUp");
    touch("PopupPlayerLevelUpConfirm/m_btnConfirm");
    // The level-up has been confirmed and its effect is running. Touching card 0 again and a new
    // card 2 must not change what is sent: exactly the two characters in chosen have to be gone at
    // the end.
    touch("m_Materials/View/0");
    touch("m_Materials/View/2");
    // Escape is locked while the effect runs.
    EXPECT_TRUE(windows().isEscapeDisableUseWindow());

    // Five frames after this touch the result has to stand there, with the level and experience
    // that the preview promised.
    touch("m_btnBackPanel");
    player.frames(5);
    EXPECT_EQ(player.textOf("m_lblLevel_After"), level);
    EXPECT_EQ(player.textOf("PopupPlayerLevelUpResult/m_lblExp"), exp);
    // The account holds a new object for the same Sn after the level-up, while milo still has the
    // old figures, so their difference is the gain.
    const int gained = account().userData.GetUserCharacter(milo->Sn)->BATTLE_POWER() - milo->BATTLE_POWER();
    EXPECT_EQ(player.textOf("m_lblBattlePowerChange"), engine::toText(gained, "N0"));
    EXPECT_EQ(all().size(), before - 2);
    for (const UserCharacterPtr& material : chosen) EXPECT_FALSE(account().userData.GetUserCharacter(material->Sn));
    // The cards used must not stay marked, or the next level-up would begin with a stale choice.
    for (const auto& card : player.find("m_Materials")->allBelow<PlayerThumbnail>()) EXPECT_FALSE(card->IS_SELECT());
}

TEST_F(GrowthTest, LeavingTheTabDuringTheEffectSendsNothing) {
    enter();
    open(owned(kMilo, 1), eManageTab::LevelUp);
    const size_t before = all().size();
    touch("m_Materials/View/0");
    touch("m_btnLevelUp");
    touch("PopupPlayerLevelUpConfirm/m_btnConfirm");
    // Switching away drops the confirmed request and has to release the Escape lock as well.
    engine::world().first<PlayerWindow>()->ShowPlayerManage();
    player.frames(2);
    EXPECT_FALSE(windows().isEscapeDisableUseWindow());
    // Two seconds give a delayed request the time to show itself; the unchanged count then proves
    // that none was sent.
    player.seconds(2);
    EXPECT_EQ(all().size(), before);
}

TEST_F(GrowthTest, WhoeverIsSoldFromTheListLeavesTheChoice) {
    enter();
    open(owned(kMilo, 1), eManageTab::LevelUp);
    touch("m_Materials/View/0");
    // Looks the window up anew on each call, so the second check sees the choice as it is after
    // the refresh.
    const auto chosen = [] { return engine::world().first<PlayerWindow_LevelUp>()->MaterialCharacterList(); };
    ASSERT_EQ(chosen().size(), 1u);
    // The character is taken from the account behind the window's back; refreshing the view has to
    // drop it from the choice, as its serial no longer exists.
    account().userData.DelUserCharacterData(chosen().front()->Sn);
    windows().RefreshCurrentView();
    EXPECT_TRUE(chosen().empty());
}

// Each card of a full row lies over the right part of the one before.
TEST_F(GrowthTest, AFullRowOfMaterialsShowsTheirLevels) {
    const Ref<engine::Object> card = engine::instantiate("PlayerThumbnailSmall");
    const Ref<engine::Object> level = card->find("Level");
    setText(level->get<engine::Label>(), "Lv.60");
    // Both bounds are measured relative to the card, so their difference does not depend on where
    // the card stands. The level text must end within the 70 units that remain visible when ten
    // cards overlap.
    const float left = boundsBelow(*card->find("thumbnailEdge"), *card).x;
    EXPECT_LE(boundsBelow(*level, *card).right() - left, PlayerWindow_LevelUp::sourceSpacing(10));
}

TEST_F(GrowthTest, TheAutomaticChoiceTakesTheLeastValuableOfTheOwnElementFirst) {
    enter();
    const UserCharacterPtr locked = owned(kMilo, 1);
    // Locked on purpose, so that the check in the loop has a locked character to miss; those in a
    // team and those with IsTranscendUp must be missing too.
    locked->IsLock = true;
    const UserCharacters order = autoSelectionOrder(all(), 2);
    std::vector<std::pair<int, bool>> kinds;
    for (const UserCharacterPtr& one : order) {
        const JCharacterData& row = *one->m_refCharacterTableData;
        EXPECT_FALSE(one->IsLock || one->IsInTeam() || row.IsTranscendUp);
        // Notes a kind when it differs from the one before. A kind split into two runs would
        // appear twice and fail the comparison below.
        if (kinds.empty() || kinds.back() != std::pair(row.ElementalType, row.IsTrainer))
            kinds.emplace_back(row.ElementalType, row.IsTrainer);
    }
    // The own element, 2, comes first, then 1 and 3, and within an element trainers come before
    // the others.
    EXPECT_EQ(kinds, (decltype(kinds){{2, true}, {2, false}, {1, true}, {1, false}, {3, true}, {3, false}}));
    EXPECT_EQ(std::pair(order[3]->m_refCharacterTableData->Rarity, order[3]->Level), std::pair(1, 1));
}

TEST_F(GrowthTest, NobodyToPickGreysTheAutomaticChoice) {
    enter();
    const auto isOffered = [&] { return player.find("m_btnRegistration")->get<engine::Button>()->isEnabled(); };
    open(owned(kMilo, 1), eManageTab::LevelUp);
    EXPECT_TRUE(isOffered());
    // Locks the client's own objects. The button follows at the next refresh, not at the moment of
    // locking.
    for (const UserCharacterPtr& one : all()) one->IsLock = true;
    windows().RefreshCurrentView();
    EXPECT_FALSE(isOffered());
}

TEST_F(GrowthTest, TheCostFollowsPurseAndDiscounts) {
    // 720 is exactly what remains of 1000 after discounts of 10 and 20 percent, so the same purse
    // is too small at first and just enough later.
    enter([](server::Call& call) { call.player.purse(static_cast<int>(GoodsId::GOLD)).goodsCount = 720; });
    const Ref<GrowthCost> cost = engine::instantiate("GrowthCost", windows().popupParent())->get<GrowthCost>();
    const Ref<engine::Label> label = player.find("m_GoodsLabel")->get<engine::Label>();
    GrowthPrice price{static_cast<int>(GoodsId::GOLD), 1000, BuffType::Gold_Reduce_Character_Grade};
    EXPECT_FALSE(cost->Show(price));
    EXPECT_EQ(label->colour(), Constants::COLOR_TEXT_RED);

    // The value doubles as serial to keep the two buffs distinct, the type is the one the price
    // asks for, and the far end time keeps them from running out.
    const auto buff = [&](int value) {
        return UserGlobalBuffInfo{.buffInfo = {.buffSn = value,
                                               .buffType = static_cast<int>(*price.discount),
                                               .buffValue = value,
                                               .endTime = engine::moment(2200, 1, 1).count}};
    };
    GameManager::ins()->SetListGlobalBuff({buff(10), buff(20)});
    EXPECT_TRUE(cost->Show(price));
    EXPECT_EQ(label->text(), "720");
    EXPECT_NE(label->colour(), Constants::COLOR_TEXT_RED);
    EXPECT_TRUE(player.shown("m_sprGlobaBuff"));
    // The discount changes what is shown and checked against the purse; the goods sent still carry
    // the full price.
    EXPECT_EQ(price.sentGoods().goodsCount, 1000);

    // Enough gold is not sufficient when an item is lacking, and no price at all also counts as
    // not payable.
    price.items = {{ProductType::SUB_ITEM, 111, 9000}};
    EXPECT_FALSE(cost->Show(price));
    EXPECT_FALSE(cost->Show(std::nullopt));
}

TEST_F(GrowthTest, AResultNeedsNoFigureAndGivesBackWhatItTook) {
    enter();
    // The character is copied, and below so is its table row, because the account goes on using
    // the originals. The changed row has to be wrapped in a new Row to take effect on the copy.
    const UserCharacterPtr faceless = copyOf(*owned(kMilo, 1));
    JCharacterData row = *faceless->m_refCharacterTableData;
    row.CharCutSceneResource.clear();
    faceless->m_refCharacterTableData = Row(row);
    // Before and after are the same character, so no rise in battle power may be shown.
    windows().ShowPopup<PopupPlayerGradeResult>()->SetData(faceless, faceless, true);
    EXPECT_TRUE(comes("PopupPlayerGradeResult/m_btnConfirm"));
    EXPECT_FALSE(player.shown("m_lblBattlePower_UP"));

    windows().ShowPopup<PopupPlayerLimitBreakResult>()->SetData(faceless, faceless, true);
    player.seconds(0.5f);
    // While it plays, this result locks Escape and scales the main window. Closing it from
    // outside, halfway through, must undo both, or the player would be left with a locked,
    // enlarged or shrunken screen.
    EXPECT_TRUE(windows().isEscapeDisableUseWindow());
    EXPECT_NE(windows().CurrentMainWindow()->object().scale().x, 1);
    windows().CloseAllPopup(true);
    player.frames(2);
    EXPECT_FALSE(windows().isEscapeDisableUseWindow());
    EXPECT_EQ(windows().CurrentMainWindow()->object().scale().x, 1);
}

// No menu leads to this tab: it is laid over the window.
TEST_F(GrowthTest, AnySlotCanBeAwakened) {
    // Transcend grade 5 at level 85 is a finished limit break, so that tab shows its completed
    // panel and no button.
    enter([](server::Call& call) {
        server::UserCharacter& milo = call.player.addCharacter(kMiloAtTop);
        milo.transcendGrade = 5;
        milo.level = 85;
    });
    const UserCharacterPtr milo = owned(kMiloAtTop, 85);
    open(milo, eManageTab::LimitBreak);
    look("limit_break_complete");
    EXPECT_FALSE(player.shown("m_btnLimitBreak"));
    // The awaken tab is placed under the same parent as the panel it stands in for, which is
    // hidden so that the two do not overlap.
    const Ref<engine::Object> replaced = player.find("m_PanelComplete")->parent();
    hide(replaced);
    const auto tab = engine::instantiate("playerwindow_awaken", replaced->parent())->get<PlayerWindow_Awaken>();
    tab->SetData(milo, "");
    // The third slot is taken while the first two are still unawakened: slots have no fixed order.
    touch("Slot3");
    look("awaken_cost");
    touch("m_btnAwaken");
    look("awaken_confirm");
    touch("PopupPlayerAwaken/m_btnConfirm");
    ASSERT_TRUE(comes("PopupPlayerAwakenResult/m_btnConfirm"));
    EXPECT_EQ(player.textOf("m_lblLevelMax_After"), "90");
    EXPECT_TRUE(player.shown("Slot3/m_State_Complete"));
    EXPECT_FALSE(player.shown("m_btnAwaken"));
    look("awaken_result");
    touch("PopupPlayerAwakenResult/m_btnConfirm");
    // Hidden once more after the result closes, so that the covered tab cannot lie over the slots
    // touched next.
    hide(replaced);
    touch("Slot3");
    look("awaken");
    EXPECT_TRUE(player.shown("Bonus3/m_active"));

    // Here the button is shown, but touching it must not open the confirmation.
    touch("Slot1");
    touch("m_btnAwaken");
    EXPECT_FALSE(player.shown("PopupPlayerAwaken"));
    EXPECT_EQ(PlayerWindow_Awaken::StatToString("CriticalProb", 2.5f), "Critical chance+2.5%");
}

TEST_F(GrowthTest, TheSkillNoteAppearsLateAndGoesWithItsParent) {
    enter();
    const Ref<engine::Object> parent = windows().popupParent()->addChild("Holder");
    const auto note = zvPopupCharSkillTooltip::DoShowPopup(kMilo, eSkillType::SpecialSkill, 1, parent);
    EXPECT_EQ(note->info.skillId, owned(kMilo, 1)->SKILL_SPECIAL()->Id);
    // Has to be read before look(), which lets 0.3 seconds pass; by then the note must be fully
    // visible.
    EXPECT_EQ(note->object().get<engine::Panel>()->alpha(), 0);
    look("skill_note");
    EXPECT_EQ(note->object().get<engine::Panel>()->alpha(), 1);
    EXPECT_NE(note->label_RequestFront->text(), "");
    hide(parent);
    player.frames(2);
    // Hiding the parent must remove the note altogether, not just make it invisible, so the holder
    // ends up without children.
    EXPECT_EQ(parent->childCount(), 0u);
}

}  // namespace
}  // namespace zorvane
