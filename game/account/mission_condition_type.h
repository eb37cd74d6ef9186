#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// What missions, achievements and quests count; tables name it.
ENUM(MissionConditionType, None = 0, Account_Count_Login = 100, Account_LevelUp = 101, Character_Get = 200,
     Character_Get_Rarity = 201, Character_Get_Grade = 202, Character_Get_Team = 203, Character_Count_LevelUp = 220,
     Character_Count_SkillUp = 230, Character_Count_GradeUp = 240, Character_Count_Transcendental = 250,
     Equip_Count_Production = 300, Equip_Count_Compose = 310, Equip_Count_Reinforcement = 320, Locker_Count_Store = 400,
     UseGatcha_Count = 500, ChallengeTower_Clear = 600, ChallengeTower_ClearAchieve = 601, WeekDungeon_Clear = 700,
     WeekDungeon_ClearAchieve_Mon = 701, WeekDungeon_ClearAchieve_Tue = 702, WeekDungeon_ClearAchieve_Wed = 703,
     WeekDungeon_ClearAchieve_Thur = 704, WeekDungeon_ClearAchieve_Fri = 705, Mainleague_Play = 900, Story_Clear = 1000,
     Story_ClearAchieve = 1001, SubStory_Clear = 1100, Raid_Clear = 1200, RelayGame_Clear = 1300,
     TeamChallenge_Clear = 1400, Arbeit_Clear = 1500, AwayGame_Play = 1600, UndergroundStadium_Clear = 2500)

}  // namespace zorvane
