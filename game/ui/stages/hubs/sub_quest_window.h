/*
 * Declares a hub window with two buttons and their locks; the base class draws the cards, and the
 * click handlers go through the same entries as the cards do.
 */
#pragma once

#include "game/ui/stages/hubs/hub_window.h"

namespace zorvane {

// The menu of side story and team challenge.
class SubQuestWindow : public HubWindow {
    FIELDS(SubQuestWindow, HubWindow, BtnSubStory, m_LockSubStory, BtnTeamChallenge, m_LockTeamChallenge)
    HANDLERS(OnClickSubStory, OnClickTeamChallenge)
public:
    void Init() override;
    void OnClickSubStory();
    void OnClickTeamChallenge();

    void enabled() override;

private:
    engine::Ref<engine::Button> BtnSubStory, BtnTeamChallenge;
    engine::Ref<engine::Object> m_LockSubStory, m_LockTeamChallenge;
};

}  // namespace zorvane
