#pragma once

#include <string_view>

namespace engine {
struct EnumList;
}

namespace zorvane {

class Table;
struct TableInfo;

// The enumeration whose members the texts in this field name, in whatever table; none for other fields.
const engine::EnumList* memberNamesOf(std::string_view field);

// The game takes no notice of a stat or an event that does not exist, so such a name is reported here, once for each
// table that is loaded.
void reportUnknownNames(const TableInfo& info, const Table& table);

}  // namespace zorvane
