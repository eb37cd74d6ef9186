#include "game/account/models/team_character_info_data.h"

#include <algorithm>

#include "game/account/models/user_character_info.h"

namespace zorvane {

int TeamCharacterInfoData::GetCharacterId(int place) const {
    if (place < 0 || place >= static_cast<int>(_characterInfoArray.size()) || !_characterInfoArray[place]) return 0;
    return _characterInfoArray[place]->CharacterId;
}

bool TeamCharacterInfoData::IsMember(int64_t characterSn) const {
    return characterSn > 0 &&
           (characterSn == SupportSn || std::ranges::find(m_PlaceSnNo, characterSn) != m_PlaceSnNo.end());
}

void TeamCharacterInfoData::ReleaseTeam(UserCharacterInfo& character) {
    const auto place = std::ranges::find(m_PlaceSnNo, character.Sn);
    if (place == m_PlaceSnNo.end()) return;
    *place = 0;
    _characterInfoArray[place - m_PlaceSnNo.begin()] = nullptr;
    character.ReleaseTeam(TeamNo);
}

}  // namespace zorvane
