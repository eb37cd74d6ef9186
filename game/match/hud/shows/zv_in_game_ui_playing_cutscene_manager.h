#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/app/common/singletons.h"
#include "game/match/combat/combat_types.h"
#include "game/match/timing/zv_in_game_tween_object.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

// A row of a cut-scene panel: a character's face, its role and what it calls out.
class ZVInGameUICutsceneSkillListitemObject : public engine::Component {
    FIELDS(ZVInGameUICutsceneSkillListitemObject, engine::Component)
public:
    struct ObjectInfo {
        int teamNo = 0;
        eGamePlayingTurnType curTurnType = eGamePlayingTurnType::None;
        CharacterRef charCtr;
    } info;

    void InitInfo();
    void UpdateView();

private:
    struct UIInfo {
        engine::Ref<engine::Sprite> attackTypeView, charcaterDialogBg;
        engine::Ref<engine::Label> skillName, characterDialog;
        engine::Ref<engine::Texture> characterView;
    } uiInfo;
};

// One team's side of a special skill's cut-scene: a large picture that slides across the screen, and a list of rows.
class ZVInGameUICutsceneSkillObject : public engine::Component {
    FIELDS(ZVInGameUICutsceneSkillObject, engine::Component)
public:
    struct ObjectInfo {
        int teamNo = 0;  // 1: the left panel
        eGamePlayingTurnType curTurnType = eGamePlayingTurnType::None;
        std::vector<CharacterRef> charCtrList;
    } info;

    // Of the first character. Calls back after a duration above 0, and when a low grade has no picture; else never.
    void DoShowActiveCharacterView(float duration, engine::Action<> inOnFinish);
    void DoHideActiveCharacterView();
    void DoHideCutSceneList();
    void tweenEndFunction();  // the flash

    void created() override;

private:
    void slidePicture();
    float startX() const;

    engine::Ref<engine::Texture> activeCharacterView;
    std::vector<engine::Ref<ZVInGameUICutsceneSkillListitemObject>> UICutsceneListitemList;
};

// Runs the two panels of a special skill's cut-scene.
class ZVInGameUIPlayingCutsceneManager : public MonoSingletonForOneScene<ZVInGameUIPlayingCutsceneManager> {
public:
    using PanelRef = engine::Ref<ZVInGameUICutsceneSkillObject>;
    using Characters = std::vector<CharacterRef>;

    struct InitParams {
        engine::Ref<engine::Object> SkillCutsceneParentObject;
        PanelRef skillCutsceneObject_Left, skillCutsceneObject_Right;
        FIELDS(InitParams, void, SkillCutsceneParentObject, skillCutsceneObject_Left, skillCutsceneObject_Right)
    } initParams;

    // Calls back only when the attacker's picture is skipped: nobody may wait for it.
    void DoShowCutsceneSkill(const ZVInGameDamageStruct& inDamage, float inTime, engine::Action<> inOnFinish);
    void DoShowCutsceneSkill(const Characters& offence, const Characters& defence, float inTime,
                             engine::Action<> inOnFinish);
    void DoHideCutsceneSkill();

private:
    // The offence's panel and the defence's; none for a side without anybody.
    std::pair<PanelRef, PanelRef> open(const Characters& offence, const Characters& defence);
    void hideRowsAfter(float time, const PanelRef& panel);

    ZVInGameTweenObject showCutsceneSkillTweenObject{this};

    FIELDS(ZVInGameUIPlayingCutsceneManager, MonoSingletonForOneScene<ZVInGameUIPlayingCutsceneManager>, initParams)
};

}  // namespace zorvane
