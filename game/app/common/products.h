#pragma once

#include <string>

namespace zorvane {

enum class ProductType : int;

// How a reward or shop item is called and drawn; "" where the tables do not know it.
const std::string& GetProductName(ProductType eType, int id);
const std::string& GetProductTypeText(ProductType eType, int id);
std::string GetProductIconName(ProductType inType, int inId);

// Asked before something is bought. When there is no place for it, the player is told and may make some.
bool IsFullCharacterSlot();
bool IsFullEquipInventory();
bool IsFullInvitationTicketInventory();

}  // namespace zorvane
