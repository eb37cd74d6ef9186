#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/input.h"
#include "game/ui/community/chat/chat_view_item.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// The chat: a public and a club tab over one list, which follows the newest message unless the player reads further up.
class PopupChatView : public PopupBase {
    FIELDS(PopupChatView, PopupBase, m_Scroll_Item, m_StactChatListView, m_ScrollBar, m_BackPanel, m_Tabs, m_TapPublic,
           m_TapClub, m_Input, m_btnSend, m_btnChannel, m_ChannelView, m_ChannelInput, m_btnChannelBack,
           m_btnChannelConfirm)
public:
    enum class eState { None = 0, Public = 1, Club = 2 };
    static constexpr float REFRESH_ABLE_DISTANCE = 200;
    static constexpr float REFRESH_ABLE_DISTANCE_INIT = -100;  // as a distance: at the last row
    static constexpr float TIME_ABLE_INPUT = 2;

    void OnClickTap_Public();
    void OnClickTap_Club();
    void OnClickInput();
    void OnClickBackPanel() { OnClickClose(); }
    void ShowChannelChangeView() { showChannelView(true); }
    void HideChannelChangeView() { showChannelView(false); }
    void ChangeChannel();
    void OnItemClicked(const ListView::Item& row);

    void ChangeChatList_Public();
    void ChangeChatList_Club();
    void ProcessRefreshListView();

    void started() override;
    void destroyed() override;

private:
    void UpdateView();
    void showTab(eState tab);
    void showChannelView(bool shown);
    void UpdateChannelChangeButton();

    void LoadVerticalStackList();
    zvChatManager::Messages messages() const;  // of the shown tab
    ListItemDataPtr rowOf(ChattingData& message, int index);
    ListItemDatas MakeItemDataList();
    float measure(const ChatItemInfo& row);
    void RefreshStackChatView();
    void RefreshStackChatClubView();
    void catchUp();
    bool AddMessage(ChatItemInfo row);

    float distance() const { return m_eState == eState::Club ? m_Distance_Club : m_Distance_Public; }
    float distanceToKeep() const;
    void Save_Distance_Public();
    void Save_Distance_Club();
    void scrollTo(float distance);
    void MovingLastChat() { scrollTo(REFRESH_ABLE_DISTANCE_INIT); }

    engine::Ref<ChatViewItem> m_Scroll_Item;  // hidden: rows are copied from it and measured on it
    engine::Ref<StackListView> m_StactChatListView;
    engine::Ref<engine::ScrollBar> m_ScrollBar;
    engine::Ref<engine::Object> m_Tabs, m_ChannelView;
    engine::Ref<engine::Button> m_BackPanel, m_TapPublic, m_TapClub, m_btnSend, m_btnChannel, m_btnChannelBack,
        m_btnChannelConfirm;
    engine::Ref<engine::Input> m_Input, m_ChannelInput;

    eState m_eState = eState::Public;
    zvChatManager::Messages m_shown;
    double m_lockedUntil = 0;  // in real time; nothing is sent before
    float m_Distance_Club = 0, m_Distance_Public = REFRESH_ABLE_DISTANCE_INIT;
};

}  // namespace zorvane
