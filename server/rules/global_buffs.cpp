/*
 * Works out which buffs hold at `call.now` and applies them to amounts. The weekly ones for
 * everybody are computed from the table on each call, while the player's own come from
 * `player.buffs`. `buffPercents` joins both into one list, which `lowered` and `raised` apply one
 * after the other.
 */
#include "server/rules/global_buffs.h"

#include "game/tables/growth_rules.h"
#include "game/tables/shop_records.h"
#include "server/rules/periods.h"
#include "server/rules/rows.h"

namespace server {

namespace {

// The days of each week on which everybody has a buff of JPackageBuff. Monday is the first.
struct GlobalBuff {
    int Id = 0;
    int PackageBuffId = 0;
    // Counted from 1, and the last day is included.
    int FirstDay = 0, LastDay = 0;
    FIELDS(GlobalBuff, void, Id, PackageBuffId, FirstDay, LastDay)
};

}  // namespace

std::vector<GlobalBuffInfo> globalBuffs(Call& call) {
    const engine::Ticks week(startOf(Period::Week, call.now));
    std::vector<GlobalBuffInfo> buffs;
    for (const GlobalBuff& row : call.tables.rows<GlobalBuff>("GlobalBuff")) {
        const auto* buff = call.tables.find<T::JPackageBuff>(row.PackageBuffId);
        BuffType type;
        // A row without a known buff or with an unknown type is left out.
        if (!buff || !engine::parseEnum(buff->PackageBuffType, type)) continue;
        // Days 6 to 7 begin 5 days after Monday's midnight and end 7 days after it, which is the
        // whole weekend.
        const engine::Ticks begins = week + engine::oneDay * (row.FirstDay - 1),
                            ends = week + engine::oneDay * row.LastDay;
        // Once this week's days are over, the buff is listed with next week's times, so what is
        // shown is running or still to come.
        const engine::TimeSpan later = ends.count <= call.now ? engine::oneDay * 7 : engine::TimeSpan();
        buffs.push_back({.buffSn = row.Id,
                         .title = buff->PackageBuffName,
                         .desc = buff->PackageBuffDesc,
                         .buffType = static_cast<int>(type),
                         .buffValue = buff->Value,
                         .startTime = (begins + later).count,
                         .endTime = (ends + later).count});
    }
    return buffs;
}

std::vector<int> buffPercents(Call& call, BuffType type) {
    std::vector<int> percents;
    // The end itself no longer counts, so two buffs that follow each other don't overlap.
    const auto isRunning = [&](const auto& buff) { return buff.startTime <= call.now && call.now < buff.endTime; };
    for (const GlobalBuffInfo& buff : globalBuffs(call))
        if (BuffType(buff.buffType) == type && isRunning(buff)) percents.push_back(buff.buffValue);
    for (const UserBuffInfo& buff : call.player.buffs) {
        const auto& row = orBlank(call.tables.find<T::JPackageBuff>(buff.buffId));
        if (row.PackageBuffType == engine::enumName(type) && isRunning(buff)) percents.push_back(row.Value);
    }
    return percents;
}

// Each percentage works on what the one before left: 1000 with 10 and 20 becomes 900 and then 720,
// not 700.
int lowered(Call& call, int amount, BuffType type) {
    for (const int percent : buffPercents(call, type)) amount = discounted(amount, percent);
    return amount;
}

int raised(Call& call, int amount, BuffType type) {
    // A negative discount adds: 1000 with 10 becomes 1100.
    for (const int percent : buffPercents(call, type)) amount = discounted(amount, -percent);
    return amount;
}

}  // namespace server
