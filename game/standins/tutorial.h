#pragma once

#include "game/app/singletons.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

// No tutorial ever runs.
class TutorialManager : public MonoSingleton<TutorialManager> {
    FIELDS(TutorialManager, MonoSingleton<TutorialManager>)
public:
    int currentGroupId = 0;
    void Clear() {}
    void OnInitPopup(ePopup /*inPopup*/) {}
    void OnEnterMainWindow(EWINDOW_NAME /*inWindowName*/) {}
};

}  // namespace zorvane
