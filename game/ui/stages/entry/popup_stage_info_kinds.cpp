/*
 * Lets one entry popup serve seven kinds of stage by keeping their differences in a table. kind()
 * finds the row for curStageType, which names the panel, the goods to pay with, the start handler
 * and two server requests. Entering a match takes both requests in order: battleIn names the team
 * and stage, and battleStart follows once that has succeeded. The small functions above the table
 * bring requests of different shapes to one signature.
 */
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_scene.h"
#include "game/match/timing/zv_in_game_timer.h"
#include "game/net/requests/away_requests.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/trial_requests.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/stages/entry/popup_stage_info.h"

namespace zorvane {

using namespace testPhotonServer;

namespace {

// The wait between a refused underground entry and the return to the lobby.
constexpr float kSecondsUntilLobby = 1;

// Wraps fixed goods in a function, so that they fit the same table field as challengeTicket, which
// has to look at the account.
template <GoodsId goods>
GoodsId always() {
    return goods;
}

GoodsId challengeTicket() {
    // Free tickets go first: with one or more held the answer is the free kind, with none the
    // other. The answer can change as tickets are spent, so it is worked out at each call.
    return heldGoods(GoodsId::FREE_CHALLENGE_TICKET) > 0 ? GoodsId::FREE_CHALLENGE_TICKET : GoodsId::CHALLENGE_TICKET;
}

// The stage id is dropped because these requests take only a callback; the battle-in request has
// already named the stage.
template <auto request>
void startReserved(int, OnSuccess done) {
    request(std::move(done));
}

template <auto request>
void startTrial(int stageId, OnSuccess done) {
    // The reply carries a number besides the success flag. It is dropped here to fit OnSuccess.
    request(stageId, [done](bool ok, int) { done(ok); });
}

void teamChallengeStart(int stageId, OnSuccess done) {
    // Relies on RequestTeamChallengeBattleIn having set isUsePaidTicket. Working it out afresh
    // here could give another answer if the number of free tickets had changed in between.
    RequestTeamChallengeBattleStart(stageId, GameManager::ins()->isUsePaidTicket, [done](bool ok, int) { done(ok); });
}

}  // namespace

const PopupStageInfo::Kind& PopupStageInfo::kind() const {
    // The table is static, so the reference that kind() returns stays valid after the call.
    static constexpr Kind kKinds[] = {
        {.type = eStageType::Story,
         .panel = "Panel_Story",
         .mode = ContentMode::STORY_MODE,
         .goods = always<GoodsId::SHOES>,
         .start = &PopupStageInfo::OnClickGameStart,
         .battleIn = &PopupStageInfo::RequestStoryBattleIn,
         .battleStart = startReserved<RequestStoryStageBattleStart>},
        {.type = eStageType::SubStory,
         .panel = "Panel_Story",
         .mode = ContentMode::SUB_STORY_MODE,
         .goods = always<GoodsId::SHOES>,
         .start = &PopupStageInfo::OnClickGameStart,
         .battleIn = &PopupStageInfo::RequestSubStoryBattleIn,
         .battleStart = startReserved<RequestSubStoryStageBattleStart>},
        {.type = eStageType::Weekly,
         .panel = "Panel_Weekly",
         .mode = ContentMode::WEEKLY_GAME_MODE,
         .goods = always<GoodsId::WEEKLY_TICKET>,
         .greysWithoutGoods = true,
         .start = &PopupStageInfo::OnClickWeeklyStart,
         .battleIn = &PopupStageInfo::RequestChallengeWeeklyBattleIn,
         .battleStart = startTrial<RequestChallengeDailyBattleStart>},
        {.type = eStageType::Tower,
         .panel = "Panel_ChallengeTower",
         .mode = ContentMode::CHALLENGE_TOWER_MODE,
         .goods = always<GoodsId::TOWER_TICKET>,
         .greysWithoutGoods = true,
         .start = &PopupStageInfo::OnClickChallengeTowerBattleStart,
         .battleIn = &PopupStageInfo::RequestChallengeTowerBattleIn,
         .battleStart = startTrial<RequestChallengeTowerBattleStart>},
        {.type = eStageType::Away,
         .panel = "Panel_AwayGame",
         .mode = ContentMode::AWAY_GAME_MODE,
         .goods = always<GoodsId::SHOES>,
         .start = &PopupStageInfo::OnClickAwayGameBattleStart,
         .battleIn = &PopupStageInfo::RequestAwayGameBattleIn,
         .battleStart = startReserved<RequestAwayGameBattleStart>},
        {.type = eStageType::UnderGround,
         .panel = "Panel_MonthlyTower",
         .mode = ContentMode::UNDERGROUND_MODE,
         .goods = always<GoodsId::SHOES>,
         .greysWithoutGoods = true,
         .start = &PopupStageInfo::OnClickUnderGroundBattleStart,
         .battleIn = &PopupStageInfo::RequestUnderGroundBattleIn,
         .battleStart = startTrial<RequestUnderGroundBattleStart>},
        {.type = eStageType::TeamChallenge,
         .panel = "Panel_TeamChallenge",
         .mode = ContentMode::TEAM_CHALLENGE_MODE,
         .goods = challengeTicket,
         .start = &PopupStageInfo::OnClickTeamChallengeStart,
         .battleIn = &PopupStageInfo::RequestTeamChallengeBattleIn,
         .battleStart = teamChallengeStart},
    };
    const Kind* found = std::ranges::find(kKinds, curStageType, &Kind::type);
    // A new stage type needs a row in the table before the popup can be used for it; without one,
    // each call of kind() throws.
    if (found == std::end(kKinds)) throw std::logic_error("the entry popup has no such kind of stage");
    return *found;
}

void PopupStageInfo::RequestStoryBattleIn(OnSuccess done) const {
    testPhotonServer::RequestStoryStageBattleIn(teamSelectIndex, static_cast<int>(m_stage.id), done);
}

void PopupStageInfo::RequestSubStoryBattleIn(OnSuccess done) const {
    testPhotonServer::RequestSubStoryStageBattleIn(teamSelectIndex, static_cast<int>(m_stage.id), done);
}

void PopupStageInfo::RequestChallengeWeeklyBattleIn(OnSuccess done) const {
    // The weekly stage goes through the daily challenge's requests, here and in its battleStart.
    testPhotonServer::RequestChallengeDailyBattleIn(teamSelectIndex, static_cast<int>(m_stage.id), done);
}

void PopupStageInfo::RequestChallengeTowerBattleIn(OnSuccess done) const {
    // The namespace must be written out: this method has the same name as the request, and a plain
    // call would find the method instead.
    testPhotonServer::RequestChallengeTowerBattleIn(teamSelectIndex, static_cast<int>(m_stage.id), done);
}

void PopupStageInfo::RequestAwayGameBattleIn(OnSuccess done) const {
    // This request takes the stage id first and the team second, the reverse of the others, and
    // the id is passed without a cast to int.
    testPhotonServer::RequestAwayGameBattleIn(m_stage.id, teamSelectIndex, done);
}

// A refusal may mean that the stadium was reset, which leaves the window behind the popup out of date.
void PopupStageInfo::RequestUnderGroundBattleIn(OnSuccess done) const {
    // The caller hears of the refusal first, so the popup can stop waiting before the scene
    // changes. The delayed step captures nothing and so does not depend on the popup still being
    // there.
    testPhotonServer::RequestUnderGroundBattleIn(teamSelectIndex, static_cast<int>(m_stage.id), [done](bool ok, int) {
        done(ok);
        if (ok) return;
        ZVInGameTimer::Delay(kSecondsUntilLobby, [] {
            windows().SetLobbyWindow();
            ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
        });
    });
}

void PopupStageInfo::RequestTeamChallengeBattleIn(OnSuccess done) const {
    // Settled before the request is sent, so that both steps speak of the same ticket. With two
    // free tickets held it is false; with none it is true.
    GameManager::ins()->isUsePaidTicket = challengeTicket() == GoodsId::CHALLENGE_TICKET;
    testPhotonServer::RequestTeamChallengeBattleIn(teamSelectIndex, static_cast<int>(m_stage.id), done);
}

}  // namespace zorvane
