/*
 * Shows how far a world's stars have come towards its rewards and lets the player claim them.
 * zvRewardInfo looks up the world's table row and the account's stars, fills the gauge and puts a
 * StoryRewardSlot at the thresholds. A tap goes from the thumbnail through the slot's
 * OnClickButton and ACT_CLICK to OnClickReward, which sends the request; a successful reply shows
 * the gains and builds the display again. The row and id of the current world are kept between
 * these steps, so DisplayMapClearRewardInfo has to run before a claim.
 */
#include "game/ui/stages/story/zv_reward_info.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/net/requests/story_requests.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::Ref;

COMPONENT(StoryRewardSlot)
COMPONENT(zvRewardInfo)

namespace {

constexpr engine::Colour kOutOfReach{0.55f, 0.55f, 0.6f, 1};

}  // namespace

float starGauge(std::span<const int> thresholds, int stars) {
    if (thresholds.empty()) return 0;
    // Finds the first threshold above the stars, so the thresholds must ascend. One that is met
    // exactly counts as reached, which also keeps the divisor below from being zero.
    const auto next = std::ranges::upper_bound(thresholds, stars);
    if (next == thresholds.end()) return 1;
    const auto reached = next - thresholds.begin();
    const int from = reached > 0 ? next[-1] : 0;
    // With thresholds 10, 20, 30 and 15 stars, one part is full and half of the next: (1 + 5/10) /
    // 3 = 0.5.
    return (float(reached) + float(stars - from) / float(*next - from)) / float(thresholds.size());
}

void StoryRewardSlot::SetData(int index, int curStar, int _StarTargetCount, ProductType _ProductType,
                              int _StarRewardProductId, int _StarRewardCount, bool isReceive) {
    m_isReached = curStar >= _StarTargetCount;
    engine::hide(m_Effect);
    // Reached decides first: a slot short of its stars shows neither mark, whatever isReceive
    // says.
    show(m_State_New, m_isReached && !isReceive);
    show(m_State_Get, m_isReached && isReceive);
    setText(m_lblNeedStar, engine::toText(_StarTargetCount, "N0"));
    if (index < std::ssize(m_listColorNeedStar)) m_lblNeedStar->setColour(m_listColorNeedStar[index]);

    m_thumb->UpdateView(index, RewardInfo(_ProductType, _StarRewardProductId, _StarRewardCount),
                        engine::bound(this, [this](int at, const RewardInfo& info) { OnClickButton(at, info); }));
    ZorvaneUtil::SetWidgetAllColor(&m_thumb->object(), m_isReached ? engine::Colour() : kOutOfReach);
}

void StoryRewardSlot::OnClickButton(int index, const RewardInfo& info) {
    if (index >= 0 && m_isReached) ACT_CLICK(index, info);
}

void zvRewardInfo::DisplayMapClearRewardInfo(int inWorldID) {
    currentMapId = inWorldID;
    m_CurWorldData = tables().GetStoryWorldData(inWorldID);
    // The member list is emptied before the old slots go, so addSlot starts from an empty one and
    // no destroyed slot stays in it.
    for (const Ref<StoryRewardSlot>& slot : std::exchange(ContentRewardList, {}))
        if (slot) slot->object().destroyNow();
    engine::show(ParentRewardList, bool(m_CurWorldData));
    if (!m_CurWorldData) {
        setText(laCondition, "0/0");
        return setValue(ProgressGaugeBar, 0);
    }

    const std::vector<int>& thresholds = m_CurWorldData->StarCount;
    const UserWorld& world = account().storyData.GetWorldInfo(inWorldID);
    setText(laCondition, engine::format("{0}/{1}", world.worldStarCount, thresholds.empty() ? 0 : thresholds.back()));
    setValue(ProgressGaugeBar, starGauge(thresholds, world.worldStarCount));
    // Claims are matched by the threshold's star count, not by its index.
    for (int index = 0; index < std::ssize(thresholds); ++index)
        addSlot(index, world.worldStarCount, engine::contains(world.worldReward, thresholds[index]));
}

void zvRewardInfo::addSlot(int index, int stars, bool isClaimed) {
    const Ref<engine::Object> made = zvResourceManager::ins()->Instantiate("StoryRewardSlot", ParentRewardList, false,
                                                                           eResourceUseType::OutGame_Common);
    if (!made) return;
    const JStoryWorldData& world = *m_CurWorldData;
    // Equal steps, as in starGauge: on a gauge 400 wide with four thresholds, index 0 sits at 100
    // and index 3 at the end.
    made->setPosition({ProgressGaugeBar->width() / float(world.StarCount.size()) * float(index + 1), 0, 0});
    const Ref<StoryRewardSlot> slot = ContentRewardList.emplace_back(made->get<StoryRewardSlot>());
    slot->SetData(index, stars, world.StarCount[index],
                  ProductType(engine::valueAt(world.StarRewardProductType, index)),
                  engine::valueAt(world.StarRewardId, index), engine::valueAt(world.StarRewardCount, index), isClaimed);
    slot->ACT_CLICK = engine::bound(this, [this](int at, const RewardInfo& info) { OnClickReward(at, info); });
}

void zvRewardInfo::OnClickReward(int index, const RewardInfo&) {
    // The request names the reward by its star count, the same value that marks it as claimed.
    testPhotonServer::RequestStoryWorldReward(
        m_CurWorldData->Id, m_CurWorldData->StarCount.at(index),
        engine::bound(this, [this](int id, int result, const RewardDatabase* gains) {
            ResultStoryWorldReward(id, result, gains);
        }));
}

void zvRewardInfo::ResultStoryWorldReward(int /*id*/, int result, const RewardDatabase* rewardData) {
    // A failed claim leaves the slots as they are, so the player can tap again.
    if (result != 0 || !rewardData) return;
    ShowRewardPopup(*rewardData, "Commodity_PopupTop_GainReward");
    // Redraws the world on display now, which need not be the one the reply is for.
    DisplayMapClearRewardInfo(currentMapId);
}

}  // namespace zorvane
