/*
 * Asks the server for the athletic event's state on a tap, then opens its window or, if the event
 * is closed, shows a toast and has its owner update.
 */
#include "game/ui/relay_raid/athletic/athletic_button.h"

#include "game/app/state/game_manager.h"
#include "game/net/requests/athletic_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

COMPONENT(AthleticButton)

void AthleticButton::SetInfo(const Row<JAthleticData>& event) {
    setSprite(m_Icon, event->AthleticIcon);
    setText(m_NameLb, event ? GetUIText(event->IconName) : "");
    onClick(object().get<engine::Button>(), this, &AthleticButton::OnClickAthltic);
}

void AthleticButton::OnClickAthltic() {
    // Further taps are ignored until the reply clears the flag.
    if (std::exchange(isButtonClick, true)) return;
    testPhotonServer::RequestAthleticStatus(engine::bound(this, [this](int, int) {
        isButtonClick = false;
        if (GameManager::ins()->IsAthleticOpen()) {
            windows().PushWindow(EWINDOW_NAME::AthleticWindow);
            return;
        }
        toast("ToastMsg_NotEventTime");
        // Comes last, as QuestMission answers it by destroying this button.
        ActUpdate();
    }));
}

}  // namespace zorvane
