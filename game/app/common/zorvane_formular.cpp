/*
 * Computes battle damage with products formed in 64 bits and cut to an int at the end, the gauge
 * speeds, and the stat bonus found by following a character's equipment serials through the
 * account data.
 */
#include "game/app/common/zorvane_formular.h"

#include <algorithm>
#include <climits>

#include "engine/base/random.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"

namespace zorvane::ZorvaneFormular {

namespace {

int cut(int64_t value) { return static_cast<int>(std::clamp<int64_t>(value, INT_MIN, INT_MAX)); }
int64_t divided(int64_t value, int64_t by) { return by == 0 ? 0 : value / by; }

}  // namespace

int GetBasicDamageSub(int atk, int def, int hp) {
    // With atk 100, def 50 and hp 50 the base is 10000 / 200 = 50; a luck of 5 adds 5% of 10000 /
    // 150 = 66, which is 3.3 and loses its fraction, so the damage is 53.
    const int64_t square = int64_t(atk) * atk;
    const float luck = engine::globalRandom().between(1, 10);
    const float extra = luck * static_cast<float>(divided(square, int64_t(atk) + def)) * 0.01f;
    return cut(divided(square, int64_t(atk) + def + hp) + static_cast<int64_t>(extra));
}

int GetSpecialDamage(int dmg, int sp) { return cut(dmg + int64_t(dmg) * sp / 100); }

// The int division makes steps of whole hundreds: 199 gives 1.5 and 200 gives 2.5.
float GetAttackTimingGaugeSpeed(int acc) { return static_cast<float>(acc / 100) + 0.5f; }
float GetDefenceTimingGaugeSpeed(int def) { return static_cast<float>(def / 100) + 0.5f; }

float CharacterStat_2Value(eCharacterStat _currentStat, int64_t _targetSn, const Row<JCharacterData>& _targetCharData) {
    const UserCharacterPtr character = _targetCharData ? account().userData.GetUserCharacter(_targetSn) : nullptr;
    if (!character) return 0;
    int sum = 0;
    for (const int64_t serial : character->GetUserEquipmentInfoSnList()) {
        const UserEquipmentPtr item = account().userData.GetUserEquipmentItem(serial);
        const auto* const stat = item ? item->GetSubStat(_currentStat) : nullptr;
        if (stat) sum += static_cast<int>(stat->GetValue());
    }
    return static_cast<float>(sum);
}

}  // namespace zorvane::ZorvaneFormular
