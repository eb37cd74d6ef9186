/*
 * Turns table values and account state into what the interface shows, and applies small changes to
 * characters, widgets and typed text. Skill descriptions get their numbers by name: a placeholder
 * leads to a skill record, and from there to the field of that name. The filters share one
 * matching loop, and the sprite and colour lookups share one table access with a fallback for
 * numbers outside the table. The equipment calls change the account data in place and run their
 * callback before they return.
 */
#include "game/app/common/zorvane_util.h"

#include <algorithm>
#include <cmath>

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/objects/object.h"
#include "engine/widgets/button.h"
#include "engine/widgets/widget.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/skills/zv_skill_info_text.h"
#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane::ZorvaneUtil {

using engine::format;

namespace {

// A number of a record by the name of its field; of a list the entry of the level.
float numberIn(const ZVSkillTableData& skill, std::string_view name, int level) {
    // The field is looked up by name at run time, so renaming a field of the record breaks the
    // texts that mention it.
    const engine::Field* field = engine::classOf<ZVSkillTableData>().field(name);
    if (!field) return 0;
    const void* value = field->in(&skill);
    switch (field->type->kind) {
        case engine::Kind::Int32:
        case engine::Kind::Enum:
            return static_cast<float>(*static_cast<const int*>(value));
        case engine::Kind::List:
            return field->type->element->kind == engine::Kind::Float
                       ? atLevel(*static_cast<const std::vector<float>*>(value), level)
                       : static_cast<float>(atLevel(*static_cast<const std::vector<int>*>(value), level));
        default:
            return 0;
    }
}

// A placeholder names a field and a skill, like StatAddValue_1001; 0 for anything else.
float placeholderValue(const std::string& name, int level) {
    // The text must split into exactly two parts: A_B_1001 gives three and so counts as 0.
    const std::vector<std::string> parts = engine::split(name, "_");
    if (parts.size() != 2) return 0;
    const auto id = engine::parseNumber<int>(parts[1]);
    const SkillPtr skill = id ? ZorvaneDataStorage::Instance()->GetSkillData(*id) : nullptr;
    return skill ? numberIn(*skill, parts[0], level) : 0;
}

}  // namespace

// Shows only the first line of the text that isn't empty, with its placeholders replaced by
// coloured values. With a value of -15, "up {StatAddValue_1001}%" becomes "up ", the colour and
// "15[-]%": the sign is dropped. A placeholder whose value is 0 stays as written, braces included.
// The result is empty while no skills are loaded.
std::string ParserSkillDesc(std::string_view skillDescID, int level, std::string_view valueColor) {
    if (ZorvaneDataStorage::Instance()->ListSkillTableData.empty()) return {};
    const std::vector<std::string> lines = engine::split(GetUIText(skillDescID), "(EndLine)");
    const auto line = std::ranges::find_if(lines, [](const std::string& one) { return !one.empty(); });
    if (line == lines.end()) return {};
    std::string shown;
    for (size_t at = 0; at < line->size();) {
        const size_t open = std::min(line->find('{', at), line->size());
        shown.append(*line, at, open - at);
        // The search for the end also stops at a second '{', so an unclosed brace is copied as
        // plain text and the next round starts at the new one. Where nothing is found, min turns
        // npos into the length of the line, which ends the loop.
        const size_t end = std::min(line->find_first_of("{}", open + 1), line->size());
        at = end;
        if (end < line->size() && (*line)[end] == '}') {
            ++at;
            const float value = placeholderValue(line->substr(open + 1, end - open - 1), level);
            if (value != 0) {
                shown += std::string(valueColor) + engine::toText(std::abs(value)) + "[-]";
                continue;
            }
        }
        shown.append(*line, open, at - open);
    }
    return shown;
}

const std::string& ParserSkillDesc(std::string_view skillDescID) { return GetUIText(skillDescID); }

std::string ParserSkillDesc_Relay(const JRelayGameCheerBuffData& buff) {
    static constexpr struct {
        int targetSet;
        std::string_view team, colour;
    } kTargets[] = {{103, "RelayGame_CheerBuff_Passion", "[FF8C17]{0}[-]"},
                    {104, "RelayGame_CheerBuff_Fighting", "[09D0FF]{0}[-]"},
                    {105, "RelayGame_CheerBuff_Courage", "[00FF90]{0}[-]"}};
    // Stays empty for a TargetSetId outside the table; the text is then formatted with an empty
    // target.
    std::string target;
    for (const auto& [targetSet, team, colour] : kTargets)
        if (targetSet == buff.TargetSetId)
            target = format(GetUIText("RelayGame_CheerBuff_Postposition"), format(colour, GetUIText(team)));
    return format(GetUIText(buff.BuffText), format("[5CFF2F]{0}%[-]", buff.Value), target,
                  GetUIText("RelayGame_CheerBuff_Buffing"));
}

int GetTeamSumPower(const UserCharacters& characters) {
    // Added up as a double and converted once at the end, so nothing is rounded per character;
    // null entries are skipped.
    double sum = 0;
    for (const UserCharacterPtr& character : characters)
        if (character) sum += character->battlePower;
    return engine::toInt(sum);
}

float GetCharacterSumpower_New(const UserCharacterInfo& character) {
    // curStat must be set before this is called.
    const auto& stats = *character.statData.curStat;
    return stats.GetStatValue(eCharacterStat::Attack) + stats.GetStatValue(eCharacterStat::Defence);
}

namespace {

// The result follows the order of `values` first and that of `all` within each: grades {3, 1} give
// the entries of grade 3, then those of grade 1. A value listed twice brings its entries twice. No
// values give an empty result.
template <class One, class Value, class Get>
std::vector<One> matching(const std::vector<One>& all, const std::vector<Value>& values, Get get) {
    std::vector<One> kept;
    for (const Value value : values)
        for (const One& one : all)
            if (get(one) == value) kept.push_back(one);
    return kept;
}

// Here no values mean no filter, so the whole list comes back, unlike in matching. With values,
// each character is dereferenced and must not be null.
template <class Value, class Get>
UserCharacters filtered(const UserCharacters& characters, const std::vector<Value>& values, Get get) {
    return values.empty() ? characters
                          : matching(characters, values, [&](const UserCharacterPtr& one) { return get(*one); });
}

}  // namespace

UserCharacters GetFilter_PlayerType(const UserCharacters& characters, const std::vector<eElementalType>& types) {
    return filtered(characters, types,
                    [](const auto& one) { return eElementalType(one.m_refCharacterTableData->ElementalType); });
}
UserCharacters GetFilter_Grade(const UserCharacters& characters, const std::vector<int>& grades) {
    return filtered(characters, grades, [](const auto& one) { return one.m_refCharacterTableData->Grade; });
}
UserCharacters GetFilter_Team(const UserCharacters& characters, const std::vector<int>& teams) {
    return filtered(characters, teams, [](const auto& one) { return one.m_refCharacterTableData->TeamId; });
}
UserCharacters GetFilter_AddAttribute(const UserCharacters& characters, const std::vector<eAttributeType>& types) {
    return filtered(characters, types, [](const auto& one) { return one.m_AddState; });
}

std::vector<UserCharacterData> GetFilter_Grade(const std::vector<UserCharacterData>& records,
                                               const std::vector<int>& grades) {
    return matching(records, grades, [](const auto& one) { return one.Grade; });
}
std::vector<UserCharacterData> GetFilter_Team(const std::vector<UserCharacterData>& records,
                                              const std::vector<int>& teams) {
    // The team is read from the character table, so each CharacterId needs a row there.
    return matching(records, teams, [](const auto& one) { return tables().GetCharacterData(one.CharacterId)->TeamId; });
}

// The grade rises in either case, and isDescending turns only the level around: (grade 2, level
// 5), (1, 3), (1, 9) become (1, 9), (1, 3), (2, 5) when it is set. Equal pairs keep their order,
// and the caller's list stays untouched because the parameter is a copy.
UserCharacters GetBasicSort(UserCharacters characters, bool isDescending) {
    std::ranges::stable_sort(characters, {}, [&](const UserCharacterPtr& one) {
        return std::pair(one->Grade, isDescending ? -one->Level : one->Level);
    });
    return characters;
}

namespace {

// The entry of a number that counts from 1; `other` where there is none.
template <size_t N>
std::string_view entry(const std::string_view (&names)[N], int number, std::string_view other = "") {
    // Number 1 takes names[0]; 0, negative numbers and those above N give `other`, so the callers
    // can pass an enum's number without checking it.
    return number >= 1 && number <= static_cast<int>(N) ? names[number - 1] : other;
}

constexpr std::string_view kWhite = "[FFFFFF]";

}  // namespace

std::string_view GetBallTypeName(eElementalType type) {
    static constexpr std::string_view kNames[] = {"common_striker_ball", "common_attacker_ball", "common_defence_ball"};
    return entry(kNames, static_cast<int>(type));
}

std::string_view GetCharacterStatTypeName(eAttributeType type) {
    static constexpr std::string_view kNames[] = {
        "common_SkillAttribute_Health_icon", "common_SkillAttribute_Attack_icon", "common_SkillAttribute_Defence_icon",
        "common_SkillAttribute_Accuracy_icon", "common_SkillAttribute_Dexterity_icon"};
    return entry(kNames, static_cast<int>(type), "common_question_icon");
}

std::string_view GetEquipRaritySpriteName(int rarity) {
    static constexpr std::string_view kNames[] = {"Common_item_frame1_Jp", "Common_item_frame2_Jp",
                                                  "Common_item_frame3_Jp", "Common_item_frame4_Jp",
                                                  "Common_item_frame4_Set_Jp"};
    return entry(kNames, rarity);
}

std::string_view GetEquipGradeName(int grade) {
    static constexpr std::string_view kNames[] = {"Common_grade_D_icon_Jp", "Common_grade_C_icon_Jp",
                                                  "Common_grade_B_icon_Jp", "Common_grade_A_icon_Jp",
                                                  "Common_grade_S_icon_Jp", "Common_grade_SS_icon_Jp"};
    return entry(kNames, grade, kNames[0]);
}

// Only one kind of star is shown: awakening goes before transcendence, and this before the grade.
// Grade 5 with transcendGrade 2 and awaken 0 gives common_transcend_star2.
std::string GetGradeSpriteName(int grade, int transcendGrade, int awaken) {
    if (awaken >= 1) return format("common_Awaken_star{0}", awaken);
    if (transcendGrade >= 1) return format("common_transcend_star{0}", transcendGrade);
    return grade >= 1 ? format("common_star{0}", grade) : "";
}

std::string GetMainLeagueIconName_Power(int leagueType) {
    return format("competition_LeagueGrade_icon0{0}", leagueType);
}

std::string GetEquipGradeTextName(int grade) {
    static constexpr std::string_view kNames[] = {"[FFFFFF]D", "[00FF00]C", "[0000FF]B",
                                                  "[FF0000]A", "[FF0000]S", "[FF0000]SS"};
    return std::string(entry(kNames, grade, kNames[0])).append(kWhite);
}

std::string GetEquipGroupName(int group) {
    static constexpr std::string_view kNames[] = {"일반", "고급", "영웅", "전설"};
    // Group 2 gives [30ff57]고급[FFFFFF]; the closing white keeps the colour from running on into
    // text that follows.
    return std::string(GetEquipGroupColor(group)).append(entry(kNames, group, kNames[0])).append(kWhite);
}

std::string_view GetEquipGroupColor(int group) {
    static constexpr std::string_view kColours[] = {kWhite, "[30ff57]", "[d66cfe]", "[ff6767]"};
    return entry(kColours, group, kWhite);
}

std::string_view GetStatGradeColor(int grade) {
    static constexpr std::string_view kColours[] = {"[7cfc00]", "[ba55d3]", "[ff4500]"};
    return entry(kColours, grade, kWhite);
}

std::string_view GetDifficultColor(eChallenge_BaseDifficulty difficulty) {
    // Bare hex digits without brackets, unlike the colour tags above, so they don't work as a tag
    // in front of a text as they are.
    static constexpr std::string_view kColours[] = {"71ff74", "fff339", "ff5959"};
    return entry(kColours, static_cast<int>(difficulty));
}

engine::Colour GetStatColor(int colorType) {
    static constexpr std::string_view kColours[] = {"eeee35", "eeab07", "00c5c9"};
    return GetHexToColor(entry(kColours, colorType, "ffffff"));
}

namespace {

// The rarity picks a format with a place for the text, counting from 1; one outside the four
// leaves the text uncoloured.
std::string inRarityColour(ePARTS_RARITY rarity, std::string_view text, const std::string_view (&formats)[4]) {
    return format(entry(formats, static_cast<int>(rarity), "{0}"), text);
}

}  // namespace

std::string GetEquipColorName(const ItemEquipInfo& item) {
    using namespace Constants;
    static constexpr std::string_view kFormats[] = {COLOR_TEXT_EQUIP_NORMAL_NAME, COLOR_TEXT_EQUIP_SUPER_NAME,
                                                    COLOR_TEXT_EQUIP_HERO_NAME, COLOR_TEXT_EQUIP_LEGEND_NAME};
    return inRarityColour(item.RARITY(), item.NAME(), kFormats);
}

std::string GetEquipColorRarity(const ItemEquipInfo& item) {
    return GetEquipColorRarity(item.RARITY(), item.getRarityText());
}

std::string GetEquipColorRarity(ePARTS_RARITY rarity, std::string_view text) {
    using namespace Constants;
    static constexpr std::string_view kFormats[] = {COLOR_TEXT_EQUIP_NORMAL_RARITY, COLOR_TEXT_EQUIP_SUPER_RARITY,
                                                    COLOR_TEXT_EQUIP_HERO_RARITY, COLOR_TEXT_EQUIP_LEGEND_RARITY};
    return inRarityColour(rarity, text, kFormats);
}

std::string GetSkillTypeName(eSkillType type, bool inIsAutoColor) {
    static constexpr std::pair<eSkillType, int> kTexts[] = {{eSkillType::SpecialSkill, 8005},
                                                            {eSkillType::DefenceSkill, 8006},
                                                            {eSkillType::LeaderSkill, 8007},
                                                            {eSkillType::TeamSkill, 8008},
                                                            {eSkillType::DoubleShotSkill, 8009}};
    const auto text = std::ranges::find(kTexts, type, &std::pair<eSkillType, int>::first);
    // A type outside the table has an empty name, but with inIsAutoColor it still gets the colour
    // in front and the closing [-].
    std::string name = text == std::end(kTexts) ? "" : GetUIText(GetUITextGame(text->second, false));
    if (inIsAutoColor) name = std::string(ZVSkillInfoTextStruct::GetSkillTypeColorValue(type)) + name + "[-]";
    return name;
}

// The two prices only decide the colour, red while userPrice is below comparePrice and white when
// they are equal; the number printed is `source`.
std::string GetConditionFontColor(int comparePrice, int userPrice, int source) {
    return format(userPrice < comparePrice ? "[FF0000]{0:N0}[FFFFFF]" : "[FFFFFF]{0:N0}[FFFFFF]", source);
}

// Level 0 shows nothing, even with a target of 0; level 3 of 10 gives " + 3" in white, and
// reaching the target gives MAX.
std::string GetEquipmentNameLevel_Thumbnail(int currentLevel, int targetLevel) {
    if (currentLevel == 0) return "";
    return currentLevel >= targetLevel ? "[f1e918]MAX" : format("[ffffff] + {0}", currentLevel);
}

engine::Colour GetHexToColor(std::string_view text) {
    // Accepts 0xFF8C17, #FF8C17 and [FF8C17] alike by stripping the marks first. Only six digits
    // are kept, so an alpha part is dropped, and text that can't be read gives white.
    std::string digits = engine::replaceAll(text, "0x", "");
    std::erase_if(digits, [](char one) { return one == '#' || one == '[' || one == ']'; });
    return engine::colourFromHex(digits.substr(0, 6)).value_or(engine::Colour{1, 1, 1, 1});
}

void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble, float alpha) {
    SetButtonEnable(button, isEnable, isClickAble, {1, 1, 1, 1}, alpha);
}

void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble,
                     engine::Colour defaultColor, float alpha) {
    if (!button) return;
    button->setNormalColour(defaultColor);
    button->setDisabledColour({0.5f, 0.5f, 0.5f, alpha});
    button->setEnabled(isEnable, isClickAble);
    // The colliders stay on for a disabled button that is still clickable, so it can receive
    // presses; they go off only when both flags are false.
    for (const auto& collider : button->object().allBelow<engine::BoxCollider>())
        collider->setEnabled(isEnable || isClickAble);
}

void SetWidgetAllColor(const engine::Ref<engine::Object>& object, engine::Colour colour) {
    if (!object) return;
    for (const auto& widget : object->allBelow<engine::Widget>()) widget->setColour(colour);
}

void SetLayerRecursively(const engine::Ref<engine::Object>& object, std::string_view layerName) {
    if (object) object->setLayerBelow(engine::layerNumber(layerName));
}

namespace {

std::vector<std::string> forbiddenWords() {
    std::vector<std::string> words;
    // Empty rows must be left out: an empty word is found in every text, and in TextFilterChange
    // it would never let the loop move on. The words are lowered because both callers compare them
    // with lowered text.
    for (const Row<JStringFilterData>& row : tables().GetTableData<TABLEDATA::JStringFilter>())
        if (!row->Texts.empty()) words.push_back(engine::lowerCase(row->Texts));
    return words;
}

}  // namespace

bool TextFilterCheck(std::string_view text) {
    const std::string lower = engine::lowerCase(text);
    return std::ranges::any_of(forbiddenWords(),
                               [&](const std::string& word) { return lower.find(word) != lower.npos; });
}

std::string TextFilterChange(std::string text) {
    // The words are looked up in the lowered copy but masked in both strings, which keeps their
    // offsets equal; this relies on lowerCase keeping byte positions.
    std::string lower = engine::lowerCase(text);
    for (const std::string& word : forbiddenWords()) {
        // One star stands for a character, not a byte: a Korean word of two characters takes six
        // bytes in UTF-8 and becomes **. The search goes on behind the mask, so it steps by the
        // mask's length and not the word's.
        const std::string mask(engine::characterCount(word), '*');
        for (size_t at = 0; (at = lower.find(word, at)) != lower.npos; at += mask.size()) {
            text.replace(at, word.size(), mask);
            lower.replace(at, word.size(), mask);
        }
    }
    return text;
}

ProductAmounts GetRewardList(int rewardId) { return shownRewardsOf(*tables().GetRewardData(rewardId)); }

void CallCharacterEquipAll_SingleData(int64_t characterSn, const std::vector<int64_t>& equipmentSns,
                                      engine::Action<> onEnd) {
    // Serials that the account doesn't hold are passed over, and onEnd runs even if none was
    // found.
    for (const int64_t serial : equipmentSns)
        if (const UserEquipmentPtr item = account().userData.GetUserEquipmentItem(serial))
            item->SetEquipmentCharracterData(characterSn);
    onEnd();
}

void CallCharacterEquipReleaseAll_SingleData(const std::vector<int64_t>& characterSns, engine::Action<> onEnd) {
    CallCharacterEquipReleaseAll(characterSns, std::move(onEnd));
}

void CallCharacterEquipReleaseAll(const std::vector<int64_t>& characterSns, engine::Action<> onEnd) {
    for (const int64_t serial : characterSns) CallCharacterEquipReleaseAll(serial);
    onEnd();
}

// The ring stays on.
void CallCharacterEquipReleaseAll(int64_t characterSn, engine::Action<> onEnd) {
    // An unknown character changes nothing, but onEnd still runs.
    if (const UserCharacterPtr character = account().userData.GetUserCharacter(characterSn))
        for (const PARTS part : {PARTS::ARMOR, PARTS::GLOVES, PARTS::WAISTBAND, PARTS::HAIRBAND, PARTS::SHOES})
            CallEquipRelease(*character, part);
    onEnd();
}

void CallEquipRelease(UserCharacterInfo& character, PARTS part, engine::Action<> onEnd) {
    character.RelaseUserEquipmentInfoData(part);
    onEnd();
}

// Each piece of equipment takes a slot of its own, while a stack of items takes one whatever its
// Count, and none at 0. Three pieces and stacks of 20, 1 and 0 make 5.
int GetCurInvCount() {
    const zvUserData& user = account().userData;
    const auto heldItems =
        std::ranges::count_if(user.GetUserItemList(), [](const UserItemPtr& item) { return item->Count >= 1; });
    return static_cast<int>(user.GetUserEquipmentItemList().size() + heldItems);
}

// The total must stay below the slot count: with 95 of 100 in use, 4 more pass and 5 don't.
bool CheckInvCount(int weightCount) {
    return GetCurInvCount() + weightCount < account().userData.teamInfoData.CurrentInventorySlot;
}

int GetCurCharacterCount() { return static_cast<int>(account().userData.GetUserCharacterList().size()); }

// A seq of 3 shifts by 2, so an origin of 4 or 5 answers true. The remainder keeps the shift below
// 32, where it is defined, so seq 33 tests the same bit as seq 1.
bool CompareBitFlag(int origin, int seq) {
    return seq <= 0 ? origin == 0 : static_cast<uint32_t>(origin) >> ((seq - 1) % 32) & 1;
}

// Whole days are dropped and negative times count back from midnight: 90061 gives 01:01:01 and -1
// gives 23:59:59. The second remainder is needed because % keeps the sign of its left side.
std::string GetIntToDateTimeText(int seconds) {
    const int ofDay = (seconds % 86400 + 86400) % 86400;
    return format("{0:D2}:{1:D2}:{2:D2}", ofDay / 3600, ofDay / 60 % 60, ofDay % 60);
}

}  // namespace zorvane::ZorvaneUtil
