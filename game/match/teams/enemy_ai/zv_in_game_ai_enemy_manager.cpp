/*
 * Keeps the enemy's hand filled and picks its attack from it. Each offence turn first drops blocks
 * that no longer suit the team, refills and renumbers the hand, then after a short delay marks the
 * first usable block and calls back. The chosen block stays in the hand until it is discarded, and
 * the gap is filled at the next update. Most changes end in updateOverlay(), which does nothing
 * until the overlay exists and is visible, so the choice does not depend on it.
 */
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"

#include "game/app/common/random_picks.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/enemy_ai/zv_in_game_ui_playing_block_enemy_ai_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/timing/delays.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Action;
using engine::Ref;
using AI = ZVInGameAIEnemyManager;
using Pattern = UIIconTitleValuePatternObject;

COMPONENT(ZVInGameAIEnemyManager)

namespace {

bool playsAgainstPlayers() {
    using enum eInGameRule;
    const eInGameRule rule = currentMatchRule();
    return rule == INGAME_MAINLEAGUE || rule == INGAME_FRIENDBATTLE || rule == INGAME_CLUBBATTLE;
}

}  // namespace

void AI::SetTeamCtr(Ref<ZVInGameTeamController> inTeamCtr) {
    if (!inTeamCtr) return;
    info.teamCtr = inTeamCtr;
    // The starting value for the check that empties the hand when this number changes.
    info.aliveCharCount = static_cast<int>(inTeamCtr->info.aliveCharCtrList.size());
}

void AI::SetSpawnOfnBlockTableData(Row<JBlockSpawnData> inRow) {
    // Starts over with an empty hand and fresh counters. The team is taken from `info`, so
    // SetTeamCtr() has to come first; the row and the team both have to be in place before
    // UpdateBlock() draws.
    BlockSpawnForEnemyAIStruct& rules = info.offenceBlockSpwan = {};
    rules.SetInfo(std::move(inRow));
    rules.SetTeamCtr(info.teamCtr);
    rules.alwaysSpawnPassBlock = currentMatchRule() == eInGameRule::INGAME_RELAYGAME;
    UpdateBlock();
}

void AI::DoSelectOffenceAction(int inTurnCount, Action<> inOnFinish) {
    // Cleared at once, so that during the delay nobody finds the choice of the turn before.
    info.curSelectOffenceBlock = nullptr;
    SetTurnCount(inTurnCount, eGamePlayingTurnType::Offence);
    UpdateBlock();
    delay(this, 0.05f, [this, inOnFinish] {
        DoSelectOffenceDefaultBlock();
        inOnFinish();
    });
}

void AI::DoSelectOffenceDefaultBlock() {
    const auto usable = std::ranges::find_if(hand(), [](const EnemyBlockPtr& block) { return !block->isNoUsedSelect; });
    info.curSelectOffenceBlock = usable == hand().end() ? nullptr : *usable;
    if (info.curSelectOffenceBlock) info.curSelectOffenceBlock->isSelect = true;
    updateOverlay();
}

void AI::OnSelectOffenceDefaultBlock() {
    // With no choice made this looks for a null pointer, which the hand does not hold, and removes
    // nothing.
    std::erase(hand(), std::exchange(info.curSelectOffenceBlock, nullptr));
    updateOverlay();
}

void AI::DoUpdateOffenceBlock_Default(Action<> inOnFinish) {
    // What is drawn may not fit the team either. Where nothing ever does, the hand stays short.
    for (size_t held = 0, round = 0;; ++round) {
        UpdateRemoveOffenceBlockAtCharacterOut();
        const int missing = initParams.defaultBlockSpawnCountMax - static_cast<int>(hand().size());
        // From the second round on, the hand has to have grown, or the loop ends. With 5 of 7
        // held, two are drawn; if one does not fit, 6 remain and one more is drawn; if that one
        // does not fit either, 6 are no more than the last 6 and the hand stays at 6. The first
        // round is exempt, as an empty hand would otherwise stop before drawing.
        if (missing <= 0 || (round > 0 && hand().size() <= held)) break;
        held = hand().size();
        DoSpawnOffenceBlock(missing);
    }
    int no = 0;
    // Numbers run from 0 in hand order. Usability is worked out again for old blocks as well,
    // since locks and cool times may have changed since they were drawn.
    for (const EnemyBlockPtr& block : hand()) {
        block->no = no++;
        block->UpdateData();
    }
    updateOverlay();
    inOnFinish();
}

void AI::UpdateRemoveOffenceBlockAtCharacterOut() {
    const Ref<ZVInGameTeamController> team = info.offenceBlockSpwan.teamCtr;
    if (!team) return;
    if (playsAgainstPlayers()) {
        const int alive = static_cast<int>(team->info.aliveCharCtrList.size());
        // Under these rules blocks are not checked one by one: the hand is kept whole until the
        // number of living characters changes, up or down, and is then emptied. The new number is
        // stored in the same step, so the next round of the refill does not empty it again.
        if (std::exchange(info.aliveCharCount, alive) != alive) hand().clear();
        return;
    }
    // Asked whatever the hand holds: it draws from the match's random source.
    const bool canDoubleShoot = !team->GetDoubleShootableCharacterList().empty();
    std::erase_if(hand(), [&](const EnemyBlockPtr& block) { return !fitsTeam(*block, canDoubleShoot); });
}

bool AI::fitsTeam(const ZVInGameUIPlayingBlockEnemyAIStruct& block, bool canDoubleShoot) const {
    const BlockSpawnForEnemyAIStruct& rules = info.offenceBlockSpwan;
    const auto isInside = [&](const CharacterRef& character) { return rules.isInside(character); };
    if (block.curBlockType == eGamePlayingBlockType::Offence_Pass) return rules.canPass();
    // A double shot needs at least one character from its shooter's double-skill list inside; any
    // other block that has a character needs that character itself.
    if (block.curBlockType == eGamePlayingBlockType::Offence_DoubleShoot)
        return canDoubleShoot && block.charCtr &&
               std::ranges::any_of(block.charCtr->info.doubleSkillCharCtrList, isInside);
    return !block.charCtr || isInside(block.charCtr);
}

void AI::DoSpawnOffenceBlock(int inCount) {
    for (int i = 0; i < inCount; ++i)
        for (const EnemyBlockPtr& block : info.offenceBlockSpwan.DoSpawnOffenceBlockInfoList()) hand().push_back(block);
    // Type 0 mixes the whole hand, old blocks included. Otherwise new blocks stay at the back and,
    // as the first usable one is played, wait behind the older ones.
    if (info.offenceBlockSpwan.blockSelectTypeNo == 0) ShuffleBlockList(hand());
}

void AI::ShuffleBlockList(EnemyBlocks& blocks) { blocks = EnumerableExtension::Shuffle(std::move(blocks)); }

void AI::SetTurnCount(int inTurnCount) { SetTurnCount(inTurnCount, info.curPlayingTurnType); }

void AI::SetTurnCount(int inTurnCount, eGamePlayingTurnType inTurnType) {
    info.turnCount = inTurnCount;
    info.curPlayingTurnType = inTurnType;
    updateOverlay();
}

void AI::SetTargetCharCtr(CharacterRef inCharCtr) {
    info.curTargetCharCtr = inCharCtr;
    updateOverlay();
}

void AI::DoCreate() {
    if (!info.teamCtr || UITarget) return;
    // The overlay object is also one of the component's fields, so it may be there already and is
    // made only when it is not.
    if (!UIDebugLogObject) {
        UIDebugLogObject = zvResourceManager::ins()->Instantiate(
            "InGame/IngameMain/UI/ZVInGameUIEnemyAIDebug", ZVInGameUIManager::ins()->uiInfo.UIPopupParentObject, true);
        engine::show(UIDebugLogObject, debugSwitch.isShowDebugUI);
    }
    UITurnCount = Pattern::DoCreate(UIDebugLogObject, "TurnCount");
    UITarget = Pattern::DoCreate(UIDebugLogObject, "Target");
    UITitle = Pattern::DoCreate(UIDebugLogObject, "Offence/Title");
    updateOverlay();
}

void AI::DoShowUIDebug(bool inBool) {
    if (!UIDebugLogObject) return;
    debugSwitch.isShowDebugUI = inBool;
    // Has to come before the update, which skips an overlay that is not active.
    engine::show(UIDebugLogObject, inBool);
    updateOverlay();
}

void AI::updateOverlay() {
    if (!UITarget || !UIDebugLogObject->activeSelf()) return;
    UITurnCount->SetValue(std::to_string(info.turnCount));
    engine::show(UITarget, static_cast<bool>(info.curTargetCharCtr));
    if (info.curTargetCharCtr) ZVInGameUIPlayingBlockEnemyAIObject::showPortrait(*UITarget, *info.curTargetCharCtr);
    if (const Ref<engine::Label> title = UITitle->classInfo.titleLabel) {
        const bool attacks = info.curPlayingTurnType == eGamePlayingTurnType::Offence;
        title->setColour(attacks ? engine::Colour{1, 0, 0, 1} : engine::Colour{});
        title->object().setScale(engine::Vec3{1, 1, 1} * (attacks ? 1.2f : 1));
    }
    DoUpdatViewOffence(eAIPatternType::Default, hand());
}

void AI::DoUpdatViewOffence(eAIPatternType inPattern, const EnemyBlocks& inBlocks) {
    DoUpdateViewTurnType(eGamePlayingTurnType::Offence, inPattern, inBlocks);
}

void AI::DoUpdateViewTurnType(eGamePlayingTurnType inTurnType, eAIPatternType inPattern, const EnemyBlocks& inBlocks) {
    // The groups and rows are found by the names of the enumerators, so renaming one of those
    // means renaming the object in the overlay too. A missing group is passed over silently, a
    // missing row is logged.
    const Ref<engine::Object> group = UIDebugLogObject ? UIDebugLogObject->find(engine::enumName(inTurnType)) : nullptr;
    if (!group) return;
    const Ref<engine::Object> row = group->find(engine::enumName(inPattern));
    if (!row) return engine::logError(group->path() + " has no pattern " + std::string(engine::enumName(inPattern)));
    // The row is rebuilt each time: its cards go back to the cache and new ones are made from the
    // blocks.
    for (const Ref<engine::Object>& card : row->children()) zvResourceManager::ins()->DestroyOrCache(card);
    float x = 0;
    for (const EnemyBlockPtr& block : inBlocks) {
        // Moved before the card is made, so the first stands at -60 and the second at -120, and a
        // block without a template leaves a gap.
        x -= 60;
        const auto card = ZVInGameUIPlayingBlockEnemyAIObject::SpawnBlock(block, row);
        if (!card) continue;
        card->object().setPosition({x, 0, 0});
        card->object().setScale(engine::Vec3{1, 1, 1} * (block->isSelect ? 0.75f : 0.5f));
    }
}

}  // namespace zorvane
