#pragma once

#include "game/ui/framework/popup_base.h"
#include "game/ui/missions/arbeit/arbeit_views.h"

namespace zorvane {

class RewardRow;

// Tells the player when there is none.
bool hasRoomFor(const ArbeitJob& job);
// Has the server pay the jobs, and shows what they gave, then a new level. `collected` follows the reply's new list.
void collectJobs(std::vector<ArbeitInfo> jobs, engine::Action<> collected);

// What finished jobs have given, a card for each. Its buttons wait until all is revealed.
class PopupArbeitReward : public PopupBase {
    FIELDS(PopupArbeitReward, PopupBase, m_LbReliablilityValue, m_LbDesc2, m_AniArbeitReward, m_Rewards, m_BtnConfirm)
public:
    void SetData(const std::vector<ArbeitInfo>& jobs, engine::Action<> finish);
    void SetClose() override;

private:
    engine::Routine SetButtonActive();

    engine::Ref<engine::Label> m_LbReliablilityValue, m_LbDesc2;
    engine::Ref<engine::Animator> m_AniArbeitReward;
    engine::Ref<RewardRow> m_Rewards;
    engine::Ref<engine::Button> m_BtnConfirm;
    engine::Action<> m_actFinish;
};

// Compares the level before with the new one.
class PopupArbeitLevelUp : public PopupBase {
    FIELDS(PopupArbeitLevelUp, PopupBase, m_LbLevel, m_NowLevel, m_NextLevel)
public:
    void SetData(int levelBefore, int level);

private:
    engine::Ref<engine::Label> m_LbLevel;
    engine::Ref<ArbeitLevelCard> m_NowLevel, m_NextLevel;
};

}  // namespace zorvane
