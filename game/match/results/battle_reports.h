#pragma once

#include <string>

#include "engine/objects/callbacks.h"

namespace zorvane {

class ZVInGameManager;

// What each rule tells the server of a match that has its outcome.
namespace reports {

using OnAnswer = engine::Action<int, const std::string&>;  // (result, body)

void story(ZVInGameManager& match, OnAnswer done);
void subStory(ZVInGameManager& match, OnAnswer done);
void teamChallenge(ZVInGameManager& match, OnAnswer done);
void tower(ZVInGameManager& match, OnAnswer done);
void dailyBattle(ZVInGameManager& match, OnAnswer done);
void underground(ZVInGameManager& match, OnAnswer done);
void mainLeague(ZVInGameManager& match, OnAnswer done);
void awayGame(ZVInGameManager& match, OnAnswer done);
void friendMatch(ZVInGameManager& match, OnAnswer done);
void relayGame(ZVInGameManager& match, OnAnswer done);
void raid(ZVInGameManager& match, OnAnswer done);
void clubBattle(ZVInGameManager& match, OnAnswer done);
void athletic(ZVInGameManager& match, OnAnswer done);

}  // namespace reports

}  // namespace zorvane
