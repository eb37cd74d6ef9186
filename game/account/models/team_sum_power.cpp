#include "game/account/models/team_sum_power.h"

#include "game/account/models/user_character_info.h"
#include "game/app/zorvane_util.h"

namespace zorvane {

TeamSumPower::TeamSumPower(const UserCharacters& members) {
    for (const UserCharacterPtr& member : members)
        if (member) member->BATTLE_POWER();
    battlePower = ZorvaneUtil::GetTeamSumPower(members);
}

TeamSumPower::TeamSumPower(std::span<const ZVInGameCharacterStatObject> sheets) {
    for (const ZVInGameCharacterStatObject& sheet : sheets) {
        ZVInGameCharacterStatObject alone = sheet.statsAlone();
        alone.UpdateCurrentStat();
        battlePower += alone.battlePower;
    }
}

}  // namespace zorvane
