#pragma once

#include "engine/base/dates.h"

namespace zorvane {

struct UserGoodsData;

// Goods that come back by themselves: so many each interval, up to a limit, reckoned from the time in their record.
class GoodsRefill {
public:
    void setUp(int most, int amount, engine::TimeSpan interval);
    // Gives what one interval brings, if it is due. After an absence each call catches up with one more interval. True
    // when the count has changed.
    bool step(UserGoodsData* goods, engine::Ticks now);

    // Zero while nothing comes.
    engine::TimeSpan untilNext, untilFull;

private:
    int m_most = 0;
    int m_amount = 0;
    engine::TimeSpan m_interval;
};

}  // namespace zorvane
