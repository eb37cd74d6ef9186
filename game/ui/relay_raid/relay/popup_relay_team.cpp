/*
 * Edits a working copy of the squad, m_squad, whose twelve places run row by row: 0 to 3 are the
 * fronts of the four lines, and place + 4 stands behind place. Taps on the list or on a slot
 * either mark a selection or change the copy. Changes go through ResetSelectState, which drops the
 * selection, closes gaps and redraws both slots and list. Only SaveTeamMember writes the copy back
 * to the run, so closing the popup earlier loses the edits.
 */
#include "game/ui/relay_raid/relay/popup_relay_team.h"

#include "engine/base/format.h"
#include "game/account/account_steps.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/relay_raid/relay/relay_run.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

COMPONENT(PopupRelayTeam)

namespace {

constexpr int kLines = 4, kPlaces = 12;

bool mayJoin(const UserCharacterPtr& one) { return one->Level >= PopupRelayTeam::INSERT_TEAM_LEVEL_LIMIT; }

// Numbers are negated so that an ascending sort puts the strongest first; only Id counts upwards,
// to break ties.
auto listOrder(const UserCharacterPtr& one) {
    const JCharacterData& row = *one->m_refCharacterTableData;
    return std::tuple(-one->BATTLE_POWER(), -row.Rarity, -row.Grade, -one->Level, row.Id);
}

}  // namespace

void PopupRelayTeam::Init() {
    PopupTeamPlaces::Init();
    onClick(m_btnTeamConfirm, this, &PopupRelayTeam::OnClickTeamConfirm);
    // The squad must be loaded before ResetSelectState, which reads all twelve places of m_squad.
    LoadRelayTeamData();
    ResetSelectState();
}

void PopupRelayTeam::LoadRelayTeamData() {
    relayRun().RefreshCharData();
    m_squad.assign(kPlaces, nullptr);
    for (int place = 0; place < kPlaces && steps::owned().IsSetRelayTeam(); ++place)
        if (const RelayMemberPtr member = relayRun().GetMember(place % kLines, place / kLines))
            m_squad[place] = steps::owned().GetUserCharacter(member->m_charInfo->Sn);
}

void PopupRelayTeam::Refresh() {
    PopupTeamPlaces::Refresh();
    // Members are looked up again by Sn rather than reloaded from the run, so unsaved changes
    // survive the refresh.
    for (UserCharacterPtr& member : m_squad)
        if (member) member = steps::owned().GetUserCharacter(member->Sn);
    ResetSelectState();
}

void PopupRelayTeam::ResetSelectState() {
    m_CurSelectSlot = kNowhere;
    m_CurSelectInvenUcData.reset();
    UpdateTeamSlot();
    UpdateCharacterList();
}

void PopupRelayTeam::UpdateCharacterList() {
    UserCharacters listed = playersBesides(m_squad);
    std::ranges::stable_sort(listed, {}, listOrder);
    showList(std::move(listed), Scroll::Stay);
}

// Characters below level 30 stay in the list with this tag, but neither a tap nor the auto join
// takes them.
std::string PopupRelayTeam::tagOf(const UserCharacterPtr& listed) const {
    return mayJoin(listed) ? "" : GetUIText("RelayGame_CanNotParticipation");
}

// Those behind an empty place move up in their line.
void PopupRelayTeam::UpdatePlayerSlotEmpty() {
    // Going from front to back hands a gap on: with place 0 empty and 4 and 8 filled, 4 moves to
    // 0, then 8 moves to 4.
    for (int place = 0; place + kLines < kPlaces; ++place)
        if (!m_squad[place]) std::swap(m_squad[place], m_squad[place + kLines]);
}

void PopupRelayTeam::UpdateTeamSlot() {
    // Gaps are closed first, because the leader, the slot states and the buttons below all read
    // the settled places.
    UpdatePlayerSlotEmpty();
    int power = 0;
    for (int place = 0; place < kPlaces; ++place) {
        m_listPlayerSlot[place]->SetData(m_squad[place]);
        m_listPlayerSlot[place]->SetLeader(place == 0);
        if (m_squad[place]) power += m_squad[place]->BATTLE_POWER();
    }
    setText(m_lblBattlePower, engine::format("{0} : {1:N0}", GetUIText("Team_TeamFightingPower"), power));
    UpdateLeaderPassive(m_squad[0]);
    UpdateSlotState();
    // Both buttons hang on the leader's place alone, so a squad without a leader cannot be
    // confirmed.
    for (const auto& button : {m_btnAllRemove, m_btnTeamConfirm})
        ZorvaneUtil::SetButtonEnable(button, bool(m_squad[0]));
    ZorvaneUtil::SetButtonEnable(m_btnAutoJoin, std::ranges::count(m_squad, UserCharacterPtr()) > 0);
}

void PopupRelayTeam::UpdateSlotState() {
    for (int place = 0; place < kPlaces; ++place) m_listPlayerSlot[place]->SetState(stateOf(place));
}

// A line is filled from its front, and the leader leaves only for another one.
TeamPlayerSlot::eState PopupRelayTeam::stateOf(int place) const {
    // A back place is in reach only if the one in front is filled and is not the selected slot,
    // which would leave a gap when it moves.
    const bool isInReach = place < kLines || (m_squad[place - kLines] && place - kLines != m_CurSelectSlot);
    if (m_CurSelectInvenUcData) {
        // A person may stand in the squad once. If another card of the same person is already in,
        // only that place can take the chosen one.
        const int same = placeOfPerson(m_CurSelectInvenUcData);
        if (same != kNowhere) return same == place ? eState::CHANGE_SINGLE : eState::NONE;
        return isInReach ? eState::CHANGE : eState::NONE;
    }
    if (m_CurSelectSlot == kNowhere) return eState::NONE;
    if (m_CurSelectSlot == place) return eState::REMOVE;
    // Filled places can always trade with the selected one. An empty place takes it only when in
    // reach, and never from the leader's place 0.
    return m_squad[place] || (isInReach && m_CurSelectSlot != 0) ? eState::CHANGE : eState::NONE;
}

int PopupRelayTeam::placeOfPerson(const UserCharacterPtr& character) const {
    for (int place = 0; place < kPlaces; ++place)
        if (m_squad[place] &&
            m_squad[place]->m_refCharacterTableData->CharPersonId == character->m_refCharacterTableData->CharPersonId)
            return place;
    return kNowhere;
}

void PopupRelayTeam::put(int place, UserCharacterPtr character) {
    m_squad[place] = std::move(character);
    ResetSelectState();
}

void PopupRelayTeam::OnClickScrollViewItem(int /*index*/, UserCharacterPtr character) {
    if (!character || !mayJoin(character)) return;
    // Without a leader the tapped character goes to place 0, whatever slot is selected. With
    // neither an empty leader's place nor a selected slot, the tap only marks or unmarks the
    // character.
    if (const int place = m_squad[0] ? m_CurSelectSlot : 0; place != kNowhere)
        return placeOfPerson(character) == kNowhere ? put(place, character) : toast("ToastMsg_ParticipatingPlayer");
    UpdateCharInv(character == m_CurSelectInvenUcData ? nullptr : character);
    UpdateTeamSlot();
}

void PopupRelayTeam::OnClickSlotPlayer(int place, eState state, UserCharacterPtr character) {
    if (state == eState::REMOVE) return put(place, nullptr);
    // With no list character chosen, two slots trade: the exchange puts the tapped slot's
    // character, perhaps none, into the selected place and hands the former one to put.
    if (state != eState::NONE)
        return put(place, m_CurSelectInvenUcData ? m_CurSelectInvenUcData
                                                 : std::exchange(m_squad[m_CurSelectSlot], character));
    if (!character) return;
    if (m_CurSelectInvenUcData) return ResetSelectState();
    m_CurSelectSlot = place;
    UpdateTeamSlot();
}

void PopupRelayTeam::OnClickTeamAutoJoin() {
    for (const UserCharacterPtr& one : viewUcDataList) {
        const auto empty = std::ranges::find(m_squad, UserCharacterPtr());
        // The first empty place is searched anew for each character, so the fronts fill before the
        // back rows, and a second card of someone just added is passed over.
        if (empty != m_squad.end() && mayJoin(one) && placeOfPerson(one) == kNowhere) *empty = one;
    }
    ResetSelectState();
}

void PopupRelayTeam::OnClickTeamClear() {
    m_squad.assign(kPlaces, nullptr);
    ResetSelectState();
}

void PopupRelayTeam::OnClickTeamConfirm() {
    askLarge("Commodity_Msg_Notice", "Commodity_PopupText_RelayGameTeamConform",
             engine::bound(this, &PopupRelayTeam::SaveTeamMember));
}

void PopupRelayTeam::SaveTeamMember() {
    // All twelve places are handed over, empty ones as null, before the run is told to save.
    for (int place = 0; place < kPlaces; ++place) relayRun().SetMember(place % kLines, place / kLines, m_squad[place]);
    relayRun().SaveMember();
    OnClickClose();
}

}  // namespace zorvane
