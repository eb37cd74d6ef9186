/*
 * Counts damage up through the levels and hands out their prizes on the way. Begin() must come
 * first, because it sets where level 1 ends; CountTo() then takes a damage that grows from call to
 * call, and PayGold() closes the count. A level that is passed goes through passLevel() to pay()
 * and pile(), which keep m_rewards and m_slots in step. update() lets whatever has popped shrink
 * back frame by frame.
 */
#include "game/match/results/common/athletic_tally.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/layouts/template.h"
#include "engine/objects/world.h"
#include "game/app/state/game_manager.h"
#include "game/content/sound_manager.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/results/reward_entries.h"
#include "game/net/protocol/league_records.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

using engine::format;
using engine::Object;
using engine::Ref;
using engine::toInt;

COMPONENT(AthleticTally)

namespace {

constexpr size_t kPerRow = 14;
constexpr float kPitch = 86, kWidePitch = 90;
constexpr std::string_view kGrades[] = {"Normal", "High", "Hero", "Legend"};

// A level without an enemy takes none.
float damageToPass(int level) { return tables().GetEnemyData(tables().GetAthleticLevelData(level)->EnemyId)->Health; }

void pop(Object& object) { object.setScale({1.5f, 1.5f, 1}); }

void settle(Object& object) {
    const float was = object.scale().x;
    // Goes a part of the remaining way each frame: from 1.5, a frame of 0.02 s covers 14% of -0.5
    // and gives 1.43. The minimum keeps a long frame from overshooting, and within 0.1 of 1 it
    // snaps there, as it would otherwise only come nearer.
    const float size = std::abs(1 - was) < 0.1f ? 1 : was + (1 - was) * std::min(1.f, engine::frameTime() * 7);
    object.setScale({size, size, 1});
}

}  // namespace

float AthleticTally::gaugeSpeed(int lastLevel) {
    // Level 10 gives 50 / 10 * 0.07 = 0.35. Up to level 7 it stays at 0.5 and from 35 on at 0.1; 0
    // is taken out first because of the division.
    return lastLevel == 0 ? 0.5f : std::clamp(50 / static_cast<float>(lastLevel) * 0.07f, 0.1f, 0.5f);
}

engine::Vec3 AthleticTally::placeOf(size_t index, size_t count, float pitch) {
    const size_t row = index / kPerRow;
    // The last row may be shorter and is centred by its own length: of 16 entries at a pitch of
    // 86, the last two stand at -43 and 43, one row down.
    const float inRow = std::min(count - kPerRow * row, kPerRow);
    return {pitch * (index % kPerRow) - pitch * (inRow - 1) / 2, -kPitch * row, 0};
}

void AthleticTally::Begin() {
    m_levelEnd = damageToPass(m_level);
    showLevel();
    showCapsules();
    setText(labelDamage, "0");
    DamageSlider->setValue(0);
}

// One call may pass several levels, and reaching the end exactly passes too. With 1000 for level 1
// and 1500 for level 2, a damage of 1200 leaves the gauge 200 into 1500.
void AthleticTally::CountTo(float damage) {
    while (damage >= m_levelEnd && !m_isPastTop) passLevel();
    setText(labelDamage, format("{0:N0}", toInt(damage)));
    DamageSlider->setValue(filledShare(damage - m_levelStart, m_levelEnd - m_levelStart));
}

void AthleticTally::passLevel() {
    const std::vector<AthleticLevelReward>& prizes = GameManager::ins()->AthleticRewardList;
    if (const auto prize = std::ranges::find(prizes, m_level, &AthleticLevelReward::levelId); prize != prizes.end())
        pay(*prize);
    // Asked before damageToPass(), which needs the next level's row. At the top the flag ends the
    // loop in CountTo().
    m_isPastTop = !tables().GetAthleticLevelData(m_level + 1);
    if (m_isPastTop) return;
    m_levelStart = m_levelEnd;
    m_levelEnd += damageToPass(++m_level);
    showLevel();
    hide(FX_LevelUp);  // begins it anew
    show(FX_LevelUp);
}

void AthleticTally::pay(const AthleticLevelReward& prize) {
    using enum ProductType;
    SoundManager::ins()->PlayUISound("UI_OfnBlock_Timing_Result");
    m_gold = prize.finalRewardGold;
    for (const AthleticReward& capsule : prize.rewardList) {
        const int grade = tables().GetAthleticRewardData(capsule.rewardId)->GroupId;
        // Groups count from 1, the array from 0. A group outside 1 to 4 raises no capsule, yet its
        // contents are still piled up.
        if (grade >= 1 && grade <= std::ssize(m_capsules)) {
            ++m_capsules[grade - 1];
            pop(RewardCount[grade - 1]->object());
        }
        const auto type = ProductType(capsule.productType);
        if (type == GOODS || type == SUB_ITEM) pile({type, capsule.rewardItemId, capsule.rewardCount});
        // Counted as one piece, whatever rewardCount says.
        if (type == EQUIP_ITEM || type == CHARACTER) pile({type, capsule.rewardItemId, 1});
    }
    showRewards(kPitch);
    showCapsules();
}

void AthleticTally::pile(const RewardInfo& reward) {
    pileUp(m_rewards, reward);
    if (m_slots.size() < m_rewards.size())
        m_slots.push_back(engine::instantiate("InGame/IngameMain/UI/Result/AthleticReward", RewardRoot));
    for (size_t i = 0; i < m_rewards.size(); ++i)
        if (m_rewards[i].type == reward.type && m_rewards[i].id == reward.id) pop(*m_slots[i]);
}

void AthleticTally::PayGold() {
    const RewardInfo gold(ProductType::GOODS, static_cast<int>(GoodsId::GOLD), m_gold);
    pile(gold);
    showRewards(m_rewards.size() > 10 ? kPitch : kWidePitch);
    // Capsules may have held gold before.
    const auto isGold = [&](const RewardInfo& reward) { return reward.type == gold.type && reward.id == gold.id; };
    const auto index = std::ranges::find_if(m_rewards, isGold) - m_rewards.begin();
    // Only after showRewards(), which gives the slot its place.
    placeAt(iconBonus, m_slots[index]->position() + engine::Vec3{-2, 49, 0});
    show(iconBonus);
}

void AthleticTally::showLevel() {
    setText(labelLevel, std::to_string(m_level));
    setText(labelDamageMax, format("/{0:N0}", toInt(m_levelEnd)));
}

void AthleticTally::showCapsules() {
    for (size_t i = 0; i < m_capsules.size(); ++i) {
        const bool isOpen = m_capsules[i] > 0;
        setSprite(RewardCount[i], format("Ingame_Athletic_Capsule_{0}{1}", kGrades[i], isOpen ? "_Open" : ""));
        setText(partOf<engine::Label>(objectOf(RewardCount[i]), "labelCount"),
                format(isOpen ? "[ffff00]x{0}" : "[ffffff]x{0}", m_capsules[i]));
    }
}

void AthleticTally::showRewards(float pitch) {
    for (size_t i = 0; i < m_rewards.size(); ++i) {
        // Every slot is placed again, as a new entry shifts the middle of its row.
        m_slots[i]->setPosition(placeOf(i, m_rewards.size(), pitch));
        m_slots[i]->getBelow<RewardThumbnail>()->UpdateView(m_rewards[i], false);
    }
}

void AthleticTally::update() {
    for (const auto& capsule : RewardCount) settle(capsule->object());
    for (const Ref<Object>& slot : m_slots) settle(*slot);
}

}  // namespace zorvane
