// The order of the screens after a match. Every rule begins with the common result. A stage that was won goes on to
// the result page, the account's level-up and the page's buttons.

#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/hud/zv_in_game_ui_away_ticket.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/popup_user_level_up.h"
#include "game/match/results/result_rules.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/match/timing/delays.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/league_records.h"
#include "game/net/protocol/raid_records.h"
#include "game/ui/community/profile/supporter_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_popup_base.h"

namespace zorvane {

using namespace steps;
using engine::Ref;
using CommonResult = ZVInGameUIResultPopupObject_4;
using Hud = ZVInGameUIManager;
using Match = ZVInGameManager;

namespace {

// The record of the common result, with what all rules share. `wayOut` is that of its exit.
CommonResult::ObjectInfo recordOf(const Hud& hud, void (Match::*wayOut)()) {
    const Ref<Match> match = hud.info.gameMgr;
    CommonResult::ObjectInfo record;
    record.stageID = match->info.curStageID;
    record.stageData = match->info.stageData;
    record.resultType = match->info.resultType;
    // Holds the match and not the HUD. showStageResult and the raid replace this exit with their
    // own.
    record.onClickLobbyListener = [match, wayOut] { ((*match).*wayOut)(); };
    return record;
}

// The last screen for rules that pass no continuation; the stage result and the raid pass one to
// go on from here.
void showCommonResult(Hud& hud, CommonResult::ObjectInfo record, Hud::Done then = {}) {
    hud.DoActionUIGameFinish();
    hud.DoShowAnimationGamePlayingTopMenu(false, 1);
    hud.gameClearPopup = CommonResult::DoShowPopupAnimation(
        std::make_shared<CommonResult::ObjectInfo>(std::move(record)), hud.uiInfo.UIPopupParentObject, std::move(then));
}

void afterClosing(PopupBase& popup, Hud::Done then) {
    // Replaces the popup's close handler, so it has to close the popup itself.
    popup.ACT_CLOSE = [then = std::move(then)](const Ref<engine::Object>& object) mutable {
        windows().ClosePopup(object);
        // Emptied before it runs, so a second close does not repeat the step.
        std::exchange(then, {})();
    };
}

}  // namespace

void Hud::DoShowGameResultPopup_Story() {
    rule() == eInGameRule::INGAME_CHALLENGE_UNDERGROUND ? ShowUndergroundResultPopupObject() : ShowResultPopupObject();
}

// Starts the chain of a stage: the common result leads to showResultPage, whose page calls back
// for the level-up, which ends in finishResultPage. The asks argument is only handed along until
// there.
void Hud::showStageResult(AsksForReview asks) {
    const Match::ManagerInfo& match = info.gameMgr->info;
    CommonResult::ObjectInfo record = recordOf(*this, &Match::DoMoveSceneLobby);
    record.preClearStar = match.preClearStar;
    record.resultClearStar = match.resultClearStar;
    record.curStageShoes = shoesOf(match.stageData.get());
    record.onClickReplayListener = bound(this, [this] { replayFromCommonResult(); });
    // Replaces the plain exit from recordOf, because leaving here goes through leaveResult, which
    // may first ask about a running series.
    record.onClickLobbyListener = bound(this, [this] { leaveForLobby(); });
    record.onClickWorldMapListener = bound(this, [this] { OnClickWorldMap(); });
    showCommonResult(*this, std::move(record), bound(this, [this, asks] { showResultPage(asks); }));
}

void Hud::DoShowGameResultPopup_League(const ResMainLeagueBattleEnd& inData) {
    account().competitionData.LeagueData.UserInfo.SetUserInfo(inData.winningStreak);
    CommonResult::ObjectInfo record = recordOf(*this, &Match::DoMoveCompetition);
    record.m_ChangeScore = inData.changeScore;
    record.rewardData = inData.rewardDatabase;
    showCommonResult(*this, std::move(record));
}

void Hud::DoShowGameResultPopup_FriendMatch() { showCommonResult(*this, recordOf(*this, &Match::DoMoveSceneWorldMap)); }

// The answer is not read; the screen shows only what the match itself holds.
void Hud::DoShowGameResultPopup_RelayGame(const ResRelayGameStageBattleEnd&) {
    showCommonResult(*this, recordOf(*this, &Match::DoMoveRelayGame));
}

void Hud::DoShowGameResultPopup_Raid(const ResRaidBattleEnd& inData, int, int inBeforeExp) {
    CommonResult::ObjectInfo record = recordOf(*this, &Match::DoMoveOutGame);
    record.rewardData = inData.rewardDatabase;
    record.accountRewardData = inData.accountRewardDatabase;
    record.beforeExp = inBeforeExp;
    // The old exit is copied into the listener before the assignment replaces it. Whether a series
    // runs is asked at the click: if so the button only frees the result, and
    // DecideRaidRepeatBattle, handed to the popup as its continuation, settles what comes next.
    record.onClickLobbyListener =
        bound(this, [this, leave = record.onClickLobbyListener] { game().isRepeatBattle ? freeResult() : leave(); });
    showCommonResult(*this, std::move(record), bound(this, [this] { DecideRaidRepeatBattle(); }));
}

void Hud::DoShowGameResultPopup_ClubBattle(const ResGuildBattleEnd& inData) {
    CommonResult::ObjectInfo record = recordOf(*this, &Match::DoMoveOutGame);
    record.rewardData = inData.rewardDatabase;
    record.battlePoint = inData.battlePoint;
    record.starCount = inData.starCount;
    showCommonResult(*this, std::move(record));
}

// There is no losing here: the damage is the result.
void Hud::DoShowGameResultPopup_AthleticBattle(const ResAthleticEnd& inData) {
    CommonResult::ObjectInfo record = recordOf(*this, &Match::DoMoveOutGame);
    record.resultType = BattleResult::WIN;
    record.rewardData = inData.rewardDatabase;
    showCommonResult(*this, std::move(record));
}

void Hud::showResultPage(AsksForReview asks) {
    // Refreshed even when the page is already open, since the page shares this record; a second
    // call then stops before making another page.
    gameResultPopupInfo->isRepeatBattle = info.gameMgr->IsRepeatBattle();
    if (gameResultPopup) return;
    const Done showLevelUp = bound(this, [this, asks] {
        // Read when the page calls back, so levels and rewards filled in meanwhile count.
        const ResultPageInfo& page = *gameResultPopupInfo;
        DoShowUserLevelUpPopup(page.beforeLevel, page.curLevel, page.accountRewardData,
                               bound(this, [this, asks] { finishResultPage(asks); }));
    });
    gameResultPopup = ZVInGameUIResultPopupObject_Story::DoShowPopupAnimation(gameResultPopupInfo,
                                                                              uiInfo.UIPopupParentObject, showLevelUp);
}

void Hud::finishResultPage(AsksForReview asks) {
    // This is reached late, after popups the player closes, so page and match may be gone.
    if (!gameResultPopup || !info.gameMgr) return;
    gameResultPopup->SetBackButtonAble(true);
    gameResultPopup->DoShowButtonGroup(true);
    SendHangEvent("OnFinishResultPopup");
    gameResultPopupInfo->isClickable = true;
    // A series goes its own way here, without the supporter offer or the review.
    if (info.gameMgr->IsRepeatBattle()) return DecideRepeatBattle();

    // If there is no offer, the callback has already run and popupBase becomes none. Clearing
    // SupporterInfo keeps the same offer from coming again. The callback holds the record itself,
    // so it still works if the HUD takes a new one.
    gameResultPopup->popupBase = ShowSupportPopup([page = gameResultPopupInfo] {
        header().SupporterInfo = nullptr;
        page->isClicked = false;
    });
    if (asks == AsksForReview::Yes) run(CoShowReviewPopup());
}

void Hud::DoShowUserLevelUpPopup(int inLevelStart, int inLevelEnd, const RewardDatabase& inAccountRewardData,
                                 Done inOnFinish) {
    isFinishUserLevelUp = false;
    const Done finish = bound(this, [this, inOnFinish] {
        isFinishUserLevelUp = true;
        inOnFinish();
    });
    // 10 to 11 counts as a rise only under a rule that celebrates levels, 10 to 10 never. A first
    // win in the story opens the popup even without a rise, to show what the stage unlocked.
    const bool hasRisen = inLevelStart < inLevelEnd && resultRule(rule()).celebratesLevels;
    const bool isFirstWin = rule() == eInGameRule::INGAME_STORY && info.gameMgr->hadNoStar();
    if (!hasRisen && !isFirstWin) return finish();

    // Captured by value, reward included, because the references passed in may not outlive the
    // delay.
    delay(this, 0.5f, [=, this] {
        popupLevelUp = windows().ShowPopup<PopupUserLevelUp>();
        // Without the popup there is nothing to close, so the chain is continued here.
        if (!popupLevelUp) return finish();
        afterClosing(*popupLevelUp, finish);
        popupLevelUp->Init(inLevelStart, inLevelEnd);
        if (!hasRisen) return popupLevelUp->UpdateStageClearOpenContents(PopupUserLevelUp::openedByStage());
        popupLevelUp->UpdateLevelData(inAccountRewardData);
        popupLevelUp->DisplayLevelUpPopupInGame();
    });
}

Ref<PopupBase> Hud::ShowSupportPopup(Done inOnFinish) {
    // Own hold on the supporter, since the callback of finishResultPage clears the one in the
    // header.
    const std::shared_ptr<FriendInfo> supporter = header().SupporterInfo;
    const bool isStranger = supporter && supporter->userSN > 0 && !account().friendData.IsFriendCondition(*supporter);
    const auto offer = isStranger ? windows().ShowPopup<PopupSupporterInfo>() : nullptr;
    if (!offer) {
        // Runs before this returns, so the callback must not count on the caller having the popup
        // yet.
        inOnFinish();
        return nullptr;
    }
    offer->UpdateView(*supporter);
    afterClosing(*offer, std::move(inOnFinish));
    return offer;
}

void Hud::DoShowPopupAwayTicket(const AwayGameTicket& awayTicket, Done inOnFinish) {
    if (awayTicket.ticketSn == 0) return inOnFinish();
    const ObjectRef card =
        zvResourceManager::ins()->Instantiate("InGame/IngameMain/UI/ZVInGameUIAwayTicket", uiInfo.UIPopupParentObject);
    if (!card) return inOnFinish();
    awayTicketObject = card->get<ZVInGameUIAwayTicket>();
    awayTicketObject->SetInfo(awayTicket);
    // Outside a series the card waits for the player's click; in a series it goes by itself after
    // 1.
    if (!game().isRepeatBattle) {
        awayTicketObject->m_ONCLICK = std::move(inOnFinish);
        return;
    }
    delay(this, 1, [card, inOnFinish] {
        if (card) card->destroy();
        inOnFinish();
    });
}

// A blink tells a second notice from the first.
Ref<zvPopupBase> Hud::DoShowPopupNotice(std::string inText, Done inOnFinish) {
    // Taking away the first notice also stops its timer, so its continuation does not run. None is
    // returned here although the new notice follows after 0.1.
    if (curPopupNotice) {
        removeNotice();
        delay(this, 0.1f, [=, this] { DoShowPopupNotice(inText, inOnFinish); });
        return nullptr;
    }
    curPopupNotice = zvPopupBase::DoShowPopupBase(uiInfo.UIPopupParentObject);
    if (!curPopupNotice) return nullptr;
    curPopupNotice->DisplayPopupInfo(inText);
    // Undone in removeNotice, because DestroyOrCache may keep the object and a reused one would
    // otherwise climb by 1 each time.
    curPopupNotice->AddPanelSortOrder(1);
    // Kept so that removeNotice can stop it when another notice comes sooner than 1.5.
    curPopupNoticeTimer = delay(this, 1.5f, [this, inOnFinish] {
        removeNotice();
        inOnFinish();
    });
    return curPopupNotice;
}

void Hud::removeNotice() {
    // Both fields are emptied before their contents are used, so a second call finds nothing to
    // do.
    if (const TimerPtr timer = std::exchange(curPopupNoticeTimer, {})) timer->Remove();
    const Ref<zvPopupBase> notice = std::exchange(curPopupNotice, {});
    if (!notice) return;
    notice->AddPanelSortOrder(-1);
    zvResourceManager::ins()->DestroyOrCache(&notice->object());
}

void Hud::SendHangEvent(std::string inEventName, std::any inParams) {
    HangEventManager::Send(std::move(inEventName), this, std::move(inParams));
}

BackButtonPtr Hud::AddBackButtonEvent(const engine::Component& inCom, const ObjectRef& inObj,
                                      ZVBackButtonEventStruct::actionType inType, Done inOnBackButton) {
    const BackButtonPtr event = ZVBackButtonEventStruct::AddBackButtonEvent(&inCom, std::move(inOnBackButton), inType);
    // The sender may be another object than the one inCom sits on.
    if (event) event->senderObject = inObj;
    return event;
}

}  // namespace zorvane
