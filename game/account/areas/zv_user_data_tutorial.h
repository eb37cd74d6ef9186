#pragma once

#include <vector>

#include "game/account/areas/zv_user_data_base.h"

namespace zorvane {

struct cTutorialData : zvUserDataBase {
    int m_LatestGrouptId = 0;

    void SetGroupId(int id) { m_LatestGrouptId = id; }
    int GetStartGroupId() const { return m_LatestGrouptId; }
    std::string name() const override { return "[-]"; }
};

// The tutorials that the player has seen.
class zvUserData_Tutorial {
public:
    struct cTutorialInfo : zvUserDataBase {
        int m_StartGroupID = 0;
        std::vector<int> m_RecvRewardList;  // the groups whose reward was taken
        bool isTutorialAllClear = false;
        bool isInGameTutorial = false;

        std::string name() const override { return "[" + std::to_string(m_StartGroupID) + "]"; }
    } userTutorialInfodata;
};

}  // namespace zorvane
