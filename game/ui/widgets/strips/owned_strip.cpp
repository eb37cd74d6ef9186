/*
 * Wires the buttons common to the strips of owned things and carries a sort choice through: the
 * chosen kind changes m_sort, then the order button and the list are brought up to date from it.
 * Derived strips supply the list and the click handlers.
 */
#include "game/ui/widgets/strips/owned_strip.h"

#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/strips/scroll_order_view.h"

namespace zorvane {

void OwnedStrip::created() {
    onClick(m_BtnOrder, this, &OwnedStrip::OnClickOrder);
    onClick(m_BtnFilter, this, &OwnedStrip::OnClickFilter);
    onClick(m_BtnSale, this, &OwnedStrip::OnClickSale);
    onClick(m_BtnExpand, this, &OwnedStrip::OnClickExpand);
    SetOrderButtonState();
}

void OwnedStrip::SetOrderButtonState() { showOrder(m_BtnOrder, m_sort); }

engine::Action<eSORT> OwnedStrip::sortChosen() {
    return engine::bound(this, [this](eSORT kind) { OnSortChosen(kind); });
}

void OwnedStrip::OnSortChosen(eSORT kind) {
    // Must come first, as both calls below work from m_sort.
    m_sort.choose(kind);
    SetOrderButtonState();
    InitScrollView();
}

}  // namespace zorvane
