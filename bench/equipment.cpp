// A tap on a material in the level-up window, with few items and with many.

#include <benchmark/benchmark.h>

#include "engine/app/driver.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/program/local_game.h"
#include "game/ui/equipment/growth/common_equip_level_up.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"

namespace zorvane {
namespace {

// Gives a newcomer many copies of one item, opens the level-up window for the first of them and
// clicks a material card repeatedly. The card is looked up once and its handler called directly,
// so neither the search nor the touch is measured.
void tapMaterial(benchmark::State& state) {
    constexpr int kItem = 11101, kFirstSerial = 1000;
    LocalGame local({.headless = true}, 1);
    if (!local.enterAs(LocalGame::Sample::Newcomer)) return state.SkipWithError("the log-in does not end in the lobby");
    zvUserData& user = account().userData;
    // Serials run from 1000, so 200 items end at 1199; the window below levels up 1000.
    for (int i = 0; i < state.range(0); ++i)
        user.CreateEquipment(UserEquipItem{.sn = kFirstSerial + i, .itemId = kItem, .level = 1});
    const auto window = windows().PushWindow<Common_EquipLevelUp>();
    window->SetData(user.GetUserEquipmentItem(kFirstSerial));

    const auto cards = [&] { return static_cast<double>(window->object().allBelow<EquipThumbnail>().size()); };
    const double before = cards();
    const auto card = engine::Driver(local.game.app).find("m_ScrollView/View/0")->get<EquipThumbnail>();
    for (auto _ : state) card->OnClickThumb();
    // The growth over all iterations together; zero means that clicking leaves the number of cards
    // as it was.
    state.counters["newCards"] = cards() - before;
}
BENCHMARK(tapMaterial)->ArgName("items")->Arg(200)->Arg(2000);

}  // namespace
}  // namespace zorvane
