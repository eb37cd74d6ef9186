/*
 * Turns taps on team places and list cards into edits of one team at a time. A tap either picks a
 * place or a card or, when that is enough to act on, asks a TeamDraft for an edited copy. save()
 * hands the copy to the subclass's store() and runs SetTeam, which reads teams() again and redraws
 * places, list and buttons. No team is kept here, so what is shown comes from the subclass. The
 * picked card, the picked place and the leader mode make up the selection, and ResetSelectState
 * clears all three.
 */
#include "game/ui/relay_raid/popup_team_editor.h"

#include "engine/base/format.h"
#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/app/common/constants.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/team/team_buff_icons.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using steps::owned;

void PopupTeamEditor::Init() {
    PopupTeamPlaces::Init();
    onClick(m_btnChangeLeader, this, &PopupTeamEditor::OnClickChangeLeader);
    onClick(m_BtnOrder, this, &PopupTeamEditor::OnClickOrder);
    onClick(m_BtnStart, this, &PopupTeamEditor::OnClickStart);
    showOrder(m_BtnOrder, m_sort);
}

void PopupTeamEditor::Refresh() {
    PopupTeamPlaces::Refresh();
    // The subclass renews its members first, because SetTeam draws from teams().
    RefreshTeamMember();
    SetTeam(m_TeamNo);
}

// Also serves as the redraw after an edit of the same team. The selection is dropped first, so
// that places and cards are drawn without it. The number must be an index into teams(), or draft()
// throws.
void PopupTeamEditor::SetTeam(int teamNo) {
    m_TeamNo = teamNo;
    ResetSelectState();
    UpdateTeamInfo();
    InitScrollView(Scroll::Stay);
    UpdateStartButton();
    UpdateAutoButton();
}

void PopupTeamEditor::UpdateTeamInfo() {
    const TeamDraft team = draft();
    UserCharacters members;
    for (const engine::Ref<TeamPlayerSlot>& slot : m_listPlayerSlot) {
        // at() throws when the draft has no entry for a slot, so a stored draft needs one for
        // each, empty or not. A member may be null, which the leader test below allows for.
        const auto& member = members.emplace_back(owned().GetUserCharacter(team.places.at(slot->INDEX())));
        slot->SetData(member);
        slot->SetState(eState::NONE);
        slot->SetLeader(member && member->Sn == team.leader);
    }
    const UserCharacterPtr leader = owned().GetUserCharacter(team.leader);
    setText(m_lblBattlePower, format("{0:N0}", battlePower()));
    UpdateLeaderPassive(leader);
    show(m_btnChangeLeader, team.memberCount() > 0);
    UpdateTeamBuff(members, leader);
}

void PopupTeamEditor::UpdateTeamBuff(const UserCharacters& members, const UserCharacterPtr& leader) {
    showTeamBuffs(
        m_TeamBuffPanel, members, leader, teamMark(), bound(this, [this](const TeamBuff& buff, bool isPressed) {
            explainTeamBuff(buff, teamMark(), isPressed, m_ToolTipSkill, m_TeamBuffToolTipSlot, m_listPlayerSlot);
        }));
}

void PopupTeamEditor::UpdateAutoButton() {
    const TeamDraft team = draft();
    ZorvaneUtil::SetButtonEnable(m_btnAllRemove, team.memberCount() > 0);
    ZorvaneUtil::SetButtonEnable(m_btnAutoJoin, !team.isFull());
}

void PopupTeamEditor::InitScrollView(Scroll scroll) { showList(UpdateCharacterList(), scroll); }

// Those whose person plays already come last, team by team.
UserCharacters PopupTeamEditor::UpdateCharacterList() const {
    // Members of every team leave the list, not just those of the shown one. Other characters of
    // the same persons stay in it.
    const std::vector<TeamDraft> all = teams();
    UserCharacters members;
    for (const TeamDraft& team : all)
        for (const int64_t serial : team.places) members.push_back(owned().GetUserCharacter(serial));
    // The map's keys give the order: kNowhere is -1 and sorts first, so with keys -1, 0 and 2 the
    // free characters come before those tied to the first and third teams. Inside each group the
    // chosen sort order is kept.
    std::map<int, UserCharacters> byTeam;
    for (const UserCharacterPtr& one : GetUserCharacterListSort(playersBesides(members), m_sort.kind, m_sort.isUp))
        if (mayJoin(*one->m_refCharacterTableData)) byTeam[CheckJoinAble(all, one->Sn).team].push_back(one);
    UserCharacters listed;
    for (const auto& [team, part] : byTeam) listed.insert(listed.end(), part.begin(), part.end());
    return listed;
}

std::string PopupTeamEditor::tagOf(const UserCharacterPtr& listed) const {
    const int team = CheckJoinAble(teams(), listed->Sn).team;
    return team == kNowhere ? "" : format(GetUIText(tagTextId()), team + 1);
}

std::string PopupTeamEditor::costText(int cost, int held) {
    // Holding exactly the cost is enough: cost 10 with 10 held stays plain, with 9 held it goes
    // through the red code.
    return format(GetUIText("Commodity_ItemAccount"),
                  format(held < cost ? Constants::COLOR_TEXT_RED_CODE : "{0}", cost), format("{0:N0}", held));
}

// Gives the first team that has this character's person, who may play there as another character.
// Without one, both fields stay kNowhere.
PopupTeamEditor::Placement PopupTeamEditor::CheckJoinAble(const std::vector<TeamDraft>& teams, int64_t serial) {
    for (int team = 0; team < std::ssize(teams); ++team)
        if (const int place = teams[team].placeOfPerson(serial); place != kNowhere) return {team, place};
    return {};
}

// The meaning of a tap depends on the state that earlier taps gave the place. Cases that break end
// with nothing selected, even when the edit was refused; cases that return leave the selection as
// it stands.
void PopupTeamEditor::OnClickTeamPlayerSlot(int place, eState state, UserCharacterPtr character) {
    switch (state) {
        case eState::NONE:
            // A card is waiting, but this place was not offered to it, so the tap only cancels the
            // choice.
            if (m_CurSelectInvenUcData) break;
            if (!character) return;
            m_CurSelectSlot = place;
            // This marks all occupied places, the tapped one included, so REMOVE has to be set
            // after it. A second tap on the same place then takes the member out.
            SetChangeStatePlayerSlot(eState::CHANGE);
            return m_listPlayerSlot[place]->SetState(eState::REMOVE);
        case eState::CHANGE:
        case eState::CHANGE_SINGLE:
            if (m_CurSelectInvenUcData)
                RequestTeamJoin(place, m_CurSelectInvenUcData->Sn);
            else if (m_CurSelectSlot != kNowhere)
                RequestTeamChangeSlot(m_CurSelectSlot, place);
            break;
        case eState::REMOVE:
            RequestTeamRemove(character->Sn);
            break;
        case eState::LEADER_CHANGE:
            RequestTeamLeader(character->Sn);
            break;
        case eState::SELECT:
            return;
    }
    ResetSelectState();
}

// A card goes into the picked place, or else into the first empty one, and waits for a place only
// when the latter is refused. The character is taken by value, so it outlives the list that
// SetTeam replaces.
void PopupTeamEditor::OnClickScrollViewItem(int index, UserCharacterPtr character) {
    if (!character || m_isCaptainChange) return;
    if (character == m_CurSelectInvenUcData) return ResetSelectState();
    if (m_CurSelectSlot != kNowhere) {
        if (!RequestTeamJoin(m_CurSelectSlot, character->Sn)) toast("ToastMsg_ParticipatingPlayer");
        return;
    }
    if (RequestTeamJoin_2(character->Sn)) return;

    // It waits for the place of its own person, or else for that of any member.
    const Placement same = CheckJoinAble(teams(), character->Sn);
    if (same.team == kNowhere) {
        SetChangeStatePlayerSlot(eState::CHANGE);
    } else {
        // SetTeam clears the selection and the place states, so both are set after it. The list
        // does not depend on which team is shown, so index still means the same card.
        SetTeam(same.team);
        m_listPlayerSlot[same.place]->SetState(eState::CHANGE_SINGLE);
    }
    UpdateCharInv(std::move(character));
    _ListView.SetFocus(index, true);
}

void PopupTeamEditor::OnClickAutoJoin() {
    const std::vector<TeamDraft> all = teams();
    // Starts from the list as shown, so the filter and the sort order count for auto join too.
    // Persons who play in any team, this one included, are then dropped.
    UserCharacters free = viewUcDataList;
    std::erase_if(free, [&](const UserCharacterPtr& one) { return CheckJoinAble(all, one->Sn).team != kNowhere; });
    save(draft().filledFrom(free));
}

void PopupTeamEditor::OnClickChangeLeader() {
    // Read before ResetSelectState clears the flag; otherwise a second tap could not leave the
    // mode.
    const bool isOn = !m_isCaptainChange;
    ResetSelectState();
    m_isCaptainChange = isOn;
    if (isOn) SetChangeStatePlayerSlot(eState::LEADER_CHANGE);
}

void PopupTeamEditor::OnClickOrder() {
    if (m_ViewOrder) m_ViewOrder->destroyNow();
    const auto menu = openSortMenu<ScrollOrderView>(m_BtnOrder, bound(this, [this](eSORT kind) {
                                                        m_sort.choose(kind);
                                                        showOrder(m_BtnOrder, m_sort);
                                                        InitScrollView(Scroll::ToStart);
                                                    }));
    menu->SetData(true, true);
    m_ViewOrder = &menu->object();
}

void PopupTeamEditor::ResetSelectState() {
    m_isCaptainChange = false;
    m_CurSelectSlot = kNowhere;
    UpdateCharInv(nullptr);
    SetChangeStatePlayerSlot(eState::NONE);
}

void PopupTeamEditor::SetChangeStatePlayerSlot(eState state) {
    // Empty places are passed over and keep NONE, so tapping one while another place is picked
    // changes nothing.
    for (const engine::Ref<TeamPlayerSlot>& slot : m_listPlayerSlot)
        if (slot->INFO()) slot->SetState(state);
}

bool PopupTeamEditor::RequestTeamJoin(int place, int64_t serial) {
    // A person in another team is refused before any edit is made. One in the shown team is left
    // for joined() to judge.
    const int team = CheckJoinAble(teams(), serial).team;
    return (team == kNowhere || team == m_TeamNo) && save(draft().joined(place, serial));
}

bool PopupTeamEditor::save(const std::optional<TeamDraft>& edited) {
    if (!edited) return false;
    // Storing comes first, since SetTeam redraws from teams(). An empty edit returns earlier and
    // leaves both team and selection alone.
    store(*edited);
    SetTeam(m_TeamNo);
    return true;
}

}  // namespace zorvane
