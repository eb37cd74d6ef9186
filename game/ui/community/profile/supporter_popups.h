#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/friend_records.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PlayerThumbnail;
class RewardThumbnail;

// After a match: offers its supporter as a friend.
class PopupSupporterInfo : public PopupBase {
    FIELDS(PopupSupporterInfo, PopupBase, m_Thumbnail, m_Name, m_LastLogin, m_btnCancel, m_btnConfirm)
public:
    void Init() override;
    void UpdateView(const FriendInfo& supporter);  // closes for nobody
    void OnClickConfirm();
    void ClosePopup() { OnClickClose(); }

private:
    engine::Ref<PlayerThumbnail> m_Thumbnail;
    engine::Ref<engine::Label> m_Name, m_LastLogin;
    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm;

    FriendInfo m_FriendData;
};

// Tells how often the player's main character has helped others, and what that has earned.
class PopupSupporterReward : public PopupBase {
    FIELDS(PopupSupporterReward, PopupBase, m_Model, m_Reward, m_HelpCount, m_Point, m_Notice, m_btnConfirm)
public:
    void Init() override;
    void UpdateView(int count);
    void SetClose() override;

    engine::Action<> ACT_FINISH;

private:
    engine::Ref<engine::Texture> m_Model;
    engine::Ref<RewardThumbnail> m_Reward;
    engine::Ref<engine::Label> m_HelpCount, m_Point, m_Notice;
    engine::Ref<engine::Button> m_btnConfirm;
};

}  // namespace zorvane
