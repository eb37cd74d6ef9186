#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/community/chat/chat_item_info.h"

namespace zorvane {

// A row of the chat: a view for each kind of message, of which one shows. It is as high as its text needs.
class ChatViewItem : public ListItem {
    FIELDS(ChatViewItem, ListItem, m_Notice, m_System, m_MessageView, m_Card, m_Name, m_Time, m_Message, m_AchieveView,
           m_AchieveCard, m_Achieve, m_Frame)
public:
    void OnItemUpdate(ListItemDataPtr inData) override;
    std::shared_ptr<ChatItemInfo> INFO() const { return dataAs<ChatItemInfo>(); }
    float HEIGHT() const;

    void enabled() override { showCard(); }

private:
    void showMessage(const ChatItemInfo& info);
    void showAchievement(const ChatItemInfo& info);
    void UpdateUserName(const ChatItemInfo& info);
    void UpdateTime(const ChatItemInfo& info);
    void showCard();
    void UpdateHeight();

    engine::Ref<engine::Label> m_Notice, m_System, m_Name, m_Time, m_Message, m_Achieve;
    engine::Ref<engine::Object> m_MessageView, m_AchieveView;
    engine::Ref<engine::Texture> m_Card, m_AchieveCard;
    engine::Ref<engine::Sprite> m_Frame;
};

}  // namespace zorvane
