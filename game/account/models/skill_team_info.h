#pragma once

#include <string>

#include "game/tables/character_records.h"
#include "game/tables/row.h"

namespace zorvane {

// A team skill as the screens show it. Without a row its texts are empty.
class SkillTeamInfo {
public:
    SkillTeamInfo() = default;
    explicit SkillTeamInfo(int id);
    explicit SkillTeamInfo(Row<JSKill_TeamData> row) : m_Table(std::move(row)) {}
    // Of a team for which the player has not chosen one.
    static int defaultId();

    const Row<JSKill_TeamData>& TABLE() const { return m_Table; }
    const std::string& NAME() const;
    std::string DESC() const;

private:
    Row<JSKill_TeamData> m_Table;
};

}  // namespace zorvane
