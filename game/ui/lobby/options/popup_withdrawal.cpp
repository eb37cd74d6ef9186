/*
 * Leads the giving up of an account through two questions: a typed word, compared without regard
 * to case, opens the second, which receives the action that the first got through SetInfo().
 */
#include "game/ui/lobby/options/popup_withdrawal.h"

#include "engine/base/text.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(PopupWithdraw)
COMPONENT(PopupWithdrawalConfirm)
COMPONENT(PopupWithdrawal)

void PopupWithdrawalConfirm::Init() {
    PopupBase::Init();
    SetButton();
}

void PopupWithdrawalConfirm::SetButton() {
    onClick(m_BtnCancel, this, &PopupWithdrawalConfirm::OnClickCancel);
    // A pointer to a virtual method: in PopupWithdrawal this button runs the override, which
    // checks the word first.
    onClick(m_BtnWithdrawal, this, &PopupWithdrawalConfirm::OnClickWithdrawal);
}

bool PopupWithdrawal::isWord(std::string_view word) const {
    return engine::equalIgnoringCase(m_InputMessage->value(), word);
}

void PopupWithdrawal::OnClickWithdrawal() {
    if (!isWord(GetUIText("Option_Account_WithDraw_Popup_Desc_Word_Delete")))
        return toast("Option_Account_WithDraw_ToastMsg_Cancle_Wrong_Message");
    Answer(engine::Action<>([this] {
        if (const auto confirm = windows().ShowPopup<PopupWithdrawalConfirm>()) confirm->SetInfo(isFinishAction);
    }));
}

}  // namespace zorvane
