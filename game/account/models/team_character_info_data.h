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

    std::array<int64_t, 5> m_PlaceSnNo{};
    int64_t SupportSn = 0;

    int GetCharacterId(int place) const;
    bool IsMember(int64_t characterSn) const;  // at a place, or as the supporter
    void ReleaseTeam(UserCharacterInfo& character);
    void UpdateData() {}
};

}  // namespace zorvane
