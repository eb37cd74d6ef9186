/*
 * Lists the team marks on offer, shows the details of the tapped one and hands the confirmed id to
 * the opener through ACT_CHANGE. Two marks are kept apart: m_CurTeamMark is the one in use, and
 * m_curTeamMarkData follows the taps.
 */
#include "game/ui/team/popup_change_team_mark.h"

#include "engine/base/lists.h"
#include "game/app/state/game_manager.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/team/team_buffs.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

COMPONENT(PopupChangeTeamMark)

namespace {

bool isOwned(int markId) { return engine::contains(GameManager::ins()->TeamMark, markId); }

// Works on its own list of rows: hidden marks drop out, and marks with an equal SortNumber keep
// their order from the table.
Rows<JTeamMarkData> offeredMarks() {
    Rows<JTeamMarkData> marks = tables().GetTableData<TABLEDATA::JTeamMark>();
    std::erase_if(marks, [](const Row<JTeamMarkData>& mark) { return !mark->ShowUITeamMark; });
    std::ranges::stable_sort(marks, {}, [](const Row<JTeamMarkData>& mark) { return mark->SortNumber; });
    return marks;
}

}  // namespace

void PopupChangeTeamMark::Init() {
    PopupBase::Init();
    onClick(m_btnChange, this, &PopupChangeTeamMark::OnClickTeamMarkChange);
    const auto fill = [this](TeamMarkThumbnail& card, const Row<JTeamMarkData>& mark) {
        const bool isHighlighted = mark->Id == m_curTeamMarkData->Id;
        // The last argument needs both: a highlighted mark that the player lacks is selected but
        // does not get it.
        card.SetData(mark->Id, !isOwned(mark->Id), isHighlighted && isOwned(mark->Id));
        card.SetActiveSelect(isHighlighted);
        card.ACT_CLICK = bound(this, [this, id = mark->Id] { UpdateView(id); });
    };
    m_ScrollView.Show<TeamMarkThumbnail>("TeamMarkThumbnail", offeredMarks(), fill);
}

void PopupChangeTeamMark::SetData(int inTeamMarkId) {
    m_CurTeamMark = inTeamMarkId;
    UpdateView(inTeamMarkId);
}

void PopupChangeTeamMark::UpdateView(int markId) {
    const Row<JTeamMarkData> mark = tables().GetTeamMarkData(markId);
    // An unknown id leaves the previous mark highlighted and its texts in place.
    if (!mark) return;
    m_curTeamMarkData = mark;
    m_SelectTeamMark->SetData(mark);
    setText(m_MarkNameLabel, GetUIText(mark->NameId));
    setText(m_TeamMarkStatLabel, buffDescription(mark->SkillGroupId));
    setText(m_TeamMarkGainLabel, GetUIText(mark->GainConditionDesc));
    m_ScrollView.Refresh();
}

void PopupChangeTeamMark::OnClickTeamMarkChange() {
    const int markId = m_curTeamMarkData->Id;
    // Marks not owned can be highlighted and read about, so ownership is tested only here.
    if (!isOwned(markId)) return toast("ToastMsg_NotGainMark");
    if (markId == m_CurTeamMark) return toast("ToastMsg_AppliedMark");
    Answer(ACT_CHANGE, markId);
}

}  // namespace zorvane
