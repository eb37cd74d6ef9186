#include "game/ui/characters/lists/character_sale.h"

#include <algorithm>

#include "engine/base/format.h"
#include "game/account/models/user_character_info.h"
#include "game/account/sorted_lists.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/refusals.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(SaleTotals)
COMPONENT(PopupSalePlayerMultiConfirm)
COMPONENT(PopupSalePlayerMulti)

namespace {

constexpr int kPreciousGrade = 4;

constexpr Refusal kRefusals[] = {{Obstacle::Captain, "ToastMsg_CaptainPlayer"},
                                 {Obstacle::InTeam, "ToastMsg_ParticipatingPlayer"},
                                 {Obstacle::Locked},
                                 {Obstacle::Equipped, "ToastMsg_WearingPlayer"}};

void readFlags(const std::vector<engine::Ref<Button_ChangeState>>& toggles, std::vector<bool>& flags) {
    for (size_t i = 0; i < std::min(toggles.size(), flags.size()); ++i) flags[i] = toggles[i]->ACTIVE();
}

}  // namespace

void selectForSale(CharacterSelection& selection, const UserCharacterInfo& character, int most) {
    if (selection.size() < most) return selection.add(character);
    windows().ShowToastPopup(format(GetUIText("ToastMsg_LimitedBatchDischargeInfo"), most));
}

std::string_view saleWarning(const UserCharacters& characters) {
    if (std::ranges::any_of(characters,
                            [](const auto& one) { return one->m_refCharacterTableData->Grade >= kPreciousGrade; }))
        return "Commodity_PopupText_NoticePlayerSell";
    if (std::ranges::any_of(characters, [](const auto& one) { return one->Level > 1; }))
        return "Commodity_PopupText_LevelUpPlayer";
    return "";
}

void SaleTotals::Show(const UserCharacters& characters) {
    const auto total = [&](int JCharacterData::*price) {
        int64_t sum = 0;
        for (const UserCharacterPtr& character : characters) sum += (*character->m_refCharacterTableData).*price;
        return format("{0:N0}", sum);
    };
    setText(saleGold, total(&JCharacterData::SellGoldCount));
    setText(saleGem, total(&JCharacterData::SellGemCount));
    setText(saleSeed, total(&JCharacterData::SellSeedCount));
}

void PopupSalePlayerMultiConfirm::SetData(CharacterSelection listPlayerSn) {
    m_listPlayerSN = std::move(listPlayerSn);
    const UserCharacters owned = m_listPlayerSN.characters();
    const std::string_view warning = saleWarning(owned);
    setText(m_lblSaleCount, format(GetUIText("Commodity_PopupText_PlayerSellCount"), owned.size()));
    setText(m_lblMessage, GetUIText("Commodity_PopupText_PlayerSell"));
    setText(m_lblWarning, warning.empty() ? "" : GetUIText(warning));
}

void PopupSalePlayerMultiConfirm::OnClickConfirm() {
    testPhotonServer::RequestCharacterSellItem(
        m_listPlayerSN.serials(),
        bound(this, [this](bool ok, const RewardDatabase* reward) { RecieveSellPlayer(ok, reward); }));
}

void PopupSalePlayerMultiConfirm::RecieveSellPlayer(bool isSuccess, const RewardDatabase* reward) {
    if (isSuccess && reward) ShowRewardPopup(*reward, "Commodity_PopupTop_Notice");
    Answer(ACT_CONFIRM);
}

void PopupSalePlayerMulti::Init() {
    PopupBase::Init();
    for (const auto* toggles : {&m_listFilterElement, &m_listFilterGrade})
        for (const auto& toggle : *toggles) toggle->ACT_CLICK = bound(this, [this] { OnClickFilter(); });
    onClick(m_btnCancel, this, &PopupSalePlayerMulti::OnClickClose);
    onClick(m_btnConfirm, this, &PopupSalePlayerMulti::OnClickConfirm);
}

void PopupSalePlayerMulti::Refresh() {
    PopupBase::Refresh();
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
    readFlags(m_listFilterElement, filter.Element);
    readFlags(m_listFilterGrade, filter.Grade);
    const UserCharacters passing = GetUserCharacterListFilter(account().userData.GetUserCharacterList(), filter);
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
    card.SetActive(!character->IsMain && !character->IsInTeam());
    explainWhenHeld(card);
}

void PopupSalePlayerMulti::UpdateButtonState() { ZorvaneUtil::SetButtonEnable(m_btnConfirm, !m_listSelect.empty()); }

void PopupSalePlayerMulti::OnClickItem(const UserCharacterPtr& character) {
    if (!character) return;
    if (!m_listSelect.remove(*character)) {
        if (refuse(kRefusals, character)) return;
        selectForSale(m_listSelect, *character, MAX_SELL_COUNT);
    }
    _ScrollView.Refresh();
    UpdateButtonState();
    UpdateGoods();
}

void PopupSalePlayerMulti::OnClickFilter() {
    m_listSelect.clear();
    SetData();
}

void PopupSalePlayerMulti::OnClickConfirm() {
    if (m_listSelect.empty()) return;
    CharacterSelection sold = m_listSelect;
    if (const auto popup = windows().ShowPopup<PopupSalePlayerMultiConfirm>()) popup->SetData(std::move(sold));
}

}  // namespace zorvane
