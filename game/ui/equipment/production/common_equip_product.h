/*
 * Holds the state of the workshop window and the handlers that change it. The public handlers set
 * the mode, part, grade or sort order, and the private refresh methods draw the window from these
 * fields and from the two views. InitScrollView is the common end of most paths: it rebuilds the
 * list of items before showing it.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

class Button_ChangeState;
class Common_EquipProduct_Compose;
class Common_EquipProduct_Upgrade;
class EquipThumbnail;
class ScrollView_Equip_Tab;

// The workshop: on the left the recipes or the composition, on the right the equipment that they can use. Only a
// shortcut leads to the composition.
class Common_EquipProduct : public BaseMainWindow {
    FIELDS(Common_EquipProduct, BaseMainWindow, m_btnModeUpgrade, m_Tab_Parts, m_ViewUpgrade, m_ViewCompose,
           m_ScrollView, m_ScroolView_Msg, m_Top_Upgrade, m_Top_Compose, m_ScrollView_Tab, m_List_Tab_Grade,
           m_ScroolView_Tab_Msg, m_ScrollView_Bottom, m_btnAllRelease, m_btnAutoJoin, m_btnDeselect, m_btnOrder)

public:
    // UPGRADE is the mode at the start and again after the window is left.
    enum class eMODE { UPGRADE = 0, COMPOSE = 1 };

    void Init() override;
    void SetEnterState(const std::string& Depth1, const std::string& Depth2) override;
    void OnEnterWindow() override;
    void OnPauseWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    // Goes back to the start of the list, as its content may have changed; RefreshScrollView is
    // the one that keeps the position.
    void RefreshInventory() { InitScrollView(); }

    void OnClickTabModeUpgrade() { UpdateTabMode(eMODE::UPGRADE); }
    void OnClickTabModeCompose() { UpdateTabMode(eMODE::COMPOSE); }
    void OnClickPartsTab(PARTS part);
    void OnClickTabGrade(int grade);
    void OnClickOrder();
    void OnClickOrderView(eSORT kind);
    void OnClickAllRelease();
    void OnClickAutoJoin();
    // The index is not used; the item alone decides what happens.
    void OnClickItem(int index, UserEquipmentPtr item);
    void EquipLockRelease(int64_t serial);

private:
    bool isComposing() const { return m_eMode == eMODE::COMPOSE; }
    void initButton();
    void InitInvenTab();
    void UpdateInvenTab(int grade);
    void SetOrderButtonState();
    void ShowEquipLockPopup(UserEquipmentPtr item);
    void RefreshScrollView() { InitScrollView(CUIListView::Scroll::Stay); }
    void UpdateTabMode(eMODE mode);
    void UpdateProductTab();
    void RefreshLeftView();
    void UpdateViewEquipUpgrade();
    void UpdateViewEquipCompose();
    // Fills m_listUeDataSort anew on each call, so changes to that list made elsewhere do not
    // last.
    void InitScrollView(CUIListView::Scroll scroll = CUIListView::Scroll::ToStart);
    void UpdateInvenTabState();
    void UpdateInvenBottomState();
    void UpdateScrollList();
    void UpdateThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index);

    engine::Ref<Button_ChangeState> m_btnModeUpgrade;
    std::vector<engine::Ref<ScrollView_Equip_Tab>> m_Tab_Parts;
    engine::Ref<Common_EquipProduct_Upgrade> m_ViewUpgrade;
    engine::Ref<Common_EquipProduct_Compose> m_ViewCompose;
    CUIListView m_ScrollView;
    engine::Ref<engine::Label> m_ScroolView_Msg;
    engine::Ref<engine::Object> m_Top_Upgrade, m_Top_Compose, m_ScrollView_Tab, m_ScroolView_Tab_Msg,
        m_ScrollView_Bottom;
    std::vector<engine::Ref<Button_ChangeState>> m_List_Tab_Grade;  // all, then by grade
    engine::Ref<engine::Button> m_btnAllRelease, m_btnAutoJoin, m_btnDeselect, m_btnOrder;

    eMODE m_eMode = eMODE::UPGRADE;
    PARTS m_eParstTab = PARTS::ARMOR;
    // Equals the position of the active grade tab; 0 means all grades. Choosing a part sets it
    // back to 0.
    int m_TabGrade = 0;
    // The items now on show, filtered and sorted. Automatic joining draws on this list too, not on
    // everything owned.
    UserEquipments m_listUeDataSort;
    // Starts with grade upwards and is not reset when the window is left.
    SortChoice m_sort{eSORT::GRADE, true};
    // Set by a pause, used up by the next start and cleared on exit, so an old pause cannot cause
    // a redraw on a later visit.
    bool isPause = false;
};

}  // namespace zorvane
