#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class AccountEntries;
class WebView;

// The publisher's key as the options show it: its beginning.
std::string shortenedKey(std::string_view key);

// The settings. All take effect and are stored at once, except the drop locks, which go to the server at closing.
class PopupOption : public PopupBase {
    FIELDS(PopupOption, PopupBase, btnBlocker, bgmSlider, bgmMuteBtn, sfxSlider, sfxMuteBtn, btnCutIn, btnFx, btnPush,
           btnNightPush, m_BtnCharLock, m_BtnEquipLock, lblIdInfo, btnIdInfoCopy, lblLudoviaInfo, btnLudoviaInfoCopy,
           btnWebsite, btnFacebook, btnInquiry, btnRestore, btnCoupon, Inquiry, webView, WebViewBlocker, m_Login)
public:
    void Init() override;
    void SetClose() override;

private:
    void InitSound();
    void InitFx();
    void InitPush();
    void InitIdInfo();
    void InitLudoviaInfo();
    void InitSideButton();
    void InitLock();
    // A box that shows the flag; a click flips it, and then tells `changed`.
    void bindCheck(const engine::Ref<engine::Button>& box, bool& flag, engine::Action<> changed = {});

    static void OnChangeBGMVolume(float volume);
    static void OnChangeSFXVolume(float volume);
    void OnClickBGMMute();
    void OnClickSFXMute();
    void UpdateViewMuteIcon();
    void saveFx() const;
    static void SetPush(bool push);
    static void SetNightPush(bool push, bool isPopup);
    static void OnClickWebsite();
    static void OnClickFacebook();
    static void OnClickCoupon();
    void OnClickInquiry();
    void OnClickWebViewBlocker() { engine::hide(Inquiry); }
    static void OnClickRestore();

    engine::Ref<engine::Slider> bgmSlider, sfxSlider;
    engine::Ref<engine::Button> btnBlocker, bgmMuteBtn, sfxMuteBtn, btnCutIn, btnFx, btnPush, btnNightPush,
        m_BtnCharLock, m_BtnEquipLock, btnIdInfoCopy, btnLudoviaInfoCopy, btnWebsite, btnFacebook, btnInquiry,
        btnRestore, btnCoupon, WebViewBlocker;
    engine::Ref<engine::Label> lblIdInfo, lblLudoviaInfo;
    engine::Ref<engine::Object> Inquiry;  // holds the web view and its blocker
    engine::Ref<WebView> webView;
    engine::Ref<AccountEntries> m_Login;
    bool isCutIn = false, isFx = false, isPush = false, isNightPush = false, isCharLock = false, isEquipLock = false;
};

}  // namespace zorvane
