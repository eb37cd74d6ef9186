#pragma once

#include "game/ui/framework/popup_base.h"
#include "game/ui/missions/arbeit/arbeit_views.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/strip_order.h"
#include "game/ui/widgets/team_player_slot.h"

namespace zorvane {

class ArbeitConditions;

// Puts together the team for an idle job. It exists only here, until the start is confirmed.
//
// At most one thing is picked at a time: a member, who then leaves or is replaced from the list, or a character of the
// list who has no free place, and then takes that of a member.
class PopupArbeitTeam : public PopupBase {
    FIELDS(PopupArbeitTeam, PopupBase, m_Facts, m_Conditions, m_listPlayerSlot, _ListView, m_BtnStart, m_btnAutoJoin,
           m_btnAllRemove, m_BtnFilter, m_BtnOrder)
    HANDLERS(OnClickBackPanel)
public:
    void Init() override;
    void Refresh() override;  // nothing is picked; team and filter stay
    void SetData(const ArbeitInfo& job);

    engine::Action<> ACT_Update;  // the job has started

    void OnClickScrollViewItem(int index, const UserCharacterPtr& character);
    void OnClickTeamPlayerSlot(int index, TeamPlayerSlot::eState state);
    void OnClickBackPanel() { ResetSelectState(); }
    void OnClickAutoJoin();
    void OnClickAllRemove();
    void OnClickOrder();
    void OnClickOrderView(eSORT kind);
    void OnClickFilter();
    void OnClickStart() { ShowConfirmPopup(); }

    // In place of that member, or behind the last one. False when the person has another place, or there is no room.
    bool RequestTeamJoin(int slot, UserCharacterPtr character);
    void RequestTeamRemove(int slot);
    bool CheckCondition() const { return ArbeitFit(m_job, m_listPlayer).holds(); }
    bool CheckNeedCondition() const { return ArbeitFit(m_job, m_listPlayer).hasQualified; }

private:
    static constexpr int kNoSlot = -1;

    int teamSize() const { return static_cast<int>(m_listPlayer.size()); }
    void UpdateArbeitInfo() { m_Facts->Show(m_job); }
    void ShowConfirmPopup();
    void initPlayerSlot();
    void UpdatePlayerSlot();
    void UpdateTeamInfo();
    void UpdateStartButton();
    void UpdateAutoButton();
    void ResetSelectState();
    void SetChangeStatePlayerSlot();
    TeamPlayerSlot::eState stateOf(int slot) const;
    void SetOrderButtonState();
    void UpdateCharacterList();
    void InitScrollView();
    void SetFocusInven(int index) { _ListView.SetFocus(index, true); }
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);

    engine::Ref<ArbeitFacts> m_Facts;
    engine::Ref<ArbeitConditions> m_Conditions;
    std::vector<engine::Ref<TeamPlayerSlot>> m_listPlayerSlot;
    CUIListView _ListView;
    engine::Ref<engine::Button> m_BtnStart, m_btnAutoJoin, m_btnAllRemove, m_BtnFilter, m_BtnOrder;

    ArbeitJob m_job;
    UserCharacters m_listPlayer;    // the team
    UserCharacters viewUcDataList;  // other cards of the members' persons come last
    UserCharacterPtr m_CurSelectInvenUcData;
    int m_CurSelectSlot = kNoSlot;
    SortChoice m_sort{eSORT::GRADE};
    std::optional<FilterInfo> m_Filter;
};

}  // namespace zorvane
