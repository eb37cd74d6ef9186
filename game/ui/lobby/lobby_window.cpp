/*
 * Draws the home screen from the account's data and turns each click into a window, a popup or a
 * request. One table pairs buttons with their handlers and marks; it is walked to wire the clicks
 * and again to refresh the marks. Entering wires the buttons and draws the club battle, while
 * starting redraws the rest and then begins the checks. A change of day redraws too and asks for
 * fresh shop and friend lists. What is shown depends on shared account and GameManager data that
 * can change under an open lobby, so several handlers test their condition again at the click.
 */
#include "game/ui/lobby/lobby_window.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/motion/particles.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/main_character.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/cheats.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/login/platform_settings.h"
#include "game/login/zorvane_google_login_manager.h"
#include "game/net/requests/arbeit_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/net/requests/mission_requests.h"
#include "game/net/requests/shop_requests.h"
#include "game/net/requests/team_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/destinations.h"
#include "game/ui/lobby/lobby_banners.h"
#include "game/ui/lobby/popup_change_name.h"
#include "game/ui/lobby/promotion.h"
#include "game/ui/lobby/tool_tip_global_buff.h"
#include "game/ui/missions/task_buttons.h"
#include "game/ui/shop/gacha/gacha_window.h"
#include "game/ui/shop/packages/popup_shop_package.h"
#include "game/ui/shop/packages/popup_time_package.h"
#include "game/ui/shop/secretshop/secret_shop_window.h"
#include "game/ui/shop/shop/shop_window.h"
#include "game/ui/team/popup_change_team_mark.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;
using engine::Ref;

COMPONENT(LobbyWindow)

namespace {

bool hasClubReward() { return account().club.isNewIcon(); }

bool hasPassReward() {
    return GameManager::ins()->IsGoldenPassNewReward() || GameManager::ins()->IsGoldenPassMissionReward();
}

// A layout may lack the button, in which case nothing happens.
void showPart(const Ref<engine::Button>& button, std::string_view part, bool shown) {
    if (button) engine::show(button->object().find(part), shown);
}

}  // namespace

// One row of the menu table. It holds pointers to members rather than to objects, so a single
// constant table serves whichever lobby applies it with this->*.
struct LobbyWindow::MenuButton {
    Ref<engine::Button> LobbyWindow::*button;
    void (LobbyWindow::*click)();
    bool (*isNew)() = nullptr;  // shows its child "New"
};

// SetButtonEvent and NewIcon both walk these rows, so a button added here gets its click and, if
// it names a test, its mark without further code.
std::span<const LobbyWindow::MenuButton> LobbyWindow::menu() {
    using Lobby = LobbyWindow;
    // Static, because the returned span merely points at the rows and has to outlive this call.
    static constexpr MenuButton kMenu[] = {
        {&Lobby::btn_Story, &Lobby::OnClickStory},
        {&Lobby::btn_SubQuest, &Lobby::OnClickSubQuest},
        {&Lobby::btn_Challenge, &Lobby::OnClickChallenge},
        {&Lobby::btn_Competition, &Lobby::OnClickCompetition},
        {&Lobby::btn_Character, &Lobby::OnClickCharater},
        {&Lobby::btn_Team, &Lobby::OnClickTeam},
        {&Lobby::btn_Mission, &Lobby::OnClickMission, hasMissionReward},
        {&Lobby::btn_Friend, &Lobby::OnClickFriend, hasFriendPoints},
        {&Lobby::btn_Club, &Lobby::OnClickClub, hasClubReward},
        {&Lobby::btn_Shop, &Lobby::OnClickShop},
        {&Lobby::btn_Gacha, &Lobby::OnClickGacha},
        {&Lobby::btn_GoldenPass, &Lobby::OnClickGoldenPass, hasPassReward},
        {&Lobby::btn_Guerilla, &Lobby::OnClickGuerillaPackage},
        {&Lobby::btn_Cheer, &Lobby::OnClickClubCheer},
        {&Lobby::btn_Cheat, &Lobby::OnClickCheatBox},
        {&Lobby::m_BtnChangeName, &Lobby::OnClickChangeName},
        {&Lobby::m_Button_TeamMark, &Lobby::OnClickChangeTeamMark},
        {&Lobby::m_buttonGlobalBuff, &Lobby::OnClickGlobaBuff},
    };
    return kMenu;
}

// The click action is set before the first banners are handed over, so they have a handler from
// the start.
void LobbyWindow::Init() {
    _windowName = EWINDOW_NAME::LobbyWindow;
    GameManager::ins()->onGlobalDropEventChanged.connect(this, [this] { OnGlobalDropEventChanged(); });
    if (m_BannerParent)
        m_BannerParent->ACT_CLICK = bound(this, [this](const JLobbyBanner& row) { OnClickBanner(row); });
    ShowBanners();
}

void LobbyWindow::ShowBanners() {
    if (m_BannerParent) m_BannerParent->SetBanner(currentBanners());
}

void LobbyWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    if (const auto chat = zvChatManager::Instance()) chat->ConnectChat();
    // The post is left alone until the team info has been filled in.
    if (account().userData.teamInfoData.m_isInit) GameManager::ins()->UpdatePost();
    SetButtonEvent();
    SetClubBattle();
}

void LobbyWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // The screen is drawn from the data at hand before the checks start, so it does not wait for
    // them. Without initialised team info no checks run.
    SetWindow();
    if (account().userData.teamInfoData.m_isInit) CheckWindow();
}

// The first press opens the closing popup and a second press closes it again. A popup already
// doomed counts as gone, so a new one is opened. The answer is true either way.
bool LobbyWindow::OnClickBackButton() {
    if (m_PopupApplicationClose && !m_PopupApplicationClose->object().doomed())
        m_PopupApplicationClose->OnClickClose();
    else
        m_PopupApplicationClose = windows().ShowPopupApplicationClose();
    return true;
}

// The greetings of the new day wait until the player next comes to the lobby.
void LobbyWindow::OnDayChange() {
    SetWindow();
    ShowBanners();
    // An empty action is passed, as no other step hangs on this check here.
    CheckGoldenPass({});
    CheckGuideMissionList(bound(this, &LobbyWindow::SetDragScroll));
    // The reply touches shared package data and not the window, so nothing of the lobby is
    // captured. A missing list leaves the packages as they were.
    testPhotonServer::RequestShopList([](int, int, const ResShopList* list) {
        if (list) renewPackages(entriesOf(*list, ShopType::Package));
    });
    // The window's share of the work is wrapped on its own, so the reply below can carry it
    // without capturing the window pointer.
    const engine::Action<> showMarks = bound(this, &LobbyWindow::NewIcon);
    testPhotonServer::RequestFriendList([showMarks](int result, int, const ResFriendList* friends) {
        // An error or a missing list keeps the old friend data. Otherwise the data is stored
        // first, since the marks and the navigation buttons are redrawn after it.
        if (result != 0 || !friends) return;
        account().friendData.SetData(*friends);
        showMarks();
        windows().UpdateNaviButton();
    });
}

void LobbyWindow::SetWindow() {
    UpdateAccountInfo();
    UpdateBackGround();
    NewIcon();
    UpdateButtonView();
}

void LobbyWindow::SetButtonEvent() {
    for (const MenuButton& row : menu()) onClick(this->*row.button, this, row.click);
    // The signal connected in Init reports later changes; this call shows the state that holds
    // now.
    OnGlobalDropEventChanged();
    show(btn_Cheat, allowsCheats());
    // This hides the button when there are no packages, but a filled list does not bring it back
    // here.
    if (account().timePackageData.GetTimePackageList().empty()) showTimed(btn_Guerilla, false);
}

void LobbyWindow::UpdateAccountInfo() {
    const TeamInfoData& player = account().userData.teamInfoData;
    // The name is escaped so that brackets typed by the player appear as text and are not read as
    // colour tags like the one around the level.
    setText(_accountTitle, format("[80FF8B]Lv.{0}[-] {1}", player.Level, engine::escapeMarkup(player.Name)));

    // The top level is recognised by the missing row for the next one. If the player is at level
    // 50 and no row has CurrentLv 51, the bar is full and the label shows the maximum text. Below
    // the top, a share of 0.5 fills half the bar and reads 50%.
    const bool isAtTop = !tables().first<TABLEDATA::JAccountInfo>("CurrentLv", player.Level + 1);
    const float share = isAtTop ? 1 : ZorvaneDataStorage::GetUserExpPercent(player.Exp);
    setText(_accountSliderExp, isAtTop ? GetUIText("Commodity_Max") : format("{0}%", engine::toInt(share * 100)));
    setValue(_accountSlider, share);

    // A mark id without a row keeps the picture already shown.
    if (const auto mark = tables().first<TABLEDATA::JTeamMark>("Id", player.TeamMark))
        replacePicture(m_TeamMarkIcon, mark->IconName);
}

// Without a captain, or without a table row for that character, it leaves early and the present
// background stays.
void LobbyWindow::UpdateBackGround() {
    const UserCharacterPtr captain = mainCharacter();
    if (!captain) return;
    const auto row = tables().first<TABLEDATA::JCharacter>("Id", captain->CharacterId);
    if (!row) return;
    show(m_BG_Special);
    loadInto(m_txtBG_Speciail, row->CharBackground);
    replacePicture(m_SpecialChar, row->CharCutSceneResource);
}

// Sets each mark on or off by asking its test again, so calling it repeatedly does no harm. Rows
// without a test are skipped.
void LobbyWindow::NewIcon() {
    for (const MenuButton& row : menu())
        if (row.isNew) showPart(this->*row.button, "New", row.isNew());
}

// Buttons in the m_TimedButtons grid should be shown and hidden through here: a bare show would
// change the button without arranging the others around it.
void LobbyWindow::showTimed(const Ref<engine::Button>& button, bool isShown) {
    show(button, isShown);
    if (m_TimedButtons) m_TimedButtons->arrange();
}

// Also called by handlers that find their pass or buff ended, which is how a stale button
// disappears after a click.
void LobbyWindow::UpdateButtonView() {
    show(btn_GoldenPass, GameManager::ins()->isOpenGoldenPass());
    showTimed(m_buttonGlobalBuff, !GameManager::ins()->ListGlobalBuff().empty());
}

void LobbyWindow::OnGlobalDropEventChanged() {
    showPart(btn_Story, "event", GameManager::ins()->isRunningGlobalDropEvent);
}

// Particle effects below the button are switched along with it, since enabling the button is a
// separate step. A null button is ignored.
void LobbyWindow::SetActiveButton(const Ref<engine::Button>& button, bool isActive) {
    if (!button) return;
    ZorvaneUtil::SetButtonEnable(button, isActive);
    for (const auto& effect : button->object().allBelow<engine::Particles>()) show(effect, isActive);
}

void LobbyWindow::OnClickStory() { windows().PushWindow(EWINDOW_NAME::StoryWindow); }
void LobbyWindow::OnClickSubQuest() { windows().PushWindow(EWINDOW_NAME::SubQuestWindow); }
void LobbyWindow::OnClickChallenge() { windows().PushWindow(EWINDOW_NAME::ChallengeWindow); }
void LobbyWindow::OnClickCompetition() { windows().PushWindow(EWINDOW_NAME::CompetitionWindow); }
void LobbyWindow::OnClickClub() { windows().PushWindow(EWINDOW_NAME::ClubWindow); }
void LobbyWindow::OnClickGacha() { openDraws(); }
void LobbyWindow::OnClickCharater() { openPlayers(); }
void LobbyWindow::OnClickTeam() { openTeams(); }
void LobbyWindow::OnClickFriend() { openFriends(); }
void LobbyWindow::OnClickShop() { ShopWindow::Open(0); }
void LobbyWindow::OnClickCheatBox() { windows().ShowPopup(ePopup::CheatBox); }

void LobbyWindow::OnClickChangeName() {
    if (const auto popup = windows().ShowPopup<PopupChangeName>()) popup->UpdateView();
}

void LobbyWindow::OnClickChangeTeamMark() {
    const auto popup = windows().ShowPopup<PopupChangeTeamMark>();
    if (!popup) return;
    // The second number is the result. The header is redrawn on 0 alone, so a refused change
    // leaves the old mark on screen.
    const OnStatus redraw = bound(this, [this](int, int result) {
        if (result == 0) UpdateAccountInfo();
    });
    popup->SetData(account().userData.teamInfoData.TeamMark);
    popup->ACT_CHANGE = [redraw](int markId) { testPhotonServer::RequestChangeTeamMark(markId, redraw); };
}

void LobbyWindow::OnClickMission() {
    // When TimeCheck says so, the list is requested first and the missions open after the reply;
    // otherwise they open at once from the stored data.
    if (account().missionData.m_clientMissionData.TimeCheck()) return CallMissionList(openMissions);
    openMissions();
}

// The listener runs even when the reply is missing, so a failed request still opens the missions,
// with the data held before.
void LobbyWindow::CallMissionList(const engine::Action<>& endListener) {
    testPhotonServer::RequestMissionList([endListener](int, int, const ResMissionList* reply) {
        if (reply) account().missionData.Refresh(reply->missionList);
        endListener();
    });
}

void LobbyWindow::OnClickGuerillaPackage() {
    // The packages may have run out since the button was drawn, so the click explains this and
    // takes the button away.
    if (account().timePackageData.GetTimePackageList().empty()) {
        toast("TimePackageNotUse");
        return showTimed(btn_Guerilla, false);
    }
    if (const auto popup = windows().ShowPopup<PopupTimePackageList>()) popup->SetInfo();
}

void LobbyWindow::OnClickGoldenPass() {
    // The cast to void drops the result of PushWindow, which lets the line return from a void
    // method.
    if (GameManager::ins()->isOpenGoldenPass()) return void(windows().PushWindow(EWINDOW_NAME::GoldenPassWindow));
    toast("GoldenPass_Season_Pass_ToasMsg_Ended");
    UpdateButtonView();
}

void LobbyWindow::OnClickGlobaBuff() {
    // If the last buff has ended, there is nothing to list; the redraw hides the button instead.
    if (GameManager::ins()->ListGlobalBuff().empty()) return UpdateButtonView();
    const Ref<engine::Object> made = m_TooltipGlobalBuff.open("ToolTipGlobalBuff", m_SlotToolTipBuff);
    const auto toolTip = made ? made->get<ToolTipGlobalBuff>() : nullptr;
    if (!toolTip) return;
    toolTip->SetView();
    // Buffs can end while the tooltip is open, so closing it also brings the buttons up to date.
    toolTip->ACT_CLOSE = bound(this, [this] {
        m_TooltipGlobalBuff.close();
        UpdateButtonView();
    });
}

void LobbyWindow::OnClickNotice() { engine::device().outside.open(platformSettings.communityPage); }

void LobbyWindow::OnClickGoogleAchievements() { ZorvaneGoogleLoginManager::Instance()->OnShowAchievement(); }

void LobbyWindow::OnClickArbeit() {
    // A locked area stops here with a toast, before any request is sent.
    if (!GameManager::ins()->CheckContentsOpen("Arbeit")) return toast("ToastMsg_OpenCondition_Clear_Story_Easy_1_22");
    // The window opens once the reply arrives, whatever its result.
    testPhotonServer::RequestArbeitInfo([](int, int) { windows().PushWindow(EWINDOW_NAME::ArbeitWindow); });
}

void LobbyWindow::OnClickSecretShop() {
    // The window is pushed only after a list has come, so a failed request leaves the player in
    // the lobby.
    testPhotonServer::RequestSecretShopList([](const ResSecretShopList* list) {
        if (!list) return;
        if (const auto shop = windows().PushWindow<SecretShopWindow>()) shop->SetData(*list);
    });
}

// The row's LinkType selects the target. Web reads StringValue as the address, while draws,
// packages and quests take their number from Value.
void LobbyWindow::OnClickBanner(const JLobbyBanner& row) {
    // A banner may have passed its time while on screen. The click then refreshes the banners
    // instead of following the link.
    if (!isShownNow(row)) return ShowBanners();
    switch (ZorvaneUtil::EnumParse<BannerType>(row.LinkType)) {
        case BannerType::Web:
            engine::device().outside.open(row.StringValue);
            break;
        case BannerType::Gacha:
            if (const auto gacha = windows().PushWindow<GachaWindow>()) gacha->SetData(row.Value);
            break;
        case BannerType::Package:
            ShowPackageShopPopup(row.Value);
            break;
        case BannerType::Quest:
            if (quest) quest->OnClickBannerQuest(row.Value);
            break;
        case BannerType::GoldenPass:
            // Unlike the pass button, a banner for a closed pass does nothing and shows no toast.
            if (GameManager::ins()->isOpenGoldenPass()) windows().PushWindow(EWINDOW_NAME::GoldenPassWindow);
            break;
        default:
            break;
    }
}

void LobbyWindow::ShowPackageShopPopup(int id) {
    // Until shop data is stored, the click has no effect; no request is made for it here.
    if (const auto list = GameManager::ins()->ShopInfoData) offerPackagePage(entriesOf(*list, ShopType::Package), id);
}

}  // namespace zorvane
