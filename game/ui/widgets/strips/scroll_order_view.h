#pragma once

#include <initializer_list>

#include "engine/widgets/basic_widgets.h"
#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

// Unfolds from a list's order button, tells the chosen kind and is gone. A tap beside it chooses nothing.
class SortMenu : public engine::Component {
    FIELDS(SortMenu, engine::Component, m_btnBackground, m_btnRare, m_btnGrade, m_btnLevel, m_btnBP, m_btnReinforce,
           m_btnAcquire)
public:
    engine::Action<eSORT> ACT_CLICK;

    void created() override;
    void disabled() override { object().destroy(); }  // a window that is kept must not come back with it

protected:
    // Shows these from the top to the bottom and hides the others; None keeps a place free.
    void unfold(std::initializer_list<eSORT> kinds, bool isUpFlow);

private:
    std::array<std::pair<eSORT, engine::Ref<engine::Button>>, 6> buttons() const;

    engine::Ref<engine::Button> m_btnBackground, m_btnRare, m_btnGrade, m_btnLevel, m_btnBP, m_btnReinforce,
        m_btnAcquire;
};

class ScrollOrderView : public SortMenu {
    FIELDS(ScrollOrderView, SortMenu)
public:
    void SetData(bool isChar, bool isUpFlow);
};

class ScrollOrderView_Equip : public SortMenu {
    FIELDS(ScrollOrderView_Equip, SortMenu)
public:
    void SetData(bool isUpFlow);
};

class ScrollOrderView_Extract : public SortMenu {
    FIELDS(ScrollOrderView_Extract, SortMenu)
public:
    void SetData(bool isChar, bool isUpFlow);
};

// Writes the kind of an order and turns its arrow.
void showOrder(const engine::Ref<engine::Label>& label, const engine::Ref<engine::Object>& arrow, std::string_view kind,
               bool isUp);
// The same on a button of the template "UI/OrderButton".
void showOrder(const engine::Ref<engine::Button>& orderButton, SortChoice sort);

//     openSortMenu<ScrollOrderView>(m_btnOrder, bound(this, [this](eSORT kind) { ... }))->SetData(true, true);
engine::Ref<engine::Object> openSortMenu(std::string_view name, const engine::Ref<engine::Button>& orderButton,
                                         engine::Action<eSORT> chosen);
template <class Menu>
engine::Ref<Menu> openSortMenu(const engine::Ref<engine::Button>& orderButton, engine::Action<eSORT> chosen) {
    const engine::Ref<engine::Object> menu = openSortMenu(engine::typeName<Menu>(), orderButton, std::move(chosen));
    return menu->get<Menu>();
}

}  // namespace zorvane
