/*
 * Tells from the list of jobs which characters are away and whether a job is done. Each job has
 * four places that hold the serials of characters.
 */
#include "game/account/areas/user_data_arbeit.h"

#include "engine/base/lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"

namespace zorvane {

namespace {

constexpr int working = 1, finished = 2;

// A serial of 0 stands for an empty place.
std::array<int64_t, 4> places(const ArbeitInfo& job) { return {job.place1, job.place2, job.place3, job.place4}; }

}  // namespace

void UserData_Arbeit::SetArbeitInfo(const ArbeitInfo& info) {
    const auto held = std::ranges::find(ArbeitInfoList, info.index, &ArbeitInfo::index);
    if (held != ArbeitInfoList.end()) *held = info;
}

UserCharacters UserData_Arbeit::GetWorkingChar() const {
    UserCharacters characters;
    // Empty places and serials that the account finds no character for are left out, so the result
    // holds no null.
    for (const ArbeitInfo& job : ArbeitInfoList)
        for (const int64_t serial : places(job))
            if (UserCharacterPtr character = serial ? account().userData.GetUserCharacter(serial) : nullptr)
                characters.push_back(std::move(character));
    return characters;
}

// Expects a real serial, because 0 would match an empty place.
bool UserData_Arbeit::IsArbeitChar(int64_t serial) const {
    return std::ranges::any_of(ArbeitInfoList, [&](const ArbeitInfo& job) {
        const auto taken = places(job);
        return engine::contains(taken, serial);
    });
}

bool UserData_Arbeit::isArbeitComplete() const {
    const int64_t now = serverNow().count;
    return std::ranges::any_of(ArbeitInfoList, [&](const ArbeitInfo& job) {
        // A working job counts as done once its end time has passed, even while its status still
        // says working.
        return job.status == finished || (job.status == working && job.endTime < now);
    });
}

}  // namespace zorvane
