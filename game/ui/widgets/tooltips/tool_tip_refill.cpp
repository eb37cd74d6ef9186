/*
 * Keeps two countdown tooltips current: each fixedUpdate takes the time to the next refill and to
 * the full one from GameManager and hands both to showTimes, which writes them as clock texts.
 */
#include "game/ui/widgets/tooltips/tool_tip_refill.h"

#include "game/app/state/game_manager.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

COMPONENT(ToolTipShoes)
COMPONENT(ToolTipLeagueTicket)

void ToolTipRefill::showTimes(engine::TimeSpan next, engine::TimeSpan total) {
    setText(m_lblNext, clockText(next));
    setText(m_lblTotal, clockText(total));
}

void ToolTipShoes::fixedUpdate() {
    showTimes(GameManager::ins()->SHOES_REMAINDER_DATE(), GameManager::ins()->SHOES_REMAINDER_DATE_TOTAL());
}

void ToolTipLeagueTicket::fixedUpdate() {
    showTimes(GameManager::ins()->TICKET_REMAINDER_DATE(), GameManager::ins()->TICKET_REMAINDER_DATE_TOTAL());
}

}  // namespace zorvane
