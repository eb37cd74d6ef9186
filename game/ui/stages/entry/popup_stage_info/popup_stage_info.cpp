/*
 * Runs the frame of the entry popup: it binds the buttons once, takes a stage of one of several
 * kinds and fills the view from it. Each SetStageInfo turns its row into an EntryStage and passes
 * it to setUp, which stores the kind and the stage before anything else, because kind(), the panel
 * and the remembered team all depend on them. setUp ends in UpdateSupportView, which calls
 * UpdateView for the parts that change with team, side or goods. Refresh repeats only that last
 * part.
 */
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"

#include "engine/widgets/press_listener.h"
#include "engine/widgets/scroll_view.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/league_records.h"
#include "game/ui/shop/ads/advertisement.h"
#include "game/ui/stages/story_progress.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/ticket_texts.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;

COMPONENT(StagePanel)
COMPONENT(PopupStageInfo)

namespace {

struct DifficultySprites {
    std::string_view text, figure;
};
// Ordered by difficulty, which counts from 1, so difficulty 2 takes the second pair.
// UpdateSubStageDifficult checks its range against the size of this table, so a further difficulty
// only needs its pair at the end.
constexpr DifficultySprites kDifficultySprites[] = {{"SubStory_difficult_easy", "SubStory_difficult_Easy2"},
                                                    {"SubStory__difficult_nomal", "SubStory__difficult_nomal2"},
                                                    {"SubStory__difficult_hard", "SubStory__difficult_hard3"}};

}  // namespace

void PopupStageInfo::Init() {
    PopupMatchEntry::Init();
    SetButtonEvent();
    // The panel follows the press itself: it opens when the button goes down and closes when it is
    // let go.
    m_BtnInfo->ACT_PRESS = [this](bool isDown) { show(m_InfoPanel, isDown); };
}

void PopupStageInfo::SetButtonEvent() {
    // Binds the panels of the other kinds too, so that SetUI can switch between them later without
    // binding again.
    for (const Ref<StagePanel>& panel : object().allBelow<StagePanel>()) bindPanel(*panel);
    onClick(homeTeamBtn, this, &PopupStageInfo::OnClickHomeTeam);
    onClick(awayTeamBtn, this, &PopupStageInfo::OnClickAwayTeam);
    onClick(m_btnBufflist_Away, this, &PopupStageInfo::OnClickBuffList_Away);
    onClick(SubStoryDifficult_Left, this, &PopupStageInfo::OnClickSubStoryDifficultLeft);
    onClick(SubStoryDifficult_Right, this, &PopupStageInfo::OnClickSubStoryDifficultRight);
    onClick(m_BtnReplayStory, this, &PopupStageInfo::OnClickRePlayStory);
}

void PopupStageInfo::bindPanel(const StagePanel& panel) {
    // kind() is asked at the click, not here. Init runs before a stage is set, when curStageType
    // still holds its default of Story, so a handler taken now would start the wrong kind of
    // match.
    onClick(panel.start, this, [this] { (this->*kind().start)(); });
    onClick(panel.repeat, this, &PopupStageInfo::OnClickStoryRepeatBattle);
    onClick(panel.cancel, this, &PopupStageInfo::OnClickClose);
    onClick(panel.previous, this, &PopupStageInfo::OnClickPrevStage);
    onClick(panel.next, this, &PopupStageInfo::OnClickNextStage);
    onClick(panel.toTeam, this,
            [this] { curStageType == eStageType::TeamChallenge ? OnClickTeamChallengeTeam() : OnClickTeam(); });
    onClick(panel.toSupporters, this,
            [this] { curStageType == eStageType::TeamChallenge ? OnClickTeamChallengeSupport() : OnClickSupport(); });
}

void PopupStageInfo::SetStageInfo(const Row<JStoryStageData>& stage) {
    // Read anew for each story stage, as the tutorial may have ended since. Other kinds leave the
    // flag alone, which is why OnClickTeam checks for the Story kind as well.
    isTutorial = isBeforeTutorialMatch();
    if (!stage) return isTutorial ? SetTutorialStageData() : object().setActive(false);
    account().storyData.curStoryStageData = stage;
    setUp(eStageType::Story, entryStage(stage));
}

void PopupStageInfo::SetTutorialStageData() {
    const Rows<JTutorialStageData> stages = tables().GetTableData<TABLEDATA::JTutorialStage>();
    if (stages.empty()) return object().setActive(false);
    // Set up as the Story kind, so panel, team mode and goods are those of a story stage. The
    // account's curStoryStageData is not touched on this path.
    setUp(eStageType::Story, entryStage(stages.front()));
}

void PopupStageInfo::SetStageInfo(const SubStoryProgress::SubStoryStagePtr& stage) {
    if (!stage) return object().setActive(false);
    const bool hasDifficulties = stage->m_Type == eSubStoryStageType::Difficulty;
    // setUp does not deal with this view, so it is shown or hidden here for every side stage;
    // otherwise it would linger from the stage before.
    show(SubStoryDifficultView, hasDifficulties);
    if (hasDifficulties) UpdateSubStageDifficult(stage->m_table->Difficulty);
    setUp(eStageType::SubStory, entryStage(stage));
}

void PopupStageInfo::SetStageInfo(const Row<JWeeklyGameStageData>& stage) {
    if (!stage) return object().setActive(false);
    setUp(eStageType::Weekly, entryStage(stage));
    m_AdMob_Weekly->SetData(ADMOB_TYPE::WEEKLY);
}

void PopupStageInfo::SetStageInfo(const Row<JChallengeTowerData>& floor) {
    if (!floor) return object().setActive(false);
    setUp(eStageType::Tower, entryStage(floor));
}

void PopupStageInfo::SetStageInfo(const Row<JUndergroundStadiumData>& floor) {
    if (!floor) return object().setActive(false);
    setUp(eStageType::UnderGround, entryStage(floor));
}

void PopupStageInfo::SetStageInfo(const UserInvitationPtr& ticket, const ResAwayGameEnemyInfo* enemyInfo) {
    if (!ticket) return object().setActive(false);
    setText(m_LbBuff, goodBuffLines(*ticket));
    setText(m_LbDeff, badBuffLines(*ticket));
    // The enemy's data is copied into the stage, so the caller's record need not outlive this
    // call.
    setUp(eStageType::Away, entryStage(AwayGame{ticket, enemyInfo ? std::optional(*enemyInfo) : std::nullopt}));
}

void PopupStageInfo::SetStageInfo(const Row<JTeamChallengeData>& stage) {
    if (!stage) return object().setActive(false);
    setUp(eStageType::TeamChallenge, entryStage(stage));
}

// The order matters: the type and stage come first because kind() is needed for the team, and
// SetUI must choose m_panel before the texts are written to it.
void PopupStageInfo::setUp(eStageType type, EntryStage stage) {
    curStageType = type;
    m_stage = std::move(stage);
    chooseTeam(account().userData.GetContentsTeamIndex(kind().mode));

    SetUI();
    setText(m_panel->title, m_stage.title);
    setText(m_panel->subtitle, m_stage.subtitle);
    setText(m_panel->tip, m_stage.tip);
    if (const auto court = tables().GetStadiumData(m_stage.stadiumId)) loadInto(stageBg, court->StadiumThumbnail);
    UpdateRecommandTeamPower();
    // An away game carries its rewards on the ticket, while the other kinds name a row of the
    // reward table.
    type == eStageType::Away ? UpdateAwayGameRewardInfo() : UpdateRewardInfo();
    // A panel without a supporters button opens on the team side. isSupportView itself stays as it
    // was, so the next kind with supporters opens on the side last chosen.
    UpdateSupportView(isSupportView && m_panel->toSupporters);
}

void PopupStageInfo::SetUI() {
    for (const Ref<StagePanel>& panel : object().allBelow<StagePanel>()) {
        // Panels are found by object name, so renaming one means changing the name in its Kind
        // too.
        const bool isOfKind = panel->object().name() == kind().panel;
        show(panel, isOfKind);
        if (isOfKind) m_panel = panel;
    }
    show(Panel_SubStory, curStageType == eStageType::SubStory);
}

// Redraws what can change while the stage stays the same. Titles, tip and rewards are left to
// setUp, since they depend on the stage.
void PopupStageInfo::UpdateView() {
    UpdateTeamButton(isHomeTeam ? teamSelectIndex : 0);
    UpdateHomeTeam();
    UpdateAwayTeam();
    UpdatePlayerList();
    UpdateTeamSkill();
    UpdateStageClearStar();
    UpdateShoes();
    updateButtons();
}

void PopupStageInfo::UpdateSubStageDifficult(int difficulty) {
    const std::string name(engine::enumName(eChallenge_BaseDifficulty(difficulty)));
    // A difficulty without a name is shown as its number.
    setText(difficultLabel, inDifficultyColour(difficulty, name.empty() ? std::to_string(difficulty) : name));
    // The table has three pairs, so 1 to 3 pass and become the indexes 0 to 2.
    if (difficulty < 1 || difficulty > std::ssize(kDifficultySprites)) return;
    setSprite(SubStoryDifficult_Text, kDifficultySprites[difficulty - 1].text);
    setSprite(SubStoryDifficult_Char, kDifficultySprites[difficulty - 1].figure);
}

// The team window may have changed the team, and the shop the shoes.
void PopupStageInfo::Refresh() {
    PopupMatchEntry::Refresh();
    // The popup can be open before it has a stage, as openEntryWithSupporters waits for the
    // candidates first. A refresh in that time has no panel to draw on.
    if (!m_panel) return;
    m_TeamInfo = account().userData.GetUserTeamInfo(teamSelectIndex);
    UpdateView();
}

// The window behind follows the popup through its close actions, which the manager's own closing would leave out.
bool PopupStageInfo::OnClickBackButton() {
    OnClickClose();
    return true;
}

}  // namespace zorvane
