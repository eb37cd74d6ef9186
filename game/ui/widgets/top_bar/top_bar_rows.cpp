/*
 * Decides what the top bar shows over a given window: title, four counters, slide and what is
 * closed. A constant table holds a row for each window with a look of its own, and topBarRow
 * copies out the matching row or makes up a default one. The rows share a few counter sets that
 * besideMoney builds at compile time. Nothing here changes at run time, so calls may come in any
 * order, and the title ids point at string literals that outlive the copies.
 */
#include "game/ui/widgets/top_bar/top_bar_rows.h"
#include "game/ui/framework/window_names.h"

#include <algorithm>

namespace zorvane {

namespace {

using enum EWINDOW_NAME;
using enum TopBarRow::Closed;
using enum TopBarRow::Slide;
using Counter = TopBarRow::Counter;
using Counters = TopBarRow::Counters;
using G = GoodsId;

// The place next to gold is the first parameter although it comes second in the array, so a caller
// who fills only that one need not name the other. besideMoney({G::SHOES, true}) gives {NONE,
// SHOES, GOLD, BLUE_GEM}, the last three with links.
constexpr Counters besideMoney(Counter second = {}, Counter first = {}) {
    return {first, second, {G::GOLD, true}, {G::BLUE_GEM, true}};
}

constexpr Counters kUsual = besideMoney({G::SHOES, true});
constexpr Counters kMoney = besideMoney();
constexpr Counters kClub = besideMoney({G::GUILD_COIN});
constexpr Counters kFriends = besideMoney({G::FRIEND_POINT});
// Takes all four places, so gold and gems are not among the counters here.
constexpr Counters kPassion = {{{G::LEGEND_PASSION}, {G::HERO_PASSION}, {G::HIGH_PASSION}, {G::NORMAL_PASSION}}};

// A row that leaves out the last value closes Nothing. Rows may stand in any order, but a second
// row for the same window would never be reached. EquipNodeMapWindow spells its counters out
// because besideMoney would give gold and gems their links.
constexpr TopBarRow kRows[] = {
    {ChallengeWindow, "Lobby_Menu_Challenge", kUsual, In},
    {CompetitionWindow, "Lobby_Menu_Championship", kUsual, In},
    {StoryWindow, "Commodity_TopBar_StoryMode", kUsual, In},
    {StoryMapSelectWindow, "Commodity_TopBar_SelectWorld", kUsual, Stays},
    {TeamWindow, "Commodity_TopBar_Team_Manager", kUsual, In},
    {TeamWindow_League, "Commodity_TopBar_DefenceTeam", besideMoney({G::LEAGUE_TICKET, true}), In},
    {GachaWindow, "Commodity_TopBar_Gacha", kUsual, In, Bag},
    {GachaResultWindow, "", {}, Out, Bag},
    {WeeklyWindow, "Commodity_TopBar_WeeklyGame", besideMoney({G::WEEKLY_TICKET}), In},
    {WeeklyDifficultWindow, "Commodity_TopBar_WeeklyGame", besideMoney({G::WEEKLY_TICKET}), In},
    {TowerWindow, "Commodity_TopBar_ChallengeTower", besideMoney({G::TOWER_TICKET}), In},
    {MissionWindow, "Commodity_TopBar_Mission", kUsual, In},
    {ShopWindow, "Commodity_TopBar_Shop", kUsual, In},
    {FriendWindow, "Commodity_TopBar_Friends", kFriends, Stays},
    {CollectionWindow, "Commodity_TopBar_CollectionBook", kUsual, In},
    {CollectionCharWindow, "Commodity_TopBar_Player_Info", kUsual, In},
    {LeagueWindow, "Commodity_TopBar_MainLeague", besideMoney({G::LEAGUE_TICKET, true}, {G::LEAGUE_COIN}), Stays},
    {AwayWindow, "AwayGame_Title", kUsual, In},
    {ClubWindow, "Commodity_TopBar_Club", kClub, Stays},
    {ClubMissionWindow, "Club_Mission", kClub, Stays},
    {ClubBattleWindow, "Commodity_TopBar_ClubBattle", kClub, Stays},
    {TeamWindow_ClubBattle, "Commodity_TopBar_DefenceTeam", kClub, Stays},
    {SubStoryWindow, "Commodity_TopBar_SubStory", kUsual, In},
    {RelayGameWindow, "Commodity_TopBar_RelayGame", kPassion, In},
    {RaidWindow, "Commodity_TopBar_Raid", kUsual, In},
    {Common_EquipProduct, "Commodity_TopBar_Equip_Production", kMoney, Stays, BagAndMail},
    {Common_EquipLevelUp, "Commodity_TopBar_Equip_LevelUp", kMoney, Stays, BagAndMail},
    {Common_EquipReinforce, "Commodity_TopBar_Equip_Reinforce", kMoney, Stays, BagAndMail},
    {PlayerWindow, "Commodity_TopBar_Player_Info", kUsual, In},
    {AwayExchangWindow, "AwayGame_Ticket_Exchange_Title", kUsual, In, BagAndMail},
    {ArbeitWindow, "Commodity_TopBar_Arbeit", kFriends, In},
    {AthleticWindow, "Commodity_TopBar_Athletic", kUsual, In},
    {MonthlyTowerWindow, "Challenge_UndergroundStadium_Title", besideMoney({G::SHOES}), In},
    {SubQuestWindow, "Commodity_TopBar_SubQuest", besideMoney({G::SHOES}), In},
    {TeamChallengeWindow, "Commodity_TopBar_TeamChallenge", kMoney, In},
    {EquipNodeMapWindow, "PrivateEquip_OpenAbility_Title", {{{}, {}, {G::GOLD}, {G::BLUE_GEM}}}, In, BagAndMail},
    {SecretShopWindow, "SecretShop_Title", kFriends, In},
    {GoldenPassWindow, "Commodity_TopBar_GoldenPass", kUsual, In},
    {LockerRoomWindow, "Commodity_TopBar_LockerRoom", kMoney, In},
    {GuideMissionWindow, "Commodity_TopBar_GuideMission_1", kUsual, Stays},
};

}  // namespace

TopBarRow topBarRow(EWINDOW_NAME window) {
    const auto own = std::ranges::find(kRows, window, &TopBarRow::window);
    // A window without a row keeps the title and gets the usual counters. It slides In only if
    // isLobby holds, and that compares enum values, so the place of a new name within EWINDOW_NAME
    // matters.
    return own != std::end(kRows) ? *own : TopBarRow{window, "", kUsual, isLobby(window) ? In : Stays};
}

}  // namespace zorvane
