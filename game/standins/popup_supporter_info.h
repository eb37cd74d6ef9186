#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

struct FriendInfo;

// Offers nobody as a friend yet.
class PopupSupporterInfo : public PopupBase {
    FIELDS(PopupSupporterInfo, PopupBase)
public:
    void UpdateView(const FriendInfo&) {}
};

}  // namespace zorvane
