/*
 * Offers a series of matches on the current stage. The stage must first be mastered and the entry
 * checks passed; then OfferSeries gets the price of one match and an action that begins the match
 * through the kind's usual start.
 */
#include "game/app/state/game_manager.h"
#include "game/match/results/series/popup_story_repeat_battle.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"

namespace zorvane {

namespace {

std::string_view lackOfMastery(eStageType type) {
    if (type == eStageType::Weekly) return "ToastMsg_Repeat_NotEnoughClear";
    if (type == eStageType::TeamChallenge) return "ToastMsg_Repeat_NotEnoughClear2";
    return "ToastMsg_Repeat_NotEnoughStar";
}

}  // namespace

void PopupStageInfo::OnClickStoryRepeatBattle() {
    // The underground needs no mastery, matching the repeat button in updateButtons.
    if (curStageType != eStageType::UnderGround && !IsRepeatable()) return toast(lackOfMastery(curStageType));
    const bool takesTicket = curStageType == eStageType::Weekly || curStageType == eStageType::TeamChallenge;
    // Ticket kinds are checked for 0 shoes here and offered at a price of 1, while a stage of 5
    // shoes is checked for 5 and offered at 5.
    if (!passes(entryChecks(m_TeamInfo, {hasShoes(takesTicket ? 0 : m_stage.shoes)}))) return;
    PopupStoryRepeatBattle::OfferSeries(takesTicket ? 1 : m_stage.shoes, curStageType, bound(this, [this] {
                                            curStageType == eStageType::TeamChallenge ? OnClickTeamChallengeStart()
                                                                                      : OnClickGameStart();
                                            // Its checks have refused the entry unless the server is being asked.
                                            if (!m_BoxObj->activeSelf()) GameManager::ins()->isRepeatBattle = false;
                                        }));
}

}  // namespace zorvane
