// The server's answer to a battle's end: it changes the account and counts for a series. Then the next battle begins,
// or the result is shown. `inOnFinish` leaves the match without one, after a failure or when the player gave up.

#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/phone/attribution.h"
#include "game/app/zorvane_application.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/result_rules.h"
#include "game/match/results/series/series_rules.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/match/timing/delays.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/league_records.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/protocol/stage_records.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/request.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/server_errors.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using namespace steps;
using engine::Action;
using Hud = ZVInGameUIManager;
using Match = ZVInGameManager;
using Display = Action<Hud&>;

namespace {

constexpr int kEasyWorlds = 1010;  // their ids follow this one
constexpr int kTrackedWorlds = 4;

bool isWon(const Match& match) { return match.info.resultType == BattleResult::WIN; }

void endPowerSaving(const Match& match) {
    if (match.info.uiMgr && game().IsPowerSaveMode()) match.info.uiMgr->PowerSaveModeOff(true);
}

// An error that ends the session returns at once, without calling `leave`. Otherwise the goods are
// asked for again, and either the HUD ends the running series or `leave` runs after a toast. A
// result of 0 comes here when the body gave no reply, and then there is no error text to show.
void leaveAfterFailure(const Match& match, int result, const Action<>& leave) {
    if (endsSession(result)) {
        endPowerSaving(match);
        return testPhotonServer::Instance()->EndSession(serverErrorText(result));
    }
    // Read up front, so that nothing after `leave` needs the match any more.
    const bool repeats = resultRule(match.info.curGameRuleType).restart;
    testPhotonServer::RequestGoodsInfo({});  // the match has been paid all the same
    header().SupporterInfo = {};             // the result page would have done it
    if (game().isRepeatBattle && match.info.uiMgr) {
        match.info.uiMgr->leaveSeries("Story_Repeat_Popup_NotSaved");
    } else {
        if (result != 0) windows().ShowToastPopup(serverErrorText(result));
        leave();
    }
    if (!repeats) return;
    game().ClearRepeatBattle();
    game().SetPowerSaveMode(false);
}

// None when the match has been left instead.
template <class Reply>
std::optional<Reply> accept(const Match& match, int result, const std::string& body, const Action<>& leave) {
    std::optional<Reply> reply;
    // The body is read only for result 0. Callers that get none must simply return, because
    // `leave` or its replacement has been dealt with here.
    if (result == 0) reply = engine::fromJson<Reply>(body, engine::Keys::IgnoreCase);
    if (!reply) leaveAfterFailure(match, result, leave);
    return reply;
}

void takeAccountExp(const engine::Nested<UserAccountExp>& total) {
    if (!total) return;
    // The old level is kept for the comparison below. Going from 5 to 7 updates the shoe limit and
    // counts one level-up, not two. An old level of 0 or less is overwritten without counting as a
    // level-up.
    const int before = std::exchange(header().Level, total->level);
    header().Exp = engine::toInt(static_cast<double>(total->exp));
    if (before <= 0 || total->level <= before) return;
    header().UpdateMaxShoes();
    SendAFLevel(total->level);
    countAchievement(MissionConditionType::Account_LevelUp);
}

// What every stage gives. The bundle holds the gains afterwards.
template <class Reply>
void takeWin(Reply& reply) {
    // The `requires` tests drop the parts that a reply type does not have, so one function serves
    // them all. It has to run before countWin(), which copies the bundle into the series' list.
    takeAccountExp(reply.userAccountExp);
    owned().SetResDataItemAndCharacter(reply.rewardDatabase);
    if constexpr (requires { reply.characterExp; }) owned().SetUserCharacterLevelUp(reply.characterExp);
    if constexpr (requires { reply.shoesCount; }) header().SetShoesUpdate(reply.shoesCount, reply.shoesUpTime);
}

// Answers the stars that the stage has now: one that was earned stays.
StageStars takeStars(Match& match, const StageStars& before, const StageStars& earned) {
    // `before` must be what the account held ahead of this battle. It is kept in preClearStar,
    // where hadNoStar() later finds out whether this was the first win, while resultClearStar goes
    // to the result page.
    StageStars stars = before;
    addStars(stars, earned);
    match.info.preClearStar.assign(before.begin(), before.end());
    match.info.resultClearStar.assign(stars.begin(), stars.end());
    return stars;
}

void openWorldAfter(const JStoryStageData& cleared) {
    const Row<JStoryStageData> next = zvUserData_Story::GetNextStoryStageInfo(cleared.Id);
    const Row<JStoryWorldData> world = tables().GetStoryWorldData(next->WorldId);
    // Only a world without a record is entered, so winning an old stage again does not overwrite
    // what the account has for the next one.
    if (world && !account().storyData.GeStagetWorldInfo(world->Id))
        account().storyData.SetWorldInfo({.worldId = world->Id, .worldDifficult = world->Difficulty});
}

// When it may not, the player is to see why.
bool mayGoOn(const Match& match, bool condition) {
    if (!condition) endPowerSaving(match);
    return condition;
}

void restart(Match& match) {
    // The rule names a HUD method, which must be set when a battle gets here; leaveAfterFailure()
    // tests the same entry to tell whether the rule repeats at all.
    if (const auto hud = match.info.uiMgr) ((*hud).*resultRule(match.info.curGameRuleType).restart)();
}

// True when the series saves power: the next battle then follows without a result, if it may.
bool countWin(const RewardDatabase& gains) {
    // A win outside a series resets the series' data. Callers put this call first in their
    // conditions, so the win is counted even if the next battle then may not begin.
    if (!game().isRepeatBattle) {
        game().ClearRepeatBattle();
        return false;
    }
    game().storyRepeatBattleRewardList.push_back(gains);
    ++game().RepeatBattleCount;
    ++game().RepeatBattleWinCount;
    return game().bPowerSaveMode();
}

// True when the series tries again.
bool countLoss(const Match& match, bool mayRetry) {
    if (!game().isRepeatBattle) return false;
    // A loss does not raise RepeatBattleCount: after three wins and one loss in a series that
    // count is 3 and RepeatBattleLoseCount is 1. `mayRetry` is tested last, so the loss is counted
    // and power saving is ended where needed even when the caller rules out another try.
    ++game().RepeatBattleLoseCount;
    return mayGoOn(match, game().isRepeatResultLose()) && mayRetry;
}

void conclude(Match& match, const Action<>& leave, Display display) {
    // A player who gave up sees no result, and without a HUD there is nowhere to show one.
    // Otherwise `display` runs after a delay of 1 with the HUD captured here, and leaving is then
    // up to the page.
    if (match.info.isGiveUp || !match.info.uiMgr) return leave();
    delay(match.info.uiMgr, 1, [hud = match.info.uiMgr, display] { display(*hud); });
}

// A series may try again without a result, unless the player stops it meanwhile.
void concludeOrRetry(Match& match, const Action<>& leave, const Display& display, bool mayRetry = true) {
    // The win is tested first because countLoss() changes the counters. After a win, or when no
    // further try is allowed, the result is shown.
    if (isWon(match) || !countLoss(match, mayRetry)) return conclude(match, leave, display);
    if (match.info.uiMgr) match.info.uiMgr->DoShowAnimationGamePlayingTopMenu(false, 1);
    delay(&match, 3, [=, &match] { game().isRepeatBattle ? restart(match) : conclude(match, leave, display); });
}

ResultPageInfo& completePage(Hud& hud, const ResBattleEnd& reply) {
    // The page belongs to the HUD and is filled when it is about to be shown. Shoes and level are
    // therefore the ones after takeWin() has changed the account.
    ResultPageInfo& page = *hud.gameResultPopupInfo;
    page.resultClearStar = hud.info.gameMgr->info.resultClearStar;
    page.curShoesCount = header().GetGoodsCount(GoodsId::SHOES);
    page.curLevel = header().Level;
    page.addCharExpList = reply.characterExp;
    page.rewardData = reply.rewardDatabase;
    page.accountRewardData = reply.accountRewardDatabase;
    return page;
}

Display stageResult(const ResBattleEnd& reply) {
    return [reply](Hud& hud) {
        completePage(hud, reply);
        hud.DoShowGameResultPopup_Story();
    };
}

// `shown` picks the field of the page that receives the tickets left: with curTowerTicket and 4,
// the page's curTowerTicket becomes 4 and the other ticket field is untouched.
Display ticketResult(const ResBattleEnd& reply, int ResultPageInfo::*shown, int left) {
    return [=](Hud& hud) {
        completePage(hud, reply).*shown = left;
        hud.DoShowGameResultPopup_Story();
    };
}

// The dialogue after a stage belongs to its first win, or to a player who asked to see it again.
void afterEpilogue(Hud& hud, const Action<>& then) {
    const Match& match = *hud.info.gameMgr;
    // A win over stars {0, 0, 0} plays the dialogue, one over {1, 0, 0} does not unless
    // isRepeatDialog is set. That flag is cleared once the dialogue has ended, so it serves a
    // single time. In both cases `then` must go on to the result.
    if (!(isWon(match) && match.hadNoStar()) && !ZorvaneApplication::Instance()->isRepeatDialog) return then();
    hud.DoShowStoryDialog(StoryIngameType::Result, match.info.curGameRuleType, bound(&hud, [&hud, then] {
                              if (hud.info.gameMgr) hud.info.gameMgr->playStageMusic();
                              ZorvaneApplication::Instance()->isRepeatDialog = false;
                              then();
                          }));
}

// For the rules whose bundle is given whatever the outcome, and whose result takes the whole reply.
template <class Reply>
void takeAndShow(Match& match, int result, const std::string& body, const Action<>& leave,
                 void (Hud::*show)(const Reply&)) {
    auto reply = accept<Reply>(match, result, body, leave);
    if (!reply) return;
    // A reply type without a bundle skips this line. The reply is copied into the lambda, since
    // the page is shown only after a delay.
    if constexpr (requires { reply->rewardDatabase; }) owned().SetResDataItemAndCharacter(reply->rewardDatabase);
    conclude(match, leave, [reply, show](Hud& hud) { (hud.*show)(*reply); });
}

}  // namespace

bool Match::hadNoStar() const {
    // An empty list counts as no star too. The answer refers to the time before this battle only
    // once takeStars() has run.
    return std::ranges::none_of(info.preClearStar, [](int star) { return star > 0; });
}

// A false answer also ends power saving, so ask only when the next battle is really about to
// begin. Room is tested before the matches left, and the second test is skipped when the first
// fails.
bool Match::IsBattleStart() const { return IsBattleStart_UnderGround() && mayGoOn(*this, hasMatchesLeft()); }

bool Match::IsBattleStart_UnderGround() const {
    return mayGoOn(*this, lackOfRoom(seriesWords(info.curGameRuleType)).empty());
}

void Match::ResStoryStageBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResStoryStageBattleEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    if (isWon(*this)) {
        zvUserData_Story& story = account().storyData;
        const Row<JStoryStageData> stage = story.curStoryStageData;
        story.SetStoryStageClearStar(stage,
                                     takeStars(*this, story.GetCurrentStoryStageClearStar(), reply->starClearId));
        takeWin(*reply);
        // A ticket number of 0 means that none was given. The ticket goes into the account and
        // into the bundle, and this must happen before countWin() copies the bundle, or the
        // series' list would lack it.
        if (reply->ticket->ticketSn > 0) {
            owned().CrateInvitation(*reply->ticket);
            reply->rewardDatabase.ticketList.push_back(*reply->ticket);
        }
        openWorldAfter(*stage);
        if (countWin(reply->rewardDatabase) && IsBattleStart()) return void(delay(this, 2, [this] { restart(*this); }));
        // World 1012 gives 2 and is reported; 1015 gives 5, which is above the limit, and 1010
        // gives 0, so neither is.
        if (const int world = stage->WorldId - kEasyWorlds; world >= 1 && world <= kTrackedWorlds)
            SendAFStageClear(world, stage->StageNum);
        countAchievement(MissionConditionType::Story_Clear);
    }
    concludeOrRetry(*this, inOnFinish, [reply](Hud& hud) {
        ResultPageInfo& page = completePage(hud, *reply);
        page.rewardTicket = *reply->ticket;
        page.globalDropGoods = *reply->globalDropGoods;
        page.globalDropSubItem = *reply->globalDropSubItem;
        // The windows come one after another: the dialogue if it is due, then the ticket, then the
        // result. The ticket is copied because the callback may run long after this function has
        // returned.
        afterEpilogue(hud, [&hud, ticket = page.rewardTicket] {
            hud.DoShowPopupAwayTicket(ticket, bound(&hud, [&hud] { hud.DoShowGameResultPopup_Story(); }));
        });
    });
}

void Match::ResSubStoryStageBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResSubStoryStageBattleEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    if (isWon(*this)) {
        // The current stars are read as an argument, before SetSubStoryClear() replaces them.
        game().SetSubStoryClear(game().curSubStoryData->Id,
                                takeStars(*this, game().GetCurrentSubStoryClear(), reply->starClearId));
        takeWin(*reply);
        if (countWin(reply->rewardDatabase) && IsBattleStart()) return restart(*this);
    }
    concludeOrRetry(*this, inOnFinish, [reply](Hud& hud) {
        completePage(hud, *reply);
        afterEpilogue(hud, [&hud] { hud.DoShowGameResultPopup_SubStory(); });
    });
}

void Match::ResTeamChallengeBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResTeamChallengeStageEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    if (isWon(*this)) {
        takeWin(*reply);
        setGoods(reply->goodsList);
        if (countWin(reply->rewardDatabase) && IsBattleStart()) return restart(*this);
    }
    // After a loss nothing has been taken from the reply, but the same page is filled from it,
    // unless the series tries again.
    concludeOrRetry(*this, inOnFinish, [reply](Hud& hud) {
        completePage(hud, *reply);
        hud.DoShowGameResultPopup_TeamChallenge();
    });
}

void Match::ResChallengeTowerBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResChallengeTowerBattleEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    // The ticket count is set before the outcome is looked at, so it is right after a loss as
    // well.
    header().SetGoodsData(GoodsId::TOWER_TICKET, reply->towerTicket);
    if (isWon(*this)) {
        takeWin(*reply);
        game().ChallengeTowerLastClearID = reply->towerId;
        countAchievement(MissionConditionType::ChallengeTower_Clear);
    }
    // Neither countWin() nor concludeOrRetry() is used, so a tower battle does not count for a
    // series and a loss is not tried again here.
    conclude(*this, inOnFinish, ticketResult(*reply, &ResultPageInfo::curTowerTicket, reply->towerTicket));
}

void Match::ResChallengeDailyBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResWeeklyGameBattleEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    header().SetGoodsData(GoodsId::WEEKLY_TICKET, reply->dungeonTicket);
    if (isWon(*this)) {
        takeWin(*reply);
        game().SetDailyBattleStageClearId(info.curStageID);
        countAchievement(MissionConditionType::WeekDungeon_Clear);
        if (countWin(reply->rewardDatabase) && IsBattleStart()) return restart(*this);
    }
    concludeOrRetry(*this, inOnFinish,
                    ticketResult(*reply, &ResultPageInfo::curDailyBattleTicket, reply->dungeonTicket));
}

void Match::ResUndergroundStadiumBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResUnderGroundStadiumEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    if (isWon(*this)) {
        takeWin(*reply);
        game().UnderGroundStadiumLastClearID = reply->stadiumId;
        countAchievement(MissionConditionType::UndergroundStadium_Clear);
        // The win is counted before the target is changed below. With a target of 10 and the
        // fourth win on the last floor, RepeatBattleCount is 4 and the target becomes 4, so no
        // further match is left over.
        const bool savesPower = countWin(reply->rewardDatabase);
        // The last floor ends a series, whatever its target.
        if (!tables().GetNextUnderGroundStadiumData(game().UnderGroundStadiumData->Id))
            game().maxRepeatBattleCount = game().RepeatBattleCount;
        if (savesPower && IsBattleStart()) {
            // This is the fallback for a move to the next floor that cannot be made: power saving
            // ends first, so that the player sees the result that follows.
            const Action<> stayHere = bound(this, [this, inOnFinish, display = stageResult(*reply)] {
                endPowerSaving(*this);
                conclude(*this, inOnFinish, display);
            });
            return void(delay(this, 2, [this, stayHere] { DoMoveUndergroundAutoNext(stayHere); }));
        }
    }
    // A loss is tried again only while power is being saved; otherwise it is still counted for the
    // series, but the result is shown.
    concludeOrRetry(*this, inOnFinish, stageResult(*reply), game().bPowerSaveMode());
}

void Match::ResMainLeaugeBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    // This code is taken out before accept() would treat it as an ordinary failure. The player
    // confirms a message and goes to the competition instead, and `inOnFinish` is not called.
    if (result != ResponseResult::MAINLEAGUE_NOT_OPEN)
        return takeAndShow(*this, result, value, inOnFinish, &Hud::DoShowGameResultPopup_League);
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"),
                                      GetUIText("Commodity_PopupText_EndLeagueSchedule_1") + "\n\n" +
                                          GetUIText("Commodity_PopupText_EndLeagueSchedule_2"),
                                      bound(this, [this] { DoMoveCompetition(); }));
}

void Match::ResAwayGameBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResAwayGameBattleEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    if (isWon(*this)) takeWin(*reply);
    conclude(*this, inOnFinish, stageResult(*reply));
}

void Match::ResFriendMatchBattleResult(int, const std::string&, Action<> inOnFinish) {
    // The server's result and body are not read and the account is not changed, so this page
    // appears even when the request failed.
    conclude(*this, inOnFinish, [](Hud& hud) { hud.DoShowGameResultPopup_FriendMatch(); });
}

void Match::ResRelayGameBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    takeAndShow(*this, result, value, inOnFinish, &Hud::DoShowGameResultPopup_RelayGame);
}

void Match::ResRaidBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    auto reply = accept<ResRaidBattleEnd>(*this, result, value, inOnFinish);
    if (!reply) return;
    // Level and experience are read before takeWin() changes them, since the page gets the values
    // from before the battle. A level of 0 is passed on as 1.
    const int beforeLevel = std::max(header().Level, 1), beforeExp = header().Exp;
    if (isWon(*this)) {
        takeWin(*reply);
        // A raid asks for free equipment room and matches left instead of using IsBattleStart().
        // The win is counted first, whatever the other tests say.
        if (countWin(reply->rewardDatabase) && mayGoOn(*this, hasMatchesLeft() && !owned().IsFullEquipInventory()))
            return restart(*this);
    }
    concludeOrRetry(*this, inOnFinish,
                    [=](Hud& hud) { hud.DoShowGameResultPopup_Raid(*reply, beforeLevel, beforeExp); });
}

void Match::ResClubBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    takeAndShow(*this, result, value, inOnFinish, &Hud::DoShowGameResultPopup_ClubBattle);
}

void Match::ResAthleticBattleResult(int result, const std::string& value, Action<> inOnFinish) {
    // takeAndShow() does not touch the series' counters, so neither a win nor a loss starts
    // another battle from here.
    takeAndShow(*this, result, value, inOnFinish, &Hud::DoShowGameResultPopup_AthleticBattle);
}

}  // namespace zorvane
