/*
 * Gathers the home screen's widgets, click handlers, club battle display and start-up checks in
 * one class. The overrides are the ways in: they draw the screen from account data, wire the
 * buttons and start the checks. Many steps finish in the reply to a request, so what must outlast
 * a single call is kept in the members at the end. Those cover the popups still open and how far
 * the checks have come.
 */
#pragma once

#include <optional>
#include <span>

#include "engine/base/dates.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/grid.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// Declarations are enough here, as these types appear only behind Ref, a reference or a pointer.
// Source files that use their members need the full headers.
class GuideMissionButtonObject;
class LobbyBanners;
class PopupBase;
class Promotion;
class QuestMission;
struct JLobbyBanner;
struct JTutorialData;
struct ResGachaTutorialInfo;
struct ResHighRankGuildList;

// The home screen: who the player is, their captain, and the ways into every area. Each time nothing covers it any
// more, it runs the checks that bring the account up to date and greet the player.
class LobbyWindow : public BaseMainWindow, public RenewedDaily {
    // Names the widget references declared below. The closing popup, the tooltip and the flags of
    // the checks are working state and are not listed.
    FIELDS(LobbyWindow, BaseMainWindow, _accountTitle, _accountSliderExp, _accountSlider, m_BtnChangeName,
           m_Button_TeamMark, m_TeamMarkIcon, m_BG_Special, m_txtBG_Speciail, m_SpecialChar, btn_Story, btn_SubQuest,
           btn_Competition, btn_Challenge, btn_Cheer, btn_Cheat, btn_Character, btn_Team, btn_Friend, btn_Mission,
           btn_Gacha, btn_Shop, btn_Club, btn_Guerilla, btn_GoldenPass, m_buttonGlobalBuff, m_SlotToolTipBuff,
           m_LbGuerillaPackageCount, m_SpeechBubble, m_LbSpeechBubble, m_FxClubStart, m_LbCheer, m_ObjCheerOngoing,
           m_TimedButtons, m_BannerParent, m_Promotion, quest, guideMission)
    HANDLERS(OnClickNotice, OnClickGoogleAchievements, OnClickArbeit, OnClickSecretShop)
public:
    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnDayChange() override;
    bool OnClickBackButton() override;

    // Redraws the level, name, experience and team mark without touching the rest, so it suits a
    // change to the player's own data.
    void UpdateAccountInfo();
    // Static, as it works on the given button alone and needs no lobby.
    static void SetActiveButton(const engine::Ref<engine::Button>& button, bool isActive);

    // For layouts that have such buttons.
    void OnClickNotice();
    void OnClickGoogleAchievements();
    void OnClickArbeit();
    void OnClickSecretShop();

    // Checks that no run includes.
    void CheckSecretShopResetTime(const engine::Action<>& inOnFinish);
    void CheckCrossPromotionInfo(const engine::Action<>& inOnFinish);
    static void CallAchievementList(const engine::Action<>& endListener);

private:
    // Defined in the source file, so rows and columns of the table can change without touching
    // this header.
    struct MenuButton;
    static std::span<const MenuButton> menu();
    void SetWindow();
    void SetButtonEvent();
    void UpdateBackGround();
    void NewIcon();
    void UpdateButtonView();
    void OnGlobalDropEventChanged();

    void OnClickStory();
    void OnClickSubQuest();
    void OnClickChallenge();
    void OnClickCompetition();
    void OnClickClub();
    void OnClickGacha();
    void OnClickCharater();
    void OnClickTeam();
    void OnClickFriend();
    void OnClickShop();
    void OnClickCheatBox();
    void OnClickChangeName();
    void OnClickChangeTeamMark();
    void OnClickMission();
    // Static, so the reply carries just the listener and no pointer to the window.
    static void CallMissionList(const engine::Action<>& endListener);
    void OnClickGuerillaPackage();
    void OnClickGoldenPass();
    void OnClickGlobaBuff();
    void ShowBanners();
    void OnClickBanner(const JLobbyBanner& row);
    static void ShowPackageShopPopup(int id);

    // lobby_club_battle.cpp
    void SetClubBattle();
    void OnClickClubCheer();
    // The list may be null, so the result and the pointer are both tested before it is read.
    void openCheers(int result, const ResHighRankGuildList* clubs);
    void endCheering();

    // lobby_checks.cpp. A check calls what follows when it is done, or ends the run by not calling it.
    using Next = const engine::Action<>&;
    using Check = void (LobbyWindow::*)(Next);
    void CheckWindow();
    // Takes members of the Check type: non-static, returning nothing, with a single Next.
    // UpdateAttendanceView, which also needs an index, cannot stand in a run by itself.
    void runChecks(std::span<const Check> checks);
    // Also called outside a run when the day changes, with SetDragScroll as what follows.
    void CheckGuideMissionList(Next inOnFinish);
    void CheckNoticeWebView(Next callback);
    void CheckAttendance(Next inOnFinish);
    void UpdateAttendanceView(int inIndex, Next inOnFinish);
    void CheckSupporterReward(Next inOnClose);
    void CheckTimPackageReward(Next inOnClose);
    void ShowOfferCount();
    void CheckClubBattleStatus(Next inOnFinish);
    void CheckAthletic(Next inOnFinish);
    // OnDayChange calls this with an empty action, so it has to cope with a Next that holds
    // nothing.
    void CheckGoldenPass(Next inOnFinish);
    void CheckQuestList(Next inOnFinish);
    void endChecks(Next next);
    void ShowNoticeWebView(Next next);
    void SetDragScroll();
    bool CheckTutorial();
    static void TutorialChangeStep(const JTutorialData& step);
    static void CheckResetMara();
    static void ResultGachaTutorialInfo(bool isSuccess, const ResGachaTutorialInfo* info);
    static void FinishTutorialGacha();
    void showTimed(const engine::Ref<engine::Button>& button, bool isShown);

    engine::Ref<engine::Label> _accountTitle, _accountSliderExp;
    engine::Ref<engine::Progress> _accountSlider;
    engine::Ref<engine::Button> m_BtnChangeName, m_Button_TeamMark;
    engine::Ref<engine::Texture> m_TeamMarkIcon;
    engine::Ref<engine::Object> m_BG_Special;
    engine::Ref<engine::Texture> m_txtBG_Speciail, m_SpecialChar;
    engine::Ref<engine::Button> btn_Story, btn_SubQuest, btn_Competition, btn_Challenge, btn_Cheer, btn_Cheat,
        btn_Character, btn_Team, btn_Friend, btn_Mission, btn_Gacha, btn_Shop, btn_Club, btn_Guerilla, btn_GoldenPass,
        m_buttonGlobalBuff;
    engine::Ref<engine::Object> m_SlotToolTipBuff, m_SpeechBubble, m_FxClubStart, m_ObjCheerOngoing;
    engine::Ref<engine::Label> m_LbGuerillaPackageCount, m_LbSpeechBubble, m_LbCheer;
    engine::Ref<engine::Grid> m_TimedButtons;  // those that come and go
    // May be null when the layout has no banners; Init and ShowBanners test it before use.
    engine::Ref<LobbyBanners> m_BannerParent;
    engine::Ref<Promotion> m_Promotion;
    // Tested before a quest banner is followed, so without it such a click does nothing.
    engine::Ref<QuestMission> quest;
    engine::Ref<GuideMissionButtonObject> guideMission;

    // Remembered so that a second press of the back button closes the same popup rather than
    // stacking another.
    engine::Ref<PopupBase> m_PopupApplicationClose;
    // Opened by a click on the buff button and closed by the tooltip's own close action, which
    // reaches it through this member.
    ScopedObject m_TooltipGlobalBuff;
    bool willShowNoticePopup = false;
    bool isSupporterReward = false;
    bool isAttendanceView = false;  // from the attendance popup to the end of its run: other runs stop there
    bool isGuideMissed = false, areChoicesMissed = false;  // the day's answer was an error: the next run asks again
    // The optional keeps two cases apart: no value means nothing is awaited, while a value may
    // still hold an empty Ref.
    std::optional<engine::Ref<PopupBase>> m_awaitedAttendance;  // until its close action has run
};

}  // namespace zorvane
