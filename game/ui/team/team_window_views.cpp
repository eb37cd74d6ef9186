/*
 * Draws the team window from what the account holds. UpdateTeamInfo leads: it fetches the team for
 * the current mode, finds its members and support, then redraws the places, leader, skill, buffs,
 * support and list. The order counts, because UpdateLeaderPassive sets the leader that the buffs
 * read, and the list leaves out the members and support found earlier. The sort menu rebuilds only
 * the list, while the thumbnail button changes the existing cards in place.
 */
#include <numeric>

#include "engine/base/lists.h"
#include "game/account/account_steps.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/models/team_places.h"
#include "game/account/models/user_character_info.h"
#include "game/app/state/user_info.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/team/popup_change_team_name.h"
#include "game/ui/team/popup_expand_team.h"
#include "game/ui/team/popup_team_skill_change.h"
#include "game/ui/team/team_buff_icons.h"
#include "game/ui/team/team_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::Ref;
using steps::owned;

namespace {

// The modes without team tabs use the wider frame, which takes up the room the tabs leave.
constexpr float TEAM_FRAME_WIDTH_NORMAL = 580;
constexpr float TEAM_FRAME_WIDTH_LEAGUE = 670;

// What sets one mode apart on screen. Where mayHaveGaps is false, UpdateTeamBluePrint hides both
// the auto join and the remove all button.
struct ModeLook {
    EWINDOW_NAME topBar;
    float frameWidth;
    bool mayHaveGaps;
};

// By mode, from NORMAL.
constexpr std::array kModeLooks{
    ModeLook{EWINDOW_NAME::TeamWindow, TEAM_FRAME_WIDTH_NORMAL, true},
    ModeLook{EWINDOW_NAME::TeamWindow_League, TEAM_FRAME_WIDTH_LEAGUE, false},
    ModeLook{EWINDOW_NAME::TeamWindow_ClubBattle, TEAM_FRAME_WIDTH_LEAGUE, true},
};

// The number counts only for numbered teams. The result may be null, which UpdateTeamInfo checks;
// NONE would fall through to the last line, but the caller returns before that.
TeamPtr teamOf(TeamWindow::eMode mode, int teamNo) {
    if (mode == TeamWindow::eMode::LEAGUE) return owned().GetLeagueTeamInfo();
    if (mode == TeamWindow::eMode::CLUB_BATTLE) return account().CLUB_BATTLE.GetDefTeam();
    return owned().GetUserTeamInfo(teamNo);
}

}  // namespace

// Lets the drawing code read a leader or power without a null check: with no team it gets the
// values of a default-made one. The reference is into m_TeamInfo, so do not keep it across a
// change of team.
const TeamCharacterInfoData& TeamWindow::team() const {
    static const TeamCharacterInfoData empty;
    return m_TeamInfo ? *m_TeamInfo : empty;
}

// Loads the team first and draws second. Keep UpdateLeaderPassive before UpdateTeamBuff, which
// reads m_TeamLeader, and InitScrollView after m_listPlayer and m_SupportPlayer are set, or the
// list would filter by the previous team.
void TeamWindow::UpdateTeamInfo(int teamNo, Scroll scroll) {
    if (m_eMode == eMode::NONE) return;
    m_TeamInfo = teamOf(m_eMode, teamNo);
    if (!m_TeamInfo) return;
    m_TeamInfo->UpdateData();
    m_listPlayer = owned().GetTeamUcDataList(m_TeamInfo);
    closeGaps(m_listPlayer);  // as the draft does, where a member is lost
    // Resetting to null outside the league matters: a support left from there would be missing
    // from the list of another mode.
    m_SupportPlayer = m_eMode == eMode::LEAGUE ? owned().GetUserCharacter(m_TeamInfo->SupportSn) : nullptr;
    // A leader of 0 means the league's team has not been set up, so it is filled automatically.
    // Drawing goes on after the request, and m_TeamInfo may be empty by then, which is why the
    // steps below read through team().
    if (m_eMode == eMode::LEAGUE && m_TeamInfo->LeaderSn == 0) RequestTeamAutoJoininMainLeague();
    updatePlaces();
    UpdateLeaderPassive();
    UpdateTeamSkill();
    UpdateTeamBuff();
    UpdateSupport();
    InitScrollView(scroll);
}

// Needs a mode other than NONE. NORMAL is 1 and reads row 0, CLUB_BATTLE is 3 and reads row 2;
// NONE would wrap round to a huge index, and at() would throw.
void TeamWindow::UpdateTeamBluePrint() {
    const ModeLook& look = kModeLooks.at(static_cast<size_t>(m_eMode) - 1);
    windows().UpdateTopBar(look.topBar);
    m_TeamBluePrint->setSize(look.frameWidth, m_TeamBluePrint->height());
    // Half the width to the left: -290 for the frame of 580 and -335 for that of 670.
    m_Board->setPosition({-look.frameWidth / 2, 0, 0});  // the frame grows to the left, where the tabs were
    show(m_btnAutoJoin, look.mayHaveGaps);
    show(m_btnAllRemove, look.mayHaveGaps);
    show(m_lblClubBattleDefTeamMessage, m_eMode == eMode::CLUB_BATTLE);
}

void TeamWindow::UpdateTeamButton(int teamNo) {
    show(m_TeamButton_View, m_eMode == eMode::NORMAL);
    if (m_eMode != eMode::NORMAL) return;
    // Team numbers start at 1, so three teams give 1, 2 and 3.
    std::vector<int> numbers(owned().GetUserTeamCount());
    std::iota(numbers.begin(), numbers.end(), 1);
    // Captures teamNo by value, so the right tab is still marked if the scroll view fills a tab
    // after this method has returned. A click goes through SetTeam, which sets the window up again
    // for that number.
    const auto fill = [this, teamNo](ButtonTeamTab& tab, int number) {
        tab.SetData(number);
        tab.SetAutoActiveChange(false);
        tab.ActiveButton(number == teamNo);
        tab.ACT_CLICK_TEAM = bound(this, &TeamWindow::SetTeam);
    };
    m_TeamScrollView.Show<ButtonTeamTab>("ButtonTeamTab", std::move(numbers), fill);
    // The focus takes an index from 0: team 3 is at 2.
    m_TeamScrollView.SetFocus(teamNo - 1, false);
    UpdateTeamExpand();
}

// The most teams an account may have is the default count plus the expansions. With 5 and 10, the
// button works at 14 teams and is disabled at 15.
void TeamWindow::UpdateTeamExpand() {
    const Row<JGlobalDataData> rules = tables().GetGlobalData();
    ZorvaneUtil::SetButtonEnable(m_ButtonTeamAdd,
                                 owned().GetUserTeamCount() < rules->DefaultTeamSlot + rules->TeamSlotExpandCount);
}

void TeamWindow::updatePlaces() {
    for (size_t place = 0; const Ref<TeamPlayerSlot>& slot : m_listPlayerSlot) {
        // The place moves on only while there are members left. With three members and five slots,
        // the first three slots take them, place stays at 3, and the last two get null and are
        // drawn empty.
        const UserCharacterPtr member = place < m_listPlayer.size() ? m_listPlayer[place++] : nullptr;
        slot->THUMB()->ShowMode = m_ePlayerThumbMode;
        slot->SetData(member);
        slot->SetLeader(member && member->Sn == team().LeaderSn);
    }
    InitPlayerSlotState();
    // The list can hold nulls, so its size does not tell whether there is anyone to lead; one real
    // member is enough.
    show(m_btnChangeLeader, std::ranges::any_of(m_listPlayer, [](const UserCharacterPtr& one) { return bool(one); }));
    setText(m_lblBattlePower, engine::toText(team().TeamSnumPowerData.battlePower, "N0"));
}

// Also sets m_TeamLeader, which UpdateTeamBuff needs. Without a leader the label says so instead
// of staying on the last one's skill.
void TeamWindow::UpdateLeaderPassive() {
    m_TeamLeader = owned().GetUserCharacter(team().LeaderSn);
    setText(m_lblLeaderPassive,
            m_TeamLeader ? m_TeamLeader->SKILL_LEADER_DESC() : GetUIText("Player_Info_LeaderSkill_No_Leader_Desc"));
}

void TeamWindow::UpdateTeamSkill() {
    show(m_TeamSkill_View, m_eMode == eMode::NORMAL);
    if (m_eMode == eMode::NORMAL) SetTeamSkill(m_TeamInfo->TEAM_SKILL());
}

// Writes the skill to the team as well as drawing it, so m_TeamInfo must not be null here.
void TeamWindow::SetTeamSkill(const SkillTeamInfo& skill) {
    m_TeamInfo->SetTeamSkill(skill);
    replacePicture(m_TeamSkill_Thumb, skill.TABLE()->SkillIcon);
    setText(m_TeamSkill_Name, skill.NAME());
    setText(m_TeamSkill_Desc, skill.DESC());
}

// The slot and texts are set in the other modes too. The support is null there, so a hidden view
// does not keep the last one.
void TeamWindow::UpdateSupport() {
    show(m_Support_View, m_eMode == eMode::LEAGUE);
    m_SupportSlot->THUMB()->ShowMode = m_ePlayerThumbMode;
    m_SupportSlot->SetStart(0, m_SupportPlayer);
    show(m_Support_Finger, !m_SupportPlayer);
    setText(m_Support_Player_Name, m_SupportPlayer ? GetUIText(m_SupportPlayer->m_refCharacterTableData->NameId) : "");
    setText(m_Support_Passive_Desc,
            m_SupportPlayer ? m_SupportPlayer->SKILL_LEADER_DESC() : GetUIText("DefenceTeam_DoNotApply"));
}

void TeamWindow::UpdateTeamBuff() {
    showTeamBuffs(m_TeamBuffPanel, m_listPlayer, m_TeamLeader, owned().teamInfoData.TeamMark,
                  bound(this, &TeamWindow::explainBuff));
}

void TeamWindow::explainBuff(const TeamBuff& buff, bool isPressed) {
    explainTeamBuff(buff, owned().teamInfoData.TeamMark, isPressed, m_ToolTipSkill, m_ToolTipSlot, m_listPlayerSlot);
}

// Works in steps: take out those who cannot be picked, filter, split, then sort. m_listPlayer and
// m_SupportPlayer must be up to date before it runs.
void TeamWindow::UpdateCharacterList() {
    UserCharacters listed = owned().GetUserCharacterList();
    std::erase_if(listed, [this](const UserCharacterPtr& one) {
        return isMaterial(*one->m_refCharacterTableData) || one == m_SupportPlayer ||
               engine::contains(m_listPlayer, one);
    });
    if (m_Filter) listed = GetUserCharacterListFilter(listed, *m_Filter);
    // Puts those not in a team ahead of the others, keeping the order within each group. The sort
    // comes last and has the final word, so this split shows only as far as the sort preserves it.
    std::ranges::stable_partition(listed, [](const UserCharacterPtr& one) { return !one->IsInTeam(); });
    viewUcDataList = GetUserCharacterListSort(listed, m_sort.kind, m_sort.isUp);
}

void TeamWindow::InitScrollView(Scroll scroll) {
    UpdateCharacterList();
    _ListView.Show<PlayerThumbnail>("PlayerThumbnail", viewUcDataList,
                                    std::bind_front(&TeamWindow::UpdateCharThumbSlot, this), scroll);
}

// The caption names the mode that a press would bring, not the present one: while elements are
// shown it reads the team text. The cards are changed where they are, so the list is not rebuilt
// and does not scroll back.
void TeamWindow::UpdateButtonChangeThumbMode() {
    const bool showsElements = m_ePlayerThumbMode == PlayerThumbnail::eShowMode::ELEMENT;
    setCaption(m_BtnPlayerThumbMode, GetUIText(showsElements ? "Team_Thumb_Team" : "Team_Thumb_Element"));
    for (const Ref<PlayerThumbnail>& card : object().allBelow<PlayerThumbnail>())
        card->ChangeShowMode(m_ePlayerThumbMode);
}

void TeamWindow::OnClickPlayerThumbModeChange() {
    using enum PlayerThumbnail::eShowMode;
    m_ePlayerThumbMode = m_ePlayerThumbMode == ELEMENT ? TEAM : ELEMENT;
    UpdateButtonChangeThumbMode();
}

void TeamWindow::OnClickTeamAdd() {
    // Goes to the new team once the account has it under that number, and to team 1 otherwise.
    if (const auto popup = windows().ShowPopup<PopupExpandTeam>())
        popup->ACT_EXPAND_TEAM =
            bound(this, [this](int teamNo) { SetTeam(owned().GetUserTeamInfo(teamNo) ? teamNo : 1); });
}

void TeamWindow::ShowPopupChangeTeamName() {
    if (const auto popup = windows().ShowPopup<PopupChangeTeamName>()) popup->SetData(m_TeamInfo);
}

void TeamWindow::OnClickChangeTeamSkill() {
    // Without a team the popup is not even opened, since its data comes from m_TeamInfo.
    const auto popup = m_TeamInfo ? windows().ShowPopup<PopupTeamSkillChange>() : nullptr;
    if (!popup) return;
    popup->SetData(m_TeamInfo->TeamNo, m_TeamInfo->TEAM_SKILL(), false);
    // The skill handed over is ignored: UpdateTeamSkill reads it again from the team.
    popup->ACT_CONFIRM = bound(this, [this](const SkillTeamInfo&) { UpdateTeamSkill(); });
}

void TeamWindow::OnClickOrder() {
    // Closes an earlier menu first, because m_ViewOrder can hold only one and the other could no
    // longer be closed through it.
    CloseViewOrder();
    const auto menu = openSortMenu<ScrollOrderView>(m_BtnOrder, bound(this, &TeamWindow::OnClickOrderView));
    menu->SetData(true, true);
    m_ViewOrder = &menu->object();
}

// The choice must be made before the list is rebuilt, which reads m_sort. The list returns to its
// start, as the old position means nothing in a new order.
void TeamWindow::OnClickOrderView(eSORT kind) {
    m_sort.choose(kind);
    SetOrderButtonState();
    InitScrollView();
}

void TeamWindow::SetOrderButtonState() { showOrder(m_BtnOrder, m_sort); }

void TeamWindow::CloseViewOrder() {
    if (m_ViewOrder) m_ViewOrder->destroyNow();
}

void TeamWindow::OnClickFilter() { editFilter(*this, m_Filter, false); }

}  // namespace zorvane
