#include "game/ui/lobby/popup_navi_menu.h"

#include "engine/device/device.h"
#include "game/app/state/user_info.h"
#include "game/ui/equipment/bag/popup_bag.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/lobby/destinations.h"
#include "game/ui/missions/attendance/popup_attendance.h"

namespace zorvane {

COMPONENT(PopupNaviMenu)

namespace {

void openAttendance() {
    if (const auto boards = windows().ShowPopup<PopupAttendance>()) boards->UpdateView(0, false);
}

// It lies over the lobby, which is not entered for that.
void openBag() {
    windows().UpdateTopBar(EWINDOW_NAME::LobbyWindow);
    if (const auto bag = windows().ShowPopup<PopupBag>()) bag->SetData(PopupBag::eTabBag::Equip);
}

bool hasCollectionReward() { return GameManager::ins()->isCollectionReward(); }

bool hasAttendanceChoice() { return GameManager::ins()->IsChoiceAttendanceReward(); }

enum class Closes { Nothing, Menu, Popups, Everything };

struct Way {
    NavigationType type;
    Closes closes;
    void (*open)() = nullptr;
    bool (*isNew)() = nullptr;
};

using enum NavigationType;
constexpr Way kWays[] = {
    {SHOP, Closes::Everything, openShop},
    {COLLECTIONBOOK, Closes::Everything, openWindow<EWINDOW_NAME::CollectionWindow>, hasCollectionReward},
    {PLAYER, Closes::Everything, openPlayers},
    {LOGINBONUS, Closes::Menu, openAttendance, hasAttendanceChoice},
    {FRIENDS, Closes::Everything, openFriends, hasFriendPoints},
    {TEAMEDIT, Closes::Everything, openTeams},
    {MISSION, Closes::Everything, openMissions, hasMissionReward},
    {GATCHA, Closes::Everything, openWindow<EWINDOW_NAME::GachaWindow>},
    {CHAMPIONSHIP, Closes::Everything, openWindow<EWINDOW_NAME::CompetitionWindow>},
    {CHALLENGE, Closes::Everything, openWindow<EWINDOW_NAME::ChallengeWindow>},
    {STORY, Closes::Everything, openWindow<EWINDOW_NAME::StoryWindow>},
    {HOME, Closes::Popups, openWindow<EWINDOW_NAME::LobbyWindow>},
    {INVENTORY, Closes::Everything, openBag},
    {CHAT, Closes::Menu},
    {MAIL, Closes::Menu, openPopup<ePopup::PopupMail>},
    {OPTION, Closes::Nothing, openPopup<ePopup::PopupOption>},
    {CLUB, Closes::Everything, openWindow<EWINDOW_NAME::ClubWindow>},
};

void go(const Way& way, const engine::Ref<PopupBase>& menu) {
    if (way.closes >= Closes::Popups) windows().CloseAllPopup(false);
    if (way.closes == Closes::Everything) windows().ResetAllWindowHistory();
    if (way.open) way.open();
    // Last, so that the window below does not start for a moment in between.
    if (way.closes == Closes::Menu) menu->OnClickClose();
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
    for (const auto& [type, button] : m_listNavigation) {
        if (type == LOCKERROOM) hide(button);
        const Way* way = std::ranges::find(kWays, type, &Way::type);
        if (way == std::end(kWays)) continue;
        engine::show(button->object().find("New"), way->isNew && way->isNew());
        onClick(button, this, [this, way] { go(*way, this); });
    }
    onClick(m_btnBackFrame, this, &PopupBase::OnClickClose);
    onClick(m_BtnClipboard, OnClickClipboard);
}

void PopupNaviMenu::OnClickClipboard() { engine::device().outside.copy(account().userData.teamInfoData.friendCode); }

}  // namespace zorvane
