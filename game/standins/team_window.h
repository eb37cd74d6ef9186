/*
 * A main window that gives the framework its name in Init and ignores the mode and team number it
 * is sent.
 */
#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

class TeamWindow : public BaseMainWindow {
    FIELDS(TeamWindow, BaseMainWindow)
public:
    enum class eMode { NONE = 0, NORMAL = 1, LEAGUE = 2, CLUB_BATTLE = 3 };

    // Neither set nor read by the window itself.
    bool IS_ENTER_STAGE_POPUP = false;
    void Init() override { _windowName = EWINDOW_NAME::TeamWindow; }
    void SetWindow(eMode /*inEMode*/, int /*inTeamNo*/) {}
};

}  // namespace zorvane
