/*
 * Declares two popups about club battles: one that pages between rankings and rewards, and one
 * that lists the battles of the player's club. ClubRankItem is the shared piece: it serves as a
 * ranking row, as a podium place and as either side of a past battle. The ranking popup keeps its
 * current page in m_CurStatus and the three rankings in optionals of their own, and the requests
 * take a callback, so that showing a page can wait for its data.
 */
#pragma once

// How the clubs have fared in their battles.

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

// A row of a ranking, or a place on a podium.
class ClubRankItem : public engine::Component {
    FIELDS(ClubRankItem, engine::Component, m_BgSprite, m_ClubIcon, m_ClubRankLabel, m_ClubLevelLabel, m_ClubNameLabel,
           m_ClubRankPointLabel)
public:
    void SetData(const GuildMatchRankInfo& inData, int inIndex);

private:
    engine::Ref<engine::Sprite> m_BgSprite;
    engine::Ref<engine::Texture> m_ClubIcon;
    engine::Ref<engine::Label> m_ClubRankLabel, m_ClubLevelLabel, m_ClubNameLabel, m_ClubRankPointLabel;
};

// Three rankings, each asked for once, and what battles and ranks pay.
class PopupClubRanking : public PopupBase {
    FIELDS(PopupClubRanking, PopupBase, m_BtnList, m_ObjList, m_CurWeekScrollView, m_LastWeekScrollView,
           m_TotalScrollView, m_EmptyObj, m_TournamentObj, m_TournamentClose, m_Winner, m_RunnerUp, m_TopRankList,
           m_RewardTabs, m_RewardScrollView)
public:
    // None is -1 so that the pages count from 0: ClubLastWeekRank is 1 and Reward is 3. A value
    // put in between shifts the numbers after it.
    enum ePopupStatus { None = -1, ClubCurrentRank, ClubLastWeekRank, ClubTotalRank, Reward };

    void Init() override;
    void OnClickTapButton(int inIndex);
    void OnClickReward(bool isBattleReward);

private:
    using Ranking = std::vector<GuildMatchRankInfo>;

    void ButtonInit();
    void UpdateView(ePopupStatus status);

    // Each asks only for a ranking that is not held, and goes on also after a failure.
    void RequestCurWeekRankList(engine::Action<> done);
    void RequestLastWeekRankList(engine::Action<> done);
    void RequestClubTotalRankList(engine::Action<> done);

    void showCurWeek();
    void showLastWeek();
    void showTotal();

    engine::Ref<TabBar> m_BtnList, m_RewardTabs;
    std::vector<engine::Ref<engine::Object>> m_ObjList;
    CUIListView m_CurWeekScrollView, m_LastWeekScrollView, m_TotalScrollView, m_RewardScrollView;
    engine::Ref<engine::Object> m_EmptyObj, m_TournamentObj, m_TournamentClose;
    engine::Ref<ClubRankItem> m_Winner, m_RunnerUp;
    std::vector<engine::Ref<ClubRankItem>> m_TopRankList;

    ePopupStatus m_CurStatus = None;
    // An optional tells a ranking that is not held from one that is held but has no clubs, which
    // an empty vector alone could not do.
    std::optional<Ranking> m_CurWeekData, m_LastWeekData, m_TotalRankData;
    // Plain records without a state for "not held": before they are filled they have default
    // values, so nothing in their type shows whether an answer has come.
    GuildMatchRankInfo m_LastWeekWinnerData, m_LastWeekRunnerUpData;
};

class ClubMatchHistoryItem : public engine::Component {
    FIELDS(ClubMatchHistoryItem, engine::Component, m_Club, m_TargetClub, m_ClubWinObj, m_TargetClubWinObj,
           m_MatchResultSprite, m_MatchTimeLabel, m_MatchTypeLabel)
public:
    void UpdateView(const GuildMatchHistory& inData);

private:
    engine::Ref<ClubRankItem> m_Club, m_TargetClub;
    engine::Ref<engine::Object> m_ClubWinObj, m_TargetClubWinObj;
    engine::Ref<engine::Sprite> m_MatchResultSprite;
    engine::Ref<engine::Label> m_MatchTimeLabel, m_MatchTypeLabel;
};

// The battles that the player's club has fought.
class PopupClubMatchHistory : public PopupBase {
    FIELDS(PopupClubMatchHistory, PopupBase, m_ScrollView, m_MatchEmptyObj)
public:
    void Init() override;

private:
    CUIListView m_ScrollView;
    engine::Ref<engine::Object> m_MatchEmptyObj;
};

}  // namespace zorvane
