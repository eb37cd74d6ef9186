/*
 * Makes a product's tooltip and places its body beside a point, pushed back where it would leave
 * the screen. DoShowPopup creates the object, fills in icon, name and kind, and then calls
 * SetPosition. That stores point and anchor, so that the placing can be repeated whenever the tip
 * is enabled again.
 */
#include "game/ui/equipment/detail/zv_popup_item_tool_tip.h"

#include "engine/widgets/panel.h"
#include "game/app/common/products.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;

COMPONENT(zvPopupItemToolTip)

namespace {

constexpr std::string_view kTemplate = "OutGame/PrefabUI/Popup/Popup_ItemToolTip_4";
constexpr float kMargin = 10;

// By anchor, in widths and heights of the body.
constexpr engine::Vec2 kOffsets[] = {{0, 0},       {0, -0.5f},    {0.5f, 0}, {0, 0}, {-0.5f, 0},
                                     {0.5f, 0.5f}, {-0.5f, 0.5f}, {0.5f, 1}, {0, 1}, {-0.5f, 1}};

// How far a stretch has to move to lie within `reach` of the middle; its high end counts first.
float wayInto(float low, float high, float reach) { return high > reach ? reach - high : std::max(-reach - low, 0.f); }

}  // namespace

Ref<zvPopupItemToolTip> zvPopupItemToolTip::DoShowPopup(const InitParams& initParams, Ref<engine::Object> parent) {
    const Ref<engine::Object> made = zvResourceManager::ins()->Instantiate(kTemplate, parent);
    if (!made) {
        engine::logError("(E> lGameObject == null : " + std::string(kTemplate));
        return {};
    }
    const auto tip = made->getOrAdd<zvPopupItemToolTip>();
    const auto& [type, id, place, anchor] = initParams;
    // Without a product the object still exists and is returned, only fully transparent and
    // unfilled.
    made->getOrAdd<engine::Panel>()->setAlpha(type == ProductType::NONE ? 0 : 1);
    if (type == ProductType::NONE || !tip->itemToolTip) return tip;
    tip->itemToolTip->SetIconTexture(GetProductIconName(type, id));
    tip->itemToolTip->SetTitle(GetProductName(type, id));
    tip->itemToolTip->SetValue(GetProductTypeText(type, id));
    tip->SetPosition(place, anchor);
    return tip;
}

void zvPopupItemToolTip::created() {
    zvPopupBase::created();
    bodyParent = object().find("Body");
    if (bodyParent) itemToolTip = UIIconTitleValuePatternObject::DoCreate(bodyParent, "Item");
}

void zvPopupItemToolTip::enabled() {
    zvPopupBase::enabled();
    UpdatePosition();
}

void zvPopupItemToolTip::disabled() {
    zvPopupBase::disabled();
    // If the object's own flag is still set, it was hidden from elsewhere, such as by a parent,
    // and is destroyed. Switched off by itself, it is kept.
    if (object().activeSelf()) object().destroy();
}

void zvPopupItemToolTip::OnClickClose() {
    // Taken before the base closes, which may destroy the object; the test afterwards then skips
    // handing it back.
    const Ref<engine::Object> self = &object();
    zvPopupBase::OnClickClose();
    if (self) zvResourceManager::ins()->DestroyOrCache(self);
}

void zvPopupItemToolTip::SetPosition(engine::Vec3 inVecPos, eAncherType inAncherType) {
    vecPos = inVecPos;
    curAncherType = inAncherType;
    // The object itself sits on the point; only the body below it is shifted, by the offset worked
    // out here.
    object().setWorldPosition(vecPos);
    if (!checkSizeWidgetObj) return engine::logError("(E> this.checkSizeWidgetObj == null");
    if (!itemToolTip) return engine::logError("(E> this.itemToolTip == null");

    const float width = checkSizeWidgetObj->width(), height = checkSizeWidgetObj->height();
    // The anchor's number is the index, so the enum and kOffsets must change together. LB is 7, or
    // {0.5, 1}: a body of 200 by 100 moves by (100, 100), and as it hangs from the middle of its
    // upper edge, its lower left corner touches the point.
    const engine::Vec2 share = kOffsets[static_cast<size_t>(curAncherType)];
    engine::Vec3 offset{share.x * width, share.y * height, 0};
    if (const Ref<engine::Object> screen = windows().mUIRoot(); screen && object().get<engine::Panel>()) {
        const engine::Vec3 top = screen->pointFromWorld(vecPos) + offset;
        // With a screen 1280 wide the reach is 630. A body 200 wide with its middle at 600 ends at
        // 700, so it moves 70 to the left.
        offset.x += wayInto(top.x - width / 2, top.x + width / 2, windows().SCREEN_WIDTH() / 2 - kMargin);
        // The body lies wholly below its top, hence the stretch from top.y - height to top.y.
        offset.y += wayInto(top.y - height, top.y, windows().SCREEN_HEIGHT() / 2 - kMargin);
    }
    bodyParent->setPosition(offset);
}

}  // namespace zorvane
