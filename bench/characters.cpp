// Opening or redrawing the list of all characters, and editing a team beside it, with 100 and with 1,000.

#include <benchmark/benchmark.h>

#include "engine/app/driver.h"
#include "engine/layouts/template.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/game.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/lists/popup_player_view.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/relay_raid/raid/popup_raid_team.h"

namespace zorvane {
namespace {

// The scene outside a match, with so many characters in the account.
struct Roster {
    // The member `game` is built before this body runs, so the scene and the tables are used
    // within a game that exists already.
    explicit Roster(int64_t count) {
        GameManager::ins()->SetSceneStatus(eScene_Status::OutGame);
        engine::instantiate(ZorvaneScene::SceneName_OutGame);
        const auto rows = tables().GetTableData<TABLEDATA::JCharacter>();
        // Table rows repeat once i passes their number, but serials stay unique, from 1 up to
        // count. Levels cycle through 1 to 20.
        for (int i = 0; i < count; ++i) {
            const auto character = std::make_shared<UserCharacterInfo>();
            character->ConvertUserCharacterData(
                UserCharacter{.sn = i + 1, .characterId = rows[i % rows.size()]->Id, .level = i % 20 + 1});
            account().userData.SetUserCharacterDataInLogin(character);
        }
        // Team 1 gets 1, 1, 11, 21 and team 10 gets 10, 10, 20, 30, so no number exceeds 30 and
        // the same teams fit the roster of 100 and that of 1,000.
        for (int team = 1; team <= 10; ++team) account().userData.UpdateUserTeam({team, team, team + 10, team + 20});
    }

    // Static, but a Roster must be alive, since the popup opens in its scene.
    static engine::Ref<PopupPlayerView> openList() {
        const auto list = windows().ShowPopup<PopupPlayerView>();
        list->SetData(PopupPlayerView::eMode::List);
        return list;
    }

    Game game{{.headless = true, .open = "OutGame"}};
};

void openCharacterList(benchmark::State& state) {
    const Roster roster(state.range(0));
    for (auto _ : state) {
        Roster::openList();
        // Closing and the frame after it belong to the measured time, and the next iteration opens
        // the list anew.
        windows().CloseAllPopup(true);
        engine::world().step(1 / 60.f);
    }
}
BENCHMARK(openCharacterList)->ArgName("characters")->Arg(100)->Arg(1000);

void redrawCharacterList(benchmark::State& state) {
    const Roster roster(state.range(0));
    const auto list = Roster::openList();
    // The popup stays open throughout, so this leaves out what opening costs.
    for (auto _ : state) list->Refresh();
}
BENCHMARK(redrawCharacterList)->ArgName("characters")->Arg(100)->Arg(1000);

// A tap on the raid popup's list fills a place, and another button empties it again.
void editRaidTeam(benchmark::State& state) {
    Roster roster(state.range(0));
    const auto popup = windows().ShowPopup<PopupRaidTeam>();
    popup->SetData(tables().GetTableData<TABLEDATA::JRaidStage>().front()->Id, 1);
    engine::Driver player(roster.game.app);
    // A second of play passes before the first touch, to let the popup settle.
    player.seconds(1);

    const auto cards = [&] { return static_cast<double>(popup->object().allBelow<PlayerThumbnail>().size()); };
    // The second touch happens only if the first one succeeded.
    const auto edit = [&] { return player.touch("_ListView/View/0") && player.touch("m_btnAllRemove"); };
    // One edit runs before the count, so cards made for the first use aren't taken for new ones.
    // It also shows that both buttons can be reached.
    if (!edit()) return state.SkipWithError("the list is not in sight");
    const double before = cards();
    for (auto _ : state) edit();
    // A total over all iterations, not an average: zero means that the number of cards below the
    // popup has not changed.
    state.counters["newCards"] = cards() - before;
}
BENCHMARK(editRaidTeam)->ArgName("characters")->Arg(100)->Arg(1000);

}  // namespace
}  // namespace zorvane
