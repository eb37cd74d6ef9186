#pragma once

#include <span>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/account/reward_info.h"
#include "game/tables/row.h"

// The rewards that a world gives for its stars.
namespace zorvane {

class RewardThumbnail;
struct JStoryWorldData;
struct RewardDatabase;

// How full the gauge is, from 0 to 1. The thresholds cut it into equal parts, however far apart they are.
float starGauge(std::span<const int> thresholds, int stars);

// One reward on the gauge.
class StoryRewardSlot : public engine::Component {
    FIELDS(StoryRewardSlot, engine::Component, m_Effect, m_State_New, m_State_Get, m_lblNeedStar, m_thumb,
           m_listColorNeedStar)
public:
    void SetData(int index, int curStar, int _StarTargetCount, ProductType _ProductType, int _StarRewardProductId,
                 int _StarRewardCount, bool isReceive);
    // Also a claimed one asks again: the server decides.
    void OnClickButton(int index, const RewardInfo& info);

    engine::Action<int, const RewardInfo&> ACT_CLICK;

private:
    engine::Ref<engine::Object> m_Effect;
    engine::Ref<engine::Sprite> m_State_New, m_State_Get;
    engine::Ref<engine::Label> m_lblNeedStar;
    engine::Ref<RewardThumbnail> m_thumb;
    std::vector<engine::Colour> m_listColorNeedStar;
    bool m_isReached = false;
};

// The gauge of a world's stars, with a slot at each threshold.
class zvRewardInfo : public engine::Component {
    FIELDS(zvRewardInfo, engine::Component, ProgressGaugeBar, laCondition, ParentRewardList)
public:
    void DisplayMapClearRewardInfo(int inWorldID);
    void OnClickReward(int index, const RewardInfo& rewardInfo);
    void ResultStoryWorldReward(int id, int result, const RewardDatabase* rewardData);

private:
    void addSlot(int index, int stars, bool isClaimed);

    engine::Ref<engine::Progress> ProgressGaugeBar;
    engine::Ref<engine::Label> laCondition;
    engine::Ref<engine::Object> ParentRewardList;
    std::vector<engine::Ref<StoryRewardSlot>> ContentRewardList;
    int currentMapId = 0;
    Row<JStoryWorldData> m_CurWorldData;
};

}  // namespace zorvane
