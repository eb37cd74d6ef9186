#pragma once

#include <string>
#include <string_view>

#include "engine/objects/callbacks.h"
#include "game/ui/framework/base_view.h"

namespace engine {
class Button;
class Label;
class Panel;
class WidgetTween;
}  // namespace engine

namespace zorvane {

enum class ePopup : int;

// A popup, also over a match. It unfolds, puts a blocker behind itself, and asks its owner to close it. `Init` has run
// when `ShowPopup` returns; the opener then fills it.
class PopupBase : public BaseView {
    FIELDS(PopupBase, BaseView, m_btnClose, m_Panel, m_isStartAnimation)
    HANDLERS(OnClickClose)
public:
    static constexpr float START_ANIMATION_DURATION = 0.1f;

    eViewType VIEW_TYPE() const override { return eViewType::popup; }

    // Binds the buttons; may run again.
    virtual void Init();
    virtual void initRestore();  // the player is back from a match
    virtual void SetEnterState(const std::string& /*Depth1*/, const std::string& /*Depth2*/) {}
    virtual void ShowStartAnimation();
    virtual void ShowStartAnimationFinish();
    virtual void SetPanelDepth(int depth);
    // Runs the close action, which ends in `SetClose`.
    virtual void OnClickClose();
    virtual void SetClose();
    virtual void Refresh();   // it is on top again
    virtual void SetPause();  // it is covered or hidden

    void initUISlider();  // brings the bars below it up to date
    void ShowBlocker();
    void HideBlocker();

    engine::Ref<engine::Panel> PANEL() const { return m_Panel; }
    ePopup POPUP{};
    engine::Action<engine::Ref<engine::Object>> ACT_CLOSE;  // set by the window manager

    // True while a button's action or the close action runs: a popup of the same kind that it opens is a new one.
    bool isAnswering() const { return m_isAnswering; }

    void created() override;
    void started() override { ShowStartAnimation(); }

protected:
    // What every answering button does: its action first, which may open or close anything, then the popup closes.
    template <class... Args>
    void Answer(const engine::Action<Args...>& action, const Args&... args) {
        answer([&] { action(args...); });
    }

    engine::Ref<engine::Button> m_btnClose;
    engine::Ref<engine::Panel> m_Panel;
    bool m_isStartAnimation = true;

private:
    // One that the layout gives the panel, in place of the unfolding.
    engine::Ref<engine::WidgetTween> panelTween() const;
    void answer(const std::function<void()>& action);
    // Runs the call with the popup marked as answering.
    void whileAnswering(const std::function<void()>& call);

    engine::Ref<engine::Object> m_BlockerBackground;
    bool m_isAnswering = false;
};

// Replaces the text on a button: that of its own label, or else of the first one below it.
void setCaption(const engine::Ref<engine::Button>& button, std::string_view text);

}  // namespace zorvane
