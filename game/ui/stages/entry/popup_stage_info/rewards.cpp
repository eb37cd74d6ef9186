/*
 * Shows what a stage gives, which stars are earned and what an entry costs. setUp has the reward
 * list rebuilt for each stage: both ways of filling it clear _stageRewardList, add through
 * AddStageRewardInfo and finish in InitRewardScrollView. Stars and cost are redrawn with every
 * UpdateView instead, since the goods held can change while the popup is open. earnedStars also
 * serves IsRepeatable.
 */
#include "game/account/models/user_invitation_info_data.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/account_records.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/stages/story_progress.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/price_texts.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::format;

namespace {

// With 5 needed and 3 held, the 5 turns red; a weekly stage with 1 needed and 0 held marks the 0
// instead. An away game returns early with needed before held, as in "1/3", and is never marked.
std::string costText(eStageType type, int needed, int held) {
    const std::string heldText = engine::toText(held, "N0");
    if (type == eStageType::Away) return format("{0}/{1}", engine::toText(needed, "N0"), heldText);
    const bool marksHeld = type == eStageType::Weekly;
    return format(GetUIText("Commodity_ItemAccount"), redIf(held < needed && !marksHeld, std::to_string(needed)),
                  redIf(held < needed && marksHeld, heldText));
}

// An unearned star still tells its condition and its prize; only the icon and the grey text set it
// apart.
void showStar(UIIconTitleValuePatternObject& slot, const StarCondition& condition, bool isEarned) {
    slot.SetIconName(isEarned ? "Story_ModeStageStar_JP" : "Story_ModeStageStarBack_JP");
    slot.classInfo.valueLabel->setColour(isEarned ? engine::Colour() : engine::Colour{0.7f, 0.7f, 0.7f, 1});
    slot.SetValue(condition.text());
    slot.SetSubIconTexture(tables().GetGoodsData(condition.goodsId)->ItemIcon);
    slot.SetSubValue(format(GetUIText("Goods_Count_1"), condition.goodsCount));
}

}  // namespace

void PopupStageInfo::UpdateRewardInfo() {
    _stageRewardList.clear();
    // Event drops belong to story stages alone and are added first, so they lead the list.
    if (m_stage.as<Row<JStoryStageData>>() && GameManager::ins()->isRunningGlobalDropEvent) {
        const ResGlobalDropEventInfo& event = GameManager::ins()->globalDropEventInfo();
        AddStageRewardInfo(ProductType::GOODS, event.dropGoodsId, 1, true);
        AddStageRewardInfo(ProductType::SUB_ITEM, event.dropSubItemId, 1, true);
    }
    // The stage's reward row must exist, as it is used unchecked. An entry of type NONE still
    // counts when its id names a reward group.
    for (const RewardInfo& reward : rewardInfos(*tables().GetRewardData(m_stage.stageRewardId)))
        if (reward.type != ProductType::NONE || tables().GetRewardGroupData(reward.id))
            AddStageRewardInfo(reward.type, reward.id, reward.count);
    InitRewardScrollView();
}

void PopupStageInfo::UpdateAwayGameRewardInfo() {
    const UserInvitationInfoData& ticket = *m_stage.as<AwayGame>()->ticket;
    _stageRewardList.clear();
    AddStageRewardInfo(ProductType::GOODS, static_cast<int>(GoodsId::GOLD), ticket.rewardGold);
    // Type, id and count are parallel lists, so the shortest sets the limit: sizes 3, 3 and 2 give
    // two rewards.
    const size_t count =
        std::min({ticket.rewardProductType.size(), ticket.rewardItemId.size(), ticket.rewardCount.size()});
    for (size_t i = 0; i < count; ++i)
        AddStageRewardInfo(ProductType(ticket.rewardProductType[i]), ticket.rewardItemId[i], ticket.rewardCount[i]);
    InitRewardScrollView();
}

// Only the floors of the two towers tell how much they give.
void PopupStageInfo::AddStageRewardInfo(ProductType type, int id, int count, bool isEvent) {
    const bool tellsCount = curStageType == eStageType::Tower || curStageType == eStageType::UnderGround;
    // An id of 0 or less adds nothing, so callers can pass empty slots. An event with goods but no
    // sub item thus yields one card.
    if (id > 0) _stageRewardList.emplace_back(type, id, tellsCount ? count : 1, isEvent);
}

void PopupStageInfo::InitRewardScrollView() {
    show(m_RewardObj, !_stageRewardList.empty());
    // The list view keeps its old cards here, but they are hidden along with m_RewardObj.
    if (_stageRewardList.empty()) return;
    itemScrollView.Show<RewardThumbnail>("RewardThumbnail", _stageRewardList, UpdateRewardItemView);
}

void PopupStageInfo::UpdateRewardItemView(RewardThumbnail& card, const RewardInfo& reward) {
    card.UpdateView(reward);
    card.ActiveCount(false);
}

// A side stage not yet cleared and the kinds without stars both yield a default StageStars, so
// callers need no case of their own for them.
StageStars PopupStageInfo::earnedStars() const {
    if (const auto* stage = m_stage.as<Row<JStoryStageData>>()) return starsOf(**stage);
    if (const auto* stage = m_stage.as<EntryStage::SubStory>()) return (*stage)->m_ClearData.value_or(StageStars());
    return {};
}

void PopupStageInfo::UpdateStageClearStar() {
    const StageStars earned = earnedStars();
    show(stageClearParent, !m_stage.stars.empty());
    for (size_t star = 0; star < stageClearStarList.size(); ++star) {
        // The popup has a fixed set of slots and a stage may ask for fewer stars: with three slots
        // and two conditions the third slot is hidden.
        const bool isAsked = star < m_stage.stars.size();
        show(stageClearStarList[star], isAsked);
        if (isAsked) showStar(*stageClearStarList[star], m_stage.stars[star], earned.at(star) > 0);
    }
    // The dialogue can be replayed only once at least one star is earned.
    SetReplayBtnEnable(starCount(earned) > 0 && m_stage.hasDialogue);
}

void PopupStageInfo::SetReplayBtnEnable(bool isEnable) {
    show(m_RePlayStory, isEnable);
    // Set even while hidden, so the tick is already right when the option appears.
    setSprite(m_BtnReplayStory->object().get<engine::Sprite>(),
              isRePlayDialog ? "Option_Check_On" : "Option_Check_Off");
}

void PopupStageInfo::OnClickRePlayStory() {
    isRePlayDialog = !isRePlayDialog;
    // A tap can only come from a visible button, so the option stays shown and just its tick
    // changes.
    SetReplayBtnEnable(true);
}

// The cost of every kind, be it shoes or a ticket.
void PopupStageInfo::UpdateShoes() {
    const GoodsId goods = kind().goods();
    // Shoes cost what the stage asks; any other goods are tickets, one for each entry.
    const int needed = goods == GoodsId::SHOES ? m_stage.shoes : 1;
    replacePicture(m_panel->costIcon, tables().GetGoodsData(static_cast<int>(goods))->ItemIcon);
    // A stage with id 0 shows a plain "0", whatever is needed or held.
    setText(m_panel->cost, m_stage.id == 0 ? "0" : costText(curStageType, needed, heldGoods(goods)));
}

}  // namespace zorvane
