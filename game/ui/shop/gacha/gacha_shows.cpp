/*
 * Plays the full-screen parts of a draw: the opening, then the presentation of one result after
 * another. Animation events drive them: "END" closes an opening, and "ChaShow" reveals the
 * character. Closing a show runs its ACT_FINISH, which is how control returns to the owner. Each
 * SetData must set anew whatever an earlier result may have left behind, since PopupGachaOpen is
 * refilled while open.
 */
#include "game/ui/shop/gacha/gacha_shows.h"

#include "engine/motion/animator.h"
#include "game/content/sound_components.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/forms/stat_row.h"

namespace zorvane {

using engine::format;

COMPONENT(PopupGachaStart)
COMPONENT(PopupGachaStart_SubItem)
COMPONENT(PopupGachaOpen)

namespace {

constexpr float kHurriedSpeed = 5;

int rarityOf(int characterId) { return tables().GetCharacterData(characterId)->Rarity; }

}  // namespace

void GachaShow::Init() {
    m_isStartAnimation = false;
    onClick(m_btnSkip, this, &GachaShow::OnClickSkip);
}

void GachaShow::SetClose() {
    PopupBase::SetClose();
    // The action is taken out of the member before it runs, so closing again, even from within it,
    // cannot run it twice.
    std::exchange(ACT_FINISH, {})();
}

void GachaShow::AnimationFinish(const std::string& text) {
    if (text == "END") OnClickClose();
}

void PopupGachaStart::SetData(const std::vector<int>& listCharID) {
    // The maximum of an empty list is undefined, so this check has to come first.
    if (listCharID.empty()) return OnClickClose();
    SetData(rarityOf(std::ranges::max(listCharID, {}, rarityOf)));
}

void PopupGachaStart::SetData(const RewardDatabase* reward) {
    if (!reward) return OnClickClose();
    // A bundle without characters leaves 0, which selects the blank look and opening variant 0.
    int best = 0;
    for (const UserCharacterExp& drawn : reward->characterList) best = std::max(best, rarityOf(drawn.characterId));
    SetData(best);
}

void PopupGachaStart::SetData(int rarity) {
    m_Rarity = rarity;
    onClick(m_btnStart, this, &PopupGachaStart::OnClickStart);
    m_EventrListner->ACT_INT = bound(this, &PopupGachaStart::OnChangeMessage);
    m_EventrListner->ACT_STRING = bound(this, [this](const std::string& text) { AnimationFinish(text); });
    m_coStartAnimation = run(CoInvite());
}

// The button stays hidden until the animator reaches the state in which the throw is awaited, so a
// press cannot come too early.
engine::Routine PopupGachaStart::CoInvite() {
    hide(m_btnStart);
    engine::hide(m_EffectStart);
    engine::hide(m_EffectClick);
    m_EffectAnimator->rebind();
    while (m_EffectAnimator->state() != "Gacha_Scene_02") co_await engine::fixedStep();
    engine::show(m_EffectStart);
    show(m_btnStart);
}

void PopupGachaStart::OnClickStart() {
    hide(m_btnStart);
    engine::hide(m_EffectStart);
    engine::show(m_EffectClick);
    // Rarities share variants: 2 and 3 both play variant 2, while a legend, rarity 4, plays 3.
    m_EffectAnimator->setNumber("Type", rarityLook(m_Rarity).opening);
}

void PopupGachaStart::OnChangeMessage(int index) {
    setText(m_lblCharMessage, GetUIText(format("Gacha_Rarity{0}_Dialog_{1:D2}", m_Rarity, index)));
}

void PopupGachaStart_SubItem::SetData() {
    m_EventrListner->ACT_STRING = bound(this, [this](const std::string& text) { AnimationFinish(text); });
}

void PopupGachaOpen::Init() {
    GachaShow::Init();
    onClick(m_btnNext, this, &PopupGachaOpen::OnClickNext);
    // The listener sits on the animator's own object, and its text events go straight to
    // ShowCharacter.
    m_PlayerView_Animator->object().get<AnimationEventListner>()->ACT_STRING =
        bound(this, &PopupGachaOpen::ShowCharacter);
}

void PopupGachaOpen::SetData(const UserCharacterPtr& character) {
    SetData(tables().GetCharacterData(character->CharacterId));
}

void PopupGachaOpen::SetData(const Row<JCharacterData>& row) {
    m_PlayerInfo = row;
    // Until the entrance reveals the character, a press on next only hurries it.
    m_hasAppeared = false;
    engine::show(m_PlayerView);
    engine::hide(m_EquipView);
    engine::hide(m_LegendSparks);
    // The picture of the previous result would otherwise stay visible during this entrance.
    clearPicture(m_SpecialChar);
    loadInto(m_Player_Element_BG, format("Gacha_Result_BG{0}_Jp", row->ElementalType));
    loadInto(m_CharBackground, row->CharBackground);
    for (const auto& frame : {m_TopFrame, m_BottomFrame})
        setSprite(frame, format("Gacha_Result_Deco0{0}_Jp", row->ElementalType));
    // Stars beyond the grade are hidden as well: grade 3 shows the first three and clears any left
    // from a higher one.
    for (int place = 0; const auto& star : m_listStar) show(star, place++ < row->Grade);
    setSprite(m_sprElement, elementSprite(row->ElementalType));
    setSprite(m_sprAttribute, attributeSprite(row->AttributeType));
    setText(m_lblName, GetUIText(row->NameId));

    m_PlayerView_Animator->rebind();
    showRarity(row->Rarity);
    // The previous entrance may have been hurried to kHurriedSpeed.
    m_PlayerView_Animator->speed = 1;
    m_PlayerView_Animator->setNumber("Grade", row->Grade);
    // Where no entrance can be played, no event would arrive and next would never move on, so the
    // character is shown directly.
    if (!m_PlayerView_Animator->play(format("DirectUI_Gacha_Result_{0}star", row->Grade))) ShowCharacter("ChaShow");
}

void PopupGachaOpen::showRarity(int rarity) {
    const RarityLook& look = rarityLook(rarity);
    setSprite(m_sprBall, look.ball);
    m_sprRays->setColour(look.light);
    setText(m_lblRarity, rarityName(rarity));
}

void PopupGachaOpen::ShowCharacter(const std::string& text) {
    // Other events of the same animation are ignored.
    if (text != "ChaShow") return;
    m_hasAppeared = true;
    loadInto(m_SpecialChar, m_PlayerInfo->CharCutSceneResource);
    engine::show(m_LegendSparks, m_PlayerInfo->Rarity >= kLegendRarity);
}

void PopupGachaOpen::OnClickNext() {
    if (m_hasAppeared) return ACT_NEXT();
    m_PlayerView_Animator->speed = kHurriedSpeed;
}

void PopupGachaOpen::SetData(const UserEquipmentPtr& item) {
    // Equipment has no entrance, so the first press on next already asks for the following result.
    m_hasAppeared = true;
    engine::hide(m_PlayerView);
    engine::show(m_EquipView);
    m_EquipThumb->UpdateView(item);
    setText(m_Equip_Item_Name, item->TABLE().NAME());
    setText(m_Equip_Item_Rarity, item->TABLE().getRarityText());
    setText(m_Equip_Item_Desc, item->TABLE().DESC());
    const auto main = item->STAT_MAIN();
    m_Main_Stat->Show(main.Label, engine::toText(main.Value));
    const auto options = item->STAT_OPTION();
    // Runs over the rows, not the options: with four rows and two options, the last two rows are
    // hidden, and options beyond the rows are not shown.
    for (size_t place = 0; place < m_list_Option_Stat.size(); ++place) {
        show(m_list_Option_Stat[place], place < options.size());
        if (place < options.size())
            m_list_Option_Stat[place]->Show(options[place].Label, engine::toText(options[place].Value));
    }
}

}  // namespace zorvane
