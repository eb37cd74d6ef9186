/*
 * Checks that a scripted journey fails when it should, and with a useful reason. play() writes the
 * steps to a file and runs them through a journey with extra faulty steps, taking the last line
 * logged as the reason.
 */
#include "game/program/journey.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <fstream>

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/ui_text.h"

namespace zorvane {
namespace {

using testing::HasSubstr;

// With faults put in on purpose.
class FaultyJourney : public Journey {
public:
    // The script name is a placeholder, as the real file is passed to play().
    FaultyJourney() : Journey({.headless = true, .script = "given"}) {
        addSure("text", [this](const Words& key) { app(), GetUIText(key.text); });
        addSure("forge",
                [this](const Words&) { app(), account().userData.teamInfoData.SetGoodsData(GoodsId::GOLD, 7); });
        // Changes the client's goods alone, so the server's count no longer agrees.
        addSure("lose", [this](const Words&) {
            app(), account().userData.DelUserCharacterData(account().userData.GetUserCharacterList().back()->Sn);
        });
    }
};

// Why it fails; empty when it passes.
std::string play(const std::string& steps) {
    // The process id keeps test processes running side by side from sharing a file.
    const std::string file = testing::TempDir() + "/steps_" + std::to_string(getpid());
    // The temporary stream closes at the end of this statement, so the steps are on disk before
    // they are played.
    std::ofstream(file) << steps;
    std::string last;
    const engine::LogSink former = engine::setLogSink([&](engine::LogLevel, std::string_view text) { last = text; });
    const bool passed = FaultyJourney().play(file);
    engine::setLogSink(former);
    std::filesystem::remove(file);
    return passed ? "" : last;
}

TEST(JourneyTest, FailsOnAKeyWithoutAText) {
    EXPECT_EQ(play("as nobody\ntext Commodity_Button_Confirm\n"), "");
    EXPECT_THAT(play("as nobody\ntext No_Such_Key\n"), HasSubstr(":2: no text for the key No_Such_Key"));
}

TEST(JourneyTest, FailsOnAFirstStepThatComesLater) {
    EXPECT_THAT(play("as nobody\nframes 1\nseed 7\n"), HasSubstr(":3: the journey has begun already"));
}

TEST(JourneyTest, FailsWhenTheAccountsDifferAtItsEnd) {
    const std::string why = play("as newcomer\nforge\nlose\n");
    // Both differences appear in one reason, so the comparison must not stop at the first.
    EXPECT_THAT(why, HasSubstr("goods GOLD: the client has [7], the server [10000]"));
    EXPECT_THAT(why, HasSubstr(": the client has [], the server [id "));
}

}  // namespace
}  // namespace zorvane
