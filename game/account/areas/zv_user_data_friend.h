#pragma once

#include <memory>
#include <vector>

#include "game/account/models/team_character_info_data_pvp.h"

namespace zorvane {

struct FriendInfo;
struct ResFriendList;

// The friends and the players recommended as such. Screens hold the same records.
class zvUserData_Friend {
public:
    using Friends = std::vector<std::shared_ptr<FriendInfo>>;

    void SetData(const ResFriendList& reply);
    const Friends& FriendList() const { return _FriendList; }
    void SetFriendList(const std::vector<FriendInfo>& friends);
    const Friends& RecommendList() const { return _RecommendList; }
    void SetRecommendList(const std::vector<FriendInfo>& players);
    void RemoveRecommendData(const FriendInfo& player);

    int DailyRecvFriendPoint = 0;  // received today
    bool IsNewFriendPoint() const;
    void UpdateFriendPointReceive();  // all have been received
    bool IsFriendCondition(const FriendInfo& player) const;

    // Friendly matches.
    int friendMatchHeartCount = 0;
    bool isfriendReceivable = false;
    TeamCharacterInfoData_PVP targetTeamInfoData;  // the last opponent
    void SetTargetTeamInfoData(const ResFriendlyBattleTeamInfo& reply);

private:
    Friends _FriendList;
    Friends _RecommendList;
};

}  // namespace zorvane
