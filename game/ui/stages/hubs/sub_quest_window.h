#pragma once

#include "game/ui/stages/hubs/hub_window.h"

namespace zorvane {

// The menu of side story and team challenge. The layout binds the team challenge's button.
class SubQuestWindow : public HubWindow {
    FIELDS(SubQuestWindow, HubWindow, BtnSubStory, m_LockSubStory)
    HANDLERS(OnClickSubStory, OnClickTeamChallenge)
public:
    void Init() override;
    void OnClickSubStory();
    void OnClickTeamChallenge();

    void enabled() override;

private:
    engine::Ref<engine::Button> BtnSubStory;
    engine::Ref<engine::Object> m_LockSubStory;
};

}  // namespace zorvane
