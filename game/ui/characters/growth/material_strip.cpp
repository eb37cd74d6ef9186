/*
 * Lists the characters that can be offered as food for a target, and marks the chosen ones. A new
 * target, filter or reset leads to UpdateCharacterList, which filters, sorts and hands the result
 * to the list view; that view calls back to fill its cards. The selection is owned by the caller
 * and kept here as serials, so cards filled later get their marks too. A target must be set before
 * the list is built, since its serial and element are read.
 */
#include "game/ui/characters/growth/material_strip.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/growth/level_up_rules.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/strips/scroll_view_player.h"

namespace zorvane {

COMPONENT(MaterialStrip)

namespace {

constexpr float kCardScale = 0.83f;

}  // namespace

bool hasSameElement(const UserCharacterInfo& one, const UserCharacterInfo& other) {
    return one.m_refCharacterTableData->ElementalType == other.m_refCharacterTableData->ElementalType;
}

void MaterialStrip::SetData(UserCharacterPtr target) {
    // Has to be compared before m_target is replaced; it decides whether the scroll position
    // survives.
    const bool isSame = m_target && m_target->Sn == target->Sn;
    m_target = std::move(target);
    UpdateCharacterList(isSame ? CUIListView::Scroll::Stay : CUIListView::Scroll::ToStart);
}

void MaterialStrip::UpdateCharacterList(CUIListView::Scroll scroll) {
    const zvUserData& user = account().userData;
    UserCharacters others = user.GetUserCharacterList();
    // Counted before the target and the filter take anything away: with 40 characters and 100
    // slots it reads "40/100", although at most 39 cards follow.
    setText(m_lblItemCount, engine::format("{0}/{1}", others.size(), user.teamInfoData.CurrentCharacterSlot));
    std::erase_if(others, [this](const UserCharacterPtr& other) { return other->Sn == m_target->Sn; });
    m_listUcDataSort = inMaterialOrder(m_Filter ? GetUserCharacterListFilter(others, *m_Filter) : others, m_sort);
    _ListView.Show<PlayerThumbnail>("PlayerThumbnail", m_listUcDataSort,
                                    std::bind_front(&MaterialStrip::UpdateCharThumbSlot, this), scroll);
}

// Runs when the list view fills a card, so it sets every aspect anew, including the mark. Cards
// that are not free to feed are set inactive but still get the click action, so that the click's
// receiver can explain the refusal.
void MaterialStrip::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.object().setScale(engine::Vec3{1, 1, 1} * kCardScale);
    card.UpdateButton(index, character, ACT_CLICK);
    card.SetActive(isFreeToFeed(*character));
    card.ActiveInTeam(true);
    card.ActiveAtWork();
    card.SetEffectExpUp(hasSameElement(*character, *m_target));
    mark(card);
}

void MaterialStrip::SelectInScrollViewItem(const UserCharacters& selected) {
    // The serials are stored before the marking, because mark() reads them. Existing cards are
    // corrected in place, without building the list again.
    m_selectedSerials = serialsOf(selected);
    for (const auto& card : object().allBelow<PlayerThumbnail>()) mark(*card);
}

void MaterialStrip::mark(PlayerThumbnail& card) const {
    // A card without a character is never marked.
    card.SetSelect(card.characterInfo() && engine::contains(m_selectedSerials, card.characterInfo()->Sn));
}

void MaterialStrip::OnClickOrder() { openSortMenu<ScrollOrderView>(m_BtnOrder, sortChosen())->SetData(true, true); }

void MaterialStrip::OnClickFilter() {
    // A changed filter goes through InitScrollView, so the list starts from its beginning again.
    editFilter(*this, m_Filter, true, [this] { InitScrollView(); });
}

void MaterialStrip::OnClickExpand() { PopupExpandInven::Offer(PopupExpandInven::eExpandType::Char); }

}  // namespace zorvane
