#pragma once

#include <deque>
#include <functional>
#include <mutex>

#include "engine/peer/chat_hub.h"
#include "server/folder_lock.h"
#include "server/operations.h"
#include "server/players/players.h"
#include "server/secrets.h"
#include "server/trouble.h"

namespace server {

// The server's side of the game, whatever brings the requests. It trusts no request: each is bounded, and all but the
// first ones need the token of a log-in and a connection on which that account has proved its key.
class GameServer {
public:
    struct Settings {
        std::string folder;            // for its secret and its players
        std::string tables;            // the design tables
        std::function<int64_t()> now;  // the server's clock in ticks; the machine's local time without one
        uint32_t seed = 0;             // for rewards; 0: another one each time
        bool hasSamplePlayers = false;
        bool takesCommands = false;  // as development and QA servers do
    };
    explicit GameServer(Settings settings);

    struct Answer {
        std::optional<engine::PeerResponse> response;  // none: silence
        float late = 0;
        bool hangUp = false;
        std::vector<engine::PeerEvent> events = {};                                      // go out before the response
        std::vector<std::pair<engine::ConnectionId, engine::PeerEvent>> elsewhere = {};  // for other players
    };
    Answer answer(engine::ConnectionId connection, const engine::PeerRequest& request);
    void closed(engine::ConnectionId connection);

    // Served beside the game: a log-in's token opens it, and players are known there by their friend codes.
    engine::ChatHub& chat() { return m_chat; }

    // The key that opens an account, for the server's own program. Empty for an unknown account.
    std::string keyOf(int64_t serial) const;
    // The file of an account that was lost because it is damaged; empty without one.
    std::string damagedAccount() const { return m_players.damagedFile(); }
    // Where others can play, for whoever tries to open a server in the same folder.
    void announce(const std::string& address) const { m_lock.announce(address); }
    // Who has logged in over a connection; none for nobody.
    const Player* playerOn(engine::ConnectionId connection) const;
    // The same with the stamina and league tickets that have come back by now.
    std::optional<Player> restedPlayerOn(engine::ConnectionId connection);

    // Changes a player without a request; a client learns of it at its next log-in. False when nothing is kept.
    bool amend(int64_t serial, const std::function<void(Call&)>& change);

    // Told of every request that arrives.
    std::function<void(Protocol)> onRequest;

    // From any thread.
    void add(Trouble trouble);
    void addFirst(Trouble trouble);  // before those that wait

private:
    template <Protocol protocol>
    using Door = ResponseResult (GameServer::*)(engine::ConnectionId, const typename Operation<protocol>::Request&,
                                                typename Operation<protocol>::Response&);
    template <Protocol protocol>
    ResponseResult open(Door<protocol> door, engine::ConnectionId connection, const std::string& body,
                        std::string& answer);

    ResponseResult carryOut(engine::ConnectionId connection, Protocol protocol, const std::string& body,
                            std::string& answer, std::vector<Event>& events);
    ResponseResult carryOutForPlayer(engine::ConnectionId connection, Protocol protocol, const std::string& body,
                                     std::string& answer, std::vector<Event>& events);

    ResponseResult checkVersion(engine::ConnectionId, const ReqCheckVersion& request, ResEmpty& reply);
    ResponseResult checkAccount(engine::ConnectionId, const ReqAccountCheck& request, ResAccountCheck& reply);
    ResponseResult createAccount(engine::ConnectionId, const ReqAccountCreate& request, ResAccountCreate& reply);
    ResponseResult logIn(engine::ConnectionId connection, const ReqAccountLogin& request, ResAccountLogin& reply);
    ResponseResult logInAgain(engine::ConnectionId connection, const ReqPlugLogIn& request, ResPlugLogIn& reply);

    const Player* ownerOf(std::string_view userKey) const;
    std::string keyOf(const Player& player) const;
    void endOtherLogIns(engine::ConnectionId connection);
    std::string tokenOf(const Player& player) const;
    bool keep(Call& call);
    void address(std::vector<Event> events, Answer& answer) const;
    engine::ChatHub::Rules chatRules() const;
    Trouble takeTrouble(Protocol protocol);

    Settings m_settings;
    FolderLock m_lock;
    Secrets m_secrets;
    Players m_players;
    Tables m_tables;
    engine::Random m_random;
    Operations m_operations;
    engine::ChatHub m_chat{chatRules()};
    std::map<engine::ConnectionId, int64_t> m_sessions;  // who has logged in over each
    std::map<engine::ConnectionId, SignIn> m_refused;    // the sign-in that has just failed over each
    int m_banReason = 0;                                 // for the log-in under way
    std::vector<engine::ConnectionId> m_ended;           // the log-ins that it has ended

    std::mutex m_troubleMutex;
    std::deque<Trouble> m_troubles;
};

}  // namespace server
