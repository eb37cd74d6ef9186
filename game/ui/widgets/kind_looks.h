#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "game/account/difficulty.h"

namespace zorvane {

class ItemEquipInfo;
enum class eAttributeType : int;
enum class eElementalType : int;
enum class ePARTS_RARITY : int;

// The sprites and colours by which grades, rarities and kinds are known on every screen. Colours in texts are tags such
// as "[0AFF00]"; "[-]" ends one.
namespace ZorvaneUtil {

std::string_view GetBallTypeName(eElementalType type);
std::string_view GetCharacterStatTypeName(eAttributeType type);
std::string_view GetEquipRaritySpriteName(int rarity);
std::string_view GetEquipGradeName(int grade);
std::string GetGradeSpriteName(int grade, int transcendGrade, int awaken);
std::string GetMainLeagueIconName_Power(int leagueType);

std::string GetEquipGradeTextName(int grade);
const std::string& GetRarityText(int rarity);
std::string GetEquipGroupName(int group);  // its rarity in its colour
std::string_view GetEquipGroupColor(int group);
inline std::string_view GetEquipGroupTextColor(int group) { return GetEquipGroupColor(group); }
std::string_view GetStatGradeColor(int grade);
std::string_view GetDifficultColor(eChallenge_BaseDifficulty difficulty);  // bare digits
engine::Colour GetStatColor(int colorType);
std::string GetEquipColorName(const ItemEquipInfo& item);
std::string GetEquipColorRarity(const ItemEquipInfo& item);
std::string GetEquipColorRarity(ePARTS_RARITY rarity, std::string_view text);
std::string GetConditionFontColor(int comparePrice, int userPrice, int source);
std::string GetEquipmentNameLevel_Thumbnail(int currentLevel, int targetLevel);
// Of six hexadecimal digits, in a tag or not; white for anything else.
engine::Colour GetHexToColor(std::string_view text);

}  // namespace ZorvaneUtil
}  // namespace zorvane
