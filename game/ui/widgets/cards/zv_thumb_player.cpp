/*
 * Draws a small character card from a table row, a level and a side. The public overloads turn an
 * id or an owned character into a row and pass it to draw(), which sets the side's colours and
 * either fills the card or clears it. Stars and the added stat are put on after draw(), because it
 * hides or leaves them.
 */
#include "game/ui/widgets/cards/zv_thumb_player.h"

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

COMPONENT(zvThumbPlayer_New)

namespace {

constexpr float kStarScale = 0.7f;

}  // namespace

void zvThumbPlayer_New::SetPlayerType(ePlayerType_New type) {
    _playerType = type;
    const bool isUser = type == ePlayerType_New::USER;
    setSprite(spBack, isUser ? "common_myCha_cover" : "common_enemyCha_cover");
    setSprite(spBackColor, isUser ? "common_myCha_frame" : "common_enemyCha_frame");
    show(spBack);
    show(spBackColor);
    hide(spEmpty);
}

void zvThumbPlayer_New::DisplayThumbCharacterInfo(int charID, int level, ePlayerType_New type) {
    // Only the stars of a known character stay as they were; an unknown id reaches ClearInfo(),
    // which hides them.
    draw(tables().GetCharacterData(charID), level, type);
}

void zvThumbPlayer_New::DisplayThumbCharacterInfo(const UserCharacterPtr& character, ePlayerType_New type) {
    // No character is treated as an empty row, so the card is cleared but still takes the side.
    if (!character) return DisplayThumbCharacterInfo(Row<JCharacterData>(), 0, type);
    const Row<JCharacterData> row = tables().GetCharacterData(character->CharacterId);
    DisplayThumbCharacterInfo(row, character->Level, type);
    // This must follow the drawing, which hides spAddStatType for cards that have no owned
    // character behind them.
    show(spAddStatType, bool(row));
    setSprite(spAddStatType, ZorvaneUtil::GetCharacterStatTypeName(character->m_AddState));
}

void zvThumbPlayer_New::DisplayThumbCharacterInfo(const Row<JCharacterData>& row, int level, ePlayerType_New type) {
    if (draw(row, level, type)) SetGrade(row->Grade);
}

bool zvThumbPlayer_New::draw(const Row<JCharacterData>& row, int level, ePlayerType_New type) {
    // This comes before the row is tested, because it shows the back and hides spEmpty.
    // ClearInfo() reverses both; in the other order an unknown character would get a coloured
    // frame.
    SetPlayerType(type);
    if (!row) {
        ClearInfo();
        return false;
    }
    setSprite(spThumCharIcon, row->CharCardThumbResource);
    setSprite(spType, ZorvaneUtil::GetBallTypeName(eElementalType(row->ElementalType)));
    show(spType);
    hide(spAddStatType);
    setText(laLevel, engine::format("Lv{0}", level));
    return true;
}

void zvThumbPlayer_New::ClearInfo() {
    for (const auto& part : {spType, spBack, spBackColor, spAddStatType}) hide(part);
    setSprite(spType, "");
    setSprite(spThumCharIcon, "");
    setText(laLevel, "");
    show(spEmpty);
    SetGrade(0);
}

void zvThumbPlayer_New::SetGrade(int grade) {
    // Grade 0, which ClearInfo() passes, has no stars to show.
    if (grade < 1 || !spStar) return hide(spStar);
    showStars(spStar, grade);
    spStar->object().setScale({kStarScale, kStarScale, kStarScale});
}

}  // namespace zorvane
