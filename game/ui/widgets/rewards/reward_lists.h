#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/object.h"
#include "game/account/reward_info.h"
#include "game/tables/numbered_fields.h"

namespace zorvane {

class RewardThumbnail;
struct JRewardData;
struct RewardDatabase;

using RewardInfos = std::vector<RewardInfo>;

// Rewards as cards show them, without empty places.
RewardInfos rewardInfos(const ProductAmounts& amounts);
RewardInfos rewardInfos(const JRewardData& row);        // the most that it can give
RewardInfos rewardInfos(const RewardDatabase& bundle);  // without its buffs

// What the tables say about a reward of any type, in the player's language.
struct RewardLook {
    std::string icon;
    std::string kind;  // "Goods", "Player"; may be empty
    std::string name;
    std::string description;
};
std::optional<RewardLook> rewardLook(ProductType type, int id);  // none without a row

// How many the player has of goods or of a sub item; 0 of everything else.
int heldCount(ProductType type, int id);

// A few rewards side by side around its own place. They get smaller where they would be wider than it.
class RewardRow : public engine::Component {
    FIELDS(RewardRow, engine::Component, width, size, gap, cardTemplate)
public:
    // The cards are shown in the order of the rewards, and stay for the next call.
    std::vector<engine::Ref<RewardThumbnail>> Show(const RewardInfos& rewards);

private:
    float width = 600;
    float size = 112;  // of a card
    float gap = 8;
    std::string cardTemplate = "RewardThumbnail";

    std::vector<engine::Ref<RewardThumbnail>> m_cards;
};

namespace ZorvaneUtil {
ProductAmounts GetRewardList(int rewardId);  // what a reward row may give
}

}  // namespace zorvane
