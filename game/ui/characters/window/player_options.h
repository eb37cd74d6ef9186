#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

class SkillThumbnail;
class TeamMarkThumbnail;

// The switches that lock a character and make it the captain. Each is two buttons, of which one is shown.
class Panel_PlayerOpt_Main : public engine::Component {
    FIELDS(Panel_PlayerOpt_Main, engine::Component, m_btnLock_On, m_btnLock_Off, m_btnMainPlayer_On,
           m_btnMainPlayer_Off)
public:
    void SetData(UserCharacterPtr character);
    void SetLock(bool isLock);
    void SetMainPlayer(bool isMainPlayer);

    void OnClickLock();
    void OnClickMainPlayer();
    void OnClickPlayerManage() { ACT_SHOW_PLAYER_MANAGE(); }

    engine::Action<UserCharacterPtr> ACT_REFRESH_DATA;
    engine::Action<> ACT_SHOW_PLAYER_MANAGE;

    void created() override;

private:
    void RequestCharacterMain();
    void ResultCharacterMain(bool isSuccess);
    void refresh();

    engine::Ref<engine::Button> m_btnLock_On, m_btnLock_Off, m_btnMainPlayer_On, m_btnMainPlayer_Off;
    UserCharacterPtr m_data;
};

// The icons of a character's team boost, double shot and friendship, each of which explains itself while it is held.
class Panel_PlayerOpt_Skill : public engine::Component {
    FIELDS(Panel_PlayerOpt_Skill, engine::Component, m_TeamMarkSlot, m_TeamMarkThumbnail, m_DoubleShot_Slot,
           m_Thumbnail_DoubleShot, m_PersonalCombi_Slot, m_Thumbnail_PerCombi, m_ViewTeamBuffSlot, m_ViewDoubleShotSlot,
           m_ViewPersonalBuffSlot)
public:
    void SetData(UserCharacterPtr character);

private:
    void SetTeamBuff();
    void SetDoubleShot();
    void SetPersonalCombiBuff();
    void RefreshButtonPosition();
    void ActiveViewTeamBuff(bool isActive);
    void ActiveViewDoubleShot(bool isActive);
    void ActiveViewPersonalCombiBuff(bool isActive);

    engine::Ref<engine::Object> m_TeamMarkSlot, m_DoubleShot_Slot, m_PersonalCombi_Slot;
    engine::Ref<TeamMarkThumbnail> m_TeamMarkThumbnail;
    engine::Ref<SkillThumbnail> m_Thumbnail_DoubleShot, m_Thumbnail_PerCombi;
    engine::Ref<engine::Object> m_ViewTeamBuffSlot, m_ViewDoubleShotSlot, m_ViewPersonalBuffSlot;

    UserCharacterPtr m_data;
    ScopedObject m_ToolTipTeamBuff, m_ToolTipDoubleShot, m_ToolTipPersonalBuff;
};

}  // namespace zorvane
