#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace engine {
class BoxCollider;
class Button;
}  // namespace engine

namespace zorvane {

// A button that is on or off and shows another child for each.
class Button_ChangeState : public engine::Component {
    FIELDS(Button_ChangeState, engine::Component, m_State_ON, m_State_OFF, m_Button, m_isAutoActiveChange)
    HANDLERS(OnClick)
public:
    virtual void Init();
    virtual void ActiveButton(bool isActive);
    virtual void OnClick();

    bool ACTIVE() const { return m_isActive; }
    // Whether a click changes the state by itself.
    void SetAutoActiveChange(bool flag) { m_isAutoActiveChange = flag; }
    engine::Action<> ACT_CLICK;

    void created() override { Init(); }

private:
    engine::Ref<engine::Object> m_State_ON, m_State_OFF;
    engine::Ref<engine::Button> m_Button;
    bool m_isAutoActiveChange = true;
    bool m_isActive = false;
};

// One of several: the chosen one cannot be clicked again.
class ButtonTab : public Button_ChangeState {
    FIELDS(ButtonTab, Button_ChangeState, INDEX)
public:
    void Init() override;
    void ActiveButton(bool isActive) override;
    void OnClick() override;

    int INDEX = 0;
    engine::Action<int> ACT_CLICK_TAB;

private:
    engine::Ref<engine::BoxCollider> m_Collider;
};

}  // namespace zorvane
