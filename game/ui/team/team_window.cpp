/*
 * Runs the screen on which a team is put together. A click is read against what is already
 * selected, a place or a listed character, and against the modes for choosing a leader or a
 * supporter; it ends in a new selection or in a request. RequestTeamEdit sends a draft by the
 * window's mode and leaves the shown team alone until a successful answer leads to UpdateTeamInfo.
 * Init binds the controls, and SetWindow chooses the mode and the team.
 */
#include "game/ui/team/team_window.h"

#include "engine/widgets/press_listener.h"
#include "game/account/models/user_character_info.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/net/requests/team_requests.h"
#include "game/ui/characters/player_window.h"
#include "game/ui/framework/screen_fit.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/strips/scroll_order_view.h"

namespace zorvane {

using engine::bound;

COMPONENT(TeamWindow)

namespace {

// While a supporter is chosen, these two stand in front of a veil that covers the top bar too.
constexpr int kListDepthOverVeil = 204;
constexpr int kSupporterDepthOverVeil = 205;

}  // namespace

void TeamWindow::Init() {
    _windowName = EWINDOW_NAME::TeamWindow;
    onClick(m_BtnBackPanel, this, &TeamWindow::ResetSelectState);
    onClick(m_btnAutoJoin, this, &TeamWindow::RequestTeamAutoJoin);
    onClick(m_btnAllRemove, this, &TeamWindow::OnClickAllRemove);
    onClick(m_btnChangeTeamSkill, this, &TeamWindow::OnClickChangeTeamSkill);
    onClick(m_btnChangeLeader, this, &TeamWindow::ChangeLeaderState);
    onClick(m_ButtonTeamAdd, this, &TeamWindow::OnClickTeamAdd);
    onClick(m_ButtonTeamName, this, &TeamWindow::ShowPopupChangeTeamName);
    onClick(m_BtnOrder, this, &TeamWindow::OnClickOrder);
    onClick(m_BtnFilter, this, &TeamWindow::OnClickFilter);
    onClick(m_BtnPlayerThumbMode, this, &TeamWindow::OnClickPlayerThumbModeChange);
    onClick(m_Support_Back_Button, bound(this, [this] { SetSupportChangeMode(false); }));
    m_Support_Info_Button->getOrAdd<engine::PressListener>()->ACT_PRESS =
        bound(this, [this](bool isPressed) { show(m_Support_Info_Panel, isPressed); });
    m_SupportSlot->ACT_CLICK =
        bound(this, [this](int, eState state, UserCharacterPtr) { OnClickSupportPlayerSlot(state); });
    for (int place = 0; const engine::Ref<TeamPlayerSlot>& slot : m_listPlayerSlot) {
        // Places count from 0, as in TeamDraft, and the slots start without a character.
        slot->SetStart(place++, nullptr);
        slot->ACT_CLICK = bound(this, &TeamWindow::OnClickTeamPlayerSlot);
        slot->ACT_LONG_PRESS = OnLongPressTeamPlayerSlot;
    }
    SetOrderButtonState();
    UpdateButtonChangeThumbMode();
}

void TeamWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // A team kept from before is set up again in full from its number.
    if (m_TeamInfo)
        SetWindow(m_eMode, m_TeamInfo->TeamNo);
    else if (m_eMode == eMode::LEAGUE) {
        UpdateTeamBluePrint();  // too few players for a team: the top bar is the league's all the same
        InitScrollView();
    }
}

void TeamWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // Ending the mode here gives the list and the supporter's slot their normal depths back;
    // otherwise they would still be raised at the next opening.
    if (m_isChangeSupport) SetSupportChangeMode(false);
    CloseViewOrder();
    m_ToolTipSkill.close();
    m_SupportPlayer.reset();
    ACT_CLOSE();
}

void TeamWindow::SetWindow(eMode inEMode, int inTeamNo) {
    m_eMode = inEMode;
    // NONE is only stored, and what the window shows stays untouched.
    if (m_eMode == eMode::NONE) return;
    UpdateTeamBluePrint();
    UpdateTeamButton(inTeamNo);
    // Cleared before the team is loaded, so that no selection made in the former team carries over
    // to this one.
    ResetSelectState();
    UpdateTeamInfo(inTeamNo);
}

// Selecting

void TeamWindow::OnClickTeamPlayerSlot(int place, eState state, UserCharacterPtr character) {
    const bool isPlaceSelected = m_CurSelectSlot != kNowhere;
    // The state given to the slot earlier decides what a click on it means. NONE and SELECT return
    // by themselves, so that a place just selected is not cleared by the reset at the end.
    switch (state) {
        case eState::NONE:
            if (m_isChangeSupport) return;
            // While a listed character is selected, a slot still in NONE is no target for it, so
            // the click drops the selection.
            if (m_CurSelectInvenUcData) return ResetSelectState();
            if (character) selectPlace(place);
            return;
        case eState::CHANGE:
        case eState::CHANGE_SINGLE:
            // CHANGE serves two cases, a swap with the selected place or the entry of a listed
            // character. CHANGE_SINGLE is meant for the second alone.
            if (isPlaceSelected && state == eState::CHANGE) RequestTeamChangeSlot(m_CurSelectSlot, place);
            if (m_CurSelectInvenUcData) RequestTeamJoin(place, m_CurSelectInvenUcData->Sn);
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

void TeamWindow::OnLongPressTeamPlayerSlot(UserCharacterPtr character) { showInCharacterWindow(std::move(character)); }

void TeamWindow::OnLongPressScrollViewItem(UserCharacterPtr character) { showInCharacterWindow(std::move(character)); }

void TeamWindow::selectPlace(int place) {
    m_CurSelectSlot = place;
    // With place 2 selected, the other occupied slots offer CHANGE. Place 2 itself offers REMOVE
    // outside the league, so a second click there takes its member out.
    SetChangeStatePlayerSlot(eState::CHANGE, place);
    if (m_eMode != eMode::LEAGUE) m_listPlayerSlot[place]->SetState(eState::REMOVE);  // the league's team stays whole
}

void TeamWindow::OnClickScrollViewItem(UserCharacterPtr character) {
    if (!character) return;
    // The modes are tested before the selections: choosing a leader ignores the list altogether.
    // After them, a second click on the selected card drops it, and a selected place takes the
    // character. With neither, a direct join is tried, and only when it is refused does the
    // character become the selection.
    if (m_isChangeSupport) {
        SetSupportChangeMode(false);
        RequestTeamSupport(character->Sn);
    } else if (m_isCaptainChange) {
        return;
    } else if (m_CurSelectInvenUcData && m_CurSelectInvenUcData->Sn == character->Sn) {
        ResetSelectState();
    } else if (m_CurSelectSlot != kNowhere) {
        if (!RequestTeamJoin(m_CurSelectSlot, character->Sn)) toast("ToastMsg_ParticipatingPlayer");
    } else if (!RequestTeamJoin(character->Sn)) {
        selectListed(std::move(character));
    }
}

// It can take the place of its own person, or else that of any member.
void TeamWindow::selectListed(UserCharacterPtr character) {
    const int samePerson = CheckJoinAble(character->Sn);
    UpdateCharInv(std::move(character));
    // SetChangeStatePlayerSlot writes only to the slots it picks, so marks left from an earlier
    // selection have to be cleared first.
    SetChangeStatePlayerSlot(eState::NONE);
    // If the same person stands at place 2, only that slot is marked. Otherwise kNowhere excepts
    // no slot and every occupied one is offered.
    SetChangeStatePlayerSlot(samePerson == kNowhere ? eState::CHANGE : eState::CHANGE_SINGLE, samePerson);
    // This state makes a click on the supporter's slot take the selected character.
    if (m_eMode == eMode::LEAGUE) m_SupportSlot->SetState(eState::SELECT);
}

void TeamWindow::UpdateCharInv(UserCharacterPtr character) {
    m_CurSelectInvenUcData = std::move(character);
    selectCard(_ListView, m_CurSelectInvenUcData);
}

void TeamWindow::ChangeLeaderState() {
    // Read before the reset, which clears the flag; read afterwards, the button could never switch
    // the mode off.
    const bool isOn = !m_isCaptainChange;
    ResetSelectState();
    if (!isOn) return;
    m_isCaptainChange = true;
    SetChangeStatePlayerSlot(eState::LEADER_CHANGE);
    InitScrollView();
}

void TeamWindow::OnClickSupportPlayerSlot(eState state) {
    // Both are kept because the next two calls overwrite the members they come from.
    const UserCharacterPtr selected = m_CurSelectInvenUcData;
    const bool wasChoosing = m_isChangeSupport;
    clearPlaceSelection();
    // A slot in SELECT takes the listed character, if there is one, and the mode ends. In other
    // states the click toggles: the first opens the mode, the second closes it and requests the
    // supporter 0.
    SetSupportChangeMode(state != eState::SELECT && !wasChoosing);
    if (state == eState::SELECT && selected) RequestTeamSupport(selected->Sn);
    if (state != eState::SELECT && wasChoosing) RequestTeamSupport(0);
}

void TeamWindow::SetSupportChangeMode(bool isOn) {
    m_isChangeSupport = isOn;
    // Within the mode the slot offers REMOVE if there is a supporter to take away, and SELECT if
    // there is none.
    m_SupportSlot->SetState(!isOn ? eState::NONE : m_SupportPlayer ? eState::REMOVE : eState::SELECT);
    m_SupportSlot->THUMB()->SetBuffEffect(isOn);
    show(m_Support_Back_Panel, isOn);
    if (isOn) {
        _ListView.PANEL()->get<engine::Panel>()->setDepth(kListDepthOverVeil);
        m_SupportSlot->object().get<engine::Panel>()->setDepth(kSupporterDepthOverVeil);
    } else {
        m_SupportSlot->object().get<AutoPanelDepthFinder>()->init();
        _ListView.AutoSetPanelDepth();
        InitScrollView();
    }
}

// CHANGE_SINGLE marks only the excepted place.
void TeamWindow::SetChangeStatePlayerSlot(eState state, int exceptPlace) {
    // Slots without a character keep their state. For CHANGE with place 2 excepted, slot 2
    // compares true with false and is left alone, while slot 0 compares false with false and is
    // marked.
    for (const engine::Ref<TeamPlayerSlot>& slot : m_listPlayerSlot)
        if (slot->INFO() && (slot->INDEX() == exceptPlace) == (state == eState::CHANGE_SINGLE)) slot->SetState(state);
}

void TeamWindow::InitPlayerSlotState() {
    m_CurSelectSlot = kNowhere;
    SetChangeStatePlayerSlot(eState::NONE);
}

void TeamWindow::clearPlaceSelection() {
    m_isCaptainChange = false;
    UpdateCharInv(nullptr);
    InitPlayerSlotState();
}

// This does not end the supporter's mode; only SetSupportChangeMode clears that flag.
void TeamWindow::ResetSelectState() {
    clearPlaceSelection();
    m_SupportSlot->SetState(eState::NONE);
}

// Editing

void TeamWindow::RequestTeamAutoJoininMainLeague() {
    // The filter is taken off while the candidates are gathered, so that players hidden from the
    // list can join too, and is put back straight after.
    const auto filter = std::exchange(m_Filter, std::nullopt);  // it is the list's
    UpdateCharacterList();
    m_Filter = filter;
    // Present members stay; the candidates fill only the empty places, in the order of the sort.
    const TeamDraft filled = draft().filledFrom(GetUserCharacterListSort(viewUcDataList, eSORT::BP, false));
    if (filled.isFull()) {
        RequestTeamEdit(filled);
        return;
    }
    // The filled draft is sent only when all five places are taken. Otherwise the window lets go
    // of its team, a state that OnStartWindow handles separately for the league.
    m_TeamInfo.reset();
    m_listPlayer.clear();
    m_SupportPlayer.reset();
    toast("Commodity_PopupText_ImpossibleTeamEdit");
}

// False means that the draft was refused or that there is no team to edit. True says nothing about
// the server's verdict, which comes with the answer.
bool TeamWindow::RequestTeamEdit(std::optional<TeamDraft> edited) {
    if (!edited || !m_TeamInfo) return false;
    ResetSelectState();
    // The mode at sending is captured, so an answer that arrives after a switch to another mode is
    // dropped.
    const auto received = bound(this, [this, mode = m_eMode](bool ok, TeamPtr team) {
        if (mode == m_eMode) ReceiveTeamEdit(ok, std::move(team));
    });
    const std::vector<int64_t>& places = edited->places;
    if (m_eMode == eMode::NORMAL) {
        testPhotonServer::RequestTeamEdit(m_TeamInfo->TeamNo, edited->leader, places, received);
        return true;
    }
    // The normal request passes a leader of 0 on, but here it is resolved first: places 11, 12,
    // 13, 14, 15 with leader 0 are saved with leader 11.
    const int64_t leader = edited->leader != 0 ? edited->leader : places[0];
    const auto team = std::make_shared<TeamCharacterInfoData>(
        UserTeamData{0, places[0], places[1], places[2], places[3], places[4], leader});
    if (m_eMode == eMode::LEAGUE) {
        team->SupportSn = edited->supporter;
        testPhotonServer::RequestMainLeagueDefenceTeamSave(team, received);
    } else if (m_eMode == eMode::CLUB_BATTLE) {
        testPhotonServer::RequestClubBattleSaveTeam(team, bound(this, &TeamWindow::ReceiveTeamEdit_ClubBattle));
    }
    return true;
}

void TeamWindow::ReceiveTeamEdit(bool isSuccess, TeamPtr team) {
    if (isSuccess && team) UpdateTeamInfo(team->TeamNo, Scroll::Stay);
}

void TeamWindow::ReceiveTeamEdit_ClubBattle(bool isSuccess) {
    // The answer brings no team, so the number is given here as 0.
    if (isSuccess) UpdateTeamInfo(0, Scroll::Stay);
}

void TeamWindow::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.ShowMode = m_ePlayerThumbMode;
    card.UpdateButton(index, character,
                      bound(this, [this](int, UserCharacterPtr one) { OnClickScrollViewItem(std::move(one)); }));
    // The mark comes from the window's selection, so a card filled after the click shows it as
    // well.
    card.SetSelect(character == m_CurSelectInvenUcData);
    card.ACT_LONG_PRESS = OnLongPressScrollViewItem;
}

}  // namespace zorvane
