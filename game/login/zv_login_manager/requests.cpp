/*
 * Sends the requests that InitServerData queues and puts the replies into the account, the data
 * storage and the device settings. Queued methods pass on the callback from dequeue(), which moves
 * the queue along, so a reply has to be applied before that callback runs. askForList covers a
 * single reply, askAllPages with askLaterPages covers lists in pages, and applying covers
 * operations that hand their reply over. Through the first two, a success without a readable reply
 * becomes kListIsMissing, which makes the queue offer a retry. The locker room methods report to
 * their caller instead and leave the queue alone.
 */
#include "game/account/account_steps.h"
#include "game/account/areas/equip_presets.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/team_character_info_data.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/away_operations.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/preset_operations.h"
#include "game/net/protocol/stage_operations.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/advertisement_requests.h"
#include "game/net/requests/arbeit_requests.h"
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

namespace zorvane {

using namespace steps;
using namespace testPhotonServer;

namespace {

constexpr int kListIsMissing = zvLoginManager::kListIsMissing;

// A success that cannot be read leaves the list missing.
int resultWithoutReply(int result) { return result == 0 ? kListIsMissing : result; }

// For what nobody can play without.
template <Protocol protocol, class Apply>
void askForList(OnStatus done, Apply apply) {
    // The reply is applied before done is called, because done may start the next request at once.
    // Result 0 without a reply is reported as kListIsMissing and so leads to a retry; a non-zero
    // result without a reply passes unchanged.
    send<protocol>({}, [=](int result, const ReplyOf<protocol>* reply) {
        if (reply) apply(*reply);
        done(idOf(protocol), reply ? result : resultWithoutReply(result));
    });
}

template <Protocol protocol>
void askLaterPages(int index, void (*apply)(const ReplyOf<protocol>&), OnResult finish) {
    // An index below 1 means there is nothing further to fetch. If the first page names index 2
    // and the page fetched with it names 0, one request is sent here and the chain then finishes
    // with 0.
    if (index < 1) return finish(0);
    send<protocol>({.shouldRequestIndex = index}, [=](int result, const ReplyOf<protocol>* page) {
        // The chain stops at the first page that fails to arrive; the pages already applied stay
        // applied.
        if (!page) return finish(resultWithoutReply(result));
        apply(*page);
        // The next page is asked for from inside the reply to this one, so pages are applied one
        // after another and in order.
        askLaterPages<protocol>(page->shouldRequestIndex, apply, finish);
    });
}

// The first page and the later ones go by different protocols, which is why the later ones are
// left to askLater. Asking again starts over at the first page, so apply may be handed records it
// has had before.
template <Protocol protocol>
void askAllPages(void (*apply)(const ReplyOf<protocol>&), void (*askLater)(int, OnResult), OnStatus done) {
    send<protocol>({}, [=](int result, const ReplyOf<protocol>* page) {
        if (!page) return done(idOf(protocol), resultWithoutReply(result));
        apply(*page);
        // The end is reported under the first page's protocol even when a later page failed.
        // ServerDataDequeue compares this id with kIndispensable, which lists EquipItemList but
        // not EquipItemAppendList.
        askLater(page->shouldRequestIndex, [=](int end) { done(idOf(protocol), end); });
    });
}

// For operations that hand their reply over instead of applying it.
template <class Apply>
auto applying(OnStatus done, Apply apply) {
    // Fits callbacks that get the id before the result; some operations used below pass the result
    // first. A null reply skips apply and leaves the result as it is, so 0 without a reply still
    // counts as done.
    return [=](int id, int result, const auto* reply) {
        if (reply) apply(*reply);
        done(id, result);
    };
}

// The device keeps what it is known by once the server has it.
engine::Action<bool, int, int> keeping(OnStatus done, void (StoredUserSettings::*keep)(const std::string&),
                                       std::string mark) {
    // The mark is held by value, so what gets stored is what was sent, even if the member it came
    // from changes before the answer. A failure stores nothing, so the next comparison with the
    // stored value still fails and the mark is sent again.
    return [=](bool success, int id, int result) {
        if (success) (*ZorvaneApplication::Instance().*keep)(mark);
        done(id, result);
    };
}

UserCharacterPtr characterOf(const UserCharacter& record) {
    const auto character = std::make_shared<UserCharacterInfo>();
    character->ConvertUserCharacterData(record);
    return character;
}

void takeEquipment(const ResEquipItemList& page) {
    for (const UserEquipItem& item : page.equipItemList) owned().CreateEquipment(item);
}

void takeCharacters(const ResCharacterList& page) {
    ZorvaneDataStorage::Instance()->UserCharacterList = page.characterList;
    for (const UserCharacter& record : page.characterList) owned().SetUserCharacterDataInLogin(characterOf(record));
}

void takeMoreSideStages(const ResSubStoryStageList& page) { game().UpdateSubStoryClearData(page.userStageList); }

// InitSubStoryClearData belongs to the first page alone. Later pages go straight to
// takeMoreSideStages, so that it does not run again between pages.
void takeSideStages(const ResSubStoryStageList& page) {
    game().InitSubStoryClearData();
    takeMoreSideStages(page);
}

// Serves the first page and the later ones alike, since records are handed over singly and nothing
// is reset beforehand.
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

// Serves the later pages; from the first one, ReqAwayGameTicketList itself reads just the index of
// the next.
void takeTickets(const ResAwayGameTicketList& page) {
    for (const AwayGameTicket& ticket : page.ticketList) owned().CrateInvitation(ticket);
}

}  // namespace

// A reply that tells of nobody would send the player through the tutorial again, and save that.
void zvLoginManager::ReqDataUserInfo() {
    // A level below 1 counts as no user at all. Result 0 with level 0 converts nothing and is
    // reported as kListIsMissing; result 0 with level 1 is converted and reported as 0.
    send<Protocol::UserInfo>({}, [done = dequeue()](int result, const ResUserInfo* reply) {
        const bool isMissing = result == 0 && (!reply || reply->level < 1);
        if (reply && !isMissing) header().ConvertUserInfo(*reply);
        done(idOf(Protocol::UserInfo), isMissing ? kListIsMissing : result);
    });
}

void zvLoginManager::ReqDataGoodsInfo() {
    askForList<Protocol::GoodsInfo>(dequeue(), [](const ResGoodsInfo& reply) { convertGoods(reply.goodsList); });
}

void zvLoginManager::ReqDataEquipItemList() {
    askAllPages<Protocol::EquipItemList>(takeEquipment, ReqDataEquipItemAppendList, dequeue());
}

// This has to be static, because askAllPages takes it as a plain function pointer. The index comes
// from the page before, and 0 finishes without sending anything.
void zvLoginManager::ReqDataEquipItemAppendList(int index, OnResult finish) {
    askLaterPages<Protocol::EquipItemAppendList>(index, takeEquipment, finish);
}

void zvLoginManager::ReqPresetList() {
    askForList<Protocol::PreSetList>(
        dequeue(), [](const ResPreSetList& reply) { account().presets.SetPresetInfo(reply.preSetInfos); });
}

void zvLoginManager::ReqDataCharacterList() {
    askAllPages<Protocol::CharacterList>(takeCharacters, ReqDataCharacterAppendList, dequeue());
}

void zvLoginManager::ReqDataCharacterAppendList(int index, OnResult finish) {
    askLaterPages<Protocol::CharacterAppendList>(index, takeCharacters, finish);
}

void zvLoginManager::ReqDataSubItemList() {
    askForList<Protocol::SubItemList>(dequeue(), [](const ResSubItemList& reply) {
        for (const UserSubItem& item : reply.subItemList) owned().CreateUserSubItem(item);
    });
}

void zvLoginManager::ReqDataTeamList() {
    askForList<Protocol::TeamList>(dequeue(), [](const ResTeamList& reply) {
        // The storage keeps the records as they came, replacing its former list, while the account
        // gets a model object for each team.
        ZorvaneDataStorage::Instance()->userTeamList = reply.teamList;
        for (const UserTeam& team : reply.teamList)
            owned().AddTeamInfoData(std::make_shared<TeamCharacterInfoData>(team));
    });
}

void zvLoginManager::ReqDataMainLeagueTeamList() {
    // This operation passes the result before the id. GetLeagueDefTeam is indispensable, so a
    // success without a reply must not pass for done and is turned into kListIsMissing.
    RequestMainLeagueDefenceTeamLoad([done = dequeue()](int result, int id, const ResGetLeagueDefTeam* reply) {
        done(id, reply ? result : resultWithoutReply(result));
    });
}

void zvLoginManager::ReqDataStoryWorldList() {
    askForList<Protocol::UserStoryWorldList>(
        dequeue(), [](const ResUserWorldList& reply) { account().storyData.ResWorldInfo(reply.userWorldList); });
}

void zvLoginManager::ReqDataStoryStageList() {
    askForList<Protocol::UserStoryStageList>(
        dequeue(), [](const ResUserStageList& reply) { account().storyData.ResStageInfo(reply.userStageList); });
}

void zvLoginManager::ReqSubStoryStage() {
    askAllPages<Protocol::SubStoryStageList>(takeSideStages, ReqSubStoryStageAppendList, dequeue());
}

void zvLoginManager::ReqSubStoryStageAppendList(int index, OnResult finish) {
    askLaterPages<Protocol::SubStoryStageAppendList>(index, takeMoreSideStages, finish);
}

void zvLoginManager::ReqDataWeeklyStageClearList() {
    // Without a reply the tickets and the cleared list are left as they were. The result goes on
    // unchanged, so a 0 lets the queue continue even then.
    RequestChallengeWeeklyList([done = dequeue()](int result, int id, const ResWeeklyGameList* reply) {
        if (reply) {
            header().SetGoodsData(GoodsId::WEEKLY_TICKET, reply->dungeonTicket);
            game().SetDailyBattleClearList(std::make_shared<std::vector<int>>(reply->clearList));
        }
        done(id, result);
    });
}

void zvLoginManager::ReqFriendList() {
    RequestFriendList([done = dequeue()](int result, int id, const ResFriendList* reply) {
        // Stricter than askForList, which goes by the reply alone: here the data is taken only if
        // checkResult accepts the result as well.
        if (checkResult(result) && reply) account().friendData.SetData(*reply);
        done(id, result);
    });
}

void zvLoginManager::ReqShopList() {
    RequestShopList(applying(dequeue(), [](const ResShopList& reply) { account().timePackageData.SetPackage(reply); }));
}

void zvLoginManager::ReqPushTokenUpdate() {
    // An empty id does not count as known, even when the stored one is empty too, so it is sent.
    const bool isKnown = !registrationId.empty() && registrationId == ZorvaneApplication::Instance()->registrationId();
    // Nothing is sent for a known id. The queue is moved on directly with result 0, which pops
    // this entry and runs the next one before the call returns, so no work on this entry may
    // follow it.
    if (isKnown) return ServerDataDequeue(idOf(Protocol::PushTokenUpdate), 0);
    RequestPushTokenUpdate(registrationId, keeping(dequeue(), &StoredUserSettings::SetRegistrationId, registrationId));
}

void zvLoginManager::ReqAdvIdUpdate() {
    // The same rule as for the push token. With "a" stored and "a" current nothing is sent; with
    // "b" current it is sent, and "b" is stored once the server reports success.
    const bool isKnown = !AdvertisingId.empty() && AdvertisingId == ZorvaneApplication::Instance()->AdvertisingId();
    if (isKnown) return ServerDataDequeue(idOf(Protocol::AdvIdUpdate), 0);
    RequestAdvIdUpdate(AdvertisingId, keeping(dequeue(), &StoredUserSettings::SetAdvertisingId, AdvertisingId));
}

void zvLoginManager::ReqAwayGameTicketList() {
    // A second turn brings the first page again.
    std::vector<int64_t> arrived;
    // The ticketSn values are gathered first, so that nothing is deleted from the list while it is
    // being walked.
    for (const UserInvitationPtr& ticket : owned().GetUserInvitationList()) arrived.push_back(ticket->ticketSn);
    owned().DeleteEquipItemList(arrived);
    RequestAwayGameTicketList([done = dequeue()](int id, int result, const ResAwayGameTicketList* page) {
        if (!page) return done(id, result);
        // The last of the later pages decides the result, which goes out under the id of the first
        // request. Should one fail, asking again runs this whole method, and the tickets that
        // arrived before are deleted first.
        ReqDataAwayGameTicketAppendList(page->shouldRequestIndex, [=](int end) { done(id, end); });
    });
}

void zvLoginManager::ReqDataAwayGameTicketAppendList(int index, OnResult finish) {
    askLaterPages<Protocol::AwayGameTicketAppendList>(index, takeTickets, finish);
}

void zvLoginManager::ReqDataMissionList() {
    RequestMissionList(
        applying(dequeue(), [](const ResMissionList& reply) { account().missionData.SetMission(reply.missionList); }));
}

// Achievements go through the same SetMission into the same missionData as the missions do, though
// they come by a request of their own.
void zvLoginManager::ReqDataAchievementList() {
    RequestAchievementList(applying(
        dequeue(), [](const ResAchievementList& reply) { account().missionData.SetMission(reply.achieveList); }));
}

// These operations apply their replies themselves.
void zvLoginManager::ReqDataChallengeTowerList() { RequestChallengeTowerList(dequeue()); }
// Methods that pass dequeue() on have to be run as the front entry of funcQ, because the callback
// acts on whatever stands at the front when the answer comes, not on the method that asked.
void zvLoginManager::ReqGachaList() { RequestGachaList(dequeue()); }
void zvLoginManager::ReqCollectionList() { RequestCollectionList(dequeue()); }
void zvLoginManager::ReqTeamMarkList() { RequestTeamMarkList(dequeue()); }
void zvLoginManager::ReqPostHistoryList() { RequestPostHistory(dequeue()); }
void zvLoginManager::ReqQuestList() { RequestQuestList(dequeue()); }
void zvLoginManager::ReqAdvertisementList() { RequestAdvertisementInfo(dequeue()); }
void zvLoginManager::ReqGuideMissionList() { RequestGuideMissionList(dequeue()); }
void zvLoginManager::ReqUserBuff() { RequestUserBuff(dequeue()); }
void zvLoginManager::ReqGlobalDropEventInfo() { RequestGlobalDropEventInfo(dequeue()); }
void zvLoginManager::ReqAthletic() { RequestAthleticStatus(dequeue()); }
void zvLoginManager::ReqClubMissionList() { RequestClubMissionList(dequeue()); }
void zvLoginManager::ReqGoldenPassInfo() { RequestGoldenPassInfo(dequeue()); }
void zvLoginManager::ReqClubInfo() { RequestClubInfo(dequeue()); }
void zvLoginManager::ReqClubBattleInfo() { RequestClubBattleStatus(dequeue()); }
void zvLoginManager::ReqClubBattleApplyInfo() { RequestClubBattleApplyInfo(dequeue()); }
void zvLoginManager::ReqAttendanceList() { RequestAttendance(dequeue()); }
void zvLoginManager::ReqChoiceAttendanceList() { RequestChoiceAttendance(dequeue()); }
void zvLoginManager::ReqDataUnderGroudnInfo() { RequestUnderGroundStadiumInfo(dequeue()); }
void zvLoginManager::ReqPostList() { RequestPostList(dequeue()); }
void zvLoginManager::ReqArbeitInfot() { RequestArbeitInfo(dequeue()); }
void zvLoginManager::ReqTeamChallengeList() { RequestTeamChallengeStageList(dequeue()); }
void zvLoginManager::ReqSecretShopResetTime() { RequestSecretShopResetTime(dequeue()); }

// The caller's done gets the outcome, so this can run without funcQ being touched. No retry is
// offered from here either: that decision is made in ServerDataDequeue, which this path does not
// reach.
void zvLoginManager::ReqDataLockerRoomCharacterList(OnStatus done) {
    // The lambda captures nothing, which lets it convert to the function pointer that askAllPages
    // expects.
    const auto askLater = [](int index, OnResult finish) {
        askLaterPages<Protocol::CharacterLockerAppendList>(index, takeLockerCharacters, finish);
    };
    askAllPages<Protocol::CharacterLockerList>(takeLockerCharacters, askLater, done);
}

// As with the locker characters, a success without a readable page arrives as kListIsMissing, so
// the caller has to be ready for that value besides the results the server sends.
void zvLoginManager::ReqDataLockerRoomEquipItemList(OnStatus done) {
    const auto askLater = [](int index, OnResult finish) {
        askLaterPages<Protocol::EquipLockerAppendList>(index, takeLockerEquipment, finish);
    };
    askAllPages<Protocol::EquipLockerList>(takeLockerEquipment, askLater, done);
}

}  // namespace zorvane
