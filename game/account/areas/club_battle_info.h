#pragma once

namespace zorvane {

// The season of club battles as far as the client knows it.
class ClubBattleInfo {};

}  // namespace zorvane
