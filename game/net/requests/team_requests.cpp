/*
 * Edits teams, buys team slots, changes the account's mark and name, and claims rewards from the
 * collection book. Replies are written into the account header, the owned teams or the shared game
 * state before the caller is told. Where a reply does not repeat the new value, as with the mark
 * and the name, the value that was asked for is stored once the server has agreed.
 */
#include "game/net/requests/team_requests.h"

#include "game/account/account_steps.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::testPhotonServer {

using engine::Action;
using namespace steps;

namespace {

// Answers the new team's number.
int addTeamSlot(const ResSlotExpand& reply, int defaultSlots) {
    header().teamSlotExpandCount = reply.slotCount;
    const auto team = std::make_shared<TeamCharacterInfoData>();
    // Slots bought so far are added to those each account starts with: with 5 default slots and a
    // slotCount of 2, the new team is number 7.
    team->TeamNo = defaultSlots + reply.slotCount;
    owned().AddTeamInfoData(team);
    team->SetTeamSkill(SkillTeamInfo::defaultId());
    for (const UserGoods& total : reply.goodsList) header().SetGoodsData(GoodsId(total.goodsId), total.goodsCount);
    windows().UpdateGoods();
    return team->TeamNo;
}

// The reply holds new totals. Each is stored, and the value SetGoodsData returns is reported as
// the gain, so storing the totals anywhere earlier would spoil the reported gains.
std::vector<UserGoods> takeCollectionRewards(const ResCollectionCharacterReward& reply) {
    std::vector<UserGoods> gains;
    for (const UserGoods& total : reply.updateGoodsList) gains.push_back({total.goodsId, header().SetGoodsData(total)});
    windows().UpdateGoods();
    // Marks every character on every rewarded page, so that the collection book matches the
    // server.
    for (const CollectionCharacterReward& page : reply.collectionList)
        for (const int characterId : page.characterId) game().CollectCharRewardUpdate(characterId);
    return gains;
}

}  // namespace

void RequestTeamEdit(int teamNo, int64_t leaderSn, std::vector<int64_t> teamCharacterSnList,
                     Action<bool, TeamPtr> done) {
    // A leader of 0 means none was chosen: with members 31 and 12, number 31 leads. An empty team
    // keeps 0. This has to happen before the list is moved into the request below.
    if (leaderSn == 0 && !teamCharacterSnList.empty()) leaderSn = teamCharacterSnList.front();
    const ReqTeamEdit request{
        .teamNo = teamNo, .leaderSn = leaderSn, .teamCharacterSnList = std::move(teamCharacterSnList)};
    send<Protocol::TeamEdit>(request, [done](int result, const ResTeamEdit* reply) {
        // Success and team are independent: a success without a team in the reply gives true with
        // a null pointer.
        done(result == 0, reply && reply->userTeam ? owned().UpdateUserTeam(*reply->userTeam) : nullptr);
    });
}

void RequestTeamSlotExpand(Action<bool, int> done) {
    send<Protocol::TeamSlotExpand>({}, [done](int result, const ResSlotExpand* reply) {
        if (result != 0) return done(false, 0);
        const Row<JGlobalDataData> rules = tables().GetGlobalData();
        // Without a reply or the global table no slot is added here, and the current number of
        // teams is given as the last team's number.
        done(true, reply && rules ? addTeamSlot(*reply, rules->DefaultTeamSlot) : owned().GetUserTeamCount());
    });
}

void RequestTeamMarkList(OnStatus done) {
    // The reply is taken as non-const so that its list can be moved out instead of copied.
    ask<Protocol::TeamMarkList>({}, done,
                                [](ResTeamMarkList& reply) { game().TeamMark = std::move(reply.teamMarkList); });
}

void RequestChangeTeamMark(int teamMarkId, OnStatus done) {
    send<Protocol::ChangeTeamMark>({.teamMarkId = teamMarkId}, [=](int result, const ResEmpty*) {
        // The reply is empty, so the requested mark is what gets stored.
        if (result == 0) header().TeamMark = teamMarkId;
        done(idOf(Protocol::ChangeTeamMark), result);
    });
}

void RequestChangeTeamName(std::string newTeamName, OnSuccess done) {
    // The name is copied into the request, not moved, because the callback needs it again to store
    // it on success.
    send<Protocol::ChangeTeamName>({.newTeamName = newTeamName}, [=](int result, const ResChangeTeamName* reply) {
        if (result == 0) header().Name = newTeamName;
        if (reply) {
            header().changeNameCount = reply->changeCount;
            setGoods(reply->goodsList);
        }
        done(result == 0);
    });
}

void RequestCollectionList(OnStatus done) {
    ask<Protocol::CollectionList>({}, done, [](const ResCollectionList& reply) {
        game().CollectionDataUpdate(reply.teamCollectionList, reply.characterCollectionList);
    });
}

void RequestCollectionCharacterReward(std::vector<CollectionCharacterReward> collectionList,
                                      OnStatusAndReply<std::vector<UserGoods>> done) {
    const auto onReply = [done](int result, const ResCollectionCharacterReward* reply) {
        const std::vector<UserGoods> gains = reply ? takeCollectionRewards(*reply) : std::vector<UserGoods>();
        // The pointer refers to a local list, which is valid only during the call. A success
        // without a reply gives an empty list, an error gives null.
        done(idOf(Protocol::CollectionCharacterReward), result, result == 0 ? &gains : nullptr);
    };
    send<Protocol::CollectionCharacterReward>({.collectionList = std::move(collectionList)}, onReply);
}

void RequestCollectionTeamReward(int teamId, OnStatus done) {
    ask<Protocol::CollectionTeamReward>({.teamId = teamId}, done, [teamId](const ResCollectionTeamReward& reply) {
        game().TeamMarkUpdate(reply.teamMarkId);
        // A reward of 1 marks the team's page as claimed; a team that is not in the collection
        // data is skipped.
        if (auto* team = game().getCollectionTeamData(teamId)) team->reward = 1;
    });
}

}  // namespace zorvane::testPhotonServer
