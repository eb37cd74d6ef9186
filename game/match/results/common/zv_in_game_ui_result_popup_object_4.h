/*
 * Declares the match outcome popup together with the data it is given and the scene objects it
 * fills. A caller passes an ObjectInfo, which the class shares with its base, and the popup's
 * steps read and partly update that object. Private steps, picked through Rule, choose the banner,
 * and the public UpdateView methods fill the part below it. The click handlers pass the listeners
 * stored in `info` to takeClick, while finishAction is the separate way on after a win.
 */
#pragma once

#include "game/match/results/zv_in_game_ui_result_popup_base_object.h"
#include "game/net/protocol/payload_records.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

// The first thing shown after every match: its outcome. After a win of the story's kind it leads on to the result page,
// after a loss it offers another try; under the other rules it is the whole result.
class ZVInGameUIResultPopupObject_4 : public ZVInGameUIResultPopupBaseObject {
    // body_CC_AutoGamePlay is not in this list; InitView finds it by its path under bodyParent.
    FIELDS(ZVInGameUIResultPopupObject_4, ZVInGameUIResultPopupBaseObject, winEffectObject_Story,
           winEffectObject_League, winEffectObject_Raid, winEffectObject_ClubBattle, winEffectObject_Athletic,
           loseEffectObject_Story, loseEffectObject_League, loseEffectObject_ClubBattle, clearInfo, clearStarInfo,
           nextButton, nextLabel, m_BtnExit, m_ConfirmBtn, adviceInfo, storyObj, challengeObj, repetBattleObj,
           shoesLabel, stageShoesLabel, challengeTicketLabel, challengeGoods, lobbyButton, worldmapButton, replayButton,
           btn_RepeatBattleInfo, challengeButton, challengeReplayButton, m_LeagueInfoObj, m_LeagueWinObj,
           m_LeagueLoseObj, m_LeagueWinningObj, m_WinningStreak, m_LeagueScoreLabel, m_LeagueAddPointLabel,
           m_LeagueArrow, m_ScrollView, m_RelayGame, m_Raid, m_RaidGoArrow, m_ClubBattle, m_Athletic)
public:
    struct ObjectInfo : ZVInGameUIResultPopupBaseObject::ObjectInfo {
        // Decides whether the auto battle line is shown. It is separate from the flag of the same
        // name in GameManager, which drives the series itself.
        bool isRepeatBattle = false;
        // The caller's value matters for hiding the play time; UpdateViewTitle then replaces it
        // with the state of the running match.
        bool isTutorial = false;
        int curStageShoes = 0;  // what another try costs
        // One entry per star row, above 0 where the star was held before this match. The zeros
        // make every star won now count as new.
        std::vector<int> preClearStar{0, 0, 0};
        // Also serves challengeButton and, under the story, tower and daily battle rules, the back
        // key after a loss.
        Done onClickWorldMapListener;
        Done onClickReplayListener;
        int m_ChangeScore = 0;  // in the league
        RewardDatabase rewardData;
        RewardDatabase accountRewardData;  // for a raid's new account level
        int beforeExp = 0;
        int battlePoint = 0;  // these two of a club battle
        int starCount = 0;
    };
    // isWin() splits results in two when a step is chosen, so a draw takes the loss step. This
    // type keeps the draw apart where it is shown differently.
    enum class Outcome { Loss = 0, Win = 1, Draw = 2 };

    std::shared_ptr<ObjectInfo> info = std::make_shared<ObjectInfo>();

    // `inOnFinish` leads on from a win, and never runs after another outcome. None when there is no layout.
    static engine::Ref<ZVInGameUIResultPopupObject_4> DoShowPopupAnimation(std::shared_ptr<ObjectInfo> inInfo,
                                                                           const ObjectRef& inParent, Done inOnFinish);
    void SetInfo(std::shared_ptr<ObjectInfo> inInfo);
    void SetTeamCtr(const engine::Ref<ZVInGameTeamController>& inTeamCtr) override;
    void InitView() override;
    // More than a refresh: it runs through to the banner step, so a further call plays the banner
    // and queues its delays again.
    void UpdateView() override { UpdateViewTitle(); }
    void UpdateViewTitle() override;
    // `inOnFinish` runs 2.5 seconds later, and just after a win.
    void DoActionAnimation(Done inOnFinish) override;
    void DoShowFXWin();
    void DoShowFXLose();
    void DoShowStarClearInfo();
    void SetActiveFinishEvent();
    // Reached from the next button, the timer, the series and the back key after a win. It acts
    // once, because it empties finishAction; in the tutorial it goes to the lobby instead.
    void OnNextResultPopup();
    void DoShowAutoBattle(bool inBool);
    void UpdateViewAutoBattle();

    void OnClickLobby() { takeClick(info->onClickLobbyListener); }
    // Handles m_BtnExit, which the friend match shows too, so it is not tied to the league.
    void OnClickLeagueExit() { OnClickLobby(); }
    void OnClickWorldMap() { takeClick(info->onClickWorldMapListener); }
    void OnClickRePlay() { takeClick(info->onClickReplayListener); }
    void OnClickAwayGameExit();
    void OnClickRepeatBattleInfo();
    void OnClickBackKey();

    // loss_advice.cpp: what another try takes, and whether a series goes on.
    void DoShowAdviceInfo();
    void UpdateAdvieInfoStory();
    void UpdateAdvieInfoTeamChallenge();
    void UpdateAdviceInfoChallenge();
    void UpdateAdvieInfoUnderground();
    void UpdateAdviceInfoRaid();
    void UpdateStoryRepeatBattleView();
    void UpdateUndergroundRepeatBattleView();

    // result_bodies.cpp: the rules whose whole result this is.
    void UpdateViewMainLeage(bool isWin);
    // The button is the whole body of an away game that was not won; its click goes to
    // OnClickAwayGameExit.
    void UpdateViewAwayGame() { show(m_ConfirmBtn); }
    void UpdateViewRelayGame(Outcome result);
    void UpdateViewRaid(Outcome result);
    engine::Routine CrtAccountLevel(ObjectRef node);
    void ShowRaidArrow(bool shown) { show(m_RaidGoArrow, shown); }
    void UpdateViewClubBattle(bool isWin);
    void UpdateViewAthleticBattle();
    engine::Routine CrtAthletic(ObjectRef node);

    void UpdateRewardData(bool includesShoes);
    void UpdateRewardView(const ObjectRef& parent, float y);
    void UpdateRewardView(int index, const ObjectRef& card);
    // Counts entries, not quantities: a single entry of 50 goods gives 1.
    int GetLeagueRewardCount() const { return static_cast<int>(_stageRewardList.size()); }
    // Appends without looking for an entry of the same type and id, so repeated rewards stay
    // separate.
    void AddStageRewardInfo(ProductType type, int id, int count = 1) { _stageRewardList.emplace_back(type, id, count); }
    void AddStageRewardInfoPiledUp(ProductType type, int id, int count = 1);

private:
    using ButtonRef = engine::Ref<engine::Button>;
    using LabelRef = engine::Ref<engine::Label>;
    // Defined in the source file; as a nested type it may name the private steps below. The lookup
    // is static because the row depends on the match rule and not on the popup.
    struct Rule;
    static const Rule& rule();
    static constexpr float kBodyDelay = 1.3f;  // the outcome's word has the screen to itself

    void showStageName();
    void showPlainWin();
    void showStoryWin();
    void showSubStoryWin();
    void showStarWin();
    void showStoryLoss();
    void showLeague();
    void showAwayGame();
    void showFriendMatch();
    void showRelayGame();
    void showRaid();
    void showClubBattle();
    void showAthletic();
    Outcome outcome() const;
    void afterBanner(Done body);
    engine::Routine CoLeadOn();
    void offerExit();
    void leaveLostAwayGame();

    void showShoes();
    void stopSeries();
    void stopSeries(std::string_view reasonId, std::string_view titleId = {});
    void countDownToReplay();
    void showWinningStreak(int streak);
    void showRaidRank(const ObjectRef& node);

    ObjectRef winEffectObject_Story, winEffectObject_League, winEffectObject_Raid, winEffectObject_ClubBattle,
        winEffectObject_Athletic;
    ObjectRef loseEffectObject_Story, loseEffectObject_League, loseEffectObject_ClubBattle;
    ObjectRef clearInfo;
    // Its size sets how many star conditions DoShowStarClearInfo fills in, and the row's position
    // is the index into the stage's condition lists.
    std::vector<PatternRef> clearStarInfo;
    ButtonRef nextButton, m_BtnExit, m_ConfirmBtn;
    LabelRef nextLabel;
    PatternRef body_CC_AutoGamePlay;

    ObjectRef adviceInfo, storyObj, challengeObj, repetBattleObj;
    LabelRef shoesLabel, stageShoesLabel, challengeTicketLabel;
    engine::Ref<engine::Texture> challengeGoods;
    ButtonRef lobbyButton, worldmapButton, replayButton, btn_RepeatBattleInfo, challengeButton, challengeReplayButton;

    ObjectRef m_LeagueInfoObj, m_LeagueWinObj, m_LeagueLoseObj, m_LeagueWinningObj;
    std::vector<engine::Ref<engine::Sprite>> m_WinningStreak;  // hundreds, tens, ones
    LabelRef m_LeagueScoreLabel, m_LeagueAddPointLabel;
    engine::Ref<engine::Sprite> m_LeagueArrow;
    CUIListView m_ScrollView;
    ObjectRef m_RelayGame, m_Raid, m_RaidGoArrow, m_ClubBattle, m_Athletic;

    // Empty once used, or when the caller gave none; outside the tutorial OnNextResultPopup then
    // does nothing.
    Done finishAction;
    RewardInfos _stageRewardList;
};

}  // namespace zorvane
