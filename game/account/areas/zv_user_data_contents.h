#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/account/areas/challenge_counts.h"

namespace zorvane {

enum class eOpenType { NONE = 0, DAILY = 1, LEVELUP = 2, STORY = 3 };
enum class eOpenContents_Story { NONE = 0, OPEN_TEAMMARK = 1, RESULT_ITEM = 2, OPEN_RAID = 3 };
// clang-format off
enum class eOpenContents {
    NONE = 0, OPEN_CHARACTER_LEVELUP, OPEN_ITEM_UPGRADE, OPEN_OFFENCESKILL, OPEN_TEAMSLOT_4, OPEN_TEAMSLOT_5,
    OPEN_TEAMSLOT_6, OPEN_TEAMSLOT_7, OPEN_TRAININGCENTER, OPEN_TRAININGSLOT, OPEN_CHARACTER_ATTRIBUTE_CHANGE,
    OPEN_ARBEITSTADIUM, OPEN_CHARACTER_UPGRADE, OPEN_CHARACTER_COMBINE, OPEN_WEEKLYSTADIUM, OPEN_ITEM_COMBINE,
    OPEN_ITEM_OPTION_CHANGE, OPEN_TOURNAMENT, OPEN_MOUNTING_EMBLEM, OPEN_INFINITYSTADIUM_SINGLE, OPEN_UNDERSTADIUM,
    OPEN_MAINLEAGUE, DIFF_TOURNAMENT_NORMAL, DIFF_INFINITYSTADIUM_NORMAL, DIFF_TOURNAMENT_HARD,
    DIFF_INFINITYSTADIUM_HARD, OPEN_INFINITYSTADIUM_MULTI, OPEN_PVPArena, OPEN_CHALLENGETEAM, OPEN_COMPETITIONTEAM,
    OPEN_HEATMODE, DIFF_WEEKLYTRAINING_NORMAL, DIFF_WEEKLYTRAINING_HARD
};
// clang-format on

// Something that opens for the player, and whether it has.
struct cContentsOpen {
    eOpenType m_OpenType = eOpenType::NONE;
    int m_ID = 0;
    int m_ContentsTypeNo = 0;  // eOpenContents or eOpenContents_Story
    int m_OpenCount = 0;
    bool m_Condition = false;
    int m_Value = 0;
    std::string m_NeedDescString;

    void SetCondition(bool isOpen) { m_Condition = isOpen; }
    void SetCondition(eOpenType type, int id, bool isOpen);  // open anyway while the developers have opened all
    bool GetCondition() const { return m_Condition; }
    int GetConditionCount() const { return m_OpenCount; }
    const std::string& GetNeedDesc() const { return m_NeedDescString; }
};

// Whose chat messages the player does not see.
struct cChattingDataInfo {
    std::vector<std::string> m_IgnoreNickName;

    // False when nothing changes.
    bool AddIgnoreUser(std::string_view nickname);
    bool RemoveIgnoreUser(std::string_view nickname) { return std::erase(m_IgnoreNickName, nickname) > 0; }
    bool isIgnoreUser(std::string_view nickname) const;
};

// Counts that several contents keep, and a register of what has opened. The screens ask GameManager::CheckContentsOpen
// instead.
class zvUserData_Contents {
public:
    cUserData_WeeklyTraining userDataWeeklyTraining;
    cUserData_InfinityStadium userDataInfinite;
    cChattingDataInfo userChatDataInfo;
    void UpdateContentsMaxCount() { userDataWeeklyTraining.UpdateMaxCount(); }

    std::map<eOpenType, std::vector<cContentsOpen>> Dic_OpenContents_New;
    void SetOpenContents(eOpenType openType, int id, bool condition, int customValue);
    // Each may answer none.
    cContentsOpen* GetOpenContents(int dailyId);
    cContentsOpen* GetOpenContents(eOpenContents type);
    cContentsOpen* GetOpenContents(eOpenContents_Story type);

    // Sums up the open entries of each kind, for the counts below.
    void InitOpenContents2();
    int GetOpenContents_Count(eOpenContents type) const;
    int GetOpenContents_Count(eOpenContents_Story type, int id) const;

private:
    cContentsOpen* find(eOpenType openType, int cContentsOpen::*key, int value);

    std::vector<cContentsOpen> Dic_OpenContents_New2;
};

}  // namespace zorvane
