/*
 * Lets the player assemble a team in m_listPlayer, where a member's index is also the slot number.
 * Clicks on list cards and slots either change the team at once or set a pick, held in
 * m_CurSelectInvenUcData or m_CurSelectSlot. Each change of the team ends in Refresh, which
 * recomputes the candidates, clears the pick and redraws the conditions. The finished team leaves
 * only as serial numbers handed to the confirmation popup.
 */
#include "game/ui/missions/arbeit/popup_arbeit_team.h"

#include "engine/base/lists.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/missions/arbeit/arbeit_actions.h"
#include "game/ui/missions/arbeit/arbeit_conditions.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using SlotState = TeamPlayerSlot::eState;

COMPONENT(PopupArbeitTeam)

void PopupArbeitTeam::Init() {
    PopupBase::Init();
    onClick(m_btnAutoJoin, this, &PopupArbeitTeam::OnClickAutoJoin);
    onClick(m_btnAllRemove, this, &PopupArbeitTeam::OnClickAllRemove);
    onClick(m_BtnOrder, this, &PopupArbeitTeam::OnClickOrder);
    onClick(m_BtnFilter, this, &PopupArbeitTeam::OnClickFilter);
    onClick(m_BtnStart, this, &PopupArbeitTeam::OnClickStart);
    initPlayerSlot();
}

// The slot reports its index and the state it was last given; the third argument is dropped,
// because the team list already tells who sits there.
void PopupArbeitTeam::initPlayerSlot() {
    for (const auto& slot : m_listPlayerSlot) {
        slot->IS_SHOW_LOCK = false;
        slot->ACT_CLICK =
            bound(this, [this](int index, SlotState state, const auto&) { OnClickTeamPlayerSlot(index, state); });
    }
}

// The job must be stored first: Refresh takes the number of places and the conditions from m_job.
void PopupArbeitTeam::SetData(const ArbeitInfo& job) {
    m_job = ArbeitJob(job);
    UpdateArbeitInfo();
    Refresh();
}

// The order matters. UpdateCharacterList only computes the list, and ResetSelectState then draws
// it by way of InitScrollView; the other way round, the view would be given the candidates from
// before the change.
void PopupArbeitTeam::Refresh() {
    PopupBase::Refresh();
    SetOrderButtonState();
    UpdatePlayerSlot();
    UpdateCharacterList();
    ResetSelectState();
    m_Conditions->UpdateConditionView(m_job, ArbeitFit(m_job, m_listPlayer));
}

void PopupArbeitTeam::UpdatePlayerSlot() {
    UpdateTeamInfo();
    UpdateStartButton();
    UpdateAutoButton();
}

// Slots beyond the job's places are hidden. With 3 places and 2 members, slots 0 to 2 show and
// slot 2 has no member, so i can lie past the team's end; hence valueAt instead of an index.
void PopupArbeitTeam::UpdateTeamInfo() {
    for (int i = 0; i < std::ssize(m_listPlayerSlot); ++i) {
        show(m_listPlayerSlot[i], i < m_job.places());
        m_listPlayerSlot[i]->SetStart(i, engine::valueAt(m_listPlayer, i));
    }
}

// The size is tested apart from the conditions, so an empty team can't start even a job whose
// conditions it would meet.
void PopupArbeitTeam::UpdateStartButton() {
    ZorvaneUtil::SetButtonEnable(m_BtnStart, teamSize() > 0 && CheckCondition());
}

// With 3 places, 2 members leave both buttons on; 3 turn off joining, 0 turn off removal.
void PopupArbeitTeam::UpdateAutoButton() {
    ZorvaneUtil::SetButtonEnable(m_btnAutoJoin, teamSize() < m_job.places());
    ZorvaneUtil::SetButtonEnable(m_btnAllRemove, teamSize() > 0);
}

// The list

void PopupArbeitTeam::UpdateCharacterList() {
    UserCharacters candidates = m_Filter ? GetUserCharacterListFilter(idleCharacters(), *m_Filter) : idleCharacters();
    // Members are taken out by Sn, so other cards of the same person stay in the list.
    for (const UserCharacterPtr& member : m_listPlayer)
        std::erase_if(candidates, [&](const UserCharacterPtr& character) { return character->Sn == member->Sn; });
    // Sorting comes before the partition, which is stable and so keeps the chosen order within
    // both groups. If B is of a member's person, sorted A B C D becomes A C D B.
    viewUcDataList = GetUserCharacterListSort(candidates, m_sort.kind, m_sort.isUp);
    std::ranges::stable_partition(viewUcDataList, [this](const UserCharacterPtr& character) {
        return placeOfPerson(m_listPlayer, *character) == kNoSlot;
    });
}

void PopupArbeitTeam::InitScrollView() {
    _ListView.Show<PlayerThumbnail>("PlayerThumbnail", viewUcDataList,
                                    std::bind_front(&PopupArbeitTeam::UpdateCharThumbSlot, this),
                                    CUIListView::Scroll::Stay);
}

void PopupArbeitTeam::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.UpdateButton(index, character, bound(this, &PopupArbeitTeam::OnClickScrollViewItem));
    card.ActiveLockIcon(false);
    // Compared by Sn rather than by pointer, so the mark is found again after the list has been
    // rebuilt.
    card.SetSelect(m_CurSelectInvenUcData && m_CurSelectInvenUcData->Sn == character->Sn);
    // The members themselves are no longer in the list, so this message falls on other cards of
    // their persons.
    card.ActiveInMsg(placeOfPerson(m_listPlayer, *character) != kNoSlot, GetUIText("Arbeit_Info_Character_Organized"));
}

void PopupArbeitTeam::SetOrderButtonState() { showOrder(m_BtnOrder, m_sort); }

void PopupArbeitTeam::OnClickOrder() {
    openSortMenu<ScrollOrderView>(m_BtnOrder, bound(this, &PopupArbeitTeam::OnClickOrderView))->SetData(true, true);
}

// Leaves out Refresh on purpose of the pick: the team is unchanged, so a picked card or member
// stays picked in the new order.
void PopupArbeitTeam::OnClickOrderView(eSORT kind) {
    m_sort.choose(kind);
    SetOrderButtonState();
    UpdateCharacterList();
    InitScrollView();
}

void PopupArbeitTeam::OnClickFilter() { editFilter(*this, m_Filter, false); }

// Picking

void PopupArbeitTeam::ResetSelectState() {
    m_CurSelectInvenUcData = nullptr;
    m_CurSelectSlot = kNoSlot;
    SetChangeStatePlayerSlot();
}

// Slots and list are redrawn together, since a pick on one side changes what the other shows.
void PopupArbeitTeam::SetChangeStatePlayerSlot() {
    for (const auto& slot : m_listPlayerSlot) slot->SetState(stateOf(slot->INDEX()));
    InitScrollView();
}

// In a team of two, slot 2 is NONE. With member 1 picked, slot 1 is REMOVE and slot 0 NONE. With a
// list card picked, both are CHANGE if its person is new to the team; if that person sits in slot
// 0, only slot 0 offers a swap, as CHANGE_SINGLE. No slot index equals kNoSlot, so without any
// pick all are NONE.
SlotState PopupArbeitTeam::stateOf(int slot) const {
    if (slot >= teamSize()) return SlotState::NONE;
    if (!m_CurSelectInvenUcData) return slot == m_CurSelectSlot ? SlotState::REMOVE : SlotState::NONE;
    const int own = placeOfPerson(m_listPlayer, *m_CurSelectInvenUcData);
    if (own == kNoSlot) return SlotState::CHANGE;
    return slot == own ? SlotState::CHANGE_SINGLE : SlotState::NONE;
}

void PopupArbeitTeam::OnClickScrollViewItem(int index, const UserCharacterPtr& character) {
    // A second click on the picked card undoes the pick.
    if (m_CurSelectInvenUcData && m_CurSelectInvenUcData->Sn == character->Sn) return ResetSelectState();
    // With a member picked, the card is meant to replace that member. A refusal shows the toast
    // and keeps the member picked.
    if (m_CurSelectSlot != kNoSlot) {
        if (!RequestTeamJoin(m_CurSelectSlot, character)) toast("ToastMsg_ParticipatingPlayer");
        return;
    }
    // teamSize() as the slot means appending. In a full team of 3 that is slot 3, which is
    // refused, and the card becomes the pick instead.
    if (RequestTeamJoin(teamSize(), character)) return;
    m_CurSelectInvenUcData = character;
    SetFocusInven(index);
    SetChangeStatePlayerSlot();
}

void PopupArbeitTeam::OnClickTeamPlayerSlot(int index, SlotState state) {
    if (state == SlotState::REMOVE) return RequestTeamRemove(index);
    // stateOf gives the remaining states only while a list card is picked, so there is a character
    // to pass on. It is passed by value, which matters because Refresh empties the pick during the
    // call.
    if (state != SlotState::NONE) {
        RequestTeamJoin(index, m_CurSelectInvenUcData);
    } else if (m_CurSelectInvenUcData) {
        ResetSelectState();
    } else if (index < teamSize()) {
        m_CurSelectSlot = index;
        SetChangeStatePlayerSlot();
    }
}

// The team

bool PopupArbeitTeam::RequestTeamJoin(int slot, UserCharacterPtr character) {
    // A person may hold one place only, but may replace themselves: with the person in slot 0,
    // another of their cards is accepted for slot 0 and refused for slot 1. A slot past the last
    // member appends, so the team has no gaps.
    const int own = placeOfPerson(m_listPlayer, *character);
    if (slot >= m_job.places() || (own != kNoSlot && own != slot)) return false;
    (slot < teamSize() ? m_listPlayer[slot] : m_listPlayer.emplace_back()) = std::move(character);
    Refresh();
    return true;
}

// Needs the index of a member; REMOVE is given to no other slot. Later members move up by one.
void PopupArbeitTeam::RequestTeamRemove(int slot) {
    m_listPlayer.erase(m_listPlayer.begin() + slot);
    Refresh();
}

void PopupArbeitTeam::OnClickAllRemove() {
    m_listPlayer.clear();
    Refresh();
}

void PopupArbeitTeam::OnClickAutoJoin() {
    // Candidates come from the list as filtered and sorted at the moment, so both choices bear on
    // who is offered.
    fillTeam(m_job, m_listPlayer, viewUcDataList);
    Refresh();
}

void PopupArbeitTeam::ShowConfirmPopup() {
    const auto popup = windows().ShowPopup<PopupArbeitStart>();
    if (!popup) return;
    std::vector<int64_t> serials;
    for (const UserCharacterPtr& member : m_listPlayer) serials.push_back(member->Sn);
    popup->SetData(m_job.info, std::move(serials));
    // ACT_Update is read when the player confirms, not when the popup opens.
    popup->ACT_CONFIRM = bound(this, [this] { Answer(ACT_Update); });
}

}  // namespace zorvane
