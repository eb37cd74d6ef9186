#pragma once

// What is often asked of a list.

#include <algorithm>
#include <type_traits>
#include <vector>

namespace engine {

template <class List, class Value>
bool contains(const List& list, const Value& value) {
    return std::ranges::find(list, value) != std::ranges::end(list);
}

// At the end, unless the list has it already.
template <class T>
void addOnce(std::vector<T>& list, const std::type_identity_t<T>& entry) {
    if (!contains(list, entry)) list.push_back(entry);
}

// `more` is another list.
template <class T, class List>
void append(std::vector<T>& list, const List& more) {
    list.insert(list.end(), more.begin(), more.end());
}

// Outside the list, on either side: 0, none or a blank record.
template <class List>
typename List::value_type valueAt(const List& list, std::ptrdiff_t index) {
    return index >= 0 && index < std::ssize(list) ? list[index] : typename List::value_type{};
}

}  // namespace engine
