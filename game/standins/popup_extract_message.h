/*
 * A popup that ignores both the character and the callback, so a caller gets no list of items
 * back.
 */
#pragma once

#include "game/account/owned.h"
#include "game/net/protocol/payload_records.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PopupExtractMessage : public PopupBase {
    FIELDS(PopupExtractMessage, PopupBase)
public:
    void SetData(UserCharacterPtr, engine::Action<const std::vector<UserSubItem>&>) {}
};

}  // namespace zorvane
