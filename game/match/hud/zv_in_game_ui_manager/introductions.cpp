/*
 * Plays the scenes that hold up a match: the banner of the rule, the entrance of a boss and the
 * story dialogs. Each is handed a continuation and runs it when the scene is over or cannot be
 * shown, so the caller can chain its next step without knowing which happened. The boss scene
 * darkens and zooms first, shows the picture after a pause and then undoes the camera work. Banner
 * and boss picture are listed in m_shows, where removeShows can reach them; the dialog ends
 * through its own listener.
 */
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/content/sound_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/effects/effects.h"
#include "game/match/effects/zorvane_ani_event_controller.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/hud_rules.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/ui/stages/story/zv_popup_story_dialog.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

namespace {

bool hasBeenCleared(eInGameRule rule) {
    // Only the two story rules can answer yes; any other rule has no stars here and gives false.
    if (rule == eInGameRule::INGAME_SUB_STORY) return starCount(GameManager::ins()->GetCurrentSubStoryClear()) > 0;
    return rule == eInGameRule::INGAME_STORY && starCount(account().storyData.GetCurrentStoryStageClearStar()) > 0;
}

}  // namespace

void ZVInGameUIManager::DoShowIntro(eInGameRule rule, Done onFinish) {
    constexpr float kWithoutBanner = 2;
    if (rule == eInGameRule::NONE || !info.gameMgr || GameManager::ins()->IsPowerSaveMode()) return onFinish();
    const HudRule::Intro& intro = hudRule(rule).intro;
    const ZVInGameUIIntroObject::Info shown{rule, info.gameMgr->info.stageData, info.teamMgr->info.playerTeamCtr,
                                            info.teamMgr->info.enemyTeamCtr};
    curIntroObject = intro.show ? intro.show(shown, uiInfo.UIGamePlayParentObject) : nullptr;
    // Without a banner the match still pauses for 2. The cast drops the timer that delay returns,
    // which a void function could not return.
    if (!curIntroObject) return void(delay(this, kWithoutBanner, std::move(onFinish)));
    // The rule's function makes the banner, not makeShow, so it has to be listed by hand or
    // removeShows would miss it.
    m_shows.push_back(objectOf(curIntroObject));
    endShow(objectOf(curIntroObject), intro.time, std::move(onFinish));
}

void ZVInGameUIManager::DoShowFxIntroduceBoss(const CharacterRef& boss, Done onFinish) {
    const Ref<ZVInGamePlayingManager> turns = info.playingMgr;
    if (!boss || !turns) return onFinish();
    if (const auto events = boss->object().getBelow<ZorvaneAniEventController>(engine::Search::ActiveOnly))
        events->CameraZoom(11);
    turns->CameraDarkness_On(0.6f, {boss});
    // Undoes the darkness, so each way out of showBossCutIn has to call it.
    const Done restore = [turns, onFinish] {
        if (const auto camera = ZVInGameCameraController::existing())
            camera->DoFocusTargetWithFov_Default(objectOf(turns));
        turns->CameraDarkness_Off();
        onFinish();
    };
    delay(this, 0.5f, [this, boss, restore] { showBossCutIn(boss, restore); });
}

void ZVInGameUIManager::showBossCutIn(const CharacterRef& boss, Done then) {
    // Asked again because the boss may have gone during the delay.
    if (!boss) return then();
    if (boss->view) boss->view->DoAnimationPlay("defSkill");
    const Ref<Object> cutIn = makeShow("InGame/FX/CutintUI_Story_BossCutin", uiInfo.UIPopupParentObject);
    if (!cutIn) return then();
    const ZVInGameCharacterData& data = *boss->info.charData;
    loadInto(partOf<engine::Texture>(cutIn, "cha_anchor/cha"), data.cutSceneResourceName);
    for (const Ref<engine::Label>& label : cutIn->allBelow<engine::Label>())
        if (label->object().name() == "name") label->setText(data.charName);
    endShow(cutIn, 0, std::move(then));
}

void ZVInGameUIManager::DoShowStoryDialog(StoryIngameType type, eInGameRule inGameType, Done onFinish) {
    const Ref<ZorvaneApplication> application = ZorvaneApplication::Instance();
    const bool isStory = rule() == eInGameRule::INGAME_STORY || rule() == eInGameRule::INGAME_SUB_STORY;
    if (!isStory || application->isStorydialogSkip) return onFinish();
    // Only the opening dialog is spared on a stage cleared before, and isRepeatDialog brings even
    // that back. Other types ignore earlier clears.
    if (type == StoryIngameType::Start && !application->isRepeatDialog && hasBeenCleared(inGameType)) return onFinish();

    const auto dialog = popupStoryDialog =
        zvPopupStoryDialog::DoShowPopup(type, inGameType, info.gameMgr->info.curStageID, uiInfo.UIPopupParentObject);
    if (!dialog) return onFinish();
    SoundManager::ins()->StopBGM();
    // Before its first line: a dialog without lines ends there.
    dialog->dialogFinishListener = [shown = objectOf(dialog), onFinish] {
        removeFx(shown);
        onFinish();
    };
    engine::show(dialog);
    // Stays last: the listener may run inside this call and remove the dialog.
    dialog->InitViewData();
}

}  // namespace zorvane
