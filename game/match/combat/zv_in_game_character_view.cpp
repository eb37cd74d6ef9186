/*
 * Binds a view to its character, chooses and plays the body's animations, and keeps the health bar
 * in step. SetCharacterCtr has to come first, because the idle choice and the bar both read the
 * character through charCtr. Animation requests pass through DoAnimationPlay, which keeps the lock
 * and the current wait; longer sequences are chains of its callbacks. A change of health goes to
 * the match HUD where a boss or athletic panel applies, and then to the bar.
 */
#include "game/match/combat/zv_in_game_character_view.h"

#include "engine/motion/sorted_visual.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_animator_controller.h"
#include "game/match/combat/zv_in_game_char_hp_bar_object.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/effects/fx_parts.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"

namespace zorvane {

using engine::Action;
using View = ZVInGameCharacterView;

COMPONENT(ZVInGameCharacterView)

void View::SetCharacterCtr(const CharacterRef& owner) {
    // A null owner leaves the earlier character and bar in place. Otherwise charCtr is stored
    // before InitHPBar, which would return at once without it.
    if (!owner) return;
    charCtr = owner;
    owner->view = this;
    InitHPBar();
}

void View::InitCharAni() { isHasBallOffIdle = animFront && animFront->hasState("idel_off_ball"); }

void View::ResetGame(const CharacterRef& owner) {
    if (animFront) {
        animFront->rebind();
        animFront->speed = 1;
    }
    // The lock has to go first: DoAnimationIdle asks without one and would be refused while an
    // earlier animation still holds it.
    DoAnimationStop();
    DoAnimationIdle();
    clearTexts();
    DoShowFxOutMark(false);
    DoShowFxRaidOutMark(false);
    if (hpBar) {
        hpBar->SetCharacterCtr(owner);
        hpBar->UpdateView();
    }
    DoAnimationUpdateHealthBar(true, 0.3f);
    DoShowHpBar(true);
}

void View::lateUpdate() {
    // The offset is added to the angles the head has at this moment, so it builds up from frame to
    // frame unless something else sets the pose anew.
    if (isUsed && isUsedCharHeadEluarAngles && goCharHead)
        goCharHead->setAngles(goCharHead->angles() + vecCharHeadEluarAngles);
}

void View::SetSortOrder(int value) {
    if (!goBodyBoneRoot) return;
    for (const auto& part : goBodyBoneRoot->allBelow<engine::SortedVisual>()) part->sortingOrder = value;
}

void View::DoAnimationPlay(std::string_view inName, bool isNoChangePlayAni, float inAniTime, Action<> inOnFinish) {
    const bool refused = isForceNoChangePlayAni && !isNoChangePlayAni;
    // A refused or unplayable request leaves the lock, curAniName and the running wait as they
    // were. Calling back at once lets a chain move on to its next step instead of hanging.
    if (refused || !charCtr || !animFront || !animFront->isActive() || !animFront->play(inName)) return inOnFinish();
    isForceNoChangePlayAni = isNoChangePlayAni;
    curAniName = inName;
    charCtr->directShootAniTweenObject.Renew();
    // This drops the wait of the animation being replaced, so it must come before the new wait is
    // set on the same object.
    curAniTweenObject.Renew();
    if (inOnFinish) whenStatePlayed(curAniTweenObject, animFront, curAniName, inAniTime, std::move(inOnFinish));
}

void View::DoAnimationStop() {
    // curAniTweenObject is left alone, so a callback still due for the running animation can
    // arrive after this.
    isForceNoChangePlayAni = false;
    if (charCtr) charCtr->directShootAniTweenObject.Renew();
}

void View::DoAnimationIdle(bool isNoChangePlayAni) {
    if (charCtr) DoAnimationPlay(idleState(), isNoChangePlayAni);
}

// Reads charCtr unchecked, so the caller must test it. Holding the ball outranks weariness and
// death.
std::string_view View::idleState() const {
    if (charCtr->IsMatter()) return "Idle";
    if (charCtr->HasBall) return "idel";
    const float most = charCtr->GetCharStatApplyValue(eCharacterStat::HealthMax);
    // Health 300 of 1000 gives 0.3 and counts as weary, 500 gives 0.5 and does not. A maximum of
    // zero skips the division.
    const bool weary = most > 0 && charCtr->GetCharStatApplyValue(eCharacterStat::Health) / most <= 0.4f;
    if (weary || charCtr->info.isDead) return "idel2";
    return isHasBallOffIdle ? "idel_off_ball" : "idel";
}

bool View::IsIdleState() const {
    if (!animFront || !charCtr) return false;
    const std::string_view state = animFront->state();
    return charCtr->IsMatter() ? state == "Idle" : state == "idel" || state == "idel2" || state == "idel_off_ball";
}

void View::DoAnimationHit(Action<> inOnFinish) {
    if (!charCtr || charCtr->info.isDead) return inOnFinish();
    if (charCtr->IsMatter()) {
        // The callback runs before the closing state is asked for, so an animation it starts
        // without a lock is replaced by that state.
        return DoAnimationPlay("Open_Finish", false, 0, [this, inOnFinish] {
            inOnFinish();
            DoAnimationPlay("Open_Finish_Idle");
        });
    }
    // Each stage starts from the callback of the one before. If another animation replaces a
    // stage, the rest of the chain and inOnFinish are dropped.
    DoAnimationPlay("hit", false, 0, [this, inOnFinish] {
        DoAnimationPlay("die", false, 0, [this, inOnFinish] { playThenIdle("wake up", inOnFinish); });
    });
}

void View::DoAnimationWin(Action<> inOnFinish) {
    if (!charCtr || charCtr->IsMatter()) return inOnFinish();
    playThenIdle(randomWinningState(), std::move(inOnFinish));
}

void View::playThenIdle(std::string_view state, Action<> inOnFinish) {
    DoAnimationPlay(state, false, 0, [this, inOnFinish] {
        // Idle starts before the callback, so an animation begun by the callback replaces idle and
        // not the reverse.
        DoAnimationIdle();
        inOnFinish();
    });
}

void View::InitHPBar() {
    if (!isUsed || !charCtr || charCtr->IsMatter()) return;
    // A repeated call would otherwise leave the earlier bar behind with nothing pointing to it.
    RemoveHpBarList();
    hpBar = ZVInGameCharHpBarObject::DoCreate(charCtr, &object());
    if (!hpBar) return;
    const ObjectRef bar = &hpBar->object();
    bar->setPosition({0, -0.17f, -0.3f});
    BillboardObject::DoCreate(bar);
    if (!isUseHpBarChange) return;

    FollowTargetObject::DoCreate(bar, {.target = &object(), .addPos = {0, -0.2f, -0.4f}})->DoStart();
    // A boss's bar takes its sort order from depth, in the front group; other bars get one fixed
    // order.
    if (charCtr->info.charData->rankType == eCharacterRankType::Boss) {
        SortOrderDepthObject::DoCreate(bar, {.setDepthType = eSetSortOrderDepthType::World_X10000_Z1000,
                                             .sortOrderType = eInGameSortOrderType::HPBar_Front})
            ->DoActionSortOrderDepth();
    } else {
        hpBar->SetSortOrderDepth(static_cast<int>(eInGameSortOrderType::HPBar));
    }
}

void View::RemoveHpBarList() {
    // The member is emptied before the bar is handed back, so a second call does nothing.
    if (const auto bar = std::exchange(hpBar, nullptr)) zvResourceManager::ins()->DestroyOrCache(&bar->object());
}

void View::DoShowHpBar(bool shown) {
    if (isUsed && hpBar) hpBar->object().setActive(shown);
}

void View::DoAnimationUpdateHealthBar(bool inIsSub, float inTime, Action<> inOnFinish) {
    if (!isUsed || !charCtr || !charCtr->info.charData) return inOnFinish();
    using enum eInGameRule;
    const ZVInGameCharacterData& data = *charCtr->info.charData;
    const bool hasBossPanel = data.rankType == eCharacterRankType::Boss &&
                              (data.inGameRule == INGAME_TEAM_CHALLENGE || data.inGameRule == INGAME_RAID);
    // The HUD is refreshed even for a character without a bar of its own. The athletic rule
    // applies to characters of any rank, the boss panel only to bosses.
    if (hasBossPanel || data.inGameRule == INGAME_ATHLETIC)
        if (const auto hud = ZVInGameUIManager::existing())
            hasBossPanel ? hud->UpdateBossInfo() : hud->UpdateAthleticBossInfo();
    if (!hpBar) return inOnFinish();
    // The bar takes in the new data first, and then inOnFinish passes to its animation.
    hpBar->UpdateData();
    hpBar->DoAniUpdateView(inIsSub, inTime, std::move(inOnFinish));
}

void View::DoUpdateViewHPBarData() {
    if (hpBar) hpBar->UpdateData();
}

void View::DoUpdateViewHPBarSkillIcon() {
    if (hpBar) hpBar->UpdateSkillIcon();
}

void View::DoUpdateViewHPBarTurnStack() {
    if (hpBar) hpBar->UpdateTurnStack();
}

}  // namespace zorvane
