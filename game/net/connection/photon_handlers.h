#pragma once

#include "engine/objects/callbacks.h"
#include "engine/peer/game_peer.h"

// What a controller hands its responses and events to. Whoever wants to watch them sets the two actions.
namespace zorvane {

// Responses are matched to their requests only while the controller has one of these.
struct PhotonOperationHandler {
    void HandleResponse(const engine::PeerResponse&) const {
        beforeResponseReceived();
        afterResponseReceived();
    }

    engine::Action<> beforeResponseReceived, afterResponseReceived;
};

struct ServerResponseHandler : PhotonOperationHandler {};

class PhotonEventHandler {
public:
    virtual ~PhotonEventHandler() = default;
    virtual uint8_t Code() const = 0;  // the key that it is registered under

    void HandleEvent(const engine::PeerEvent& eventData) {
        beforeEventReceived();
        OnHandleEvent(eventData);
        afterEventReceived();
    }

    engine::Action<> beforeEventReceived, afterEventReceived;

private:
    virtual void OnHandleEvent(const engine::PeerEvent& eventData) = 0;
};

}  // namespace zorvane
