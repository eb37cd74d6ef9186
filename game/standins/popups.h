#pragma once

#include "engine/objects/component.h"

namespace zorvane {

class PopupNickName : public engine::Component {
    FIELDS(PopupNickName, engine::Component)
};
class PopupConsent : public engine::Component {
    FIELDS(PopupConsent, engine::Component)
};

}  // namespace zorvane
