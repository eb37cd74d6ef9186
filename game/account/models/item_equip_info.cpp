/*
 * Answers what screens ask about one equipment row: its texts, its main stats, the label of its
 * rarity and whom it fits. The name of the main stat is turned into an enum once, on construction,
 * while the rest is looked up at each call.
 */
#include "game/account/models/item_equip_info.h"

#include "engine/base/log.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

ItemEquipInfo::ItemEquipInfo(Row<JItem_EquipData> row) : _table(std::move(row)) {
    if (_table && !engine::parseEnum(_table->MainStatType, _MainStatType))
        engine::logOnce(engine::LogLevel::Error,
                        "ItemEquipInfo MainStatType Convert Error  ID : " + std::to_string(_table->Id));
}

const std::string& ItemEquipInfo::NAME() const { return GetUIText(_table->NameId); }
const std::string& ItemEquipInfo::DESC() const { return GetUIText(_table->DescId); }

bool ItemEquipInfo::CheckUseAble(int charID) const {
    const Row<JCharacterData> character = tables().GetCharacterData(charID);
    // Persons are compared, not character ids, so several characters of one person can all use the
    // item. An id without a character row gives false.
    return character && character->CharPersonId == _table->UsePersonId;
}

int ItemEquipInfo::getMainStat(int index) const {
    // With three main stats the indexes 0 to 2 give values, while -1 and 3 give 0.
    return index >= 0 && index < MAIN_STAT_COUNT() ? _table->MainStat[index] : 0;
}

const std::string& ItemEquipInfo::getRarityText() const {
    // The function returns a reference, so the empty text has to outlive the call. It serves NONE
    // and numbers outside the four rarities.
    static const std::string none;
    switch (RARITY()) {
        case ePARTS_RARITY::NORMAL:
            return GetUIText("Commodity_Rarity_Normal");
        case ePARTS_RARITY::SUPER:
            return GetUIText("Commodity_Rarity_High");
        case ePARTS_RARITY::HERO:
            return GetUIText("Commodity_Rarity_Hero");
        case ePARTS_RARITY::LEGEND:
            return GetUIText("Commodity_Rarity_Legend");
        default:
            return none;
    }
}

}  // namespace zorvane
