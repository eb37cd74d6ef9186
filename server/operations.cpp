/*
 * Runs a request by protocol id. The constructor has each family enter its functions in the
 * tables, and `carryOut` brings the player up to date before it calls the one that fits. `read`
 * goes to the separate table of readers, which get a const player and none of those steps.
 * Operations reach other players through `Call::change`.
 */
#include "server/operations.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "server/players/players.h"
#include "server/rules/clock.h"
#include "server/rules/goods.h"
#include "server/rules/packages.h"
#include "server/rules/tasks.h"

namespace server {

Operations::Operations() {
    addAccountOperations(*this);
    addAdvertisementOperations(*this);
    addArbeitOperations(*this);
    addAthleticOperations(*this);
    addAttendanceOperations(*this);
    addAwayOperations(*this);
    addCharacterOperations(*this);
    addClubBattleOperations(*this);
    addClubOperations(*this);
    addClubSeasonOperations(*this);
    addCollectionOperations(*this);
    addDrawOperations(*this);
    addCommandOperations(*this);
    addEquipmentGrowthOperations(*this);
    addEquipmentOperations(*this);
    addFriendOperations(*this);
    addGoldenPassOperations(*this);
    addGrowthOperations(*this);
    addLockerOperations(*this);
    addMailOperations(*this);
    addMainLeagueOperations(*this);
    addMissionOperations(*this);
    addOptionOperations(*this);
    addPresetOperations(*this);
    addSecretShopOperations(*this);
    addRaidOperations(*this);
    addRelayOperations(*this);
    addShopOperations(*this);
    addSlotOperations(*this);
    addStoryOperations(*this);
    addSubItemOperations(*this);
    addTeamOperations(*this);
    addTrialOperations(*this);
}

// Copies the kept player into `others` on the first request only: `try_emplace` leaves an existing
// entry alone, so a second request in the same call finds the earlier changes. The caller's own
// serial gives `player` itself, or there would be two diverging versions of it. For any other
// serial `players` must be set.
Player* Call::change(int64_t serial) {
    if (serial == player.serial) return &player;
    const Player* kept = players->find(serial);
    return kept ? &others.try_emplace(serial, *kept).first->second : nullptr;
}

ResponseResult Operations::carryOut(Protocol protocol, Call& call, const std::string& body, std::string& answer) const {
    if (engine::enumName(protocol).empty()) return ResponseResult::INVALID_PROTOCOL;
    const auto found = m_operations.find(protocol);
    if (found == m_operations.end()) {
        engine::logError(engine::format("server: {0} has no function", engine::enumName(protocol)));
        return ResponseResult::INVALID_OPERATION;
    }
    // The operation meets the player as time has left them.
    comeBackToNow(call);
    refillTickets(call);
    deliverPackages(call);
    renewTasks(call);
    // What the steps above have noted is counted before the function looks at the tasks. The
    // function's own deeds are counted after it, and only for `OK`.
    countDeeds(call);
    const ResponseResult result = found->second(call, body, answer);
    if (result == ResponseResult::OK) countDeeds(call);
    return result;
}

std::optional<ResponseResult> Operations::read(Protocol protocol, const Player& player, const std::string& body,
                                               std::string& answer) const {
    const auto found = m_readers.find(protocol);
    return found == m_readers.end() ? std::nullopt : std::optional(found->second(player, body, answer));
}

ResponseResult judgeName(std::string_view name, size_t longest) {
    if (engine::trimmed(name).empty()) return ResponseResult::INVALID_PACKET_DATA;
    // `nextCharacter` moves `at` forward, so the loop has no step of its own. Control characters
    // are refused: a tab (0x09) fails, while 0xA0 passes.
    for (size_t at = 0; at < name.size();) {
        const char32_t character = engine::nextCharacter(name, at);
        if (character < 0x20 || (character >= 0x7F && character < 0xA0)) return ResponseResult::INVALID_PACKET_DATA;
    }
    // Counts characters, not bytes, and includes spaces at the ends, since `name` itself is not
    // trimmed.
    return engine::characterCount(name) > longest ? ResponseResult::TOO_LONG_STRING_LENTH : ResponseResult::OK;
}

}  // namespace server
