#include "game/account/zv_user_data.h"

#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/models/user_invitation_info_data.h"

namespace zorvane {

int64_t keyOf(const UserCharacterInfo& character) { return character.Sn; }
int64_t keyOf(const UserEquipmentInfoData& item) { return item.Sn; }
int64_t keyOf(const UserInvitationInfoData& ticket) { return ticket.ticketSn; }
int64_t keyOf(const UserItemInfoData& item) { return item.ItemId; }

zvUserData::zvUserData() : UserLeagueTeamInfo(std::make_shared<TeamCharacterInfoData>()) {}
zvUserData::~zvUserData() = default;

void zvUserData::SetUserCharacterData(UserCharacterPtr character) { m_characters.set(std::move(character)); }
void zvUserData::SetUserCharacterDataInLogin(UserCharacterPtr character) { m_characters.set(std::move(character)); }

TeamPtr zvUserData::GetUserTeamInfo(int teamNumber) const {
    const auto team =
        std::ranges::find_if(UserCharacterTeamInfoList, [&](const TeamPtr& one) { return one->TeamNo == teamNumber; });
    return team == UserCharacterTeamInfoList.end() ? nullptr : *team;
}

}  // namespace zorvane
