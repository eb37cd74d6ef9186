/*
 * Builds the texts that describe a skill at its current level and, if asked, at the next one.
 * SetInfo stores the skill, the levels and the title patterns; UpdateData then makes a block of
 * text for each level shown, so it has to run again after a change. A block starts from the parsed
 * description, which is cut at its marks into a main effect, further effects and a transcend part.
 * Colours are bracketed codes within the text, closed by [-].
 */
#include "game/match/skills/zv_skill_info_text.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/tables/ui_text.h"

namespace zorvane {

namespace {

std::string coloured(const ZVSkillInfoTextStruct::StringTextStruct& pattern, const std::string& more = "") {
    return pattern.textColor + pattern.text + more + "[-]";
}

// Hyphens go, except those that end a colour.
std::string withoutHyphens(const std::string& text) {
    // From a-b[-] this keeps ab[-]. The test for i > 0 has to come first, as i - 1 would wrap
    // round at the start of the text.
    std::string kept;
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] != '-' || (i > 0 && text.compare(i - 1, 3, "[-]") == 0)) kept += text[i];
    return kept;
}

std::vector<std::string> parts(std::string_view text, std::string_view mark) {
    std::vector<std::string> found = engine::split(text, mark);
    // A mark at the start, or two in a row, leaves empty pieces that would otherwise count as
    // effects.
    std::erase(found, "");
    return found;
}

}  // namespace

ZVSkillInfoTextStruct::ZVSkillInfoTextStruct(eSkillType type, SkillPtr skill, int level, bool withNextLevel) {
    SetInfo(type, std::move(skill), level, withNextLevel);
}

void ZVSkillInfoTextStruct::SetInfo(eSkillType type, SkillPtr skill, int level, bool withNextLevel) {
    // Without a skill the earlier contents stay as they were.
    if (!skill) return;
    skillType = type;
    skillTableData = std::move(skill);
    isUseNextLevel = withNextLevel;
    // A level of 0 or less is read as 1, which makes the next level 2; -1 stands for no next
    // level.
    curLevel = std::max(1, level);
    nextLevel = withNextLevel ? curLevel + 1 : -1;
    textColorFocus = GetSkillTypeColorValue(type);
    titlePattern = {engine::format(GetUIText("Skill_Effect"), curLevel), textColorFocus};
    subTitlePattern = {GetUIText("Skill_Effect_Further"), "[ffc000]"};
    transcendPattern = {GetUIText("Skill_Effect_LimitBreak"), "[ffc000]"};
    if (subSkillDefultText.empty()) subSkillDefultText = numberedText(90014);
}

void ZVSkillInfoTextStruct::SetInfo(const ZVSkillInfoTextStruct& other) {
    skillType = other.skillType;
    skillTableData = other.skillTableData;
    curLevel = std::max(1, other.curLevel);
    nextLevel = other.nextLevel;
    textColorFocus = other.textColorFocus;
    titlePattern = other.titlePattern;
    subTitlePattern = other.subTitlePattern;
}

std::string ZVSkillInfoTextStruct::name() const {
    if (!skillTableData) return {};
    return engine::format("[{0}]{1}_{2}", engine::enumName(skillType), skillTableData->Id,
                          skillTableData->DescriptionId);
}

std::string_view ZVSkillInfoTextStruct::GetSkillTypeColorValue(eSkillType type) {
    switch (type) {
        case eSkillType::SpecialSkill:
            return "[ff7123ff]";
        case eSkillType::DefenceSkill:
            return "[00d8ff]";
        case eSkillType::LeaderSkill:
            return "[fdff7b]";
        case eSkillType::TeamSkill:
            return "[51ffcc]";
        case eSkillType::TranscendSkill:
        case eSkillType::DoubleShotSkill:
        case eSkillType::PowerSkill:
            return "[ff7df7]";
        default:
            return "[ffffff]";
    }
}

void ZVSkillInfoTextStruct::UpdateData() {
    curLevelTextPattern = titledText(curLevel, curLevelMainTitleText);
    // Cleared first, so that a skill at its highest level or shown without a next one doesn't keep
    // the block of an earlier update.
    nextLevelTextPattern.reset();
    if (isUseNextLevel && nextLevel <= levelMax) nextLevelTextPattern = titledText(nextLevel, nextLevelMainTitleText);
}

std::optional<ZVSkillInfoTextStruct::LevelSkillTextStruct> ZVSkillInfoTextStruct::titledText(
    int level, const std::string& mainTitle) const {
    auto made = CreateLevelSkillText(level, skillTableData ? skillTableData->DescriptionId : "", textColorFocus);
    if (!made) return made;
    made->mainTitle = mainTitle;
    // The level is added to the title when a next level may be shown beside it, as in Lv. 3 and
    // Lv. 4.
    made->titleText = coloured(titlePattern, isUseNextLevel ? " Lv. " + std::to_string(level) : "");
    made->subTitleText = coloured(subTitlePattern);
    made->transcendTitleText = coloured(transcendPattern);
    return made;
}

std::optional<ZVSkillInfoTextStruct::LevelSkillTextStruct> ZVSkillInfoTextStruct::CreateLevelSkillText(
    int level, const std::string& key, std::string_view valueColor) const {
    if (level < 1) return std::nullopt;
    LevelSkillTextStruct made{.level = level};
    std::string text = withoutHyphens(ZorvaneUtil::ParserSkillDesc(key, level, valueColor));
    if (text.empty()) {
        // With no description to show, the key itself becomes the text and the split parts stay
        // empty.
        made.discriptionText = key;
        return made;
    }
    if (isUseTextEnter) text = engine::replaceAll(text, "<#N>", "\n");
    made.discriptionText = text;

    const std::string lineEnd = isUseTextEnter ? "\n" : "";
    // Without a TRANS mark find gives npos, for which substr would throw; the size of the text is
    // a valid start and yields an empty rest.
    const size_t transcend = std::min(text.find("<#TRANS>"), text.size());
    for (const std::string& part : parts(text.substr(transcend), "<#TRANS>")) made.transcendSkillText += part + lineEnd;
    // Take A, B and C parted by TAB marks, with D after a TRANS mark: A is the main text, B and C
    // are the further effects and D is the transcend text. With line breaks on, B, C and D end in
    // one.
    const std::vector<std::string> effects = parts(text.substr(0, transcend), "<#TAB>");
    if (!effects.empty()) made.mainSkillText = effects[0];
    // The default stands in for a lone effect; the loop below then has nothing to add to it.
    if (effects.size() == 1) made.subSkillText = subSkillDefultText;
    for (size_t i = 1; i < effects.size(); ++i) made.subSkillText += effects[i] + lineEnd;
    return made;
}

}  // namespace zorvane
