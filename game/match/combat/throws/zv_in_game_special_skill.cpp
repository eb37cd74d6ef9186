/*
 * Stages a skill in three steps that hand on through done. The start shows a cut-in or darkens the
 * court while the invoker's effect plays, the shoot step turns the invoker and plays its move, and
 * the finish returns it to idle. Each step asks hasCutIn anew, so isOffenceSkill and
 * isNoShowCutScene must keep their values from start to finish. If they changed, the camera mask
 * and the body layer set by showCutIn would not be put back by hideCutIn.
 */
#include "game/match/combat/throws/zv_in_game_special_skill.h"

#include "engine/widgets/view.h"
#include "game/match/combat/throws/stagecraft.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/hud/shows/zv_in_game_ui_playing_cutscene_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"

namespace zorvane {

namespace {

constexpr float kBackdropAlpha = 0.45f;
constexpr int kHighestGradeWithCutIn = 3;  // higher grades have an animation of their own

// A missing skill counts as NONE and gives 0, the same as a skill that is neither a LeaderSkill
// nor a TeamSkill.
int activationKindOf(const engine::Ref<ZVInGameSkillInvokeObject>& skill) {
    const eSkillType type = skill ? skill->SkillType() : eSkillType::NONE;
    return type == eSkillType::LeaderSkill ? 1 : type == eSkillType::TeamSkill ? 2 : 0;
}

// Empty for a main skill that names no animation.
std::string_view poseOf(const ZVInGameSkillDataStruct& skill, const ZVInGameCharacterData& invoker) {
    if (skill.SkillPattenNumberId == 1 && skill.applyCharAniType == eSkillCharAniType::None) return {};
    using enum eSkillEffect;
    const eSkillEffect effect = skill.SkillEffect;
    // Effects outside this list take a shooting pose: a Shield effect gives "strong shoot", or
    // "special shoot" while the invoker's IsDuoState is set.
    if (effect == None || effect == Damage || effect == Chain || effect == Target || effect == Continue)
        return "defSkill";
    return invoker.IsDuoState ? "special shoot" : "strong shoot";
}

void setBodyLayer(const ZVInGameCharacterController& character, std::string_view layer) {
    if (character.info.charBodyObject) character.info.charBodyObject->setLayerBelow(engine::layerNumber(layer));
}

}  // namespace

void ZVInGameSpecialSkill::OnActionStart(Done done) {
    hasCutIn() ? showCutIn() : spotlight(true);
    shooterCtr->DoShowFxSkillActive(activationKindOf(skillInvokeObj), kept([this, done] {
                                        if (!hasCutIn()) spotlight(false);
                                        done();
                                    }));
}

void ZVInGameSpecialSkill::spotlight(bool on) {
    if (cameraCtr) cameraCtr->DoShowFxSkillBG(on, kBackdropAlpha);
    if (!on) shooterCtr->DoShowFxCharBody(true);
    shooterCtr->liftAboveBackdrop(on);
}

// Only the invoker and the interface stay in sight.
void ZVInGameSpecialSkill::showCutIn() {
    if (!skillInvokeObj) shooterCtr->DoChangeCharBodySkill();
    // Comes after the body change, so that the layer goes to the body that charBodyObject holds by
    // then.
    setBodyLayer(*shooterCtr, "IngameUI");
    const auto cutIns = ZVInGameUIPlayingCutsceneManager::existing();
    // Grade 3 still gets the cutscene and grade 4 does not, but the layer, mask and speed lines
    // apply to both.
    if (cutIns && damageInfo && shooterCtr->info.charData->Grade <= kHighestGradeWithCutIn)
        cutIns->DoShowCutsceneSkill(*damageInfo, 2, {});
    if (!cameraCtr) return;
    // The mask has one bit per layer, so layer 5 would give 32. The invoker stays visible because
    // its body was moved to this same layer above.
    cameraCtr->cam->setLayerMask(uint64_t{1} << engine::layerNumber("IngameUI"));
    cameraCtr->DoShowFxSpeedLine(shooterCtr);
}

void ZVInGameSpecialSkill::hideCutIn() {
    if (const auto cutIns = ZVInGameUIPlayingCutsceneManager::existing()) cutIns->DoHideCutsceneSkill();
    shooterCtr->DoChangeCharBodyOriginal();
    setBodyLayer(*shooterCtr, "Default");
    shooterCtr->DoShowFxCharBody(true);
    if (!cameraCtr) return;
    cameraCtr->cam->setLayerMask(cameraCtr->maskOrigin);
    cameraCtr->DoHideFxSpeedLine();
}

void ZVInGameSpecialSkill::OnActionShoot(Done done) {
    catcherCtr ? stagecraft::face(shooterCtr, catcherCtr.get()) : stagecraft::face(shooterCtr, refereeCtr.get());
    if (!hasCutIn()) {
        const std::string_view pose =
            skillInvokeObj ? poseOf(*skillInvokeObj->tableData, *shooterCtr->info.charData) : "";
        // Without a pose the step ends here, since no animation would be there to call done.
        return pose.empty() ? done() : shooterCtr->view->DoAnimationPlay(pose, true, 0, kept(done));
    }
    if (skillInvokeObj)
        shooterCtr->DirectShoot(skillInvokeObj, kept(done), {});
    else
        shooterCtr->DirectShoot(CharacterRef(), eOffenceActionType::Skill, kept(done));
    zoomOn(shooterCtr->view->goCenter);  // of the body that the skill has brought
}

void ZVInGameSpecialSkill::OnActionCatchFinish(Done done) {
    if (hasCutIn()) hideCutIn();
    shooterCtr->view->DoAnimationStop();
    stagecraft::idle(shooterCtr);
    after(0, done);
}

}  // namespace zorvane
