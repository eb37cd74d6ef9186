#pragma once

#include "engine/base/format.h"
#include "game/account/areas/guide_mission.h"
#include "game/app/singletons.h"
#include "game/net/protocol/mission_records.h"

namespace zorvane {

// Shows nothing yet: what is complete is written to the log.
class QuestNotice : public zvSingleTon<QuestNotice> {
    FIELDS(QuestNotice, zvSingleTon<QuestNotice>)
public:
    void AddQuestComplete(const Quest& quest) { engine::logInfo(engine::format("quest complete {0}", quest.id)); }
    void AddQuestComplete(const GuideMission& mission) {
        engine::logInfo(engine::format("guide mission complete {0}", mission.ID));
    }
};

}  // namespace zorvane
