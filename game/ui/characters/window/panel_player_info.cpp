/*
 * Fills the portrait panel from a character and its table row, or clears pictures and texts
 * through init when there is no character. A call made while the panel is not active in the scene
 * is dropped, so the data has to be set again once it is.
 */
#include "game/ui/characters/window/panel_player_info.h"

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

COMPONENT(Panel_PlayerInfo)

void Panel_PlayerInfo::SetData(const UserCharacterPtr& character) {
    if (!object().activeInScene()) return;
    if (!character) return init();
    const Row<JCharacterData>& row = character->m_refCharacterTableData;
    if (!row) return;
    setText(m_lblName, GetUIText(row->NameId));
    setText(m_lblBattlePower, engine::toText(character->BATTLE_POWER(), "N0"));
    loadInto(m_SpecialChar, row->CharCutSceneResource);
    loadInto(m_tBackground, engine::format("Manager_BG{0:D2}_JP", row->ElementalType));
    replacePicture(m_txtTeamIcon, tables().GetTeamMarkData(row->TeamId)->IconName);
    showElement(m_sprElementFrame, row->ElementalType);
    showAttribute(m_sprElementIcon, *row);
    // Three grades add up to one row of stars: 3 + 1 + 1 shows indices 0 to 4 and hides the rest.
    // A sum above the list's size simply shows them all.
    const int stars = row->Grade + character->GetAwakenGrade() + character->TranscendGrade;
    for (int i = 0; i < std::ssize(m_listStar); ++i) show(m_listStar[i], i < stars);
}

void Panel_PlayerInfo::init() {
    clearPicture(m_SpecialChar);
    clearPicture(m_tBackground);
    clearPicture(m_txtTeamIcon);
    setText(m_lblName, "");
    setText(m_lblBattlePower, "");
    hide(m_sprElementFrame);
    hide(m_sprElementIcon);
}

}  // namespace zorvane
