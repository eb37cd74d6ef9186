/*
 * Runs the options window: sound, effects, push messages, codes to copy, links and drop locks.
 * Init first copies the saved settings into members and then draws and wires each section from
 * them. Effects and push settings are written back to the application and saved at each click, and
 * sound goes straight to SoundManager. The two locks change only in the members until SetClose
 * sends them to the server in one request.
 */
#include "game/ui/lobby/options/popup_option.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/content/sound_manager.h"
#include "game/login/platform_settings.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/notices/popup_web_view.h"

namespace zorvane {

using engine::Button;
using engine::format;
using engine::Ref;

COMPONENT(PopupOption)

namespace {

constexpr size_t kShownOfKey = 15;

// Swaps the sprite on the button's own object. A button missing from the layout is passed over.
void setButtonSprite(const Ref<Button>& button, std::string_view name) {
    if (button) setSprite(button->object().get<engine::Sprite>(), name);
}

void UpdateViewCheck(const Ref<Button>& box, bool isSet) {
    setButtonSprite(box, isSet ? "Option_Check_On" : "Option_Check_Off");
}

void UpdateViewPush(const Ref<Button>& box, bool isSet) { UpdateViewCheck(box, isSet); }

// A key of 20 characters shows its first 15 and three dots. This is for display only; copying
// takes the full key.
std::string shortenedKey(std::string_view key) { return engine::firstCharacters(key, kShownOfKey) + "..."; }

void copyCode(const std::string& code) {
    engine::device().outside.copy(code);
    toast("ToastMsg_CompleteCopy");
}

// Confirms a choice about push messages with the date it was made, taken from the server's clock
// and not the device's.
void tellConsent(std::string_view textId) {
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"),
                                      format(GetUIText(textId), engine::dateText(serverNow(), "yyyy/MM/dd")));
}

}  // namespace

void PopupOption::Init() {
    PopupBase::Init();
    // Has to come before the sections below, which draw their boxes from the members it fills.
    InitVariables();
    InitSound();
    InitFx();
    InitPush();
    InitIdInfo();
    InitLudoviaInfo();
    InitSideButton();
    InitLock();
    initAccountEntries();
    onClick(btnBlocker, this, &PopupBase::OnClickClose);
}

void PopupOption::SetClose() {
    PopupBase::SetClose();
    // After a log-out the locks are not sent.
    if (isLogOut) return;
    // Holds copies of the two values and not the popup, since the answer may come after it has
    // closed. The account's own copy changes only if the server saved them, so after a failure the
    // next opening shows the old state.
    const auto note = [characters = isCharLock, equipment = isEquipLock](bool saved) {
        if (!saved) return;
        account().userData.teamInfoData.isOptionCharLock = characters;
        account().userData.teamInfoData.isOptionEquipLock = equipment;
    };
    testPhotonServer::RequestSaveDropLockOption(isCharLock, isEquipLock, note);
}

// Takes working copies, so a click can flip a member, redraw from it and then write it back.
void PopupOption::InitVariables() {
    const auto application = ZorvaneApplication::Instance();
    isCutIn = application->isCutIn;
    isFx = application->isFx;
    isPush = application->isPush;
    isNightPush = application->isNightPush;
    isCharLock = account().userData.teamInfoData.isOptionCharLock;
    isEquipLock = account().userData.teamInfoData.isOptionEquipLock;
}

void PopupOption::InitSound() {
    // The sliders are placed before their handlers are set, so this first placing does not send
    // the volumes back through those handlers.
    bgmSlider->setValue(SoundManager::ins()->volumeGlobalBGM());
    sfxSlider->setValue(SoundManager::ins()->volumeGlobalSFX());
    bgmSlider->onChange.set(this, [this] { OnChangeBGMVolume(bgmSlider->value()); });
    sfxSlider->onChange.set(this, [this] { OnChangeSFXVolume(sfxSlider->value()); });
    onClick(bgmMuteBtn, this, &PopupOption::OnClickBGMMute);
    onClick(sfxMuteBtn, this, &PopupOption::OnClickSFXMute);
    UpdateViewMuteIcon();
}

void PopupOption::OnChangeBGMVolume(float volume) { SoundManager::ins()->SetVolumeGlobalBGM(volume); }
void PopupOption::OnChangeSFXVolume(float volume) { SoundManager::ins()->SetVolumeGlobalSFX(volume); }

// The mute state has no copy here. It is flipped in SoundManager and the icons are read back from
// there.
void PopupOption::OnClickBGMMute() {
    SoundManager::ins()->SetMuteBGM(!SoundManager::ins()->muteBGM());
    UpdateViewMuteIcon();
}

void PopupOption::OnClickSFXMute() {
    SoundManager::ins()->SetMuteSFX(!SoundManager::ins()->muteSFX());
    UpdateViewMuteIcon();
}

void PopupOption::UpdateViewMuteIcon() {
    const auto iconName = [](bool isMute) { return isMute ? "Option_SoundFx_off" : "Option_SoundFx_on"; };
    setButtonSprite(bgmMuteBtn, iconName(SoundManager::ins()->muteBGM()));
    setButtonSprite(sfxMuteBtn, iconName(SoundManager::ins()->muteSFX()));
}

void PopupOption::InitFx() {
    onClick(btnCutIn, this, &PopupOption::OnClickCutIn);
    onClick(btnFx, this, &PopupOption::OnClickFx);
    UpdateViewCheck(btnCutIn, isCutIn);
    UpdateViewCheck(btnFx, isFx);
}

// Redraws the box first, then hands the value to the application before saving, because
// SaveFxSetting takes no argument and the application holds the setting.
void PopupOption::OnClickCutIn() {
    isCutIn = !isCutIn;
    UpdateViewCheck(btnCutIn, isCutIn);
    ZorvaneApplication::Instance()->isCutIn = isCutIn;
    ZorvaneApplication::Instance()->SaveFxSetting();
}

void PopupOption::OnClickFx() {
    isFx = !isFx;
    UpdateViewCheck(btnFx, isFx);
    ZorvaneApplication::Instance()->isFx = isFx;
    ZorvaneApplication::Instance()->SaveFxSetting();
}

void PopupOption::InitPush() {
    onClick(btnPush, this, &PopupOption::OnClickPush);
    onClick(btnNightPush, this, &PopupOption::OnClickNightPush);
    UpdateViewPush(btnPush, isPush);
    UpdateViewPush(btnNightPush, isNightPush);
}

void PopupOption::OnClickPush() {
    isPush = !isPush;
    UpdateViewPush(btnPush, isPush);
    SetPush(isPush);
}

void PopupOption::OnClickNightPush() {
    isNightPush = !isNightPush;
    UpdateViewPush(btnNightPush, isNightPush);
    SetNightPush(isNightPush, true);
}

// The flag is set on the application before saving, as in the effects settings, and the topics are
// switched to match. The night setting's flag is not touched here, so it keeps its value when this
// one is turned off.
void PopupOption::SetPush(bool push) {
    const auto application = ZorvaneApplication::Instance();
    application->isPush = push;
    application->SetPushTopics(push);
    application->SavePushableSetting();
    tellConsent(push ? "Commodity_Msg_Reception_Agree" : "Commodity_Msg_Reception_Refusal");
}

void PopupOption::SetNightPush(bool push, bool isPopup) {
    const auto application = ZorvaneApplication::Instance();
    application->isNightPush = push;
    application->SetNightPushTopics(push);
    application->SavePushableSetting();
    // A caller that passes false changes the setting without the message.
    if (isPopup) tellConsent(push ? "Commodity_Msg_NightReception_Agree" : "Commodity_Msg_NightReception_Refusal");
}

void PopupOption::InitIdInfo() {
    setText(lblIdInfo, account().userData.teamInfoData.friendCode);
    onClick(btnIdInfoCopy, OnClickIdInfoCopy);
}

// Reads the code at the click and not when the window opens, so it copies the current one.
void PopupOption::OnClickIdInfoCopy() { copyCode(account().userData.teamInfoData.friendCode); }

void PopupOption::InitLudoviaInfo() {
    const std::string& key = account().userData.ludoviaLoginData.ludoviaKey;
    // Without a key there is nothing to copy, so the button is hidden and the label keeps the
    // layout's text.
    show(btnLudoviaInfoCopy, !key.empty());
    if (!key.empty()) setText(lblLudoviaInfo, shortenedKey(key));
    onClick(btnLudoviaInfoCopy, OnClickLudoviaInfoCopy);
}

void PopupOption::OnClickLudoviaInfoCopy() { copyCode(account().userData.ludoviaLoginData.ludoviaKey); }

void PopupOption::InitSideButton() {
    onClick(btnWebsite, OnClickWebsite);
    onClick(btnFacebook, OnClickFacebook);
    onClick(btnInquiry, this, &PopupOption::OnClickInquiry);
    onClick(WebViewBlocker, this, &PopupOption::OnClickWebViewBlocker);
    onClick(btnRestore, this, &PopupOption::OnClickRestore);
    onClick(btnCoupon, OnClickCoupon);
    // The coupon button is hidden when the game runs against the review server.
    show(btnCoupon, ZorvaneApplication::Instance()->ServerAddressType != eServerIPType::SERVER_LIVE_REVIEW);
}

void PopupOption::OnClickWebsite() { engine::device().outside.open(platformSettings.website); }
void PopupOption::OnClickFacebook() { engine::device().outside.open(platformSettings.socialPage); }
void PopupOption::OnClickCoupon() { windows().ShowPopup(ePopup::PopupCoupon); }

// Shows the panel and loads the inquiry page in it. The user id is percent-escaped because it
// becomes part of an address: a blank in it, for example, turns into %20.
void PopupOption::OnClickInquiry() {
    engine::show(Inquiry);
    webView->load(format(platformSettings.inquiryPage,
                         engine::percentEscaped(account().userData.ludoviaLoginData.userId),
                         platformSettings.productNumber));
}

// Asks first, and declining does nothing. On a yes the window closes before the scene is loaded,
// so that the locks still go out.
void PopupOption::OnClickRestore() {
    const auto restart = [this] {
        OnClickClose();  // saves the locks
        engine::loadScene("Logo");
    };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"), GetUIText("Option_RestoreMsg"),
                                      bound(this, restart), [] {});
}

void PopupOption::InitLock() {
    onClick(m_BtnCharLock, this, &PopupOption::OnClickCharLock);
    onClick(m_BtnEquipLock, this, &PopupOption::OnClickEquipLock);
    UpdateViewCheck(m_BtnCharLock, isCharLock);
    UpdateViewCheck(m_BtnEquipLock, isEquipLock);
}

// Changes only the member and the box. Flipping a lock twice before closing therefore sends just
// the final state.
void PopupOption::OnClickCharLock() {
    isCharLock = !isCharLock;
    UpdateViewCheck(m_BtnCharLock, isCharLock);
}

void PopupOption::OnClickEquipLock() {
    isEquipLock = !isEquipLock;
    UpdateViewCheck(m_BtnEquipLock, isEquipLock);
}

}  // namespace zorvane
