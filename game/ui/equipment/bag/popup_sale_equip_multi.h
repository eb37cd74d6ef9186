#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/strips/filter_flags.h"

namespace zorvane {

class EquipThumbnail;
struct RewardDatabase;

// Sells many pieces of equipment at once. What is worn, locked or in a preset is listed last and cannot be chosen.
class PopupSaleEquipMulti : public PopupConfirm {
    FIELDS(PopupSaleEquipMulti, PopupConfirm, m_btnAutoSelect, m_btnAutoClear, m_listFilterItem, m_listFilterRare,
           m_listFilterGrade, m_lblTotalValue, m_lblSelectState, m_lblMessage, _ScrollView)
public:
    void Init() override;
    void SetData() { RefreshView(); }
    void RefreshView() { UpdateEquipList(CUIListView::Scroll::ToStart); }

    void OnClickItem(int index, UserEquipmentPtr data);
    void OnClickFilter();
    void OnClickAutoSelect();
    void OnClickAutoClear();
    void OnClickConfirm() override;

    void RequestEquipSale(const UserEquipments& sold);
    void ResultEquipSale(bool isSuccess, const RewardDatabase* reward);

private:
    void UpdateEquipList(CUIListView::Scroll scroll);
    void UpdateEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index);
    void OnPressItem(bool isPress);
    void OnLongPressItem(const UserEquipmentPtr& item, engine::Vec3 cardPlace);
    void RefreshSelectState();
    void add(UserEquipmentPtr item);
    void offerUnlock(UserEquipmentPtr item);

    engine::Ref<engine::Button> m_btnAutoSelect, m_btnAutoClear;
    FlagToggles m_listFilterItem, m_listFilterRare, m_listFilterGrade;
    engine::Ref<engine::Label> m_lblTotalValue, m_lblSelectState, m_lblMessage;
    CUIListView _ScrollView;
    ScopedObject m_ToolTip;

    int MAX_SELL_COUNT = 30;
    UserEquipments m_listUcDataSort;  // as shown
    UserEquipments m_listSelect;      // in the order chosen
};

// Asks before the sale, and warns of what is valuable in it.
class PopupSeleEquipMultiConfirm : public PopupConfirm {
    FIELDS(PopupSeleEquipMultiConfirm, PopupConfirm, m_lblSaleCount, m_lblMessage, m_lblWarning)
public:
    void SetData(const UserEquipments& listSelect);

private:
    engine::Ref<engine::Label> m_lblSaleCount, m_lblMessage, m_lblWarning;
};

}  // namespace zorvane
