/*
 * Hands out attendance rewards by mail and lists the boards now running. The daily request asks
 * once whether a new day has begun, then has stamp mail the next reward of each running board and
 * return its place. That place is kept in the player's attendance, where the next day's request
 * picks it up.
 */
#include "game/net/protocol/mission_records.h"
#include "game/tables/mission_records.h"
#include "server/periods.h"
#include "server/rewards.h"

namespace server {

namespace {

// Mails the board's next reward and answers its place; -1 when the board has no more.
int stamp(Call& call, const JAttendanceInfoData& board, int lastPlace) {
    std::vector<JAttendanceRewardData> days = call.tables.rows<JAttendanceRewardData>("JAttendanceReward");
    std::erase_if(days, [&](const JAttendanceRewardData& day) { return day.GroupId != board.GroupId; });
    int place = lastPlace + 1;
    // With 7 days and lastPlace 6, place becomes 7: a Repeat board starts again at 0, while
    // another kind has ended. The check after this one also catches a Repeat board that has no
    // rewards at all.
    if (place >= std::ssize(days) && AttendanceResetType(board.ResetType) == AttendanceResetType::Repeat) place = 0;
    if (place >= std::ssize(days)) return -1;
    const JAttendanceRewardData& day = days[place];
    mail(call, ActionType::ATTENDANCE_REWARD, board.Name, {ProductType(day.ProductType), day.ItemRewardId, day.Count});
    return place;
}

// The first one of a day stamps every board.
ResponseResult attend(Call& call, const ReqAttendanceReward&, ResAttendanceReward& reply) {
    Attendance& attendance = call.player.attendance;
    // Taken once before the loop, so that all boards of this call get the same answer.
    const bool isNewDay = renew(attendance.checked, Period::Day, call.now);
    for (const JAttendanceInfoData& board : call.tables.rows<JAttendanceInfoData>("JAttendanceInfo")) {
        if (!isRunning(board, call.now)) continue;
        AttendanceInfo& held = findOrAdd(attendance.boards, &AttendanceInfo::attendanceId, board.Id);
        const int place = isNewDay ? stamp(call, board, held.preRewardId) : -1;
        if (place >= 0) held = {.attendanceId = board.Id, .preRewardId = place, .lastReceived = call.now};
        // With 2 held, a stamp stores 3 and the reply carries 2 and 3. Without a stamp the reply
        // repeats the held entry unchanged.
        reply.attendanceList.push_back(place < 0 ? held : AttendanceInfo{board.Id, place - 1, place, call.now});
    }
    reply.lastLoginCheckTime = attendance.checked;
    return ResponseResult::OK;
}

ResponseResult choiceList(Call& call, const ReqChoiceAttendanceList&, ResChoiceAttendanceList& reply) {
    for (const auto& board : call.tables.rows<JChoiceAttendanceInfoData>("JChoiceAttendanceInfo"))
        if (isRunning(board, call.now)) reply.choiceAttendanceList.push_back({.attendanceId = board.Id});
    return ResponseResult::OK;
}

}  // namespace

void addAttendanceOperations(Operations& operations) {
    operations.add<Protocol::AttendanceReward>(attend);
    operations.add<Protocol::ChoiceAttendanceList>(choiceList);
}

}  // namespace server
