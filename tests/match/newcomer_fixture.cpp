/*
 * Gives the account a team of trained characters and plays a chosen match with it to its end. The
 * characters get serials in the order of their ids, and the team is then named by these serials,
 * so training has to come first. The bench carries on with the serials after the team's.
 */
#include "tests/match/newcomer_fixture.h"

#include "engine/base/numbers.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/careful_player.h"

namespace zorvane {

namespace {

// With the serials from there on.
int train(int64_t serial, std::initializer_list<int> characters, int level) {
    int power = 0;
    // While a character's MaxLv is below the wanted level, the id moves on by one, to the promoted
    // form of the same character.
    for (int id : characters) {
        while (tables().GetCharacterData(id)->MaxLv < level) ++id;
        const auto character = std::make_shared<UserCharacterInfo>();
        character->ConvertUserCharacterData({.sn = serial++,
                                             .characterId = id,
                                             .level = level,
                                             .offenceSkillLevel = 1,
                                             .powerShootLevel = 1,
                                             .defenceSkillLevel = 1});
        account().userData.SetUserCharacterDataInLogin(character);
        power += character->BATTLE_POWER();
    }
    return power;
}

}  // namespace

int NewcomerTest::field(int level) {
    const int power = train(1, {1010133, 1020333, 1050133, 1010222, 1050422}, level);
    // The 1 to 5 in the middle are the serials that train has just given out.
    account().userData.UpdateUserTeam({1, 1, 2, 3, 4, 5, 1});
    return power;
}

int NewcomerTest::fieldWithBench(int level) {
    const int own = field(level);
    // The bench starts at serial 6, behind the five of field. Level 30 gives it level 20; level 1
    // would give 0, which the lower limit raises to 1.
    return own + train(6, {1030422, 1040222, 1020222, 1050222, 1010311, 1010411, 1020411, 1030311, 1040311, 1040411},
                       std::max(1, level * 2 / 3));
}

bool NewcomerTest::wins(eInGameRule rule, bool withCare, int seed) {
    start(rule, seed);
    turns().DoActionToggleAuto(!withCare);
    turns().DoActionToggleGameSpeed(eBattleSpeed::X4);
    CarefulPlayer hand(turns());
    EXPECT_TRUE(player.waitFor(
        [&] {
            // Runs at each check of the wait, so the careful player acts for as long as the match
            // lasts.
            if (withCare) hand.play();
            return turns().info.curGamePlayingStatus == eGamePlayingStatus::GamePlayResult;
        },
        600));
    // Both sides are asked, so a match without a loser, or one that ran out of time, is no win.
    return guests().info.isLose && !home().info.isLose;
}

std::optional<int> NewcomerTest::matchesAsked() {
    const char* asked = std::getenv("MATCH_SEEDS");
    return asked ? engine::parseNumber<int>(asked) : std::nullopt;
}

}  // namespace zorvane
