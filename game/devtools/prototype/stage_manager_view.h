/*
 * Declares the screen side of the match, which StageManager calls when a value changes and which
 * calls back into it when a button is pressed. Value handlers draw and return, while referee calls
 * and the opening only schedule their steps. The rating routine has to be awaited by a caller that
 * wants to go on after the merge.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/toggle.h"
#include "game/devtools/directing.h"

namespace zorvane {

// Naming the two classes is enough for the references below; code that calls into them needs their
// full headers, as the source file does.
class StageManager;
class ZorvaneRefereeAnimation;

// The screen of the older match model: scores, gauges, the referee's calls and two buttons.
class StageManagerView : public engine::Component {
    // The references are listed here by name, so a new one belongs in this list as well as among
    // the members. Several are used without a test, among them Stage, refreeAni and the gauges,
    // and must be set before the first call.
    FIELDS(StageManagerView, engine::Component, Stage, Label_LeftScore, Label_RightScore, Sprite_TeamPointLeft,
           Sprite_TeamPointRight, Go_FullGaugeLeft1, Go_FullGaugeLeft2, Go_FullGaugeRight1, Go_FullGaugeRight2,
           Label_WarningTimeL, Label_WarningTimeR, Sprite_WarningUrgent, Text_WarningUrgent, Sprite_TeamPassRate1,
           Sprite_TeamPassRate2, Sprite_TeamPassRate3, GoBlockLock1, GoBlockLock2, cutSceneRefreeHit,
           cutSceneRefreeTimeOver, cutSceneLineOver, cutSceneGameSet, refreeAni, Toggle_AutoPlay, Sprite_AutoPlay,
           UIBattleInfoObject, UIPanelTopObject, UIPanelBottomObject)
    HANDLERS(OnClickTeamPassLeft, OnToggleAutoPlay)
public:
    void OnLeftScoreChanged(int value);
    void OnRightScoreChanged(int value);
    void OnLeftTeamPointChanged(int value);
    void OnRightTeamPointChanged(int value);
    void OnLimitTimeChanged(int value);

    // Slots run from 1 to 3, and the merge uses the second for the combined rating.
    void ShowTeamPassRate(TimingRating rating, int idx);
    void HideTeamPassRate();
    // The outer ratings slide into the middle one, which shows what they come to for a moment.
    engine::Routine CoMergeTeamPassRates(TimingRating combined);

    void StartGameReady();
    void JumpBallProcess();
    // The cut-in is up from 0.5 to 1 second, and the referee points at 2, once it has gone.
    void OnPlayerOutProcessExecuted() { showCall(cutSceneRefreeHit, 0.5f, 1, 2); }
    void OnTimeOverExecuted() { showCall(cutSceneRefreeTimeOver, 0, 1, 1); }
    void OnLineOverExecuted() { showCall(cutSceneLineOver, 1.5f, 2.5f, 2); }
    // Stays on screen, as no step is scheduled to hide it.
    void OnBattleEndExecuted() { engine::show(cutSceneGameSet); }

    void OnClickTeamPassLeft();
    void OnToggleAutoPlay();  // on, on at double speed, off

private:
    // Times are in seconds. The pointing may come before the cut-in ends, as at a line over, with
    // 2 against 2.5.
    void showCall(const engine::Ref<engine::Object>& cutIn, float from, float until, float pointsAt);
    void moveReferee(float forward);

    engine::Ref<StageManager> Stage;
    engine::Ref<engine::Label> Label_LeftScore, Label_RightScore, Label_WarningTimeL, Label_WarningTimeR,
        Text_WarningUrgent;
    engine::Ref<engine::Sprite> Sprite_TeamPointLeft, Sprite_TeamPointRight, Sprite_AutoPlay;
    engine::Ref<engine::Sprite> Sprite_TeamPassRate1, Sprite_TeamPassRate2, Sprite_TeamPassRate3;
    engine::Ref<engine::Object> Go_FullGaugeLeft1, Go_FullGaugeLeft2, Go_FullGaugeRight1, Go_FullGaugeRight2;
    engine::Ref<engine::Object> Sprite_WarningUrgent, GoBlockLock1, GoBlockLock2;
    engine::Ref<engine::Object> cutSceneRefreeHit, cutSceneRefreeTimeOver, cutSceneLineOver, cutSceneGameSet;
    engine::Ref<engine::Object> UIBattleInfoObject, UIPanelTopObject, UIPanelBottomObject;
    engine::Ref<ZorvaneRefereeAnimation> refreeAni;
    engine::Ref<engine::Toggle> Toggle_AutoPlay;
};

}  // namespace zorvane
