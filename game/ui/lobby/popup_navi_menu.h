/*
 * Describes a menu whose entries are data: the layout lists pairs of a type and a button, and the
 * type alone decides what the button does. Init() fills in the player's code, and started() then
 * wires the entries. Adding a goal takes a type, a handler and a row in InitViewMenu()'s table.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

ENUM(NavigationType, SHOP = 0, COLLECTIONBOOK = 1, PLAYER = 2, LOGINBONUS = 3, FRIENDS = 4, TEAMEDIT = 5, COUPON = 6,
     MISSION = 7, GATCHA = 8, CHAMPIONSHIP = 9, CHALLENGE = 10, STORY = 11, HOME = 12, INVENTORY = 13, CHAT = 14,
     MAIL = 15, GOOGLELOGIN = 16, OPTION = 17, CLUB = 18, RAID = 19, LOCKERROOM = 20)

// The top bar's menu: from anywhere to anywhere. A window that it opens has only the lobby behind it.
class PopupNaviMenu : public PopupBase {
    FIELDS(PopupNaviMenu, PopupBase, m_btnBackFrame, m_listNavigation, m_UserId, m_BtnClipboard)
public:
    struct NavigationInfo {
        // An entry whose type is left out acts as the way home.
        NavigationType m_Type = NavigationType::HOME;
        engine::Ref<engine::Button> m_Btn;  // its child "New" shows while something waits there
        FIELDS(NavigationInfo, void, m_Type, m_Btn)
    };

    void Init() override;
    void started() override;

private:
    void InitViewMenu();
    void OnClickShop();
    void OnClickCollection();
    void OnClickMenuPlayer();
    void OnClickLoginBounus();
    void OnClickMenuFriend();
    void OnClickMenuTeam();
    void OnClickMenuMission();
    void OnClickGacha();
    void OnClickCompetition();
    void OnClickChallenge();
    void OnClickStory();
    void OnClickMenuHome();
    void OnClickInventory();
    void OnClickChat();
    void OnClickMail();
    void OnClickMenuOption();
    void OnClickClub();
    static void OnClickClipboard();
    static void UpdateAttendanceView(int index);

    engine::Ref<engine::Button> m_btnBackFrame, m_BtnClipboard;
    // May lack types or hold them in any order. An entry whose type has a handler must have its
    // button, which is used without a test.
    std::vector<NavigationInfo> m_listNavigation;
    engine::Ref<engine::Label> m_UserId;
};

}  // namespace zorvane
