/*
 * Walks the account's characters and returns the first one marked as main, or null when none is,
 * so callers must test the result.
 */
#include "game/account/main_character.h"

#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

UserCharacterPtr mainCharacter() {
    for (const UserCharacterPtr& character : account().userData.GetUserCharacterList())
        if (character->IsMain) return character;
    return nullptr;
}

}  // namespace zorvane
