/*
 * Checks the club requests, from founding and searching to memos and mission rewards: per row the
 * message sent, the texts the callback hears and, where given, the club data kept afterwards. The
 * tables filled first feed the member ranges of a search and the member limit of a level. Rows
 * that need a club create it with join inside their own call, since a later row may expect none. A
 * single attempt at the end covers the answer that takes the club away.
 */
#include "game/net/requests/club_requests.h"
#include "game/account/areas/user_data_club.h"
#include "tests/net/requests_fixture.h"

namespace zorvane {

namespace {

using namespace steps;
using namespace testPhotonServer;

using ClubRequests = RequestsTest;

TEST_F(ClubRequests, Clubs) {
    // A search range runs from one above the next lower value of the same group up to the
    // condition's own value: condition 2 gives 11 to 20. The 15 of group 2 must stay out of this,
    // or the range would begin at 16. An unknown id such as 77 gives the whole span, 1 to 30.
    setTable(TABLEDATA::JClubSearchCondition,
             "{'Id':1,'ConditionGroupId':1,'ConditionValue':10},{'Id':2,'ConditionGroupId':1,'ConditionValue':20},"
             "{'Id':3,'ConditionGroupId':1,'ConditionValue':30},{'Id':4,'ConditionGroupId':2,'ConditionValue':15}");
    setTable(TABLEDATA::JClubSetting, "{'DefaultClubMemberCount':20}");
    setTable(TABLEDATA::JClubLevel, "{'Id':1,'CurrentLv':1},{'Id':2,'CurrentLv':2,'AddMaxMember':5}");
    setTable(TABLEDATA::JClubMission, "{'Id':1}");
    const auto club = []() -> auto& { return account().club; };
    const auto join = [&] { club().SetInfo(GuildInfo{.level = 1, .memberCount = 1}); };
    // An update sends intro, notice, join type and mark but not the name; the name still has to
    // appear in the club data after the success.
    check({
        {[&] { RequestClubInfo(hear); }, "1906", "'guildInfo':{'memberCount':1}", "!1906 502 | 1906 0 | 1906 0",
         [&] { return bool(club().Info()); }},
        {[&] { RequestClubCreate("n", 4, eClubEntryState::Approval, "d", "o", hear); },
         "1900 {name:n,intro:d,notice:o,joinType:1,mark:4}", "'updateGoodsList':[" + price + "]", "!502 | 0 | 0", paid},
        {[&] { RequestClubRecommendList(2, 201, hear); },
         "1908 {minMemberCount:11,maxMemberCount:20,joinTypeCondId:201}", "'any':1",
         "!false none | false none | true *"},
        {[&] { RequestClubRecommendList(77, 201, hear); },
         "1908 {minMemberCount:1,maxMemberCount:30,joinTypeCondId:201}", "'any':1",
         "!false none | false none | true *"},
        {[&] { RequestClubSearchCode("c", hear); }, "1909 {guildCode:c}", "'any':1",
         "!false none | false none | true *"},
        {[&] { RequestClubJoin("c", hear); }, "1901 {guildCode:c}", "'any':1", "!502 | 0 | 0"},
        {[&] { RequestClubRequestInfo(hear); }, "1915", "'guildInfo':{'memberCount':1}",
         "!false none | false none | true *"},
        {[&] { RequestClubCancelRequest(hear); }, "1902", "'any':1", "!false | true | true"},
        {[&] {
             // Leaving needs a club to leave; afterwards Info must be empty.
             join();
             RequestClubLeft(hear);
         },
         "1911", "'any':1", "!false | true | true", [&] { return !club().Info(); }},
        {[&] { RequestClubUpdate({.name = "n", .intro = "d", .mark = 4}, hear); },
         "1907 {intro:d,notice:,joinType:0,mark:4}", "'any':1", "!false | false | true",
         [&] { return club().Info()->name == "n"; }},
        {[&] { RequestClubMemberList(hear); }, "1905", "'memberList':[{}],'myMemberInfo':{'userSn':8}",
         "!false none | true none | true *",
         [&] { return club().MEMBER.size() == 1 && club().myMemberInfo.userSn == 8; }},
        {[&] { RequestClubAssignMember(8, GuildMemberLevel::OWNER, hear); }, "1913 {memberLevel:3,targetUserSn:8}",
         "'any':1", "!false | true | true"},
        {[&] { RequestClubKick(8, hear); }, "1912 {targetUserSn:8}", "'any':1", "!false | true | true"},
        {[&] { RequestClubRequestList(hear); }, "1910", "'any':1", "!false none | false none | true *"},
        {[&] { RequestClubAccept(8, hear); }, "1903 {targetUserSn:8}", "'any':1", "!502 | 0 | 0"},
        {[&] { RequestClubReject(8, hear); }, "1904 {targetUserSn:8}", "'any':1", "!502 | 0 | 0"},
        {[&] { RequestClubHistory(hear); }, "1914", "'any':1", "!false none | true none | true *"},
        {[&] { RequestClubMissionList(hear); }, "1916", "'missionList':[{'missionType':12,'missionId':1}]",
         "!1916 502 | 1916 0 | 1916 0", [&] { return club().GetMissionList().size() == 1; }},
        {[&] {
             // The callback hears level 1 and the limit of 20 that goes with it, although the same
             // answer raises the club to level 2: both numbers are those from before the reward.
             // The row after this one runs without a club, and its guildLevel must not create one.
             join();
             RequestClubMissionReward(1, hear);
         },
         "1917 {missionId:1}", "'guildLevel':2," + bundle, "!1 20 false none | 1 20 true none | 1 20 true 150",
         [&] { return rewarded() && club().Info()->level == 2; }},
        {[&] { RequestClubMissionReward(1, hear); }, "1917 {missionId:1}", "'guildLevel':2," + bundle,
         "!0 25 false none | 0 25 true none | 0 25 true 150", [&] { return rewarded() && !club().Info(); }},
        {[&] { RequestClubMemoSend({8}, "m", hear); }, "1919 {targetUserSnList:[8],message:m}", "'any':1",
         "502 | 0 | 0"},
        {[&] { RequestClubMemoList(hear); }, "1918", "'any':1", "!none | none | *"},
        {[&] { RequestClubMemoDelete({3}, hear); }, "1920 {targetMemoSeqList:[3]}", "'any':1", "!false | true | true"},
    });
    // A guildInfo with a memberCount of 0 stands for having no club. Joining first matters, since
    // otherwise Info would be empty anyway and the test would prove nothing.
    attempt(
        [&] {
            join();
            RequestClubInfo(hear);
        },
        ResponseResult::OK, "'guildInfo':{'memberCount':0}");
    EXPECT_FALSE(club().Info());
}

}  // namespace

}  // namespace zorvane
