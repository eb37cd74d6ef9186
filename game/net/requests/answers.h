#pragma once

// How requests call back. Every callback may be left empty, and what it is pointed to lasts only for the call.

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/objects/callbacks.h"
#include "game/net/connection/server_packet_manager.h"

namespace zorvane {

enum class BattleCount : int;
enum class BattleResult : int;
struct RewardDatabase;

using OnSuccess = engine::Action<bool>;
using OnResult = engine::Action<int>;
using OnStatus = engine::Action<int, int>;  // (protocol id, result)
// The reply or a part of it: none after an error, and none when the body holds nothing.
template <class T>
using OnReply = engine::Action<const T*>;
template <class T>
using OnValue = engine::Action<bool, const T*>;
template <class T>
using OnStatusAndReply = engine::Action<int, int, const T*>;  // (protocol id, result, reply)
template <class T>
using OnResultAndReply = engine::Action<int, const T*>;
template <class T>
using OnResultFirst = engine::Action<int, int, const T*>;  // (result, protocol id, reply)
// The bundle has been applied, and its counts are what was gained.
using OnGains = OnValue<RewardDatabase>;

// How often the player's team did each thing in a match.
using BattleCountMap = std::map<BattleCount, int>;

}  // namespace zorvane
