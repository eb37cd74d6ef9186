#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class WebView;
enum class AccountType : int;

// The settings. All take effect and are stored at once, except the drop locks, which go to the server at closing.
// Here the account is bound to a sign-in, too: a layout has buttons for those of its platform.
class PopupOption : public PopupBase {
    FIELDS(PopupOption, PopupBase, btnBlocker, bgmSlider, bgmMuteBtn, sfxSlider, sfxMuteBtn, btnCutIn, btnFx, btnPush,
           btnNightPush, m_BtnCharLock, m_BtnEquipLock, lblIdInfo, btnIdInfoCopy, lblLudoviaInfo, btnLudoviaInfoCopy,
           btnWebsite, btnFacebook, btnInquiry, btnRestore, btnCoupon, Inquiry, webView, WebViewBlocker, Google,
           GameCenter, Facebook, AppleId, Logout)
public:
    void Init() override;
    void SetClose() override;

    // The results of the sign-ins. Those of Game Center and Apple ID come from a platform that offers them.
    void reqGoogleLinkCondition(bool result, const std::string& idToken);
    void reqFaceBookLinkCondition(const std::string& accessToken);
    void reqGameCenterLinkCondition(bool result, const std::string& playerId);
    void ReqAppleIdLinkCondition(bool result, const std::string& token);
    // For such a platform's own sign-in.
    static void SignInCheck(engine::Action<> onSuccess);
    void OnSignResult(bool inSuccess, const std::string& inErrorMessage, const engine::Action<std::string>& onError);
    engine::Action<bool, std::string, std::string> _SignInListener;

private:
    void InitVariables();
    void InitSound();
    void InitFx();
    void InitPush();
    void InitIdInfo();
    void InitLudoviaInfo();
    void InitSideButton();
    void InitLock();

    static void OnChangeBGMVolume(float volume);
    static void OnChangeSFXVolume(float volume);
    void OnClickBGMMute();
    void OnClickSFXMute();
    void UpdateViewMuteIcon();
    void OnClickCutIn();
    void OnClickFx();
    void OnClickPush();
    void OnClickNightPush();
    static void SetPush(bool push);
    static void SetNightPush(bool push, bool isPopup);
    static void OnClickIdInfoCopy();
    static void OnClickLudoviaInfoCopy();
    void OnClickCharLock();
    void OnClickEquipLock();
    static void OnClickWebsite();
    static void OnClickFacebook();
    static void OnClickCoupon();
    void OnClickInquiry();
    void OnClickWebViewBlocker() { engine::hide(Inquiry); }
    void OnClickRestore();

    // popup_option_account.cpp
    struct Provider;
    static const Provider kProviders[4];
    void initAccountEntries();
    void OnClickGoogleLogin();
    void OnClickFaceBookLogin();
    void link(AccountType type, const std::string& credential);
    void showLinks();
    engine::Routine SendPacketTimeOutCheck();
    void OnClickLogOut();
    void LogOut();

    engine::Ref<engine::Slider> bgmSlider, sfxSlider;
    engine::Ref<engine::Button> btnBlocker, bgmMuteBtn, sfxMuteBtn, btnCutIn, btnFx, btnPush, btnNightPush,
        m_BtnCharLock, m_BtnEquipLock, btnIdInfoCopy, btnLudoviaInfoCopy, btnWebsite, btnFacebook, btnInquiry,
        btnRestore, btnCoupon, WebViewBlocker;
    engine::Ref<engine::Label> lblIdInfo, lblLudoviaInfo;
    engine::Ref<engine::Object> Inquiry;  // holds the web view and its blocker
    engine::Ref<WebView> webView;
    engine::Ref<engine::Button> Google, GameCenter, Facebook, AppleId, Logout;
    bool isCutIn = false, isFx = false, isPush = false, isNightPush = false, isCharLock = false, isEquipLock = false;
    bool isLogOut = false;
    bool isSendPacket = false;  // the Apple ID's link is not answered yet
};

}  // namespace zorvane
