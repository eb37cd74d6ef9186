#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace zorvane {

// A row of a design table, or none. Whoever holds it keeps it, also when the tables are loaded again. None can be
// read as well: it holds a blank record.
template <class T>
class Row {
public:
    Row() = default;
    Row(std::shared_ptr<const T> row) : m_row(std::move(row)) {}
    // A row made by code, where the game fills in for a table.
    explicit Row(T record) : m_row(std::make_shared<T>(std::move(record))) {}

    explicit operator bool() const { return m_row != nullptr; }
    const T& operator*() const { return m_row ? *m_row : blank(); }
    const T* operator->() const { return &**this; }
    // Whether both are the same row, not whether they read the same.
    bool operator==(const Row&) const = default;

private:
    static const T& blank() {
        static const T record{};
        return record;
    }

    std::shared_ptr<const T> m_row;
};

template <class T>
using Rows = std::vector<Row<T>>;

// Lists in tables that hold a value per level or grade start with level 1. A level past the end takes the last value;
// an empty list gives 0.
template <class T>
T atLevel(const std::vector<T>& values, int level) {
    if (values.empty()) return {};
    return values[std::clamp<int>(level - 1, 0, static_cast<int>(values.size()) - 1)];
}

}  // namespace zorvane
