/*
 * Turns skill records and text keys into the coloured strings that the interface shows. The main
 * path takes a description, keeps its first line that is not empty, and swaps each placeholder for
 * a number: placeholderValue finds the skill, and numberIn reads the named field through the
 * engine's type information. The cheer buff and skill type texts are put together from small
 * tables instead.
 */
#include "game/match/skills/skill_descriptions.h"

#include <algorithm>
#include <cmath>

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/skills/zv_skill_info_text.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"

namespace zorvane::ZorvaneUtil {

using engine::format;

namespace {

// A number of a record by the name of its field; of a list the entry of the level.
float numberIn(const ZVSkillTableData& skill, std::string_view name, int level) {
    // Field names come from text data, so an unknown one is possible and counts as 0.
    const engine::Field* field = engine::classOf<ZVSkillTableData>().field(name);
    if (!field) return 0;
    const void* value = field->in(&skill);
    switch (field->type->kind) {
        // Enums are read as int, which holds for enums with int beneath them.
        case engine::Kind::Int32:
        case engine::Kind::Enum:
            return static_cast<float>(*static_cast<const int*>(value));
        case engine::Kind::List:
            // A list whose elements are not Float is read as a list of int, so a placeholder must
            // not name a list of anything else.
            return field->type->element->kind == engine::Kind::Float
                       ? atLevel(*static_cast<const std::vector<float>*>(value), level)
                       : static_cast<float>(atLevel(*static_cast<const std::vector<int>*>(value), level));
        default:
            return 0;
    }
}

// A placeholder names a field and a skill, like StatAddValue_1001; 0 for anything else.
float placeholderValue(const std::string& name, int level) {
    const std::vector<std::string> parts = engine::split(name, "_");
    // Exactly one underscore is accepted: a field whose own name contains one would give three
    // parts and so 0.
    if (parts.size() != 2) return 0;
    const auto id = engine::parseNumber<int>(parts[1]);
    const SkillPtr skill = id ? ZorvaneDataStorage::Instance()->GetSkillData(*id) : nullptr;
    return skill ? numberIn(*skill, parts[0], level) : 0;
}

}  // namespace

std::string ParserSkillDesc(std::string_view skillDescID, int level, std::string_view valueColor) {
    if (ZorvaneDataStorage::Instance()->ListSkillTableData.empty()) return {};
    const std::vector<std::string> lines = engine::split(GetUIText(skillDescID), "(EndLine)");
    const auto line = std::ranges::find_if(lines, [](const std::string& one) { return !one.empty(); });
    if (line == lines.end()) return {};
    std::string shown;
    for (size_t at = 0; at < line->size();) {
        // Both searches are capped at the line's length, so a line without braces is copied whole
        // and the loop ends.
        const size_t open = std::min(line->find('{', at), line->size());
        shown.append(*line, at, open - at);
        // A second "{" before any "}" also stops the search. In "a{b{X_1}" the part "{b" is copied
        // as text, and the scan starts again at the second brace.
        const size_t end = std::min(line->find_first_of("{}", open + 1), line->size());
        at = end;
        if (end < line->size() && (*line)[end] == '}') {
            // Steps over the closing brace first, so that the copy below includes it when the
            // placeholder stays as written.
            ++at;
            const float value = placeholderValue(line->substr(open + 1, end - open - 1), level);
            // A value of 0 also stands for a name that could not be resolved, so the placeholder
            // then stays visible. Otherwise the sign is dropped: -20 in the colour "[0AFF00]"
            // becomes "[0AFF00]20[-]".
            if (value != 0) {
                shown += std::string(valueColor) + engine::toText(std::abs(value)) + "[-]";
                continue;
            }
        }
        shown.append(*line, open, at - open);
    }
    return shown;
}

// Returns the text uncut, with every line and its "(EndLine)" marks, unlike the form that takes a
// level.
const std::string& ParserSkillDesc(std::string_view skillDescID) { return GetUIText(skillDescID); }

std::string ParserSkillDesc_Relay(const JRelayGameCheerBuffData& buff) {
    static constexpr struct {
        int targetSet;
        std::string_view team, colour;
    } kTargets[] = {{103, "RelayGame_CheerBuff_Passion", "[FF8C17]{0}[-]"},
                    {104, "RelayGame_CheerBuff_Fighting", "[09D0FF]{0}[-]"},
                    {105, "RelayGame_CheerBuff_Courage", "[00FF90]{0}[-]"}};
    // Stays empty for a target set that is not in the table. Otherwise the team's name is coloured
    // first, and the result is put into the postposition text.
    std::string target;
    for (const auto& [targetSet, team, colour] : kTargets)
        if (targetSet == buff.TargetSetId)
            target = format(GetUIText("RelayGame_CheerBuff_Postposition"), format(colour, GetUIText(team)));
    return format(GetUIText(buff.BuffText), format("[5CFF2F]{0}%[-]", buff.Value), target,
                  GetUIText("RelayGame_CheerBuff_Buffing"));
}

std::string GetSkillTypeName(eSkillType type, bool inIsAutoColor) {
    static constexpr std::pair<eSkillType, int> kTexts[] = {{eSkillType::SpecialSkill, 8005},
                                                            {eSkillType::DefenceSkill, 8006},
                                                            {eSkillType::LeaderSkill, 8007},
                                                            {eSkillType::TeamSkill, 8008},
                                                            {eSkillType::DoubleShotSkill, 8009}};
    const auto text = std::ranges::find(kTexts, type, &std::pair<eSkillType, int>::first);
    // An unlisted type has no name. With colour asked for, the result still holds the tags, so it
    // is not an empty string.
    std::string name = text == std::end(kTexts) ? "" : numberedText(text->second);
    if (inIsAutoColor) name = std::string(ZVSkillInfoTextStruct::GetSkillTypeColorValue(type)) + name + "[-]";
    return name;
}

}  // namespace zorvane::ZorvaneUtil
