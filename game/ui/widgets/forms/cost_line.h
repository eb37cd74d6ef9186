#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/enums.h"

namespace zorvane {

// "120 / 300", with the first number in red when it is the smaller one.
std::string heldAndNeededText(int64_t held, int64_t needed);

// What something costs, beside its icon and in red when the player has too little. Template "UI/CostLine".
class CostLine : public engine::Component {
    FIELDS(CostLine, engine::Component, showsHeld, m_icon, m_lblCost)
public:
    // Of goods or a sub item. True when the player can pay.
    bool Show(ProductType type, int id, int64_t needed);
    bool Show(GoodsId goods, int64_t needed) { return Show(ProductType::GOODS, static_cast<int>(goods), needed); }

private:
    bool showsHeld = true;
    engine::Ref<engine::Texture> m_icon;
    engine::Ref<engine::Label> m_lblCost;
};

}  // namespace zorvane
