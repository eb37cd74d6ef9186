/*
 * Places a total of experience between the start of its level and that of the next.
 */
#include "game/account/account_progress.h"

#include "game/account/team_info_data.h"

namespace zorvane {

AccountProgress accountProgress(int totalExp) {
    const int level = TeamInfoData::GetAccountLevelByExp(totalExp);
    const int start = TeamInfoData::GetAccountExpByLevel(level), end = TeamInfoData::GetAccountExpByLevel(level + 1);
    // A next level that starts no later means the top; leaving here also avoids dividing by zero.
    if (end <= start) return {level, start, start, true, 1};
    // A total of 150 between 100 and 300 gives 50 / 200 = 0.25.
    return {level, start, end, false, static_cast<float>(totalExp - start) / static_cast<float>(end - start)};
}

}  // namespace zorvane
