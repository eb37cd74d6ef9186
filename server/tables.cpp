#include "server/tables.h"

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace server {

std::string Tables::text(const std::string& table) const {
    std::string text, why;
    if (!engine::readFile(m_folder + "/" + table + ".json", text, &why)) engine::logWarning(why);
    return text;
}

}  // namespace server
