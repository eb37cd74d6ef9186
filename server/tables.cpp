/*
 * Gives each table its name and reads its JSON file from the content's folder, for `Tables::rows`
 * to parse.
 */
#include "server/tables.h"

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace server {

std::string Tables::nameOf(T table) {
#define TABLE_NAME(number, table, ...) #table,
    static constexpr const char* names[] = {TABLES(TABLE_NAME)};
#undef TABLE_NAME
    return names[static_cast<int>(table)];
}

std::string Tables::text(const std::string& table) const {
    std::string text, why;
    // An unreadable file is logged, and the caller goes on without an error.
    if (!engine::readFile(m_folder + "/" + table + ".json", text, &why)) engine::logWarning(why);
    return text;
}

}  // namespace server
