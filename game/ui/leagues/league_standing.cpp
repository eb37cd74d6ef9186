#include "game/ui/leagues/league_standing.h"

#include "engine/base/format.h"
#include "game/app/state/user_info.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::format;
using engine::toText;

COMPONENT(SeasonRecord)

zvUserData_Competition::MainLeague& mainLeague() { return account().competitionData.LeagueData; }

void showTier(const engine::Ref<engine::Sprite>& icon, const engine::Ref<engine::Label>& name, int tierId) {
    const Row<JMainLeagueTierData> tier = tables().GetMainLeagueTierData(tierId);
    if (!tier) return;
    setText(name, GetUIText(tier->TierName));
    if (const auto grade = tables().GetMainLeagueGradeData(tier->LeagueGrade)) setSprite(icon, grade->LeagueIcon);
}

std::string scoreText(int score) { return format(GetUIText("Commodity_CheckScore"), toText(score, "N0")); }

std::string timesText(int count) { return format(GetUIText("Commodity_CheckCount"), toText(count, "N0")); }

std::string_view resultMark(int state) {
    return state == 1 ? "MainLeague_Atk_Icon2" : state == 2 ? "MainLeague_Def_Icon2" : "";
}

int winRate(int wins, int losses) { return wins + losses > 0 ? wins * 100 / (wins + losses) : 0; }

Row<JMainLeagueWinData> streakBonus(int streak) {
    Row<JMainLeagueWinData> reached;
    for (const auto& row : tables().GetTableData<TABLEDATA::JMainLeagueWin>())
        if (streak >= 1 && row->WinningStreak <= streak) reached = row;
    return reached;
}

void SeasonRecord::UpdateView() {
    const auto showSide = [](const char* textId, int wins, int losses, auto rate, auto won, auto lost) {
        setText(rate, format("{0} {1}%", GetUIText(textId), winRate(wins, losses)));
        setText(won, toText(wins, "N0"));
        setText(lost, toText(losses, "N0"));
    };
    const auto& mine = mainLeague().UserInfo;
    showSide("Commodity_AtkWinningRate", mine.currentAttackWin, mine.currentAttackLose, m_AttackWinRateLabel,
             m_AttackWinLabel, m_AttackLoseLabel);
    showSide("Commodity_DefWinningRate", mine.currentDefenceWin, mine.currentDefenceLose, m_DefenceWinRateLabel,
             m_DefenceWinLabel, m_DefenceLoseLabel);

    const Row<JMainLeagueWinData> bonus = streakBonus(mine.winningStreak);
    setText(m_WinningStreakLabel, format(GetUIText("MainLeague_Info_CurrentStreak"), mine.winningStreak));
    setText(m_AddScoreLabel, toText(bonus->WinningStreakBonusPoint, "N0"));
    setText(m_AddCoinLabel, toText(bonus->WinningStreakBonusRewardCount, "N0"));
}

}  // namespace zorvane
