/*
 * Declares a popup that gathers three ticks and reports once the two required ones are set, and a
 * second one that only displays text. The ticks live no longer than one showing: disabled() clears
 * them. Whoever holds the first popup learns of the agreement through its action and reads the
 * optional choice from its public flag.
 */
#pragma once

#include "game/ui/framework/popup_base.h"

namespace engine {
class ScrollView;
}

namespace zorvane {

// The terms of service and the privacy policy, to be agreed to. The log-in scene holds it, and shows and hides it.
class PopupConsent : public PopupBase {
    FIELDS(PopupConsent, PopupBase, laServiceConsent1, laServiceConsent2, laServiceConsent3, laPrivacyConsent,
           ScollView_Service, ScollView_Privacy, btnServiceConsent, btnPrivacyConsent, btnAdvertisingConsent,
           spCheckService, spCheckPrivacy, spCheckAdvertising, m_btnConfirm)
public:
    // To be set before the player can confirm, as OnClickConfirm() calls it without a test.
    engine::Action<> ACT_CONFIRM;
    // Has its meaning during ACT_CONFIRM; once the popup is hidden it is false again.
    bool isAdvertising = false;

    void Init() override;
    void OnClickServiceConsent() { flip(isServiceConsent); }
    void OnClickPrivacyConsent() { flip(isPrivacyConsent); }
    void OnClickAdvertisingConsent() { flip(isAdvertising); }
    void OnClickConfirm();
    void ClosePopup() { OnClickClose(); }

    void started() override;
    void disabled() override { Clear(); }

private:
    void DisplayPopupConsent();
    engine::Routine LoadConsentText();
    // Takes the flag by reference, so that one method serves all three ticks.
    void flip(bool& consent);
    void CheckConsent();
    void Clear();

    engine::Ref<engine::Label> laServiceConsent1, laServiceConsent2, laServiceConsent3, laPrivacyConsent;
    engine::Ref<engine::ScrollView> ScollView_Service, ScollView_Privacy;
    engine::Ref<engine::Button> btnServiceConsent, btnPrivacyConsent, btnAdvertisingConsent, m_btnConfirm;
    engine::Ref<engine::Object> spCheckService, spCheckPrivacy, spCheckAdvertising;
    // Both this and isPrivacyConsent must be true for the confirm button to work.
    bool isServiceConsent = false;
    bool isPrivacyConsent = false;
};

// The terms of service, only to be read.
class PopupConsentPublic : public PopupBase {
    FIELDS(PopupConsentPublic, PopupBase, laConsent1, laConsent2, laConsent3, ScollView)
public:
    void started() override;

private:
    engine::Routine LoadConsentText();

    engine::Ref<engine::Label> laConsent1, laConsent2, laConsent3;
    engine::Ref<engine::ScrollView> ScollView;
};

}  // namespace zorvane
