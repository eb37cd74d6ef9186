/*
 * Builds a row or column of tabs from captions and keeps one of them chosen. SetCaptions replaces
 * all the tabs, and a click on one goes through Select before ACT_SELECT is called.
 */
#include "game/ui/widgets/forms/tab_bar.h"

#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/button_change_state.h"

namespace zorvane {

using engine::Ref;

COMPONENT(TabBar)

namespace {

constexpr float kGap = 8;

void fit(engine::Object& tab, float width, float height, const std::string& caption) {
    tab.get<engine::Sprite>()->setSize(width, height);
    tab.find("m_State_ON")->get<engine::Sprite>()->setSize(width, height);
    // The alarm mark sits 8 units in from the upper right corner, whatever the tab's size.
    tab.find("Alarm")->setPosition({width / 2 - kGap, height / 2 - kGap, 0});
    const Ref<engine::Label> label = tab.getBelow<engine::Label>();
    label->setSize(width - 2 * kGap, height - kGap);
    label->setText(caption);
}

}  // namespace

void TabBar::created() {
    std::vector<std::string> captions;
    for (const std::string& key : keys) captions.push_back(GetUIText(key));
    SetCaptions(captions);
}

void TabBar::SetCaptions(const std::vector<std::string>& captions) {
    m_tabs.clear();
    // Destroyed at once, so that old tabs do not stand beside new ones of the same name.
    for (const Ref<ButtonTab>& tab : object().allBelow<ButtonTab>()) tab->object().destroyNow();
    // Centres a row: three tabs 180 wide have the middle 1 and stand at -188, 0 and 188.
    const float middle = (static_cast<float>(captions.size()) - 1) / 2;
    for (int i = 0; i < std::ssize(captions); ++i) {
        const Ref<engine::Object> made = engine::instantiate("UI/Tab", &object());
        const auto place = static_cast<float>(i);
        made->setName("Tab" + std::to_string(i));
        made->setPosition(vertical ? engine::Vec3{0, -place * (height + kGap), 0}
                                   : engine::Vec3{(place - middle) * (width + kGap), 0, 0});
        fit(*made, width, height, captions[i]);

        const Ref<ButtonTab> tab = m_tabs.emplace_back(made->get<ButtonTab>());
        tab->INDEX = i;
        tab->ACT_CLICK_TAB = engine::bound(this, [this](int index) {
            // Selected first, so selected() already gives the new index inside ACT_SELECT.
            Select(index);
            ACT_SELECT(index);
        });
    }
    // This does not call ACT_SELECT, so the owner has to show the first tab's content itself.
    Select(0);
}

void TabBar::Select(int index) {
    m_selected = index;
    // An index that no tab has turns them all off.
    for (const Ref<ButtonTab>& tab : m_tabs) tab->ActiveButton(tab->INDEX == index);
}

void TabBar::SetAlarm(int index, bool isOn) {
    if (index >= 0 && index < std::ssize(m_tabs)) engine::show(m_tabs[index]->object().find("Alarm"), isOn);
}

}  // namespace zorvane
