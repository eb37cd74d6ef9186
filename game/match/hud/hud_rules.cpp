/*
 * Keeps one table row per game rule with the score board, the supporters, the intro and the way
 * out, so that the HUD can read its differences instead of branching on the rule. The rows are put
 * together from the shared intro and way-out constants, and hudRule finds the row. The table is
 * fixed at compile time and holds no state.
 */
#include "game/match/hud/hud_rules.h"

#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"

namespace zorvane {

namespace {

using enum eInGameRule;
using enum HudRule::Supporters;

// Binds a layout name to the notice function for one widget class. The two are given separately,
// so the class has to fit the layout; kStory and kSubStory share a class and differ in layout.
template <class Variant>
constexpr HudRule::Intro intro(std::string_view layout, float time = 3) {
    return {layout, &ZVInGameUIIntroObject::DoShowNotice<Variant>, time};
}

constexpr auto kStory = intro<ZVInGameUIIntro_Story>("ZVInGameUIIntro_Story");
// Serves the team challenge as well as the sub story, so a change here shows in both.
constexpr auto kSubStory = intro<ZVInGameUIIntro_Story>("ZVInGameUIIntro_SubStory");
// Shared by the tower and the underground.
constexpr auto kFloor = intro<ZVInGameUIIntro_Challenge>("ZVInGameUIIntro_Challenge_Infinite");
constexpr auto kDaily = intro<ZVInGameUIIntro_Challenge>("ZVInGameUIIntro_Challenge");
// Shared by the main league, the away game and the friend battle.
constexpr auto kVersus = intro<ZVInGameUIIntro_VS>("ZVInGameUIIntro_Competition");
constexpr auto kRaid = intro<ZVInGameUIIntro_Raid>("ZVInGameUIIntro_Raid");
constexpr auto kClub = intro<ZVInGameUIIntro_Club>("ZVInGameUIIntro_Club", 4);
constexpr auto kAthletic = intro<ZVInGameUIIntro_Athletic>("ZVInGameUIIntro_Athletic", 4);

// The leave entries are member pointers, to be called on a ZVInGameManager. Flags not named stay
// false: kToLeague asks again but doesn't end the repeat dialog, and kToRelay does neither.
constexpr HudRule::WayOut kToLobby{.leave = &ZVInGameManager::DoMoveSceneLobby, .endsRepeatDialog = true};
constexpr HudRule::WayOut kToWindows{.leave = &ZVInGameManager::DoMoveOutGame, .endsRepeatDialog = true};
constexpr HudRule::WayOut kToLeague{.leave = &ZVInGameManager::DoMoveCompetition, .asksAgain = true};
constexpr HudRule::WayOut kToRelay{.leave = &ZVInGameManager::DoMoveRelayGame};

// clang-format off
constexpr HudRule kRules[] = {
    {NONE,                         "NormalInfo",   Cheering, {},        kToLobby},
    {INGAME_STORY,                 "NormalInfo",   Cheering, kStory,    kToLobby},
    {INGAME_SUB_STORY,             "NormalInfo",   Cheering, kSubStory, kToLobby},
    {INGAME_TEAM_CHALLENGE,        "RaidInfo",     Silent,   kSubStory, kToLobby},
    {INGAME_CHALLENGE_TOWER,       "NormalInfo",   Cheering, kFloor,    kToWindows},
    {INGAME_CHALLENGE_DailyBattle, "NormalInfo",   Cheering, kDaily,    kToLobby},
    {INGAME_CHALLENGE_UNDERGROUND, "NormalInfo",   Cheering, kFloor,    kToWindows},
    {INGAME_MAINLEAGUE,            "NormalInfo",   Cheering, kVersus,   kToLeague},
    {INGAME_AWAYGAME,              "NormalInfo",   Cheering, kVersus,   kToLobby},
    {INGAME_FRIENDBATTLE,          "NormalInfo",   Cheering, kVersus,   kToLobby},
    {INGAME_RELAYGAME,             "NormalInfo",   Cheering, {},        kToRelay},
    {INGAME_RAID,                  "RaidInfo",     None,     kRaid,     kToLobby},
    {INGAME_CLUBBATTLE,            "NormalInfo",   Cheering, kClub,     kToLobby},
    {INGAME_ATHLETIC,              "AthleticInfo", None,     kAthletic, kToLobby},
};
// clang-format on

}  // namespace

const HudRule& hudRule(eInGameRule rule) {
    const auto row = std::ranges::find(kRules, rule, &HudRule::rule);
    // A rule without a row gets the first one, so the NONE row has to stay at the top. The
    // reference points into the fixed table and stays valid.
    return row == std::end(kRules) ? kRules[0] : *row;
}

}  // namespace zorvane
