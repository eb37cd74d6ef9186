#pragma once

#include "engine/widgets/progress.h"
#include "game/ui/characters/growth/growth_page.h"

namespace zorvane {

// A training and its result are over: the tutorial leads on from there.
void reportTrained();

// After a level-up: the bar runs from the old level to the new one while power and stats follow. A tap skips to the
// end.
class PopupPlayerLevelUpResult : public PopupGrowthPage {
    FIELDS(PopupPlayerLevelUpResult, PopupGrowthPage, m_btnBackPanel, m_lblLevel_Before, m_lblLevel_After,
           m_ProgressBar, m_lblProgress, m_lblExp, m_lblBattlePowerChange, m_listStat_Before, m_listStat_After)
public:
    void Init() override;
    void SetData(UserCharacterPtr before, UserCharacterPtr after, bool isAnimation);
    void OnClickSkip() { m_isSkip = true; }
    void SetClose() override;

private:
    engine::Routine coExpUpdate();
    void showRunning(const UserCharacterInfo& shown, float exp, float need);
    void showFinal();
    void showBar(float share, std::string_view percent);
    void showBattlePower(UserCharacterInfo& shown);
    void UpdateStat(const UserCharacterInfo& shown);
    static void ChangeStateColor(const engine::Ref<engine::Label>& label, const UserCharacterInfo& shown,
                                 const UserCharacterInfo& before, ePARTS_MAIN_STAT type);

    engine::Ref<engine::Button> m_btnBackPanel;
    engine::Ref<engine::Label> m_lblLevel_Before, m_lblLevel_After, m_lblProgress, m_lblExp, m_lblBattlePowerChange;
    engine::Ref<engine::Progress> m_ProgressBar;
    std::vector<engine::Ref<engine::Label>> m_listStat_Before, m_listStat_After;  // as `kGrowthStats`

    UserCharacterPtr m_DataBefore, m_DataAfter;
    bool m_isSkip = false;
};

}  // namespace zorvane
