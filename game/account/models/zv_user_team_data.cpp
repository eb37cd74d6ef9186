/*
 * Readies a team that brings its own characters and equipment. Items are first put on the
 * characters, then the power is computed from those characters, and last the captain is picked
 * from the same list.
 */
#include "game/account/models/zv_user_team_data.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"

namespace zorvane {

std::string ZVUserTeamData::CharTableIdStruct::name() const { return engine::format("[{0}]{1}", charId, level); }

void ZVUserTeamData::UpdateData() {
    // This comes before the battle power, so that the power is taken from characters already given
    // their items.
    SetDataEquipmentItemForCharList(userCharDataList, userEquipmentDataList);
    UpdateData_BattlePower();
    UpdateData_CaptainUCData(0);
}

void ZVUserTeamData::UpdateData_CaptainUCData(int formationNo) {
    captainUCData = engine::valueAt(userCharDataList, formationNo);
}

void ZVUserTeamData::UpdateData_BattlePower() {
    battlePowerData.Init(userCharDataList);
    // A copy of the computed total; it stays at the old value until this runs again after a
    // change.
    battlePower = battlePowerData.battlePower;
}

void ZVUserTeamData::SetDataEquopmentItemForChar(const UserCharacterPtr& character, const UserEquipments& items) {
    if (!character || character->IsNullOrEmpty()) return;
    for (const int64_t serial :
         {character->HeadbandSn, character->ArmorSn, character->GloveSn, character->BeltSn, character->ShoesSn})
        if (const UserEquipmentPtr item = zvUserData::GetUserEquipmentItem(serial, items); item && serial > 0)
            character->SetEquipment(*item);
}

void ZVUserTeamData::SetDataEquipmentItemForCharList(const UserCharacters& characters, const UserEquipments& items) {
    for (const UserCharacterPtr& character : characters) SetDataEquopmentItemForChar(character, items);
}

}  // namespace zorvane
