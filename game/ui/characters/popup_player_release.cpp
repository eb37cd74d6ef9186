/*
 * Sends the server requests behind two confirmation popups, one that unlocks a character and one
 * that undresses it. SetData stores the character and shows its card, confirming sends the
 * request, and only a successful reply answers ACT_CONFIRM.
 */
#include "game/ui/characters/popup_player_release.h"

#include "game/account/models/user_character_info.h"
#include "game/net/requests/character_requests.h"
#include "game/net/requests/equipment_requests.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupPlayerLock)
COMPONENT(PopupPlayerEquipRelease)

void PopupPlayerRelease::SetData(UserCharacterPtr inPlayerData) {
    m_PlayerData = std::move(inPlayerData);
    m_Thumb->UpdateView(m_PlayerData);
}

void PopupPlayerLock::SetData(UserCharacterPtr inPlayerData) {
    // Returns before the base class stores or draws anything, for a null character as well.
    if (!inPlayerData || !inPlayerData->IsLock) return OnClickClose();
    PopupPlayerRelease::SetData(std::move(inPlayerData));
}

void PopupPlayerLock::RequestPlayerLock() {
    if (!m_PlayerData) return;
    testPhotonServer::RequestCharacterLock(m_PlayerData, false,
                                           bound(this, [this](bool ok, UserCharacterPtr) { ResultPlayerLock(ok); }));
}

void PopupPlayerLock::ResultPlayerLock(bool isSuccess) {
    if (isSuccess) Answer(ACT_CONFIRM);
}

void PopupPlayerEquipRelease::OnClickConfirm() {
    if (!m_PlayerData) return;
    // The empty list is the whole set to wear afterwards, so everything comes off in one request.
    testPhotonServer::RequestEquipItemMultiEquip(m_PlayerData->Sn, {},
                                                 bound(this, [this](bool ok) { ResultEquipItemMultiEquip(ok); }));
}

void PopupPlayerEquipRelease::ResultEquipItemMultiEquip(bool isSuccess) {
    if (isSuccess) Answer(ACT_CONFIRM);
}

}  // namespace zorvane
