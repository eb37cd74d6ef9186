#pragma once

#include "engine/widgets/calls.h"

namespace engine {

// A choice among texts. A click takes the next one, which the label on its object or below it shows.
class PopupList : public Component {
    FIELDS(PopupList, Component, items, onChange)
    HANDLERS(OnClick)
public:
    std::vector<std::string> items;
    Event onChange;

    std::string_view value() const { return m_chosen < items.size() ? items[m_chosen] : std::string_view(); }
    void clear();
    void started() override { showValue(); }
    void OnClick();

private:
    void showValue();

    size_t m_chosen = 0;
};

}  // namespace engine
