/*
 * Offers the side story and the team challenge as two cards, whose locks are refreshed whenever
 * the window is enabled.
 */
#include "game/ui/stages/hubs/sub_quest_window.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

COMPONENT(SubQuestWindow)

namespace {

// Both entries replace the default refusal, so that the player reads the condition for this
// content.
constexpr HubEntry kSubStory{"SubStory", HubEntry::Gate::Rule, EWINDOW_NAME::SubStoryWindow,
                             "ToastMsg_OpenCondition_SubStory"};
constexpr HubEntry kTeamChallenge{"TeamChallenge", HubEntry::Gate::Rule, EWINDOW_NAME::TeamChallengeWindow,
                                  "ToastMsg_OpenCondition_Clear_Story_Normal"};

}  // namespace

void SubQuestWindow::Init() { _windowName = EWINDOW_NAME::SubQuestWindow; }

void SubQuestWindow::enabled() {
    HubWindow::enabled();
    // No level labels are passed, since both entries open by rule.
    showCards({{kSubStory, BtnSubStory, m_LockSubStory}, {kTeamChallenge, BtnTeamChallenge, m_LockTeamChallenge}});
}

void SubQuestWindow::OnClickSubStory() { kSubStory.enter(); }
void SubQuestWindow::OnClickTeamChallenge() { kTeamChallenge.enter(); }

}  // namespace zorvane
