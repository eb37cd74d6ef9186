/*
 * Turns the layout's list of typed buttons into a working menu. At its start each button is looked
 * up by type in one table, which gives it a click handler and, for some, a test that decides
 * whether its "New" mark shows. Most handlers first clear the open popups and the window history
 * and then open their goal, while a few open a popup over what is there. A new goal needs a row in
 * the table as well as a button in the layout.
 */
#include "game/ui/lobby/popup_navi_menu.h"

#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/ui/equipment/bag/popup_bag.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/destinations.h"
#include "game/ui/missions/attendance/popup_attendance.h"
#include "game/ui/shop/shop/shop_window.h"

namespace zorvane {

COMPONENT(PopupNaviMenu)

namespace {

bool hasCollectionReward() { return GameManager::ins()->isCollectionReward(); }
bool hasAttendanceChoice() { return GameManager::ins()->IsChoiceAttendanceReward(); }

void closeEverything() {
    windows().CloseAllPopup(false);
    windows().ResetAllWindowHistory();
}

void jumpTo(EWINDOW_NAME window) {
    // The history is reset before the push, so that the reset cannot take the new window's own
    // entry with it.
    closeEverything();
    windows().PushWindow(window);
}

}  // namespace

void PopupNaviMenu::Init() {
    PopupBase::Init();
    setText(m_UserId, account().userData.teamInfoData.friendCode);
}

void PopupNaviMenu::started() {
    PopupBase::started();
    InitViewMenu();
}

void PopupNaviMenu::InitViewMenu() {
    using enum NavigationType;
    using Menu = PopupNaviMenu;
    // The rows are found by type, so their order is free. Without an isNew the mark stays hidden.
    static constexpr struct Way {
        NavigationType type;
        void (Menu::*click)();
        bool (*isNew)() = nullptr;
    } kWays[] = {
        {SHOP, &Menu::OnClickShop},
        {COLLECTIONBOOK, &Menu::OnClickCollection, hasCollectionReward},
        {PLAYER, &Menu::OnClickMenuPlayer},
        {LOGINBONUS, &Menu::OnClickLoginBounus, hasAttendanceChoice},
        {FRIENDS, &Menu::OnClickMenuFriend, hasFriendPoints},
        {TEAMEDIT, &Menu::OnClickMenuTeam},
        {MISSION, &Menu::OnClickMenuMission, hasMissionReward},
        {GATCHA, &Menu::OnClickGacha},
        {CHAMPIONSHIP, &Menu::OnClickCompetition},
        {CHALLENGE, &Menu::OnClickChallenge},
        {STORY, &Menu::OnClickStory},
        {HOME, &Menu::OnClickMenuHome},
        {INVENTORY, &Menu::OnClickInventory},
        {CHAT, &Menu::OnClickChat},
        {MAIL, &Menu::OnClickMail},
        {OPTION, &Menu::OnClickMenuOption},
        {CLUB, &Menu::OnClickClub},
    };
    for (const auto& [type, button] : m_listNavigation) {
        // Hidden whatever the layout says; it has no row either.
        if (type == LOCKERROOM) hide(button);
        const Way* way = std::ranges::find(kWays, type, &Way::type);
        // COUPON, GOOGLELOGIN and RAID have no row: such a button keeps its look, but gets no
        // handler here.
        if (way == std::end(kWays)) continue;
        // The test for null comes first, so a row without isNew, such as GATCHA, is not called and
        // gives false.
        engine::show(button->object().find("New"), way->isNew && way->isNew());
        onClick(button, this, way->click);
    }
    onClick(m_btnBackFrame, this, &PopupBase::OnClickClose);
    onClick(m_BtnClipboard, OnClickClipboard);
}

void PopupNaviMenu::OnClickCollection() { jumpTo(EWINDOW_NAME::CollectionWindow); }
void PopupNaviMenu::OnClickCompetition() { jumpTo(EWINDOW_NAME::CompetitionWindow); }
void PopupNaviMenu::OnClickChallenge() { jumpTo(EWINDOW_NAME::ChallengeWindow); }
void PopupNaviMenu::OnClickStory() { jumpTo(EWINDOW_NAME::StoryWindow); }
void PopupNaviMenu::OnClickClub() { jumpTo(EWINDOW_NAME::ClubWindow); }

// The closing is handed to Open() and not done here beforehand, unlike in the handlers below.
void PopupNaviMenu::OnClickShop() { ShopWindow::Open(0, &closeEverything); }

void PopupNaviMenu::OnClickGacha() {
    closeEverything();
    openDraws();
}

void PopupNaviMenu::OnClickMenuPlayer() {
    closeEverything();
    openPlayers();
}

void PopupNaviMenu::OnClickMenuFriend() {
    closeEverything();
    openFriends();
}

void PopupNaviMenu::OnClickMenuTeam() {
    closeEverything();
    openTeams();
}

void PopupNaviMenu::OnClickMenuMission() {
    closeEverything();
    openMissions();
}

// Closes the popups but, unlike jumpTo(), does not reset the history itself.
void PopupNaviMenu::OnClickMenuHome() {
    windows().CloseAllPopup(false);
    windows().PushWindow(EWINDOW_NAME::LobbyWindow);
}

// The bag lies over the lobby, which is not entered for that.
void PopupNaviMenu::OnClickInventory() {
    closeEverything();
    // No window is pushed here, so the top bar has to be switched by hand.
    windows().UpdateTopBar(EWINDOW_NAME::LobbyWindow);
    if (const auto bag = windows().ShowPopup<PopupBag>()) bag->SetData(PopupBag::eTabBag::Equip);
}

// The menu closes last, here and for the mail, so that the window below does not start for a moment in between.
void PopupNaviMenu::OnClickLoginBounus() {
    UpdateAttendanceView(0);
    OnClickClose();
}

void PopupNaviMenu::UpdateAttendanceView(int index) {
    if (const auto boards = windows().ShowPopup<PopupAttendance>()) boards->UpdateView(index, false);
}

void PopupNaviMenu::OnClickMail() {
    OnClickClose();
    openMail();
}

void PopupNaviMenu::OnClickChat() { OnClickClose(); }

// The options open over the menu, which is not closed here.
void PopupNaviMenu::OnClickMenuOption() { windows().ShowPopup(ePopup::PopupOption); }

void PopupNaviMenu::OnClickClipboard() { engine::device().outside.copy(account().userData.teamInfoData.friendCode); }

}  // namespace zorvane
