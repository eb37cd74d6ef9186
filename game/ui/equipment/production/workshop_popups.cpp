/*
 * Fills the popups around production and composition: two that ask before the request and two that
 * reveal the new item afterwards. The confirm popups look their items up by serial and show them
 * at once. The reveal popups only store the item and wait for an event of their animation, which
 * then fills in the result and connects the buttons.
 */
#include "game/ui/equipment/production/workshop_popups.h"

#include "game/account/models/user_equipment_info_data.h"
#include "game/content/sound_components.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/forms/stat_row.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupEquipProductConfirm)
COMPONENT(PopupEquipComposeConfirm)
COMPONENT(PopupEquipProductResult)
COMPONENT(PopupEquipComposeResult)

namespace {

void showOwned(EquipThumbnail& card, UserEquipmentPtr item) {
    card.UpdateView(std::move(item));
    explainWhenHeld(card);
}

}  // namespace

void PopupEquipProductConfirm::SetData(int productDataID, int64_t sourceEquipSn) {
    const UserEquipmentPtr source = ownedItem(sourceEquipSn);
    if (!source) return OnClickClose();
    showOwned(*m_Before, source);
    // The outcome does not exist yet, so it is built from the recipe's result id and explained as
    // a reward.
    m_After->UpdateView(newEquipment(tables().GetEquipProductionData(productDataID)->ResultEquipmentId));
    explainAsReward(*m_After);
}

void PopupEquipComposeConfirm::SetData(int64_t source1, int64_t source2) {
    if (!ownedItem(source1) || !ownedItem(source2)) return OnClickClose();
    showOwned(*m_Source_1, ownedItem(source1));
    showOwned(*m_Source_2, ownedItem(source2));
}

// Nothing opens without a made item or when its serial is not among the owned ones, so the account
// has to hold the item before this call.
void PopupEquipRevealBase::Reveal(ePopup popup, const UserEquipItem* made) {
    if (const UserEquipmentPtr item = made ? ownedItem(made->sn) : nullptr)
        if (const auto reveal = windows().ShowPopup<PopupEquipRevealBase>(popup)) reveal->SetData(item);
}

void PopupEquipRevealBase::SetData(UserEquipmentPtr item) {
    m_EquipData = std::move(item);
    m_AnimationEvent->ACT_STRING = bound(this, &PopupEquipRevealBase::OnEventString);
}

void PopupEquipRevealBase::OnEventString(const std::string& name) {
    // Other events of the animation pass through here and are ignored.
    if (name != "ShowResult") return;
    show(m_Result);
    m_Heading->Show(m_EquipData);
    explainWhenHeld(*m_Heading->object().getBelow<EquipThumbnail>());
    const auto options = m_EquipData->STAT_OPTION();
    for (size_t i = 0; i < m_Options.size(); ++i) {
        // Rows beyond the options are hidden: with four rows and two options, rows 0 and 1 are
        // filled. Options beyond the rows are not shown.
        show(m_Options[i], i < options.size());
        if (i < options.size()) m_Options[i]->Show(options[i].Label, statValueText(options[i]));
    }
    for (const auto& button : {m_btnBack, m_btnConfirm}) onClick(button, this, &PopupEquipRevealBase::OnClickClose);
}

void PopupEquipComposeResult::SetData(UserEquipmentPtr item) {
    // Both sources were the same equipment as the result, so its icon serves for them. It has to
    // be read before the item is moved away below.
    for (const auto& source : {m_txtSource_1, m_txtSource_2}) loadInto(source, item->TABLE().ICON());
    PopupEquipRevealBase::SetData(std::move(item));
}

}  // namespace zorvane
