#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace engine {
class Button;
class Sprite;
class TweenAlpha;
}  // namespace engine

namespace zorvane {

ENUM(eTopbarIconType, NONE = 0, INVENTORY = 1, CHAT = 2, MAIL = 3, NAVI = 4)
ENUM(eTopbarIconActiveType, NONE = 0, LOBBY = 1, OTHER = 2, DISABLE = 3)

// One of the top bar's icons, with a red dot for news.
class TopBarIconMenu : public engine::Component {
    FIELDS(TopBarIconMenu, engine::Component, m_iconAlarm)
public:
    void Init(eTopbarIconType type, engine::Action<> callback);
    void SetActiveIcon(eTopbarIconActiveType activeType);
    void ActvieAlarm(bool isActive);
    eTopbarIconActiveType activeType() const { return _activeType; }

private:
    engine::Ref<engine::Object> m_iconAlarm;
    eTopbarIconType _iconType = eTopbarIconType::NONE;
    eTopbarIconActiveType _activeType = eTopbarIconActiveType::LOBBY;
    engine::Ref<engine::Button> _btnIcon;
    engine::Ref<engine::Sprite> _sprite;
};

// Opens the game tips of the current screen. It blinks until the player has looked at them once.
class SetGameAdviceInfo : public engine::Component {
    FIELDS(SetGameAdviceInfo, engine::Component, btn_Advice, m_TweenAlpha, m_GameTipGroupId)
public:
    void SetGameTipGroup(int id);
    void OnClickPopupAdvice();

    void started() override;
    void disabled() override { SetActiveTween(); }

private:
    void SetActiveTween();

    engine::Ref<engine::Button> btn_Advice;
    engine::Ref<engine::TweenAlpha> m_TweenAlpha;
    int m_GameTipGroupId = 0;
};

}  // namespace zorvane
