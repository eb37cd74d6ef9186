#pragma once

#include <any>
#include <map>

#include "game/match/combat/character_stat_object.h"
#include "game/match/combat/combat_types.h"
#include "game/match/combat/zv_in_game_char_action_count_group.h"
#include "game/match/combat/zv_in_game_char_no_use_switch_object.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/match/timing/zv_in_game_tween_object.h"
#include "game/match/turns/turn_types.h"

namespace engine {
class SpriteRenderer;
}

namespace zorvane {

class SortOrderDepthObject;
class ZVInGameCharacterView;
class ZVInGameCharBuffSkillObject;
class ZVInGameSkillHitObject;
class ZVInGameSkillInvokeObject;
class ZVInGameSkillStatObject;
class ZVInGameTeamController;
enum class eFormationSideType : int;
enum class eInGameSortOrderType : int;

// A character on the court: its place in the team, its stats, skills and body. It is bound to a team and its data,
// spawned, and initialised, in this order.
class ZVInGameCharacterController : public engine::Component {
    FIELDS(ZVInGameCharacterController, engine::Component)
    HANDLERS(OnClick, OnShootThrow, OnShootEnd, OnPassEnd, OnAniEnd, OnCameraZoom, OnShowFxForPrefab,
             OnShowFXForPrefab_TimePause, CameraDarknessControl_On, CameraDarknessControl_Off, OnPlaySFX_Json,
             OnPlayVoice_Json)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using InvokeRef = engine::Ref<ZVInGameSkillInvokeObject>;
    using HitRef = engine::Ref<ZVInGameSkillHitObject>;
    using StatRef = engine::Ref<ZVInGameSkillStatObject>;

    struct ControllerInfo {
        CharacterDataPtr charData;
        int charId = 0;
        int64_t charSn = 0;
        std::string charName;
        eCharBodyType bodyType = eCharBodyType::None;
        eCharGenderType bodyGenderType = eCharGenderType::None;
        eCharSpecies charSpecies = eCharSpecies::Person;
        eElementalType playerType = eElementalType::NONE;
        eAttributeType subPlayerType = eAttributeType::None;
        bool isGhost = false;

        engine::Ref<ZVInGameTeamController> myTeamCtr;
        int teamTypeNo = 0;   // 1 the player's, 2 the other, 0 a ghost
        int formationNo = 0;  // 0 to 3 inside, above that outside, below 0 on the bench
        eFormationSideType curFormationSideType{};
        eDirectionType curDirectionType = eDirectionType::Right;

        bool isDead = false;
        bool isRemove = false;
        bool isUsedIntensityHealthPer = false;  // its one revival
        int hitCount = 0;
        CharacterRef killedMeCharCtr;
        std::vector<CharacterRef> curTargetCharCtrList;
        ZVInGameCharacterStatObject statObject;
        ZVInGameCharNoUseSwitchObject noUseSwitch;
        ZVInGameCharActionCountGroup actionCount;
        RandomPtr randomData;

        // Main, then sub; either may be none.
        std::vector<InvokeRef> specialSkillList, powerSkillList, defenceSkillList, transcendSkillList, doubleSkillList,
            teamSkillList;
        std::vector<InvokeRef> aiSkillList;
        std::map<eCharacterSkillType, InvokeRef> skillInvokeObjectTable;  // the slots that hold one
        std::vector<HitRef> addSkillHitList;                              // what skills have put on it
        std::vector<StatRef> addSkillStatList;
        std::vector<HitRef> curApplySkillHitList;
        std::vector<HitRef> curDefSuccessSkillHitList;
        std::shared_ptr<ZVInGameCharBuffSkillObject> charBuffSkillObj;  // never none
        eSkillActiveActionEventType curSkillActiveActionEventType = eSkillActiveActionEventType::None;
        std::vector<CharacterRef> doubleSkillCharCtrList;
        bool isRunningTranscendSkill = false;
        std::vector<int> transcendActiveSkillIdList;
        ObjectRef skillInvokeParent, skillHitParent, skillStatParent;

        ObjectRef charBodyObject;  // the one shown: either of the next two
        ObjectRef charBodyOrginalObject;
        ObjectRef charBodySkillObject;
        engine::Ref<SortOrderDepthObject> sortOrderObject;
        ObjectRef fxParent;
        ObjectRef ringEquipFxObject;
        std::vector<ObjectRef> skillFxObjectList;                         // attached effects
        std::vector<ObjectRef> skillFxSubObjectList;                      // their placed parts
        std::map<eCharacterBodyFxType, ObjectRef> bodyTypeFxObjectTable;  // shown at each point of the body
        std::map<eCharacterBodyFxType, std::vector<ObjectRef>> bodyTypeFxObjectListTable;

        engine::Action<> onSelectListener;  // touched
        engine::Signal<> onChangeHPListener;
        engine::Action<> onDeadListener;
        engine::Action<> onAniShootThrowListener, onAniShootEndListener, onAniPassEndListener, onAniEndListener;
        engine::Action<ObjectRef, float> onCharAniEventCameraZoomListener;  // on what, and the field of view
    };

    engine::Ref<ZVInGameCharacterView> view;
    ControllerInfo info;
    bool HasBall = false;
    // The waits of the shot under way; the next animation stops them.
    ZVInGameTweenObject directShootAniTweenObject{this};

    static CharacterRef AddComponent(engine::Object& object) { return object.getOrAdd<ZVInGameCharacterController>(); }
    void created() override;

    // A number below 0 takes its position in the team's list.
    void SetTeamInfo(const engine::Ref<ZVInGameTeamController>& team, int number);
    void SetUserCharacterData(const CharacterDataPtr& data);
    void SetCharStat(const CharacterDataPtr& data);
    void InitEquipItem();
    void Spawn(engine::Action<> inOnFinish = {}) { OnInitViewAsync(std::move(inOnFinish)); }
    void Init();
    void InitSkill();
    void InitCollision();
    void InitSortOrderDepth();
    void UpdateName();
    // As at the start of the match; skill slots and bodies stay.
    void ResetGame();
    void RestorePowerSaveMode();
    void RemoveSelf(bool inIsNoUseCache = false);

    bool IsInside() const { return info.formationNo >= 0 && info.formationNo <= 3; }
    bool IsMatter() const { return info.charSpecies == eCharSpecies::Matter; }
    bool HasLock(eAbilityLock lock) const { return info.noUseSwitch.currentNoUseSwitch.has(lock); }
    // Turns to the right when the target lies there, otherwise to the left.
    void UpdateChracterDirection(const ObjectRef& target);
    void UpdateChracterDirection(engine::Vec3 position);
    void UpdateChracterDirection(eDirectionType type);
    void DoShowBall(bool inBool);
    void SetTargetCharCtr(const CharacterRef& target);
    void SetTargetCharCtr(std::vector<CharacterRef> targets) { info.curTargetCharCtrList = std::move(targets); }
    void AddTargetCharCtr(const CharacterRef& target);
    void OnClick() { info.onSelectListener(); }

    float GetCharStatApplyValue(eCharacterStat stat) const { return info.statObject.curStat->GetStatApplyValue(stat); }
    void AddCharUpdateStat(const ZVInGameCharacterStatGroupSturct& group);
    void AddCharUpdateStat(eCharacterStat stat, float value, float percent);
    void SetCharUpdateStat(const ZVInGameCharacterStatGroupSturct& group);
    void SetCharUpdateStat(eCharacterStat stat, float value, float percent);

    void SetRandomData(RandomPtr source) { info.randomData = std::move(source); }
    float GetRandom(float min, float max) { return ZVRandom::GetRandom(min, max, info.randomData); }
    int GetRandom(int min, int max) { return ZVRandom::GetRandom(min, max, info.randomData); }

    // damage.cpp: damage, healing and death.

    // Returns the health lost. The record's amount shrinks by what team mates take over.
    float DoApplyDamage(DamagePtr inDamageInfo);
    void DoApplyHeal(const DamagePtr& inDamageInfo);
    void DoApplyLifeDrain(float inDrainValue);
    void DoApplyIntensityHealthPer(float inPerValue, float inFxDelay);
    bool CanIntensityHealthPer() const;
    void DoIntensityHealthPer();
    bool IsHPEmpty() const { return GetCharStatApplyValue(eCharacterStat::Health) <= 0; }
    bool CheckWillDead(const ZVInGameDamageStruct& inDamageInfo) const;
    void DoActionDead_Ready() { RemoveSkill(); }
    void DoActionDead();
    // The character counts one occurrence, its team the value.
    void AddCharActionCount(eSkillActiveActionEventType inActionEventName, float inValue);
    void SendHangEvent(std::string inEventName, std::any inParams);

    // skill_hooks.cpp

    void UpdateSkillActionEvent(eSkillActiveActionEventType inActionEventName, const InvokeRef& inSkillInvokeObj = {},
                                engine::Action<> inOnFinish = {}, bool inShowFxOnce = true);
    void ApplySkillFxToApplySkillHit(eSkillActiveActionEventType inActionEventName, const InvokeRef& inSkillInvokeObj);
    InvokeRef GetSkillInvoke(eCharacterSkillType inCharSkillType) const;
    InvokeRef DoSkillInvoke(eCharacterSkillType inCharSkillType, const DamagePtr& inDamageInfo = {});
    void DoSkillApply(eCharacterSkillType inCharSkillType);
    void AddHitSkill(const HitRef& inObject);
    void SubHitSkill(const HitRef& inObject);
    void AddStatSkill(const StatRef& inObject);
    void SubStatSkill(const StatRef& inObject);
    void RefleshHitSkill();
    void RefleshStatSkill();
    void RefleshSkill();
    // Those whose eSkillEffect is named; all without names.
    void RemoveSkill(const std::vector<std::string>& inEffectNames = {});
    void RemoveSkill(eSkillEffectType inSkillEffectType);
    void RemoveSkill(const CharacterRef& inStarterCtr, int inSkillId);
    void AddSkillStatTurnCount(eSkillEffectType inSkillEffectType, float inValue);
    void AddSkillStatTurnCount(float inValue);
    void DoActionDefSuccessSkill(engine::Action<> inOnFinish);
    void DoActionSkillActiveFail();
    std::vector<HitRef> GetSkillHitObjectListForSkillActionEffectType(eSkillEffect inType) const;
    int GetTurnStack() const;
    int GetTurnStackUsed() const;
    void AddTurnStack(int inValue);
    int SetTurnStackUsed();
    void ResetTurnStack();
    int ResetTurnStackUsed();
    void InitDoubleSkill();
    CharacterRef GetDoubleSkillableCharCtrForRandom();

    // shots.cpp: the character's own part of a throw. `inOnThrow` comes when the ball leaves the hand, `inOnFinish` at
    // the end, unless another animation takes over. Without an animation to play they come all the same, in this order.

    void DirectShoot(std::string_view inAniName, engine::Action<> inOnFinish, engine::Action<> inOnThrow,
                     std::string_view inEndAniName = {});
    void DirectShoot(const CharacterRef& inCatcher, eOffenceActionType inType, engine::Action<> inOnFinish,
                     engine::Action<> inOnThrow = {});
    void DirectShoot(const InvokeRef& inSkill, engine::Action<> inOnFinish, engine::Action<> inOnThrow);
    void DoChangeCharBodySkill();
    void DoChangeCharBodyOriginal();

    // body.cpp: the body and the effects on it.

    void SetCharBodyObject(const ObjectRef& body);
    void CreateCharBodySkill(std::string_view key);
    void InitFxObject();
    void ShowRingEquipFX(bool shown);
    void AddFx(const ObjectRef& inFxObject, eInGameSortOrderType inSortOrderType);
    void SubFx(const ObjectRef& effect);
    void AddCharSubAniFx(const ObjectRef& part);
    void SubCharSubAniFx(const ObjectRef& part);
    void RefleshFxObjectList();
    // A lasting effect; it hides the one shown at that point before.
    void AddFxCharBody(const ObjectRef& effect, eCharacterBodyFxType type);
    void DoUpdateViewFxBody();
    void DoUpdateViewFxBody(eCharacterBodyFxType type);
    void DoShowFxCharBody(bool shown);
    void DoResetFx();
    // Kinds: 1 leader, 2 team, 3 double shot, any other a plain skill.
    ObjectRef DoShowFxSkillActive(int kind, engine::Action<> inOnFinish);
    void DoShowCharAniFx(const ObjectRef& effect, engine::Action<> inOnFinish);
    std::vector<ObjectRef> SpawnCharSkillFx(const InvokeRef& skill, engine::Action<> inOnFinish);
    void SpawnCharSkillFx(engine::Action<> inOnFinish);
    void DoChageColorInside() { DoChageBodyColor({}); }
    // Tints the body's own colours.
    void DoChageBodyColor(engine::Colour colour);
    void DoChageBodyColorOriginal();
    void OnChangeSortOrderDepth();

    // Also there: what the body's animations call.

    void OnShootThrow() { info.onAniShootThrowListener(); }
    void OnShootEnd() { info.onAniShootEndListener(); }
    void OnPassEnd() { info.onAniPassEndListener(); }
    void OnAniEnd() { info.onAniEndListener(); }
    void OnCameraZoom(float value);
    void OnShowFxForPrefab(const std::string& key);
    void OnShowFXForPrefab_TimePause(const std::string& key);
    void CameraDarknessControl_On(float alpha);
    void CameraDarknessControl_Off();
    void liftAboveBackdrop(bool lifted);
    void OnPlaySFX_Json(const std::string& key);
    void OnPlayVoice_Json(const std::string& key);

private:
    struct Loss {
        float shield = 0;
        float passed = 0;  // through the shield
        float health = 0;
    };

    void CreateViewComponent();
    void OnInitViewAsync(engine::Action<> inOnFinish);
    void createBody();
    void createSkillSlots();

    float shareWithTeam(const ZVInGameDamageStruct& record);
    Loss lossFrom(float damage) const;
    void suffer(const Loss& loss);
    void countDamage(const ZVInGameDamageStruct& record, float damage);
    float reactToBall(const ZVInGameDamageStruct& record, bool dead);
    void reactToSkill(bool dead, bool wasEmpty);
    void reflect(const ZVInGameDamageStruct& record, float damage);
    void explode();
    void zoomOnDamage(const ZVInGameDamageStruct& record, bool dead);
    float healthMissing() const;
    void gainHealth(float gain);

    float facing() const { return info.curDirectionType == eDirectionType::Left ? -1 : 1; }
    void lunge();
    void runUp(engine::Action<> throwBall);
    void mirrorBodyCamera();

    ObjectRef anchorOf(eCharacterBodyFxType type) const;
    int sortDepth() const;
    void bindAnchors(engine::Object& body);

    std::vector<std::pair<engine::Ref<engine::SpriteRenderer>, engine::Colour>> changeColorSpriteList;
};

class ZVInGameUserCharCtr : public ZVInGameCharacterController {
    FIELDS(ZVInGameUserCharCtr, ZVInGameCharacterController)
};

class ZVInGameEnemyCharCtr : public ZVInGameCharacterController {
    FIELDS(ZVInGameEnemyCharCtr, ZVInGameCharacterController)
};

}  // namespace zorvane
