#pragma once

#include <string>

#include "engine/objects/callbacks.h"
#include "game/account/owned.h"
#include "game/ui/framework/base_sub_window.h"

namespace zorvane {

// A tab of the character window. The window makes it from the template "playerwindow_" and the tab's name, with 800 x
// 488 around its place, and destroys it when another tab is shown.
class BasePlayerSubView : public engine::Component {
    FIELDS(BasePlayerSubView, engine::Component)
public:
    virtual void Init() {}
    // Runs at every change of character and at every refresh: tabs call the base, then draw everything. `arg0` is the
    // opener's wish, and empty afterwards.
    virtual void SetData(UserCharacterPtr character, const std::string& arg0);
    // After a change. The whole window is drawn again, which may destroy this tab at the end of the frame.
    virtual void RefreshData() { ACT_REFRESH(); }
    virtual void UpdateSafeArea() {}

    engine::Action<> ACT_REFRESH;

    void created() override;

protected:
    UserCharacterPtr m_PlayerData;  // the account's own object; none when it has no such character
};

// A window inside another one that is about one character.
class BaseSubWindowPlayer : public BaseSubWindow {
    FIELDS(BaseSubWindowPlayer, BaseSubWindow)
public:
    virtual void SetData(UserCharacterPtr character) { m_PlayerData = std::move(character); }
    virtual void RefreshData() { ACT_REFRESH(); }

    engine::Action<> ACT_REFRESH;

protected:
    UserCharacterPtr m_PlayerData;
};

}  // namespace zorvane
