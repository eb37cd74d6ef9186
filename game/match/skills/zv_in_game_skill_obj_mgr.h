#pragma once

#include <array>

#include "engine/objects/world.h"
#include "game/match/combat/combat_types.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/match/skills/skill_slots.h"

namespace zorvane {

class ZVInGameSkillBaseObject;

// The live skill objects of one team, by the group of their slot.
struct ZVInGameSkillTeamSkillStruct {
    using Objects = std::vector<engine::Ref<ZVInGameSkillBaseObject>>;

    struct SkillGroupStruct {
        Objects invokeSkillList;
        Objects hitSkillList;
        Objects statSkillList;

        Objects GetSkillObjectList() const;  // the three lists in a row
    };

    SkillGroupStruct& operator[](SkillGroup group) { return groups[static_cast<size_t>(group)]; }
    const SkillGroupStruct& operator[](SkillGroup group) const { return groups[static_cast<size_t>(group)]; }

    std::array<SkillGroupStruct, static_cast<size_t>(SkillGroup::None) + 1> groups;
};

// Holds the live skill objects of a match, counts their turns down and removes them at its end.
class ZVInGameSkillObjMgr : public engine::Component {
    FIELDS(ZVInGameSkillObjMgr, engine::Component, isShowSkillStatText)
public:
    using Objects = ZVInGameSkillTeamSkillStruct::Objects;

    bool isShowSkillStatText = false;
    std::array<ZVInGameSkillTeamSkillStruct, 2> teamSkillInfoList;  // the player's first

    // The object gets the match's random source, and is listed once with its invoker's team.
    void AddSkillObj(ZVInGameSkillBaseObject& inObject);
    void SubSkillObj(ZVInGameSkillBaseObject& inObject);

    // Offers the turn's start to the hits that wait for it, then advances every count.
    void UpdateTurnCount(float inAddTurnCount);
    void UpdateTurnCountCharacter(const CharacterRef& inCharCtr, float inAddTurnCount);

    void Remove_SkillAll();
    void Clear();
    // For a replay in place: what lasts is removed, and the slots stay, ready for use.
    void ResetGame();

    void SetRandomData(RandomPtr inRandomData) { randomData = std::move(inRandomData); }
    int GetRandom(int inMin, int inMax) const { return ZVRandom::GetRandom(inMin, inMax, randomData); }
    float GetRandom(float inMin, float inMax) const { return ZVRandom::GetRandom(inMin, inMax, randomData); }

    // The developers' view of everybody's stats.
    void InitUISkillDebug();
    void DoShowUISkillDebug(bool inShow);

private:
    using Group = ZVInGameSkillTeamSkillStruct::SkillGroupStruct;

    void AddInvokeSkill(ZVInGameSkillBaseObject& inObject) { enlist(inObject, &Group::invokeSkillList); }
    void AddHitSkill(ZVInGameSkillBaseObject& inObject) { enlist(inObject, &Group::hitSkillList); }
    void AddStatSkill(ZVInGameSkillBaseObject& inObject) { enlist(inObject, &Group::statSkillList); }
    void SubInvokeSkill(ZVInGameSkillBaseObject& inObject) { strikeOff(inObject, &Group::invokeSkillList); }
    void SubHitSkill(ZVInGameSkillBaseObject& inObject) { strikeOff(inObject, &Group::hitSkillList); }
    void SubStatSkill(ZVInGameSkillBaseObject& inObject) { strikeOff(inObject, &Group::statSkillList); }
    void enlist(ZVInGameSkillBaseObject& skill, Objects Group::*kind);
    void strikeOff(ZVInGameSkillBaseObject& skill, Objects Group::*kind);

    Objects countedObjects() const;
    void offerTurnStart();

    RandomPtr randomData;
    engine::Ref<engine::Object> m_overlay;
};

}  // namespace zorvane
