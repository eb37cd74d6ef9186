/*
 * Decides whether a content is open and leads the player to its window or tells why not. HubEntry
 * holds the rule, and showCards ties entries to buttons and locks.
 */
#include "game/ui/stages/hubs/hub_window.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

// Later rows overwrite earlier ones: with values 10 and 15 for the same content, the result is 15.
std::optional<int> openingLevel(std::string_view content) {
    std::optional<int> level;
    for (const Row<JOpenContentsData>& row : tables().GetTableData<TABLEDATA::JOpenContents>())
        if (row->ContentsType == content) level = row->Value;
    return level;
}

bool HubEntry::isOpen() const {
    if (gate == Gate::Rule) return GameManager::ins()->CheckContentsOpen(content);
    // A content without a row needs level 0.
    return account().userData.GetTeamLevel() >= openingLevel(content).value_or(0);
}

bool HubEntry::admits() const {
    if (isOpen()) return true;
    toast(refusal);
    return false;
}

void HubEntry::enter() const {
    if (admits()) windows().PushWindow(window);
}

void HubWindow::UpdateSafeArea() {
    if (m_ScrollPanel) m_ScrollPanel->setClip({}, {windows().SCREEN_WIDTH(), windows().SCREEN_HEIGHT()});
}

void HubWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // Resets only the horizontal scroll and keeps the panel's height.
    if (m_ScrollPanel) m_ScrollPanel->scrollTo({0, m_ScrollPanel->object().position().y});
}

void HubWindow::showCards(std::initializer_list<Card> cards) {
    for (const auto& [entry, button, lock, levelText] : cards) {
        // The click holds its own copy of the entry, since the list of cards ends with this call.
        // enter checks the gate again, so a lock drawn earlier does not decide.
        onClick(button, [entry] { entry.enter(); });
        engine::show(lock, !entry.isOpen());
        setText(levelText,
                engine::format(GetUIText("Commodity_OpenContentsLevel"), openingLevel(entry.content).value_or(0)));
    }
}

}  // namespace zorvane
