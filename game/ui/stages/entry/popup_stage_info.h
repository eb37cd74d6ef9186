#pragma once

#include "game/account/models/skill_team_info.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "game/ui/stages/entry/supporters.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace engine {
class PressListener;
class ScrollView;
class Sprite;
class Texture;
}  // namespace engine

namespace zorvane {

class Advertisement;
class ButtonTeamTab;
class PlayerThumbnail;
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

// A place on the entry popup's court: a card with its marks.
class PlayerState : public engine::Component {
    FIELDS(PlayerState, engine::Component, m_Thumb, m_Leader, m_Change, m_Boss)
public:
    engine::Ref<PlayerThumbnail> m_Thumb;
    engine::Ref<engine::Object> m_Leader, m_Change, m_Boss;
};

// The way into every match against the computer: it shows the stage, both teams, rewards and cost, and starts it.
class PopupStageInfo : public PopupBase {
    FIELDS(PopupStageInfo, PopupBase, m_BoxObj, Panel_SubStory, stageBg, itemScrollView, m_RewardObj, stageClearParent,
           stageClearStarList, m_RePlayStory, m_BtnReplayStory, m_AdMob_Story, m_AdMob_Weekly, SubStoryDifficultView,
           SubStoryDifficult_Left, SubStoryDifficult_Right, SubStoryDifficult_Text, SubStoryDifficult_Char,
           difficultLabel, m_LbBuff, m_LbDeff, m_FriendObj, m_FriendScrollview, m_NoSupporter, m_BtnInfo, m_InfoPanel,
           m_TeamObj, homeTeamBtn, awayTeamBtn, m_TeamButton, m_TeamScrollView, m_ButtonTeamEdit, m_lblPowerHome,
           m_lblPowerAway, m_lblRecommandPower, m_btnBufflist_Home, m_btnBufflist_Away, homeObj, awayObj, stadiumBg,
           stadium, bgButton, m_btnTeamSkill, m_TeamSkill_Thumb, m_TeamSkill_Name, homePlayerList, awayPlayerList,
           m_TeamLeaderPassive, m_TeamLeaderPassive_Desc, m_TeamLeaderPassive_Away, m_TeamLeaderPassive_Away_Desc,
           m_TeamSupportPassive, m_TeamSupportPassive_Desc)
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
    engine::Action<> ACT_STAGE_POPUP_CLOSE;

    void Init() override;
    void Refresh() override;
    void OnClickClose() override;
    bool OnClickBackButton() override;

private:
    // The frame.
    const StageKind& kind() const { return stageKind(curStageType); }
    void SetButtonEvent();
    void bindPanel(const StagePanel& panel);
    void SetTutorialStageData();
    void setUp(eStageType type, EntryStage stage);
    void SetUI();
    void UpdateView();
    void UpdateSubStageDifficult(int difficulty);

    // The two teams.
    void UpdateTeamButton(int teamNo);
    void OnClickTeamSelect(int teamNo);
    void OnClickHomeTeam();
    void OnClickAwayTeam();
    void UpdateHomeTeam();
    void UpdateAwayTeam();
    void showSide();
    void UpdateRecommandTeamPower();
    void UpdatePlayerList();
    void showHomePlayers();
    void showAwayPlayers();
    void OnClickCharacterThumb(int index, const UserCharacterPtr& character);
    void ResetCharacterPositionChangeState();
    void OnClickCancelSelectedCharacter();
    void UpdateTeamSkill();
    void SetTeamSkill(const SkillTeamInfo& skill);
    void OnClickTeamSkill();
    void UpdatePassiveInfo();
    void OnClickTeamEdit();
    void OnClickBuffList_Home();
    void OnClickBuffList_Away();

    // The supporter.
    void GetRecommenData(engine::Action<> inOnFinish, bool mayFetchAgain = true);
    void CheckRecommendListData(engine::Action<> inOnFinish);
    void OnClickTeam();
    void OnClickSupport();
    void UpdateSupportView(bool enable);
    void showSupporterList();
    void selectSupporter(const FriendPtr& supporter);
    void showChosenSupporter();

    // Rewards, stars and cost.
    void UpdateRewardInfo();
    void UpdateAwayGameRewardInfo();
    void AddStageRewardInfo(ProductType type, int id, int count, bool isEvent = false);
    void InitRewardScrollView();
    StageStars earnedStars() const;
    void UpdateStageClearStar();
    void SetReplayBtnEnable(bool isEnable);
    void OnClickRePlayStory();
    void UpdateShoes();

    // The neighbouring stages.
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

    // Into the match.
    void OnClickStart();      // the start button of every panel
    void OnClickGameStart();  // also begins a series, which is checked for shoes alone
    void OnClickTeamChallengeStart() { OnClickStart(); }
    void OnClickStoryRepeatBattle();
    void requestBattle();
    void waitForServer(bool waits);
    void enterMatch();

    engine::Ref<engine::Object> m_BoxObj;  // swallows a second press while the server is asked
    engine::Ref<engine::Object> Panel_SubStory, m_RewardObj, stageClearParent, m_RePlayStory, SubStoryDifficultView;
    engine::Ref<engine::Object> m_FriendObj, m_NoSupporter, m_InfoPanel, m_TeamObj, m_TeamButton, homeObj, awayObj;
    engine::Ref<engine::Object> m_TeamLeaderPassive, m_TeamLeaderPassive_Away, m_TeamSupportPassive;
    engine::Ref<engine::Texture> stageBg, m_TeamSkill_Thumb;
    engine::Ref<engine::Sprite> SubStoryDifficult_Text, SubStoryDifficult_Char, stadiumBg, stadium;
    engine::Ref<engine::Label> difficultLabel, m_LbBuff, m_LbDeff, m_TeamSkill_Name;
    engine::Ref<engine::Label> m_lblPowerHome, m_lblPowerAway, m_lblRecommandPower;
    engine::Ref<engine::Label> m_TeamLeaderPassive_Desc, m_TeamLeaderPassive_Away_Desc, m_TeamSupportPassive_Desc;
    engine::Ref<engine::Button> m_BtnReplayStory, SubStoryDifficult_Left, SubStoryDifficult_Right, bgButton;
    engine::Ref<engine::Button> homeTeamBtn, awayTeamBtn, m_ButtonTeamEdit, m_btnTeamSkill;
    engine::Ref<engine::Button> m_btnBufflist_Home, m_btnBufflist_Away;
    engine::Ref<engine::PressListener> m_BtnInfo;
    engine::Ref<engine::ScrollView> m_TeamScrollView;
    engine::Ref<Advertisement> m_AdMob_Story, m_AdMob_Weekly;
    std::vector<engine::Ref<UIIconTitleValuePatternObject>> stageClearStarList;
    std::vector<engine::Ref<PlayerState>> homePlayerList, awayPlayerList;
    CUIListView itemScrollView, m_FriendScrollview;

    eStageType curStageType = eStageType::Story;
    EntryStage m_stage;
    engine::Ref<StagePanel> m_panel;  // of the current kind
    bool isTutorial = false;
    bool isRePlayDialog = false;
    RewardInfos _stageRewardList;

    int teamSelectIndex = 1;
    TeamPtr m_TeamInfo;
    bool isHomeTeam = true;
    std::vector<engine::Ref<ButtonTeamTab>> m_listTeamButton;
    std::optional<int> _selectedPosition;  // the first place of a swap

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
