/*
 * Draws the kind of the player's next card and spawns it. DoSpawnOffenceBlock gets the possible
 * lines from chances, lets drawBlock pick one by weight, and then looks for the characters which
 * that kind needs. The running counts limit what chances offers. Spawning only raises them, so
 * they stay true to the board only if a card that leaves is taken off through countOf.
 */
#include "game/match/teams/blocks/block_spawn_struct.h"

#include "engine/base/lists.h"
#include "game/app/common/random_picks.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using enum eGamePlayingBlockType;

// Weights are collected in the order of the lines, because the drawn index is used to look up the
// line.
BlockChance drawBlock(const std::vector<BlockChance>& chances) {
    if (chances.empty()) return {};
    std::vector<float> weights;
    for (const BlockChance& chance : chances) weights.push_back(chance.weight);
    return chances[ZVInGameUtil::GetRandomPercentKeyNameForFloatArray(weights)];
}

bool BlockSpawnStruct::canPass() const { return alwaysSpawnPassBlock || !teamCtr->info.outsideCharCtrList.empty(); }

bool BlockSpawnStruct::isInside(const CharacterRef& character) const {
    return engine::contains(teamCtr->info.insideCharCtrList, character);
}

CharacterRef BlockSpawnStruct::drawInsideCharacter() const {
    const std::vector<CharacterRef>& inside = teamCtr->info.insideCharCtrList;
    return inside.empty() ? nullptr : EnumerableExtension::PickRandom(inside);
}

// Without a formula the defaults stand, so pass and double shot weigh 0 and disturb 10. The limit
// on pass cards does not come from the formula.
void BlockSpawnForPlayerStruct::Init() {
    const Row<JGameFormulaData> formula = tables().GetGameFormulaData();
    if (!formula) return;
    doubleShotProb = formula->DoubleShotProb;
    passBlockProb = formula->PassBlockProb;
    disturbBlockProb = formula->DisturbBlockProb;
    doubleShotMaxCount = formula->DoubleShotMaxCount;
}

// Returns a reference so that callers can change the count in place. Any kind without a case of
// its own is counted as a character card.
int& BlockSpawnForPlayerStruct::countOf(eGamePlayingBlockType kind) {
    switch (kind) {
        case Offence_DoubleShoot:
            return curDoubleShotCount;
        case Offence_Pass:
            return curPassBlockCount;
        case Offence_Disturb:
            return curDisturbBlockCount;
        default:
            return curCharBlockCount;
    }
}

// Special kinds take their percentages first and the four places split the rest. With pass 10,
// double shot 5 and disturb 10 all offered and four characters inside, each place gets 75 / 4 =
// 18.75. With two inside the separate disturb line drops out, and two shot and two disturb lines
// get 85 / 4 = 21.25 each.
std::vector<BlockChance> BlockSpawnForPlayerStruct::chances(bool inForceSpawnCharBlock) const {
    if (!teamCtr) return {};
    constexpr size_t kPlaces = 4;
    const size_t inside = teamCtr->info.insideCharCtrList.size();
    // Disturb cards stop at 8, one short of a full board of 9.
    const bool mayDisturb =
        !inForceSpawnCharBlock && !isNoUseSpawnDisturbBlock && curDisturbBlockCount < BLOCK_COUNT_MAX - 1;

    std::vector<BlockChance> lines;
    float rest = 100;
    const auto offer = [&](eGamePlayingBlockType kind, float weight) {
        lines.push_back({kind, weight});
        rest -= weight;
    };
    if (!inForceSpawnCharBlock) {
        if (!isNoUseSpawnPass && canPass() && curPassBlockCount < passBlockMaxCount) offer(Offence_Pass, passBlockProb);
        // With nobody to pass to, the share of the pass goes to a disturb card instead.
        if (!isNoUseSpawnPass && !canPass() && mayDisturb) offer(Offence_Disturb, passBlockProb);
        // The search for shooters stands last because it draws random numbers. Moving it ahead of
        // the cheap tests would change the sequence of later draws.
        if (!isNoUseSpawnDoubleShoot && curDoubleShotCount < doubleShotMaxCount &&
            !teamCtr->GetDoubleShootableCharacterList().empty())
            offer(Offence_DoubleShoot, doubleShotProb);
        if (mayDisturb && inside >= kPlaces) offer(Offence_Disturb, disturbBlockProb);
    }
    // An empty place becomes a disturb line, or no line where those are ruled out. A forced
    // character card on an empty court thus leaves no lines at all, and nothing is spawned.
    for (size_t place = 0; place < kPlaces; ++place)
        if (place < inside || mayDisturb) lines.push_back({place < inside ? Offence : Offence_Disturb, rest * 0.25f});
    return lines;
}

BlockCard BlockSpawnForPlayerStruct::DoSpawnOffenceBlock(bool inForceSpawnCharBlock) {
    const eGamePlayingBlockType kind = drawBlock(chances(inForceSpawnCharBlock)).kind;
    if (kind == None) return nullptr;
    CharacterRef shooter, partner;
    if (kind == Offence) shooter = drawInsideCharacter();
    if (kind == Offence_DoubleShoot) {
        // The partner depends on the shooter, so it is drawn second and only if a shooter was
        // found.
        shooter = teamCtr->GetDoubleShootCharForRandom();
        if (shooter) partner = shooter->GetDoubleSkillableCharCtrForRandom();
    }
    ++countOf(kind);
    return ZVInGameUIPlayingBlockObject::SpawnBlock(kind, shooter, partner);
}

}  // namespace zorvane
