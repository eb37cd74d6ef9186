#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/product_kinds.h"
#include "game/ui/framework/zv_popup_base.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

// The older tooltip of a product: its body touches a point with one of its corners or edges, and stays on the screen.
class zvPopupItemToolTip : public zvPopupBase {
    FIELDS(zvPopupItemToolTip, zvPopupBase, checkSizeWidgetObj)

public:
    enum class eAncherType { None = 0, Cetner = 1, LT = 2, T = 3, RT = 4, L = 5, R = 6, LB = 7, B = 8, RB = 9 };
    struct InitParams {
        ProductType productType = ProductType::NONE;
        int productId = 0;
        engine::Vec3 vecPos;
        eAncherType ancherType = eAncherType::None;
    };

    // Without a product it stays out of sight.
    static engine::Ref<zvPopupItemToolTip> DoShowPopup(const InitParams& initParams,
                                                       engine::Ref<engine::Object> parent);
    static engine::Ref<zvPopupItemToolTip> DoShowPopup(ProductType, int, engine::Ref<engine::Object>) { return {}; }

    void SetPosition(engine::Vec3 inVecPos, eAncherType inAncherType);
    void UpdatePosition() { SetPosition(vecPos, curAncherType); }
    void UpdateViewData() { UpdatePosition(); }
    void OnClickClose() override;

    void created() override;
    void enabled() override;
    void disabled() override;

private:
    engine::Ref<engine::Object> bodyParent;  // hangs from its upper edge
    engine::Ref<UIIconTitleValuePatternObject> itemToolTip;
    engine::Ref<engine::Widget> checkSizeWidgetObj;
    engine::Vec3 vecPos;
    eAncherType curAncherType = eAncherType::None;
};

}  // namespace zorvane
