/*
 * Keeps lists of receivers by event code and calls them directly when an event is sent. The static
 * helpers find the manager and pass on to its methods, doing nothing where there is none.
 * Callbacks may add or remove receivers, or send the same code again, while a list is being
 * walked. Removal therefore only empties a place, and the outermost send clears the empty places
 * at its end.
 */
#include "game/match/lifecycle/hang_event_manager.h"

#include <algorithm>

#include "engine/base/lists.h"

namespace zorvane {

COMPONENT(HangEventManager)

namespace {

// A listener gets the whole event and goes before the named method, which gets only the code.
void deliver(const HangEventReceiveStruct& receiver, const HangEventSendStruct& event) {
    if (receiver.onReceiveListener)
        receiver.onReceiveListener(event);
    else if (receiver.receiverObject)
        receiver.receiverObject->send(receiver.receivefunctionName, event.eventCode);
}

}  // namespace

HangEventReceiveStruct::HangEventReceiveStruct(std::string code, const engine::Component* owner, Listener listener)
    : receiverName(owner ? owner->object().name() : ""),
      eventCode(std::move(code)),
      onReceiveListener(std::move(listener)),
      receiver(owner) {}

HangEventReceiveStruct::HangEventReceiveStruct(std::string code, const engine::Ref<engine::Object>& object,
                                               std::string method)
    : receiverName(object ? object->name() : ""),
      eventCode(std::move(code)),
      receiver(object),
      receiverObject(object),
      receivefunctionName(std::move(method)) {}

// Use this before the receiver is added. The table files it under the code it had then, and
// SubHangEvent looks under the one it has now.
void HangEventReceiveStruct::SetInfo(std::string code, const engine::Component* owner, Listener listener) {
    *this = {std::move(code), owner, std::move(listener)};
}

void HangEventReceiveStruct::SetInfo(std::string code, const engine::Ref<engine::Object>& object, std::string method) {
    *this = {std::move(code), object, std::move(method)};
}

void HangEventReceiveStruct::AddHangEvent(const HangEventReceivePtr& receiver) {
    if (const auto manager = HangEventManager::insOrNone()) manager->AddHangEvent(receiver);
}

void HangEventReceiveStruct::SubHangEvent(const HangEventReceivePtr& receiver) {
    if (const auto manager = HangEventManager::existing()) manager->SubHangEvent(receiver);
}

void HangEventSendStruct::SendEvent(const HangEventSendStruct& event) {
    if (const auto manager = HangEventManager::insOrNone()) manager->SendEvent(event);
}

void HangEventManager::Send(std::string code, const engine::Component* sender, std::any parameter) {
    HangEventSendStruct::SendEvent(
        {std::move(code), engine::AnyRef(sender), sender ? &sender->object() : nullptr, std::move(parameter)});
}

// Keep the result to unsubscribe early, since removal goes by this very pointer and not by code or
// owner.
HangEventReceivePtr HangEventManager::Receive(std::string code, const engine::Component* owner,
                                              HangEventReceiveStruct::Listener listener) {
    const auto receiver = std::make_shared<HangEventReceiveStruct>(std::move(code), owner, std::move(listener));
    HangEventReceiveStruct::AddHangEvent(receiver);
    return receiver;
}

void HangEventManager::AddHangEvent(const HangEventReceivePtr& receiver) {
    if (!receiver || receiver->eventCode.empty()) return;
    engine::addOnce(hangEventListTable[receiver->eventCode].recevieInfoList, receiver);
}

void HangEventManager::SubHangEvent(const HangEventReceivePtr& receiver) {
    const auto found = receiver ? hangEventListTable.find(receiver->eventCode) : hangEventListTable.end();
    // Erasing here would shift the places under a walk in progress and make it skip a receiver.
    if (found != hangEventListTable.end()) std::ranges::replace(found->second.recevieInfoList, receiver, nullptr);
}

size_t HangEventManager::ReceiverCount() const {
    size_t count = 0;
    for (const auto& [code, receivers] : hangEventListTable) count += receivers.recevieInfoList.size();
    return count;
}

void HangEventManager::SendEvent(const HangEventSendStruct& event) {
    const engine::EngineCall call;
    const auto found = hangEventListTable.find(event.eventCode);
    if (found == hangEventListTable.end()) return;
    // A map's entries stay where they are when others are added, so these references outlast
    // callbacks that register for new codes.
    auto& [list, walks] = found->second;
    ++walks;
    // The size is read anew each time, which is how receivers added by a callback get their turn.
    // An index survives the list growing, where an iterator would not.
    for (size_t i = 0; i < list.size(); ++i) {
        // This copy holds the registration, and the listener being run, even if the callback
        // removes itself.
        const HangEventReceivePtr receiver = list[i];
        // A place whose owner is gone is emptied here, so owners need not unsubscribe.
        if (receiver && receiver->receiver)
            engine::guarded(receiver->receiver.entity(), [&] { deliver(*receiver, event); });
        else
            list[i] = nullptr;
    }
    // If a callback sends the same code, walks is 2 inside; the inner send leaves it at 1 and
    // returns, and the outer one brings it to 0 and tidies up.
    if (--walks > 0) return;
    std::erase(list, nullptr);
    if (list.empty()) hangEventListTable.erase(found);
}

}  // namespace zorvane
