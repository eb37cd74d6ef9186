#pragma once

#include "engine/base/dates.h"
#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"
#include "game/ui/stages/stage_previews.h"

namespace zorvane {

class CUIListView;
class UIIconTitleValuePatternObject;
struct JWeeklyGameData;
struct JWeeklyGameStageData;

// In the largest unit that it fills; a time that has passed reads as no minutes.
std::string weeklyTimeLimitText(engine::TimeSpan left);

// A day on the carousel: how long its trial stays open, or when it opens.
class WeeklyItem : public engine::Component {
    FIELDS(WeeklyItem, engine::Component, mainItem, lockObj, itemBtn)
public:
    void Init();
    void UpdateView(const JWeeklyGameData& data, int inDayOfWeek);
    void UpdateTime(engine::TimeSpan inTime);
    int day() const { return m_day; }
    engine::Action<int> onClickListener;  // is told the day

private:
    void OnClickItem() { onClickListener(m_day); }

    engine::Ref<UIIconTitleValuePatternObject> mainItem, lockObj;
    engine::Ref<engine::Button> itemBtn;
    int m_day = 0;
    int daysRemain = 0;
};

// A step of a day's trial, with its rivals' power and its rewards. The lock swallows the touches on it.
class WeeklyDifficultItem : public engine::Component {
    FIELDS(WeeklyDifficultItem, engine::Component, powerValue, startBtn, m_BgSprite, m_DifficultLabel, m_LockObj,
           m_Rewards)
public:
    void Init(const Row<JWeeklyGameStageData>& data, StagePreview preview);
    void UpdateView(bool inBool) { engine::show(m_LockObj, !inBool); }  // whether it is unlocked

private:
    void OnClickChallenge();

    engine::Ref<engine::Label> powerValue, m_DifficultLabel;
    engine::Ref<engine::Button> startBtn;
    engine::Ref<engine::Sprite> m_BgSprite;
    engine::Ref<engine::Object> m_LockObj;
    engine::Ref<RewardRow> m_Rewards;
    Row<JWeeklyGameStageData> refTableData;
};

// The steps of one day, from the easiest. The first is always unlocked, and each win unlocks the next.
using WeeklySteps = std::vector<Row<JWeeklyGameStageData>>;

int highestUnlocked(const WeeklySteps& ladder);
// The list draws from `previews` for as long as it shows these steps.
void showWeeklySteps(CUIListView& list, const WeeklySteps& ladder, StagePreviews& previews);

}  // namespace zorvane
