/*
 * Fills the two kinds of row for the weekly trials: a day with its remaining time, and a step with
 * its rivals' power, rewards and lock. `UpdateView` draws a day and stores `daysRemain`, which
 * steers the later calls of `UpdateTime`. Locks are read from the account's clear list while a row
 * is filled, so a new clear shows once the list is filled again.
 */
#include "game/ui/stages/weekly/weekly_items.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/app/state/game_manager.h"
#include "game/tables/ui_text.h"
#include "game/tables/weekly_days.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::format;
using engine::TimeSpan;

COMPONENT(WeeklyItem)
COMPONENT(WeeklyDifficultItem)

namespace {

// Pairs a step's frame with the outline of its label. The key is the frame's name from the table
// row; a name missing here leaves the outline unchanged.
constexpr struct {
    std::string_view frame, outline;
} kDifficultColors[] = {{"WeeklyMatch_Difficult_Easy_Frame", "005932"},
                        {"WeeklyMatch_Difficult_Normal_Frame", "B05900"},
                        {"WeeklyMatch_Difficult_Hard_Frame", "800000"},
                        {"WeeklyMatch_Difficult_Special_Frame", "57006D"}};

// 26 hours use the Day text with 1, 5 hours the Hour text with 5, and 40 minutes the Minute text
// with 40. A negative span is raised to zero first.
std::string spanText(const std::string& keyStem, TimeSpan span) {
    if (span >= engine::oneDay) return format(GetUIText(keyStem + "Day"), span.days());
    if (span >= engine::oneHour) return format(GetUIText(keyStem + "Hour"), span.hours());
    return format(GetUIText(keyStem + "Minute"), std::max(span, TimeSpan()).minutes());
}

bool isUnlocked(const WeeklySteps& ladder, int index) {
    return index == 0 || engine::contains(*GameManager::ins()->DailyBattleClearList(), ladder[index - 1]->Id);
}

}  // namespace

std::string weeklyTimeLimitText(TimeSpan left) { return spanText("Challenge_Weekly_TimeLimit_", left); }

void WeeklyItem::Init() { onClick(itemBtn, this, &WeeklyItem::OnClickItem); }

void WeeklyItem::UpdateView(const JWeeklyGameData& data, int inDayOfWeek) {
    m_day = data.DaySet;
    daysRemain = weekly::daysUntilOpen(m_day, inDayOfWeek);
    const bool isOpen = weekly::isOpen(m_day, inDayOfWeek);
    mainItem->SetBgName(data.MainButtonImage);
    mainItem->SetTitle(GetUIText(data.MainNameTextId));
    mainItem->SetActiveValueLabel(isOpen);
    show(mainItem->classInfo.iconSprite, isOpen);
    show(lockObj, !isOpen);
    lockObj->SetValue(format(GetUIText("Challenge_Weekly_Timesoon_Day"), daysRemain));
}

void WeeklyItem::UpdateTime(TimeSpan inTime) {
    mainItem->SetValue(weeklyTimeLimitText(inTime));
    // The wait is refined to hours or minutes only when one day remains; otherwise the text from
    // `UpdateView` stays.
    if (daysRemain == 1) lockObj->SetValue(spanText("Challenge_Weekly_Timesoon_", inTime));
}

void WeeklyDifficultItem::Init(const Row<JWeeklyGameStageData>& data, StagePreview preview) {
    refTableData = data;
    onClick(startBtn, this, &WeeklyDifficultItem::OnClickChallenge);
    setText(powerValue, format(GetUIText("Challenge_WeeklyDiffiuclt_EnemyForce"), preview.enemyPower));
    setText(m_DifficultLabel, format(GetUIText("Challenge_WeeklyDiffiuclt_Step"), data->Difficulty));
    for (const auto& [frame, outline] : kDifficultColors)
        if (frame == data->FrameImage) m_DifficultLabel->setOutline(ZorvaneUtil::GetHexToColor(outline));
    setSprite(m_BgSprite, data->FrameImage);
    // `preview` was taken by value, so the counts are cleared for this row alone.
    for (RewardInfo& reward : preview.rewards) reward.count = 0;
    m_Rewards->Show(preview.rewards);
}

void WeeklyDifficultItem::OnClickChallenge() {
    if (const auto popup = windows().ShowPopup<PopupStageInfo>()) popup->SetStageInfo(refTableData);
}

// With four steps and the first two cleared, index 3 fails because step 2 is not cleared, and
// index 2 passes because step 1 is. Index 0 passes without a look at the ladder, which ends the
// loop and gives 0 for an empty one.
int highestUnlocked(const WeeklySteps& ladder) {
    int highest = std::max(0, static_cast<int>(ladder.size()) - 1);
    while (!isUnlocked(ladder, highest)) --highest;
    return highest;
}

void showWeeklySteps(CUIListView& list, const WeeklySteps& ladder, StagePreviews& previews) {
    // The list may fill rows after this function returns, so the ladder is captured by copy, while
    // `previews` is a reference that the caller must keep alive.
    const auto fill = [ladder, &previews](WeeklyDifficultItem& item, const Row<JWeeklyGameStageData>& step, int index) {
        item.UpdateView(isUnlocked(ladder, index));
        item.Init(step, previews.of(step->Id, step->EnemyIdList, step->StageRewardId));
    };
    list.Show<WeeklyDifficultItem>("WeeklyDifficultItem", ladder, fill);
}

}  // namespace zorvane
