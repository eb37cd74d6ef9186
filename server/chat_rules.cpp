/*
 * Builds the rules by which the chat hub admits users and lets them listen and speak. They look
 * the player up at each question, so a change of club counts at once, and they capture the server,
 * which must outlive them.
 */
#include "engine/base/numbers.h"
#include "server/game_server.h"

namespace server {

namespace {

constexpr int kPublicChannels = 100;

bool isPublicChannel(const std::string& channel) {
    const std::string prefix = "channel_";
    if (!channel.starts_with(prefix)) return false;
    const int number = engine::parseNumber<int>(channel.substr(prefix.size())).value_or(0);
    // Comparing with the rebuilt name allows one spelling per number: "channel_7" passes,
    // "channel_07" and "channel_101" do not.
    return number >= 1 && number <= kPublicChannels && channel == prefix + std::to_string(number);
}

}  // namespace

// A club's channel is its members' alone, and no player speaks for the system.
engine::ChatHub::Rules GameServer::chatRules() const {
    const auto admits = [this](const std::string& user, const std::string& token) {
        const Player* player = m_players.withCode(user);
        return player && Secrets::equal(token, tokenOf(*player));
    };
    const auto maySpeak = [this](const std::string& user, const std::string& channel) {
        if (channel == "notice" || isPublicChannel(channel)) return true;
        const Player* player = m_players.withCode(user);
        // Without the check for an empty code, a player with no club would match the channel
        // "club_".
        return player && !player->clubTag.code.empty() && channel == "club_" + player->clubTag.code;
    };
    const auto mayListen = [maySpeak](const std::string& user, const std::string& channel) {
        return channel == "system" || maySpeak(user, channel);
    };
    // The last two rules have the same signature, so swapping them would compile and let players
    // speak in "system".
    return {admits, mayListen, maySpeak};
}

}  // namespace server
