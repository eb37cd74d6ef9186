/*
 * Draws the rows of a menu, marks the chosen one and passes clicks on to the owner. SetData brings
 * new rows and starts at the top, while SetButton only moves the mark and leaves the scroll
 * position alone. The arrows are worked out again on each update.
 */
#include "game/ui/shop/shop_side_menu.h"

#include "game/ui/widgets/time_texts.h"

namespace zorvane {

COMPONENT(ShopSideMenuButton)
COMPONENT(ShopSideMenu)

void ShopSideMenuButton::SetInfo(const ShopMenuRow& row, bool isChosen) {
    ActiveButton(isChosen);
    setText(m_MenuName, row.name);
    loadInto(m_Icon, isChosen ? row.iconOn : row.iconOff);
    show(m_EventIcon, row.badge != ShopBadge::None);
    setSprite(m_EventIcon, badgeSprite(row.badge, 1));
    show(m_LbTime, row.end.has_value());
    // The name moves from 2 to 14 when the row also shows a time.
    m_MenuName->object().setPosition({28, row.end ? 14.f : 2.f, 0});
    if (row.end) countDown(m_LbTime, *row.end, clockText);
}

void ShopSideMenu::SetData(int index, std::vector<ShopMenuRow> rows) {
    m_rows = std::move(rows);
    m_selected = index;
    showRows(CUIListView::Scroll::ToStart);
}

void ShopSideMenu::SetButton(int index) {
    m_selected = index;
    showRows(CUIListView::Scroll::Stay);
}

void ShopSideMenu::showRows(CUIListView::Scroll scroll) {
    m_ScrollView.Show<ShopSideMenuButton>("Shop/ShopSideMenuButton", m_rows,
                                          std::bind_front(&ShopSideMenu::UpdateThumbSlot, this), scroll);
    m_ScrollView.SetFocus(m_selected, true);
}

void ShopSideMenu::UpdateThumbSlot(ShopSideMenuButton& button, const ShopMenuRow& row, int index) {
    button.SetInfo(row, index == m_selected);
    button.ACT_CLICK = bound(this, [this, index] { OnClickButton(index); });
}

// An arrow shows once at least half a row is hidden on its side. With rows of 100, contents of 900
// and a frame of 500 scrolled by 30, 30 are hidden above and 370 below, so only the lower arrow
// shows.
void ShopSideMenu::SetArrow() {
    if (m_rows.empty()) return;
    const float halfRow = m_ScrollView.TOTAL_ITEM_HEIGHT() / 2;
    const float above = -m_ScrollView.GetDistance();
    const float below = m_ScrollView.GetContentsSize() - m_ScrollView.m_ItemList->get<ListFrame>()->height - above;
    engine::show(Arrow_Up, above >= halfRow);
    engine::show(Arrow_Down, below >= halfRow);
}

}  // namespace zorvane
