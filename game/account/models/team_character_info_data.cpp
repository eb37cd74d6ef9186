#include "game/account/models/team_character_info_data.h"

#include "game/account/models/user_character_info.h"

namespace zorvane {

int TeamCharacterInfoData::GetCharacterId(int place) const {
    if (place < 0 || place >= static_cast<int>(_characterInfoArray.size()) || !_characterInfoArray[place]) return 0;
    return _characterInfoArray[place]->CharacterId;
}

}  // namespace zorvane
