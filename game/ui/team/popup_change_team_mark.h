#pragma once

#include "game/tables/row.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class TeamMarkThumbnail;
struct JTeamMarkData;

// Shows the marks, what each brings and how it is gained. The opener applies the one that the player picks.
class PopupChangeTeamMark : public PopupBase {
    FIELDS(PopupChangeTeamMark, PopupBase, m_MarkNameLabel, m_SelectTeamMark, m_TeamMarkStatLabel, m_TeamMarkGainLabel,
           m_ScrollView, m_btnChange)
public:
    void Init() override;
    void SetData(int inTeamMarkId);  // the one in use
    engine::Action<int> ACT_CHANGE;

private:
    void UpdateView(int markId);
    void OnClickTeamMarkChange();

    engine::Ref<engine::Label> m_MarkNameLabel, m_TeamMarkStatLabel, m_TeamMarkGainLabel;
    engine::Ref<TeamMarkThumbnail> m_SelectTeamMark;
    CUIListView m_ScrollView;
    engine::Ref<engine::Button> m_btnChange;

    Row<JTeamMarkData> m_curTeamMarkData;  // highlighted
    int m_CurTeamMark = 0;
};

}  // namespace zorvane
