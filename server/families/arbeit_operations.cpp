/*
 * Runs timed jobs that a player staffs with characters and later collects rewards for. A job moves
 * from idle to working in start, to finished once its time is over, and is replaced by a newly
 * drawn one in collect; cancel takes it back to idle. No timer is involved: jobs() brings the list
 * up to date whenever it is called, so handlers reach jobs through it or jobAt. Experience from
 * collected jobs sets the level, which decides how many jobs are offered and of which grades.
 */
#include "engine/base/lists.h"
#include "game/net/protocol/mission_operations.h"
#include "game/tables/character_records.h"
#include "game/tables/mission_records.h"
#include "server/rules/characters.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

using enum ResponseResult;

constexpr int kIdle = 0, kWorking = 1, kFinished = 2;
// Attributes are numbered from 1 to this count.
constexpr int kAttributes = 5;

const JArbeitSettingData& settings(Call& call) { return call.tables.only<T::JArbeitSetting>(); }

const std::vector<JArbeitLevelData>& levels(Call& call) { return call.tables.rows<T::JArbeitLevel>(); }

int jobLevel(Call& call) { return levelOf(levels(call), call.player.arbeit.exp); }

// The row of the player's job level, or the defaults from the settings when the table has no row
// for that level. Returned by value because the fallback is put together here.
JArbeitLevelData offer(Call& call) {
    const auto row = std::ranges::find(levels(call), jobLevel(call), &JArbeitLevelData::CurrentLv);
    if (row != levels(call).end()) return *row;
    const JArbeitSettingData& first = settings(call);
    return {.ArbeitListMaxCount = first.ArbeitListDefaultCount,
            .ArbeitGrade = first.ArbeitListDefaultGrade,
            .ArbeitGradeProb = first.ArbeitListDefaultProb};
}

// A blank row when none has any weight.
template <T table, class Weight>
RecordOf<table> drawRow(Call& call, Weight weightOf) {
    return orBlank(drawRowBy(call.random, call.tables.rows<table>(), weightOf));
}

// Another job takes the place.
void drawJob(Call& call, ArbeitInfo& job) {
    const JArbeitLevelData level = offer(call);
    // The drawn position in the probabilities selects the grade at the same position. Where there
    // is none, the grade is 0.
    const auto tier = drawByWeight(call.random, level.ArbeitGradeProb);
    const int grade = tier && *tier < level.ArbeitGrade.size() ? level.ArbeitGrade[*tier] : 0;
    const auto row = drawRow<T::JArbeit>(call, [&](auto& one) { return one.Grade == grade ? one.AppearProb : 0; });
    // The condition serves as a weight of 1 or 0, so all texts of the group are equally likely.
    // The reward below is drawn the same way.
    const auto texts = drawRow<T::JArbeitDescription>(
        call, [&](auto& one) { return one.DescriptionGroup == row.ArbeitDescriptionGroup; });
    const auto reward =
        drawRow<T::JArbeitReward>(call, [&](auto& one) { return one.RewardGroupId == row.ArbeitRewardGroupId; });
    // Place number and lock survive; the fields not named fall back to their defaults, which drops
    // the former team and times. The reward is settled here by its row, and collect looks it up
    // again.
    job = {
        .index = job.index, .arbeitId = row.Id, .descriptionId = texts.Id, .rewardId = reward.Id, .isOpen = job.isOpen};
    // Takes consecutive attributes from a random start, wrapping after the last. With first = 3
    // and 4 slots the job asks for 4, 5, 1, 2. Up to 5 slots, no attribute comes twice.
    const int first = call.random.whole(0, kAttributes);
    for (int place = 0; place < row.NeedSlotCount; ++place)
        job.needAttributes.push_back((first + place) % kAttributes + 1);
}

// As many as the level offers, as time has left them. The last place of the first level has to be bought.
std::vector<ArbeitInfo>& jobs(Call& call) {
    std::vector<ArbeitInfo>& list = call.player.arbeit.jobs;
    // Places count from 1 and the list only grows here. With a default count of 3, places 1 and 2
    // start open, 3 starts locked, and those that higher levels add start open. Growing may move
    // the elements, so a job pointer from before this call must not be used after it.
    for (int index = static_cast<int>(list.size()) + 1, last = offer(call).ArbeitListMaxCount; index <= last; ++index) {
        list.push_back({.index = index, .isOpen = index != settings(call).ArbeitListDefaultCount});
        drawJob(call, list.back());
    }
    // This is where a job becomes finished. One whose end equals the current time is already done.
    for (ArbeitInfo& job : list)
        if (job.status == kWorking && job.endTime <= call.now) job.status = kFinished;
    return list;
}

ArbeitInfo* jobAt(Call& call, int index) { return findBy(jobs(call), &ArbeitInfo::index, index); }

template <class Reply>
ResponseResult tellJobs(Call& call, Reply& reply) {
    reply.arbeitLevel = jobLevel(call);
    reply.arbeitExp = call.player.arbeit.exp;
    reply.arbeitList = jobs(call);
    return OK;
}

// Fills the four places, with 0 for an empty one: serials 7 and 9 give 7, 9, 0, 0. An empty team
// clears them all.
void staff(ArbeitInfo& job, std::vector<int64_t> team) {
    team.resize(4);
    std::tie(job.place1, job.place2, job.place3, job.place4) = std::tie(team[0], team[1], team[2], team[3]);
}

// Checks owner, availability and fitness of each member, then the team as a whole. Answers the
// first failure and changes nothing on the job, so start can call it before staffing.
ResponseResult judgeTeam(Call& call, const ArbeitInfo& job, const JArbeitData& asked,
                         const std::vector<int64_t>& team) {
    std::vector<int> attributes, persons;
    int qualified = 0;
    for (const int64_t serial : team) {
        const UserCharacter* member = call.player.character(serial);
        const auto* row = member ? call.tables.find<T::JCharacter>(member->characterId) : nullptr;
        if (!row) return NOT_FOUND_CHARACTER;
        if (isAtWork(call.player, serial)) return IS_ARBEIT_CHARACTER;
        // A person may appear once per team, even as different characters. This also turns away
        // the same serial given twice.
        if (row->IsTrainer || row->IsTranscendUp || engine::contains(persons, row->CharPersonId))
            return INVALID_ARBEIT_CHARACTER_CONDITION;
        persons.push_back(row->CharPersonId);
        attributes.push_back(static_cast<int>(row->AttributeType));
        // A member counts when both rarity and level suffice. The others may still join, as long
        // as enough members count.
        qualified += row->Rarity >= asked.NeedRarity && member->level >= asked.NeedCharacterLv;
    }
    // The order of the members is free, but their number must match. For needs 4, 5, 1 a team of
    // 1, 4, 5 fits, while 1, 4, 4 or a team of two does not.
    const bool fits = qualified >= asked.NeedRarityCount && std::ranges::is_permutation(attributes, job.needAttributes);
    return fits ? OK : INVALID_ARBEIT_CHARACTER_CONDITION;
}

ResponseResult list(Call& call, const ReqArbeitInfo&, ResArbeitInfo& reply) { return tellJobs(call, reply); }

ResponseResult change(Call& call, const ReqArbeitReset& request, ResArbeitReset& reply) {
    const auto goods = GoodsId(request.resetGoodsId);
    if (goods != GoodsId::FRIEND_POINT && goods != GoodsId::BLUE_GEM) return UNKNOWN_GOODS_ID;
    const auto isOffered = [](const ArbeitInfo& job) { return job.isOpen && job.status == kIdle; };
    // At least one open, idle job is required. The redraw below then covers all idle places,
    // locked ones included, and leaves working and finished jobs alone.
    if (std::ranges::none_of(jobs(call), isOffered)) return INVALID_ARBEIT_STATUS;
    for (ArbeitInfo& job : jobs(call))
        if (job.status == kIdle) drawJob(call, job);
    reply.arbeitList = jobs(call);
    const int price =
        goods == GoodsId::BLUE_GEM ? settings(call).NeedResetBlueGem : settings(call).NeedResetFriendPoint;
    return pay(call, request.resetGoodsId, price, reply.updateGoods);
}

ResponseResult unlock(Call& call, const ReqArbeitOpen& request, ResArbeitOpen& reply) {
    ArbeitInfo* job = jobAt(call, request.index);
    if (!job) return NOT_FOUND_ARBEITINFO;
    // Opens the place and tests its former state in one step, so an open place is not charged
    // again.
    if (std::exchange(job->isOpen, true)) return ARBEIT_ALREADY_OPEN;
    reply.arbeit = *job;
    return pay(call, static_cast<int>(GoodsId::BLUE_GEM), settings(call).OpenListBlueGemCount, reply.updateGoods);
}

ResponseResult start(Call& call, const ReqArbeitApply& request, ResArbeitApply& reply) {
    ArbeitInfo* job = jobAt(call, request.index);
    const auto* row = job ? call.tables.find<T::JArbeit>(job->arbeitId) : nullptr;
    if (!row) return NOT_FOUND_ARBEITINFO;
    if (!job->isOpen) return ARBEIT_NOT_OPEN;
    if (job->status != kIdle) return INVALID_ARBEIT_STATUS;
    if (const ResponseResult result = judgeTeam(call, *job, *row, request.characterSns); result != OK) return result;
    staff(*job, request.characterSns);
    job->status = kWorking;
    job->startTime = call.now;
    job->endTime = call.now + row->Time * engine::oneSecond.count;
    reply.arbeit = *job;
    return OK;
}

ResponseResult cancel(Call& call, const ReqArbeitCancel& request, ResArbeitCancel& reply) {
    ArbeitInfo* job = jobAt(call, request.index);
    if (!job) return NOT_FOUND_ARBEITINFO;
    // jobAt has already turned an overdue job into a finished one, so that can no longer be
    // cancelled. The job's requirements and reward stay, and it can be started again.
    if (job->status != kWorking) return INVALID_ARBEIT_STATUS;
    staff(*job, {});
    job->status = kIdle;
    job->startTime = job->endTime = 0;
    reply.arbeit = *job;
    return OK;
}

ResponseResult collect(Call& call, const ReqArbeitReward& request, ResArbeitReward& reply) {
    if (request.index.empty()) return NOT_FOUND_ARBEITINFO;
    for (const int index : request.index) {
        // Looked up anew for each index, because the experience gained in the previous round can
        // raise the level and make the list grow.
        ArbeitInfo* job = jobAt(call, index);
        if (!job) return NOT_FOUND_ARBEITINFO;
        if (job->status != kFinished) return INVALID_ARBEIT_STATUS;
        if (const auto* row = call.tables.find<T::JArbeitReward>(job->rewardId))
            give(call, {ProductType(row->RewardProductType), row->RewardItemId, row->RewardCount},
                 reply.rewardDatabase);
        // Added before drawJob for two reasons: the new job is drawn at the level just reached,
        // and drawJob overwrites the arbeitId needed here.
        if (const auto* row = call.tables.find<T::JArbeit>(job->arbeitId)) call.player.arbeit.exp += row->ArbeitExp;
        call.did("Arbeit_Clear");
        drawJob(call, *job);
    }
    return tellJobs(call, reply);
}

}  // namespace

// Even the plain list is registered as a changing operation, since jobs() can add places and
// finish jobs on the player.
void addArbeitOperations(Operations& operations) {
    operations.add<Protocol::ArbeitInfo>(list);
    operations.add<Protocol::ArbeitReset>(change);
    operations.add<Protocol::ArbeitOpen>(unlock);
    operations.add<Protocol::ArbeitApply>(start);
    operations.add<Protocol::ArbeitCancel>(cancel);
    operations.add<Protocol::ArbeitReward>(collect);
}

}  // namespace server
