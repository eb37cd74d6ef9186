/*
 * Parses JSON bodies into reply records, hands them to the shared account and game manager, and
 * checks what would be marked as new. World and stage lists go to the story data, missions and
 * achievements to the mission data, and later changes arrive as events. The steps share one state,
 * so their order counts.
 */
#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "engine/device/device.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/net/connection/server_events.h"
#include "game/net/protocol/character_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/parameters.h"
#include "game/net/protocol/stage_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

template <class Reply>
Reply reply(std::string_view body) {
    // Keys are matched without regard to case, so a field may be capitalised differently from the
    // body.
    return engine::fromJson<Reply>(body, engine::Keys::IgnoreCase).value();
}

// Replies as the server sends them, with the game's own tables.
TEST(Lobby, RepliesOfALoginTellWhatItShows) {
    engine::Device device;
    engine::World world;
    std::vector<std::string> complaints;
    const engine::LogSink former = engine::setLogSink([&](engine::LogLevel level, std::string_view line) {
        // The sink goes in before the tables load, so a warning raised while loading counts as a
        // complaint too.
        if (level != engine::LogLevel::Info) complaints.emplace_back(line);
    });
    for (int table = 0; table < static_cast<int>(TABLEDATA::MAX); ++table)
        tables().LoadTable(static_cast<TABLEDATA>(table), false);
    GameManager& game = *GameManager::ins();
    GameManager::UserInfo& user = account();

    user.storyData.ResWorldInfo(
        reply<ResUserWorldList>(R"({"userWorldList":[{"worldId":1011,"worldDifficult":1,"worldStarCount":3}]})")
            .userWorldList);
    user.storyData.ResStageInfo(
        reply<ResUserStageList>(R"({"userStageList":[{"stageId":1011001,"starClearList":[1,1,1]}]})").userStageList);
    // Stage 1011001 has all three stars, so the next one to try is 1011002.
    EXPECT_EQ(user.storyData.tryStageData()->Id, 1011002);

    user.missionData.SetMission(reply<ResMissionList>(
                                    R"({"missionList":[{"missionType":1,"missionId":1002,"count":2,"rewardCompleted":0},
                               {"missionType":2,"missionId":2002,"count":20,"rewardCompleted":1}]})")
                                    .missionList);
    user.missionData.SetMission(
        reply<ResAchievementList>(R"({"achieveList":[{"groupId":1,"count":4,"rewardGradeId":0}]})").achieveList);
    EXPECT_FALSE(user.missionData.isNewIcon());
    using enum EventCode;
    // Each row acts on the state the former one left. Achievement 1 lights the icon at count 5 and
    // loses it once grade 1 is rewarded; mission 1002 lights it on going from 2 to 3, and the last
    // list no longer names 1002, so the icon goes out.
    const std::tuple<EventCode, const char*, bool> events[] = {
        {InformUpdateAchievementList, R"({"updateList":[{"groupId":1,"count":5,"rewardGradeId":0}]})", true},
        {InformUpdateAchievementList, R"({"updateList":[{"groupId":1,"count":5,"rewardGradeId":1}]})", false},
        {InformUpdateMissionList,
         R"({"updateList":[{"missionType":1,"missionId":1002,"count":3,"rewardCompleted":0}]})", true},
        {InformMissionList, R"({"missionList":[{"missionType":1,"missionId":1003,"count":0}]})", false}};
    for (const auto& [code, body, isNew] : events) {
        InformGameServerDataEventHandler().HandleEvent(eventOf(code, body));
        EXPECT_EQ(user.missionData.isNewIcon(), isNew) << body;
    }

    const auto collection = reply<ResCollectionList>(
        R"({"teamCollectionList":[{"teamId":1,"collectionStar":2,"reward":0}],
            "characterCollectionList":[{"collectionId":3,"characterList":"1010222,","hasCharacterList":"1,",
                                        "rewardList":"1,"}]})");
    game.CollectionDataUpdate(collection.teamCollectionList, collection.characterCollectionList);
    EXPECT_FALSE(game.isCollectionReward());
    EXPECT_FALSE(user.guideMissionData.CheckIsThereNew());
    EXPECT_FALSE(game.IsGoldenPassNewReward());

    // The sink refers to the local complaints, so the former one must be back before the test
    // returns. Doing it ahead of Init keeps that call's log lines out of the count.
    engine::setLogSink(former);
    tables().Init();
    EXPECT_EQ(complaints, std::vector<std::string>());
}

}  // namespace
}  // namespace zorvane
