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

// Asks the server when the phase has ended or the last question failed. `done` comes in any case.
void ReqClubBattleState(engine::Action<> done);

}  // namespace zorvane
