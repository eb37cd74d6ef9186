/*
 * Gives result popups their common frame: title, buttons, sound, click handling and a chain of
 * animated steps. `InitView` has to find the widgets and `SetInfo` supply the outcome before
 * anything is drawn; steps are then added through `addStep`, and `DoActionAnimation` plays them in
 * order. The state lives in the shared `info`: `isAniFinish` lets the animation end once,
 * `isClicked` lets one click through, and `isAble_BackButton` guards the back button.
 */
#include "game/match/results/zv_in_game_ui_result_popup_base_object.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/objects/world.h"
#include "engine/widgets/touch.h"
#include "game/account/models/post_box_data.h"
#include "game/account/models/result_records.h"
#include "game/account/models/user_item_info_data.h"
#include "game/content/sound_manager.h"
#include "game/match/effects/effects.h"
#include "game/match/lifecycle/zv_in_game_stage_data.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/timing/delays.h"
#include "game/net/protocol/enums.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::Ease;
using engine::Object;
using engine::Ref;
using engine::Vec3;
using Popup = ZVInGameUIResultPopupBaseObject;

COMPONENT(ZVInGameUIResultPopupBaseObject)

namespace {

constexpr int kPlayTimeText = 4012;
constexpr int kNoRewardText = 90318;
constexpr Vec3 kFullSize{1, 1, 1};

// A title has only the parts that its popup needs.
Popup::PatternRef partOf(const Ref<Object>& title, std::string_view name) {
    return Popup::Pattern::DoCreate(title->find(name));
}

// Hides the slots whether or not there are rewards; `hasRewards` decides about the note alone.
void emptySlots(const Popup::UIRewardPattern& area, bool hasRewards) {
    for (const Popup::PatternRef& slot : area.itemSlotList) hide(slot);
    const Ref<engine::Label> note = area.title ? area.title->classInfo.valueLabel : nullptr;
    show(note, !hasRewards);
    if (!hasRewards) setText(note, numberedText(kNoRewardText));
}

// The old children go first, so a repeated call replaces the effect instead of stacking a second
// one on it.
Ref<Object> replaceEffect(const std::string& name, const Ref<Object>& parent) {
    if (parent)
        for (const Ref<Object>& child : parent->children()) child->destroyNow();
    return makeFx("InGame/FX/" + name, {.parent = parent});
}

void settle(const Ref<engine::Sprite>& part) {
    if (!part) return;
    // A tween still running would overwrite the scale set next, so it is stopped first.
    engine::stopTweens(part);
    part->object().setScale(kFullSize);
    show(part);
}

}  // namespace

// Assigning a whole new value also empties `itemSlotList`, so a second call does not add the slots
// twice; null leaves the area as it was. Slots are looked up by name, not by position: with three
// children the names tried are 0, 1 and 2.
void Popup::UIRewardPattern::SetParent(const ObjectRef& inParent) {
    if (!inParent) return;
    *this = {inParent, Pattern::DoCreate(inParent, "Title"), inParent->find("ItemList")};
    if (!itemSlotParent) return;
    for (size_t i = 0; i < itemSlotParent->childCount(); ++i)
        if (const PatternRef slot = partOf(itemSlotParent, std::to_string(i))) itemSlotList.push_back(slot);
}

void Popup::started() {
    // Popups not marked as a test wait for their owner to create and start the steps.
    if (!isTest) return;
    delay(this, 5, [this] {
        SetTeamCtr(info->teamCtr);
        DoActionAnimationCreate();
        DoActionAnimation({});
    });
}

void Popup::update() {
    // A finger lifted anywhere on the screen counts, not just on a button, and several in one
    // frame ask for a single skip.
    if (std::ranges::any_of(engine::touches().all(), &engine::Touch::up)) actionGroupObject->DoActionSkip();
}

// A step that is being skipped outlives its popup by a moment.
void Popup::destroyed() {
    // The callbacks capture this popup, so each phase gets an empty action in place of the one
    // that would reach it.
    for (const auto& step : actionGroupObject->actionAllList)
        for (const auto& phase : step->actionAllList) phase->SetOnAction({});
}

// The object is shared with the caller, not copied: flags such as `isClicked` and `isAniFinish`
// are written into it, so handing in a used one brings its old flags along. Null keeps the present
// one.
void Popup::SetInfo(std::shared_ptr<ObjectInfo> inInfo) {
    if (!inInfo) return;
    info = std::move(inInfo);
    SetTeamCtr(info->teamCtr);
}

void Popup::SetTeamCtr(const Ref<ZVInGameTeamController>& inTeamCtr) {
    if (!inTeamCtr) return;
    info->teamCtr = inTeamCtr;
    // The name is copied, so a later change in the team reaches the title after another call here.
    info->teamName = inTeamCtr->info.teamName;
}

bool Popup::isWin() const { return info->resultType == BattleResult::WIN; }

void Popup::InitView() {
    maskParent = object().find("Mask");
    if ((titleParent = object().find("Title"))) {
        title_win = titleParent->find("Win");
        title_lose = titleParent->find("Lose");
        title_draw = titleParent->find("Draw");
        title_Clear = partOf(titleParent, "Clear");
        title_Fail = partOf(titleParent, "Fail");
        title_StageName = partOf(titleParent, "StageName");
        title_GameTime = partOf(titleParent, "GameTime");
    }
    bodyParent = object().find("Body");
    if (!bodyParent) engine::logError("(E> lBodyParent == null");
    buttonListParent = object().find("Button");
    if (!buttonListParent) engine::logError("(E> lButtonListParent == null");
}

void Popup::UpdateViewTitle() {
    if (!titleParent) return;
    const BattleResult outcome = info->resultType;
    if (outcome == BattleResult::NONE) engine::logError("(E> this.info.resultType == eGameResultType.None");
    // The title shown before is hidden first, as a second call may come with another outcome. NONE
    // is logged and leaves no title; LOSE and DRAW have their own, and what remains takes the win
    // title.
    hide(resultTitleObject);
    resultTitleObject = outcome == BattleResult::NONE   ? nullptr
                        : outcome == BattleResult::LOSE ? title_lose
                        : outcome == BattleResult::DRAW ? title_draw
                                                        : title_win;
    show(resultTitleObject);
    if (title_StageName && info->stageData) title_StageName->SetTitle(info->stageData->name);
    if (!title_GameTime) return;
    title_GameTime->SetTitle(numberedText(kPlayTimeText));
    title_GameTime->SetValue(ZVInGameUtil::GetTimeString(info->playTime));
}

void Popup::DoShowButtonGroup(bool inBool) {
    show(buttonListParent, inBool);
    // The button list is refreshed when it is shown, not when it is hidden.
    if (buttonListParent && inBool) UpdateViewButtonList();
}

void Popup::UpdateViewRawardSlot(const UIRewardPattern& area, const UserResultBaseData* rewards) {
    // A null pointer counts as no rewards, the same as an empty record.
    emptySlots(area, rewards && !rewards->IsNullOrEmpty());
}

void Popup::UpdateViewRawardSlot(const UIRewardPattern& area, const std::vector<PostBoxData>& rewards) {
    emptySlots(area, !rewards.empty());
}

void Popup::UpdateViewRawardSlot(const UIRewardPattern& area, const std::vector<UserItemData>& rewards) {
    emptySlots(area, !rewards.empty());
}

// A draw is not a win, so it takes the defeat sound too.
void Popup::UpdateDataSound() { info->SFXKeyName = isWin() ? "UI_Ingame_Win" : "UI_Ingame_Defeat"; }

void Popup::DoPlaySound() {
    UpdateDataSound();
    SoundManager::ins()->PlayUISound(info->SFXKeyName);
}

void Popup::takeClick(const Done& listener) {
    // The test for `isClickable` comes first, so a click that arrives too early does not use up
    // the one that counts. The exchange then marks the click before the listener runs, and a
    // second tap returns here.
    if (!info->isClickable || std::exchange(info->isClicked, true)) return;
    // Switched off before the listener runs, so the back button can't start a second way out.
    SetBackButtonAble(false);
    listener();
}

void Popup::DoActionButton_Back() {
    if (!info->isAble_BackButton) return;
    // While a skippable animation is running, back means skip; the listener is reached by pressing
    // it once the animation has finished.
    if (actionGroupObject->isSkipable && !info->isAniFinish) return actionGroupObject->DoActionSkip();
    info->onBackButtonListener();
}

ZVInGameActionObject& Popup::addStep(std::string name) {
    const auto step = std::make_shared<ZVInGameActionObject>(std::move(name));
    step->tweenObject = ZVInGameTweenObject(this);
    actionGroupObject->AddAction(step);
    // The group shares ownership of the step, so the reference stays good while the group holds
    // it; callers use it to add their callbacks.
    return *step;
}

void Popup::DoActionAnimation(Done inOnFinish) {
    DoActionAnimationInit();
    DoActionAnimationReady();
    // Both the skip and the normal end of the steps arrive here. The exchange lets the first one
    // through, so `inOnFinish` is scheduled once, half a second later.
    const Done end = bound(this, [this, inOnFinish] {
        if (!std::exchange(info->isAniFinish, true)) delay(this, 0.5f, inOnFinish);
    });
    delay(this, 0.1f, [this, end] {
        UpdateDataSound();  // the outcome's page has played it
        // Set before the steps start, so that a skip during the first of them already finds it.
        actionGroupObject->onActionSkipListener = end;
        actionGroupObject->DoActionOrder(end);
    });
}

void Popup::DoAnimationTextScale(const ObjectRef& inObject, float inTime, Done inOnFinish) {
    if (!inObject) return;
    // Stops an earlier scaling alone, by its name, so that two don't pull at the same object while
    // its other tweens carry on.
    engine::stopTweens(inObject, "scaleto");
    scaleTo(inObject, 1, {.time = inTime, .delay = 0.1f, .ease = Ease::InBack, .from = Vec3{1.5f, 1.5f, 1.5f}});
    delay(this, inTime, std::move(inOnFinish));
}

// A win's word grows out of the screen, any other drops in.
void Popup::DoActionAnimationCreateClearOrFailTitle() {
    // The outcome and its widgets are read once, here, and copied into the callbacks. `InitView`
    // and `SetInfo` must therefore come before the step is created; a later change of outcome does
    // not reach it.
    const bool won = isWin();
    const PatternRef title = won ? title_Clear : title_Fail;
    const Ref<engine::Sprite> word = title ? title->classInfo.iconSprite : nullptr;
    const Ref<engine::Sprite> band = title ? title->classInfo.bgSprite : nullptr;

    ZVInGameActionObject& step = addStep("타이틀 결과 등장 연출");
    step.SetReady([=, this] {
        if (!won) UpdateViewTitle();
        hide(word);
        hide(band);
        hide(title_GameTime);
    });
    step.SetPlaying([=, this](ZVInGameActionObject& unit, Done done) {
        // The band sets off before the word has arrived: at 0.4 of 0.5 seconds for a win, at 0.5
        // of 0.75 otherwise. It opens sideways from a tenth of its width.
        unit.tweenObject.AddTimer(won ? 0.4f : 0.5f, [=, this] {
            show(band);
            scaleTo(band, 1, {.time = 0.3f, .ease = Ease::OutBack, .from = Vec3{0.1f, 1, 1}});
            show(title_GameTime);
        });
        // With no word to wait for, the step reports its end at once.
        if (!word) return done();
        show(word);
        const float time = won ? 0.5f : 0.75f;
        if (won)
            scaleTo(word, 1, {.time = time, .ease = Ease::OutBack, .from = Vec3{3, 3, 3}});
        else
            moveTo(word, {}, {.time = time, .ease = Ease::OutBounce, .from = Vec3{0, 135, 0}});
        unit.tweenObject.AddTimer(time, done);
    });
    // Sets the final picture directly, whatever point the tweens have reached.
    step.SetFinish([=, this] {
        settle(word);
        // A win's word is scaled and never moved, so its place needs no reset; the dropping word
        // has to be put back at its origin.
        if (word && !won) word->object().setPosition({});
        settle(band);
        show(title_GameTime);
    });
}

Ref<Object> Popup::DoShowFx_TitleClear(const ObjectRef& inParent) {
    return replaceEffect("game_result_star_clear", inParent);
}

Ref<Object> Popup::DoShowFx_TitleWin(int inStarCount, const ObjectRef& inParent) {
    // Counts of 1 to 3 have their own effect: 2 gives "game_result_star2", while 0 or 4 falls back
    // to "game_result_star_win".
    const bool hasStars = inStarCount >= 1 && inStarCount <= 3;
    return replaceEffect("game_result_star" + (hasStars ? std::to_string(inStarCount) : "_win"), inParent);
}

}  // namespace zorvane
