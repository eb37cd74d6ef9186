#pragma once

#include "game/match/combat/combat_types.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

// Listens to the match of the current scene, and keeps its states and turns.
class TurnLog : public engine::Component {
    FIELDS(TurnLog, engine::Component)
public:
    struct Turn {
        int round;
        bool isPlayers;
        eOffenceActionType offence;
        eTurnCheckType check;
        CharacterRef attacker, target;
        std::string line;  // all of this, with everybody's health and the number of draws so far
    };

    static engine::Ref<TurnLog> Start() { return engine::world().make("TurnLog")->add<TurnLog>(); }
    void created() override;

    std::string text() const;
    int count(eGamePlayingStatus status) const { return static_cast<int>(std::ranges::count(states, status)); }
    // In seconds of the match; a completion that never comes shows here.
    double quietFor() const { return engine::gameTime() - m_lastChange; }

    std::vector<eGamePlayingStatus> states;
    std::vector<Turn> turns;

private:
    void takeTurn(const ZVInGamePlayingManager::ManagerInfo& play);

    double m_lastChange = engine::gameTime();
};

}  // namespace zorvane
