#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// The base of popups that sell for money: the store is open for as long as one of them exists.
class StorePopup : public PopupBase {
    FIELDS(StorePopup, PopupBase)
public:
    void Init() override;
    void destroyed() override;
};

}  // namespace zorvane
