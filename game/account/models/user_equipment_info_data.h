#pragma once

#include "game/account/models/user_item_info_data.h"

namespace zorvane {

// An owned equipment item.
class UserEquipmentInfoData : public UserItemInfoData {};

}  // namespace zorvane
