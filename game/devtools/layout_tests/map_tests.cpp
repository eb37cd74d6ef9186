/*
 * Tries out the world map: marking areas, walking a character and playing a sheet of pictures.
 * Area positions are recomputed each frame from ParentObj and its two markers, and saving writes
 * the latest values to the scene's map and to a block on screen. The walk keeps its points in a
 * queue, and the end of each leg starts the next. The sheet advances in update() until it switches
 * its own object off.
 */
#include <deque>

#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/texture.h"
#include "game/ui/stages/story/zv_map_info.h"

namespace zorvane {

using namespace engine;

// Trials of the story's world map. Buttons of their scene drive them.
namespace {

Vec2 flat(Vec3 point) { return {point.x, point.y}; }
// Depth is lost on the way through flat() and raised(): whatever is placed this way ends at z 0.
Vec3 raised(Vec2 point) { return {point.x, point.y, 0}; }

void resize(const Object& object, Vec2 size) {
    // Sizes are cut to whole numbers, so 120.9 becomes 120. An object without a sprite is left
    // alone.
    if (const auto sprite = object.get<Sprite>()) sprite->setSize(std::trunc(size.x), std::trunc(size.y));
}

// A saved area, held in its place.
class huxTest_AreaBlock : public Component {
    FIELDS(huxTest_AreaBlock, Component, laAreaName)
public:
    void update() override {
        // Put back each frame, so moving the block by hand has no lasting effect. Before
        // DisplayAreaBlock() the number is 0 and nothing is held.
        if (AreaNumber > 0) object().setPosition(raised(Objpos));
    }
    void DisplayAreaBlock(Vec2 position, Vec2 size, int area) {
        object().setPosition(raised(Objpos = position));
        resize(object(), size);
        setText(laAreaName, format("{0} Area", AreaNumber = area));
    }

private:
    int AreaNumber = 0;
    Ref<Label> laAreaName;
    Vec2 Objpos;
};

// Records where an area begins and ends, for itself and for the scene's map, and shows each as a block.
class zvhuxTest_AreaPosition : public Component {
    FIELDS(zvhuxTest_AreaPosition, Component, blockObj, ParentBlockObj, AreaScale, ParentObj, StartObj, EndObj, cam,
           laDebugPos_Start, laDebugPos_End, AreaNumber)
    HANDLERS(SaveAreaPos, DelAreaPos, DeleteAreaAll, DelMapPos, SetAreaObject_Scale, CamMoveStartPos, CamMoveEndPos)
public:
    using Area = zvMapInfo::cSaveAreaData;

    // May find none; the methods below then work on the blocks alone.
    void started() override { mapInfoObj = world().first<zvMapInfo>(); }
    void update() override { SetAreaObjpos(); }

    void SetAreaObjpos() {
        if (!ParentObj) return;
        AreaPosition = flat(ParentObj->position());
        // Writes the position just read back with z 0, before the markers are added to it.
        MoveParentObj();
        if (StartObj && EndObj) CamPosCalc();
    }
    void MoveParentObj() { ParentObj->setPosition(raised(AreaPosition)); }
    void CamPosCalc() {
        // A plain sum: a marker at (-50, 0) under a parent at (200, 30) gives (150, 30). The
        // parent's scale and angles play no part.
        Debug_AreaStartPos = flat(StartObj->position() + ParentObj->position());
        Debug_AreaEndPos = flat(EndObj->position() + ParentObj->position());
        setText(laDebugPos_Start, format("S - x : {0}     y : {1}", Debug_AreaStartPos.x, Debug_AreaStartPos.y));
        setText(laDebugPos_End, format("E - x : {0}     y : {1}", Debug_AreaEndPos.x, Debug_AreaEndPos.y));
    }

    void SaveAreaPos() {
        const Area area{AreaNumber, Debug_AreaStartPos, Debug_AreaEndPos};
        // Creates an empty reference for a new number. Whether it is empty tells a first save from
        // a repeated one.
        Ref<huxTest_AreaBlock>& block = DebugAreaObject[AreaNumber];
        // A first save appends to the map, and a repeated one overwrites the record there. The
        // block must be made after these two checks, or a first save would count as a repeat and
        // append nothing.
        if (mapInfoObj && !block) mapInfoObj->AreaInfoList.push_back(area);
        if (mapInfoObj && block && onMap() != mapInfoObj->AreaInfoList.end()) *onMap() = area;
        if (!block) block = world().copy(*blockObj, ParentBlockObj)->get<huxTest_AreaBlock>();
        show(block);
        // The block takes its size from this component's own sprite, which must exist.
        const auto sprite = object().get<Sprite>();
        block->DisplayAreaBlock(Debug_AreaStartPos, {sprite->width(), sprite->height()}, AreaNumber);
    }
    void DelAreaPos() {
        // Both parts tolerate an area that was never saved: the search ends at end(), and the
        // extracted node is empty.
        if (mapInfoObj && onMap() != mapInfoObj->AreaInfoList.end()) mapInfoObj->AreaInfoList.erase(onMap());
        if (const auto saved = DebugAreaObject.extract(AreaNumber)) saved.mapped()->object().destroyNow();
    }
    void DeleteAreaAll() {
        // The member is emptied before the blocks are destroyed, so it never holds references to
        // destroyed ones.
        for (const auto& [number, block] : std::exchange(DebugAreaObject, {})) block->object().destroyNow();
        if (mapInfoObj) mapInfoObj->AreaInfoList.clear();
    }
    void DelMapPos() {
        const auto first = std::ranges::find(DebugSaveData_MapList, 1, &zvMapInfo::cSaveMapData::m_MapNum);
        if (first != DebugSaveData_MapList.end()) DebugSaveData_MapList.erase(first);
    }

    void SetAreaObject_Scale() {
        if (ParentObj && (AreaScale.x > 0 || AreaScale.y > 0)) resize(*ParentObj, AreaScale);
    }
    void CamMoveStartPos() { moveCamera(Debug_AreaStartPos); }
    void CamMoveEndPos() { moveCamera(Debug_AreaEndPos); }

private:
    // Needs mapInfoObj, which callers check first. Searched anew each time, because adding or
    // erasing areas invalidates iterators.
    std::vector<Area>::iterator onMap() {
        return std::ranges::find(mapInfoObj->AreaInfoList, AreaNumber, &Area::m_AreaNum);
    }
    void moveCamera(Vec2 to) {
        if (cam) cam->setPosition(raised(to));
    }

    Ref<zvMapInfo> mapInfoObj;
    Ref<Object> blockObj, ParentBlockObj, ParentObj, StartObj, EndObj, cam;
    Ref<Label> laDebugPos_Start, laDebugPos_End;
    Vec2 AreaPosition, AreaScale, Debug_AreaStartPos, Debug_AreaEndPos;
    int AreaNumber = 0;
    std::vector<zvMapInfo::cSaveMapData> DebugSaveData_MapList;
    std::map<int, Ref<huxTest_AreaBlock>> DebugAreaObject;
};

// Walks a character along a path, a leg at a time. A long walk begins with a jump to its first point.
class zvTesthux_CharacterMoving : public Component {
    FIELDS(zvTesthux_CharacterMoving, Component, debugVectorList, StartEffect, CharacterObj, MAX_CHARACTER_HIDECOUNTER,
           characterMoving_SpeedSec)
    HANDLERS(WalkAgain)
public:
    void WalkAgain() { ShowCharacter_Moving(debugVectorList, 0); }
    void ShowCharacter_Moving(std::vector<Vec3> path, int /*currentPosIndex*/) {
        debugVectorList = path;
        if (path.empty()) return Clear();
        // Appended, so points left over from an earlier walk are visited first.
        Qu_CharacterPos.insert(Qu_CharacterPos.end(), path.begin(), path.end());
        // Leftover points count here as well. After the jump the first leg goes nowhere but still
        // takes its time: five points at 0.25 seconds take 1.25 seconds.
        if (std::ssize(Qu_CharacterPos) >= MAX_CHARACTER_HIDECOUNTER) {
            CharacterObj->setPosition(path.front());
            StartEffect->setPosition(path.front());
            show(StartEffect);
        }
        tpFinishedEvent();
    }
    void SetTp(Vec3 position) {
        show(CharacterObj);
        // Compared before the move starts, while the character is still at the old place. An equal
        // x faces right.
        SetIsVecLeft(position.x < CharacterObj->position().x);
        // A leg still running would also call tpFinishedEvent() at its end and take a second point
        // from the queue.
        stopTweens(CharacterObj);
        const Action<> goOn = bound(this, [this] { tpFinishedEvent(); });
        moveTo(CharacterObj, position, {.time = characterMoving_SpeedSec, .ease = Ease::Linear, .onEnd = goOn});
    }
    void tpFinishedEvent() {
        if (Qu_CharacterPos.empty()) return Clear();
        SetTp(Qu_CharacterPos.front());
        Qu_CharacterPos.pop_front();
    }
    void Clear() {
        hide(StartEffect);
        // Taken out before the call, so it fires once, and a handler may set a new one for the
        // next walk.
        std::exchange(MovingEndMsg, {})();
    }
    bool isVecLeft() const { return CharacterObj->scale().x < 0; }
    // Mirrors by a negative x scale, which isVecLeft() reads back. Any other scale of the
    // character is replaced.
    void SetIsVecLeft(bool isLeft) { CharacterObj->setScale({isLeft ? -1.f : 1.f, 1, 1}); }

    Action<> MovingEndMsg;

private:
    std::vector<Vec3> debugVectorList;
    std::deque<Vec3> Qu_CharacterPos;
    Ref<Object> StartEffect, CharacterObj;
    int MAX_CHARACTER_HIDECOUNTER = 4;
    float characterMoving_SpeedSec = 0.25f;
};

// Plays a sheet of five cells a row once, then hides. In single precision a sixth row is left.
class zvtest_loop : public Component {
    FIELDS(zvtest_loop, Component, tex)
    HANDLERS(Clear, PlayAgain)
public:
    void update() override {
        constexpr float kCell = 0.2f, kInterval = 0.01f;
        if (isClear) return;
        // Counts fixed steps, not measured time, so the pace depends on how often update() runs.
        if (waited <= kInterval) {
            waited += kFixedStep;
            return;
        }
        // Drawn before advancing, so the first cell shown is u 0, v 1. With the sixth row that
        // makes 30 cells.
        tex->setUv({u, v, kCell, kCell});
        waited = 0;
        if ((u += kCell) < 1) return;
        u = 0;
        if ((v -= kCell) > 0) return;
        // Rewinds for the next round; isClear then holds update() back until Clear() is called.
        v = 1;
        isClear = true;
        object().setActive(false);
    }
    void Clear() {
        isClear = false;
        u = waited = 0;
        v = 1;
    }
    void PlayAgain() {
        // Clears first, so that the object wakes with isClear false. Clear() alone does not switch
        // it on.
        Clear();
        object().setActive(true);
    }

private:
    Ref<Texture> tex;
    float u = 0, v = 1, waited = 0;
    bool isClear = false;
};

COMPONENT(huxTest_AreaBlock)
COMPONENT(zvhuxTest_AreaPosition)
COMPONENT(zvTesthux_CharacterMoving)
COMPONENT(zvtest_loop)

}  // namespace

}  // namespace zorvane
