#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/json.h"
#include "game/tables/tabledata.h"

namespace server {

using T = zorvane::TABLEDATA;

// The design tables as they stand in the content's folder, each read when it is first asked for. A table that is not
// there has no rows. The game's list of tables ties each name to its record: `rows<T::JCharacter>()`.
class Tables {
public:
    explicit Tables(std::string folder) : m_folder(std::move(folder)) {}

    template <T table>
    const std::vector<zorvane::RecordOf<table>>& rows() {
        return rows<zorvane::RecordOf<table>>(nameOf(table));
    }
    // Of a table that only the server has.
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
    template <T table>
    const zorvane::RecordOf<table>* find(int id) {
        const auto& all = rows<table>();
        const auto found = std::ranges::find(all, id, &zorvane::RecordOf<table>::Id);
        return found == all.end() ? nullptr : &*found;
    }

    // Of a table with a single row; a blank one stands in.
    template <T table>
    const zorvane::RecordOf<table>& only() {
        static const zorvane::RecordOf<table> none{};
        const auto& all = rows<table>();
        return all.empty() ? none : all.front();
    }

private:
    static std::string nameOf(T table);
    std::string text(const std::string& table) const;

    std::string m_folder;
    std::map<std::string, std::shared_ptr<void>> m_tables;
};

}  // namespace server
