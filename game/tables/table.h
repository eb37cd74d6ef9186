#pragma once

#include <initializer_list>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/base/fields.h"
#include "game/tables/tabledata.h"

namespace zorvane {

struct TableInfo {
    std::string_view name;
    std::string_view key;  // "" when the rows are numbered by position
    const engine::Class& (*record)();
    const engine::Type& rows;  // a list of the record
    std::shared_ptr<void> (*makeRows)();
};
const TableInfo& tableInfo(TABLEDATA table);

// The parsed rows of one design table with their indexes; who holds a row keeps the whole table.
class Table {
public:
    using Value = std::variant<int, std::string_view>;

    // None when the text is malformed, which is reported.
    static std::shared_ptr<Table> parse(const TableInfo& info, std::string_view text);

    const void* byId(int id) const;
    const void* byId(std::string_view id) const;
    // In the order of the file. Rows with a text key count only where no row has a number.
    std::span<const void* const> rows() const { return m_rows; }
    // The rows whose fields, named like "Rarity,Grade", equal the values; in the order of the file.
    std::span<const void* const> where(std::string_view fields, std::initializer_list<Value> values);

private:
    struct Index {
        std::string names;
        std::vector<const engine::Field*> fields;
        std::vector<const void*> rows;  // sorted by the fields
    };

    explicit Table(const TableInfo& info) : m_info(info) {}
    void addRows();
    const Index& index(std::string_view names);

    const TableInfo& m_info;
    std::shared_ptr<void> m_list;
    std::unordered_map<int, const void*> m_byNumber;
    std::unordered_map<std::string_view, const void*> m_byText;
    std::vector<const void*> m_rows;
    std::vector<Index> m_indexes;
};

}  // namespace zorvane
