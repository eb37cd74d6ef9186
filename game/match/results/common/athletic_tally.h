#pragma once

#include <array>

#include "engine/widgets/basic_widgets.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

struct AthleticLevelReward;

// Tells an athletic match again as a gauge of damage that climbs through the levels. Each level that it passes pays its
// capsules, whose contents pile up below.
class AthleticTally : public engine::Component {
    FIELDS(AthleticTally, engine::Component, labelLevel, FX_LevelUp, labelDamage, labelDamageMax, DamageSlider,
           RewardCount, RewardRoot, iconBonus)
public:
    // The share of the whole damage that is counted in a second: the more levels, the slower.
    static float gaugeSpeed(int lastLevel);
    // Rows of fourteen, each around the middle.
    static engine::Vec3 placeOf(size_t index, size_t count, float pitch);

    void Begin();
    void CountTo(float damage);
    void PayGold();  // that of the last level passed
    const RewardInfos& rewards() const { return m_rewards; }

    void update() override;

private:
    void passLevel();
    void pay(const AthleticLevelReward& prize);
    void pile(const RewardInfo& reward);
    void showLevel();
    void showCapsules();
    void showRewards(float pitch);

    engine::Ref<engine::Label> labelLevel, labelDamage, labelDamageMax;
    engine::Ref<engine::Progress> DamageSlider;
    std::vector<engine::Ref<engine::Sprite>> RewardCount;  // the capsules, by grade
    engine::Ref<engine::Object> FX_LevelUp, RewardRoot, iconBonus;

    int m_level = 1;
    float m_levelStart = 0, m_levelEnd = 0;  // in damage
    bool m_isPastTop = false;
    int m_gold = 0;
    std::array<int, 4> m_capsules{};
    RewardInfos m_rewards;
    std::vector<engine::Ref<engine::Object>> m_slots;  // one for each reward
};

}  // namespace zorvane
