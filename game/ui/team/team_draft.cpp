/*
 * Works out edits of a team on copies, so a refused edit leaves nothing to undo. A draft is read
 * from a saved team by of(); each edit of the places changes a copy and closes its gaps. Joining
 * goes by person rather than by serial: a character is refused while another place shows the same
 * person.
 */
#include "game/ui/team/team_draft.h"

#include "game/account/models/team_places.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

namespace {

std::optional<int> personOf(int64_t serial) {
    const UserCharacterPtr character = account().userData.GetUserCharacter(serial);
    if (!character || !character->m_refCharacterTableData) return std::nullopt;
    return character->m_refCharacterTableData->CharPersonId;
}

int placeAt(const std::vector<int64_t>& places, std::vector<int64_t>::const_iterator found) {
    return found == places.end() ? TeamDraft::kNowhere : static_cast<int>(found - places.begin());
}

}  // namespace

TeamDraft TeamDraft::of(const TeamCharacterInfoData& team) {
    TeamPlaces held(kPlaces);
    held.fill(team.m_PlaceSnNo());
    held.removeLost();
    // A leader who is no longer among the places becomes 0, while the supporter is taken over
    // unchecked.
    return {held.serials(), held.has(team.LeaderSn) ? team.LeaderSn : 0, team.SupportSn};
}

int TeamDraft::placeOfPerson(int64_t serial) const {
    const std::optional<int> person = personOf(serial);
    // Two empty optionals compare equal, so searching for an unknown person could find a place
    // whose own person is unknown.
    return person ? placeAt(places, std::ranges::find(places, person, personOf)) : kNowhere;
}

int TeamDraft::firstEmptyPlace() const { return placeAt(places, std::ranges::find(places, 0)); }

TeamDraft TeamDraft::swapped(int place, int other) const {
    TeamDraft after = *this;
    std::swap(after.places.at(place), after.places.at(other));
    closeGaps(after.places);
    return after;
}

std::optional<TeamDraft> TeamDraft::joined(int place, int64_t serial) const {
    const int held = placeOfPerson(serial);
    // With the same person at place 2, joining at 2 replaces that card and joining at 3 is
    // refused.
    if (place == kNowhere || (held != kNowhere && held != place)) return std::nullopt;
    TeamDraft after = *this;
    const int64_t replaced = std::exchange(after.places.at(place), serial);
    // An empty place and an unset leader are both 0; without the first test the newcomer would be
    // made leader.
    if (replaced != 0 && replaced == leader) after.leader = serial;
    closeGaps(after.places);
    return after;
}

std::optional<TeamDraft> TeamDraft::without(int64_t serial) const {
    const int place = placeAt(places, std::ranges::find(places, serial));
    if (place == kNowhere) return std::nullopt;
    TeamDraft after = ledBy(serial == leader ? 0 : leader);
    after.places[place] = 0;
    closeGaps(after.places);
    return after;
}

TeamDraft TeamDraft::filledFrom(const UserCharacters& candidates) const {
    TeamDraft after = *this;
    // A refused candidate leaves the draft as it was, so earlier candidates take precedence and a
    // full team stays unchanged.
    for (const UserCharacterPtr& candidate : candidates) after = after.joined(candidate->Sn).value_or(after);
    return after;
}

}  // namespace zorvane
