#pragma once

#include "game/account/models/user_character_data.h"
#include "game/account/owned.h"

namespace zorvane {

// A character as the screens and the match know it.
class UserCharacterInfo : public UserCharacterData {
public:
    virtual ~UserCharacterInfo() = default;
};

}  // namespace zorvane
