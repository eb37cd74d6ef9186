/*
 * Checks the client's version, makes accounts and ties connections to them. An account's key is a
 * signature over its serial, so ownerOf() can check one without a stored copy; checkAccount() and
 * createAccount() hand it out, and logIn() and logInAgain() take it. Both write the session that
 * carryOutForPlayer() later looks for, and logIn() also gives the token that it compares. A ban
 * goes out as an OK with its reason, and then no session is made.
 */
#include "game/net/protocol/game_common.h"
#include "game/tables/settings_records.h"
#include "server/game_server.h"

namespace server {

namespace {

constexpr size_t kLongestName = 20;
// In bytes: an id of 200 passes, one of 201 is refused.
constexpr size_t kLongestUserId = 200;
constexpr int kFirstGold = 10000;
constexpr int kFirstGems = 1000;
constexpr int kTutorialPassed = 3;  // players begin there as long as the tutorial's table has no steps

}  // namespace

// The key names its own serial, which counts only if signing it again gives the same key. Any
// other key gets nullptr, as does a serial without a player.
const Player* GameServer::ownerOf(std::string_view userKey) const {
    const int64_t serial = Secrets::serialOf(userKey);
    return Secrets::equal(userKey, m_secrets.sign(serial, "key")) ? m_players.find(serial) : nullptr;
}

// Signs the count of log-ins with the serial, so the token need not be stored: once logIns goes
// from 4 to 5, "token 5" is signed and the earlier token matches no more.
std::string GameServer::tokenOf(const Player& player) const {
    return m_secrets.sign(player.serial, "token " + std::to_string(player.logIns));
}

ResponseResult GameServer::checkVersion(engine::ConnectionId, const ReqCheckVersion& request, ResEmpty&) {
    return request.protocolVersion == Variables::g_ProtocolVersion ? ResponseResult::OK
                                                                   : ResponseResult::MISMATCH_PROTOCOL_VERSION;
}

// A guest shows the account's own key; everybody else what the sign-in gave them.
ResponseResult GameServer::checkAccount(engine::ConnectionId, const ReqAccountCheck& request, ResAccountCheck& reply) {
    if (request.accountType == static_cast<int>(AccountType::DEVELOPER)) {
        if (!ownerOf(request.userId)) return ResponseResult::NOT_FOUND_USER_KEY;
        reply.userKey = request.userId;
        return ResponseResult::OK;
    }
    const Player* player = m_players.find(request.accountType, request.userId);
    if (!player) return ResponseResult::NOT_FOUND_USER_KEY;
    // Accounts keep only a mark of the sign-in's key, so the shown key is marked the same way
    // before the two are compared.
    const std::string mark = m_secrets.mark(request.ludoviaKey);
    const bool proved = std::ranges::any_of(player->signIns, [&](const SignIn& signIn) {
        return signIn.accountType == request.accountType && Secrets::equal(signIn.keyMark, mark);
    });
    if (!proved || request.ludoviaKey.empty()) return ResponseResult::UNKNOWN_ACCOUNT;
    reply.userKey = m_secrets.sign(player->serial, "key");
    return ResponseResult::OK;
}

ResponseResult GameServer::createAccount(engine::ConnectionId, const ReqAccountCreate& request,
                                         ResAccountCreate& reply) {
    const bool isGuest = request.accountType == static_cast<int>(AccountType::DEVELOPER);
    // A guest has to come without an id, and everybody else with one and a key.
    if (request.userId.empty() != isGuest || (!isGuest && request.ludoviaKey.empty()))
        return ResponseResult::INVALID_PACKET_DATA;
    if (request.userId.size() > kLongestUserId) return ResponseResult::TOO_LONG_STRING_LENTH;
    if (const auto result = judgeName(request.name, kLongestName); result != ResponseResult::OK) return result;
    // Guests have no id that could be taken already.
    if (!isGuest && m_players.find(request.accountType, request.userId))
        return ResponseResult::ALREADY_LINK_SAME_ACCOUNT;

    Player player;
    player.serial = m_players.freeSerial();
    player.signIns.push_back({request.accountType, request.userId, m_secrets.mark(request.ludoviaKey)});
    player.info.name = request.name;
    player.info.friendCode = GameCommon::GetFriendCode(player.serial);
    equipNewcomer(player);
    // Signed before the save, which moves the player away.
    reply.userKey = m_secrets.sign(player.serial, "key");
    return m_players.save(std::move(player)) ? ResponseResult::OK : ResponseResult::INTERNAL_SERVER_UPDATE_ERROR;
}

void GameServer::equipNewcomer(Player& player) {
    const auto& rules = m_tables.only<JGlobalDataData>("JGlobalData");
    player.info.level = 1;
    player.info.teamMark = std::max(rules.DefaultTeamMark, 1);
    player.info.maxFriend = rules.DefaultMaxFriend;
    player.info.maxShoes = rules.DefaultMaxShoes;
    player.info.selectTeam = 1;
    player.info.tutorialStep = kTutorialPassed;
    // The client takes totals only for goods that it has heard of.
    for (const engine::EnumMember& goods : engine::enumList<GoodsId>().members)
        if (goods.value != 0) player.purse(goods.value);
    player.purse(static_cast<int>(GoodsId::GOLD)).goodsCount = kFirstGold;
    player.purse(static_cast<int>(GoodsId::FREE_BLUE_GEM)).goodsCount = kFirstGems;
    player.purse(static_cast<int>(GoodsId::SHOES)).goodsCount = player.info.maxShoes;

    for (const int characterId : rules.StartCharacter) player.addCharacter(characterId);
    // Without characters there is no main one and no team.
    if (player.characters.empty()) return;
    player.characters[0].isMain = true;
    // A place beyond the last character becomes 0: with three to begin with, place(3) and place(4)
    // are 0.
    const auto place = [&](size_t index) { return index < player.characters.size() ? player.characters[index].sn : 0; };
    player.teams.push_back({1, place(0), place(1), place(2), place(3), place(4), place(0)});
}

ResponseResult GameServer::logIn(engine::ConnectionId connection, const ReqAccountLogin& request,
                                 ResAccountLogin& reply) {
    const Player* known = ownerOf(request.userKey);
    if (!known) return ResponseResult::NOT_FOUND_USER_KEY;
    Player player = *known;
    // Raised before tokenOf(), so that the new token fits the count that is saved.
    ++player.logIns;
    player.info.loginTime = reply.serverNowTime = m_settings.now();
    reply.friendCode = player.info.friendCode;
    reply.banReason = m_banReason;
    // Leaves before the save, so the raised count is dropped with the copy, and no token or
    // session is given.
    if (m_banReason != 0) return ResponseResult::OK;
    reply.userToken = tokenOf(player);
    m_sessions[connection] = player.serial;
    return m_players.save(std::move(player)) ? ResponseResult::OK : ResponseResult::INTERNAL_SERVER_UPDATE_ERROR;
}

// Over a new connection, with the token of the log-in before.
ResponseResult GameServer::logInAgain(engine::ConnectionId connection, const ReqPlugLogIn& request,
                                      ResPlugLogIn& reply) {
    const Player* player = ownerOf(request.userKey);
    if (!player) return ResponseResult::NOT_FOUND_USER_KEY;
    reply.serverNowTime = m_settings.now();
    reply.friendCode = player->info.friendCode;
    reply.banReason = m_banReason;
    if (m_banReason == 0) m_sessions[connection] = player->serial;
    return ResponseResult::OK;
}

}  // namespace server
