#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/requests/answers.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class CostLine;

// Offers more places of one kind for gems. Whether the gems are enough is left to the server.
class PopupExpandInven : public PopupConfirm {
    FIELDS(PopupExpandInven, PopupConfirm, m_lblKind, m_lblCurrentSlot, m_lblUpgradeSlot, m_Cost)
public:
    enum class eExpandType { None = 0, Char = 1, Equip = 2, Invitation = 3, LockerChar = 4, LockerEquip = 5 };

    // Opens the popup, or tells the player that no more can be bought.
    static void Offer(eExpandType type);
    static bool isExpandedFully(eExpandType type);

    // Each closes the popup when no more can be bought.
    void SetExpendInven_Char() { setUp(eExpandType::Char); }
    void SetExpendInven_Equip() { setUp(eExpandType::Equip); }
    void SetExpendInvitation() { setUp(eExpandType::Invitation); }
    void SetExpendLocker_Char() { setUp(eExpandType::LockerChar); }
    void SetExpendLocker_Equip() { setUp(eExpandType::LockerEquip); }

    void OnClickConfirm() override;  // that of the kind on offer
    void OnClickConfirm_Char();
    void OnClickConfirm_Equip();
    void OnClickOnfirm_Invitation();
    void OnClickConfirm_LockerChar();
    void onClickConfirm_LockerEquip();
    void ResInventoryExpand(int id, int result);

private:
    void setUp(eExpandType type);
    void buy(void (*request)(OnStatus));

    engine::Ref<engine::Label> m_lblKind, m_lblCurrentSlot, m_lblUpgradeSlot;
    engine::Ref<CostLine> m_Cost;
    eExpandType m_eExpandType = eExpandType::None;
};

}  // namespace zorvane
