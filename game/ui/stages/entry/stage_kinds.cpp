/*
 * Maps each kind of stage in the table to its constants and functions, so that the entry popup can
 * treat them alike. stageKind finds the row by its type, and the row then supplies the panel, the
 * mode, the goods, the checks and the two battle requests. The functions above the table bring
 * requests with different parameters into two common shapes: team, id and callback for battleIn,
 * id and callback for battleStart. The team challenge also shares a flag in GameManager, so its
 * battleIn has to run before its battleStart.
 */
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_scene.h"
#include "game/match/timing/zv_in_game_timer.h"
#include "game/net/requests/away_requests.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/trial_requests.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/stages/entry/entry_stage.h"

namespace zorvane {

using namespace testPhotonServer;

namespace {

constexpr float kSecondsUntilLobby = 1;

// Wraps a constant in a function, so that the goods field can hold a fixed answer as well as
// challengeTicket, whose answer changes with what the player holds.
template <GoodsId goods>
GoodsId always() {
    return goods;
}

GoodsId challengeTicket() {
    return heldGoods(GoodsId::FREE_CHALLENGE_TICKET) > 0 ? GoodsId::FREE_CHALLENGE_TICKET : GoodsId::CHALLENGE_TICKET;
}

StartChecks checksWithShoes(const EntryStage& stage, TeamPtr team) {
    return entryChecks(team, {hasShoes(stage.shoes)});
}

// The server alone judges the goods.
StartChecks checksWithoutGoods(const EntryStage&, TeamPtr team) { return entryChecks(team); }

// The ticket comes behind the common checks, so a player with a full inventory and no ticket hears
// of the inventory first.
StartChecks weeklyChecks(const EntryStage&, TeamPtr team) {
    return entryChecks(team, {hasOne(GoodsId::WEEKLY_TICKET, "Challenge_WeeklyDiffiuclt_NotEnoughPlayCount")});
}

// It uses up a ticket, so it needs no room for one.
StartChecks awayChecks(const EntryStage& stage, TeamPtr team) {
    return {hasMembers(team), hasCharacterRoom(), hasEquipmentRoom(), hasShoes(stage.shoes)};
}

// The kind of ticket is settled when the list is built; the number held is read again when the
// check runs.
StartChecks teamChallengeChecks(const EntryStage&, TeamPtr team) {
    return entryChecks(team, {hasOne(challengeTicket(), "ToastMsg_NotEnoughTeamChallengeTicket")});
}

// Narrows the id to an int, so this suits only modes whose ids are table rows that fit one.
template <auto request>
void inByRow(int teamNo, int64_t stageId, OnSuccess done) {
    request(teamNo, static_cast<int>(stageId), std::move(done));
}

// Here the id is a ticket's serial number. It stays 64 bits wide and goes first in the request.
void awayIn(int teamNo, int64_t ticketSn, OnSuccess done) { RequestAwayGameBattleIn(ticketSn, teamNo, done); }

// A refusal may mean that the stadium was reset, which leaves the window behind the popup out of date.
void underGroundIn(int teamNo, int64_t floorId, OnSuccess done) {
    RequestUnderGroundBattleIn(teamNo, static_cast<int>(floorId), [done](bool ok, int) {
        done(ok);
        if (ok) return;
        // The caller hears of the refusal first, and the lobby follows a second later. The lobby
        // window is set before the scene changes.
        ZVInGameTimer::Delay(kSecondsUntilLobby, [] {
            windows().SetLobbyWindow();
            ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
        });
    });
}

void teamChallengeIn(int teamNo, int64_t stageId, OnSuccess done) {
    // Stored now because teamChallengeStart sends it later. With one free ticket held the flag is
    // false; worked out again once that count had dropped to 0, it would come out true.
    GameManager::ins()->isUsePaidTicket = challengeTicket() == GoodsId::CHALLENGE_TICKET;
    inByRow<RequestTeamChallengeBattleIn>(teamNo, stageId, std::move(done));
}

// Drops the stage id, as these requests take nothing but the callback.
template <auto request>
void startReserved(int, OnSuccess done) {
    request(std::move(done));
}

// Unlike startReserved it sends the stage id. The reply's number is dropped, since OnSuccess takes
// only the outcome.
template <auto request>
void startTrial(int stageId, OnSuccess done) {
    request(stageId, [done](bool ok, int) { done(ok); });
}

void teamChallengeStart(int stageId, OnSuccess done) {
    RequestTeamChallengeBattleStart(stageId, GameManager::ins()->isUsePaidTicket, [done](bool ok, int) { done(ok); });
}

// Designated initializers must follow the order in which StageKind declares its fields, and a
// field left out keeps its default. The table is constexpr, so whatever depends on the player has
// to sit behind a function.
constexpr StageKind kKinds[] = {
    {.type = eStageType::Story,
     .panel = "Panel_Story",
     .mode = ContentMode::STORY_MODE,
     .goods = always<GoodsId::SHOES>,
     .checks = checksWithShoes,
     .battleIn = inByRow<RequestStoryStageBattleIn>,
     .battleStart = startReserved<RequestStoryStageBattleStart>},
    {.type = eStageType::SubStory,
     .panel = "Panel_Story",
     .mode = ContentMode::SUB_STORY_MODE,
     .goods = always<GoodsId::SHOES>,
     .checks = checksWithShoes,
     .battleIn = inByRow<RequestSubStoryStageBattleIn>,
     .battleStart = startReserved<RequestSubStoryStageBattleStart>},
    {.type = eStageType::Weekly,
     .panel = "Panel_Weekly",
     .mode = ContentMode::WEEKLY_GAME_MODE,
     .goods = always<GoodsId::WEEKLY_TICKET>,
     .greysWithoutGoods = true,
     .checks = weeklyChecks,
     .battleIn = inByRow<RequestChallengeDailyBattleIn>,
     .battleStart = startTrial<RequestChallengeDailyBattleStart>},
    {.type = eStageType::Tower,
     .panel = "Panel_ChallengeTower",
     .mode = ContentMode::CHALLENGE_TOWER_MODE,
     .goods = always<GoodsId::TOWER_TICKET>,
     .greysWithoutGoods = true,
     .checks = checksWithoutGoods,
     .battleIn = inByRow<RequestChallengeTowerBattleIn>,
     .battleStart = startTrial<RequestChallengeTowerBattleStart>},
    {.type = eStageType::Away,
     .panel = "Panel_AwayGame",
     .mode = ContentMode::AWAY_GAME_MODE,
     .goods = always<GoodsId::SHOES>,
     .checks = awayChecks,
     .battleIn = awayIn,
     .battleStart = startReserved<RequestAwayGameBattleStart>},
    {.type = eStageType::UnderGround,
     .panel = "Panel_MonthlyTower",
     .mode = ContentMode::UNDERGROUND_MODE,
     .goods = always<GoodsId::SHOES>,
     .greysWithoutGoods = true,
     .checks = checksWithoutGoods,
     .battleIn = underGroundIn,
     .battleStart = startTrial<RequestUnderGroundBattleStart>},
    {.type = eStageType::TeamChallenge,
     .panel = "Panel_TeamChallenge",
     .mode = ContentMode::TEAM_CHALLENGE_MODE,
     .goods = challengeTicket,
     .checks = teamChallengeChecks,
     .battleIn = teamChallengeIn,
     .battleStart = teamChallengeStart},
};

}  // namespace

// The reference points into the static table, so callers may keep it.
const StageKind& stageKind(eStageType type) {
    const StageKind* kind = std::ranges::find(kKinds, type, &StageKind::type);
    // Without this a type that has no row would read past the end of the table.
    if (kind == std::end(kKinds)) throw std::logic_error("the entry popup has no such kind of stage");
    return *kind;
}

}  // namespace zorvane
