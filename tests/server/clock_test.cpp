/*
 * Moves the server's clock far ahead and back, and checks that a player neither loses nor gains by
 * it. The fixture hands the server a function that reads a variable, so a test sets the time by
 * assignment and the next request works with it. Most tests make a request at the wrong time,
 * return to a Monday in March and look at what the player has then. The last one calls the
 * repairing function directly on a player built by hand.
 */
#include "server/rules/clock.h"
#include "server/players/sample_players.h"
#include "server/rules/supporters.h"
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

constexpr int64_t kDay = engine::oneDay.count, kMinute = engine::oneMinute.count;
const int64_t kMonday = engine::moment(2026, 3, 2, 10).count;

// The veteran, on a server with the sample content whose clock was set wrong, and is put right again.
class WrongClock : public ServerTest {
protected:
    WrongClock() {
        // Sunday, the day before, so the veteran first logs in during the previous week.
        now = kMonday - kDay;
        // Replaces the fixture's server by one with the real tables and its own folder. The clock
        // is read through this object at each call, so no restart is needed when the time changes.
        game.emplace(GameServer::Settings{.folder = (folder / "kept").string(),
                                          .tables = "data/tables",
                                          .now = [this] { return now; },
                                          .seed = 1,
                                          .hasSamplePlayers = true});
        key = game->keyOf(kVeteranSerial);
        logIn();
    }
    const Player& veteran() { return *game->playerOn(connection); }

    // All that leaves a stamp and can be done once a day, or as soon as a wait is over.
    void liveADay() {
        SCOPED_TRACE(now);
        const size_t mails = veteran().mailbox.waiting.size();
        get<Protocol::AttendanceReward>();
        EXPECT_GT(veteran().mailbox.waiting.size(), mails);
        EXPECT_GE(goods(GoodsId::WEEKLY_TICKET), 3);
        // Empties the three purses and stamps them with the present time, from which their
        // refilling counts.
        game->amend(kVeteranSerial, [](Call& call) {
            for (const GoodsId spent : {GoodsId::WEEKLY_TICKET, GoodsId::SHOES, GoodsId::LEAGUE_TICKET})
                call.player.purse(static_cast<int>(spent)) = {static_cast<int>(spent), 0, call.now};
        });
        for (const MissionInfo& mission : get<Protocol::MissionList>().missionList)
            EXPECT_EQ(mission.rewardCompleted, 0) << mission.missionId;
        get<Protocol::FriendPointAll>();
        for (const Friend& one : veteran().friends.list) EXPECT_NE(one.pointsSent, 0);
        get<Protocol::RelayGameInitialization>();
        for (const AdvertisementInfo& ad : get<Protocol::AdvertisementInfo>().advinfos)
            for (int view = ad.continuousRemainCount; view > 0; --view) {
                get<Protocol::AdvertisementWatchStart>({.admobId = ad.adMobId});
                get<Protocol::AdvertisementWatchEnd>({.admobId = ad.adMobId});
            }
        get<Protocol::SecretShopReset>();
        get<Protocol::AwayGameScouterInfo>();
        get<Protocol::MainLeagueTargetRefresh>();
        get<Protocol::GuildMatchApplyInfo>();
    }
};

TEST_F(WrongClock, MailThatWaitsOutlivesAYearAhead) {
    now = kMonday;
    const size_t waiting = get<Protocol::PostList>().postList.size();
    ASSERT_GT(waiting, 0u);
    // After a year the mail is hidden from both lists but must not be deleted, since the same
    // number has to be there when the clock is right again.
    now += 365 * kDay;
    EXPECT_TRUE(get<Protocol::PostList>().postList.empty());
    EXPECT_TRUE(get<Protocol::PostHistory>().postHistoryList.empty());
    now = kMonday;
    EXPECT_EQ(get<Protocol::PostList>().postList.size(), waiting);
}

TEST_F(WrongClock, AMonthAheadAndBackTakesNothing) {
    now = kMonday;
    liveADay();
    get<Protocol::GuildMatchApply>();
    now += 31 * kDay;
    liveADay();
    get<Protocol::GuldMatchReward>();
    get<Protocol::GuildMatchWeeklyReward>();

    // Only an hour after the first visit. Stamps from a month ahead would block claims and waits
    // for weeks, yet the attendance mail has to come again and each request has to succeed.
    now = kMonday + 60 * kMinute;
    liveADay();
    now += 31 * kMinute;
    // Counted from the stamps made 31 minutes ago. Had the purses kept a stamp from the month
    // ahead, nothing would have come in.
    EXPECT_EQ(goods(GoodsId::SHOES), 6);
    EXPECT_EQ(goods(GoodsId::LEAGUE_TICKET), 1);
    EXPECT_TRUE(get<Protocol::MainLeagueTargetRefreshStatus>().isFree);
    // A wait may not end later than its full length from now, whatever end was stored while the
    // clock was ahead.
    EXPECT_LE(get<Protocol::SecretShopResetTime>().resetTime, now + kDay);
    EXPECT_LE(get<Protocol::AwayGameScouterInfo>().scouterCoolTime, now + 180 * kMinute);

    now = kMonday + 2 * kDay;  // after the first battle of the week
    const auto battles = get<Protocol::GuildMatchHistory>().guildMatchHistories;
    ASSERT_FALSE(battles.empty());
    for (const GuildMatchHistory& battle : battles) EXPECT_LE(battle.BattleTime, now);
    // The rewards claimed a month ahead must not use up the one for this week's battle.
    EXPECT_EQ(get<Protocol::GuldMatchReward>().histories.size(), 1u);
}

TEST_F(WrongClock, SeasonAndDayGoOnAfterwards) {
    get<Protocol::MainLeagueInfo>();  // in the week before
    now = kMonday;
    const int score = get<Protocol::MainLeagueInfo>().currentScore + 7;
    const auto change = [&](auto what) { game->amend(kVeteranSerial, what); };
    change([&](Call& call) {
        call.player.league.standing.currentScore = score;
        call.player.athletic.today(call.now).shoesSpent = 30;
    });
    // Each jump starts from Monday, as the time is set back at the end of the round. The other day
    // has its own count of shoes spent, starting at 0, and Monday's 30 must survive the visit.
    for (const int days : {-1, 7, -7, 3000, -3000}) {
        now += days * kDay;
        get<Protocol::MainLeagueInfo>();
        change([](Call& call) { EXPECT_EQ(call.player.athletic.today(call.now).shoesSpent, 0); });
        now = kMonday;
        EXPECT_EQ(get<Protocol::MainLeagueInfo>().currentScore, score) << days;
        change([](Call& call) { EXPECT_EQ(call.player.athletic.today(call.now).shoesSpent, 30); });
    }
    // Now the week passes for good, so the season does end and the score drops.
    now += 7 * kDay;
    EXPECT_LT(get<Protocol::MainLeagueInfo>().currentScore, score);
}

TEST_F(WrongClock, AMatchMeanwhileEndsNoSeason) {
    // The first request lets the server settle the season for the present time before the match is
    // entered; the last one reads the score after it has had another chance to do so.
    const auto play = [&] {
        get<Protocol::MainLeagueInfo>();
        game->amend(kVeteranSerial, [](Call& call) {
            ResMainLeagueInfo& standing = call.player.league.standing;
            standing.currentScore += 100;
            ++standing.currentAttackWin;
            ++standing.totalAttackWin;
        });
        return get<Protocol::MainLeagueInfo>().currentScore;
    };
    play();
    now = kMonday;
    const int score = play();
    for (const int days : {-1, -3000, 7}) {
        now += days * kDay;
        play();
        now = kMonday;
        EXPECT_GE(get<Protocol::MainLeagueInfo>().currentScore, score) << days;
    }
    // Monday's week now has three matches and the week ahead had one. When that week truly comes
    // it has to begin with no wins.
    play();
    play();
    now += 7 * kDay;
    EXPECT_EQ(get<Protocol::MainLeagueInfo>().currentAttackWin, 0) << "more than the wrong clock has had";
}

TEST_F(WrongClock, WhatRunsKeepsItsLength) {
    Player player;
    Tables tables("data/tables");
    engine::Random random(1);
    Call call{player, tables, random, kMonday};
    // The first buff starts a day in the future and lasts two days, so it is moved to start now
    // and ends in two. The second is already running and stays as it is.
    player.buffs = {{.buffId = 1, .startTime = kMonday + kDay, .endTime = kMonday + 3 * kDay},
                    {.buffId = 2, .startTime = kMonday - kDay, .endTime = kMonday + kDay}};
    // The job lasts 20, from 5 to 25. Moved to start now, it ends at 20.
    player.arbeit.jobs = {{.startTime = kMonday + 5, .endTime = kMonday + 25}};
    player.supports = {{.serial = 1, .time = kMonday + kDay}};
    player.clubs.left = kMonday + kDay;
    // Mail 1 was put away as expired but expires only tomorrow, so it returns to the waiting mail.
    // Mail 3 is truly past and stays.
    player.mailbox = {.waiting = {{.postSn = 2}},
                      .received = {{.postSn = 1, .status = 2, .expireTime = kMonday + kDay},
                                   {.postSn = 3, .status = 2, .expireTime = kMonday - kDay}}};
    comeBackToNow(call);
    EXPECT_EQ(player.buffs[0].endTime, kMonday + 2 * kDay);
    EXPECT_EQ(player.buffs[1].endTime, kMonday + kDay);
    EXPECT_EQ(player.arbeit.jobs[0].endTime, kMonday + 20);
    EXPECT_EQ(player.supports[0].time, kMonday);
    EXPECT_EQ(player.clubs.left, kMonday);
    ASSERT_EQ(player.mailbox.waiting.size(), 2u);
    EXPECT_EQ(player.mailbox.waiting[0].postSn, 1);
    EXPECT_EQ(player.mailbox.received.at(0).postSn, 3);

    // With the clock 3000 days behind, the second buff begins in the future and is moved back, to
    // end two days after that time. The next call has to undo this exactly: it ends a day after
    // Monday again, so the shift is not lost.
    Call yearsBehind{player, tables, random, kMonday - 3000 * kDay}, right{player, tables, random, kMonday};
    comeBackToNow(yearsBehind);
    EXPECT_EQ(player.buffs[1].endTime, kMonday - 2998 * kDay);
    comeBackToNow(right);
    EXPECT_EQ(player.buffs[1].endTime, kMonday + kDay);
}

}  // namespace
}  // namespace server
