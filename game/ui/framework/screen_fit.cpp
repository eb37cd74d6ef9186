/*
 * Fits objects to the screen and to the panels around them. FullScreen and ScreenEdge fit once on
 * creation and again on each change the screen reports, while the scale is worked out whenever its
 * object is enabled. Sorting order and panel depth are applied from values the layout sets.
 */
#include "game/ui/framework/screen_fit.h"

#include "engine/motion/sorted_visual.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace zorvane {

COMPONENT(FullScreen)
COMPONENT(ScreenEdge)
COMPONENT(ZVScreenRateAutoScale)
COMPONENT(ZorvaneSortingLayer)
COMPONENT(AutoPanelDepthFinder)

using engine::Ref;

void FullScreen::created() {
    engine::world().part<engine::Screen>().changed.connect(this, [this] { fit(); });
    fit();
}

void FullScreen::fit() {
    const auto root = engine::world().first<engine::UIRoot>();
    const auto widget = object().get<engine::Widget>();
    if (root && widget) widget->setSize(std::ceil(root->activeWidth()), std::ceil(root->activeHeight()));
}

void ScreenEdge::created() {
    // Read before the first fit() moves the object; each later fit starts from this offset, so
    // shifts do not add up.
    m_offset = object().position();
    engine::world().part<engine::Screen>().changed.connect(this, [this] { fit(); });
    fit();
}

void ScreenEdge::fit() {
    const engine::Screen& screen = engine::world().part<engine::Screen>();
    const auto root = engine::world().first<engine::UIRoot>();
    const float units = root ? root->unitsPerPixel() : 1;
    const engine::Rect safe = screen.safeArea();
    const engine::Vec2 middle = safe.centre();
    // On a screen 2000 wide whose safe area runs from 100 to 2000, the middle is 1050, and x = -1
    // gives 1050 - 1000 - 950 = -900, which is 100 pixels in from the left edge.
    const float right = middle.x - screen.width() / 2 + x * safe.width / 2;
    const float up = screen.height() / 2 - middle.y + y * safe.height / 2;
    object().setPosition(m_offset + engine::Vec3{right * units, up * units, 0});
}

void ZVScreenRateAutoScale::DoApply() {
    const engine::Screen& screen = engine::world().part<engine::Screen>();
    const float rate = screen.width() / screen.height();
    if (!isUsed || rate <= checkScreentSize.x / checkScreentSize.y) return;
    // With the default shapes, 2400 by 1080 has a rate of 2.22, above 2.17, and widens by 9 * 2.22
    // / 18.5, about 1.08.
    const engine::Vec3 wider{checkScreenRate.y * rate / checkScreenRate.x, 1, 1};
    const engine::Vec3 change = isCustomRateScale ? customRateScale : wider;
    object().setScale({originScale.x * change.x, originScale.y * change.y, originScale.z});
}

void ZorvaneSortingLayer::started() {
    const Ref<engine::SortedVisual> visual = object().get<engine::SortedVisual>();
    if (!visual) return;
    visual->sortingLayer = SortingLayerName;
    visual->sortingOrder = SortingLayerOrder;
}

void AutoPanelDepthFinder::init() {
    if (!m_Panel) m_Panel = object().get<engine::Panel>();
    AutoSetPanelDepth();
}

void AutoPanelDepthFinder::AutoSetPanelDepth() {
    // The search starts at the parent, so that the panel cannot find itself.
    const Ref<engine::Object> parent = m_Panel ? m_Panel->object().parent() : nullptr;
    const Ref<engine::Panel> around = parent ? parent->getAbove<engine::Panel>() : nullptr;
    if (around) m_Panel->setDepth(around->depth() + IncreaseCount);
}

}  // namespace zorvane
