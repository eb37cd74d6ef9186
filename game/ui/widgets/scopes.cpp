/*
 * Ties blocks, a hidden window and scene objects to the lifetime of C++ objects: constructing or
 * opening one starts the effect, and its end takes it back. Several HiddenWindow objects share one
 * Hiding through a weak pointer kept in the world, so the window is hidden once and shown again
 * when the last owner goes.
 */
#include "game/ui/widgets/scopes.h"

#include "game/content/zv_resource_manager.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

namespace {

// The window manager forgets a block when its holder is gone.
struct BlockHolder : engine::Component {};

struct Hiding {
    Hiding() { manager->HideCurrentWindow(); }
    ~Hiding() {
        if (manager) manager->ShowCurrentWindow();
    }

    // Set before the constructor's body runs, which already uses it.
    Ref<WindowManager> manager = WindowManager::ins();
};

struct SharedHiding {
    explicit SharedHiding(engine::World&) {}

    // Weak, so that the world itself does not keep the window hidden.
    std::weak_ptr<void> current;
};

}  // namespace

BackKeyBlock::BackKeyBlock() {
    const auto holder = std::make_shared<BlockHolder>();
    windows().SetEscapeDisableUseWindow(*holder, true);
    m_holder = holder;
}

HiddenWindow::HiddenWindow() {
    std::weak_ptr<void>& current = engine::world().part<SharedHiding>().current;
    m_hiding = current.lock();
    // The strong pointer is assigned first; a weak one alone would let the new Hiding end at once.
    if (!m_hiding) current = m_hiding = std::make_shared<Hiding>();
}

// Holders are freed at any point of a frame, where no hook may run.
ScopedObject::~ScopedObject() {
    if (m_object) m_object->destroy();
}

Ref<Object> ScopedObject::open(std::string_view templateName, Ref<Object> parent) {
    // The former object goes first, also when the new template is then not found.
    close();
    return m_object =
               zvResourceManager::ins()->Instantiate(templateName, parent, false, eResourceUseType::OutGame_Common);
}

void ScopedObject::close() {
    if (m_object) m_object->destroyNow();
}

TouchBlock::TouchBlock() { m_blocker.open("UI/TouchBlocker", windows().popupParent()); }

}  // namespace zorvane
