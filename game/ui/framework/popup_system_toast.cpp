#include "game/ui/framework/popup_system_toast.h"

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(PopupSystemToast)

void PopupSystemToast::started() {
    if (m_sprFrame) m_sprFrame->setSize(std::floor(windows().SCREEN_WIDTH()) + 1, m_sprFrame->height());
    onClick(m_btnBack, this, &PopupSystemToast::OnClickClose);
}

void PopupSystemToast::SetMessage(std::string_view message, engine::Action<> actFinish) {
    setText(m_lblMessage, message);
    m_actFinish = std::move(actFinish);
    curTime = SYSTEM_TOAST_POPUP_TIME;
}

void PopupSystemToast::update() {
    if (curTime <= 0) return;
    curTime -= engine::frameTime();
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
