#pragma once

#include <optional>

#include "game/account/owned.h"

namespace zorvane {

// Who stands where in a team of the account's characters, as it is saved. An edit answers the draft after it, or none
// when it is refused; the members always stand at the first places.
struct TeamDraft {
    static constexpr int kPlaces = 5;
    static constexpr int kNowhere = -1;

    std::vector<int64_t> places = std::vector<int64_t>(kPlaces);  // 0: empty
    int64_t leader = 0;                                           // 0: the first place will lead
    int64_t supporter = 0;

    // Without those that the account has lost: nothing keeps a club's defender from being sold or stored.
    static TeamDraft of(const TeamCharacterInfoData& team);
    bool operator==(const TeamDraft&) const = default;

    // Of the member that shows the same person as this character.
    int placeOfPerson(int64_t serial) const;
    int firstEmptyPlace() const;
    int memberCount() const { return static_cast<int>(std::ssize(places) - std::ranges::count(places, 0)); }
    bool isFull() const { return firstEmptyPlace() == kNowhere; }

    TeamDraft swapped(int place, int other) const;
    // Whoever replaces the leader leads. An empty place stands for the first empty one.
    std::optional<TeamDraft> joined(int place, int64_t serial) const;
    std::optional<TeamDraft> joined(int64_t serial) const { return joined(firstEmptyPlace(), serial); }
    std::optional<TeamDraft> without(int64_t serial) const;
    TeamDraft ledBy(int64_t serial) const { return {places, serial, supporter}; }
    TeamDraft supportedBy(int64_t serial) const { return {places, leader, serial}; }
    // The empty places go to the first candidates whose persons are not there yet.
    TeamDraft filledFrom(const UserCharacters& candidates) const;
};

}  // namespace zorvane
