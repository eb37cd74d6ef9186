#pragma once

#include <string>
#include <vector>

#include "game/net/connection/photon_handlers.h"

namespace zorvane {

enum class EventCode : int;

// Takes into the account what the server tells unasked, and then passes it on to the facade's subscribers.
class InformGameServerDataEventHandler : public PhotonEventHandler {
public:
    uint8_t Code() const override;

private:
    void OnHandleEvent(const engine::PeerEvent& eventData) override;
};

// The subscribers to server events, beside the account. Each hears all of them until its owner is gone.
class InformMsgHandlerList {
public:
    using InformMsg = engine::Action<EventCode, const std::string&>;

    // Takes the place of the owner's former subscription, or of whoever subscribed for that event.
    void AddInformEventMsg(const engine::Entity& owner, InformMsg informMsg);
    void AddInformEventMsg(const engine::Entity& owner, EventCode eventID, InformMsg informMsg);
    void DeleteInformEventMsg(const engine::Entity& owner);
    void DeleteInformEventMsg(EventCode eventID);
    void DeleteMsgAll() { m_handlers.clear(); }
    void Deliver(EventCode code, const std::string& body);

private:
    struct InformMsgHandler {
        engine::AnyRef customObj;
        EventCode eventID;
        InformMsg informMsg;
    };
    std::vector<InformMsgHandler> m_handlers;
};

}  // namespace zorvane
