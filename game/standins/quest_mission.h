#pragma once

#include "engine/objects/component.h"

namespace zorvane {

// Shows nothing of its own yet.
class QuestMission : public engine::Component {
    FIELDS(QuestMission, engine::Component)
public:
    int buttonCount = 0;
    void SetQuest() {}
    void OnClickBannerQuest(int /*id*/) {}
    void SetDragScroll(bool /*on*/) {}
};

}  // namespace zorvane
