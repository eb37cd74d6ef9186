/*
 * Plain counters for how often stages of several modes may still be played, or were passed, some
 * per difficulty and some for a whole mode. The inline setters overwrite one field each and
 * compare nothing, so whoever calls them keeps a free count within its maximum. The stadium data
 * holds its counters in lists: methods that take a difficulty address a single entry there, while
 * those without one work on the mode's own totals.
 */
#pragma once

#include <vector>

#include "game/account/areas/zv_user_data_base.h"
#include "game/account/difficulty.h"

namespace zorvane {

// How often a challenge of one difficulty may still be played.
struct cChallengeCountBase : zvUserDataBase {
    eChallenge_BaseDifficulty m_Diff = eChallenge_BaseDifficulty::NONE;
    int m_CurrentOpenID = 0;
    int m_LastId = 0;
    int m_FreeCount = 0;
    int m_MaxCount = 0;
    int m_ContinueWin = 0;

    void SetData(int id, int currentFreeCount, eChallenge_BaseDifficulty diff, int continueWin);
    // Only the free count changes here; the ID, the difficulty and the wins stay as the longer
    // overload left them.
    void SetData(int currentFreeCount) { SetFreeCount(currentFreeCount); }
    void SetFreeCount(int count) { m_FreeCount = count; }
    void SetId(int id) { m_CurrentOpenID = id; }
    void SetLastId(int id) { m_LastId = id; }
    void SetContinueWin(int wins) { m_ContinueWin = wins; }
    void SetMaxCount(int count) { m_MaxCount = count; }
    int GetLastID() const { return m_CurrentOpenID; }
    std::string name() const override;
};

// How often it was passed without playing.
struct cPassCountBase : zvUserDataBase {
    eChallenge_BaseDifficulty m_Diff = eChallenge_BaseDifficulty::NONE;
    int m_CurrentCount = 0;
    int m_MaxCount = 0;

    void SetData(int count, eChallenge_BaseDifficulty diff);
    int GetCount() const { return m_CurrentCount; }
    int GetMaxCount() const { return m_MaxCount; }
    std::string name() const override;
};

struct cUserData_WeeklyTraining : zvUserDataBase {
    int m_FreeCount = 0;
    int m_MaxCount = 0;
    int m_CurrentID = 0;
    // Starts at EASY where the other counters start at NONE, so it names a real difficulty before
    // any setter has run.
    eChallenge_BaseDifficulty m_CurrentDifficulty = eChallenge_BaseDifficulty::EASY;

    void SetData(int currentID);
    void SetFreeCount(int count) { m_FreeCount = count; }
    void SetDifficult(int stageLevel);
    void UpdateMaxCount();
    std::string name() const override;
};

struct InfinityStadiumSoloUserInfo {
    int Difficult = 0;
    int LatestId = 0;
    int ContinueWin = 0;
    int LatestBattleResult = 0;
    int LastId = 0;
    int LastBattleResult = 0;
};

struct cUserData_InfinityStadium {
    eChallenge_BaseDifficulty m_LatestPlayDiff = eChallenge_BaseDifficulty::NONE;
    std::vector<cChallengeCountBase> m_CompetitionCountBaseData;
    std::vector<cPassCountBase> m_InfinitePassCountList;
    int m_InfinitePlayCount = 0;
    int m_InfiniteSweepCount = 0;
    cPassCountBase m_DissipationCountBaseData;

    void SetLastPlayDifficulty(eChallenge_BaseDifficulty diff) { m_LatestPlayDiff = diff; }
    eChallenge_BaseDifficulty GetLastPlayDifficulty() const { return m_LatestPlayDiff; }
    void ClearAllData();
    void SetCount(int freeCount, int sweepCount);
    // Without a difficulty the number goes to m_InfinitePlayCount, and the counters in the lists
    // are not touched.
    void SetFreeCount(int freeCount) { m_InfinitePlayCount = freeCount; }
    void SetPassCount(int id, int passCount);  // only 1 is counted
    // Hands out the member itself, so a change through the reference lands in this object.
    cPassCountBase& GetPassCountData() { return m_DissipationCountBaseData; }

    // A difficulty without a counter answers none and takes no changes.
    cChallengeCountBase* GetInfoData(eChallenge_BaseDifficulty diff);
    // A pointer, unlike the overload without a difficulty, so test it before use.
    cPassCountBase* GetPassCountData(eChallenge_BaseDifficulty diff);
    void SetFreeCount(eChallenge_BaseDifficulty diff, int freeCount);
    void UpdateCount(eChallenge_BaseDifficulty diff, int freeCount) { SetFreeCount(diff, freeCount); }
    void SetLastId(int lastID, eChallenge_BaseDifficulty diff);
    // Reads only LatestId and Difficult of the record. The cast checks nothing: a number outside
    // the enum is passed on as it is.
    void SetData(const InfinityStadiumSoloUserInfo& data) {
        SetLastId(data.LatestId, eChallenge_BaseDifficulty(data.Difficult));
    }
};

}  // namespace zorvane
