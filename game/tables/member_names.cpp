/*
 * Finds table texts that name no member of their enumeration. A fixed list ties field names to
 * enumerations; reportUnknownNames asks memberNamesOf about the text fields of a table's record,
 * tries their values row by row and logs those that do not parse. The rows stay as they are.
 */
#include "game/tables/member_names.h"

#include <set>

#include "engine/base/log.h"
#include "game/tables/product_kinds.h"
#include "game/tables/stat_kinds.h"
#include "game/tables/table.h"

namespace zorvane {

namespace {

using engine::enumList;

// Names are compared whole, so RefTargetStat and RefTargetStat1 each need an entry.
constexpr struct {
    std::string_view field;
    const engine::EnumList& (*names)();
} kNamingFields[] = {{"StatName", enumList<eCharacterStat>},
                     {"StatType", enumList<eCharacterStat>},
                     {"MainStatType", enumList<eCharacterStat>},
                     {"Stat", enumList<eCharacterStat>},
                     {"RefStatId", enumList<eCharacterStat>},
                     {"RefTargetStat", enumList<eCharacterStat>},
                     {"RefTargetStat1", enumList<eCharacterStat>},
                     {"SkillProbType", enumList<eSkillActiveActionEventType>},
                     {"ShopType", enumList<ShopType>},
                     {"PackageBuffType", enumList<BuffType>},
                     {"ClubBattleType", enumList<eGUILD_MATCH_STATUS>}};

}  // namespace

const engine::EnumList* memberNamesOf(std::string_view field) {
    for (const auto& [name, names] : kNamingFields)
        if (name == field) return &names();
    return nullptr;
}

void reportUnknownNames(const TableInfo& info, const Table& table) {
    for (const engine::Field* field : info.record().allFields) {
        // The cast to std::string below relies on this Kind::Text test; a listed name on a field
        // of another kind is skipped.
        const engine::EnumList* names = field->type->kind == engine::Kind::Text ? memberNamesOf(field->name) : nullptr;
        if (!names) continue;
        // A wrong name in twenty rows gives one entry. The views point into the rows' strings, so
        // the rows must outlive the logging.
        std::set<std::string_view> unknown;
        for (const void* row : table.rows()) {
            const auto& text = *static_cast<const std::string*>(field->in(row));
            int value = 0;
            // An empty text counts as no name and is not reported.
            if (!text.empty() && !names->parse(text, value)) unknown.insert(text);
        }
        for (const std::string_view text : unknown)
            engine::logError("Table " + std::string(info.name) + ": " + std::string(field->name) + " has no member \"" +
                             std::string(text) + "\"");
    }
}

}  // namespace zorvane
