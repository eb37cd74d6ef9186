/*
 * Accepts the tutorial calls of windows and popups without acting on them. No method here changes
 * currentGroupId, so IsTutorialRunning stays false unless other code writes that public field.
 */
#pragma once

#include "game/app/common/singletons.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

struct JTutorialData;

// No tutorial ever runs.
class TutorialManager : public MonoSingleton<TutorialManager> {
    FIELDS(TutorialManager, MonoSingleton<TutorialManager>)
public:
    int currentGroupId = 0;
    // Groups count from 1; the initial 0 means that none is running.
    bool IsTutorialRunning() const { return currentGroupId >= 1; }
    void StartTutorial(int /*groupId*/) {}
    void OnCustomEvent(std::string_view /*name*/) {}
    // No method here invokes it, so listeners hear nothing from this class.
    engine::Action<const JTutorialData&> ACT_STEP_CHANGE;
    void Clear() {}
    void CheckTutorial(int /*step*/, std::string_view /*windowName*/) {}
    void OnInitPopup(ePopup /*inPopup*/) {}
    void OnInitSubWindow(EWINDOW_NAME /*inWindowName*/) {}
    void OnEnterMainWindow(EWINDOW_NAME /*inWindowName*/) {}
};

}  // namespace zorvane
