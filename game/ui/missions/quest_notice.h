#pragma once

#include <deque>
#include <vector>

#include "game/account/areas/guide_mission.h"
#include "game/app/common/singletons.h"
#include "game/net/protocol/mission_records.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace zorvane {

// A notice brings its own camera, so that it is seen in every scene. It takes no touches and removes itself.
class ToolTipNotice : public engine::Component {
    FIELDS(ToolTipNotice, engine::Component, m_LbTitle, m_LbDesc)
public:
    static constexpr float kSeconds = 3;  // however fast a match goes

    void started() override { run(CoLeave()); }

protected:
    engine::Ref<engine::Label> m_LbTitle, m_LbDesc;

private:
    engine::Routine CoLeave();
};

class ToolTipQuestInfo : public ToolTipNotice {
    FIELDS(ToolTipQuestInfo, ToolTipNotice, m_Icon)
public:
    void SetInfo(const Quest& q);

private:
    engine::Ref<engine::Sprite> m_Icon;
};

class ToolTipGuideMissionInfo : public ToolTipNotice {
    FIELDS(ToolTipGuideMissionInfo, ToolTipNotice)
public:
    void SetInfo(const GuideMission& gm);
};

// Announces the quest steps and guide missions that were reached, one after another, wherever the player is.
class QuestNotice : public zvSingleTon<QuestNotice> {
    FIELDS(QuestNotice, zvSingleTon<QuestNotice>)
public:
    void Init() override;

    // Not for a step that a new character has reached, which would give a draw away, nor for one that is queued.
    void AddQuestComplete(const Quest& q);
    void AddQuestComplete(const GuideMission& gm);
    void Create(const Quest& q);
    void Create(const GuideMission& gm);

    // Queued or showing, the oldest first.
    std::deque<Quest> questList;
    std::deque<GuideMission> guideList;

private:
    template <class Reached>
    engine::Routine CoNotice(std::deque<Reached>* list);
    engine::Routine CoQueue();
    void enqueue(engine::Routine notice);

    std::deque<engine::Routine> questQue;
    engine::RoutineSlot enumerator;
};

}  // namespace zorvane
