/*
 * Decides which buttons of the entry popup can be pressed and takes the popup to a neighbouring
 * stage or difficulty. updateButtons is the last step of UpdateView: it sets start and repeat for
 * the kind at hand, then lets the story, side stage or team challenge rules have their say. A move
 * looks up the row one step away and hands it to SetStageInfo, which sets up the whole popup
 * again.
 */
#include "engine/base/lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/ui/stages/entry/neighbour_stages.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/stages/story_progress.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using ZorvaneUtil::SetButtonEnable;

namespace {

SubStoryStages chapterOf(const JSubStoryStageData& stage) {
    return GameManager::ins()->GetSubStoryStageInfoInChapter(stage.ChapterId);
}

}  // namespace

// Weekly and team challenge stages need their id in the cleared list, and side stages with
// difficulties need clear data, whatever its stars. The rest need exactly three stars, so two are
// not enough.
bool PopupStageInfo::IsRepeatable() const {
    const auto isAmong = [&](const std::vector<int>& cleared) { return engine::contains(cleared, m_stage.id); };
    if (curStageType == eStageType::Weekly) return isAmong(*GameManager::ins()->DailyBattleClearList());
    if (curStageType == eStageType::TeamChallenge) return isAmong(GameManager::ins()->TeamChallengeClearStageList);
    const auto* subStory = m_stage.as<EntryStage::SubStory>();
    if (subStory && (*subStory)->m_Type == eSubStoryStageType::Difficulty) return bool((*subStory)->m_ClearData);
    return starCount(earnedStars()) == 3;
}

void PopupStageInfo::updateButtons() {
    if (kind().greysWithoutGoods) SetButtonEnable(m_panel->start, heldGoods(kind().goods()) > 0, true);
    // Every floor of the underground may be repeated.
    SetButtonEnable(m_panel->repeat, curStageType == eStageType::UnderGround || IsRepeatable(), true);
    // These come after the general rule because the story and side stage versions set start and
    // repeat again, and the last call stands.
    if (const auto* stage = m_stage.as<Row<JStoryStageData>>()) UpdateStageButton(**stage);
    if (const auto* stage = m_stage.as<EntryStage::SubStory>()) UpdateSubStageButton(**stage);
    if (const auto* stage = m_stage.as<Row<JTeamChallengeData>>()) UpdateTeamChallengeButton(**stage);
}

void PopupStageInfo::UpdateStageButton(const JStoryStageData& stage) {
    // The arrows stay within one world, but the lock looks past its border: where the row before
    // belongs to another world, its arrow is hidden while start still asks for a star on it.
    const Row<JStoryStageData> previous = neighbourStage(stage, -1), next = neighbourStage(stage, +1);
    show(m_panel->previous, previous && previous->WorldId == stage.WorldId);
    show(m_panel->next, next && next->WorldId == stage.WorldId);
    // PrevStoryId names a stage that was not found, so the buttons keep what updateButtons gave
    // them. With a PrevStoryId of 0 the stage has nothing before it and is playable.
    if (!previous && stage.PrevStoryId != 0) return;
    const bool isPlayable = !previous || hasStar(*previous);
    SetButtonEnable(m_panel->start, isPlayable, isPlayable);
    SetButtonEnable(m_panel->repeat, IsRepeatable(), isPlayable);
}

void PopupStageInfo::UpdateSubStageButton(const SubStoryProgress::SubStoryStageInfo& info) {
    const JSubStoryStageData& stage = *info.m_table;
    const SubStoryStages chapter = chapterOf(stage);
    const bool hasPrevious = bool(stageToTry(chapter, stage.StageNum - 1));
    show(m_panel->previous, hasPrevious);
    show(m_panel->next, bool(stageToTry(chapter, stage.StageNum + 1)));
    // From stage 4 at difficulty 2 these look for stage 4 at difficulties 1 and 3; an arrow
    // without a row is hidden.
    show(SubStoryDifficult_Left, bool(stageAtDifficulty(chapter, stage.StageNum, stage.Difficulty - 1)));
    show(SubStoryDifficult_Right, bool(stageAtDifficulty(chapter, stage.StageNum, stage.Difficulty + 1)));
    SetButtonEnable(m_panel->start, !hasPrevious || GameManager::ins()->GetSubStoryClear(stage.PrevStoryId));
    SetButtonEnable(m_panel->repeat, IsRepeatable(), info.m_Type != eSubStoryStageType::Difficulty);
}

void PopupStageInfo::UpdateTeamChallengeButton(const JTeamChallengeData& stage) {
    const auto exists = [](int number) { return bool(tables().first<TABLEDATA::JTeamChallenge>("StageNum", number)); };
    show(m_panel->previous, exists(stage.StageNum - 1));
    show(m_panel->next, exists(stage.StageNum + 1));
}

// The next set-up reads the mode's team, so the chosen one is saved to go along.
void PopupStageInfo::moveStage(int step) {
    // Generic, so that each row type picks its own SetStageInfo overload. A null neighbour leaves
    // the popup on its stage.
    const auto open = [&](const auto& neighbour) {
        neighbour ? SetStageInfo(neighbour) : toast("ToastMsg_PreparingContents");
    };
    if (curStageType != eStageType::TeamChallenge || step < 0) saveTeam();
    if (const auto* story = m_stage.as<Row<JStoryStageData>>())
        open(neighbourStage(**story, step));
    else if (const auto* side = m_stage.as<EntryStage::SubStory>())
        open(stageToTry(chapterOf(*(*side)->m_table), (*side)->m_table->StageNum + step));
    else if (const auto* challenge = m_stage.as<Row<JTeamChallengeData>>())
        open(neighbourStage(tables().GetTeamChallengeData(), (*challenge)->StageNum, step));
}

void PopupStageInfo::moveDifficulty(int step) {
    // Needs a side stage in m_stage, since the pointer is used unchecked.
    const Row<JSubStoryStageData> stage = (*m_stage.as<EntryStage::SubStory>())->m_table;
    if (const auto other = stageAtDifficulty(chapterOf(*stage), stage->StageNum, stage->Difficulty + step))
        SetStageInfo(other);
}

void PopupStageInfo::saveTeam() const { account().userData.SaveContentsTeamIndex(kind().mode, teamSelectIndex); }

}  // namespace zorvane
