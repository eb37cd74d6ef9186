/*
 * Fills a row with one character's name, battle power and worn items, and turns taps on it into
 * navigation. Every button ends in open, which reads the character that SetData stored, so taps do
 * nothing while there is none.
 */
#include "game/ui/equipment/detail/player_all_equip_item.h"

#include "engine/base/format.h"
#include "engine/widgets/touch.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/player_window.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

using engine::toText;

COMPONENT(PlayerAllEquipItem)

void PlayerAllEquipItem::created() {
    onClick(m_btnPlayer, this, &PlayerAllEquipItem::OnClickPlayer);
    using Self = PlayerAllEquipItem;
    // The handlers have to stand in the order of PARTS, because SetData shows part i + 1 in slot
    // i. With fewer than six slots, at throws.
    for (size_t i = 0; const auto clicked : {&Self::OnClickArmor, &Self::OnClickGloves, &Self::OnClickArms,
                                             &Self::OnClickHead, &Self::OnClickShoes, &Self::OnClickRing})
        onClick(m_Slots.at(i++), this, clicked);
    // The buttons below the cards take their touches.
    m_playerThumb->SetClickAble(false);
    for (const auto& card : object().allBelow<EquipThumbnail>())
        card->object().get<engine::BoxCollider>()->setEnabled(false);
}

// Without a character the texts and cards keep what they showed, but taps are ignored from then
// on.
void PlayerAllEquipItem::SetData(UserCharacterPtr playerData) {
    m_playerData = std::move(playerData);
    if (!m_playerData) return;
    m_playerThumb->UpdateView(m_playerData);
    m_playerThumb->SetClickAble(false);
    setText(m_PlayerName, GetUIText(m_playerData->m_refCharacterTableData->NameId));
    setText(m_PlayerBattlePoint, toText(m_playerData->BATTLE_POWER(), "N0"));
    // Slot 0 shows PARTS 1, since 0 is no part here. A part with nothing worn hides its card.
    for (size_t i = 0; i < m_Slots.size(); ++i) {
        const UserEquipmentPtr worn = m_playerData->GetUserEquipmentInfoData(PARTS(i + 1));
        const auto card = m_Slots[i]->object().getBelow<EquipThumbnail>();
        show(card, worn != nullptr);
        card->UpdateView(worn);
    }
}

// NONE skips the lookup, so the portrait takes the same way as an empty slot: to the equipment
// tab.
void PlayerAllEquipItem::open(PARTS part) {
    if (!m_playerData) return;
    if (const UserEquipmentPtr worn = part == PARTS::NONE ? nullptr : m_playerData->GetUserEquipmentInfoData(part)) {
        ACT_SHOW_EQUIP_DETAIL(m_playerData->Sn);
        return ShowEquipDetailpopup(worn);
    }
    if (const auto window = windows().PushWindow<PlayerWindow>())
        window->SetData(m_playerData, eManageTab::Equip, std::string(engine::enumName(part)));
    // Told even when no window could be pushed.
    ACT_MOVE_PLAYERWINDOW();
}

void PlayerAllEquipItem::CloseAllPopup() { windows().CloseAllPopup(false); }

}  // namespace zorvane
