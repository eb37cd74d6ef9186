#pragma once

// Where the week of the club battle stands, as far as the client knows.

#include "engine/objects/callbacks.h"
#include "game/tables/club_phases.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

const ClubPhase& currentPhase();
std::string GetNextStateText();  // the stage that follows; empty before a break
engine::Ticks phaseEnd();        // by the server's clock; now, once it has passed

// For `countDown`: fills the text with all hours, the minutes and the seconds.
Countdown::Text battleClock(std::string_view textId);

// False once the phase has ended, and after a question that failed.
bool isPhaseKnown();
// Asks the server unless the phase is known. `done` comes in any case.
void ReqClubBattleState(engine::Action<> done);

}  // namespace zorvane
