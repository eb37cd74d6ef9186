#pragma once

#include <memory>
#include <string>

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace zorvane {

class ZVInGameClickGameClickSlotObject;

ENUM(eGameClickGameClickObjectType, None = 0, Red = 1, Yellow = 2, Blue = 3, Blowfish = 4, Fish_Gold = 5)
ENUM(eGameClickGameClickResultType, None = 0, Success = 1, Bad = 2, Fail = 3, TimeOver = 4, Pass = 5)
ENUM(eGameClickGameClickActionType, None = 0, TimeGauge = 1, Touch = 2)

// How whoever runs the click game describes a target, and hears of its result.
struct ZVInGameClickGameClickObjectStruct {
    std::string name;
    int no = 0;
    eGameClickGameClickObjectType curObjectType{};
    eGameClickGameClickResultType curResultType{};
    engine::Action<> onActionResultListener;
};
using ClickTargetData = std::shared_ptr<ZVInGameClickGameClickObjectStruct>;

// A flag or a fish that stones are thrown at.
class ZVInGameClickGameClickObject : public engine::Component {
    FIELDS(ZVInGameClickGameClickObject, engine::Component, clickActionType)
public:
    using Kind = eGameClickGameClickObjectType;
    using Result = eGameClickGameClickResultType;
    using Target = engine::Ref<ZVInGameClickGameClickObject>;
    struct InitParams {
        Kind curObjectType{};
    };

    // None without a record, and for a kind without a template.
    static Target DoCreateObject(Kind inType, engine::Ref<engine::Object> inParent);
    static Target DoCreateObject(const ClickTargetData& inData, engine::Ref<engine::Object> inParent);
    static Target DoCreateObject(const InitParams& inInitParams, engine::Ref<engine::Object> inParent);
    static Target GetComponent(engine::Ref<engine::Object> inObject, const InitParams* inInitParams = nullptr);

    void Init();
    void SetData(const InitParams& inInitParams);
    void SetData(ClickTargetData inData);
    void Clear();
    void UpdateData_MissPointPos();
    void SetSlotObjet(engine::Ref<ZVInGameClickGameClickSlotObject> inSlotObj) { info.curSlotObj = inSlotObj; }
    void SetClickResultType(Result inType);
    engine::Vec3 hitPoint() const;  // in the world

    void DoAction(float inWattingTime) { info.wattingTime = info.curObjectType == Kind::Fish_Gold ? 0 : inWattingTime; }
    void DoAction_ResultWaiting(Result inResultType, engine::Action<> inOnFinish);
    // Calls back only for what is no result: the results show nothing yet.
    void DoAction_Result(Result inResultType, engine::Action<> inOnFinish);
    void RemoveSelf();

    eGameClickGameClickActionType clickActionType = eGameClickGameClickActionType::TimeGauge;
    InitParams initParams;
    struct ObjectInfo {
        std::string name;
        int no = 0;
        Kind curObjectType{};
        ClickTargetData data;
        engine::Ref<ZVInGameClickGameClickSlotObject> curSlotObj;
        Result curResultType{};
        float wattingTime = 0;
        engine::Ref<engine::Object> hitPointPosObject;
        engine::Vec3 missPointPos;  // from its slot
        engine::Action<> onActionResultListener, onActionFinishListener, onRemoveListener;
    } info;

    void created() override { Init(); }
};

}  // namespace zorvane
