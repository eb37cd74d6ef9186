#pragma once

#include <map>
#include <vector>

#include "engine/widgets/map_camera.h"
#include "game/ui/stages/story/story_stage_info.h"

namespace zorvane {

class zvCharacterMoving_Story;
class zvRewardInfo;

// One world of the story at a time: its picture, a button for each stage, the roads between them, and the runner on
// the player's stage. The worlds of one number share their buttons over all difficulties.
class zvMapInfo : public engine::Component {
    FIELDS(zvMapInfo, engine::Component, ChapterPosDataMng, parentChapter, storyMapCam, _storyMapDragCam, AreaObject,
           StageRoadObject, MapEffectList, chapterObj, RewardInfo, NameParent, laWorldMapName, laAreaName, zorvaneObj,
           Defualt_CamSize, BossCharacterSizePerValue)
public:
    // The maps that have been laid out. Any other world shows no buttons.
    struct cSaveButtonPosData {
        int m_MapNumber = 0;
        FIELDS(cSaveButtonPosData, void, m_MapNumber)
    };
    struct cSaveButtonPosData_All {
        eDifficultyLevel m_MapType = eDifficultyLevel::EASY;
        std::vector<cSaveButtonPosData> m_PosDataList;
        FIELDS(cSaveButtonPosData_All, void, m_MapType, m_PosDataList)
    };
    struct cButtonPosDataManager {
        std::vector<cSaveButtonPosData_All> m_ChapterPosDataList;
        FIELDS(cButtonPosDataManager, void, m_ChapterPosDataList)
    };

    // Where the developers' editor notes its areas.
    struct cSaveAreaData {
        int m_AreaNum = 0;
        engine::Vec2 m_StartPos, m_EndPos;
    };
    struct cSaveMapData {
        int m_MapNum = 0;
        engine::Vec2 m_StartPos, m_EndPos;
    };
    std::vector<cSaveAreaData> AreaInfoList;

    // Shows the world with the id `selectMap`; the scouted stage gets a mark.
    void ChangeLayout(eDifficultyLevel inDifficultyLevel, int selectMap, bool isMoveCharacter, int ScouterStageId);
    void ReSetChageLayout(int ScouterStageId) { UpdateWorldMap(ScouterStageId); }
    void ViewWorldInfo(bool isShown);

    // Opens the entry popup; without a row, that of the tutorial.
    void ShowStoryModeWindow(Row<JStoryStageData> inStageData);
    // Opens the stage after the one that was just won. Where that lies in another world, the action is asked to show
    // that world and to call again.
    void RestoreNextStageStoryModeWindow(const engine::Action<bool, int>& inOnOpenNewWorld);

    void ShowCharacterOnStage();
    void MoveCharacterNextStage();
    int GetZorvanePositionOnStage() const;  // a stage's index; -1 where the runner has no place in the shown world
    engine::Vec3 GetStageButtonPos(int inStageIndex) const;

    int currentIndexOfMapList() const { return _currentWorldId % 10; }  // the shown world's number
    int ZorvaneWorldId() const { return _ZorvaneWorldId; }              // where the runner stood last, or 0

    int BossCharacterSizePerValue = 50;

    void enabled() override { storyMapCam->size = Defualt_CamSize; }

private:
    struct cChapterInfoData {
        std::vector<engine::Ref<StoryStageInfo>> m_ChapterInfObjList;
        std::vector<engine::Ref<engine::Object>> roadObjectList;
    };

    void CreateMap(eDifficultyLevel inDifficultyLevel, int inWorldId, int ScouterStageId);
    void UpdateWorldMap(int ScouterStageId);
    void showTutorialButton();
    bool isLaidOut() const;
    void CreateChapterButton_Editor(cChapterInfoData& chapter);
    void SetStageButtonData(const cChapterInfoData& chapter, int ScouterStageId);
    engine::Ref<StoryStageInfo> makeButton(engine::Ref<engine::Object> parent, std::string name, engine::Vec3 place);
    engine::Ref<engine::Object> makeRoad(engine::Ref<engine::Object> parent, int toStageIndex);
    StoryStageInfo::Click opener();
    void SetArea();
    void placeRunner(int stageIndex);
    void MoveCam(int inPos);

    cButtonPosDataManager ChapterPosDataMng;
    std::vector<engine::Ref<engine::Object>> parentChapter, MapEffectList;  // by the world's number, from 1
    engine::Ref<engine::Camera> storyMapCam;
    engine::Ref<engine::MapCamera> _storyMapDragCam;
    engine::Ref<zvContentsWorldMapdInfo> AreaObject;
    engine::Ref<engine::Object> StageRoadObject, chapterObj;  // to be copied
    engine::Ref<zvRewardInfo> RewardInfo;
    engine::Ref<engine::Object> NameParent;
    engine::Ref<engine::Label> laWorldMapName, laAreaName;
    engine::Ref<zvCharacterMoving_Story> zorvaneObj;
    float Defualt_CamSize = 1;

    eDifficultyLevel _storyDifficultyLevel = eDifficultyLevel::EASY;
    int _currentWorldId = 0;
    Rows<JStoryStageData> m_stages;                             // of that world
    std::map<int, cChapterInfoData> chapterButtonList_Renewal;  // by the world's number
    engine::Ref<StoryStageInfo> _TutorialButton;
    int selectWordId = 0;  // the world last shown or tapped in
    int _ZorvaneWorldId = 0;
    int _zorvanePos = 0;
    int prevZorvanepos = -1;
};

}  // namespace zorvane
