#pragma once

#include "game/ui/framework/renewed_daily.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "game/ui/stages/entry/popup_match_entry.h"
#include "game/ui/stages/entry/supporters.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace engine {
class PressListener;
class Sprite;
class Texture;
}  // namespace engine

namespace zorvane {

class Advertisement;
class RewardThumbnail;
class UIIconTitleValuePatternObject;

// The part of the entry popup that belongs to one kind of stage. A kind leaves out what it has no use for.
class StagePanel : public engine::Component {
    FIELDS(StagePanel, engine::Component, title, subtitle, tip, cost, costIcon, start, repeat, cancel, previous, next,
           toTeam, toSupporters, supporterPrompt, supporterPicture)
public:
    engine::Ref<engine::Label> title, subtitle, tip, cost;
    engine::Ref<engine::Texture> costIcon, supporterPicture;
    engine::Ref<engine::Button> start, repeat, cancel, previous, next, toTeam, toSupporters;
    engine::Ref<engine::Object> supporterPrompt;
};

// The way into every match against the computer: it shows the stage, both teams, rewards and cost, and starts it.
class PopupStageInfo : public PopupMatchEntry, public RenewedDaily {
    FIELDS(PopupStageInfo, PopupMatchEntry, Panel_SubStory, stageBg, itemScrollView, m_RewardObj, stageClearParent,
           stageClearStarList, m_RePlayStory, m_BtnReplayStory, m_AdMob_Story, m_AdMob_Weekly, SubStoryDifficultView,
           SubStoryDifficult_Left, SubStoryDifficult_Right, SubStoryDifficult_Text, SubStoryDifficult_Char,
           difficultLabel, m_LbBuff, m_LbDeff, m_FriendObj, m_FriendScrollview, m_NoSupporter, m_BtnInfo, m_InfoPanel,
           m_TeamObj, homeTeamBtn, awayTeamBtn, m_lblPowerHome, m_lblPowerAway, m_lblRecommandPower, m_btnBufflist_Away,
           homeObj, awayObj, stadiumBg, stadium, awayPlayerList, m_TeamLeaderPassive, m_TeamLeaderPassive_Desc,
           m_TeamLeaderPassive_Away, m_TeamLeaderPassive_Away_Desc, m_TeamSupportPassive, m_TeamSupportPassive_Desc)
public:
    // Each may be called again for another stage of its kind. Without a stage the popup shows nothing, except in the
    // tutorial, which has a story stage of its own.
    void SetStageInfo(const Row<JStoryStageData>& stage);
    void SetStageInfo(const SubStoryProgress::SubStoryStagePtr& stage);
    void SetStageInfo(const Row<JWeeklyGameStageData>& stage);
    void SetStageInfo(const Row<JChallengeTowerData>& floor);
    void SetStageInfo(const Row<JUndergroundStadiumData>& floor);
    void SetStageInfo(const UserInvitationPtr& ticket, const ResAwayGameEnemyInfo* enemyInfo);  // none for a bot
    void SetStageInfo(const Row<JTeamChallengeData>& stage);
    // The action does not run when the popup has been closed meanwhile.
    void SetSupporterData(engine::Action<> inOnFinish) { GetRecommenData(std::move(inOnFinish)); }

    void Init() override;
    void Refresh() override;
    void OnDayChange() override { Refresh(); }
    bool OnClickBackButton() override;

private:
    // What the kinds of stage differ in, on the way into their match.
    struct Kind {
        eStageType type;
        std::string_view panel;
        ContentMode mode;
        GoodsId (*goods)();  // that an entry costs: the stage's shoes, or one ticket
        bool greysWithoutGoods = false;
        void (PopupStageInfo::*start)();
        void (PopupStageInfo::*battleIn)();
    };

    // popup_stage_info.cpp: the frame.
    void SetButtonEvent();
    void bindPanel(const StagePanel& panel);
    void SetTutorialStageData();
    void setUp(eStageType type, EntryStage stage);
    void SetUI();
    void UpdateView();
    void UpdateSubStageDifficult(int difficulty);

    // teams.cpp: the two teams.
    void OnClickTeamSelect(int teamNo) override;
    void OnClickHomeTeam();
    void OnClickAwayTeam();
    void UpdateHomeTeam();
    void UpdateAwayTeam();
    void showSide();
    void ChangeTabButton_Home(bool isOn);
    void ChangeTabButton_Away(bool isOn);
    void UpdateRecommandTeamPower();
    void UpdatePlayerList();
    void showAwayPlayers();
    void UpdatePassiveInfo();
    void OnClickTeamEdit() override;
    void OnClickBuffList_Away();

    // supporter.cpp
    void GetRecommenData(engine::Action<> inOnFinish, bool mayFetchAgain = true);
    void CheckRecommendListData(engine::Action<> inOnFinish);
    void OnClickTeam();
    void OnClickSupport();
    void OnClickTeamChallengeTeam() { UpdateTeamChallengeSupportView(isSupportView = false); }
    void OnClickTeamChallengeSupport() { UpdateTeamChallengeSupportView(isSupportView = true); }
    void UpdateSupportView(bool enable);
    void UpdateTeamChallengeSupportView(bool enable) { UpdateSupportView(enable); }
    void showSupporterList();
    void UpdateSurpportView(SupportItem& row, const FriendPtr& supporter);
    void selectSupporter(const FriendPtr& supporter);
    void showChosenSupporter();

    // rewards.cpp: rewards, stars and cost.
    void UpdateRewardInfo();
    void UpdateAwayGameRewardInfo();
    void AddStageRewardInfo(ProductType type, int id, int count, bool isEvent = false);
    void InitRewardScrollView();
    static void UpdateRewardItemView(RewardThumbnail& card, const RewardInfo& reward);
    StageStars earnedStars() const;
    void UpdateStageClearStar();
    void SetReplayBtnEnable(bool isEnable);
    void OnClickRePlayStory();
    void UpdateShoes();

    // navigation.cpp: the neighbouring stages.
    bool IsRepeatable() const;
    void updateButtons();
    void UpdateStageButton(const JStoryStageData& stage);
    void UpdateSubStageButton(const SubStoryProgress::SubStoryStageInfo& info);
    void UpdateTeamChallengeButton(const JTeamChallengeData& stage);
    void OnClickNextStage() { moveStage(+1); }
    void OnClickPrevStage() { moveStage(-1); }
    void moveStage(int step);
    void OnClickSubStoryDifficultLeft() { moveDifficulty(-1); }
    void OnClickSubStoryDifficultRight() { moveDifficulty(+1); }
    void moveDifficulty(int step);
    void saveTeam() const;

    // battle.cpp: into the match.
    void OnClickGameStart();  // also begins a series, which is checked for shoes alone
    void OnClickWeeklyStart();
    void OnClickChallengeTowerBattleStart() { requestBattle(entryChecks(m_TeamInfo)); }  // the server judges the goods
    void OnClickUnderGroundBattleStart() { requestBattle(entryChecks(m_TeamInfo)); }     // likewise
    void OnClickAwayGameBattleStart();
    void OnClickTeamChallengeStart();
    void requestBattle(const StartChecks& checks);
    // For the server's answer: an acceptance leads to the next step, a refusal gives the popup back to the player.
    OnSuccess onceAccepted(engine::Action<> next);
    void enterMatch();
    void OnClickStoryRepeatBattle();

    // kinds.cpp: what the kinds of stage differ in, and their requests.
    const Kind& kind() const;  // throws for a raid, which has a popup of its own
    int stageId() const { return static_cast<int>(m_stage.id); }
    void RequestStoryBattleIn();
    void ReceiveStoryBattleIn() { RequestStoryBattleStart(); }
    void RequestStoryBattleStart();
    void ReceiveStoryBattleStart();
    void RequestSubStoryBattleIn();
    void ReceiveSubStoryBattleIn() { RequestSubStoryBattleStart(); }
    void RequestSubStoryBattleStart();
    void ReceiveSubStoryBattleStart() { ReceiveStoryBattleStart(); }
    void RequestChallengeWeeklyBattleIn();
    void RequestChallengeTowerBattleIn();
    void RequestUnderGroundBattleIn();
    void RequestAwayGameBattleIn();
    void RequestTeamChallengeBattleIn();
    engine::Action<bool, int> enteringTrial();

    engine::Ref<engine::Object> Panel_SubStory, m_RewardObj, stageClearParent, m_RePlayStory, SubStoryDifficultView;
    engine::Ref<engine::Object> m_FriendObj, m_NoSupporter, m_InfoPanel, m_TeamObj, homeObj, awayObj;
    engine::Ref<engine::Object> m_TeamLeaderPassive, m_TeamLeaderPassive_Away, m_TeamSupportPassive;
    engine::Ref<engine::Texture> stageBg;
    engine::Ref<engine::Sprite> SubStoryDifficult_Text, SubStoryDifficult_Char, stadiumBg, stadium;
    engine::Ref<engine::Label> difficultLabel, m_LbBuff, m_LbDeff;
    engine::Ref<engine::Label> m_lblPowerHome, m_lblPowerAway, m_lblRecommandPower;
    engine::Ref<engine::Label> m_TeamLeaderPassive_Desc, m_TeamLeaderPassive_Away_Desc, m_TeamSupportPassive_Desc;
    engine::Ref<engine::Button> m_BtnReplayStory, SubStoryDifficult_Left, SubStoryDifficult_Right;
    engine::Ref<engine::Button> homeTeamBtn, awayTeamBtn, m_btnBufflist_Away;
    engine::Ref<engine::PressListener> m_BtnInfo;
    engine::Ref<Advertisement> m_AdMob_Story, m_AdMob_Weekly;
    std::vector<engine::Ref<UIIconTitleValuePatternObject>> stageClearStarList;
    std::vector<engine::Ref<PlayerState>> awayPlayerList;
    CUIListView itemScrollView, m_FriendScrollview;

    eStageType curStageType = eStageType::Story;
    EntryStage m_stage;
    engine::Ref<StagePanel> m_panel;  // of the current kind
    bool isTutorial = false;
    bool isRePlayDialog = false;
    RewardInfos _stageRewardList;

    bool isHomeTeam = true;
    bool isSupportView = true;
    Friends m_FriendList;
    FriendPtr recommendData, m_SelectSupporterData;
};

// A stage that takes a supporter is set when the candidates have come.
template <class Stage>
void openEntryWithSupporters(const Stage& stage) {
    if (const auto popup = windows().ShowPopup<PopupStageInfo>())
        popup->SetSupporterData([popup, stage] { popup->SetStageInfo(stage); });
}

}  // namespace zorvane
