#pragma once

namespace zorvane {

class Table;
struct TableInfo;

// Some texts of the tables name a stat or an event. The game takes no notice of a name that does not exist, so it is
// reported here, once for each table that is loaded.
void reportUnknownNames(const TableInfo& info, const Table& table);

}  // namespace zorvane
