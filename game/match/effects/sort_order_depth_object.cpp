/*
 * Turns one depth number into sorting orders for the visuals and panels below an object. DoCreate
 * copies the parameters through Init and has UpdateSortOrderList note the parts with the orders
 * they came with. SetSortOrderDepth works from those noted orders, not from its last result, so
 * repeated changes don't add up. With the world type a timer computes the depth from the position
 * again and again. Enabled components stand in a list shared by the world, which is searched for
 * depths already taken.
 */
#include "game/match/effects/sort_order_depth_object.h"

#include "engine/base/numbers.h"
#include "engine/motion/sorted_visual.h"
#include "engine/widgets/panel.h"
#include "game/match/timing/zv_in_game_timer.h"

namespace zorvane {

using engine::Ref;
using DepthRef = SortOrderDepthObject::DepthRef;

COMPONENT(SortOrderDepthObject)

namespace {

constexpr int kStep = 100;  // the orders that one object has to itself

struct ActiveDepths {
    explicit ActiveDepths(engine::World&) {}
    std::vector<DepthRef> all;
};

std::vector<DepthRef>& stCurSortOrderDepthObjList() { return engine::world().part<ActiveDepths>().all; }

// Searches in the order in which the objects were enabled, so the one enabled earliest wins when
// several pass the test. Empty references are skipped.
template <class Test>
DepthRef firstActive(const Test& test) {
    for (const DepthRef& depth : stCurSortOrderDepthObjList())
        if (depth && test(*depth)) return depth;
    return nullptr;
}

}  // namespace

DepthRef SortOrderDepthObject::GetComponent(const ObjectRef& object) {
    return object ? object->getOrAdd<SortOrderDepthObject>() : nullptr;
}

// May be called again for the same object: the parameters are replaced, but the parts aren't
// gathered anew, so orders already changed by a depth aren't mistaken for the parts' own.
DepthRef SortOrderDepthObject::DoCreate(const ObjectRef& object, const InitParams& params) {
    const DepthRef depth = GetComponent(object);
    if (!depth) return nullptr;
    depth->initParams = params;
    depth->Init();
    depth->UpdateSortOrderList(false);
    return depth;
}

DepthRef SortOrderDepthObject::DoCreate(const ObjectRef& object, eSetSortOrderDepthType type) {
    if (!object) return nullptr;
    // Starts from the parameters the component holds, so a change of type keeps its sort order
    // type and both flags.
    InitParams params = GetComponent(object)->initParams;
    params.setDepthType = type;
    return DoCreate(object, params);
}

DepthRef SortOrderDepthObject::DoCreateAndStart(const ObjectRef& object, eSetSortOrderDepthType type) {
    const DepthRef depth = DoCreate(object, type);
    if (depth) depth->DoActionSortOrderDepth();
    return depth;
}

// The component stays, as good as new: pooled objects will need it again.
void SortOrderDepthObject::DoDestroy(const ObjectRef& object) {
    // Looks without adding, so an object that had no component doesn't get one just to be reset.
    const DepthRef depth = object ? object->get<SortOrderDepthObject>() : nullptr;
    if (!depth) return;
    // Dropped first, so the listener doesn't hear of the reset below.
    depth->onChangeSortOrderDepth = {};
    // Has to come before the lists are cleared, since Default writes the orders noted in them back
    // to the parts.
    depth->SetSortOrderDepth(0, eSetSortOrderDepthType::Default);
    depth->DoStop();
    depth->initParams = {};
    depth->Init();
    // Lets the next DoCreate gather the parts afresh.
    depth->isHasSortDepthOrg = false;
    depth->m_visuals.clear();
    depth->m_panels.clear();
}

void SortOrderDepthObject::started() {
    if (!isActionPlaying) return;
    Init();
    UpdateSortOrderList(false);
    UpdateSortOrderDepth();
}

void SortOrderDepthObject::AddSorOrderDepthObj(const DepthRef& inObj) {
    // Taking it out first keeps it in the list once, however often it is added, and moves it to
    // the end.
    SubSorOrderDepthObj(inObj);
    stCurSortOrderDepthObjList().push_back(inObj);
}

void SortOrderDepthObject::SubSorOrderDepthObj(const DepthRef& inObj) {
    // Sweeps out empty references along the way.
    std::erase_if(stCurSortOrderDepthObjList(), [&](const DepthRef& depth) { return !depth || depth == inObj; });
}

void SortOrderDepthObject::ClearSorOrderDepthObjList() { stCurSortOrderDepthObjList().clear(); }

// The working copies are what the other methods read, so a change to initParams has no effect
// until this runs.
void SortOrderDepthObject::Init() {
    curSetDepthType = initParams.setDepthType;
    curSortOrderType = initParams.sortOrderType;
    isExcludeCharShadow = initParams.isExcludeCharShadow;
    isUseSameDepth = initParams.isUseSameDepth;
}

void SortOrderDepthObject::UpdateSortOrderList(bool inForceUpdate) {
    // The noted orders must be the parts' own. A forced call takes them as they stand, including
    // what SetSortOrderDepth has written, and makes those the new base.
    if (std::exchange(isHasSortDepthOrg, true) && !inForceUpdate) return;
    m_visuals.clear();
    m_panels.clear();
    for (const Ref<engine::SortedVisual>& visual : object().allBelow<engine::SortedVisual>()) {
        // A shadow gets its fixed order here and isn't noted, so later depths and SetLayer pass it
        // by. The name has to contain "shadow" in lower case.
        if (isExcludeCharShadow && visual->object().name().find("shadow") != std::string::npos)
            visual->sortingOrder = static_cast<int>(eInGameSortOrderType::Shadow);
        else
            m_visuals.emplace_back(visual, visual->sortingOrder);
    }
    for (const Ref<engine::Panel>& panel : object().allBelow<engine::Panel>())
        m_panels.emplace_back(panel, panel->sortingOrder());
}

void SortOrderDepthObject::SetSortOrderDepth(int inDepth, eSetSortOrderDepthType inType) {
    if (std::exchange(curSortOrderDepth, inDepth) == inDepth) return;
    const auto orderFrom = [&](int own) {
        switch (inType) {
            case eSetSortOrderDepthType::World_X10000_Z1000:
                // The last two digits of the part's own order count: with depth 17500, own order
                // 215 and Character (15) the result is 17500 + 15 + 15 = 17530. Own orders 5 and
                // 105 therefore end up equal.
                return inDepth + own % kStep + static_cast<int>(curSortOrderType);
            case eSetSortOrderDepthType::Sum:
                return own + inDepth;
            case eSetSortOrderDepthType::Set:
                return inDepth;
            default:
                return own;
        }
    };
    for (const auto& [visual, own] : m_visuals)
        if (visual) visual->sortingOrder = orderFrom(own);
    for (const auto& [panel, own] : m_panels)
        if (panel) panel->setSortingOrder(orderFrom(own));
    // Called after the parts have their new orders, so a listener can read them.
    onChangeSortOrderDepth();
}

// The other types have no depth to derive from the position, so for them this does nothing and the
// depth last set stays.
void SortOrderDepthObject::UpdateSortOrderDepth() {
    if (curSetDepthType == eSetSortOrderDepthType::World_X10000_Z1000)
        SetSortOrderDepth(GetSortOrderDepth_World_X10000_Z1000(this));
}

// Reaches the gathered visuals; panels keep their layer.
void SortOrderDepthObject::SetLayer(const std::string& inLayerName) {
    for (const auto& [visual, own] : m_visuals)
        if (visual) visual->sortingLayer = inLayerName;
}

void SortOrderDepthObject::DoActionSortOrderDepth() {
    // Removes a timer still running, so that two don't update the same object. It also clears
    // isActionPlaying, which is why the flag is set after it.
    DoStop();
    isActionPlaying = true;
    timerSortOrderUpdate = std::make_shared<ZVInGameTimer>();
    timerSortOrderUpdate->SetOwner(this);
    timerSortOrderUpdate->loop = 0;
    timerSortOrderUpdate->Start(0.1f, [this] {
        if (object().activeInScene()) UpdateSortOrderDepth();
    });
}

void SortOrderDepthObject::liftAboveBackdrop(bool lifted) {
    if (lifted) {
        // The timer has to rest first, or its next tick would put the depth from the position back
        // over this one.
        DoPause();
        SetSortOrderDepth(DepthAboveBackdrop);
    } else {
        DoResume();
        // Updates at once instead of waiting for the next tick.
        UpdateSortOrderDepth();
    }
}

void SortOrderDepthObject::DoPause() {
    if (timerSortOrderUpdate) timerSortOrderUpdate->Pause();
}

void SortOrderDepthObject::DoResume() {
    if (timerSortOrderUpdate) timerSortOrderUpdate->Resume();
}

// Leaves the parts at the depth they have; DoDestroy is what puts their own orders back.
void SortOrderDepthObject::DoStop() {
    isActionPlaying = false;
    if (const TimerPtr timer = std::exchange(timerSortOrderUpdate, nullptr)) timer->Remove();
}

// Nearer is in front and, at the same distance, further right.
int SortOrderDepthObject::GetSortOrderDepth_World_X10000_Z1000(const DepthRef& inObj) {
    if (!inObj) return 0;
    const engine::Vec3 at = inObj->object().worldPosition();
    // One unit of z weighs 1000 and one of x weighs 100, which is one kStep. At x = -2, z = 5 this
    // gives 15 * 1000 + 18 * 100 = 16800.
    int depth = engine::toInt((20 - at.z) * 1000 + (at.x + 20) * 100);
    if (inObj->isUseSameDepth) return depth;
    // Moves up until the depth is free or its own: with 17500 and 17600 held by others, an object
    // at 17500 gets 17700. Just an exact match counts as taken, so 17510 doesn't block 17500.
    // Objects that share depths neither give way nor are given way to.
    for (DepthRef holder; (holder = FindSortOrderDepth(depth, false)) && holder != inObj;) depth += kStep;
    return depth;
}

DepthRef SortOrderDepthObject::FindSortOrderDepth(int inDepth, bool inIsUseSameDepth) {
    return firstActive([&](const SortOrderDepthObject& other) {
        return other.curSortOrderDepth == inDepth && (inIsUseSameDepth || !other.isUseSameDepth);
    });
}

// Counts sharing objects too. Depth starts at 0, so an object not yet placed matches active ones
// that also stand at 0.
DepthRef SortOrderDepthObject::FindSameSortOrderDepth(const DepthRef& inObj) {
    if (!inObj) return nullptr;
    return firstActive([&](const SortOrderDepthObject& other) {
        return &other != inObj.get() && other.curSortOrderDepth == inObj->curSortOrderDepth;
    });
}

}  // namespace zorvane
