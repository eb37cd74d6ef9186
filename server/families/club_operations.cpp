/*
 * Runs the life of a club: finding, founding and joining one, its members and grades, missions and
 * memos. Requests that need membership or a grade are registered through addFor, which judges the
 * player first, so their handlers use the player's club without a check. Changes go to the club
 * obtained from changeClub, mostly after drawBattles, while plain lookups read it as const.
 * Newcomers enter through welcome, whether they join at once, are accepted, found the club or are
 * let in by an owner that nobody plays.
 */
#include <set>

#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "game/net/protocol/club_operations.h"
#include "game/net/protocol/name_characters.h"
#include "game/tables/settings_records.h"
#include "server/players/sample_players.h"
#include "server/rules/club_battles.h"
#include "server/rules/clubs.h"
#include "server/rules/goods.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "server/rules/supporters.h"
#include "server/rules/tasks.h"

namespace server {

namespace {

using enum ResponseResult;
using enum GuildMemberLevel;

// The text limit is counted in characters, not bytes, and holds for the intro, the notice and
// memos.
constexpr size_t kLongestName = 10, kLongestText = 100;
constexpr int64_t kRestAfterLeaving = 24 * engine::oneHour.count;
constexpr int64_t kSampleAnswersAfter = 10 * engine::oneMinute.count;

const JClubSettingData& settings(Call& call) { return call.tables.only<T::JClubSetting>(); }
const std::vector<JClubLevelData>& levels(Call& call) { return call.tables.rows<T::JClubLevel>(); }

// A club has the default places plus the additions of all levels up to its own. With a default of
// 20 and additions of 0, 2 and 3 for levels 1 to 3, a club of level 2 is full at 22 members.
bool isFull(Call& call, const Club& club) {
    int places = settings(call).DefaultClubMemberCount;
    for (const JClubLevelData& row : levels(call))
        if (row.CurrentLv <= club.level) places += row.AddMaxMember;
    return std::ssize(club.members) >= places;
}

bool hasApplied(const Club& club, int64_t serial) { return engine::contains(club.applicants, serial); }

// Searches the waiting lists of all clubs, as the player's own data holds only the time of the
// application. judgeNewcomer refuses a second application, so the first hit is the one that
// counts.
const Club* appliedTo(const Call& call) {
    for (const Club* club : allClubs(call))
        if (hasApplied(*club, call.player.serial)) return club;
    return nullptr;
}

// Whether the player is in a club, with that grade at least.
ResponseResult judgeGrade(const Call& call, GuildMemberLevel least) {
    // The comparison needs the grades to rise in value from NONE to OWNER.
    const Club* club = ownClub(call);
    return !club ? I_DONT_HAVE_A_GUILD : gradeIn(*club, call.player.serial) < least ? GUILD_UNAUTHORIZED : OK;
}

// Wraps a handler so that it runs only for members of the given grade or above. The handler is a
// template argument, so the lambda captures nothing. Handlers that dereference ownClub or call
// changeOwnClub must be registered this way, or a player without a club leads them to a null
// pointer.
template <Protocol protocol, GuildMemberLevel least, auto function>
void addFor(Operations& operations) {
    operations.add<protocol>([](Call& call, const auto& request, auto& reply) {
        const ResponseResult judged = judgeGrade(call, least);
        return judged != OK ? judged : function(call, request, reply);
    });
}

// Only for players who are known to be in a club: the result of changeClub is dereferenced as it
// comes.
Club& changeOwnClub(Call& call) {
    drawBattles(call);
    return *changeClub(call, call.player.clubTag.code);
}

// The notice is for members alone.
GuildInfo infoOf(const Call& call, const Club& club) {
    // The leader's name stays empty if the club has no owner in its list or the owner's player
    // cannot be found.
    const auto owner = std::ranges::find(club.members, OWNER, &ClubMember::grade);
    const Player* leader = owner == club.members.end() ? nullptr : call.players->find(owner->serial);
    return {.name = club.name,
            .intro = club.intro,
            .notice = gradeIn(club, call.player.serial) == GuildMemberLevel::NONE ? "" : club.notice,
            .guildCode = club.code,
            .joinType = club.joinType,
            .mark = club.mark,
            .level = club.level,
            .exp = club.exp,
            .leaderName = leader ? leader->info.name : "",
            .memberCount = static_cast<int>(club.members.size())};
}

// The missions are sent after admit, so that the player hears the list as it stands once they are
// a member. The player may be someone other than the caller, as when an application is accepted,
// so the message goes out by serial.
void welcome(Call& call, Club& club, Player& player, GuildMemberLevel grade) {
    admit(call.tables, club, player, grade, call.now);
    call.tell(player.serial, EventCode::InformGuildMissionList, ResMissionList{player.tasks.clubMissions});
}

// An owner that nobody plays takes whoever has waited a while, as far as there is room.
void hearFromSampleOwner(Call& call) {
    const Club* club = appliedTo(call);
    // No timer is involved: the answer is worked out when the applicant next asks for the club's
    // info, at least ten minutes after applying. While the club is full, the application simply
    // keeps waiting.
    if (!club || isFull(call, *club) || call.now - call.player.clubs.applied < kSampleAnswersAfter) return;
    const auto owner = std::ranges::find(club->members, OWNER, &ClubMember::grade);
    if (owner == club->members.end() || !answersByItself(call, owner->serial)) return;
    // The code is copied because the club is looked up again after drawBattles, and the old
    // pointer is not used past this point.
    const std::string code = club->code;
    drawBattles(call);
    welcome(call, *changeClub(call, code), call.player, NORMAL);
}

ResponseResult clubInfo(Call& call, const ReqGuildInfo&, ResGuildInfo& reply) {
    // Comes first, so that a player who is let in by this call already sees the club in the same
    // reply.
    hearFromSampleOwner(call);
    if (!ownClub(call)) return OK;
    drawBattles(call);
    // The club is looked up anew rather than kept from the check above, since drawBattles ran in
    // between.
    reply.guildInfo = infoOf(call, *ownClub(call));
    reply.canReceiveMatchReward = weekToReward(call).has_value();
    return OK;
}

ResponseResult recommend(Call& call, const ReqGuildRecommendList& request, ResGuildRecommendList& reply) {
    using enum GuildSearchCondition;
    const auto wanted = GuildSearchCondition(request.joinTypeCondId);
    std::vector<GuildInfo>& list = reply.guildList;
    for (const Club* club : allClubs(call)) {
        const auto size = std::ssize(club->members);
        // Each kind of club is ruled out by one condition only: joinType 0 by
        // JOIN_TYPE_NEEDACCEPT, other types by JOIN_TYPE_NONE. A further value of the condition
        // lets both kinds through.
        const bool joinFits = wanted != (club->joinType == 0 ? JOIN_TYPE_NEEDACCEPT : JOIN_TYPE_NONE);
        if (joinFits && size >= request.minMemberCount && size <= request.maxMemberCount)
            list.push_back(infoOf(call, *club));
    }
    // Takes out clubs at random until the list is short enough, so the choice varies between calls
    // while the rest keep their order. A list within the limit is left whole.
    while (std::ssize(list) > settings(call).RecommendClubCount)
        list.erase(list.begin() + call.random.whole(0, static_cast<int>(list.size())));
    return OK;
}

ResponseResult search(Call& call, const ReqGuildSearch& request, ResGuildSearch& reply) {
    // An unknown code is answered with OK and an empty list.
    if (const Club* club = findClub(call, request.guildCode)) reply.guildList = {infoOf(call, *club)};
    return OK;
}

// Shared by join and create: the player must have no club and no open application, and a full day
// must have passed since they left the last club.
ResponseResult judgeNewcomer(const Call& call) {
    if (ownClub(call)) return ALREADY_HAVE_GUILD;
    if (appliedTo(call)) return ALREADY_REQUEST_GUILD;
    return call.now - call.player.clubs.left < kRestAfterLeaving ? LESS_THAN_ONE_DAY_AFTER_EXIT : OK;
}

ResponseResult join(Call& call, const ReqGuildJoinRequest& request, ResEmpty&) {
    if (const ResponseResult judged = judgeNewcomer(call); judged != OK) return judged;
    drawBattles(call);
    Club* club = changeClub(call, request.guildCode);
    if (!club) return NOT_EXIST_GUILD;
    if (isFull(call, *club)) return MAX_GUILD_MEMBER;
    // Types other than NEEDACCEPT let the player in at once, without passing through the waiting
    // list.
    if (GuildJoinType(club->joinType) != GuildJoinType::NEEDACCEPT) {
        welcome(call, *club, call.player, NORMAL);
        return OK;
    }
    // The waiting list has a limit of its own, but the client gets the same answer as for a full
    // club.
    if (std::ssize(club->applicants) >= settings(call).JoinRequestMaxCount) return MAX_GUILD_MEMBER;
    club->applicants.push_back(call.player.serial);
    // hearFromSampleOwner counts its waiting time from here.
    call.player.clubs.applied = call.now;
    return OK;
}

ResponseResult requestInfo(Call& call, const ReqGuildRequestInfo&, ResGuildRequestInfo& reply) {
    if (const Club* club = appliedTo(call)) reply.guildInfo = infoOf(call, *club);
    return OK;
}

ResponseResult cancelRequest(Call& call, const ReqGuildCancelRequest&, ResEmpty&) {
    const Club* club = appliedTo(call);
    if (!club) return NOT_EXIST_REQUEST_GUILD;
    // appliedTo gives a const club, so it is fetched again for the change.
    std::erase(changeClub(call, club->code)->applicants, call.player.serial);
    return OK;
}

// Serves both create and update, whose requests share these fields. All checks come before the
// first assignment, so a refused form leaves the club as it was.
template <class Form>
ResponseResult fillIn(Call& call, Club& club, const Form& form) {
    // The larger of the two counts decides, so one comparison covers both texts.
    if (std::max(engine::characterCount(form.intro), engine::characterCount(form.notice)) > kLongestText)
        return TOO_LONG_STRING_LENTH;
    // A number that names no GuildJoinType has an empty name, which is how it is recognised.
    if (engine::enumName(GuildJoinType(form.joinType)).empty() || !call.tables.find<T::JClubMark>(form.mark))
        return INVALID_PACKET_DATA;
    club.intro = form.intro;
    club.notice = form.notice;
    club.joinType = form.joinType;
    club.mark = form.mark;
    return OK;
}

// Matches a forbidden word anywhere in the text, regardless of case: a row with "bad" also rules
// out "Badger". Empty rows are skipped, because an empty string is found in every text and would
// forbid all names.
bool hasForbiddenWord(Call& call, std::string_view text) {
    const std::string lower = engine::lowerCase(text);
    return std::ranges::any_of(call.tables.rows<T::JStringFilter>(), [&](const JStringFilterData& row) {
        return !row.Texts.empty() && lower.find(engine::lowerCase(row.Texts)) != lower.npos;
    });
}

// No blank, mark or letter of another alphabet lets one club pass for another.
bool hasForbiddenCharacter(std::string_view name) {
    // nextCharacter moves at forward by a whole character, so the loop has no step of its own and
    // never stops inside a character of several bytes.
    for (size_t at = 0; at < name.size();)
        if (!isNameCharacter(engine::nextCharacter(name, at))) return true;
    return false;
}

ResponseResult create(Call& call, const ReqGuildCreate& request, ResGuildCreate& reply) {
    // Blanks around the name are cut off first, so they count neither towards its length nor as a
    // difference from another club's name.
    Club club{.name = std::string(engine::trimmed(request.name))};
    // All three checks run before the loop starts, and the first failure in this order is the
    // answer. fillIn may already have written by then, but only to the local club.
    for (const ResponseResult judged :
         {judgeNewcomer(call), judgeName(club.name, kLongestName), fillIn(call, club, request)})
        if (judged != OK) return judged;
    if (hasForbiddenCharacter(club.name) || hasForbiddenWord(call, club.name)) return INVALID_PACKET_DATA;
    // Names that differ only in case count as the same.
    for (const Club* other : allClubs(call))
        if (engine::equalIgnoringCase(other->name, club.name)) return EXIST_GUILD_NAME;
    // Draws codes until one is free, so findClub can rely on a code meaning one club.
    do club.code = std::to_string(call.random.whole(2'000'000, 10'000'000));
    while (findClub(call, club.code));
    // The club is stored with its founder, and welcome works on the stored element, not on the
    // local one that was moved from.
    welcome(call, call.player.clubs.founded.emplace_back(std::move(club)), call.player, OWNER);
    return pay(call, settings(call).ClubCreateGoodsId, settings(call).ClubCreateGoodsCount, reply.updateGoodsList);
}

ResponseResult update(Call& call, const ReqGuildUpdate& request, ResEmpty&) {
    Club& club = changeOwnClub(call);
    const ResponseResult result = fillIn(call, club, request);
    // Players carry a copy of the mark in their clubTag, which must follow the club's. After a
    // refused form the mark is unchanged, so the loop writes the old value again.
    for (const ClubMember& member : club.members)
        if (Player* player = call.change(member.serial)) player->clubTag.mark = club.mark;
    return result;
}

ResponseResult memberList(Call& call, const ReqGuildMemberList&, ResGuildMemberList& reply) {
    // Each member is a copy on purpose: last week's points are set to zero for display only, and
    // the stored ones wait for missionReward.
    for (ClubMember member : ownClub(call)->members) {
        const Player* player = call.players->find(member.serial);
        if (!player) continue;
        if (renew(member.weekBegun, Period::Week, call.now)) member.weekPoints = 0;
        const FriendInfo seen = friendInfoOf(call, *player);
        reply.memberList.push_back({member.serial, seen.name, seen.level, seen.mainCharacterID, seen.transcendGrade,
                                    seen.awaken, static_cast<int>(member.grade), seen.loginTime, member.points,
                                    member.weekPoints, player->clubTeam.battlePower});
        // The caller's entry is sent twice, in the list and on its own.
        if (member.serial == call.player.serial) reply.myMemberInfo = reply.memberList.back();
    }
    return OK;
}

ResponseResult requestList(Call& call, const ReqGuildRequestList&, ResGuildRequestList& reply) {
    for (const int64_t serial : ownClub(call)->applicants)
        if (const Player* player = call.players->find(serial)) {
            const FriendInfo seen = friendInfoOf(call, *player);
            reply.requestList.push_back({seen.friendCode, serial, seen.name, seen.level, seen.loginTime,
                                         seen.mainCharacterID, seen.transcendGrade, seen.awaken});
        }
    return OK;
}

ResponseResult accept(Call& call, const ReqGuildAcceptRequest& request, ResEmpty&) {
    Club& club = changeOwnClub(call);
    // The player is fetched for change only if they have applied here, so a wrong serial touches
    // nobody.
    Player* applicant = hasApplied(club, request.targetUserSn) ? call.change(request.targetUserSn) : nullptr;
    if (!applicant) return NOT_EXIST_REQUEST_GUILD;
    if (isFull(call, club)) return MAX_GUILD_MEMBER;
    welcome(call, club, *applicant, NORMAL);
    return OK;
}

ResponseResult reject(Call& call, const ReqGuildRejectRequest& request, ResEmpty&) {
    // std::erase returns how many entries it removed, and none means that there was no such
    // application.
    return std::erase(changeOwnClub(call).applicants, request.targetUserSn) ? OK : NOT_EXIST_REQUEST_GUILD;
}

// The owner goes last, and the club with them.
ResponseResult leave(Call& call, const ReqGuildLeft&, ResEmpty&) {
    Club& club = changeOwnClub(call);
    // An owner with members left must first hand the club over through assign.
    if (gradeIn(club, call.player.serial) == OWNER && club.members.size() > 1) return NOT_LEFT_GUILD_REMAIN_MEMBER;
    if (isInBattle(club, call.now)) return CAN_NOT_KICK_OR_LEFT_IN_BATTLE;
    dismiss(call.tables, club, call.player, eGUILD_ACTION::LEFT, call.now);
    // Starts the day of rest that judgeNewcomer checks.
    call.player.clubs.left = call.now;
    if (club.members.empty()) dissolveClub(call, club.code);
    return OK;
}

ResponseResult kick(Call& call, const ReqGuildKick& request, ResEmpty&) {
    Club& club = changeOwnClub(call);
    const GuildMemberLevel grade = gradeIn(club, request.targetUserSn);
    Player* member = grade == GuildMemberLevel::NONE ? nullptr : call.change(request.targetUserSn);
    if (!member) return TARGET_USER_NOT_GUILD_MEMBER;
    // The member must stand below the caller: a sub-owner can remove ordinary members but no other
    // sub-owner, and nobody can remove themselves or the owner.
    if (grade >= gradeIn(club, call.player.serial)) return GUILD_UNAUTHORIZED;
    if (isInBattle(club, call.now)) return CAN_NOT_KICK_OR_LEFT_IN_BATTLE;
    dismiss(call.tables, club, *member, eGUILD_ACTION::KICK, call.now);
    return OK;
}

ResponseResult assign(Call& call, const ReqGuildAssignMember& request, ResEmpty&) {
    using enum eGUILD_ACTION;
    Club& club = changeOwnClub(call);
    const auto grade = GuildMemberLevel(request.memberLevel);
    ClubMember* member = findBy(club.members, &ClubMember::serial, request.targetUserSn);
    const Player* player = call.players->find(request.targetUserSn);
    if (!member || !player) return TARGET_USER_NOT_GUILD_MEMBER;
    // The grade comes from the request as a bare number, so values outside the grades are refused
    // here. The owner's grade cannot be changed directly; it passes on only when another member is
    // made owner.
    if (grade < NORMAL || grade > OWNER || member->grade == OWNER || member->grade == grade)
        return INVALID_GUILD_AUTHORIZED;
    // The member is not yet among those counted, as an equal grade was refused above. With a limit
    // of 2 and two sub-owners, a third is turned down.
    if (grade == SUB_OWNER &&
        std::ranges::count(club.members, grade, &ClubMember::grade) >= settings(call).SubOwnerCount)
        return MAX_SUB_OWNER_COUNT;
    // The caller is the owner, as addFor has checked, and steps down in the same request, so the
    // club keeps exactly one.
    if (grade == OWNER) findBy(club.members, &ClubMember::serial, call.player.serial)->grade = NORMAL;
    member->grade = grade;
    // What remains after the first two cases is a step down, since a member who already had the
    // grade was refused.
    const eGUILD_ACTION action = grade == OWNER       ? PROMOTE_OWNER
                                 : grade == SUB_OWNER ? PROMOTE_SUB_OWNER
                                                      : DEMOTE_NORMAL;
    chronicle(call.tables, club, action, *player, call.now);
    return OK;
}

ResponseResult history(Call& call, const ReqGuildHistory&, ResGuildHistory& reply) {
    reply.histories = ownClub(call)->history;
    return OK;
}

ResponseResult missionList(Call& call, const ReqGuildMissionList&, ResGuildMissionList& reply) {
    // Registered without a grade, so a player outside a club gets OK and an empty list.
    if (ownClub(call)) reply.missionList = call.player.tasks.clubMissions;
    return OK;
}

ResponseResult missionReward(Call& call, const ReqGuildMissionReward& request, ResGuildMissionReward& reply) {
    MissionInfo* mission = findBy(call.player.tasks.clubMissions, &MissionInfo::missionId, request.missionId);
    const auto* row = call.tables.find<T::JClubMission>(request.missionId);
    if (!mission || !row) return NOT_FIND_USER_MISSION;
    if (mission->rewardCompleted != 0) return ALREADY_GET_MISSION_REWARD;
    if (mission->count < row->Count) return UNDER_COUNT_MISSION_REWARD;
    // Marked before the reward is given, so a repeated request stops at the check above.
    mission->rewardCompleted = 1;
    give(call, rewardsOf(*row), reply.rewardDatabase);

    Club& club = changeOwnClub(call);
    reply.guildExp = club.exp += row->ClubEXP;
    const int highest = static_cast<int>(levels(call).size());
    // RequireExp is the step from one level to the next, so the sums are compared with the club's
    // total. With steps of 100 and 200, 250 points pass the first sum but not the second, 300, and
    // give level 2. The rows must be in order of level, and the last one cannot lead beyond the
    // highest level.
    for (int needed = 0; const JClubLevelData& level : levels(call))
        if (needed += level.RequireExp; club.exp >= needed) club.level = std::min(level.CurrentLv + 1, highest);
    reply.guildLevel = club.level;
    ClubMember& member = *findBy(club.members, &ClubMember::serial, call.player.serial);
    // The week must turn before the new points are added, or they would be put on top of last
    // week's.
    if (renew(member.weekBegun, Period::Week, call.now)) member.weekPoints = 0;
    reply.memberTotalPoint = member.points += row->ClubEXP;
    reply.memberWeekPoint = member.weekPoints += row->ClubEXP;
    return OK;
}

ResponseResult memoList(Call& call, const ReqGuildMemoList&, ResGuildMemoList& reply) {
    ClubLife& own = call.player.clubs;
    // The exchange hands out the old mark and moves it to the newest memo. With 3 read and 5 the
    // latest, the reply says 3, so memos 4 and 5 are new, and the next call says 5.
    reply = {own.memos, std::exchange(own.lastMemoRead, own.lastMemo)};
    return OK;
}

ResponseResult sendMemo(Call& call, const ReqGuildMemoSend& request, ResEmpty&) {
    const std::vector<int64_t>& targets = request.targetUserSnList;
    if (request.message.empty() || targets.empty()) return INVALID_PACKET_DATA;
    if (engine::characterCount(request.message) > kLongestText) return TOO_LONG_STRING_LENTH;
    const Club& club = *ownClub(call);
    // The set drops repeated serials, so a reader named twice gets the memo once.
    for (const int64_t serial : std::set(targets.begin(), targets.end())) {
        Player* reader = gradeIn(club, serial) == GuildMemberLevel::NONE ? nullptr : call.change(serial);
        if (!reader) return TARGET_USER_NOT_GUILD_MEMBER;
        std::vector<UserMemo>& memos = reader->clubs.memos;
        // Memos stand newest first. Each reader has a counter of their own that goes on rising
        // after deletions, so a number is not given out twice and deleteMemos can rely on it.
        memos.insert(memos.begin(), {++reader->clubs.lastMemo, call.player.serial, call.player.info.name,
                                     static_cast<int>(gradeIn(club, call.player.serial)), request.message, call.now});
        // One memo came in, so dropping one, the oldest at the end, is enough to keep the limit.
        if (std::ssize(memos) > settings(call).ShowMessageMaxCount) memos.pop_back();
    }
    return OK;
}

ResponseResult deleteMemos(Call& call, const ReqGuildMemoDelete& request, ResEmpty&) {
    // Numbers that match no memo are ignored, so deleting twice does no harm.
    std::erase_if(call.player.clubs.memos,
                  [&](const UserMemo& memo) { return engine::contains(request.targetMemoSeqList, memo.memoSeq); });
    return OK;
}

}  // namespace

// Requests registered with add must cope with a player who has no club; those under addFor name
// the lowest grade that may send them.
void addClubOperations(Operations& operations) {
    operations.add<Protocol::GuildInfo>(clubInfo);
    operations.add<Protocol::GuildRecommendList>(recommend);
    operations.add<Protocol::GuildSearch>(search);
    operations.add<Protocol::GuildJoinRequest>(join);
    operations.add<Protocol::GuildRequestInfo>(requestInfo);
    operations.add<Protocol::GuildCancelRequest>(cancelRequest);
    operations.add<Protocol::GuildCreate>(create);
    operations.add<Protocol::GuildMissionList>(missionList);
    addFor<Protocol::GuildMemberList, NORMAL, memberList>(operations);
    addFor<Protocol::GuildHistory, NORMAL, history>(operations);
    addFor<Protocol::GuildLeft, NORMAL, leave>(operations);
    addFor<Protocol::GuildMissionReward, NORMAL, missionReward>(operations);
    addFor<Protocol::GuildMemoList, NORMAL, memoList>(operations);
    addFor<Protocol::GuildMemoSend, NORMAL, sendMemo>(operations);
    addFor<Protocol::GuildMemoDelete, NORMAL, deleteMemos>(operations);
    addFor<Protocol::GuildRequestList, SUB_OWNER, requestList>(operations);
    addFor<Protocol::GuildAcceptRequest, SUB_OWNER, accept>(operations);
    addFor<Protocol::GuildRejectRequest, SUB_OWNER, reject>(operations);
    addFor<Protocol::GuildKick, SUB_OWNER, kick>(operations);
    addFor<Protocol::GuildUpdate, OWNER, update>(operations);
    addFor<Protocol::GuildAssignMember, OWNER, assign>(operations);
}

}  // namespace server
