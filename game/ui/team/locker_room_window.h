#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/team/locker_order.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

class EquipThumbnail;
class PlayerThumbnail;
class TabBar;

enum class eLockerRoomType { Character = 0, Equip = 1 };

// One side of the locker room, the locker or the inventory: a list with its count, order, filter and room.
class LockerRoom : public engine::Component {
    FIELDS(LockerRoom, engine::Component, isLocker, m_ListView, m_CountLabel, m_BtnExpand, m_BtnFilter, m_BtnOrder)
public:
    void UpdateView(eLockerRoomType type);
    void forgetChoices();

    // How the window draws a card of this side.
    engine::Action<PlayerThumbnail&, const UserCharacterPtr&, int> fillCharacter;
    engine::Action<EquipThumbnail&, const UserEquipmentPtr&, int> fillEquipment;

    void created() override;

private:
    void showCharacters(CUIListView::Scroll scroll);
    void showEquipment(CUIListView::Scroll scroll);
    void showCount(size_t held);
    void SetOrderButtonState();
    void OnClickExpand();
    void OnClickFilter();
    void OnClickOrder();
    void OnClickOrderView(eSORT kind);
    SortChoice& sort() { return m_sorts[static_cast<size_t>(m_type)]; }

    bool isLocker = false;
    CUIListView m_ListView;
    engine::Ref<engine::Label> m_CountLabel;
    engine::Ref<engine::Button> m_BtnExpand, m_BtnFilter, m_BtnOrder;

    eLockerRoomType m_type = eLockerRoomType::Character;
    std::array<SortChoice, 2> m_sorts;  // by type
    std::optional<FilterInfo> m_CharFilter;
    EquipFilterInfo m_EquipFilter;
    bool isScrollViewReset = false;  // the next draw begins at the top
};

// Keeps characters and equipment out of the inventory. A tap moves a thing to the other side.
class LockerRoomWindow : public BaseMainWindow {
    FIELDS(LockerRoomWindow, BaseMainWindow, m_Tabs, m_Locker, m_Inventory)
public:
    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;

private:
    void OnClickCharacter() { openTab(eLockerRoomType::Character); }
    void OnClickEquip() { openTab(eLockerRoomType::Equip); }
    void openTab(eLockerRoomType type);
    void UpdateButtonView();
    void UpdateView();

    void InitCharScorllView();
    void InitEquipScrollView();
    void UpdateCharLocker(PlayerThumbnail& card, const UserCharacterPtr& character, int index);
    void UpdateCharInven(PlayerThumbnail& card, const UserCharacterPtr& character, int index);
    void UpdateEquipLocker(EquipThumbnail& card, const UserEquipmentPtr& item, int index);
    void UPdateEquipInven(EquipThumbnail& card, const UserEquipmentPtr& item, int index);
    void showEquipment(EquipThumbnail& card, const UserEquipmentPtr& item, int index,
                       void (LockerRoomWindow::*click)(UserEquipmentPtr));
    void OnPressInvenItem(bool isPress);
    void OnLongPressInvenItem(const UserEquipmentPtr& item, engine::Vec3 cardPlace);

    void OnClickInvenCharItem(UserCharacterPtr data);
    void OnClickLockerCharItem(UserCharacterPtr data);
    void OnClickInvenEquipItem(UserEquipmentPtr data);
    void OnClickLockerEquipItem(UserEquipmentPtr data);
    // Runs the step on the account when the server has agreed, and redraws.
    engine::Action<int> whenMoved(engine::Action<> step);

    engine::Ref<TabBar> m_Tabs;  // by type
    engine::Ref<LockerRoom> m_Locker, m_Inventory;
    ScopedObject m_ToolTip;
    eLockerRoomType m_CurType = eLockerRoomType::Character;
};

}  // namespace zorvane
