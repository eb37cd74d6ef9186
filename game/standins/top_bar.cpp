/*
 * Shows the title and back button for the current window and creates two kinds of toast when they
 * are first needed. Init sets the bar's depth and connects the back button to the window manager,
 * and UpdateView then follows each change of window. The toasts come from the resource manager
 * through makeToast and are kept in members, which decide whether a later message reuses the toast
 * or is dropped.
 */
#include "game/standins/top_bar.h"

#include "game/content/zv_resource_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/toast_top.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane {

COMPONENT(OutGameTopBar)

namespace {

// The type name of T is also the name of the resource asked for, so renaming a toast class changes
// what is loaded. The result is null if nothing could be made, and both callers test for that.
template <class T>
engine::Ref<T> makeToast(const engine::Object& bar) {
    const auto made = zvResourceManager::ins()->Instantiate(engine::typeName<T>(), &const_cast<engine::Object&>(bar),
                                                            true, eResourceUseType::OutGame_Common);
    return made ? made->template get<T>() : nullptr;
}

}  // namespace

void OutGameTopBar::Init() {
    object().getOrAdd<engine::Panel>()->setDepth(WindowManager::DEPTH_TOP_BAR);
    onClick(m_btnBack, [] { windows().OnClickBackKey(); });
}

// The enum name serves as the text id, and is itself the title if that text is empty: without a
// text, LobbyWindow is titled "LobbyWindow".
void OutGameTopBar::UpdateView(EWINDOW_NAME window) {
    const std::string& title = GetUIText(engine::enumName(window));
    setText(m_lblTitle, title.empty() ? engine::enumName(window) : std::string_view(title));
    show(m_btnBack, window != EWINDOW_NAME::LobbyWindow);
}

// Has no fallback, unlike UpdateView, so an empty text leaves an empty title. The next UpdateView
// replaces it.
void OutGameTopBar::UpdateTitleByLocalize(std::string_view textId) { setText(m_lblTitle, GetUIText(textId)); }

void OutGameTopBar::ShowToastTop(std::string_view msg) {
    // One toast takes all messages. If it could not be made, the member stays null and the next
    // message tries again.
    if (!m_toastTop) m_toastTop = makeToast<ToastTop>(object());
    if (m_toastTop) m_toastTop->AddMessage(msg);
}

void OutGameTopBar::ShowToastTopRight(std::string_view msg) {
    // A message that comes while a toast is held is dropped, neither queued nor put in its place.
    if (m_toastTopRight) return;
    m_toastTopRight = makeToast<ToastTopRight>(object());
    if (m_toastTopRight) m_toastTopRight->SetMessage(msg);
}

}  // namespace zorvane
