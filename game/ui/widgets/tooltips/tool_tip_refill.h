#pragma once

#include "engine/base/dates.h"
#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

// Tells when goods that come back by themselves do so: the next one, and all of them.
class ToolTipRefill : public ToolTipCard {
    FIELDS(ToolTipRefill, ToolTipCard, m_lblNext, m_lblTotal)
public:
    engine::Action<> ACT_CLICK_BLOCK;  // its owner takes it away
    void OnClickBlocker() override { ACT_CLICK_BLOCK(); }

    void started() override { fixedUpdate(); }

protected:
    void showTimes(engine::TimeSpan next, engine::TimeSpan total);

private:
    engine::Ref<engine::Label> m_lblNext, m_lblTotal;
};

class ToolTipShoes : public ToolTipRefill {
    FIELDS(ToolTipShoes, ToolTipRefill)
public:
    void fixedUpdate() override;
};

class ToolTipLeagueTicket : public ToolTipRefill {
    FIELDS(ToolTipLeagueTicket, ToolTipRefill)
public:
    void fixedUpdate() override;
};

}  // namespace zorvane
