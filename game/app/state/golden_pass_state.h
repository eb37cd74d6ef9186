#pragma once

#include <memory>
#include <vector>

namespace zorvane {

struct GoldenPass;
struct GoldenPassMission;

// The season's golden pass: experience raises its level, and every level gives rewards.
class GoldenPassState {
public:
    std::shared_ptr<GoldenPass> GoldenPassData;  // none until the server has told one
    int GoldenPassPrevExp = 0;                   // what the pass window last showed

    int GoldenPassLevel() const;
    bool isOpenGoldenPass() const;
    // Whether a reward waits for a reached level, and for a mission.
    bool IsGoldenPassNewReward() const;
    bool IsGoldenPassMissionReward() const;
    void UpdateGoldenPassMissionData(const std::vector<GoldenPassMission>& missions);
};

}  // namespace zorvane
