/*
 * Decides who may enter the chat, listen to a channel and speak there. Users are known by friend
 * code, which is looked up among the players on each question, so a change of club takes effect at
 * once. Speaking asks for more than listening: the message's content is checked against the sender
 * as well.
 */
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/net/protocol/game_common.h"
#include "server/game_server.h"
#include "server/rules/clubs.h"

namespace server {

namespace {

constexpr int kPublicChannels = 100;

bool isPublicChannel(const std::string& channel) {
    const std::string prefix = "channel_";
    if (!channel.starts_with(prefix)) return false;
    const int number = engine::parseNumber<int>(channel.substr(prefix.size())).value_or(0);
    // Comparing with the rebuilt name leaves one spelling for each channel: channel_7 passes,
    // channel_07 does not.
    return number >= 1 && number <= kPublicChannels && channel == prefix + std::to_string(number);
}

bool isClubOf(const Player* player, const std::string& channel) {
    return player && !player->clubTag.code.empty() && channel == "club_" + player->clubTag.code;
}

bool isOpenTo(const Players& players, const std::string& user, const std::string& channel) {
    return channel == "notice" || isPublicChannel(channel) || isClubOf(players.withCode(user), channel);
}

// The part of a message that its readers take on trust.
struct ChatClaims {
    engine::Nested<std::string> m_NickName, m_Text;
    FIELDS(ChatClaims, void, m_NickName, m_Text)
};

// A message bears its sender's name and no other. Only a club's leader tells of a ban, and only of a former member.
bool isTruthful(const Players& players, const Player& sender, const std::string& channel, const std::string& json) {
    // Keys match in any case, so a name under m_nickname is checked like one under m_NickName.
    const auto claims = engine::fromJson<ChatClaims>(json, engine::Keys::IgnoreCase);
    if (!claims || (!claims->m_NickName->empty() && *claims->m_NickName != sender.info.name)) return false;
    const std::vector<std::string> command = engine::split(*claims->m_Text, "-");
    // BAN-900007 yields 900007; a text such as BAN-soon yields no number and passes as ordinary
    // talk.
    const auto banned =
        command.size() >= 2 && command[0] == "BAN" ? engine::parseNumber<int64_t>(command[1]) : std::nullopt;
    if (!banned) return true;
    const Club* club = findClub(players, sender.clubTag.code);
    // Refused while the banned player still belongs to the club whose channel this is, so the
    // removal must come first.
    return club && leads(*club, sender.serial) &&
           !isClubOf(players.withCode(zorvane::GameCommon::GetFriendCode(*banned)), channel);
}

}  // namespace

// A club's channel is its members' alone, and no player speaks for the system.
engine::ChatHub::Rules GameServer::chatRules() const {
    const auto admits = [this](const std::string& user, const std::string& token) {
        const Player* player = m_players.withCode(user);
        return player && Secrets::equal(token, tokenOf(*player));
    };
    const auto mayListen = [this](const std::string& user, const std::string& channel) {
        // The system channel is opened here alone; maySpeak goes through isOpenTo, which does not
        // know it.
        return channel == "system" || isOpenTo(m_players, user, channel);
    };
    const auto maySpeak = [this](const std::string& user, const std::string& channel, const std::string& text) {
        const Player* player = m_players.withCode(user);
        return player && isOpenTo(m_players, user, channel) && isTruthful(m_players, *player, channel, text);
    };
    // The three functions hold on to this server, which must outlive them.
    return {admits, mayListen, maySpeak};
}

}  // namespace server
