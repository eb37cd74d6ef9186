#pragma once

#include "game/account/models/user_character_info.h"

namespace zorvane {

// How many the player has of a character that is there to be fed to others.
struct UserExpCharacterInfoData {
    int m_Id = 0;
    int m_Count = 0;
};

// Such a character as the screens show it.
class UserExpCharacterInfo : public UserCharacterInfo {
public:
    explicit UserExpCharacterInfo(const UserExpCharacterInfoData& data)
        : UserCharacterInfo(data.m_Id), hasCount(data.m_Count) {}

    int hasCount = 0;
};

}  // namespace zorvane
