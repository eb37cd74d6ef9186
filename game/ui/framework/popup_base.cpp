/*
 * Takes a popup from its creation to the request to close it. Creation binds the close button and
 * the end of the panel's own tween, if it has one; otherwise the start unfolds the panel. When the
 * animation is over, the bars are refreshed and the blocker is put behind. An answer runs its
 * action and then the close action, and the popup counts as answering during both.
 */
#include "game/ui/framework/popup_base.h"

#include <utility>

#include "engine/layouts/skeleton.h"
#include "engine/motion/widget_tween.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/progress.h"
#include "game/content/sound_components.h"

namespace zorvane {

using engine::Object;
using engine::Panel;
using engine::Ref;

static const engine::DescribeSkeleton described("PopupBase", {.frame = "UI/PopupFrame"});

void PopupBase::created() {
    if (!m_Panel) m_Panel = object().get<Panel>();
    Init();
    UpdateSafeArea();
}

void PopupBase::Init() {
    onClick(m_btnClose, this, &PopupBase::OnClickClose);
    if (const Ref<engine::WidgetTween> own = panelTween())
        own->finished.set(this, &PopupBase::ShowStartAnimationFinish);
}

void PopupBase::initRestore() {
    Init();
    Refresh();
}

void PopupBase::ShowStartAnimation() {
    // On an early return the finish call does not come from here. A panel's own tween makes it,
    // through the binding in Init.
    if (!m_Panel || panelTween() || !m_isStartAnimation) return;
    // Only the height unfolds: a panel scaled (1, 1, 1) starts at (1, 0, 1).
    const engine::Vec3 whole = m_Panel->object().scale();
    const auto unfolding =
        engine::playTween<engine::TweenScale>(m_Panel, {whole.x, 0, whole.z}, whole, START_ANIMATION_DURATION);
    unfolding->finished.set(this, &PopupBase::ShowStartAnimationFinish);
}

void PopupBase::ShowStartAnimationFinish() {
    initUISlider();
    ShowBlocker();
}

void PopupBase::initUISlider() {
    for (const Ref<engine::Progress>& bar : object().allBelow<engine::Progress>()) bar->refresh();
}

Ref<engine::WidgetTween> PopupBase::panelTween() const {
    return m_Panel ? m_Panel->object().get<engine::WidgetTween>() : nullptr;
}

void PopupBase::SetPanelDepth(int depth) {
    if (m_Panel) m_Panel->setDepth(depth);
}

void PopupBase::OnClickClose() {
    playCommonSound(object(), eSoundTrigger::OnDeactivate);
    whileAnswering([this] { ACT_CLOSE(&object()); });
}

void PopupBase::SetClose() { object().destroy(); }
void PopupBase::Refresh() { ActiveEffect(true); }
void PopupBase::SetPause() { ActiveEffect(false); }

void PopupBase::ShowBlocker() {
    // The former blocker goes at once, so a repeated call leaves one and not two.
    if (m_BlockerBackground) m_BlockerBackground->destroyNow();
    m_BlockerBackground = engine::instantiate("StartLoading/LocalPopup/BlockerBackground", &object());
    if (!m_BlockerBackground) return;
    const Ref<Panel> around = m_Panel ? m_Panel : object().getAbove<Panel>();
    // One below the panel, so a panel at depth 20 gets its blocker at 19. With no panel to be
    // found it lies at -1.
    m_BlockerBackground->getOrAdd<Panel>()->setDepth((around ? around->depth() : 0) - 1);
}

void PopupBase::HideBlocker() { engine::hide(m_BlockerBackground); }

void PopupBase::answer(const std::function<void()>& action) {
    // Tells after the call whether the popup still exists, since the action may have ended it; the
    // close step is then skipped.
    const Ref<PopupBase> self(this);
    whileAnswering([&] { engine::guarded(this, action); });
    if (self) OnClickClose();
}

// Puts back the former value and not simply false: when an action closes the popup itself, the
// mark stays set until the outer call is done. The destructor does this, so it also happens when
// an exception passes through, and it leaves a popup alone that is gone by then.
void PopupBase::whileAnswering(const std::function<void()>& call) {
    struct Mark {
        Ref<PopupBase> popup;
        bool before;
        ~Mark() {
            if (popup) popup->m_isAnswering = before;
        }
    } const mark{this, std::exchange(m_isAnswering, true)};
    call();
}

void setCaption(const Ref<engine::Button>& button, std::string_view text) {
    if (button) setText(button->object().getBelow<engine::Label>(), text);
}

}  // namespace zorvane
