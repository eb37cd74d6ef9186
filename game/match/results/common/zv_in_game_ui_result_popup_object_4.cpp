/*
 * Shows the outcome page after a match and decides how the player leaves it. DoShowPopupAnimation
 * builds the popup, stores its info and finish callback, then starts DoActionAnimation, which runs
 * through UpdateViewTitle to the win or loss step that rule() finds for the current match rule.
 * After a win, SetActiveFinishEvent follows 2.5 seconds later and offers the next button, a timer
 * or the repeat series as the way on. These meet in OnNextResultPopup, which uses the callback up.
 * The steps share `info`, so it must be filled before the view is updated.
 */
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/log.h"
#include "engine/motion/animator.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/results/series/popup_repeat_battle_info.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/delays.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::format;
using engine::Object;
using engine::Ref;
using Result = ZVInGameUIResultPopupObject_4;

COMPONENT(ZVInGameUIResultPopupObject_4)

struct Result::Rule {
    using Step = void (Result::*)();
    enum class LeadsOn { Never, ByTouch, ByItself, InSeries };  // from a win; a series needs no touch

    eInGameRule rule = eInGameRule::NONE;
    Step win = nullptr, loss = nullptr;  // a draw is shown by the second
    LeadsOn leadsOn = LeadsOn::Never;
    Step backAfterWin = nullptr, backAfterLoss = nullptr;
};

// Looks up the row of the current match rule at every call. A rule without a row gets `none`,
// whose steps are null and which never leads on, so callers test a step before they run it.
const Result::Rule& Result::rule() {
    using enum eInGameRule;
    using enum Rule::LeadsOn;
    using R = Result;
    constexpr Rule::Step next = &R::OnNextResultPopup, map = &R::OnClickWorldMap, lobby = &R::OnClickLobby;
    // The columns follow the member order of Rule: rule, win, loss, leadsOn, back after a win,
    // back after a loss. Columns left off at the end stay null, so in the team challenge the back
    // key starts no step.
    static constexpr Rule rules[] = {
        {INGAME_STORY, &R::showStoryWin, &R::showStoryLoss, ByTouch, next, map},
        {INGAME_SUB_STORY, &R::showSubStoryWin, &R::showStoryLoss, ByTouch, next, map},
        {INGAME_TEAM_CHALLENGE, &R::showPlainWin, &R::showStoryLoss, ByTouch},
        {INGAME_CHALLENGE_TOWER, &R::showPlainWin, &R::showStoryLoss, ByTouch, next, map},
        {INGAME_CHALLENGE_DailyBattle, &R::showPlainWin, &R::showStoryLoss, ByTouch, next, map},
        {INGAME_CHALLENGE_UNDERGROUND, &R::showPlainWin, &R::showStoryLoss, ByTouch},
        {INGAME_MAINLEAGUE, &R::showLeague, &R::showLeague, Never, lobby, lobby},
        {INGAME_AWAYGAME, &R::showAwayGame, &R::showAwayGame, ByItself, nullptr, &R::leaveLostAwayGame},
        {INGAME_FRIENDBATTLE, &R::showFriendMatch, &R::showFriendMatch, Never, lobby, lobby},
        {INGAME_RELAYGAME, &R::showRelayGame, &R::showRelayGame, Never, lobby, lobby},
        {INGAME_RAID, &R::showRaid, &R::showRaid, InSeries, lobby, lobby},
        {INGAME_CLUBBATTLE, &R::showClubBattle, &R::showClubBattle, Never, lobby, lobby},
        {INGAME_ATHLETIC, &R::showAthletic, nullptr, Never, lobby, lobby}};
    static constexpr Rule none;
    const auto found = std::ranges::find(rules, currentMatchRule(), &Rule::rule);
    return found == std::end(rules) ? none : *found;
}

namespace {

constexpr std::string_view kPlainWin = "Ingame_Result_win_star_win";

void playBanner(const Ref<Object>& banner, std::string_view state) {
    show(banner);
    if (const auto animator = banner ? banner->get<engine::Animator>() : nullptr) animator->play(state);
}

// A row has three looks: met now and before shows the foreground, met for the first time shows the
// value label instead, and unmet shows neither and greys the title.
void showStar(UIIconTitleValuePatternObject& row, bool isMet, bool wasMet) {
    row.SetActiveFG(isMet && wasMet);
    row.SetActiveValueLabel(isMet && !wasMet);
    if (const auto title = row.classInfo.titleLabel)
        title->setColour(isMet ? engine::Colour{1, 1, 1, 1} : engine::Colour{0.5f, 0.5f, 0.5f, 1});
    row.SetIconName(isMet ? "Ingame_Result_Win_Info_Star1" : "Ingame_Result_Win_Info_Star2");
    row.SetBgName(isMet ? "Ingame_Result_Win_Info_Frame" : "Ingame_Result_Lose_Info_Frame");
}

// Of a stage of the story or of the side story.
void showCondition(UIIconTitleValuePatternObject& row, const auto& stage, size_t index) {
    constexpr int kJustWin = 101;
    const auto condition = tables().GetStarclearConditionData(engine::valueAt(stage.StarclearConditionId, index));
    if (!condition) return;
    const std::string& text = GetUIText(condition->ClearConditionTextId);
    // Types from 1 up, except 101, have a number to put into the text: type 3 formats the stage's
    // value at this index, while types 0 and 101 show the text as it stands.
    const bool hasValue = condition->ClearConditionType >= 1 && condition->ClearConditionType != kJustWin;
    row.SetTitle(hasValue ? format(text, engine::valueAt(stage.StarclearConditionValue, index)) : text);
    row.SetSubIconTexture(GetProductIconName(ProductType::GOODS, engine::valueAt(stage.StarclearGoodsId, index)));
    row.SetSubValue(format(GetUIText("Goods_Count_1"), engine::valueAt(stage.StarclearGoodsCount, index)));
}

}  // namespace

Ref<Result> Result::DoShowPopupAnimation(std::shared_ptr<ObjectInfo> inInfo, const ObjectRef& inParent,
                                         Done inOnFinish) {
    const ObjectRef made =
        zvResourceManager::ins()->Instantiate_NotCache("InGame/IngameMain/UI/ZVInGameUIResultPopup_4", inParent);
    if (!made) return nullptr;
    const Ref<Result> popup = made->getOrAdd<Result>();
    popup->SetInfo(std::move(inInfo));
    // Two callbacks are at work: this one is kept for OnNextResultPopup, while the lambda below is
    // what DoActionAnimation runs after a win. It must be stored before the animation starts.
    popup->finishAction = std::move(inOnFinish);
    popup->DoActionAnimation([popup] { popup->SetActiveFinishEvent(); });
    return popup;
}

// Null keeps the present info, which starts as a default object. The base class is handed the same
// object, and InitView calls this with `info` itself so that the base has it before its own
// InitView.
void Result::SetInfo(std::shared_ptr<ObjectInfo> inInfo) {
    if (inInfo) info = std::move(inInfo);
    ZVInGameUIResultPopupBaseObject::SetInfo(info);
}

void Result::SetTeamCtr(const Ref<ZVInGameTeamController>& inTeamCtr) {
    if (!inTeamCtr) return;
    info->teamCtr = inTeamCtr;
    // The name comes from the player's account, not from the controller passed in.
    info->teamName = account().userData.teamInfoData.Name;
}

void Result::InitView() {
    SetInfo(info);
    ZVInGameUIResultPopupBaseObject::InitView();
    body_CC_AutoGamePlay = patternOf(bodyParent, "C/ZVInGameUIAutoBattle");
    for (const ButtonRef& button : {worldmapButton, challengeButton}) onClick(button, this, &Result::OnClickWorldMap);
    // The team challenge's retry button has no field of its own, so it is found by its path under
    // storyObj and shares the replay handler.
    for (const ButtonRef& button :
         {replayButton, challengeReplayButton, partOf<engine::Button>(storyObj, "TeamChallenge/RetryButton")})
        onClick(button, this, &Result::OnClickRePlay);
    onClick(btn_RepeatBattleInfo, this, &Result::OnClickRepeatBattleInfo);
    onClick(lobbyButton, this, &Result::OnClickLobby);
    onClick(m_BtnExit, this, &Result::OnClickLeagueExit);
    onClick(m_ConfirmBtn, this, &Result::OnClickAwayGameExit);
    onClick(nextButton, this, &Result::OnNextResultPopup);
}

// The next button stays hidden until the finish event decides about it. After a loss or a draw
// `inOnFinish` is dropped, and the page is left by its own buttons or the back key.
void Result::DoActionAnimation(Done inOnFinish) {
    hide(nextButton);
    UpdateView();
    DoPlaySound();
    if (isWin()) delay(this, 2.5f, std::move(inOnFinish));
}

void Result::UpdateViewTitle() {
    if (!titleParent) return;
    showStageName();
    // Reads isTutorial as the caller gave it, so it has to come before the flag is replaced by the
    // running match's own below. The later steps, the next button and the back key go by the new
    // value.
    if (info->isTutorial && info->playTime == 0) hide(title_GameTime);
    const Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    info->isTutorial = match && match->info.isTutorial;
    if (isWin()) return DoShowFXWin();
    DoShowFXLose();
    // Reached after a draw as well as a loss, since both count as not won.
    account().userData.teamInfoData.SupporterInfo = nullptr;
}

// Only the story names its stage here. The practice match is played as one, but belongs to no chapter.
void Result::showStageName() {
    const bool isNamed = info->stageData && currentMatchRule() == eInGameRule::INGAME_STORY;
    show(title_StageName, isNamed);
    if (!title_StageName || !isNamed) return;
    const ZVInGameManager::ManagerInfo& match = GameManager::ins()->inGameManager()->info;
    const Ref<ZVInGameTeamManager> teams = match.teamMgr;
    if (teams && teams->info.playerTeamCtr && teams->info.playerTeamCtr->info.curTeamMarkTableData)
        title_StageName->SetIconName(teams->info.playerTeamCtr->info.curTeamMarkTableData->IconName);
    title_StageName->SetTitle(info->stageData->areaName);
    // A subName of "2-5" is shown as "CHAPTER 2-5", or as plain "2-5" in the tutorial.
    title_StageName->SetValue((match.isTutorial ? "" : "CHAPTER ") + info->stageData->subName);
}

void Result::DoShowFXWin() {
    hide(adviceInfo);
    if (const Rule::Step step = rule().win) (this->*step)();
}

void Result::DoShowFXLose() {
    // Has to come before the step, because showStoryLoss goes on to DoShowAdviceInfo.
    hide(adviceInfo);
    if (const Rule::Step step = rule().loss) (this->*step)();
}

// The win is tested first, and whatever is neither a win nor DRAW counts as a loss.
Result::Outcome Result::outcome() const {
    return isWin() ? Outcome::Win : info->resultType == BattleResult::DRAW ? Outcome::Draw : Outcome::Loss;
}

void Result::showPlainWin() { playBanner(winEffectObject_Story, kPlainWin); }

void Result::showStoryWin() { info->isTutorial ? showPlainWin() : showStarWin(); }

void Result::showSubStoryWin() {
    const auto* stage = dynamic_cast<const ZVInGameStageData_SubStory*>(info->stageData.get());
    // Stars belong to stages of type "Normal"; the other types get the plain banner. If stageData
    // is not a side story's, the cast gives null and no banner is played.
    if (stage) stage->subStoryStageData->StageType == "Normal" ? showStarWin() : showPlainWin();
}

void Result::showStarWin() {
    const int stars = starCount(stageStars(info->resultClearStar));
    // The count is part of the animation state's name: two stars play "Ingame_Result_win_star2".
    // Zero has no such state here and falls back to the plain win, but the condition rows are
    // filled in either case.
    stars == 0 ? showPlainWin() : playBanner(winEffectObject_Story, format("Ingame_Result_win_star{0}", stars));
    DoShowStarClearInfo();
}

void Result::DoShowStarClearInfo() {
    show(clearInfo);
    const auto* story = dynamic_cast<const ZVInGameStageData_Story*>(info->stageData.get());
    const auto* subStory = dynamic_cast<const ZVInGameStageData_SubStory*>(info->stageData.get());
    // With resultClearStar {1, 1, 0} and preClearStar {1, 0, 0}, the first row shows as held
    // before, the second as newly won and the third as unmet.
    for (size_t i = 0; i < clearStarInfo.size(); ++i) {
        showStar(*clearStarInfo[i], engine::valueAt(info->resultClearStar, i) > 0,
                 engine::valueAt(info->preClearStar, i) > 0);
        if (story) showCondition(*clearStarInfo[i], *story->storyStageData, i);
        if (subStory) showCondition(*clearStarInfo[i], *subStory->subStoryStageData, i);
    }
}

void Result::showStoryLoss() {
    // A draw uses the same object as a loss and differs in the state played.
    playBanner(loseEffectObject_Story, outcome() == Outcome::Draw ? "Ingame_Result_Draw" : "Ingame_Result_Lose");
    DoShowAdviceInfo();
}

// After a win it is the finish event that frees the back key.
void Result::afterBanner(Done body) {
    // The wait is 1.3 seconds, so after a win the body is up before the finish event at 2.5
    // seconds.
    delay(this, kBodyDelay, [this, body] {
        if (!isWin()) SetBackButtonAble(true);
        body();
    });
}

void Result::showLeague() {
    show(isWin() ? winEffectObject_League : loseEffectObject_League);
    afterBanner([this] { UpdateViewMainLeage(isWin()); });
}

void Result::showAwayGame() {
    show(isWin() ? winEffectObject_League : loseEffectObject_League);
    // A win needs no body, as its row leads on by itself: the finish event comes at 2.5 seconds
    // and the next step 2 seconds later. A loss or draw waits for the confirm button.
    if (!isWin()) afterBanner([this] { UpdateViewAwayGame(); });
}

void Result::showFriendMatch() {
    show(isWin() ? winEffectObject_League : loseEffectObject_League);
    isWin() ? show(m_BtnExit) : afterBanner([this] { show(m_BtnExit); });
}

void Result::showRelayGame() {
    // Without a win there is no banner to wait for, so the body comes at once, and the outcome is
    // passed on to keep a draw apart from a loss.
    if (!isWin()) return UpdateViewRelayGame(outcome());
    showPlainWin();
    afterBanner([this] { UpdateViewRelayGame(Outcome::Win); });
}

// The body does not wait for the banner; after a win both start together.
void Result::showRaid() {
    if (isWin()) playBanner(winEffectObject_Raid, kPlainWin);
    UpdateViewRaid(outcome());
}

void Result::showClubBattle() {
    show(isWin() ? winEffectObject_ClubBattle : loseEffectObject_ClubBattle);
    afterBanner([this] { UpdateViewClubBattle(isWin()); });
}

void Result::showAthletic() {
    show(winEffectObject_Athletic);
    // This step keeps its own time instead of using afterBanner: the effect is hidden before the
    // body appears, still ahead of the finish event at 2.5 seconds.
    delay(this, 2.2f, [this] {
        hide(winEffectObject_Athletic);
        UpdateViewAthleticBattle();
    });
}

void Result::offerExit() {
    SetBackButtonAble(true);
    show(m_BtnExit);
}

// In a repeat series a ByTouch rule gets both the button and CoLeadOn. That does no harm, as the
// first to reach OnNextResultPopup empties finishAction. A raid outside a series gets neither and
// waits for its exit.
void Result::SetActiveFinishEvent() {
    using enum Rule::LeadsOn;
    SetBackButtonAble(true);
    const Rule::LeadsOn leadsOn = rule().leadsOn;
    setText(nextLabel, GetUIText(info->isTutorial ? "Tutorial_IngameTouchNext" : "Result_Win_NextStepTouch"));
    show(nextButton, leadsOn == ByTouch);
    if (leadsOn == ByItself)
        delay(this, 2, [this] { OnNextResultPopup(); });
    else if (leadsOn != Never && GameManager::ins()->isRepeatBattle)
        run(CoLeadOn());
}

// A new level of the account, which a raid's result shows itself, is not covered by the next match.
engine::Routine Result::CoLeadOn() {
    while (rule().leadsOn == Rule::LeadsOn::InSeries && !m_BtnExit->object().activeSelf()) co_await engine::nextFrame();
    // A ByTouch rule passes the loop above at once, while a raid arrives here when its exit button
    // has become active.
    OnNextResultPopup();
}

void Result::OnNextResultPopup() {
    if (info->isTutorial) return OnClickLobby();
    if (!finishAction) return;
    // The callback is emptied before it runs, so a second touch, or a timer that comes after a
    // touch, stops at the check above.
    std::exchange(finishAction, {})();
    // A raid's result stays below what follows.
    if (currentMatchRule() != eInGameRule::INGAME_RAID) object().setActive(false);
}

void Result::OnClickAwayGameExit() {
    takeClick([this] {
        // Cleared ahead of the listener, so the listener already finds NONE as the current rule.
        GameManager::ins()->currentInGameRule = eInGameRule::NONE;
        info->onClickLobbyListener();
    });
}

void Result::leaveLostAwayGame() {
    // A draw also comes here through the back key but does not leave; m_ConfirmBtn is its way out.
    if (info->resultType == BattleResult::LOSE) OnClickAwayGameExit();
}

void Result::OnClickRepeatBattleInfo() {
    // Reads the click flags without setting them here, so looking at the series info does not use
    // up the click that leaves the page.
    if (info->isClickable && !info->isClicked) PopupRepeatBattleInfo::Tell({});
}

void Result::OnClickBackKey() {
    // The back key is ignored in a repeat series and in the tutorial, and also until the finish
    // event or a body has enabled it.
    if (GameManager::ins()->isRepeatBattle || info->isTutorial || !info->isAble_BackButton) return;
    if (!windows().CloseCurrentPopup()) return;
    SetBackButtonAble(false);
    // Null for rules that name no back step. A draw takes the step for a loss.
    if (const Rule::Step step = isWin() ? rule().backAfterWin : rule().backAfterLoss) (this->*step)();
}

void Result::DoShowAutoBattle(bool inBool) { inBool ? UpdateViewAutoBattle() : hide(body_CC_AutoGamePlay); }

void Result::UpdateViewAutoBattle() {
    // Goes by the flag in `info`, whereas leading on and the back key go by the one in
    // GameManager.
    show(body_CC_AutoGamePlay, info->isRepeatBattle);
    if (body_CC_AutoGamePlay && info->isRepeatBattle)
        body_CC_AutoGamePlay->SetTitle(GetUIText("Story_PowerSaver_Ingame_RepeatGaming_Mode_Main"));
}

}  // namespace zorvane
