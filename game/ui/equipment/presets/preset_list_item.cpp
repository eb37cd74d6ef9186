/*
 * Draws one preset slot from its record and table row, and turns taps on it into requests, popups
 * or actions for the owner. UpdateView stores the record, the row and the index, and the tap
 * handlers read them later, so it has to run before taps can be served. Removing an item, renaming
 * and opening start here; saving, equipping and emptying are only handed out with the ids they
 * need.
 */
#include "game/ui/equipment/presets/preset_list_item.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/preset_parts.h"
#include "game/net/requests/preset_requests.h"
#include "game/ui/equipment/presets/preset_lock.h"
#include "game/ui/equipment/presets/preset_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"

namespace zorvane {

using engine::bound;

COMPONENT(PresetListItem)

void PresetListItem::created() {
    // The flag is read when the tap comes, not when the handler is set, so SetUnLockActive
    // silences or revives these buttons without wiring them again.
    const auto onTap = [this](const engine::Ref<engine::Button>& button, auto act) {
        onClick(button, this, [this, act] {
            if (isUnLockActive) act();
        });
    };
    // Without a record the tap ends here. The handlers take the record by value, so a redraw that
    // replaces m_InfoData during the action does not change their ids.
    const auto onTapWhenOpen = [&](const engine::Ref<engine::Button>& button, auto act) {
        onTap(button, [this, act] {
            if (m_InfoData) act(*m_InfoData);
        });
    };
    onTap(m_BtnItem, [this] { ACT_Click(); });
    onTap(m_BtnNameChange, [this] { OnClickNameChange(); });
    onTap(m_BtnUnLock, [this] { OnClickUnLock(); });
    onTapWhenOpen(m_BtnSave, [this](PreSetInfo preset) { ACT_SAVE(preset.tabId, preset.slotId, m_Index); });
    onTapWhenOpen(m_BtnEquip, [this](PreSetInfo preset) { ACT_EQUIP(preset.tabId, preset.slotId); });
    onTapWhenOpen(m_BtnDelete, [this](PreSetInfo preset) { ACT_REMOVE(preset, m_Index); });
    for (const auto& card : m_Parts) explainWhenHeld(*card);
}

void PresetListItem::UpdateView(int index, const PreSetInfo* inData, Row<JEquipmentPresetSlotData> inTableData,
                                bool isLock, bool isUnLock) {
    // A mark that stayed would let a single tap remove the item of another slot.
    if (inTableData != m_refTableData) {
        // The old row is still needed for this comparison, so it is replaced only further down. A
        // refresh of the same row keeps its mark and effects.
        SetRemoveObjEnable(false);
        SetPresetFx(nullptr);
    }
    m_Index = index;
    m_InfoData = inData ? std::optional(*inData) : std::nullopt;
    m_refTableData = std::move(inTableData);
    m_isUnLock = isUnLock;
    m_SlotName = presetSlotName(inData, index);

    // The row is read even for a locked slot, because its price comes from there, so a caller has
    // to pass one in every case.
    const JEquipmentPresetSlotData& row = *m_refTableData;
    setText(m_SlotLabel, engine::escapeMarkup(m_SlotName));
    m_Lock->Show(isLock, isUnLock);
    m_Lock->SetPrice(row.EquipmentPresetSlotUnlockItemType, row.EquipmentPresetSlotUnlockItemId,
                     row.EquipmentPresetSlotUnlockItemCount);
    show(m_Contents, !isLock);
    for (int part = 1; part <= kPresetParts; ++part) showPart(part);
}

void PresetListItem::showPart(int part) {
    const UserEquipmentPtr item =
        m_InfoData ? account().userData.GetUserEquipmentItem(serialOn(*m_InfoData, part)) : nullptr;
    // Parts count from 1 and the cards from 0: part 1 uses card 0.
    const engine::Ref<EquipThumbnail>& card = m_Parts.at(part - 1);
    show(card, bool(item));
    if (!item) return card->Init();
    card->UpdateButton(part, item, bound(this, &PresetListItem::OnClickPart));
    card->PresetEnable(false);
}

void PresetListItem::SetRemoveObjEnable(bool isEnable) {
    for (const auto& mark : m_RemoveObjList) show(mark, isEnable);
    // No part has the number -1, so the next tap on an item marks it instead of removing it.
    if (!isEnable) m_SlotSelectIndex = -1;
}

void PresetListItem::markForRemoval(int part) {
    ACT_Click();
    // This also resets m_SlotSelectIndex, so it must come before the new choice is stored. With
    // part 3 marked, a tap on part 5 hides all marks, stores 5 and shows mark 4 of the list.
    SetRemoveObjEnable(false);
    m_SlotSelectIndex = part;
    show(m_RemoveObjList.at(part - 1));
}

void PresetListItem::SetPresetFx(const PreSetUpdateInfo* saved) {
    hide(m_PresetSoundObj);
    for (const auto& effect : m_FxObjList) hide(effect);
    if (!saved) return;
    // Only parts with a serial above 0 light up; the others stay hidden as set above.
    for (int part = 1; part <= kPresetParts; ++part) show(m_FxObjList.at(part - 1), serialOn(*saved, part) > 0);
    show(m_PresetSoundObj, !holdsNothing(*saved));
}

void PresetListItem::OnClickPart(int part, const UserEquipmentPtr& item) {
    if (!isUnLockActive || !m_InfoData || !item) return;
    // The first tap on a part marks it, and only a second one on the same part sends the request.
    // After a refusal the mark stays, so one more tap tries again.
    if (part != m_SlotSelectIndex) return markForRemoval(part);
    const auto answered = [this](bool isSuccess) {
        if (!isSuccess) return;
        SetRemoveObjEnable(false);
        ACT_UPDATE();
    };
    testPhotonServer::RequestPresetRemove({{m_InfoData->tabId, {m_InfoData->slotId}}}, EquipParts(part), item->Sn,
                                          bound(this, answered));
}

void PresetListItem::OnClickNameChange() {
    if (const auto popup = windows().ShowPopup<PopupPresetChangeName>())
        popup->ChangePresetSlotName(m_refTableData->GroupId, m_refTableData->Id, m_SlotName, ACT_UPDATE);
}

void PresetListItem::OnClickUnLock() {
    if (!m_isUnLock) return toast("EquipmentPreset_Unlock_ToastMsg_Need_Previous_PresetOpen");
    const auto popup = windows().ShowPopup<PopupPresetUnLock>();
    if (!popup) return;
    // The owner hears of the success before the animation starts, while ACT_UPDATE waits for its
    // end.
    popup->SetPresetSlotUnLock(m_refTableData->GroupId, m_refTableData->Id, bound(this, [this] {
                                   ACT_UnLock(true);
                                   m_Lock->Open(ACT_UPDATE);
                               }));
}

}  // namespace zorvane
