#pragma once

#include "engine/objects/routine.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

enum class AccountType : int;

// The part of the options that binds the account to a sign-in, and logs out. A layout has buttons for the sign-ins of
// its platform.
class AccountEntries : public engine::Component {
    FIELDS(AccountEntries, engine::Component, Google, GameCenter, Facebook, AppleId, Logout)
public:
    void created() override;
    void started() override;

    // The results of the sign-ins. Those of Game Center and Apple ID come from a platform that offers them.
    void reqGoogleLinkCondition(bool result, const std::string& idToken);
    void reqFaceBookLinkCondition(const std::string& accessToken);
    void reqGameCenterLinkCondition(bool result, const std::string& playerId);
    void ReqAppleIdLinkCondition(bool result, const std::string& token);

    // For such a platform's own sign-in.
    static void SignInCheck(engine::Action<> onSuccess);
    void OnSignResult(bool inSuccess, const std::string& inErrorMessage, const engine::Action<std::string>& onError);
    engine::Action<bool, std::string, std::string> _SignInListener;

    bool isLogOut = false;

private:
    struct Provider;
    static const Provider kProviders[4];

    void OnClickGoogleLogin();
    void OnClickFaceBookLogin();
    void link(AccountType type, const std::string& credential);
    void showLinks();
    engine::Routine SendPacketTimeOutCheck();
    void OnClickLogOut();
    void LogOut();

    engine::Ref<engine::Button> Google, GameCenter, Facebook, AppleId, Logout;
    bool isSendPacket = false;  // the Apple ID's link is not answered yet
};

}  // namespace zorvane
