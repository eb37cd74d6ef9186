/*
 * Lays out one story world at a time: it fetches the stage rows, fills a button for each, and
 * places runner and camera. ChangeLayout leads to CreateMap, which has to store the world and its
 * rows before UpdateWorldMap picks the buttons, and places the runner last. Buttons and roads are
 * built once for a world number, kept, and refilled on later visits. Tapping a stage opens its
 * popup, whose closing places the runner again; after a win the next stage's popup is opened from
 * here.
 */
#include "game/ui/stages/story/zv_map_info.h"

#include <numbers>

#include "engine/base/format.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/match/timing/delays.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/stages/story/zv_character_moving_story.h"
#include "game/ui/stages/story/zv_reward_info.h"
#include "game/ui/stages/story_progress.h"

namespace zorvane {

using engine::Object;
using engine::Ref;
using engine::Vec3;

COMPONENT(zvMapInfo)

namespace {

// Has to equal the -1 with which prevZorvanepos starts.
constexpr int kNowhere = -1;
constexpr Vec3 kRoadLift{0, 40, 0};
// Turns a distance into the road picture's x scale: 200 units give 2.6.
constexpr float kRoadScalePerUnit = 0.013f;
constexpr float kCameraTime = 0.4f;
constexpr float kRunnerRest = 1;

zvUserData_Story& story() { return account().storyData; }

Vec3 placeOf(const auto& stage) { return {float(stage.IconPosX), float(stage.IconPosY), 0}; }

Ref<Object> copyOf(const Object& original, Ref<Object> parent, std::string name, const engine::Transform& place) {
    const Ref<Object> copy = engine::world().copy(original, parent);
    copy->setName(std::move(name));
    copy->setTransform(place);
    // A copy left on another layer could be missed by the camera that draws its parent.
    copy->setLayerBelow(parent->layer());
    return copy;
}

}  // namespace

void zvMapInfo::ChangeLayout(eDifficultyLevel inDifficultyLevel, int selectMap, bool /*isMoveCharacter*/,
                             int ScouterStageId) {
    object().setActive(true);
    ViewWorldInfo(true);
    CreateMap(inDifficultyLevel, selectMap, ScouterStageId);
}

void zvMapInfo::ViewWorldInfo(bool isShown) {
    engine::show(NameParent, isShown);
    show(RewardInfo, isShown);
}

void zvMapInfo::CreateMap(eDifficultyLevel inDifficultyLevel, int inWorldId, int ScouterStageId) {
    // A bad id leaves the former world, its rows and its buttons as they were.
    if (inWorldId < 1) return engine::logError(engine::format("there is no story world {0}", inWorldId));
    _storyDifficultyLevel = inDifficultyLevel;
    _currentWorldId = selectWordId = inWorldId;
    // The order of these rows matters: index i is button i, and the runner's index is StageNum -
    // 1, so the rows have to run by StageNum from 1 without gaps.
    m_stages = tables().all<TABLEDATA::JStoryStage>("WorldId", inWorldId);
    UpdateWorldMap(ScouterStageId);
    // Hidden first, because the runner may have no place in this world. ShowCharacterOnStage
    // brings it back if it has one.
    zorvaneObj->HideCharacter();
    SetArea();
    ShowCharacterOnStage();
}

void zvMapInfo::UpdateWorldMap(int ScouterStageId) {
    AreaObject->DisplayWorldMap(_storyDifficultyLevel, currentIndexOfMapList());
    for (int number = 1; const Ref<Object>& effect : MapEffectList)
        engine::show(effect, number++ == currentIndexOfMapList());
    // The sets of all numbers are hidden, not just the former one, since a kept set may also hold
    // more buttons than this world has stages.
    for (const auto& [number, chapter] : chapterButtonList_Renewal) {
        for (const Ref<StoryStageInfo>& button : chapter.m_ChapterInfObjList) hide(button);
        for (const Ref<Object>& road : chapter.roadObjectList) engine::hide(road);
    }

    if (isBeforeTutorialMatch()) return showTutorialButton();
    // This button sits under the same parent as the stages of world number 1, so it has to go once
    // those are shown.
    if (_TutorialButton) _TutorialButton->object().destroyNow();
    if (!isLaidOut())
        return engine::logError(engine::format("no layout has places for the stages of world {0}", selectWordId));
    // The first visit to a number creates an empty set here, which the next line fills.
    cChapterInfoData& chapter = chapterButtonList_Renewal[currentIndexOfMapList()];
    if (chapter.m_ChapterInfObjList.empty()) CreateChapterButton_Editor(chapter);
    SetStageButtonData(chapter, ScouterStageId);
}

void zvMapInfo::showTutorialButton() {
    const Rows<JTutorialStageData> tutorial = tables().GetTableData<TABLEDATA::JTutorialStage>();
    if (tutorial.empty()) return;
    if (!_TutorialButton)
        _TutorialButton = makeButton(parentChapter.at(0), "TutorialChapter", placeOf(*tutorial.front()));
    _TutorialButton->SetViewData({}, opener());
    show(_TutorialButton);
}

bool zvMapInfo::isLaidOut() const {
    const auto& saved = ChapterPosDataMng.m_ChapterPosDataList;
    // The difficulty is matched first, then the number within it: world 1013 needs an entry with
    // number 3 under its own difficulty.
    const auto maps = std::ranges::find(saved, _storyDifficultyLevel, &cSaveButtonPosData_All::m_MapType);
    return maps != saved.end() &&
           std::ranges::count(maps->m_PosDataList, currentIndexOfMapList(), &cSaveButtonPosData::m_MapNumber) > 0;
}

void zvMapInfo::CreateChapterButton_Editor(cChapterInfoData& chapter) {
    // Numbers start at 1 and the list at 0. A number outside the list makes at() throw.
    const Ref<Object> parent = parentChapter.at(currentIndexOfMapList() - 1);
    for (int i = 0; i < std::ssize(m_stages); ++i) {
        chapter.m_ChapterInfObjList.push_back(
            makeButton(parent, engine::format("chapterNumber_{0}", i + 1), GetStageButtonPos(i)));
        // Road i joins stages i - 1 and i, so five stages get four roads.
        if (i > 0) chapter.roadObjectList.push_back(makeRoad(parent, i));
    }
}

Ref<StoryStageInfo> zvMapInfo::makeButton(Ref<Object> parent, std::string name, Vec3 place) {
    const auto button = copyOf(*chapterObj, parent, std::move(name), {.position = place})->get<StoryStageInfo>();
    button->Init();
    return button;
}

Ref<Object> zvMapInfo::makeRoad(Ref<Object> parent, int toStageIndex) {
    // Traced for stages at (100, 100) and (100, 300): the way is (0, 200), the road's centre lies
    // at (100, 240) with the lift, its angle is 90 degrees and its x scale 2.6.
    const Vec3 from = GetStageButtonPos(toStageIndex - 1), way = GetStageButtonPos(toStageIndex) - from;
    return copyOf(*StageRoadObject, parent, engine::format("stageRoad_{0}", toStageIndex),
                  {.position = from + way * 0.5f + kRoadLift,
                   .angles = {0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>},
                   .scale = {way.length() * kRoadScalePerUnit, 1, 1}});
}

void zvMapInfo::SetStageButtonData(const cChapterInfoData& chapter, int ScouterStageId) {
    // The set was built for whichever world of this number came first, so its size may differ from
    // the number of rows; the shorter one decides.
    for (size_t i = 0; i < std::min(m_stages.size(), chapter.m_ChapterInfObjList.size()); ++i) {
        const Ref<StoryStageInfo>& button = chapter.m_ChapterInfObjList[i];
        show(button);
        button->SetViewData(m_stages[i], opener());
        engine::show(button->stageScouter, m_stages[i]->Id == ScouterStageId);
    }
    for (const Ref<Object>& road : chapter.roadObjectList) engine::show(road);
}

StoryStageInfo::Click zvMapInfo::opener() {
    return engine::bound(this, [this](Row<JStoryStageData> stage) { ShowStoryModeWindow(stage); });
}

void zvMapInfo::SetArea() {
    RewardInfo->DisplayMapClearRewardInfo(_currentWorldId);
    const Row<JStoryWorldData> world = tables().GetStoryWorldData(_currentWorldId);
    for (const auto& label : {laWorldMapName, laAreaName})
        setText(label, world ? GetUIText(world->WorldNameTextId) : "");
    engine::restartTweens(laWorldMapName);
}

void zvMapInfo::ShowStoryModeWindow(Row<JStoryStageData> inStageData) {
    // The runner's place is worked out against this id, so it is set before the popup can close or
    // the runner moves.
    if (inStageData) selectWordId = inStageData->WorldId;
    const Ref<PopupStageInfo> popup = windows().ShowPopup<PopupStageInfo>();
    if (!popup) return;
    popup->SetSupporterData([map = Ref<zvMapInfo>(this), popup, inStageData] {
        popup->SetStageInfo(inStageData);
        // This handler does the closing itself, so ClosePopup has to stay in it. The map is tested
        // because it may be gone by the time the popup closes.
        popup->ACT_CLOSE = [map](Ref<Object> closing) {
            if (map) map->ShowCharacterOnStage();
            windows().ClosePopup(closing);
        };
    });
}

void zvMapInfo::RestoreNextStageStoryModeWindow(const engine::Action<bool, int>& inOnOpenNewWorld) {
    const Row<JStoryStageData> won = story().preClearDataForNextStage();
    if (!won) return;
    const Row<JStoryStageData> next = story().GetNextStoryStageInfo(won->Id);
    if (next && next->WorldId == _currentWorldId) {
        ShowStoryModeWindow(next);
        // Follows the popup call, which has just made the next stage's world the one the runner is
        // looked up in.
        MoveCharacterNextStage();
    } else if (next) {
        inOnOpenNewWorld(true, next->WorldId);
    }
    // Comes after the action, since the window's action calls this method again and that call
    // reads the won stage anew. It is also reached when no stage follows.
    story().SetNextStageTry({});
}

int zvMapInfo::GetZorvanePositionOnStage() const {
    const Row<JStoryStageData>& current = story().curStoryStageData;
    if (!current) return kNowhere;
    // A stage without a predecessor needs no star before it. Being in another world than the
    // selected one, it gives no place at all.
    if (current->PrevStoryId == 0) return current->WorldId == selectWordId ? current->StageNum - 1 : kNowhere;
    const Row<JStoryStageData> before = tables().GetStoryStageData(current->PrevStoryId);
    if (!before) return kNowhere;
    // Later stages count only once the one before has a star: stage 4 of the selected world then
    // gives index 3. Otherwise the last place is kept if the runner stood in this world, and there
    // is none if it did not.
    if (current->WorldId == selectWordId && hasStar(*before)) return current->StageNum - 1;
    return _ZorvaneWorldId == selectWordId ? prevZorvanepos : kNowhere;
}

Vec3 zvMapInfo::GetStageButtonPos(int inStageIndex) const {
    return inStageIndex >= 0 && inStageIndex < std::ssize(m_stages) ? placeOf(*m_stages[inStageIndex]) : Vec3();
}

void zvMapInfo::ShowCharacterOnStage() {
    prevZorvanepos = GetZorvanePositionOnStage();
    // Left alone when the runner has no place here, so that browsing does not lose its world,
    // which the story window returns to on exit.
    if (prevZorvanepos != kNowhere) _ZorvaneWorldId = selectWordId;
    placeRunner(prevZorvanepos);
}

void zvMapInfo::MoveCharacterNextStage() {
    const int stage = GetZorvanePositionOnStage();
    placeRunner(stage);
    if (stage == kNowhere) return;
    delay(this, kRunnerRest, [this, stage, world = _currentWorldId] {
        // World or stage may have changed during the rest; the runner is then already somewhere
        // else and must not be called back.
        if (world == _currentWorldId && stage == _zorvanePos)
            zorvaneObj->ShowCharacter_Moving({GetStageButtonPos(stage)}, 0);
    });
}

void zvMapInfo::placeRunner(int stageIndex) {
    if (stageIndex != kNowhere) {
        _zorvanePos = stageIndex;
        zorvaneObj->InitCharacterView(GetStageButtonPos(stageIndex), 0);
    }
    // Undoes the -1 that ShowCharacterOnStage stores for a world without the runner. With the
    // runner on index 3 elsewhere this becomes 3 again, ready for the return, while the camera
    // goes to the first stage.
    prevZorvanepos = _zorvanePos;
    MoveCam(std::max(stageIndex, 0));
}

// Both ends of the way lie within the map's bounds, and so does all of it.
void zvMapInfo::MoveCam(int inPos) {
    Object& camera = storyMapCam->object();
    const Vec3 from = camera.position();
    _storyMapDragCam->press(true);
    // The camera jumps to the stage so that constrain can pull it within the bounds. The position
    // it ends up with is the tween's goal, and the tween starts from the place saved before the
    // jump.
    camera.setPosition(GetStageButtonPos(inPos));
    _storyMapDragCam->constrain();
    const auto tween = engine::playTween<engine::TweenPosition>(camera, from, camera.position(), kCameraTime);
    tween->finished.set(this, [this] {
        _storyMapDragCam->constrain();
        // Ends the press made before the jump, so the two calls have to stay paired.
        _storyMapDragCam->press(false);
    });
}

}  // namespace zorvane
