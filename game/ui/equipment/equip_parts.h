#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/tables/numbered_fields.h"
#include "game/ui/widgets/growth_texts.h"

// What the equipment screens are made of.
namespace zorvane {

class EquipThumbnail;
class RewardThumbnail;

// The account's item of this moment; none when it is gone.
UserEquipmentPtr ownedItem(int64_t serial);
// Keeps what an item is now, while a reply rewrites it.
UserEquipmentPtr copyOf(const UserEquipmentInfoData& item);
// As it would be made. Nobody owns it.
UserEquipmentPtr newEquipment(int equipId);

std::string statValueText(const UserEquipmentInfoData::StatInfo& stat);
bool hasGold(int cost);

// The card of a list that picks materials: veiled while something stands in the way.
void veilIfBound(EquipThumbnail& card);
// From now on a long press tells what a new item of the card's kind is like, until it is let go.
void explainAsReward(EquipThumbnail& card);

// An item's card with its name, rarity and description. Template "Equipment/EquipHeading".
class EquipHeading : public engine::Component {
    FIELDS(EquipHeading, engine::Component, m_Thumb, m_lblName, m_lblRare, m_lblDesc)

public:
    void Show(const UserEquipmentPtr& item, bool isColoured = true);  // none empties it

private:
    engine::Ref<EquipThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblName, m_lblRare, m_lblDesc;
};

// One sub item of a price, with how many of it the player has and needs.
class EquipMaterialSlot : public engine::Component {
    FIELDS(EquipMaterialSlot, engine::Component, m_Thumb, m_lblName, m_lblCount)

public:
    // Whose price it is a part of: each writes the two counts in its own way.
    enum class Price { Reinforcement, Upgrade, Node, Recipe };

    // Fills slot by slot; those without a sub item are hidden. True when the player has enough of all.
    static bool ShowAll(const std::vector<engine::Ref<EquipMaterialSlot>>& slots,
                        const std::vector<ProductAmount>& materials, Price price);
    bool SetData(const ProductAmount& material, Price price);

    engine::Action<int> ACT_CLICK;  // with the sub item's id

private:
    engine::Ref<RewardThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblName, m_lblCount;
};

}  // namespace zorvane
