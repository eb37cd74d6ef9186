/*
 * Keeps a stack of actions for the back key and runs the newest one that is live. The static
 * functions build or pass on entries and reach the scene's manager only if it already exists;
 * without it, adding still returns the entry but registers nothing. A press discards dead entries
 * from the top until it meets a live one, and with none left it puts the quit popup away.
 */
#include "game/ui/framework/zv_back_button_manager.h"

#include <algorithm>

namespace zorvane {

COMPONENT(ZVBackButtonManager)

BackButtonPtr ZVBackButtonEventStruct::AddBackButtonEvent(const engine::Component* inSender,
                                                          engine::Action<> inOnBackButtonListener,
                                                          actionType inActionType) {
    if (!inSender || !inOnBackButtonListener) return nullptr;
    const auto event = std::make_shared<ZVBackButtonEventStruct>();
    event->name = inSender->object().name();
    event->sender = engine::AnyRef(inSender);
    event->EventDelegate = std::move(inOnBackButtonListener);
    event->currentActionType = inActionType;
    return AddBackButtonEvent(event);
}

BackButtonPtr ZVBackButtonEventStruct::AddBackButtonEvent(const BackButtonPtr& inEvent) {
    if (const auto manager = ZVBackButtonManager::existing()) manager->AddOnBackButtonEvent(inEvent);
    return inEvent;
}

void ZVBackButtonEventStruct::SubBackButtonEvent(const BackButtonPtr& inEvent) {
    if (const auto manager = ZVBackButtonManager::existing()) manager->SubOnBackButtonEvent(inEvent);
}

void ZVBackButtonEventStruct::SubBackButtonEvent(const engine::Action<>& inAction) {
    if (const auto manager = ZVBackButtonManager::existing()) manager->SubOnBackButtonEvent(inAction);
}

void ZVBackButtonManager::AddOnBackButtonEvent(const BackButtonPtr& inEventStruct) {
    if (inEventStruct && isUse) onBackButtonEventInfoList.push_back(inEventStruct);
}

void ZVBackButtonManager::AddOnBackButtonEvent(const engine::Action<>& inAction) {
    if (!inAction) return;
    const auto event = std::make_shared<ZVBackButtonEventStruct>();
    event->EventDelegate = inAction;
    AddOnBackButtonEvent(event);
}

void ZVBackButtonManager::SubOnBackButtonEvent(const engine::Action<>& inAction) {
    // The search starts at the oldest entry and takes off one match; later entries with the same
    // action stay.
    const auto event = std::ranges::find_if(
        onBackButtonEventInfoList, [&](const BackButtonPtr& one) { return one->EventDelegate.isSame(inAction); });
    if (event != onBackButtonEventInfoList.end()) onBackButtonEventInfoList.erase(event);
}

void ZVBackButtonManager::OnBackButtonEvent() {
    if (!isUse) return;
    while (!onBackButtonEventInfoList.empty()) {
        const BackButtonPtr top = onBackButtonEventInfoList.back();
        // An entry whose senderObject is merely out of sight counts as dead too, and is dropped
        // for good once a press reaches it.
        const bool live = top->isLive();
        // Removed before it runs, so an entry that the action registers lands on top and stays.
        // With [A Loop, B Once, C dead], the first press drops C and runs B, and later presses run
        // A.
        if (!live || top->currentActionType == ZVBackButtonEventStruct::actionType::Once)
            onBackButtonEventInfoList.pop_back();
        if (live) return top->EventDelegate();
    }
    OnCloseQuitPopup();
}

void ZVBackButtonManager::OnCloseQuitPopup() {
    if (isUse && quitCheckPopupComonenet) quitCheckPopupComonenet->setActive(false);
}

}  // namespace zorvane
