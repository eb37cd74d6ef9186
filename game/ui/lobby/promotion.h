#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/account_records.h"

namespace zorvane {

// Of those that run at that moment the first with visits left, or else the first; may be none.
const CrossPromotion* choosePromotion(const std::vector<CrossPromotion>& all, engine::Ticks now);

// A button that advertises another game and rewards a few visits in each period. Does nothing before `Init`.
class Promotion : public engine::Component {
    FIELDS(Promotion, engine::Component, m_btnPromotion, m_LbValue)
public:
    void Init();
    void SetInfo();
    void OnClickPromotion();

private:
    void SetCrossPromotion();

    engine::Ref<engine::Button> m_btnPromotion;
    engine::Ref<engine::Label> m_LbValue;
    std::optional<CrossPromotion> m_CrossPromotion;
};

}  // namespace zorvane
