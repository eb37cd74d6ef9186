#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Where a phone shows a web page inside the game. A desktop shows its address in a frame, and opens it in the browser
// on request. Template "Lobby/WebView".
class WebView : public engine::Component {
    FIELDS(WebView, engine::Component, m_address, m_btnBrowser)
public:
    void load(const std::string& address);

private:
    engine::Ref<engine::Label> m_address;
    engine::Ref<engine::Button> m_btnBrowser;
};

// The operators' notices, with a box that keeps them away for the rest of the day.
class PopupWebView : public PopupBase {
    FIELDS(PopupWebView, PopupBase, webView, Btn_ChckBox, Sprite_Check)
public:
    void SetWebView(const std::string& inputUrl);
    void OnClickChekBox();
    void OnClickClose() override;
    bool OnClickBackButton() override;

private:
    void SetView() { show(Sprite_Check, notShowNotice); }

    engine::Ref<WebView> webView;
    engine::Ref<engine::Button> Btn_ChckBox;
    engine::Ref<engine::Sprite> Sprite_Check;
    bool notShowNotice = false;
};

}  // namespace zorvane
