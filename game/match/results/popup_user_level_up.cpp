/*
 * Shows an account level-up and then, page by page, the contents that it or a cleared stage
 * opened. Init sets the levels, UpdateLevelData collects the limits, rewards and content ids, and
 * DisplayLevelUpPopupInGame plays the effect and the comparison, so they must be called in that
 * order. UpdateStageClearOpenContents is a second way in that skips the level page. Both ways end
 * in SetOpenContents, which takes one id from the queue at a time and closes the popup when none
 * is left. The flag isClickable guards that step, which the player's click drives or, in a repeat
 * series, timers do.
 */
#include "game/match/results/popup_user_level_up.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/account/difficulty.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/open_contents_type.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/timing/delays.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ease;
using engine::Ref;
using Condition = eOPEN_CONTENTS_CONDITION;

COMPONENT(DirectUIUserLevelUp)
COMPONENT(PopupUserLevelUp)

namespace {

constexpr engine::Colour kRaised{0.36f, 0.9f, 0.45f, 1};

bool isInSeries() { return GameManager::ins()->isRepeatBattle; }

Rows<JOpenContentsData> openedBy(Condition condition, int value) {
    Rows<JOpenContentsData> opened;
    for (const Row<JOpenContentsData>& row : tables().GetTableData<TABLEDATA::JOpenContents>())
        if (Condition(row->OpenContentsType) == condition && row->Value == value) opened.push_back(row);
    return opened;
}

void appendIds(std::deque<int>& ids, const Rows<JOpenContentsData>& rows) {
    for (const Row<JOpenContentsData>& row : rows) ids.push_back(row->Id);
}

// The row one below the level holds its limits: level 5 reads row 4. Where there is no such row,
// the global defaults apply.
PopupUserLevelUp::LevelData limitsAt(int level) {
    if (const Row<JAccountInfoData> row = tables().GetAccountInfoData(level - 1))
        return {level, row->MaxShoes, row->MaxFriend};
    const Row<JGlobalDataData> global = tables().GetGlobalData();
    return {level, global->DefaultMaxShoes, global->DefaultMaxFriend};
}

std::string conditionText(const JOpenContentsData& content) {
    // The condition decides what Value means: an account level for AccountLevel, the id of a stage
    // for StageClear.
    const auto condition = Condition(content.OpenContentsType);
    if (condition == Condition::AccountLevel)
        return engine::format(GetUIText("Commodity_AchievementLevel"), content.Value);
    const Row<JStoryStageData> stage = tables().GetStoryStageData(content.Value);
    const Row<JStoryWorldData> world = tables().GetStoryWorldData(stage->WorldId);
    if (condition != Condition::StageClear || !stage || !world) return {};
    return engine::format(GetUIText("Commodity_AchievementStageClear"),
                          engine::enumName(eDifficultyLevel(world->Difficulty)), world->WorldNum, stage->StageNum);
}

void showChange(UIIconTitleValuePatternObject& row, int before, int after) {
    row.SetValue(std::to_string(before));
    row.SetSubValue(std::to_string(after));
    // An unchanged value keeps the default colour, so the raised one marks the limits that really
    // changed.
    row.classInfo.subValueLabel->setColour(before == after ? engine::Colour{} : kRaised);
}

}  // namespace

void DirectUIUserLevelUp::Play(int level) {
    constexpr std::array states{"Team_levelUp", "Team_levelUp2", "Team_levelUp3"};
    // The clamp keeps the number to three digits at most, matching the three states. Level 42
    // gives variant 1: the second object is shown, its children get the sprites for 4 and 2, and
    // "Team_levelUp2" plays. Level 1200 would show as 999.
    const std::string digits = std::to_string(std::clamp(level, 0, 999));
    const size_t variant = digits.size() - 1;
    for (size_t i = 0; i < levelupDataObject.size(); ++i) show(levelupDataObject[i], i == variant);
    for (size_t i = 0; i < digits.size(); ++i)
        setSprite(levelupDataObject.at(variant)->child(i)->get<engine::Sprite>(),
                  std::string("UserLevelUp_Text_") + digits[i]);
    object().get<engine::Animator>()->play(states[variant]);
}

Rows<JOpenContentsData> PopupUserLevelUp::openedByStage() {
    const Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    // Without a running match, or when hadNoStar() is false, the stage adds nothing to the queue.
    if (!match || !match->hadNoStar()) return {};
    return openedBy(Condition::StageClear, match->info.curStageID);
}

void PopupUserLevelUp::started() {
    // In test mode the popup opens itself after five seconds with an empty reward list.
    if (!isTestMode) return;
    delay(this, 5, [this] {
        UpdateLevelData({});
        DisplayLevelUpPopupInGame();
    });
}

void PopupUserLevelUp::Init(int inStartLevel, int inEndLevel) {
    startLevel = inStartLevel;
    endLevel = inEndLevel;
    onClick(btn_Confirm, this, &PopupUserLevelUp::OnClickConfirm);
}

void PopupUserLevelUp::UpdateLevelData(const RewardDatabase& inRewardData) {
    // Cleared first so that a second call does not pile up ids. From level 4 to 6 the queue gets
    // the contents of level 5, then of 6, then those of the stage, and they are shown in that
    // order.
    openContentsIdList.clear();
    for (int level = startLevel + 1; level <= endLevel; ++level)
        appendIds(openContentsIdList, openedBy(Condition::AccountLevel, level));
    appendIds(openContentsIdList, openedByStage());
    startLevelData = limitsAt(startLevel);
    endLevelData = limitsAt(endLevel);
    SetRewardData(inRewardData);
}

void PopupUserLevelUp::SetRewardData(const RewardDatabase& inRewardData) {
    _LevelUpRewardList = rewardEntries(inRewardData);
}

void PopupUserLevelUp::DisplayLevelUpPopupInGame() {
    // Both are filled by UpdateLevelData; if it has not run, the popup closes instead of showing a
    // page.
    if (!startLevelData || !endLevelData) {
        engine::logWarning("levelData = NULL");
        return OnClickClose();
    }
    show(&object());
    ShowBlocker();
    show(levelUpParent);
    // The effect is created once and replayed on later calls. If it can't be made, the page goes
    // on without it.
    if (!levelUpObject)
        if (const auto effect = zvResourceManager::ins()->Instantiate_NotCache("DirectUI_UserLevelUp", levelUpParent))
            levelUpObject = effect->get<DirectUIUserLevelUp>();
    if (levelUpObject) levelUpObject->Play(endLevel);

    showChange(*levelObj, startLevel, endLevel);
    showChange(*shoesObj, startLevelData->shoesCount, endLevelData->shoesCount);
    showChange(*friendObj, startLevelData->friendCount, endLevelData->friendCount);
    show(bodyParent);
    // The body grows from nothing between 1.3 and 1.6 seconds, the reward list is filled when that
    // ends, and the confirm button follows at 3 seconds. In a series the same moment moves on by
    // itself.
    scaleTo(bodyParent, 1,
            {.time = 0.3f,
             .delay = 1.3f,
             .ease = Ease::InOutQuart,
             .from = engine::Vec3{},
             .onEnd = bound(this, &PopupUserLevelUp::SetButtonActive)});
    allowConfirmAfter(3, [this] {
        if (isInSeries()) SetOpenContents();
    });
}

// Despite its name it fills the reward list, once the body has finished scaling; the button is
// shown by allowConfirmAfter.
void PopupUserLevelUp::SetButtonActive() {
    scrollView.AutoSetPanelDepth();
    scrollView.Show<RewardThumbnail>("RewardThumbnail", _LevelUpRewardList, UpdateRewardItemView);
}

void PopupUserLevelUp::UpdateRewardItemView(RewardThumbnail& card, const RewardInfo& reward) {
    card.UpdateView(reward);
}

void PopupUserLevelUp::UpdateStageClearOpenContents(const Rows<JOpenContentsData>& inList) {
    hide(levelUpParent);
    hide(bodyParent);
    // Replaces whatever was queued. With an empty list no blocker is shown, and SetOpenContents
    // closes the popup a moment later.
    openContentsIdList.clear();
    appendIds(openContentsIdList, inList);
    if (!inList.empty()) ShowBlocker();
    allowConfirmAfter(0.1f, [this] { SetOpenContents(); });
}

void PopupUserLevelUp::allowConfirmAfter(float seconds, engine::Action<> then) {
    isClickable = false;
    hide(btn_Confirm);
    delay(this, seconds, [this, then] {
        // Must be set before `then` runs, because SetOpenContents returns at once while the flag
        // is false.
        isClickable = true;
        show(btn_Confirm);
        then();
    });
}

void PopupUserLevelUp::OnClickConfirm() {
    // In a series the timers turn the pages, so a click does nothing.
    if (!isInSeries()) SetOpenContents();
}

void PopupUserLevelUp::SetOpenContents() {
    // Takes the click, so a second one during the change of page is ignored. With ids 7 and 9
    // queued, the first call shows 7, the second shows 9 and the third closes the popup.
    if (!std::exchange(isClickable, false)) return;
    hide(bodyParent);
    hide(levelUpParent);
    show(openContentsObj, !openContentsIdList.empty());
    if (openContentsIdList.empty()) {
        hide(btn_Confirm);
        return OnClickClose();
    }
    UpdateOpenContents(openContentsIdList.front());
    openContentsIdList.pop_front();
    // The two seconds outlast the fade of 0.3, so isClickable is true again by the time this call
    // comes.
    if (isInSeries()) delay(this, 2, [this] { SetOpenContents(); });
}

void PopupUserLevelUp::UpdateOpenContents(int inId) {
    constexpr float kFadeTime = 0.3f;
    // An id without a record leaves the labels as they are, but the fade still runs and the queue
    // can go on.
    if (const Row<JOpenContentsData> content = tables().GetOpenContentsData(inId)) {
        setText(contentsLevelLabel, conditionText(*content));
        setText(contentsLabel, GetUIText(content->DescriptionTextId));
    }
    UpdateContentsValue(0);
    engine::valueTo(
        object(), 0.f, 1.f,
        {.time = kFadeTime, .ease = Ease::InBounce, .onUpdate = bound(this, &PopupUserLevelUp::UpdateContentsValue)});
    // Gives back the flag that SetOpenContents took; without this the popup would stay on its
    // current page.
    delay(this, kFadeTime, [this] { isClickable = true; });
}

}  // namespace zorvane
