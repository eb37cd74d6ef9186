/*
 * Plays the cut-scene of a special skill on two mirrored panels, one per team. The manager's
 * open() decides which team attacks, writes team, role and characters into each panel's info and
 * hands back the panels in use. The panels then work from that info, so it has to be filled before
 * a picture is shown. Rows are taken away by timers on the manager's shared tween object, while
 * the large picture runs on the panel's own delays. DoHideCutsceneSkill cuts both short.
 */
#include "game/match/hud/shows/zv_in_game_ui_playing_cutscene_manager.h"

#include "engine/motion/tween.h"
#include "engine/widgets/view.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/effects.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/skills/zv_in_game_skill_data.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using engine::Ref;
using Side = ZVInGameUICutsceneSkillObject;
using Cutscenes = ZVInGameUIPlayingCutsceneManager;

COMPONENT(ZVInGameUICutsceneSkillObject)
COMPONENT(ZVInGameUIPlayingCutsceneManager)

void ZVInGameUICutsceneSkillListitemObject::InitInfo() {
    // The parts are looked up by path below the row, so renaming a child in the layout breaks the
    // link to it here.
    const Ref<engine::Object> row = &object();
    uiInfo = {.attackTypeView = partOf<engine::Sprite>(row, "Sprite_AttackType"),
              .charcaterDialogBg = partOf<engine::Sprite>(row, "Sprite_Popword"),
              .skillName = partOf<engine::Label>(row, "Label_Description"),
              .characterDialog = partOf<engine::Label>(row, "Sprite_Popword/Label_Popword"),
              .characterView = partOf<engine::Texture>(row, "Panel_Cutscene/Texture_Character")};
}

// Draws from info, which must be set first; without a character the row stays as it was.
void ZVInGameUICutsceneSkillListitemObject::UpdateView() {
    if (!info.charCtr) return;
    const ZVInGameCharacterData& data = *info.charCtr->info.charData;
    const bool defends = info.curTurnType == eGamePlayingTurnType::Defence;
    setSprite(uiInfo.attackTypeView, defends ? "skillAction_def_name" : "skillAction_attk_name");
    // Size and direction are set in the callback, because the natural size belongs to the newly
    // loaded picture. Team 2 gets an x scale of -1 and so looks the other way.
    loadInto(uiInfo.characterView, data.shotCutSceneResourceName, bound(this, [this] {
                 uiInfo.characterView->resizeToNatural();
                 uiInfo.characterView->object().setScale({info.teamNo == 2 ? -1.f : 1.f, 1, 1});
             }));
    // The speech balloon belongs to the defender, and an empty script hides it rather than showing
    // an empty balloon.
    engine::show(uiInfo.charcaterDialogBg, defends && !data.AttackScriptText.empty());
    setText(uiInfo.characterDialog, data.AttackScriptText);
    engine::hide(uiInfo.skillName);
}

void Side::created() {
    activeCharacterView = partOf<engine::Texture>(&object(), "Texture_ActiveCharcaterCutscene");
    const Ref<engine::Object> list = object().find("List");
    // Rows are found by their names "1", "2" and so on up to the child count. A gap is logged and
    // skipped, so a row's index in the vector need not be its name minus one.
    for (size_t i = 1; list && i <= list->childCount(); ++i) {
        const Ref<engine::Object> row = list->find(std::to_string(i));
        if (!row) {
            engine::logError(engine::format("{0} has no row {1}", list->path(), i));
            continue;
        }
        // InitInfo follows at once, since the new row's part references are empty until it has
        // run.
        UICutsceneListitemList.emplace_back(row->add<ZVInGameUICutsceneSkillListitemObject>())->InitInfo();
    }
}

void Side::DoShowActiveCharacterView(float duration, Action<> inOnFinish) {
    constexpr int kLowestGrade = 3;
    // Without a character, or below grade 3, the callback runs at once, inside this call. The
    // first entry must not be null; open() sees to that.
    if (info.charCtrList.empty() || info.charCtrList[0]->info.charData->Grade < kLowestGrade) return inOnFinish();
    const std::string& picture = info.charCtrList[0]->info.charData->cutSceneResourceName;
    loadInto(activeCharacterView, isNoResource(picture) ? "" : picture, bound(this, [this] { slidePicture(); }));
    // With no duration the picture is left to slidePicture, which clears it by itself, and
    // inOnFinish is dropped.
    if (duration <= 0) return;
    delay(this, duration, [this, inOnFinish] {
        engine::hide(activeCharacterView);
        inOnFinish();
    });
}

float Side::startX() const {
    // Half the picture plus half the screen puts a centred picture just past the edge. A 600 wide
    // picture on a 1280 wide screen gives 940: team 1 starts at -940, team 2 at 940.
    const float outside = (activeCharacterView->width() + engine::UIRoot::kWidth) / 2;
    return info.teamNo == 1 ? -outside : outside;
}

void Side::slidePicture() {
    const Ref<engine::Texture> picture = activeCharacterView;
    // The resize must come before startX(), which reads the width. An empty name means there is no
    // picture to take a size from.
    if (!picture->name().empty()) picture->resizeToNatural();
    engine::show(picture);
    const float x = startX();
    // In seconds from here: 0 to 0.3 slides in to the centre, 0.3 flashes, 0.8 to 0.9 leaves by
    // the opposite edge, and at 1 the texture is cleared and hidden. The delays all count from
    // this call, so changing one step means checking the others.
    engine::moveTo(picture, {}, {.time = 0.3f, .ease = Ease::OutBack, .from = engine::Vec3{x, 100, 0}});
    delay(this, 0.3f, [this] { tweenEndFunction(); });
    delay(picture, 0.8f, [picture, x] { engine::moveTo(picture, {-x, 100, 0}, {.time = 0.1f, .ease = Ease::InBack}); });
    delay(picture, 1, [picture] {
        picture->clear();
        engine::hide(picture);
    });
}

void Side::tweenEndFunction() {
    if (activeCharacterView) playFx("InGame/FX/UIFX_ChaBang", {.parent = objectOf(activeCharacterView)});
}

void Side::DoHideActiveCharacterView() {
    if (!activeCharacterView) return;
    // A running slide would move the picture again after it is put back, so the tweens stop first.
    engine::stopTweens(activeCharacterView);
    activeCharacterView->object().setPosition({startX(), 0, 0});
    engine::hide(activeCharacterView);
}

void Side::DoHideCutSceneList() {
    for (const auto& row : UICutsceneListitemList) engine::hide(row);
}

// The first attacker's team picks the sides: if it is 2, the offence takes the right panel and the
// defence the left. In all other cases, an empty offence included, the offence stands for the left
// and the defence for the right.
std::pair<Ref<Side>, Ref<Side>> Cutscenes::open(const Characters& offence, const Characters& defence) {
    const auto hasSomebody = [](const Characters& side) { return !side.empty() && side[0]; };
    const auto take = [&](int teamNo, eGamePlayingTurnType role, const Characters& characters) -> PanelRef {
        const PanelRef panel = teamNo == 1 ? initParams.skillCutsceneObject_Left : initParams.skillCutsceneObject_Right;
        // A null result means that this side takes no part; callers test for it before using the
        // panel.
        if (!panel || !hasSomebody(characters)) return nullptr;
        panel->info = {teamNo, role, characters};
        return panel;
    };
    // Each opening begins with a new tween object, to which the callers then add their timers. It
    // must therefore be replaced before any timer is set.
    showCutsceneSkillTweenObject = ZVInGameTweenObject(this);
    engine::show(initParams.SkillCutsceneParentObject);
    const bool rightAttacks = hasSomebody(offence) && offence[0]->info.teamTypeNo == 2;
    return {take(rightAttacks ? 2 : 1, eGamePlayingTurnType::Offence, offence),
            take(rightAttacks ? 1 : 2, eGamePlayingTurnType::Defence, defence)};
}

void Cutscenes::hideRowsAfter(float time, const PanelRef& panel) {
    if (panel)
        showCutsceneSkillTweenObject.AddTimer(time, bound(panel.get(), [panel] { panel->DoHideCutSceneList(); }));
}

// The time passed in is ignored here; the rows stay for a fixed 2.1 seconds.
void Cutscenes::DoShowCutsceneSkill(const ZVInGameDamageStruct& inDamage, float, Action<> inOnFinish) {
    constexpr float kRowsStay = 2.1f;
    if (!initParams.SkillCutsceneParentObject) return;
    const auto [attacking, defending] = open({inDamage.ofnCharCtr}, {inDamage.defCharCtr});
    hideRowsAfter(kRowsStay, attacking);
    hideRowsAfter(kRowsStay, defending);
    // A duration of 0 lets the picture end by its own timing, after 1 second, well before the rows
    // go.
    if (attacking) attacking->DoShowActiveCharacterView(0, std::move(inOnFinish));
}

void Cutscenes::DoShowCutsceneSkill(const Characters& offence, const Characters& defence, float inTime,
                                    Action<> inOnFinish) {
    if (!initParams.SkillCutsceneParentObject) return;
    // This way out, like the one above, does not call back.
    if (offence.empty() && defence.empty()) return engine::logError("a cut-scene without characters");
    const auto [attacking, defending] = open(offence, defence);
    hideRowsAfter(inTime, attacking);
    // The defender's rows outlast the attacker's by half a second. With inTime 2 the attacker's
    // rows go at 2, the callback comes at 2.3 and the defender's rows go at 2.5, so the callback
    // finds the latter still up.
    hideRowsAfter(0.5f + inTime, defending);
    if (attacking) showCutsceneSkillTweenObject.AddTimer(inTime + 0.3f, std::move(inOnFinish));
}

void Cutscenes::DoHideCutsceneSkill() {
    // Both panels are needed; with one missing, nothing is stopped or hidden.
    if (!initParams.skillCutsceneObject_Left || !initParams.skillCutsceneObject_Right) return;
    showCutsceneSkillTweenObject.Stop();
    for (const PanelRef& panel : {initParams.skillCutsceneObject_Left, initParams.skillCutsceneObject_Right}) {
        panel->DoHideCutSceneList();
        panel->DoHideActiveCharacterView();
    }
}

}  // namespace zorvane
