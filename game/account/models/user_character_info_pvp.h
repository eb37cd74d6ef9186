#pragma once

#include "game/account/models/user_character_info.h"

namespace zorvane {

struct UserEquipItem;

// A character that brings its own items instead of wearing the account's: an opponent's, or one of the relay game's
// squad. Awakening adds nothing to its stats.
class UserCharacterInfo_PVP : public UserCharacterInfo {
public:
    // An opponent's character. One that the tables do not know stays empty.
    UserCharacterInfo_PVP(const UserCharacter& record, bool isBot, const std::vector<UserEquipItem>& items);
    explicit UserCharacterInfo_PVP(const UserCharacterInfo& owned);  // with copies of what it wears
    UserCharacterInfo_PVP(const UserCharacterInfo& character, bool isBot,
                          const std::map<PARTS, UserEquipmentPtr>& items);

    void UpdateStatData() override;
    UserEquipmentPtr GetUserEquipmentInfoData(PARTS part) const override;
    UserEquipments GetUserEquipmentInfoDataList() const override { return userEquipInfoDataList; }

private:
    void wear(UserEquipmentPtr item);

    UserEquipments userEquipInfoDataList;
};

}  // namespace zorvane
