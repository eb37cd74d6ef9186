/*
 * Prepares the popup shown before a match against another team. Each of the three opening views
 * hands the rival to meet(), which stores the mode and the team, draws both names and the rival's
 * places, and then selects the team saved for that mode. After that the view shows or hides what
 * its kind of match needs. The own side is drawn again through OnClickTeamSelect, which Refresh
 * uses too, while the rival's side is drawn from enemyData when a view is opened.
 */
#include "game/ui/leagues/popup_league_battle_info.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/mission_records.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/stages/entry/start_checks.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"
#include "game/ui/widgets/club_mark.h"

namespace zorvane {

using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(ClubBattleAttackRow)
COMPONENT(ClubBattleMemberInfo)
COMPONENT(PopupLeagueBattleInfo)

void ClubBattleAttackRow::Init() {
    hide(m_AttackObj);
    show(m_NonAttackObj);
    showStars(0);
}

void ClubBattleAttackRow::UpdateView(const UserGuildBattleAttackHistory& attack) {
    show(m_AttackObj);
    hide(m_NonAttackObj);
    setText(m_TargetLabel, engine::escapeMarkup(attack.name));
    // For a state without a mark the name is empty, and the sprite then keeps the picture it has.
    if (const std::string_view mark = resultMark(attack.state); !mark.empty()) setSprite(m_ResultSprite, mark);
    showStars(attack.starCount);
}

// Lights the first count stars in list order. With three stars and a count of 2 the test sees 2, 1
// and 0, so two are lit and the third is not. A count of zero lights none, and one above the
// list's size lights them all.
void ClubBattleAttackRow::showStars(int count) {
    for (const Ref<engine::Sprite>& star : m_StarList)
        setSprite(star, count-- > 0 ? "ClubBattle_Icon_Medal" : "ClubBattle_Icon_Medal_Off");
}

void ClubBattleMemberInfo::Init() {
    for (const auto& chance : m_AttackSpriteList) setSprite(chance, "ClubBattle_Atk_Chance_On");
    for (const auto& row : m_BattleInfo) row->Init();
}

void ClubBattleMemberInfo::UpdateView(const std::vector<UserGuildBattleAttackHistory>& attacks) {
    // The loop below touches only the rows of attacks that were made, so the others have to go
    // back to their open state first.
    Init();
    int stars = 0, points = 0;
    // The icons and the rows are each guarded by their own size, but the sums take in the whole
    // history: attacks with 3 and 2 stars give 5, whatever the number of rows.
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
    PopupMatchEntry::Init();
    onClick(m_BtnStart, this, [this] { OnClickGameStart(false); });
    onClick(m_BtnAutoStart, this, &PopupLeagueBattleInfo::OnClickAutoStart);
    onClick(m_BtnFriendMatch, this, &PopupLeagueBattleInfo::OnClickFriendlyBattle);
}

void PopupLeagueBattleInfo::Refresh() {
    PopupMatchEntry::Refresh();
    // Choosing the same team again recomputes its power and its leader's text through
    // UpdateHomeTeam.
    OnClickTeamSelect(teamSelectIndex);
}

void PopupLeagueBattleInfo::UpdateView(const ResMainLeagueBattleIn& inData) {
    // The answer is handed over first, because the next line reads the rival back from
    // mainLeague().
    mainLeague().SetTargetTeamInfoData(inData);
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
    // The start needs this copy as well: CheckClubBattle reads the attacks made, the fighting flag
    // and the target's stars from it.
    guildBattleData = inBattleData;
    meet(ContentMode::GUILD_MATCH_MODE, inData);
    SetFriendMatchView();
    for (const auto& part : m_ObjList) hide(part);
    show(m_ClubBattleObj);
    // Here the rival's power comes from the battle's data, while a friendly match takes it from
    // the team's.
    setText(m_TargetPowerLabel, toText(guildBattleData.battlePower, "N0"));
    m_ClubBattleInfo->UpdateView(guildBattleData.myAttackHistory);
    m_TargetBattleInfo->UpdateView(guildBattleData.targetAttackHistory);
    for (const auto& icon : {m_CLubIcon, m_TargetClubIcon}) show(icon);
    showClubMark(m_CLubIcon, account().CLUB_BATTLE.HOME.m_ClubInfo.guildMark);
    showClubMark(m_TargetClubIcon, account().CLUB_BATTLE.AWAY.m_ClubInfo.guildMark);
}

// The rival has to be stored before UpdateMatchView, which reads enemyData and not the argument.
// The team index comes from the same per-mode setting that enterMatch saves at a start.
void PopupLeagueBattleInfo::meet(ContentMode mode, const TeamCharacterInfoData_PVP& rival) {
    m_CurContentMode = mode;
    enemyData = rival;
    UpdateMatchView();
    OnClickTeamSelect(account().userData.GetContentsTeamIndex(mode));
}

// Shared by friendly matches and club battles: one button replaces both league buttons, and
// OnClickFriendlyBattle decides by the stored mode what it starts.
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

    // The index advances with the places, so entry n of awayPlayerList shows the member at
    // position n, counted from 0. A bot's member is drawn from its character id alone. A place
    // without a member goes through UpdateView with null and gets no leader's mark.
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
    // A supporter id without a table row hides the whole block, and the thumbnail is then left
    // alone.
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
    // The choice goes first, since the steps below show the chosen team.
    chooseTeam(teamNo);
    UpdateTeamButton(teamNo);
    UpdateHomeTeam();
    showHomePlayers();
    UpdateTeamSkill();
}

void PopupLeagueBattleInfo::UpdateHomeTeam() {
    // Without a team the power and the passive text stay as they are. UpdatePassiveInfo relies on
    // this test, as it reads m_TeamInfo too.
    if (!m_TeamInfo) return;
    m_TeamInfo->UpdateData();
    setText(m_lblPowerHome, toText(m_TeamInfo->TeamSnumPowerData.battlePower, "N0"));
    UpdatePassiveInfo();
}

void PopupLeagueBattleInfo::UpdatePassiveInfo() {
    const UserCharacterPtr leader = account().userData.GetUserCharacter(m_TeamInfo->LeaderSn);
    show(m_TeamPassiveView);
    // A team whose leader is not found still shows the passive view, with an empty text.
    setText(m_TeamLeaderPassive_Desc, leader ? leader->SKILL_LEADER_DESC() : "");
}

}  // namespace zorvane
