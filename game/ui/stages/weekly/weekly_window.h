#pragma once

#include "engine/widgets/grid.h"
#include "engine/widgets/scroll_view.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/stages/weekly/weekly_items.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

struct ResWeeklyGameList;

// The weekly trials: a carousel of the days, and in its place the steps of the day that was tapped. A banner shows the
// day in both.
class WeeklyWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(WeeklyWindow, BaseMainWindow, bannerObj, m_WeeklySelectView, m_WeeklyDfficultView, centerOnChild,
           parentWrapContents, weeklyItemObj, m_DifficultScroll)
public:
    enum class eState { WeeklySelect = 0, WeeklyDifficult = 1 };

    void Init() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    bool OnClickBackButton() override;
    void OnDayChange() override;
    void UpdateView();

    void enabled() override;
    void update() override;

private:
    void take(const ResWeeklyGameList& reply);
    void showState(eState state);
    void SetWeeklySelectView();
    engine::Routine CoCentreOnSelectedDay();
    void onDayCentred();
    void OnClickWeeklyItem(int inDay);
    void SetDifficultView(int inDay);
    void selectDayOnBanner(int day);
    void UpdateTime();

    engine::Ref<UIIconTitleValuePatternObject> bannerObj;
    engine::Ref<engine::Object> m_WeeklySelectView, m_WeeklyDfficultView, weeklyItemObj;
    engine::Ref<engine::CentreOnChild> centerOnChild;
    engine::Ref<engine::WrapGrid> parentWrapContents;
    CUIListView m_DifficultScroll;

    Rows<JWeeklyGameData> tableList;
    std::vector<engine::Ref<WeeklyItem>> weeklyItemList;  // one for each row
    StagePreviews m_previews;
    eState m_eState = eState::WeeklySelect;
    int selectDay = 0;
    bool isScrollview = false;  // the carousel chooses the day
    engine::Ticks m_daysDrawn;  // the days stay as they were then
    float time = 0;             // since the times were last drawn
};

}  // namespace zorvane
