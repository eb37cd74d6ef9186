/*
 * Wires a popup's two buttons once its base is set up: confirm answers, cancel closes.
 */
#include "game/ui/widgets/forms/popup_confirm.h"

#include "engine/widgets/button.h"

namespace zorvane {

COMPONENT(PopupConfirm)

void PopupConfirm::Init() {
    PopupBase::Init();
    onClick(m_btnConfirm, this, &PopupConfirm::OnClickConfirm);
    onClick(m_btnCancel, this, &PopupConfirm::OnClickClose);
}

}  // namespace zorvane
