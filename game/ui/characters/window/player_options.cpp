/*
 * Drives two panels for one character: the lock and captain switches, and the skill icons with
 * tooltips that last as long as the press. A switch sends a request for the stored character, and
 * the answer leads to refresh, which reads the character anew, redraws the buttons and notifies
 * ACT_REFRESH_DATA. The skill panel fills its thumbnails before it stacks the slots, because the
 * stacking depends on which slots are visible.
 */
#include "game/ui/characters/window/player_options.h"

#include "engine/motion/widget_tween.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/character_requests.h"
#include "game/ui/characters/combinations.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/team/tool_tip_team_buff.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

using engine::bound;

COMPONENT(Panel_PlayerOpt_Main)
COMPONENT(Panel_PlayerOpt_Skill)

namespace {

constexpr float kSlideSeconds = 0.2f;

// Serves both ends of a press: the start opens the tooltip into the holder and fills it, the end
// closes it through the same holder. If no tooltip could be opened, nothing is filled.
template <class ToolTip, class Subject>
void explain(bool isHeld, ScopedObject& holder, engine::Ref<engine::Object> anchor, const Subject& subject) {
    if (!isHeld) return holder.close();
    if (const auto tip = openToolTip<ToolTip>(holder, anchor)) tip->SetData(subject);
}

}  // namespace

void Panel_PlayerOpt_Main::created() {
    // Both buttons stay hidden until SetData knows the state. They can share one handler because
    // OnClickLock derives the new state from m_data, not from the button pressed.
    for (const auto& button : {m_btnLock_On, m_btnLock_Off}) {
        hide(button);
        onClick(button, this, &Panel_PlayerOpt_Main::OnClickLock);
    }
    for (const auto& button : {m_btnMainPlayer_On, m_btnMainPlayer_Off}) {
        hide(button);
        onClick(button, this, &Panel_PlayerOpt_Main::OnClickMainPlayer);
    }
}

void Panel_PlayerOpt_Main::SetData(UserCharacterPtr character) {
    // The character is dereferenced right away, so it must not be null here, unlike in
    // Panel_PlayerOpt_Skill::SetData.
    m_data = std::move(character);
    SetLock(m_data->IsLock);
    SetMainPlayer(m_data->IsMain);
}

void Panel_PlayerOpt_Main::SetLock(bool isLock) {
    show(m_btnLock_On, isLock);
    show(m_btnLock_Off, !isLock);
}

void Panel_PlayerOpt_Main::SetMainPlayer(bool isMainPlayer) {
    show(m_btnMainPlayer_On, isMainPlayer);
    show(m_btnMainPlayer_Off, !isMainPlayer);
}

void Panel_PlayerOpt_Main::OnClickLock() {
    // The result flag is ignored: refresh shows whatever state the account holds after the answer,
    // whether or not the lock has changed.
    testPhotonServer::RequestCharacterLock(m_data, !m_data->IsLock,
                                           bound(this, [this](bool, UserCharacterPtr) { refresh(); }));
}

void Panel_PlayerOpt_Main::OnClickMainPlayer() {
    // The captain's role cannot be switched off here; a click on the present captain ends with a
    // toast and sends no request.
    if (m_data->IsMain) return toast("ToastMsg_CaptainPlayer");
    RequestCharacterMain();
}

void Panel_PlayerOpt_Main::RequestCharacterMain() {
    testPhotonServer::RequestCharacterMain(m_data, bound(this, [this](bool ok) { ResultCharacterMain(ok); }));
}

void Panel_PlayerOpt_Main::ResultCharacterMain(bool isSuccess) {
    if (isSuccess) refresh();
}

void Panel_PlayerOpt_Main::refresh() {
    // Looks the character up by serial, since the stored pointer may no longer be the account's
    // current object. If the account has none with that serial, the panel stays as it is and
    // nobody is notified.
    const UserCharacterPtr current = account().userData.GetUserCharacter(m_data->Sn);
    if (!current) return;
    SetData(current);
    ACT_REFRESH_DATA(current);
}

void Panel_PlayerOpt_Skill::SetData(UserCharacterPtr character) {
    if (!character) return;
    m_data = std::move(character);
    SetTeamBuff();
    SetDoubleShot();
    SetPersonalCombiBuff();
    RefreshButtonPosition();
}

void Panel_PlayerOpt_Skill::SetTeamBuff() {
    m_TeamMarkThumbnail->SetData(m_data->m_refCharacterTableData->TeamId);
    m_TeamMarkThumbnail->ACT_PRESS = bound(this, [this](bool isHeld) { ActiveViewTeamBuff(isHeld); });
}

void Panel_PlayerOpt_Skill::SetDoubleShot() {
    show(m_DoubleShot_Slot, m_Thumbnail_DoubleShot->SetDoubleShotSkill(m_data));
    m_Thumbnail_DoubleShot->ACT_PRESS = bound(this, [this](bool isHeld) { ActiveViewDoubleShot(isHeld); });
}

void Panel_PlayerOpt_Skill::SetPersonalCombiBuff() {
    show(m_PersonalCombi_Slot, m_Thumbnail_PerCombi->SetPersonalCombiBuff(m_data));
    m_Thumbnail_PerCombi->ACT_PRESS = bound(this, [this](bool isHeld) { ActiveViewPersonalCombiBuff(isHeld); });
}

void Panel_PlayerOpt_Skill::RefreshButtonPosition() {
    engine::Vec3 place{-270, 50, 0};
    for (const auto& slot : {m_TeamMarkSlot, m_DoubleShot_Slot, m_PersonalCombi_Slot}) {
        // A hidden slot is skipped without using up a place. With all three visible they go to y
        // 50, -50 and -150; without the double shot, the friendship icon moves up to -50.
        if (!slot || !slot->activeInScene()) continue;
        engine::playTween<engine::TweenPosition>(slot, {}, place, kSlideSeconds);
        place.y -= 100;
    }
}

void Panel_PlayerOpt_Skill::ActiveViewTeamBuff(bool isActive) {
    explain<ToolTipTeamBuff>(isActive, m_ToolTipTeamBuff, m_ViewTeamBuffSlot, m_data->m_refCharacterTableData->TeamId);
}

void Panel_PlayerOpt_Skill::ActiveViewDoubleShot(bool isActive) {
    explain<ToolTipDoubleShot>(isActive, m_ToolTipDoubleShot, m_ViewDoubleShotSlot, m_data);
}

void Panel_PlayerOpt_Skill::ActiveViewPersonalCombiBuff(bool isActive) {
    explain<ToolTipPersonalBuff>(isActive, m_ToolTipPersonalBuff, m_ViewPersonalBuffSlot, m_data);
}

}  // namespace zorvane
