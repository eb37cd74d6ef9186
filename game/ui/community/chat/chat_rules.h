#pragma once

#include <optional>
#include <vector>

#include "engine/base/dates.h"
#include "game/account/chatting_data.h"

namespace zorvane {

struct ChatChannelInfo;

ENUM(eChatCannelNoType, none = 0, normal_Start = 1, normal_End = 100, system = 101, notice = 102, max = 103)

inline constexpr int kFirstChatChannel = static_cast<int>(eChatCannelNoType::normal_Start);
inline constexpr int kLastChatChannel = static_cast<int>(eChatCannelNoType::normal_End);

inline bool isPublicChannel(int number) { return number >= kFirstChatChannel && number <= kLastChatChannel; }
std::string publicChannelName(int number);
// The first one with fewer users than the limit, or else the emptiest.
int recommendedChannel(const std::vector<ChatChannelInfo>& channels, int limit);

// What somebody else has sent, made harmless: it is the named sender's, still to be filtered, and of a size that fits
// a list. None when it is no message.
std::optional<ChattingData> receivedMessage(const std::string& sender, const std::string& json);

// The time of day for today's messages, and else how many days ago.
std::string chatTimeText(engine::Ticks time, engine::Ticks now);

}  // namespace zorvane
