#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/enums.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// One counter of the top bar: how much the player has of some goods, and the way to more.
class OutGameTopBarGoods : public engine::Component {
    FIELDS(OutGameTopBarGoods, engine::Component, m_Panel, m_btnAdd, m_icon, m_lblValue, m_Button)
    HANDLERS(OnClickAdd, OnClickMain)
public:
    // Goods that the table does not know hide the counter.
    void SetUI(GoodsId eGoods, bool useLink);
    void UpdateValue();
    void SetActive(bool isActive);
    bool isShown() const { return m_isActive; }

    void OnClickAdd();
    void OnClickMain();
    void ShowToolTipShoes() { showToolTip("ToolTipShoes"); }
    void ShowToolTipLeagueTicket() { showToolTip("ToolTipLeagueTicket"); }

    void created() override;

private:
    void showToolTip(std::string_view name);

    engine::Ref<engine::Object> m_Panel;
    engine::Ref<engine::Button> m_btnAdd, m_Button;
    engine::Ref<engine::Texture> m_icon;
    engine::Ref<engine::Label> m_lblValue;

    GoodsId m_eGoods = GoodsId::NONE;
    bool m_isActive = true;
    ScopedObject m_toolTip;
};

}  // namespace zorvane
