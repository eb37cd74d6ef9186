#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace zorvane {

// Counts that several contents keep.
class zvUserData_Contents {
public:
    struct cUserData_WeeklyTraining {
        int m_MaxCount = 0;
    } userDataWeeklyTraining;
    void UpdateContentsMaxCount();

    // Whose chat messages the player does not see.
    struct cChattingDataInfo {
        std::vector<std::string> m_IgnoreNickName;
        bool isIgnoreUser(std::string_view nickname) const {
            return std::ranges::find(m_IgnoreNickName, nickname) != m_IgnoreNickName.end();
        }
    } userChatDataInfo;
};

}  // namespace zorvane
