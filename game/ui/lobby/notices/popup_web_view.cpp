#include "game/ui/lobby/notices/popup_web_view.h"

#include "engine/device/device.h"
#include "game/app/state/game_manager.h"

namespace zorvane {

COMPONENT(WebView)
COMPONENT(PopupWebView)

void WebView::load(const std::string& address) {
    setText(m_address, address);
    onClick(m_btnBrowser, [address] { engine::device().outside.open(address); });
}

void PopupWebView::SetWebView(const std::string& inputUrl) {
    onClick(Btn_ChckBox, this, &PopupWebView::OnClickChekBox);
    SetView();
    webView->load(inputUrl);
}

void PopupWebView::OnClickChekBox() {
    notShowNotice = !notShowNotice;
    SetView();
}

void PopupWebView::OnClickClose() {
    GameManager::ins()->SetCheckNotShowNotice(notShowNotice);
    PopupBase::OnClickClose();
}

// Closed in any other way, the notices would count as unread and come back at once.
bool PopupWebView::OnClickBackButton() {
    OnClickClose();
    return true;
}

}  // namespace zorvane
