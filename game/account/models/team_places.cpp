/*
 * Converts lists of character serials to comma-separated text and back, and edits the places of a
 * team. A team keeps the number of places it was built with: characters that leave become 0 and
 * the others move forward.
 */
#include "game/account/models/team_places.h"

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

std::string serialsToText(const std::vector<int64_t>& serials) {
    std::vector<std::string> pieces;
    for (const int64_t serial : serials) pieces.push_back(std::to_string(serial));
    return engine::join(pieces, ",");
}

std::vector<int64_t> serialsFromText(std::string_view text) {
    std::vector<int64_t> serials;
    for (const std::string& piece : engine::split(text, ","))
        serials.push_back(engine::parseNumber<int64_t>(piece).value_or(0));
    return serials;
}

UserCharacters TeamPlaces::members() const {
    UserCharacters members;
    for (const int64_t serial : m_serials) members.push_back(account().userData.GetUserCharacter(serial));
    return members;
}

int TeamPlaces::count() const {
    return static_cast<int>(std::ranges::count_if(m_serials, [](int64_t serial) { return serial > 0; }));
}

void TeamPlaces::fill(std::vector<int64_t> serials) {
    // A longer list is cut to the team's size, a shorter one padded with 0.
    serials.resize(m_serials.size());
    m_serials = std::move(serials);
}

void TeamPlaces::remove(int64_t serial) {
    // From 5, 7, 9, 0, 0 without 7 comes 5, 0, 9, 0, 0 and then 5, 9, 0, 0, 0.
    std::ranges::replace(m_serials, serial, 0);
    closeGaps();
}

void TeamPlaces::removeLost() {
    for (int64_t& serial : m_serials)
        if (!account().userData.GetUserCharacter(serial)) serial = 0;
    closeGaps();
}

}  // namespace zorvane
