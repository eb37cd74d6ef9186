#pragma once

#include <deque>
#include <optional>

#include "engine/base/dates.h"
#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/league_records.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class MatchListItem;
class PlayerThumbnail;
class RecordListItem;
class SeasonRecord;
class TabBar;

ENUM(ButtonTap, None = -1, Match = 0, Record = 1, Ranking = 2, HallofFrame = 3)

// The main league: the player's standing and defence beside rivals, records and ranks. It hands out the rewards that
// wait, one after the other, whenever its rivals have come.
class LeagueWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(LeagueWindow, BaseMainWindow, m_LeagueSprite, m_LeagueLabel, m_LeagueRanking, m_UserNameLabel,
           m_LeagueScoreLabel, m_LeagueVictoryLabel, m_LeagueWinningStreak, m_BtnLeagueInfo, m_PlayerThumbnailList,
           m_SupporterThumbnail, m_TotalPowerLabel, m_BtnTeamEdit, m_ObjList, m_Tabs, m_BtnShop, m_MatchUpScrollView,
           m_BtnListRefresh, m_ResetLabel, m_RecordScrollView, m_SeasonRecord, m_RankTabs, m_RankScrollView)
public:
    void Init() override;
    void SetEnterState(const std::string& Depth1, const std::string& Depth2, const std::string& Depth3) override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    void OnRestoreWindow() override;
    void OnDayChange() override;
    void update() override;

    void SetTap(ButtonTap tap);
    void OnClickTapButton(ButtonTap tap);
    void OnClickLeagueInfo();
    void OnClickTeamEdit();
    void OnClickShop();
    void OnClickListRefresh();
    void OnClickChallenge(const MainLeagueTarget& target);
    void OnClickBestRank() { showRanks(0, m_ranks.topRank); }
    void OnClickUserRank() { showRanks(1, m_ranks.nearRank); }

private:
    enum class eRewardType { Tier = 0, Season = 1, TargetRefresh = 2 };

    void InitButton();
    void forgetVisit();
    void LoadLeagueData();
    void UpdateView();
    void UpdateUserInfo();
    void UpdateDefenceTeam();
    bool CheckTutorial();

    void UpdateMatchUpView();
    void UpdateTargetList(MatchListItem& row, const MainLeagueTarget& target);
    void offerRefresh(bool isFree);
    void ReqTargetListRefresh(bool isReward);
    void openBattle(int64_t targetSn, const ResMainLeagueBattleIn& reply);
    void UpdateRecordView();
    static void UpdateHistoryView(RecordListItem& row, const MainLeagueHistory& match);
    void UpdateRankView();
    void SetRankData(engine::Action<> ready);  // at once while the last ones are fresh
    void showRanks(int tab, const std::vector<MainLeagueRank>& ranks);

    static bool isPlayedThrough();  // new rivals cost nothing then
    void CheckLeagueReward();
    void UpdateRewardView();
    void nextReward();
    void showTierReward();
    void showSeasonReward();

    engine::Ref<engine::Sprite> m_LeagueSprite;
    engine::Ref<engine::Label> m_LeagueLabel, m_LeagueRanking, m_UserNameLabel, m_LeagueScoreLabel,
        m_LeagueVictoryLabel, m_LeagueWinningStreak, m_TotalPowerLabel, m_ResetLabel;
    engine::Ref<engine::Button> m_BtnLeagueInfo, m_BtnTeamEdit, m_BtnShop, m_BtnListRefresh;
    std::vector<engine::Ref<PlayerThumbnail>> m_PlayerThumbnailList;
    engine::Ref<PlayerThumbnail> m_SupporterThumbnail;
    std::vector<engine::Ref<engine::Object>> m_ObjList;  // a page for each tab
    engine::Ref<TabBar> m_Tabs, m_RankTabs;
    engine::Ref<SeasonRecord> m_SeasonRecord;
    CUIListView m_MatchUpScrollView, m_RecordScrollView, m_RankScrollView;

    ButtonTap m_CurrentTap = ButtonTap::None;
    int m_PlayerDefBattlePower = 0;      // as the server knows it
    bool m_checkMainLeagueInfo = false;  // it has come during this visit
    engine::Ticks m_seasonEnds;          // that of the standing which has come
    bool m_isBattleStart = false;        // the popup that closes next leads into a match
    bool isRefreshBtnClick = false;
    std::optional<std::vector<MainLeagueTarget>> m_TargetDataList;  // none until they have come
    ResMainLeagueRankList m_ranks;
    float m_ranksFreshFor = 0;           // seconds in this window
    std::deque<eRewardType> rewardType;  // the first one is being handed out
};

}  // namespace zorvane
