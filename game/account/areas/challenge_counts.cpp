/*
 * Holds the counts of plays and passes for challenges, and those of the weekly training. The
 * infinity stadium has one list of play counters and one of pass counters, both searched by
 * difficulty through counterOf(). SetFreeCount() and SetLastId() change an entry that is there and
 * add none, so the list has to be filled before they have an effect.
 */
#include "game/account/areas/challenge_counts.h"

#include <algorithm>

#include "engine/base/format.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::enumName;
using engine::format;

namespace {

// Works for both kinds of counter, as each has an `m_Diff`. The first match counts, and null means
// that the difficulty has no entry. The pointer leads into the vector itself, so it must not be
// kept once the vector grows or is cleared.
template <class Counter>
Counter* counterOf(std::vector<Counter>& counters, eChallenge_BaseDifficulty diff) {
    const auto counter = std::ranges::find(counters, diff, &Counter::m_Diff);
    return counter == counters.end() ? nullptr : &*counter;
}

}  // namespace

// The maximum is not among these values and stays as it was.
void cChallengeCountBase::SetData(int id, int currentFreeCount, eChallenge_BaseDifficulty diff, int continueWin) {
    m_CurrentOpenID = id;
    m_FreeCount = currentFreeCount;
    m_Diff = diff;
    m_ContinueWin = continueWin;
}

std::string cChallengeCountBase::name() const {
    return format("[{0}]->[{1}][{2}][{3}]", enumName(m_Diff), m_CurrentOpenID, m_FreeCount, m_MaxCount);
}

void cPassCountBase::SetData(int count, eChallenge_BaseDifficulty diff) {
    m_Diff = diff;
    m_CurrentCount = count;
    // The maximum is fixed at 1, and the count is not cut to it: 3 passes are stored as 3 of 1.
    m_MaxCount = 1;
}

std::string cPassCountBase::name() const {
    return format("[{0}][{1}][{2}]", enumName(m_Diff), m_CurrentCount, m_MaxCount);
}

void cUserData_WeeklyTraining::SetData(int currentID) {
    m_CurrentID = currentID;
    // Each new id reads the limit afresh, so the tables have to be loaded before this is called.
    UpdateMaxCount();
}

void cUserData_WeeklyTraining::SetDifficult(int stageLevel) {
    // Levels below 1 are raised to 1, so 0 and -2 both give difficulty 1, while 3 stays 3.
    m_CurrentDifficulty = eChallenge_BaseDifficulty(std::max(1, stageLevel));
}

void cUserData_WeeklyTraining::UpdateMaxCount() { m_MaxCount = tables().GetGlobalData()->WeeklyGameCount; }

std::string cUserData_WeeklyTraining::name() const {
    return format("[Count : {0}][ID : {1}]", m_FreeCount, m_CurrentID);
}

void cUserData_InfinityStadium::ClearAllData() {
    m_LatestPlayDiff = eChallenge_BaseDifficulty::NONE;
    // Pointers from GetInfoData() and GetPassCountData() are invalid once the lists are cleared.
    m_CompetitionCountBaseData.clear();
    m_InfinitePassCountList.clear();
}

void cUserData_InfinityStadium::SetCount(int freeCount, int sweepCount) {
    m_InfinitePlayCount = freeCount;
    m_InfiniteSweepCount = sweepCount;
}

void cUserData_InfinityStadium::SetPassCount(int id, int passCount) {
    // Only id 1 has a counter here, and other ids are ignored. This counter stands outside the
    // lists, so it carries no difficulty.
    if (id == 1) m_DissipationCountBaseData.SetData(passCount, eChallenge_BaseDifficulty::NONE);
}

cChallengeCountBase* cUserData_InfinityStadium::GetInfoData(eChallenge_BaseDifficulty diff) {
    return counterOf(m_CompetitionCountBaseData, diff);
}

cPassCountBase* cUserData_InfinityStadium::GetPassCountData(eChallenge_BaseDifficulty diff) {
    return counterOf(m_InfinitePassCountList, diff);
}

void cUserData_InfinityStadium::SetFreeCount(eChallenge_BaseDifficulty diff, int freeCount) {
    if (cChallengeCountBase* counter = GetInfoData(diff)) counter->SetFreeCount(freeCount);
}

void cUserData_InfinityStadium::SetLastId(int lastID, eChallenge_BaseDifficulty diff) {
    if (cChallengeCountBase* counter = GetInfoData(diff)) counter->SetLastId(lastID);
}

}  // namespace zorvane
