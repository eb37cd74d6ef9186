/*
 * Fills a card with a character's picture, rarity, stars and texts, and words the level cap.
 */
#include "game/ui/characters/growth/growth_card.h"

#include "engine/base/format.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

COMPONENT(GrowthCard)

void GrowthCard::Show(const JCharacterData& row, Stars stars, std::string_view level, std::string_view state) {
    replacePicture(m_Icon, row.CharCardThumbResource);
    showRarity(m_Ground, m_Frame, row.Rarity);
    showStars(m_Grade, row.Grade, stars.transcend, stars.awaken);
    setText(m_Level, level);
    setText(m_State, state);
}

std::string levelCapText(int cap) { return engine::format(GetUIText("Commodity_MaxLevel"), cap); }

}  // namespace zorvane
