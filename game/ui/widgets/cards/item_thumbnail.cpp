/*
 * Shows an item or goods with picture and count, and passes on clicks and long presses. The owned
 * overload stores the item and draws through the table-row overload, then adds the count. Touches
 * are switched at the collider, and UpdateButton turns them on after its draw. Drawing from a bare
 * row leaves the stored item alone.
 */
#include "game/ui/widgets/cards/item_thumbnail.h"

#include "game/account/models/user_item_info_data.h"
#include "game/app/common/constants.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/item_records.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/hold.h"

namespace zorvane {

COMPONENT(ItemThumbnail)

void ItemThumbnail::Init() {
    clearPicture(m_Thumb);
    setText(m_lblCount, "");
    hide(m_Select);
    onClick(m_Button, this, &ItemThumbnail::OnClickThumb);
    takeTouches(false);
}

void ItemThumbnail::takeTouches(bool takes) {
    if (m_Collider) m_Collider->setEnabled(takes);
}

void ItemThumbnail::UpdateView(UserItemPtr inData) {
    if (!object().activeInScene()) return;
    // Stored before the null test, so an empty draw also forgets the item, and OnClickThumb then
    // does nothing.
    m_ItemData = std::move(inData);
    if (!m_ItemData) return Init();
    UpdateView(m_ItemData->TABLE());
    // Has to follow the row draw, which blanks the count.
    setText(m_lblCount, std::to_string(m_ItemData->Count));
}

void ItemThumbnail::UpdateView(const Row<JItem_SubData>& data) {
    // A missing row leaves the card as it is, whereas a missing owned item empties it.
    if (!data) return;
    replacePicture(m_Thumb, data->ItemIcon);
    setText(m_lblCount, "");
}

void ItemThumbnail::UpdateView(const Row<JGoodsData>& data, int count) {
    if (!data) return;
    replacePicture(m_Thumb, data->ItemIcon);
    setText(m_lblCount, std::to_string(count));
    takeTouches(true);
}

void ItemThumbnail::UpdateButton(int _index, UserItemPtr _data, Click _actClick) {
    if (_actClick) ACT_CLICK = std::move(_actClick);
    UpdateView(std::move(_data));
    // Touches and selection come after the draw, because drawing an empty item runs Init, which
    // turns touches off and hides the selection mark.
    takeTouches(true);
    m_Index = _index;
    show(m_Select, m_isSelect);
}

void ItemThumbnail::OnClickThumb() {
    if (m_ItemData && m_ItemData->TABLE()->UseType != UseType::CHARACTER_PIECE) ACT_CLICK(m_Index, m_ItemData);
}

void ItemThumbnail::OnPress(bool isPress) {
    // The length of the press is measured at its end, so the long press is told on release and not
    // while the finger is still down. A finger that moved away does not count.
    if (isPress)
        m_PressTime = engine::realTime();
    else if (engine::realTime() - m_PressTime >= Constants::LONG_PRESS_INTERVAL && Hold::fingerStayed())
        ACT_LONG_PRESS(m_ItemData);
}

}  // namespace zorvane
