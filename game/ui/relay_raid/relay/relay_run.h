#pragma once

#include "game/account/areas/relay_game_team_info.h"
#include "game/ui/widgets/cards/player_thumbnail_relay.h"

namespace zorvane {

enum class eRELAY_GAME_STAGE_TYPE { NORMAL_STAGE = 1, BOSS_STAGE = 2, REWARD_STAGE = 3 };

bool isBossStage(const JRelayGameStageData& stage);
bool isPickUp(const JRelayGameStageData& stage);

// The account's run. Some replies replace it, so nobody keeps it; throws before the stages have arrived.
RelayGameTeamInfo& relayRun();

// The squad stands on a stage that it has won, and the player has not chosen the stage's card. After the last stage no
// match is left that a card could help in.
bool isCheerDue();

// Draws the squad line by line, the knocked-out ones at the back, and answers the power of those who stand.
int showSquad(const std::vector<engine::Ref<PlayerThumbnail_Relay>>& cards);

void askLarge(std::string_view titleId, std::string_view textId, engine::Action<> confirmed);

}  // namespace zorvane
