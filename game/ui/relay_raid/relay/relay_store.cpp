/*
 * Trades collected pieces for characters. The store popup gives each item a row of the shop table,
 * and the item shows how many pieces are held against the price. A tap on an item that can be paid
 * for opens the second popup, where the player picks a count and the purchase is sent. The count
 * is bounded by the free character slots, the pieces held and MAX_USE_COUNT.
 */
#include "game/ui/relay_raid/relay/relay_store.h"

#include "engine/base/format.h"
#include "engine/widgets/progress.h"
#include "game/account/account_steps.h"
#include "game/net/requests/relay_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/start_checks.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/forms/count_chooser.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

COMPONENT(RelayGameStoreItem)
COMPONENT(PopupRelayGameStore)
COMPONENT(PopupRelayGameGoodsUse)

namespace {

// The unknown player that each kind of pieces is traded for.
constexpr struct {
    GoodsId pieces;
    std::string_view picture;
} kThumbs[] = {{GoodsId::NORMAL_PASSION, "Icon_Char_Normal_Random"},
               {GoodsId::HIGH_PASSION, "Icon_Char_High_Random"},
               {GoodsId::HERO_PASSION, "Icon_Char_Heroic_Random"},
               {GoodsId::LEGEND_PASSION, "Icon_Char_Legend_Random"}};

int heldFor(const JRelayGameShopData& row) { return heldCount(ProductType::GOODS, row.PriceGoodsId); }

void showPieces(const JRelayGameShopData& row, const engine::Ref<engine::Label>& name,
                const engine::Ref<engine::Texture>& icon) {
    const RewardLook look = rewardLook(ProductType::GOODS, row.PriceGoodsId).value_or(RewardLook());
    setText(name, look.name);
    replacePicture(icon, look.icon);
}

}  // namespace

void RelayGameStoreItem::SetData(int id) {
    m_Table = tables().GetRelayGameShopData(id);
    if (!m_Table) return;
    const int held = heldFor(*m_Table), price = m_Table->PriceGoodsCount;
    showPieces(*m_Table, m_lblName, m_txtItemIcon);
    // Goods that are not among the four kinds leave the picture as it is.
    for (const auto& [pieces, picture] : kThumbs)
        if (pieces == GoodsId(m_Table->PriceGoodsId)) replacePicture(m_Thumb, picture);
    show(m_ThumbTouch, held >= price);
    // Holding 30 of 120 fills a quarter of the bar. A price of 0 takes the first branch, so
    // nothing is divided by zero.
    setValue(m_Progress, held >= price ? 1 : static_cast<float>(held) / static_cast<float>(price));
    setText(m_ProgressLabel, engine::format("{0:N0}/{1:N0}", held, price));
    onClick(m_BtnPuchase, this, &RelayGameStoreItem::OnClickBuy);
}

void RelayGameStoreItem::OnClickBuy() {
    // Pieces and room are checked at the tap, since either may have changed after the item was
    // drawn.
    if (heldFor(*m_Table) < m_Table->PriceGoodsCount || !passes({hasCharacterRoom()})) return;
    if (const auto popup = windows().ShowPopup<PopupRelayGameGoodsUse>()) popup->SetData(*m_Table);
}

void PopupRelayGameStore::started() {
    PopupBase::started();
    fill();
}

void PopupRelayGameStore::Refresh() {
    PopupBase::Refresh();
    fill();
}

void PopupRelayGameStore::fill() {
    const Rows<JRelayGameShopData> rows = tables().GetTableData<TABLEDATA::JRelayGameShop>();
    // The shorter of the two lists sets the end, so surplus rows are not shown and surplus items
    // are not touched.
    for (size_t i = 0; i < std::min(rows.size(), m_Items.size()); ++i) m_Items[i]->SetData(rows[i]->Id);
}

void PopupRelayGameGoodsUse::SetData(const JRelayGameShopData& row) {
    m_shopId = row.Id;
    showPieces(row, m_lblGoodsName, m_ItemIcon);
    const int room = steps::owned().teamInfoData.CurrentCharacterSlot -
                     static_cast<int>(steps::owned().GetUserCharacterList().size());
    // With 250 pieces at a price of 100 and 5 free slots, the least is 2, which MAX_USE_COUNT may
    // lower further. A price of 0 allows none, and the lower bound of 0 covers a roster larger
    // than its slots.
    const int most =
        std::clamp(std::min(room, row.PriceGoodsCount > 0 ? heldFor(row) / row.PriceGoodsCount : 0), 0, MAX_USE_COUNT);
    // The count starts at 1, or at 0 if nothing can be bought, and OnClickConfirm then does
    // nothing.
    m_Count->Show(std::min(1, most), most,
                  engine::bound(this, [this, name = m_lblGoodsName->text(), price = row.PriceGoodsCount](int count) {
                      setText(m_lblGoodsName, engine::format("{0} ×{1:N0}", name, count * price));
                  }));
}

void PopupRelayGameGoodsUse::OnClickConfirm() {
    if (m_Count->count() < 1) return;
    testPhotonServer::RequestRelayGameShopBuyItem(m_shopId, m_Count->count(),
                                                  engine::bound(this, [this](bool) { Answer(ACT_CONFIRM); }));
}

}  // namespace zorvane
