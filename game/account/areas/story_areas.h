#pragma once

#include <algorithm>
#include <bit>
#include <string>
#include <vector>

namespace zorvane {

// The older layout of the story: areas of chapters of stages. The account keeps none of them.

struct cStageInfo {
    int m_Stage = 0;
    unsigned m_ClearStatFlag = 0;  // a bit for each star

    void SetClearStar(unsigned flags) { m_ClearStatFlag |= flags; }
    int GetClearStarCount() const { return std::popcount(m_ClearStatFlag & 0b111); }
};

struct cChapterInfo {
    int m_Chapter = 0;
    std::vector<cStageInfo> m_ClearStageList;
    unsigned m_ReceiveReward = 0;  // a bit for each reward

    int m_SumClearStartCount() const {
        int stars = 0;
        for (const cStageInfo& stage : m_ClearStageList) stars += stage.GetClearStarCount();
        return stars;
    }
};

struct cAreaInfo {
    int m_Area = 0;
    std::vector<cChapterInfo> m_ChapterInfoList;
    unsigned m_ReceiveReward = 0;

    int m_SumClearStartCount() const {
        int stars = 0;
        for (const cChapterInfo& chapter : m_ChapterInfoList) stars += chapter.m_SumClearStartCount();
        return stars;
    }
};

struct cRaidInfo {
    int m_RaidID = 0;
    bool m_isOpen = true;
    int m_isEntryCount = 0;

    void ConvertRaidInfoData(int raidID, bool isOpen, int clearCount) { *this = {raidID, isOpen, clearCount}; }
    int GetClearCount() const { return m_isEntryCount; }
};

struct UserMapChapterData {
    int Map = 0;
    int Area = 0;
    int Chapter = 0;
    std::string Stage;  // numbers, separated by commas
    int ChapterReward = 0;
    int Difficult = 0;
};

struct cUserStageClearRewardInfo {
    int m_MapID = 0;
    int m_BonusID = 0;
};

// The bonuses that were taken for clearing maps.
struct cUserStageClearBonusInfo {
    std::vector<cUserStageClearRewardInfo> m_StageClearBonusList;

    bool IsGetRewad(int mapID) const {
        return std::ranges::count(m_StageClearBonusList, mapID, &cUserStageClearRewardInfo::m_MapID) > 0;
    }
};

}  // namespace zorvane
