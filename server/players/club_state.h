#pragma once

#include "game/net/protocol/club_records.h"
#include "game/net/protocol/enums.h"
#include "server/players/club_battle_state.h"

namespace server {

struct ClubMember {
    int64_t serial = 0;
    zorvane::GuildMemberLevel grade = zorvane::GuildMemberLevel::NORMAL;
    int points = 0, weekPoints = 0;
    int64_t weekBegun = 0;  // of `weekPoints`
    FIELDS(ClubMember, void, serial, grade, points, weekPoints, weekBegun)
};

struct Club {
    std::string code, name, intro, notice;
    int joinType = 0;  // GuildJoinType
    int mark = 0;
    int level = 1, exp = 0;
    std::vector<ClubMember> members;
    std::vector<int64_t> applicants;
    std::vector<zorvane::GuildHistory> history;  // the newest first
    ClubBattles battles;
    FIELDS(Club, void, code, name, intro, notice, joinType, mark, level, exp, members, applicants, history, battles)
};

// A player's share in the clubs. A club stays in its founder's file, also when they have left it, and so is kept and
// forgotten together with the players that a call changes.
struct ClubLife {
    std::vector<Club> founded;
    int64_t left = 0;                      // when they last left one of their own will
    int64_t applied = 0;                   // when they last asked to join one
    std::vector<zorvane::UserMemo> memos;  // the newest first
    int64_t lastMemo = 0, lastMemoRead = 0;
    FIELDS(ClubLife, void, founded, left, applied, memos, lastMemo, lastMemoRead)
};

}  // namespace server
