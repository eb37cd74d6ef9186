#pragma once

#include <string_view>

#include "game/ui/framework/popup_base.h"

namespace engine {
class Sprite;
}

namespace zorvane {

// The one short message in the middle of the screen. It is reused: a new text takes the place of the one that shows,
// whose finish action then never runs.
class PopupSystemToast : public PopupBase {
    FIELDS(PopupSystemToast, PopupBase, m_sprFrame, m_lblMessage, m_btnBack)
public:
    static constexpr float SYSTEM_TOAST_POPUP_TIME = 1.5f;

    void SetMessage(std::string_view message, engine::Action<> actFinish);
    void OnClickClose() override;

    void enabled() override;
    void started() override { onClick(m_btnBack, this, &PopupSystemToast::OnClickClose); }
    void update() override;

private:
    engine::Ref<engine::Sprite> m_sprFrame;
    engine::Ref<engine::Label> m_lblMessage;
    engine::Ref<engine::Button> m_btnBack;
    engine::Action<> m_actFinish;
    float curTime = 0;
};

}  // namespace zorvane
