/*
 * Shows a character's level cap now and after one more transcend grade, and carries the raise from
 * the choice of a material to the result popup. SetData works out the price and then fills the
 * cards, the message and the material. The button leads through a confirm popup to the request,
 * whose reply refreshes the window. The price and the chosen material are shared: the button state
 * depends on both, and the request is built from them.
 */
#include "game/ui/characters/growth/player_window_limit_break.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/growth_rules.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/growth/growth_results.h"
#include "game/ui/characters/lists/popup_material_character.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(PlayerWindow_LimitBreak)
COMPONENT(PopupPlayerLimitBreak)

namespace {

constexpr std::string_view kLevelFirst = "Player_Transcendence_AchieveMaxLevel";

// The cap follows from the table row and the present transcend grade. With a cap of 50, level 49
// is below it and level 50 is not.
bool isBelowCap(const UserCharacterInfo& character) {
    return character.Level < levelCapOf(*character.m_refCharacterTableData, character.TranscendGrade, 0);
}

void showLimitBreak(const UserCharacterInfo& character, GrowthCard& before, GrowthCard& after) {
    const JCharacterData& row = *character.m_refCharacterTableData;
    // The next grade stops at the row's maximum: grade 3 of 5 is shown beside 4, while 5 of 5
    // shows grade 5 on both cards.
    const int next = std::min(character.TranscendGrade + 1, row.MaxTranscendGrade);
    before.Show(row, {.transcend = character.TranscendGrade}, levelCapText(character.GetLevelMax()));
    after.Show(row, {.transcend = next}, levelCapText(levelCapOf(row, next, 0)));
}

}  // namespace

void PlayerWindow_LimitBreak::Init() {
    onClick(m_btnLimitBreak, this, &PlayerWindow_LimitBreak::OnClickLimitBreak);
    onClick(m_btnMaterial, this, &PlayerWindow_LimitBreak::OnClicknMaterialCharacter);
    m_Cost->ACT_CLICK_ITEM = &OnClickSubItem;
}

void PlayerWindow_LimitBreak::SetData(UserCharacterPtr character, const std::string& arg0) {
    // This comparison has to come before the base call, while m_PlayerData is still the character
    // shown until now.
    if (!character || !m_PlayerData || character->Sn != m_PlayerData->Sn) m_MaterialCharInfo.reset();
    BasePlayerSubView::SetData(std::move(character), arg0);
    if (!m_PlayerData) return;
    const JCharacterData& row = *m_PlayerData->m_refCharacterTableData;
    // The grade is tested first because UpdateTranscendUpComplete also switches the panels, which
    // a character under kTopGrade must not cause.
    if (row.Grade < kTopGrade || UpdateTranscendUpComplete()) return;

    // Emptied first, so that a step without a table row leaves no price of the previous character
    // behind. The row is that of the grade to be reached: grade 2 looks up 3.
    m_price.reset();
    if (const auto step =
            tables().GetCharacterTranscendUpData(row.Rarity, m_PlayerData->TranscendGrade + 1, row.ElementalType))
        m_price = GrowthPrice::of(*step, materialsOf(*step), BuffType::Gold_Reduce_Character_Transcend);
    SetCharacter();
    // The material is looked up again by its Sn, so the window uses the account's present entry
    // instead of an older pointer. A null result clears the choice.
    SetMaterialCharacter(m_MaterialCharInfo ? account().userData.GetUserCharacter(m_MaterialCharInfo->Sn) : nullptr);
}

bool PlayerWindow_LimitBreak::UpdateTranscendUpComplete() {
    const bool isComplete = m_PlayerData->TranscendGrade >= kTopTranscendGrade;
    show(m_PanelNormal, !isComplete);
    show(m_PanelComplete, isComplete);
    setText(m_lblComplete, isComplete ? GetUIText("Player_Transcendence_Maximum") : "");
    return isComplete;
}

void PlayerWindow_LimitBreak::SetCharacter() {
    showLimitBreak(*m_PlayerData, *m_Before, *m_After);
    setText(m_lblMessage, isBelowCap(*m_PlayerData) ? GetUIText(kLevelFirst) : "");
}

// Serves both SetData and the confirm of the material popup. A null or unfit material empties the
// choice, and the button refresh then hides the old picture.
void PlayerWindow_LimitBreak::SetMaterialCharacter(const UserCharacterPtr& material) {
    const bool fits =
        material && fitsLimitBreak(*material->m_refCharacterTableData, *m_PlayerData->m_refCharacterTableData);
    m_MaterialCharInfo = fits ? material : nullptr;
    if (fits) replacePicture(m_SubCharacterThumb, material->m_refCharacterTableData->CharCardThumbResource);
    RefreshLimitBreakButtonState();
}

void PlayerWindow_LimitBreak::RefreshLimitBreakButtonState() {
    // Show draws the price as well as telling whether it can be paid, so it runs on its own and
    // not behind the material test.
    const bool canPay = m_Cost->Show(m_price);
    show(m_SubCharacterThumb, m_MaterialCharInfo != nullptr);
    ZorvaneUtil::SetButtonEnable(m_btnLimitBreak, canPay && m_MaterialCharInfo);
}

void PlayerWindow_LimitBreak::OnClickSubItem(const JItem_SubData& item) {
    offerBadgeRecipe(item, "ToastMsg_LimitedBundlingInfo");
}

void PlayerWindow_LimitBreak::OnClicknMaterialCharacter() {
    const auto popup = windows().ShowPopup<PopupMaterialCharacter>();
    if (!popup) return;
    popup->SetData(m_PlayerData, m_MaterialCharInfo);
    popup->ACT_CONFIRM = bound(this, &PlayerWindow_LimitBreak::SetMaterialCharacter);
}

void PlayerWindow_LimitBreak::OnClickLimitBreak() {
    // The button state covers only price and material, so a character under its cap can get this
    // far and is turned back here.
    if (isBelowCap(*m_PlayerData)) return toast(kLevelFirst);
    // A copy, not the shared pointer, so that later changes to the character leave the result
    // popup's starting values as they were.
    m_infoBefore = copyOf(*m_PlayerData);
    const auto popup = windows().ShowPopup<PopupPlayerLimitBreak>();
    if (!popup) return;
    popup->SetData(m_PlayerData);
    popup->ACT_CONFIRM = bound(this, &PlayerWindow_LimitBreak::RequestCharacterTrencend);
}

void PlayerWindow_LimitBreak::RequestCharacterTrencend() {
    // The popup calls this later, so price and material are tested again before they are
    // dereferenced.
    if (!m_price || !m_MaterialCharInfo) return;
    testPhotonServer::RequestCharacterTrencend(m_PlayerData, m_MaterialCharInfo->Sn, m_price->sentGoods(),
                                               m_price->sentItems(),
                                               bound(this, &PlayerWindow_LimitBreak::ReceiveCharacterTrencend));
}

void PlayerWindow_LimitBreak::ReceiveCharacterTrencend(bool isSuccess) {
    if (!isSuccess) return;
    // The material is dropped only on success, and before the refresh, so the window does not look
    // it up again. After a failure the choice stays.
    m_MaterialCharInfo.reset();
    RefreshData();
    if (const auto popup = windows().ShowPopup<PopupPlayerLimitBreakResult>())
        popup->SetData(m_infoBefore, account().userData.GetUserCharacter(m_infoBefore->Sn), true);
}

void PopupPlayerLimitBreak::SetCharacter(const UserCharacterInfo& character) {
    showLimitBreak(character, *m_Before, *m_After);
}

}  // namespace zorvane
