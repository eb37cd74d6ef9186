#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// A card that explains one thing, in front of a blocker.
class ToolTipCard : public engine::Component {
    FIELDS(ToolTipCard, engine::Component, m_Panel, m_Frame, m_Blocker)
    HANDLERS(OnClickBlocker)
public:
    engine::Ref<engine::Panel> PANEL() const { return m_Panel; }
    void SetBlockActive(bool isActive) { show(m_Blocker, isActive); }
    void SetBlockActiveButton(bool isEnable);  // the blocker stays and does nothing

    // Beside a point of the world, towards the middle of the screen and within it. After it has been filled.
    void PlaceBeside(engine::Vec3 point);

    // Hides it; its owner may fill it again.
    virtual void OnClickBlocker() { object().setActive(false); }

    void created() override;

protected:
    void setFrameHeight(float height);

private:
    engine::Ref<engine::Panel> m_Panel;
    engine::Ref<engine::Sprite> m_Frame;  // with all that is shown below it
    engine::Ref<engine::Button> m_Blocker;
};

// One that is gone after a tap on its blocker.
class ToolTipBase : public ToolTipCard {
    FIELDS(ToolTipBase, ToolTipCard)
public:
    engine::Action<> ACT_BLOCKER;
    void OnClickBlocker() override;

    void started() override;
};

// Opens the template of that name over all popups, in place of the one that `holder` has open.
engine::Ref<engine::Object> openToolTip(ScopedObject& holder, std::string_view name);
template <class ToolTip>
engine::Ref<ToolTip> openToolTip(ScopedObject& holder) {
    const engine::Ref<engine::Object> opened = openToolTip(holder, engine::typeName<ToolTip>());
    return opened ? opened->get<ToolTip>() : nullptr;
}
// At a place of the screen's own.
template <class ToolTip>
engine::Ref<ToolTip> openToolTip(ScopedObject& holder, engine::Ref<engine::Object> anchor) {
    const engine::Ref<engine::Object> opened = holder.open(engine::typeName<ToolTip>(), anchor);
    return opened ? opened->get<ToolTip>() : nullptr;
}

}  // namespace zorvane
