#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

enum class AccountType : int;

// What the device logs in with from now on.
void signInWith(AccountType type, const std::string& userKey);

// One of the two accounts that the player chooses between.
class AccountCard : public engine::Component {
    FIELDS(AccountCard, engine::Component, m_icon, m_DataTypeName, m_UserName, m_UserLevel)
public:
    void Show(AccountType type, std::string_view name, int level);

private:
    engine::Ref<engine::Sprite> m_icon;
    engine::Ref<engine::Label> m_DataTypeName, m_UserName, m_UserLevel;
};

// The sign-in belongs to another account already: asks whether to play that one from now on.
class PopupAccountLink : public PopupBase {
    FIELDS(PopupAccountLink, PopupBase, m_ConfirmBtn, m_CancelBtn, InUse, Found, m_AccountNoticeLabel)
public:
    void Init() override;
    void SetData(AccountType inAccountType, std::string userKey, std::string_view nickname, int level);
    void OnClickConfirm();
    void OnClickCancel();

private:
    engine::Ref<engine::Button> m_ConfirmBtn, m_CancelBtn;
    engine::Ref<AccountCard> InUse, Found;
    engine::Ref<engine::Label> m_AccountNoticeLabel;
    std::string m_userKey;
    AccountType linkAccount{};
};

}  // namespace zorvane
