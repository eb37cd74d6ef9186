#pragma once

// What several screens of the part-time jobs show alike.

#include "engine/widgets/basic_widgets.h"
#include "game/ui/missions/arbeit/arbeit_rules.h"

namespace engine {
class Animator;
}

namespace zorvane {

class RewardThumbnail;

// The facts of a job, as far as its layout has widgets for them.
class ArbeitFacts : public engine::Component {
    FIELDS(ArbeitFacts, engine::Component, m_SpIcon, m_SpStar, m_LbTitle, m_LbClient, m_LbDesc, m_LbTimeValue,
           m_LbPersonnelValue, m_LbReliabilityValue, m_LbExp, m_Reward)
public:
    void Show(const ArbeitJob& job);

private:
    void SetLabel(const ArbeitJob& job);
    void UpdateTime(const ArbeitJob& job) { setText(m_LbTimeValue, job.durationText()); }
    void UpdateReward(const ArbeitJob& job);
    void SetRewardThumbnail(const ArbeitJob& job);

    engine::Ref<engine::Sprite> m_SpIcon, m_SpStar;
    engine::Ref<engine::Label> m_LbTitle, m_LbClient, m_LbDesc, m_LbTimeValue, m_LbPersonnelValue;
    engine::Ref<engine::Label> m_LbReliabilityValue, m_LbExp;  // its experience, in short and in words
    engine::Ref<RewardThumbnail> m_Reward;
};

// Counts a job down by the server's clock, while it is in sight.
class ArbeitTimeBar : public engine::Component {
    FIELDS(ArbeitTimeBar, engine::Component, m_SliderTime, m_LbTime)
public:
    // In place of the job before. `ended` runs within the call for one that is over.
    void Run(const ArbeitJob& job, engine::Action<> ended = {});

private:
    engine::Routine TimerText(engine::Ticks end, int seconds, engine::Action<> ended);

    engine::Ref<engine::Progress> m_SliderTime;
    engine::Ref<engine::Label> m_LbTime;
    engine::RoutineSlot m_TimerText;
};

// How many jobs a level offers, and of which tiers.
class ArbeitLevelCard : public engine::Component {
    FIELDS(ArbeitLevelCard, engine::Component, m_LbCardLevel, m_LbCount, m_Grade)
public:
    void Show(int level);

private:
    void SetGradeImage(const std::vector<int>& tiers);

    engine::Ref<engine::Label> m_LbCardLevel, m_LbCount;
    engine::Ref<engine::Object> m_Grade;
};

// Fires the trigger and waits for the state to have played; for one that does not come, no longer than a moment.
engine::Routine playThrough(engine::Ref<engine::Animator> animator, std::string trigger, std::string state);

}  // namespace zorvane
