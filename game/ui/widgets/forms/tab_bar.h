#pragma once

#include <string>
#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace zorvane {

class ButtonTab;

// Tabs around its own place, of which one is chosen. It makes them from the keys of their texts, and calls them "Tab0",
// "Tab1" and so on:
//
//     {"name": "m_Tabs", "TabBar": {"keys": ["Mail_Tab_Inbox", "Mail_Tab_History"], "width": 200}}
class TabBar : public engine::Component {
    FIELDS(TabBar, engine::Component, keys, width, height, vertical)
public:
    // For tabs that come from a table: in place of those before, with the first one chosen.
    void SetCaptions(const std::vector<std::string>& captions);

    int selected() const { return m_selected; }
    void Select(int index);          // tells nobody
    engine::Action<int> ACT_SELECT;  // the player has chosen another one
    void SetAlarm(int index, bool isOn);

    void created() override;

private:
    std::vector<std::string> keys;
    float width = 180;  // of a tab
    float height = 56;
    bool vertical = false;  // then they hang down from its place

    std::vector<engine::Ref<ButtonTab>> m_tabs;
    int m_selected = 0;
};

}  // namespace zorvane
