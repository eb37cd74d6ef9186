/*
 * Files live skill objects by team, slot group and kind, and drives their turn counts from those
 * lists. Invocations, hits and stats come in through AddSkillObj and leave through SubSkillObj.
 * Loops that call into skills work on copied lists and test every entry, because a skill may add,
 * strike off or remove others while it runs.
 */
#include "game/match/skills/zv_in_game_skill_obj_mgr.h"

#include "engine/base/lists.h"
#include "engine/layouts/template.h"
#include "engine/widgets/view.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/teams/zv_in_game_team_manager.h"

namespace zorvane {

COMPONENT(ZVInGameSkillObjMgr)

namespace {

using Objects = ZVInGameSkillTeamSkillStruct::Objects;
using Skill = ZVInGameSkillBaseObject;

}  // namespace

Objects ZVInGameSkillTeamSkillStruct::SkillGroupStruct::GetSkillObjectList() const {
    Objects all = invokeSkillList;
    engine::append(all, hitSkillList);
    engine::append(all, statSkillList);
    return all;
}

void ZVInGameSkillObjMgr::AddSkillObj(Skill& inObject) {
    inObject.SetRandomData(randomData);
    if (inObject.skillObjType == eSkillObjType::Invoke) return AddInvokeSkill(inObject);
    inObject.skillObjType == eSkillObjType::Hit ? AddHitSkill(inObject) : AddStatSkill(inObject);
}

void ZVInGameSkillObjMgr::SubSkillObj(Skill& inObject) {
    if (inObject.skillObjType == eSkillObjType::Invoke) return SubInvokeSkill(inObject);
    inObject.skillObjType == eSkillObjType::Hit ? SubHitSkill(inObject) : SubStatSkill(inObject);
}

void ZVInGameSkillObjMgr::enlist(Skill& skill, Objects Group::*kind) {
    // Index 0 is for invokers with teamTypeNo 1; an object without an invoker goes to index 1.
    // Invoker and slot must therefore be set before listing.
    const bool isPlayers = skill.invokerCtr && skill.invokerCtr->info.teamTypeNo == 1;
    Objects& list = teamSkillInfoList[isPlayers ? 0 : 1][skillSlot(skill.curCharSkillType).group].*kind;
    std::erase(list, nullptr);  // those that went with the object they hung under
    engine::addOnce(list, &skill);
}

// Its invoker, and with it the way to its team, may have gone.
void ZVInGameSkillObjMgr::strikeOff(Skill& skill, Objects Group::*kind) {
    // Both teams are searched, but only in the group of the current slot, so the slot must not
    // change while an object is listed.
    for (ZVInGameSkillTeamSkillStruct& team : teamSkillInfoList)
        std::erase(team[skillSlot(skill.curCharSkillType).group].*kind, engine::Ref(&skill));
}

// Objects in a group not named here, such as None, are listed but neither counted nor removed by
// Remove_SkillAll.
Objects ZVInGameSkillObjMgr::countedObjects() const {
    using enum SkillGroup;
    Objects all;
    for (const ZVInGameSkillTeamSkillStruct& team : teamSkillInfoList)
        for (const SkillGroup group : {Special, Power, Defence, Transcend, Team, AI})
            engine::append(all, team[group].GetSkillObjectList());
    return all;
}

void ZVInGameSkillObjMgr::offerTurnStart() {
    using enum SkillGroup;
    const auto teams = ZVInGameTeamManager::curTeamMgr();
    // If the player defends, the four attacking groups come from index 1 and Defence and AI from
    // index 0; otherwise the other way round. Without a team manager the player counts as
    // attacking.
    const bool playerDefends = teams && teams->info.playerTeamCtr == teams->info.defTeamCtr;
    Objects hits;
    for (const SkillGroup group : {Special, Power, Transcend, Team})
        engine::append(hits, teamSkillInfoList[playerDefends ? 1 : 0][group].hitSkillList);
    for (const SkillGroup group : {Defence, AI})
        engine::append(hits, teamSkillInfoList[playerDefends ? 0 : 1][group].hitSkillList);
    // The cast relies on AddSkillObj, which files only objects of type Hit in hitSkillList. An
    // earlier hit may have removed a later one, hence the test.
    for (const auto& hit : hits)
        if (hit)
            static_cast<ZVInGameSkillHitObject&>(*hit).ApplySkillForActionEvent(eSkillActiveActionEventType::TurnStart,
                                                                                {});
}

void ZVInGameSkillObjMgr::UpdateTurnCount(float inAddTurnCount) {
    // Comes before the lists are copied, so whatever the turn's start adds to a counted group is
    // advanced in this same turn.
    offerTurnStart();
    for (const auto& skill : countedObjects())
        if (skill) skill->UpdateTurnCount(inAddTurnCount);
}

void ZVInGameSkillObjMgr::UpdateTurnCountCharacter(const CharacterRef& inCharCtr, float inAddTurnCount) {
    for (const auto& skill : countedObjects())
        if (skill && skill->invokerCtr == inCharCtr) skill->UpdateTurnCount(inAddTurnCount);
}

void ZVInGameSkillObjMgr::Remove_SkillAll() {
    for (const auto& skill : countedObjects())
        if (skill) skill->RemoveSelf();
}

void ZVInGameSkillObjMgr::Clear() {
    // Must precede the emptying of the lists, through which the objects are found.
    Remove_SkillAll();
    teamSkillInfoList = {};
    randomData.reset();
}

void ZVInGameSkillObjMgr::ResetGame() {
    // Searches the world and not the lists, so it also reaches objects that are not listed, such
    // as a slot that has finished its cool-down.
    for (const auto& lasting : engine::world().all<ZVInGameSkillLastingObject>())
        if (lasting) lasting->RemoveSelf();
    for (const auto& slot : engine::world().all<ZVInGameSkillInvokeObject>()) {
        slot->ResetTurnCount();
        slot->curSkillStatus = eSkillStatus::Ready;
    }
    // The slots drop out of the lists too, and InvokeSkill lists them again at their next use. The
    // random source is kept, unlike in Clear.
    teamSkillInfoList = {};
}

void ZVInGameSkillObjMgr::InitUISkillDebug() {
    if (!isShowSkillStatText || m_overlay) return;
    // Without a UI root no overlay is made, and a later call tries again.
    if (const auto root = engine::world().first<engine::UIRoot>())
        m_overlay = engine::instantiate("InGame/IngameMain/UI/ZVInGameUISkillDebugLog", &root->object());
}

void ZVInGameSkillObjMgr::DoShowUISkillDebug(bool inShow) {
    // The flag is set first because InitUISkillDebug builds the overlay only while it is true;
    // hiding one that was not built does nothing.
    isShowSkillStatText = inShow;
    InitUISkillDebug();
    if (m_overlay) m_overlay->setActive(inShow);
}

}  // namespace zorvane
