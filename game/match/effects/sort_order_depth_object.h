#pragma once

#include "engine/objects/world.h"

namespace engine {
class Panel;
class SortedVisual;
}  // namespace engine

namespace zorvane {

class ZVInGameTimer;

// How a depth becomes sorting orders: not at all, by the place on the court, added to each part's own, or as it is.
ENUM(eSetSortOrderDepthType, Default = 0, World_X10000_Z1000 = 1, Sum = 2, Set = 3)
// The layers within one step of depth.
ENUM(eInGameSortOrderType, None = 0, Shadow = 2, FX_Bottom = 3, HPBar = 5, FX_Back = 10, Character = 15, FX_Front = 80,
     HPBar_Front = 90, Max = 31000)

// Gives an object and all below it their place in the drawing order, so that what stands nearer covers what stands
// behind.
class SortOrderDepthObject : public engine::Component {
    FIELDS(SortOrderDepthObject, engine::Component, isActionPlaying, initParams)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using DepthRef = engine::Ref<SortOrderDepthObject>;

    static constexpr int DepthMaxValue = 31000;       // the dark backdrop of skills
    static constexpr int DepthAboveBackdrop = 31999;  // what stays in sight before it

    struct InitParams {
        eSetSortOrderDepthType setDepthType = eSetSortOrderDepthType::Set;
        eInGameSortOrderType sortOrderType = eInGameSortOrderType::None;
        bool isExcludeCharShadow = false;  // parts called "shadow" stay on the floor
        bool isUseSameDepth = true;        // off: it gives way to another that is so, too
        FIELDS(InitParams, void, setDepthType, sortOrderType, isExcludeCharShadow, isUseSameDepth)
    };

    InitParams initParams;
    eSetSortOrderDepthType curSetDepthType = eSetSortOrderDepthType::Set;
    eInGameSortOrderType curSortOrderType = eInGameSortOrderType::None;
    int curSortOrderDepth = 0;

    // Take the one that the object has, or add one; none for none.
    static DepthRef GetComponent(const ObjectRef& object);
    static DepthRef DoCreate(const ObjectRef& object, const InitParams& params);
    static DepthRef DoCreate(const ObjectRef& object, eSetSortOrderDepthType type);
    static DepthRef DoCreateAndStart(const ObjectRef& object, eSetSortOrderDepthType type);
    // Gives every part its own order back.
    static void DoDestroy(const ObjectRef& object);

    void Init();
    // Gathers the parts with the orders they have now: once, unless forced.
    void UpdateSortOrderList(bool inForceUpdate);
    // The depth that it has already changes nothing, whatever the type.
    void SetSortOrderDepth(int inDepth) { SetSortOrderDepth(inDepth, curSetDepthType); }
    void SetSortOrderDepth(int inDepth, eSetSortOrderDepthType inType);
    void UpdateSortOrderDepth();
    void SetOnChangeSortOrderDepth(engine::Action<> inOnFunc) { onChangeSortOrderDepth = std::move(inOnFunc); }
    void SetLayer(const std::string& inLayerName);

    // Updates it ten times a second.
    void DoActionSortOrderDepth();
    void DoPause();
    void DoResume();
    // Holds it in front of the dark backdrop, or lets it take its own depth again.
    void liftAboveBackdrop(bool lifted);
    void DoStop();

    static int GetSortOrderDepth_World_X10000_Z1000(const DepthRef& inObj);
    // Among those that are active.
    static DepthRef FindSortOrderDepth(int inDepth, bool inIsUseSameDepth);
    static DepthRef FindSameSortOrderDepth(const DepthRef& inObj);
    static bool HasSameSortOrderDepth(const DepthRef& inObj) { return bool(FindSameSortOrderDepth(inObj)); }
    static void AddSorOrderDepthObj(const DepthRef& inObj);
    static void SubSorOrderDepthObj(const DepthRef& inObj);
    static void ClearSorOrderDepthObjList();

    void started() override;
    void enabled() override { AddSorOrderDepthObj(this); }
    void disabled() override { SubSorOrderDepthObj(this); }

private:
    template <class T>
    using OwnOrders = std::vector<std::pair<engine::Ref<T>, int>>;

    bool isActionPlaying = false;
    bool isHasSortDepthOrg = false;
    bool isUseSameDepth = true;
    bool isExcludeCharShadow = false;
    OwnOrders<engine::SortedVisual> m_visuals;
    OwnOrders<engine::Panel> m_panels;
    std::shared_ptr<ZVInGameTimer> timerSortOrderUpdate;
    engine::Action<> onChangeSortOrderDepth;
};

}  // namespace zorvane
