#pragma once

#include <functional>
#include <map>

#include "engine/base/dates.h"
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "game/net/protocol/operation.h"
#include "server/players/player.h"
#include "server/tables.h"

namespace engine {
class ChatHub;
}

namespace server {

class Players;

struct Deed {
    std::string condition;
    int value, times;
};

struct Event {
    EventCode code;
    std::string body;
    int64_t serial = 0;  // of another player who is to hear it
};

// What an operation works with. Its changes to the player, its deeds and its events stand when it answers `OK`, and are
// forgotten otherwise.
struct Call {
    Player& player;
    Tables& tables;
    engine::Random& random;
    int64_t now;                       // ticks
    const Players* players = nullptr;  // everybody, as they were before this call
    std::string userKey = {};          // what opens the player's account
    std::vector<Deed> deeds = {};
    std::vector<Event> events = {};
    std::map<int64_t, Player> others = {};  // those that it changes
    const engine::ChatHub* chat = nullptr;
    std::function<bool(int64_t serial)> isPlayed = {};  // whether somebody is logged in as that player

    // Anybody, to be changed: kept together with the player, or forgotten with them. None for an unknown one.
    Player* change(int64_t serial);

    // Counts towards every task with that `ConditionType`. One with a `ConditionValue` takes only that value.
    void did(std::string condition, int value = 0, int times = 1) {
        deeds.push_back({std::move(condition), value, times});
    }
    // Reaches the player before the reply does.
    template <class Record>
    void tell(EventCode code, const Record& record) {
        events.push_back({code, engine::toJson(record)});
    }
    // Reaches another player, if they are connected.
    template <class Record>
    void tell(int64_t serial, EventCode code, const Record& record) {
        events.push_back({code, engine::toJson(record), serial == player.serial ? 0 : serial});
    }
};

// What the server does for a logged-in player, by protocol id. An operation is a function that judges the request,
// changes the player and fills the reply:
//
//     ResponseResult lock(Call& call, const ReqEquipItemLock& request, ResEquipItemLock& reply);
//     operations.add<Protocol::EquipItemLock>(lock);
class Operations {
public:
    Operations();

    template <Protocol protocol, class Subject = Call>
    using Function = ResponseResult (*)(Subject&, const typename Operation<protocol>::Request&,
                                        typename Operation<protocol>::Response&);
    template <Protocol protocol>
    void add(Function<protocol> carryOut) {
        m_operations[protocol] = overJson<protocol, Call>(carryOut);
    }

    // For what only tells of things that time does not change. The player is neither copied nor compared for it.
    template <Protocol protocol>
    void addReader(Function<protocol, const Player> read) {
        m_readers[protocol] = overJson<protocol, const Player>(read);
    }

    // For what is always granted and leaves nothing to keep, and for a list that nothing fills.
    template <Protocol protocol>
    void addEmpty() {
        add<protocol>([](Call&, const auto&, auto&) { return ResponseResult::OK; });
    }

    // `answer` stays as it is after an error. An operation without a function is one, and is logged as one.
    ResponseResult carryOut(Protocol protocol, Call& call, const std::string& body, std::string& answer) const;
    // None when the operation is no reader.
    std::optional<ResponseResult> read(Protocol protocol, const Player& player, const std::string& body,
                                       std::string& answer) const;

private:
    template <class Subject>
    using JsonFunction = std::function<ResponseResult(Subject&, const std::string&, std::string&)>;

    template <Protocol protocol, class Subject>
    static JsonFunction<Subject> overJson(Function<protocol, Subject> function) {
        return [function](Subject& subject, const std::string& body, std::string& answer) {
            const auto request =
                engine::fromJson<typename Operation<protocol>::Request>(body, engine::Keys::IgnoreCase);
            if (!request) return ResponseResult::INVALID_PACKET_DATA;
            typename Operation<protocol>::Response reply{};
            const ResponseResult result = function(subject, *request, reply);
            if (result == ResponseResult::OK) answer = engine::toJson(reply);
            return result;
        };
    }

    std::map<Protocol, JsonFunction<Call>> m_operations;
    std::map<Protocol, JsonFunction<const Player>> m_readers;
};

// Each family's own.
void addAccountOperations(Operations& operations);
void addAdvertisementOperations(Operations& operations);
void addArbeitOperations(Operations& operations);
void addAthleticOperations(Operations& operations);
void addAttendanceOperations(Operations& operations);
void addAwayOperations(Operations& operations);
void addCharacterOperations(Operations& operations);
void addClubBattleOperations(Operations& operations);
void addClubOperations(Operations& operations);
void addClubSeasonOperations(Operations& operations);
void addCollectionOperations(Operations& operations);
void addCommandOperations(Operations& operations);
void addEquipmentGrowthOperations(Operations& operations);
void addDrawOperations(Operations& operations);
void addEquipmentOperations(Operations& operations);
void addFriendOperations(Operations& operations);
void addGoldenPassOperations(Operations& operations);
void addGrowthOperations(Operations& operations);
void addLockerOperations(Operations& operations);
void addMailOperations(Operations& operations);
void addMainLeagueOperations(Operations& operations);
void addMissionOperations(Operations& operations);
void addOptionOperations(Operations& operations);
void addPresetOperations(Operations& operations);
void addSecretShopOperations(Operations& operations);
void addRaidOperations(Operations& operations);
void addRelayOperations(Operations& operations);
void addShopOperations(Operations& operations);
void addSlotOperations(Operations& operations);
void addStoryOperations(Operations& operations);
void addSubItemOperations(Operations& operations);
void addTeamOperations(Operations& operations);
void addTrialOperations(Operations& operations);

inline constexpr size_t kLongestTeamName = 20;

// Whether a name that a player wrote may be kept and shown to others.
ResponseResult judgeName(std::string_view name, size_t longest);

// Lists go out in pages. Gives the page that begins at `index`, and where the next one begins: 0 after the last.
template <class T>
int page(const std::vector<T>& all, int index, std::vector<T>& part, size_t size = 100) {
    const size_t from = std::min(static_cast<size_t>(std::max(index, 0)), all.size());
    const size_t to = std::min(from + size, all.size());
    part.assign(all.begin() + static_cast<ptrdiff_t>(from), all.begin() + static_cast<ptrdiff_t>(to));
    return to < all.size() ? static_cast<int>(to) : 0;
}

}  // namespace server
