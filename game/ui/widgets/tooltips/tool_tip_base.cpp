/*
 * Places explanatory cards beside a point, closes them from their blocker and opens them by
 * template name through a holder.
 */
#include "game/ui/widgets/tooltips/tool_tip_base.h"

#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(ToolTipBase)

namespace {

constexpr float kBeside = 30;

}  // namespace

void ToolTipCard::created() {
    if (!m_Panel) m_Panel = object().get<engine::Panel>();
    onClick(m_Blocker, this, &ToolTipCard::OnClickBlocker);
}

void ToolTipCard::SetBlockActiveButton(bool isEnable) {
    if (m_Blocker) m_Blocker->setEnabled(isEnable);
}

void ToolTipCard::setFrameHeight(float height) { m_Frame->setSize(m_Frame->width(), height); }

void ToolTipCard::PlaceBeside(engine::Vec3 point) {
    const engine::Ref<engine::UIRoot> root = object().getAbove<engine::UIRoot>();
    if (!root || !m_Frame) return;
    const engine::Rect frame = m_Frame->area();
    // Half the height left over is how far the centre may move: 720 high with a frame of 200
    // allows -260 to 260. A frame taller than the screen gets 0 and is centred, which also keeps
    // the bounds of the clamp in order.
    const float room = std::max(0.f, (root->activeHeight() - frame.height) / 2);
    engine::Vec3 at = root->object().pointFromWorld(point);
    at.y = std::clamp(at.y, -room, room);
    object().setWorldPosition(root->object().pointToWorld(at));

    const float aside = frame.width / 2 + kBeside;
    // A point right of the middle puts the card on its left, and any other on its right.
    // Subtracting the centre makes up for a frame whose pivot is not in its middle.
    m_Frame->object().setPosition({(at.x > 0 ? -aside : aside) - frame.centre().x, -frame.centre().y, 0});
}

void ToolTipBase::started() {
    if (PANEL()) PANEL()->setDepth(WindowManager::DEPTH_TOOLTIP);
}

void ToolTipBase::OnClickBlocker() {
    object().destroy();
    ACT_BLOCKER();
}

engine::Ref<engine::Object> openToolTip(ScopedObject& holder, std::string_view name) {
    return holder.open(name, windows().popupParent());
}

}  // namespace zorvane
