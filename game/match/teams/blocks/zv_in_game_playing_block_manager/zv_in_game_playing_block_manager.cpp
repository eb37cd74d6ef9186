/*
 * Builds the board's slots, readies the board for a turn and clears it again. A change to an
 * offence turn takes off the cards that cannot be played, refills the board and breaks disturb
 * cards; opening the board for a choice repeats this and then allows dragging and choosing.
 * Callbacks chain these steps, and their delays go through `after`, so that one clear calls them
 * off together. InitUI has to run before Create, which hangs the slots under a node found there.
 */
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"

#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "game/app/zorvane_scene.h"
#include "game/match/effects/effects.h"
#include "game/match/lifecycle/hang_event_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_slot_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using engine::show;
using Board = ZVInGamePlayingBlockManager;
using BlockType = eGamePlayingBlockType;
using TurnType = eGamePlayingTurnType;

COMPONENT(ZVInGamePlayingBlockManager)
COMPONENT(ZVInGameSinglePlayingBlockMgr)

void Board::BlackGroupController::Clear() {
    // The list is emptied before the first RemoveSelf, so nothing that runs during a removal can
    // disturb the loop. Spent cards in usedBlockList are not touched here.
    for (const BlockCard& card : std::exchange(curBlockList, {}))
        if (card) card->RemoveSelf();
}

void Board::InitUI() {
    if (const ObjectRef root = initParams.UIBlockRootObj) {
        viewInfo = {
            .UIBlockParentObject = root->find("BlockParent"),
            .UIOffenceBlockParentObject = root->find("BlockParent/OffenceGrid"),
            .UIDefenceBlockParentObject = root->find("BlockParent/DefenceGrid"),
            .UIFxOffenceBlockParentObject = root->find("EffectPos/OffenceGrid (1)"),
            .UIFxDefenceBlockParentObject = root->find("EffectPos/DefenceGrid (1)"),
            .BlockerParent = root->find("Blocker"),
            .ToastMessageParent = root->find("ToastMessage"),
        };
    }
    // Comes second because the assignment above replaces the whole of viewInfo and would wipe this
    // anchor list.
    if (const ObjectRef root = initParams.UIBlockFxRootObj)
        viewInfo.UIFxTimingEventParentObject = root->find("TimingEventPosList");
    SetBlockerOn(false);
}

void Board::SetTeamCtr(engine::Ref<ZVInGameTeamController> inTeamCtr) {
    info.teamCtr = inTeamCtr;
    const eInGameRule rule = currentMatchRule();
    const bool shotsOnly = rule == eInGameRule::INGAME_ATHLETIC;
    BlockSpawnForPlayerStruct& rules = info.playerOffenceBlockSpawn;
    rules.Init();
    rules.SetTeamCtr(inTeamCtr);
    rules.isNoUseSpawnDisturbBlock = shotsOnly || debugSwitch.isNoUseSpawnDisturbBlock;
    rules.isNoUseSpawnDoubleShoot = rules.isNoUseSpawnPass = shotsOnly;
    rules.alwaysSpawnPassBlock = rule == eInGameRule::INGAME_RELAYGAME;
}

void Board::Create() {
    std::vector<SlotRef>& slots = info.offenceBlockCtr.blockSlotList;
    // Starts after the slots already there, so a second call adds just the missing ones. Stopping
    // at the first failure keeps each index equal to its slot number.
    for (int no = static_cast<int>(slots.size()); no < BLOCK_COUNT_MAX; ++no) {
        const SlotRef slot = ZVInGameUIPlayingBlockSlotObject::DoCreate(no, viewInfo.UIOffenceBlockParentObject);
        if (!slot) break;
        slot->object().setName("BlockSlot_" + std::to_string(no));
        // Places run leftwards from the grid's right edge, 114 apart: place 0 is at x -57 and
        // place 8 at -969.
        slot->object().setPosition({placeX(no), 0, 0});
        slots.push_back(slot);
    }
    debugSwitch.isUseOfnBlockTimingEventAllBlock = false;

    const Row<JGameFormulaData> formula = tables().GetGameFormulaData();
    OffenceBlockTimingEventStruct& timing = info.ofnBlockTimingEventData;
    timing.Reset();
    timing.timingDelay = formula->SkillTimingDelay;
    timing.resultTimeList = formula->SkillTimingTime;
    timing.timingResultTypeNoList = formula->SkillTiming;
    timing.addDamagePercentList = formula->SkillTimingDmg;
}

void Board::DoSpawnBlocks(Action<> inOnFinish) {
    DoShow(false);
    inOnFinish();
}

void Board::ResetGame() {
    debugSwitch.isUseOfnBlockTimingEventAllBlock = false;
    removeEverything();
    info.offenceBlockCtr.isSelectable = true;
    info.offenceBlockCtr.isSelected = false;
}

void Board::Clear() {
    removeEverything();
    for (const SlotRef& slot : info.offenceBlockCtr.blockSlotList)
        if (slot) slot->object().destroyNow();
    // Forgets the team, the slots and the timing tables too, so SetTeamCtr and Create have to run
    // again before the board is used.
    info = {};
}

void Board::removeEverything() {
    // Pending waits go first, since a callback that still ran would act on cards removed below.
    m_waits.Renew();
    info.ofnBlockTimingEventData.Reset();
    forgetDrag();
    info.offenceBlockCtr.Clear();
    // The Clear above leaves usedBlockList alone, so the spent cards are removed here.
    OnSelectOffenceBlock();
    // Those that were still on their way out.
    for (const BlockCard& card : object().allBelow<ZVInGameUIPlayingBlockObject>())
        if (card) card->RemoveSelf();
    DoShowToastMessage(false);
    engine::hide(viewInfo.UIDefenceBlockParentObject);
}

void Board::DoShow(bool inBool) { show(viewInfo.UIBlockParentObject, inBool); }

void Board::SetBlockerOn(bool inBool) { show(viewInfo.BlockerParent, inBool); }

void Board::SetBlockSelectable(bool inBool, TurnType inTurnType) {
    if (inTurnType != TurnType::Defence) info.offenceBlockCtr.isSelectable = inBool;
}

void Board::SendHangEvent(std::string inCode, std::any inParameter) {
    HangEventManager::Send(std::move(inCode), this, std::move(inParameter));
}

float Board::GetCameraRectHeight() {
    const float height = engine::world().part<engine::Screen>().height();
    const auto scene = ZorvaneScene::Instance();
    // The result is a share of the screen's height: with a height of 1125 the first case gives
    // 1062 / 1125, about 0.944. Without a scene, or on other devices, it is 1.
    switch (scene ? scene->zviOS.GetDeviceType() : eDeviceType::NONE) {
        case eDeviceType::iPhoneX_XS:
            return 1062 / height;
        case eDeviceType::iPhoneXR:
            return 786 / height;
        case eDeviceType::iPhoneXS_Max:
            return 1179 / height;
        default:
            return 1;
    }
}

engine::Ref<ZVInGamePlayingManager> Board::turnEngine() { return engine::world().first<ZVInGamePlayingManager>(); }

Board::SlotRef Board::slotAt(int place) const {
    const std::vector<SlotRef>& slots = info.offenceBlockCtr.blockSlotList;
    return engine::valueAt(slots, place);
}

BlockCard Board::cardAt(int place) const {
    const BlockCards& list = info.offenceBlockCtr.curBlockList;
    return engine::valueAt(list, place);
}

void Board::after(float seconds, Action<> action) { m_waits.AddTimer(seconds, std::move(action)); }

void Board::DoShowChangePlayingTurnTypeBlock(TurnType inPlayingTurnType, Action<> inOnFinish) {
    DoShow(true);
    ResetOffenceBlock();
    show(viewInfo.UIOffenceBlockParentObject);
    show(viewInfo.UIDefenceBlockParentObject);
    DoShowAnimationBlockParent(inPlayingTurnType, [=, this] {
        // Set after the animation step, which compares the new turn type with this one to tell
        // whether the turn has changed.
        info.curPlayingTurnType = inPlayingTurnType;
        // A defence turn is ready here, with both grids left showing; an offence turn still has to
        // fill its board.
        if (inPlayingTurnType != TurnType::Offence) return inOnFinish();
        ResetOffenceBlockDragCount();
        engine::hide(viewInfo.UIDefenceBlockParentObject);
        DoShowOffenceBlock(inOnFinish);
    });
}

void Board::ResetOffenceBlock() {
    info.offenceBlockCtr.isSelected = info.offenceBlockCtr.isSelectable = false;
    dropDraggedCard();
}

void Board::DoShowAnimationBlockParent(TurnType inTurnType, Action<> inOnFinish) {
    if (inTurnType == info.curPlayingTurnType || !viewInfo.UIBlockParentObject) return inOnFinish();
    viewInfo.UIBlockParentObject->setPosition({500, 0, 0});
    // The first turn has no earlier one to change from, so the board is placed without the wait or
    // the effect.
    if (info.curPlayingTurnType == TurnType::None) return inOnFinish();
    const ObjectRef anchor =
        inTurnType == TurnType::Offence ? viewInfo.UIFxOffenceBlockParentObject : viewInfo.UIFxDefenceBlockParentObject;
    after(0.5f, [=, this] {
        if (anchor) DoShowFxChangeActionTurn(anchor);
        inOnFinish();
    });
}

void Board::DoShowAnimationBlockParent(Action<> inOnFinish) {
    if (!viewInfo.UIBlockParentObject) return inOnFinish();
    engine::scaleTo(viewInfo.UIBlockParentObject, 1,
                    {.time = 0.3f, .ease = Ease::OutBack, .from = engine::Vec3{1, 1.2f, 1}});
    // The callback hangs on a wait as long as the tween and not on the tween itself, so
    // removeEverything can call it off.
    after(0.3f, std::move(inOnFinish));
}

void Board::DoShowFxChangeActionTurn(const ObjectRef& inParent) {
    playFx("InGame/FX/UIFX_PlusBang", {.parent = inParent});
}

void Board::DoShowOffenceBlock(Action<> inOnFinish) {
    // Runs once the unplayable cards are off, so the places they freed are filled in the same
    // update; disturb cards are broken after that.
    const Action<> refill = [=, this] { DoUpdateOffenceBlocks([=, this] { breakDisturbCards(inOnFinish); }); };
    if (!info.curDragingBlockObj) return UpdateRemoveOffenceBlockAtCharacterOut(refill);
    dropDraggedCard();
    // Gives the dropped card half a second to settle before cards are taken off the list.
    after(0.5f, [=, this] { UpdateRemoveOffenceBlockAtCharacterOut(refill); });
}

void Board::UpdateRemoveOffenceBlockAtCharacterOut(Action<> inOnFinish) {
    // A pass card goes when no pass is possible, a double shot when its shooter is not in the
    // team's double-shot list, and a plain shot when its shooter is not inside. Cards of other
    // types stay.
    const BlockCards unplayable = takeOff([&](const ZVInGameUIPlayingBlockObject& card) {
        const CharacterRef& shooter = card.info.charCtr;
        if (card.is(BlockType::Offence_Pass)) return !info.playerOffenceBlockSpawn.canPass();
        if (card.is(BlockType::Offence_DoubleShoot))
            return !engine::contains(info.teamCtr->GetDoubleShootableCharacterList(), shooter);
        return card.is(BlockType::Offence) && !info.playerOffenceBlockSpawn.isInside(shooter);
    });
    if (unplayable.empty()) return inOnFinish();
    for (const BlockCard& card : unplayable) {
        card->DoShowFxBlockOut();
        engine::moveTo(card, card->object().position() - engine::Vec3{0, 200, 0}, {.time = 0.3f, .ease = Ease::InBack});
        engine::rotateTo(card, {0, 0, -30}, {.time = 0.3f, .ease = Ease::OutQuint});
    }
    // Longer than the 0.3 second tweens, so the cards have finished moving before they are
    // removed. They are off the list by now, and this copy keeps track of them; one cleared away
    // meanwhile is skipped.
    after(0.5f, [=] {
        for (const BlockCard& card : unplayable)
            if (card) card->RemoveSelf();
        inOnFinish();
    });
}

BlockCards Board::takeOff(const std::function<bool(const ZVInGameUIPlayingBlockObject&)>& goes) {
    BlockCards taken;
    // Collected first and erased afterwards, because erasing inside this loop would invalidate its
    // iterator.
    for (const BlockCard& card : cards())
        if (card && goes(*card)) taken.push_back(card);
    for (const BlockCard& card : taken) {
        // The card is off the list before DoDrop runs. Later cards move down an index, as item 3
        // becomes item 2 when item 2 goes, so a board update has to follow.
        std::erase(cards(), card);
        card->setTouchable(false);
        if (card->info.isDraging) card->DoDrop();
    }
    return taken;
}

void Board::breakDisturbCards(Action<> onFinish) {
    const auto disturbs = [](const ZVInGameUIPlayingBlockObject& card) { return card.is(BlockType::Offence_Disturb); };
    if (std::ranges::none_of(cards(), [&](const BlockCard& card) { return card && disturbs(*card); }))
        return onFinish();
    // Dragging stays off during the one second wait and until the refill after it has called back.
    SetOffenceBlockDragable(false);
    after(1, [=, this] {
        for (const BlockCard& card : takeOff(disturbs)) breakCard(card);
        DoUpdateOffenceBlocks([=, this] {
            SetOffenceBlockDragable(true);
            onFinish();
        });
    });
}

void Board::DoSelectActivePlayingTurnTypeBlock(bool inIsSelectActive, Action<> inOnFinish) {
    if (!inIsSelectActive) return;
    DoShowToastMessage(false);
    if (info.curPlayingTurnType == TurnType::None) return inOnFinish();
    if (info.curPlayingTurnType == TurnType::Defence) return;
    DoShowOffenceBlock([=, this] {
        DoShowAnimationBlockParent([=, this] {
            info.isOffenceDraging = static_cast<bool>(info.curDragingBlockObj);
            info.offenceBlockCtr.isSelected = false;
            // Choosing opens after the refill, because a board update with choosing open may pass
            // the turn on instead of calling back.
            info.offenceBlockCtr.isSelectable = true;
            SetOffenceBlockDragable(true);
            inOnFinish();
        });
    });
}

void Board::UpdateOffenceBlockTargetCharCtr(CharacterRef inCharCtr) {
    info.targetCharCtr = inCharCtr;
    // Cards already taken off the list are not reached and keep their former target.
    for (const BlockCard& card : cards())
        if (card) card->SetTargetCharCtr(inCharCtr);
}

engine::Ref<UIIconTitleValuePatternObject> Board::UIITVPToastMessage() {
    return UIIconTitleValuePatternObject::DoCreate(viewInfo.ToastMessageParent);
}

void Board::DoShowToastMessage(bool inBool) { show(UIITVPToastMessage(), inBool); }

}  // namespace zorvane
