#include "game/ui/widgets/strips/owned_strip.h"

#include "game/standins/screens.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane {

void OwnedStrip::created() {
    onClick(m_BtnOrder, this, &OwnedStrip::OnClickOrder);
    onClick(m_BtnFilter, this, &OwnedStrip::OnClickFilter);
    onClick(m_BtnSale, this, &OwnedStrip::OnClickSale);
    onClick(m_BtnExpand, this, &OwnedStrip::OnClickExpand);
    SetOrderButtonState();
}

void OwnedStrip::SetOrderButtonState() {
    setText(m_BtnOrderLabel, m_sort.text());
    if (m_BtnOrderArrow) m_BtnOrderArrow->setAngles({0, 0, m_sort.isUp ? 0.f : 180.f});
}

engine::Action<eSORT> OwnedStrip::sortChosen() {
    return engine::bound(this, [this](eSORT kind) { OnSortChosen(kind); });
}

void OwnedStrip::OnSortChosen(eSORT kind) {
    m_sort.choose(kind);
    SetOrderButtonState();
    InitScrollView();
}

void OwnedStrip::expand(bool isAtLimit, void (PopupExpandInven::*prepare)()) {
    if (isAtLimit) return toast("ToastMsg_MaximumSlot");
    if (const auto popup = windows().ShowPopup<PopupExpandInven>()) ((*popup).*prepare)();
}

}  // namespace zorvane
