/*
 * Makes the targets of the click game from templates and carries each result back to whoever
 * described the target. DoCreateObject picks a template by kind and instantiates it, GetComponent
 * finds or adds the component, and SetData fills `info`. With a shared record the target is filled
 * twice, first from its kind and then from the record. `info.data` links the target to its record,
 * so SetClickResultType writes the result into both and then calls the listeners of both.
 */
#include "game/ui/missions/clickgame/zv_in_game_click_game_click_object.h"

#include "engine/base/format.h"
#include "engine/base/random.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/body_markers.h"

namespace zorvane {

using engine::Object;
using engine::Ref;
using ClickObject = ZVInGameClickGameClickObject;

COMPONENT(ZVInGameClickGameClickObject)

namespace {

using Kind = ClickObject::Kind;

// Searched by kind. None has no row, so asking for it logs an error and gives null; a new kind
// needs a row here before it can be created.
constexpr struct TargetTemplate {
    Kind kind;
    std::string_view key;
} stResourceNameTable[] = {{Kind::Red, "InGame/Arbeit_ClickGame/Flag_Set_Red_1"},
                           {Kind::Yellow, "InGame/Arbeit_ClickGame/Flag_Set_Yellow_1"},
                           {Kind::Blue, "InGame/Arbeit_ClickGame/Flag_Set_Blue_1"},
                           {Kind::Blowfish, "InGame/Arbeit_ClickGame/Flag_Set_Blowfish"},
                           {Kind::Fish_Gold, "InGame/Arbeit_ClickGame/Gold_Fish_Set_1"}};

}  // namespace

ClickObject::Target ClickObject::DoCreateObject(Kind inType, Ref<Object> inParent) {
    const auto entry = std::ranges::find(stResourceNameTable, inType, &TargetTemplate::kind);
    if (entry == std::end(stResourceNameTable)) {
        engine::logError(
            engine::format("](E> stResourceNameTable.ContainsKey(inType) == false : {0}", engine::enumName(inType)));
        return nullptr;
    }
    const Ref<Object> made = zvResourceManager::ins()->Instantiate(entry->key, inParent);
    if (!made) engine::logError(engine::format("](E>  lGameObject == null : {0}", entry->key));
    const InitParams params{inType};
    return GetComponent(made, &params);
}

ClickObject::Target ClickObject::DoCreateObject(const ClickTargetData& inData, Ref<Object> inParent) {
    const Target target = inData ? DoCreateObject(inData->curObjectType, inParent) : nullptr;
    if (target) target->SetData(inData);
    return target;
}

ClickObject::Target ClickObject::DoCreateObject(const InitParams& inInitParams, Ref<Object> inParent) {
    return DoCreateObject(inInitParams.curObjectType, inParent);
}

ClickObject::Target ClickObject::GetComponent(Ref<Object> inObject, const InitParams* inInitParams) {
    const Target target = inObject ? inObject->getOrAdd<ClickObject>() : nullptr;
    if (target && inInitParams) target->SetData(*inInitParams);
    return target;
}

void ClickObject::Init() {
    if (const auto marker = object().getBelow<DummyCenter>()) info.hitPointPosObject = &marker->object();
}

void ClickObject::SetData(const InitParams& inInitParams) {
    initParams = inInitParams;
    Clear();
    info.curObjectType = initParams.curObjectType;
    // Without a record from outside the target makes its own, so `info.data` is set either way.
    // Name and number are the ones `info` already held, as Clear leaves them alone.
    info.data = std::make_shared<ZVInGameClickGameClickObjectStruct>(info.name, info.no, info.curObjectType);
}

void ClickObject::SetData(ClickTargetData inData) {
    Clear();
    // The record is shared, not copied, and must not be null, since the next lines read from it.
    info.data = std::move(inData);
    info.no = info.data->no;
    info.name = info.data->name;
    info.curObjectType = info.data->curObjectType;
    info.curResultType = info.data->curResultType;
    UpdateData_MissPointPos();
}

void ClickObject::Clear() {
    info.data = nullptr;
    info.curResultType = Result::None;
    info.wattingTime = 0;
    info.missPointPos = {};
}

void ClickObject::UpdateData_MissPointPos() {
    engine::Random& random = engine::globalRandom();
    // A miss lies 1 to 2 units to the left or right and up to 1 above or below. Distance 1.5 and y
    // 0.4 give (-1.5, 0.4, 0) when the draw is 0, otherwise (1.5, 0.4, 0).
    const float y = random.between(-1, 1), distance = random.between(1, 2);
    info.missPointPos = {random.whole(0, 2) == 0 ? -distance : distance, y, 0};
}

void ClickObject::SetClickResultType(Result inType) {
    const ClickTargetData data = info.data;  // the first listener may clear the target
    // Target and record both get the result before either listener runs, so a listener reads the
    // new value from both.
    info.curResultType = inType;
    if (data) data->curResultType = inType;
    info.onActionResultListener();
    if (data) data->onActionResultListener();
}

engine::Vec3 ClickObject::hitPoint() const {
    // Without a DummyCenter below it, the target is hit at its own position.
    return (info.hitPointPosObject ? *info.hitPointPosObject : object()).worldPosition();
}

void ClickObject::DoAction_ResultWaiting(Result inResultType, engine::Action<> inOnFinish) {
    SetClickResultType(inResultType);
    inOnFinish();
}

void ClickObject::DoAction_Result(Result inResultType, engine::Action<> inOnFinish) {
    if (inResultType >= Result::Success && inResultType <= Result::Pass) return;
    engine::logError(engine::format("(E> inResultType : {0}", static_cast<int>(inResultType)));
    inOnFinish();
}

void ClickObject::RemoveSelf() {
    // Taken before the listener runs, so that nothing after the listener has to read a member of
    // this component.
    const Ref<Object> self = &object();
    info.onRemoveListener();
    if (self) zvResourceManager::ins()->DestroyOrCache(self);
}

}  // namespace zorvane
