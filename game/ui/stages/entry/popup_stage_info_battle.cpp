#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/stages/entry/popup_stage_info.h"

namespace zorvane {

namespace {

// The tutorial's match is the client's own: nothing is checked, sent or saved.
void enterTutorialMatch() {
    GameManager::ins()->currentInGameRule = eInGameRule::INGAME_STORY;
    TutorialManager::ins()->Clear();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
}

// The next match may be of another mode: it must not find this one's supporter or series.
void forgetEntry() {
    account().userData.teamInfoData.SupporterInfo = {};
    GameManager::ins()->isRepeatBattle = false;
}

}  // namespace

void PopupStageInfo::OnClickStart() {
    if (isTutorial) return enterTutorialMatch();
    if (passes(kind().checks(m_stage, m_TeamInfo))) requestBattle();
}

void PopupStageInfo::OnClickGameStart() {
    if (isTutorial) return enterTutorialMatch();
    if (passes(entryChecks(m_TeamInfo, {hasShoes(m_stage.shoes)}))) requestBattle();
}

void PopupStageInfo::requestBattle() {
    account().userData.teamInfoData.SupporterInfo = m_SelectSupporterData;
    // The team window may have left another team as the current one.
    account().userData.currentTeamIndex = teamSelectIndex;
    waitForServer(true);

    const OnSuccess answered = bound(this, [this](bool ok) { ok ? enterMatch() : waitForServer(false); });
    const OnSuccess done = [answered](bool ok) {
        if (!ok) forgetEntry();
        answered(ok);
    };
    kind().battleIn(teamSelectIndex, m_stage.id, [this, popup = engine::Ref<PopupStageInfo>(this), done](bool ok) {
        if (!ok || !popup) return done(false);
        kind().battleStart(static_cast<int>(m_stage.id), done);
    });
}

// The back key waits too: a match that is paid for must not lose the popup that enters it.
void PopupStageInfo::waitForServer(bool waits) {
    show(m_BoxObj, waits);
    DisableEscape(waits);
}

// Closing comes after all that reads the popup: its close actions may end it at once.
void PopupStageInfo::enterMatch() {
    DisableEscape(false);
    saveTeam();
    if (curStageType == eStageType::Story || curStageType == eStageType::SubStory)
        ZorvaneApplication::Instance()->isRepeatDialog = isRePlayDialog && !GameManager::ins()->isRepeatBattle;
    if (const auto* away = m_stage.as<AwayGame>()) account().userData.curAwayGameTicketData = away->ticket;
    OnClickClose();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
}

}  // namespace zorvane
