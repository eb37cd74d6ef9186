#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/objects/object.h"

namespace engine {
class Label;
class Panel;
}  // namespace engine

namespace zorvane {

// Announcements that pass one after another through a strip at the top. It ends with the last one.
class ToastTop : public engine::Component {
    FIELDS(ToastTop, engine::Component, m_Panel_Label, m_label, Time_Basic, Time_Slide_Start, Time_Slide_End,
           Time_Slide_Speed)
public:
    void AddMessage(std::string_view msg);
    void SetClose() { object().destroy(); }

    void enabled() override;

private:
    engine::Routine CoSlideText();
    float textLeft() const;
    void setTextLeft(float x);

    engine::Ref<engine::Panel> m_Panel_Label;
    engine::Ref<engine::Label> m_label;
    float Time_Basic = 5;        // a message that fits stays so long
    float Time_Slide_Start = 1;  // a longer one waits, slides until its end is seen, and waits again
    float Time_Slide_End = 1;
    float Time_Slide_Speed = 5;  // units a second

    std::deque<std::string> m_listMessage;  // the one that shows first
    engine::RoutineSlot m_coSlideText;
};

// Passing news in the corner, such as what another player has drawn.
class ToastTopRight : public engine::Component {
    FIELDS(ToastTopRight, engine::Component, m_label)
public:
    static constexpr float TOAST_POPUP_TIME = 2;

    void SetMessage(std::string_view msg);

    void enabled() override { curTime = TOAST_POPUP_TIME; }
    void update() override;

private:
    engine::Ref<engine::Label> m_label;
    float curTime = 0;
};

}  // namespace zorvane
