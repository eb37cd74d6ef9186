#pragma once

#include <vector>

#include "game/net/requests/answers.h"

// The requests that fill the account at a log-in.
namespace zorvane {

// Asks for one list with all its pages, applies it, and tells the protocol id and the result of the first page.
using AccountDataRequest = engine::Action<OnStatus>;
// Told in place of a result when the game cannot go on without asking again.
inline constexpr int kListIsMissing = -1;

// In the order in which they go out. Token and id are sent only when they are new to the server.
std::vector<AccountDataRequest> accountDataRequests(const std::string& pushToken, const std::string& advertisingId);

// Lists that no log-in needs.
void ReqDataLockerRoomCharacterList(OnStatus done);
void ReqDataLockerRoomEquipItemList(OnStatus done);

}  // namespace zorvane
