/*
 * Loads the legal texts one after another into their labels and keeps the confirm button in step
 * with the ticks. Each change of a tick ends in CheckConsent(), which redraws the marks and the
 * button from the flags. The popup that is only for reading shares the loading of the terms, but
 * has no ticks.
 */
#include "game/ui/lobby/popup_consent.h"

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/scroll_view.h"
#include "game/content/zorvane_resource_storage.h"

namespace zorvane {

using engine::Ref;
using engine::Routine;

COMPONENT(PopupConsent)
COMPONENT(PopupConsentPublic)

namespace {

// The parameters are taken by value, since the routine goes on after its caller's arguments are
// gone. A text that fails to load empties the label.
Routine CoShowText(std::string name, Ref<engine::Label> label, Ref<engine::ScrollView> view) {
    co_await ZorvaneResourceStorage::LoadAssetAsync(
        name, engine::AssetType::Text,
        [label](const engine::AssetPtr& text) { setText(label, text ? text->bytes : ""); });
    if (view) view->reset();
}

// Its three parts, each below the one before.
Routine CoShowTerms(std::array<Ref<engine::Label>, 3> labels, Ref<engine::ScrollView> view) {
    std::optional<float> height;
    for (int part = 0; const Ref<engine::Label>& label : labels) {
        co_await CoShowText("ServiceConsent" + std::to_string(++part), label, view);
        if (!label) continue;
        if (height) label->object().setPosition({0, -*height, 0});
        // The distance from the top to this part's lower edge. With heights 300 and 200 from y 0,
        // the second part goes to -300, and 200 - (-300) puts the third at -500.
        height = label->height() - label->object().position().y;
    }
}

}  // namespace

void PopupConsent::Init() {
    PopupBase::Init();
    onClick(btnServiceConsent, this, &PopupConsent::OnClickServiceConsent);
    onClick(btnPrivacyConsent, this, &PopupConsent::OnClickPrivacyConsent);
    onClick(btnAdvertisingConsent, this, &PopupConsent::OnClickAdvertisingConsent);
    onClick(m_btnConfirm, this, &PopupConsent::OnClickConfirm);
}

void PopupConsent::started() {
    PopupBase::started();
    DisplayPopupConsent();
}

void PopupConsent::DisplayPopupConsent() {
    CheckConsent();
    run(LoadConsentText());
}

// Nobody agrees to what they could not read yet.
Routine PopupConsent::LoadConsentText() {
    co_await CoShowTerms({laServiceConsent1, laServiceConsent2, laServiceConsent3}, ScollView_Service);
    co_await CoShowText("PrivacyConsent", laPrivacyConsent, ScollView_Privacy);
    // Drops ticks that were set while the texts were loading.
    Clear();
}

void PopupConsent::flip(bool& consent) {
    consent = !consent;
    CheckConsent();
}

void PopupConsent::Clear() {
    isServiceConsent = isPrivacyConsent = isAdvertising = false;
    CheckConsent();
}

void PopupConsent::CheckConsent() {
    engine::show(spCheckService, isServiceConsent);
    engine::show(spCheckPrivacy, isPrivacyConsent);
    engine::show(spCheckAdvertising, isAdvertising);
    // The advertising tick is optional and does not count here.
    if (m_btnConfirm) m_btnConfirm->setEnabled(isServiceConsent && isPrivacyConsent);
}

void PopupConsent::OnClickConfirm() {
    // Called before hiding, because disabled() clears isAdvertising, which the receiver may want
    // to read.
    ACT_CONFIRM();
    engine::hide(&object());
}

void PopupConsentPublic::started() {
    PopupBase::started();
    run(LoadConsentText());
}

Routine PopupConsentPublic::LoadConsentText() { return CoShowTerms({laConsent1, laConsent2, laConsent3}, ScollView); }

}  // namespace zorvane
