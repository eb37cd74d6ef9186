#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/net/protocol/build_settings.h"

namespace zorvane {

// Constants and small rules that client and server share.
namespace GameCommon {

inline constexpr int REWARD_MIN_RATE = 0;
inline constexpr int REWARD_MAX_RATE = 1000;
inline constexpr int REWARD_GROUP_MIN_RATE = 0;
inline constexpr int REWARD_GROUP_MAX_RATE = 100;
inline constexpr int FIRST_WORLD_ID = 1011;
inline constexpr int FIRST_STAGE_ID = 1011001;
inline constexpr int CONTENT_DIFFICULTY_BASE = 1;
inline constexpr int MAX_MATERIAL_COUNT = 10;
inline constexpr int TRANSCEND_BASE_GRADE = 5;
inline constexpr int MAX_AWAKEN_SLOT = 5;
inline constexpr int CHALLENGETOWER_FIRSTID = 3010001;
inline constexpr int64_t FRIEND_CODE_FACTOR = build::friendCodeFactor;
inline constexpr int64_t FRIEND_CODE_MODULAR = 1'000'000'000;
inline constexpr int64_t GUILD_CODE_FACTOR = build::guildCodeFactor;
inline constexpr int64_t GUILD_CODE_MODULAR = 10'000'000;
inline constexpr int MAX_SEND_DATA_COUNT = 100;
inline constexpr int MAX_SEND_TICKET_COUNT = 50;
inline constexpr int MAX_SEND_SUBSTORY_COUNT = 500;
inline constexpr int MAX_FRIENDLY_BATTLE_HEART_COUNT = 5;

// The texts by which players find each other and their clubs.
std::string GetFriendCode(int64_t userSN);
std::string GetGuildCode(int64_t guildSeq);

// Flags as Base64 of their bits, the lowest bit of each byte first. Reading gives exactly 128 flags, or none at all
// for what is no Base64 or holds more than 16 bytes.
std::optional<std::vector<bool>> FromBase64String(std::string_view text);
std::string ToBase64String(const std::vector<bool>& flags);

}  // namespace GameCommon

// How a sub item is used, as its table row says.
namespace UseType {

inline constexpr std::string_view NONE = "None";
inline constexpr std::string_view BADGE = "Badge";
inline constexpr std::string_view RANDOMBOX = "RandomBox";
inline constexpr std::string_view CHARACTER_PIECE = "CharacterPiece";
inline constexpr std::string_view CHOICE_CHARACTER = "ChoiceCharacter";
inline constexpr std::string_view CHOICE_ITEM = "ChoiceItem";
inline constexpr std::string_view COMBINE_ITEM = "CombineItem";

}  // namespace UseType

namespace Variables {

inline constexpr std::string_view g_ProtocolVersion = build::protocolVersion;
inline constexpr std::string_view g_ProtocolVersionString = "1.0.0";

}  // namespace Variables

}  // namespace zorvane
