#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/objects/callbacks.h"
#include "engine/objects/ref.h"
#include "game/account/owned.h"
#include "game/tables/numbered_fields.h"

namespace engine {
class Button;
class Object;
}  // namespace engine

namespace zorvane {

class ItemEquipInfo;
struct JRelayGameCheerBuffData;
enum class eAttributeType : int;
enum class eChallenge_BaseDifficulty : int;
enum class eElementalType : int;
enum class ePARTS_RARITY : int;
enum class eSkillType : int;

// What many screens share: texts, colours and names of sprites, lists of characters, forbidden words. Colours in texts
// are tags such as "[0AFF00]"; "[-]" ends one.
namespace ZorvaneUtil {

// A skill's description, its values at this level in this colour. "" until the skills are loaded.
std::string ParserSkillDesc(std::string_view skillDescID, int level, std::string_view valueColor);
std::string ParserSkillDesc_Relay(const JRelayGameCheerBuffData& buff);

int GetTeamSumPower(const UserCharacters& characters);  // some may be none
float GetCharacterSumpower_New(const UserCharacterInfo& character);

// The characters that match any of the values, grouped by value; all of them when no value is given.
UserCharacters GetFilter_PlayerType(const UserCharacters& characters, const std::vector<eElementalType>& types);
UserCharacters GetFilter_Grade(const UserCharacters& characters, const std::vector<int>& grades);
UserCharacters GetFilter_Team(const UserCharacters& characters, const std::vector<int>& teams);
UserCharacters GetFilter_AddAttribute(const UserCharacters& characters, const std::vector<eAttributeType>& types);
// By grade from below, and by level within a grade.
UserCharacters GetBasicSort(UserCharacters characters, bool isDescending);

std::string_view GetBallTypeName(eElementalType type);
std::string_view GetCharacterStatTypeName(eAttributeType type);
std::string_view GetEquipRaritySpriteName(int rarity);
std::string_view GetEquipGradeName(int grade);
std::string GetGradeSpriteName(int grade, int transcendGrade, int awaken);
std::string GetMainLeagueIconName_Power(int leagueType);

std::string GetEquipGradeTextName(int grade);
std::string GetEquipGroupName(int group);
std::string_view GetEquipGroupColor(int group);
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

// A disabled button is grey. It still takes clicks when `isClickAble`.
void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble = false,
                     float alpha = 1);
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

int GetCurInvCount();  // equipment and sub items
bool CheckInvCount(int weightCount);
int GetCurCharacterCount();

// Bits count from 1; 0 asks for a value without any.
bool CompareBitFlag(int origin, int seq);
std::string GetIntToDateTimeText(int seconds);  // "HH:mm:ss", whole days dropped

}  // namespace ZorvaneUtil
}  // namespace zorvane
