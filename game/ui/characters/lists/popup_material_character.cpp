/*
 * Runs a popup that picks one character out of those a target can consume. SetData stores the
 * target and the choice so far, then fills a grid with the fitting kinds and a scroll list with
 * the owned characters. A tap goes through the refusal table before it sets or clears the choice,
 * which confirming hands on through ACT_CONFIRM.
 */
#include "game/ui/characters/lists/popup_material_character.h"

#include "game/account/models/user_character_info.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/lists/character_lists.h"
#include "game/ui/characters/refusals.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupMaterialCharacter)

namespace {

// The first entry that applies decides. Entries without a toast open a popup that can remove the
// obstacle, so a character both equipped and locked is offered undressing first and, once the tap
// repeats, unlocking.
constexpr Refusal kRefusals[] = {{Obstacle::Captain, "ToastMsg_CaptainPlayer"},
                                 {Obstacle::InTeam, "ToastMsg_ParticipatingPlayer"},
                                 {Obstacle::Equipped},
                                 {Obstacle::AtWork, "ToastMsg_Arbeiting"},
                                 {Obstacle::Locked}};

}  // namespace

void PopupMaterialCharacter::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &PopupMaterialCharacter::OnClickClose);
    onClick(m_btnConfirm, this, &PopupMaterialCharacter::OnClickConfirm);
}

// The popups above may have replaced characters of the list.
void PopupMaterialCharacter::Refresh() {
    PopupBase::Refresh();
    // Until SetData has stored a target there is nothing to list, and InitScrollView dereferences
    // it.
    if (m_PlayerData) InitScrollView();
}

// The target must not be null, because both fills dereference it; the material may be.
void PopupMaterialCharacter::SetData(UserCharacterPtr target, UserCharacterPtr material) {
    m_PlayerData = std::move(target);
    m_SelectPlayerData = std::move(material);
    UpdateAblePlayerThumb();
    InitScrollView();
}

void PopupMaterialCharacter::UpdateAblePlayerThumb() {
    m_AblePlayerGrid.Show<PlayerThumbnail>(
        "PlayerThumbnail", materialKinds(*m_PlayerData->m_refCharacterTableData),
        [](PlayerThumbnail& card, const Row<JCharacterData>& kind) { card.UpdateView(kind); });
}

void PopupMaterialCharacter::InitScrollView() {
    m_ScrollView.Show<PlayerThumbnail>("PlayerThumbnail", ownedMaterials(*m_PlayerData),
                                       std::bind_front(&PopupMaterialCharacter::UpdateCharThumbSlot, this),
                                       CUIListView::Scroll::Stay);
}

void PopupMaterialCharacter::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.UpdateButton(index, character, bound(this, [this](int, UserCharacterPtr tapped) { OnClickItem(tapped); }));
    card.SetSelect(isChosen(*character));
    card.ActiveInMsg(character->IsInTeam_Arbeit(), GetUIText("Commodity_Arbeiting"));
    card.SetActive(!character->IsMain && !character->IsInTeam() && !character->IsInTeam_Arbeit());
}

void PopupMaterialCharacter::OnClickItem(const UserCharacterPtr& character) {
    // Unlocking only redraws the list, so the player taps again, while undressing repeats the tap
    // with the current record.
    const Remedies remedies{.unlocked = bound(this, [this] { InitScrollView(); }),
                            .undressed = bound(this, [this](UserCharacterPtr current) { OnClickItem(current); })};
    if (!character || refuse(kRefusals, character, remedies)) return;
    m_SelectPlayerData = isChosen(*character) ? nullptr : character;
    RefrehsSelectStateSimple();
}

// Serials are compared instead of pointers, so the choice still matches after its record has been
// replaced.
bool PopupMaterialCharacter::isChosen(const UserCharacterInfo& character) const {
    return m_SelectPlayerData && m_SelectPlayerData->Sn == character.Sn;
}

}  // namespace zorvane
