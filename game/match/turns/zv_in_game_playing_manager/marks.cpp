/*
 * Keeps the signs that lie over the match: target marks, the ball holder's cursor, the darkened
 * backdrop, team counts, the captain's gauge and the list of loose effects. Marks are made on
 * first use and then moved from character to character. CameraDarkness_On and CameraDarkness_Off
 * work as a pair through _camEffectExceptList, which remembers who was lifted above the backdrop.
 * The methods that feed the screen's counters do nothing to it when there is no uiMgr.
 */
#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "engine/motion/tween.h"
#include "engine/widgets/widget.h"
#include "game/match/effects/effects.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/effects/zv_in_game_fx_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

namespace zorvane {

namespace {

void liftAboveBackdrop(const engine::Ref<ZVInGameBallController>& ball, bool lifted) {
    // Without a ball, or with one that has no depth component, there is nothing to lift.
    if (const auto depth = ball ? ball->object().get<SortOrderDepthObject>() : nullptr)
        depth->liftAboveBackdrop(lifted);
}

}  // namespace

void ZVInGamePlayingManager::DoShowFxEnemyTargeting(const Character& inCharCtr) {
    moveMark(fxEnemyTargeting, curSelectTargetCtr, "InGame/FX/UIFX_target_Enemy", inCharCtr);
}

void ZVInGamePlayingManager::DoShowFxPlayerTeamTargeting(const Character& inCharCtr) {
    moveMark(fxPlayerTeamTargeting, curSelectPlayerTargetCtr, "InGame/FX/UIFX_target_My_Target", inCharCtr);
}

// Both mark and marked are references to the caller's fields, so each kind of target keeps its own
// object and its own last character. Moving from A to B takes the effect off A, adds it to B and
// stores B. An empty character changes nothing, so the old mark stays where it was.
void ZVInGamePlayingManager::moveMark(ObjectRef& mark, Character& marked, std::string_view key,
                                      const Character& character) {
    if (!character || isAthletic()) return;
    if (!mark) mark = makeFx(key);
    if (mark) {
        const auto effects = ZVInGameFxManager::ins();
        if (marked) effects->SubCharFx(mark, marked);
        effects->AddCharFx(mark, character);
        engine::show(mark);
    }
    marked = character;
}

void ZVInGamePlayingManager::DoShowFxHasBall(const ObjectRef& inParent) {
    if (!fxHasBall) {
        fxHasBall = makeFx("InGame/FX/UIFX_Cursor_Right", {.parent = info.fxParentObject});
        if (!fxHasBall) return;
        SortOrderDepthObject::DoCreate(fxHasBall, eSetSortOrderDepthType::Set)
            ->SetSortOrderDepth(static_cast<int>(eInGameSortOrderType::FX_Bottom));
    }
    // A repeated call for the same parent skips this block, so the cursor does not shrink from 1.5
    // again. With no parent given, it is shown where it already is.
    if (inParent && inParent != fxHasBall->parent()) {
        // A scaling still under way from the last holder would disturb the one started below.
        engine::stopTweens(fxHasBall);
        ZVInGameUtil::SetGameObjectParent(fxHasBall, inParent);
        engine::scaleTo(fxHasBall, 1.f, {.time = 0.3f, .ease = engine::Ease::InBack, .from = {{1.5f, 1.5f, 1.5f}}});
    }
    engine::show(fxHasBall);
}

void ZVInGamePlayingManager::CameraDarkness_On(float inAlpha, const Characters& inExceptCharacterControllers) {
    info.camaraCtr->DoShowFxSkillBG(true, inAlpha);
    // Without exceptions the whole court goes dark, the ball included. With at least one entry,
    // the ball is lifted along with the characters.
    if (inExceptCharacterControllers.empty()) return;
    for (const Character& character : inExceptCharacterControllers) {
        if (character) character->liftAboveBackdrop(true);
        // Several calls may follow each other before the darkness ends. The list gathers their
        // characters, with one entry for each, so that CameraDarkness_Off can lower all of them.
        engine::addOnce(_camEffectExceptList, character);
    }
    liftAboveBackdrop(info.ballCtr, true);
}

void ZVInGamePlayingManager::CameraDarkness_Off() {
    info.camaraCtr->DoShowFxSkillBG(false, 0.45f);
    if (_camEffectExceptList.empty()) return;
    // The exchange empties the stored list and loops over the old entries, so a second call finds
    // nothing to lower.
    for (const Character& character : std::exchange(_camEffectExceptList, {}))
        if (character) character->liftAboveBackdrop(false);
    liftAboveBackdrop(info.ballCtr, false);
}

void ZVInGamePlayingManager::SetCameraZoom(const ObjectRef& inTarget, float inValue) {
    if (info.camaraCtr) info.camaraCtr->FocusTargetWithFov(inTarget, inValue);
}

void ZVInGamePlayingManager::focusOnCourt() { info.camaraCtr->DoFocusTargetWithFov_Default(&object()); }

void ZVInGamePlayingManager::AddUIHpBar(const ObjectRef& inUIHPObject) {
    // Keep::World holds the bar at its place in the world while its parent changes.
    if (inUIHPObject && info.uiCanvas_HPParent) inUIHPObject->setParent(info.uiCanvas_HPParent, engine::Keep::World);
}

void ZVInGamePlayingManager::refreshCharacterStatus() {
    if (info.uiMgr) info.uiMgr->UpdateCharacterStatus();
}

void ZVInGamePlayingManager::UpdateTeamCharCount(int inTeamTypeNo) {
    // Number 1 is the player's team, and any other number is taken as the enemy's.
    const Team team = inTeamTypeNo == 1 ? info.playerTeamCtr : info.enemyTeamCtr;
    if (!team || !info.uiMgr) return;
    // A raid's later teams are alive too, but not counted yet.
    const auto count = team->IsRaidTeam()
                           ? std::ranges::count_if(onCourt(*team), [](const Character& c) { return !c->info.isDead; })
                           : std::ssize(team->info.aliveCharCtrList);
    info.uiMgr->SetTeamCharCount(inTeamTypeNo, static_cast<int>(count));
}

void ZVInGamePlayingManager::UpdateCaptainSkillPoint() {
    if (!info.uiMgr || !info.playerTeamCtr) return;
    // Without a captain the gauge keeps its last value.
    if (const Character captain = info.playerTeamCtr->info.captainCharCtr)
        info.uiMgr->SetTeamPassSkillGauge(engine::toInt(captain->GetCharStatApplyValue(eCharacterStat::LeaderPoint)),
                                          ZVInGameUIGaugeSkillObject::eStatusType::Add);
}

void ZVInGamePlayingManager::DoShowCaptainSkillPoint(bool inBool) {
    if (info.uiMgr) info.uiMgr->DoActiveTeamPassSkillGauge(inBool);
    // Runs for hiding as well as for showing, so the value is current either way.
    UpdateCaptainSkillPoint();
}

void ZVInGamePlayingManager::AddFx(const ObjectRef& inFxObject) {
    if (!inFxObject) return;
    // Listed before it gets its parent, so that RemoveFxObjectList can find it later.
    keepFx(info.fxObjectList, inFxObject);
    ZVInGameUtil::SetGameObjectParent(inFxObject, info.fxParentObject);
}

void ZVInGamePlayingManager::SubFx(const ObjectRef& inFxObject) { dropFx(info.fxObjectList, inFxObject); }

void ZVInGamePlayingManager::RefleshFxObjectList() { dropFx(info.fxObjectList, nullptr); }

// DoActionGamePlayResult calls this once the final poses have begun, on the same list that AddFx
// fills.
void ZVInGamePlayingManager::RemoveFxObjectList() { removeAllFx(info.fxObjectList); }

}  // namespace zorvane
