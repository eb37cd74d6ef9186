/*
 * Drives the story screen by holding one world id and its difficulty and handing both to the map,
 * which draws the stages. The arrows, the difficulty buttons, the scouter and the step to a new
 * world after a win lead to showWorld. That stores the id, reads the difficulty from the world's
 * row and then lays out the map, in this order. The map-select window takes another way: it only
 * writes its choice into the id and closes itself, and SetInfo picks the id up.
 */
#include "game/ui/stages/story/story_window.h"

#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/entry/scouter.h"
#include "game/ui/stages/story/zv_map_info.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;
using enum eDifficultyLevel;

COMPONENT(StoryWindow)
COMPONENT(StoryMapSelectWindow)

namespace {

constexpr int kFirstWorld = 1011;

struct DifficultyLook {
    eDifficultyLevel level;
    std::string_view textId, chosen, notChosen;
};
// The rows stand in the order of _stageBtnList, because the loops below pair row and button by
// index. A button list shorter than this table makes at() throw.
constexpr DifficultyLook kDifficulties[] = {
    {EASY, "Story_Difficulty_Easy", "Story_LevelEasy_Button_JP", "Story_LevelEasy_Button_no_JP"},
    {NORMAL, "Story_Difficulty_Normal", "Story_LevelNormal_Button_JP", "Story_LevelNormal_Button_no_JP"},
    {HARD, "Story_Difficulty_Hard", "Story_LevelHard_Button_JP", "Story_LevelNormal_Button_no_JP"},
};

// Easy is answered before the account is asked, so it is open even without any record.
bool isOpen(eDifficultyLevel level) { return level == EASY || account().storyData.IsWorldDifficult(int(level)); }

// World numbers repeat in each difficulty, so both values have to match. Without a match the row
// is empty, and callers test it before they read its Id.
Row<JStoryWorldData> findWorld(eDifficultyLevel level, int worldNum) {
    for (const Row<JStoryWorldData>& world : tables().GetTableData<TABLEDATA::JStoryWorld>())
        if (world->Difficulty == int(level) && world->WorldNum == worldNum) return world;
    return {};
}

}  // namespace

void StoryWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    SetInfo();
    // Asked for after SetInfo, because the answer redraws the stages of the world that the map
    // already holds and does not choose one itself.
    m_Scouter->ReqScouterInfo(engine::bound(this, [this](int stageId) { SetRenewal(stageId); }));
}

void StoryWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // Worlds that were merely looked at are dropped: after browsing 1013 with the runner last
    // placed in 1011, the next entry opens 1011. If the runner has had no place yet this is 0, and
    // SetInfo chooses again.
    _selectedWorldID = _mapInfo->ZorvaneWorldId();
}

void StoryWindow::OnRestoreWindow() {
    BaseMainWindow::OnRestoreWindow();
    _mapInfo->RestoreNextStageStoryModeWindow([this](bool isNewWorld, int worldId) {
        if (!isNewWorld) return;
        // This makes the new world the map's current one, so the second call below finds the next
        // stage in the shown world and opens its popup. The empty action passed there is then not
        // needed.
        showWorld(worldId);
        _mapInfo->RestoreNextStageStoryModeWindow({});
    });
}

void StoryWindow::SetInfo() {
    zvUserData_Story& story = account().storyData;
    // A difficulty is open once the account has a record of one of its worlds.
    if (story.tryStageData()) story.GetWorldInfo(story.tryStageData()->WorldId);
    // An id that is already set wins, be it from the map-select window or from the last exit.
    // Without a current stage the choice falls on kFirstWorld.
    if (_selectedWorldID == 0)
        _selectedWorldID = story.curStoryStageData ? story.curStoryStageData->WorldId : kFirstWorld;

    InitStoryModeButton();
    SetButtonEvent();
    InitChapterObjectChangeLayer();
    m_Scouter->SetInfo(engine::bound(this, [this](int stageId) { OnClickScouter(stageId); }));
    m_Scouter->m_ACTIONRENEWAL = engine::bound(this, [this](int stageId) { SetRenewal(stageId); });
    // Comes last, since showWorld asks the scouter for its stage id and redraws the difficulty
    // buttons.
    showWorld(_selectedWorldID);
}

void StoryWindow::InitStoryModeButton() {
    for (size_t i = 0; i < std::size(kDifficulties); ++i) {
        _stageBtnList.at(i)->SetValue(GetUIText(kDifficulties[i].textId));
        _stageBtnList[i]->classInfo.onClickOneselfButtonListener =
            engine::bound(this, [this, i] { OnClickStageDifficultButton(int(kDifficulties[i].level)); });
    }
}

void StoryWindow::SetButtonEvent() {
    onClick(btnPrevWorld, this, &StoryWindow::OnClickPrevWorld);
    onClick(btnNextWorld, this, &StoryWindow::OnClickNextWorld);
    onClick(btnMapSelect, this, &StoryWindow::OnClickMapSelect);
}

// The map's own camera sees this layer, and no other camera does.
void StoryWindow::InitChapterObjectChangeLayer() { chapterObject->setLayerBelow(engine::layerNumber("StoryMap")); }

// The difficulty follows the world, not the other way round. An id without a row keeps the former
// difficulty, and the buttons are redrawn in both cases.
void StoryWindow::UpdateStagueDifficulty() {
    if (const auto world = tables().GetStoryWorldData(_selectedWorldID))
        _difficultyLevel = eDifficultyLevel(world->Difficulty);
    showDifficultyButtons();
}

void StoryWindow::showDifficultyButtons() {
    for (size_t i = 0; i < std::size(kDifficulties); ++i) {
        const DifficultyLook& look = kDifficulties[i];
        _stageBtnList.at(i)->SetBgName(look.level == _difficultyLevel ? look.chosen : look.notChosen);
        // The icon marks a difficulty that is still closed to the player.
        show(_stageBtnList[i]->classInfo.iconSprite, !isOpen(look.level));
    }
}

void StoryWindow::showWorld(int worldId) {
    _selectedWorldID = worldId;
    UpdateStagueDifficulty();
    ChangeLayout(true, m_Scouter->GetStageId());
}

void StoryWindow::ChangeLayout(bool _moveCharacter, int ScouterStageId) {
    _mapInfo->ChangeLayout(_difficultyLevel, _selectedWorldID, _moveCharacter, ScouterStageId);
    show(btnPrevWorld, bool(tables().GetStoryWorldData(_selectedWorldID - 1)));
    show(btnNextWorld, bool(tables().GetStoryWorldData(_selectedWorldID + 1)));
}

void StoryWindow::OnClickStageDifficultButton(int inIndex) {
    const auto level = eDifficultyLevel(inIndex);
    if (!findWorld(level, 1)) return toast("Commodity_Preparing");
    if (!isOpen(level)) return toast("ToastMsg_OpenCondition_Normal");
    if (level == HARD) return;
    // Stays on the same world number across difficulties: from easy's third world a tap on normal
    // leads to normal's third. If that difficulty has no such number, the shown world stays.
    if (const auto world = findWorld(level, _mapInfo->currentIndexOfMapList())) showWorld(world->Id);
}

void StoryWindow::OnClickMapSelect() {
    // The new window looks up its numbers in this difficulty, so it has to be told which one is
    // shown.
    if (const auto worlds = windows().PushWindow<StoryMapSelectWindow>()) worlds->SetStageDifficulty(_difficultyLevel);
}

void StoryWindow::OnClickScouter(int stageId) {
    const Row<JStoryStageData> stage = tables().GetStoryStageData(stageId);
    if (!stage) return;
    // Set before showWorld, because the map reads the account's current stage to place the runner.
    account().storyData.curStoryStageData = stage;
    showWorld(stage->WorldId);
}

void StoryWindow::SetRenewal(int stageId) { _mapInfo->ReSetChageLayout(stageId); }

// Stores the place without redrawing; area and stage are ignored.
void StoryWindow::SaveCurMapPosition(eDifficultyLevel inLevel, int _map, int /*_area*/, int /*_stage*/) {
    _difficultyLevel = inLevel;
    _selectedWorldID = _map;
}

void StoryMapSelectWindow::Init(Ref<BaseMainWindow> inParentWindow) {
    BaseSubWindow::Init(inParentWindow);
    _windowName = EWINDOW_NAME::StoryMapSelectWindow;
    // The capture takes the raised counter by value, so the first button keeps 1, the second 2,
    // matching WorldNum.
    for (int number = 0; const Ref<engine::Button>& button : mapBtnList)
        onClick(button, this, [this, number = ++number] { OnClickSelectMap(number); });
}

// The story's window shows the world when it is entered again.
void StoryMapSelectWindow::OnClickSelectMap(int inWorldNum) {
    const Row<JStoryWorldData> world = findWorld(curDiff, inWorldNum);
    // The cast to a reference throws if the main window is not the story's, so this window may be
    // opened over that one alone.
    auto& story = dynamic_cast<StoryWindow&>(*MAIN_WINDOW());
    story.SetWorldMapID(world ? world->Id : kFirstWorld);
    story.PopSubWindow();
}

}  // namespace zorvane
