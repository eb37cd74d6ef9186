/*
 * Lets the player pick a closed slot of a character, see its bonus and price, and open it after a
 * question. The picked table row, m_CurAwakenData, drives the view: with one the price side is
 * shown, without one the list of bonuses. A click sets it and redraws; confirming sends the
 * request, and a successful reply clears it, refreshes the data and shows the result. Character
 * data must be set before the update methods run, since they read it unchecked.
 */
#include "game/ui/characters/growth/player_window_awaken.h"

#include "game/app/common/constants.h"
#include "game/app/common/zorvane_util.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/growth_rules.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/growth/growth_results.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/growth_texts.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(AwakenSlotButton)
COMPONENT(SlotStatItem)
COMPONENT(PlayerWindow_Awaken)
COMPONENT(PopupPlayerAwaken)

void AwakenSlotButton::SetState(eState state) {
    // NONE hides both marks, so COMPLETE and SELECT never show together.
    STATE = state;
    show(m_State_Complete, state == eState::COMPLETE);
    show(m_State_Select, state == eState::SELECT);
}

void SlotStatItem::Show(std::string_view bonus, bool isOpen) {
    show(m_active, isOpen);
    show(m_deactive, !isOpen);
    // The same text goes to all labels found below, so it does not depend on whether the slot is
    // open.
    for (const auto& label : object().allBelow<engine::Label>()) setText(label, bonus);
}

void PlayerWindow_Awaken::Init() {
    onClick(m_btnAwaken, this, &PlayerWindow_Awaken::OnClickAwaken);
    onClick(m_btnChangePiece, &OnClickChangePiece);
    m_Cost->ACT_CLICK_ITEM = &OnClickSubItem;
    for (int index = 0; const auto& slot : m_listSlot) {
        // The position in m_listSlot becomes the slot's index, which rowAt later turns into a
        // table row. The order of that list therefore matters.
        slot->INDEX = index++;
        slot->ACT_CLICK = bound(this, &PlayerWindow_Awaken::OnClickSlot);
    }
}

void PlayerWindow_Awaken::SetData(UserCharacterPtr character, const std::string& arg0) {
    // Compared before the base class takes over the new character; a selection made for another
    // one must not survive.
    if (!character || !m_PlayerData || character->Sn != m_PlayerData->Sn) m_CurAwakenData = {};
    BasePlayerSubView::SetData(std::move(character), arg0);
    if (m_PlayerData) UpdateView();
}

Row<JCharacterAwakenData> PlayerWindow_Awaken::rowAt(int index) const {
    const JCharacterData& row = *m_PlayerData->m_refCharacterTableData;
    // Indices start at 0, table steps at 1. With a MaxAwakenGrade of 3, index 2 asks for step 3
    // and index 3 gives an empty row, which hides the slot.
    if (index >= row.MaxAwakenGrade) return {};
    return tables().GetCharacterAwakenData(row.Rarity, row.AttributeType, row.ElementalType, index + 1);
}

// Drops a selection whose slot has been opened in the meantime, before the parts are drawn; they
// all go by the selection and would otherwise offer that slot again.
void PlayerWindow_Awaken::UpdateView() {
    if (m_PlayerData->IsAwakenSlot(m_CurAwakenData->Id)) m_CurAwakenData = {};
    UpdateSlot();
    UpdateSlotSourceView();
    UpdateAwakenStatView();
    UpdateAwakenButtonView();
}

void PlayerWindow_Awaken::UpdateSlot() {
    using enum AwakenSlotButton::eState;
    for (const auto& slot : m_listSlot) {
        const Row<JCharacterAwakenData> row = rowAt(slot->INDEX);
        show(slot, bool(row));
        slot->SetState(m_PlayerData->IsAwakenSlot(row->Id) ? COMPLETE : row == m_CurAwakenData ? SELECT : NONE);
    }
}

void PlayerWindow_Awaken::UpdateSlotSourceView() {
    show(m_ViewSource, bool(m_CurAwakenData));
    // Nothing needs filling while the panel is hidden.
    if (!m_CurAwakenData) return;
    const JCharacterAwakenData& slot = *m_CurAwakenData;
    const std::string bonus = format(Constants::COLOR_TEXT_YELLOW_CODE, StatToString(slot.StatName, slot.StatValue));
    setText(m_ViewSource_Top_StatDesc, format(GetUIText("Player_Awaken_AwakenGainOption"), bonus));
}

void PlayerWindow_Awaken::UpdateAwakenButtonView() {
    if (!m_CurAwakenData) return;
    const JCharacterAwakenData& slot = *m_CurAwakenData;
    GrowthPrice price = GrowthPrice::of(slot, awakeningMaterials(slot, *m_PlayerData->m_refCharacterTableData), {});
    // The price starts without a discount, and the gold buff is added when the slot costs gold;
    // other goods are charged without it.
    if (GoodsId(slot.GoodsId) == GoodsId::GOLD) price.discount = BuffType::Gold_Reduce_Character_Transcend;
    // Show both draws the cost and reports whether it can be paid, which decides the button.
    ZorvaneUtil::SetButtonEnable(m_btnAwaken, m_Cost->Show(price));
}

void PlayerWindow_Awaken::UpdateAwakenStatView() {
    show(m_ViewStat, !m_CurAwakenData);
    // The items are filled even while the overview is hidden, so it is up to date when the
    // selection goes. Items beyond the character's slots have no row and are hidden.
    for (int index = 0; const auto& item : m_ViewStat_Item) {
        const Row<JCharacterAwakenData> row = rowAt(index++);
        show(item, bool(row));
        if (row) item->Show(StatToString(row->StatName, row->StatValue), m_PlayerData->IsAwakenSlot(row->Id));
    }
}

std::string PlayerWindow_Awaken::StatToString(const std::string& statName, float value) {
    // The name serves twice, as the key of the displayed text and as the name of an
    // eCharacterStat, so it must be valid as both.
    return GetUIText(statName) + gainText(ZorvaneUtil::EnumParse<eCharacterStat>(statName), value);
}

void PlayerWindow_Awaken::OnClickSlot(int index) {
    m_CurAwakenData = rowAt(index);
    UpdateView();
}

void PlayerWindow_Awaken::OnClickSubItem(const JItem_SubData& item) {
    // Character pieces lead to the bag; other items are passed on as a possible recipe.
    if (item.UseType == UseType::CHARACTER_PIECE) return OnClickChangePiece();
    offerBadgeRecipe(item);
}

void PlayerWindow_Awaken::OnClickChangePiece() {
    if (const auto bag = windows().ShowPopup(ePopup::PopupBag)) bag->SetEnterState("SubItem", "Awaken");
}

void PlayerWindow_Awaken::OnClickAwaken() {
    // Both conditions must hold: the last limit break reached and the level at its maximum.
    // Otherwise a toast is shown and no question is asked.
    if (m_PlayerData->TranscendGrade < m_PlayerData->m_refCharacterTableData->MaxTranscendGrade ||
        !m_PlayerData->IsLevelMax())
        return toast("Player_Awaken_AchieveMaxLevel");
    const auto popup = windows().ShowPopup<PopupPlayerAwaken>();
    if (!popup) return;
    popup->SetData(m_PlayerData);
    popup->ACT_CONFIRM = bound(this, &PlayerWindow_Awaken::RequestCharacterAwaken);
}

void PlayerWindow_Awaken::RequestCharacterAwaken() {
    // The confirmation arrives later than the click, so the selection is tested again.
    if (!m_CurAwakenData) return;
    // The result popup gets m_PlayerData as the state afterwards, so the earlier state needs a
    // copy made before the request.
    m_infoBefore = copyOf(*m_PlayerData);
    testPhotonServer::RequestCharacterAwaken(m_PlayerData, m_CurAwakenData->AwakenSlot,
                                             bound(this, &PlayerWindow_Awaken::ReceiveCharacterAwaken));
}

void PlayerWindow_Awaken::ReceiveCharacterAwaken(bool isSuccess) {
    if (!isSuccess) return;
    // The slot is open now, and m_CurAwakenData must stand for a closed one.
    m_CurAwakenData = {};
    RefreshData();
    SetData(m_PlayerData, "");
    if (const auto popup = windows().ShowPopup<PopupPlayerAwakenResult>())
        popup->SetData(m_infoBefore, m_PlayerData, true);
}

// Compares the present step with the next by count, whichever slot was picked: a character with
// two open slots gets cards for steps 2 and 3. The limit break grade is the same on both, so a
// difference in level cap comes from the step alone.
void PopupPlayerAwaken::SetCharacter(const UserCharacterInfo& character) {
    const JCharacterData& row = *character.m_refCharacterTableData;
    const auto showStep = [&](GrowthCard& card, int step) {
        const std::string state = GetUIText("Player_TabName_Awaken") + " " + format(GetUIText("Commodity_Step"), step);
        const int transcend = character.TranscendGrade;
        card.Show(row, {transcend, step}, levelCapText(levelCapOf(row, transcend, step)), state);
    };
    showStep(*m_Before, character.GetAwakenGrade());
    showStep(*m_After, character.GetAwakenGrade() + 1);
}

}  // namespace zorvane
