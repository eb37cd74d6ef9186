/*
 * Ties the character, team and collection operations to their records. The four separate entries
 * spell out their types because they share a list reply or because the operation's name differs
 * from that of its records.
 */
#pragma once

#include "game/net/protocol/character_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

// A name added here needs a Req and a Res type to match; an alias is enough.
OPERATIONS(TeamMarkList, CharacterSlotExpand, ChangeTeamMark, TeamSlotExpand, ChangeTeamName, CharacterList,
           CharacterLevelUp, CharacterSkillReinforce, CharacterUpgrade, CharacterSell, CharacterMain,
           CharacterSkillInitialization, CharacterAwaken, CharacterExtract, CombineCharacterPiece, TeamList, TeamEdit,
           CollectionList, CollectionCharacterReward, CollectionTeamReward, CharacterLockerOut, CharacterLockerIn,
           CharacterLockerSlotExpand, CharacterLockerList)
OPERATION(CharacterAppendList, ReqCharacterAppendList, ResCharacterList)
OPERATION(CharacterTrencend, ReqCharacterTranscend, ResCharacterTranscend)
OPERATION(ChracterLock, ReqCharacterLock, ResCharacterLock)
OPERATION(CharacterLockerAppendList, ReqCharacterLockerAppendList, ResCharacterLockerList)

}  // namespace zorvane
