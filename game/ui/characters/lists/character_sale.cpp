/*
 * Lets the player pick several characters, shows what they would bring, and sells them after a
 * second question. PopupSalePlayerMulti holds the selection; each accepted tap changes it, and
 * cards, button and totals are then redrawn from it. Confirming hands a copy to
 * PopupSalePlayerMultiConfirm, which sends the serials and shows the reward. The outcome is not
 * passed back to the first popup, which instead empties its selection and rebuilds its list in
 * Refresh.
 */
#include "game/ui/characters/lists/character_sale.h"

#include <algorithm>

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/account/sorted_lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/refusals.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(SaleTotals)
COMPONENT(PopupSalePlayerMultiConfirm)
COMPONENT(PopupSalePlayerMulti)

namespace {

constexpr Refusal kRefusals[] = {{Obstacle::Captain, "ToastMsg_CaptainPlayer"},
                                 {Obstacle::InTeam, "ToastMsg_ParticipatingPlayer"},
                                 {Obstacle::AtWork, "ToastMsg_Arbeiting"},
                                 {Obstacle::Locked},
                                 {Obstacle::Equipped, "ToastMsg_WearingPlayer"}};

}  // namespace

void selectForSale(CharacterSelection& selection, const UserCharacterInfo& character, int most) {
    // Room is tested before adding: with a limit of 30, a selection of 29 takes one more, and at
    // 30 the call only shows the toast.
    if (selection.size() < most) return selection.add(character);
    windows().ShowToastPopup(format(GetUIText("ToastMsg_LimitedBatchDischargeInfo"), most));
}

void SaleTotals::Show(const UserCharacters& characters) {
    // Taking the price as a pointer to a member lets one loop serve gold, gems and seeds. The sum
    // has 64 bits because int prices can add up beyond int: two of 2,000,000,000 make
    // 4,000,000,000. An empty selection gives 0.
    const auto total = [&](int JCharacterData::*price) {
        int64_t sum = 0;
        for (const UserCharacterPtr& character : characters) sum += (*character->m_refCharacterTableData).*price;
        return format("{0:N0}", sum);
    };
    setText(saleGold, total(&JCharacterData::SellGoldCount));
    setText(saleGem, total(&JCharacterData::SellGemCount));
    setText(saleSeed, total(&JCharacterData::SellSeedCount));
}

// The selection comes by value, so the serials sent later are those given here, whatever the list
// popup does with its own.
void PopupSalePlayerMultiConfirm::SetData(CharacterSelection listPlayerSn) {
    m_listPlayerSN = std::move(listPlayerSn);
    const UserCharacters owned = m_listPlayerSN.characters();
    setText(m_lblSaleCount, format(GetUIText("Commodity_PopupText_PlayerSellCount"), owned.size()));
    setText(m_lblMessage, GetUIText("Commodity_PopupText_PlayerSell"));
    setText(m_lblWarning, lossWarning(owned));
}

void PopupSalePlayerMultiConfirm::OnClickConfirm() {
    testPhotonServer::RequestCharacterSellItem(m_listPlayerSN.serials(),
                                               bound(this, &PopupSalePlayerMultiConfirm::RecieveSellPlayer));
}

void PopupSalePlayerMultiConfirm::RecieveSellPlayer(bool isSuccess, const RewardDatabase* reward) {
    if (isSuccess && reward) ShowRewardPopup(*reward, "Commodity_PopupTop_Notice");
    Answer(ACT_CONFIRM);
}

void PopupSalePlayerMulti::Init() {
    PopupBase::Init();
    // One handler is enough for both rows of toggles, as UpdateCharacterList reads the state of
    // them all again.
    for (const auto* toggles : {&m_listFilterElement, &m_listFilterGrade})
        for (const auto& toggle : *toggles) toggle->ACT_CLICK = bound(this, &PopupSalePlayerMulti::OnClickFilter);
    onClick(m_btnCancel, this, &PopupSalePlayerMulti::OnClickClose);
    onClick(m_btnConfirm, this, &PopupSalePlayerMulti::OnClickConfirm);
}

void PopupSalePlayerMulti::Refresh() {
    PopupBase::Refresh();
    // The selection must be empty before SetData, which draws cards, button and totals from it.
    // ACT_CONFIRM runs in between, so its listener acts before the list is rebuilt.
    m_listSelect.clear();
    ACT_CONFIRM();
    SetData();
}

void PopupSalePlayerMulti::SetData() {
    InitScrollView();
    UpdateButtonState();
    UpdateGoods();
}

UserCharacters PopupSalePlayerMulti::UpdateCharacterList() const {
    FilterInfo filter;
    filter.Element = flagsOf(m_listFilterElement);
    filter.Grade = flagsOf(m_listFilterGrade);
    const UserCharacters passing = GetUserCharacterListFilter(account().userData.GetUserCharacterList(), filter);
    // Grouping comes last because it keeps the given order within a group, so each group stays
    // sorted by grade. Sorting afterwards would mix the groups again.
    return inMultiSaleOrder(GetUserCharacterListSort(passing, eSORT::GRADE, false));
}

void PopupSalePlayerMulti::InitScrollView() {
    _ScrollView.Show<PlayerThumbnail>("PlayerThumbnail", UpdateCharacterList(),
                                      std::bind_front(&PopupSalePlayerMulti::UpdateCharThumbSlot, this));
}

void PopupSalePlayerMulti::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.UpdateButton(index, character, bound(this, [this](int, UserCharacterPtr tapped) { OnClickItem(tapped); }));
    card.SetSelect(m_listSelect.has(*character));
    card.ActiveInTeam(true);
    card.ActiveAtWork();
    // Being locked or wearing equipment does not count here; those obstacles are left to refuse
    // when the card is tapped.
    card.SetActive(!character->IsMain && !character->IsInTeam() && !character->IsInTeam_Arbeit());
    onHold(card, this, &PopupSalePlayerMulti::OnPressItem, &PopupSalePlayerMulti::OnLongPressItem);
}

// Letting go closes the note that a long press opened; the press itself needs no action.
void PopupSalePlayerMulti::OnPressItem(bool isPress) {
    if (!isPress) m_ToolTip.close();
}

void PopupSalePlayerMulti::OnLongPressItem(const UserCharacterPtr& character, engine::Vec3 cardPlace) {
    explainBeside(cardPlace, character, m_ToolTip);
}

void PopupSalePlayerMulti::UpdateButtonState() { ZorvaneUtil::SetButtonEnable(m_btnConfirm, !m_listSelect.empty()); }

void PopupSalePlayerMulti::OnClickItem(const UserCharacterPtr& character) {
    if (!character) return;
    // A tap on a picked character takes it out with no further test, so that works at the limit
    // too. Only a new pick has to pass the obstacles and the limit. A refused one returns before
    // the redraw, as nothing has changed.
    if (!m_listSelect.remove(*character)) {
        if (refuse(kRefusals, character)) return;
        selectForSale(m_listSelect, *character, MAX_SELL_COUNT);
    }
    _ScrollView.Refresh();
    UpdateButtonState();
    UpdateGoods();
}

void PopupSalePlayerMulti::OnClickFilter() {
    // A picked character might not pass the new filter and would then stay in the sale out of
    // sight, so the selection starts again from nothing.
    m_listSelect.clear();
    SetData();
}

void PopupSalePlayerMulti::OnClickConfirm() {
    if (m_listSelect.empty()) return;
    // The confirmation gets its own copy because Refresh and disabled both clear m_listSelect,
    // which must not empty a sale that is still being confirmed.
    CharacterSelection sold = m_listSelect;
    if (const auto popup = windows().ShowPopup<PopupSalePlayerMultiConfirm>()) popup->SetData(std::move(sold));
}

}  // namespace zorvane
