/*
 * Applies events the server sends unasked to the account, then lets other subscribers hear them.
 * The handler takes an event code and a JSON body out of the event's parameters, and a switch on
 * the code picks the record to read and the part of the account that receives it. The same code
 * and body then go to the subscriber list, so a subscriber that looks at the account finds it
 * already updated. The list replaces earlier entries when one is added and drops those whose owner
 * is gone at the next delivery.
 */
#include "game/net/connection/server_events.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/user_data_quest.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/parameters.h"
#include "game/tables/sent_text.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/missions/quest_notice.h"

namespace zorvane {

namespace {

// A body that cannot be read changes nothing.
template <class Record>
std::optional<Record> read(const std::string& body) {
    return engine::fromJson<Record>(body, engine::Keys::IgnoreCase);
}

// Title and description arrive as keys for the text table, and the value is formatted into the
// looked-up description. The loop works on copies because the list is const and each entry is
// changed before being moved on.
void SetGlobalBuffs(const std::vector<GlobalBuffInfo>& buffList) {
    std::vector<UserGlobalBuffInfo> buffs;
    for (GlobalBuffInfo buff : buffList) {
        buff.title = sentText(buff.title);
        buff.desc = engine::format(sentText(buff.desc), buff.buffValue);
        buffs.push_back({.buffInfo = std::move(buff)});
    }
    GameManager::ins()->SetBuffList(std::move(buffs), false);
}

// Ends the session with a text for the player; the popup itself appears in a later step of
// ZVNetworkMgr::update.
void ForceLogout() { testPhotonServer::Instance()->EndSession(GetUIText(GetUITextGame(990007, true))); }

// A code without a case leaves the account as it is, yet its event still reaches the subscribers,
// because the caller delivers it afterwards in any event.
void ApplyServerEvent(EventCode code, const std::string& body) {
    GameManager::UserInfo& user = account();
    switch (code) {
        case EventCode::InformForceLogout:
            return ForceLogout();
        case EventCode::InformMissionList:
            if (const auto event = read<ResMissionList>(body)) user.missionData.Refresh(event->missionList);
            return;
        case EventCode::InformUpdateMissionList:
            if (const auto event = read<ResMissionUpdateList>(body)) user.missionData.SetUpdate(event->updateList);
            return;
        case EventCode::InformUpdateAchievementList:
            // One list feeds two parts of the account, so a change to this record concerns both.
            if (const auto event = read<ResAchievementUpdateList>(body)) {
                user.missionData.SetUpdate(event->updateList);
                user.timePackageData.SetData(event->updateList);
            }
            return;
        case EventCode::InformGlobalBuffList:
            if (const auto event = read<ResGlobalBuffList>(body)) SetGlobalBuffs(event->buffList);
            return;
        case EventCode::InformUpdateQuestList:
            // UpdateList hands back the quests to announce, and each of them gets its own notice.
            if (const auto event = read<ResQuestUpdateList>(body))
                for (const Quest& reached : user.questData.UpdateList(event->quests))
                    QuestNotice::Instance()->AddQuestComplete(reached);
            return;
        case EventCode::InformGuildMissionList:
            if (const auto event = read<ResMissionList>(body)) user.club.SetMission(event->missionList);
            return;
        case EventCode::InformUpdateGuildMissionList:
            if (const auto event = read<ResMissionUpdateList>(body)) user.club.UpdateMission(event->updateList);
            return;
        // The full list and the update share one record and one call, so
        // UpdateGoldenPassMissionData has to cope with both.
        case EventCode::InformGoldenPassMissionList:
        case EventCode::InformUpdateGoldenPassMissionList:
            if (const auto event = read<ResGoldenPassMissionList>(body))
                GameManager::ins()->UpdateGoldenPassMissionData(event->missionList);
            return;
        case EventCode::INformUpDateGuideMission:
            // Missions are taken in one by one here, and a notice is added only for those where
            // UpdateList returns something.
            if (const auto event = read<ResGetGuideMission>(body))
                for (const GuideMissionListInfo& mission : event->guideMissionListInfos)
                    if (const auto reached = user.guideMissionData.UpdateList(mission))
                        QuestNotice::Instance()->AddQuestComplete(*reached);
            return;
        default:
            return;
    }
}

}  // namespace

uint8_t InformGameServerDataEventHandler::Code() const { return static_cast<uint8_t>(EventCode::InformEventData); }

// Both parameters must be present, otherwise the event is logged and dropped before anything
// changes. A body that is present but unreadable leaves the account alone and is still delivered
// to subscribers as raw text.
void InformGameServerDataEventHandler::OnHandleEvent(const engine::PeerEvent& eventData) {
    const auto code = parameter<int32_t>(eventData.table, ParameterCode::EventCode);
    const auto body = parameter<std::string>(eventData.table, ParameterCode::EventBody);
    if (!code || !body) return engine::logWarning("an event lacks its code or its body");
    ApplyServerEvent(static_cast<EventCode>(*code), *body);
    testPhotonServer::Instance()->informMsgHandlers.Deliver(static_cast<EventCode>(*code), *body);
}

// Filed under EventCode::None, since this subscription is identified by its owner. Removing before
// adding keeps a repeated call from making the owner hear each event twice.
void InformMsgHandlerList::AddInformEventMsg(const engine::Entity& owner, InformMsg informMsg) {
    DeleteInformEventMsg(owner);
    m_handlers.push_back({engine::AnyRef(&owner), EventCode::None, std::move(informMsg)});
}

// The event id serves as the key for replacing and deleting, not as a filter: Deliver passes every
// code to this entry too, and the subscriber has to look at the code it is given. A second owner
// subscribing under the same id displaces the first.
void InformMsgHandlerList::AddInformEventMsg(const engine::Entity& owner, EventCode eventID, InformMsg informMsg) {
    DeleteInformEventMsg(eventID);
    m_handlers.push_back({engine::AnyRef(&owner), eventID, std::move(informMsg)});
}

// Compares the owner's address and removes the first match only; without a match nothing happens.
void InformMsgHandlerList::DeleteInformEventMsg(const engine::Entity& owner) {
    const auto handler = std::ranges::find_if(
        m_handlers, [&](const InformMsgHandler& entry) { return entry.customObj.entity() == &owner; });
    if (handler != m_handlers.end()) m_handlers.erase(handler);
}

void InformMsgHandlerList::DeleteInformEventMsg(EventCode eventID) {
    const auto handler = std::ranges::find(m_handlers, eventID, &InformMsgHandler::eventID);
    if (handler != m_handlers.end()) m_handlers.erase(handler);
}

// Entries of vanished owners are cleared out first, so the list needs no call when an owner is
// destroyed.
void InformMsgHandlerList::Deliver(EventCode code, const std::string& body) {
    std::erase_if(m_handlers, [](const InformMsgHandler& handler) { return !handler.customObj; });
    // Callbacks may subscribe or unsubscribe, which would invalidate a loop over m_handlers
    // itself. With the copy, an entry added meanwhile first hears the next event, and one removed
    // meanwhile still hears this one.
    const std::vector<InformMsgHandler> handlers = m_handlers;
    // The owner is checked again because an earlier callback in this round may have destroyed it.
    for (const InformMsgHandler& handler : handlers)
        if (handler.customObj) engine::guarded(handler.customObj.entity(), [&] { handler.informMsg(code, body); });
}

}  // namespace zorvane
