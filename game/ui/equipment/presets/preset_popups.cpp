/*
 * Asks the player to confirm a change to a preset tab or slot, either paying to open it or giving
 * it a new name. The public setters first call setUp, which stores the tab, the optional slot and
 * the closing action. OnClickConfirm checks what it can locally, then sends the slot request if a
 * slot is stored and the tab request otherwise. The server's answer returns through
 * finishOnSuccess.
 */
#include "game/ui/equipment/presets/preset_popups.h"

#include "engine/base/format.h"
#include "game/app/common/check_string_filter.h"
#include "game/net/protocol/preset_records.h"
#include "game/net/requests/preset_requests.h"
#include "game/tables/forbidden_words.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/forms/cost_line.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

COMPONENT(PopupPresetUnLock)
COMPONENT(PopupPresetChangeName)
COMPONENT(PopupPresetMessage)

namespace {

// This bound serves both the check on confirming and the look of the button, so the two keep in
// step.
constexpr int kShortestName = 2;
constexpr int kLongestName = 10;

}  // namespace

std::string presetSlotName(const PreSetInfo* preset, int index) {
    if (preset && !preset->slotName.empty()) return preset->slotName;
    // The index counts from 0 and the shown number from 1: index 2 without a name of its own is
    // called by 3.
    return engine::format(GetUIText("EquipmentPreset_Preset_DeafultName"), index + 1);
}

// The first reason found wins, so an empty name asks for input rather than being called
// impossible, and sameness is looked at last. The returned views point to literals and outlive the
// call.
std::string_view whyPresetNameIsRefused(std::string_view name, std::string_view current) {
    if (name.empty()) return "EquipmentPreset_Popup_Edit_PresetName_ToastMsg_Need_Input";
    if (!CCheckStringFilter::checkLengthAndSpecialChar(name, kShortestName, kLongestName, false))
        return "EquipmentPreset_Popup_ToastMsg_Impossible_Name";
    if (ZorvaneUtil::TextFilterCheck(name)) return "Team_TeamName_Change_ToastMsg_NotAvailable";
    return name == current ? "EquipmentPreset_Popup_Edit_PresetName_ToastMsg_SameName" : "";
}

void PopupPresetChange::setUp(int tab, std::optional<int> slot, engine::Action<> actFinish, std::string_view titleId) {
    m_TabId = tab;
    // An empty value overwrites an earlier slot, so a popup filled for a tab cannot send a slot
    // request.
    m_SlotId = slot;
    ACT_CONFIRM = std::move(actFinish);
    setText(m_lblTitle, GetUIText(titleId));
}

OnSuccess PopupPresetChange::finishOnSuccess() {
    return engine::bound(this, [this](bool isSuccess) {
        // A refusal leaves the stored action untouched, ready for another try.
        if (isSuccess) Answer(ACT_CONFIRM);
    });
}

void PopupPresetUnLock::SetPresetTabUnLock(int inTapIndex, engine::Action<> actFinish) {
    setUp(inTapIndex, std::nullopt, std::move(actFinish), "EquipmentPreset_PopUp_Tab_Unlock_Notice");
    setText(m_MsgLabel, GetUIText("EquipmentPreset_PopUp_Tab_Unlock_Reward"));
    const Row<JEquipmentPresetTabData> row = tables().GetPresetTabData(inTapIndex);
    // Whether the player can pay is settled when the popup is filled; confirming only reads the
    // result.
    m_canPay = m_Cost->Show(GoodsId(row->EquipmentPresetTabUnlockItemId), row->EquipmentPresetTabUnlockItemCount);
}

void PopupPresetUnLock::SetPresetSlotUnLock(int inTabIndex, int inSlotId, engine::Action<> actFinish) {
    setUp(inTabIndex, inSlotId, std::move(actFinish), "EquipmentPreset_PopUp_Preset_Unlock_Notice");
    setText(m_MsgLabel, GetUIText("EquipmentPreset_PopUp_Preset_Unlock_Reward"));
    // The slot id alone finds the row; the tab is kept for the request.
    const Row<JEquipmentPresetSlotData> row = tables().GetPresetSlotData(inSlotId);
    m_canPay = m_Cost->Show(GoodsId(row->EquipmentPresetSlotUnlockItemId), row->EquipmentPresetSlotUnlockItemCount);
}

void PopupPresetUnLock::OnClickConfirm() {
    if (!m_canPay) return toast("EquipmentPreset_Unlock_ToastMsg_Shortage_Material");
    if (m_SlotId) return testPhotonServer::RequestPresetSlotExpand(m_TabId, *m_SlotId, finishOnSuccess());
    testPhotonServer::RequestPresetTabExpand(m_TabId, finishOnSuccess());
}

void PopupPresetChangeName::ChangePresetTabName(int inTabId, std::string inName, engine::Action<> actFinish) {
    setUp(inTabId, std::nullopt, std::move(actFinish), "EquipmentPreset_Popup_Edit_Title_TabName");
    askForName(std::move(inName), "EquipmentPreset_Popup_Edit_Current_TabName",
               "EquipmentPreset_Popup_Edit_TouchInput_TabName");
}

void PopupPresetChangeName::ChangePresetSlotName(int inTabId, int inSlotId, std::string inName,
                                                 engine::Action<> actFinish) {
    setUp(inTabId, inSlotId, std::move(actFinish), "EquipmentPreset_Popup_Edit_Title_PresetName");
    askForName(std::move(inName), "EquipmentPreset_Popup_Edit_Current_PresetName",
               "EquipmentPreset_Popup_Edit_TouchInput_PresetName");
}

void PopupPresetChangeName::askForName(std::string name, std::string_view currentId, std::string_view promptId) {
    // The raw name is kept for the comparison on confirming, and only the label gets the escaped
    // form. An escaped copy here would make an unchanged name look new.
    curName = std::move(name);
    setText(m_CurNameLabel, engine::format(GetUIText(currentId), engine::escapeMarkup(curName)));
    m_inputChangeName->setPlaceholder(GetUIText(promptId));
    m_inputChangeName->onChange.set(this, &PopupPresetChangeName::showConfirm);
    // The handler above waits for a change of the text, so the button's first state is set by
    // hand.
    showConfirm();
}

// The grey button still answers, so that the player learns what is wrong.
void PopupPresetChangeName::showConfirm() {
    // Only the lower bound counts here: one character leaves the button grey, two light it, and
    // the other rules wait for the tap.
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, m_inputChangeName->length() >= kShortestName, true);
}

void PopupPresetChangeName::OnClickConfirm() {
    const std::string name = m_inputChangeName->value();
    if (const std::string_view why = whyPresetNameIsRefused(name, curName); !why.empty()) {
        // A refused text is cleared, so the player starts again from an empty field.
        setText(m_inputChangeName, "");
        return toast(why);
    }
    if (m_SlotId) return testPhotonServer::RequestPresetChangeSlotName(m_TabId, *m_SlotId, name, finishOnSuccess());
    testPhotonServer::RequestPresetChangeTabName(m_TabId, name, finishOnSuccess());
}

}  // namespace zorvane
