/*
 * Declares the story's main window and the sub window that picks a world by number. The main
 * window owns the selection as an id plus the difficulty read from that world's row; the sub
 * window holds a difficulty and turns a tapped number into an id for it.
 */
#pragma once

#include <vector>

#include "engine/widgets/button.h"
#include "game/account/difficulty.h"
#include "game/ui/framework/base_sub_window.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

class Scouter;
class UIIconTitleValuePatternObject;
class zvMapInfo;

// The story's window. It decides which world is shown; the map does the rest.
class StoryWindow : public BaseMainWindow {
    FIELDS(StoryWindow, BaseMainWindow, _mapInfo, btnPrevWorld, btnNextWorld, btnMapSelect, m_Scouter, _stageBtnList,
           chapterObject)
public:
    void Init() override { _windowName = EWINDOW_NAME::StoryWindow; }
    void OnEnterWindow() override;
    void OnExitWindow() override;
    void OnRestoreWindow() override;

    void SetInfo();
    void InitStoryModeButton();
    void UpdateStagueDifficulty();
    void SetButtonEvent();
    void InitChapterObjectChangeLayer();
    void ChangeLayout(bool _moveCharacter, int ScouterStageId);

    void OnClickStageDifficultButton(int inIndex);  // a difficulty's value
    // There is no range check here: ChangeLayout hides an arrow when no world row has the
    // neighbouring id.
    void OnClickPrevWorld() { showWorld(_selectedWorldID - 1); }
    void OnClickNextWorld() { showWorld(_selectedWorldID + 1); }
    void OnClickMapSelect();
    void OnClickScouter(int stageId);
    void SetRenewal(int stageId);

    // Draws nothing. SetInfo respects an id other than 0, so the world appears the next time the
    // window is entered.
    void SetWorldMapID(int newID) { _selectedWorldID = newID; }
    void SaveCurMapPosition(eDifficultyLevel inLevel, int _map, int _area, int _stage);

private:
    // Switches the world on screen, keeping id, difficulty and map in step; setting the fields
    // alone leaves the old picture.
    void showWorld(int worldId);
    void showDifficultyButtons();

    engine::Ref<zvMapInfo> _mapInfo;
    engine::Ref<engine::Button> btnPrevWorld, btnNextWorld, btnMapSelect;
    engine::Ref<Scouter> m_Scouter;
    std::vector<engine::Ref<UIIconTitleValuePatternObject>> _stageBtnList;  // from easy to hard
    engine::Ref<engine::Object> chapterObject;

    // Taken from the selected world's row whenever showWorld runs, so a value set by hand lasts
    // only until then.
    eDifficultyLevel _difficultyLevel = eDifficultyLevel::EASY;
    int _selectedWorldID = 0;  // 0: that of the player's stage
};

// Offers the worlds of one difficulty.
class StoryMapSelectWindow : public BaseSubWindow {
    FIELDS(StoryMapSelectWindow, BaseSubWindow, mapBtnList)
public:
    using BaseSubWindow::Init;
    void Init(engine::Ref<BaseMainWindow> inParentWindow) override;
    // To be called before the first tap, or the buttons pick among easy's worlds.
    void SetStageDifficulty(eDifficultyLevel inLevel) { curDiff = inLevel; }
    void OnClickSelectMap(int inWorldNum);

private:
    std::vector<engine::Ref<engine::Button>> mapBtnList;  // by the world's number, from 1
    eDifficultyLevel curDiff = eDifficultyLevel::EASY;
};

}  // namespace zorvane
