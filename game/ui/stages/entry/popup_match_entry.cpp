/*
 * Shows and edits the player's team in a popup before a match. A derived popup answers a tab press
 * and calls chooseTeam first, because the tabs, places and skill are then drawn from the state it
 * sets. A swap takes two presses on the cards, with _selectedPosition carrying the first place to
 * the second press. Redrawing the places drops a swap that is still waiting.
 */
#include "game/ui/stages/entry/popup_match_entry.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/ui/team/popup_team_buff.h"
#include "game/ui/team/popup_team_skill_change.h"
#include "game/ui/team/team_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/team_player_slot.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::Ref;

COMPONENT(PlayerState)

namespace {

constexpr float kTeamTabPitch = 52;

}  // namespace

void PopupMatchEntry::Init() {
    PopupBase::Init();
    onClick(m_ButtonTeamEdit, this, &PopupMatchEntry::OnClickTeamEdit);
    onClick(m_btnBufflist_Home, this, &PopupMatchEntry::OnClickBuffList_Home);
    onClick(m_btnTeamSkill, this, &PopupMatchEntry::OnClickTeamSkill);
    onClick(bgButton, this, &PopupMatchEntry::OnClickCancelSelectedCharacter);
    hide(m_BoxObj);
}

void PopupMatchEntry::OnClickClose() {
    // Copied out before the base closes, so that the last call reads nothing from a popup that
    // closing may have destroyed.
    const engine::Action<> closed = ACT_STAGE_POPUP_CLOSE;
    PopupBase::OnClickClose();
    closed();
}

void PopupMatchEntry::waitForServer(bool waits) {
    show(m_BoxObj, waits);
    DisableEscape(waits);
}

void PopupMatchEntry::chooseTeam(int teamNo) {
    teamSelectIndex = account().userData.currentTeamIndex = teamNo;
    m_TeamInfo = account().userData.GetUserTeamInfo(teamNo);
}

void PopupMatchEntry::UpdateTeamButton(int teamNo) {
    // Tabs are kept between calls, and only those missing for the account's team count are copied
    // from the template.
    while (std::ssize(m_listTeamButton) < account().userData.GetUserTeamCount()) {
        const Ref<engine::Object> made = engine::world().copy(*m_TeamButton, &m_TeamScrollView->object());
        // The size is read before the new tab is added, so the first lies at 0 and the third at
        // -104.
        made->setPosition({0, -kTeamTabPitch * static_cast<float>(m_listTeamButton.size()), 0});
        m_listTeamButton.push_back(made->get<ButtonTeamTab>());
        m_listTeamButton.back()->ACT_CLICK_TEAM = bound(this, &PopupMatchEntry::OnClickTeamSelect);
        made->setName(format("TeamTab{0}", m_listTeamButton.size()));
        made->setActive(true);
        m_TeamScrollView->recompute();
    }
    for (int number = 1; const Ref<ButtonTeamTab>& tab : m_listTeamButton) {
        const bool isChosen = number == teamNo;
        tab->SetData(number++);
        tab->ActiveButton(isChosen);
        if (isChosen) m_TeamScrollView->reveal(tab->object());
    }
}

void PopupMatchEntry::showHomePlayers() {
    for (int index = 0; const Ref<PlayerState>& place : homePlayerList) {
        // Without a team every place gets a null member, which empties its card and also keeps the
        // leader test from reading m_TeamInfo.
        const UserCharacterPtr member = m_TeamInfo ? m_TeamInfo->GetCharacterInfoByPosition(index) : nullptr;
        place->m_Thumb->UpdateButton(index++, member, bound(this, &PopupMatchEntry::OnClickCharacterThumb));
        show(place->m_Leader, member && member->Sn == m_TeamInfo->LeaderSn);
    }
    ResetCharacterPositionChangeState();
}

// The swap is the client's own: the server keeps the team as it was.
void PopupMatchEntry::OnClickCharacterThumb(int place, UserCharacterPtr character) {
    if (!m_TeamInfo) return;
    // The second press is handled before the test for an empty place, so a member can be moved to
    // a place without one; only the first press needs a character.
    if (_selectedPosition) {
        m_TeamInfo->ChangePosition(*_selectedPosition, place);
        return showHomePlayers();
    }
    if (!character) return;
    _selectedPosition = place;
    // Marks as many places as the team has members, counted from the first: with three members the
    // fourth place sees 0 and stays unmarked.
    for (int left = m_TeamInfo->GetTeamCharacterCount(); const auto& one : homePlayerList)
        show(one->m_Change, left-- > 0);
}

void PopupMatchEntry::ResetCharacterPositionChangeState() {
    _selectedPosition.reset();
    for (const Ref<PlayerState>& place : homePlayerList) hide(place->m_Change);
}

void PopupMatchEntry::UpdateTeamSkill() {
    if (!m_TeamInfo) return;
    const SkillTeamInfo own = m_TeamInfo->TEAM_SKILL();
    // SetTeamSkill reads TABLE() without a test, so a skill with no table row is replaced by the
    // default, which is thereby written into the team as well.
    SetTeamSkill(own.TABLE() ? own : SkillTeamInfo(SkillTeamInfo::defaultId()));
}

void PopupMatchEntry::SetTeamSkill(const SkillTeamInfo& skill) {
    m_TeamInfo->SetTeamSkill(skill);
    replacePicture(m_TeamSkill_Thumb, skill.TABLE()->SkillIcon);
    setText(m_TeamSkill_Name, skill.NAME());
}

void PopupMatchEntry::OnClickTeamSkill() {
    const auto popup = m_TeamInfo ? windows().ShowPopup<PopupTeamSkillChange>() : nullptr;
    if (!popup) return;
    popup->SetData(teamSelectIndex, m_TeamInfo->TEAM_SKILL(), false);
    // The confirmed skill is read back from m_TeamInfo, not from the argument, so the team must
    // already hold it when this runs.
    popup->ACT_CONFIRM = bound(this, [this](const SkillTeamInfo&) { UpdateTeamSkill(); });
}

void PopupMatchEntry::OnClickTeamEdit() {
    if (const auto window = windows().PushWindow<TeamWindow>())
        window->SetWindow(TeamWindow::eMode::NORMAL, teamSelectIndex);
}

void PopupMatchEntry::OnClickBuffList_Home() {
    if (const auto popup = windows().ShowPopup<PopupTeamBuff>()) popup->SetData(m_TeamInfo);
}

}  // namespace zorvane
