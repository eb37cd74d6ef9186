/*
 * Gives callers a chat manager whose methods do nothing. Instance searches the world on each call
 * and keeps no copy, so the result must be checked before use.
 */
#pragma once

#include "engine/objects/callbacks.h"
#include "game/app/singletons.h"

namespace zorvane {

// Used by reference only, so the declaration is enough.
struct ChattingData;

ENUM(eClubCommand, NONE = 0, BAN = 3)

class zvChatManager : public engine::Component {
    FIELDS(zvChatManager, engine::Component)
public:
    // None when no scene has brought one.
    static engine::Ref<zvChatManager> Instance() { return engine::world().first<zvChatManager>(); }
    void ConnectChat() {}
    void AddSystemMessage(const ChattingData& /*data*/) {}
    void SubscriptClubChannel() {}
    void UnSubscriptClubChannel() {}
    void SendClubCommand(eClubCommand, int64_t /*userSn*/) {}
};

}  // namespace zorvane
