// The screen's size and safe margins.

#include "engine/objects/world.h"
#include "game/ui/framework/base_view.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

namespace {

float unitsPerPixel() {
    // Without a UI root the sizes stay in pixels. With 0.5 units per pixel, a screen 2000 pixels
    // wide measures 1000 units.
    const auto root = engine::world().first<engine::UIRoot>();
    return root ? root->unitsPerPixel() : 1;
}
engine::Screen& screen() { return engine::world().part<engine::Screen>(); }

}  // namespace

float WindowManager::SCREEN_WIDTH() const { return screen().width() * unitsPerPixel(); }
float WindowManager::SCREEN_HEIGHT() const { return screen().height() * unitsPerPixel(); }
float WindowManager::MARGIN_LEFT() const { return screen().safeArea().x * unitsPerPixel(); }
float WindowManager::MARGIN_TOP() const { return screen().safeArea().y * unitsPerPixel(); }
// The distance from the safe area's right edge to the screen's: a width of 2400 with the edge at
// 2300 and 0.5 units per pixel gives 50.
float WindowManager::MARGIN_RIGHT() const { return (screen().width() - screen().safeArea().right()) * unitsPerPixel(); }
float WindowManager::MARGIN_BOTTOM() const { return (screen().height() - screen().safeArea().top()) * unitsPerPixel(); }

void WindowManager::ChangeSafeArea() {
    // Open views are updated before the signal goes out, so that its listeners find them already
    // laid out. Hidden views in the list are included.
    walkDown([](BaseView& view) { view.UpdateSafeArea(); });
    onOrientationChanged();
}

}  // namespace zorvane
