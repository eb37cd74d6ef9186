#pragma once

// Finding and changing the clubs, which all players share.

#include "server/operations.h"

namespace server {

// As the call has left them so far. To change one, ask `changeClub`, and use only what that answers from then on.
std::vector<const Club*> allClubs(const Call& call);
const Club* findClub(const Call& call, std::string_view code);  // none for an unknown code
const Club* ownClub(const Call& call);                          // none outside a club
const Club* findClub(const Players& players, std::string_view code);

// Kept together with the player, or forgotten with them. None for an unknown code.
Club* changeClub(Call& call, std::string_view code);
void dissolveClub(Call& call, std::string code);

GuildMemberLevel gradeIn(const Club& club, int64_t serial);  // NONE for a stranger
inline bool leads(const Club& club, int64_t serial) { return gradeIn(club, serial) >= GuildMemberLevel::SUB_OWNER; }

// Both sides of a membership, and the line in the club's history.
void admit(Tables& tables, Club& club, Player& player, GuildMemberLevel grade, int64_t now);
void dismiss(Tables& tables, Club& club, Player& player, eGUILD_ACTION how, int64_t now);
void chronicle(Tables& tables, Club& club, eGUILD_ACTION action, const Player& player, int64_t now);

}  // namespace server
