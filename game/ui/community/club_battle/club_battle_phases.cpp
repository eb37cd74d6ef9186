/*
 * Answers questions about the club battle's current and next phase from the account's CLUB_BATTLE
 * record, and asks the server only when that record does not tell the phase.
 */
#include "game/ui/community/club_battle/club_battle_phases.h"

#include "engine/base/format.h"
#include "game/account/areas/club_battle_info.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/tables/ui_text.h"

namespace zorvane {

const ClubPhase& currentPhase() { return phaseOf(account().CLUB_BATTLE.MATCH_STATE); }

std::string GetNextStateText() {
    const std::string_view stage = phaseOf(account().CLUB_BATTLE.MATCH_STATE_NEXT).stage;
    return stage.empty() ? "" : GetUIText(stage);
}

engine::Ticks phaseEnd() { return serverNow() + engine::TimeSpan(account().CLUB_BATTLE.MatchRemainTime()); }

Countdown::Text battleClock(std::string_view textId) {
    return [pattern = GetUIText(textId)](engine::TimeSpan left) {
        using engine::toText;
        // Hours are taken from the whole span and are not cut at a day: 1 day, 2 hours and 5
        // minutes give 26, 05 and 00.
        return engine::format(pattern, toText(left.count / engine::oneHour.count, "D2"), toText(left.minutes(), "D2"),
                              toText(left.seconds(), "D2"));
    };
}

bool isPhaseKnown() {
    // A failed question leaves a break that lasts for centuries.
    const bool hasFailed = phaseEnd() > engine::moment(2999, 1, 1);
    return account().CLUB_BATTLE.MatchRemainTime() > 0 && !hasFailed;
}

void ReqClubBattleState(engine::Action<> done) {
    // With a known phase, done runs before this method returns; otherwise the answer calls it,
    // whatever its two values are.
    if (isPhaseKnown()) return done();
    testPhotonServer::RequestClubBattleStatus([done](int, int) { done(); });
}

}  // namespace zorvane
