#pragma once

#include "game/ui/relay_raid/popup_team_places.h"
#include "game/ui/team/team_draft.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// Edits the teams that the device keeps for a mode, one at a time; nobody plays in two of them. Each edit is saved at
// once. The mode tells what its teams are, and draws what lies around them.
class PopupTeamEditor : public PopupTeamPlaces {
    FIELDS(PopupTeamEditor, PopupTeamPlaces, m_btnChangeLeader, m_TeamBuffPanel, m_TeamBuffToolTipSlot, m_BtnOrder,
           m_BtnStart)

public:
    void Init() override;
    void Refresh() override;
    void SetTeam(int teamNo);

protected:
    virtual std::vector<TeamDraft> teams() const = 0;
    virtual void store(const TeamDraft& team) = 0;  // as the current one
    virtual void RefreshTeamMember() = 0;
    virtual int battlePower() const = 0;
    virtual int teamMark() const = 0;
    virtual bool mayJoin(const JCharacterData&) const { return true; }
    virtual std::string_view tagTextId() const { return "Raid_Stage_Ready_Team_Setting_Organized_Normal"; }
    virtual void UpdateStartButton() = 0;
    virtual void OnClickStart() = 0;

    TeamDraft draft() const { return teams().at(m_TeamNo); }
    // "cost / held", the cost in red when it cannot be paid.
    static std::string costText(int cost, int held);

    engine::Ref<engine::Button> m_BtnStart;
    int m_TeamNo = 0;

private:
    // Where a character's person plays.
    struct Placement {
        int team = kNowhere, place = kNowhere;
    };
    static Placement CheckJoinAble(const std::vector<TeamDraft>& teams, int64_t serial);

    void OnClickTeamPlayerSlot(int place, eState state, UserCharacterPtr character) override;
    void OnClickScrollViewItem(int index, UserCharacterPtr character) override;
    void OnClickAutoJoin() override;
    void OnClickAllRemove() override { save(TeamDraft{.places = std::vector<int64_t>(m_listPlayerSlot.size())}); }
    void OnClickChangeLeader();
    void OnClickOrder();
    void ResetSelectState() override;
    void SetChangeStatePlayerSlot(eState state);
    std::string tagOf(const UserCharacterPtr& listed) const override;

    // A refused edit answers false.
    bool RequestTeamJoin(int place, int64_t serial);
    bool RequestTeamJoin_2(int64_t serial) { return RequestTeamJoin(draft().firstEmptyPlace(), serial); }
    void RequestTeamChangeSlot(int from, int to) { save(draft().swapped(from, to)); }
    void RequestTeamRemove(int64_t serial) { save(draft().without(serial)); }
    void RequestTeamLeader(int64_t serial) { save(draft().ledBy(serial)); }
    bool save(const std::optional<TeamDraft>& edited);

    void UpdateTeamInfo();
    void UpdateTeamBuff(const UserCharacters& members, const UserCharacterPtr& leader);
    void UpdateAutoButton();
    void InitScrollView(Scroll scroll);
    UserCharacters UpdateCharacterList() const;

    engine::Ref<engine::Button> m_btnChangeLeader, m_BtnOrder;
    engine::Ref<engine::Object> m_TeamBuffPanel, m_TeamBuffToolTipSlot, m_ViewOrder;
    ScopedObject m_ToolTipSkill;
    SortChoice m_sort{eSORT::GRADE};
    bool m_isCaptainChange = false;
};

}  // namespace zorvane
