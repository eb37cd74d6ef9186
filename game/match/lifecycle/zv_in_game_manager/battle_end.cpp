// The end of a battle: its outcome is fixed and reported. battle_answers.cpp takes what the server says to it.

#include "game/account/account_steps.h"
#include "game/app/phone/attribution.h"
#include "game/app/zorvane_application.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/result_rules.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/net/protocol/enums.h"
#include "game/net/requests/account_requests.h"

namespace zorvane {

using namespace steps;
using engine::Action;

namespace {

// Fixes how a match ended and decides who is told. DoActionGameResult stores the outcome in
// info.resultType before it touches the HUD or the server, so that the later steps read the same
// value. It then takes one of three ways: it finishes at once, opens the story result popup
// locally, or sends the rule's report and leaves the rest to the answer method in the same row of
// rules. GetBattleCount and GetStageClearCondition turn the play counters into the figures by
// which a battle is judged, and the latter reads resultType, so the outcome has to be set first.
BattleResult outcomeOf(const ZVInGameManager::ManagerInfo& match) {
    // Giving up is tested first, so it counts as a loss whatever the playing manager says about a
    // winner.
    if (match.isGiveUp) return BattleResult::LOSE;
    // A null winTeamCtr means that no team has won, so it must be caught here: the comparison
    // below would otherwise turn a draw into a loss.
    if (!match.playingMgr || !match.playingMgr->info.winTeamCtr) return BattleResult::DRAW;
    const auto& play = match.playingMgr->info;
    return play.winTeamCtr == play.playerTeamCtr ? BattleResult::WIN : BattleResult::LOSE;
}

// The member pointer chooses which field is compared, so one count serves both playerType and
// subPlayerType. Null entries are passed over: five entries, one of them null and two of the
// wanted kind, give 2.
template <class Kind>
int countOf(const ZVInGameTeamController& team, Kind ZVInGameCharacterData::*field, Kind kind) {
    return static_cast<int>(std::ranges::count_if(
        team.info.charDataList, [&](const CharacterDataPtr& player) { return player && (*player).*field == kind; }));
}

// The server only hears that the step is done.
void endTutorialMatch(ZVInGameUIManager& hud, BattleResult outcome) {
    hud.DoShowGameResultPopup_Story();
    if (outcome != BattleResult::WIN) return;
    // Only a win gets this far, and it saves the step after the current one: a win at step 1 saves
    // 2. After a loss nothing is saved.
    testPhotonServer::RequestTutorialInfoSave(header().tutorialStep + 1, {});
    SendAFUnique(eAppsFlyerUnique::Tutorial_Stage);
}

}  // namespace

void ZVInGameManager::DoActionGameResult(Action<> inOnFinish) {
    // The base step gets an empty callback, because inOnFinish belongs to the branches below and
    // must not run before the outcome is fixed.
    ZVInGameBaseManager::DoActionGameResult({});
    info.preClearStar = info.resultClearStar = {0, 0, 0};
    info.resultType = outcomeOf(info);

    const ResultRule& row = resultRule(info.curGameRuleType);
    const bool isOffline = debugSwitch.isLocalMode || !ZorvaneApplication::Instance()->isServerEnable;
    const bool isUnreported = isOffline || info.isTutorial;
    if (const auto hud = info.uiMgr) {
        hud->DoActionUIGameFinish();
        // RepeatBattleCount does not yet include this battle, hence the + 1: with 9 counted and a
        // maximum of 10, 9 + 1 >= 10 ends the series. Power saving is switched off here only by a
        // win in that last battle.
        const bool endsSeries = game().RepeatBattleCount + 1 >= game().maxRepeatBattleCount;
        if (game().IsPowerSaveMode() && endsSeries && info.resultType == BattleResult::WIN) hud->PowerSaveModeOff(true);
        hud->UpdateGameResultPopupInfo();
    }

    // A match given up offline, in the tutorial or in INGAME_ATHLETIC ends without a report or a
    // story popup. In other cases it goes on and is reported as a loss.
    if (info.isGiveUp && (isUnreported || row.rule == eInGameRule::INGAME_ATHLETIC)) return inOnFinish();
    // The second half also protects the two branches below, which use info.uiMgr without a check
    // of their own.
    if (!row.report || (isUnreported && !info.uiMgr)) return inOnFinish();
    // No server answer will come to open the popup, so it is opened from here after a delay.
    if (isOffline) return void(delay(this, 1, [this] { info.uiMgr->DoShowGameResultPopup_Story(); }));
    if (info.isTutorial)
        return row.rule == eInGameRule::INGAME_STORY ? endTutorialMatch(*info.uiMgr, info.resultType) : inOnFinish();
    // The answer is a pointer to a method of this class, chosen by the rule. It receives
    // inOnFinish along with the result, so from here on the finish is in its hands.
    row.report(*this, bound(this, [this, answer = row.answer, inOnFinish](int result, const std::string& body) {
        (this->*answer)(result, body, inOnFinish);
    }));
}

std::map<BattleCount, int> ZVInGameManager::GetBattleCount() const {
    const auto& play = info.playingMgr->info;
    return {{BattleCount::PowerShoot, play.useCountPowerSkill},
            {BattleCount::SpecialShoot, play.useCountSpecialSkill},
            {BattleCount::TeamSkill, play.useCountTeamSkill},
            {BattleCount::DoubleShoot, play.useCountDoubleShot},
            {BattleCount::Pass, play.useCountPass},
            {BattleCount::DisturbBlockDestory, play.useCountDisturbBlockDestroyDouble}};
}

// Needs a playing manager with a player team, as both are dereferenced unchecked. An id without a
// case gives 0. The element and attribute counts go over charDataList, not over the list of those
// still alive.
int ZVInGameManager::GetStageClearCondition(BattleResultConditionId inConditionId) const {
    using enum BattleResultConditionId;
    const auto& play = info.playingMgr->info;
    const ZVInGameTeamController& team = *play.playerTeamCtr;
    const auto element = [&](eElementalType kind) { return countOf(team, &ZVInGameCharacterData::playerType, kind); };
    const auto attribute = [&](eAttributeType kind) {
        return countOf(team, &ZVInGameCharacterData::subPlayerType, kind);
    };
    // clang-format off
    switch (inConditionId) {
        case STAGE_CLEAR:      return static_cast<int>(info.resultType);
        // Members who are out are the whole team less the living: 5 - 3 gives 2. The sizes are
        // unsigned, so the living must stay a part of charCtrList.
        case OUT_COUNT:        return static_cast<int>(team.info.charCtrList.size() - team.info.aliveCharCtrList.size());
        case REMAIN_TIME:      return play.curPlayTime;
        case USE_TEAMSKILL:    return play.useCountTeamSkill;
        case USE_PASS:         return play.useCountPass;
        case USE_SPECIALSKILL: return play.useCountSpecialSkill;
        case USE_DOUBLESHOT:   return play.useCountDoubleShot;
        case PASSION_COUNT:    return element(eElementalType::PASSION);
        case FIGHTING_COUNT:   return element(eElementalType::FIGHTING);
        case COURAGE_COUNT:    return element(eElementalType::COURAGE);
        case HEALTH_COUNT:     return attribute(eAttributeType::Health);
        case ATTACK_COUNT:     return attribute(eAttributeType::Attack);
        case DEFENCE_COUNT:    return attribute(eAttributeType::Defence);
        case ACCURACY_COUNT:   return attribute(eAttributeType::Accuracy);
        case DEXTERITY_COUNT:  return attribute(eAttributeType::Dexterity);
        default:               return 0;
    }
    // clang-format on
}

}  // namespace zorvane
