/*
 * Takes a request from its raw parameters to an answer, with at most one planned trouble applied
 * on the way. carryOut() sends the first requests to the log-in methods and the others to
 * carryOutForPlayer(), which wants a session on the connection and the matching token. A change
 * works on a copy of the player, and keep() has to save it before the reply and events are let
 * out. Sessions live in memory only, so closed() has to be called when a connection ends.
 */
#include "server/game_server.h"

#include <random>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/device/clock.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/parameters.h"
#include "server/players/sample_players.h"
#include "server/rules/clock.h"
#include "server/rules/goods.h"

namespace server {

namespace {

constexpr size_t kLongestBody = 64 << 10;

// Read apart from the requests: those made in the client's own process come with a token of their own.
struct Token {
    std::string userToken;
    FIELDS(Token, void, userToken)
};

bool hasFiles(const std::filesystem::path& folder) {
    return std::filesystem::exists(folder) && !std::filesystem::is_empty(folder);
}

}  // namespace

// The members are made in the order of the header, so the folder is locked before the secret and
// the players in it are opened. hasFiles() also looks at the players' folder before m_players can
// touch it.
GameServer::GameServer(Settings settings)
    : m_settings(std::move(settings)),
      m_lock(m_settings.folder),
      m_secrets(m_settings.folder + "/secret", hasFiles(m_settings.folder + "/players")),
      m_players(m_settings.folder + "/players"),
      m_tables(m_settings.tables),
      m_random(m_settings.seed ? m_settings.seed : std::random_device()()) {
    // Has to be set before the sample players are made, since they are given the time.
    if (!m_settings.now) m_settings.now = [clock = engine::Clock()] { return clock.local().count; };
    if (!m_settings.hasSamplePlayers) return;
    for (Player& player : samplePlayers(m_tables, m_settings.now())) m_players.addSample(std::move(player));
}

const Player* GameServer::playerOn(engine::ConnectionId connection) const {
    const auto session = m_sessions.find(connection);
    return session == m_sessions.end() ? nullptr : m_players.find(session->second);
}

std::optional<Player> GameServer::restedPlayerOn(engine::ConnectionId connection) {
    const Player* known = playerOn(connection);
    if (!known) return std::nullopt;
    // A copy that is handed out and not saved, so asking leaves the stored player's time of
    // recovery as it was.
    Player player = *known;
    Call call{player, m_tables, m_random, m_settings.now(), &m_players};
    comeBackToNow(call);
    for (const GoodsId goods : {GoodsId::SHOES, GoodsId::LEAGUE_TICKET}) recovered(call, goods);
    return player;
}

bool GameServer::amend(int64_t serial, const std::function<void(Call&)>& change) {
    const Player* known = m_players.find(serial);
    if (!known) return false;
    Player player = *known;
    Call call{player, m_tables, m_random, m_settings.now(), &m_players};
    change(call);
    return keep(call);
}

// Moves the players out of the call, so only its other parts, such as the events, can be used
// afterwards. Players that the change touched besides its own are saved in one go with it.
bool GameServer::keep(Call& call) {
    if (call.others.empty()) return m_players.save(std::move(call.player));
    std::vector<Player> changed;
    changed.push_back(std::move(call.player));
    for (auto& [serial, other] : call.others) changed.push_back(std::move(other));
    return m_players.saveTogether(std::move(changed));
}

// A connection id can come back, as in LocalServer, where the client has a fixed one; a session
// left here would pass to the next connection.
void GameServer::closed(engine::ConnectionId connection) {
    m_sessions.erase(connection);
    m_refused.erase(connection);
    m_chat.closed(connection);
}

// Serial 0 means whoever sent the request. An event for serial 7, logged in over connections 3 and
// 5, goes out twice; one for a player without a session is dropped.
void GameServer::address(std::vector<Event> events, Answer& answer) const {
    for (Event& event : events) {
        const engine::PeerEvent told = eventOf(event.code, std::move(event.body));
        if (event.serial == 0) answer.events.push_back(told);
        for (const auto& [connection, serial] : m_sessions)
            if (serial == event.serial) answer.elsewhere.emplace_back(connection, told);
    }
}

void GameServer::add(Trouble trouble) {
    const std::lock_guard lock(m_troubleMutex);
    m_troubles.push_back(std::move(trouble));
}

void GameServer::addFirst(Trouble trouble) {
    const std::lock_guard lock(m_troubleMutex);
    m_troubles.push_front(std::move(trouble));
}

// The first that fits wins, and an empty protocol fits every request. A trouble with times 2
// strikes two fitting requests and is erased at the second.
Trouble GameServer::takeTrouble(Protocol protocol) {
    const std::lock_guard lock(m_troubleMutex);
    const auto found = std::ranges::find_if(m_troubles, [protocol](const Trouble& trouble) {
        return trouble.protocol.empty() || trouble.protocol == engine::enumName(protocol);
    });
    if (found == m_troubles.end()) return {};
    const Trouble trouble = *found;
    if (--found->times <= 0) m_troubles.erase(found);
    return trouble;
}

GameServer::Answer GameServer::answer(engine::ConnectionId connection, const engine::PeerRequest& request) {
    const auto* id = parameter<int32_t>(request.table, ParameterCode::ProtocolId);
    const auto* body = parameter<std::string>(request.table, ParameterCode::ProtocolBody);
    if (!id || !body) return {.response = std::nullopt, .hangUp = true};

    const auto protocol = static_cast<Protocol>(*id);
    // Told before a trouble is taken, so one added from here can already strike this request.
    if (onRequest) onRequest(protocol);
    const Trouble trouble = takeTrouble(protocol);
    if (trouble.hangUp || trouble.silent) return {.response = std::nullopt, .hangUp = trouble.hangUp};

    std::string reply = "{}";
    std::vector<Event> events;
    // Read by the log-in methods, so it has to be set before carryOut().
    m_banReason = trouble.banReason;
    ResponseResult result = static_cast<ResponseResult>(trouble.result);
    // A trouble with a failing result replaces the operation, while one with only a body lets it
    // happen and changes just what the client hears.
    if (result == ResponseResult::OK) result = carryOut(connection, protocol, *body, reply, events);
    if (!trouble.body.empty()) reply = trouble.body;
    engine::logInfo(engine::format("server: {0} {1}, {2} bytes", engine::enumName(protocol), engine::enumName(result),
                                   reply.size()));
    Answer answer{.response = responseOf(protocol, result, std::move(reply)), .late = trouble.late};
    address(std::move(events), answer);
    for (const engine::ConnectionId ended : std::exchange(m_ended, {}))
        answer.elsewhere.emplace_back(ended, eventOf(EventCode::InformForceLogout, "{}"));
    return answer;
}

// Turns the JSON body into the request type of the protocol, calls the door and writes the answer
// only on OK; after a failure the caller's text stays as it was.
template <Protocol protocol>
ResponseResult GameServer::open(Door<protocol> door, engine::ConnectionId connection, const std::string& body,
                                std::string& answer) {
    const auto request = engine::fromJson<typename Operation<protocol>::Request>(body, engine::Keys::IgnoreCase);
    if (!request) return ResponseResult::INVALID_PACKET_DATA;
    typename Operation<protocol>::Response reply;
    const ResponseResult result = (this->*door)(connection, *request, reply);
    if (result == ResponseResult::OK) answer = engine::toJson(reply);
    return result;
}

ResponseResult GameServer::carryOut(engine::ConnectionId connection, Protocol protocol, const std::string& body,
                                    std::string& answer, std::vector<Event>& events) {
    if (body.size() > kLongestBody) return ResponseResult::INVALID_PACKET_DATA;
    switch (protocol) {
        case Protocol::CheckVersion:
            return open<Protocol::CheckVersion>(&GameServer::checkVersion, connection, body, answer);
        case Protocol::AccountCheck:
            return open<Protocol::AccountCheck>(&GameServer::checkAccount, connection, body, answer);
        case Protocol::AccountCreate:
            return open<Protocol::AccountCreate>(&GameServer::createAccount, connection, body, answer);
        case Protocol::AccountLogin:
            return open<Protocol::AccountLogin>(&GameServer::logIn, connection, body, answer);
        case Protocol::PlugLogIn:
            return open<Protocol::PlugLogIn>(&GameServer::logInAgain, connection, body, answer);
        case Protocol::Live:
            return ResponseResult::OK;
        default:
            return carryOutForPlayer(connection, protocol, body, answer, events);
    }
}

ResponseResult GameServer::carryOutForPlayer(engine::ConnectionId connection, Protocol protocol,
                                             const std::string& body, std::string& answer, std::vector<Event>& events) {
    const auto token = engine::fromJson<Token>(body, engine::Keys::IgnoreCase);
    if (!token) return ResponseResult::INVALID_PACKET_DATA;
    const Player* known = playerOn(connection);
    // The token is signed anew from the player's present count of log-ins, so an older log-in's
    // token fails here even on a connection with a session.
    if (!known || !Secrets::equal(token->userToken, tokenOf(*known))) return ResponseResult::INVALID_USER_TOKEN;
    if (protocol == Protocol::GMCommand && !m_settings.takesCommands) return ResponseResult::INVALID_OPERATION;
    // A result here ends the request with no copy made and nothing saved; without one it goes on
    // as a change.
    if (const auto result = m_operations.read(protocol, *known, body, answer)) return *result;

    Player player = m_players.copyOf(*known);
    Call call{player, m_tables, m_random, m_settings.now(), &m_players, keyOf(player)};
    call.chat = &m_chat;
    call.isPlayed = [this](int64_t serial) {
        return std::ranges::any_of(m_sessions, [serial](const auto& session) { return session.second == serial; });
    };
    // Kept apart until the save has succeeded, so the client is not told of a change that was
    // lost.
    std::string reply = answer;
    const ResponseResult result = m_operations.carryOut(protocol, call, body, reply);
    if (result != ResponseResult::OK) return result;
    if (!keep(call)) return ResponseResult::INTERNAL_SERVER_UPDATE_ERROR;
    answer = std::move(reply);
    events = std::move(call.events);
    return ResponseResult::OK;
}

}  // namespace server
