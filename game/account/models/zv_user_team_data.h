#pragma once

#include <string>

#include "game/account/models/team_sum_power.h"

namespace zorvane {

// A team that stands apart from the account, with characters and equipment of its own.
struct ZVUserTeamData {
    // A member by its row.
    struct CharTableIdStruct {
        int charId = 0;
        int level = 1;
        bool isEnemyTable = false;

        void SetData(int id, int atLevel, bool isEnemy) { *this = {id, atLevel, isEnemy}; }
        std::string name() const;  // for logs
    };

    int64_t sn = 0;
    std::string userName;
    int teamMarkNo = 0;
    int battlePower = 0;
    int charCountMax = 7;
    UserCharacterPtr captainUCData;
    UserCharacters userCharDataList;
    UserEquipments userEquipmentDataList;
    TeamSumPower battlePowerData;

    void UpdateData();
    void UpdateData_CaptainUCData(int formationNo);
    void UpdateData_BattlePower();

    // Put on the characters those of the items that their records name, all but the ring.
    static void SetDataEquopmentItemForChar(const UserCharacterPtr& character, const UserEquipments& items);
    static void SetDataEquipmentItemForCharList(const UserCharacters& characters, const UserEquipments& items);
    static void SetDataEquipCharList(const UserCharacters& characters, const UserEquipments& items,
                                     const UserEquipments& /*emblems*/) {
        SetDataEquipmentItemForCharList(characters, items);
    }
};

}  // namespace zorvane
