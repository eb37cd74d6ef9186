/*
 * Puts short cut-in pictures over the match and takes them away again. Effects are made through
 * makeShow, which notes them in m_shows, and endShow removes them after a time and then runs the
 * caller's continuation. Where there is nothing to show, the methods that take a continuation run
 * it at once, so the match does not wait. The shot strips differ: each team has one lasting
 * object, found or made at first use and kept in a field, which removeShows stops but does not
 * remove.
 */
#include "engine/motion/effect.h"
#include "engine/widgets/view.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/effects/effects.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/shows/zv_in_game_ui_char_skill_cut_list_object.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/skills/zv_in_game_skill_data.h"
#include "game/match/timing/delays.h"
#include "game/tables/character_records.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

namespace {

// The character's own background wins, read from its player record or, without one, from its enemy
// record, so one of the two has to be set. Otherwise subPlayerType serves as the index, which ties
// the order of the table to that enum.
std::string_view backgroundOf(const ZVInGameCharacterController& character) {
    static constexpr std::string_view uiCharCutSceneBGResourceTable[] = {
        "DirectUI_Skill_On_Health", "DirectUI_Skill_On_Attack", "DirectUI_Skill_On_Defence",
        "DirectUI_Skill_On_Accuracy", "DirectUI_Skill_On_Dexterity"};
    const ZVInGameCharacterData& data = *character.info.charData;
    const std::string_view own = engine::trimmed(data.refCharTableData ? data.refCharTableData->CharSkillBackground
                                                                       : data.refEnemyTableData->EnemySkillBackground);
    if (!isNoResource(own)) return own;
    return spriteOf(uiCharCutSceneBGResourceTable, static_cast<int>(character.info.subPlayerType));
}

// Found below the panel, or made there.
Ref<ZVInGameUICharSkillCutListObject> stripsOn(const Ref<Object>& panel, int teamNo) {
    if (!panel) return nullptr;
    const Ref<Object> laidOut = panel->find(engine::format("ZVInGameUICharSkillCutList_Team{0}", teamNo));
    return laidOut ? ZVInGameUICharSkillCutListObject::GetComponent(laidOut)
                   : ZVInGameUICharSkillCutListObject::DoCreate(teamNo, panel);
}

}  // namespace

Ref<Object> ZVInGameUIManager::makeShow(std::string_view key, const ObjectRef& parent) {
    // endShow leaves its entry in the list, where the handle then reads as none. Dropping those
    // here keeps the list from growing during a match.
    std::erase_if(m_shows, [](const ObjectRef& show) { return !show; });
    const Ref<Object> show = makeFx(key, {.parent = parent});
    if (show) m_shows.push_back(show);
    return show;
}

// A time of 0 or less stands for the effect's own length, or 1 if it has none to report. Without a
// show the continuation runs before this returns.
void ZVInGameUIManager::endShow(const ObjectRef& show, float time, Done then) {
    if (!show) return then();
    delay(this, time > 0 ? time : engine::effectLength(*show).value_or(1), [show, then] {
        removeFx(show);
        then();
    });
}

// It neither runs nor cancels the continuations that endShow left waiting.
void ZVInGameUIManager::removeShows() {
    for (const Ref<Object>& show : std::exchange(m_shows, {})) removeFx(show);
    // Reads the fields and not the accessors, which would make strips just to stop them.
    for (const StripsRef& strips : {_UICharCkillCut_Team1, _UICharCkillCut_Team2})
        if (strips) strips->stop();
}

void ZVInGameUIManager::SetLayerRecursively(const ObjectRef& inObject, int inLayer) {
    if (inObject) inObject->setLayerBelow(inLayer);
}

void ZVInGameUIManager::DoShowCharSkillCutScene(const CharacterRef& inCharCtr, Done inOnFinish) {
    if (!inCharCtr || rule() == eInGameRule::INGAME_ATHLETIC || !ZorvaneApplication::Instance()->isCutIn)
        return inOnFinish();
    const std::string_view figure = engine::trimmed(inCharCtr->info.charData->cutSceneResourceName);
    if (isNoResource(figure)) return inOnFinish();
    uiCharCutScene = makeShow(backgroundOf(*inCharCtr), uiInfo.UIGamePlayParentObject);
    if (!uiCharCutScene) return inOnFinish();

    loadInto(partOf<engine::Texture>(uiCharCutScene, "cha"), figure);
    const auto& screen = engine::world().part<engine::Screen>();
    // The height the screen has beyond the standard, scaled to the standard width. Were the
    // standard 1280 by 720, a screen of 1024 by 768 would give 0.75 * 1280 - 720 = 240 and move
    // the picture by 120. A wider screen gives a negative surplus, which the max turns into 0.
    const float surplus = screen.height() / screen.width() * STANDARD_WIDTH - STANDARD_HEIGHT;
    uiCharCutScene->setPosition({0, std::max(0.f, surplus / 2), 0});
    // The match goes on after 1 while the picture stays until 2.5, so the continuation must not
    // count on the picture being gone.
    delay(this, 1, std::move(inOnFinish));
    endShow(uiCharCutScene, 2.5f, {});
}

// A handle to what has been given back reads as none, so nothing is given back twice.
void ZVInGameUIManager::DoHideCharSkillCutScene(const ObjectRef& inCutIn) {
    // Clears uiCharCutScene only when no handle was passed.
    removeFx(inCutIn ? inCutIn : std::exchange(uiCharCutScene, {}));
}

Ref<Object> ZVInGameUIManager::showShortCut(const CharacterRef& character, const ObjectRef& parent, float y,
                                            bool mirrored, Done then) {
    const Ref<Object> strip = makeShow("InGame/FX/DirectUI_ShortCut", parent);
    if (strip) {
        strip->setPosition({0, y, 0});
        strip->setScale({mirrored ? -1.f : 1.f, 1, 1});
        strip->getOrAdd<engine::Panel>()->setDepth(100);
        loadInto(partOf<engine::Texture>(strip, "Strip/cha"), character->info.charData->shotCutSceneResourceName);
    }
    // Called even when the strip could not be made, because this is what runs the continuation.
    endShow(strip, 0, std::move(then));
    return strip;
}

void ZVInGameUIManager::DoShowDefSkillSuccessCutScene(const CharacterRef& inCharCtr, Done inOnFinish) {
    if (!inCharCtr || GameManager::ins()->IsPowerSaveMode()) return inOnFinish();
    // The flash ends by itself with an empty continuation. The strip alone carries inOnFinish, so
    // it runs once.
    if (const Ref<Object> flash = makeShow("InGame/FX/DirectUI_ShortCut_bg", uiInfo.UIPopupParentObject)) {
        flash->getOrAdd<engine::Panel>()->setDepth(98);
        endShow(flash, 0, {});
    }
    const bool isRight = inCharCtr->info.teamTypeNo == 2;
    showShortCut(inCharCtr, isRight ? uiInfo.UIPopupParent_RB : uiInfo.UIPopupParent_LB, 280, isRight, inOnFinish);
}

// The main thrower comes from above on the team's own side, the partner from below on the other.
void ZVInGameUIManager::DoShowDoubleShotCutScene(const CharacterRef& inCharCtr, bool inIsMain, Done inOnFinish) {
    if (!inCharCtr) return inOnFinish();
    // Team 1 main gives true != true, so left; team 1 partner gives true != false, so right. For
    // team 2 it is the other way round: main right, partner left.
    const bool isRight = (inCharCtr->info.teamTypeNo == 1) != inIsMain;
    const Ref<Object> above = isRight ? uiInfo.UIGamePlayTopRightParentObject : uiInfo.UIGamePlayTopLeftParentObject;
    const Ref<Object> below = isRight ? uiInfo.UIPopupParent_RB : uiInfo.UIPopupParent_LB;
    std::erase_if(doubleShotCutSceneObjList, [](const ObjectRef& strip) { return !strip; });
    doubleShotCutSceneObjList.push_back(
        showShortCut(inCharCtr, inIsMain ? above : below, inIsMain ? -100 : 100, isRight, inOnFinish));
}

void ZVInGameUIManager::DoHideDoubleShotCutScene() {
    for (const Ref<Object>& strip : std::exchange(doubleShotCutSceneObjList, {})) removeFx(strip);
}

ZVInGameUIManager::StripsRef ZVInGameUIManager::UICharCkillCut_Team1() {
    if (!_UICharCkillCut_Team1) _UICharCkillCut_Team1 = stripsOn(uiInfo.UIGamePlayTopLeftParentObject, 1);
    return _UICharCkillCut_Team1;
}

ZVInGameUIManager::StripsRef ZVInGameUIManager::UICharCkillCut_Team2() {
    if (!_UICharCkillCut_Team2) _UICharCkillCut_Team2 = stripsOn(uiInfo.UIGamePlayTopRightParentObject, 2);
    return _UICharCkillCut_Team2;
}

ZVInGameUIManager::StripsRef ZVInGameUIManager::GetUICharSkillCut(int inTeamNo) {
    // Teams other than 1 and 2 get none, which DoAniShowUICharSkillShotCut logs.
    return inTeamNo == 1 ? UICharCkillCut_Team1() : inTeamNo == 2 ? UICharCkillCut_Team2() : nullptr;
}

void ZVInGameUIManager::DoAniShowUICharSkillShotCut(int inTeamNo, const CharacterRef& inCharCtr) {
    if (inCharCtr) DoAniShowUICharSkillShotCut(inTeamNo, std::vector{inCharCtr});
}

void ZVInGameUIManager::DoAniShowUICharSkillShotCut(int inTeamNo, const std::vector<CharacterRef>& inCharCtrList) {
    // Checked before the accessor, so an empty list does not make strips.
    if (inCharCtrList.empty()) return;
    const StripsRef strips = GetUICharSkillCut(inTeamNo);
    if (!strips) return engine::logError(engine::format("team {0} has no shot strips", inTeamNo));
    strips->DoAniShowShotCutScene(inCharCtrList);
}

}  // namespace zorvane
