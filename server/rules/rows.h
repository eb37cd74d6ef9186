#pragma once

// Rows that many families look up.

#include "game/tables/settings_records.h"
#include "server/tables.h"

namespace server {

inline const zorvane::JGlobalDataData& globalRules(Tables& tables) {
    return tables.only<zorvane::JGlobalDataData>("JGlobalData");
}

// A blank row stands in for one that a table lacks.
template <class Record>
const Record& orBlank(const Record* row) {
    static const Record blank{};
    return row ? *row : blank;
}

// None when no row passes the test.
template <class Record, class Test>
const Record* firstRow(Tables& tables, const std::string& table, const Test& test) {
    const std::vector<Record>& rows = tables.rows<Record>(table);
    const auto found = std::ranges::find_if(rows, test);
    return found == rows.end() ? nullptr : &*found;
}

}  // namespace server
