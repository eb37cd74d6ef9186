/*
 * Shows one character of a team with marks for the slot's state, and the name of a team on its
 * tab. Neither decides anything: clicks, presses and long presses go to the owner through actions,
 * with the index, state and character last set.
 */
#include "game/ui/widgets/team_player_slot.h"

#include "engine/motion/widget_tween.h"
#include "engine/widgets/touch.h"
#include "engine/window/text_layout.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

COMPONENT(TeamPlayerSlot)
COMPONENT(ButtonTeamTab)

void TeamPlayerSlot::created() {
    if (!m_button) m_button = object().get<engine::Button>();
    onClick(m_button, this, &TeamPlayerSlot::OnClickThumb);
    init();
}

void TeamPlayerSlot::SetStart(int index, UserCharacterPtr info) {
    m_index = index;
    SetData(std::move(info));
}

void TeamPlayerSlot::SetData(UserCharacterPtr info, bool isEffect) {
    m_info = std::move(info);
    // Only an empty slot resets the leader frame and the state; with a new character both stay as
    // they were.
    if (!m_info) return init();
    show(m_Thumb, true);
    m_Thumb->UpdateView(m_info, isEffect);
    if (!IS_SHOW_LOCK) m_Thumb->ActiveLockIcon(false);
}

void TeamPlayerSlot::SetLeader(bool isLeader) { show(m_LeaderFrame, isLeader); }

void TeamPlayerSlot::SetState(eState state) {
    const auto mark = [](const engine::Ref<engine::Object>& object, bool isShown) {
        show(object, isShown);
        if (object && isShown) engine::restartTweens(object);
    };
    m_eState = state;
    // CHANGE and CHANGE_SINGLE share a mark, as do SELECT and LEADER_CHANGE, so the owner tells
    // them apart by the state that the click reports. Setting the same state again restarts its
    // tweens.
    mark(m_StateChange, state == eState::CHANGE || state == eState::CHANGE_SINGLE);
    mark(m_StateRemove, state == eState::REMOVE);
    mark(m_StateSelect, state == eState::SELECT || state == eState::LEADER_CHANGE);
}

void TeamPlayerSlot::init() {
    SetLeader(false);
    SetState(eState::NONE);
    m_Thumb->SetClickAble(false);
    engine::hide(m_Thumb);
}

void TeamPlayerSlot::OnPress(bool isPress) {
    // The character is read when the hold completes, not when the press begins. Without a
    // character or a listener the click is left alone; otherwise it is cancelled first, so that
    // letting go does not also report a click.
    m_hold.press(*this, isPress, Constants::LONG_PRESS_INTERVAL_LONG, [this] {
        if (!m_info || !ACT_LONG_PRESS) return;
        engine::touches().cancelClick();
        ACT_LONG_PRESS(m_info);
    });
    ACT_PRESS(isPress);
}

void ButtonTeamTab::SetData(int teamNo) {
    m_TeamNo = teamNo;
    const TeamPtr team = account().userData.GetUserTeamInfo(teamNo);
    // The name is escaped so that markup in it shows as plain characters. A missing team blanks
    // the labels.
    for (const auto& label : m_listTeamName) setText(label, team ? engine::escapeMarkup(team->GetTeamName()) : "");
}

void ButtonTeamTab::OnClick() {
    Button_ChangeState::OnClick();
    ACT_CLICK_TEAM(m_TeamNo);
}

}  // namespace zorvane
