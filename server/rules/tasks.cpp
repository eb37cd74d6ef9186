/*
 * Keeps the player's tasks in step with the tables and the clock, and turns the deeds of a call
 * into progress. `renewTasks` hands out lists and sets the ones that have ended aside, so that a
 * clock that jumps and comes back finds the old progress again. `countDeeds` then looks up the row
 * of each task, works out its new count and tells the player only of those that changed. The login
 * is itself a deed recorded by `renewTasks`, so it counts only if `countDeeds` runs afterwards.
 */
#include "server/rules/tasks.h"

#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/net/protocol/club_records.h"
#include "game/tables/shop_records.h"
#include "server/rules/global_buffs.h"
#include "server/rules/periods.h"

namespace server {

namespace {

// Member pointers let the same code serve the three periods: where the rows come from, where the
// player's start of the period stands, and where the round that ended last is set aside.
struct MissionKind {
    MissionType type;
    const std::vector<JDailyMissionData>& (Tables::*rows)();
    Period period;
    int64_t Tasks::*begun;
    MissionRound Tasks::*former;
};
constexpr MissionKind kMissionKinds[] = {
    {MissionType::DAILY, &Tables::rows<T::JDailyMission>, Period::Day, &Tasks::dayBegun, &Tasks::formerDay},
    {MissionType::WEEKLY, &Tables::rows<T::JWeeklyMission>, Period::Week, &Tasks::weekBegun, &Tasks::formerWeek},
    {MissionType::MONTHLY, &Tables::rows<T::JMonthlyMission>, Period::Month, &Tasks::monthBegun, &Tasks::formerMonth}};

// None for a mission of the pass that lasts its whole season.
MissionType typeOf(const JGoldenPassMissionData& row) {
    for (const MissionKind& kind : kMissionKinds)
        if (engine::equalIgnoringCase(engine::enumName(kind.type), row.MissionType)) return kind.type;
    return MissionType::NONE;
}

// What tells missions apart: seasons of the pass may have the same ones.
std::pair<int, int> keyOf(const MissionInfo& mission) { return {mission.missionType, mission.missionId}; }
// The season is part of the key, so progress in a mission of one season never passes to the same
// mission of another.
std::pair<int, int> keyOf(const GoldenPassMission& mission) { return {mission.goldenPassId, mission.missionId}; }

// As the list has the mission; as it is without one.
template <class Mission>
Mission recalled(const Mission& mission, const std::vector<Mission>& list) {
    // Only the key is compared; what is found comes back whole, with its count and whatever else
    // it holds.
    const auto held = std::ranges::find(list, keyOf(mission), [](const Mission& one) { return keyOf(one); });
    return held == list.end() ? mission : *held;
}

// Those of a day, week or month that a wrong clock had ended go on from `back`; it is blank for another one.
void beginMissions(Call& call, const MissionKind& kind, const MissionRound& back) {
    Tasks& tasks = call.player.tasks;
    const int type = static_cast<int>(kind.type);
    // Missions of the other two kinds stay untouched, as their periods may still be going on.
    std::erase_if(tasks.missions, [type](const MissionInfo& mission) { return mission.missionType == type; });
    for (const JDailyMissionData& row : (call.tables.*kind.rows)())
        if (row.MissionUse) tasks.missions.push_back(recalled({type, row.Id}, back.missions));
    for (GoldenPassMission& mission : tasks.goldenPass.goldenPassMissions) {
        if (mission.missionType != type) continue;
        // Built from its key and type alone, so the progress is gone. It is used when `back` is
        // blank, which `begun == 0` tells; otherwise the mission keeps its state unless `back` has
        // an older one to restore.
        const GoldenPassMission fresh{mission.goldenPassId, mission.missionId, type};
        // A pass that the clock has brought back as well still has its own.
        mission = recalled(back.begun == 0 ? fresh : mission, back.passMissions);
    }
    // Club missions run by the week only. Outside a club the whole list is replaced, by an empty
    // one if `back` is blank; inside one the list keeps its missions and only their progress
    // starts over or is recalled.
    if (kind.period != Period::Week) return;
    if (call.player.clubTag.code.empty()) return void(tasks.clubMissions = back.clubMissions);
    for (MissionInfo& mission : tasks.clubMissions)
        mission = recalled({mission.missionType, mission.missionId}, back.clubMissions);
    call.tell(EventCode::InformGuildMissionList, ResMissionList{tasks.clubMissions});
}

// False while the day, week or month goes on.
bool renewMissions(Call& call, const MissionKind& kind) {
    Tasks& tasks = call.player.tasks;
    // Kept before `renew` is given the field, because the round set aside below needs the start of
    // the period that has just ended.
    const int64_t begun = tasks.*kind.begun;
    if (!renew(tasks.*kind.begun, kind.period, call.now)) return false;
    // The ending round goes into the one place for former rounds, and the round that was there
    // comes out. If the clock jumps from Monday to Tuesday and back, the jump sets Monday aside;
    // the return takes Monday out and puts Tuesday in its place.
    MissionRound back = std::exchange(tasks.*kind.former,
                                      {begun, tasks.missions, tasks.clubMissions, tasks.goldenPass.goldenPassMissions});
    // The round taken out is of use only if it belongs to the present period. On an ordinary
    // change from Monday to Tuesday it is an older day, so it is blanked and the missions begin at
    // nothing.
    if (renew(back.begun, kind.period, call.now)) back = {};
    beginMissions(call, kind, back);
    return true;
}

void renewAchievements(Call& call) {
    // The grades of an achievement are rows of one group, so the group gets a single entry. An
    // entry that exists keeps its count and grade.
    for (const JAchievementData& row : call.tables.rows<T::JAchievement>())
        if (row.MissionUse) findOrAdd(call.player.tasks.achievements, &AchievementInfo::groupId, row.AchievementGroup);
}

void renewQuests(Call& call) {
    Tasks& tasks = call.player.tasks;
    std::vector<Quest>& former = tasks.former.quests;
    // Everything is first put with the former quests, then the running ones are taken back out.
    // With quests 1 and 2 held, 3 set aside, and 2 and 3 now running, the player ends up with 2
    // and 3, while 1 waits with its step and count.
    engine::append(former, std::exchange(tasks.quests, {}));
    for (const JQuestData& row : call.tables.rows<T::JQuest>()) {
        if (!isRunning(row, call.now)) continue;
        // Points into `former`, so the quest has to be copied before the erase below.
        const Quest* held = findBy(former, &Quest::id, row.Id);
        tasks.quests.push_back(held ? *held : Quest{.id = row.Id, .currentStep = 1});
        std::erase_if(former, [&](const Quest& quest) { return quest.id == row.Id; });
    }
}

// Of guides and passes one runs at a time, and the last one is kept. True when the one with that id has yet to begin:
// its parts are blank then.
template <class IdOf, class... Parts>
bool changeTo(int id, Tasks& tasks, IdOf idOf, Parts... parts) {
    // With A running and B set aside: asking for A changes nothing; asking for B swaps the two and
    // B goes on as it was; asking for C sets A aside, drops B and leaves blank parts for the
    // caller to fill.
    if (idOf(tasks) == id) return false;
    // When nothing runs and the one set aside is not wanted either, there is no swap, so the one
    // set aside survives the gap.
    if (idOf(tasks) != 0 || idOf(tasks.former) == id) (std::swap(tasks.*parts, tasks.former.*parts), ...);
    if (idOf(tasks) == id) return false;
    ((tasks.*parts = {}), ...);
    // With id 0 the parts are blank and nothing is left to begin, so the caller is told false.
    return id != 0;
}

// The guide opens one more of its days on each day that the player comes.
void renewGuide(Call& call, bool isNewDay) {
    Tasks& tasks = call.player.tasks;
    const auto* row = firstRunning(call.tables.rows<T::JGuideMission>(), call.now);
    const int id = row ? row->Id : 0;
    const auto idOf = [](const DatedTasks& all) { return all.guide.guideLevelId; };
    if (changeTo(id, tasks, idOf, &Tasks::guide, &Tasks::guideMissions)) tasks.guide.guideLevelId = id;
    if (!row) return;
    int lastDay = 1;
    for (const JGuideMissionListData& mission : call.tables.rows<T::JGuideMissionList>()) {
        if (mission.GroupId != row->Id) continue;
        // The day is written each time, so a mission moved in the table opens on its new day,
        // while its count stays.
        findOrAdd(tasks.guideMissions, &GuideMissionListInfo::guideMissionId, mission.Id).day = mission.Day;
        lastDay = std::max(lastDay, mission.Day);
    }
    // `isNewDay` adds 1 or 0. A guide at day 0 comes to day 1 either way, and one at its last day,
    // say 7, stays at 7.
    tasks.guide.curDay = std::clamp(tasks.guide.curDay + isNewDay, 1, lastDay);
}

void renewGoldenPass(Call& call) {
    GoldenPass& pass = call.player.tasks.goldenPass;
    const auto* season = firstRunning(call.tables.rows<T::JGoldenPass>(), call.now);
    const auto idOf = [](const DatedTasks& all) { return all.goldenPass.id; };
    // False also covers the case without a season, so `season` is not null below. `pass` stays
    // valid through the swap, which exchanges contents and not places.
    if (!changeTo(season ? season->Id : 0, call.player.tasks, idOf, &Tasks::goldenPass)) return;
    pass.id = season->Id;
    for (const auto& row : call.tables.rows<T::JGoldenPassReward>())
        if (row.RewardGroupId == season->RewardGroupId) pass.goldenPassRewards.push_back({row.Id, row.RewardLevel});
    // The type stored here is what `beginMissions` matches by. A mission with `NONE` matches no
    // kind, so its progress is never begun anew within the season.
    for (const auto& row : call.tables.rows<T::JGoldenPassMission>())
        if (row.MissionGroupId == season->MissionGroupId)
            pass.goldenPassMissions.push_back({pass.id, row.Id, static_cast<int>(typeOf(row))});
}

// Some conditions ask where the player stands, whenever that was reached. None for those that count deeds.
template <class Row>
std::optional<int> standing(Player& player, const Row& row) {
    // The result takes the place of the count instead of adding to it, so a goal reached before
    // the task was handed out counts at once.
    const std::string& condition = row.ConditionType;
    if (condition == "Account_LevelUp") return player.info.level;
    // The others ask for one cleared stage, whatever they count up to.
    const auto met = [&](bool isCleared) { return isCleared ? row.Count : 0; };
    const Trials& trials = player.trials;
    if (condition == "Story_ClearAchieve") return met(findBy(player.stages, &UserStage::stageId, row.ConditionValue));
    // A floor counts as cleared when it is at or below the player's tower floor, so floor 10 also
    // meets a row that asks for 7.
    if (condition == "ChallengeTower_ClearAchieve") return met(row.ConditionValue <= trials.towerFloorId);
    if (condition.starts_with("WeekDungeon_ClearAchieve_"))
        return met(engine::contains(trials.weeklyStages, row.ConditionValue));
    return std::nullopt;
}

template <class Row>
int countAfter(Call& call, const Row& row, int count) {
    // Deeds are not looked at when the player's standing decides.
    if (const auto reached = standing(call.player, row)) return *reached;
    // A `ConditionValue` of 0 accepts a deed of any value. With a count of 3, a matching deed done
    // twice makes 5. The sum is formed as a double, so it cannot overflow an int before `toInt`
    // turns it back.
    for (const Deed& deed : call.deeds)
        if (deed.condition == row.ConditionType && (row.ConditionValue == 0 || row.ConditionValue == deed.value))
            count = engine::toInt(static_cast<double>(count) + deed.times);
    return count;
}

// Answers the tasks that have moved. `rowFor` gives none for one that does not count now.
template <class Task, class RowFor>
std::vector<Task> advance(Call& call, std::vector<Task>& tasks, int Task::*count, RowFor rowFor) {
    std::vector<Task> moved;
    for (Task& task : tasks) {
        const auto* row = rowFor(task);
        if (!row) continue;
        int reached = countAfter(call, *row, task.*count);
        // The grades of an achievement share one count; every other task stops at its goal.
        if constexpr (!std::is_same_v<Task, AchievementInfo>) reached = std::min(reached, row->Count);
        // Stores the new count and compares it with the old one. With a goal of 10, a count of 9
        // and three more deeds, 12 is cut to 10 and the task is reported; the next deed gives 10
        // again and it is not.
        if (std::exchange(task.*count, reached) != reached) moved.push_back(task);
    }
    return moved;
}

template <class Event, class Task>
void tellMoved(Call& call, EventCode code, std::vector<Task> Event::*list, std::vector<Task> moved) {
    if (moved.empty()) return;
    Event event;
    event.*list = std::move(moved);
    call.tell(code, event);
}

}  // namespace

void renewTasks(Call& call) {
    Tasks& tasks = call.player.tasks;
    // The pass comes first, because `renewMissions` sets aside and begins anew the pass missions
    // it finds, and these must be those of the present season.
    renewGoldenPass(call);
    // A day that a wrong clock comes back to is no new one.
    const auto isToday = [&](int64_t moment) { return startOf(Period::Day, moment) == startOf(Period::Day, call.now); };
    // Has to be worked out before the loop below, which moves both of these starts.
    const bool isNewDay = !isToday(tasks.dayBegun) && !isToday(tasks.formerDay.begun);
    // Another week or month is another day too.
    bool isAnotherDay = false;
    // `|=` does not stop at the first true, so all three kinds are renewed on every call.
    for (const MissionKind& kind : kMissionKinds) isAnotherDay |= renewMissions(call, kind);
    renewAchievements(call);
    renewQuests(call);
    renewGuide(call, isNewDay);
    if (!isAnotherDay) return;
    call.tell(EventCode::InformMissionList, ResMissionList{tasks.missions});
    call.tell(EventCode::InformGlobalBuffList, ResGlobalBuffList{globalBuffs(call)});
    // Sends the whole list of pass missions, moved or not, and nothing when the list is empty.
    tellMoved(call, EventCode::InformGoldenPassMissionList, &ResGoldenPassMissionList::missionList,
              tasks.goldenPass.goldenPassMissions);
    if (isNewDay) call.did("Account_Count_Login");
}

void countDeeds(Call& call) {
    using enum EventCode;
    Tasks& tasks = call.player.tasks;
    Tables& tables = call.tables;
    // Picks the overload of `rowOf` for the task's type; club, pass and guide missions have
    // lookups of their own below.
    const auto own = [&](const auto& task) { return rowOf(tables, task); };
    const auto ofClub = [&](const MissionInfo& task) { return tables.find<T::JClubMission>(task.missionId); };
    const auto ofPass = [&](const GoldenPassMission& task) {
        return tables.find<T::JGoldenPassMission>(task.missionId);
    };
    // A day that has not opened gives no row, so deeds done before it opens are not counted
    // towards its missions.
    const auto ofGuide = [&](const GuideMissionListInfo& task) {
        const bool isOpen = task.day <= tasks.guide.curDay;
        return isOpen ? tables.find<T::JGuideMissionList>(task.guideMissionId) : nullptr;
    };
    tellMoved(call, InformUpdateMissionList, &ResMissionUpdateList::updateList,
              advance(call, tasks.missions, &MissionInfo::count, own));
    tellMoved(call, InformUpdateAchievementList, &ResAchievementUpdateList::updateList,
              advance(call, tasks.achievements, &AchievementInfo::count, own));
    tellMoved(call, InformUpdateQuestList, &ResQuestUpdateList::quests,
              advance(call, tasks.quests, &Quest::currentCount, own));
    tellMoved(call, INformUpDateGuideMission, &ResGetGuideMission::guideMissionListInfos,
              advance(call, tasks.guideMissions, &GuideMissionListInfo::count, ofGuide));
    tellMoved(call, InformUpdateGuildMissionList, &ResMissionUpdateList::updateList,
              advance(call, tasks.clubMissions, &MissionInfo::count, ofClub));
    tellMoved(call, InformUpdateGoldenPassMissionList, &ResGoldenPassMissionList::missionList,
              advance(call, tasks.goldenPass.goldenPassMissions, &GoldenPassMission::missionCount, ofPass));
    // Cleared only after all six lists have read the deeds, and so that a second count in the same
    // call does not add them again.
    call.deeds.clear();
}

// The id is looked up only in the table of the mission's type, as the id alone does not tell which
// of the three tables is meant.
const JDailyMissionData* rowOf(Tables& tables, const MissionInfo& mission) {
    for (const MissionKind& kind : kMissionKinds)
        if (kind.type == MissionType(mission.missionType))
            for (const JDailyMissionData& row : (tables.*kind.rows)())
                if (row.Id == mission.missionId) return &row;
    return nullptr;
}

// Counts towards the grade after the last rewarded one: 0 leads to grade 1, 1 to grade 2. After
// the highest grade no row is found and the count stands still.
const JAchievementData* rowOf(Tables& tables, const AchievementInfo& achievement) {
    for (const JAchievementData& row : tables.rows<T::JAchievement>())
        if (row.AchievementGroup == achievement.groupId && row.AchievementGrade == achievement.rewardGradeId + 1)
            return &row;
    return nullptr;
}

const JQuestMissionData* rowOf(Tables& tables, const Quest& quest) {
    for (const JQuestMissionData& row : tables.rows<T::JQuestMission>())
        if (row.QuestId == quest.id && row.Step == quest.currentStep) return &row;
    return nullptr;
}

}  // namespace server
