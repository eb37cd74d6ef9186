#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// The base of popups that show what is about to happen and ask: the opener fills it and gives the action, which runs
// before the popup closes. Layouts take both buttons from "UI/ConfirmButtons".
class PopupConfirm : public PopupBase {
    FIELDS(PopupConfirm, PopupBase, m_btnConfirm, m_btnCancel)
    HANDLERS(OnClickConfirm)
public:
    void Init() override;
    virtual void OnClickConfirm() { Answer(ACT_CONFIRM); }

    engine::Action<> ACT_CONFIRM;

protected:
    engine::Ref<engine::Button> m_btnConfirm, m_btnCancel;
};

}  // namespace zorvane
