/*
 * Fills small display parts for a stage: its difficulty, and item blocks with count, selection and
 * tooltip. A difficulty number from 1 to 3 picks a row of texts, colours and icon names, which the
 * difficulty methods share. The item block's overloads build on the shortest one, which sets the
 * place and the tap action, and then add their count. Long presses on blocks and rewards go
 * through one helper.
 */
#include "game/ui/stages/entry/stage_details.h"

#include "engine/base/format.h"
#include "engine/widgets/press_listener.h"
#include "game/match/timing/delays.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/equipment/detail/zv_popup_item_tool_tip.h"

namespace zorvane {

COMPONENT(zvStageInfo)
COMPONENT(zvStadiumInfo)
COMPONENT(zvItemBlock)
COMPONENT(zvStageRewardInfo)

namespace {

struct Verdict {
    std::string_view textColour, textId, icon, colour;
};

Verdict verdictOf(int difficulty) {
    constexpr Verdict verdicts[] = {{"[6CFF45]", "Story_Difficulty_Normal", "story_stageLevel_normal", "[00FF00]"},
                                    {"[FFFF00]", "Story_Difficulty_Hard", "story_stageLevel_hard", "[FFFF00]"},
                                    {"[FF3939]", "Story_Difficulty_VeryHard", "story_stageLevel_veryHard", "[FF0000]"}};
    // Difficulty 2 reads verdicts[1]. Numbers outside 1 to 3 get a row of empty strings.
    return difficulty >= 1 && difficulty <= std::ssize(verdicts) ? verdicts[difficulty - 1] : Verdict();
}

// A release before the time is up calls nothing.
void onLongPress(engine::Object& object, engine::Action<> action, float seconds) {
    const engine::Ref<engine::PressListener> listener = object.getOrAdd<engine::PressListener>();
    // The timer is held through a shared pointer so that the press and the release, two calls of
    // the same handler, see the same one. Setting the handler again replaces the earlier action.
    listener->ACT_PRESS = [=, timer = std::make_shared<TimerPtr>()](bool isDown) {
        // Runs on press and release alike: a release cancels the wait, and a new press starts it
        // afresh.
        if (*timer) (*timer)->Remove();
        *timer = isDown ? delay(&*listener, seconds, action) : nullptr;
    };
}

}  // namespace

void zvStageInfo::InitStageInfo() {
    for (const auto& label : {laTitle, laRecommend_TeamPower, laTeamPower}) setText(label, "");
    // The icons are hidden first because SetDifficulty only shows icons and hides none.
    for (const auto& icon : spDifficultyIcon) engine::hide(icon);
    SetDifficulty(0);
}

void zvStageInfo::SetDifficulty(int _diff) {
    // Difficulty 2 shows icons 0 and 1. A number larger than the list stops at its end.
    for (int i = 0; i < _diff && i < std::ssize(spDifficultyIcon); ++i) show(spDifficultyIcon[i], true);
    if (DiffGrid) DiffGrid->arrange();
    setText(laDifficulty, Get_StrDifficulty(_diff));
}

std::string zvStageInfo::Get_StrDifficulty(int _diff) {
    const Verdict verdict = verdictOf(_diff);
    return std::string(verdict.textColour).append(GetUIText(verdict.textId));
}

std::string_view zvStageInfo::Get_DiffIconName(int _diff) { return verdictOf(_diff).icon; }

StageDifficulty zvStageInfo::GetDiff(float _currentValue, int _targetValue) {
    if (_currentValue > static_cast<float>(_targetValue)) return StageDifficulty::NORMAL;
    // Against a target of 1000, a power of 1001 is NORMAL, 1000 down to 900 is HARD, and 899 is
    // VERYHARD. Equal power is thus not enough for NORMAL.
    return _currentValue >= 0.9 * _targetValue ? StageDifficulty::HARD : StageDifficulty::VERYHARD;
}

std::string zvStageInfo::GetDiffColor(float _currentValue, int _targetValue) {
    const int difficulty = static_cast<int>(GetDiff(_currentValue, _targetValue));
    SetDifficulty(difficulty);
    return engine::format("{0}{1:N0}", verdictOf(difficulty).colour, engine::toInt(_currentValue));
}

void zvItemBlock::DisplayItemInfo(int, int, int _posNo) {
    posNo = _posNo;
    // The other overloads call this one first and write their count afterwards; the other way
    // round, this line would wipe it.
    setText(laCount, "");
    SetItemInfo();
}

void zvItemBlock::DisplayItemInfo(int _itemType, int _itemID, int _itemCount, int _posNo) {
    DisplayItemInfo(_itemType, _itemID, _posNo);
    if (texIcon) texIcon->clear();
    setText(laCount, engine::format("×{0}", _itemCount));
}

void zvItemBlock::DisplayItemInfo(int _itemType, int _itemID, std::shared_ptr<UserItemData> _ucData, int _posNo) {
    DisplayItemInfo(_itemType, _itemID, _posNo);
    uiData = std::move(_ucData);
    // Needs uiData to be set already: this call takes the count from it and fills the label.
    SetItemSelect(false);
}

void zvItemBlock::SetItemInfo() {
    SetOnClickListener([this] { showToolTip(); }, 0);
}

void zvItemBlock::showToolTip() {
    using Anchor = zvPopupItemToolTip::eAncherType;
    // Places 0, 2 and 3 open the tooltip with the RB anchor, the others with B.
    const Anchor anchor = posNo == 0 || posNo == 2 || posNo == 3 ? Anchor::RB : Anchor::B;
    if (!zvPopupItemToolTip::DoShowPopup({.vecPos = object().worldPosition(), .ancherType = anchor}, &object()))
        engine::logError("(E> lUIObj == null");
}

void zvItemBlock::SetItemSelect(bool isSelect) {
    show(spSelect, isItemSelect = isSelect);
    // Counted from the stored item each time, so selecting twice does not take off two: of 5
    // items, 4 remain. Without item data the count stays as it was.
    if (uiData) ItemCount = uiData->Count - (isSelect ? 1 : 0);
    SetIcon();
}

void zvItemBlock::SetIcon() {
    // Selecting the last item brings the count to 0 and greys the block.
    show(spGray, ItemCount < 1);
    setText(laCount, std::to_string(ItemCount));
}

void zvItemBlock::SetOnPressListener(engine::Action<> inOnAction, float inDelay) {
    onLongPress(object(), std::move(inOnAction), inDelay);
}

void zvItemBlock::SetOnClickListener(engine::Action<> inOnAction, float inDelay) {
    onClickOnselfButton = std::move(inOnAction);
    m_clickDelay = inDelay;
}

void zvItemBlock::OnClick() { delay(this, m_clickDelay, onClickOnselfButton); }

void zvStageRewardInfo::SetOnPressListener(const engine::Ref<engine::Object>& go, engine::Action<> inOnAction,
                                           float inDelay) {
    // Without an object there is nothing to listen on, so the call is logged and dropped.
    if (!go) return engine::logError("(E> lCpm == null ");
    onLongPress(*go, std::move(inOnAction), inDelay);
}

}  // namespace zorvane
