#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace zorvane {

class TeamCharacterInfoData;
class UserCharacterInfo;
class UserEquipmentInfoData;
class UserItemInfoData;
struct UserInvitationInfoData;

// What the player owns is shared: a reply may rewrite, replace or remove it while a screen shows it.
using UserCharacterPtr = std::shared_ptr<UserCharacterInfo>;
using UserEquipmentPtr = std::shared_ptr<UserEquipmentInfoData>;
using UserInvitationPtr = std::shared_ptr<UserInvitationInfoData>;
using UserItemPtr = std::shared_ptr<UserItemInfoData>;
using TeamPtr = std::shared_ptr<TeamCharacterInfoData>;

using UserCharacters = std::vector<UserCharacterPtr>;
using UserEquipments = std::vector<UserEquipmentPtr>;
using UserInvitations = std::vector<UserInvitationPtr>;
using UserItems = std::vector<UserItemPtr>;

// The number by which the account finds a thing: its serial, or the id of a sub item.
int64_t keyOf(const UserCharacterInfo& character);
int64_t keyOf(const UserEquipmentInfoData& item);
int64_t keyOf(const UserInvitationInfoData& ticket);
int64_t keyOf(const UserItemInfoData& item);

}  // namespace zorvane
