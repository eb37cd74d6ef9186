/*
 * Shows a character before and after a rise in grade, checks level and price, and sends the
 * request once the player has confirmed. SetData works out the price first, then either shows the
 * top-grade label and stops, or fills the cards and the button. The question keeps its own hold on
 * the character and price, so confirming uses what was current when it opened. The reply refreshes
 * the data and then shows the result.
 */
#include "game/ui/characters/growth/player_window_grade.h"

#include "game/net/requests/character_requests.h"
#include "game/tables/growth_rules.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/growth/growth_results.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(PlayerWindow_Grade)
COMPONENT(PopupPlayerGradeConfirm)

void PlayerWindow_Grade::Init() {
    onClick(m_btnGradeUp, this, &PlayerWindow_Grade::OnClickUpGrade);
    m_Cost->ACT_CLICK_ITEM = &OnClickSubItem;
}

void PlayerWindow_Grade::SetData(UserCharacterPtr character, const std::string& arg0) {
    BasePlayerSubView::SetData(std::move(character), arg0);
    if (!m_PlayerData) return;
    // Runs even at the top grade, so that no price of an earlier character is left in m_price.
    UpdateData();
    if (isMaxUpGrade()) return;
    SetCharacter();
    SetGradeUpButtonState();
}

void PlayerWindow_Grade::UpdateData() {
    const JCharacterData& row = *m_PlayerData->m_refCharacterTableData;
    // Stays empty when the tables have no step for this rarity, grade and element.
    m_price.reset();
    if (const auto step = tables().GetCharacterUpGradeData(row.Rarity, row.Grade, row.ElementalType))
        m_price = GrowthPrice::of(*step, materialsOf(*step), BuffType::Gold_Reduce_Character_Grade);
}

// Also switches the view: either the inner part or the top-grade label is visible. It must
// therefore be called whenever the character changes, not just for its answer.
bool PlayerWindow_Grade::isMaxUpGrade() {
    const bool isMax = m_PlayerData->m_refCharacterTableData->Grade >= kTopGrade;
    show(m_InnerObj, !isMax);
    show(m_MaxUpGradeLabel, isMax);
    return isMax;
}

// The cards compare level caps, not the current level. The row for the next grade is found through
// UpgradeId; without one the second card is left as it was.
void PlayerWindow_Grade::SetCharacter() {
    const JCharacterData& row = *m_PlayerData->m_refCharacterTableData;
    const Row<JCharacterData> next = tables().GetCharacterData(row.UpgradeId);
    m_Before->Show(row, {}, levelCapText(row.MaxLv));
    if (next) m_After->Show(*next, {}, levelCapText(next->MaxLv));
}

void PlayerWindow_Grade::SetGradeUpButtonState() {
    // Kept apart from the level test below, so that the cost is drawn even if the character has
    // not reached its highest level.
    const bool canPay = m_Cost->Show(m_price);
    show(m_lblMessage, !m_PlayerData->IsLevelMax());
    ZorvaneUtil::SetButtonEnable(m_btnGradeUp, canPay && m_PlayerData->IsLevelMax());
}

void PlayerWindow_Grade::OnClickSubItem(const JItem_SubData& item) {
    offerBadgeRecipe(item, "ToastMsg_ImpossibleCombine");
}

void PlayerWindow_Grade::OnClickUpGrade() {
    // Copied before the request can change the character; the result popup needs the old state for
    // comparison.
    m_ucDataBefore = copyOf(*m_PlayerData);
    const auto popup = windows().ShowPopup<PopupPlayerGradeConfirm>();
    if (!popup) return;
    popup->SetData(m_PlayerData);
    popup->ACT_CONFIRM =
        bound(this, [this, character = m_PlayerData, price = m_price] { SendCharacterUpGrade(character, price); });
}

void PlayerWindow_Grade::SendCharacterUpGrade(const UserCharacterPtr& character,
                                              const std::optional<GrowthPrice>& price) {
    // Without a price there is no step to pay for, so nothing is sent.
    if (!price) return;
    // At the top grade the refresh replaces this tab: nothing of it is read afterwards.
    const auto received = [this, before = m_ucDataBefore](bool ok, UserCharacterPtr after) {
        // A reply without the updated character is dropped like a failure, as there would be
        // nothing to show.
        if (!ok || !after) return;
        RefreshData();
        if (const auto popup = windows().ShowPopup<PopupPlayerGradeResult>()) popup->SetData(before, after, true);
    };
    testPhotonServer::RequestCharacterUpGrade(character, price->sentGoods(), price->sentItems(), bound(this, received));
}

// Unlike the cards of the tab, both show the character's current level, as in "Lv.40" on either
// side, while the table row changes to that of the next grade.
void PopupPlayerGradeConfirm::SetCharacter(const UserCharacterInfo& character) {
    const JCharacterData& row = *character.m_refCharacterTableData;
    const std::string level = engine::format("Lv.{0}", character.Level);
    m_Before->Show(row, {}, level);
    m_After->Show(*tables().GetCharacterData(row.UpgradeId), {}, level);
}

}  // namespace zorvane
