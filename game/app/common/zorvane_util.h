#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/fields.h"
#include "game/tables/product_kinds.h"
#include "game/tables/row.h"

namespace zorvane {

class UserCharacterInfo;

// Small conversions. The rest of this namespace stands where its subjects are: skills, characters, widgets, words.
namespace ZorvaneUtil {

// The nearest entry for an index outside the list; 0 of an empty one.
template <class T>
T GetValueInArray(const std::vector<T>& values, int index) {
    return atLevel(values, index + 1);
}
// Bits count from 1; 0 asks for a value without any.
inline bool CompareBitFlag(int origin, int seq) {
    return seq <= 0 ? origin == 0 : static_cast<uint32_t>(origin) >> ((seq - 1) % 32) & 1;
}
// By a member's exact name or its number; the member 0 for any other text.
template <class Enum>
Enum EnumParse(std::string_view text) {
    Enum value{};
    engine::parseEnum(text, value);
    return value;
}

// The game makes no such distinctions.
inline int GetActiveSkillNumber(const UserCharacterInfo&) { return 0; }
inline bool isGoodsType(ProductType) { return false; }
inline std::string GetCountryCurrency() { return {}; }
inline std::string GetEquipmentName(std::string name, int /*currentLevel*/, int /*targetLevel*/) { return name; }

}  // namespace ZorvaneUtil
}  // namespace zorvane
