/*
 * Maps a product's type and id to the words and the icon that stand for it, and reports when an
 * inventory has no room. The name and type functions first work out a text key, from a table
 * record or a fixed word, and let GetUIText turn it into the shown text; the icon function hands
 * out the record's resource name directly. The inventory checks ask the account and open the
 * fitting popup themselves.
 */
#include "game/app/common/products.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

namespace {

// The id counts only within its type, since each type has its own table: the same number under
// GOODS and CHARACTER leads to two different records.
std::string_view nameKey(ProductType type, int id) {
    switch (type) {
        case ProductType::GOODS:
            return tables().GetGoodsData(id)->NameId;
        case ProductType::EQUIP_ITEM:
            return tables().GetItemEquipData(id)->NameId;
        case ProductType::SUB_ITEM:
            return tables().GetItemSubData(id)->NameId;
        case ProductType::CHARACTER:
            return tables().GetCharacterData(id)->NameId;
        case ProductType::USER_BUFF:
            return tables().GetPackageBuffData(id)->PackageBuffName;
        case ProductType::AWAY_GAME_TICKET:
            return tables().GetItemAwayGameData(id)->NameId;
        default:
            // A type without a case gives an empty key; a new ProductType needs its own case here,
            // in typeKey and in GetProductIconName.
            return {};
    }
}

std::string_view subItemKey(std::string_view useType) {
    constexpr std::pair<std::string_view, std::string_view> keys[] = {{"None", "Inventory_Item_Normal"},
                                                                      {"Badge", "Commodity_Badge"},
                                                                      {"RandomBox", "Inventory_Item_Use"},
                                                                      {"CharacterPiece", "Commodity_CharacterPiece"}};
    for (const auto& [type, key] : keys)
        if (type == useType) return key;
    return {};
}

std::string_view typeKey(ProductType type, int id) {
    switch (type) {
        case ProductType::GOODS:
            return "Commodity_Goods";
        case ProductType::EQUIP_ITEM:
            // Grow stones share the equipment table and are told apart by this flag alone.
            return tables().GetItemEquipData(id)->IsGrowStone ? "Commodity_GrowStone" : "Commodity_TopBar_Player_Equip";
        case ProductType::SUB_ITEM:
            return subItemKey(tables().GetItemSubData(id)->UseType);
        case ProductType::CHARACTER: {
            const Row<JCharacterData> character = tables().GetCharacterData(id);
            // The order matters: a trainer that also has IsTranscendUp set is called a trainer,
            // not a book.
            return character->IsTrainer       ? "Commodity_Trainer"
                   : character->IsTranscendUp ? "Commodity_Book"
                                              : "Commodity_Character";
        }
        case ProductType::USER_BUFF:
            return "Commodity_PackageBuff";
        case ProductType::AWAY_GAME_TICKET:
            return "AwayGame_ProductType";
        default:
            return {};
    }
}

}  // namespace

const std::string& GetProductName(ProductType eType, int id) { return GetUIText(nameKey(eType, id)); }
const std::string& GetProductTypeText(ProductType eType, int id) { return GetUIText(typeKey(eType, id)); }

std::string GetProductIconName(ProductType inType, int inId) {
    switch (inType) {
        case ProductType::GOODS:
            return tables().GetGoodsData(inId)->ItemIcon;
        case ProductType::EQUIP_ITEM:
            return tables().GetItemEquipData(inId)->ItemIcon;
        case ProductType::SUB_ITEM:
            return tables().GetItemSubData(inId)->ItemIcon;
        case ProductType::AWAY_GAME_TICKET:
            return tables().GetItemAwayGameData(inId)->ItemIcon;
        case ProductType::CHARACTER:
            return tables().GetCharacterData(inId)->CharCardThumbResource;
        default:
            // USER_BUFF ends up here as well: it has a name but no icon.
            return {};
    }
}

// True means that the caller must give up the purchase; the player has then already been told, so
// no second message is needed.
bool IsFullCharacterSlot() {
    if (!account().userData.IsFullCharacterSlot()) return false;
    windows().ShowNotEnoughCharSlotMessagePopup();
    return true;
}

bool IsFullEquipInventory() {
    if (!account().userData.IsFullEquipInventory()) return false;
    windows().ShowNotEnoughEquipSlotMessagePopup();
    return true;
}

bool IsFullInvitationTicketInventory() {
    if (!account().userData.IsFullInvitationTicketInventory()) return false;
    windows().ShowNotEnoughTicketSlotMessagePopup();
    return true;
}

}  // namespace zorvane
