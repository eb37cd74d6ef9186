#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/json.h"

namespace server {

// The design tables as they stand in the content's folder, each read when it is first asked for. A table that is not
// there has no rows.
class Tables {
public:
    explicit Tables(std::string folder) : m_folder(std::move(folder)) {}

    template <class Record>
    const std::vector<Record>& rows(const std::string& table) {
        std::shared_ptr<void>& held = m_tables[table];
        if (!held) {
            auto read = std::make_shared<std::vector<Record>>();
            engine::readRows(text(table), engine::typeOf<std::vector<Record>>, read.get());
            held = std::move(read);
        }
        return *static_cast<std::vector<Record>*>(held.get());
    }

    // None when no row has the id.
    template <class Record>
    const Record* find(const std::string& table, int id) {
        const std::vector<Record>& all = rows<Record>(table);
        const auto found = std::ranges::find(all, id, &Record::Id);
        return found == all.end() ? nullptr : &*found;
    }

    // Of a table with a single row; a blank one stands in.
    template <class Record>
    const Record& only(const std::string& table) {
        static const Record none{};
        const std::vector<Record>& all = rows<Record>(table);
        return all.empty() ? none : all.front();
    }

private:
    std::string text(const std::string& table) const;

    std::string m_folder;
    std::map<std::string, std::shared_ptr<void>> m_tables;
};

}  // namespace server
