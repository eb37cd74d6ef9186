/*
 * Builds the requests that load a player's account, and runs two more for the locker room. Each
 * request is a function that takes a callback, asks the server, stores the reply in the shared
 * account objects and then reports an operation's id and a result, with 0 for success. Small
 * adapters turn a protocol and a storing function into such a request, for single replies, for
 * lists in pages and for operations that hand their reply over. Storing comes before reporting, so
 * whoever hears of success finds the data in place.
 */
#include "game/login/account_data.h"

#include "game/account/account_steps.h"
#include "game/account/models/team_character_info_data.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/character_records.h"
#include "game/net/protocol/equipment_records.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/stage_records.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/advertisement_requests.h"
#include "game/net/requests/athletic_requests.h"
#include "game/net/requests/away_requests.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/net/requests/club_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/net/requests/gacha_requests.h"
#include "game/net/requests/golden_pass_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/net/requests/mission_requests.h"
#include "game/net/requests/post_requests.h"
#include "game/net/requests/request.h"
#include "game/net/requests/shop_requests.h"
#include "game/net/requests/team_requests.h"
#include "game/net/requests/trial_requests.h"
#include "game/ui/framework/server_errors.h"

namespace zorvane {

using namespace steps;
using namespace testPhotonServer;

namespace {

// Sends an empty request and leaves both the storing and the report to ask(). As apply is a plain
// function pointer, the request holds nothing that could expire.
template <Protocol protocol>
AccountDataRequest list(void (*apply)(const ReplyOf<protocol>&)) {
    return [apply](OnStatus done) { ask<protocol>({}, done, apply); };
}

// An error on a later page ends the list; whatever else keeps a page away leaves it missing.
template <Protocol nextPage, class Page>
void followPages(const Page& page, void (*apply)(const Page&), OnResult done) {
    // An index below 1 marks the last page. If the first page names 2, the second 3 and the third
    // 0, two more requests go out before done(0).
    if (page.shouldRequestIndex < 1) return done(0);
    send<nextPage>({.shouldRequestIndex = page.shouldRequestIndex}, [=](int result, const Page* next) {
        // A result of 0 without a page becomes kListIsMissing, and an error that ends the session
        // is passed on. Any other error reports 0, so the pages stored so far stand as the whole
        // list.
        if (!next) return done(result == 0 ? kListIsMissing : endsSession(result) ? result : 0);
        apply(*next);
        // The next page is asked for only after this one is stored, which keeps the pages in
        // order. The index is copied into the request, so the page need not outlive this call.
        followPages<nextPage>(*next, apply, done);
    });
}

// Later pages are stored like the first unless applyLater is given. Whichever page fails, the id
// reported is that of the first protocol.
template <Protocol firstPage, Protocol nextPage, class Page = ReplyOf<firstPage>>
AccountDataRequest pagedList(void (*apply)(const ReplyOf<firstPage>&),
                             void (*applyLater)(const ReplyOf<firstPage>&) = {}) {
    return [=](OnStatus done) {
        send<firstPage>({}, [=](int result, const Page* page) {
            // Stricter than for later pages: without a first page there is nothing to keep, so an
            // error that leaves the session open counts as a missing list instead of success.
            if (!page) return done(idOf(firstPage), endsSession(result) ? result : kListIsMissing);
            apply(*page);
            followPages<nextPage>(*page, applyLater ? applyLater : apply, [=](int end) { done(idOf(firstPage), end); });
        });
    };
}

// For operations that hand their reply over instead of applying it.
template <class Reply>
AccountDataRequest handedOver(void (*request)(OnStatusAndReply<Reply>), void (*apply)(const Reply&)) {
    return [=](OnStatus done) {
        // Here the id comes before the result. Several operations below call back the other way
        // round, and both are ints, so a mix-up would compile.
        request([=](int id, int result, const Reply* reply) {
            // The result is reported with or without a reply; only the storing depends on it.
            if (reply) apply(*reply);
            done(id, result);
        });
    };
}

UserCharacterPtr characterOf(const UserCharacter& record) {
    const auto character = std::make_shared<UserCharacterInfo>();
    character->ConvertUserCharacterData(record);
    return character;
}

// A reply that tells of nobody would send the player through the tutorial again, and save that.
void ReqDataUserInfo(OnStatus done) {
    send<Protocol::UserInfo>({}, [done](int result, const ResUserInfo* reply) {
        // A result of 0 with a level of 0, for example, is reported as kListIsMissing and leaves
        // the header untouched. A real error keeps its own code.
        const bool isMissing = result == 0 && (!reply || reply->level < 1);
        if (reply && !isMissing) header().ConvertUserInfo(*reply);
        done(idOf(Protocol::UserInfo), isMissing ? kListIsMissing : result);
    });
}

void takeGoods(const ResGoodsInfo& reply) { convertGoods(reply.goodsList); }
void takePresets(const ResPreSetList& reply) { account().presets.SetPresetInfo(reply.preSetInfos); }
void takeWorlds(const ResUserWorldList& reply) { account().storyData.ResWorldInfo(reply.userWorldList); }
void takeStages(const ResUserStageList& reply) { account().storyData.ResStageInfo(reply.userStageList); }
void takePackages(const ResShopList& reply) { account().timePackageData.SetPackage(reply); }
void takeMissions(const ResMissionList& reply) { account().missionData.SetMission(reply.missionList); }
void takeAchievements(const ResAchievementList& reply) { account().missionData.SetMission(reply.achieveList); }

// Called once for each page, so it adds to what is owned and clears nothing.
void takeEquipment(const ResEquipItemList& page) {
    for (const UserEquipItem& item : page.equipItemList) owned().CreateEquipment(item);
}

void takeCharacters(const ResCharacterList& page) {
    ZorvaneDataStorage::Instance()->UserCharacterList = page.characterList;
    for (const UserCharacter& record : page.characterList) owned().SetUserCharacterDataInLogin(characterOf(record));
}

void takeSubItems(const ResSubItemList& reply) {
    for (const UserSubItem& item : reply.subItemList) owned().CreateUserSubItem(item);
}

// Keeps the teams twice: as the server's records in the data storage, and as objects of their own
// among what is owned.
void takeTeams(const ResTeamList& reply) {
    ZorvaneDataStorage::Instance()->userTeamList = reply.teamList;
    for (const UserTeam& team : reply.teamList) owned().AddTeamInfoData(std::make_shared<TeamCharacterInfoData>(team));
}

// For the pages after the first: it must not reset, or each page would wipe out the one before.
void takeMoreSideStages(const ResSubStoryStageList& page) { game().UpdateSubStoryClearData(page.userStageList); }

// For the first page only: clears the earlier state, then stores like any other page.
void takeSideStages(const ResSubStoryStageList& page) {
    game().InitSubStoryClearData();
    takeMoreSideStages(page);
}

void takeLockerCharacters(const ResCharacterLockerList& page) {
    for (const UserCharacter& record : page.userCharacterLocker)
        owned().SetUserLockerRoomCharacterData(characterOf(record));
}

void takeLockerEquipment(const ResEquipItemLockerList& page) {
    for (const UserEquipItem& record : page.userEquipItemLocker) {
        const auto item = std::make_shared<UserEquipmentInfoData>();
        item->ConvertUserEquipmentItemInfoData(record);
        owned().CreateLockerRoomEquipment(item);
    }
}

void ReqDataMainLeagueTeamList(OnStatus done) {
    // The result arrives before the id and is passed on after it. The reply itself is not used
    // here.
    RequestMainLeagueDefenceTeamLoad([done](int result, int id, const ResGetLeagueDefTeam*) { done(id, result); });
}

void ReqDataWeeklyStageClearList(OnStatus done) {
    RequestChallengeWeeklyList([done](int result, int id, const ResWeeklyGameList* reply) {
        // One reply feeds two places: the ticket count becomes a kind of goods in the header, and
        // the cleared stages are copied into a list of their own.
        if (reply) {
            header().SetGoodsData(GoodsId::WEEKLY_TICKET, reply->dungeonTicket);
            game().SetDailyBattleClearList(std::make_shared<std::vector<int>>(reply->clearList));
        }
        done(id, result);
    });
}

void ReqDataFriendList(OnStatus done) {
    RequestFriendList([done](int result, int id, const ResFriendList* reply) {
        // Friend data changes only when the result passes the check and a reply is there. The
        // report below carries the unchanged result in either case.
        if (checkResult(result) && reply) {
            zvUserData_Friend& friends = account().friendData;
            friends.DailyRecvFriendPoint = reply->FriendPointRecvCount;
            friends.SetFriendList(reply->friendList);
            friends.friendMatchHeartCount = reply->HeartCount;
            friends.isfriendReceivable = reply->IsReceivable;
        }
        done(id, result);
    });
}

void takeTickets(const ResAwayGameTicketList& page) {
    for (const AwayGameTicket& ticket : page.ticketList) owned().CrateInvitation(ticket);
}

void ReqDataAwayGameTicketList(OnStatus done) {
    RequestAwayGameTicketList([done](int id, int result, const ResAwayGameTicketList* page) {
        // Without a first page there is no index to follow, so the operation's own result is the
        // answer.
        if (!page) return done(id, result);
        // To ask for the whole list again would add the first page's tickets twice.
        const auto end = [=](int last) { done(id, endsSession(last) ? last : 0); };
        // Only the pages that follow pass through takeTickets; the first is not stored here.
        followPages<Protocol::AwayGameTicketAppendList>(*page, takeTickets, end);
    });
}

// What the device is known by, which it keeps once the server has it.
AccountDataRequest deviceMark(Protocol protocol, const std::string& mark,
                              void (*request)(std::string, engine::Action<bool, int, int>),
                              std::string (StoredUserSettings::*lastSent)() const,
                              void (StoredUserSettings::*keep)(const std::string&)) {
    // Copies the mark, so the request stays usable after the caller's string is gone.
    return [=](OnStatus done) {
        // A mark equal to the stored one is reported as done without asking the server. An empty
        // mark never takes this way out and is sent.
        if (!mark.empty() && mark == (*ZorvaneApplication::Instance().*lastSent)()) return done(idOf(protocol), 0);
        request(mark, [=](bool success, int id, int result) {
            // Stored only on success, so a mark that failed to arrive differs from the stored one
            // and is sent again next time.
            if (success) (*ZorvaneApplication::Instance().*keep)(mark);
            done(id, result);
        });
    };
}

}  // namespace

// Nothing is sent while the list is built: each entry waits to be called with its callback. Both
// marks are fixed at this moment, so a later change of the token needs a new list.
std::vector<AccountDataRequest> accountDataRequests(const std::string& pushToken, const std::string& advertisingId) {
    using Stored = StoredUserSettings;
    // Functions that already take just the callback stand here as they are; the others go through
    // an adapter. A new paged list needs both its protocols, the first page's before the one for
    // later pages.
    return {
        ReqDataUserInfo,
        list<Protocol::GoodsInfo>(takeGoods),
        pagedList<Protocol::EquipItemList, Protocol::EquipItemAppendList>(takeEquipment),
        list<Protocol::PreSetList>(takePresets),
        pagedList<Protocol::CharacterList, Protocol::CharacterAppendList>(takeCharacters),
        list<Protocol::SubItemList>(takeSubItems),
        list<Protocol::TeamList>(takeTeams),
        ReqDataMainLeagueTeamList,
        list<Protocol::UserStoryWorldList>(takeWorlds),
        list<Protocol::UserStoryStageList>(takeStages),
        pagedList<Protocol::SubStoryStageList, Protocol::SubStoryStageAppendList>(takeSideStages, takeMoreSideStages),
        ReqDataWeeklyStageClearList,
        RequestChallengeTowerList,
        ReqDataFriendList,
        RequestGachaList,
        RequestCollectionList,
        RequestTeamMarkList,
        handedOver(RequestShopList, takePackages),
        RequestPostHistory,
        deviceMark(Protocol::PushTokenUpdate, pushToken, RequestPushTokenUpdate, &Stored::registrationId,
                   &Stored::SetRegistrationId),
        deviceMark(Protocol::AdvIdUpdate, advertisingId, RequestAdvIdUpdate, &Stored::AdvertisingId,
                   &Stored::SetAdvertisingId),
        RequestQuestList,
        RequestAdvertisementInfo,
        RequestGuideMissionList,
        ReqDataAwayGameTicketList,
        RequestUserBuff,
        RequestGlobalDropEventInfo,
        RequestAthleticStatus,
        handedOver(RequestMissionList, takeMissions),
        handedOver(RequestAchievementList, takeAchievements),
        RequestClubMissionList,
        RequestGoldenPassInfo,
        RequestClubInfo,
        RequestClubBattleStatus,
        RequestClubBattleApplyInfo,
        RequestAttendance,
        RequestChoiceAttendance,
    };
}

// Not part of the list above. It builds the paged request and calls it at once, so the callback
// hears once, after the last page or the first failure.
void ReqDataLockerRoomCharacterList(OnStatus done) {
    pagedList<Protocol::CharacterLockerList, Protocol::CharacterLockerAppendList>(takeLockerCharacters)(done);
}

// Works like the characters' list, with each record turned into an equipment object before it is
// stored.
void ReqDataLockerRoomEquipItemList(OnStatus done) {
    pagedList<Protocol::EquipLockerList, Protocol::EquipLockerAppendList>(takeLockerEquipment)(done);
}

}  // namespace zorvane
