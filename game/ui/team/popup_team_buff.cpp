/*
 * Lists the buffs of a team, one row for each, with the members that they concern. PopupTeamBuff
 * gathers members from the player's team, a challenge's enemies or an invitation's opponent, turns
 * them into a list of TeamBuff, and gives that to the scroll view. PopupTeamBuffItem then fills a
 * row according to the buff's kind.
 */
#include "game/ui/team/popup_team_buff.h"

#include "game/account/models/user_character_info.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/away_records.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

COMPONENT(PopupTeamBuffItem)
COMPONENT(PopupTeamBuff)

namespace {

// By kind.
constexpr std::array kTitleIds{"",
                               "Player_Info_TeamMark",
                               "Player_Skill_LeaderPassiveSkill",
                               "Player_Info_TeamBuff",
                               "Player_Info_PlayerCombinationBuff",
                               "Player_Info_DoubleShoot"};

// Another player's characters, as far as their cards show them.
TeamMembers opponentMembers(const std::vector<UserCharacter>& records) {
    // Builds temporary characters that never enter the account. The Sn is kept because showEnemies
    // finds the leader by it, and a character without a leader skill is left out.
    UserCharacters characters;
    for (const UserCharacter& record : records) {
        const auto character = std::make_shared<UserCharacterInfo>();
        character->Sn = record.sn;
        character->m_refCharacterTableData = tables().GetCharacterData(record.characterId);
        character->Level = record.level;
        character->TranscendGrade = record.transcendGrade;
        character->AwakenSlot = record.awaken;
        if (character->SKILL_LEADER()) characters.push_back(character);
    }
    return teamMembers(characters);
}

}  // namespace

// The kind picks the one setter that runs; a kind not named here leaves the row as it was.
void PopupTeamBuffItem::SetData(const TeamBuff& buff) {
    if (buff.kind == eViewType::TeamMark) SetTeamMark(buff);
    if (buff.kind == eViewType::LeaderPassive) SetLeaderPassive(buff);
    if (buff.kind == eViewType::TeamBuff) SetTeamBuff(buff);
    if (buff.kind == eViewType::PersonalBuff) SetPersonalBuff(buff);
    if (buff.kind == eViewType::DoubleShot) SetDoubleShot(buff);
}

void PopupTeamBuffItem::showBuff(const TeamBuff& buff, const TeamMembers& shown) {
    SetView(buff.kind);
    setText(m_lblName, buff.name);
    setText(m_lblDesc, buff.description);
    replacePicture(m_txtIcon, buff.icon);
    showMembers(shown);
}

void PopupTeamBuffItem::SetView(eViewType kind) {
    // The kind is the index into kTitleIds, so the titles must stay in the order of the enum.
    setText(m_lblTitle, GetUIText(kTitleIds[static_cast<size_t>(kind)]));
}

// The last members stand on the last cards.
void PopupTeamBuffItem::showMembers(const TeamMembers& members) {
    for (int card = 0; card < std::ssize(m_Thumbs); ++card) {
        // Aligns the members to the end. With five cards and three members, card 0 gets -2 and is
        // hidden, card 2 gets member 0 and card 4 member 2. With seven members, card 0 gets 2, so
        // the first two are not shown. ssize keeps the sum signed, which the test for below zero
        // needs.
        const auto index = static_cast<int>(card + std::ssize(members) - std::ssize(m_Thumbs));
        show(m_Thumbs[card], index >= 0);
        // at() throws if there are fewer names than cards, so the two lists must match.
        show(m_Names.at(card), index >= 0);
        if (index < 0) continue;
        const TeamMember& member = members[index];
        // A member is either a character with its own data or an enemy known by its id alone.
        if (member.character)
            m_Thumbs[card]->UpdateButton(index, member.character, {});
        else
            m_Thumbs[card]->UpdateEnemyView(member.enemyId);
        setText(m_Names[card], GetUIText(member.nameId));
    }
}

void PopupTeamBuff::SetData(const TeamPtr& inTeamData) {
    // Without a team the leader is 0.
    SetData(account().userData.GetTeamUcDataList(inTeamData), inTeamData ? inTeamData->LeaderSn : 0);
}

void PopupTeamBuff::SetData(UserCharacters listPlayer, int64_t leaderSn) {
    m_listPlayer = std::move(listPlayer);
    m_LeaderSn = leaderSn;
    UpdateView();
}

// Works out everything anew from the stored list and leader. The mark comes from the account, not
// from the team passed in.
void PopupTeamBuff::UpdateView() {
    const TeamMembers members = teamMembers(m_listPlayer);
    TeamBuffs buffs;
    AddTeamMark(buffs, account().userData.teamInfoData.TeamMark);
    AddLeaderPassive(buffs, m_LeaderSn);
    AddTeamBuff(buffs, members);
    AddPersonalBuff(buffs, members);
    AddDoubleShot(buffs, members);
    showBuffs("Ingame_UserBuff_Info", std::move(buffs));
}

void PopupTeamBuff::SetDataAway(const Row<JTeamChallengeData>& challenge) {
    showEnemies(enemyMembers(challenge->EnemyIdList), challenge->EnemyTeamMark, Leader::AfterTeamBuffs);
}

void PopupTeamBuff::SetDataAway(const UserInvitationPtr& ticket, const ResAwayGameEnemyInfo* opponent) {
    // Only a real opponent whose data has come is shown by his characters. A bot's ticket names
    // its enemy pool in poolSn; a real opponent without data falls back on pool 0.
    if (ticket->isBot == 0 && opponent)
        return showEnemies(opponentMembers(opponent->characters), opponent->teamMarkId, Leader::BeforeTeamBuffs,
                           opponent->leaderSn);
    const Row<JMainLeagueEnemyData> pool =
        tables().GetMainLeagueEnemyData(ticket->isBot ? static_cast<int>(ticket->poolSn) : 0);
    showEnemies(enemyMembers(pool->EnemyList), pool->TeamMark);
}

void PopupTeamBuff::showEnemies(const TeamMembers& members, int markId, Leader leader, int64_t leaderSn) {
    // Enemies from the tables have no character and never match, so their list is led by its first
    // member.
    const auto captain = std::ranges::find_if(
        members, [leaderSn](const TeamMember& member) { return member.character && member.character->Sn == leaderSn; });
    // Cuts off those before the leader, so that he stands first: with Sn 11, 12, 13 and leader 12
    // it holds 12 and 13. If he is not found, it is the whole list. Only the leader passive uses
    // it; the other buffs need all members.
    const TeamMembers led(captain == members.end() ? members.begin() : captain, members.end());
    TeamBuffs buffs;
    AddTeamMarkAway(buffs, markId);
    // The caller chooses whether the leader's passive goes in before or after the team buffs; at
    // most one of the two tests holds.
    if (leader == Leader::BeforeTeamBuffs) AddLeaderPassiveAway(buffs, led);
    AddTeamBuffAway(buffs, members);
    if (leader == Leader::AfterTeamBuffs) AddLeaderPassiveAway(buffs, led);
    AddPersonalBuffAway(buffs, members);
    AddDoubleShotAway(buffs, members);
    showBuffs("Ingame_EnemyBuff_Info", std::move(buffs));
}

void PopupTeamBuff::showBuffs(std::string_view titleId, TeamBuffs buffs) {
    setText(m_lblTitle, GetUIText(titleId));
    // Each row is filled from its buff alone, so the callback needs nothing from the popup.
    m_ScrollView.Show<PopupTeamBuffItem>("PopupTeamBuffItem", std::move(buffs),
                                         [](PopupTeamBuffItem& row, const TeamBuff& buff) { row.SetData(buff); });
}

}  // namespace zorvane
