/*
 * Turns the list of tables into run-time descriptions that Table::parse can work with without
 * knowing the record type. The record headers are needed because describe makes vectors of the
 * complete records.
 */
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/league_records.h"
#include "game/tables/localize_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/table.h"

namespace zorvane {

namespace {

// The name and key are kept as views, so they must outlive the description; the macro below passes
// string literals.
template <class Record>
TableInfo describe(std::string_view name, std::string_view key) {
    // The lambda captures nothing, which lets it convert to the plain function pointer in
    // TableInfo. The shared_ptr<void> remembers how it was made and still destroys a vector of
    // Record.
    return {name, key, engine::classOf<Record>, engine::typeOf<std::vector<Record>>,
            []() -> std::shared_ptr<void> { return std::make_shared<std::vector<Record>>(); }};
}

}  // namespace

// The table must be a real one, not TABLEDATA::MAX, which lies one past the end of the array.
const TableInfo& tableInfo(TABLEDATA table) {
// The key is turned into text without being checked against the record, so a misspelt field name
// compiles like ByPosition does.
#define TABLE_INFO(number, table, record, key, ...) describe<record>(#table, #key),
    // Built once, on the first call, and kept until the program ends, so references to its entries
    // can be stored.
    static const TableInfo tables[] = {TABLES(TABLE_INFO)};
#undef TABLE_INFO
    // The array follows the order of the lines in TABLES and ignores their numbers, so this finds
    // the right entry as long as line n, counted from 0, carries the number n.
    return tables[static_cast<int>(table)];
}

}  // namespace zorvane
