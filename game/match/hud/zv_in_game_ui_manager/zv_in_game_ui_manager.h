#pragma once

#include <any>

#include "engine/objects/callbacks.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/common/singletons.h"
#include "game/match/combat/combat_types.h"
#include "game/match/hud/ui_guild_damage_meter_struct.h"
#include "game/match/hud/zv_in_game_ui_gauge_skill_object.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/turns/turn_types.h"
#include "game/tables/row.h"
#include "game/ui/framework/zv_back_button_manager.h"

namespace engine {
class Slider;
class Toggle;
}  // namespace engine

namespace zorvane {

class BossAIMark;
class PopupBase;
class PopupGamePause;
class PopupRepeatBattleReady;
class PopupUserLevelUp;
class UIIconTitleValuePatternObject;
class ZVInGameManager;
class ZVInGamePlayingManager;
class ZVInGameTeamController;
class ZVInGameTeamManager;
class ZVInGameTimer;
class ZVInGameUIAutoBattleProgressObject;
class ZVInGameUIAwayTicket;
class ZVInGameUICharacterStatus;
class ZVInGameUICharSkillCutListObject;
class ZVInGameUIDamageStatus;
class ZVInGameUIIntroObject;
class ZVInGameUIResultPopupBaseObject;
class ZVInGameUIResultPopupObject_4;
class ZVInGameUIResultPopupObject_Story;
class ZVInGameUISkillToolTip;
class ZVInGameUISkillToolTipMulti;
class zvPopupBase;
class zvPopupStoryDialog;
struct AwayGameTicket;
struct JAIData;
struct JSupporterCheerData;
struct ResAthleticEnd;
struct ResGuildBattleEnd;
struct ResMainLeagueBattleEnd;
struct ResRaidBattleEnd;
struct ResRelayGameStageBattleEnd;
struct ResultPageInfo;
struct UserItemData;
struct RewardDatabase;
struct ZVInGameSkillDataStruct;

ENUM(SupporterCheerType, None = 0, Dodge = 1, PerfectCatch = 2, Steal = 3, GetOut = 4, Out = 5)
ENUM(eGaugeSkillButtonType, None = 0, TeamPassSkill = 1)
ENUM(StoryIngameType, None = 0, Start = 1, Result = 2)

// The HUD of a match: finds its panels and widgets in the scene, and shows on them what the match tells it. It has no
// work of its own in a frame. A widget that the scene lacks is passed over. Each group of operations names its file.
class ZVInGameUIManager : public MonoSingletonForOneScene<ZVInGameUIManager> {
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using PatternRef = engine::Ref<UIIconTitleValuePatternObject>;
    using TeamRef = engine::Ref<ZVInGameTeamController>;
    using GaugeRef = engine::Ref<ZVInGameUIGaugeSkillObject>;
    using GaugeStatus = ZVInGameUIGaugeSkillObject::eStatusType;
    using StripsRef = engine::Ref<ZVInGameUICharSkillCutListObject>;
    using Done = engine::Action<>;

    static constexpr float STANDARD_WIDTH = 1280;
    static constexpr float STANDARD_HEIGHT = 720;
    static constexpr int Max_GameSpeedValue = 2;

    struct InitParams {
        ObjectRef UIRootObject, UIGamePlayParentObject, UIPopupParentObject;
        FIELDS(InitParams, void, UIRootObject, UIGamePlayParentObject, UIPopupParentObject)
    };
    // A control that is not to be used stays in sight and refuses.
    struct UINoUseSwitch {
        bool isNoUsePause = false, isNoUseFastPlay = false, isNoUseAutoPlay = false, isNoUseAutoSkillSkip = false,
             isNoUseExit = false;
        bool isNoShowPause = false, isNoShowFastPlay = false, isNoShowAutoPlay = false, isNoShowAutoSkillSkip = false,
             isNoShowExit = true;
        FIELDS(UINoUseSwitch, void, isNoUsePause, isNoUseFastPlay, isNoUseAutoPlay, isNoUseAutoSkillSkip, isNoUseExit,
               isNoShowPause, isNoShowFastPlay, isNoShowAutoPlay, isNoShowAutoSkillSkip, isNoShowExit)
    };
    struct PopupObjStruct {
        ObjectRef popupObject;
    };
    struct ManagerInfo {
        engine::Ref<ZVInGameManager> gameMgr;
        engine::Ref<ZVInGamePlayingManager> playingMgr;
        engine::Ref<ZVInGameTeamManager> teamMgr;
        UINoUseSwitch noUseSwitch;
        std::vector<PopupObjStruct> popupObjList;  // destroyed by `Clear`
        FIELDS(ManagerInfo, void, noUseSwitch)
    };
    struct UIInfo {
        ObjectRef UIRootObject, UIGamePlayParentObject, UIGameStartBattleInfo;
        ObjectRef UIGamePlayTopParentObject, UIGamePlayTopRightParentObject, UIGamePlayTopLeftParentObject,
            UIGamePlayBottomParentObject;
        ObjectRef UIPopupParentObject, UIPopupParent_RB, UIPopupParent_LB;  // and its lower corners
    };

    bool isUsed = true;
    InitParams initParams;
    ManagerInfo info;
    UIInfo uiInfo;
    bool isActiveGameSpeed = false;
    bool isGameSpeedAble = false;  // the player may change the speed now

    // What lies over the match, at its start and its end.
    engine::Ref<zvPopupStoryDialog> popupStoryDialog;
    engine::Ref<ZVInGameUIResultPopupObject_Story> gameResultPopup;
    std::shared_ptr<ResultPageInfo> gameResultPopupInfo;  // made anew when play ends
    engine::Ref<ZVInGameUIResultPopupObject_4> gameClearPopup;
    engine::Ref<PopupUserLevelUp> popupLevelUp;
    bool isFinishUserLevelUp = false;
    engine::Ref<ZVInGameUIAwayTicket> awayTicketObject;
    engine::Ref<PopupRepeatBattleReady> UIRepeatBattlePopup;
    std::shared_ptr<ZVInGameTimer> autoNextStageWaittingTimer;  // before the next match of a series

    // zv_in_game_ui_manager.cpp: set-up, life cycle and the panels.
    void created() override;
    void destroyed() override;
    void InitUI();
    void OnGameOpen();
    void ResetGame();  // for another match in the same scene
    void Clear();
    void DoShowAnimationGamePlayingTopMenu(bool inBool, float inTime);  // slides all of the HUD in or out
    void DoShowAnimationScoreBoard(bool inBool, float inTime);
    void DoShowAnimationDamageStatus(bool inBool, float inTime);
    void DoShowAnimationTopBordGruop_Guild_Damage(bool inBool, float inTime);
    void DoShowGamePlayingTopMenu(bool inBool) { engine::show(uiInfo.UIGamePlayTopParentObject, inBool); }
    void DoShowStartBattleInfo(bool inBool) { engine::show(uiInfo.UIGameStartBattleInfo, inBool); }
    void DoShowScoreBoard(bool inBool) { engine::show(UIScoreBoardParentObject, inBool); }
    void DoShowDamageStatus(bool inBool);
    void DoShowTopBordGruop_Guild_Damage(bool inBool) { engine::show(UITopBoardGroupParent, inBool); }
    // Keeps a place as far from its side of a wide screen as it is at 16:9.
    static engine::Vec3 GetModifiedPositionByWidth(engine::Vec3 position);
    void UpdateViewTopLeftStageName();
    void UpdateViewTopLeftTeamIndex();
    void UpdateLeagueAutoMode();
    void AddPopupObj(const ObjectRef& obj);
    void SubPopupObj(const ObjectRef& obj);
    void SetViewLoadingBG(std::string_view inName);
    void DoShowLoadingProgressText(std::string_view inText);
    void DoShowLoadingProgressPercent(int inValue, int inValueMax);
    void DoRemoveLoadingBG();

    // score_board.cpp: how the match stands.
    void SetGamePlayingTime(float inSecound);
    PatternRef GetTeamInfoUIPatternObject(int inTeamNo) const;
    void UpdateViewTeamInfo(int teamNo, const TeamRef& team);
    void SetTeamCharCount(int teamNo, int count);
    void UpdateSupporterInfo(int teamNo, const TeamRef& team);
    void DoShowSupporterCheer(int teamNo, SupporterCheerType type);
    void SetGuildDamageValue(float value) { UIGuildDamageMeter.SetCurDamageValue(value); }
    void InitCharacterStatus(const TeamRef& myTeam, const TeamRef& enemyTeam);
    void UpdateCharacterStatus();
    void UpdateCharacterStatusEnemy();
    void RedrawCharacterStatus();
    void InitDamageStatus(const TeamRef& myTeam);
    void UpdateDamageStatus(int64_t charSn, float damage);

    // controls.cpp: auto play, speed, pause, exit, chat, the target button and the back key.
    void UpdateNoUseSwitch();
    void AddClickEventUIToggle_AutoPlay(engine::Action<bool> inOnChange);
    void AddClickEventUIToggle_GameSpeed(engine::Action<eBattleSpeed> inOnChange);
    void AddClickEventUIToggle_Pause(Done inOnChange);
    void AddClickEventUIToggle_Exit(engine::Action<bool> inOnChange);
    void OnClickEventUIToggle_AutoPlay(const Done& inOnFinish);
    void OnClickEventUIToggle_GameSpeed(const engine::Action<eBattleSpeed>& inOnFinish);
    void OnClickEventUIToggle_Pause(const Done& inOnFinish);
    void OnClickEventUIToggle_Exit(const Done& inOnFinish);
    void DoShowUIToggle_AutoPlay(bool inBool);
    void DoShowUIToggle_GameSpeed(bool inBool) { engine::show(Btn_GameSpeed, inBool); }
    void DoShowUIToggle_SpeedEffect(bool inBool) { engine::show(gameSpeedSprite, inBool); }
    void DoShowUIToggle_Pause(bool inBool);
    void DoShowUIToggle_Exit(bool inBool);
    void SetUIToggle_AutoPlay(bool inBool);
    void SetUIToggle_GameSpeed(eBattleSpeed speed, bool inShowToast);
    void SetUIToggle_Exit(bool inBool);
    engine::Ref<PopupGamePause> DoShowPopupPause(bool inBool, Done inOnClickClose);  // none once it is closed
    static std::string GetPauseDesc();
    void OnClickChat();
    void ClosePopupChat();
    void SetVisibleSkillToolTip(bool inIsVisible, const ZVInGameSkillDataStruct* skill = nullptr,
                                std::string_view inIconResourceName = {}, bool inShowLevel = false);
    PatternRef UITargetChangeButton();
    void SetOnClickTargetChangeButton(Done onClick);
    void DoTestClickTargetChangeButton();
    void ChangeSafeArea();
    bool ProcessBackKey();

    // team_pass_button.cpp. Only a team that may use the skill has its gauge changed.
    GaugeRef UITeamPassSkillGaugeSkillObject();
    GaugeRef GetGaugeSkillButton(eGaugeSkillButtonType type);
    bool IsTeamPassSkillUsable() const;
    bool CheckAbleGaugeSkillButton(eGaugeSkillButtonType type) const;
    void SetGaugeSkillData(eGaugeSkillButtonType type);  // the skill's icon
    void SetGaugeSkillButton_GaugeMax(eGaugeSkillButtonType type, int value);
    void SetGaugeSkillButton_Gauge(eGaugeSkillButtonType type, int value, GaugeStatus status);
    void AddGaugeSkillButton_Gauge(eGaugeSkillButtonType type, int amount);
    void DoActionGaugeSkillButton_Clear(eGaugeSkillButtonType type);
    void DoActionGaugeSkillButton_Status(eGaugeSkillButtonType type, GaugeStatus status);
    void UpdateGaugeSkillButton(eGaugeSkillButtonType type);
    void SetTeamPassSkillGaugeMax(int value);
    void SetTeamPassSkillGauge(int value, GaugeStatus status);
    void DoActiveTeamPassSkillGauge(bool active);
    void ResetTeamPassSkillGauge();

    // boss_panels.cpp
    bool ShowBossInfo() const;  // whether this match has the panel
    void SetBossInfo();
    void UpdateBossInfo();
    void UpdateBossAIMarkHealth(const JAIData* aiData);  // lights the marks that are reached, and that of this row
    void SetBossAIMarkTurn();
    void UpdateBossAIMarkTurn();
    void CheckBossAIMarkTurn();
    void ShowSkillToolTipMulti(const Row<JAIData>& aiData, float x, float y, float z);
    void HideSkillToolTipMulti();
    void SetAthleticBossInfo();
    void UpdateAthleticBossInfo();

    // cut_ins.cpp. Each calls back also when it is skipped or has nothing to show.
    void DoShowCharSkillCutScene(const CharacterRef& inCharCtr, Done inOnFinish);
    void DoHideCharSkillCutScene(const ObjectRef& inCutIn = {});
    void DoShowDefSkillSuccessCutScene(const CharacterRef& inCharCtr, Done inOnFinish);
    void DoShowDoubleShotCutScene(const CharacterRef& inCharCtr, bool inIsMain, Done inOnFinish);
    void DoHideDoubleShotCutScene();
    StripsRef UICharCkillCut_Team1();
    StripsRef UICharCkillCut_Team2();
    StripsRef GetUICharSkillCut(int inTeamNo);
    void DoAniShowUICharSkillShotCut(int inTeamNo, const CharacterRef& inCharCtr);
    void DoAniShowUICharSkillShotCut(int inTeamNo, const std::vector<CharacterRef>& inCharCtrList);
    static void SetLayerRecursively(const ObjectRef& inObject, int inLayer);

    // introductions.cpp. These too always call back.
    void DoShowIntro(eInGameRule rule, Done onFinish);
    void DoShowFxIntroduceBoss(const CharacterRef& boss, Done onFinish);
    void DoShowStoryDialog(StoryIngameType type, eInGameRule inGameType, Done onFinish);

    // series_controls.cpp: the bar of a repeat series, its popups and the power-save screen.
    PatternRef UIAutoBattle();
    void DoShowAutoBattle(bool inBool);
    void UpdateViewAutoBattle();
    void OnClickAutoBattleRewardPopup() { DoShowAutoBattleRewardPopup(true); }
    void OnClickAutoBattle() { DoShowAutoBattleNoticePopup(true); }
    void DoShowAutoBattleRewardPopup(bool inBool);
    void DoShowAutoBattleNoticePopup(bool inBool, Done inOnOk = {}, Done inOnCancel = {});
    // For the ways out of a result page. In a series the next match waits until the player has said whether to stop.
    void LeaveOrAskToStop(Done leave, Done stay = {});
    void DoActionUIGameFinish();
    engine::Routine CoShowReviewPopup();
    void OnClickPowerSaveMode();
    // Between two matches it waits for the next one, unless it is forced.
    void PowerSaveModeOff(bool bForceOff);

    // result_sequence.cpp: the screens after a match.
    void DoShowGameResultPopup_Story();
    // The page lists the reward bundle, never these items.
    void DoShowGameResultPopup_Story(const std::vector<UserItemData>& /*_rewardItemList*/) {
        DoShowGameResultPopup_Story();
    }
    void DoShowGameResultPopup_SubStory() { ShowResultPopupObject(); }
    void DoShowGameResultPopup_TeamChallenge() { ShowResultPopupObject(); }
    void DoShowGameResultPopup_League(const ResMainLeagueBattleEnd& inData);
    void DoShowGameResultPopup_FriendMatch();
    void DoShowGameResultPopup_RelayGame(const ResRelayGameStageBattleEnd& inData);
    void DoShowGameResultPopup_Raid(const ResRaidBattleEnd& inData, int inBeforeLevel, int inBeforeExp);
    void DoShowGameResultPopup_ClubBattle(const ResGuildBattleEnd& inData);
    void DoShowGameResultPopup_AthleticBattle(const ResAthleticEnd& inData);
    void ShowResultPopupObject() { showStageResult(AsksForReview::Yes); }
    void ShowUndergroundResultPopupObject() { showStageResult(AsksForReview::No); }
    // These three call back also when they have nothing to show.
    void DoShowUserLevelUpPopup(int inLevelStart, int inLevelEnd, const RewardDatabase& inAccountRewardData,
                                Done inOnFinish);
    engine::Ref<PopupBase> ShowSupportPopup(Done inOnFinish);
    void DoShowPopupAwayTicket(const AwayGameTicket& awayTicket, Done inOnFinish);
    engine::Ref<zvPopupBase> DoShowPopupNotice(std::string inText, Done inOnFinish);  // a line of text for a moment
    void SendHangEvent(std::string inEventName, std::any inParams = {});
    static BackButtonPtr AddBackButtonEvent(const engine::Component& inCom, const ObjectRef& inObj,
                                            ZVBackButtonEventStruct::actionType inType, Done inOnBackButton);

    // result_actions.cpp: the record of the result page, and the ways on from a result.
    void UpdateGameResultPopupInfo();
    void UpdateResultUIView_Story(ResultPageInfo& inStruct);
    void UpdateResultUIView_SubStory(ResultPageInfo& inStruct);
    void UpdateResultUIView_TeamChallange(ResultPageInfo& inStruct);
    void UpdateResultUIView_Challenge(ResultPageInfo& inStruct);
    void UpdateResultUIView_AwayGame(ResultPageInfo& inStruct);
    void OnClickWorldMap();
    void SetChallengeTowerNextStage(const ResultPageInfo& inStruct);
    void SetChallengeDailyBattleRetry(const ResultPageInfo& inStruct);
    void ShowShoesReChargePopup();
    void RequestShopBuy();  // the shop has sold shoes

    // series_loop.cpp: after a result, the next match of a series or its end.
    void DecideRepeatBattle();
    void DecideRaidRepeatBattle();
    void StopRepeatBattleAtMonthChange();
    // Another match in this scene, if the server accepts it.
    void ReStartStoryGame();
    void ReStartSubStoryGame();
    void ReStartTeamChallengeGame();
    void ReStartWeelkyGame();
    void ReStartRaidGame();
    void ReStartUnderGroundGame();
    // If not: a series ends, and the result's buttons work again. Without a result the player is told and led out.
    void RecoverFromRefusal();
    // Tells why the series is over, with its record, and then leaves the match.
    void leaveSeries(std::string_view reasonId);

private:
    using FrameRef = engine::Ref<ZVInGameUIObject>;
    using MarkRef = engine::Ref<BossAIMark>;

    eInGameRule rule() const;
    void InitStartBattleInfo();
    void InitScoreBoard();
    void InitRightTopButtonGroup();
    void InitTopLeftSpecialBlockGroup();
    void InitTopLeftCharacterStatus();
    void InitTopDamageStatus();
    void InitBottomGroup();
    void InitGaugeSkillButton();
    void InitAutoBattleProgressObject();
    void InitSkillToolTip();
    void InitTopBordGruop_Guild_Damage();

    void InitToggle_Pause();
    void InitToggle_AutoPlay();
    void InitToggle_GameSpeed();
    void InitToggle_Exit();
    void InitButtonGameChat();
    // Finds one of the top right group, and has it answer a touch with a notice while it is not to be used.
    template <class Control>
    engine::Ref<Control> bindControl(std::string_view path, bool UINoUseSwitch::*isRefused, Done otherwise = {});

    engine::Routine CrtHideBalloon(ObjectRef balloon);
    engine::Routine CoWatchNextMatch();
    void giveUp();
    bool overlayTakesBackKey();

    void continueSeries();
    void countDownTo(Done nextMatch);
    engine::Ref<PopupBase> stopSeries(std::string_view reasonId, Done then);
    void freeResult();
    void showRaidArrow(bool shown);
    engine::Action<bool> ifAccepted(Done next);
    engine::Action<bool> playingAgain();
    engine::Action<bool, int> playingTrialAgain();
    void playAgain();

    CharacterRef boss() const;
    CharacterRef showBossPanel();
    CharacterRef showAthleticPanel();
    void placeTurnMarks(int turnCount);
    void hideToolTipOf(const BossAIMark& mark);

    // Banners and cut-ins. The HUD owns them: the timers that would remove them go when a match is given up.
    ObjectRef makeShow(std::string_view key, const ObjectRef& parent);
    void endShow(const ObjectRef& show, float time, Done then);  // 0: after its own length
    void removeShows();
    ObjectRef showShortCut(const CharacterRef& character, const ObjectRef& parent, float y, bool mirrored, Done then);
    void showBossCutIn(const CharacterRef& boss, Done then);

    enum class AsksForReview { No, Yes };
    void showStageResult(AsksForReview asks);  // of every rule that is played as a stage
    void showResultPage(AsksForReview asks);
    void finishResultPage(AsksForReview asks);
    void removeNotice();
    void offerStages(ResultPageInfo& page, int nextId, int nextShoes, Done chooseNext);
    void restartInPlace();
    void replayFromCommonResult();
    void leaveForLobby();
    void leaveResult(void (ZVInGameManager::*wayOut)());
    std::string_view lackOfPay() const;       // why this match cannot be paid once more, if so
    bool refuses(std::string_view reasonId);  // tells the reason, if there is one
    bool affordsShoes(int cost);              // or else offers more

    engine::Ref<zvPopupBase> curPopupNotice;
    std::shared_ptr<ZVInGameTimer> curPopupNoticeTimer;

    ObjectRef UIScoreBoardParentObject;
    engine::Ref<engine::Label> UIGamePlayingTimeLabel;
    std::vector<PatternRef> UIScoreBoardTeamInfoList;  // these three by team, the player's first
    std::vector<ObjectRef> UISupporterList;
    std::array<Row<JSupporterCheerData>, 2> supportCheerDataList;
    ObjectRef UITopBoardGroupParent;
    PatternRef UIBossHPBar, UIGameTime;
    UIGuildDamageMeterStruct UIGuildDamageMeter;

    FrameRef UITopRightButtonGroupObject, UITopLeftSpecialBlockGroupObject, UITopLeftCharacterStatusObject,
        UIBottomGroup;
    engine::Ref<engine::Label> UIStageNameLabel, UITeamIndexLabel, UITeamCountLabel;
    engine::Ref<ZVInGameUICharacterStatus> UICharacterStatus;
    engine::Ref<ZVInGameUIDamageStatus> UIDamageStatus;
    ObjectRef m_LeagueAutoModeObj;

    engine::Ref<engine::Toggle> Toggle_AutoPlay, Toggle_Pause, Toggle_Exit;
    engine::Ref<engine::Button> Btn_GameSpeed;
    engine::Ref<engine::Sprite> gameSpeedSprite;  // lies over the button at the higher speeds
    bool showGameSpeedToast = true;
    engine::Ref<PopupGamePause> popupPause;
    engine::Ref<PopupBase> popupChat;
    engine::Ref<ZVInGameUISkillToolTip> skillToolTip;
    PatternRef _UITargetChangeButton;
    float targetChangeBtnPosX = 0;
    GaugeRef _UITeamPassSkillGaugeSkillObject;
    engine::Ref<ZVInGameUIAutoBattleProgressObject> UIAutoBattle_New;
    PatternRef _UIAutoBattle;

    ObjectRef bossInfoParent, athleticInfoParent;
    std::vector<MarkRef> bossAIMarkHealthList, bossAIMarkTurnList;  // those still to come
    engine::Ref<ZVInGameUISkillToolTipMulti> skillToolTipMulti;
    int athleticBossLevel = 1;  // the highest so far
    float aiMarkTurnOffsetX = -120, aiMarkTurnGapX = -70;

    std::vector<ObjectRef> m_shows;
    engine::Ref<ZVInGameUIIntroObject> curIntroObject;
    ObjectRef uiCharCutScene;
    std::vector<ObjectRef> doubleShotCutSceneObjList;
    StripsRef _UICharCkillCut_Team1, _UICharCkillCut_Team2;

    engine::Ref<engine::Slider> UILoadingSlider;
    engine::Ref<engine::Label> UILoadingText;
    engine::Ref<engine::Texture> UILoadingBg;
    std::string loadingBGResourceName;

    FIELDS(ZVInGameUIManager, MonoSingletonForOneScene<ZVInGameUIManager>, isUsed, initParams, info, isActiveGameSpeed,
           m_LeagueAutoModeObj, UILoadingSlider, UILoadingText, UILoadingBg)
};

}  // namespace zorvane
