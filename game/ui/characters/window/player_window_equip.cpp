/*
 * Runs the equipment tab: worn items by part on the left, the equipment list or the presets on the
 * right, and a detail view that can take the place of either half. m_DetailView_Left and
 * m_DetailView_Right double as the record of which views are open; the OnHide handlers clear them
 * and bring the covered half back. Changes reported by a detail view or the presets, and
 * successful equip requests, end in RefreshData, which closes both views before the base class
 * takes over.
 */
#include "game/ui/characters/window/player_window_equip.h"

#include <algorithm>

#include "game/account/models/user_character_info.h"
#include "game/account/sorted_lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/equipment/detail/equip_detail_view.h"
#include "game/ui/equipment/presets/equip_preset.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/strips/scroll_view_equip.h"

namespace zorvane {

using engine::bound;
using engine::Ref;

COMPONENT(PlayerWindow_Equip)

namespace {

constexpr PARTS kParts[] = {PARTS::ARMOR, PARTS::GLOVES, PARTS::WAISTBAND, PARTS::HAIRBAND, PARTS::SHOES, PARTS::RING};
constexpr float kDetailScale = 0.85f;

// PARTS counts from 1 and the widget lists from 0, so the part with value 1 is found at index 0.
size_t placeOf(PARTS part) { return static_cast<size_t>(part) - 1; }

// Takes the reference by value, because the ACT_CLOSE handlers set the member to null and the view
// is still needed until the call returns.
void close(Ref<EquipDetailView> view) {
    if (view) view->OnClickClose();
}

// None when the view is closed or its item is gone.
UserEquipmentPtr currentItemOf(const Ref<EquipDetailView>& view) {
    return view && view->INFO() ? account().userData.GetUserEquipmentItem(view->INFO()->Sn) : nullptr;
}

}  // namespace

std::vector<int64_t> autoEquipment(const UserCharacterInfo& character) {
    UserEquipments candidates = GetUserEquipmentItemListSort(eSORT::RARE, false);
    // Drops what is worn by anyone, growstones, and items tied to another person. A personal id of
    // 0 means that the item is tied to nobody.
    std::erase_if(candidates, [&](const UserEquipmentPtr& item) {
        const int person = item->TABLE().USE_PERSONAL_ID();
        return item->IsEquiped() || item->TABLE().IS_GROWSTONE() ||
               (person != 0 && person != character.m_refCharacterTableData->CharPersonId);
    });
    std::vector<int64_t> serials;
    for (const PARTS part : kParts) {
        // Takes the first match, so the order of the sorted list decides which item counts as
        // best.
        const auto best =
            std::ranges::find(candidates, part, [](const auto& item) { return item->TABLE().PART_TYPE(); });
        // A worn item keeps its place even if a candidate comes earlier in the sorting. With armor
        // worn and gloves empty, the result holds the worn armor and the first free gloves; a part
        // with neither adds nothing.
        if (const UserEquipmentPtr worn = character.GetUserEquipmentInfoData(part))
            serials.push_back(worn->Sn);
        else if (best != candidates.end())
            serials.push_back((*best)->Sn);
    }
    return serials;
}

void PlayerWindow_Equip::Init() {
    for (const PARTS part : kParts)
        onClick(m_listEquipSlot.at(placeOf(part)), this, [this, part] { OnClickEquipSlot(part); });
    onClick(m_btnAutoPurge, this, &PlayerWindow_Equip::OnClickAutoPurge);
    onClick(m_btnAutoEquip, this, &PlayerWindow_Equip::OnClickAutoEquip);
    onClick(m_btnPreset, this, &PlayerWindow_Equip::OnClickPreset);
    onClick(m_BtnBackPanel, this, &PlayerWindow_Equip::OnClickBackPanel);
    setPresetMode(false);
}

void PlayerWindow_Equip::SetData(UserCharacterPtr inData, const std::string& arg0) {
    // Has to come before the base class call: it compares the character shown so far with the new
    // one, and inData is moved from on the next line.
    RefreshDetailView(inData);
    BasePlayerSubView::SetData(std::move(inData), arg0);
    if (!m_PlayerData) return;
    showWorn();
    m_Preset->SetCharacterSn(m_PlayerData->Sn);
    if (isPreset) return refreshPresets();
    // Without a part name the list keeps the tab it is on.
    InitScrollView(arg0.empty() ? m_ScrollView->TAB_TYPE() : ZorvaneUtil::EnumParse<PARTS>(arg0));
}

void PlayerWindow_Equip::RefreshData() {
    close(m_DetailView_Left);
    close(m_DetailView_Right);
    BasePlayerSubView::RefreshData();
}

void PlayerWindow_Equip::InitScrollView(PARTS eTab) {
    // An open detail view occupies the list's place, so the list must stay hidden;
    // OnHideEquipDetailViewRight shows it again.
    if (m_DetailView_Right) return;
    show(m_ScrollView);
    m_ScrollView->SetData(eTab, bound(this, [this](UserEquipmentPtr item) { OnClickInventoryItem(item); }));
}

void PlayerWindow_Equip::showWorn() {
    if (!m_PlayerData) return;
    for (const PARTS part : kParts) EquipedUpdate(part);
}

void PlayerWindow_Equip::EquipedUpdate(PARTS part) {
    const UserEquipmentPtr item = m_PlayerData->GetUserEquipmentInfoData(part);
    const Ref<EquipThumbnail>& card = m_listWorn.at(placeOf(part));
    // The empty-slot button and the item card share one place, and exactly one of them is shown.
    show(m_listEquipSlot.at(placeOf(part)), !item);
    show(card, bool(item));
    if (!item) return card->Init();
    card->UpdateButton(static_cast<int>(part), item,
                       bound(this, [this](int, UserEquipmentPtr worn) { OnClickEquipButton(worn); }));
}

void PlayerWindow_Equip::setPresetMode(bool isOn) {
    isPreset = isOn;
    show(m_Preset, isOn);
    show(m_BtnBackPanel, isOn);
    show(m_ScrollView, !isOn);
    // The caption names the mode that the next click leads to, not the present one.
    setCaption(m_btnPreset, GetUIText(isOn ? "Player_TabName_Equipment" : "Commodity_Button_Preset"));
}

void PlayerWindow_Equip::refreshPresets() {
    m_Preset->SetRemoveObjDisable();
    m_Preset->RefreshData();
}

void PlayerWindow_Equip::RefreshDetailView(const UserCharacterPtr& inData) {
    // Open views survive only a reload of the same character, matched by serial. For another
    // character, or none, both are closed, as is a view whose item the account no longer has.
    const bool isSame = m_PlayerData && inData && m_PlayerData->Sn == inData->Sn;
    const UserEquipmentPtr left = isSame ? currentItemOf(m_DetailView_Left) : nullptr;
    const UserEquipmentPtr right = isSame ? currentItemOf(m_DetailView_Right) : nullptr;
    left ? ShowEquipDetailViewLeft(left) : close(m_DetailView_Left);
    right ? ShowEquipDetailViewRight(right) : close(m_DetailView_Right);
}

bool PlayerWindow_Equip::openDetailView(Ref<EquipDetailView>& view, Ref<engine::Object> slot) {
    // An open view is reused and merely gets new data from the caller.
    if (view) return true;
    const auto made =
        zvResourceManager::ins()->Instantiate("EquipDetailView", slot, false, eResourceUseType::OutGame_Common);
    if (made) view = made->get<EquipDetailView>();
    // The view was null on entry, so passing this check also proves that made is set.
    if (!view) return false;
    made->setScale(engine::Vec3{1, 1, 1} * kDetailScale);
    view->ACT_REFRESH = bound(this, [this] { RefreshData(); });
    return true;
}

void PlayerWindow_Equip::ShowEquipDetailViewLeft(const UserEquipmentPtr& item) {
    if (!openDetailView(m_DetailView_Left, m_EquipViewSlot_Left)) return;
    m_DetailView_Left->SetData(item, m_PlayerData);
    m_DetailView_Left->ACT_CLOSE = bound(this, [this] { OnHideEquipDetailViewLeft(); });
    hide(m_EquipSlotView);
}

void PlayerWindow_Equip::ShowEquipDetailViewRight(const UserEquipmentPtr& item) {
    if (!openDetailView(m_DetailView_Right, m_EquipViewSlot_Right)) return;
    // If the part is already occupied, the worn item opens on the left and is also handed to the
    // right view, so that the two can be compared.
    if (const UserEquipmentPtr worn = m_PlayerData->GetUserEquipmentInfoData(item->TABLE().PART_TYPE())) {
        ShowEquipDetailViewLeft(worn);
        m_DetailView_Right->SetData(item, worn, m_PlayerData);
    } else {
        m_DetailView_Right->SetData(item, m_PlayerData);
    }
    m_DetailView_Right->ACT_CLOSE = bound(this, [this] { OnHideEquipDetailViewRight(); });
    hide(m_ScrollView);
}

void PlayerWindow_Equip::OnHideEquipDetailViewLeft() {
    m_DetailView_Left = nullptr;
    show(m_EquipSlotView);
    showWorn();
}

void PlayerWindow_Equip::OnHideEquipDetailViewRight() {
    m_DetailView_Right = nullptr;
    show(m_ScrollView);
    m_ScrollView->initSelectItem();
}

void PlayerWindow_Equip::OnClickInventoryItem(const UserEquipmentPtr& item) {
    // An item worn by this character belongs to the left half; free items and those worn by other
    // characters open on the right.
    if (item->GetEquipmentCharracterSn() != m_PlayerData->Sn) return ShowEquipDetailViewRight(item);
    ShowEquipDetailViewLeft(item);
    // The list stays in sight in this case, so its selection is reset now instead of when a right
    // view closes.
    m_ScrollView->initSelectItem();
}

void PlayerWindow_Equip::OnClickEquipButton(const UserEquipmentPtr& item) {
    ShowEquipDetailViewLeft(item);
    // Also turns the list to the same part, so that the alternatives to the worn item are at hand.
    OnClickEquipSlot(item->TABLE().PART_TYPE());
}

void PlayerWindow_Equip::OnClickEquipSlot(PARTS part) {
    close(m_DetailView_Right);
    setPresetMode(false);
    m_ScrollView->SetTab(part);
}

void PlayerWindow_Equip::OnClickPreset() {
    // Closed before the mode changes, because the right view's close handler shows the list, and
    // setPresetMode must have the last word on that.
    close(m_DetailView_Right);
    setPresetMode(!isPreset);
    if (!isPreset) return RefreshData();
    m_Preset->SetData(bound(this, [this] { RefreshData(); }));
}

void PlayerWindow_Equip::OnClickBackPanel() {
    if (isPreset) m_Preset->SetRemoveObjDisable();
}

void PlayerWindow_Equip::RequestAutoEquipAll() { wear(autoEquipment(*m_PlayerData)); }

// The serials describe the whole outfit: autoEquipment repeats what is already worn, and
// RequestAutoPurgeAll passes an empty list to take everything off. The tab is reloaded only on
// success.
void PlayerWindow_Equip::wear(std::vector<int64_t> serials) {
    testPhotonServer::RequestEquipItemMultiEquip(m_PlayerData->Sn, std::move(serials), bound(this, [this](bool ok) {
                                                     if (ok) RefreshData();
                                                 }));
}

}  // namespace zorvane
