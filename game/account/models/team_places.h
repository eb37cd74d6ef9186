#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/account/owned.h"

namespace zorvane {

// Character serials separated by commas, as the device keeps its teams. What is no number reads as 0.
std::string serialsToText(const std::vector<int64_t>& serials);
std::vector<int64_t> serialsFromText(std::string_view text);

// Those of a record that names them one by one.
template <class Record>
std::vector<int64_t> placesOf(const Record& record) {
    return {record.placeNo1, record.placeNo2, record.placeNo3, record.placeNo4, record.placeNo5};
}

// Moves whoever stands in a list of places to its front, in the same order. An empty place is 0 or none.
template <class Places>
void closeGaps(Places& places) {
    std::stable_partition(places.begin(), places.end(), [](const auto& one) { return bool(one); });
}

// The places of a team, by the serials of its characters; 0 is an empty place. Replies replace the account's
// characters, so they are looked up whenever someone asks for them.
class TeamPlaces {
public:
    explicit TeamPlaces(size_t count) : m_serials(count) {}

    const std::vector<int64_t>& serials() const { return m_serials; }
    UserCharacters members() const;  // by place; none for an empty place or a character that the account has lost
    bool has(int64_t serial) const { return serial > 0 && std::ranges::count(m_serials, serial) > 0; }
    int count() const;
    // Who leads: the one who was chosen while they stand here, otherwise the first. 0 for an empty team.
    int64_t leader(int64_t chosen) const { return has(chosen) ? chosen : m_serials.front(); }

    // Places that the list does not reach become empty.
    void fill(std::vector<int64_t> serials);
    void put(size_t place, int64_t serial) { m_serials.at(place) = serial; }
    void remove(int64_t serial);
    void removeLost();  // the characters that the account has no longer
    void closeGaps() { zorvane::closeGaps(m_serials); }

private:
    std::vector<int64_t> m_serials;
};

}  // namespace zorvane
