/*
 * Fills the advice page of the result popup and settles whether a series of repeated battles goes
 * on. DoShowAdviceInfo() picks the boxes and the filling method by the match's rule; the raid's
 * method is called from the raid's own result instead. In a series, the story and underground
 * views wait a second and then either count down to the next match or end the series. stopSeries()
 * is the common way out and releases `isClicked`, which both views set.
 */
#include "engine/base/format.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/series/popup_repeat_battle_info.h"
#include "game/match/results/series/popup_repeat_battle_ready.h"
#include "game/match/results/series/series_rules.h"
#include "game/match/timing/delays.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/start_checks.h"

namespace zorvane {

using engine::format;
using engine::Label;
using engine::toText;
using Result = ZVInGameUIResultPopupObject_4;

namespace {

const GameManager& game() { return *GameManager::ins(); }
// True while a series is running that does not play on after a loss.
bool lossEndsSeries() { return game().isRepeatBattle && !game().isRepeatResultLose(); }

}  // namespace

void Result::DoShowAdviceInfo() {
    using enum eInGameRule;
    const eInGameRule played = currentMatchRule();
    const bool takesTicket = played == INGAME_CHALLENGE_TOWER || played == INGAME_CHALLENGE_DailyBattle;
    hide(clearInfo);
    show(adviceInfo);
    // Outside the two ticket rules, a tutorial gets neither box.
    show(storyObj, !takesTicket && !info->isTutorial);
    show(lobbyButton, !takesTicket);
    show(challengeObj, takesTicket);
    if (takesTicket)
        UpdateAdviceInfoChallenge();
    else if (played == INGAME_TEAM_CHALLENGE)
        UpdateAdvieInfoTeamChallenge();
    else if (played == INGAME_CHALLENGE_UNDERGROUND)
        UpdateAdvieInfoUnderground();
    else
        UpdateAdvieInfoStory();
    SetBackButtonAble(true);
}

void Result::showShoes() {
    setText(shoesLabel, toText(heldGoods(GoodsId::SHOES), "N0"));
    setText(stageShoesLabel, format("X {0:N0}", info->curStageShoes));
}

void Result::UpdateAdvieInfoStory() {
    showShoes();
    if (game().isRepeatBattle) UpdateStoryRepeatBattleView();
}

void Result::UpdateAdvieInfoUnderground() {
    showShoes();
    if (game().isRepeatBattle) UpdateUndergroundRepeatBattleView();
}

void Result::UpdateAdvieInfoTeamChallenge() {
    // The tickets lie inside the story box, so the shoes there have to give way to them.
    const ObjectRef tickets = childOf(storyObj, "TeamChallenge");
    hide(childOf(storyObj, "Shoes"));
    hide(replayButton);
    show(tickets);
    setText(partOf<Label>(tickets, "freeTicket/count"), format("{0}/{1}", heldGoods(GoodsId::FREE_CHALLENGE_TICKET),
                                                               tables().GetGlobalData()->TeamChallengeDailyCount));
    setText(partOf<Label>(tickets, "Ticket/count"), toText(heldGoods(GoodsId::CHALLENGE_TICKET), "N0"));
    if (game().isRepeatBattle) UpdateStoryRepeatBattleView();
}

void Result::UpdateAdviceInfoChallenge() {
    const bool isDaily = currentMatchRule() == eInGameRule::INGAME_CHALLENGE_DailyBattle;
    // The daily limit below is chosen by the same flag, so that the two numbers belong together: 2
    // tickets held with a limit of 3 read "2 / 3".
    const GoodsId ticket = isDaily ? GoodsId::WEEKLY_TICKET : GoodsId::TOWER_TICKET;
    const Row<JGlobalDataData> settings = tables().GetGlobalData();
    const int perDay =
        isDaily ? settings->DefaultRechargeWeeklyGameGoods : settings->DefaultRechargeChallengeTowerGoods;
    setText(challengeTicketLabel, format("{0} / {1}", heldGoods(ticket), perDay));
    loadInto(challengeGoods, GetProductIconName(ProductType::GOODS, static_cast<int>(ticket)));
    // Only the daily battle ends its series here, and at once, without the wait of the story and
    // underground views.
    if (isDaily && lossEndsSeries()) stopSeries(seriesWords(false).lost);
}

void Result::UpdateAdviceInfoRaid() {
    if (lossEndsSeries()) stopSeries(seriesWords(false).lost);
}

void Result::UpdateStoryRepeatBattleView() {
    // Stays set during the wait and the countdown; stopSeries() clears it.
    info->isClicked = true;
    show(repetBattleObj);
    delay(this, 1, [this] {
        const SeriesWords& words = seriesWords(false);
        // A series that ends with a loss stops before anything else is looked at. Otherwise lack
        // of room goes before having no matches left, and only with neither does the countdown
        // begin.
        if (!game().isRepeatResultLose()) return stopSeries(words.lost);
        std::string_view reason = lackOfRoom(words);
        if (reason.empty() && !hasMatchesLeft()) reason = words.finished;
        if (reason.empty()) return countDownToReplay();
        // This popup gives the reason, so the plain stopSeries() follows, which tells nothing
        // itself.
        windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"), GetUIText(reason));
        stopSeries();
    });
}

void Result::UpdateUndergroundRepeatBattleView() {
    info->isClicked = true;
    hide(repetBattleObj);
    delay(this, 1, [this] {
        const SeriesWords& words = seriesWords(true);
        // When a loss ends the series, the words depend on whether matches were still to come.
        // Room is looked at only when losses are played on.
        if (!game().isRepeatResultLose())
            return stopSeries(hasMatchesLeft() ? words.lost : words.finished, words.title);
        const std::string_view reason = lackOfRoom(words);
        reason.empty() ? countDownToReplay() : stopSeries(reason, words.title);
    });
}

void Result::countDownToReplay() {
    // Hands over both ways out: the popup's replay listener, or the end of the series.
    PopupRepeatBattleReady::CountDown(info->onClickReplayListener, bound(this, [this] { stopSeries(); }));
}

void Result::stopSeries() {
    endSeries();
    info->isClicked = false;
}

void Result::stopSeries(std::string_view reasonId, std::string_view titleId) {
    PopupRepeatBattleInfo::Tell(reasonId, titleId);
    stopSeries();
}

}  // namespace zorvane
