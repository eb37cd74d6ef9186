#pragma once

#include "engine/objects/callbacks.h"
#include "game/app/singletons.h"

namespace zorvane {

struct ChattingData;

class zvStoreManager : public zvSingleTon<zvStoreManager> {
    FIELDS(zvStoreManager, zvSingleTon<zvStoreManager>)
public:
    engine::Action<bool> ItemBuyEndListener;
};

class zvChatManager : public engine::Component {
    FIELDS(zvChatManager, engine::Component)
public:
    // None when no scene has brought one.
    static engine::Ref<zvChatManager> Instance() { return engine::world().first<zvChatManager>(); }
    void AddSystemMessage(const ChattingData& /*data*/) {}
};

}  // namespace zorvane
