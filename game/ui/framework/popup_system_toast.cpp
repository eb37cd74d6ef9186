#include "game/ui/framework/popup_system_toast.h"

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(PopupSystemToast)

void PopupSystemToast::enabled() {
    object().setPosition({});
    if (m_sprFrame) m_sprFrame->setSize(std::floor(windows().SCREEN_WIDTH()) + 1, m_sprFrame->height());
}

void PopupSystemToast::SetMessage(std::string_view message, engine::Action<> actFinish) {
    setText(m_lblMessage, message);
    m_actFinish = std::move(actFinish);
    curTime = SYSTEM_TOAST_POPUP_TIME;
}

// In real time, because it tells something over a match that runs fast or stands still, too.
void PopupSystemToast::update() {
    if (curTime <= 0) return;
    curTime -= engine::unscaledFrameTime();
    if (curTime <= 0) OnClickClose();
}

// Switched off first, so that the action can show the next toast.
void PopupSystemToast::OnClickClose() {
    curTime = 0;
    const engine::Action<> finish = std::exchange(m_actFinish, {});
    object().setActive(false);
    finish();
}

}  // namespace zorvane
