// What a side's mark, captain, combinations, supporter and the rule's extras add to its characters' stats.

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/lifecycle/zv_in_game_stage_data.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/skills/zv_in_game_target_select_data.h"
#include "game/match/teams/line_up.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using Team = ZVInGameTeamController;
using GroupType = eCharacterStatGroupType;

namespace {

// One stat for those whom a target rule selects.
struct Buff {
    // Read only by giveByRule. Buffs that go straight to giveTo may leave it at 0.
    int targetSetId = 0;
    std::string statName;  // one that names no stat adds nothing
    float value = 0;
    float percent = 0;
};
using Buffs = std::vector<Buff>;

// At the skills' first level.
Buffs buffsOf(const std::vector<int>& skillIds) {
    Buffs buffs;
    for (const int id : skillIds) {
        const SkillPtr skill = ZVInGameSkillManager::ins()->GetSkillTableData(id);
        // An id without a skill is passed over silently, while a skill that lacks either list is
        // logged and left out, because index 0 is read from both.
        if (!skill) continue;
        if (skill->StatAddValue.empty() || skill->StatAddPercent.empty())
            engine::logError(engine::format("Not Found StatAddValue| StatAddPercent!!! skillId = {0}", id));
        else
            buffs.push_back({skill->TargetSetId, skill->StatName, skill->StatAddValue[0], skill->StatAddPercent[0]});
    }
    return buffs;
}

Buffs buffsOf(const ZVInGameCharacterData::SkillGroupStruct& skills) {
    // A copy, so that adding the sub skills does not change the character's own group. Main skills
    // come first.
    std::vector<int> ids = skills.mainIdList;
    engine::append(ids, skills.subIdList);
    return buffsOf(ids);
}

template <class Record>
std::vector<int> skillIdsOf(const Rows<Record>& rows) {
    // Each row names a skill group, and every skill of that group is taken, in the order of the
    // rows. Repeated ids stay, so two rows with the same group give its stats twice.
    std::vector<int> ids;
    for (const Row<Record>& row : rows)
        for (const SkillPtr& skill : ZVInGameSkillManager::ins()->GetSkillGroupTableDataList(row->SkillGroupId))
            ids.push_back(skill->Id);
    return ids;
}

// As one group, whatever their target rules say.
void giveTo(const Team::CharList& characters, const Buffs& buffs, std::string codeName, GroupType type) {
    // All the characters are handed this one group object, so it must be complete before the loop
    // below.
    const auto group = std::make_shared<ZVInGameCharacterStatGroupSturct>(std::move(codeName), type);
    for (const Buff& buff : buffs)
        if (eCharacterStat stat; engine::parseEnum(buff.statName, stat)) group->AddStat(stat, buff.value, buff.percent);
    for (const CharacterRef& character : characters) {
        if (!character) continue;
        character->info.statObject.AddStat(group, true);
        character->info.statObject.UpdateCurrentStat();
    }
}

// Each as a group of its own. The rules see the court from the captain, so a side without one gets nothing.
void giveByRule(const Team& team, const Buffs& buffs, const std::string& suffix, bool onCourtOnly = false) {
    const CharacterRef captain = team.info.captainCharCtr;
    if (!captain) return;
    // Every buff selects its own targets, so the targets of one say nothing about those of the
    // next, and each needs a separate group.
    for (const Buff& buff : buffs) {
        const ZVInGameTargetSelectData rule(buff.targetSetId);
        // The captain stands in both as the one who holds the skill and as the one who invokes it,
        // even when the buff comes from a supporter, a cheer card or a ticket.
        const Team::CharList targets =
            ZVInGameTargetSelectData::GetSelectTargetList({.selectTargetTableData = &rule,
                                                           .selfCharCtr = captain,
                                                           .invkerCharCtr = captain,
                                                           .randomData = team.info.randomData},
                                                          onCourtOnly);
        giveTo(targets, {buff}, team.object().name() + suffix, GroupType::None);
    }
}

LineUp lineUpOf(const Team::CharList& characters) {
    LineUp lineUp;
    // Empty places and characters without data are left out, so they count towards no team.
    for (const CharacterRef& character : characters)
        if (const CharacterDataPtr data = character ? character->info.charData : nullptr)
            lineUp.add(data->charId, data->TeamId, data->CharPersonId);
    return lineUp;
}

}  // namespace

// The mark comes first for every side. A raid team then counts only its playing members, the
// others their whole list. Relay sides and raid enemies end with an extra of their own and never
// reach the supporter and away steps, so a new step for all sides has to stand before those two
// returns.
void Team::InitBuff() {
    InitTeamMarkBuff();
    if (IsRaidTeam()) {
        InitRaidBuff();
    } else {
        InitTeamLeaderSkillBuff();
        InitTeamCombinationBuff(info.charCtrList);
        InitPersnolCombinationBuff(info.charCtrList);
    }
    if (IsRelayGameTeam()) return InitRelayGameCheerBuff();
    if (IsRaidEnemyTeam()) return InitRaidEnemyRankStat();
    InitSupporterLeaderSkillBuff();
    InitAwayGameBuff();
}

void Team::InitRaidBuff() {
    CharList playing = info.charCtrList;
    // Only members with the side's current raidTeamIndex count for combinations. Each character
    // that is present must already have its charData here.
    std::erase_if(playing,
                  [&](const CharRef& one) { return !one || one->info.charData->raidTeamIndex != info.raidTeamIndex; });
    // Takes no list: it goes by target rules, and for a raid team it asks for those on court only.
    InitTeamLeaderSkillBuff();
    InitTeamCombinationBuff(playing);
    InitPersnolCombinationBuff(playing);
}

void Team::InitTeamMarkBuff() {
    info.curTeamMarkTableData = tables().GetTeamMarkData(info.markId);
    if (!info.curTeamMarkTableData)
        return engine::logWarning(engine::format("Not Found TeamMarkData !! TeamId = {0}", info.markId));
    // Wrapped as a list of one row so that skillIdsOf can expand its skill group. The whole side
    // gets the result, without regard to target rules.
    const std::vector<int> ids = skillIdsOf(Rows<JTeamMarkData>{info.curTeamMarkTableData});
    if (ids.empty()) return engine::logWarning("SkillTableDataList == null || SkillTableDataList.Count == 0");
    giveTo(info.charCtrList, buffsOf(ids), object().name() + "_TeamMark_Buff", GroupType::Team);
}

void Team::InitTeamLeaderSkillBuff() {
    if (!info.captainCharCtr) return;
    const auto* skills = info.captainCharCtr->info.charData->GetSkillGroup(eSkillType::LeaderSkill);
    // Many of the computer's captains have none.
    if (!skills) return engine::logWarning("LeaderSkill NUll!!!");
    // Only the main ids are remembered, although the buffs below come from main and sub skills
    // alike.
    info.teamLeaderMainSkillIdList = skills->mainIdList;
    giveByRule(*this, buffsOf(*skills), "_TeamLeader_Buff", IsRaidTeam());
}

void Team::InitTeamCombinationBuff(const CharList& characters) {
    // Returns before the clearing, so an empty list leaves the rows found earlier in place.
    if (characters.empty()) return;
    info.curTeamCombiTableList.clear();
    // Looks up each team by its number of different characters. With three of team 3 and two of
    // team 5, the keys are (3, 3) and (5, 2).
    for (const LineUp::Share& share : lineUpOf(characters).teams)
        for (const auto& row :
             tables().all<TABLEDATA::JTeamCombination>("TeamId,NumberOfPeople", share.teamId, share.count()))
            info.curTeamCombiTableList.push_back(row);
    info.teamCombinationSkillIdList = skillIdsOf(info.curTeamCombiTableList);
    if (info.curTeamCombiTableList.empty()) return;
    // Everyone in the list gets the stats, also characters of a team that completed no
    // combination.
    giveTo(characters, buffsOf(info.teamCombinationSkillIdList), object().name() + "_TeamCombiStat", GroupType::Team);
}

void Team::InitPersnolCombinationBuff(const CharList& characters) {
    const LineUp lineUp = lineUpOf(characters);
    info.curPersonalDataList = tables().GetTableData<TABLEDATA::JPersonalCombination>();
    // Starts from the whole table and keeps the rows whose persons are all fielded. A row for
    // persons 4 and 9 falls out when only 4 is there, and so does a row that names nobody.
    std::erase_if(info.curPersonalDataList, [&](const auto& row) { return !lineUp.fieldsAll(row->PersonId); });
    info.personalCombinationSkillIdList = skillIdsOf(info.curPersonalDataList);
    giveByRule(*this, buffsOf(info.personalCombinationSkillIdList), "_PersnolCombi", IsRaidTeam());
}

void Team::InitRelayGameCheerBuff() {
    std::vector<JRelayGameCheerBuffData> sums;
    // Cards with the same target and stat become one buff: values of 5 and 3 give a single 8. The
    // first card is copied into sums, so adding to it leaves the card's own row alone. Without a
    // relay team nothing is given, but the list below is still cleared.
    if (const auto relay = account().userData.RelayGameTeam) {
        for (const RelayGameCheer& card : relay->LIST_BUFF_CARD) {
            const auto same = std::ranges::find_if(sums, [&](const JRelayGameCheerBuffData& sum) {
                return sum.TargetSetId == card.BUFF->TargetSetId && sum.StatType == card.BUFF->StatType;
            });
            if (same == sums.end())
                sums.push_back(*card.BUFF);
            else
                same->Value += card.BUFF->Value;
        }
    }
    // A merged buff keeps the Id of the card that came first, and that Id decides its place here.
    std::ranges::stable_sort(sums, {}, &JRelayGameCheerBuffData::Id);

    info.curRelayGameCheerBuffDataList.clear();
    Buffs buffs;
    for (const JRelayGameCheerBuffData& sum : sums) {
        info.curRelayGameCheerBuffDataList.emplace_back(sum);
        // Percent stays at 0, so cheer values are added as plain amounts.
        buffs.push_back({sum.TargetSetId, sum.StatType, static_cast<float>(sum.Value)});
    }
    giveByRule(*this, buffs, "_RelayGame_Buff");
}

void Team::InitRaidEnemyRankStat() {
    const auto* stage = engine::world().first<ZVInGameManager>()->stage<ZVInGameStageData_Raid>();
    // Not a raid stage, so there is no rank to read.
    if (!stage) return;
    const JRaidRankData& rank = *stage->raidRankData;
    Buffs buffs;
    // The names set the length, and the value and percent at the same index belong to each. A name
    // of "none", in any case and with spaces around it, marks an unused slot.
    for (size_t i = 0; i < rank.StatName.size(); ++i)
        if (!engine::equalIgnoringCase(engine::trimmed(rank.StatName[i]), "none"))
            buffs.push_back(
                {0, rank.StatName[i], engine::valueAt(rank.StatAddValue, i), engine::valueAt(rank.StatAddPercent, i)});
    giveTo(info.charCtrList, buffs, object().name() + "_RaidGame_EnemyStat", GroupType::None);
}

void Team::InitSupporterLeaderSkillBuff() {
    if (!info.supporterCharCtr) return;
    const auto* skills = info.supporterCharCtr->GetSkillGroup(eSkillType::LeaderSkill);
    if (!skills) return engine::logWarning("Supporter LeaderSkill NUll!!!");
    info.supporterLeaderMainSkillIdList = skills->mainIdList;
    // The skills are the supporter's, but the targets are seen from the captain. Without a captain
    // the ids above are kept and no stat is given.
    giveByRule(*this, buffsOf(*skills), "_Supporter_Leader_Buff");
}

void Team::InitAwayGameBuff() {
    // Only the side with teamTypeNo 1 is affected, and only under the away rule.
    if (GameManager::ins()->currentInGameRule != eInGameRule::INGAME_AWAYGAME || info.teamTypeNo != 1) return;
    const UserInvitationPtr ticket = account().userData.curAwayGameTicketData;
    if (!ticket) return;
    Buffs buffs;
    const auto take = [&](const std::vector<int>& ids, const std::vector<float>& values) {
        // Ids and values are paired by index, and the surplus of the longer list is ignored: 3 ids
        // with 2 values give at most 2 buffs. Ids without a row are skipped.
        for (size_t i = 0; i < std::min(ids.size(), values.size()); ++i)
            if (const Row<JAwayGameBuffData> row = tables().GetAwayGameBuffData(ids[i]))
                buffs.push_back({row->TargetSetId, row->StatType, values[i]});
    };
    take(ticket->goodBuffId, ticket->goodBuffValue);
    take(ticket->badBuffId, ticket->badBuffValue);
    giveByRule(*this, buffs, "_AwayGame_Buff");
}

}  // namespace zorvane
