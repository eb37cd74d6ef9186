/*
 * Lets a match run without its display. Most calls drop their arguments, and those that take a
 * completion for an intro, dialog or cutscene call it before they return, so that the match goes
 * straight on to its next step. The little state there is consists of the links to the match's
 * managers, the parent object for popups and two flags for the game speed. InitUI finds that
 * parent object, and Clear drops the links.
 */
#pragma once

#include "engine/objects/callbacks.h"
#include "game/app/singletons.h"
#include "game/match/combat/combat_types.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

// Declared by name only: they appear below just as pointers or as the types of Refs, so their
// headers are not needed here.
class UIIconTitleValuePatternObject;
class ZVInGameManager;
class ZVInGamePlayingManager;
class ZVInGameTeamController;
class ZVInGameTeamManager;
struct JAIData;
struct ZVInGameSkillDataStruct;

ENUM(SupporterCheerType, None = 0, Dodge = 1, PerfectCatch = 2, Steal = 3, GetOut = 4, Out = 5)
ENUM(eGaugeSkillButtonType, None = 0, TeamPassSkill = 1)
ENUM(StoryIngameType, None = 0, Start = 1, Result = 2)

class ZVInGameUIGaugeSkillObject : public engine::Component {
    FIELDS(ZVInGameUIGaugeSkillObject, engine::Component)
public:
    // The manager below takes these values as GaugeStatus, so both have to speak of the same
    // states.
    enum class eStatusType { None, Add, InvokeReady, Invoke, Action, Cooltime };

    // Nothing in this class calls it; it is there for others to set or call.
    engine::Action<> onClickListener;
    // The action is over as soon as it is clicked. The listener above is not told.
    void OnActionClick(engine::Once<> inOnFinish) { inOnFinish(); }
    void SetStatus(eStatusType /*inStatus*/) {}
};

class ZVInGamePowerSaveMode : public engine::Component {
    FIELDS(ZVInGamePowerSaveMode, engine::Component)
public:
    void OnPowerSaveMode() {}
};

class ZVInGameUIPlayingCutsceneManager : public MonoSingletonForOneScene<ZVInGameUIPlayingCutsceneManager> {
    FIELDS(ZVInGameUIPlayingCutsceneManager, MonoSingletonForOneScene<ZVInGameUIPlayingCutsceneManager>)
public:
    // However long inTime is, no time passes: with 2 the completion still runs within this call.
    void DoShowCutsceneSkill(const ZVInGameDamageStruct& /*inDamage*/, float /*inTime*/, engine::Action<> inOnFinish) {
        inOnFinish();
    }
    void DoHideCutsceneSkill() {}
};

// Shows nothing and answers every completion at once.
class ZVInGameUIManager : public MonoSingletonForOneScene<ZVInGameUIManager> {
    FIELDS(ZVInGameUIManager, MonoSingletonForOneScene<ZVInGameUIManager>, isActiveGameSpeed)
public:
    using TeamRef = engine::Ref<ZVInGameTeamController>;
    using GaugeStatus = ZVInGameUIGaugeSkillObject::eStatusType;

    // The switches say no, so false means that a control may be used. Use and show are separate: a
    // control can be in sight and still be out of use.
    struct UINoUseSwitch {
        bool isNoUsePause = false, isNoUseFastPlay = false, isNoUseAutoPlay = false, isNoUseAutoSkillSkip = false,
             isNoUseExit = false;
        // The exit differs from the others: isNoShowExit starts as true, so it is hidden until
        // someone clears the switch.
        bool isNoShowPause = false, isNoShowFastPlay = false, isNoShowAutoPlay = false, isNoShowAutoSkillSkip = false,
             isNoShowExit = true;
    };
    // Empty until set from outside, so these Refs have to be tested before use.
    struct ManagerInfo {
        engine::Ref<ZVInGameManager> gameMgr;
        engine::Ref<ZVInGamePlayingManager> playingMgr;
        engine::Ref<ZVInGameTeamManager> teamMgr;
        UINoUseSwitch noUseSwitch;
    } info;
    struct UIInfo {
        engine::Ref<engine::Object> UIPopupParentObject;
    } uiInfo;
    // This flag is named in FIELDS above as well, so a new name has to be given in both places.
    // isGameSpeedAble is not listed there.
    bool isActiveGameSpeed = false;
    bool isGameSpeedAble = false;

    // The parent is looked up by its path in the scene, so the scene has to hold it by now. Until
    // this call the Ref is empty.
    void InitUI() { uiInfo.UIPopupParentObject = engine::world().find("InGameUI/PopupParent"); }
    void UpdateNoUseSwitch() {}
    void OnGameOpen() {}
    void ResetGame() {}
    // Assigning a fresh value empties the three Refs and puts the switches back to their defaults,
    // with the exit hidden again. uiInfo and the speed flags stay as they are.
    void Clear() { info = {}; }
    void DoActionUIGameFinish() {}
    void ChangeSafeArea() {}
    void SetViewLoadingBG(std::string_view /*inName*/) {}
    // Needs no manager, being static. An empty Ref is passed over.
    static void SetLayerRecursively(const engine::Ref<engine::Object>& inObject, int inLayer) {
        if (inObject) inObject->setLayerBelow(inLayer);
    }

    // From here on the display updates keep nothing, so they can come in any order and as often as
    // the match likes.
    void DoShowAnimationGamePlayingTopMenu(bool /*inBool*/, float /*inTime*/) {}
    void SetGamePlayingTime(float /*inSecound*/) {}
    void UpdateViewTeamInfo(int /*inTeamNo*/, const TeamRef& /*inTeam*/) {}
    void SetTeamCharCount(int /*inTeamNo*/, int /*inCount*/) {}
    void UpdateSupporterInfo(int /*inTeamNo*/, const TeamRef& /*inTeam*/) {}
    void DoShowSupporterCheer(int /*inTeamNo*/, SupporterCheerType /*inType*/) {}
    void UpdateViewTopLeftTeamIndex() {}
    void InitCharacterStatus(const TeamRef& /*myTeam*/, const TeamRef& /*enemyTeam*/) {}
    void UpdateCharacterStatus() {}
    void RedrawCharacterStatus() {}
    void InitDamageStatus(const TeamRef& /*myTeam*/) {}
    void UpdateDamageStatus(int64_t /*charSn*/, float /*damage*/) {}

    // The same answer whatever the match is doing: the back key is not used up here.
    bool ProcessBackKey() { return false; }
    // The handlers for auto play, speed and pause are not stored, so no toggle of this class will
    // call them. Such changes have to come to the match by another way.
    void AddClickEventUIToggle_AutoPlay(engine::Action<bool> /*inOnChange*/) {}
    void AddClickEventUIToggle_GameSpeed(engine::Action<eBattleSpeed> /*inOnChange*/) {}
    void AddClickEventUIToggle_Pause(engine::Action<> /*inOnChange*/) {}
    void DoShowUIToggle_AutoPlay(bool /*inBool*/) {}
    void DoShowUIToggle_GameSpeed(bool /*inBool*/) {}
    void SetUIToggle_AutoPlay(bool /*inBool*/) {}
    void SetUIToggle_GameSpeed(eBattleSpeed /*inSpeed*/, bool /*inShowToast*/) {}
    // No popup opens, so there is none to close, and inOnClickClose is not called. A match must
    // not stop here to wait for it.
    void DoShowPopupPause(bool /*inBool*/, engine::Action<> /*inOnClickClose*/) {}
    void ClosePopupChat() {}
    // Null each time, so a caller has to test it before use.
    engine::Ref<UIIconTitleValuePatternObject> UITargetChangeButton() { return nullptr; }
    void SetOnClickTargetChangeButton(engine::Action<> /*inOnClick*/) {}
    void SetVisibleSkillToolTip(bool /*inIsVisible*/, const ZVInGameSkillDataStruct* /*inSkill*/ = nullptr,
                                std::string_view /*inIconResourceName*/ = {}, bool /*inShowLevel*/ = false) {}
    void UpdateViewAutoBattle() {}
    void OnClickPowerSaveMode() {}
    void PowerSaveModeOff(bool /*bForceOff*/) {}

    // The component is added to the manager's own object at the first call and found there
    // afterwards. A listener set on it is therefore still there at the next call.
    engine::Ref<ZVInGameUIGaugeSkillObject> UITeamPassSkillGaugeSkillObject() {
        return object().getOrAdd<ZVInGameUIGaugeSkillObject>();
    }
    // True whatever the gauge was set to, since SetTeamPassSkillGauge keeps no value to judge by.
    bool IsTeamPassSkillUsable() const { return true; }
    void SetGaugeSkillData(eGaugeSkillButtonType /*inType*/) {}
    void SetGaugeSkillButton_GaugeMax(eGaugeSkillButtonType /*inType*/, int /*inValue*/) {}
    void UpdateGaugeSkillButton(eGaugeSkillButtonType /*inType*/) {}
    void SetTeamPassSkillGauge(int /*inValue*/, GaugeStatus /*inStatus*/) {}
    void DoActiveTeamPassSkillGauge(bool /*inActive*/) {}
    void ResetTeamPassSkillGauge() {}

    // The boss calls keep nothing either; UpdateBossAIMarkHealth does not read its pointer, so
    // null does no harm.
    void SetBossInfo() {}
    void UpdateBossInfo() {}
    void SetBossAIMarkTurn() {}
    void UpdateBossAIMarkTurn() {}
    void CheckBossAIMarkTurn() {}
    void UpdateBossAIMarkHealth(const JAIData* /*aiData*/) {}
    void SetAthleticBossInfo() {}
    void UpdateAthleticBossInfo() {}

    // The completion runs inside this call. Code that stands after the call runs later than what
    // the completion starts, so anything the completion needs must be set before.
    void DoShowIntro(eInGameRule /*inRule*/, engine::Once<> inOnFinish) { inOnFinish(); }
    void DoShowFxIntroduceBoss(const CharacterRef& /*inBoss*/, engine::Once<> inOnFinish) { inOnFinish(); }
    // Finishes at once for the start and the result of a stage alike, as no dialog is shown.
    void DoShowStoryDialog(StoryIngameType /*inType*/, eInGameRule /*inRule*/, engine::Once<> inOnFinish) {
        inOnFinish();
    }
    void DoShowCharSkillCutScene(const CharacterRef& /*inCharCtr*/, engine::Once<> inOnFinish) { inOnFinish(); }
    // The default lets a caller hide the cutscene without naming an object, which fits, as showing
    // one hands none out.
    void DoHideCharSkillCutScene(const engine::Ref<engine::Object>& /*inCutIn*/ = {}) {}
    void DoShowDefSkillSuccessCutScene(const CharacterRef& /*inCharCtr*/, engine::Once<> inOnFinish) { inOnFinish(); }
    void DoAniShowUICharSkillShotCut(int /*inTeamNo*/, const CharacterRef& /*inCharCtr*/) {}
    void DoAniShowUICharSkillShotCut(int /*inTeamNo*/, const std::vector<CharacterRef>& /*inCharCtrList*/) {}
};

}  // namespace zorvane
