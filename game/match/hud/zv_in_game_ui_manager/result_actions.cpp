// The record of the result page under each rule, and what the buttons of both result screens do.

#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/result_rules.h"
#include "game/match/results/series/series_rules.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/net/protocol/enums.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/buying/popup_shop_buy.h"

namespace zorvane {

using namespace steps;
using enum eInGameRule;
using Hud = ZVInGameUIManager;
using Match = ZVInGameManager;

namespace {

// Text ids, not texts: refuses passes them to toast, and replayFromCommonResult looks them up with
// GetUIText.
constexpr std::string_view kNoShoes = "Story_PowerSaver_Ingame_RepeatNoEnoughShoe";
constexpr std::string_view kNoChallengeTicket = "ToastMsg_NotEnoughTeamChallengeTicket";
constexpr std::string_view kNoTowerTicket = "Challenge_Tower_NotEnoughPlayCount";
constexpr std::string_view kNoDailyTicket = "Challenge_WeeklyDiffiuclt_NotEnoughPlayCount";

bool holds(GoodsId goods, int count = 1) { return header().GetGoodsCount(goods) >= count; }
bool holdsChallengeTicket() { return holds(GoodsId::FREE_CHALLENGE_TICKET) || holds(GoodsId::CHALLENGE_TICKET); }

// As a single match is refused for a lack of room.
constexpr SeriesWords kNoRoom{
    .charactersFull = "SERVER_ERROR_0501", .equipmentFull = "SERVER_ERROR_0500", .ticketsFull = "SERVER_ERROR_2503"};

bool seriesGoesOn(const Match& match) { return match.IsRepeatBattle() && hasMatchesLeft(); }

void countActions(ResultPageInfo& page, const ZVInGameCharActionCountGroup& counts) {
    using enum eSkillActiveActionEventType;
    page.specialSkillUseCount = engine::toInt(counts.GetValue(SpecialSkill));
    page.teamSkillUseCount = engine::toInt(counts.GetValue(TeamSkill));
    page.stealUseCount = engine::toInt(counts.GetValue(Steal));
    page.powerShootCount = engine::toInt(counts.GetValue(PowerSkill));
    page.normalShootCount = engine::toInt(counts.GetValue(NormalShoot));
}

}  // namespace

// Has to run before showResultPage, which reads the record. A new record is made each time, so a
// page that still shares the old one is not changed under it. The buttons read gameResultPopupInfo
// at the click and therefore see later changes.
void Hud::UpdateGameResultPopupInfo() {
    const Match::ManagerInfo& match = info.gameMgr->info;
    ResultPageInfo& page = *(gameResultPopupInfo = std::make_shared<ResultPageInfo>());
    page.stageID = match.curStageID;
    page.stageData = match.stageData;
    page.resultType = match.resultType;
    page.isTutorial = match.isTutorial;
    // Both start equal, with 0 read as 1, so DoShowUserLevelUpPopup, which compares the two, sees
    // no rise unless curLevel is raised afterwards.
    page.beforeLevel = page.curLevel = std::max(header().Level, 1);
    page.curExp = owned().GetTeamTotalExp();
    page.curShoesCount = header().GetGoodsCount(GoodsId::SHOES);
    page.onClickLobbyListener = bound(this, [this] { leaveForLobby(); });
    if (info.playingMgr) {
        const auto& play = info.playingMgr->info;
        page.playTime = play.curPlayTime;
        // Time left on the clock: 180 allowed and 125 played give 55.
        page.limitPlayTime = engine::toInt(play.gamePlayTime - static_cast<float>(play.curPlayTime));
        if ((page.teamCtr = play.playerTeamCtr)) countActions(page, page.teamCtr->info.teamActionCount);
    }
    // Last, so that a rule's own function can replace what was set above; a rule without one keeps
    // the shared record.
    if (const auto fill = resultRule(rule()).page.fill) (this->*fill)(page);
}

void Hud::UpdateResultUIView_Story(ResultPageInfo& inStruct) {
    const Row<JStoryStageData> stage = account().storyData.curStoryStageData;
    const Row<JStoryStageData> next = zvUserData_Story::GetNextStoryStageInfo(stage->Id);
    // Going on passes this stage, while the world map button passes the one before it. Both hold
    // on to the stage read here, whatever is current at the click.
    offerStages(inStruct, next->Id, next->EnergyCount, [stage] { account().storyData.SetNextStageTry(stage); });
    inStruct.onClickWorldMapListener = bound(this, [this, stage] {
        account().storyData.SetNextStageTry(tables().GetStoryStageData(stage->PrevStoryId));
        OnClickWorldMap();
    });
}

void Hud::UpdateResultUIView_SubStory(ResultPageInfo& inStruct) {
    const Row<JSubStoryStageData> next = game().nextSubStoryData();
    offerStages(inStruct, next->Id, next->EnergyCount, [next] { game().curSubStoryData = next; });
    inStruct.onClickWorldMapListener = bound(this, [this] { OnClickWorldMap(); });
}

// This stage again or the next one, each for its shoes.
void Hud::offerStages(ResultPageInfo& page, int nextId, int nextShoes, Done chooseNext) {
    page.replayShoesCount = shoesOf(page.stageData.get());
    // An id of 0 marks that there is no next stage.
    page.isUsedNextStage = nextId != 0;
    page.nextStageShoesCount = nextShoes;
    page.onClickReplayListener = bound(this, [this] {
        if (info.gameMgr->IsRepeatBattle()) return restartInPlace();
        // Shoes come first, and a click is refused for one reason only. Both checks free the
        // result and tell the player themselves, so nothing is left to do on a refusal.
        if (affordsShoes(gameResultPopupInfo->replayShoesCount) && !refuses(lackOfRoom(kNoRoom))) restartInPlace();
    });
    page.onClickNextStageListener = bound(this, [this, nextShoes, chooseNext] {
        if (!info.gameMgr->IsRepeatBattle() && !affordsShoes(nextShoes)) return;
        // After the cost check, so that a refused click leaves the chosen stage as it was, and
        // before the move.
        chooseNext();
        info.gameMgr->DoMoveSceneNextStage();
    });
}

void Hud::UpdateResultUIView_TeamChallange(ResultPageInfo& inStruct) {
    inStruct.replayShoesCount = 1;
    inStruct.onClickWorldMapListener = bound(this, [this] { OnClickWorldMap(); });
    inStruct.onClickReplayListener = bound(this, [this] {
        const std::string_view lack = holdsChallengeTicket() ? lackOfRoom(kNoRoom) : kNoChallengeTicket;
        // A series short-circuits past refuses, which would toast and free the result; the lack
        // worked out above is then ignored.
        if (info.gameMgr->IsRepeatBattle() || !refuses(lack)) restartInPlace();
    });
}

void Hud::UpdateResultUIView_Challenge(ResultPageInfo& inStruct) {
    inStruct.onClickChallengeNextListener = bound(this, [this] { info.gameMgr->DoMoveSceneChallenge(); });
    if (rule() == INGAME_CHALLENGE_TOWER) {
        // Copies the listener set above, so it has to come after it.
        inStruct.onClickChallengeInfoListener = inStruct.onClickChallengeNextListener;
    } else if (rule() == INGAME_CHALLENGE_DailyBattle) {
        inStruct.onClickChallengeInfoListener =
            bound(this, [this] { SetChallengeDailyBattleRetry(*gameResultPopupInfo); });
        inStruct.onClickReplayListener = bound(this, [this] {
            if (seriesGoesOn(*info.gameMgr)) restartInPlace();
        });
    } else {
        inStruct.onClickReplayListener = bound(this, [this] {
            // Replay here asks for power save mode on top of the series; the automatic next stage
            // below does not.
            if (seriesGoesOn(*info.gameMgr) && game().bPowerSaveMode()) restartInPlace();
        });
        inStruct.onAutoNextStagePlayListener = bound(this, [this] {
            if (seriesGoesOn(*info.gameMgr))
                info.gameMgr->DoMoveUndergroundAutoNext(bound(this, [this] { StopRepeatBattleAtMonthChange(); }));
        });
    }
}

void Hud::UpdateResultUIView_AwayGame(ResultPageInfo& inStruct) {
    inStruct.onClickAwayGameConfirmListener = bound(this, [this] {
        game().currentInGameRule = NONE;
        info.gameMgr->DoMoveAwayGame();
    });
}

// Each rule's record names its own way to restart, and a rule whose buttons lead here has to name
// one.
void Hud::restartInPlace() { (this->*resultRule(rule()).restart)(); }

// Only looks, and takes nothing. A stage that costs 5 with 4 shoes held gives kNoShoes; with 5
// held the answer is empty, which callers read as affordable. Rules without a case, such as
// INGAME_CHALLENGE_UNDERGROUND, are counted in shoes.
std::string_view Hud::lackOfPay() const {
    switch (rule()) {
        case INGAME_TEAM_CHALLENGE:
            return holdsChallengeTicket() ? "" : kNoChallengeTicket;
        case INGAME_CHALLENGE_TOWER:
            return holds(GoodsId::TOWER_TICKET) ? "" : kNoTowerTicket;
        case INGAME_CHALLENGE_DailyBattle:
            return holds(GoodsId::WEEKLY_TICKET) ? "" : kNoDailyTicket;
        default:
            return holds(GoodsId::SHOES, shoesOf(info.gameMgr->info.stageData.get())) ? "" : kNoShoes;
    }
}

void Hud::replayFromCommonResult() {
    switch (rule()) {
        case INGAME_STORY:
        case INGAME_SUB_STORY:
        case INGAME_TEAM_CHALLENGE:
            if (info.gameMgr->IsRepeatBattle() || lackOfPay().empty()) return restartInPlace();
            // A notice, not the toast of refuses, so the result has to be freed here by hand.
            DoShowPopupNotice(GetUIText(lackOfPay()), {});
            return freeResult();
        case INGAME_CHALLENGE_TOWER:
            if (!refuses(lackOfPay())) info.gameMgr->DoMoveSceneReplayTower();
            return;
        case INGAME_CHALLENGE_DailyBattle:
            if (!refuses(lackOfPay())) info.gameMgr->DoMoveDailyBattleRetry();
            return;
        case INGAME_CHALLENGE_UNDERGROUND:
            refuses(lackOfPay()) ? RecoverFromRefusal() : restartInPlace();
            return;
        default:
            return;
    }
}

void Hud::SetChallengeDailyBattleRetry(const ResultPageInfo& inStruct) {
    // Goes by the ticket count in the record. At 0 the ticket is named and room is not looked at;
    // from 1 on only room can refuse.
    if (!refuses(inStruct.curDailyBattleTicket < 1 ? kNoDailyTicket : lackOfRoom(kNoRoom)))
        info.gameMgr->DoMoveDailyBattleRetry();
}

void Hud::SetChallengeTowerNextStage(const ResultPageInfo& inStruct) {
    const Row<JChallengeTowerData> floor = game().ChallengeTowerData;
    if (refuses(inStruct.curTowerTicket < 1 ? kNoTowerTicket : "") || !floor) return;
    // Relies on floors numbered from 1 without gaps: among 100 rows, floor 100 is the top.
    const bool isTop = floor->FloorNum == std::ssize(tables().GetTableData<TABLEDATA::JChallengeTower>());
    if (!refuses(isTop ? "Challenge_Tower_Ingame_NotExistFloor" : "")) info.gameMgr->DoMoveNextTowerStage();
}

void Hud::OnClickWorldMap() { leaveResult(&Match::DoMoveSceneWorldMap); }
void Hud::leaveForLobby() { leaveResult(&Match::DoMoveSceneLobby); }

// The stage is forgotten only once the player does leave: a series that goes on needs it.
void Hud::leaveResult(void (Match::*wayOut)()) {
    // Only built here; LeaveOrAskToStop gets it together with a second step that frees the result
    // if the player stays.
    const Done leave = bound(this, [this, wayOut] {
        // Team challenge data goes only on the way to the lobby, the sub story's row only while no
        // result page is open.
        if (rule() == INGAME_TEAM_CHALLENGE && wayOut == &Match::DoMoveSceneLobby) game().TeamChallengeData = {};
        if (rule() == INGAME_SUB_STORY && !gameResultPopup) game().curSubStoryData = {};
        ((*info.gameMgr).*wayOut)();
    });
    LeaveOrAskToStop(leave, bound(this, [this] { freeResult(); }));
}

// True means refused, with the toast shown and the result freed, so the caller just stops. An
// empty reason refuses nothing, which lets callers pass the outcome of lackOfPay or lackOfRoom
// straight in.
bool Hud::refuses(std::string_view reasonId) {
    if (reasonId.empty()) return false;
    toast(reasonId);
    freeResult();
    return true;
}

bool Hud::affordsShoes(int cost) {
    // Compares with the record, not the account, so RequestShopBuy has to refresh the record after
    // a purchase. Exactly the cost is enough.
    if (gameResultPopupInfo->curShoesCount >= cost) return true;
    freeResult();
    ShowShoesReChargePopup();
    return false;
}

void Hud::ShowShoesReChargePopup() {
    windows().ShowShoesRechargePopup();
    const engine::Ref<PopupBase> shop = windows().GetPopup(ePopup::PopupShopBuy);
    if (!shop) return;
    shop->object().get<PopupShopBuy>()->ACT_CONFIRM = bound(this, [this](auto&&...) { RequestShopBuy(); });
    if (gameResultPopup) gameResultPopup->popupBase = shop;
}

void Hud::RequestShopBuy() {
    // Sends no request: it takes the new count from the account into the record, so the page's
    // buttons and affordsShoes see it.
    gameResultPopupInfo->curShoesCount = header().GetGoodsCount(GoodsId::SHOES);
    if (gameResultPopup) gameResultPopup->UpdateViewButtonList();
}

}  // namespace zorvane
