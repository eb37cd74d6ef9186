#pragma once

#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/results/reward_entries.h"
#include "game/match/results/zv_in_game_level_exp_progress_bar_action.h"
#include "game/match/results/zv_in_game_ui_result_popup_base_object.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class PopupBase;
class RewardThumbnail;
class ZVInGameCharacterController;
class ZVInGameUIResultCharSlot;
struct ResultPage;

// What the result page shows. It is begun when play ends, and completed from the server's answer.
struct ResultPageInfo : ZVInGameUIResultPopupBaseObject::ObjectInfo {
    using Done = engine::Action<>;

    eInGameRule curGameType = eInGameRule::INGAME_STORY;
    bool isUsedNextStage = true;  // there is one
    bool isRepeatBattle = false;
    bool isTutorial = false;

    int curShoesCount = 0;  // these three are held after the match
    int curTowerTicket = 0;
    int curDailyBattleTicket = 0;
    int replayShoesCount = 3;
    int nextStageShoesCount = 3;

    int beforeLevel = 1;  // of the account
    int curLevel = 1;
    int curExp = 0;  // the total before the match
    int rewardExp = 0;
    std::vector<UserCharacterExp> addCharExpList;  // the new totals

    RewardDatabase rewardData;         // all that was gained
    RewardDatabase accountRewardData;  // the part of it that new levels gave
    UserGoods globalDropGoods;         // and the parts that an event gave
    UserSubItem globalDropSubItem;
    AwayGameTicket rewardTicket;

    Done onClickWorldMapListener, onClickReplayListener, onClickNextStageListener;
    Done onClickChallengeInfoListener, onClickChallengeNextListener;
    Done onClickAwayGameConfirmListener;
    Done onAutoNextStagePlayListener;  // for a series in the underground stadium
};

// The second result of a stage that was won: rewards, the experience of account and players, and the ways on.
class ZVInGameUIResultPopupObject_Story : public ZVInGameUIResultPopupBaseObject {
public:
    using ObjectInfo = ResultPageInfo;
    using InfoPtr = std::shared_ptr<ObjectInfo>;
    using PageRef = engine::Ref<ZVInGameUIResultPopupObject_Story>;

    // The buttons stay hidden for the opener to show, when it is called back.
    static PageRef DoShowPopupAnimation(InfoPtr inInfo, const ObjectRef& inParent, Done inOnFinish);
    static PageRef DoShowPopup(InfoPtr inInfo, const ObjectRef& inParent);
    void SetInfo(InfoPtr inInfo);
    void SetTeamCtr(const engine::Ref<ZVInGameTeamController>& inTeamCtr) override;

    void InitView() override;
    void UpdateView() override;
    void UpdateViewTitle() override;
    void UpdateViewUserInfo();
    void UpdateViewReward();
    void AddStageRewardInfo(ProductType type, int id, int count = 1, bool isEvent = false) {
        _stageRewardList.emplace_back(type, id, count, isEvent);
    }
    void AddStageRewardInfo(const AwayGameTicket& ticket) { _stageRewardList.emplace_back(ticket); }
    void InitRewardScrollView();
    static void UpdateRewardItemView(RewardThumbnail& card, const RewardInfo& reward);
    int GetStageRewardCount() const { return static_cast<int>(_stageRewardList.size()); }
    void DoActionAnimationInit() override;
    void DoActionAnimationCreate() override;

    // result_page_buttons.cpp
    void DoShowButtonGroup(bool inBool) override;
    void UpdateViewButtonList() override;
    void UpdateButtonList_Story();
    void UpdateButtonList_TeamChallenge();
    void UpdateButtonList_Challenge();
    void OnClickBackKey();

    // result_page_experience.cpp
    std::string GetLeveString(int inLevel) const;
    void InitViewRewardLevel();  // also enters the new level and the gain into the record
    void DoAnimationRewardLevel(Done inOnFinish);
    void UpdateViewRewardLevel();
    void UpdateViewCharList();
    void ShowMVPCharacter(const engine::Ref<ZVInGameCharacterController>& inCharCtr);
    void DoActionCharListExp(float inTime);
    void UpdateViewCharListExp();
    void DoShowFxAddExp(Done inOnFinish);
    void DoShowFxAddExp(const std::vector<ObjectRef>& inStartList, float inTime, Done inOnFinish);

    InfoPtr info = std::make_shared<ObjectInfo>();
    engine::Ref<PopupBase> popupBase;  // opened by the result over the page: the back key answers it

private:
    using SlotRef = engine::Ref<ZVInGameUIResultCharSlot>;

    const ResultPage& page() const;
    void bindButtons();
    void drawAccountBar(const ZVInGameLevelExpProgressBarAction::ExpStruct& point);
    void forEachGain(const std::function<void(ZVInGameUIResultCharSlot&, int64_t exp)>& visit);

    RewardInfos _stageRewardList;
    std::shared_ptr<ZVInGameLevelExpProgressBarAction> aniLevelExpObject;

    ObjectRef body_CC_Parent, m_GlobalBuffObj, teamChallengeObj, m_MvpCharSlot;
    PatternRef userInfoParent, expSliderParent;
    engine::Ref<engine::Label> addExpLabel, mvpLabel, currentShoesLabel;
    engine::Ref<engine::Texture> m_MvpChar, currentGoodsItem;
    std::vector<SlotRef> charSlotList;
    CUIListView rewardView;
    ObjectRef storyButtonListParent, challengeButtonListParent, awayGameButtonListParent;
    PatternRef lobbyButtonObject, worldMapButtonObject, replayButtonObject, nextStageButtonObject;
    PatternRef challengeInfoButtonOnject, challengeNextButtonObject, awayGameConfirmButtonObject;

    FIELDS(ZVInGameUIResultPopupObject_Story, ZVInGameUIResultPopupBaseObject, m_GlobalBuffObj, teamChallengeObj,
           m_MvpCharSlot, addExpLabel, mvpLabel, currentShoesLabel, m_MvpChar, currentGoodsItem, charSlotList,
           rewardView)
};

}  // namespace zorvane
