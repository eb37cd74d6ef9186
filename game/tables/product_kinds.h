#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// Kinds that both the tables and the server name.

ENUM(ProductType, NONE = 0, GOODS = 1, EQUIP_ITEM = 2, SUB_ITEM = 3, CHARACTER = 4, USER_BUFF = 5, AWAY_GAME_TICKET = 6,
     GOLDENPASS_EXP = 7)

ENUM(ShopType, None = 0, Normal = 1, BlueCoin = 2, Package = 10, PackageNormal = 11, PackageMonth = 12,
     PackageRankUp = 13, PackageGoldenPass = 14, SubStory = 50000)

ENUM(BuffType, None = 0, Gold_Get_Story = 10, Gold_Get_ChallengeTower = 11, Gold_Get_WeeklyGame = 12,
     Gold_Reduce_Character_LevelUp = 20, Gold_Reduce_Character_Grade = 21, Gold_Reduce_Character_Transcend = 22,
     Gold_Reduce_Equip_LevelUp = 31, Gold_Reduce_Equip_ReinForce = 32, Gold_Reduce_Item_Combine = 40,
     AccountExp_Get_Story = 50, AccountExp_Get_ChallengeTower = 51, AccountExp_Get_WeeklyGame = 52,
     CharacterExp_Get_Story = 60, CharacterExp_Get_ChallengeTower = 61, CharacterExp_Get_WeeklyGame = 62)

ENUM(eGUILD_MATCH_STATUS, BREAK_TIME = 0, FIRST_BATTLE_APPLY = 1, FIRST_BATTLE = 2, SECOND_BATTLE_APPLY = 3,
     SECOND_BATTLE = 4, SEMI_FINAL_CHEER = 5, SEMI_FINAL = 6, FINAL_CHEER = 7, FINAL = 8, NO_FINAL_MATCH = 99)

}  // namespace zorvane
