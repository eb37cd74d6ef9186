#pragma once

#include <string>

#include "engine/widgets/basic_widgets.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// How the league's screens tell a standing.

zvUserData_Competition::MainLeague& mainLeague();

// The icon of the tier's grade and its name. A widget stays as it is where the tables lack its row.
void showTier(const engine::Ref<engine::Sprite>& icon, const engine::Ref<engine::Label>& name, int tierId);

std::string scoreText(int score);  // "1,200 points"
std::string timesText(int count);

// The sprite for a match that was won (1) or lost (2); none for anything else.
std::string_view resultMark(int state);

// In whole percent, rounded down; 0 without any match.
int winRate(int wins, int losses);
// The table's last row that the streak reaches; none for a shorter one.
Row<JMainLeagueWinData> streakBonus(int streak);

// Wins and losses of the season in attack and in defence, and the streak with its bonus. Template
// "Leagues/SeasonRecord".
class SeasonRecord : public engine::Component {
    FIELDS(SeasonRecord, engine::Component, m_AttackWinRateLabel, m_AttackWinLabel, m_AttackLoseLabel,
           m_DefenceWinRateLabel, m_DefenceWinLabel, m_DefenceLoseLabel, m_WinningStreakLabel, m_AddScoreLabel,
           m_AddCoinLabel)
public:
    void UpdateView();

private:
    engine::Ref<engine::Label> m_AttackWinRateLabel, m_AttackWinLabel, m_AttackLoseLabel;
    engine::Ref<engine::Label> m_DefenceWinRateLabel, m_DefenceWinLabel, m_DefenceLoseLabel;
    engine::Ref<engine::Label> m_WinningStreakLabel, m_AddScoreLabel, m_AddCoinLabel;
};

}  // namespace zorvane
