/*
 * Shows what StageManager reports and turns two buttons into changes of its state. Scores, points
 * and time arrive as plain values and are drawn at once, partly with tweens. The referee's scenes
 * are lists of delayed steps instead, so the calls return before anything has played out, and a
 * step reads the match as it is when it fires. The buttons go the other way: they check the stage,
 * then start a team attack or change auto play and the speed of the world.
 */
#include "game/devtools/prototype/stage_manager_view.h"

#include "engine/motion/tween.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using namespace engine;

COMPONENT(StageManagerView)

namespace {

// Indexed by the number of a TimingRating, so the order must follow that enumeration. The first
// entry also serves numbers outside the table.
constexpr std::string_view kRatingSprites[] = {"no sprite", "Friendship_score_bad", "Friendship_score_good",
                                               "Friendship_score_per", "Friendship_score_miss"};

void showScore(const Ref<Label>& label, int score) {
    setText(label, std::to_string(score));
    scaleTo(label, 3, {.time = 0.3f});
    colourTo(label, {1, 0.92f, 0.016f, 1}, {.time = 0.5f});
}

void showPoints(const Ref<Sprite>& gauge, std::initializer_list<Ref<Object>> fullMarks, int points) {
    // The fill runs from 0.3 to 0.93 rather than from 0 to 1: 0 points give 0.3, 90 give 0.867 and
    // 100 give 0.93. The marks for a full gauge need at least 100.
    gauge->setFill(0.3f + 0.63f * static_cast<float>(points) / 100);
    for (const Ref<Object>& mark : fullMarks) show(mark, points > 99);
}

}  // namespace

void StageManagerView::OnLeftScoreChanged(int value) { showScore(Label_LeftScore, value); }
void StageManagerView::OnRightScoreChanged(int value) { showScore(Label_RightScore, value); }

void StageManagerView::OnLeftTeamPointChanged(int value) {
    showPoints(Sprite_TeamPointLeft, {Go_FullGaugeLeft1, Go_FullGaugeLeft2}, value);
}

void StageManagerView::OnRightTeamPointChanged(int value) {
    showPoints(Sprite_TeamPointRight, {Go_FullGaugeRight1, Go_FullGaugeRight2}, value);
}

void StageManagerView::OnLimitTimeChanged(int value) {
    setText(Stage->IsAttackPhase() ? Label_WarningTimeL : Label_WarningTimeR, clockText(value));
    // The large warning appears only at exactly 10 and 5 seconds; other values change just the
    // small label.
    if (value != 10 && value != 5) return;
    show(Sprite_WarningUrgent);
    setText(Text_WarningUrgent, std::to_string(value));
    // The scale is put back before hiding, so the next warning grows from 1 again. The closure
    // holds the sprite itself, as it runs after this call has returned.
    const auto putAway = [warning = Sprite_WarningUrgent] {
        warning->setScale({1, 1, 1});
        hide(warning);
    };
    scaleTo(Sprite_WarningUrgent, 1.1f, {.time = 0.3f, .onEnd = putAway});
}

void StageManagerView::ShowTeamPassRate(TimingRating rating, int idx) {
    // Slots count from 1, and a number other than 1 or 2 lands in the third.
    const Ref<Sprite> slot = idx == 1 ? Sprite_TeamPassRate1 : idx == 2 ? Sprite_TeamPassRate2 : Sprite_TeamPassRate3;
    const auto index = static_cast<size_t>(rating);
    slot->setName(kRatingSprites[index < std::size(kRatingSprites) ? index : 0]);
    // Resized after the name is set, since the natural size is that of the new picture.
    slot->resizeToNatural();
    show(slot);
}

void StageManagerView::HideTeamPassRate() {
    for (const Ref<Sprite>& slot : {Sprite_TeamPassRate1, Sprite_TeamPassRate2, Sprite_TeamPassRate3}) hide(slot);
}

Routine StageManagerView::CoMergeTeamPassRates(TimingRating combined) {
    for (const Ref<Sprite>& slot : {Sprite_TeamPassRate1, Sprite_TeamPassRate3})
        moveTo(slot, Sprite_TeamPassRate2->object().position(),
               {.time = 0.3f, .onEnd = [slot, home = slot->object().position()] {
                    slot->object().setPosition(home);
                    hide(slot);
                }});
    // As long as the slide, so the combined rating appears when the outer two have arrived.
    co_await seconds(0.3f);
    ShowTeamPassRate(combined, 2);
    co_await seconds(0.5f);
    HideTeamPassRate();
}

void StageManagerView::moveReferee(float forward) {
    // Relative to where he stands now: the step of -5 at the start and the 5 after the jump cancel
    // out, provided the first has ended.
    moveTo(refreeAni, refreeAni->object().position() + Vec3{0, 0, forward}, {.time = 2});
}

void StageManagerView::StartGameReady() {
    for (const Ref<Object>& panel : {UIBattleInfoObject, UIPanelTopObject, UIPanelBottomObject}) show(panel);
    delays(this, {{1, [this] { moveReferee(-5), refreeAni->SetJumpBallReady(); }}, {7, [this] { JumpBallProcess(); }}});
}

void StageManagerView::JumpBallProcess() {
    constexpr std::pair<float, const char*> kJumpers[] = {
        {1, "JumpBallReady"}, {3.8f, "Jump"}, {5, "Walk"}, {6, "Idle"}};
    for (const auto& [at, animation] : kJumpers) {
        // The first player in each list jumps, so neither list may be empty; at throws if it is.
        Stage->LeftPlayerList.at(0)->trigger(animation, at);
        Stage->RightPlayerList.at(0)->trigger(animation, at);
    }
    // These times interlock with the jumpers' table: the referee gives the sign at 3.3 and they
    // jump at 3.8.
    delays(this, {{3.3f, [this] { refreeAni->SetGoFight(); }},
                  {5, [this] { refreeAni->SetWalk(); }},
                  {5.5f, [this] { moveReferee(5); }},
                  {6, [this] { refreeAni->SetIdle(); }}});
}

void StageManagerView::showCall(const Ref<Object>& cutIn, float from, float until, float pointsAt) {
    delays(this,
           {{from, [cutIn] { show(cutIn); }},
            {until, [cutIn] { hide(cutIn); }},
            {pointsAt, [this] { Stage->IsAttackPhase() ? refreeAni->SetDirectLeft() : refreeAni->SetDirectRight(); }}});
}

void StageManagerView::OnClickTeamPassLeft() {
    if (!Stage->IsAttackPhase() || Stage->State() != StageState::WaitInput) return;
    // At least four inner players and a marked enemy are needed.
    if (Stage->playersOf(true, true).size() <= 3 || !Stage->CurrentTargetEnemy()) return;
    Stage->ShootType = ShootType::TEAMATTACK;
    run(Stage->TeamAttack(Stage->CurrentTargetEnemy()));
    // The attack uses up the whole gauge of the left team, whatever it held.
    Stage->SetTeamPointLeft(0);
}

void StageManagerView::OnToggleAutoPlay() {
    // Worked out before either value changes. From off this gives on at speed 1, then on at speed
    // 2, and the third press gives off at speed 1.
    const bool speedsUp = Stage->IsAutoPlay && world().time().scale == 1;
    Stage->IsAutoPlay = !Stage->IsAutoPlay || speedsUp;
    world().setTimeScale(speedsUp ? 2 : 1);
    setValue(Toggle_AutoPlay, Stage->IsAutoPlay);
    show(GoBlockLock1, Stage->IsAutoPlay);
    show(GoBlockLock2, Stage->IsAutoPlay);
    if (Stage->IsAutoPlay) setSprite(Sprite_AutoPlay, speedsUp ? "auto2_button_p" : "auto_button_p");
}

}  // namespace zorvane
