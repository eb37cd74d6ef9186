#pragma once

#include <algorithm>
#include <set>
#include <vector>

namespace zorvane {

// Who is fielded, as combinations count it.
struct LineUp {
    // The different characters of one team.
    struct Share {
        int teamId = 0;
        std::set<int> characterIds;
        int count() const { return static_cast<int>(characterIds.size()); }
    };
    std::vector<Share> teams;  // in the order they first appear
    std::vector<int> personIds;

    // Ids of 0 stand for nobody.
    void add(int characterId, int teamId, int personId) {
        if (personId != 0) personIds.push_back(personId);
        if (characterId == 0) return;
        const auto known = std::ranges::find(teams, teamId, &Share::teamId);
        (known == teams.end() ? teams.emplace_back(Share{teamId, {}}) : *known).characterIds.insert(characterId);
    }

    // Never for an empty list.
    bool fieldsAll(const std::vector<int>& persons) const {
        return !persons.empty() &&
               std::ranges::all_of(persons, [&](int id) { return id > 0 && std::ranges::count(personIds, id) > 0; });
    }
};

}  // namespace zorvane
