#pragma once

#include "server/players/players.h"
#include "server/tables.h"

// Players that every server has from its first day: a newcomer and a veteran for scripts and for trying screens, and
// others to be rivals, friends and club mates.
namespace server {

struct Call;

inline constexpr int64_t kNewcomerSerial = kFirstSampleSerial;
inline constexpr int64_t kVeteranSerial = kFirstSampleSerial + 1;

// Whether this one is nobody's to play: it fights for its club and sends its friends points by itself.
inline bool playsByItself(int64_t serial) { return serial > kVeteranSerial; }
// Whether it accepts friends and club mates by itself: the newcomer and the veteran do so while nobody plays them.
bool answersByItself(const Call& call, int64_t serial);

// What everybody begins with.
Player newPlayer(Tables& tables, int64_t serial, std::string name);

// Adds equipment until the bag has just so many free places.
void crowdBag(Call& call, int placesLeft);

// The same ones each time.
std::vector<Player> samplePlayers(Tables& tables, int64_t now);

}  // namespace server
