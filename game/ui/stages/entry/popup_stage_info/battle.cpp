#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/match/results/series/popup_story_repeat_battle.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"

namespace zorvane {

namespace {

// The tutorial's match is the client's own: nothing is checked, sent or saved.
void enterTutorialMatch() {
    GameManager::ins()->currentInGameRule = eInGameRule::INGAME_STORY;
    TutorialManager::ins()->Clear();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
}

// The next match may be of another mode: it must not find this one's supporter or series. Windows open the entry of the
// stage that was played, which this one was not.
void forgetEntry() {
    account().userData.teamInfoData.SupporterInfo = {};
    GameManager::ins()->isRepeatBattle = false;
    GameManager::ins()->curSubStoryData = {};
    GameManager::ins()->TeamChallengeData = {};
}

std::string_view lackOfMastery(eStageType type) {
    if (type == eStageType::Weekly) return "ToastMsg_Repeat_NotEnoughClear";
    if (type == eStageType::TeamChallenge) return "ToastMsg_Repeat_NotEnoughClear2";
    return "ToastMsg_Repeat_NotEnoughStar";
}

}  // namespace

void PopupStageInfo::OnClickGameStart() {
    if (isTutorial) return enterTutorialMatch();
    requestBattle(entryChecks(m_TeamInfo, {hasShoes(m_stage.shoes)}));
}

void PopupStageInfo::OnClickWeeklyStart() {
    requestBattle(entryChecks(m_TeamInfo, {hasOne(kind().goods(), "Challenge_WeeklyDiffiuclt_NotEnoughPlayCount")}));
}

// It uses up a ticket, so it needs no room for one.
void PopupStageInfo::OnClickAwayGameBattleStart() {
    requestBattle({hasMembers(m_TeamInfo), hasCharacterRoom(), hasEquipmentRoom(), hasShoes(m_stage.shoes)});
}

void PopupStageInfo::OnClickTeamChallengeStart() {
    requestBattle(entryChecks(m_TeamInfo, {hasOne(kind().goods(), "ToastMsg_NotEnoughTeamChallengeTicket")}));
}

void PopupStageInfo::requestBattle(const StartChecks& checks) {
    if (!passes(checks)) return;
    account().userData.teamInfoData.SupporterInfo = m_SelectSupporterData;
    // The team window may have left another team as the current one.
    account().userData.currentTeamIndex = teamSelectIndex;
    waitForServer(true);
    (this->*kind().battleIn)();
}

OnSuccess PopupStageInfo::onceAccepted(engine::Action<> next) {
    return [popup = engine::Ref<PopupStageInfo>(this), next](bool ok) {
        if (ok && popup) return next();
        forgetEntry();
        if (popup) popup->waitForServer(false);
    };
}

// Closing comes after all that reads the popup: its close actions may end it at once.
void PopupStageInfo::enterMatch() {
    DisableEscape(false);
    saveTeam();
    OnClickClose();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
}

void PopupStageInfo::OnClickStoryRepeatBattle() {
    if (curStageType != eStageType::UnderGround && !IsRepeatable()) return toast(lackOfMastery(curStageType));
    const bool takesTicket = curStageType == eStageType::Weekly || curStageType == eStageType::TeamChallenge;
    if (!passes(entryChecks(m_TeamInfo, {hasShoes(takesTicket ? 0 : m_stage.shoes)}))) return;
    PopupStoryRepeatBattle::OfferSeries(takesTicket ? 1 : m_stage.shoes, curStageType, bound(this, [this] {
                                            curStageType == eStageType::TeamChallenge ? OnClickTeamChallengeStart()
                                                                                      : OnClickGameStart();
                                            // Its checks have refused the entry unless the server is being asked.
                                            if (!m_BoxObj->activeSelf()) GameManager::ins()->isRepeatBattle = false;
                                        }));
}

}  // namespace zorvane
