/*
 * Runs a tab's set-up hooks when it is created, and swaps the character it is given for the
 * account's object with that Sn.
 */
#include "game/ui/characters/base_player_sub_view.h"

#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

void BasePlayerSubView::created() {
    Init();
    UpdateSafeArea();
}

void BasePlayerSubView::SetData(UserCharacterPtr character, const std::string&) {
    m_PlayerData = character ? account().userData.GetUserCharacter(character->Sn) : nullptr;
}

}  // namespace zorvane
