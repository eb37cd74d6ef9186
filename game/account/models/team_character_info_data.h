#pragma once

#include <array>
#include <cstdint>

#include "game/account/owned.h"

namespace zorvane {

// A team of five places.
class TeamCharacterInfoData {
public:
    virtual ~TeamCharacterInfoData() = default;

    int TeamNo = 0;
    std::array<UserCharacterPtr, 5> _characterInfoArray;

    int GetCharacterId(int place) const;
};

}  // namespace zorvane
