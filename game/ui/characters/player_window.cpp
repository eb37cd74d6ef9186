/*
 * Keeps one character and one tab on show and brings the panels around them in line. Each way in,
 * whether a call from outside, the side menu or the inventory strip, ends in ShowSubMenu, which
 * settles the tab, builds its view if it is not open, hands it the character and updates the side
 * menu and top bar. The tab reports changes through ACT_REFRESH to RefreshView, which looks the
 * character up in the account again.
 */
#include "game/ui/characters/player_window.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/account/main_character.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/characters/growth/player_window_skill.h"
#include "game/ui/characters/window/panel_player_info.h"
#include "game/ui/characters/window/player_window_equip.h"
#include "game/ui/characters/window/player_window_side_menu.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/strips/scroll_view_player.h"

namespace zorvane {

using engine::bound;

COMPONENT(PlayerWindow)

namespace {

// Null only when there is no captain and the account owns no character.
UserCharacterPtr captainOrFirst() {
    if (const UserCharacterPtr captain = mainCharacter()) return captain;
    const UserCharacters& owned = account().userData.GetUserCharacterList();
    return owned.empty() ? nullptr : owned.front();
}

// None and values out of range become Info, and Info to Skill stay as they are. From Grade upward
// the character decides: Awaken (7) opens Grade (5) below the top grade and LimitBreak (6) at it.
eManageTab tabFor(const UserCharacterInfo& character, eManageTab wanted) {
    if (wanted < eManageTab::Info || wanted > eManageTab::Awaken) return eManageTab::Info;
    if (wanted < eManageTab::Grade) return wanted;
    return hasTopGrade(character) ? eManageTab::LimitBreak : eManageTab::Grade;
}

}  // namespace

void showInCharacterWindow(UserCharacterPtr character) {
    if (const auto window = character ? windows().PushWindow<PlayerWindow>() : nullptr)
        window->SetData(std::move(character), eManageTab::Info, "");
}

void PlayerWindow::InitView() {
    m_SideMenu->ACT_CLICK_MENU = bound(this, &PlayerWindow::OnClickSideMenu);
    m_PlayerInventory->ACT_Click = bound(this, &PlayerWindow::UpdatePresetScrollView);
    m_PlayerInventory->RefreshView();
}

void PlayerWindow::SetEnterState(const std::string& arg1, const std::string& arg2, const std::string&) {
    SetData(ZorvaneUtil::EnumParse<eManageTab>(arg1), arg2);
}

// Leaving the window keeps m_PlayerData and the tab's name, so a later start shows the same
// character and tab again with current data.
void PlayerWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    if (m_PlayerData) RefreshView();
}

void PlayerWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    m_PanelPlayerInfo->init();
    m_PlayerInventory->Init();
    closeTab();
    // The switches last for one visit only.
    m_DicDuoSkillClickAble.clear();
}

void PlayerWindow::OnRestoreWindow() {
    BaseMainWindow::OnRestoreWindow();
    show(m_CurSubView);
}

void PlayerWindow::SetData(UserCharacterPtr character, eManageTab tab, const std::string& arg0) {
    // The caller's record may be outdated, so the account's own is looked up by serial. If there
    // is none, the window stays as it was.
    const UserCharacterPtr owned = character ? account().userData.GetUserCharacter(character->Sn) : nullptr;
    if (!owned || !owned->m_refCharacterTableData) return;
    m_PlayerData = owned;
    m_PanelPlayerInfo->SetData(m_PlayerData);
    ShowSubMenu(tab, arg0);
    m_PlayerInventory->SetData(owned->Sn, bound(this, &PlayerWindow::OnClickInventoryItem));
    m_PlayerInventory->SetFocusChar(owned->Sn);
}

void PlayerWindow::SetData(eManageTab tab, const std::string& arg0) { SetData(captainOrFirst(), tab, arg0); }

void PlayerWindow::RefreshView() {
    const bool isOwned = m_PlayerData && account().userData.GetUserCharacter(m_PlayerData->Sn);
    // Passing the current tab lets tabFor decide again, so a character that has just reached the
    // top grade moves from Grade to LimitBreak.
    SetData(isOwned ? m_PlayerData : captainOrFirst(), m_eCurSubViewName, "");
    ACT_REFRESH();
}

void PlayerWindow::OnClickInventoryItem(UserCharacterPtr character) {
    m_PlayerData = std::move(character);
    m_PanelPlayerInfo->SetData(m_PlayerData);
    ShowSubMenu(m_eCurSubViewName, "");
    ACT_REFRESH();
}

void PlayerWindow::ShowSubMenu(eManageTab eTab, const std::string& arg0) {
    if (!m_PlayerData) return;
    openTab(tabFor(*m_PlayerData, eTab));
    // The view is missing if it could not be created; the side menu and top bar are updated even
    // so.
    if (m_CurSubView) {
        show(m_CurSubView);
        // The switch is handed over before the character's data, so it is already in place when
        // the tab receives them.
        rememberDuoSkill();
        m_CurSubView->SetData(m_PlayerData, arg0);
        m_CurSubView->ACT_REFRESH = bound(this, &PlayerWindow::RefreshView);
    }
    m_SideMenu->SetData(m_PlayerData, m_eCurSubViewName);
    updateTopBar();
}

// An open tab is reused for another character. The name is stored even if no view comes about, but
// the test for m_CurSubView lets the next call try again.
void PlayerWindow::openTab(eManageTab tab) {
    if (m_CurSubView && tab == m_eCurSubViewName) return;
    closeTab();
    m_eCurSubViewName = tab;
    const engine::Ref<engine::Object> view =
        zvResourceManager::ins()->Instantiate("playerwindow_" + engine::lowerCase(engine::enumName(tab)), m_PanelView,
                                              false, eResourceUseType::OutGame_Common);
    if (view) m_CurSubView = view->get<BasePlayerSubView>();
}

// A tab may be replaced inside its own refresh, so it lives until the end of the frame.
void PlayerWindow::closeTab() {
    if (!m_CurSubView) return;
    // Destruction waits for the end of the frame, so without hiding the old tab would show
    // together with the new one.
    hide(m_CurSubView);
    m_CurSubView->object().destroy();
    m_CurSubView = nullptr;
}

void PlayerWindow::rememberDuoSkill() {
    const auto skills = m_CurSubView->object().get<PlayerWindow_Skill>();
    if (!skills) return;
    // A serial not seen during this visit gets a new entry that is off.
    skills->SetDuoSkill(m_PlayerData->IsDuoSkill() && m_DicDuoSkillClickAble[m_PlayerData->Sn]);
    // The character is read when the switch is used, so the state goes to the one shown at that
    // moment.
    skills->ACT_DuoSkillClickAble = bound(this, [this](bool isOn) { m_DicDuoSkillClickAble[m_PlayerData->Sn] = isOn; });
}

void PlayerWindow::updateTopBar() const {
    if (m_eCurSubViewName == eManageTab::Skill)
        windows().SetTopGoods(GoodsId::SKILL_POINT, GoodsId::GOLD, GoodsId::FREE_BLUE_GEM, false, true, true);
    else
        windows().SetTopGoods(GoodsId::SHOES, GoodsId::GOLD, GoodsId::BLUE_GEM, true, true, true);
    // The enumerator's name is part of the title and tip ids, as it is of the view's name in
    // openTab, so renaming one changes all three lookups.
    const std::string tab(engine::enumName(m_eCurSubViewName));
    windows().UpdateTopBarTitleByLocalizeID("Commodity_TopBar_Player_" + tab);
    windows().UpdateTopBarTipActive("PlayerWindow_" + tab);
}

void PlayerWindow::UpdatePresetScrollView() {
    // Finds something only while the equipment tab is open; with other tabs a click on the strip
    // needs nothing here.
    if (const auto equipment = m_PanelView->getBelow<PlayerWindow_Equip>()) equipment->OnClickBackPanel();
}

}  // namespace zorvane
