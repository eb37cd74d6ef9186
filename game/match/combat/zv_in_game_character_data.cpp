/*
 * Turns an id, a local-mode record or an owned character into the data that one character brings
 * to a match. The `SetInfo` calls only store ids, grades and levels; `UpdateCharData` then picks
 * the character or the enemy table by `isEnemyType` and derives the rest from the row. Within that
 * step order matters: `takeShared` makes the stat groups that later steps add to, and an enemy's
 * AI rows must be in place before its skills, because their order numbers its AI slots. Skill
 * levels are copied into a slot when the slot is made, so they too must be set first.
 */
#include "game/match/combat/zv_in_game_character_data.h"

#include "engine/base/format.h"
#include "engine/base/random.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/lifecycle/zv_in_game_local_mode_init_params.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using Data = ZVInGameCharacterData;
using Group = ZVInGameCharacterStatGroupSturct;

namespace {

constexpr int kGhostId = 1010133;
// Keeps the index given to `aiSlot` at 7 or less; groups beyond the eighth get no slot.
constexpr size_t kAiSlots = 8;

// A name that is no stat gives nothing.
std::optional<eCharacterStat> statNamed(std::string_view name) {
    // Unset until `parseEnum` succeeds, and read only in that case.
    eCharacterStat stat;
    return engine::parseEnum(name, stat) ? std::optional(stat) : std::nullopt;
}

// The groups of an enemy's AI slots, in the order of the slots.
std::vector<int> aiSkillGroups(const Rows<JAIData>& rules) {
    // Zeros take no slot, so rows with the groups {5, 0, 7} and {9} give 5, 7, 9 for the first,
    // second and third AI slot. A group named twice takes two slots. `SetCharSkill` and
    // `GetSkillType` both number slots by this list, so they agree only while `refAiTableData`
    // keeps its order.
    std::vector<int> groups;
    for (const Row<JAIData>& rule : rules)
        for (const int group : rule->SkillGroupId)
            if (group > 0 && groups.size() < kAiSlots) groups.push_back(group);
    return groups;
}

// Counts on the AI slots following `AiSkill_1` without gaps.
eSkillType aiSlot(size_t index) { return static_cast<eSkillType>(static_cast<size_t>(eSkillType::AiSkill_1) + index); }

// Gives no row outside a raid or without a match; the enemy's own AI group is then used.
Row<JRaidRankData> raidRank() {
    const engine::Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    const auto* raid = match ? match->stage<ZVInGameStageData_Raid>() : nullptr;
    return raid ? raid->raidRankData : Row<JRaidRankData>();
}

}  // namespace

void ZVInGameCharacterItemData::SetInfoForUCItemData(const UserEquipmentPtr& item) {
    if (!item || item->IsNullOrEmpty()) return;
    // Kept so that `UpdateData` can derive everything again later.
    refUCItemData = item;
    sn = item->Sn;
    id = item->ItemId;
    level = item->level;
    reinforceValue = item->reinforceValue;
    UpdateDataForUCItemData();
}

void ZVInGameCharacterItemData::UpdateData() {
    if (refUCItemData) UpdateDataForUCItemData();
}

// Sub stats and skills are read from the account's item on each call, but id and level are the
// copies made in `SetInfoForUCItemData`. Without a table row, the stats and lists stay as they
// were.
void ZVInGameCharacterItemData::UpdateDataForUCItemData() {
    equipTableData = tables().GetItemEquipData(id);
    if (!equipTableData) return;
    grade = equipTableData->Grade;
    bodyPartType = static_cast<EquipParts>(equipTableData->Parts);
    name = engine::format("{0}_{1}_{2}", id, engine::enumName(bodyPartType), level);

    // This can run more than once for an item; without clearing, each run would add the same stats
    // again.
    mainStatInfoList.clear();
    subStatInfoList.clear();
    itemSkillIdValueList.clear();
    if (const auto stat = statNamed(equipTableData->MainStatType))
        mainStatInfoList.push_back({*stat, static_cast<float>(atLevel(equipTableData->MainStat, level))});
    for (const auto& option : refUCItemData->m_DicSubStat_New)
        subStatInfoList.push_back({option.m_Type, option.GetValue()});
    for (const auto& [skill, value] : refUCItemData->m_DicSkill) itemSkillIdValueList.push_back({skill, value});

    // A new group rather than a cleared one, so a holder of the earlier pointer keeps the old
    // sums. Main and sub stats go in as plain values, with a percentage of 0.
    statInfo = std::make_shared<Group>(name, eCharacterStatGroupType::Item);
    for (const auto* list : {&mainStatInfoList, &subStatInfoList})
        for (const ZVInGameCharacterStatStruct& stat : *list) statInfo->AddStat(stat.statType, stat.Value, 0);
}

std::vector<std::string> Data::SkillGroupStruct::GetSkillAniFxPathList() const {
    std::vector<std::string> paths;
    const auto registry = ZVInGameSkillManager::existing();
    if (!registry) return paths;
    const auto add = [&](const char* folder, const std::string& name) {
        // Skips empty names and those with "none" anywhere in them, in upper or lower case.
        if (!name.empty() && engine::lowerCase(name).find("none") == name.npos) paths.push_back(folder + name);
    };
    for (const std::vector<int>* ids : {&mainIdList, &subIdList}) {
        for (const int id : *ids) {
            const SkillPtr skill = registry->GetSkillTableData(id);
            if (!skill) continue;
            const bool isBody = skill->AnimationType == static_cast<int>(eSkillCharAniType::ExtraAttackSkill);
            // The search minds upper and lower case: "StatFX_A" becomes
            // "InGame/FX/StatFx/StatFX_A", while "Hit_A" becomes "InGame/FX/Hit_A".
            const bool isStatFx = skill->TargetResourceNameOnce.find("StatFX") != std::string::npos;
            add(isBody ? "Prefab/Character/Skill/" : "Prefab/Character/Skill_Fx/", skill->FxPrefab);
            add("InGame/FX/StatFx/", skill->TargetResourceNameKeep);
            add(isStatFx ? "InGame/FX/StatFx/" : "InGame/FX/", skill->TargetResourceNameOnce);
            add("InGame/ball/", skill->SkillBallResoure);
        }
    }
    return paths;
}

void Data::SetInfo(const ZVInGameLocalModeCharacterInitParams& record, int inTeamPassSkillGroupId) {
    // An owned character takes precedence, and then nothing else in the record is used, its added
    // stats, items and skill levels included.
    if (record.refUCData && !record.refUCData->IsNullOrEmpty())
        return SetInfo(record.refUCData, inTeamPassSkillGroupId);
    charId = record.characterID;
    level = record.level;
    transcendGrade = record.transcendGrade;
    bodyPrefabName = record.prefabName;
    ofnSkillPrefabName = record.ofnSkillPrefab;
    isEnemyType = record.isEnemyData;
    isPvpMode = record.isPvpType;
    rankType = record.rankType;
    teamPassSkillGroupId = inTeamPassSkillGroupId;
    addStatDataList = record.addStatDataList;
    addSkillIdLvList = record.addSkillIdLvList;
    itemIdLevelList = record.charItemIdLevelList;
    // These hold for a character of the character table. For an enemy, `SetCharData` replaces
    // them, along with level, transcend grade and rank, by those of its row.
    specialSkillLevel = record.specialSkillLevel;
    powerSkillLevel = record.powerSkillLevel;
    defenceSkillLevel = record.defenceSkillLevel;
    transcendSkillLevel = record.transcendSkillLevel;
}

void Data::SetInfo(const UserCharacterPtr& owned, int inTeamPassSkillGroupId) {
    if (!owned || owned->IsNullOrEmpty()) return;
    refUCData = owned;
    sn = owned->Sn;
    charId = owned->CharacterId;
    level = owned->Level;
    totalExp = owned->TotalExp;
    transcendGrade = owned->TranscendGrade;
    // Counts the filled slots: {3, 0, 8} gives 2. The result goes into the level limit in
    // `SetCharData`.
    awakenGrade = static_cast<int>(std::ranges::count_if(owned->AwakenSlot, [](int slot) { return slot > 0; }));
    teamPassSkillGroupId = inTeamPassSkillGroupId;
    // A bot is thereby looked up in the enemy table, though its items and awakening still come
    // from `refUCData`.
    isEnemyType = owned->m_IsBot;
    specialSkillLevel = owned->GetUserCharacterSkillLevel(eSkillType::SpecialSkill);
    powerSkillLevel = owned->GetUserCharacterSkillLevel(eSkillType::PowerSkill);
    defenceSkillLevel = owned->GetUserCharacterSkillLevel(eSkillType::DefenceSkill);
    leaderSkillLevel = owned->GetUserCharacterSkillLevel(eSkillType::LeaderSkill);
    transcendSkillLevel = owned->GetUserCharacterSkillLevel(eSkillType::TranscendSkill);
}

// Starts from fresh data, so `inGameRule`, `isPvpMode` and `IsDuoState` fall back to their
// defaults and have to be set after this call.
void Data::SetInfoGhost() {
    *this = Data(kGhostId, 0);
    subPlayerType = eAttributeType::Attack;
    bodyPrefabName = "Common_Cha_Thin_Passman";
}

void Data::UpdateCharData() {
    if (isEnemyType) return UpdateEnemyData();
    const Row<JCharacterData> row = charId == 0 ? Row<JCharacterData>() : tables().GetCharacterData(charId);
    if (!row) return;
    // Goes first because it makes `statStruct`, which `SetAwakenStat` adds to.
    SetCharData(row, teamPassSkillGroupId);
    SetCharItemData();
    SetAwakenStat();
}

void Data::UpdateEnemyData() {
    const Row<JEnemyData> row = charId == 0 ? Row<JEnemyData>() : tables().GetEnemyData(charId);
    if (!row) return;
    SetCharData(row, teamPassSkillGroupId);
    SetCharItemData();
    SetAwakenStat();
}

// What the rows of characters and of enemies name alike.
template <class Record>
void Data::takeShared(const Record& row) {
    charId = row.Id;
    CharPersonId = row.CharPersonId;
    TeamId = row.TeamId;
    Grade = row.Grade;
    charName = tables().GetUIText(row.NameId);
    AttackScriptText = tables().GetUIText(row.AttackSpeechTextId);
    bodyType = static_cast<eCharBodyType>(row.BodyType);
    bodyGenderType = static_cast<eCharGenderType>(row.Gender);
    bodySkillPrefabName.clear();
    playerType = static_cast<eElementalType>(row.ElementalType);
    // A row with attribute 0 gets a random one, so filling the same data twice can give different
    // types.
    subPlayerType =
        static_cast<eAttributeType>(row.AttributeType != 0 ? row.AttributeType : engine::globalRandom().whole(1, 6));
    skillGroupId = row.SkillGroupId;
    turnStackMax = row.StackMax;
    turnStack = 0;
    // New groups on each fill, so stats from an earlier fill are not added to. The starting
    // bonuses stay in a group of their own, apart from the row's stats.
    statStruct = std::make_shared<Group>(std::to_string(charId), eCharacterStatGroupType::Character);
    addStatStruct = std::make_shared<Group>("AddStartStat", eCharacterStatGroupType::Character);
    for (const auto& [stat, value, percent] : addStatDataList) addStatStruct->AddStat(stat, value, percent);
}

void Data::SetCharData(const Row<JCharacterData>& row, int inTeamPassSkillGroupId) {
    if (!row) return;
    refCharTableData = row;
    teamPassSkillGroupId = inTeamPassSkillGroupId;
    takeShared(*row);
    NameID = row->NameId;
    DescriptionID = row->DescriptionId;
    CollectionId = row->CollectionId;
    if (bodyPrefabName.empty()) bodyPrefabName = row->CharObjectResource;
    cutSceneResourceName = row->CharCutSceneResource;
    shotCutSceneResourceName = row->CharShotCutSceneResource;
    thumbResourceName = row->CharCardThumbResource;
    aiGroupId = tables().GetGlobalData()->PVPAIGorupId;
    refAiTableData = tables().GetAiDataList(aiGroupId);
    // The limit depends on both grades, which `SetInfo` must have stored. The level is cut to it
    // before the stats are taken: level 60 with a limit of 50 gets the stats of level 50.
    levelMax = ZorvaneDataStorage::GetCharLevelMax(row, transcendGrade, awakenGrade);
    level = std::min(level, levelMax);
    statStruct->SetInfo(*row, level);
    SetCharSkill(skillGroupId, teamPassSkillGroupId);
}

void Data::SetCharData(const Row<JEnemyData>& row, int inTeamPassSkillGroupId) {
    if (!row) return;
    refEnemyTableData = row;
    teamPassSkillGroupId = inTeamPassSkillGroupId;
    takeShared(*row);
    // An enemy without an element in its row gets a random one.
    if (playerType == eElementalType::NONE)
        playerType = static_cast<eElementalType>(engine::globalRandom().whole(0, 4));
    level = row->Lv;
    transcendGrade = row->TranscendGrade;
    rankType = static_cast<eCharacterRankType>(row->RankType);
    specialSkillLevel = powerSkillLevel = defenceSkillLevel = row->SkillLevel;
    transcendSkillLevel = row->TranscendSkillLevel;
    if (bodyPrefabName.empty()) bodyPrefabName = row->EnemyObjectResource;
    cutSceneResourceName = row->EnemyCutSceneResource;
    shotCutSceneResourceName = row->EnemyShotCutSceneResource;
    thumbResourceName = row->EnemyCardThumbResource;
    const bool isRaidBoss = rankType == eCharacterRankType::Boss && inGameRule == eInGameRule::INGAME_RAID;
    const Row<JRaidRankData> rank = isRaidBoss ? raidRank() : Row<JRaidRankData>();
    // Must come before `SetCharSkill`, which reads the AI rows to number the slots. A raid boss
    // takes its group from the raid's rank, if there is one.
    SetAIData(rank ? rank->AiGroupId : row->AIGroupId);
    statStruct->SetInfo(*row);
    // Passes 0 instead of `teamPassSkillGroupId`, so the team's pass skills are not asked for.
    SetCharSkill(skillGroupId, 0);
}

void Data::SetAIData(int inAIGroupId) {
    aiGroupId = inAIGroupId != 0 ? inAIGroupId : tables().GetGlobalData()->PVPAIGorupId;
    refAiTableData = tables().GetAiDataList(aiGroupId);
    // Lowest priority number first, with equal ones left in table order. This order also decides
    // which AI slot each skill group gets.
    std::ranges::stable_sort(refAiTableData, {}, [](const Row<JAIData>& rule) { return rule->Priority; });
    dic_AiSkillCount.clear();
    // Made after sorting, so that entry i belongs to row i. Each row gets one zero for each group
    // above 0: {5, 0, 7} gives two counters, not three. The limit of eight slots does not apply
    // here.
    for (const Row<JAIData>& rule : refAiTableData)
        dic_AiSkillCount.emplace_back(std::ranges::count_if(rule->SkillGroupId, [](int group) { return group > 0; }),
                                      0);
}

void Data::ReSetAISkillCount() {
    // Sets the counters to zero but keeps their number, which still has to match the AI rows.
    for (std::vector<int>& counts : dic_AiSkillCount) std::ranges::fill(counts, 0);
}

void Data::SetCharSkill(int inSkillGroupId, int inTeamPassSkillGroupId) {
    const auto registry = ZVInGameSkillManager::existing();
    // Leaving here, or on an empty group below, keeps the slots from an earlier call.
    if (inSkillGroupId < 1 || !registry) return;
    std::vector<SkillPtr> skills = registry->GetSkillGroupTableDataList(inSkillGroupId);
    if (skills.empty()) return;

    if (IsDuoState && refCharTableData->DuoCharPersonId > 0 && refCharTableData->DuoSkillGorupId > 0) {
        const auto isSpecial = [](const SkillPtr& skill) { return skill->SkillTypeId == eSkillType::SpecialSkill; };
        // With its partner in the team, a character swaps its special skills for those of the duo
        // group; the other skills of that group are left out. This comes before the pass skills
        // are appended, so none of those are removed.
        std::erase_if(skills, isSpecial);
        std::ranges::copy_if(registry->GetSkillGroupTableDataList(refCharTableData->DuoSkillGorupId),
                             std::back_inserter(skills), isSpecial);
    }
    std::ranges::copy(registry->GetSkillGroupTableDataList(inTeamPassSkillGroupId), std::back_inserter(skills));

    skillGroupDic.clear();
    for (const SkillPtr& skill : skills) takeSkill(*skill, skill->SkillTypeId);
    if (!isEnemyType) return;
    const std::vector<int> aiGroups = aiSkillGroups(refAiTableData);
    // The slot comes from the group's position in the AI rows, not from the skill's own type as in
    // the loop above.
    for (size_t i = 0; i < aiGroups.size(); ++i)
        for (const SkillPtr& skill : registry->GetSkillGroupTableDataList(aiGroups[i])) takeSkill(*skill, aiSlot(i));
}

void Data::takeSkill(const ZVSkillTableData& skill, eSkillType slot) {
    // Without a transcend grade no transcend slot is made at all, so `GetSkillGroup` returns null
    // for it.
    if (slot == eSkillType::NONE || (slot == eSkillType::TranscendSkill && transcendGrade < 1)) return;
    // The first skill of a slot creates it and fixes its level. The lookup below therefore finds
    // an entry, and it comes after the insertion because growing the vector would invalidate a
    // reference.
    if (!GetSkillGroup(slot)) skillGroupDic.push_back({slot, skillLevelOf(slot)});
    SkillGroupStruct& group = *std::ranges::find(skillGroupDic, slot, &SkillGroupStruct::skillType);

    const auto place = static_cast<eSkillGroupChildType>(skill.SkillPattenNumberId);
    // A pattern number below 1 counts as a sub skill. A positive one that is neither main nor sub
    // goes into no list, although its slot exists by now.
    if (place == eSkillGroupChildType::Sub || skill.SkillPattenNumberId < 1) group.subIdList.push_back(skill.Id);
    if (place != eSkillGroupChildType::Main) return;
    group.mainIdList.push_back(skill.Id);
    if (slot == eSkillType::DoubleShotSkill) {
        DoubleShotChar = skill.DoubleShotChar;
        // Stays true once any main double shot skill sets it, whereas the partners and icons come
        // from the last main skill taken.
        isDoubleShotMain |= skill.DoubleShotMain == 1;
    } else if (slot == eSkillType::DefenceSkill) {
        DefenceSkillIcon = skill.SkillIcon;
    } else if (slot == eSkillType::SpecialSkill) {
        SpecialSkillIcon = skill.SkillIcon;
        SpecialSkillResoureBallName = skill.SkillBallResoure;
    }
}

int Data::skillLevelOf(eSkillType slot) const {
    using enum eSkillType;
    for (const auto& [type, held] : {std::pair(SpecialSkill, specialSkillLevel),
                                     {PowerSkill, powerSkillLevel},
                                     {DefenceSkill, defenceSkillLevel},
                                     {TranscendSkill, transcendSkillLevel},
                                     {LeaderSkill, leaderSkillLevel},
                                     {TeamSkill, teamSkillLevel}})
        if (type == slot) return held;
    // Slots not listed above, the AI ones among them, are at level 1.
    return 1;
}

// The pointer leads into `skillGroupDic`, so do not keep it across another `SetCharSkill`, which
// clears and refills that list.
const Data::SkillGroupStruct* Data::GetSkillGroup(eSkillType slot) const {
    const auto found = std::ranges::find(skillGroupDic, slot, &SkillGroupStruct::skillType);
    return found == skillGroupDic.end() ? nullptr : &*found;
}

eSkillType Data::GetSkillType(const ZVSkillTableData& skill) const {
    if (!isEnemyType) return skill.SkillTypeId;
    const std::vector<int> aiGroups = aiSkillGroups(refAiTableData);
    // With the AI groups 5, 7, 9, a skill of group 7 is in the second AI slot. A group listed
    // twice gives its first slot, and a skill of any other group keeps its table type.
    const auto found = std::ranges::find(aiGroups, skill.SkillGroupId);
    return found == aiGroups.end() ? skill.SkillTypeId : aiSlot(found - aiGroups.begin());
}

void Data::SetCharItemData() {
    itemDataList.clear();
    if (!refUCData) {
        // The constructor takes the level first, then the id.
        for (const IdLevelStruct& item : itemIdLevelList) itemDataList.emplace_back(item.level, item.id);
        return;
    }
    UserCharacterPtr wearer = refUCData;
    if (inGameRule == eInGameRule::INGAME_RELAYGAME) {  // with what it wore when the run began
        const RelayMemberPtr member =
            account().userData.RelayGameTeam ? account().userData.RelayGameTeam->GetMember(sn) : nullptr;
        // Someone who is not in the relay team goes without items; what the account wears now is
        // not used instead.
        if (!member) return;
        wearer = member->m_charInfo;
    }
    for (const UserEquipmentPtr& item : wearer->GetUserEquipmentInfoDataList())
        if (item && !item->IsNullOrEmpty()) itemDataList.emplace_back(item);
}

void Data::SetAwakenStat() {
    if (!refUCData || !statStruct) return;
    for (const int slot : refUCData->AwakenSlot) {
        // The same test as for `awakenGrade`. A slot whose row names no known stat adds nothing
        // here but still counts towards that grade.
        if (slot <= 0) continue;
        const Row<JCharacterAwakenData> row = tables().GetCharacterAwakenData(slot);
        // Adds to the existing group, so calling this again without a new `SetCharData` would
        // count the bonuses twice.
        if (const auto stat = statNamed(row->StatName)) statStruct->AddStat(*stat, row->StatValue, 0);
    }
}

}  // namespace zorvane
