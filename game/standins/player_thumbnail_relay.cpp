/*
 * Fills a relay thumbnail from one team member, or hides it if there is none.
 */
#include "game/standins/player_thumbnail_relay.h"

#include "game/match/hud/hud_parts.h"
#include "game/tables/character_records.h"

namespace zorvane {

COMPONENT(PlayerThumbnail_Relay)

void PlayerThumbnail_Relay::SetDataPlayer(const RelayMemberPtr& member) {
    object().setActive(member != nullptr);
    // The object is already inactive here, and the old face and health stay as they were.
    if (!member) return;
    loadInto(m_Face, member->m_charInfo->m_refCharacterTableData->CharCardThumbResource);
    setValue(m_Health, filledShare(static_cast<float>(member->m_Hp), static_cast<float>(member->GetTotalValue_HP())));
}

}  // namespace zorvane
