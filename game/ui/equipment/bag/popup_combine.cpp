/*
 * Turns stacks of sub items into other products and shows the outcome. A derived popup's SetData
 * stores the stack and builds a recipe from a table row, and showRecipe hands the possible range
 * to the count chooser. A change of count runs CalculateCombineValue, which rewrites the figures,
 * the cost and the confirm button. Confirming calls the derived RequestSubItemCombineBadge, whose
 * answer closes the popup before any result opens. subItem must be set before showRecipe, which
 * reads the held count from it.
 */
#include "game/ui/equipment/bag/popup_combine.h"

#include "engine/base/format.h"
#include "game/app/common/products.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/character_requests.h"
#include "game/net/requests/sub_item_requests.h"
#include "game/ui/equipment/bag/sub_item_rules.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/forms/cost_line.h"
#include "game/ui/widgets/forms/count_chooser.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(CombineThumbnail)
COMPONENT(PopupSubItemCombine)
COMPONENT(PopupCharacterPieceCombine)
COMPONENT(PopupSubItemCombineResult)
COMPONENT(PopupSubItemCombineItemResult)

namespace {

// Asked anew on each call, so a discount that starts or ends while the popup is open counts from
// the next calculation on.
std::vector<UserGlobalBuffInfo> discounts() {
    return GameManager::ins()->GetGlobalBuff(BuffType::Gold_Reduce_Item_Combine);
}

}  // namespace

void PopupCombineBase::Refresh() {
    PopupConfirm::Refresh();
    UpdateButtonState();
}

// m_recipe has to be stored first, since the chooser's callback computes from it. Without a stack,
// the icon comes from the recipe's input, so the player still sees what is needed.
void PopupCombineBase::showRecipe(Recipe recipe) {
    m_recipe = recipe;
    replacePicture(m_Before->icon,
                   GetProductIconName(ProductType::SUB_ITEM, subItem ? subItem->ItemId : recipe.inputId));
    // The lower bound is 1 even when the stack allows nothing, so a count of 1 doesn't prove that
    // the pieces suffice. hasPieces decides that.
    m_Count->Show(1, m_recipe.mostFrom(held()), bound(this, [this](int) { CalculateCombineValue(); }));
}

// Without a cancel button, the confirm button moves to x 0 and keeps its height.
void PopupCombineBase::showCancel(bool isCancel) {
    show(m_btnCancel, isCancel);
    if (!isCancel) m_btnConfirm->object().setPosition({0, m_btnConfirm->object().position().y, 0});
}

int PopupCombineBase::Select_Count() const { return m_Count->count(); }

int PopupCombineBase::held() const { return subItem ? subItem->Count : 0; }

// The colour tag closes after the held number, so only that number turns red when nothing can be
// made. With 35 held, 10 needed and a count of 3, the text is [FFFFFF]35[-]/30.
void PopupCombineBase::CalculateCombineValue() {
    setText(m_Before->count, format("[{0}]{1}[-]/{2}", colour(), held(), piecesUsed()));
    UpdateThumbAfterCount();
    UpdateButtonState();
}

// Counts products, not combinations: three combinations of a recipe that gives 2 show 6. N0 groups
// the thousands.
void PopupCombineBase::UpdateThumbAfterCount() {
    setText(m_After->count, format("[{0}]{1:N0}", colour(), Select_Count() * m_recipe.productCount));
}

int PopupCombineBase::goldForOne() const {
    // The discounts work on a copy, one after the other. Applied to m_recipe itself, they would
    // add up with every recalculation.
    Recipe recipe = m_recipe;
    for (const UserGlobalBuffInfo& buff : discounts()) recipe.discount(buff.buffInfo.buffValue);
    return recipe.gold;
}

// More than a test: it also shows or hides the discount mark, starts a new price watch and draws
// the cost. Callers rely on these effects as well as on the answer.
bool PopupCombineBase::CheckNeedGold() {
    show(m_sprGlobaBuff, !discounts().empty());
    m_priceWatch = run(watchPrice([this] { return goldForOne(); }));
    // One factor is widened before the multiplication, so the product is computed in 64 bits. A
    // count of 3,000 at 1,000,000 gold makes 3,000,000,000, which a 32-bit int can't hold.
    return m_Cost->Show(GoodsId::GOLD, int64_t{Select_Count()} * goldForOne());
}

void PopupCombineBase::UpdateButtonState() {
    // CheckNeedGold must stay on the left. With hasPieces first, a lack of pieces would end the
    // test early and leave the cost and the discount mark undrawn.
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, CheckNeedGold() && hasPieces());
}

void PopupCombineBase::OnClickConfirm() {
    if (hasPieces()) RequestSubItemCombineBadge();
}

// A held stack overrules the use type and id that were passed in, which matter only when there is
// none.
void PopupSubItemCombine::SetData(UserItemPtr data, std::string_view useType, int itemId, bool isCancel) {
    subItem = std::move(data);
    if (subItem) {
        useType = subItem->TABLE()->UseType;
        itemId = subItem->ItemId;
    }
    const bool isCombineItem = useType == UseType::COMBINE_ITEM;
    // The row that doesn't apply is emptied, not left alone, because later steps tell an item from
    // a badge by whether combineItemData is filled. A leftover row from an earlier call would pick
    // the wrong recipe and request.
    combineItemData = isCombineItem ? tables().GetCombineItemData(itemId, true) : Row<JCombineItemData>();
    combineBadgeData = isCombineItem ? Row<JCombineBadgeData>() : tables().GetCombineBadgeData(itemId, true);
    SetInfo();
    showCancel(isCancel);
}

void PopupSubItemCombine::SetInfo() {
    showRecipe(combineItemData ? recipeOf(*combineItemData) : recipeOf(*combineBadgeData));
    setText(m_lblTitle,
            GetUIText(combineItemData ? "Commodity_PopupTop_ItemCombineInfo" : "Commodity_PopupTop_BadgeCombineInfo"));
    const std::string& notice =
        GetUIText(combineItemData ? "Commodity_PopupText_NoticeCombine2" : "Commodity_PopupText_NoticeCombine");
    // Both figures come from m_recipe, so showRecipe has to run before this, and before
    // SetThumbnail too.
    setText(m_Des, format(notice, m_recipe.need, m_recipe.productCount));
    SetThumbnail();
}

// Equipment and characters get cards of their own. For any other type both cards are hidden and
// the product appears as a plain icon.
void PopupSubItemCombine::SetThumbnail() {
    const int id = m_recipe.productId;
    show(m_equipThumbnail, m_recipe.type == ProductType::EQUIP_ITEM);
    show(m_characterThumbnail, m_recipe.type == ProductType::CHARACTER);
    switch (m_recipe.type) {
        case ProductType::EQUIP_ITEM:
            return m_equipThumbnail->UpdateView(tables().GetItemEquipData(id));
        case ProductType::CHARACTER:
            return showCharacter(tables().GetCharacterData(id));
        default:
            return replacePicture(m_After->icon, GetProductIconName(m_recipe.type, id));
    }
}

void PopupSubItemCombine::showCharacter(const Row<JCharacterData>& row) {
    m_characterThumbnail->UpdateView(row);
    // A character that serves as material gets no level text. The row is tested before it is read,
    // as the id may have none.
    if (row && !isMaterial(*row)) m_characterThumbnail->UpdateLevelView_InGame(levelText(1));
}

void PopupSubItemCombine::RequestSubItemCombineBadge() {
    // Room is checked for all products at once: a count of 3 with 2 products each asks for 6
    // places. On a refusal the popup stays open, so the player can choose a smaller count.
    if (const auto why = whyNoRoom(m_recipe.type, Select_Count() * m_recipe.productCount); !why.empty())
        return toast(why);
    if (combineItemData)
        testPhotonServer::RequestSubItemCombineItem(subItem, Select_Count(), piecesUsed(),
                                                    bound(this, &PopupSubItemCombine::ReceiveSubItemCombineItem));
    else
        testPhotonServer::RequestSubItemCombineBadge(subItem, Select_Count(), piecesUsed(),
                                                     bound(this, &PopupSubItemCombine::ReceiveSubItemCombineBadge));
}

// The recipe and the chosen count are still read after OnClickClose, so closing must not destroy
// the popup on the spot. The confirm action runs only after a success.
void PopupSubItemCombine::ReceiveSubItemCombineBadge(bool isSuccess) {
    OnClickClose();
    if (!isSuccess) return;
    if (const auto result = windows().ShowPopup<PopupSubItemCombineResult>())
        result->SetData(GetProductIconName(m_recipe.type, m_recipe.productId), Select_Count());
    ACT_CONFIRM();
}

void PopupSubItemCombine::ReceiveSubItemCombineItem(bool isSuccess, const RewardDatabase* rewardData) {
    OnClickClose();
    if (!isSuccess) return;
    // A success without reward data skips the result popup but still runs the confirm action
    // below.
    if (const auto result = rewardData ? windows().ShowPopup<PopupSubItemCombineItemResult>() : nullptr)
        result->SetData(*combineItemData, *rewardData);
    ACT_CONFIRM();
}

void PopupCharacterPieceCombine::SetData(UserItemPtr data, bool isCancel) {
    subItem = std::move(data);
    SetInfo();
    showCancel(isCancel);
}

void PopupCharacterPieceCombine::SetInfo() {
    if (!subItem) return;
    // The row is found by the rarity of the piece, not by its id, so all pieces of one rarity
    // share a rule. That is why recipeOf takes the item id separately.
    const Row<JCombineCharacterPieceData> row = tables().GetCombineCharacterData(subItem->TABLE()->Rarity);
    showRecipe(recipeOf(*row, subItem->ItemId));
    show(m_After, bool(row));
    replacePicture(m_After->icon, row->OutputIconImg);
    setText(m_Des, row ? format(GetUIText("Commodity_PopupText_NoticeChange"), row->InputCount) : "");
}

void PopupCharacterPieceCombine::RequestSubItemCombineBadge() {
    testPhotonServer::RequestCharacterPieceCombine(
        subItem, Select_Count(), piecesUsed(), bound(this, &PopupCharacterPieceCombine::ReceiveCharacterPieceCombine));
}

void PopupCharacterPieceCombine::ReceiveCharacterPieceCombine(bool isSuccess, const RewardDatabase* rewardData) {
    OnClickClose();
    if (isSuccess && rewardData) ShowRewardPopup(*rewardData, "Commodity_PopupTop_Result");
}

void PopupCombineResultBase::Init() {
    PopupBase::Init();
    // Confirm and background do the same: they close the popup and report nothing.
    for (const auto& button : {m_btnConfirm, m_BtnBgClose}) onClick(button, this, &PopupBase::OnClickClose);
}

void PopupSubItemCombineResult::SetData(std::string_view ItemIcon, int combineCount) {
    replacePicture(m_Thumb->icon, ItemIcon);
    setText(m_Thumb->count, engine::toText(combineCount, "N0"));
}

void PopupSubItemCombineItemResult::SetData(const JCombineItemData& data, const RewardDatabase& rewardData) {
    // The gains must be stored before UpdateView, which filters this list in place.
    m_gains = rewardInfos(rewardData);
    UpdateView(data);
}

void PopupSubItemCombineItemResult::UpdateView(const JCombineItemData& data) {
    // Gains of other types are erased, not just hidden, so GetRewardCount also leaves them out.
    // For a row that rewards equipment, a gain of gold disappears here.
    std::erase_if(m_gains, [&](const RewardInfo& gain) { return gain.type != ProductType(data.RewardProductType); });
    m_resultScrollView.Show<RewardThumbnail>(
        "RewardThumbnail", m_gains, [](RewardThumbnail& card, const RewardInfo& gain) { card.UpdateView(gain); });
}

}  // namespace zorvane
