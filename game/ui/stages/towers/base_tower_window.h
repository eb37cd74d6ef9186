#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/stages/stage_previews.h"
#include "game/ui/stages/towers/floors.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class PopupStageInfo;

// What both towers show: their floors before a backdrop that slides with them, what awaits on the chosen one, and the
// way into the one that is next.
class BaseTowerWindow : public BaseMainWindow {
    FIELDS(BaseTowerWindow, BaseMainWindow, m_Background_Tower, m_StageScrollPanel, m_StageScrollView,
           m_sprStageInfoFrame, m_Middle_Reward, m_Middle_Tip, m_lblStageName, m_lblStageBattlePoint, m_StageBossMark,
           m_RewardScrollView, m_lblStageTip, m_btnChallenge, m_btnGoToFloor)
public:
    static constexpr float MAX_MOVE_BACKGROUND = 1070;
    static constexpr float MIDDLE_FRAME_HEIGHT = 215, MIDDLE_FRAME_HEIGHT_BOSS = 415;  // without and with a tip
    static constexpr float MIDDLE_REWARD_Y = 32, MIDDLE_REWARD_Y_BOSS = 123;
    static constexpr float TOP_BAR_HEIGHT = 44;

    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnPauseWindow() override;
    void UpdateSafeArea() override;

    // Draws all anew from the account, with the current floor chosen.
    virtual void SetData() = 0;
    void SetStageFocus(int floorNo);

    void update() override;

protected:
    // A tower's own template for floors, and the keys of its texts.
    struct Look {
        std::string_view floorTemplate, title, enemyForce, goToFloor;
    };
    virtual Look look() const = 0;
    virtual void requestProgress() = 0;  // ends in `SetData`, whatever the answer
    virtual void showInEntry(PopupStageInfo& popup, int floorId) const = 0;
    virtual bool hasEntries() const { return true; }

    void showClimb(Climb climb);

private:
    void InitTowerScrollView();
    void refreshFloors(bool isEffect);
    void SetStageInfo();
    void showTip(const std::string& textId);
    void OnClickStageItem(const Floor& floor) { SetStageFocus(floor.FloorNum); }
    void OnClickGoToFloor() { SetStageFocus(m_climb.currentFloorNo()); }
    void OnClickCallenge();

    engine::Ref<engine::Object> m_Background_Tower, m_Middle_Reward, m_Middle_Tip, m_StageBossMark;
    engine::Ref<engine::Panel> m_StageScrollPanel;
    CUIListView m_StageScrollView, m_RewardScrollView;
    engine::Ref<engine::Sprite> m_sprStageInfoFrame;
    engine::Ref<engine::Label> m_lblStageName, m_lblStageBattlePoint, m_lblStageTip;
    engine::Ref<engine::Button> m_btnChallenge, m_btnGoToFloor;

    Climb m_climb;
    std::optional<Floor> m_SelectStage;
    StagePreviews m_previews;
    float ScrollViewTotalHeight = 0;
    bool m_isEffect = true;
};

}  // namespace zorvane
