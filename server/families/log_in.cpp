/*
 * Creates accounts, checks sign-ins and binds connections to players. Checking or creating an
 * account yields a user key, logging in with that key yields a token and a session, and a later
 * connection can resume with both. Neither key nor token is looked up in a store: they are signed
 * again from the player's data and compared. A sign-in that could not be proved is remembered for
 * its connection, and logIn may then attach it to the account that the key opens.
 */
#include "engine/base/encoding.h"
#include "game/net/protocol/game_common.h"
#include "server/game_server.h"
#include "server/players/sample_players.h"
#include "server/rules/kept_levels.h"

namespace server {

namespace {

constexpr size_t kLongestUserId = 200;

// A number without an enumerator has an empty name, which is how an unknown type is told.
bool isKnownType(int accountType) { return !engine::enumName(AccountType(accountType)).empty(); }

}  // namespace

// The key depends on the serial number and the player's lot, so both must be set before it is
// asked for and must not change afterwards, or keys already given out stop matching.
std::string GameServer::keyOf(const Player& player) const { return m_secrets.sign(player.serial, "key" + player.lot); }

std::string GameServer::keyOf(int64_t serial) const {
    const Player* player = m_players.find(serial);
    return player ? keyOf(*player) : "";
}

// The serial number inside the key only picks the candidate. The key counts once it equals the one
// that is signed anew for that player.
const Player* GameServer::ownerOf(std::string_view userKey) const {
    const Player* player = m_players.find(Secrets::serialOf(userKey));
    return player && Secrets::equal(userKey, keyOf(*player)) ? player : nullptr;
}

// The number of log-ins is part of what is signed, so each saved log-in makes the tokens before it
// outdated.
std::string GameServer::tokenOf(const Player& player) const {
    return m_secrets.sign(player.serial, "token " + std::to_string(player.logIns) + player.lot);
}

// An account is played on one device at a time. The others are told, and leave the chat too.
void GameServer::endOtherLogIns(engine::ConnectionId connection) {
    // The connection must already have its session here, because the result of playerOn is
    // dereferenced unchecked.
    const Player& player = *playerOn(connection);
    std::erase_if(m_sessions, [&](const auto& session) {
        const bool isAnother = session.first != connection && session.second == player.serial;
        // The connections are collected in m_ended as their sessions are erased.
        if (isAnother) m_ended.push_back(session.first);
        return isAnother;
    });
    m_chat.expel(player.info.friendCode);
}

ResponseResult GameServer::checkVersion(engine::ConnectionId, const ReqCheckVersion& request, ResEmpty&) {
    return request.protocolVersion == Variables::g_ProtocolVersion ? ResponseResult::OK
                                                                   : ResponseResult::MISMATCH_PROTOCOL_VERSION;
}

// A guest shows the account's own key; everybody else what the sign-in gave them.
ResponseResult GameServer::checkAccount(engine::ConnectionId connection, const ReqAccountCheck& request,
                                        ResAccountCheck& reply) {
    // Whatever this connection failed to prove before is forgotten, so logIn sees the latest
    // attempt at most.
    m_refused.erase(connection);
    if (request.accountType == static_cast<int>(AccountType::DEVELOPER)) {
        if (!ownerOf(request.userId)) return ResponseResult::NOT_FOUND_USER_KEY;
        reply.userKey = request.userId;
        return ResponseResult::OK;
    }
    const Player* player = m_players.find(request.accountType, request.userId);
    // The refusal is settled in advance: UNKNOWN_ACCOUNT when the account exists but the proof
    // fails, NOT_FOUND_USER_KEY when there is none.
    const auto refusal = player ? ResponseResult::UNKNOWN_ACCOUNT : ResponseResult::NOT_FOUND_USER_KEY;
    if (!isKnownType(request.accountType) || request.userId.empty() || request.userId.size() > kLongestUserId ||
        request.ludoviaKey.empty())
        return refusal;
    // The mark of the key is compared and stored, not the key itself.
    const SignIn shown{request.accountType, request.userId, m_secrets.mark(request.ludoviaKey)};
    const bool proved =
        player && std::ranges::any_of(player->signIns, [&](const SignIn& signIn) {
            return signIn.accountType == shown.accountType && Secrets::equal(signIn.keyMark, shown.keyMark);
        });
    if (!proved) {
        m_refused[connection] = shown;
        return refusal;
    }
    reply.userKey = keyOf(*player);
    return ResponseResult::OK;
}

ResponseResult GameServer::createAccount(engine::ConnectionId, const ReqAccountCreate& request,
                                         ResAccountCreate& reply) {
    const bool isGuest = request.accountType == static_cast<int>(AccountType::DEVELOPER);
    // The user id must be empty for a guest and present for all others, who also need a key.
    if (!isKnownType(request.accountType) || request.userId.empty() != isGuest ||
        (!isGuest && request.ludoviaKey.empty()))
        return ResponseResult::INVALID_PACKET_DATA;
    if (request.userId.size() > kLongestUserId) return ResponseResult::TOO_LONG_STRING_LENTH;
    if (const auto result = judgeName(request.name, kLongestTeamName); result != ResponseResult::OK) return result;
    if (!isGuest && m_players.find(request.accountType, request.userId))
        return ResponseResult::ALREADY_LINK_SAME_ACCOUNT;

    Player player = newPlayer(m_tables, m_players.freeSerial(), request.name);
    // The lot goes into the signature, so it has to be set before keyOf is called below.
    player.lot = engine::toBase64(engine::secretBytes(12));
    player.signIns.push_back({request.accountType, request.userId, m_secrets.mark(request.ludoviaKey)});
    reply.userKey = keyOf(player);
    return m_players.save(std::move(player)) ? ResponseResult::OK : ResponseResult::INTERNAL_SERVER_UPDATE_ERROR;
}

ResponseResult GameServer::logIn(engine::ConnectionId connection, const ReqAccountLogin& request,
                                 ResAccountLogin& reply) {
    const Player* known = ownerOf(request.userKey);
    if (!known) return ResponseResult::NOT_FOUND_USER_KEY;
    // Changes are made to a copy and take effect with save. The returns before that leave the
    // stored player as it was.
    Player player = *known;
    // A device that has lost its identity has the account's key all the same: the new one opens it from now on.
    if (const auto refused = m_refused.extract(connection)) {
        const SignIn& shown = refused.mapped();
        const Player* owner = m_players.find(shown.accountType, shown.userId);
        // An identity that belongs to another account is not taken over. Otherwise it replaces the
        // sign-in of the same account type, or is added if there is none.
        if (!owner || owner == known) findOrAdd(player.signIns, &SignIn::accountType, shown.accountType) = shown;
    }
    // Must come before tokenOf, or the token would not match the count that is saved.
    ++player.logIns;
    player.info.loginTime = reply.serverNowTime = m_settings.now();
    reply.friendCode = player.info.friendCode;
    reply.banReason = m_banReason;
    // With a ban the answer is OK and carries the reason, but no token. The copy is dropped and no
    // session begins.
    if (m_banReason != 0) return ResponseResult::OK;
    reply.userToken = tokenOf(player);
    Call call{player, m_tables, m_random, m_settings.now(), &m_players};
    keepLevels(call);
    if (!m_players.save(std::move(player))) return ResponseResult::INTERNAL_SERVER_UPDATE_ERROR;
    m_sessions[connection] = known->serial;
    // Comes after the session is set, since it finds the player through this connection.
    endOtherLogIns(connection);
    return ResponseResult::OK;
}

// Over a new connection, with the token of the log-in before. Another device may have ended that one meanwhile. Who was
// cut off before the first log-in has no token yet.
ResponseResult GameServer::logInAgain(engine::ConnectionId connection, const ReqPlugLogIn& request,
                                      ResPlugLogIn& reply) {
    const Player* player = ownerOf(request.userKey);
    if (!player) return ResponseResult::NOT_FOUND_USER_KEY;
    reply.serverNowTime = m_settings.now();
    reply.friendCode = player->info.friendCode;
    reply.banReason = m_banReason;
    if (m_banReason != 0) return ResponseResult::OK;
    // A token that no longer matches does not change the answer from OK. The connection gets no
    // session and is put into m_ended instead.
    if (request.userToken->empty() || Secrets::equal(*request.userToken, tokenOf(*player)))
        m_sessions[connection] = player->serial;
    else
        m_ended.push_back(connection);
    return ResponseResult::OK;
}

}  // namespace server
