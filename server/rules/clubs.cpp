/*
 * Finds and changes clubs, each of which is stored in the record of the player who founded it.
 * Every lookup therefore goes through the players, and those that take a `Call` prefer the records
 * this call has already changed over the kept ones. Changes reach a club through its founder's
 * record. `admit` and `dismiss` alter the club's member list and the player's tag together, so
 * that the two agree.
 */
#include "server/rules/clubs.h"

#include "game/tables/mission_records.h"
#include "server/players/players.h"
#include "server/rules/periods.h"

namespace server {

namespace {

// Without this, a step late in a call would read a club as it was before the call's earlier steps.
const Player& asChanged(const Call& call, const Player& kept) {
    if (kept.serial == call.player.serial) return call.player;
    const auto changed = call.others.find(kept.serial);
    return changed == call.others.end() ? kept : changed->second;
}

const Club* foundedBy(const Player& player, std::string_view code) {
    const auto club = std::ranges::find(player.clubs.founded, code, &Club::code);
    return club == player.clubs.founded.end() ? nullptr : &*club;
}

const Player* founderOf(const Call& call, std::string_view code) {
    for (const auto& [serial, kept] : call.players->all())
        if (const Player& player = asChanged(call, kept); foundedBy(player, code)) return &player;
    return nullptr;
}

}  // namespace

std::vector<const Club*> allClubs(const Call& call) {
    std::vector<const Club*> clubs;
    for (const auto& [serial, kept] : call.players->all())
        for (const Club& club : asChanged(call, kept).clubs.founded) clubs.push_back(&club);
    return clubs;
}

const Club* findClub(const Call& call, std::string_view code) {
    const Player* founder = founderOf(call, code);
    return founder ? foundedBy(*founder, code) : nullptr;
}

// Looks at the kept records alone, without the changes of a running call.
const Club* findClub(const Players& players, std::string_view code) {
    for (const auto& [serial, player] : players.all())
        if (const Club* club = foundedBy(player, code)) return club;
    return nullptr;
}

// The club's own list decides: a tag outlasts a club whose file is damaged.
const Club* ownClub(const Call& call) {
    const Club* club = findClub(call, call.player.clubTag.code);
    return club && gradeIn(*club, call.player.serial) != GuildMemberLevel::NONE ? club : nullptr;
}

Club* changeClub(Call& call, std::string_view code) {
    const Player* founder = founderOf(call, code);
    // The search runs in the record that `change` answers, so the pointer leads to the copy that
    // may be written to.
    return founder ? findBy(call.change(founder->serial)->clubs.founded, &Club::code, std::string(code)) : nullptr;
}

// The code is taken by value because a caller may pass the one inside the club that is erased
// here.
void dissolveClub(Call& call, std::string code) {
    if (const Player* founder = founderOf(call, code))
        std::erase_if(call.change(founder->serial)->clubs.founded, [&](const Club& club) { return club.code == code; });
}

GuildMemberLevel gradeIn(const Club& club, int64_t serial) {
    const auto member = std::ranges::find(club.members, serial, &ClubMember::serial);
    return member == club.members.end() ? GuildMemberLevel::NONE : member->grade;
}

void chronicle(Tables& tables, Club& club, eGUILD_ACTION action, const Player& player, int64_t now) {
    club.history.insert(club.history.begin(), {static_cast<int>(action), player.info.name, now});
    // The newest line stands first. One line is added at a time, so dropping one from the end is
    // enough to keep the limit.
    if (std::ssize(club.history) > tables.only<T::JClubSetting>().HistoryMaxCount) club.history.pop_back();
}

void admit(Tables& tables, Club& club, Player& player, GuildMemberLevel grade, int64_t now) {
    std::erase(club.applicants, player.serial);
    // A player who is already a member gets the new grade instead of a second entry.
    findOrAdd(club.members, &ClubMember::serial, player.serial).grade = grade;
    player.clubTag = {club.code, club.name, club.mark};
    // Today's visit came before the joining, so it is credited to the login missions below.
    const bool cameToday = startOf(Period::Day, player.tasks.dayBegun) == startOf(Period::Day, now);
    for (const JClubMissionData& row : tables.rows<T::JClubMission>()) {
        // A mission whose reward was taken in an earlier club is still in the list and is found
        // again, so it doesn't start afresh.
        MissionInfo& mission = findOrAdd(player.tasks.clubMissions, &MissionInfo::missionId, row.Id);
        mission.missionType = static_cast<int>(MissionType::GUILD_WEEKLY);
        // Raises the count to 1 at most and never lowers one that is higher.
        if (row.ConditionType == "Account_Count_Login") mission.count = std::max<int>(mission.count, cameToday);
    }
    const bool founds = grade == GuildMemberLevel::OWNER;
    chronicle(tables, club, founds ? eGUILD_ACTION::GUILD_CREATE : eGUILD_ACTION::JOIN, player, now);
}

void dismiss(Tables& tables, Club& club, Player& player, eGUILD_ACTION how, int64_t now) {
    std::erase_if(club.members, [&](const ClubMember& member) { return member.serial == player.serial; });
    player.clubTag = {};
    // A reward is paid once a week, in whichever club.
    std::erase_if(player.tasks.clubMissions, [](const MissionInfo& mission) { return mission.rewardCompleted == 0; });
    player.clubs.memos.clear();
    chronicle(tables, club, how, player, now);
}

}  // namespace server
