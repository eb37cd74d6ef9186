/*
 * Ties the store to the popup's life: opened once the base is set up, cleared before the base is
 * torn down, unless no manager exists by then.
 */
#include "game/ui/shop/buying/store_popup.h"

#include "game/login/zv_store_manager.h"

namespace zorvane {

void StorePopup::Init() {
    PopupBase::Init();
    zvStoreManager::Instance()->IAB_Init(*this);
}

void StorePopup::destroyed() {
    if (const auto store = zvStoreManager::existing()) store->Clear(*this);
    PopupBase::destroyed();
}

}  // namespace zorvane
