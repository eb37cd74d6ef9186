/*
 * Counts down to the next match of a series and starts it through ACT_Confirm, unless the player
 * stops it. update lowers the time while isStart is set; a request to close clears isStart and
 * opens a question, whose answer either resumes the count through Refresh or ends it through
 * ACT_Cancel. Once the time is below zero, closing requests are ignored.
 */
#include "game/match/results/series/popup_repeat_battle_ready.h"

#include "engine/base/format.h"
#include "engine/objects/world.h"
#include "engine/widgets/touch.h"
#include "game/app/state/game_manager.h"
#include "game/match/results/series/popup_repeat_battle_info.h"
#include "game/match/results/series/series_rules.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Action;
using engine::Ref;

COMPONENT(PopupRepeatBattleReady)

Ref<PopupRepeatBattleReady> PopupRepeatBattleReady::CountDown(Action<> goOn, Action<> stop) {
    const auto countdown = windows().ShowPopup<PopupRepeatBattleReady>();
    if (!countdown) {
        stop();
        return nullptr;
    }
    countdown->ACT_Confirm = std::move(goOn);
    countdown->ACT_Cancel = std::move(stop);
    return countdown;
}

void PopupRepeatBattleReady::enabled() {
    isStart = true;
    m_ownsBackKey.emplace();
    showTime();
}

void PopupRepeatBattleReady::disabled() {
    isStart = false;
    ACT_Confirm = {};
    // Restored here, so that the next opening starts from the full time.
    time = kSeconds;
    m_ownsBackKey.reset();
}

void PopupRepeatBattleReady::update() {
    if (isStart) {
        time -= engine::frameTime();
        showTime();
    }
    if (isStart && time < 0) {
        isStart = false;
        engine::guarded(this, std::exchange(ACT_Confirm, {}));
        // Calls the base directly, because this class's own OnClickClose returns at once when the
        // time is below zero.
        return PopupBase::OnClickClose();
    }
    if (engine::touches().keyDown("Escape")) OnClickClose();
}

void PopupRepeatBattleReady::showTime() {
    // The last frame can take the time below zero, so the text stops at 0.
    setText(secondLabel,
            engine::format(GetUIText("Story_Repeat_CountDown"), engine::toText(std::max(time, 0.f), "N0")));
}

void PopupRepeatBattleReady::OnClickClose() {
    if (time < 0) return;
    if (const auto question = std::exchange(popupBattleInfo, {})) return question->ClosePopup();
    askToStop();
}

void PopupRepeatBattleReady::askToStop() {
    const SeriesWords& words = seriesWords(GameManager::ins()->currentInGameRule);
    popupBattleInfo = windows().ShowPopup<PopupRepeatBattleInfo>();
    // Without a question the count simply goes on, since isStart is cleared only after this.
    if (!popupBattleInfo) return;
    isStart = false;
    // Comes before the two actions are set, because UpdateView empties them.
    popupBattleInfo->UpdateView(GetUIText(words.stopQuestion), true, GetUIText(words.title));
    popupBattleInfo->ACT_Cancel = bound(this, [this] { Refresh(); });
    popupBattleInfo->ACT_Confirm = bound(this, [this] {
        // Dropped so that the match cannot begin after the stop; the base then closes without
        // asking again.
        ACT_Confirm = {};
        ACT_Cancel();
        PopupBase::OnClickClose();
    });
}

void PopupRepeatBattleReady::Refresh() {
    PopupBase::Refresh();
    // The time was held, not reset: stopped at 2.4 seconds, the count resumes from 2.4.
    isStart = time >= 0;
}

}  // namespace zorvane
