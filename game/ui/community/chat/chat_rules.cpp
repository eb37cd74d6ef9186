/*
 * Decides which public channel to join, what of a received message is kept and how its time reads.
 * None of it touches a view or the connection. receivedMessage settles sender, size and lengths
 * before a message is stored, and a size of 0 makes PopupChatView measure the row itself.
 */
#include "game/ui/community/chat/chat_rules.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "game/net/protocol/friend_records.h"
#include "game/tables/ui_text.h"

namespace zorvane {

namespace {

constexpr std::string_view FORMAT_CHANNEL_NAME = "channel_{0}";
constexpr size_t kLongestName = 20, kLongestText = 100;
constexpr float kLowestRow = 40, kHighestRow = 240;

// Each control character becomes one space, so the length stays as cut. Compared as plain char,
// the bytes of letters beyond ASCII could be negative and would be replaced too.
void fitOnALine(engine::Nested<std::string>& text, size_t characters) {
    *text = engine::firstCharacters(*text, characters);
    std::ranges::replace_if(
        *text, [](unsigned char letter) { return letter < ' '; }, ' ');
}

bool isMoment(int64_t ticks) { return ticks >= 0 && ticks < engine::moment(9999, 12, 31).count; }

}  // namespace

std::string publicChannelName(int number) { return engine::format(FORMAT_CHANNEL_NAME, number); }

// A channel missing from the list counts as empty: with a limit of 50, 50 users in channel_1 and
// no entry for channel_2, the result is 2. If all are full, the lowest number wins among equals.
int recommendedChannel(const std::vector<ChatChannelInfo>& channels, int limit) {
    int emptiest = kFirstChatChannel, fewest = std::numeric_limits<int>::max();
    for (int number = kFirstChatChannel; number <= kLastChatChannel; ++number) {
        const auto channel = std::ranges::find(channels, publicChannelName(number), &ChatChannelInfo::channelName);
        const int users = channel == channels.end() ? 0 : channel->channelCount;
        if (users < limit) return number;
        if (users >= fewest) continue;
        fewest = users;
        emptiest = number;
    }
    return emptiest;
}

std::optional<ChattingData> receivedMessage(const std::string& sender, const std::string& json) {
    auto data = engine::fromJson<ChattingData>(json, engine::Keys::IgnoreCase);
    if (!data) return std::nullopt;
    const bool isSystem = data->m_ChatType == eChatType::SYSTEM;
    if (isSystem && !(isMoment(data->m_Time) && isMoment(data->endTime))) return std::nullopt;
    if (!(data->size >= kLowestRow && data->size <= kHighestRow)) data->size = 0;
    // The code inside the JSON is the sender's own claim, so it is overwritten. A system message
    // gets none, and its row therefore opens no profile.
    data->m_FriendCode = isSystem ? std::string() : sender;
    data->m_IsMine = data->CheckFilter = false;
    fitOnALine(data->m_NickName, kLongestName);
    if (!isSystem) fitOnALine(data->m_Text, kLongestText);
    return std::move(*data);
}

std::string chatTimeText(engine::Ticks time, engine::Ticks now) {
    // Whole calendar days count, not hours: a message of 23:50 is one day old at 00:10.
    const int days = (engine::startOfDay(now) - engine::startOfDay(time)).days();
    return days > 0 ? engine::format(GetUIText("Commodity_DaysAgo"), days) : engine::dateText(time, "HH:mm");
}

}  // namespace zorvane
