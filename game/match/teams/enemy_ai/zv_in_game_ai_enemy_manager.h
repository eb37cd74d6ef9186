#pragma once

#include "game/app/common/singletons.h"
#include "game/match/teams/enemy_ai/block_spawn_for_enemy_ai_struct.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

ENUM(eAIPatternType, None = 0, Default = 1, Char = 2, Stage = 3)

// Chooses the enemy's attacks: it keeps a hidden hand of blocks and plays the first usable one. Targets and skills are
// the turn engine's. An overlay for developers shows the hand.
class ZVInGameAIEnemyManager : public MonoSingletonForOneScene<ZVInGameAIEnemyManager> {
    FIELDS(ZVInGameAIEnemyManager, MonoSingletonForOneScene<ZVInGameAIEnemyManager>, debugSwitch, initParams,
           UIDebugLogObject)
public:
    struct DebugSwitch {
        bool isShowDebugUI = false;
        FIELDS(DebugSwitch, void, isShowDebugUI)
    } debugSwitch;

    struct InitParams {
        int defaultBlockSpawnCountMax = 7;  // the size of the hand
        FIELDS(InitParams, void, defaultBlockSpawnCountMax)
    } initParams;

    struct ManagerInfo {
        float gameTime = 0;
        int turnCount = 0;
        eGamePlayingTurnType curPlayingTurnType = eGamePlayingTurnType::None;
        CharacterRef curTargetCharCtr;
        engine::Ref<ZVInGameTeamController> teamCtr;
        int aliveCharCount = 0;
        BlockSpawnForEnemyAIStruct offenceBlockSpwan;  // draws nothing until it has its row
        EnemyBlockPtr curSelectOffenceBlock;
    } info;

    // In this order.
    void SetTeamCtr(engine::Ref<ZVInGameTeamController> inTeamCtr);
    void SetSpawnOfnBlockTableData(Row<JBlockSpawnData> inRow);
    void DoCreate();

    // When it calls back, `curSelectOffenceBlock` is the choice, or none when no block is usable.
    void DoSelectOffenceAction(int inTurnCount, engine::Action<> inOnFinish);
    void DoSelectOffenceDefaultBlock();
    // Discards the chosen block.
    void OnSelectOffenceDefaultBlock();

    // Drops what no longer fits the team and tops the hand up.
    void UpdateBlock() { DoUpdateOffenceBlock_Default({}); }
    void DoUpdateOffenceBlock_Default(engine::Action<> inOnFinish);
    void UpdateRemoveOffenceBlockAtCharacterOut();
    void DoSpawnOffenceBlock(int inCount);
    static void ShuffleBlockList(EnemyBlocks& blocks);

    void SetTurnCount(int inTurnCount);
    void SetTurnCount(int inTurnCount, eGamePlayingTurnType inTurnType);
    void SetPlayingGameTime(float inSeconds) { info.gameTime = inSeconds; }
    void SetTargetCharCtr(CharacterRef inCharCtr);

    void DoShowUIDebug(bool inBool);
    void DoUpdatViewOffence(eAIPatternType inPattern, const EnemyBlocks& inBlocks);
    void DoUpdateViewTurnType(eGamePlayingTurnType inTurnType, eAIPatternType inPattern, const EnemyBlocks& inBlocks);

private:
    EnemyBlocks& hand() { return info.offenceBlockSpwan.curOffenceBlockList; }
    bool fitsTeam(const ZVInGameUIPlayingBlockEnemyAIStruct& block, bool canDoubleShoot) const;
    // A hidden overlay is not kept up to date; it is drawn when it is shown.
    void updateOverlay();

    engine::Ref<engine::Object> UIDebugLogObject;
    engine::Ref<UIIconTitleValuePatternObject> UITarget, UITurnCount, UITitle;
};

}  // namespace zorvane
