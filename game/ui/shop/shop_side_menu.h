#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

struct ShopMenuRow {
    std::string name;
    std::string iconOn, iconOff;
    ShopBadge badge = ShopBadge::None;
    std::optional<engine::Ticks> end;  // of the server's clock: the row counts down to it
};

// One row of the menu.
class ShopSideMenuButton : public Button_ChangeState {
    FIELDS(ShopSideMenuButton, Button_ChangeState, m_MenuName, m_Icon, m_EventIcon, m_LbTime)
public:
    void SetInfo(const ShopMenuRow& row, bool isChosen);

private:
    engine::Ref<engine::Label> m_MenuName, m_LbTime;
    engine::Ref<engine::Texture> m_Icon;
    engine::Ref<engine::Sprite> m_EventIcon;
};

// The menu beside the shop's tabs, the pages of packages and the timed offers. Arrows tell where there is more of it.
class ShopSideMenu : public engine::Component {
    FIELDS(ShopSideMenu, engine::Component, m_ScrollView, Arrow_Up, Arrow_Down)
public:
    void SetData(int index, std::vector<ShopMenuRow> rows);
    // A click chooses nothing by itself: the owner does, with this.
    void SetButton(int index);
    int SelectIndex() const { return m_selected; }

    engine::Action<int> ACT_CLICK_MENU;

    void update() override { SetArrow(); }

private:
    void showRows(CUIListView::Scroll scroll);
    void UpdateThumbSlot(ShopSideMenuButton& button, const ShopMenuRow& row, int index);
    void OnClickButton(int index) { ACT_CLICK_MENU(index); }
    void SetArrow();

    CUIListView m_ScrollView;
    engine::Ref<engine::Object> Arrow_Up, Arrow_Down;
    std::vector<ShopMenuRow> m_rows;
    int m_selected = 0;
};

}  // namespace zorvane
