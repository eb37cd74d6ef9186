/*
 * Two components without behaviour of their own. They derive from Component and not from
 * PopupBase, so they cannot be passed as a PopupBase.
 */
#pragma once

#include "engine/objects/component.h"
#include "game/net/protocol/payload_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane {

class PopupNickName : public engine::Component {
    FIELDS(PopupNickName, engine::Component)
};
class PopupConsent : public engine::Component {
    FIELDS(PopupConsent, engine::Component)
};

}  // namespace zorvane
