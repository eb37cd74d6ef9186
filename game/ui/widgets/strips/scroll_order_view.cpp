/*
 * Drives the small menu that unfolds from an order button. A caller opens it with openSortMenu,
 * which stores the action for the choice, and then calls SetData, which picks the kinds to show
 * and sends their buttons to their places. A tap on a kind removes the menu and reports that kind;
 * the showOrder functions draw the resulting choice on the order button.
 */
#include "game/ui/widgets/strips/scroll_order_view.h"

#include "engine/motion/widget_tween.h"
#include "game/content/zv_resource_manager.h"

namespace zorvane {

using engine::Button;
using engine::Ref;
using enum eSORT;

COMPONENT(ScrollOrderView)
COMPONENT(ScrollOrderView_Equip)
COMPONENT(ScrollOrderView_Extract)

namespace {

constexpr float kNearest = 55;  // from the order button
constexpr float kPitch = 60;

}  // namespace

// The order here does not matter for the layout; places come from the list given to unfold.
std::array<std::pair<eSORT, Ref<Button>>, 6> SortMenu::buttons() const {
    return {{{RARE, m_btnRare},
             {GRADE, m_btnGrade},
             {LEVEL, m_btnLevel},
             {BP, m_btnBP},
             {REINFORCE, m_btnReinforce},
             {ACQUIRE, m_btnAcquire}}};
}

void SortMenu::created() {
    onClick(m_btnBackground, this, [this] { object().destroy(); });
    for (const auto& [kind, button] : buttons()) {
        onClick(button, this, [this, kind] {
            // ACT_CLICK is still read after this, which relies on destroy() not freeing the menu
            // at once, unlike destroyNow().
            object().destroy();
            ACT_CLICK(kind);
        });
    }
}

void SortMenu::unfold(std::initializer_list<eSORT> kinds, bool isUpFlow) {
    for (const auto& [kind, button] : buttons()) {
        const auto place = std::ranges::find(kinds, kind);
        // Kinds that are not listed are hidden and skip the placing below.
        show(button, place != kinds.end());
        const auto tween = button && place != kinds.end() ? button->object().get<engine::TweenPosition>() : nullptr;
        if (!tween) continue;
        // Counts the places between this button and the order button. With four kinds, the first
        // has 3 upwards, so y = 55 + 60 * 3 = 235, and the last has 0, so y = 55. Downwards the
        // first is at -55 and the last at -235; the first is on top either way.
        const auto between = static_cast<float>(isUpFlow ? kinds.end() - place - 1 : place - kinds.begin());
        tween->to.y = (isUpFlow ? 1.f : -1.f) * (kNearest + kPitch * between);
        tween->restart();
    }
}

void ScrollOrderView::SetData(bool isChar, bool isUpFlow) {
    unfold({RARE, GRADE, LEVEL, isChar ? BP : REINFORCE}, isUpFlow);
}

void ScrollOrderView_Equip::SetData(bool isUpFlow) { unfold({RARE, GRADE, LEVEL, REINFORCE, ACQUIRE}, isUpFlow); }

void ScrollOrderView_Extract::SetData(bool isChar, bool isUpFlow) {
    // None matches no button but still counts as a place. Unfolded upwards without BP, LEVEL
    // stands at 115 and GRADE at 175, while 55 stays empty.
    unfold({None, GRADE, LEVEL, isChar ? BP : None}, isUpFlow);
}

void showOrder(const Ref<engine::Label>& label, const Ref<engine::Object>& arrow, std::string_view kind, bool isUp) {
    setText(label, kind);
    arrow->setAngles({0, 0, isUp ? 0.f : 180.f});
}

void showOrder(const Ref<Button>& orderButton, SortChoice sort) {
    // A layout may lack the order button; there is then nothing to draw.
    if (!orderButton) return;
    engine::Object& button = orderButton->object();
    showOrder(button.find("m_BtnOrderLabel")->get<engine::Label>(), button.find("m_BtnOrderArrow"), sort.text(),
              sort.isUp);
}

Ref<engine::Object> openSortMenu(std::string_view name, const Ref<Button>& orderButton, engine::Action<eSORT> chosen) {
    const Ref<engine::Object> menu =
        zvResourceManager::ins()->Instantiate(name, &orderButton->object(), false, eResourceUseType::OutGame_Common);
    menu->get<SortMenu>()->ACT_CLICK = std::move(chosen);
    return menu;
}

}  // namespace zorvane
