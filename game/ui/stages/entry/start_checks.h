#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/account/owned.h"

// What must hold before a team goes into a match, in any mode.
//
//     if (passes(entryChecks(team, {hasShoes(cost)}))) requestBattle();
namespace zorvane {

enum class GoodsId : int;

struct StartCheck {
    std::function<bool()> test;
    std::function<void()> refuse;  // tells the player why not, or offers the remedy
};
using StartChecks = std::vector<StartCheck>;

// The first one that fails reacts; those behind it are not asked.
bool passes(const StartChecks& checks);

StartCheck hasMembers(TeamPtr team);
StartCheck hasCharacterRoom();
StartCheck hasEquipmentRoom();
StartCheck hasTicketRoom();  // for away-game tickets
StartCheck hasShoes(int count);
StartCheck hasOne(GoodsId ticket, std::string refusalTextId);

// Those of most modes: members, room for characters, equipment and tickets, and then the mode's own.
StartChecks entryChecks(TeamPtr team, const StartChecks& own = {});

int heldGoods(GoodsId goods);
// What the next team challenge takes: the day's free tickets come first.
GoodsId challengeTicket();

}  // namespace zorvane
