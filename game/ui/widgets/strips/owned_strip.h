#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

// A list of what the player owns, with the buttons that sort, filter, sell and make room, as far as its layout has
// them.
class OwnedStrip : public engine::Component {
    FIELDS(OwnedStrip, engine::Component, _ListView, m_BtnOrder, m_BtnFilter, m_BtnExpand, m_BtnSale, m_lblItemCount)
public:
    // Reads the account anew and shows the list from its start.
    virtual void InitScrollView() = 0;
    void SetOrderButtonState();

    void created() override;

protected:
    virtual void OnClickOrder() = 0;
    virtual void OnClickFilter() {}
    virtual void OnClickSale() {}
    virtual void OnClickExpand() = 0;
    virtual void OnSortChosen(eSORT kind);

    engine::Action<eSORT> sortChosen();

    CUIListView _ListView;
    engine::Ref<engine::Button> m_BtnOrder;
    engine::Ref<engine::Label> m_lblItemCount;
    SortChoice m_sort;

private:
    engine::Ref<engine::Button> m_BtnFilter, m_BtnExpand, m_BtnSale;
};

}  // namespace zorvane
