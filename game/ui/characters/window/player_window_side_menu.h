#pragma once

#include <vector>

#include "game/ui/characters/player_window.h"
#include "game/ui/framework/button_change_state.h"

namespace zorvane {

// From there on a character grows by breaking its limits.
bool hasTopGrade(const UserCharacterInfo& character);

// The button of one tab. That of the open tab cannot be pressed again.
class PlayerWindowSideMenuButton : public ButtonTab {
    FIELDS(PlayerWindowSideMenuButton, ButtonTab, E_WINDOWNAME)
public:
    void OnClick() override;

    eManageTab E_WINDOWNAME = eManageTab::None;
    engine::Action<eManageTab> ACT_CLICK_SIDEMENU;
};

// The tab buttons of the character window. Grade and limit break share a place.
class PlayerWindowSideMenu : public engine::Component {
    FIELDS(PlayerWindowSideMenu, engine::Component, m_Buttons)
public:
    void Init();
    void SetData(UserCharacterPtr character, eManageTab tab);
    void SetButton(eManageTab tab);
    void SetLimitBreakButton(const UserCharacterInfo& character);
    void OnClickButton(eManageTab tab);

    engine::Action<eManageTab, const std::string&> ACT_CLICK_MENU;

    void created() override { Init(); }

private:
    std::vector<engine::Ref<PlayerWindowSideMenuButton>> m_Buttons;
    UserCharacterPtr m_playerData;
};

}  // namespace zorvane
