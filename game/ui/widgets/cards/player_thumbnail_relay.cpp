/*
 * Wraps a character card for a relay team and adds a health bar, a leader frame and a dead state.
 * A member is stored first and then drawn, and SetHP can later move the bar against that member's
 * total health. An enemy brings its own fill and is not stored.
 */
#include "game/ui/widgets/cards/player_thumbnail_relay.h"

#include "game/account/areas/relay_game_team_info.h"
#include "game/net/protocol/raid_records.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

COMPONENT(PlayerThumbnail_Relay)

void PlayerThumbnail_Relay::created() {
    setText(m_lbl_Index, std::to_string(m_Index));
    show(m_HPView, m_isShowHP);
}

void PlayerThumbnail_Relay::InitThumb() {
    m_playerData = nullptr;
    m_BattlePoint = 0;
    // Emptied before it is hidden, because a card that is inactive in the scene ignores Init.
    m_thumb->Init();
    hide(m_thumb);
    hide(m_LeaderFrame);
    SetStateDead(false);
    showHealth(0, PROGRESS_COLOR_NORMAL);
}

void PlayerThumbnail_Relay::SetDataPlayer(std::shared_ptr<RelayGameTeamIMember> member) {
    if (!member) return InitThumb();
    m_playerData = std::move(member);
    m_BattlePoint = m_playerData->m_charInfo->BATTLE_POWER();
    show(m_LeaderFrame, m_playerData->m_isLeader());
    // Shown before the draw for the same reason: a hidden card would ignore UpdateView.
    show(m_thumb);
    m_thumb->UpdateView(m_playerData->m_charInfo);
    SetHP(static_cast<float>(m_playerData->m_Hp));
    // Health below 1 counts as dead.
    SetStateDead(m_playerData->m_Hp < 1);
}

void PlayerThumbnail_Relay::SetDataEnemy(int enemyId, float fill) {
    show(m_thumb);
    m_thumb->UpdateEnemyView(enemyId);
    showHealth(fill, PROGRESS_COLOR_ENEMY);
}

void PlayerThumbnail_Relay::SetHP(float health) {
    if (!m_playerData) return;
    // The bar takes a fraction: 300 of 1200 gives 0.25. The total is raised to at least 1, so a
    // total of 0 does not divide by zero.
    showHealth(health / static_cast<float>(std::max(1, m_playerData->GetTotalValue_HP())), PROGRESS_COLOR_NORMAL);
}

void PlayerThumbnail_Relay::showHealth(float fill, engine::Colour colour) {
    if (!m_HP_Progress) return;
    m_HP_Progress->setValue(fill);
    m_HP_Progress->setFillColour(colour);
}

}  // namespace zorvane
