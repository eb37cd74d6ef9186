#pragma once

#include <any>
#include <map>

#include "game/app/common/singletons.h"

namespace zorvane {

struct HangEventSendStruct {
    std::string eventCode;
    engine::AnyRef sender;
    engine::Ref<engine::Object> senderObject;
    std::any paramsInfo;

    static void SendEvent(const HangEventSendStruct& event);
};

// A registration; it ends with its owner.
struct HangEventReceiveStruct {
    using Listener = engine::Action<const HangEventSendStruct&>;

    HangEventReceiveStruct() = default;
    HangEventReceiveStruct(std::string code, const engine::Component* owner, Listener listener);
    // The method is one that data may reach; it is told the code. An object without it is passed over.
    HangEventReceiveStruct(std::string code, const engine::Ref<engine::Object>& object, std::string method);
    void SetInfo(std::string code, const engine::Component* owner, Listener listener);
    void SetInfo(std::string code, const engine::Ref<engine::Object>& object, std::string method);
    // With the scene's manager.
    static void AddHangEvent(const std::shared_ptr<HangEventReceiveStruct>& receiver);
    static void SubHangEvent(const std::shared_ptr<HangEventReceiveStruct>& receiver);

    std::string receiverName;
    std::string eventCode;
    Listener onReceiveListener;
    engine::AnyRef receiver;
    engine::Ref<engine::Object> receiverObject;
    std::string receivefunctionName;
};
using HangEventReceivePtr = std::shared_ptr<HangEventReceiveStruct>;

// The match's notice board: objects announce what happens under a code, and whoever registered for it is called at
// once, in the order they came. Each scene has its own.
//
//     HangEventManager::Receive("OnGameCreate", this, [this](const HangEventSendStruct&) { BuildCanvas(); });
//     HangEventManager::Send("OnApplyCharDamage", this, damage);
class HangEventManager : public MonoSingletonForOneScene<HangEventManager> {
    FIELDS(HangEventManager, MonoSingletonForOneScene<HangEventManager>)
public:
    static engine::Ref<HangEventManager> instance() { return ins(); }
    // The next access makes a new one.
    void Destroy() { object().destroyNow(); }

    static void Send(std::string code, const engine::Component* sender, std::any parameter = {});
    static HangEventReceivePtr Receive(std::string code, const engine::Component* owner,
                                       HangEventReceiveStruct::Listener listener);

    void AddHangEvent(const HangEventReceivePtr& receiver);
    void SubHangEvent(const HangEventReceivePtr& receiver);
    // Receivers that come meanwhile are reached too, those that go are not.
    void SendEvent(const HangEventSendStruct& event);
    bool HasReceivers(const std::string& code) const { return hangEventListTable.contains(code); }
    size_t ReceiverCount() const;

private:
    struct HangEventReceiveListStruct {
        std::vector<HangEventReceivePtr> recevieInfoList;  // empty places while it is walked
        int walks = 0;
    };
    std::map<std::string, HangEventReceiveListStruct> hangEventListTable;
};

}  // namespace zorvane
