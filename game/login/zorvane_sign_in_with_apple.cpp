/*
 * Passes log-in and credential requests to the Apple service. The receiver is stored before the
 * request, so an answer given at once already finds it; the two kinds have separate receivers.
 */
#include "game/login/zorvane_sign_in_with_apple.h"

#include "engine/device/device.h"

namespace zorvane {

using engine::AppleAnswer;

void ZorvaneSignInWithApple::Login(Receiver cal) {
    actionLogin = std::move(cal);
    engine::device().services.apple.logIn(bound(this, [this](const AppleAnswer& answer) { OnLogin(answer); }));
}

void ZorvaneSignInWithApple::CredentialState(const std::string& userid, Receiver cal) {
    actionState = std::move(cal);
    engine::device().services.apple.credentialState(
        userid, bound(this, [this](const AppleAnswer& answer) { OnCredentialState(answer); }));
}

}  // namespace zorvane
