/*
 * Shows the padlock and the price of a tab or slot, and plays the opening before it reports back.
 */
#include "game/ui/equipment/presets/preset_lock.h"

#include "engine/base/format.h"
#include "game/app/common/products.h"
#include "game/tables/product_kinds.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

COMPONENT(PresetLock)

void PresetLock::Show(bool isLock, bool isNext) {
    show(m_LockObj, isLock);
    show(m_UnLockObj, isNext);
    show(m_UnLockPrevObj, !isNext);
}

void PresetLock::SetPrice(int productType, int id, int count) {
    replacePicture(m_UnLockItem, GetProductIconName(ProductType(productType), id));
    setText(m_UnLockCountLabel, engine::toText(count, "N0"));
}

engine::Routine PresetLock::LockOpen(engine::Action<> opened) {
    showOpening(true);
    // If the animation does not start, the wait is skipped and `opened` still runs at once, so the
    // caller does not hang on a missing clip.
    if (m_AniLockOpen->play("lockOpen")) co_await engine::seconds(m_AniLockOpen->length());
    showOpening(false);
    opened();
}

void PresetLock::showOpening(bool isOpening) {
    show(m_ObjLockIcon, !isOpening);
    show(m_AniLockOpen, isOpening);
}

}  // namespace zorvane
