/*
 * Counts what the account holds against its inventory space, and puts equipment on characters or
 * takes it off. These calls work directly on the account's data and run onEnd before they return.
 * Releasing narrows down from a list of characters to one character and then to a single part.
 */
#include "game/account/holdings.h"

#include <algorithm>

#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane::ZorvaneUtil {

int GetCurInvCount() {
    const zvUserData& user = account().userData;
    // A stack takes one place whatever its size, and an empty one takes none: three pieces of
    // equipment with stacks of 20, 1 and 0 make five.
    const auto heldItems =
        std::ranges::count_if(user.GetUserItemList(), [](const UserItemPtr& item) { return item->Count >= 1; });
    return static_cast<int>(user.GetUserEquipmentItemList().size() + heldItems);
}

bool CheckInvCount(int weightCount) {
    // The sum must stay below the limit: with 100 slots and 95 in use, 4 more pass but 5 do not.
    return GetCurInvCount() + weightCount < account().userData.teamInfoData.CurrentInventorySlot;
}

int GetCurCharacterCount() { return static_cast<int>(account().userData.GetUserCharacterList().size()); }

void CallCharacterEquipAll_SingleData(int64_t characterSn, const std::vector<int64_t>& equipmentSns,
                                      engine::Action<> onEnd) {
    for (const int64_t serial : equipmentSns)
        if (const UserEquipmentPtr item = account().userData.GetUserEquipmentItem(serial))
            item->SetEquipmentCharracterData(characterSn);
    onEnd();
}

void CallCharacterEquipReleaseAll_SingleData(const std::vector<int64_t>& characterSns, engine::Action<> onEnd) {
    CallCharacterEquipReleaseAll(characterSns, std::move(onEnd));
}

void CallCharacterEquipReleaseAll(const std::vector<int64_t>& characterSns, engine::Action<> onEnd) {
    // The inner calls do not get onEnd, so it runs once, after the last character.
    for (const int64_t serial : characterSns) CallCharacterEquipReleaseAll(serial);
    onEnd();
}

// The ring stays on.
void CallCharacterEquipReleaseAll(int64_t characterSn, engine::Action<> onEnd) {
    // An unknown character releases nothing, yet onEnd still runs.
    if (const UserCharacterPtr character = account().userData.GetUserCharacter(characterSn))
        for (const PARTS part : {PARTS::ARMOR, PARTS::GLOVES, PARTS::WAISTBAND, PARTS::HAIRBAND, PARTS::SHOES})
            CallEquipRelease(*character, part);
    onEnd();
}

void CallEquipRelease(UserCharacterInfo& character, PARTS part, engine::Action<> onEnd) {
    character.RelaseUserEquipmentInfoData(part);
    onEnd();
}

}  // namespace zorvane::ZorvaneUtil
