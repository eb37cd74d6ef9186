#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// Where play stands. No step enters the states from OffenceStart to ChangeTurn.
ENUM(eGamePlayingStatus, None = 0, Ready = 1, Start = 2, JumpBallStart = 3, MatchStart = 4, TurnReady = 5,
     TurnActionReady = 6, WaitingControl = 7, TurnActionStart = 8, TurnActionFinish = 9, TurnCheck = 10,
     TurnChange = 11, OffenceStart = 12, OffenceFinish = 13, DefenceStart = 14, DefenceFinish = 15, ChangeTurn = 16,
     GamePlayResult = 17, GamePlayResult_Animation = 18, Finish = 19)

ENUM(eBattleSpeed, BASE = 0, X2 = 1, X4 = 2)

// The player's team stands on the left.
ENUM(eTeamType, Team_Left = 0, Team_Right = 1)

// What a team does in the turn, or how it has ended the match.
ENUM(eTeamActionType, None = 0, Ready = 1, Offence = 2, Defence = 3, Win = 4, Lose = 5, Draw = 6)

// The role of a team or its blocks in the turn.
ENUM(eGamePlayingTurnType, None = 0, Offence = 1, Defence = 2)

// The kinds of action blocks.
ENUM(eGamePlayingBlockType, None = 0, Offence = 1, Offence_DoubleShoot = 2, Offence_Pass = 3, Offence_Disturb = 4)

// How well the timing gauge was stopped.
ENUM(eOfnBlockTimingEventResultType, None = 0, Bad = 1, Good = 2, Great = 3, Perfect = 4, Miss = 5)

// What the attacking side does with its turn.
ENUM(eOffenceActionType, None = 0, NormalShoot = 1, PowerShoot = 2, SpecialShoot = 3, DoubleShoot = 4, Pass = 5,
     Skill = 6, CaptainSkill = 7, MissShoot = 8, NoAction = 9, Heal = 10, SpecialShootSkip = 11, TeamPassSkill = 12,
     TeamPassShoot = 13, AllKill_OfnTeam = 14, AllKill_DefTeam = 15, AllKill_AllTeam = 16)

// The phase of a throw.
ENUM(eGamePlayingShootActionStatus, None = 0, Shooter = 1, ball = 2, Catcher = 3)

// What came of a turn.
ENUM(eTurnCheckType, None = 0, GameStart = 1, Miss = 2, Dodge = 3, Damage = 4, Kill = 5, TimeOver = 6, PercectCatch = 7,
     Pass = 8, PassSteal = 9, Skill = 10, OfnNoAction = 11)

}  // namespace zorvane
