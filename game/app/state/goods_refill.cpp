/*
 * Adds goods by elapsed server time and computes the waits for display; setUp supplies the limits,
 * and step then works directly on the caller's record.
 */
#include "game/app/state/goods_refill.h"

#include "game/account/team_info_data.h"

namespace zorvane {

using engine::Ticks;
using engine::TimeSpan;

void GoodsRefill::setUp(int most, int amount, TimeSpan interval) {
    m_most = most;
    m_amount = amount;
    m_interval = interval;
}

bool GoodsRefill::step(UserGoodsData* goods, Ticks now) {
    if (!goods || goods->goodsCount >= m_most || m_amount <= 0 || m_interval <= TimeSpan()) {
        untilNext = untilFull = {};
        return false;
    }
    // A clock that was ahead has left a time that has not come yet.
    if (goods->lastUpdateTime == 0 || goods->lastUpdateTime > now.count) goods->lastUpdateTime = now.count;
    const Ticks next = Ticks(goods->lastUpdateTime) + m_interval;
    if (next <= now) {
        // Moves on by one interval, not to now, so the remaining time still counts at later calls.
        goods->lastUpdateTime = next.count;
        goods->goodsCount = std::min(goods->goodsCount + m_amount, m_most);
        if (goods->goodsCount == m_most) untilNext = untilFull = {};
        return true;
    }
    // Rounds up: with 3 of 10 held and 2 per interval, (7 + 1) / 2 gives 4 steps, so untilFull is
    // untilNext plus 3 intervals.
    const int steps = (m_most - goods->goodsCount + m_amount - 1) / m_amount;
    untilNext = next - now;
    untilFull = untilNext + m_interval * (steps - 1);
    return false;
}

}  // namespace zorvane
