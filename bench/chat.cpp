// 2,000 messages that arrive while the chat popup shows so many lines already.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "engine/app/driver.h"
#include "game/program/local_game.h"
#include "game/ui/community/chat/zv_chat_manager.h"

namespace zorvane {
namespace {

// Enters the lobby as a newcomer, opens the chat and hands the same message to the chat manager
// again and again. The first `lines` messages are sent before timing starts, so the loop measures
// an arrival on top of that backlog. The game lives in an inner block, which ends it before its
// settings folder is removed.
void chatMessage(benchmark::State& state) {
    const std::string folder = std::filesystem::temp_directory_path() / ("chat_" + std::to_string(getpid()));
    {
        LocalGame local({.headless = true, .settings = folder}, 1);
        engine::Driver player(local.game.app);
        // Each step runs only if the one before it succeeded.
        const bool isOpen = local.enterAs(LocalGame::Sample::Newcomer) && player.touch("chatIconMenu") &&
                            player.waitFor([&] { return player.shown("ListItem2"); });
        if (!isOpen) throw std::runtime_error("the chat does not open");
        const auto arrive = [] {
            zvChatManager::Instance()->OnGetMessages("channel_1", {"1"},
                                                     {R"({"m_ChatType":3,"m_Text":"Nice catch!"})"});
        };
        for (int line = 0; line < state.range(0); ++line) arrive();
        for (auto _ : state) arrive();
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(chatMessage)->ArgName("lines")->Arg(50)->Arg(5000)->Iterations(2000);

}  // namespace
}  // namespace zorvane
