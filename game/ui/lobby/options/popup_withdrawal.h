#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Tells how a purchase is withdrawn; all of it stands in the layout.
class PopupWithdraw : public PopupBase {
    FIELDS(PopupWithdraw, PopupBase)
};

// The last question before an account is given up. What that does is the opener's matter.
class PopupWithdrawalConfirm : public PopupBase {
    FIELDS(PopupWithdrawalConfirm, PopupBase, m_BtnCancel, m_BtnWithdrawal)
public:
    void Init() override;
    void SetInfo(engine::Action<> isFinish) { isFinishAction = std::move(isFinish); }
    void OnClickCancel() { OnClickClose(); }
    virtual void OnClickWithdrawal() { Answer(isFinishAction); }

protected:
    engine::Action<> isFinishAction;

private:
    void SetButton();

    engine::Ref<engine::Button> m_BtnCancel, m_BtnWithdrawal;
};

// The first question, which the player answers by typing a word.
class PopupWithdrawal : public PopupWithdrawalConfirm {
    FIELDS(PopupWithdrawal, PopupWithdrawalConfirm, m_InputMessage)
public:
    bool isWord(std::string_view word) const;
    void OnClickWithdrawal() override;

private:
    engine::Ref<engine::Input> m_InputMessage;
};

}  // namespace zorvane
