// The steps of a journey that concern a match.

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/match/teams/blocks/sample_hand.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/team_requests.h"
#include "game/program/journey.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// Sends two requests in a chain: the battle starts only after the server has let the player in,
// and the scene changes only after the start is accepted. A refusal at either point shows as the
// final wait running out. Text that is no number is looked up as stage 0.
Journey::Failure Journey::enterMatch(const Words& words) {
    local();
    const Row<JStoryStageData> stage = tables().GetStoryStageData(engine::parseNumber<int>(words.text).value_or(0));
    if (!stage) return engine::format("there is no story stage {0}", words.text);
    account().storyData.curStoryStageData = stage;
    testPhotonServer::RequestStoryStageBattleIn(1, stage->Id, [](bool isIn) {
        if (!isIn) return;
        testPhotonServer::RequestStoryStageBattleStart([](bool isStarted) {
            if (isStarted) ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
        });
    });
    return waitFor([] { return bool(GameManager::ins()->inGameManager()); }) ? "" : "the match does not begin";
}

// Takes the first five characters of level 1 in the order of the list. If there are fewer, the
// shorter team is sent and the server's answer decides.
Journey::Failure Journey::fieldRookies() {
    local();
    std::vector<int64_t> team;
    for (const UserCharacterPtr& character : account().userData.GetUserCharacterList())
        if (character->Level == 1 && team.size() < 5) team.push_back(character->Sn);
    // The flag is shared with the callback, since an answer may come after the wait has given up
    // and this function has returned.
    const auto isSaved = std::make_shared<bool>();
    testPhotonServer::RequestTeamEdit(1, 0, team, [isSaved](bool ok, const TeamPtr&) { *isSaved = ok; });
    return waitFor([&] { return *isSaved; }) ? "" : "the server does not take the rookies";
}

Journey::Failure Journey::dealHand(const Words& words) {
    // The board is tested again at every check of the wait, because the game goes on meanwhile and
    // the board may go with its match.
    const auto board = app().world.first<ZVInGamePlayingBlockManager>();
    if (!board || !waitFor([&] { return board && board->info.offenceBlockCtr.isSelectable; }))
        return "the player does not get to attack";
    dealSampleHand(*board, words.text);
    driver().seconds(1);
    return {};
}

}  // namespace zorvane
