// The experience on the result page: the account's bar, and a slot for each player.

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "engine/window/text_layout.h"
#include "game/account/account_progress.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/effects/effects.h"
#include "game/match/results/result_rules.h"
#include "game/match/results/zv_in_game_ui_result_char_slot.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/timing/delays.h"
#include "game/tables/product_kinds.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using Bar = ZVInGameLevelExpProgressBarAction;
using Page = ZVInGameUIResultPopupObject_Story;

namespace {

// The last value is the top level only when the account has reached it, otherwise 0. Comparing
// level with maxLevel thus asks whether the account is at the top: level 12 below the top gives 12
// and 0, a top level of 60 gives 60 and 60.
Bar::ExpStruct pointAt(int totalExp) {
    const AccountProgress at = accountProgress(totalExp);
    return {at.level, static_cast<float>(totalExp), static_cast<float>(at.startExp), static_cast<float>(at.endExp),
            at.isTop ? at.level : 0};
}

}  // namespace

// The team name is free text, so it is escaped to keep characters in it from being read as markup.
std::string Page::GetLeveString(int inLevel) const {
    return engine::format("Lv. {0} {1}", inLevel, engine::escapeMarkup(info->teamName));
}

// The start, each step and the end of the animation are all drawn here, so they look alike. At the
// top level "Max" replaces the percentage.
void Page::drawAccountBar(const Bar::ExpStruct& point) {
    expSliderParent->SetValue(GetLeveString(point.level));
    expSliderParent->SetSubValue(point.level == point.maxLevel ? "Max" : Bar::percentText(point.curExpPercent));
    expSliderParent->SetSliderValue(point.curExpPercent);
}

// Expects the account to hold the match's gain already, while info->curExp still holds the total
// from before. The bar is left at the old point, for DoAnimationRewardLevel or
// UpdateViewRewardLevel to take to the new one.
void Page::InitViewRewardLevel() {
    const zvUserData& user = account().userData;
    info->curLevel = user.GetTeamLevel() > 0 ? user.GetTeamLevel() : info->beforeLevel;
    // The gain is worked out, not read from the answer: a new total of 1500 with 1380 before gives
    // 120.
    info->rewardExp = user.GetTeamTotalExp() - info->curExp;

    aniLevelExpObject = std::make_shared<Bar>();
    aniLevelExpObject->beginExpData = pointAt(info->curExp);
    aniLevelExpObject->finishExpData = pointAt(user.GetTeamTotalExp());
    drawAccountBar(aniLevelExpObject->beginExpData);
    setText(addExpLabel, engine::format("{0:N0}", info->rewardExp));
    show(addExpLabel, page().showsAccountExp);
    show(m_GlobalBuffObj, isStoryBoosted(BuffType::AccountExp_Get_Story));
}

// Every early return still calls inOnFinish, because the caller's next step hangs on it. It needs
// the two points set by InitViewRewardLevel; without them it finishes at once.
void Page::DoAnimationRewardLevel(Done inOnFinish) {
    if (!aniLevelExpObject || !page().showsAccountExp) return inOnFinish();
    Bar& bar = *aniLevelExpObject;
    // An account that was at the top before the match has nothing left to fill.
    if (bar.beginExpData.level == bar.beginExpData.maxLevel) return inOnFinish();
    // The same drawing serves the updates and the finish, so the last point is drawn too.
    bar.onUpdateListener = bar.onFinishListener =
        bound(this, [this] { drawAccountBar(aniLevelExpObject->curExpData); });
    bar.time = 2;
    bar.DoAction(std::move(inOnFinish));
}

// Goes to the end without any motion.
void Page::UpdateViewRewardLevel() {
    if (aniLevelExpObject) drawAccountBar(aniLevelExpObject->finishExpData);
}

void Page::UpdateViewCharList() {
    if (!info->teamCtr) return;
    const auto& team = info->teamCtr->info;
    // Surplus slots are destroyed for good: with 5 slots and 3 players the last two go, and a
    // later call does not bring them back. Players beyond the last slot are not shown.
    for (; charSlotList.size() > team.charCtrList.size(); charSlotList.pop_back())
        charSlotList.back()->object().destroyNow();
    for (size_t i = 0; i < charSlotList.size(); ++i) {
        const CharacterRef& player = team.charCtrList[i];
        // A gap in the team hides its slot but keeps the index, so slot i still belongs to player
        // i; forEachGain relies on that.
        show(charSlotList[i], bool(player));
        if (!player) continue;
        // After a defeat nobody is marked, even if the list has names. With several on the list
        // each slot is marked, but the large picture ends up with the last of them.
        const bool isMvp = isWin() && engine::contains(team.mvpCharCtrList, player);
        charSlotList[i]->SetCharCtr(player);
        charSlotList[i]->DoShowMvp(isMvp);
        if (isMvp) ShowMVPCharacter(player);
    }
}

void Page::ShowMVPCharacter(const CharacterRef& inCharCtr) {
    if (!inCharCtr) return;
    show(m_MvpCharSlot);
    setText(mvpLabel, inCharCtr->info.charData->charName);
    replacePicture(m_MvpChar, inCharCtr->info.charData->cutSceneResourceName);
}

// A player of whom the answer says nothing stays as before the match.
void Page::forEachGain(const std::function<void(ZVInGameUIResultCharSlot&, int64_t)>& visit) {
    if (!info->teamCtr) return;
    const auto& players = info->teamCtr->info.charCtrList;
    // The two lists may differ in length, so only places that have both a slot and a player are
    // looked at.
    for (size_t i = 0; i < std::min(players.size(), charSlotList.size()); ++i) {
        if (!players[i]) continue;
        // Matched by sn, not by position: with players 11, none and 13 and a gain for 13 alone,
        // only the third slot is visited.
        const auto gain = std::ranges::find(info->addCharExpList, players[i]->info.charData->sn, &UserCharacterExp::sn);
        if (gain != info->addCharExpList.end()) visit(*charSlotList[i], gain->exp);
    }
}

void Page::DoActionCharListExp(float inTime) {
    forEachGain([inTime](ZVInGameUIResultCharSlot& slot, int64_t exp) { slot.DoAnimationNextExp(exp, inTime); });
}

void Page::UpdateViewCharListExp() {
    forEachGain([](ZVInGameUIResultCharSlot& slot, int64_t exp) {
        // The new value has to be set before the slot is told to show it.
        slot.SetCharNextExp(exp);
        slot.UpdateViewCharNextExp();
    });
}

void Page::DoShowFxAddExp(Done inOnFinish) {
    playFx("InGame/FX/DirectUI_IngameExp", {.parent = &object()}, std::move(inOnFinish), 2.5f);
}

// Balls fly from the objects into the account's bar.
void Page::DoShowFxAddExp(const std::vector<ObjectRef>& inStartList, float inTime, Done inOnFinish) {
    // With nothing to fly, the caller must still go on.
    if (inStartList.empty()) return inOnFinish();
    const engine::Vec3 target = expSliderParent->object().worldPosition();
    for (const ObjectRef& start : inStartList)
        moveTo(playFx("InGame/FX/UIFX_Expball", {.parent = &object(), .at = start->worldPosition()}, {}, inTime),
               target, {.time = inTime, .ease = engine::Ease::Linear, .space = engine::Space::World});
    // One shared delay as long as the flight, not one for each ball, so the absorption plays once
    // and inOnFinish is handed on once, however many balls there were.
    delay(this, inTime, [this, target, inOnFinish] {
        playFx("InGame/FX/UIFX_Absorption", {.parent = &object(), .at = target}, inOnFinish);
    });
}

}  // namespace zorvane
