/*
 * Wires the taps on places, cards and buttons to handlers that subclasses override, and draws the
 * list of characters. A subclass takes its candidates from playersBesides, orders them and passes
 * them to showList, which has each card drawn by UpdateCharThumbSlot. The picked card is shared
 * state: UpdateCharInv changes it and marks it in the list, and cards drawn later read it again.
 */
#include "game/ui/relay_raid/popup_team_places.h"

#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/player_window.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/strips/popup_filter_select.h"

namespace zorvane {

using engine::bound;

void PopupTeamPlaces::Init() {
    PopupBase::Init();
    onClick(m_BtnBackPanel, this, &PopupTeamPlaces::OnClickBackPanel);
    onClick(m_btnAutoJoin, this, &PopupTeamPlaces::OnClickAutoJoin);
    onClick(m_btnAllRemove, this, &PopupTeamPlaces::OnClickAllRemove);
    onClick(m_BtnFilter, this, &PopupTeamPlaces::OnClickFilter);
    for (int place = 0; const engine::Ref<TeamPlayerSlot>& slot : m_listPlayerSlot) {
        // Places are numbered from 0 in list order, which is how a tap names its place.
        slot->SetStart(place++, nullptr);
        slot->ACT_CLICK = bound(this, &PopupTeamPlaces::OnClickTeamPlayerSlot);
        slot->ACT_LONG_PRESS = OnLongPressTeamPlayerSlot;
    }
}

void PopupTeamPlaces::OnLongPressTeamPlayerSlot(UserCharacterPtr character) { showInCharacterWindow(character); }
void PopupTeamPlaces::OnLongPressScrollViewItem(UserCharacterPtr character) { showInCharacterWindow(character); }

UserCharacters PopupTeamPlaces::playersBesides(const UserCharacters& members) const {
    UserCharacters players = steps::owned().GetUserCharacterList();
    std::erase_if(players, [&](const UserCharacterPtr& one) {
        // Compares the characters themselves, so another character of a member's person is kept.
        // Null entries in members, left by empty places, match nothing.
        return isMaterial(*one->m_refCharacterTableData) || std::ranges::count(members, one) > 0;
    });
    return m_Filter ? GetUserCharacterListFilter(players, *m_Filter) : players;
}

void PopupTeamPlaces::showList(UserCharacters listed, Scroll scroll) {
    // Kept as a member because auto join later fills the team from this same list.
    viewUcDataList = std::move(listed);
    _ListView.Show<PlayerThumbnail>("PlayerThumbnail", viewUcDataList,
                                    std::bind_front(&PopupTeamPlaces::UpdateCharThumbSlot, this), scroll);
}

void PopupTeamPlaces::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.UpdateButton(index, character, bound(this, &PopupTeamPlaces::OnClickScrollViewItem));
    // Selection and tag are set whether on or off, so a card drawn again for another character
    // does not keep the old marks.
    card.SetSelect(character == m_CurSelectInvenUcData);
    card.ACT_LONG_PRESS = OnLongPressScrollViewItem;
    const std::string tag = tagOf(character);
    card.ActiveInMsg(!tag.empty(), tag);
}

void PopupTeamPlaces::UpdateCharInv(UserCharacterPtr character) {
    // Null clears the choice. The member is set before the cards are marked from it.
    m_CurSelectInvenUcData = std::move(character);
    selectCard(_ListView, m_CurSelectInvenUcData);
}

void PopupTeamPlaces::UpdateLeaderPassive(const UserCharacterPtr& leader) {
    setText(m_lblLeaderPassive,
            leader ? leader->SKILL_LEADER_DESC() : GetUIText("Player_Info_LeaderSkill_No_Leader_Desc"));
}

void PopupTeamPlaces::OnClickFilter() { editFilter(*this, m_Filter, false); }

}  // namespace zorvane
