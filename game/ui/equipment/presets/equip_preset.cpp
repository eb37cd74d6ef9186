/*
 * Runs the equipment presets of one character: a row of tabs, and under the chosen tab a list of
 * slots to save, equip, clear or unlock. SetData sets everything up once, then each tab click
 * builds a list whose rows call back into this class. Changes go to the server, and a successful
 * answer starts a short wait for that kind of request and refreshes the screen. Tabs count from 1,
 * while the button list counts from 0. m_SelectTabId stays 0 until the set-up is done.
 */
#include "game/ui/equipment/presets/equip_preset.h"

#include "engine/base/format.h"
#include "game/account/areas/equip_presets.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/preset_parts.h"
#include "game/net/requests/preset_requests.h"
#include "game/ui/equipment/presets/preset_list_item.h"
#include "game/ui/equipment/presets/preset_lock.h"
#include "game/ui/equipment/presets/preset_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(PresetTabButton)
COMPONENT(EquipPreset)

namespace {

constexpr engine::Colour kNameOn{1, 1, 1, 1};
constexpr engine::Colour kNameOff{0.8f, 0.8f, 0.8f, 1};

const EquipPresets& presets() { return account().presets; }

// The title names the slot.
void ask(std::string_view titleId, const std::string& slotName, std::string_view textId, std::string_view yesId,
         engine::Action<> yes) {
    // If the popup cannot be shown, nothing is asked and `yes` does not run.
    if (const auto popup = windows().ShowPopup<PopupPresetMessage>())
        popup->SetData(format(GetUIText(titleId), engine::escapeMarkup(slotName)), GetUIText(textId), std::move(yes),
                       engine::Action<>(), GetUIText(yesId));
}

}  // namespace

void PresetTabButton::SetData(int inIndex, bool isLock, std::string inName) {
    INDEX = inIndex;
    // An empty name falls back to the default text with the tab's number. m_TabName keeps the name
    // as it is, and only the label gets the escaped form.
    m_TabName = inName.empty() ? format(GetUIText("EquipmentPreset_Tab_DeafultName"), inIndex) : std::move(inName);
    setText(m_BtnName, engine::escapeMarkup(m_TabName));
    show(m_BtnName, !isLock);

    const Row<JEquipmentPresetTabData> row = tables().GetPresetTabData(inIndex);
    // The second value tells the lock whether the tab before this one is open, since tabs are
    // unlocked in order.
    m_Lock->Show(isLock, !presets().IsPresetTabButtonLock(inIndex - 1));
    m_Lock->SetPrice(row->EquipmentPresetTabUnlockItemType, row->EquipmentPresetTabUnlockItemId,
                     row->EquipmentPresetTabUnlockItemCount);
}

void PresetTabButton::ActiveButton(bool isActive) {
    ButtonTab::ActiveButton(isActive);
    m_BtnName->setColour(isActive ? kNameOn : kNameOff);
}

void PresetTabButton::ShowUnLockAnimation() { m_Lock->Open(ACT_UPDATE); }

void EquipPreset::SetData(engine::Action<> actRefresh) {
    m_actRefresh = std::move(actRefresh);
    // Later calls only replace the callback; the buttons are wired once.
    if (m_SelectTabId == 0) Init();
}

void EquipPreset::Init() {
    onClick(m_BtnNameChange, this, &EquipPreset::OnClickNameChage);
    for (const auto& button : m_BtnTabList) {
        // The lock is asked at each click, not when the button is wired, because a tab may have
        // been unlocked in between.
        button->ACT_CLICK_TAB = bound(this, [this](int tab) { OnClickTab(tab, presets().IsPresetTabButtonLock(tab)); });
        button->ACT_UPDATE = bound(this, &EquipPreset::UpdateView);
    }
    UpdateView();
    OnClickTab(1, false);
}

void EquipPreset::enabled() {
    // Can run before SetData, when there is no tab to refresh yet.
    if (m_SelectTabId == 0) return;
    UpdateView();
    RefreshData();
}

void EquipPreset::disabled() {
    SetRemoveObjDisable();
    // Hiding the screen can cut an unlock animation short. Without this the flag would stay set
    // and RefreshData would go on doing nothing.
    setUnLocking(false);
}

void EquipPreset::update() {
    // Each wait runs down by itself and stops at 0: with 0.01 left, a frame of 0.02 gives 0, not
    // -0.01.
    for (float* left : {&m_SaveTime, &m_EquipTime, &m_DeleteTime}) *left = std::max(0.f, *left - engine::frameTime());
}

void EquipPreset::UpdateView() {
    for (int tab = 1; const auto& button : m_BtnTabList) {
        button->SetData(tab, presets().IsPresetTabButtonLock(tab), presets().GetPresetTabName(tab));
        ++tab;
    }
}

void EquipPreset::RefreshData() {
    // Leaves the rows alone while one of them plays its unlocking.
    if (!isUnLockAnimation) m_ScrollView.Refresh();
}

void EquipPreset::SetRemoveObjDisable() {
    for (const auto& row : object().allBelow<PresetListItem>()) row->SetRemoveObjEnable(false);
}

void EquipPreset::SetPresetUnLockEnable(bool isEnable) {
    for (const auto& row : object().allBelow<PresetListItem>()) row->SetUnLockActive(isEnable);
}

// While one slot is unlocking, the unlock controls of the rows are off, so a second cannot be
// started.
void EquipPreset::setUnLocking(bool isUnLocking) {
    isUnLockAnimation = isUnLocking;
    SetPresetUnLockEnable(!isUnLocking);
}

void EquipPreset::showChange() {
    RefreshData();
    m_actRefresh();
}

void EquipPreset::OnClickTab(int tab, bool isLock) {
    if (isLock) return offerTab(tab);
    m_SelectTabId = tab;
    for (const auto& button : m_BtnTabList) button->ActiveButton(button->INDEX == tab);
    // A tab change drops an unlocking under way, which also lets the new list refresh.
    setUnLocking(false);
    const Rows<JEquipmentPresetSlotData> slots = tables().GetPresetSlotDataList(tab);
    // The rows are filled through fillRow, which holds its own copy of the slots but reads
    // m_SelectTabId when it runs.
    m_ScrollView.Show<PresetListItem>(
        "PresetListItem", slots,
        [this, slots](PresetListItem& row, const auto&, int index) { fillRow(row, slots, index); });
}

void EquipPreset::offerTab(int tab) {
    // With tabs 2 and 3 both locked, a click on 3 gives only this message; once 2 is open, it
    // brings up the purchase.
    if (presets().IsPresetTabButtonLock(tab - 1)) return toast("EquipmentPreset_Unlock_ToastMsg_Need_Previous_TabOpen");
    const auto popup = windows().ShowPopup<PopupPresetUnLock>();
    if (!popup) return;
    popup->SetPresetTabUnLock(tab, bound(this, [this, tab] {
                                  windows().UpdateGoods();
                                  m_BtnTabList.at(tab - 1)->ShowUnLockAnimation();
                              }));
}

void EquipPreset::fillRow(PresetListItem& row, const Rows<JEquipmentPresetSlotData>& slots, int index) {
    // Takes a place in the list, counted from 0, and looks up the slot's id there.
    const auto isLocked = [&](int place) { return presets().IsPresetSlotLock(m_SelectTabId, slots[place]->Id); };
    const Row<JEquipmentPresetSlotData>& slot = slots[index];
    row.UpdateView(index, presets().GetPresetInfo(m_SelectTabId, slot->Id), slot,
                   index == 0 ? !slot->IsOpen : isLocked(index), index > 0 && !isLocked(index - 1));
    row.ACT_UPDATE = bound(this, [this] {
        // Has to come before showChange, whose list refresh is skipped while the flag is set.
        setUnLocking(false);
        showChange();
    });
    row.ACT_SAVE = bound(this, &EquipPreset::SetPresetData);
    row.ACT_EQUIP = bound(this, &EquipPreset::SetPresetEquip);
    row.ACT_REMOVE = bound(this, &EquipPreset::RemovePresetData);
    row.ACT_Click = bound(this, &EquipPreset::SetRemoveObjDisable);
    row.ACT_UnLock = bound(this, &EquipPreset::setUnLocking);
}

void EquipPreset::SetPresetData(int inTabId, int inSlotId, int inIndex) {
    const UserCharacterPtr character = account().userData.GetUserCharacter(m_CharSn);
    if (m_SaveTime > 0 || !character) return;
    PreSetUpdateInfo worn{inTabId, inSlotId};
    // Parts count from 1 up to and including kPresetParts.
    for (int part = 1; part <= kPresetParts; ++part)
        serialOn(worn, part) = character->GetUserEquipmentInfoSn(PARTS(part));

    const PreSetInfo* saved = presets().GetPresetInfo(inTabId, inSlotId);
    // Only a saved record that holds nothing counts as free; a slot without a record does not.
    const bool isFree = saved && holdsNothing(*saved);
    if (holdsNothing(worn) && isFree) return toast("EquipmentPreset_ToastMsg_Save_Failure_NoWearingItem");
    // The question is kept for gear that may replace other gear. When nothing is worn, or the slot
    // is free, it saves at once.
    if (holdsNothing(worn) || isFree) return save(worn, inIndex);
    ask("EquipmentPreset_PopUp_Change_Current_PresetName", presetSlotName(saved, inIndex),
        "EquipmentPreset_PopUp_Change_Notice", "Commodity_Button_Save",
        bound(this, [=, this] { save(worn, inIndex); }));
}

void EquipPreset::save(PreSetUpdateInfo worn, int index) {
    const auto answered = [=, this](bool isSuccess) {
        if (!isSuccess) return;
        // The wait starts with the successful answer, so a failed save can be tried again straight
        // away.
        m_SaveTime = timeCheck;
        showChange();
        // Comes after the refresh, so the effect plays on the updated row. If the list has no row
        // for this index, it is skipped.
        if (const auto row = m_ScrollView.GetItem(index)) row->get<PresetListItem>()->SetPresetFx(&worn);
    };
    testPhotonServer::RequestPresetUpdate(worn, bound(this, answered));
}

void EquipPreset::SetPresetEquip(int inTabId, int inSlotId) {
    if (m_EquipTime > 0) return;
    const auto answered = [this](bool isSuccess) {
        if (!isSuccess) return;
        m_EquipTime = timeCheck;
        // Equipping leaves the presets as they were, so only the owner is refreshed and not the
        // list.
        m_actRefresh();
    };
    testPhotonServer::RequestPresetEquip(inTabId, inSlotId, m_CharSn, bound(this, answered));
}

void EquipPreset::RemovePresetData(const PreSetInfo& inData, int inIndex) {
    if (m_DeleteTime > 0) return;
    if (holdsNothing(inData)) return toast("EquipmentPreset_Slot_ToastMsg_NoSaveEquipment");
    const OnSuccess answered = bound(this, [this](bool isSuccess) {
        if (!isSuccess) return;
        m_DeleteTime = timeCheck;
        showChange();
        toast("EquipmentPreset_DeletePresetData_ToastMsg_DeleteSuccess");
    });
    ask("EquipmentPreset_PopUp_DeletePresetData_CurrentName", presetSlotName(&inData, inIndex),
        "EquipmentPreset_PopUp_DeletePresetData_Notice", "Commodity_Button_Remove",
        [=] { testPhotonServer::RequestPresetRemoveAll(inData.tabId, inData.slotId, answered); });
}

void EquipPreset::OnClickNameChage() {
    const auto popup = windows().ShowPopup<PopupPresetChangeName>();
    if (!popup) return;
    // Tab 1 has its button at place 0. After the change, UpdateView puts the new name on the
    // buttons.
    popup->ChangePresetTabName(m_SelectTabId, m_BtnTabList.at(m_SelectTabId - 1)->TabName(), bound(this, [this] {
                                   toast("EquipmentPreset_Popup_Edit_PresetName_ToastMsg_ChangeSuccess");
                                   UpdateView();
                               }));
}

}  // namespace zorvane
