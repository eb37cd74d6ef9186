#pragma once

#include <algorithm>
#include <any>

#include "game/match/teams/blocks/block_spawn_struct.h"
#include "game/match/teams/blocks/offence_block_timing_event_struct.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_object.h"

namespace zorvane {

class UIIconTitleValuePatternObject;
class ZVInGamePlayingManager;

ENUM(eDebugOffenceBlockType, Char_1 = 0, Char_2 = 1, Char_3 = 2, Char_4 = 3, Pass = 4, DoubleShoot = 5, All = 6)

// The player's board: a row of nine slots with cards that merge with equal neighbours, are dragged to make them
// neighbours, and are tapped to choose the attack of the turn.
//
// When choosing is open and no card can be chosen, a board update hands the turn to the turn engine's `DoNoAction`
// instead of calling back.
class ZVInGamePlayingBlockManager : public engine::Component {
    FIELDS(ZVInGamePlayingBlockManager, engine::Component, debugSwitch, initParams)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using SlotRef = engine::Ref<ZVInGameUIPlayingBlockSlotObject>;

    struct DebugSwitch {
        bool isNoUseSpawnDisturbBlock = false;
        bool isForceSpawnOffenceBlock = false;
        eDebugOffenceBlockType forceSpawnOffenceBlockType = eDebugOffenceBlockType::All;
        bool isUseOfnBlockDragCount = false;  // limits the drags of a turn
        bool isUseOfnBlockTimingEvent = true;
        bool isUseOfnBlockTimingEventAllBlock = false;  // also for normal and power shots
        FIELDS(DebugSwitch, void, isNoUseSpawnDisturbBlock, isForceSpawnOffenceBlock, forceSpawnOffenceBlockType,
               isUseOfnBlockDragCount, isUseOfnBlockTimingEvent, isUseOfnBlockTimingEventAllBlock)
    } debugSwitch;

    struct InitParams {
        std::vector<int> offenceBlockMoveCountList;  // drags of a turn, by the number of characters inside
        ObjectRef UIBlockRootObj;
        ObjectRef UIBlockFxRootObj;
        FIELDS(InitParams, void, offenceBlockMoveCountList, UIBlockRootObj, UIBlockFxRootObj)
    } initParams;

    struct BlackGroupController {
        bool isSelected = false;    // a card has been chosen this turn
        bool isSelectable = false;  // one may be chosen now
        std::vector<SlotRef> blockSlotList;
        BlockCards curBlockList;   // the visible cards; item i stands in slot i
        BlockCards usedBlockList;  // spent by the last choice, the chosen card first

        void Clear();
    };

    struct ManagerInfo {
        bool isAutoPlay = false;
        bool isOffenceDragable = false;
        bool isOffenceDraging = false;
        eGamePlayingTurnType curPlayingTurnType = eGamePlayingTurnType::None;
        int curOffenceBlockMoveCount = 0;  // drags left
        int curOffenceBlockMoveCountMax = 1;
        BlockCard curDragingBlockObj;
        int curDraingBlockSlotNo = -1;  // the place it would take
        engine::Ref<ZVInGameTeamController> teamCtr;
        CharacterRef targetCharCtr;
        BlackGroupController offenceBlockCtr;
        BlockSpawnForPlayerStruct playerOffenceBlockSpawn;
        OffenceBlockTimingEventStruct ofnBlockTimingEventData;
        engine::Action<> onSelectOffenceBlock;  // the player has committed to a card
        engine::Action<> onActionOffenceBlock;  // `usedBlockList` and the timing result stand
    } info;

    // The next board update fills the empty places.
    bool spawnNewBlocks = true;

    // zv_in_game_playing_block_manager.cpp: the life cycle, and showing the board for a turn.
    void created() override { InitUI(); }
    void InitUI();
    void SetTeamCtr(engine::Ref<ZVInGameTeamController> inTeamCtr);
    void Create();
    // Only hides the board: the first attack fills it.
    void DoSpawnBlocks(engine::Action<> inOnFinish);
    void ResetGame();
    void Clear();
    void DoShow(bool inBool);
    void SetBlockerOn(bool inBool);
    void SetAutoPlay(bool inBool) { info.isAutoPlay = inBool; }
    void SetBlockSelectable(bool inBool, eGamePlayingTurnType inTurnType = eGamePlayingTurnType::None);
    void SendHangEvent(std::string inCode, std::any inParameter);
    static float GetCameraRectHeight();

    void DoShowChangePlayingTurnTypeBlock(eGamePlayingTurnType inPlayingTurnType, engine::Action<> inOnFinish);
    // Clears away what cannot be played, refills and merges.
    void DoShowOffenceBlock(engine::Action<> inOnFinish);
    // Opens the board for a choice. Does not call back for false, nor while the player defends.
    void DoSelectActivePlayingTurnTypeBlock(bool inIsSelectActive, engine::Action<> inOnFinish);
    void ResetOffenceBlock();
    void DoShowAnimationBlockParent(eGamePlayingTurnType inTurnType, engine::Action<> inOnFinish);
    void DoShowAnimationBlockParent(engine::Action<> inOnFinish);
    void DoShowFxChangeActionTurn(const ObjectRef& inParent);
    void UpdateRemoveOffenceBlockAtCharacterOut(engine::Action<> inOnFinish);
    void UpdateOffenceBlockTargetCharCtr(CharacterRef inCharCtr);
    engine::Ref<UIIconTitleValuePatternObject> UIITVPToastMessage();
    // Tells that it is the enemy's turn.
    void DoShowToastMessage(bool inBool);

    // merging.cpp: refilling and merging.
    void DoUpdateOffenceBlocks(engine::Action<> inOnFinish);
    void DoUpdateOffenceBlocks_Setting();
    void DoUpdateOffenceBlocks_Spawn(engine::Action<> inOnFinish);
    void DoUpdateOffenceBlocks_Spawn(const BlockCards& inNewCards, engine::Action<> inOnFinish);
    BlockCards SpawnOffenceBlocks(int inCount);
    int GetSpawnOffenceBlockSelectIndex(const std::vector<int>& weights,
                                        const std::vector<eGamePlayingBlockType>& kinds) const;
    // Makes the first merge that is due; the board update that follows finds the next.
    void UpdateOffenceBlockGroup(engine::Action<> inOnFinish);
    void DoActionOffenceBlockCombine(const BlockCard& inBlockObject);
    void ResetBlockGroup();

    // dragging.cpp
    void InitOffenceBlockObject(const BlockCard& inBlockObject);
    // For the cards at the listed places; without any, for the board and all its cards.
    void SetOffenceBlockDragable(bool inBool, const std::vector<int>& inBlockNoList = {});
    void ResetOffenceBlockDragCount();
    // Drags a card to a place as a finger would. `inIsForce` takes the cards out of the player's reach meanwhile.
    void DoActionDragDropOffenceBlock(BlockCard inBlock, int inDropNo, bool inIsForce, float inTime,
                                      engine::Action<> inOnFinish);
    void OnOfnBlockDropResult(const BlockCard& inBlockObject);

    // choice.cpp. Without a card the turn passes with no action.
    void DoSelectOffenceBlock(BlockCard inBlockObject, engine::Action<> inOnFinish);
    // Removes the spent cards, once the turn engine has read them.
    void OnSelectOffenceBlock();
    bool CheckSelectableOffenceBlock() const { return !GetSelectableBlockList().empty(); }
    BlockCards GetSelectableBlockList() const;
    // Merges what it can, then chooses a card or starts the reserved team pass.
    engine::Routine DoSelectOffenceBlockAtAutoSelectMode();
    engine::Routine CrtAutoCombineBlock(int inTargetGroupCount);

    // timing_gauge.cpp
    void DoActionOfnBlockTimingEvent(const BlockCard& inBlockObject, engine::Action<> inOnFinish);
    void DoActionOfnBlockTimingEventResult(const ObjectRef& inParent);
    void DoPauseOfnBlockTimingEventTimer(bool inPause);
    // Taps it.
    void DoActiveOfnBlockTimingEvent();

private:
    static constexpr float kSlideTime = 0.1f;
    static constexpr float kPitch = 114;
    // Between the places and the grid's x, which falls from 0 at its right edge.
    static float placeX(int place) { return -(static_cast<float>(place) + 0.5f) * kPitch; }
    static int placeAt(float x) { return static_cast<int>(-x / kPitch); }
    static engine::Ref<ZVInGamePlayingManager> turnEngine();

    struct ViewInfo {
        ObjectRef UIBlockParentObject, UIOffenceBlockParentObject, UIDefenceBlockParentObject;
        ObjectRef UIFxOffenceBlockParentObject, UIFxDefenceBlockParentObject, UIFxTimingEventParentObject;
        ObjectRef BlockerParent, ToastMessageParent;
    };

    BlockCards& cards() { return info.offenceBlockCtr.curBlockList; }
    SlotRef slotAt(int place) const;
    BlockCard cardAt(int place) const;
    bool isOnBoard(const BlockCard& card) { return std::ranges::count(cards(), card) > 0; }
    // Out of the list and out of the player's reach; they stay on the screen.
    BlockCards takeOff(const std::function<bool(const ZVInGameUIPlayingBlockObject&)>& goes);
    // A wait in match time that a replay or the match's end calls off.
    void after(float seconds, engine::Action<> action);
    void removeEverything();

    void breakDisturbCards(engine::Action<> onFinish);

    void slideCardsHome(const engine::Action<>& onFinish = {});
    void merge(const BlockCard& front, const BlockCard& back);

    void beginDrag(const BlockCard& card);
    void moveDraggedCard(const BlockCard& card, int place);
    void insertDraggedCard();
    void drop(const BlockCard& card);
    void dropDraggedCard();
    void forgetDrag();

    static void breakCard(const BlockCard& card);
    void spend(const BlockCard& card);
    BlockCard autoChoice() const;

    bool needsTiming(const BlockCard& card) const;
    ObjectRef timingAnchor(const BlockCard& card) const;
    void startGauge(const ObjectRef& anchor, const engine::Action<>& onFinish);
    void updateGauge();
    void stopGauge(float time, const ObjectRef& anchor);

    ViewInfo viewInfo;
    ZVInGameTweenObject m_waits{this};
    engine::Action<> m_onGaugeTap;
};

// The board as the match scene places it.
class ZVInGameSinglePlayingBlockMgr : public ZVInGamePlayingBlockManager {
    FIELDS(ZVInGameSinglePlayingBlockMgr, ZVInGamePlayingBlockManager)
};

}  // namespace zorvane
