/*
 * Draws the panel for one piece of equipment and sends what the player does with it.
 * EquipDetailBase holds the item, rereads it at the end of the frame in which it is enabled, and
 * handles closing and selling; EquipDetailView adds stats, wearer and growth,
 * EquipDetailView_GrowStone only a price. Data comes in through SetData, which stores the item
 * with showItem before anything is drawn from it. After a lock, wear or preset reply the item is
 * looked up again by its serial, and ACT_REFRESH passes on changes to what is worn or in presets.
 */
#include "game/ui/equipment/detail/equip_detail_view.h"

#include "game/account/areas/equip_presets.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/equipment_requests.h"
#include "game/net/requests/preset_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/growth/common_equip_level_up.h"
#include "game/ui/equipment/growth/common_equip_reinforce.h"
#include "game/ui/equipment/node_map/equip_node_map_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::Ref;

COMPONENT(Stat_Item)
COMPONENT(EquipDetailView)
COMPONENT(EquipDetailView_GrowStone)

using ZorvaneUtil::SetButtonEnable;

namespace {

// All that the character is to wear once the item is put on, or taken off.
std::vector<int64_t> outfitAfter(const UserCharacterInfo& character, const UserEquipmentInfoData& item) {
    using enum PARTS;
    // The item's own part is skipped in both cases, since the old piece there goes either way.
    // With armor 11 and gloves 12 worn, putting on gloves 20 gives 11 and 20; taking off gloves 12
    // gives just 11.
    std::vector<int64_t> serials;
    for (const PARTS part : {ARMOR, GLOVES, HAIRBAND, WAISTBAND, SHOES, RING})
        if (const auto worn = character.GetUserEquipmentInfoData(part); worn && part != item.TABLE().PART_TYPE())
            serials.push_back(worn->Sn);
    if (!item.IsEquiped()) serials.push_back(item.Sn);
    return serials;
}

template <class Window>
void openWith(UserEquipmentPtr item) {
    if (const auto window = windows().PushWindow<Window>()) window->SetData(std::move(item));
}

}  // namespace

void EquipDetailBase::created() { onClick(m_btnClose, this, &EquipDetailBase::OnClickClose); }

void EquipDetailBase::enabled() { m_rereading = run(coReread()); }

// The cards below come into sight after the panel, and ignore a draw until then.
engine::Routine EquipDetailBase::coReread() {
    co_await engine::endOfFrame();
    RefreshData();
}

void EquipDetailBase::showItem(UserEquipmentPtr item) {
    // A reread still waiting would end in RefreshData, which passes no second item, and so wipe
    // the comparison about to be set.
    m_rereading.stop();
    m_EquipInfo = std::move(item);
    m_Heading->Show(m_EquipInfo);
}

UserEquipmentPtr EquipDetailBase::currentItem() const { return m_EquipInfo ? ownedItem(m_EquipInfo->Sn) : nullptr; }

void EquipDetailBase::OnClickClose() {
    // The handler of ACT_CLOSE may destroy the panel itself, so afterwards only this local
    // reference is tested, and no member is touched.
    const Ref<engine::Object> panel = &object();
    ACT_CLOSE();
    if (panel) panel->destroyNow();
}

void EquipDetailBase::offerSale() {
    const auto popup = windows().ShowPopup<PopupSaleEquip>();
    if (!popup) return;
    const auto sold = bound(this, [this](bool isSuccess, const RewardDatabase* gains) {
        if (!isSuccess) return;
        // This destroys the panel, so from here on only the argument gains is used.
        OnClickClose();
        if (gains) ShowRewardPopup(*gains, "Commodity_PopupTop_Notice");
    });
    popup->ACT_CONFIRM = [sold](UserEquipmentPtr item) { testPhotonServer::RequestSellEquipItem({item->Sn}, sold); };
    popup->SetData(m_EquipInfo);
}

void Stat_Item::Show(const Stat& stat, const Stat& other) {
    setText(label, stat ? stat->Label : "");
    setText(value, stat ? statValueText(*stat) : "");
    // The arrow needs both stats. A value of 120 against 100 gets Icon1, 80 against 100 Icon2 and
    // equal values Icon3.
    show(Arrow, stat && other);
    if (!stat || !other) return;
    setSprite(Arrow, stat->Value > other->Value   ? "Manager_UpDown_Icon1_JP"
                     : stat->Value < other->Value ? "Manager_UpDown_Icon2_JP"
                                                  : "Manager_UpDown_Icon3_JP");
}

void EquipDetailView::created() {
    EquipDetailBase::created();
    // Wraps each handler in a test for an item, which lets the handlers below use m_EquipInfo
    // without asking.
    const auto bind = [this](const Ref<engine::Button>& button, void (EquipDetailView::*handler)()) {
        onClick(button, this, [this, handler] {
            if (m_EquipInfo) (this->*handler)();
        });
    };
    bind(m_btnLock, &EquipDetailView::OnClickLock);
    bind(m_btnTrash, &EquipDetailView::onClickTrash);
    bind(m_btnLevelUp, &EquipDetailView::OnClickLevelUp);
    bind(m_btnEnchant, &EquipDetailView::OnClickEnchant);
    bind(m_btnSkillOpen, &EquipDetailView::OnClickSkillOpen);
    bind(m_btnEquip, &EquipDetailView::OnClickEquip);
    bind(m_btnRemovePreset, &EquipDetailView::OnClickRemovePreset);
}

void EquipDetailView::SetData(UserEquipmentPtr inInfo, UserCharacterPtr inEquipTargetPlayer) {
    SetData(std::move(inInfo), nullptr, std::move(inEquipTargetPlayer));
}

void EquipDetailView::SetData(UserEquipmentPtr inInfo, UserEquipmentPtr inInfoOther,
                              UserCharacterPtr inEquipTargetPlayer) {
    // Goes first, because what follows reads m_EquipInfo. Without an item the stats are emptied,
    // while the buttons keep their last state.
    showItem(std::move(inInfo));
    m_EquipTargetPlayer = std::move(inEquipTargetPlayer);
    const UserCharacterPtr wearer = m_EquipInfo ? m_EquipInfo->GetEquipmentCharracterData() : nullptr;
    show(m_PlayerThumb, wearer != nullptr);
    m_PlayerThumb->UpdateView(wearer);
    showStats(inInfoOther);
    if (m_EquipInfo) showButtons(*m_EquipInfo);
}

void EquipDetailView::RefreshData() { SetData(currentItem(), m_EquipTargetPlayer); }

void EquipDetailView::showButtons(const UserEquipmentInfoData& item) {
    const ItemEquipInfo& row = item.TABLE();
    // An id of 0 suits any target; an id of 7 suits only a character whose CharPersonId is 7.
    // Without a target nothing can be put on, though a worn piece can still be taken off.
    const bool suitsTarget =
        m_EquipTargetPlayer && (row.USE_PERSONAL_ID() == 0 ||
                                row.USE_PERSONAL_ID() == m_EquipTargetPlayer->m_refCharacterTableData->CharPersonId);
    setCaption(m_btnEquip, GetUIText(item.IsEquiped() ? "Commodity_Button_WearOff" : "Commodity_Button_Wear"));
    SetButtonEnable(m_btnEquip, item.IsEquiped() || suitsTarget);

    const bool isRing = row.PART_TYPE() == PARTS::RING, grows = row.ABLE_TO_GROW();
    show(m_btnSkillOpen, isRing);
    show(m_btnLevelUp, !isRing);
    show(m_btnEnchant, !isRing);
    // An item at its top level passes false and true, one that cannot grow false and false, so the
    // two cases stay distinct.
    SetButtonEnable(m_btnLevelUp, grows && !item.IsLevelMax(), grows);
    SetButtonEnable(m_btnEnchant, grows && !item.isReinforceMax(), grows);
    SetButtonEnable(m_btnRemovePreset, item.IsPreset(), true);
    setSprite(m_LockIcon, item.IsLock ? "Manager_Lock_Icon_On_JP" : "Manager_Lock_Icon_Off_JP");
}

void EquipDetailView::showStats(const UserEquipmentPtr& other) {
    using Stat = Stat_Item::Stat;
    using StatInfo = UserEquipmentInfoData::StatInfo;
    const auto mainOf = [](const UserEquipmentPtr& item) { return item ? Stat(item->STAT_MAIN()) : Stat(); };
    const auto optionsOf = [](const UserEquipmentPtr& item) {
        return item ? item->STAT_OPTION() : std::vector<StatInfo>();
    };
    m_Main_Stat->Show(mainOf(m_EquipInfo), mainOf(other));

    const std::vector<StatInfo> options = optionsOf(m_EquipInfo), others = optionsOf(other);
    // Runs over the slots of the layout: slots without an option are emptied, and options beyond
    // the last slot are not shown.
    for (size_t i = 0; i < m_list_Option_Stat.size(); ++i) {
        const Stat option = i < options.size() ? Stat(options[i]) : Stat();
        // Options are compared by type, not by position: the first here may meet the third of the
        // other item. With no match the slot gets no arrow.
        const auto alike = option ? std::ranges::find(others, option->eType, &StatInfo::eType) : others.end();
        m_list_Option_Stat[i]->Show(option, alike != others.end() ? Stat(*alike) : Stat());
    }
}

void EquipDetailView::OnClickLock() {
    testPhotonServer::RequestEquipItemLock(m_EquipInfo, bound(this, [this](bool isSuccess) {
                                               if (isSuccess) RefreshData();
                                           }));
}

void EquipDetailView::onClickTrash() {
    // The first reason found is the only one told: a piece both locked and worn is reported as
    // locked.
    if (m_EquipInfo->IsLock) return toast("ToastMsg_LockedEquip");
    if (m_EquipInfo->IsEquiped()) return toast("ToastMsg_WearingEquip");
    if (m_EquipInfo->IsPreset()) return toast("EquipmentPreset_ToastMsg_Registered_Item_No_Sell");
    offerSale();
}

void EquipDetailView::OnClickLevelUp() {
    if (m_EquipInfo->IsLevelMax()) return toast("ToastMsg_AchievementMaximumLevel");
    openWith<Common_EquipLevelUp>(m_EquipInfo);
}

void EquipDetailView::OnClickEnchant() {
    if (m_EquipInfo->isReinforceMax()) return toast("ToastMsg_AchievementReinforceLevel");
    openWith<Common_EquipReinforce>(m_EquipInfo);
}

void EquipDetailView::OnClickSkillOpen() { openWith<EquipNodeMapWindow>(m_EquipInfo); }

void EquipDetailView::OnClickEquip() {
    // A worn piece comes off whoever wears it, even when the panel was opened for another
    // character; a loose one goes to the target.
    const UserCharacterPtr character =
        m_EquipInfo->IsEquiped() ? m_EquipInfo->GetEquipmentCharracterData() : m_EquipTargetPlayer;
    if (!character) return;
    const auto changed = bound(this, [this](bool isSuccess) {
        if (!isSuccess) return;
        // The handler of ACT_REFRESH may destroy this panel; self then tests false and the redraw
        // is skipped.
        const Ref<EquipDetailView> self = this;
        ACT_REFRESH();
        if (self) RefreshData();
    });
    // Replies replace characters: the one that the panel was given may no longer tell what it wears.
    const UserCharacterPtr current = account().userData.GetUserCharacter(character->Sn);
    if (current)
        testPhotonServer::RequestEquipItemMultiEquip(current->Sn, outfitAfter(*current, *m_EquipInfo), changed);
}

void EquipDetailView::OnClickRemovePreset() {
    // Serial, part and places are copied because the player confirms later, when the panel may
    // show another piece.
    const int64_t serial = m_EquipInfo->Sn;
    const PARTS part = m_EquipInfo->currentParts;
    const auto places = account().presets.GetEquipPresetTabSlotInfo(serial, part);
    if (places.empty()) return;
    if (!m_EquipInfo->IsPreset()) return toast("EquipmentPreset_ToastMsg_No_Register_Preset_Item");

    const auto answered = bound(this, [this](bool isSuccess) {
        // Redrawn on failure too, and before ACT_REFRESH, whose handler may destroy the panel;
        // only the toast waits for success.
        RefreshData();
        ACT_REFRESH();
        if (isSuccess) toast("EquipmentPreset_DeleteItemData_FromAllPreset_ToastMsg_DeleteSuccess");
    });
    const auto remove = [=] { testPhotonServer::RequestPresetRemove(places, EquipParts(part), serial, answered); };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("EquipmentPreset_PopUp_DeleteItemData_FromAllPreset_Notice"), remove,
                                      {}, GetUIText("Commodity_Button_Remove"));
}

void EquipDetailView_GrowStone::created() {
    EquipDetailBase::created();
    onClick(m_btnSell, this, &EquipDetailView_GrowStone::OnClickSell);
}

void EquipDetailView_GrowStone::SetData(UserEquipmentPtr inInfo) {
    showItem(std::move(inInfo));
    if (m_EquipInfo) showSalePrice(*m_EquipInfo, m_Sell_Icon, m_Sell_Value);
}

void EquipDetailView_GrowStone::OnClickSell() {
    // Only the lock bars a sale here; wear and presets are not asked about.
    if (m_EquipInfo) m_EquipInfo->IsLock ? toast("ToastMsg_LockedEquip") : offerSale();
}

}  // namespace zorvane
