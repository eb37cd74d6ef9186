#pragma once

// The player's teams, the account's mark and name, and the collection book.

#include "game/account/owned.h"
#include "game/net/requests/answers.h"

namespace zorvane {

struct CollectionCharacterReward;
struct UserGoods;

namespace testPhotonServer {

// Without a leader the first place leads. Answers the team that the account now holds.
void RequestTeamEdit(int teamNo, int64_t leaderSn, std::vector<int64_t> teamCharacterSnList,
                     engine::Action<bool, TeamPtr> done);
// (success, the number of the last team)
void RequestTeamSlotExpand(engine::Action<bool, int> done);

void RequestTeamMarkList(OnStatus done);
void RequestChangeTeamMark(int teamMarkId, OnStatus done);
void RequestChangeTeamName(std::string newTeamName, OnSuccess done);

void RequestCollectionList(OnStatus done);
// Answers the goods that were gained.
void RequestCollectionCharacterReward(std::vector<CollectionCharacterReward> collectionList,
                                      OnStatusAndReply<std::vector<UserGoods>> done);
void RequestCollectionTeamReward(int teamId, OnStatus done);

}  // namespace testPhotonServer

}  // namespace zorvane
