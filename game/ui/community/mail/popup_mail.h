/*
 * Holds the state of a popup whose two tabs share one list view: the open tab, the copied mails on
 * show and a row to return to. SetTab changes the tab, redraw repeats the open one from data at
 * hand, and reload asks the server for the mails first.
 */
#pragma once

#include "game/net/protocol/account_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class Button_ChangeState;
class ItemMail;

// The mailbox: rewards that wait to be received, and those that were.
class PopupMail : public PopupBase {
    FIELDS(PopupMail, PopupBase, m_TabReward, m_TabHistory, m_CountView, m_Count, m_HistoryNote, m_Empty, btnGetMailAll,
           ScrollView)
public:
    enum class eTab { Reward = 1, History = 2 };

    void Init() override;
    void SetTab(eTab tab);
    void OnClickTabReward();
    void OnClickTabHistory();
    void OnClickMailItem(int64_t serial);
    void OnClickGetMaillAll();
    void ResultMailListRefreshView(int id, int result);

    void started() override;

private:
    void SetViewReward(CUIListView::Scroll scroll);
    void UpdateMailItem(ItemMail& row, const UserPost& mail);
    void SetViewHistory();
    void redraw();
    void reload();

    engine::Ref<Button_ChangeState> m_TabReward, m_TabHistory;
    engine::Ref<engine::Object> m_CountView;
    engine::Ref<engine::Label> m_Count, m_HistoryNote, m_Empty;
    engine::Ref<engine::Button> btnGetMailAll;
    CUIListView ScrollView;

    eTab m_eTab = eTab::Reward;
    std::vector<UserPost> m_listPost;  // those that are shown
    // Counted from zero; it can outlast the list it was taken from, so it is cut to the current
    // length before use.
    int FocusIdx = 0;
};

}  // namespace zorvane
