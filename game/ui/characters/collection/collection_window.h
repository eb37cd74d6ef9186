#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/app/state/collection_book.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

class CollectionTeamItem;

// The collection book: team by team the characters that the player has had, with a reward for each of them and a mark
// for each team whose stars reach its goal.
class CollectionWindow : public BaseMainWindow {
    FIELDS(CollectionWindow, BaseMainWindow, m_TeamList, m_CharList, m_TeamRewardView, m_txtTeam, m_txtReward,
           m_btnReward, m_RewardAble, m_ProgressBar, m_lblProgress, m_RewardToolTip, m_btnRewardToolTipBack,
           m_btnRewardAll, m_btnTeamBuff, m_ToolTipSlot)
public:
    void Init() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    void RefreshData();  // not while a page lies over it

private:
    const CollectionBook::CollectionTeamData& team() const;
    void UpdateCollectionTable();
    void SetView();
    void InitTeamScrollView();
    void UpdateTeamItem(CollectionTeamItem& row, int teamId, int index);
    void UpdateRewardAllButton();
    void UpdateTeamInfo();
    void LoadListView();
    void SetTeamReward();
    static bool CheckRewardAllChar();

    void OnClickTeamItem(int idx);
    void OnItemClicked(int index);
    void OnClickTeamBuff();
    void OnClickReward();
    void OnClickRewardAll();
    void OnClickRewardTolltipBack() { hide(m_RewardToolTip); }
    void RequestCollectionTeamReward();
    void ResultCollectionTeamReward(int teamId);
    static void RequestCollectionCharReward();
    static void ResultCollectionCharReward(int protocol, int result, const std::vector<UserGoods>* gains);

    CUIListView m_TeamList, m_CharList;
    engine::Ref<engine::Object> m_TeamRewardView, m_RewardAble, m_RewardToolTip, m_ToolTipSlot;
    engine::Ref<engine::Texture> m_txtTeam, m_txtReward;
    engine::Ref<engine::Button> m_btnReward, m_btnRewardToolTipBack, m_btnRewardAll, m_btnTeamBuff;
    engine::Ref<engine::Progress> m_ProgressBar;
    engine::Ref<engine::Label> m_lblProgress;

    std::vector<int> m_listTeamData;
    int m_idxTeam = 0;
    CUIListView::Scroll m_scroll = CUIListView::Scroll::ToStart;  // of the grid at its next drawing
    ScopedObject m_ToolTipTeamBuff;
};

}  // namespace zorvane
