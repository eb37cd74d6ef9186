/*
 * Reads the text of one design table into rows and answers look-ups on them by key or by field
 * values. Table::parse fills the row list, addRows then maps keys to rows and fixes the order that
 * rows() gives, and where searches sorted copies of that order which index builds on first use.
 * Maps, indexes and results hold plain pointers and text views into the list owned by m_list, so
 * that list must not grow or change once addRows has run.
 */
#include "game/tables/table.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/tables/member_names.h"

namespace zorvane {

namespace {

// The field must be of kind Text or Int32, since whatever is not Text is read as an int. A text
// value is a view of the string inside the row, so it lives as long as the row does.
Table::Value valueOf(const engine::Field& field, const void* row) {
    const void* value = field.in(row);
    if (field.type->kind == engine::Kind::Text) return std::string_view(*static_cast<const std::string*>(value));
    return *static_cast<const int*>(value);
}

}  // namespace

// The table keeps a reference to info, which must therefore outlive it; the entries that tableInfo
// returns last until the program ends.
std::shared_ptr<Table> Table::parse(const TableInfo& info, std::string_view text) {
    // The constructor is private, so std::make_shared could not call it.
    std::shared_ptr<Table> table(new Table(info));
    table->m_list = info.makeRows();
    std::string why;
    if (!engine::readRows(text, info.rows, table->m_list.get(), &why)) {
        engine::logError("Table " + std::string(info.name) + " cannot be read: " + why);
        return nullptr;
    }
    // This has to follow readRows, because it stores the addresses of rows that are already in
    // their final place.
    table->addRows();
    reportUnknownNames(info, *table);
    return table;
}

// Gives the rows their keys. A key name that is no field of the record, such as ByPosition, yields
// a null field, and the row's position becomes its number.
void Table::addRows() {
    const engine::Field* key = m_info.record().field(m_info.key);
    std::vector<const void*> named;
    for (size_t i = 0, count = m_info.rows.count(m_list.get()); i < count; ++i) {
        const void* row = m_info.rows.at(m_list.get(), i);
        const Value id = key ? valueOf(*key, row) : Value(static_cast<int>(i));
        const std::string_view* text = std::get_if<std::string_view>(&id);
        // A row with an empty text key is left out altogether: neither byId, rows() nor where
        // finds it, though it stays in the list.
        if (text && text->empty()) continue;
        // Text that parses as a number is filed as that number, so a row with the key "12" is
        // found by byId(12) and not by byId("12").
        const std::optional<int> number = text ? engine::parseNumber<int>(*text) : std::get<int>(id);
        // emplace leaves an existing entry alone, so of two rows with one key the first stays and
        // the second also misses the row order below.
        const bool added = number ? m_byNumber.emplace(*number, row).second : m_byText.emplace(*text, row).second;
        if (added)
            (number ? m_rows : named).push_back(row);
        else
            engine::logError("Table " + std::string(m_info.name) + " repeats the key " +
                             (text ? std::string(*text) : std::to_string(*number)) + "; its first row counts");
    }
    // In a table that mixes both sorts of key, the rows with text keys can be reached through byId
    // but are missing from rows() and where.
    if (m_rows.empty()) m_rows = std::move(named);
}

const void* Table::byId(int id) const {
    const auto found = m_byNumber.find(id);
    return found == m_byNumber.end() ? nullptr : found->second;
}

const void* Table::byId(std::string_view id) const {
    const auto found = m_byText.find(id);
    return found == m_byText.end() ? nullptr : found->second;
}

// Finds the matches as one run in the sorted index, by binary search. With rows sorted by
// Rarity,Grade as (3,1), (3,2), (3,2), (4,1) and the values 3 and 2, compare gives -1, 0, 0, 1 and
// the result spans the second and third rows. No match gives an empty span.
std::span<const void* const> Table::where(std::string_view fields, std::initializer_list<Value> values) {
    const Index& by = index(fields);
    if (by.fields.size() != values.size()) throw std::invalid_argument("one value is needed for each of " + by.names);
    // Less, equal or greater than the values, field by field.
    const auto compare = [&](const void* row) {
        auto value = values.begin();
        for (const engine::Field* field : by.fields) {
            const Value own = valueOf(*field, row);
            // Values of different types also have an order, an int coming before any text.
            // Searching a text field with an int thus finds nothing and raises no error.
            if (own != *value) return own < *value ? -1 : 1;
            ++value;
        }
        return 0;
    };
    // Both searches rely on the index being sorted by the same fields, in the same order, as
    // compare walks them.
    const auto first = std::ranges::partition_point(by.rows, [&](const void* row) { return compare(row) < 0; });
    const auto last = std::partition_point(first, by.rows.end(), [&](const void* row) { return compare(row) == 0; });
    return {first, last};
}

// Indexes are cached under the exact string of names, so "Rarity,Grade" and "Grade,Rarity" become
// two indexes. The returned reference holds until the next new index, which may move the others in
// m_indexes.
const Table::Index& Table::index(std::string_view names) {
    const auto made = std::ranges::find(m_indexes, names, &Index::names);
    if (made != m_indexes.end()) return *made;

    // The copy starts in the order of m_rows, so rows dropped by addRows are absent here as well.
    Index index{std::string(names), {}, m_rows};
    for (const std::string& name : engine::split(names, ",")) {
        const engine::Field* field = m_info.record().field(name);
        // valueOf can read just these two kinds, so other fields are refused before sorting
        // begins.
        if (!field || (field->type->kind != engine::Kind::Int32 && field->type->kind != engine::Kind::Text))
            throw std::invalid_argument(std::string(m_info.name) + " cannot be searched by " + name);
        index.fields.push_back(field);
    }
    // Stability matters: rows with equal fields keep their order from the file, which where
    // promises to its callers.
    std::ranges::stable_sort(index.rows, [&](const void* a, const void* b) {
        for (const engine::Field* field : index.fields) {
            const Value left = valueOf(*field, a), right = valueOf(*field, b);
            if (left != right) return left < right;
        }
        return false;
    });
    // Growing m_indexes moves the older entries but not the memory of their row vectors, so spans
    // that where gave out earlier stay valid.
    return m_indexes.emplace_back(std::move(index));
}

}  // namespace zorvane
