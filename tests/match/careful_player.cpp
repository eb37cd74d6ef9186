/*
 * Carries out one step of an attacking turn at a time, judging the board anew on each call of
 * play. Once the board has accepted input for long enough, that step is a merge, else a team pass,
 * else the card and target from bestAttack. m_framesToThink spaces the steps out and m_moves
 * limits the merges; both start over whenever the board stops accepting input.
 */
#include "tests/match/careful_player.h"

#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/hud/zv_in_game_ui_gauge_skill_object.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

using enum eGamePlayingBlockType;

namespace {

constexpr int kFramesBetweenMoves = 36;
constexpr int kMostMoves = 8;
constexpr float kGoodTap = 0.95f;

// The size limit lets singles join, and groups of POWERBLOCK_GROUP_COUNT, but anything larger is
// finished.
bool canMerge(const ZVInGameUIPlayingBlockObject& a, const ZVInGameUIPlayingBlockObject& b) {
    return (a.is(Offence) || a.is(Offence_Pass)) && b.is(a.info.curBlockType) && a.info.charCtr == b.info.charCtr &&
           a.groupSize() == b.groupSize() && a.groupSize() <= POWERBLOCK_GROUP_COUNT;
}

// A pair is worth less than a single card: it is on its way to a special shot.
float worthOf(const ZVInGameUIPlayingBlockObject& card) {
    if (card.is(Offence_DoubleShoot)) return 90;
    return card.groupSize() > POWERBLOCK_GROUP_COUNT ? 100 : card.groupSize() == POWERBLOCK_GROUP_COUNT ? 30 : 40;
}

float healthOf(const CharacterRef& character) { return character->GetCharStatApplyValue(eCharacterStat::Health); }

}  // namespace

ZVInGamePlayingBlockManager& CarefulPlayer::board() const { return *m_turns.info.playingBlockMgr; }

void CarefulPlayer::play() {
    const auto& [cards, timing] = std::tie(board().info.offenceBlockCtr, board().info.ofnBlockTimingEventData);
    // Stands ahead of the return below, so the tap is also made in frames when no card can be
    // chosen.
    if (timing.timingTimer && timing.timingTimer->currentDuration >= kGoodTap) board().DoActiveOfnBlockTimingEvent();
    if (m_turns.info.curGamePlayingStatus != eGamePlayingStatus::WaitingControl || m_turns.info.isSelectBlock ||
        !cards.isSelectable) {
        m_moves = 0;
        m_framesToThink = kFramesBetweenMoves;
        return;
    }
    // An open drag holds the countdown still, as the decrement is not reached. After a reset to 36
    // the step comes on the 36th free frame.
    if (board().info.isOffenceDraging || --m_framesToThink > 0) return;
    m_framesToThink = kFramesBetweenMoves;
    if (merge() || passAsTeam()) return;
    const Attack attack = bestAttack();
    if (attack.target) m_turns.DoSelectCharacter(attack.target, true);
    board().DoSelectOffenceBlock(attack.card, {});
}

bool CarefulPlayer::merge() {
    const BlockCards cards = board().info.offenceBlockCtr.curBlockList;
    // Singles are paired before groups are joined. The last card goes onto the earliest that fits:
    // of three equal singles, index 2 is dropped on index 0.
    for (const int size : {1, POWERBLOCK_GROUP_COUNT})
        for (size_t later = cards.size(); later-- > 0;)
            for (size_t earlier = 0; earlier < later; ++earlier) {
                if (m_moves >= kMostMoves || cards[earlier]->groupSize() != size) continue;
                if (!canMerge(*cards[earlier], *cards[later])) continue;
                ++m_moves;
                board().DoActionDragDropOffenceBlock(cards[later], cards[earlier]->info.no, true, 0.1f, {});
                return true;
            }
    return false;
}

bool CarefulPlayer::passAsTeam() {
    const auto gauge = m_turns.info.uiMgr->UITeamPassSkillGaugeSkillObject();
    if (!gauge || !gauge->info.isClickable || !gauge->info.isActive) return false;
    // The list must hold at least one enemy, as std::ranges::max has no answer for an empty one.
    m_turns.DoSelectCharacter(std::ranges::max(m_turns.info.enemyTeamCtr->info.insideCharCtrList, {}, healthOf), true);
    gauge->DoActionClick();
    return true;
}

CarefulPlayer::Attack CarefulPlayer::bestAttack() const {
    const BlockCards choosable = board().GetSelectableBlockList();
    Attack best{choosable.empty() ? nullptr : choosable.front()};
    for (const BlockCard& card : choosable) {
        if (card->is(Offence_Pass) && m_turns.info.curPassCount < m_turns.info.passCountMax) return {card};
        if (!card->info.isShot()) continue;
        for (const CharacterRef& enemy : m_turns.info.enemyTeamCtr->info.insideCharCtrList) {
            const float element = ZVInGameDamageStruct::GetCharElementalTypeValue(card->info.charCtr, enemy);
            const float hurt = 1 - healthOf(enemy) / enemy->GetCharStatApplyValue(eCharacterStat::HealthMax);
            // The card weighs most: a single against an enemy at half health makes 40 + 3 = 43
            // before the element's share.
            const float worth = worthOf(*card) + element * 0.4f + hurt * 6;
            if (worth > best.worth) best = {card, enemy, worth};
        }
    }
    return best;
}

}  // namespace zorvane
