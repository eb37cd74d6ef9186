#pragma once

#include "game/net/protocol/account_records.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/payload_records.h"

namespace server {

using namespace zorvane;

// A way to sign in to an account. The key itself is nowhere: `keyMark` is what the server's secret makes of it.
struct SignIn {
    int accountType = 0;
    std::string userId;
    std::string keyMark;
    FIELDS(SignIn, void, accountType, userId, keyMark)
};

// The match that a player has reserved, and begun once it is paid for.
struct Match {
    int protocol = 0;  // the operation that reserved it
    int stageId = 0;
    int teamNo = 0;
    bool begun = false;
    FIELDS(Match, void, protocol, stageId, teamNo, begun)
};

// All that the server keeps of one player, as it stands in the player's file.
struct Player {
    int64_t serial = 0;
    std::vector<SignIn> signIns;
    int logIns = 0;  // counts up: the tokens of earlier ones are void
    ResUserInfo info;
    std::vector<UserGoods> goods;
    std::vector<UserCharacter> characters;
    std::vector<UserEquipItem> equipment;
    std::vector<UserSubItem> subItems;
    std::vector<UserTeam> teams;
    std::vector<UserWorld> worlds;
    std::vector<UserStage> stages, subStoryStages;
    Match match;
    int64_t lastSerial = 0;  // of the things it owns

    FIELDS(Player, void, serial, signIns, logIns, info, goods, characters, equipment, subItems, teams, worlds, stages,
           subStoryStages, match, lastSerial)

    // Made with nothing in it where there is none.
    UserGoods& purse(int goodsId);
    UserSubItem& subItem(int itemId);
    // None when the player does not have it.
    UserCharacter* character(int64_t sn);
    UserEquipItem* equipItem(int64_t sn);
    UserTeam* team(int teamNo);

    UserCharacter& addCharacter(int characterId);
    UserEquipItem& addEquipItem(int itemId);
    int64_t nextSerial() { return ++lastSerial; }
};

// By place, 0 for an empty one.
std::array<int64_t, 5> members(const UserTeam& team);

}  // namespace server
