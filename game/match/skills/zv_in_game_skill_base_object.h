#pragma once

#include "engine/objects/world.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/match/skills/zv_in_game_skill_data.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

class ZVInGameSkillInvokeObject;
struct ZVInGameCharacterStatStruct;

// What the live skill objects of a match share. An invocation object is a character's skill slot; it puts a hit object
// on each target, which fires at its trigger and may leave a stat object behind. Each has a scene object of its own and
// ends through `RemoveSelf`, which may happen inside any call that reaches a character.
class ZVInGameSkillBaseObject : public engine::Component {
    FIELDS(ZVInGameSkillBaseObject, engine::Component)
public:
    template <class Receiver>
    using Listener = void (Receiver::*)(ZVInGameSkillBaseObject&);
    using RemoveAction = void (*)(ZVInGameSkillBaseObject&);

    const eSkillObjType skillObjType;
    bool isRemoved = false;
    int skillId = 0;
    int level = 1;
    SkillDataPtr tableData;  // never none
    eSkillType curSkillType = eSkillType::NONE;
    eCharacterSkillType curCharSkillType = eCharacterSkillType::None;
    eOfnBlockTimingEventResultType curSkillAddEffectType = eOfnBlockTimingEventResultType::None;
    eSkillTurnCountType curTurnCountType = eSkillTurnCountType::TurnCount;
    RandomPtr randomData;
    CharacterRef starterCtr;  // whose slot began the chain
    CharacterRef invokerCtr;  // of a linked skill: whom the first one struck
    CharacterRef targetCtr;
    std::vector<engine::Ref<engine::Object>> fxObjectList;
    std::vector<engine::Ref<ZVInGameSkillInvokeObject>> linkSkillInvokeList;

    // That of its record, or the AI slot that the record has with the enemy who started it.
    eSkillType SkillType() const;

    virtual void SetRandomData(RandomPtr inRandomData) { randomData = std::move(inRandomData); }
    int GetRandom(int inMin, int inMax) const { return ZVRandom::GetRandom(inMin, inMax, randomData); }
    float GetRandom(float inMin, float inMax) const { return ZVRandom::GetRandom(inMin, inMax, randomData); }

    virtual void ApplySkillFx() {}
    void DoShowFx(bool inShow);

    virtual void ResetTurnCount() = 0;
    virtual void UpdateTurnCount(float inAddTurnCount) = 0;
    // The same receiver and method are listed once: `AddOnChangeTurnCountListener(this, &Card::ShowCooltime)`.
    template <class Receiver>
    void AddOnChangeTurnCountListener(Receiver* receiver, Listener<Receiver> method) {
        addListener({receiver, static_cast<Listener<Component>>(method)});
    }
    template <class Receiver>
    void SubOnChangeTurnCountListener(Receiver* receiver, Listener<Receiver> method) {
        std::erase(onChangeTurnCountListenerList, TurnListener{receiver, static_cast<Listener<Component>>(method)});
    }
    void DoOnChangeTurnCountListener();

    // The record's linked skills act from the target of this one.
    void ApplyLinkActiveSkill();
    void RemoveLinkSkill();

    void AddCustomRemoveAction(RemoveAction action);  // listed once
    void RemoveSelf();                                // safe to call again
    void destroyed() override { isRemoved = true; }

    // "ATK  +25%, Stun"; empty when there is nothing to say.
    static std::string GetStatEffectText(const ZVInGameSkillDataStruct& skill, const ZVInGameCharacterStatStruct* stat);

protected:
    explicit ZVInGameSkillBaseObject(eSkillObjType type) : skillObjType(type) {}

    virtual void Load();    // the record of `skillId` at `level`
    virtual void Init() {}  // once the record is there
    // Takes back what the object did and leaves the character's lists; must run the custom remove actions.
    virtual void OnRemove() { DoActionCustomRemoveAction(); }
    void DoActionCustomRemoveAction();
    void setRecord(SkillDataPtr record);
    // Hangs an object of the next stage under this one and hands on whose skill it is.
    void adopt(ZVInGameSkillBaseObject& next) const;
    std::vector<CharacterRef> select(const ZVInGameTargetSelectData& rule) const;

private:
    struct TurnListener {
        engine::Ref<Component> receiver;
        Listener<Component> method;
        bool operator==(const TurnListener&) const = default;
    };
    void addListener(const TurnListener& listener);

    std::vector<TurnListener> onChangeTurnCountListenerList;
    std::vector<RemoveAction> customRemoveSkillActionFuncList;
};

// A skill object that sits on a character for a number of turns, maybe with an effect to see.
class ZVInGameSkillLastingObject : public ZVInGameSkillBaseObject {
    FIELDS(ZVInGameSkillLastingObject, ZVInGameSkillBaseObject)
public:
    float curActiveTurnTime = 0;  // turns left; each side's turn takes a half

    void ResetTurnCount() override { curActiveTurnTime = static_cast<float>(tableData->SkillUseTurn); }
    void UpdateTurnCount(float inAddTurnCount) override { SetTurnCount(curActiveTurnTime + inAddTurnCount); }
    // At 0 the object removes itself. A skill without end is left as it is.
    void SetTurnCount(float inTurnCount);
    void RemoveAllFx();

protected:
    using ZVInGameSkillBaseObject::ZVInGameSkillBaseObject;

    virtual void OnWholeTurnDown() {}
    // The record's lasting effect on the target: until the object goes, or played once.
    void showKeepFx(bool stays);
    bool canShowFx(std::string_view name) const;

private:
    engine::Ref<engine::Object> fxKeepObject;
};

}  // namespace zorvane
