/*
 * Gives the entry popup what differs between kinds of stage: panel, mode, price, start button and
 * the way to the server. After the checks, requestBattle calls the kind's battleIn, which asks to
 * enter; an accepted entry leads to a second request that starts the battle, and its acceptance
 * leads to enterMatch. Answers pass through onceAccepted, which goes on only while the popup lives
 * and otherwise forgets the entry and unlocks the popup if it is still there. curStageType has to
 * be set before any of this, for it selects the row.
 */
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/match/timing/zv_in_game_timer.h"
#include "game/net/requests/away_requests.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/trial_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"

namespace zorvane {

using namespace testPhotonServer;

namespace {

constexpr float kSecondsUntilLobby = 1;

// Gives a fixed price the same callable form as challengeTicket, whose answer is worked out at
// each call.
template <GoodsId goods>
GoodsId always() {
    return goods;
}

}  // namespace

const PopupStageInfo::Kind& PopupStageInfo::kind() const {
    // Static, so the returned reference outlives the call. The initialisers must keep the order in
    // which Kind declares its fields, and a field left out takes its default.
    static constexpr Kind kKinds[] = {
        {.type = eStageType::Story,
         .panel = "Panel_Story",
         .mode = ContentMode::STORY_MODE,
         .goods = always<GoodsId::SHOES>,
         .start = &PopupStageInfo::OnClickGameStart,
         .battleIn = &PopupStageInfo::RequestStoryBattleIn},
        {.type = eStageType::SubStory,
         .panel = "Panel_Story",
         .mode = ContentMode::SUB_STORY_MODE,
         .goods = always<GoodsId::SHOES>,
         .start = &PopupStageInfo::OnClickGameStart,
         .battleIn = &PopupStageInfo::RequestSubStoryBattleIn},
        {.type = eStageType::Weekly,
         .panel = "Panel_Weekly",
         .mode = ContentMode::WEEKLY_GAME_MODE,
         .goods = always<GoodsId::WEEKLY_TICKET>,
         .greysWithoutGoods = true,
         .start = &PopupStageInfo::OnClickWeeklyStart,
         .battleIn = &PopupStageInfo::RequestChallengeWeeklyBattleIn},
        {.type = eStageType::Tower,
         .panel = "Panel_ChallengeTower",
         .mode = ContentMode::CHALLENGE_TOWER_MODE,
         .goods = always<GoodsId::TOWER_TICKET>,
         .greysWithoutGoods = true,
         .start = &PopupStageInfo::OnClickChallengeTowerBattleStart,
         .battleIn = &PopupStageInfo::RequestChallengeTowerBattleIn},
        {.type = eStageType::Away,
         .panel = "Panel_AwayGame",
         .mode = ContentMode::AWAY_GAME_MODE,
         .goods = always<GoodsId::SHOES>,
         .start = &PopupStageInfo::OnClickAwayGameBattleStart,
         .battleIn = &PopupStageInfo::RequestAwayGameBattleIn},
        {.type = eStageType::UnderGround,
         .panel = "Panel_MonthlyTower",
         .mode = ContentMode::UNDERGROUND_MODE,
         .goods = always<GoodsId::SHOES>,
         .greysWithoutGoods = true,
         .start = &PopupStageInfo::OnClickUnderGroundBattleStart,
         .battleIn = &PopupStageInfo::RequestUnderGroundBattleIn},
        {.type = eStageType::TeamChallenge,
         .panel = "Panel_TeamChallenge",
         .mode = ContentMode::TEAM_CHALLENGE_MODE,
         .goods = challengeTicket,
         .start = &PopupStageInfo::OnClickTeamChallengeStart,
         .battleIn = &PopupStageInfo::RequestTeamChallengeBattleIn},
    };
    // Rows are found by type and not by position, so their order is free, but a new eStageType
    // needs a row here or the first call to kind() throws.
    const Kind* found = std::ranges::find(kKinds, curStageType, &Kind::type);
    if (found == std::end(kKinds)) throw std::logic_error("the entry popup has no such kind of stage");
    return *found;
}

void PopupStageInfo::RequestStoryBattleIn() {
    RequestStoryStageBattleIn(teamSelectIndex, stageId(), onceAccepted([this] { ReceiveStoryBattleIn(); }));
}

void PopupStageInfo::RequestStoryBattleStart() {
    RequestStoryStageBattleStart(onceAccepted([this] { ReceiveStoryBattleStart(); }));
}

void PopupStageInfo::ReceiveStoryBattleStart() {
    // Set before enterMatch, which closes the popup that holds isRePlayDialog. In a series the
    // result is false even when the replay was asked for.
    ZorvaneApplication::Instance()->isRepeatDialog = isRePlayDialog && !GameManager::ins()->isRepeatBattle;
    enterMatch();
}

void PopupStageInfo::RequestSubStoryBattleIn() {
    RequestSubStoryStageBattleIn(teamSelectIndex, stageId(), onceAccepted([this] { ReceiveSubStoryBattleIn(); }));
}

void PopupStageInfo::RequestSubStoryBattleStart() {
    RequestSubStoryStageBattleStart(onceAccepted([this] { ReceiveSubStoryBattleStart(); }));
}

engine::Action<bool, int> PopupStageInfo::enteringTrial() {
    // Drops the number that comes with a trial's answer, since onceAccepted takes only the success
    // flag. The popup is held from the moment this is called, not from when the answer comes.
    return [answered = onceAccepted([this] { enterMatch(); })](bool ok, int) { answered(ok); };
}

void PopupStageInfo::RequestChallengeWeeklyBattleIn() {
    // Wrapped in a lambda so that the second request is built and sent only after the first is
    // accepted; sent side by side, a battle could start without an entry.
    const auto start = [this] { RequestChallengeDailyBattleStart(stageId(), enteringTrial()); };
    RequestChallengeDailyBattleIn(teamSelectIndex, stageId(), onceAccepted(start));
}

void PopupStageInfo::RequestChallengeTowerBattleIn() {
    const auto start = [this] { RequestChallengeTowerBattleStart(stageId(), enteringTrial()); };
    // The namespace is needed: inside the class the bare name finds this method, which takes no
    // arguments, before the free function. The same holds for the away, underground and team
    // challenge requests.
    testPhotonServer::RequestChallengeTowerBattleIn(teamSelectIndex, stageId(), onceAccepted(start));
}

void PopupStageInfo::RequestAwayGameBattleIn() {
    const auto enter = [this] {
        // The ticket is stored only after both requests are accepted, and before enterMatch closes
        // the popup. as() gives null for another kind, so m_stage must hold an away game here.
        account().userData.curAwayGameTicketData = m_stage.as<AwayGame>()->ticket;
        enterMatch();
    };
    const auto start = [this, enter] { RequestAwayGameBattleStart(onceAccepted(enter)); };
    testPhotonServer::RequestAwayGameBattleIn(m_stage.id, teamSelectIndex, onceAccepted(start));
}

// A refusal may mean that the stadium was reset, which leaves the window behind the popup out of date.
void PopupStageInfo::RequestUnderGroundBattleIn() {
    const OnSuccess answered = onceAccepted([this] { RequestUnderGroundBattleStart(stageId(), enteringTrial()); });
    testPhotonServer::RequestUnderGroundBattleIn(
        teamSelectIndex, stageId(), [popup = engine::Ref<PopupStageInfo>(this), answered](bool ok, int) {
            // Must run before the lock below, because on a refusal it unlocks the popup; in the
            // other order the start button would work again during the delay. A refusal of the
            // later start request does not come through here: it unlocks the popup and leaves the
            // player where they are.
            answered(ok);
            if (ok) return;
            if (popup) popup->waitForServer(true);  // no second try on the way to the lobby
            // Captures nothing of the popup, so the move to the lobby happens even if the popup is
            // closed within that second.
            ZVInGameTimer::Delay(kSecondsUntilLobby, [] {
                windows().SetLobbyWindow();
                ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
            });
        });
}

void PopupStageInfo::RequestTeamChallengeBattleIn() {
    // Read once and kept for the start request, which is sent after the first answer: asking
    // challengeTicket again then could name another ticket than the one recorded here.
    const bool isPaid = GameManager::ins()->isUsePaidTicket = challengeTicket() == GoodsId::CHALLENGE_TICKET;
    const auto start = [this, isPaid] { RequestTeamChallengeBattleStart(stageId(), isPaid, enteringTrial()); };
    testPhotonServer::RequestTeamChallengeBattleIn(teamSelectIndex, stageId(), onceAccepted(start));
}

}  // namespace zorvane
