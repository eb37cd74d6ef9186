#pragma once

#include "engine/objects/routine.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

// A bar that a message runs through, or that slides in with one. While a forced message shows, others are refused:
// they finish at once and answer false.
class zvBarNoticeMessage : public engine::Component {
    FIELDS(zvBarNoticeMessage, engine::Component, Body, title, bg)
public:
    // Finishes `delTimeSec` after the text has passed. An empty text only hides the bar.
    bool DoShowNoticeMessage(std::string_view inString, float delTimeSec, bool inIsForceShow,
                             const engine::Action<>& inOnFinish);
    bool DoShowAniNotice(std::string_view inString, bool inIsForceShow, const engine::Action<>& inOnFinish);

    void SetMessage(std::string_view inString) { setText(title, inString); }
    void SetForceShowMessage(bool inBool) { isForceShowMessage = inBool; }
    void DoShow(bool inBool) { engine::show(Body, inBool); }

private:
    bool begin(std::string_view text, bool isForced, const engine::Action<>& onRefused);
    void end();
    engine::Routine DoTweenAniShowAuto(engine::Action<> inOnFinish);
    engine::Routine DoTweenAniShow(bool inShow, float time);

    engine::Ref<engine::Object> Body;
    engine::Ref<engine::Label> title;
    engine::Ref<engine::Sprite> bg;
    bool isForceShowMessage = false;
    engine::RoutineSlot m_sliding;
};

}  // namespace zorvane
