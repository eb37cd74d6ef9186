#pragma once

#include <algorithm>

#include "game/net/protocol/account_records.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/protocol/preset_records.h"
#include "game/net/protocol/shop_records.h"
#include "server/players/club_state.h"
#include "server/players/league_state.h"
#include "server/players/raid_state.h"
#include "server/players/shop_state.h"

namespace server {

using namespace zorvane;

// None when the list has no record with that key.
template <class T, class Key>
T* findBy(std::vector<T>& list, Key T::*key, std::type_identity_t<Key> value) {
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? nullptr : &*found;
}

template <class T, class Key>
T& findOrAdd(std::vector<T>& list, Key T::*key, std::type_identity_t<Key> value) {
    if (T* held = findBy(list, key, value)) return *held;
    list.emplace_back().*key = value;
    return list.back();
}

// A way to sign in to an account. The key itself is nowhere: `keyMark` is what the server's secret makes of it.
struct SignIn {
    int accountType = 0;
    std::string userId;
    std::string keyMark;
    FIELDS(SignIn, void, accountType, userId, keyMark)
};

// The match that a player has reserved, and begun once it is paid for.
struct Match {
    int protocol = 0;  // the operation that reserved it
    int stageId = 0;
    int teamNo = 0;
    bool begun = false;
    FIELDS(Match, void, protocol, stageId, teamNo, begun)
};

// The tasks that have dates.
struct DatedTasks {
    std::vector<Quest> quests;
    GuideMissionInfo guide;  // without an id while no guide runs
    std::vector<GuideMissionListInfo> guideMissions;
    GoldenPass goldenPass;  // without an id between seasons
    FIELDS(DatedTasks, void, quests, guide, guideMissions, goldenPass)
};

// The missions as the last call in a day, a week or a month has left them.
struct MissionRound {
    int64_t begun = 0;
    std::vector<MissionInfo> missions, clubMissions;
    std::vector<GoldenPassMission> passMissions;
    FIELDS(MissionRound, void, begun, missions, clubMissions, passMissions)
};

// What deeds count towards: see server/rules/tasks.h.
struct Tasks : DatedTasks {
    std::vector<MissionInfo> missions;
    std::vector<MissionInfo> clubMissions;  // outside a club, only those rewarded this week
    std::vector<AchievementInfo> achievements;
    int64_t dayBegun = 0, weekBegun = 0, monthBegun = 0;
    // Whatever has run its time: a clock that was wrong for a while comes back to it.
    DatedTasks former;
    MissionRound formerDay, formerWeek, formerMonth;
    FIELDS(Tasks, DatedTasks, missions, clubMissions, achievements, dayBegun, weekBegun, monthBegun, former, formerDay,
           formerWeek, formerMonth)
};

struct Attendance {
    std::vector<AttendanceInfo> boards;
    int64_t checked = 0;
    std::vector<ChoiceAttendance> choices;
    int64_t choicesBegun = 0;
    FIELDS(Attendance, void, boards, checked, choices, choicesBegun)
};

// The part-time jobs. Their level follows from the experience.
struct Arbeit {
    int exp = 0;
    std::vector<ArbeitInfo> jobs;
    FIELDS(Arbeit, void, exp, jobs)
};

struct Draws {
    std::vector<Gatcha> mileage;
    ResGachaTutorialInfo tutorial;  // with the characters that wait to be kept
    FIELDS(Draws, void, mileage, tutorial)
};

// Both lists have the oldest mail first.
struct Mailbox {
    std::vector<UserPost> waiting, received;
    FIELDS(Mailbox, void, waiting, received)
};

// When the player last took another one as supporter.
struct Support {
    int64_t serial = 0;
    int64_t time = 0;
    FIELDS(Support, void, serial, time)
};

struct Friend {
    int64_t serial = 0;
    int64_t pointsSent = 0;   // when, to this friend
    bool pointsWait = false;  // from this friend
    FIELDS(Friend, void, serial, pointsSent, pointsWait)
};

struct FriendsDay {
    int64_t begun = 0;
    int pointsReceived = 0, pointsForHelp = 0;
    int hearts = 0;  // friendly matches played
    bool boxOpened = false;
    std::vector<int64_t> partedToday;
    FIELDS(FriendsDay, void, begun, pointsReceived, pointsForHelp, hearts, boxOpened, partedToday)
};

struct Friends : FriendsDay {
    std::vector<Friend> list;
    std::vector<int64_t> requests;  // who has asked
    int helps = 0;                  // as a supporter, not yet paid for
    FriendsDay lastDay;
    FIELDS(Friends, FriendsDay, list, requests, helps, lastDay)
};

// What others see of the player's club; without a code outside one.
struct ClubTag {
    std::string code, name;
    int mark = 0;
    FIELDS(ClubTag, void, code, name, mark)
};

// A team that other players meet.
struct DefenceTeam {
    UserTeam team;
    int64_t supporterSn = 0;
    int battlePower = 0;  // as the player's client has worked it out
    FIELDS(DefenceTeam, void, team, supporterSn, battlePower)
};

struct Locker {
    std::vector<UserCharacter> characters;
    std::vector<UserEquipItem> equipment;
    FIELDS(Locker, void, characters, equipment)
};

// The rewards of the collection book that have been taken.
struct CollectionRewards {
    std::vector<int> characters, teams;
    FIELDS(CollectionRewards, void, characters, teams)
};

struct UndergroundMonth {
    int64_t begun = 0;
    int floorId = 0;  // the last cleared one
    FIELDS(UndergroundMonth, void, begun, floorId)
};

// How far the player has come in the trials.
struct Trials {
    int towerFloorId = 0;  // the last cleared one
    UndergroundMonth underground, lastUnderground;
    std::vector<int> weeklyStages, challengeStages;  // cleared
    int challengeTicket = 0;                         // the goods that a win of the running challenge costs
    FIELDS(Trials, void, towerFloorId, underground, lastUnderground, weeklyStages, challengeStages, challengeTicket)
};

// All that the server keeps of one player, as it stands in the player's file.
struct Player {
    int64_t serial = 0;
    std::string lot;  // drawn at random: no key outlives its account, although serials come back with an old copy
    std::vector<SignIn> signIns;
    int logIns = 0;            // counts up: the tokens of earlier ones are void
    std::vector<int> coupons;  // once for each use
    ResUserInfo info;
    std::vector<UserGoods> goods;
    int64_t ticketsRefilled = 0;
    std::vector<UserBuffInfo> buffs;
    std::vector<UserBuffInfo> movedBuffs;  // as they were before a clock that was put back moved them
    std::vector<UserCharacter> characters;
    std::vector<int> collected;  // every character that the player was ever given
    CollectionRewards collectionRewards;
    std::vector<UserEquipItem> equipment;
    std::vector<PreSetInfo> presets;
    std::vector<UserSubItem> subItems;
    std::vector<AwayGameTicket> tickets;
    Locker locker;
    std::vector<UserTeam> teams;  // those that have members
    DefenceTeam leagueTeam, clubTeam;
    League league;
    std::vector<int> marks;
    std::vector<UserWorld> worlds;
    std::vector<UserStage> stages, subStoryStages;
    Trials trials;
    Friends friends;
    ClubTag clubTag;
    ClubLife clubs;
    std::vector<Support> supports;
    ResAwayGameScouterInfo scouter;
    Match match;
    ClubBattleClaims clubBattle;
    RaidState raid;
    AthleticState athletic;
    RelayState relay;
    Tasks tasks;
    Attendance attendance;
    Arbeit arbeit;
    Draws draws;
    ResSecretShopList secretShop;
    Mailbox mailbox;
    ShopState shop;
    int64_t lastSerial = 0;  // of the things it owns

    // clang-format off
    FIELDS(Player, void,
           serial, lot, signIns, logIns, coupons,
           info, goods, ticketsRefilled, buffs, movedBuffs,
           characters, collected, collectionRewards,
           equipment, presets, subItems, tickets, locker,
           teams, leagueTeam, clubTeam, league, marks,
           worlds, stages, subStoryStages, trials,
           friends, clubTag, clubs,
           supports, scouter,
           match, clubBattle,
           raid, athletic, relay,
           tasks, attendance, arbeit,
           mailbox, shop,
           draws, secretShop,
           lastSerial)
    // clang-format on

    // Made with nothing in it where there is none.
    UserGoods& purse(int goodsId);
    UserSubItem& subItem(int itemId);
    // None when the player does not have it.
    UserCharacter* character(int64_t sn);
    UserEquipItem* equipItem(int64_t sn);
    UserTeam* team(int teamNo);

    UserCharacter& addCharacter(int characterId);
    UserEquipItem& addEquipItem(int itemId);
    AwayGameTicket& addTicket(int ticketId);
    int64_t nextSerial() { return ++lastSerial; }
};

// By place, 0 for an empty one.
std::array<int64_t, 5> members(const UserTeam& team);

}  // namespace server
