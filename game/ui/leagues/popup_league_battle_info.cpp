#include "game/ui/leagues/popup_league_battle_info.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/app/state/user_info.h"
#include "game/tables/mission_records.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/stages/entry/popup_stage_info.h"
#include "game/ui/stages/entry/start_checks.h"
#include "game/ui/team/popup_team_buff.h"
#include "game/ui/team/popup_team_skill_change.h"
#include "game/ui/team/team_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"
#include "game/ui/widgets/club_mark.h"
#include "game/ui/widgets/team_player_slot.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(ClubBattleAttackRow)
COMPONENT(ClubBattleMemberInfo)
COMPONENT(PopupLeagueBattleInfo)

namespace {

constexpr float kTeamTabPitch = 46;

}  // namespace

void ClubBattleAttackRow::Init() {
    hide(m_AttackObj);
    show(m_NonAttackObj);
    showStars(0);
}

void ClubBattleAttackRow::UpdateView(const UserGuildBattleAttackHistory& attack) {
    show(m_AttackObj);
    hide(m_NonAttackObj);
    setText(m_TargetLabel, engine::escapeMarkup(attack.name));
    if (const std::string_view mark = resultMark(attack.state); !mark.empty()) setSprite(m_ResultSprite, mark);
    showStars(attack.starCount);
}

void ClubBattleAttackRow::showStars(int count) {
    for (const Ref<engine::Sprite>& star : m_StarList)
        setSprite(star, count-- > 0 ? "ClubBattle_Icon_Medal" : "ClubBattle_Icon_Medal_Off");
}

void ClubBattleMemberInfo::Init() {
    for (const auto& chance : m_AttackSpriteList) setSprite(chance, "ClubBattle_Atk_Chance_On");
    for (const auto& row : m_BattleInfo) row->Init();
}

void ClubBattleMemberInfo::UpdateView(const std::vector<UserGuildBattleAttackHistory>& attacks) {
    Init();
    int stars = 0, points = 0;
    for (size_t i = 0; i < attacks.size(); ++i) {
        if (i < m_AttackSpriteList.size()) setSprite(m_AttackSpriteList[i], "ClubBattle_Atk_Chance_Off");
        if (i < m_BattleInfo.size()) m_BattleInfo[i]->UpdateView(attacks[i]);
        stars += attacks[i].starCount;
        points += attacks[i].battlePoint;
    }
    setText(m_StarLabel, toText(stars, "N0"));
    setText(m_PointLabel, toText(points, "N0"));
}

void PopupLeagueBattleInfo::Init() {
    PopupBase::Init();
    onClick(m_BtnStart, this, [this] { OnClickGameStart(false); });
    onClick(m_BtnAutoStart, this, &PopupLeagueBattleInfo::OnClickAutoStart);
    onClick(m_BtnFriendMatch, this, &PopupLeagueBattleInfo::OnClickFriendlyBattle);
    onClick(m_ButtonTeamEdit, this, &PopupLeagueBattleInfo::OnClickTeamEdit);
    onClick(m_btnBufflist_Home, this, &PopupLeagueBattleInfo::OnClickBuffList_Home);
    onClick(m_btnTeamSkill, this, &PopupLeagueBattleInfo::OnClickTeamSkill);
    onClick(bgButton, this, &PopupLeagueBattleInfo::OnClickCancelSelectedCharacter);
    hide(m_BoxObj);
}

void PopupLeagueBattleInfo::OnClickClose() {
    const engine::Action<> closed = ACT_STAGE_POPUP_CLOSE;
    PopupBase::OnClickClose();
    closed();
}

void PopupLeagueBattleInfo::Refresh() {
    PopupBase::Refresh();
    OnClickTeamSelect(teamSelectIndex);
}

void PopupLeagueBattleInfo::UpdateView(const ResMainLeagueBattleIn& inData) {
    mainLeague().targetTeamInfoData.ConvertTeamCharacterInfoData(inData);
    meet(ContentMode::MAINLEAGUE_MODE, mainLeague().targetTeamInfoData);
    UpdateInfoView();
    UpdateTicket();
}

void PopupLeagueBattleInfo::UpdateFriendMatchView(const TeamCharacterInfoData_PVP& inTeamInfo) {
    meet(ContentMode::FRIEND_GAME_MODE, inTeamInfo);
    SetFriendMatchView();
    setText(m_TargetPowerLabel, toText(enemyData.TeamSnumPowerData.battlePower, "N0"));
    // Neither a grade nor a club's mark stands before the names.
    m_UserLevelLabel->object().setPosition({-450, 288.4f, 0});
    m_UserNameLabel->object().setPosition({-451.1f, 253, 0});
    m_TargetLevelLabel->object().setPosition({-201, 288, 0});
    m_TargetNameLabel->object().setPosition({-200, 253, 0});
}

void PopupLeagueBattleInfo::UpdateClubBattleView(const TeamCharacterInfoData_PVP& inData,
                                                 const ResGuildBattleIn& inBattleData) {
    guildBattleData = inBattleData;
    meet(ContentMode::GUILD_MATCH_MODE, inData);
    SetFriendMatchView();
    for (const auto& part : m_ObjList) hide(part);
    show(m_ClubBattleObj);
    setText(m_TargetPowerLabel, toText(guildBattleData.battlePower, "N0"));
    m_ClubBattleInfo->UpdateView(guildBattleData.myAttackHistory);
    m_TargetBattleInfo->UpdateView(guildBattleData.targetAttackHistory);
    for (const auto& icon : {m_CLubIcon, m_TargetClubIcon}) show(icon);
    showClubMark(m_CLubIcon, account().CLUB_BATTLE.HOME.m_ClubInfo.guildMark);
    showClubMark(m_TargetClubIcon, account().CLUB_BATTLE.AWAY.m_ClubInfo.guildMark);
}

void PopupLeagueBattleInfo::meet(ContentMode mode, const TeamCharacterInfoData_PVP& rival) {
    m_CurContentMode = mode;
    enemyData = rival;
    UpdateMatchView();
    OnClickTeamSelect(account().userData.GetContentsTeamIndex(mode));
}

void PopupLeagueBattleInfo::SetFriendMatchView() {
    for (const auto& icon : {m_UserGradeSprite, m_TargetGradeSprite}) hide(icon);
    for (const auto& button : {m_BtnStart, m_BtnAutoStart}) hide(button);
    hide(m_TargetSupportObj);
    show(m_BtnFriendMatch);
    show(m_TargetPowerObj);
}

void PopupLeagueBattleInfo::UpdateMatchView() {
    const TeamInfoData& mine = account().userData.teamInfoData;
    setText(m_UserNameLabel, engine::escapeMarkup(mine.Name));
    setText(m_UserLevelLabel, levelText(mine.Level));
    m_UserTeamMark->SetData(mine.TeamMark);
    setText(m_TargetNameLabel, engine::escapeMarkup(enemyData.userName));
    setText(m_TargetLevelLabel, levelText(enemyData.userLevel));
    m_TargetTeamMark->SetData(enemyData.teamMarkId);

    for (int index = 0; const Ref<PlayerState>& place : awayPlayerList) {
        const UserCharacterPtr member = enemyData.GetCharacterInfoByPosition(index++);
        if (member && enemyData.m_IsBot)
            place->m_Thumb->UpdateEnemyView(member->CharacterId);
        else
            place->m_Thumb->UpdateView(member);
        show(place->m_Leader, member && member->Sn == enemyData.LeaderSn);
    }
}

void PopupLeagueBattleInfo::UpdateInfoView() {
    showTier(m_UserGradeSprite, {}, mainLeague().UserInfo.currentTierId);
    showTier(m_TargetGradeSprite, {}, enemyData.tierId);
    const Row<JCharacterData> supporter = tables().GetCharacterData(enemyData.supporterId);
    show(m_TargetSupportObj, bool(supporter));
    if (supporter) replacePicture(m_SupportThumbnail, supporter->CharCardThumbResource);
}

void PopupLeagueBattleInfo::UpdateTicket() {
    const std::string cost =
        format(GetUIText("Commodity_ItemAccount"), 1, toText(heldGoods(GoodsId::LEAGUE_TICKET), "N0"));
    setText(m_TicketLabel, cost);
    setText(m_AutoTieckLabel, cost);
}

void PopupLeagueBattleInfo::OnClickTeamSelect(int teamNo) {
    teamSelectIndex = account().userData.currentTeamIndex = teamNo;
    m_MyTeamInfo = account().userData.GetUserTeamInfo(teamNo);
    UpdateTeamButton(teamNo);
    UpdateHomeTeam();
    UpdatePlayerList();
    UpdateTeamSkill();
}

void PopupLeagueBattleInfo::UpdateTeamButton(int teamNo) {
    while (std::ssize(m_listTeamButton) < account().userData.GetUserTeamCount()) {
        const Ref<engine::Object> made = engine::world().copy(*m_TeamButton, &m_TeamScrollView->object());
        made->setPosition({0, -kTeamTabPitch * static_cast<float>(m_listTeamButton.size()), 0});
        m_listTeamButton.push_back(made->get<ButtonTeamTab>());
        m_listTeamButton.back()->ACT_CLICK_TEAM = bound(this, &PopupLeagueBattleInfo::OnClickTeamSelect);
        made->setName(format("TeamTab{0}", m_listTeamButton.size()));
        made->setActive(true);
        m_TeamScrollView->recompute();
    }
    for (int number = 1; const Ref<ButtonTeamTab>& tab : m_listTeamButton) {
        tab->SetData(number);
        tab->ActiveButton(number++ == teamNo);
    }
}

void PopupLeagueBattleInfo::UpdateHomeTeam() {
    if (!m_MyTeamInfo) return;
    m_MyTeamInfo->UpdateData();
    setText(m_lblPowerHome, toText(m_MyTeamInfo->TeamSnumPowerData.battlePower, "N0"));
    UpdatePassiveInfo();
}

void PopupLeagueBattleInfo::UpdatePassiveInfo() {
    const UserCharacterPtr leader = account().userData.GetUserCharacter(m_MyTeamInfo->LeaderSn);
    show(m_TeamPassiveView);
    setText(m_TeamLeaderPassive_Desc, leader ? leader->SKILL_LEADER_DESC() : "");
}

void PopupLeagueBattleInfo::UpdatePlayerList() {
    for (int index = 0; const Ref<PlayerState>& place : homePlayerList) {
        const UserCharacterPtr member = m_MyTeamInfo ? m_MyTeamInfo->GetCharacterInfoByPosition(index) : nullptr;
        place->m_Thumb->UpdateButton(index++, member, bound(this, &PopupLeagueBattleInfo::OnClickCharacterThumb));
        show(place->m_Leader, member && member->Sn == m_MyTeamInfo->LeaderSn);
    }
    ResetCharacterPositionChangeState();
}

void PopupLeagueBattleInfo::OnClickCharacterThumb(int place, UserCharacterPtr character) {
    if (!m_MyTeamInfo) return;
    if (_selectedPosition) {
        m_MyTeamInfo->ChangePosition(*_selectedPosition, place);
        return UpdatePlayerList();
    }
    if (!character) return;
    _selectedPosition = place;
    for (int left = m_MyTeamInfo->GetTeamCharacterCount(); const auto& one : homePlayerList)
        show(one->m_Change, left-- > 0);
}

void PopupLeagueBattleInfo::ResetCharacterPositionChangeState() {
    _selectedPosition.reset();
    for (const Ref<PlayerState>& place : homePlayerList) hide(place->m_Change);
}

void PopupLeagueBattleInfo::UpdateTeamSkill() {
    if (!m_MyTeamInfo) return;
    const SkillTeamInfo own = m_MyTeamInfo->TEAM_SKILL();
    SetTeamSkill(own.TABLE() ? own : SkillTeamInfo(SkillTeamInfo::defaultId()));
}

void PopupLeagueBattleInfo::SetTeamSkill(const SkillTeamInfo& skill) {
    m_MyTeamInfo->SetTeamSkill(skill);
    setCaption(m_btnTeamSkill, skill.NAME());
}

void PopupLeagueBattleInfo::OnClickTeamSkill() {
    const auto popup = m_MyTeamInfo ? windows().ShowPopup<PopupTeamSkillChange>() : nullptr;
    if (!popup) return;
    popup->SetData(teamSelectIndex, m_MyTeamInfo->TEAM_SKILL(), false);
    popup->ACT_CONFIRM = bound(this, &PopupLeagueBattleInfo::SetTeamSkill);
}

void PopupLeagueBattleInfo::OnClickTeamEdit() {
    if (const auto window = windows().PushWindow<TeamWindow>())
        window->SetWindow(TeamWindow::eMode::NORMAL, teamSelectIndex);
}

void PopupLeagueBattleInfo::OnClickBuffList_Home() {
    if (const auto popup = windows().ShowPopup<PopupTeamBuff>()) popup->SetData(m_MyTeamInfo);
}

}  // namespace zorvane
