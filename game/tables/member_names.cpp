#include "game/tables/member_names.h"

#include <set>

#include "engine/base/log.h"
#include "game/match/combat/character_stat.h"
#include "game/match/skills/skill_types.h"
#include "game/tables/table.h"

namespace zorvane {

namespace {

using engine::enumList;

constexpr struct {
    std::string_view field;
    const engine::EnumList& (*names)();
} kNamingFields[] = {
    {"StatName", enumList<eCharacterStat>},       {"StatType", enumList<eCharacterStat>},
    {"MainStatType", enumList<eCharacterStat>},   {"RefTargetStat", enumList<eCharacterStat>},
    {"RefTargetStat1", enumList<eCharacterStat>}, {"SkillProbType", enumList<eSkillActiveActionEventType>}};

}  // namespace

void reportUnknownNames(const TableInfo& info, const Table& table) {
    for (const auto& [name, names] : kNamingFields) {
        const engine::Field* field = info.record().field(name);
        if (!field || field->type->kind != engine::Kind::Text) continue;
        std::set<std::string_view> unknown;
        for (const void* row : table.rows()) {
            const auto& text = *static_cast<const std::string*>(field->in(row));
            int value = 0;
            if (!text.empty() && !names().parse(text, value)) unknown.insert(text);
        }
        for (const std::string_view text : unknown)
            engine::logError("Table " + std::string(info.name) + ": " + std::string(name) + " has no member \"" +
                             std::string(text) + "\"");
    }
}

}  // namespace zorvane
