#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

struct ResHighRankGuildList;

// Shows nothing of its own yet.
class PopupClubCheer : public PopupBase {
    FIELDS(PopupClubCheer, PopupBase)
public:
    void SetData(const ResHighRankGuildList&, engine::Action<bool> /*onFinish*/) {}
};

}  // namespace zorvane
