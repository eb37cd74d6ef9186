#pragma once

#include "engine/base/dates.h"
#include "engine/widgets/basic_widgets.h"
#include "game/tables/league_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class SeasonRecord;
class TabBar;

// The next Monday's midnight; on a Monday that of the week after.
engine::Ticks seasonEnd(engine::Ticks now);
std::string seasonLeftText(engine::TimeSpan left);  // stops at zero

// A tier: what it takes, and what it gives at the first entry and at a season's end.
class LeagueInfoRewardItem : public engine::Component {
    FIELDS(LeagueInfoRewardItem, engine::Component, m_TierLabel, m_ConditionLabel, m_RewardTexture, m_RewardCount,
           m_RankingReward1, m_RankingRewardCount1, m_RankingReward2, m_RankingRewardCount2)
public:
    void UpdateView(const JMainLeagueTierData& tier);
    void Clear() { object().setActive(false); }

private:
    engine::Ref<engine::Label> m_TierLabel, m_ConditionLabel, m_RewardCount, m_RankingRewardCount1,
        m_RankingRewardCount2;
    engine::Ref<engine::Texture> m_RewardTexture, m_RankingReward1, m_RankingReward2;
};

// A grade with its tiers.
class LeagueInfoItem : public engine::Component {
    FIELDS(LeagueInfoItem, engine::Component, m_GradeSprite, m_GradeLabel, m_ScoreLabel, m_ItemList)
public:
    void UpdateView(const JMainLeagueGradeData& grade);

private:
    engine::Ref<engine::Sprite> m_GradeSprite;
    engine::Ref<engine::Label> m_GradeLabel, m_ScoreLabel;
    std::vector<engine::Ref<LeagueInfoRewardItem>> m_ItemList;
};

// Explains the league: its grades, the player's figures, and the bonus for a streak.
class PopupMainLeagueInfo : public PopupBase {
    FIELDS(PopupMainLeagueInfo, PopupBase, m_LeagueInfoObj, m_UserInfoObj, m_WinningInfoObj, m_SeasonInfoObj,
           m_ScrollView, m_Tabs, m_GradeSprite, m_TierLabel, m_ScoreLabel, m_WeeklyWinLabel, m_WeeklyWinningLabel,
           m_SeasonEndLabel, m_SeasonRecord, m_TotalAttackCountLabel, m_TotalAttackWinLabel, m_TotalAttackRateLabel,
           m_TotalDefenceCountLabel, m_TotalDefenceWinLabel, m_TotalDefenceRateLabel, m_BestGradeSprite,
           m_BestTierLabel, m_BestScoreLabel, m_BestRankLabel, m_WinningStreakLabelList, m_WinningRewardGoods,
           m_WinningAddPointLabelList, m_WinningAddCoinLabelList, m_TipLabel)
public:
    enum class eBtnTabp { None = -1, LeageInfo = 0, UserInfo = 1, WinningStreakInfo = 2 };

    void Init() override;
    void update() override;
    void UpdateView() { OnClickButtonTap(eBtnTabp::LeageInfo); }
    void OnClickButtonTap(eBtnTabp tab);

private:
    void SetUI(eBtnTabp tab);
    void showGrades();
    void UpdateUserInfo();
    void UpdateWinningStreakInfo();
    void UpdateUserSeasonInfo();

    engine::Ref<engine::Object> m_LeagueInfoObj, m_UserInfoObj, m_WinningInfoObj, m_SeasonInfoObj;
    CUIListView m_ScrollView;
    engine::Ref<TabBar> m_Tabs;
    engine::Ref<SeasonRecord> m_SeasonRecord;
    engine::Ref<engine::Sprite> m_GradeSprite, m_BestGradeSprite;
    engine::Ref<engine::Label> m_TierLabel, m_ScoreLabel, m_WeeklyWinLabel, m_WeeklyWinningLabel, m_SeasonEndLabel;
    engine::Ref<engine::Label> m_TotalAttackCountLabel, m_TotalAttackWinLabel, m_TotalAttackRateLabel;
    engine::Ref<engine::Label> m_TotalDefenceCountLabel, m_TotalDefenceWinLabel, m_TotalDefenceRateLabel;
    engine::Ref<engine::Label> m_BestTierLabel, m_BestScoreLabel, m_BestRankLabel, m_TipLabel;
    // The first band is the one without a bonus: it has no entry in the other lists.
    std::vector<engine::Ref<engine::Label>> m_WinningStreakLabelList, m_WinningAddPointLabelList,
        m_WinningAddCoinLabelList;
    std::vector<engine::Ref<engine::Texture>> m_WinningRewardGoods;
    eBtnTabp curBtnTap = eBtnTabp::None;
    engine::Ticks m_SeasonEndTime;
};

}  // namespace zorvane
