/*
 * Turns the loosely shaped simulation results of a game-master answer into typed lists.
 */
#include "game/net/protocol/command_records.h"

#include "engine/base/numbers.h"

namespace zorvane {

std::map<int, std::vector<SimulationTest>> ResGmCommnad::simulations() const {
    // An ordered map, so the caller walks the draws by number and not by the text of the key,
    // where "10" would come before "2".
    std::map<int, std::vector<SimulationTest>> byKey;
    // Each value is written out as JSON and read back as a typed list, ignoring the case of the
    // names. A value that can't be read this way is skipped, so its key is missing from the
    // result; a key that is no number is filed under 0.
    for (const auto& [key, draws] : simulationTest.members())
        if (auto list = engine::fromJson<std::vector<SimulationTest>>(engine::toJson(draws), engine::Keys::IgnoreCase))
            byKey[engine::parseNumber<int>(key).value_or(0)] = *std::move(list);
    return byKey;
}

}  // namespace zorvane
