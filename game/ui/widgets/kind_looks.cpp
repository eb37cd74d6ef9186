/*
 * Turns the numbers of grades, rarities and other kinds into sprite names, colours and tagged
 * texts. Many functions look their number up through entry, in a table whose order follows the
 * numbers, and choose what an unknown number gives: nothing, the lowest entry, a question mark or
 * white. Texts that open a colour here mostly close it by going back to white.
 */
#include "game/ui/widgets/kind_looks.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/common/constants.h"
#include "game/tables/ui_text.h"

namespace zorvane::ZorvaneUtil {

using engine::format;

namespace {

// The entry of a number that counts from 1; `other` where there is none.
template <size_t N>
std::string_view entry(const std::string_view (&names)[N], int number, std::string_view other = "") {
    // In a table of three, 1 gives the first entry and 3 the last, while 0 and 4 give `other`. The
    // result is a view, so `other` has to outlive it, as the literals passed here do.
    return number >= 1 && number <= static_cast<int>(N) ? names[number - 1] : other;
}

constexpr std::string_view kWhite = "[FFFFFF]";

}  // namespace

std::string_view GetBallTypeName(eElementalType type) {
    static constexpr std::string_view kNames[] = {"common_striker_ball", "common_attacker_ball", "common_defence_ball"};
    return entry(kNames, static_cast<int>(type));
}

std::string_view GetCharacterStatTypeName(eAttributeType type) {
    // Read by the enum's number, so the order has to follow eAttributeType.
    static constexpr std::string_view kNames[] = {
        "common_SkillAttribute_Health_icon", "common_SkillAttribute_Attack_icon", "common_SkillAttribute_Defence_icon",
        "common_SkillAttribute_Accuracy_icon", "common_SkillAttribute_Dexterity_icon"};
    return entry(kNames, static_cast<int>(type), "common_question_icon");
}

std::string_view GetEquipRaritySpriteName(int rarity) {
    // Rarity 5 takes the "Set" form of the fourth frame; outside 1 to 5 the name is empty.
    static constexpr std::string_view kNames[] = {"Common_item_frame1_Jp", "Common_item_frame2_Jp",
                                                  "Common_item_frame3_Jp", "Common_item_frame4_Jp",
                                                  "Common_item_frame4_Set_Jp"};
    return entry(kNames, rarity);
}

std::string_view GetEquipGradeName(int grade) {
    static constexpr std::string_view kNames[] = {"Common_grade_D_icon_Jp", "Common_grade_C_icon_Jp",
                                                  "Common_grade_B_icon_Jp", "Common_grade_A_icon_Jp",
                                                  "Common_grade_S_icon_Jp", "Common_grade_SS_icon_Jp"};
    // An unknown grade is drawn as the lowest one, D.
    return entry(kNames, grade, kNames[0]);
}

std::string GetGradeSpriteName(int grade, int transcendGrade, int awaken) {
    // The highest stage wins: grade 6 with transcendGrade 2 and awaken 0 gives
    // "common_transcend_star2". With all three below 1 the name is empty.
    if (awaken >= 1) return format("common_Awaken_star{0}", awaken);
    if (transcendGrade >= 1) return format("common_transcend_star{0}", transcendGrade);
    return grade >= 1 ? format("common_star{0}", grade) : "";
}

std::string GetMainLeagueIconName_Power(int leagueType) {
    // The 0 is part of the name and no padding: 3 ends in "icon03", 10 would end in "icon010".
    return format("competition_LeagueGrade_icon0{0}", leagueType);
}

std::string GetEquipGradeTextName(int grade) {
    static constexpr std::string_view kNames[] = {"[FFFFFF]D", "[00FF00]C", "[0000FF]B",
                                                  "[FF0000]A", "[FF0000]S", "[FF0000]SS"};
    // The white tag keeps the grade's colour from running into the text that follows: grade 2
    // gives "[00FF00]C[FFFFFF]".
    return std::string(entry(kNames, grade, kNames[0])).append(kWhite);
}

const std::string& GetRarityText(int rarity) {
    static constexpr std::string_view kTextIds[] = {"Commodity_Rarity_Normal", "Commodity_Rarity_High",
                                                    "Commodity_Rarity_Hero", "Commodity_Rarity_Legend"};
    // A rarity outside 1 to 4 reads as the normal one.
    return GetUIText(entry(kTextIds, rarity, kTextIds[0]));
}

std::string GetEquipGroupName(int group) {
    // Colour and text fall back separately, so an unknown group reads as the normal rarity in
    // white.
    return std::string(GetEquipGroupColor(group)).append(GetRarityText(group)).append(kWhite);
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
    static constexpr std::string_view kColours[] = {"71ff74", "fff339", "ff5959"};
    // Outside 1 to 3 this is empty, unlike the tag colours above, which fall back to white.
    return entry(kColours, static_cast<int>(difficulty));
}

engine::Colour GetStatColor(int colorType) {
    static constexpr std::string_view kColours[] = {"eeee35", "eeab07", "00c5c9"};
    return GetHexToColor(entry(kColours, colorType, "ffffff"));
}

namespace {

std::string inRarityColour(ePARTS_RARITY rarity, std::string_view text, const std::string_view (&formats)[4]) {
    // The entry is itself the format, with the text as its argument. The fallback "{0}" returns
    // the text unchanged.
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

std::string GetConditionFontColor(int comparePrice, int userPrice, int source) {
    // The first two numbers only choose the colour, and the third is printed: a price of 500
    // against 300 held, with source 500, gives a red 500. Equal amounts are white.
    return format(userPrice < comparePrice ? "[FF0000]{0:N0}[FFFFFF]" : "[FFFFFF]{0:N0}[FFFFFF]", source);
}

std::string GetEquipmentNameLevel_Thumbnail(int currentLevel, int targetLevel) {
    // Tested before the target, so level 0 shows nothing even when the target is 0 as well.
    if (currentLevel == 0) return "";
    // Level 3 of 10 gives "[ffffff] + 3"; 10 or more gives MAX.
    return currentLevel >= targetLevel ? "[f1e918]MAX" : format("[ffffff] + {0}", currentLevel);
}

engine::Colour GetHexToColor(std::string_view text) {
    // Strips the marks around the digits, so "[30ff57]", "#30ff57" and "0x30ff57" all become
    // "30ff57".
    std::string digits = engine::replaceAll(text, "0x", "");
    std::erase_if(digits, [](char one) { return one == '#' || one == '[' || one == ']'; });
    // Digits after the sixth are dropped, so a longer value keeps its first six.
    return engine::colourFromHex(digits.substr(0, 6)).value_or(engine::Colour{1, 1, 1, 1});
}

}  // namespace zorvane::ZorvaneUtil
