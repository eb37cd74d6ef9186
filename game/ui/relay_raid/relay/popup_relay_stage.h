#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/relay_raid/relay/relay_run.h"

namespace zorvane {

// A battle stage of the relay game: its enemies against what is left of the squad, and the way into the match.
class PopupRelayStage : public PopupBase {
    FIELDS(PopupRelayStage, PopupBase, m_BossEffect, m_EnemyBP, m_listEnemyThumb, m_PlayerBP, m_listPlayerThumb,
           m_btnStageStart, isTestCheat, isTestClear)

public:
    void Init() override;
    void Refresh() override;
    void SetData(Row<JRelayGameStageData> row, bool isLock);
    void SetData(int stageId, bool isLock);

    engine::Action<> ACT_RELAY_GAME_IN;  // the run has changed, and no match follows
    // For developers, set after the start button's tap: the stage ends without a match, as a clear or a failure.
    bool isTestCheat = false, isTestClear = false;

private:
    void UpdateEnemy();
    void UpdatePlayer();
    void OnClickStart();
    void ShowFirstStageStart();
    void ShowSelectRootCheckMessage();
    void RequestSelectStage() const;
    static void RequestTeamSave();
    void enter();
    void onEntered(bool isSuccess);
    engine::Routine coTestStageClear();
    void RequestRelayGameEnd();
    void RequestRelayGameEndFail();

    engine::Ref<engine::Object> m_BossEffect;
    engine::Ref<engine::Label> m_EnemyBP, m_PlayerBP;
    std::vector<engine::Ref<PlayerThumbnail_Relay>> m_listEnemyThumb, m_listPlayerThumb;
    engine::Ref<engine::Button> m_btnStageStart;
    Row<JRelayGameStageData> m_StageData;
    bool m_isLock = false;
};

}  // namespace zorvane
