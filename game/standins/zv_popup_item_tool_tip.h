/*
 * Puts a tooltip component on the parent object and returns it, leaving the product and position
 * parameters unused.
 */
#pragma once

#include "engine/objects/world.h"
#include "game/tables/product_kinds.h"

namespace zorvane {

// It shows nothing.
class zvPopupItemToolTip : public engine::Component {
    FIELDS(zvPopupItemToolTip, engine::Component)
public:
    enum class eAncherType { None = 0, B = 8, RB = 9 };
    struct InitParams {
        ProductType productType = ProductType::NONE;
        int productId = 0;
        engine::Vec3 vecPos;
        eAncherType ancherType = eAncherType::None;
    };

    // The parent must not be null. A second call with the same parent gets the component that is
    // already there.
    static engine::Ref<zvPopupItemToolTip> DoShowPopup(const InitParams&, engine::Ref<engine::Object> parent) {
        return parent->getOrAdd<zvPopupItemToolTip>();
    }
};

}  // namespace zorvane
