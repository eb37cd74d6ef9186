#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/account/owned.h"

namespace zorvane {

struct ZVInGameCharacterData;

// Whose team it is.
struct ZVInGameUserInfo {
    std::string name;
    bool isRoomMaseter = false;
    bool isMyTeam = false;
    bool isBot = false;
    bool isPvpMode = false;
    int64_t sn = 0;
    int teamId = 0;
    int teamSlotNo = 0;
    int level = 1;
    int memberSeq = 0;
    UserCharacters ucDataList;

    // The characters of another player's record come behind those that it has.
    void SetInfo(const ZVInGameUserInfo& source);
};

// What a team of the match is built from.
struct ZVInGameTeamBaseParams {
    std::string name;
    int64_t sn = 0;
    int markId = 0;
    int teamPassSkillGroupId = 0;  // 0: it has no such skill
    std::shared_ptr<ZVInGameCharacterData> supporterCharData;
    std::vector<std::shared_ptr<ZVInGameCharacterData>> ucDataList_2;  // by place
};

}  // namespace zorvane
