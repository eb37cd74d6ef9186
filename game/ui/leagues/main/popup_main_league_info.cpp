/*
 * Explains the league in a popup with three tabs: the grades and their rewards, the player's own
 * record, and the bonuses for winning streaks. A click on a tab switches the pages and then fills
 * the one that is shown, from the data tables or from the league state kept for the player. The
 * time left in the season is written anew in every update. The helpers seasonEnd and
 * seasonLeftText hold the rules for a season's length and its wording, and LeagueWindow uses
 * seasonEnd too.
 */
#include "game/ui/leagues/main/popup_main_league_info.h"

#include "engine/base/format.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/item_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/forms/tab_bar.h"

namespace zorvane {

using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(LeagueInfoRewardItem)
COMPONENT(LeagueInfoItem)
COMPONENT(PopupMainLeagueInfo)

namespace {

constexpr int kGradeByRank = 6;  // points alone do not reach it

void showGoods(const Ref<engine::Texture>& icon, const Ref<engine::Label>& label, int goodsId,
               const std::string& count) {
    replacePicture(icon, tables().GetGoodsData(goodsId)->ItemIcon);
    setText(label, count);
}

std::string plusText(int count) { return format(GetUIText("Commodity_PlusCount"), count); }

}  // namespace

engine::Ticks seasonEnd(engine::Ticks now) {
    // Turns the weekday, counted from Sunday as 0, into days since Monday: Monday gives 0,
    // Wednesday 2 and Sunday 6.
    const int sinceMonday = (engine::calendar(now).weekday + 6) % 7;
    // A season ends at the start of the next Monday. On Wednesday that is 5 days after today's
    // start, on Sunday 1, and on Monday itself a full 7, so the result always lies after now.
    return engine::startOfDay(now) + engine::oneDay * (7 - sinceMonday);
}

std::string seasonLeftText(engine::TimeSpan left) {
    // After the end the text stays at zero instead of counting below it.
    left = std::max(left, engine::TimeSpan());
    // The largest unit that is not zero picks the text: 1 day and 3 hours uses the first, 5 hours
    // and 20 minutes the second, 12 minutes the third.
    if (left.days() >= 1)
        return format(GetUIText("Commodity_DateCount_League_1"), left.days(), left.hours(), left.minutes());
    if (left.hours() >= 1) return format(GetUIText("Commodity_DateCount_League_2"), left.hours(), left.minutes());
    return format(GetUIText("Commodity_DateCount_League_3"), left.minutes());
}

void LeagueInfoRewardItem::UpdateView(const JMainLeagueTierData& tier) {
    object().setActive(true);
    const char* condition = tier.LeagueGrade == kGradeByRank ? "MainLeague_Info_EntryConditionDesc_1"
                                                             : "MainLeague_Info_EntryConditionDesc_2";
    setText(m_TierLabel, GetUIText(tier.TierName));
    // Both points and rank are handed over, whichever text was chosen; the text decides what it
    // shows.
    setText(m_ConditionLabel,
            format(GetUIText(condition), toText(tier.EntryConditionPoint, "N0"), tier.EntryConditionRank));
    showGoods(m_RewardTexture, m_RewardCount, tier.FirstEntryRewardGoodsId,
              toText(tier.FirstEntryRewardGoodsCount, "N0"));
    showGoods(m_RankingReward1, m_RankingRewardCount1, tier.RankingRewardGoodsId1,
              toText(tier.RankingRewardGoodsCount1, "N0"));
    showGoods(m_RankingReward2, m_RankingRewardCount2, tier.RankingRewardGoodsId2,
              toText(tier.RankingRewardGoodsCount2, "N0"));
}

void LeagueInfoItem::UpdateView(const JMainLeagueGradeData& grade) {
    setSprite(m_GradeSprite, grade.LeagueIcon);
    setText(m_GradeLabel, GetUIText(grade.LeagueName));
    setText(m_ScoreLabel, GetUIText(grade.LeagueEntryCondition));
    const auto tiers = tables().all<TABLEDATA::JMainLeagueTier>("LeagueGrade", grade.Id);
    for (size_t i = 0; i < m_ItemList.size(); ++i)
        i < tiers.size() ? m_ItemList[i]->UpdateView(*tiers[i]) : m_ItemList[i]->Clear();
}

void PopupMainLeagueInfo::Init() {
    PopupBase::Init();
    m_Tabs->ACT_SELECT = [this](int tab) { OnClickButtonTap(eBtnTabp(tab)); };
    // Worked out once on opening; update only measures the distance to it.
    m_SeasonEndTime = seasonEnd(serverNow());
}

void PopupMainLeagueInfo::update() {
    setText(m_SeasonEndLabel, format("{0}: [00FF8A]{1}", GetUIText("MainLeague_Info_RemainingEndTime"),
                                     seasonLeftText(m_SeasonEndTime - serverNow())));
}

void PopupMainLeagueInfo::OnClickButtonTap(eBtnTabp tab) {
    // A second click on the open tab does nothing, so its page is not built again.
    if (std::exchange(curBtnTap, tab) == tab) return;
    SetUI(tab);
    if (tab == eBtnTabp::LeageInfo) return showGrades();
    // The season's figures stand above both remaining pages, so they are filled for either one.
    UpdateUserSeasonInfo();
    tab == eBtnTabp::UserInfo ? UpdateUserInfo() : UpdateWinningStreakInfo();
}

void PopupMainLeagueInfo::SetUI(eBtnTabp tab) {
    m_Tabs->Select(static_cast<int>(tab));
    show(m_LeagueInfoObj, tab == eBtnTabp::LeageInfo);
    show(m_UserInfoObj, tab == eBtnTabp::UserInfo);
    show(m_WinningInfoObj, tab == eBtnTabp::WinningStreakInfo);
    // This part is shared by the player's page and the streak page.
    show(m_SeasonInfoObj, tab != eBtnTabp::LeageInfo);
}

void PopupMainLeagueInfo::showGrades() {
    auto grades = tables().GetTableData<TABLEDATA::JMainLeagueGrade>();
    // Turns round a local copy, so the table's last grade comes first in the list and the table
    // keeps its order.
    std::ranges::reverse(grades);
    m_ScrollView.Show<LeagueInfoItem>(
        "LeagueInfoItem", std::move(grades),
        [](LeagueInfoItem& row, const Row<JMainLeagueGradeData>& grade) { row.UpdateView(*grade); });
}

void PopupMainLeagueInfo::UpdateUserSeasonInfo() {
    const auto& mine = mainLeague().UserInfo;
    showTier(m_GradeSprite, m_TierLabel, mine.currentTierId);
    setText(m_ScoreLabel, scoreText(mine.currentScore));
    setText(m_WeeklyWinLabel, timesText(mine.currentAttackWin));
    setText(m_WeeklyWinningLabel, timesText(mine.winningStreak));
}

void PopupMainLeagueInfo::UpdateUserInfo() {
    // Attack and defence show the same three figures. Matches played are the sum: 30 wins and 10
    // losses give 40 played and 30 won.
    const auto showSide = [](int wins, int losses, auto count, auto won, auto rate) {
        setText(count, toText(wins + losses, "N0"));
        setText(won, toText(wins, "N0"));
        setText(rate, format("{0}%", winRate(wins, losses)));
    };
    const auto& mine = mainLeague().UserInfo;
    m_SeasonRecord->UpdateView();
    showSide(mine.totalAttackWin, mine.totalAttackLose, m_TotalAttackCountLabel, m_TotalAttackWinLabel,
             m_TotalAttackRateLabel);
    showSide(mine.totalDefenceWin, mine.totalDefenceLose, m_TotalDefenceCountLabel, m_TotalDefenceWinLabel,
             m_TotalDefenceRateLabel);
    showTier(m_BestGradeSprite, m_BestTierLabel, mine.maxTierId);
    setText(m_BestScoreLabel, scoreText(mine.maxScore));
    setText(m_BestRankLabel, format(GetUIText("Commodity_Ranking"), toText(mine.maxRank, "N0")));
}

void PopupMainLeagueInfo::UpdateWinningStreakInfo() {
    for (int band = 0; const Ref<engine::Label>& label : m_WinningStreakLabelList) {
        const auto own = tables().GetMainLeagueWinData(band), next = tables().GetMainLeagueWinData(band + 1);
        // The last band has no upper end, so it names only the streak at which it begins.
        if (label == m_WinningStreakLabelList.back()) {
            if (own) setText(label, format(GetUIText("MainLeague_Info_StreakCount_3"), own->WinningStreak));
        } else if (next && (own || band == 0)) {
            // A band ends one win before the next begins: rows with 3 and 5 read as 3 to 4.
            setText(label,
                    format(GetUIText("MainLeague_Info_StreakCount_2"), own->WinningStreak, next->WinningStreak - 1));
        }
        ++band;
    }
    const auto bonuses = tables().GetTableData<TABLEDATA::JMainLeagueWin>();
    // Stops at the shorter of table and reward icons. The two label lists need at least as many
    // entries as are filled, as at() throws past their end.
    for (size_t i = 0; i < std::min(bonuses.size(), m_WinningRewardGoods.size()); ++i) {
        const JMainLeagueWinData& bonus = *bonuses[i];
        setText(m_WinningAddPointLabelList.at(i), format("{0} [FFF200]{1}[-]", GetUIText("Commodity_WinningPoint"),
                                                         plusText(bonus.WinningStreakBonusPoint)));
        showGoods(m_WinningRewardGoods[i], m_WinningAddCoinLabelList.at(i), bonus.WinningStreakBonusRewardGoodsId,
                  plusText(bonus.WinningStreakBonusRewardCount));
    }
    const auto tip = [](int line) { return GetUIText(format("MainLeague_Info_Notice_StreakInfo_{0}", line)); };
    setText(m_TipLabel, format("{0}\n{1}\n{2}\n{3}", tip(1), tip(2), tip(3), tip(4)));
}

}  // namespace zorvane
