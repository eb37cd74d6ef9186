/*
 * Gives tests an account with nineteen characters, matching enemies and a league opponent. The
 * constructor writes the table rows first, then creates the characters and fills in the team
 * header. Derived tests add characters with own() and build teams with team(), both of which go
 * through the account's user data.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/objects/world.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using T = TABLEDATA;
using Serials = std::vector<int64_t>;

// An account whose characters 1 to 9 are different persons, and 11 to 19 the same persons again.
struct Roster : testing::Test {
    Roster() {
        std::string rows, enemies;
        for (int id = 1; id < 20; ++id) {
            // The comma goes before every row but the first, which keeps the joined text a valid
            // JSON array.
            const std::string number = std::to_string(id), comma = id > 1 ? "," : "";
            // For id 12 this gives person 2 and an Attack of [1200], so 12 is the same person as 2
            // but stronger. Enemy 112 gets the same number, as a plain value and not a list.
            rows += comma + R"({"Id":)" + number + R"(,"CharPersonId":)" + std::to_string(id % 10) +
                    R"(,"Rarity":1,"Attack":[)" + number + "00]}";
            enemies +=
                comma + R"({"Id":)" + std::to_string(100 + id) + R"(,"Lv":7,"Rarity":2,"Attack":)" + number + "00}";
        }
        set(T::JCharacter, rows);
        set(T::JEnemy, enemies);
        set(T::JGameFormula, R"({"CriProbMax":70,"CriDmgMax":300})");
        set(T::JMainLeagueEnemy,
            R"({"Id":5,"TeamLv":33,"TeamMark":8,"SupporterCharId":2,"EnemyList":[101,102,999,104,105]})");
        set(T::JSKill_Team, R"({"Id":2001},{"Id":2002})");
        // Serial number and character id are equal, so one number serves for both.
        for (int sn = 1; sn < 20; ++sn) own(sn);
        user().teamInfoData.friendCode = "F";
        user().teamInfoData.tutorialStep = 5;
    }
    // The tables are shared between tests, so these rows must not outlast this one.
    ~Roster() override { tables().Init(); }

    static void set(T table, const std::string& rows) {
        tables().SetTableJsonData(table, R"({"array":[)" + rows + "]}");
    }
    static zvUserData& user() { return account().userData; }
    static engine::Settings& stored() { return engine::device().settings; }
    static UserCharacterPtr own(int sn) {
        const auto character = std::make_shared<UserCharacterInfo>();
        character->ConvertUserCharacterData(UserCharacter{.sn = sn, .characterId = sn, .level = 1});
        user().SetUserCharacterData(character);
        return character;
    }
    // Needs at least five serials. The last value repeats the first place.
    static TeamPtr team(int number, const Serials& places) {
        return user().UpdateUserTeam({number, places[0], places[1], places[2], places[3], places[4], places[0]});
    }

    // Members are constructed before the constructor body runs, and world is destroyed before
    // device.
    engine::Device device;
    engine::World world;
};

}  // namespace zorvane
