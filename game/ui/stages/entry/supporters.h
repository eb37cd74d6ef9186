#pragma once

#include "engine/base/dates.h"
#include "engine/objects/world.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

// Other players' characters, borrowed for one match. Afterwards they rest for a while.
namespace zorvane {

class PlayerThumbnail;
struct FriendInfo;

using FriendPtr = std::shared_ptr<FriendInfo>;
using Friends = std::vector<FriendPtr>;

engine::Ticks restsUntil(const FriendInfo& supporter);
bool isResting(const FriendInfo& supporter);
// The rested friends, the highest level first; the recommended player, if any; then those who rest, the soonest first.
Friends supporterOrder(Friends friends, const FriendPtr& recommended);

// A row of the list of supporters. While its supporter rests it counts down and takes no tap.
class SupportItem : public engine::Component {
    FIELDS(SupportItem, engine::Component, m_SelectObj, m_RecommondObj, m_FriendObj, m_Thumbnail, m_UserNameLabel,
           m_CharNameLabel, m_SkillLabel, m_BtnSelect, m_LockObj, m_TimeLabel, m_ConnectLabel)
public:
    void Init();
    void UpdateView(const FriendPtr& inData, bool isSelect, bool isRecommend);
    void ActiveSelect(bool isEnable);
    void OnClickSelect();

    FriendPtr FriendInfoData;
    engine::Action<FriendPtr> ACT_SELECT;

    void created() override { Init(); }
    void update() override;

private:
    void showLock();

    engine::Ref<engine::Object> m_SelectObj, m_RecommondObj, m_FriendObj, m_LockObj;
    engine::Ref<PlayerThumbnail> m_Thumbnail;
    engine::Ref<engine::Label> m_UserNameLabel, m_CharNameLabel, m_SkillLabel, m_TimeLabel, m_ConnectLabel;
    engine::Ref<engine::Button> m_BtnSelect;
    engine::Ticks m_LockTime;
    bool m_IsLock = false;
};

}  // namespace zorvane
