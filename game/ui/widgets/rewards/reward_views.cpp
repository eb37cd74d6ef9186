/*
 * Lays out reward lines that the owner has already made, in two columns or in one. Both views hand
 * the new lines to replaceLines, which stores them in CurrentRewardList and hides the lines
 * before; only when it succeeds does the view place and show the new ones. Positions are worked
 * out from the index alone, so the order of the list is the order on screen.
 */
#include "game/ui/widgets/rewards/reward_views.h"

#include "engine/widgets/scroll_view.h"

namespace zorvane {

COMPONENT(RewardViewBase)
COMPONENT(RankingRewardInfoBase)

namespace {

constexpr int kViewDepth = 100;
constexpr float kLineHeight = 54;

void showAt(const engine::Ref<engine::Object>& line, float x, float y) {
    if (line) line->setPosition({x, y, 0});
    engine::show(line);
}

}  // namespace

void RewardLines::LoadPrefabs(std::string_view path) {
    prefabObject = engine::world().part<engine::Templates>().find(path);
    if (!prefabObject) engine::logError("Not Found prefabObject");
}

bool RewardLines::replaceLines(Lines lines, std::string_view scrollViewName, int fitting) {
    if (lines.empty()) {
        engine::logError("RewardList is Null reference or Size is Zero");
        return false;
    }
    // The scroll view is looked up only when lines are already held, so the first fill leaves its
    // position and its enabled state as they were.
    const engine::Ref<engine::Object> holder = CurrentRewardList.empty() ? nullptr : object().find(scrollViewName);
    if (const auto view = holder ? holder->get<engine::ScrollView>() : nullptr) {
        view->reset();
        // Scrolling is on only beyond what fits: with two columns of 9, 18 lines leave it off and
        // 19 turn it on.
        view->setEnabled(std::ssize(lines) > fitting);
    }
    // The exchange stores the new lines and yields the old ones for hiding. Hiding comes before
    // the caller's showAt, so a line that is in both lists ends up visible.
    for (const auto& line : std::exchange(CurrentRewardList, std::move(lines))) engine::hide(line);
    return true;
}

void RewardViewBase::setup() {
    object().getOrAdd<engine::Panel>()->setDepth(kViewDepth);
    // The template serves only as a carrier: its children move up to this object, then the emptied
    // root is destroyed.
    const engine::Ref<engine::Object> parts = engine::instantiate("UI/RewardViewParts", &object());
    for (const auto& part : parts->children()) part->setParent(&object(), engine::Keep::Local);
    parts->destroyNow();
}

void RewardViewBase::UpdateRewardView(Lines RewardList) {
    if (!replaceLines(std::move(RewardList), "RewardListScrollView", 2 * MaxLine)) return;
    for (int i = 0; i < std::ssize(CurrentRewardList); ++i) {
        const bool isSecond = i >= MaxLine;
        showAt(CurrentRewardList[i], isSecond ? -UIStartPos.x : UIStartPos.x,
               UIStartPos.y - kLineHeight * static_cast<float>(isSecond ? i - MaxLine : i));
    }
}

void RankingRewardInfoBase::UpdateRewardView(Lines RewardList) {
    if (!replaceLines(std::move(RewardList), "RewardListPanel", column)) return;
    for (size_t i = 0; i < CurrentRewardList.size(); ++i)
        showAt(CurrentRewardList[i], UIStartPos.x, UIStartPos.y - interval * static_cast<float>(i));
}

}  // namespace zorvane
