#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// What missions, achievements and quests count. Tables name it; those that code asks for are listed.
ENUM(MissionConditionType, None = 0, Account_Count_Login = 100, Account_LevelUp = 101, Character_Get = 200,
     Character_Get_Rarity = 201, Character_Get_Grade = 202, Character_Get_Team = 203, Character_Count_SkillUp = 230,
     Character_Count_GradeUp = 240, Character_Count_Transcendental = 250, Equip_Count_Reinforcement = 320,
     UseGatcha_Count = 500, ChallengeTower_Clear = 600, WeekDungeon_Clear = 700, Mainleague_Play = 900,
     Story_Clear = 1000, Story_ClearAchieve = 1001, AwayGame_Play = 1600, UndergroundStadium_Clear = 2500)

}  // namespace zorvane
