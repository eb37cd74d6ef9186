#pragma once

#include "engine/device/service_script.h"
#include "game/app/common/singletons.h"

namespace zorvane {

// Sign in with Apple. Each kind of answer goes to whoever asked last.
class ZorvaneSignInWithApple : public zvSingleTon<ZorvaneSignInWithApple> {
    FIELDS(ZorvaneSignInWithApple, zvSingleTon<ZorvaneSignInWithApple>)
public:
    using Receiver = engine::Action<const engine::AppleAnswer&>;

    void Login(Receiver cal);
    void CredentialState(const std::string& userid, Receiver cal);

private:
    void OnLogin(const engine::AppleAnswer& args) { actionLogin(args); }
    void OnCredentialState(const engine::AppleAnswer& args) { actionState(args); }

    Receiver actionLogin, actionState;
};

}  // namespace zorvane
