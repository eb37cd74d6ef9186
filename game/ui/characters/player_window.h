#pragma once

#include <map>
#include <string>

#include "game/account/owned.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

class BasePlayerSubView;
class Panel_PlayerInfo;
class PlayerWindowSideMenu;
class ScrollView_Player_Bottom;

ENUM(eManageTab, None = 0, Info = 1, Equip = 2, LevelUp = 3, Skill = 4, Grade = 5, LimitBreak = 6, Awaken = 7)

// Shows one of the player's characters at a time, under tabs. The strip along its lower edge leads to the others.
class PlayerWindow : public BaseMainWindow {
    FIELDS(PlayerWindow, BaseMainWindow, m_PanelView, m_PanelPlayerInfo, m_SideMenu, m_PlayerInventory)
public:
    using eManageTab = zorvane::eManageTab;

    void Init() override { _windowName = EWINDOW_NAME::PlayerWindow; }
    using BaseMainWindow::SetEnterState;
    void SetEnterState(const std::string& arg1, const std::string& arg2, const std::string& arg3) override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    void OnRestoreWindow() override;

    // `arg0` goes to the tab.
    void SetData(UserCharacterPtr character, eManageTab tab, const std::string& arg0);
    void SetData(eManageTab tab, const std::string& arg0);  // with the captain
    // Grade, limit break and awakening all lead to the one of the first two that the character's grade calls for.
    void ShowSubMenu(eManageTab eTab, const std::string& arg0);
    void ShowPlayerManage() { ShowSubMenu(eManageTab::Info, ""); }
    // Reads the account anew. The captain takes the place of a character that is gone.
    void RefreshView();

    engine::Action<> ACT_REFRESH;  // after a refresh and after a change of character

    void started() override { InitView(); }

private:
    void InitView();
    void OnClickInventoryItem(UserCharacterPtr character);
    void OnClickSideMenu(eManageTab tab, const std::string& arg0) { ShowSubMenu(tab, arg0); }
    void UpdatePresetScrollView();
    void openTab(eManageTab tab);
    void closeTab();
    void rememberDuoSkill();
    void updateTopBar() const;

    engine::Ref<engine::Object> m_PanelView;
    engine::Ref<Panel_PlayerInfo> m_PanelPlayerInfo;
    engine::Ref<PlayerWindowSideMenu> m_SideMenu;
    engine::Ref<ScrollView_Player_Bottom> m_PlayerInventory;

    UserCharacterPtr m_PlayerData;
    engine::Ref<BasePlayerSubView> m_CurSubView;
    eManageTab m_eCurSubViewName = eManageTab::None;
    std::map<int64_t, bool> m_DicDuoSkillClickAble;  // the skill tab's switch by serial, until the window is left
};

// Opens the window on the character's information tab; none opens nothing.
void showInCharacterWindow(UserCharacterPtr character);

}  // namespace zorvane
