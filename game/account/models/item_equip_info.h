#pragma once

#include <string>

#include "engine/base/fields.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"

namespace zorvane {

// The parts of a character that wear an item. The protocol's own names for the same follow.
ENUM(PARTS, NONE = 0, ARMOR = 1, GLOVES = 2, WAISTBAND = 3, HAIRBAND = 4, SHOES = 5, RING = 6)
ENUM(EquipParts, NONE = 0, Armor = 1, Glove = 2, Belt = 3, HeadBand = 4, Shoes = 5, Ring = 6)

ENUM(ePARTS_RARITY, NONE = 0, NORMAL = 1, SUPER = 2, HERO = 3, LEGEND = 4)
ENUM(ePARTS_GRADE, NONE = 0, D = 1, C = 2, B = 3, A = 4, S = 5, SS = 6)
ENUM(ePARTS_MAIN_STAT, None = 0, Health = 1, Attack = 2, Defence = 3, Accuracy = 4, Dexterity = 5)

// An equipment row as the screens read it. Without a row everything is 0 or empty.
class ItemEquipInfo {
public:
    ItemEquipInfo() = default;
    explicit ItemEquipInfo(Row<JItem_EquipData> row);

    const Row<JItem_EquipData>& row() const { return _table; }

    int ID() const { return _table->Id; }
    const std::string& NAME() const;
    const std::string& DESC() const;
    const std::string& ICON() const { return _table->ItemIcon; }
    PARTS PART_TYPE() const { return PARTS(_table->Parts); }
    ePARTS_RARITY RARITY() const { return ePARTS_RARITY(_table->Rarity); }
    ePARTS_GRADE GRADE() const { return ePARTS_GRADE(_table->Grade); }
    int EXP_SOURCE() const { return _table->EquipExp; }  // given as material
    int LEVEL_UP_GOLD_COST() const { return _table->LevelUpGoldCost; }
    int SELL_PRODUCT_TYPE() const { return _table->SellProductType; }
    int SELL_REWARD_ID() const { return _table->SellId; }
    int SELL_REWARD_COUNT() const { return _table->SellCount; }
    const std::string& NODE_TYPE() const { return _table->NodeType; }
    ePARTS_MAIN_STAT MAIN_STAT_TYPE() const { return _MainStatType; }
    int MAIN_STAT_COUNT() const { return static_cast<int>(_table->MainStat.size()); }
    int RANDOM_OPT_COUNT() const { return _table->RandomOptionCount; }
    int RANDOM_OPT_Group() const { return _table->RandomOptionGroup; }
    bool IS_GROWSTONE() const { return _table->IsGrowStone; }
    bool ABLE_TO_GROW() const { return _table->AbleToGrow; }
    int UpgradeID() const { return _table->UpgradeId; }
    int USE_PERSONAL_ID() const { return _table->UsePersonId; }

    // Whether the item was made for the person that this character shows.
    bool CheckUseAble(int charID) const;
    int getMainStat(int index) const;  // 0 past the end
    const std::string& getRarityText() const;

private:
    Row<JItem_EquipData> _table;
    ePARTS_MAIN_STAT _MainStatType = ePARTS_MAIN_STAT::None;
};

}  // namespace zorvane
