/*
 * Shows a stack from the bag and leads to selling, combining or using it. offersFor decides which
 * of the three buttons appear, and a press opens the popup for that task. The sell and use popups
 * share showStack, which keeps the stack in m_info, and take the number from m_Count when a
 * request is sent. The details popup reads the count again in Refresh, and closes once it is down
 * to zero.
 */
#include "game/ui/equipment/bag/popup_sub_item.h"

#include "engine/base/format.h"
#include "game/account/models/user_item_info_data.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/sub_item_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/bag/popup_choice.h"
#include "game/ui/equipment/bag/popup_combine.h"
#include "game/ui/equipment/bag/sub_item_rules.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/forms/count_chooser.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::bound;
using engine::toText;

COMPONENT(PopupSubItemInfo)
COMPONENT(PopupSubItemSell)
COMPONENT(PopupSubItemUse)

namespace {

constexpr float kButtonPitch = 264;

template <class Popup, class... Data>
void open(const Data&... data) {
    // No SetData is called when the window manager gives back no popup.
    if (const auto popup = windows().ShowPopup<Popup>()) popup->SetData(data...);
}

}  // namespace

void PopupSubItemInfo::Init() {
    PopupBase::Init();
    onClick(m_btnSell, this, &PopupSubItemInfo::OnClickSell);
    onClick(m_btnCombination, this, &PopupSubItemInfo::OnClickCombination);
    onClick(m_btnUse, this, &PopupSubItemInfo::OnClickUse);
}

void PopupSubItemInfo::SetInfo(UserItemPtr item) {
    subItem = std::move(item);
    if (!subItem) return OnClickClose();
    const JItem_SubData& row = *subItem->TABLE();
    replacePicture(m_SubItemIcon, row.ItemIcon);
    setText(m_ItemName, GetUIText(row.NameId));
    setText(m_decLabl, GetUIText(row.DescriptionId));
    setText(m_QuantityCountLabel, engine::format(GetUIText("Goods_Count_1"), subItem->Count));
    setText(m_SellMoneyLabel, toText(row.SellGoldCost, "N0"));
    showButtons();
}

void PopupSubItemInfo::showButtons() {
    const JItem_SubData& row = *subItem->TABLE();
    const SubItemOffers offers = offersFor(row);
    show(m_SellInfoObj, offers.sell);
    setCaption(m_btnCombination, GetUIText(row.UseType == UseType::CHARACTER_PIECE ? "Commodity_Button_Exchange"
                                                                                   : "Commodity_Button_Combine"));

    // Places are counted only for offered buttons, so no gap is left: with sell and use but no
    // combine, count is 2, sell gets place 0 and use place 1.
    const size_t count = offers.sell + offers.combine + offers.use;
    size_t place = 0;
    for (const auto& [button, isOffered] :
         {std::pair(m_btnSell, offers.sell), {m_btnCombination, offers.combine}, {m_btnUse, offers.use}}) {
        show(button, isOffered);
        if (isOffered) button->object().setPosition({placeInRow(place++, count, kButtonPitch), 0, 0});
    }
}

void PopupSubItemInfo::Refresh() {
    PopupBase::Refresh();
    // Count is read from the stack kept here: a stack of 3 is drawn again, an empty one closes the
    // popup, and without a stack nothing more happens.
    if (subItem) subItem->Count > 0 ? SetInfo(subItem) : OnClickClose();
}

void PopupSubItemInfo::OnClickSell() {
    if (subItem) open<PopupSubItemSell>(subItem);
}

void PopupSubItemInfo::OnClickCombination() {
    if (!subItem) return;
    const std::string& type = subItem->TABLE()->UseType;
    if (type == UseType::CHARACTER_PIECE) return open<PopupCharacterPieceCombine>(subItem, true);
    open<PopupSubItemCombine>(subItem, type, 0, true);
}

void PopupSubItemInfo::OnClickUse() {
    if (!subItem) return;
    const Row<JItem_SubData> row = subItem->TABLE();
    if (row->UseType != UseType::CHOICE_CHARACTER && row->UseType != UseType::CHOICE_ITEM)
        return open<PopupSubItemUse>(subItem);
    // Boxes with a choice take the place of this popup instead of opening above it. row was
    // fetched before the close, so nothing below reads subItem.
    OnClickClose();
    row->UseType == UseType::CHOICE_ITEM ? open<PopupChoiceItem>(row->Id) : open<PopupChoiceCharacter>(row->Id);
}

bool PopupSubItemCount::showStack(UserItemPtr info) {
    m_info = std::move(info);
    if (!m_info) return false;
    const JItem_SubData& row = *m_info->TABLE();
    replacePicture(m_ItemIcon, row.ItemIcon);
    setText(m_lblItemName, GetUIText(row.NameId));
    setText(m_lblItemCount, toText(m_info->Count, "N0"));
    setText(m_lblItemCost, toText(row.SellGoldCost, "N0"));
    return true;
}

void PopupSubItemSell::SetData(UserItemPtr info) {
    if (!showStack(std::move(info))) return;
    m_Count->Show(1, m_info->Count, bound(this, [this](int count) {
                      // Widened before multiplying: 100,000 pieces at 50,000 gold make
                      // 5,000,000,000, more than a 32-bit int holds.
                      setText(m_lblSellTotalCost, toText(int64_t{count} * m_info->TABLE()->SellGoldCost, "N0"));
                  }));
}

void PopupSubItemSell::RequestSellSubItem() {
    if (!m_info) return;
    testPhotonServer::RequestSellSubItem(m_info, m_Count->count(), bound(this, &PopupSubItemSell::ReceiveSellSubItem));
}

void PopupSubItemUse::SetData(UserItemPtr info) {
    if (!showStack(std::move(info))) return;
    show(m_PanelItemSell, m_info->TABLE()->Sellable);
    // A stack of 250 can be used up to 100 at a time, one of 40 up to 40. The empty callback fits
    // a popup that shows no running total.
    m_Count->Show(1, std::min(m_info->Count, MAX_USE_COUNT), {});
}

void PopupSubItemUse::OnClickConfirm() {
    if (!m_info || m_info->Count < 1) return;
    const Row<JRewardGroupData> group = tables().GetRewardGroupData(m_info->TABLE()->UseValue);
    const int count = m_Count->count();
    // Room is checked for the whole batch before anything is sent: 3 boxes of 5 pieces need room
    // for 15. When there is none, a toast tells why and no request goes out.
    if (const auto why = whyNoRoom(ProductType(group->ProductType), count * piecesInBox(*group)); !why.empty())
        return toast(why);
    testPhotonServer::RequestSubItemUse(m_info, count, bound(this, &PopupSubItemUse::ReceiveSubItemUse));
}

void PopupSubItemUse::ReceiveSubItemUse(bool isSuccess, const RewardDatabase* rewardData) {
    // ACT_CONFIRM is answered after a failure too, unlike the sale, which then only closes.
    Answer(ACT_CONFIRM);
    if (isSuccess && rewardData) ShowRewardPopup(*rewardData, "Commodity_PopupTop_Result");
}

}  // namespace zorvane
