/*
 * Declares the components that draw a running club battle and pass on what the player clicks.
 * ClubBattleView_Play holds one ground for each club, a panel that compares the two and a panel of
 * the player's own attacks. Grounds and zones alike take a club's member records through SetData,
 * while clicks leave through actions: a zone raises ACT_ENTRY with its number, and a ground offers
 * the same action for the zone that it is told of. The free functions at the top are shared
 * helpers, and the cheer popup uses attacksLeftText too.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/areas/club_battle_info.h"
#include "game/ui/widgets/visit.h"

namespace zorvane {

class PlayerThumbnail;

using ClubBattleMembers = std::vector<ClubBattleTeamInfo>;

// The second number is the attacks already made, not those left; the cheer cards pass
// TotalAttackCount for it.
std::string attacksLeftText(int memberCount, int attacksMade);  // "7/10"
int starsAtStake(const ClubBattleClubInfo& home, const ClubBattleClubInfo& away);

// The first so many are lit.
void showMedals(const std::vector<engine::Ref<engine::Sprite>>& medals, int lit);
void showAttackChance(const engine::Ref<engine::Sprite>& icon, bool isLeft);

// A defender's main character.
class ClubBattleTeamPlayer : public engine::Component {
    FIELDS(ClubBattleTeamPlayer, engine::Component, m_Thumb)
public:
    void SetData(const ClubBattleTeamInfo* info);  // none leaves the place empty

private:
    engine::Ref<PlayerThumbnail> m_Thumb;
};

// A zone with its defenders and the stars that they still hold.
class ClubBattleAreaGroup : public engine::Component {
    FIELDS(ClubBattleAreaGroup, engine::Component, m_areaNo, m_lblAreaName, m_lblAreaPlayerCount,
           m_lblAreaPlayerCountMax, m_listPlayer, m_btnEntry, m_lblMessage, m_Flag)
public:
    // Takes those of the club's members who defend here.
    void SetData(const ClubBattleMembers& club);
    void SetActiveFlag(bool isActive) { show(m_Flag, isActive); }
    // The number goes along, so one handler can serve several zones.
    void OnClickEntry() { ACT_ENTRY(m_areaNo); }
    engine::Action<int> ACT_ENTRY;

    void created() override { onClick(m_btnEntry, this, &ClubBattleAreaGroup::OnClickEntry); }

private:
    void UpdateView();
    void UpdatePlayer();

    // The ready view's rows count zones from 1 and keep 0 for members without one, so a number
    // from there does not fit here unshifted.
    int m_areaNo = 0;  // from 0
    engine::Ref<engine::Label> m_lblAreaName, m_lblAreaPlayerCount, m_lblAreaPlayerCountMax, m_lblMessage;
    std::vector<engine::Ref<ClubBattleTeamPlayer>> m_listPlayer;
    engine::Ref<engine::Button> m_btnEntry;
    engine::Ref<engine::Object> m_Flag;
    // The list given to SetData is only borrowed, and the update methods take no arguments, so the
    // group keeps records of its own.
    ClubBattleMembers m_listTeamInfo;
};

// One club's ground: its four zones, and the time that is left.
class ClubBattleView_Play_Club : public engine::Component {
    FIELDS(ClubBattleView_Play_Club, engine::Component, m_lblTimer, m_btnChangeClub, m_btnChangeClub_Flag, m_listArea)
public:
    void SetData(const ClubBattleMembers& club);
    void SetActiveFlag(bool isActive);
    void UpdateTimer();
    void OnClickChangeView() { ACT_CHANGE_VIEW(); }
    void OnClickEntryArea(int zone) { ACT_ENTRY(zone); }
    // Carries no club, so the listener has to know which ground raised it.
    engine::Action<> ACT_CHANGE_VIEW;
    engine::Action<int> ACT_ENTRY;

    void created() override;

private:
    engine::Ref<engine::Label> m_lblTimer;
    engine::Ref<engine::Button> m_btnChangeClub;
    engine::Ref<engine::Object> m_btnChangeClub_Flag;
    std::vector<engine::Ref<ClubBattleAreaGroup>> m_listArea;
};

// How one club stands in the battle.
class ClubBattleScore : public engine::Component {
    FIELDS(ClubBattleScore, engine::Component, m_Club_Mark, m_Club_Name, m_Attack_Member, m_Attack_Able_Cnt,
           m_Gain_Star, m_Gain_Star_Total, m_WinPoint)
public:
    void UpdateView(const GuildMatchGuildInfo& club);
    void ShowMark(int markId);
    // Comes in apart from UpdateView, since starsAtStake needs the records of both clubs and
    // UpdateView gets one.
    void ShowStarsAtStake(int stars);

private:
    engine::Ref<engine::Texture> m_Club_Mark;
    engine::Ref<engine::Label> m_Club_Name, m_Attack_Member, m_Attack_Able_Cnt, m_Gain_Star, m_Gain_Star_Total,
        m_WinPoint;
};

// Both clubs of the battle side by side.
class ClubBattleView_Play_Info : public engine::Component {
    FIELDS(ClubBattleView_Play_Info, engine::Component, m_Home, m_Away)
public:
    void UpdateView();

private:
    void Updateview_Home();
    void Updateview_Away();
    void UpdateView_Public();
    void LoadTeamMark_Home();
    void LoadTeamMark_Away();

    engine::Ref<ClubBattleScore> m_Home, m_Away;
};

// The player's own attacks, the used ones first.
class ClubBattleView_Play_State : public engine::Component {
    FIELDS(ClubBattleView_Play_State, engine::Component, m_listAttack)
public:
    void UpdateView();
    // Draws the attacks once without a call from outside; a later change needs UpdateView again.
    void created() override { UpdateView(); }

private:
    std::vector<engine::Ref<engine::Sprite>> m_listAttack;
};

// The running battle, one club's ground at a time.
class ClubBattleView_Play : public engine::Component {
    FIELDS(ClubBattleView_Play, engine::Component, m_lblPlayState, m_View_Home, m_View_Away, m_View_Info, m_View_State)
public:
    void RefreshView();  // asks for both clubs
    void ShowView_Home() { showSide(true); }
    void ShowView_Away() { showSide(false); }
    static void ShowPopupEntry_Home(int zone);
    static void ShowPopupEntry_Away(int zone);
    // ClubBattleWindow shows the flags when it starts and hides them when it pauses, so the two
    // calls have to stay paired.
    void ShowPuppetFlag() { showFlags(true); }
    void HidePuppetFlag() { showFlags(false); }

    void created() override;
    void disabled() override { m_visit.end(); }

private:
    void showSide(bool isHome);
    void showFlags(bool shown);

    engine::Ref<engine::Label> m_lblPlayState;
    engine::Ref<ClubBattleView_Play_Club> m_View_Home, m_View_Away;
    engine::Ref<ClubBattleView_Play_Info> m_View_Info;
    engine::Ref<ClubBattleView_Play_State> m_View_State;
    Visit m_visit;
};

}  // namespace zorvane
