#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/objects/callbacks.h"
#include "engine/objects/ref.h"
#include "game/account/difficulty.h"
#include "game/account/owned.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/row.h"

namespace engine {
class Button;
class Object;
}  // namespace engine

namespace zorvane {

class ItemEquipInfo;
struct JRelayGameCheerBuffData;
struct UserCharacterData;
enum class eAttributeType : int;
enum class eElementalType : int;
enum class PARTS : int;
enum class ePARTS_RARITY : int;
enum class eSkillType : int;

// What many screens share: texts, colours and names of sprites, lists of characters, forbidden words. Colours in texts
// are tags such as "[0AFF00]"; "[-]" ends one.
namespace ZorvaneUtil {

// A skill's description, its values at this level in this colour. "" until the skills are loaded.
std::string ParserSkillDesc(std::string_view skillDescID, int level, std::string_view valueColor);
const std::string& ParserSkillDesc(std::string_view skillDescID);  // with its placeholders
std::string ParserSkillDesc_Relay(const JRelayGameCheerBuffData& buff);
// The nearest entry for an index outside the list; 0 of an empty one.
template <class T>
T GetValueInArray(const std::vector<T>& values, int index) {
    return atLevel(values, index + 1);
}

int GetTeamSumPower(const UserCharacters& characters);  // some may be none
float GetCharacterSumpower_New(const UserCharacterInfo& character);

// The characters that match any of the values, grouped by value; all of them when no value is given.
UserCharacters GetFilter_PlayerType(const UserCharacters& characters, const std::vector<eElementalType>& types);
UserCharacters GetFilter_Grade(const UserCharacters& characters, const std::vector<int>& grades);
UserCharacters GetFilter_Team(const UserCharacters& characters, const std::vector<int>& teams);
UserCharacters GetFilter_AddAttribute(const UserCharacters& characters, const std::vector<eAttributeType>& types);
// Of records, by their own grade; nobody when no value is given.
std::vector<UserCharacterData> GetFilter_Grade(const std::vector<UserCharacterData>& records,
                                               const std::vector<int>& grades);
std::vector<UserCharacterData> GetFilter_Team(const std::vector<UserCharacterData>& records,
                                              const std::vector<int>& teams);
// By grade from below, and by level within a grade.
UserCharacters GetBasicSort(UserCharacters characters, bool isDescending);
inline UserCharacters GetUserCharacterList_Filter(UserCharacters characters, bool isDescending) {
    return GetBasicSort(std::move(characters), isDescending);
}

std::string_view GetBallTypeName(eElementalType type);
std::string_view GetCharacterStatTypeName(eAttributeType type);
std::string_view GetEquipRaritySpriteName(int rarity);
std::string_view GetEquipGradeName(int grade);
std::string GetGradeSpriteName(int grade, int transcendGrade, int awaken);
std::string GetMainLeagueIconName_Power(int leagueType);

std::string GetEquipGradeTextName(int grade);
std::string GetEquipGroupName(int group);
std::string_view GetEquipGroupColor(int group);
inline std::string_view GetEquipGroupTextColor(int group) { return GetEquipGroupColor(group); }
std::string_view GetStatGradeColor(int grade);
std::string_view GetDifficultColor(eChallenge_BaseDifficulty difficulty);  // bare digits
engine::Colour GetStatColor(int colorType);
std::string GetEquipColorName(const ItemEquipInfo& item);
std::string GetEquipColorRarity(const ItemEquipInfo& item);
std::string GetEquipColorRarity(ePARTS_RARITY rarity, std::string_view text);
std::string GetSkillTypeName(eSkillType type, bool inIsAutoColor);
std::string GetConditionFontColor(int comparePrice, int userPrice, int source);
std::string GetEquipmentNameLevel_Thumbnail(int currentLevel, int targetLevel);
// Of six hexadecimal digits, in a tag or not; white for anything else.
engine::Colour GetHexToColor(std::string_view text);

// A disabled button is grey, and touches pass through it. It still takes clicks when `isClickAble`.
void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble = false,
                     float alpha = 1);
void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble,
                     engine::Colour defaultColor, float alpha = 1);
void SetWidgetAllColor(const engine::Ref<engine::Object>& object, engine::Colour colour);
void SetLayerRecursively(const engine::Ref<engine::Object>& object, std::string_view layerName);

bool TextFilterCheck(std::string_view text);
std::string TextFilterChange(std::string text);  // each forbidden word as that many "*"

// What a reward row may give.
ProductAmounts GetRewardList(int rewardId);

// On the client's copy of the account alone.
void CallCharacterEquipAll_SingleData(int64_t characterSn, const std::vector<int64_t>& equipmentSns,
                                      engine::Action<> onEnd = {});
void CallCharacterEquipReleaseAll_SingleData(const std::vector<int64_t>& characterSns, engine::Action<> onEnd = {});
void CallCharacterEquipReleaseAll(const std::vector<int64_t>& characterSns, engine::Action<> onEnd = {});
void CallCharacterEquipReleaseAll(int64_t characterSn, engine::Action<> onEnd = {});
void CallEquipRelease(UserCharacterInfo& character, PARTS part, engine::Action<> onEnd = {});

int GetCurInvCount();  // equipment and sub items
bool CheckInvCount(int weightCount);
int GetCurCharacterCount();

// Bits count from 1; 0 asks for a value without any.
bool CompareBitFlag(int origin, int seq);
std::string GetIntToDateTimeText(int seconds);  // "HH:mm:ss", whole days dropped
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
