/*
 * Builds a character for a match, puts it back to its starting state for a replay and takes it
 * down at the end. Data comes first, since body, skills and stats are all made from info.charData;
 * the body follows, then Init adds skill slots, collision and drawing depth. The state is shared
 * through info, while the view shows it. Stats are gathered from the character and its gear and
 * then recalculated as a whole. The body faces left or right by being turned and mirrored, not by
 * separate pictures.
 */
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/widgets/touch.h"
#include "engine/widgets/widget.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_char_buff_skill_object.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/effects/fx_parts.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/character_records.h"

namespace zorvane {

using engine::Ref;
using engine::Vec3;
using Character = ZVInGameCharacterController;
using Info = Character::ControllerInfo;

COMPONENT(ZVInGameCharacterController)
COMPONENT(ZVInGameUserCharCtr)
COMPONENT(ZVInGameEnemyCharCtr)

namespace {

// The kinds of skills that have a main and a sub slot.
constexpr struct {
    // The member pointer names the list in info that belongs to the type, so a single loop in
    // createSkillSlots can fill every kind. A new kind with two slots needs only a row here.
    eSkillType type;
    std::vector<Character::InvokeRef> Info::*list;
    eCharacterSkillType main, sub;
} kSlotPairs[] = {
    {eSkillType::SpecialSkill, &Info::specialSkillList, eCharacterSkillType::Special_Main,
     eCharacterSkillType::Special_Sub},
    {eSkillType::PowerSkill, &Info::powerSkillList, eCharacterSkillType::Power_Main, eCharacterSkillType::Power_Sub},
    {eSkillType::DefenceSkill, &Info::defenceSkillList, eCharacterSkillType::Defence_Main,
     eCharacterSkillType::Defence_Sub},
    {eSkillType::TranscendSkill, &Info::transcendSkillList, eCharacterSkillType::Transcend_Main,
     eCharacterSkillType::Transcend_Sub},
    {eSkillType::DoubleShotSkill, &Info::doubleSkillList, eCharacterSkillType::Double_Main,
     eCharacterSkillType::Double_Sub},
    {eSkillType::TeamSkill, &Info::teamSkillList, eCharacterSkillType::Team_Main, eCharacterSkillType::Team_Sub},
};

// Each takes itself off the list.
template <class Skill>
void removeAll(std::vector<Ref<Skill>>& skills) {
    // Walks a copy, since RemoveSelf may erase from the very list being walked. The clear
    // afterwards drops empty entries and those that a skill did not take off this particular list.
    for (const Ref<Skill>& skill : std::vector(skills))
        if (skill) skill->RemoveSelf();
    skills.clear();
}

}  // namespace

// The view and the buff object are made here because later methods use them without a check, among
// them AddHitSkill and ResetGame.
void Character::created() {
    CreateViewComponent();
    info.charBuffSkillObj = std::make_shared<ZVInGameCharBuffSkillObject>();
    info.charBuffSkillObj->SetCharCtr(this);
}

void Character::CreateViewComponent() {
    // A view that already sits on the object is reused, so there is no second one.
    view = object().getOrAdd<ZVInGameCharacterView>();
    view->charCtr = this;
}

void Character::SetTeamInfo(const Ref<ZVInGameTeamController>& team, int number) {
    if (!team) return;
    info.myTeamCtr = team;
    info.teamTypeNo = team->info.teamTypeNo;
    const auto& listed = team->info.charCtrList;
    // A number of zero or more is taken as it is. A negative one means the place in the team's
    // list: the third character gets 2. If the character is not listed, its earlier number stays.
    if (number >= 0)
        info.formationNo = number;
    else if (const auto place = std::ranges::find(listed, CharacterRef(this)); place != listed.end())
        info.formationNo = static_cast<int>(place - listed.begin());
}

void Character::SetUserCharacterData(const CharacterDataPtr& data) {
    // Data without a character id is refused as a whole, and what was set before remains.
    if (!data || data->charId == 0) return;
    info.charData = data;
    info.charId = data->charId;
    info.charSn = data->sn;
    info.charName = data->charName;
    info.bodyType = data->bodyType;
    info.bodyGenderType = data->bodyGenderType;
    // Values above COURAGE are brought down to it; subPlayerType is taken over as it comes.
    info.playerType = std::min(data->playerType, eElementalType::COURAGE);
    info.subPlayerType = data->subPlayerType;
    // The stats of the character come before those of its gear. InitEquipItem reads info.charData,
    // which therefore has to be set by now.
    SetCharStat(data);
    InitEquipItem();
    UpdateName();
}

void Character::SetCharStat(const CharacterDataPtr& data) {
    if (!data || data->charId == 0 || !data->statStruct)
        return engine::logError(engine::format("character {0} has no stats", info.charId));
    // The choice of PvP stats is made before UpdateCurrentStat, so the recalculation already goes
    // by it.
    info.statObject.isUsePvpStat = data->isPvpMode;
    info.statObject.AddStat(data->statStruct, true);
    info.statObject.AddStat(data->addStatStruct, true);
    info.statObject.UpdateCurrentStat();
}

// The gear is added on top of the stats that are there. A second call without clearing them would
// count it twice, which is why ResetGame empties statObject before it comes back here.
void Character::InitEquipItem() {
    if (!info.charData || info.charData->itemDataList.empty()) return;
    for (const ZVInGameCharacterItemData& item : info.charData->itemDataList)
        if (item.statInfo->IsHasStat()) info.statObject.AddStat(item.statInfo, true);
    info.statObject.UpdateCurrentStat();
}

void Character::UpdateName() {
    // Team 1 with formation number 2 gives "1_2_", and without a team "2_".
    const std::string team = info.myTeamCtr ? std::to_string(info.teamTypeNo) + "_" : "";
    object().setName(team + std::to_string(info.formationNo) + "_");
}

// Calls inOnFinish in every case, also when there is no data or no body, so the loading of a team
// is not held up by one character. The skill body is prepared here too, ahead of its first use.
void Character::OnInitViewAsync(engine::Action<> inOnFinish) {
    if (info.charData && !info.charData->bodyPrefabName.empty()) {
        createBody();
        UpdateName();
        CreateCharBodySkill(info.charData->bodySkillPrefabName);
    }
    inOnFinish();
}

// A missing body is logged and the character goes on without one; UpdateChracterDirection, for
// example, tests for that. The body has to be made the current one before ball, idle animation and
// effects are set up on it.
void Character::createBody() {
    const std::string& key = info.charData->bodyPrefabName;
    const ObjectRef body = zvResourceManager::ins()->Instantiate(key, &object(), true);
    if (!body) return engine::logError(engine::format("character {0}: there is no body \"{1}\"", info.charId, key));
    body->setPosition({});
    body->setAngles({});
    info.charBodyOrginalObject = body;
    SetCharBodyObject(body);
    DoShowBall(false);
    view->DoAnimationIdle();
    InitFxObject();
}

void Character::Init() {
    InitSkill();
    InitCollision();
    InitSortOrderDepth();  // before the bar is there, which has a depth of its own
    view->SetCharacterCtr(this);
}

// A replay in place initialises the team again; the slots of the first time stay.
void Character::InitSkill() {
    // The parent object doubles as the mark that the slots exist. ResetGame only resets their turn
    // counts.
    if (!info.charData || info.skillInvokeParent) return;
    createSkillSlots();
    info.skillInvokeParent = object().addChild("InvokeSkill");
    info.skillHitParent = object().addChild("HitSkill");
    info.skillStatParent = object().addChild("StatSkill");
    // Creating a skill can yield null. Such slots leave the table here, so the loop below can use
    // each skill without a test, and GetSkillInvoke reports them as absent.
    std::erase_if(info.skillInvokeObjectTable, [](const auto& slot) { return !slot.second; });
    for (const auto& [slot, skill] : info.skillInvokeObjectTable) {
        // The character is both the starter and the invoker of the skills in its own slots.
        skill->SetSkillStarter(this);
        skill->SetSkillInvoker(this);
        skill->SetCharacterSkillType(slot);
        skill->object().setParent(info.skillInvokeParent, engine::Keep::Local);
    }
    InitDoubleSkill();
}

// Goes through the skill groups of the character data and enters each new skill twice: in the
// table by slot and in the list of its kind. Both refer to the same object.
void Character::createSkillSlots() {
    constexpr auto create = ZVInGameSkillInvokeObject::CreateSkillInvokObject;
    for (const ZVInGameCharacterData::SkillGroupStruct& group : info.charData->skillGroupDic) {
        if (group.skillType >= eSkillType::AiSkill_1) {
            // AI skills take consecutive slots in the order they are met. The list's size before
            // adding is the offset, so the first gets AI_First and the third AI_First + 2.
            const auto slot = static_cast<eCharacterSkillType>(static_cast<size_t>(eCharacterSkillType::AI_First) +
                                                               info.aiSkillList.size());
            info.skillInvokeObjectTable[slot] = info.aiSkillList.emplace_back(create(group.mainIdList, group.level));
        }
        for (const auto& pair : kSlotPairs) {
            if (pair.type != group.skillType) continue;
            std::vector<InvokeRef>& list = info.*pair.list;
            // Main before sub is a rule, as AddSkillStatTurnCount takes the front of the list for
            // the main skill.
            info.skillInvokeObjectTable[pair.main] = list.emplace_back(create(group.mainIdList, group.level));
            info.skillInvokeObjectTable[pair.sub] = list.emplace_back(create(group.subIdList, group.level));
        }
    }
}

void Character::InitCollision() {
    const Ref<engine::BoxCollider> box = object().getOrAdd<engine::BoxCollider>();
    // The origin is at the feet: with its centre at 0.9 and a height of 1.45 the box reaches from
    // 0.175 to 1.625, and 0.6 to either side.
    box->centre = {0, 0.9f, 0};
    box->size = {1.2f, 1.45f, 1};
}

void Character::InitSortOrderDepth() {
    info.sortOrderObject =
        SortOrderDepthObject::DoCreate(&object(), {.setDepthType = eSetSortOrderDepthType::World_X10000_Z1000,
                                                   .isExcludeCharShadow = true,
                                                   .isUseSameDepth = false});
    info.sortOrderObject->SetSortOrderDepth(static_cast<int>(eInGameSortOrderType::Character),
                                            eSetSortOrderDepthType::Sum);
    // Set before the first sorting below, so that the change it brings can already reach
    // OnChangeSortOrderDepth.
    info.sortOrderObject->SetOnChangeSortOrderDepth(bound(this, [this] { OnChangeSortOrderDepth(); }));
    info.sortOrderObject->DoActionSortOrderDepth();
}

// Brings the character back to the start of a match without building it anew; skill slots and the
// original body are kept. Skills go first, then the stats are emptied and gathered again, and the
// view is reset last, when everything it shows is up to date.
void Character::ResetGame() {
    info.killedMeCharCtr = nullptr;
    info.curTargetCharCtrList.clear();
    info.isDead = info.isRemove = info.isRunningTranscendSkill = info.isUsedIntensityHealthPer = HasBall = false;
    info.onAniShootThrowListener = {};
    // The skills are removed while the stats still stand. Whatever their removal changes in them
    // is wiped by the Clear further down.
    removeAll(info.addSkillStatList);
    removeAll(info.addSkillHitList);
    removeAll(info.curApplySkillHitList);
    removeAll(info.curDefSuccessSkillHitList);
    removeAll(info.charBuffSkillObj->skillAllList);
    for (const auto& [slot, skill] : info.skillInvokeObjectTable)
        if (skill) skill->ResetTurnCount();
    info.statObject.Clear();
    info.actionCount = {};
    if (!info.charData) return;

    // Level and experience may have grown since the last match, so they are read again from the
    // account. A character the account does not hold keeps its values.
    if (const UserCharacterPtr owned = account().userData.GetUserCharacter(info.charData->sn)) {
        info.charData->level = owned->Level;
        info.charData->totalExp = owned->TotalExp;
        if (info.charData->refCharTableData) {
            // Emptied before SetInfo, so the stats of the old level do not remain under those of
            // the new one. The awaken stats go on top of the fresh base.
            info.charData->statStruct->Clear();
            info.charData->statStruct->SetInfo(*info.charData->refCharTableData, info.charData->level);
            info.charData->SetAwakenStat();
        }
    }
    info.charData->ReSetAISkillCount();
    SetCharStat(info.charData);
    InitEquipItem();
    ResetTurnStack();
    ResetTurnStackUsed();
    // Only needed if the match ended while the skill body was on.
    if (info.charBodyObject != info.charBodyOrginalObject) DoChangeCharBodyOriginal();
    DoResetFx();
    DoShowBall(false);
    RestorePowerSaveMode();
    view->ResetGame(this);
}

void Character::RestorePowerSaveMode() { object().setActive(true); }

void Character::RemoveSelf(bool inIsNoUseCache) {
    // The mark is set and tested in one step before anything is taken down, so a second call, also
    // one made from within the removal, returns at once.
    if (std::exchange(info.isRemove, true)) return;
    view->RemoveSelf();
    RemoveSkill();
    // The bodies go to the manager before the object is destroyed. They hang below it and would be
    // destroyed along with it, leaving nothing to cache.
    zvResourceManager::ins()->DestroyOrCache(info.charBodyOrginalObject, inIsNoUseCache);
    zvResourceManager::ins()->DestroyOrCache(info.charBodySkillObject, inIsNoUseCache);
    object().destroy();
}

void Character::ResetTurnStack() {
    if (!info.charData) return;
    info.charData->turnStack = 0;
    view->DoUpdateViewHPBarTurnStack();
}

// Returns 0 in either case, the new value, also for a character without data.
int Character::ResetTurnStackUsed() {
    if (info.charData) info.charData->turnStackUsed = 0;
    return 0;
}

// Without a target the character's own position is used. That is never to the right of itself, so
// it turns left.
void Character::UpdateChracterDirection(const ObjectRef& target) {
    UpdateChracterDirection((target ? *target : object()).worldPosition());
}

// Only x counts. From x = 2 a point at 5 means right and one at -1 left; an equal x also gives
// left.
void Character::UpdateChracterDirection(Vec3 position) {
    UpdateChracterDirection(object().worldPosition().x < position.x ? eDirectionType::Right : eDirectionType::Left);
}

// Either way the body leans back as far as the camera looks down.
void Character::UpdateChracterDirection(eDirectionType type) {
    const ObjectRef body = info.charBodyObject;
    // Without a body the remembered direction stays unchanged too.
    if (!body) return;
    info.curDirectionType = type;
    const bool right = type == eDirectionType::Right;
    // Only the sign of the depth differs. Facing left, the half turn about y reverses x and z, and
    // the negative z scale turns the depth back, so what remains is a mirrored x. Width and height
    // keep their scale.
    body->setScale({body->scale().x, body->scale().y, right ? 1.f : -1.f});
    body->setAngles(right ? Vec3{20, 0, 0} : Vec3{-20, 180, 0});
    // Some bodies have front parts that are shown only when facing left, so these are switched
    // with each turn.
    if (const auto front = view->partsFrontForDirectionLeft; front && front->GoChestPlate) {
        front->GoChestPlate->setActive(!right);
        front->SetActiveObjList(!right);
    }
}

void Character::DoShowBall(bool inBool) { engine::show(view->goBall, inBool); }

// Replaces all targets. With null the list is just left empty.
void Character::SetTargetCharCtr(const CharacterRef& target) {
    info.curTargetCharCtrList.clear();
    AddTargetCharCtr(target);
}

void Character::AddTargetCharCtr(const CharacterRef& target) {
    if (!target) return;
    // A target that is already listed moves to the end and is not entered twice: A, B with A added
    // again becomes B, A.
    std::erase(info.curTargetCharCtrList, target);
    info.curTargetCharCtrList.push_back(target);
}

// Adds to the changes made during the match, whereas SetCharUpdateStat below replaces them. All
// four recalculate straight away, since the current stats would otherwise still show the old sum.
void Character::AddCharUpdateStat(const ZVInGameCharacterStatGroupSturct& group) {
    info.statObject.updateStat.AddStat(group);
    info.statObject.UpdateCurrentStat();
}

void Character::AddCharUpdateStat(eCharacterStat stat, float value, float percent) {
    info.statObject.updateStat.AddStat(stat, value, percent);
    info.statObject.UpdateCurrentStat();
}

void Character::SetCharUpdateStat(const ZVInGameCharacterStatGroupSturct& group) {
    info.statObject.updateStat.SetStat(group);
    info.statObject.UpdateCurrentStat();
}

// Sets the change of this one stat to the given value and percentage, so calling it twice with the
// same numbers does not build up as AddCharUpdateStat would.
void Character::SetCharUpdateStat(eCharacterStat stat, float value, float percent) {
    info.statObject.updateStat.SetStat(stat, value, percent);
    info.statObject.UpdateCurrentStat();
}

}  // namespace zorvane
