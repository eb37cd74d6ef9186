#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class EquipThumbnail;
class UserEquipmentInfoData;

// Holds the panel that fits an item.
class PopupEquipDetail : public PopupBase {
    FIELDS(PopupEquipDetail, PopupBase)

public:
    void SetData(UserEquipmentPtr info);
    void SetClose() override;
    void Refresh() override;

    engine::Action<int64_t> ACT_REFRESH;  // with the item's serial, once it has closed

private:
    template <class View>
    engine::Ref<View> viewOfKind();

    UserEquipmentPtr m_info;
};

void ShowEquipDetailpopup(UserEquipmentPtr item);  // none opens nothing

// Asks before one item is sold. Whoever opened it sends the sale.
class PopupSaleEquip : public PopupConfirm {
    FIELDS(PopupSaleEquip, PopupConfirm, m_lblTitle, m_lblMessage, m_txtGold, m_lblValue)

public:
    void SetData(UserEquipmentPtr data);  // none closes it
    void OnClickConfirm() override { Answer(ACT_CONFIRM, m_EquipData); }

    engine::Action<UserEquipmentPtr> ACT_CONFIRM;

private:
    engine::Ref<engine::Label> m_lblTitle, m_lblMessage, m_lblValue;
    engine::Ref<engine::Texture> m_txtGold;
    UserEquipmentPtr m_EquipData;
};

// Offers to unlock an item that the player has picked for something that uses it up.
class PopupEquipLock : public PopupConfirm {
    FIELDS(PopupEquipLock, PopupConfirm, m_lblMessage, m_Thumb)

public:
    static void Offer(UserEquipmentPtr item, engine::Action<int64_t> unlocked, std::string_view textId = kQuestion);

    // An item that is not locked closes it.
    void SetData(UserEquipmentPtr inEquipData);
    void SetData(UserEquipmentPtr inEquipData, std::string_view _msg);
    void OnClickConfirm() override;

    engine::Action<int64_t> ACT_CONFIRM;  // with the serial, once the server has unlocked it

private:
    static constexpr std::string_view kQuestion = "Commodity_PopupText_UnlockEquip";

    engine::Ref<engine::Label> m_lblMessage;
    engine::Ref<EquipThumbnail> m_Thumb;
    UserEquipmentPtr m_Data;
};

void showSalePrice(const UserEquipmentInfoData& item, const engine::Ref<engine::Texture>& icon,
                   const engine::Ref<engine::Label>& count);

}  // namespace zorvane
