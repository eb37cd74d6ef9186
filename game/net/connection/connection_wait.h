#pragma once

#include "engine/objects/ref.h"

namespace zorvane {

class PopupBase;

// What the game waits for on its line to the server. The one place that shows the loading popup for it, and that
// counts the time until the wait is given up; every way out of silence leads to the title.
class ConnectionWait {
public:
    enum class For {
        Nothing,
        Connection,  // ten seconds of game time; the screen is the caller's business
        Answer,      // as long, behind the loading popup
        Internet,    // thirty real seconds, while a popup asks for it
        Player,      // for as long as the popup stands that tells of the session's end
    };

    For what() const { return m_for; }
    // The time counts from now, but for an internet that is missing already. The player's popup is never covered.
    void Begin(For what);
    void BeginForInternet(engine::Ref<PopupBase> popup);
    void BeginForPlayer(engine::Ref<PopupBase> popup);
    // The line works again: the player may take any time to confirm.
    void StopOfflineCount() { m_isCounting = false; }
    // False also when another message took its place and was closed.
    bool hasPopup() const;
    // Once a frame.
    void Update();

private:
    void Enter(For what);
    void UpdateTimer();
    void UpdateServerDisconnectTimer();
    void ShowReconnection();

    For m_for = For::Nothing;
    float m_waited = 0;
    bool m_isCounting = true;
    engine::Ref<PopupBase> m_popup;
    For m_afterPopup = For::Nothing;
};

}  // namespace zorvane
