// An account of a long-time player: 1,000 characters that wear 2,000 items. It is filled from its replies at each
// log-in, and lists sort it by battle power.

#include <benchmark/benchmark.h>

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/character_records.h"
#include "game/net/protocol/equipment_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

// Measures filling an account from JSON replies, sorting its characters by power, reading single
// powers and checking for waiting rewards. The first three benchmarks build a Player, which loads
// the tables and writes its replies once, before any timing; fillAccount then decodes and applies
// them in each iteration, while the sort and the reads fill the account once and work on the
// result. The reward check needs no Player and sets up its own world, achievement rows and
// progress. Account and tables are reached through global functions, so each benchmark prepares
// them before its loop.
constexpr int kCharacters = 1000;
constexpr int kItems = 2000;

struct Replies {
    std::string characters, items;

    Replies() {
        // The tables come first, because the ids of the records below are taken from their rows.
        for (int table = 0; table < static_cast<int>(TABLEDATA::MAX); ++table)
            tables().LoadTable(static_cast<TABLEDATA>(table), false);
        const auto options = tables().GetTableData<TABLEDATA::JEquipOption>();
        const auto equipment = tables().GetTableData<TABLEDATA::JItem_Equip>();
        ResEquipItemList itemList;
        // Serials start at 1, and two neighbouring items share an owner: i = 0 and 1 give items 1
        // and 2 to character 1, i = 1999 gives item 2000 to character 1000. This needs kItems to
        // stay twice kCharacters.
        for (int i = 0; i < kItems; ++i) {
            const std::string first = std::to_string(options[i % options.size()]->Id);
            // The remainder wraps round, so an item with the last option takes the first one as
            // its second.
            const std::string second = std::to_string(options[(i + 1) % options.size()]->Id);
            itemList.equipItemList.push_back({.sn = i + 1,
                                              .itemId = equipment[i % equipment.size()]->Id,
                                              .level = i % 10 + 1,
                                              .equipCharacterSn = i / 2 + 1,
                                              .equipOptionId = first + "," + second,
                                              .optionBaseValue = "12.5,3",
                                              .optionReinforceValue = "2,0"});
        }
        const auto rows = tables().GetTableData<TABLEDATA::JCharacter>();
        ResCharacterList characterList;
        // The serials here must mirror the owners set above: i = 999 makes character 1000 with
        // armor 1999 and glove 2000, the two items that name it.
        for (int i = 0; i < kCharacters; ++i)
            characterList.characterList.push_back({.sn = i + 1,
                                                   .characterId = rows[i % rows.size()]->Id,
                                                   .level = i % 30 + 1,
                                                   .offenceSkillLevel = i % 5 + 1,
                                                   .powerShootLevel = 1,
                                                   .defenceSkillLevel = 1,
                                                   .armorSn = 2 * i + 1,
                                                   .gloveSn = 2 * i + 2});
        items = engine::toJson(itemList);
        characters = engine::toJson(characterList);
    }
};

struct Player {
    // Members are built in this order, so device and world exist while Replies loads the tables.
    engine::Device device;
    engine::World world;
    Replies replies;

    void fill() const {
        // Each call installs a new UserInfo before it asks for the user data, so that repeated
        // fills don't pile up in one account.
        GameManager::ins()->mUserInfo = std::make_shared<GameManager::UserInfo>();
        zvUserData& user = account().userData;
        const auto items = engine::fromJson<ResEquipItemList>(replies.items);
        // Items go in before the characters, whose records refer to them by serial.
        for (const UserEquipItem& record : items->equipItemList) user.CreateEquipment(record);
        const auto characters = engine::fromJson<ResCharacterList>(replies.characters);
        for (const UserCharacter& record : characters->characterList) {
            const auto character = std::make_shared<UserCharacterInfo>();
            character->ConvertUserCharacterData(record);
            user.SetUserCharacterDataInLogin(character);
        }
        // Runs once after both lists are in, not per record.
        user.UpdateData();
    }
};

void fillAccount(benchmark::State& state) {
    const Player player;
    for (auto _ : state) player.fill();
}
BENCHMARK(fillAccount)->Unit(benchmark::kMillisecond);

void sortByPower(benchmark::State& state) {
    const Player player;
    player.fill();
    for (auto _ : state) {
        // The list is a local one, so the sort leaves the account's order alone and each iteration
        // starts from the same unsorted state. Making it is part of the measured time.
        UserCharacters list = account().userData.GetUserCharacterList();
        // The power is the projection, so it is asked for anew at each comparison, not once per
        // character. The strongest come first, and equals keep their order.
        std::ranges::stable_sort(list, std::greater(), [](const UserCharacterPtr& one) { return one->BATTLE_POWER(); });
        benchmark::DoNotOptimize(list);
    }
}
BENCHMARK(sortByPower)->Unit(benchmark::kMillisecond);

void readPower(benchmark::State& state) {
    const Player player;
    player.fill();
    const UserCharacters& list = account().userData.GetUserCharacterList();
    size_t i = 0;
    // A stride of 37 shares no factor with 1,000, so the reads jump about and still reach each
    // character before one repeats: 37, 74, up to 999, then 36.
    for (auto _ : state) benchmark::DoNotOptimize(list[i = (i + 37) % list.size()]->BATTLE_POWER());
}
BENCHMARK(readPower);

// The lobby asks at every redraw; the worst case is that no reward waits.
void askForRewards(benchmark::State& state) {
    const engine::Device device;
    engine::World world;
    std::string rows;
    std::vector<AchievementInfo> achievements;
    for (int group = 1; group <= 300; ++group) {
        achievements.push_back({group, 1, 2});
        // Grades stay below 10, so the ids can't collide: group 1 has 11 to 15, group 300 has 3001
        // to 3005. The separator is empty just for the first row, when nothing has been written
        // yet.
        for (int grade = 1; grade <= 5; ++grade)
            rows += engine::format(R"({0}{"Id":{1},"AchievementGroup":{2},"AchievementGrade":{3},"Count":9})",
                                   rows.empty() ? "" : ",", group * 10 + grade, group, grade);
    }
    tables().SetTableJsonData(TABLEDATA::JAchievement, R"({"array":[)" + rows + "]}");
    account().missionData.SetMission(achievements);
    for (auto _ : state) benchmark::DoNotOptimize(account().missionData.isNewIcon());
}
BENCHMARK(askForRewards)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace zorvane
