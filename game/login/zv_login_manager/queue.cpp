/*
 * Fills the account from the server during log-in by working through a queue of requests, one at a
 * time. InitServerData builds funcQ, and askFirstOfQueue runs its front entry, which stays in
 * place until the answer comes. The answer reaches ServerDataDequeue through the callback from
 * dequeue(), and its result decides whether the entry is dropped, asked again or put at the back,
 * or whether the log-in goes back to an earlier step. An emptied queue leads to InitServerDataEnd
 * and on to the lobby.
 */
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/login/platform_settings.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/vocabulary.h"

namespace zorvane {

namespace {

// Who lacks one of these would stand in the lobby as somebody else, and what that one does is saved.
constexpr Protocol kIndispensable[] = {
    Protocol::UserInfo,           Protocol::GoodsInfo,          Protocol::EquipItemList,    Protocol::PreSetList,
    Protocol::CharacterList,      Protocol::SubItemList,        Protocol::TeamList,         Protocol::GetLeagueDefTeam,
    Protocol::UserStoryWorldList, Protocol::UserStoryStageList, Protocol::SubStoryStageList};

}  // namespace

void zvLoginManager::InitServerData() {
    // An attempt that was broken off has filled the account in part.
    if (!funcQ.empty()) {
        // This is a copy, taken before UserInfo is replaced and put back after, so the log-in data
        // is carried over into the new account.
        const LudoviaLoginData publisher = account().userData.ludoviaLoginData;
        GameManager::ins()->mUserInfo = std::make_shared<GameManager::UserInfo>();
        account().userData.ludoviaLoginData = publisher;
    }
    using M = zvLoginManager;
    funcQ = {&M::ReqDataUserInfo,
             &M::ReqDataGoodsInfo,
             &M::ReqDataEquipItemList,
             &M::ReqPresetList,
             &M::ReqDataCharacterList,
             &M::ReqDataSubItemList,
             &M::ReqDataTeamList,
             &M::ReqDataMainLeagueTeamList,
             &M::ReqDataStoryWorldList,
             &M::ReqDataStoryStageList,
             &M::ReqSubStoryStage,
             &M::ReqDataWeeklyStageClearList,
             &M::ReqDataChallengeTowerList,
             &M::ReqTeamChallengeList,
             &M::ReqFriendList,
             &M::ReqGachaList,
             &M::ReqCollectionList,
             &M::ReqTeamMarkList,
             &M::ReqShopList,
             &M::ReqPostHistoryList,
             &M::ReqPushTokenUpdate,
             &M::ReqAdvIdUpdate,
             &M::ReqQuestList,
             &M::ReqAdvertisementList,
             &M::ReqGuideMissionList,
             &M::ReqAwayGameTicketList,
             &M::ReqUserBuff,
             &M::ReqGlobalDropEventInfo,
             &M::ReqAthletic,
             &M::ReqArbeitInfot,
             &M::ReqDataMissionList,
             &M::ReqDataAchievementList,
             &M::ReqClubMissionList,
             &M::ReqGoldenPassInfo,
             &M::ReqClubInfo,
             &M::ReqClubBattleInfo,
             &M::ReqClubBattleApplyInfo,
             &M::ReqAttendanceList,
             &M::ReqChoiceAttendanceList};
    m_refused.clear();
    askFirstOfQueue();
}

void zvLoginManager::askFirstOfQueue() { funcQ.empty() ? InitServerDataEnd() : (this->*funcQ.front())(); }

OnStatus zvLoginManager::dequeue() { return bound(this, &zvLoginManager::ServerDataDequeue); }

void zvLoginManager::ServerDataDequeue(int id, int result) {
    switch (static_cast<ResponseResult>(result)) {
        case ResponseResult::INTERNAL_SERVER_ERROR:
        case ResponseResult::UNKNOWN_EXCEPTION:
            // The entry stays in the queue, so funcQ is not empty when InitServerData runs again,
            // and the half-filled account is replaced.
            return goTo(Step::LoadStartDB);
        case ResponseResult::MISMATCH_PROTOCOL_VERSION:
            return tell("Commodity_Msg_Notice", "Commodity_Msg_VersionUpdateNotice", openStorePage);
        case ResponseResult::INVALID_USER:
        case ResponseResult::INVALID_USER_TOKEN:
            return;  // the game begins anew
        // MAINLEAGUE_NOT_OPEN passes here, ahead of the test against kIndispensable, so a closed
        // league does not hold the player up although GetLeagueDefTeam is on that list.
        case ResponseResult::OK:
        case ResponseResult::DUPLICATED_RECEIPT:
        case ResponseResult::MAINLEAGUE_NOT_OPEN:
            break;
        // Say the friend list is refused: the first time its id enters m_refused and a copy goes
        // to the back before the front is popped; the second time the insert finds a duplicate and
        // the entry is just popped.
        default:
            if (result == kListIsMissing || std::ranges::count(kIndispensable, static_cast<Protocol>(id)))
                return offerRetry([this] { askFirstOfQueue(); });
            // Many of the others are asked for by no screen, and would stay empty until the next log-in.
            if (m_refused.insert(id).second) funcQ.push_back(funcQ.front());
    }
    // Popping comes before asking, since the next request may answer within the call, as
    // ReqPushTokenUpdate does for a known id.
    funcQ.pop_front();
    askFirstOfQueue();
}

void zvLoginManager::InitServerDataEnd() {
    account().userData.UpdateData();
    goTo(Step::ReadyToLobby);
}

}  // namespace zorvane
