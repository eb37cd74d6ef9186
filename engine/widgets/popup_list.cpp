/*
 * Steps through the texts at each click, from the last back to the first, and updates the label
 * before telling the handlers.
 */
#include "engine/widgets/popup_list.h"

#include "engine/widgets/label.h"

namespace engine {

COMPONENT(PopupList)

void PopupList::clear() {
    items.clear();
    m_chosen = 0;
    showValue();
}

void PopupList::OnClick() {
    if (items.empty()) return;
    m_chosen = (m_chosen + 1) % items.size();
    showValue();
    onChange(*this);
}

void PopupList::showValue() { setText(object().getBelow<Label>(), value()); }

}  // namespace engine
