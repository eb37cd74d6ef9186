#pragma once

#include "game/account/owned.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// It opens and shows nothing of its own.
class PopupSubItemCombine : public PopupBase {
    FIELDS(PopupSubItemCombine, PopupBase)
public:
    void SetData(UserItemPtr /*item*/, std::string_view /*useType*/, int /*itemId*/, bool /*isCancel*/) {}
};

}  // namespace zorvane
