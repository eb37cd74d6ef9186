/*
 * Keeps an on/off state in step with the two child objects that show it. A click first flips the
 * state, if that is wanted, and then runs the click action, which therefore reads the new state. A
 * tab also reports its index.
 */
#include "game/ui/framework/button_change_state.h"

#include "engine/widgets/basic_widgets.h"

namespace zorvane {

COMPONENT(Button_ChangeState)
COMPONENT(ButtonTab)

// The object hears its clicks itself, through `OnClick`.
void Button_ChangeState::Init() {
    if (!m_Button) m_Button = object().getOrAdd<engine::Button>();
}

void Button_ChangeState::ActiveButton(bool isActive) {
    m_isActive = isActive;
    show(m_State_ON, isActive);
    show(m_State_OFF, !isActive);
}

void Button_ChangeState::OnClick() {
    if (m_isAutoActiveChange) ActiveButton(!m_isActive);
    ACT_CLICK();
}

void ButtonTab::Init() {
    Button_ChangeState::Init();
    m_Collider = object().getOrAdd<engine::BoxCollider>();
}

// The collider is off while the tab is on, so the tab takes clicks again only after
// ActiveButton(false).
void ButtonTab::ActiveButton(bool isActive) {
    Button_ChangeState::ActiveButton(isActive);
    if (m_Collider) m_Collider->setEnabled(!isActive);
}

void ButtonTab::OnClick() {
    Button_ChangeState::OnClick();
    ACT_CLICK_TAB(INDEX);
}

}  // namespace zorvane
