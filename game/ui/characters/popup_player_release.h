#pragma once

#include "game/account/owned.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class PlayerThumbnail;

// Asks to remove what keeps a character from being used up or put away. `ACT_CONFIRM` runs once the server has done
// that; after a failure the popup stays.
class PopupPlayerRelease : public PopupConfirm {
    FIELDS(PopupPlayerRelease, PopupConfirm, m_Thumb)
public:
    virtual void SetData(UserCharacterPtr inPlayerData);
    void OnClickCancel() { OnClickClose(); }

protected:
    UserCharacterPtr m_PlayerData;

private:
    engine::Ref<PlayerThumbnail> m_Thumb;
};

// Unlocks. It closes at once for a character that is not locked.
class PopupPlayerLock : public PopupPlayerRelease {
    FIELDS(PopupPlayerLock, PopupPlayerRelease)
public:
    void SetData(UserCharacterPtr inPlayerData) override;
    void OnClickConfirm() override { RequestPlayerLock(); }

private:
    void RequestPlayerLock();
    void ResultPlayerLock(bool isSuccess);
};

// Takes off all equipment.
class PopupPlayerEquipRelease : public PopupPlayerRelease {
    FIELDS(PopupPlayerEquipRelease, PopupPlayerRelease)
public:
    void OnClickConfirm() override;

private:
    void ResultEquipItemMultiEquip(bool isSuccess);
};

}  // namespace zorvane
