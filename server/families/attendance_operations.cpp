/*
 * Mails daily attendance rewards, from boards stamped in a fixed order and from boards where the
 * player picks the reward. The first attend of a day stamps the running boards; later ones report
 * them unchanged. Choice boards are renewed by choiceBoards, which both choiceList and choose go
 * through. Both kinds depend on isBeingWelcomed, which holds back everything but the welcome
 * boards from a new player.
 */
#include "game/net/protocol/mission_operations.h"
#include "game/tables/mission_records.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

namespace {

// The rewards of the board's group in table order. The position in this list is the place that
// stamp and preRewardId count in, from 0.
std::vector<JAttendanceRewardData> daysOf(Call& call, const JAttendanceInfoData& board) {
    std::vector<JAttendanceRewardData> days = call.tables.rows<T::JAttendanceReward>();
    std::erase_if(days, [&](const JAttendanceRewardData& day) { return day.GroupId != board.GroupId; });
    return days;
}

bool isWelcome(const JAttendanceInfoData& board) {
    return AttendanceResetType(board.ResetType) == AttendanceResetType::Once;
}

// The boards that are filled once greet a new player alone; the others begin when those are full. Whoever has begun one
// of the others is new no more, also when an event brings another board to be filled once.
bool isBeingWelcomed(Call& call) {
    bool isWelcomed = false;
    for (const JAttendanceInfoData& board : call.tables.rows<T::JAttendanceInfo>()) {
        const AttendanceInfo* held = findBy(call.player.attendance.boards, &AttendanceInfo::attendanceId, board.Id);
        // preRewardId is the place of the last reward, so the number of stamps is one higher. On a
        // board of 7 days, place 5 means 6 stamps and a welcome still going on; place 6 means it
        // is full.
        const int stamps = held ? held->preRewardId + 1 : 0;
        if (!isWelcome(board) && stamps > 0) return false;
        isWelcomed |= isWelcome(board) && isRunning(board, call.now) && stamps < std::ssize(daysOf(call, board));
    }
    return isWelcomed;
}

// Mails the board's next reward and answers its place; -1 when the board has no more.
int stamp(Call& call, const JAttendanceInfoData& board, int lastPlace) {
    const std::vector<JAttendanceRewardData> days = daysOf(call, board);
    int place = lastPlace + 1;
    // After place 6 of 7 days the next place is 7: a repeating board returns to 0, another one
    // ends with -1. The second test also catches a board without any days, where place 0 is
    // already out of range.
    if (place >= std::ssize(days) && AttendanceResetType(board.ResetType) == AttendanceResetType::Repeat) place = 0;
    if (place >= std::ssize(days)) return -1;
    const JAttendanceRewardData& day = days[place];
    mail(call, ActionType::ATTENDANCE_REWARD, board.Name, {ProductType(day.ProductType), day.ItemRewardId, day.Count});
    return place;
}

// The first one of a day stamps every board.
ResponseResult attend(Call& call, const ReqAttendanceReward&, ResAttendanceReward& reply) {
    Attendance& attendance = call.player.attendance;
    // Both are settled before the loop. The stamp that fills the last welcome board therefore does
    // not open the other boards within the same request.
    const bool isNewDay = renew(attendance.checked, Period::Day, call.now), isNew = isBeingWelcomed(call);
    for (const JAttendanceInfoData& board : call.tables.rows<T::JAttendanceInfo>()) {
        if (!isRunning(board, call.now) || (isNew && !isWelcome(board))) continue;
        // The reference points into the boards and holds until the next findOrAdd, so it is used
        // within this round alone.
        AttendanceInfo& held = findOrAdd(attendance.boards, &AttendanceInfo::attendanceId, board.Id);
        const int place = isNewDay ? stamp(call, board, held.preRewardId) : -1;
        if (place >= 0) held = {.attendanceId = board.Id, .preRewardId = place, .lastReceived = call.now};
        // The answer to a new stamp differs from the stored record: it shows the step, for example
        // 2 and 3, where the record already has 3 as its last place.
        reply.attendanceList.push_back(place < 0 ? held : AttendanceInfo{board.Id, place - 1, place, call.now});
    }
    reply.lastLoginCheckTime = attendance.checked;
    return ResponseResult::OK;
}

// Those that the player may choose from. Each day brings a new choice, and a new count behind a bonus.
std::vector<JChoiceAttendanceInfoData> choiceBoards(Call& call) {
    // Returns before the renewal, so a player still being welcomed leaves the choice records
    // untouched.
    if (isBeingWelcomed(call)) return {};
    std::vector<JChoiceAttendanceInfoData> boards = call.tables.rows<T::JChoiceAttendanceInfo>();
    std::erase_if(boards, [&](const JChoiceAttendanceInfoData& board) { return !isRunning(board, call.now); });
    Attendance& attendance = call.player.attendance;
    if (!renew(attendance.choicesBegun, Period::Day, call.now)) return boards;
    for (ChoiceAttendance& held : attendance.choices) {
        const auto* board = findBy(boards, &JChoiceAttendanceInfoData::GroupId, held.attendanceId);
        // 0 stands for no choice made today. A full count is cleared the day after its bonus: with
        // a maximum of 5, the fifth choice leaves 5 to be seen that day, and the next day begins
        // at 0.
        held.lastRewardId = 0;
        if (board && held.attendanceCount >= board->BonusRewardMaxCount) held.attendanceCount = 0;
    }
    return boards;
}

// Records are kept under the board's GroupId, not its row id, and the other lookups of choice
// boards compare the same field.
ChoiceAttendance& recordOf(Call& call, const JChoiceAttendanceInfoData& board) {
    return findOrAdd(call.player.attendance.choices, &ChoiceAttendance::attendanceId, board.GroupId);
}

ResponseResult choiceList(Call& call, const ReqChoiceAttendanceList&, ResChoiceAttendanceList& reply) {
    for (const auto& board : choiceBoards(call)) reply.choiceAttendanceList.push_back(recordOf(call, board));
    return ResponseResult::OK;
}

ResponseResult choose(Call& call, const ReqChoiceAttendanceReward& request, ResChoiceAttendanceReward& reply) {
    std::vector<JChoiceAttendanceInfoData> boards = choiceBoards(call);
    const auto* board = findBy(boards, &JChoiceAttendanceInfoData::GroupId, request.attendanceId);
    const auto& choices = call.tables.rows<T::JChoiceAttendanceReward>();
    // The reward must belong to the requested group, so an id from another board's rewards is not
    // accepted.
    const auto choice = std::ranges::find_if(choices, [&](const JChoiceAttendanceRewardData& row) {
        return row.GroupId == request.attendanceId && row.Id == request.rewardId;
    });
    if (!board || choice == choices.end()) return ResponseResult::NOT_FOUND_CHOICE_ATTENDANCE;
    ChoiceAttendance& held = recordOf(call, *board);
    // Marks the day's choice and tests the former one in a single step, before anything is mailed.
    if (std::exchange(held.lastRewardId, choice->Id) != 0) return ResponseResult::ALEARDY_RECEIVED_ATTENDANCE;

    const auto send = [&](int type, int id, int count) {
        mail(call, ActionType::ATTENDANCE_REWARD, board->Name, {ProductType(type), id, count});
    };
    send(choice->ProductType, choice->ItemRewardId, choice->Count);
    // Tests for equality after counting, so the bonus comes with the one choice that goes from 4
    // to 5 of 5.
    reply.recieveBonus = ++held.attendanceCount == board->BonusRewardMaxCount;
    if (reply.recieveBonus) send(board->BonusRewardProductType, board->BonusRewardItemId, board->BonusRewardCount);
    reply.choiceAttendance = held;
    return ResponseResult::OK;
}

}  // namespace

// Listing the choices is a changing operation too: it can renew the day and add missing records.
void addAttendanceOperations(Operations& operations) {
    operations.add<Protocol::AttendanceReward>(attend);
    operations.add<Protocol::ChoiceAttendanceList>(choiceList);
    operations.add<Protocol::ChoiceAttendanceReward>(choose);
}

}  // namespace server
