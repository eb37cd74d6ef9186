#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace zorvane {

// Owned things of one kind in the order they arrived, found by the number that `keyOf` gives them. Where several share
// a number, the first one answers to it.
template <class T>
class OwnedList {
public:
    using Ptr = std::shared_ptr<T>;

    const std::vector<Ptr>& all() const { return m_all; }
    size_t size() const { return m_all.size(); }

    Ptr find(int64_t key) const {
        const auto found = m_first.find(key);
        return found == m_first.end() ? nullptr : found->second;
    }

    void add(Ptr one) {
        m_first.try_emplace(keyOf(*one), one);
        m_all.push_back(std::move(one));
    }

    // Takes the place of the one with the same number. True when there was none and the list has grown.
    bool set(Ptr one) {
        const auto former = m_first.find(keyOf(*one));
        if (former == m_first.end()) {
            add(std::move(one));
            return true;
        }
        *std::ranges::find(m_all, former->second) = one;
        former->second = std::move(one);
        return false;
    }

    void remove(int64_t key) {
        if (const Ptr one = find(key)) remove(one);
    }

    void remove(const Ptr& one) {
        const auto place = std::ranges::find(m_all, one);
        if (place == m_all.end()) return;
        const int64_t key = keyOf(**place);
        m_all.erase(place);
        m_first.erase(key);
        if (m_first.size() == m_all.size()) return;
        const auto next = std::ranges::find_if(m_all, [&](const Ptr& other) { return keyOf(*other) == key; });
        if (next != m_all.end()) m_first.emplace(key, *next);
    }

private:
    std::vector<Ptr> m_all;
    std::unordered_map<int64_t, Ptr> m_first;
};

}  // namespace zorvane
