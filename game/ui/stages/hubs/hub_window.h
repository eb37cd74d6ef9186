#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// A way out of a hub: to which window it leads, and what has to be reached first.
struct HubEntry {
    // How the content's rows in the table of open contents are read.
    enum class Gate {
        Rule,      // as the first row's kind says
        TeamLevel  // the last row's value is a team level, whatever its kind
    };

    std::string_view content;  // without a row it is open
    Gate gate;
    EWINDOW_NAME window;
    std::string_view refusal = "SERVER_ERROR_0417";

    bool isOpen() const;
    bool admits() const;  // tells the player when it does not
    void enter() const;
};

// None when the table does not name the content.
std::optional<int> openingLevel(std::string_view content);

// A menu of contents, each with a button and a lock. Cards are the template "Stages/Hubs/HubCard".
class HubWindow : public BaseMainWindow {
    FIELDS(HubWindow, BaseMainWindow, m_ScrollPanel)
public:
    void UpdateSafeArea() override;
    void OnExitWindow() override;

protected:
    struct Card {
        const HubEntry& entry;
        engine::Ref<engine::Button> button;
        engine::Ref<engine::Object> lock;
        engine::Ref<engine::Label> levelText = {};  // on the lock
    };
    // Binds the buttons and covers what is closed. A click asks again.
    static void showCards(std::initializer_list<Card> cards);

private:
    engine::Ref<engine::Panel> m_ScrollPanel;
};

}  // namespace zorvane
