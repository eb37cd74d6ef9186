#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/app/common/singletons.h"

namespace zorvane {

struct ZVBackButtonEventStruct;
using BackButtonPtr = std::shared_ptr<ZVBackButtonEventStruct>;

// What the back key does while its sender lives and, when it names an object, while that is in sight.
struct ZVBackButtonEventStruct : std::enable_shared_from_this<ZVBackButtonEventStruct> {
    enum class actionType { Once = 0, Loop = 1 };

    // Registers with the scene's manager, when the scene has one. None without a sender or an action.
    static BackButtonPtr AddBackButtonEvent(const engine::Component* inSender, engine::Action<> inOnBackButtonListener,
                                            actionType inActionType = actionType::Once);
    static BackButtonPtr AddBackButtonEvent(const BackButtonPtr& inEvent);
    static void SubBackButtonEvent(const BackButtonPtr& inEvent);
    static void SubBackButtonEvent(const engine::Action<>& inAction);
    void AddEvent() { AddBackButtonEvent(shared_from_this()); }
    void SubEvent() { SubBackButtonEvent(shared_from_this()); }

    bool isLive() const { return EventDelegate && sender && (!senderObject || senderObject->activeInScene()); }

    std::string name;
    engine::AnyRef sender;
    engine::Ref<engine::Object> senderObject;
    engine::Action<> EventDelegate;
    actionType currentActionType = actionType::Once;
};

// The scene's stack of back-key actions.
class ZVBackButtonManager : public MonoSingletonForOneScene<ZVBackButtonManager> {
    FIELDS(ZVBackButtonManager, MonoSingletonForOneScene<ZVBackButtonManager>, isUse, quitCheckPopupComonenet)
public:
    void AddOnBackButtonEvent(const BackButtonPtr& inEventStruct);
    void SubOnBackButtonEvent(const BackButtonPtr& inEventStruct) {
        std::erase(onBackButtonEventInfoList, inEventStruct);
    }
    // An action without a sender never runs. It is found again by a copy of itself.
    void AddOnBackButtonEvent(const engine::Action<>& inAction);
    void SubOnBackButtonEvent(const engine::Action<>& inAction);
    // Runs the topmost live action; without one the question whether to quit goes away.
    void OnBackButtonEvent();
    void OnCloseQuitPopup();
    void Clear() { onBackButtonEventInfoList.clear(); }
    void Remove() { object().destroyNow(); }

    bool isUse = true;  // off: nothing registers and the key does nothing
    engine::Ref<engine::Object> quitCheckPopupComonenet;
    std::vector<BackButtonPtr> onBackButtonEventInfoList;
};

}  // namespace zorvane
