/*
 * Plays out the life of a club through requests: founding, joining, grades, missions, memos and
 * what outlasts a restart. The constructor fills the club and leaves Cat logged in, so a test acts
 * as Cat until it calls as() or join(), which both change the player behind the connection.
 * Requests about another player name them by the serial noted in the constructor, and joining
 * takes the club's code. After a refusal, several tests go on to look for traces it must not have
 * left.
 */
#include "server/rules/clubs.h"

#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;
using enum GuildMemberLevel;

// Ann owns a club with three places, which Bob and Cat have joined. Dan has none.
class ClubsTest : public ServerTest {
protected:
    // The tables have to be written before start(). With Ann, Bob and Cat in it, the club has no
    // place left.
    ClubsTest() {
        table("JClubSetting", R"({"ClubCreateGoodsId":1,"ClubCreateGoodsCount":6000,"DefaultClubMemberCount":3,
                                  "SubOwnerCount":1,"HistoryMaxCount":9,"ShowMessageMaxCount":2})");
        table("JStringFilter", R"({"Id":1,"Texts":"Rot"},{"Id":2,"Texts":""})");
        table("JClubMark", R"({"Id":1},{"Id":2})");
        // One log-in is the whole goal, so a member can claim as soon as the fixture is built.
        table("JClubMission", R"({"Id":1,"ConditionType":"Account_Count_Login","Count":1,"ClubEXP":30})");
        start();
        for (const std::string name : {"Ann", "Bob", "Cat", "Dan"}) {
            create(name);
            // Has to follow create() at once, while the key and the connection still belong to
            // this account.
            keys[name] = key;
            serials[name] = game->playerOn(connection)->serial;
        }
        // The loop leaves Dan logged in, but Ann is to be the founder.
        as("Ann");
        EXPECT_EQ(ask<Protocol::GuildCreate>({.name = "Oaks", .mark = 1}), OK);
        code = get<Protocol::GuildInfo>().guildInfo->guildCode;
        for (const char* name : {"Bob", "Cat"}) EXPECT_EQ(join(name), OK);
    }
    void as(const std::string& name) {
        key = keys[name];
        logIn();
    }
    // The connection stays with the joining player, also when the join is refused.
    ResponseResult join(const std::string& name) {
        as(name);
        return ask<Protocol::GuildJoinRequest>({.guildCode = code});
    }
    ResponseResult assign(const std::string& name, GuildMemberLevel grade) {
        return ask<Protocol::GuildAssignMember>(
            {.memberLevel = static_cast<int>(grade), .targetUserSn = serials[name]});
    }
    ResponseResult kick(const std::string& name) { return ask<Protocol::GuildKick>({.targetUserSn = serials[name]}); }

    std::map<std::string, std::string> keys;
    std::map<std::string, int64_t> serials;
    std::string code;
};

TEST_F(ClubsTest, EachGradeMayDoOnlyItsOwn) {
    EXPECT_EQ(kick("Bob"), GUILD_UNAUTHORIZED);
    EXPECT_EQ(ask<Protocol::GuildRequestList>({}), GUILD_UNAUTHORIZED);
    // Dan has asked for nothing, yet the answer is about Cat's grade: the grade is checked before
    // the request is looked up. Ann gets the other answer below.
    EXPECT_EQ(ask<Protocol::GuildAcceptRequest>({.targetUserSn = serials["Dan"]}), GUILD_UNAUTHORIZED);
    EXPECT_EQ(ask<Protocol::GuildRejectRequest>({.targetUserSn = serials["Dan"]}), GUILD_UNAUTHORIZED);
    as("Dan");
    EXPECT_EQ(ask<Protocol::GuildMemberList>({}), I_DONT_HAVE_A_GUILD);
    as("Ann");
    EXPECT_EQ(ask<Protocol::GuildAcceptRequest>({.targetUserSn = serials["Dan"]}), NOT_EXIST_REQUEST_GUILD);
    EXPECT_EQ(assign("Dan", OWNER), TARGET_USER_NOT_GUILD_MEMBER);
    EXPECT_EQ(assign("Bob", SUB_OWNER), OK);
    // SubOwnerCount is 1, and Bob has that place.
    EXPECT_EQ(assign("Cat", SUB_OWNER), MAX_SUB_OWNER_COUNT);
    EXPECT_EQ(assign("Ann", NORMAL), INVALID_GUILD_AUTHORIZED);
    EXPECT_EQ(kick("Ann"), GUILD_UNAUTHORIZED) << "nor anybody of their own grade";
    EXPECT_EQ(ask<Protocol::GuildLeft>({}), NOT_LEFT_GUILD_REMAIN_MEMBER);
    as("Bob");
    EXPECT_EQ(assign("Bob", OWNER), GUILD_UNAUTHORIZED);
    EXPECT_EQ(ask<Protocol::GuildUpdate>({.mark = 2}), GUILD_UNAUTHORIZED);
    EXPECT_EQ(kick("Ann"), GUILD_UNAUTHORIZED);
    EXPECT_EQ(kick("Cat"), OK);
    as("Cat");
    EXPECT_EQ(game->playerOn(connection)->clubTag.code, "");
}

TEST_F(ClubsTest, AClubOutlastsItsFounderAndARestart) {
    EXPECT_EQ(join("Dan"), MAX_GUILD_MEMBER);
    as("Ann");
    // Handing over the club is what lets Ann leave; as its owner she would be refused while others
    // remain.
    ASSERT_EQ(assign("Bob", OWNER), OK);
    ASSERT_EQ(ask<Protocol::GuildLeft>({}), OK);
    // The clock has not moved since she left.
    EXPECT_EQ(join("Ann"), LESS_THAN_ONE_DAY_AFTER_EXIT);
    as("Bob");
    ASSERT_EQ(ask<Protocol::GuildUpdate>({.mark = 2}), OK);
    // The answers below come from a newly started server, so the new owner and the mark must have
    // been kept.
    start();
    as("Cat");
    const GuildInfo club = *get<Protocol::GuildInfo>().guildInfo;
    EXPECT_EQ(club.leaderName, "Bob");
    EXPECT_EQ(club.memberCount, 2);
    EXPECT_EQ(game->playerOn(connection)->clubTag.mark, 2);
}

TEST_F(ClubsTest, ARefusedFoundingLeavesNoClub) {
    as("Dan");
    // Neither case nor a space at the end makes a new name: this one counts as Oaks.
    EXPECT_EQ(ask<Protocol::GuildCreate>({.name = "OAKS ", .mark = 1}), EXIST_GUILD_NAME);
    EXPECT_EQ(ask<Protocol::GuildCreate>({.name = "DryROT", .mark = 1}), INVALID_PACKET_DATA);
    // Markup, a space inside, a zero-width space, and a Cyrillic letter that looks like a Latin O.
    for (const char* name : {"[b]Elms", "O aks", "Oaks\u200B", "\u041Eaks"})
        EXPECT_EQ(ask<Protocol::GuildCreate>({.name = name, .mark = 1}), INVALID_PACKET_DATA) << name;
    // One short of the price of 6000.
    game->amend(serials["Dan"], [](Call& call) { call.player.purse(1).goodsCount = 5999; });
    EXPECT_NE(ask<Protocol::GuildCreate>({.name = "Elms", .mark = 1}), OK);
    EXPECT_EQ(get<Protocol::GuildInfo>().guildInfo->memberCount, 0);
}

TEST_F(ClubsTest, AMissionPaysOnceAWeekAlsoAfterJoiningAgain) {
    const auto claim = [&] { return ask<Protocol::GuildMissionReward>({.missionId = 1}); };
    EXPECT_EQ(claim(), OK);
    as("Ann");
    ASSERT_EQ(kick("Cat"), OK);
    as("Cat");
    // Cat is in no club now, so there is nothing to list, but looking a week ahead and back must
    // not wipe out the claim of the first week.
    for (const int days : {7, -7}) {  // the clock is wrong for a while
        now += days * engine::oneDay.count;
        EXPECT_TRUE(get<Protocol::GuildMissionList>().missionList.empty());
    }
    ASSERT_EQ(join("Cat"), OK);
    EXPECT_EQ(claim(), ALREADY_GET_MISSION_REWARD);
    now += 8 * engine::oneDay.count;  // the wrong clock has had the day before
    EXPECT_EQ(claim(), OK);
}

TEST_F(ClubsTest, AClubGainsNothingFromAClaimThatCouldNotBeKept) {
    // A directory with the name of a file the server is about to write makes that write fail.
    const auto inTheWay = [&](const char* ending) {
        return folder / "kept/players" / (std::to_string(serials["Cat"]) + ending);
    };
    for (const char* ending : {".json.new", ".json.next.new"}) std::filesystem::create_directory(inTheWay(ending));
    EXPECT_EQ(ask<Protocol::GuildMissionReward>({.missionId = 1}), INTERNAL_SERVER_UPDATE_ERROR);
    for (const char* ending : {".json.new", ".json.next.new"}) std::filesystem::remove(inTheWay(ending));
    // The claim works once the way is free, and 30 is the gain of a single one: the failed claim
    // added nothing to the club.
    EXPECT_EQ(get<Protocol::GuildMissionReward>({.missionId = 1}).guildExp, 30);
    start();
    as("Cat");
    EXPECT_EQ(get<Protocol::GuildInfo>().guildInfo->exp, 30);
    EXPECT_EQ(ask<Protocol::GuildMissionReward>({.missionId = 1}), ALREADY_GET_MISSION_REWARD);
}

TEST_F(ClubsTest, AMemoReachesAllItsReadersOrNone) {
    const auto send = [&](std::vector<int64_t> to, std::string text) {
        return ask<Protocol::GuildMemoSend>({.targetUserSnList = to, .message = text});
    };
    // Dan is no member, so Bob must not get this one either; he finds a single memo below.
    EXPECT_EQ(send({serials["Bob"], serials["Dan"]}, "lost"), TARGET_USER_NOT_GUILD_MEMBER);
    EXPECT_EQ(send({serials["Bob"]}, std::string(101, 'a')), TOO_LONG_STRING_LENTH);
    // A reader named twice gets one memo.
    EXPECT_EQ(send({serials["Bob"], serials["Bob"]}, "once"), OK);
    as("Bob");
    const ResGuildMemoList memos = get<Protocol::GuildMemoList>();
    ASSERT_EQ(memos.memoList.size(), 1);
    // The reply carries the mark from before this look, so the client can tell what is new. The
    // look itself moves the mark, as the next reply shows.
    EXPECT_LT(memos.lastReadSeq, memos.memoList[0].memoSeq);
    EXPECT_EQ(get<Protocol::GuildMemoList>().lastReadSeq, memos.memoList[0].memoSeq);
}

}  // namespace
}  // namespace server
