#pragma once

// Rows that many families look up.

#include "game/tables/settings_records.h"
#include "server/tables.h"

namespace server {

inline const zorvane::JGlobalDataData& globalRules(Tables& tables) { return tables.only<T::JGlobalData>(); }

// A blank row stands in for one that a table lacks.
template <class Record>
const Record& orBlank(const Record* row) {
    static const Record blank{};
    return row ? *row : blank;
}

// None when no row passes the test.
template <T table, class Test>
const zorvane::RecordOf<table>* firstRow(Tables& tables, const Test& test) {
    const auto& rows = tables.rows<table>();
    const auto found = std::ranges::find_if(rows, test);
    return found == rows.end() ? nullptr : &*found;
}

}  // namespace server
