#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Invites the player to a page that depends on the build's market. Where there is none, confirming only closes.
class PopupPageInvitation : public PopupBase {
    FIELDS(PopupPageInvitation, PopupBase, m_BtnConfirm, m_BtnNo)
public:
    void Init() override;
    void OnClickConfirm();

private:
    virtual std::string page() const = 0;

    engine::Ref<engine::Button> m_BtnConfirm, m_BtnNo;
};

// Asks for a rating in the store.
class PopupReview : public PopupPageInvitation {
    FIELDS(PopupReview, PopupPageInvitation)
    std::string page() const override;
};

class PopupFacebookFollow : public PopupPageInvitation {
    FIELDS(PopupFacebookFollow, PopupPageInvitation)
    std::string page() const override;
};

}  // namespace zorvane
