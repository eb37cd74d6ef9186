/*
 * Places single cards for characters, equipment, items, skills and team marks on an otherwise
 * plain stage and checks what they draw and how they answer to touches. A card first gets its data
 * through UpdateView, UpdateButton or a setter, and a tooltip is attached separately before the
 * press that should open it. Several tests run on one card from state to state, so the order of
 * their steps matters. The last test needs no card and looks up the pictures that the tables name.
 */
#include "game/app/zorvane_data_storage.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/cards/item_thumbnail.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"
#include "game/ui/widgets/tooltips/tool_tip_skill.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

class Cards : public WidgetsTest {
protected:
    std::string spriteOf(std::string_view path) { return player.find(path)->get<engine::Sprite>()->name(); }
    // Tooltips fit their frame to their content, so the height tells which parts were laid out.
    float frameHeight() { return player.find("m_Frame")->get<engine::Sprite>()->height(); }
};

TEST_F(Cards, ACharacterShowsWhatItIsAndTheLaterPictureStays) {
    const auto card = place<PlayerThumbnail>("PlayerThumbnail");
    const UserCharacterPtr nori = ownCharacter(kNori, 12);
    nori->TranscendGrade = 3;
    // Two characters are set without a frame between them. Milo's picture may finish loading
    // later, but it must not replace Nori's.
    card->UpdateView(ownCharacter(kMilo));
    card->UpdateView(nori);
    player.frames(5);
    EXPECT_EQ(card->TEXTURE()->name(), "Card_NoriWavewell");
    EXPECT_EQ(player.textOf("thumbnailLevel"), "Lv.12");
    EXPECT_EQ(spriteOf("thumbnailStar"), "common_transcend_star3");
    EXPECT_EQ(spriteOf("thumbnailEdge"), "Thumnail_Edge_Legend_JP");
    EXPECT_EQ(spriteOf("m_sprElemetal"), "Thumnail_Attribute2_JP");

    card->ChangeShowMode(PlayerThumbnail::eShowMode::TEAM);
    EXPECT_FALSE(player.shown("m_sprElemetal"));
    EXPECT_TRUE(player.shown("m_txtTeam"));

    // No frame passes before the checks, so they see the card while the new picture is still on
    // its way.
    card->UpdateView(ownCharacter(kCoach));
    EXPECT_EQ(card->TEXTURE()->name(), "");  // not Nori's while it loads
    EXPECT_EQ(player.textOf("thumbnailLevel"), "");
    EXPECT_TRUE(player.shown("m_Exp"));
    EXPECT_FALSE(player.shown("m_sprAttribute"));

    // A hidden card ignores new data, so it still holds the coach after the update.
    hide(card);
    card->UpdateView(nori);
    EXPECT_EQ(card->characterInfo()->CharacterId, kCoach);
    show(card);
    card->SetSelect(true);
    // An empty pointer clears the card, and the selection mark has to go with it.
    card->UpdateView(UserCharacterPtr());
    EXPECT_FALSE(player.shown("m_State_Select"));
}

TEST_F(Cards, ALongPressExplainsAndDoesNotChoose) {
    const auto card = place<PlayerThumbnail>("PlayerThumbnail", {-300, 0});
    int clicks = 0;
    const UserCharacterPtr milo = ownCharacter(kMilo, 30);
    milo->SetEquipment(*ownEquipment(kJersey));
    // Counts only if the card hands back its own index, so the number also proves that 4 was
    // passed through.
    card->UpdateButton(4, milo, [&](int index, auto) { clicks += index == 4; });
    // No tooltip is attached yet, so even a long hold ends as a click.
    player.hold("PlayerThumbnail", 0.7f);
    EXPECT_EQ(clicks, 1);  // nothing came of this hold

    explainWhenHeld(*card);
    // The tip must still be closed after 0.45 seconds and open after 0.55, which encloses the
    // moment at which it appears.
    press("PlayerThumbnail", 0.45f);
    EXPECT_FALSE(player.shown("ToolTipChar"));
    player.seconds(0.1f);
    EXPECT_EQ(player.textOf("ToolTipChar/m_lblRewardName"), "Milo Fern");
    EXPECT_EQ(frameHeight(), 365);
    EXPECT_TRUE(player.shown("m_listEquip/Body"));
    EXPECT_FALSE(player.shown("m_listEquip/Hand"));
    look("tooltip_character");
    release();
    EXPECT_FALSE(player.shown("ToolTipChar"));
    // The release that closes the tip must not count as a click as well.
    EXPECT_EQ(clicks, 1);

    press("PlayerThumbnail", 0.1f);
    // The finger slides 70 pixels away before the tip is due, and that calls it off for the rest
    // of the press.
    engine::touches().move(pixelOf("PlayerThumbnail") + engine::Vec2{70, 0});
    player.seconds(1);
    EXPECT_FALSE(player.shown("ToolTipChar"));
    release();

    press("PlayerThumbnail", 0.6f);
    // The card disappears under the finger, so no release will reach it, and the tip must close
    // all the same.
    card->object().destroy();
    player.frames(2);
    EXPECT_FALSE(player.shown("ToolTipChar"));
}

TEST_F(Cards, EquipmentIsVeiledByTheLastRuleAndExplainsItself) {
    const auto card = place<EquipThumbnail>("EquipThumbnail", {300, 0});
    const UserEquipmentPtr ring = ownEquipment(kRing, 7);
    // Milo wears the ring, which is what the equip rule looks for.
    ownCharacter(kMilo)->SetEquipment(*ring);
    int clicks = 0;
    card->UpdateButton(0, ring, [&](int, auto) { ++clicks; });
    card->ActiveEquipState();
    EXPECT_TRUE(player.shown("m_DisableBlock"));
    // The veil swallows this touch. The count of 1 at the end comes from the later one.
    player.touch("EquipThumbnail");
    ring->IsLock = true;
    card->UpdateView(ring);
    EXPECT_TRUE(player.shown("m_Lock"));
    ring->IsLock = false;
    card->UpdateView(ring);
    EXPECT_FALSE(player.shown("m_Lock"));
    // The lock rule takes the place of the equip rule. The ring is still worn but not locked, so
    // the veil goes away and the card can be clicked again.
    card->ActiveLockState(false);
    EXPECT_FALSE(player.shown("m_DisableBlock"));
    player.touch("EquipThumbnail");
    EXPECT_EQ(clicks, 1);

    explainWhenHeld(*card);
    press("EquipThumbnail", 0.6f);
    EXPECT_EQ(frameHeight(), 230);
    look("tooltip_equipment");
}

TEST_F(Cards, AnItemsShortHoldKeepsItsClickButAKeepsakeHasNone) {
    const auto card = place<ItemThumbnail>("ItemThumbnail");
    std::string told;
    // Set once on the card and kept while show() gives it other items.
    card->ACT_LONG_PRESS = [&](auto) { told += "hold;"; };
    const auto show = [&](int id) {
        card->UpdateButton(0, user().CreateUserSubItem(UserSubItem{.itemId = id, .itemCount = 3}),
                           [&](int, auto) { told += "click;"; });
    };
    show(111);
    player.touch("ItemThumbnail");
    // A hold of 0.2 seconds reports the hold first and then still clicks.
    player.hold("ItemThumbnail", 0.2f);
    show(1101);
    // Item 1101 gets the same callback as item 111, but the touch must add nothing to the text.
    player.touch("ItemThumbnail");
    EXPECT_EQ(told, "click;hold;click;");
}

TEST_F(Cards, ASkillsEffectHoldsTheBackKeyUntilItEndsOrIsHidden) {
    const auto icon = place<SkillThumbnail>("SkillThumbnail");
    int finished = 0;
    icon->ShowEffect([&] { ++finished; });
    player.seconds(0.5f);
    // Half a second in, the effect is still running and keeps the back key blocked. After another
    // second it has ended and reported once.
    EXPECT_TRUE(windows().isEscapeDisableUseWindow());
    player.seconds(1);
    EXPECT_FALSE(windows().isEscapeDisableUseWindow());

    icon->ShowEffect([&] { ++finished; });
    player.seconds(0.5f);
    // Hiding cuts the second effect short. The block must be lifted, or the back key would stay
    // dead, but the callback is not called, so the count remains 1.
    hide(icon);
    player.seconds(2);
    EXPECT_FALSE(windows().isEscapeDisableUseWindow());
    EXPECT_EQ(finished, 1);
}

TEST_F(Cards, SkillsAndMarksExplainThemselvesWhilePressed) {
    ZorvaneDataStorage::Instance()->buildSkillIndex();
    const auto icon = place<SkillThumbnail>("SkillThumbnail", {0, -320});
    const UserCharacterPtr milo = ownCharacter(kMilo);
    EXPECT_TRUE(icon->SetSpecialShotSkill(milo->SKILL_SPECIAL()));
    // This tip opens on the press itself, so 0.1 seconds are enough. The function fills it with
    // data when it opens.
    explainWhilePressed(*icon, [](ToolTipSkill& tip) { tip.SetData(kMilo, eSkillKind::SPECIAL_SHOT); });
    press("SkillThumbnail", 0.1f);
    EXPECT_TRUE(player.textOf("m_lblType").starts_with("◆ "));
    EXPECT_NE(player.textOf("m_lblDesc"), "");
    look("tooltip_skill");
    // Asking for a skill that the character lacks closes the tip, even with the finger still down.
    player.find("ToolTipSkill")->get<ToolTipSkill>()->SetData(milo, eSkillKind::TRANSCEND);
    EXPECT_FALSE(player.shown("ToolTipSkill"));  // he has none yet
    release();

    const auto mark = place<TeamMarkThumbnail>("TeamMarkThumbnail");
    mark->SetData(2);
    // No mark has the id 999, so the card keeps the data of mark 2, while the lock is shown.
    mark->SetData(999, true, false);
    explainWhilePressed(*mark);
    press("TeamMarkThumbnail", 0.1f);
    EXPECT_EQ(mark->TeamMarkData()->Id, 2);
    EXPECT_TRUE(player.shown("m_Lock"));
    EXPECT_NE(player.textOf("m_lblDesc"), "");
}

TEST_F(Cards, AllThatTheTablesNameIsDrawn) {
    // Rows may share a picture, and the set looks each name up once. EXPECT lets the loop go on,
    // so one run lists every missing name.
    std::set<std::string> names;
    for (const auto& row : tables().GetTableData<TABLEDATA::JCharacter>()) names.insert(row->CharCardThumbResource);
    for (const auto& row : tables().GetTableData<TABLEDATA::JGoods>()) names.insert(row->ItemIcon);
    for (const auto& row : tables().GetTableData<TABLEDATA::JItem_Equip>()) names.insert(row->ItemIcon);
    for (const auto& row : tables().GetTableData<TABLEDATA::JItem_Sub>()) names.insert(row->ItemIcon);
    for (const auto& row : tables().GetTableData<TABLEDATA::JTeamMark>()) names.insert(row->IconName);
    for (const std::string& name : names) EXPECT_TRUE(engine::world().part<engine::Pictures>().find(name)) << name;
}

}  // namespace
}  // namespace zorvane
