/*
 * Brings a player's stamps back in line after the clock was ahead. `comeBackToNow` takes
 * `call.now` as the truth and treats each stamp by its kind: past events are cut to now, running
 * spans are moved whole, waits are cut to their full length, and daily marks from a later day are
 * cleared. Mail and bought buffs need more than that and have helpers of their own.
 */
#include "server/rules/clock.h"

#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "server/rules/club_battles.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/rows.h"

namespace server {

namespace {

void happened(int64_t& moment, int64_t now) { moment = std::min(moment, now); }

template <class T>
void happened(std::vector<T>& list, int64_t T::*moment, int64_t now) {
    for (T& one : list) happened(one.*moment, now);
}

// An end that is already nearer stays. With now at second 1000 and a wait of 60, an end at 5000
// becomes 1060 and an end at 1030 is left alone.
void waits(int64_t& end, int seconds, int64_t now) { end = std::min(end, now + seconds * engine::oneSecond.count); }

// What runs from a moment on keeps its length.
template <class T>
void run(std::vector<T>& list, int64_t now) {
    for (T& one : list) {
        // Zero for what has already begun, which therefore stays as it is.
        const int64_t ahead = std::max<int64_t>(one.startTime - now, 0);
        one.startTime -= ahead;
        one.endTime -= ahead;
    }
}

// A bought buff that begins later than now has its own time again when that comes: the clock was behind, not ahead.
void runBuffs(Player& player, int64_t now) {
    // The copy must be taken before `run` moves the buff, or its own times would be lost.
    for (const UserBuffInfo& buff : player.buffs)
        if (buff.startTime > now) player.movedBuffs.push_back(buff);
    run(player.buffs, now);
    std::erase_if(player.movedBuffs, [&](const UserBuffInfo& own) {
        if (own.startTime > now) return false;
        UserBuffInfo& buff = findOrAdd(player.buffs, &UserBuffInfo::buffId, own.buffId);
        // The later end wins, so bringing the bought time back never shortens a buff that runs
        // longer by now.
        if (buff.endTime < own.endTime) buff = own;
        return true;
    });
}

void wasDoneToday(int64_t& moment, int64_t now) {
    // A stamp later today still counts as done today; only one from tomorrow on is cleared.
    if (moment >= endOf(Period::Day, now)) moment = 0;
}

// Mail that had expired by then waits again, before what has come since.
void returnMail(Mailbox& box, int64_t now) {
    std::vector<UserPost> returned;
    std::erase_if(box.received, [&](const UserPost& post) {
        // Mail that has expired by this clock too stays expired.
        if (PostStatus(post.status) != PostStatus::EXPIRED || post.expireTime < now) return false;
        returned.push_back(post);
        returned.back().status = static_cast<int>(PostStatus::NONE);
        returned.back().updateTime = now;
        return true;
    });
    box.waiting.insert(box.waiting.begin(), returned.begin(), returned.end());
}

}  // namespace

void comeBackToNow(Call& call) {
    Player& player = call.player;
    const int64_t now = call.now;
    happened(player.info.loginTime, now);
    happened(player.info.logoutTime, now);
    happened(player.goods, &UserGoods::lastUpdateTime, now);
    happened(player.supports, &Support::time, now);
    happened(player.attendance.boards, &AttendanceInfo::lastReceived, now);
    returnMail(player.mailbox, now);
    happened(player.mailbox.received, &UserPost::updateTime, now);
    happened(player.league.history, &MainLeagueHistory::battleTime, now);
    happened(player.shop.offers, &TimePackage::startTime, now);
    happened(player.clubs.memos, &UserMemo::createTime, now);
    happened(player.clubs.left, now);
    happened(player.clubs.applied, now);

    runBuffs(player, now);
    run(player.arbeit.jobs, now);

    wasDoneToday(player.relay.resetTime, now);
    for (Friend& one : player.friends.list) wasDoneToday(one.pointsSent, now);

    waits(player.scouter.scouterCoolTime, kScouterStay, now);
    waits(player.secretShop.resetTime, globalRules(call.tables).SecretShopResetTime, now);
    waits(player.league.rivals.resetTime, call.tables.only<T::JMainLeague>().MatchListFreeRenewalTime, now);
    for (AdvertisementInfo& ad : player.shop.ads)
        if (const auto* row = call.tables.find<T::JAdMobMain>(ad.adMobId); row && ad.dayRemainCount > 0)
            waits(ad.nextInitTime, row->AdMobResetCoolTime, now);

    forgetFutureBattles(call);
}

}  // namespace server
