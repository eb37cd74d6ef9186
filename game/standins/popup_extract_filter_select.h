/*
 * A filter popup that drops the filter it is given and does not call ACT_UPDATE itself.
 */
#pragma once

#include "game/account/sorted_lists.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PopupExtractFilterSelect : public PopupBase {
    FIELDS(PopupExtractFilterSelect, PopupBase)
public:
    void SetFilter(const FilterInfo&, bool) {}
    engine::Action<FilterInfo> ACT_UPDATE;
};

}  // namespace zorvane
