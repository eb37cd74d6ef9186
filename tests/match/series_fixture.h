#pragma once

#include <ctime>

#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/timing/zv_in_game_event_manager.h"
#include "game/net/requests/story_requests.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "server/local_server.h"
#include "server/players/sample_players.h"
#include "tests/app/game_fixture.h"

namespace zorvane {

// The veteran repeats the story's first stage against the local server, saving power, with shoes and room to spare.
class SeriesTest : public GameTest {
protected:
    // What is alive when a match of the series begins, and what its play costs.
    struct Round {
        size_t objects = 0, timers = 0, subscriptions = 0;
        int frames = 0;
        double seconds = 0;  // of the processor
    };

    // Fewer when the series ends early.
    std::vector<Round> playSeries(int length) {
        std::vector<Round> rounds;
        if (!beginSeries(length + 1)) return rounds;
        while (std::ssize(rounds) < length && player.waitFor(isPlaying, 30)) rounds.push_back(playRound());
        return rounds;
    }

private:
    static bool isPlaying() {
        const auto match = GameManager::ins()->inGameManager();
        return match && match->info.curGameStatus == eGameStatus::PlayingStart;
    }

    static size_t treeSize(const engine::Object& root) {
        size_t size = 1;
        for (const auto& child : root.children()) size += treeSize(*child);
        return size;
    }
    // Of the first object of that name, shown or not; 0 without one.
    static size_t sizeOfFirst(const auto& objects, std::string_view name) {
        for (const auto& object : objects) {
            if (object->name() == name) return treeSize(*object);
            if (const size_t size = sizeOfFirst(object->children(), name)) return size;
        }
        return 0;
    }
    // Without those that wait in pools, which grow to the most that was ever needed at once, and without each team's
    // strip of skill icons, which the scene makes in whichever match first needs it and then keeps. A second one
    // counts.
    static size_t liveObjects() {
        size_t count = engine::world().objectCount() - treeSize(zvResourceManager::ins()->object());
        for (const char* strip : {"ZVInGameUICharSkillCutList_Team1(Clone)", "ZVInGameUICharSkillCutList_Team2(Clone)"})
            count -= sizeOfFirst(engine::world().roots(), strip);
        return count;
    }

    bool beginSeries(int length) {
        // A match takes its seed from the clock's milliseconds: every run plays the same matches.
        auto& clock = engine::device().clock;
        clock.hold(engine::Ticks{clock.utc().count / engine::oneSecond.count * engine::oneSecond.count});
        local.server().game.amend(server::kVeteranSerial, [](server::Call& call) {
            call.player.purse(static_cast<int>(GoodsId::SHOES)).goodsCount = 9999;
            call.player.info.inventorySlotExpandCount = 40;
        });
        if (!local.enterAs(LocalGame::Sample::Veteran)) return false;
        engine::globalRandom() = engine::Random(1);
        GameManager::ins()->isRepeatBattle = true;
        GameManager::ins()->maxRepeatBattleCount = length;
        const auto stage = account().storyData.curStoryStageData = tables().GetStoryStageData(1011001);
        testPhotonServer::RequestStoryStageBattleIn(1, stage->Id, [](bool) {
            testPhotonServer::RequestStoryStageBattleStart(
                [](bool) { ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame); });
        });
        return true;
    }

    Round playRound() {
        Round round{liveObjects(), ZVInGameEventManager::ins()->EventCount(), HangEventManager::ins()->ReceiverCount()};
        constexpr int kMostFrames = 60 * 600;
        const std::clock_t before = std::clock();
        for (; isPlaying() && round.frames < kMostFrames; ++round.frames) player.frames(1);
        round.seconds = static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC;
        return round;
    }
};

}  // namespace zorvane
