/*
 * Keeps a record of a running match by listening to its status event. Each change is stored with
 * its time, and each arrival at TurnCheck is also turned into a Turn with a readable line, which
 * tests print when a wait fails.
 */
#include "tests/match/turn_log.h"

#include "engine/base/format.h"
#include "game/app/state/game_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"

namespace zorvane {

namespace {

std::string nameOf(const CharacterRef& character) {
    return !character ? "nobody" : character->info.isGhost ? "a ghost" : character->info.charName;
}

std::string healthOf(const ZVInGameTeamController& team) {
    std::vector<std::string> each;
    for (const CharacterRef& character : team.info.charCtrList)
        each.push_back(engine::toText(character->GetCharStatApplyValue(eCharacterStat::Health)));
    return engine::join(each, " ");
}

}  // namespace

void TurnLog::created() {
    // The payload must hold exactly an eGamePlayingStatus, or the cast throws.
    HangEventManager::Receive("OnDoActionGamePlaying", this, [this](const HangEventSendStruct& event) {
        states.push_back(std::any_cast<eGamePlayingStatus>(event.paramsInfo));
        m_lastChange = engine::gameTime();
        // The turn is copied at once, because the manager reuses the same info for the next one.
        if (states.back() == eGamePlayingStatus::TurnCheck) takeTurn(GameManager::ins()->inGamePlayingManager()->info);
    });
}

void TurnLog::takeTurn(const ZVInGamePlayingManager::ManagerInfo& play) {
    // The side is told by comparing the attacking team with the player's.
    const bool isPlayers = play.ofnTeamCtr == play.playerTeamCtr;
    turns.push_back(
        {play.curPlayingTurnCount, isPlayers, play.curOffenceType, play.curTurnCheckType, play.curOfnCharCtr,
         play.curDefCharCtr,
         engine::format("{0} {1} s {2}: {3}, {4} to {5}: {6} | {7} | {8} | {9} draws", play.curPlayingTurnCount,
                        play.curPlayTime, isPlayers ? "home" : "guests", engine::enumName(play.curOffenceType),
                        nameOf(play.curOfnCharCtr), nameOf(play.curDefCharCtr), engine::enumName(play.curTurnCheckType),
                        healthOf(*play.playerTeamCtr), healthOf(*play.enemyTeamCtr), play.randomData->randomUsdCount)});
}

std::string TurnLog::text() const {
    std::string lines;
    for (const Turn& turn : turns) lines += turn.line + "\n";
    return lines;
}

}  // namespace zorvane
