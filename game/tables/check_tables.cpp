/*
 * Compares the design tables with the records, enumerations and references that the game knows,
 * and adds a fault for what does not fit. TableChecker walks the tables in the order of TABLEDATA
 * and each table row by row, then looks for fields that a single row lacks. After that it checks
 * the values of a few lists that have no record. The present table, file and row are kept in
 * members that each complaint about a row reads, so they must be set first. Sets of known names
 * are built when first needed. The test for empty tables stands apart from all this.
 */
#include "game/tables/check_tables.h"

#include <map>
#include <unordered_set>

#include "engine/base/dates.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/tables/member_names.h"
#include "game/tables/references.h"
#include "game/tables/table.h"

namespace zorvane {

namespace {

using engine::ContentFaults;
using engine::format;
using engine::JsonValue;

// The place in the list is the product type: type 2 leads to JItem_Equip. An empty name, as at 0
// and 7, stands for a type that is accepted but whose ids are not looked up.
constexpr std::string_view kProductTables[] = {"",           "JGoods",       "JItem_Equip",    "JItem_Sub",
                                               "JCharacter", "JPackageBuff", "JItem_AwayGame", ""};

// Nothing reads these, or only as a part of all texts.
constexpr std::string_view kMayBeEmpty[] = {"JAnimationEffect",      "JCommodity_TopBar", "JLocalize_Common",
                                            "JLocalize_RewardGroup", "JRaidBossAiIcon",   "JRelayGameChapter",
                                            "JRelayGameReward"};

constexpr size_t kLongTable = 10;  // from there on, a row that lacks what all others have is suspicious

// With a star at the end only the beginning counts, in capitals or not: "JSkill_*" compares the
// first seven letters. Without a star the names must be exactly equal.
bool fits(std::string_view name, std::string_view pattern) {
    if (!pattern.ends_with('*')) return name == pattern;
    pattern.remove_suffix(1);
    return engine::equalIgnoringCase(name.substr(0, pattern.size()), pattern);
}

// A whole number must also fit into 32 bits, so 3000000000 fails for Int32. A list is tested item
// by item, and an empty one passes. A field of a kind not named here fails with whatever value.
bool hasType(const JsonValue& value, const engine::Type& type) {
    switch (type.kind) {
        case engine::Kind::Bool:
            return value.isBool();
        case engine::Kind::Int32:
            return value.isWhole() && std::in_range<int32_t>(value.toWhole());
        case engine::Kind::Float:
            return value.isNumber();
        case engine::Kind::Text:
            return value.isText();
        case engine::Kind::List:
            return value.isArray() && std::ranges::all_of(value.items(), [&](const JsonValue& item) {
                       return hasType(item, *type.element);
                   });
        default:
            return false;
    }
}

// Of a value or of each in a list.
template <class Look>
void forEach(const JsonValue& value, Look look) {
    // Lists are opened one level deep, and for an empty one look is not called.
    if (!value.isArray()) return look(value);
    for (const JsonValue& item : value.items()) look(item);
}

// Made for a single run: the sets of skill and text keys grow from table to table, and a second
// run would find those keys there already. It points into the files, which must stay as they are
// meanwhile.
class TableChecker {
public:
    TableChecker(const std::vector<engine::CheckedFile>& files, ContentFaults& faults)
        : m_content(files), m_faults(faults) {
        for (const engine::CheckedFile& file : files)
            if (file.content.area == "tables") m_files.emplace(file.content.name(), &file);
    }

    void run() {
        // Content without tables is not taken as incomplete. The loop below also relies on this: a
        // missing table has no file of its own and is reported at the first one there is, by
        // begin().
        if (m_files.empty()) return;
        for (int i = 0; i < static_cast<int>(TABLEDATA::MAX); ++i) {
            const TableInfo& info = tableInfo(static_cast<TABLEDATA>(i));
            const auto file = m_files.find(info.name);
            if (file == m_files.end())
                m_faults.push_back({m_files.begin()->second->content.file, "",
                                    format("there is no table {0} beside this one", info.name)});
            else
                checkTable(info, *file->second);
        }
        // These are picked by name from all content, not from the tables alone.
        for (const engine::CheckedFile& file : m_content) {
            const std::string_view name = file.content.name();
            if (name.starts_with("sounddata_")) checkList(file, file.json, "name");
            if (name == "GlobalBuff") checkList(file, file.json["array"], "Id");
            if (name == "figures") checkList(file, file.json["persons"], "person");
        }
    }

private:
    void checkTable(const TableInfo& info, const engine::CheckedFile& file) {
        m_table = info.name;
        m_file = &file.content.file;
        // The references of a field can depend on the table, so those found for the table before
        // must not be used here.
        m_referencesOf.clear();
        // The skills of all tables are found by one number, and the texts by one key.
        std::unordered_set<std::string> own;
        // The shared sets outlive the table, so a skill 1001 in two tables is reported at the
        // second. Elsewhere a key must be unique only within its table, and own ends with this
        // call.
        std::unordered_set<std::string>& keys = fits(info.name, "JSkill_*")      ? m_skills
                                                : fits(info.name, "JLocalize_*") ? m_texts
                                                                                 : own;
        for (const JsonValue& row : file.json["array"].items()) {
            // enter comes first, as the complaints below are told of the row that it sets. Rows
            // with an empty key are not compared.
            const std::string key = enter(row, info.key);
            if (!key.empty() && !keys.insert(key).second) complain("the key is there twice");
            for (const auto& [name, value] : row.members()) {
                // At most one of these three steps applies to a member, so checkValue can count on
                // a known field and a fitting type.
                if (const engine::Field* field = info.record().field(name); !field)
                    complain("there is no field {0}", name);
                else if (!hasType(value, *field->type))
                    complain("{0} has a value of the wrong type", name);
                else
                    checkValue(row, name, value);
            }
            checkDates(row);
        }
        // Has to follow the loop, because it reads m_referencesOf, which checkValue fills.
        checkForgotten(file.json["array"], info.key);
    }

    // A text, picture or row that all rows name but one is missing there by mistake.
    void checkForgotten(const JsonValue& rows, std::string_view key) {
        if (rows.items().size() < kLongTable) return;
        std::map<std::string_view, size_t> holders;
        for (const JsonValue& row : rows.items())
            for (const auto& [name, value] : row.members()) ++holders[name];
        for (const auto& [name, count] : holders) {
            // Exactly one row must lack the field: 19 of 20 is a fault, 18 of 20 is not. Fields
            // without references are passed over, among them those of enumerations, which leave
            // checkValue before any are noted.
            if (count + 1 != rows.items().size() || m_referencesOf[std::string(name)].empty()) continue;
            enter(*std::ranges::find_if(rows.items(), [&](const JsonValue& row) { return row[name].isNull(); }), key);
            complain("{0} is missing, and all other rows have it; nothing is written as 0, \"None\" or []", name);
        }
    }

    // Of a file that has no record among the tables.
    void checkList(const engine::CheckedFile& file, const JsonValue& rows, std::string_view key) {
        // Without a record neither fields nor types are compared, and keys may repeat. The file's
        // name serves as the table, so that references can be tied to it.
        m_table = file.content.name();
        m_file = &file.content.file;
        m_referencesOf.clear();
        for (const JsonValue& row : rows.items()) {
            enter(row, key);
            for (const auto& [name, value] : row.members()) checkValue(row, name, value);
        }
    }

    // What follows is told of this row. Answers its key.
    std::string enter(const JsonValue& row, std::string_view keyField) {
        std::string key = referenceIn(row[keyField]);
        m_row = format(key.empty() ? "line {0}" : "line {0}, {1}", row.line, key);
        return key;
    }

    // The first way that applies ends the check: a name from an enumeration, an id whose table
    // depends on a product type in the same row, or the general references.
    void checkValue(const JsonValue& row, std::string_view name, const JsonValue& value) {
        if (const engine::EnumList* names = memberNamesOf(name))
            return forEach(value, [&](const JsonValue& item) { checkName(name, item.toText(), *names); });
        // RewardItemId2 splits into RewardItemId and 2, so that its type is sought in the field
        // with the same number. A name of digits alone has an empty stem, since npos + 1 is 0.
        const size_t end = name.find_last_not_of("0123456789") + 1;
        const std::string_view stem = name.substr(0, end), number = name.substr(end);
        for (const auto& [type, id] : productReferences())
            if (const JsonValue& types = row[std::string(type).append(number)]; stem == id && !types.isNull())
                return checkProducts(types, name, value);
        // Looked up once for each field and table, and kept even when nothing is found. Conditions
        // depend on the row and are tested below.
        const auto [known, added] = m_referencesOf.try_emplace(std::string(name));
        if (added) known->second = referencesOf(name, stem);
        // A reference with a condition holds only where the field named by when has one of the
        // values in is. One field can so lead to different tables from row to row.
        for (const Reference* reference : known->second)
            if (reference->when.empty() || isAmong(referenceIn(row[reference->when]), reference->is))
                forEach(value, [&](const JsonValue& item) { checkReference(name, item, *reference); });
    }

    // A reference without in goes for all fields whose name ends like it; one with in needs a
    // fitting table and the exact name, with or without its number. The first match settles the
    // field: after one for BuffSkillId, a later one for SkillId is left out, but another for
    // BuffSkillId is added. The order of references() therefore matters.
    std::vector<const Reference*> referencesOf(std::string_view name, std::string_view stem) const {
        std::vector<const Reference*> found;
        for (const Reference& reference : references()) {
            const bool isNamed = reference.in.empty() ? stem.ends_with(reference.field)
                                                      : fits(m_table, reference.in) &&
                                                            (stem == reference.field || name == reference.field);
            if (isNamed && (found.empty() || found.front()->field == reference.field)) found.push_back(&reference);
        }
        return found;
    }

    // Whole words are compared: "1 13" holds 13 but not 3.
    static bool isAmong(const std::string& value, std::string_view values) {
        return std::ranges::count(engine::split(values, " "), value) > 0;
    }

    void checkName(std::string_view name, const std::string& text, const engine::EnumList& names) {
        int member = 0;
        if (!names.parse(text, member)) complain("{0} names no member of {1}: \"{2}\"", name, names.name, text);
    }

    // A list of types runs beside the ids, while a single type goes for all of them. Types 1, 4
    // with ids 1001, 7 look for 1001 in JGoods and for 7 in JCharacter.
    void checkProducts(const JsonValue& types, std::string_view name, const JsonValue& ids) {
        size_t at = 0;
        forEach(ids, [&](const JsonValue& id) {
            const int64_t type = (types.isArray() ? types[at++] : types).toWhole();
            if (type < 0 || type >= std::ssize(kProductTables))
                complain("{0} has the unknown product type {1}", name, type);
            else if (!kProductTables[type].empty())
                checkReference(name, id, {"", kProductTables[type]});
        });
    }

    // What names nothing is passed over, and so are true and false. The rest is put into the form
    // of the reference before the search: "icon_{0}" would turn 12 into "icon_12".
    void checkReference(std::string_view name, const JsonValue& value, const Reference& reference) {
        if (reference.to.empty() || value.isBool() || referenceIn(value).empty()) return;
        const std::string to =
            value.isWhole() ? format(reference.form, value.toWhole()) : format(reference.form, value.toText());
        // A slash or a dot marks a folder or a file; anything else is a table or a pattern for
        // several. File names are compared in small letters, as namesIn keeps them, but table
        // values as they stand.
        const bool isFile = reference.to.find_first_of("/.") != reference.to.npos;
        const auto& known = isFile ? namesIn(reference.to) : valuesOf(reference.to, reference.column);
        if (!known.contains(isFile ? engine::lowerCase(engine::lastPart(to)) : to))
            complain("{0} names {1}, which {2} does not have", name, to, reference.to);
    }

    const std::unordered_set<std::string>& valuesOf(std::string_view tables, std::string_view column) {
        // Gathered once for each pair. A pattern joins the values of all tables that it fits, and
        // an empty column means the key of each table. The reference returned stays good, as
        // std::map does not move its entries when others are added.
        const auto [found, added] = m_values.try_emplace({tables, column});
        if (!added) return found->second;
        for (int i = 0; i < static_cast<int>(TABLEDATA::MAX); ++i) {
            const TableInfo& info = tableInfo(static_cast<TABLEDATA>(i));
            const auto file = m_files.find(info.name);
            if (file == m_files.end() || !fits(info.name, tables)) continue;
            for (const JsonValue& row : file->second->json["array"].items())
                forEach(row[column.empty() ? info.key : column],
                        [&](const JsonValue& value) { found->second.insert(referenceIn(value)); });
        }
        return found->second;
    }

    // In small letters, as files are found. What the list of effects lacks may have a layout.
    const std::unordered_set<std::string>& namesIn(std::string_view place) {
        // Shares the map with valuesOf without collisions, because a place has a slash or a dot
        // and the tables asked for there have none.
        const auto [found, added] = m_values.try_emplace({place, ""});
        if (!added) return found->second;
        for (const engine::CheckedFile& file : m_content) {
            const engine::ContentFile& content = file.content;
            // A place like "layouts/" means the names of the files in that area. A single file,
            // with its area or as "effects.json" without one, gives the names inside it.
            const std::string folder = content.area + "/", name(content.name());
            if (place == folder || (place == "effects.json" && folder == "layouts/"))
                found->second.insert(engine::lowerCase(name));
            else if (place == (content.area.empty() ? name + ".json" : folder + name))
                addNames(file.json, found->second);
        }
        return found->second;
    }

    // Takes what stands under "name" or "person" at any depth, so the shape of the file does not
    // matter.
    static void addNames(const JsonValue& json, std::unordered_set<std::string>& names) {
        for (const JsonValue& item : json.items()) addNames(item, names);
        for (const auto& [key, value] : json.members()) {
            if (key == "name" || key == "person") names.insert(engine::lowerCase(referenceIn(value)));
            addNames(value, names);
        }
    }

    // A beginning and an end have the same name but for that word.
    void checkDates(const JsonValue& row) {
        for (const auto& [name, value] : row.members()) {
            const size_t start = name.find("Start"), end = name.find("End");
            const bool isDate = name.ends_with("Time") || name.ends_with("Day");
            // Only text is read as a date; a number in such a field is left alone.
            if (!isDate || !value.isText() || (start == name.npos && end == name.npos) || referenceIn(value).empty())
                continue;
            const auto date = engine::parseDate(value.toText());
            if (!date) complain("{0} is no date: \"{1}\"", name, value.toText());
            // Pairs are compared from the beginning, so each is reported once. An end has only its
            // form checked.
            if (!date || start == name.npos) continue;
            // The 5 letters of "Start" give way to "End": OpenStartTime leads to OpenEndTime.
            // Equal dates pass, and without a readable end nothing is compared.
            const auto last = engine::parseDate(row[std::string(name).replace(start, 5, "End")].toText());
            if (last && *last < *date) complain("{0} lies behind the end", name);
        }
    }

    template <class... Values>
    void complain(std::string_view why, const Values&... values) {
        // m_file is null until checkTable or checkList sets it, so nothing may complain through
        // here before.
        m_faults.push_back({*m_file, m_row, format(why, values...)});
    }

    const std::vector<engine::CheckedFile>& m_content;
    std::map<std::string_view, const engine::CheckedFile*> m_files;       // the tables
    std::map<std::string, std::vector<const Reference*>> m_referencesOf;  // the fields of the present table
    // Under tables and column, or under a place and an empty text. The keys are views, so the
    // names behind them must outlive the checker.
    std::map<std::pair<std::string_view, std::string_view>, std::unordered_set<std::string>> m_values;
    std::unordered_set<std::string> m_skills;
    std::unordered_set<std::string> m_texts;
    ContentFaults& m_faults;
    std::string_view m_table;
    const std::string* m_file = nullptr;
    std::string m_row;
};

}  // namespace

void checkTablesHaveRows(const std::vector<engine::CheckedFile>& files, ContentFaults& faults) {
    for (const engine::CheckedFile& file : files) {
        const JsonValue& rows = file.json["array"];
        // Only a list that is there and empty counts; a table without "array" is not reported
        // here.
        if (file.content.area == "tables" && rows.isArray() && rows.items().empty() &&
            std::ranges::find(kMayBeEmpty, file.content.name()) == std::end(kMayBeEmpty))
            faults.push_back({file.content.file, "", "the game reads this table, and it has no rows"});
    }
}

void checkTables(const std::vector<engine::CheckedFile>& files, ContentFaults& faults) {
    TableChecker(files, faults).run();
}

}  // namespace zorvane
