/*
 * Fills the views that the job screens share: the facts of a job, its countdown and the card of a
 * level, with a helper that waits for an animation. The facts and the level card are drawn once
 * for each Show. The time bar instead keeps a routine going from frame to frame, and reports
 * through `ended` when the time is up.
 */
#include "game/ui/missions/arbeit/arbeit_views.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "engine/motion/animator.h"
#include "engine/widgets/grid.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::format;
using engine::Routine;

COMPONENT(ArbeitFacts)
COMPONENT(ArbeitTimeBar)
COMPONENT(ArbeitLevelCard)

namespace {

constexpr int kNormalJob = 1;
// Counted in fixed steps, not seconds, so the real wait depends on the engine's step length.
constexpr int kStepsOfPatience = 25;

}  // namespace

void ArbeitFacts::Show(const ArbeitJob& job) {
    setSprite(m_SpIcon, job.texts->RequestIcon);
    setSprite(m_SpStar, format("Arbeit_ListItem_Tier{0}", job.row->Grade));
    UpdateReward(job);
    SetLabel(job);
    UpdateTime(job);
}

void ArbeitFacts::SetLabel(const ArbeitJob& job) {
    const JArbeitData& row = *job.row;
    setText(m_LbTitle, (row.Type == kNormalJob ? "" : "[1EFFF4]") + GetUIText(job.texts->RequestName));
    setText(m_LbClient, GetUIText(job.texts->ClientName));
    setText(m_LbDesc, GetUIText(job.texts->RequestDesc));
    setText(m_LbPersonnelValue, engine::format(GetUIText("Arbeit_Title_SlotCount_Value"), job.places()));
}

void ArbeitFacts::UpdateReward(const ArbeitJob& job) {
    SetRewardThumbnail(job);
    setText(m_LbReliabilityValue, format("+{0}", job.row->ArbeitExp));
    setText(m_LbExp, engine::format(GetUIText("Arbeit_Exp_Normal"), engine::toText(job.row->ArbeitExp, "N0")));
}

void ArbeitFacts::SetRewardThumbnail(const ArbeitJob& job) {
    // A layout may do without the thumbnail. A job without a reward still passes its empty value
    // on, so that the view is updated too.
    if (m_Reward) m_Reward->UpdateView(job.reward);
}

void ArbeitTimeBar::Run(const ArbeitJob& job, engine::Action<> ended) {
    // A job that is not under way gets an end of zero, which lies in the past. TimerText then
    // skips its loop and shows the bar as complete.
    const engine::Ticks end(job.status() == ARBEIT_STATUS::ACTIVE ? job.info.endTime : 0);
    m_TimerText = run(TimerText(end, job.row->Time, std::move(ended)));
}

Routine ArbeitTimeBar::TimerText(engine::Ticks end, int seconds, engine::Action<> ended) {
    // The time left is taken from the server's clock in each frame, so slow frames add up to no
    // error.
    for (engine::TimeSpan left; (left = end - serverNow()) > engine::TimeSpan();) {
        // With 3600 seconds in all and 900 left, the slider stands at 0.75. A duration of zero
        // keeps it at 0 instead of dividing.
        setValue(m_SliderTime, seconds > 0 ? static_cast<float>(1 - left.totalSeconds() / seconds) : 0);
        setText(m_LbTime, clockText(left));
        co_await engine::nextFrame();
    }
    setValue(m_SliderTime, 1);
    setText(m_LbTime, GetUIText("Arbeit_Frame_Time_Guage_Complete"));
    // Reached with or without a countdown, so a job already finished when Run is called reports
    // its end as well.
    ended();
}

void ArbeitLevelCard::Show(int level) {
    const Row<JArbeitLevelData> offer = GetArbeitLevelData(level);
    setText(m_LbCardLevel, levelText(level));
    setText(m_LbCount, engine::format(GetUIText("Arbeit_LevelUp_Arbeit_Current_Count"), offer->ArbeitListMaxCount));
    SetGradeImage(offer->ArbeitGrade);
}

void ArbeitLevelCard::SetGradeImage(const std::vector<int>& tiers) {
    // The old badges go first, or a card shown again would collect those of both levels.
    for (const auto& badge : m_Grade->children()) badge->destroyNow();
    for (const int tier : tiers) {
        const auto badge = engine::instantiate("ArbeitTierBadge", m_Grade);
        setSprite(badge->get<engine::Sprite>(), format("Arbeit_Reliability_Icon_Tier{0}", tier));
        setText(badge->getBelow<engine::Label>(), std::to_string(tier));
    }
    // Comes after the loop, so that the grid has the full set of badges to place.
    m_Grade->getOrAdd<engine::Grid>()->arrange();
}

Routine playThrough(engine::Ref<engine::Animator> animator, std::string trigger, std::string state) {
    if (animator) animator->trigger(trigger);
    // The state may follow the trigger only some steps later, so it is polled. Without an
    // animator, or if the state does not come up in time, the routine simply ends and its caller
    // goes on. The animator is tested in each round because it may vanish during a wait.
    for (int step = 0; animator && step < kStepsOfPatience; ++step) {
        if (animator->state() == state) {
            co_await engine::seconds(animator->length());
            co_return;
        }
        co_await engine::fixedStep();
    }
}

}  // namespace zorvane
