/*
 * Holds a run through a relay world: the squad, the stages and the cheer buffs. At first the squad
 * is built from the account's characters and kept on the device; once UpdateTeamInfo has taken
 * over the server's records, RefreshCharData leaves it alone. SetStageList and SetStage take in
 * stages and rebuild the buffs from them, and GetWorldState judges the run from squad and stages
 * together. The index line + 4 * slot ties a place in the grid to its member and to the server's
 * records.
 */
#include "game/account/areas/relay_game_team_info.h"

#include <map>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/account/models/kept_teams.h"
#include "game/account/models/team_places.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

constexpr std::string_view KeyRelayTeamMember = "keyRelayMember";
constexpr int lineCount = 4, lineLength = 3;

bool isSlot(int line, int slot) { return line >= 0 && line < lineCount && slot >= 0 && slot < lineLength; }

UserCharacter characterOf(const RelayGameCharacter& record) {
    return {.sn = record.sn,
            .characterId = record.characterId,
            .level = record.level,
            .offenceSkillLevel = record.offenceSkillLevel,
            .powerShootLevel = record.powerShootLevel,
            .defenceSkillLevel = record.defenceSkillLevel,
            .transcendGrade = record.transcendGrade,
            .transcendSkillLevel = record.transcendSkillLevel,
            .awaken = record.awaken,
            .headbandSn = record.headbandSn,
            .armorSn = record.armorSn,
            .shoesSn = record.shoesSn,
            .gloveSn = record.gloveSn,
            .ringSn = record.ringSn,
            .beltSn = record.beltSn};
}

// Whoever moves up takes over the place's number, and with the first one the lead.
void UpdateCharNull(std::vector<RelayGameTeamInfo::Line>& lines) {
    for (int line = 0; line < lineCount; ++line) {
        closeGaps(lines[line]);
        for (int slot = 0; slot < lineLength; ++slot)
            if (const RelayMemberPtr& member = lines[line][slot]) member->m_index = line + lineCount * slot;
    }
}

}  // namespace

void RelayGameTeamIMember::SetData(int index, const UserCharacterInfo& owned) {
    m_charInfo = std::make_shared<UserCharacterInfo_PVP>(owned);
    m_index = index;
    // Computed from the copy made above, so m_charInfo has to be set first.
    m_Hp = GetTotalValue_HP();
}

// A plain character looks for what it wears in the account.
void RelayGameTeamIMember::RefreshEnalbeEquip() {
    // Copying into the base type leaves the PVP part with its items behind. m_Hp is not
    // recomputed, so damage taken stays.
    const UserCharacterInfo plain = *m_charInfo;
    m_charInfo = std::make_shared<UserCharacterInfo_PVP>(plain);
}

// Items and health come from the server's records, not from the account, so a wounded member is
// not restored to full health here.
RelayGameTeamIMember::RelayGameTeamIMember(const RelayGameCharacter& record, const std::vector<UserEquipItem>& items)
    : m_charInfo(std::make_shared<UserCharacterInfo_PVP>(characterOf(record), false, items)),
      m_Hp(record.hp),
      m_index(record.teamIndex) {}

int RelayGameTeamIMember::GetTotalValue_HP() const {
    return atLevel(m_charInfo->m_refCharacterTableData->Health, m_charInfo->Level) +
           GetEquipStat(eCharacterStat::Health);
}

int RelayGameTeamIMember::GetEquipStat(eCharacterStat stat) const {
    int sum = 0;
    for (const UserEquipmentPtr& item : EquipList()) sum += GetAddStat(item->currentParts, stat);
    return sum;
}

int RelayGameTeamIMember::GetAddStat(PARTS part, eCharacterStat stat) const {
    const UserEquipmentPtr item = GetEquipmentData(part);
    if (!item) return 0;
    const auto main = item->STAT_MAIN();
    const auto* option = item->GetSubStat(stat);
    // The main stat counts only if it is of the wanted kind: main Health 100 with a Health option
    // of 20 gives 120, while for another stat only its option counts. Each value becomes an int
    // before the addition.
    return (main.eType == stat ? engine::toInt(main.Value) : 0) + (option ? engine::toInt(option->GetValue()) : 0);
}

bool RelayGameTeamIMember::CheckAbleCharData() const {
    return account().userData.GetUserCharacter(m_charInfo->Sn) != nullptr;
}

RelayGameTeamInfo::~RelayGameTeamInfo() = default;

RelayGameTeamInfo::RelayGameTeamInfo() {
    const std::vector<std::string> lines = engine::split(keptTeam(KeyRelayTeamMember), "|");
    // Kept text with fewer lines leaves the remaining ones empty, and surplus lines are ignored.
    // Surplus serials within a line are turned away by SetMember.
    for (int line = 0; line < std::min<int>(lineCount, lines.size()); ++line) {
        const std::vector<int64_t> serials = serialsFromText(lines[line]);
        for (int slot = 0; slot < std::ssize(serials); ++slot)
            SetMember(line, slot, account().userData.GetUserCharacter(serials[slot]));
    }
    // Characters that the account no longer has leave empty slots above, which are closed here.
    UpdateCharNull(TeamMemberData);
}

std::vector<RelayGameTeamInfo::Line> RelayGameTeamInfo::TeamMemberData_Sort() {
    // This closes gaps in the squad itself, so the call can change indexes. Only the sorting below
    // works on a copy.
    UpdateCharNull(TeamMemberData);
    std::vector<Line> sorted = TeamMemberData;
    // Standing members get the key 0, knocked-out ones 1 and empty slots 2: healths of 0, 50 and
    // none come out as 50, 0, none. The members are shared with the squad and keep their m_index,
    // which need not match the sorted position.
    for (Line& line : sorted)
        std::ranges::stable_sort(line, {}, [](const RelayMemberPtr& one) { return !one ? 2 : one->m_Hp > 0 ? 0 : 1; });
    return sorted;
}

void RelayGameTeamInfo::SetMember(int line, int slot, const UserCharacterPtr& owned) {
    if (!isSlot(line, slot)) return;
    TeamMemberData[line][slot] =
        owned ? std::make_shared<RelayGameTeamIMember>(line + lineCount * slot, *owned) : nullptr;
}

void RelayGameTeamInfo::SaveMember() const {
    std::vector<std::string> lines;
    for (const Line& line : TeamMemberData) {
        std::vector<int64_t> serials;
        // An empty slot is written as 0, so the serials after it keep their position.
        for (const RelayMemberPtr& member : line) serials.push_back(member ? member->m_charInfo->Sn : 0);
        lines.push_back(serialsToText(serials));
    }
    keepTeam(KeyRelayTeamMember, engine::join(lines, "|"));
}

void RelayGameTeamInfo::RefreshCharData() {
    // Leaving here also keeps the squad on the device from being overwritten with the one of the
    // run.
    if (IS_SERVER_TEAM_DATA) return;
    for (Line& line : TeamMemberData) {
        for (RelayMemberPtr& member : line) {
            if (!member) continue;
            const UserCharacterPtr owned = account().userData.GetUserCharacter(member->m_charInfo->Sn);
            // The member is built anew from the account's present data, at full health and with
            // its former index.
            member = owned ? std::make_shared<RelayGameTeamIMember>(member->m_index, *owned) : nullptr;
        }
    }
    // Has to come before saving, so that the device keeps the squad without gaps.
    UpdateCharNull(TeamMemberData);
    SaveMember();
}

void RelayGameTeamInfo::UpdateTeamInfo(const ResRelayGameTeamInfo& reply) {
    // A reply without characters changes nothing, and GetWorldState goes on answering Ready.
    if (reply.characterList.empty()) return;
    IS_SERVER_TEAM_DATA = true;
    // The whole grid is emptied first, so places that the reply does not mention hold nobody from
    // the earlier squad.
    TeamMemberData.assign(lineCount, Line(lineLength));
    for (const RelayGameCharacter& record : reply.characterList) {
        const int line = record.teamIndex % lineCount, slot = record.teamIndex / lineCount;
        if (record.sn == 0 || !isSlot(line, slot)) continue;
        const auto member = std::make_shared<RelayGameTeamIMember>(record, reply.equipItemList);
        if (!member->m_charInfo->IsNullOrEmpty()) TeamMemberData[line][slot] = member;
    }
}

// Goes line by line and leaves out empty slots, so a position in the result says nothing about
// m_index.
std::vector<RelayMemberPtr> RelayGameTeamInfo::members() const {
    std::vector<RelayMemberPtr> members;
    for (const Line& line : TeamMemberData)
        std::ranges::copy_if(line, std::back_inserter(members),
                             [](const RelayMemberPtr& one) { return one != nullptr; });
    return members;
}

RelayMemberPtr RelayGameTeamInfo::GetMember(int line, int slot) const {
    return isSlot(line, slot) ? TeamMemberData[line][slot] : nullptr;
}

RelayMemberPtr RelayGameTeamInfo::GetMember(int64_t serial) const {
    for (const RelayMemberPtr& member : members())
        if (member->m_charInfo->Sn == serial) return member;
    return nullptr;
}

std::vector<RelayGameBattleCharacter> RelayGameTeamInfo::AllCharList() const {
    std::vector<RelayGameBattleCharacter> all;
    for (const RelayMemberPtr& member : members())
        all.push_back({.sn = member->m_charInfo->Sn, .hp = member->m_Hp, .teamIndex = member->m_index});
    return all;
}

// Looks at the account's present characters rather than the copies in the squad. A member that the
// account no longer holds adds nothing.
std::vector<int64_t> RelayGameTeamInfo::AllEquipList() const {
    std::vector<int64_t> all;
    for (const RelayMemberPtr& member : members())
        if (const UserCharacterPtr owned = account().userData.GetUserCharacter(member->m_charInfo->Sn))
            std::ranges::copy(owned->GetUserEquipmentInfoSnList(), std::back_inserter(all));
    return all;
}

engine::TimeSpan RelayGameTeamInfo::GetWorldResetAbleTime() const {
    const engine::Ticks today = startOfDay(serverNow());
    // A reset before today's start allows the next one at once, so the wait is zero. After a reset
    // at 09:00 today, asking at 21:00 gives 3 hours.
    return WORLD_RESET_TIME < today ? engine::TimeSpan() : today + engine::oneDay - serverNow();
}

eRelayState RelayGameTeamInfo::GetWorldState() const {
    if (!IS_SERVER_TEAM_DATA) return eRelayState::Ready;
    const std::vector<RelayMemberPtr> squad = members();
    int health = 0;
    for (const RelayMemberPtr& member : squad) health += member->m_Hp;
    // An empty squad also sums to 0; the first test keeps it from counting as a defeat. A defeat
    // is checked before the stages and so outweighs a cleared one.
    if (!squad.empty() && health <= 0) return eRelayState::Fail;
    const RelayGameStage* stage = GetStayStageInfo();
    if (!stage || stage->isStay != 1 || stage->isClear != 1) return eRelayState::Play;
    // A following stage counts only if the table has a row for it. If none does, clearing the
    // current stage completes the world.
    const bool goesOn = std::ranges::any_of(CURRENT_STAGE_TABLE()->OpenStageId,
                                            [](int next) { return bool(tables().GetRelayGameStageData(next)); });
    return goesOn ? eRelayState::Play : eRelayState::Complete;
}

Row<JRelayGameStageData> RelayGameTeamInfo::CURRENT_STAGE_TABLE() const {
    return tables().GetRelayGameStageData(m_curStageId);
}

void RelayGameTeamInfo::SetStageList(std::vector<RelayGameStage> stages) {
    m_listStage = std::move(stages);
    // An empty list leaves the world, the current stage and the buffs at their former values.
    if (m_listStage.empty()) return;
    WORLD_ID = m_listStage.front().worldId;
    // If the player stays at no stage, the run stands at the table's first stage on ground 1 of
    // this world. The world is taken from the first entry, so the list has to belong to one world.
    const auto stay = std::ranges::find(m_listStage, 1, &RelayGameStage::isStay);
    m_curStageId = stay != m_listStage.end()
                       ? stay->stageId
                       : tables().first<TABLEDATA::JRelayGameStage>("WorldId,GroundId", WORLD_ID, 1)->Id;
    UpdateBuffList();
}

void RelayGameTeamInfo::SetStage(const RelayGameStage& stage) {
    if (stage.isStay == 1) {
        // Clears the mark everywhere first, so that after the replacement below no second stage
        // still claims the player.
        for (RelayGameStage& held : m_listStage) held.isStay = 0;
        m_curStageId = stage.stageId;
    }
    // Replaces a stage that is already listed; an unknown one is not added.
    std::ranges::replace_if(
        m_listStage, [&](const RelayGameStage& held) { return held.stageId == stage.stageId; }, stage);
    UpdateBuffList();
}

const RelayGameStage* RelayGameTeamInfo::GetStageInfo(int stageId) const {
    const auto stage = std::ranges::find(m_listStage, stageId, &RelayGameStage::stageId);
    return stage == m_listStage.end() ? nullptr : &*stage;
}

RelayGameStage* RelayGameTeamInfo::GetStageInfo(int stageId) {
    // Shares the search of the const overload. Casting the const away is allowed because this
    // object is not const here.
    return const_cast<RelayGameStage*>(std::as_const(*this).GetStageInfo(stageId));
}

const RelayGameStage* RelayGameTeamInfo::GetStageLastClear() const {
    // With equal clear numbers the first stage wins, so a list without any clear still answers a
    // stage.
    return m_listStage.empty() ? nullptr : &*std::ranges::max_element(m_listStage, {}, &RelayGameStage::clearNum);
}

bool RelayGameTeamInfo::StageClear(int stageId) const {
    const RelayGameStage* stage = GetStageInfo(stageId);
    return stage && stage->isClear == 1;
}

std::vector<int> RelayGameTeamInfo::GetStageClearPath_Ground() const {
    std::map<int, int> grounds;
    // Sorts the grounds by clear number; of two stages with the same number the first one counts.
    // Numbers 1, 2 and 4 give a path of two grounds, since the walk stops at the missing 3.
    for (const RelayGameStage& stage : m_listStage) grounds.emplace(stage.clearNum, stage.groundId);
    std::vector<int> path;
    for (auto next = grounds.find(1); next != grounds.end(); next = grounds.find(next->first + 1))
        path.push_back(next->second);
    return path;
}

void RelayGameTeamInfo::AddBuffCardList(const RelayGameCheerCard& card) {
    // A buff that the table does not know adds no entry.
    if (const auto buff = tables().GetRelayGameCheerBuffData(card.buffId))
        LIST_BUFF_CARD.push_back({buff, tables().GetRelayGameCheerCardData(card.cardId)});
}

void RelayGameTeamInfo::AddBuffCardList(int buffId) {
    if (const auto buff = tables().GetRelayGameCheerBuffData(buffId))
        LIST_BUFF_CARD.push_back({buff, tables().GetRelayGameCheerCardDataByGroupID(buff->GroupId)});
}

void RelayGameTeamInfo::UpdateBuffList() {
    if (m_listStage.empty()) return;
    // Starts from nothing, so no buff is listed twice after repeated updates. Cards added through
    // the other overload go too: the list then holds only the stages' buffs, each with the first
    // card of its group.
    ResetBuffCardList();
    for (const RelayGameStage& stage : m_listStage) AddBuffCardList(stage.buffId);
}

}  // namespace zorvane
