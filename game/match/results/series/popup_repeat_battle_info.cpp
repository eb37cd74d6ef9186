/*
 * Reports a series in a popup and hands the player's answer back through actions. UpdateView
 * rebuilds the whole view from the GameManager and the account: the message and frame, the score,
 * the stock, and then the rewards that seriesHaul adds up from the stored bundles. The resulting
 * list stays in the popup because the scroll view's callback looks up each row in it by index.
 * UpdateView empties ACT_Confirm and ACT_Cancel, so a caller has to set them after that call.
 */
#include "game/match/results/series/popup_repeat_battle_info.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/log.h"
#include "engine/widgets/grid.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/match/results/reward_entries.h"
#include "game/match/results/series/series_rules.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(RepeatBattleInfoItem)
COMPONENT(PopupRepeatBattleInfo)

void RepeatBattleInfoItem::UpdateView(int index, const RewardInfo& inData) {
    using enum ProductType;
    if (!thumbnail) return;
    // Set before the update below, so that it already applies when the thumbnail loads this
    // reward.
    thumbnail->IS_ASYNC_LOAD = false;
    thumbnail->UpdateView(index, inData, {});
    constexpr ProductType named[] = {GOODS, EQUIP_ITEM, SUB_ITEM, CHARACTER, AWAY_GAME_TICKET};
    const bool hasName = engine::contains(named, inData.type);
    // NONE passes silently as an empty row. Other types outside the list are logged with their id,
    // and their label is emptied so that no earlier name stays in the row.
    if (!hasName && inData.type != NONE) engine::logError(format("Reward is WHAT!! : {0}", inData.id));
    setText(nameLabel, hasName ? GetProductName(inData.type, inData.id) : "");
}

Ref<PopupRepeatBattleInfo> PopupRepeatBattleInfo::Tell(std::string_view messageId, std::string_view titleId) {
    const auto textOf = [](std::string_view id) { return id.empty() ? std::string() : GetUIText(id); };
    const auto record = windows().ShowPopup<PopupRepeatBattleInfo>();
    // An empty id becomes an empty text: without a message the frame is the low one, and without a
    // title UpdateView uses its default.
    if (record) record->UpdateView(textOf(messageId), false, textOf(titleId));
    return record;
}

void PopupRepeatBattleInfo::Init() {
    PopupBase::Init();
    onClick(btn_Confirm, this, &PopupRepeatBattleInfo::OnClickConfirm);
    onClick(btn_Cancel, this, &PopupRepeatBattleInfo::OnClickCancel);
}

void PopupRepeatBattleInfo::UpdateView(std::string_view inMsg, bool isCancel, std::string_view title) {
    const GameManager& game = *GameManager::ins();
    ACT_Confirm = ACT_Cancel = {};
    showMessage(inMsg);
    setText(titleLabel, title.empty() ? GetUIText("Story_Repeat_Ingame_Title") : title);
    show(btn_Cancel, isCancel);
    // Arranged after btn_Cancel has been shown or hidden, so that the layout can follow the
    // current choice of buttons.
    m_Grid->arrange();
    setText(battleCountLabel, format("{0} {1}", format(GetUIText("Commodity_RecordWin"), game.RepeatBattleWinCount),
                                     format(GetUIText("Commodity_RecordLose"), game.RepeatBattleLoseCount)));
    // Has to run before showRewards, which reads from goldObject whether gold has a line of its
    // own.
    showStock();
    showRewards();
}

void PopupRepeatBattleInfo::showMessage(std::string_view message) {
    // The edges follow the frame's centre: a height of 562 puts Upper at 281 and Lower at -281,
    // and 462 puts them at 231 and -231.
    const float height = message.empty() ? 462 : 562;
    m_Frame->setSize(604, height);
    Upper->setPosition({0, height / 2, 0});
    Lower->setPosition({0, -height / 2, 0});
    show(m_MsgLabel, !message.empty());
    setText(m_MsgLabel, message);
}

void PopupRepeatBattleInfo::showStock() {
    const bool isDaily = GameManager::ins()->currentInGameRule == eInGameRule::INGAME_CHALLENGE_DailyBattle;
    show(weeklyTicketsObject, isDaily);
    show(shoesObject, !isDaily);
    show(goldObject, !isDaily);
    const TeamInfoData& held = account().userData.teamInfoData;
    setText(RetentionWeeklyTickesLabel, toText(held.GetGoodsCount(GoodsId::WEEKLY_TICKET), "N0"));
    setText(RetentionShoesLabel, toText(held.GetGoodsCount(GoodsId::SHOES), "N0"));
}

void PopupRepeatBattleInfo::showRewards() {
    SeriesHaul haul = seriesHaul(GameManager::ins()->storyRepeatBattleRewardList);
    setText(AcquireGoldLabel, toText(haul.gold, "N0"));
    _stageRewardList = std::move(haul.rewards);
    // Where tickets take the place of that line, gold is a reward like the others.
    if (haul.gold > 0 && !goldObject->activeSelf())
        _stageRewardList.emplace(_stageRewardList.begin(), ProductType::GOODS, static_cast<int>(GoodsId::GOLD),
                                 engine::toInt(static_cast<double>(haul.gold)));
    // Checked after gold may have been put in front, so a daily battle that brought only gold does
    // not count as one without rewards.
    show(NoRewards, _stageRewardList.empty());
    scrollView.Show<RepeatBattleInfoItem>(
        "RepeatBattleInfoItem", _stageRewardList,
        [this](RepeatBattleInfoItem& row, const RewardInfo&, int index) { UpdateItem(index, &row.object()); });
}

void PopupRepeatBattleInfo::UpdateItem(int index, const Ref<engine::Object>& go) {
    go->get<RepeatBattleInfoItem>()->UpdateView(index, _stageRewardList.at(index));
}

void PopupRepeatBattleInfo::AddStageRewardInfo(ProductType inType, int inID, int inCount) {
    // Changes only the list, and the next UpdateView replaces it with the haul of the stored
    // bundles.
    pileUp(_stageRewardList, {inType, inID, inCount});
}

void PopupRepeatBattleInfo::OnClickConfirm() {
    // Emptied first, so that closing after a confirmation does not run the cancel action in
    // SetClose as well.
    ACT_Cancel = {};
    Answer(std::exchange(ACT_Confirm, {}));
}

void PopupRepeatBattleInfo::SetClose() {
    PopupBase::SetClose();
    // The field is emptied before its action runs, so a second SetClose cannot repeat it, and
    // onClosed follows last.
    std::exchange(ACT_Cancel, {})();
    std::exchange(onClosed, {})();
}

}  // namespace zorvane
