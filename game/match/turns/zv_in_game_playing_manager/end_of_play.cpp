/*
 * Takes the fallen off the court after a turn, checks whether a side is beaten, and closes the
 * match with an outcome and final poses. DoActionOutForDeadCharList leads through sendOff to
 * withBothSidesManned, which lets play go on, brings in the player's next raid team, or moves to
 * GamePlayResult. DoActionGamePlayResult then freezes play and settles the outcome, and
 * DoActionGameResultAnimation walks the characters to their last places. The steps share
 * winTeamCtr and loseTeamCtr in info: both empty means undecided, and after decideOutcome a draw.
 * Much of the work runs in delayed callbacks, and the Done argument hands control on.
 */
#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/teams/zv_in_game_team_formation_group_object.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Vec3;

namespace {

constexpr int kLastRaidTeam = RaidGameTeamInfo::teamCount - 1;

// Raid teams are numbered from zero: if teamCount were 3, teams 0 and 1 would have a successor and
// team 2 would not.
bool hasLaterTeam(const ZVInGameTeamController& team) {
    return team.IsRaidTeam() && team.info.raidTeamIndex < kLastRaidTeam;
}

// An empty court is not yet a defeat for a raid team with a successor. A set isLose counts as one
// in any case.
bool isBeaten(const ZVInGameTeamController& team) {
    return team.info.isLose || (team.info.insideCharCtrList.empty() && !hasLaterTeam(team));
}

void walk(const CharacterRef& character, Vec3 to, float time, engine::Ease ease) {
    character->UpdateChracterDirection(to);
    character->view->DoAnimationPlay("walk", true);
    // A move still running under "moveto" is stopped first, or it would pull the character against
    // the new one.
    engine::stopTweens(character, "moveto");
    engine::moveTo(character, to, {.time = time, .ease = ease, .space = engine::Space::World});
}

// Winners hold their heads up, however tired they are.
void standAsWinner(const CharacterRef& character) {
    character->view->DoAnimationPlay(character->view->isHasBallOffIdle ? "idel_off_ball" : "idel");
}

void celebrateAfter(float seconds, const CharacterRef& character) {
    character->view->DoAnimationStop();
    // The character is captured by copy because the callback runs after the caller's loop has
    // moved on. The win animation gets its own callback, so the character ends in a standing pose.
    delay(character, seconds,
          [character] { character->view->DoAnimationWin([character] { standAsWinner(character); }); });
}

// By hits, then by damage; the best one first.
std::vector<CharacterRef> ranked(std::vector<CharacterRef> characters) {
    std::ranges::stable_sort(characters, {}, [](const CharacterRef& c) {
        // Negated values make the ascending sort put the highest first. Three hits with 200 damage
        // rank above two hits with 900, and on equal deeds the lower formationNo goes first.
        const ZVInGameCharActionCountGroup& deeds = c->info.actionCount;
        return std::tuple(-deeds.GetValue(eSkillActiveActionEventType::Hit),
                          -deeds.GetValue(eSkillActiveActionEventType::DamageValue), c->info.formationNo);
    });
    return characters;
}

}  // namespace

void ZVInGamePlayingManager::DoActionOutForDeadCharList(Done inOnFinish) {
    // Every early way out must still call inOnFinish, or the turn would stop here.
    if (info.curDeadCharCtrList.empty() || debugSwitch.isForceNoDead) return inOnFinish();
    // raiseAthleticBoss is asked in athletic matches alone. When it returns false, the fallen are
    // sent off in the usual way.
    if (isAthletic() && raiseAthleticBoss()) return inOnFinish();
    // Usually it stands still since the turn's end, and the next choice takes back no more than that.
    if (!info.gamePlayingTimer->isPause) DoGamePlayTimePause();
    info.refreeCtr->DoActionCutsceneCharacterDeath();
    after(0.5f, [this, inOnFinish] { sendOff(inOnFinish); });
}

void ZVInGamePlayingManager::sendOff(Done done) {
    // A copy, so that the number given to whenAllDone and the loop below agree even if the shared
    // list changes while characters leave.
    const Characters fallen = info.curDeadCharCtrList;
    if (engine::contains(fallen, info.curHasBallCharCtr())) releaseBall(false);  // the referee brings another
    // The attacker celebrates towards the referee, unless there is none or he is among the fallen
    // himself.
    if (const Character attacker = info.curOfnCharCtr; attacker && !engine::contains(fallen, attacker)) {
        attacker->UpdateChracterDirection(ObjectRef(&info.refreeCtr->object()));
        attacker->view->DoAnimationWin();
    }
    // The side check waits for one call of oneIsOff per fallen character: with three fallen, the
    // third call starts it. Checking sooner could find characters still listed as inside.
    const Done oneIsOff = whenAllDone(fallen.size(), [this, done] { withBothSidesManned(done); });
    for (const Character& character : fallen) {
        const Team team = character->info.myTeamCtr;
        DoNoSelectCharacter(character);
        team->DoActionCharacterDead(character, step([this, team, oneIsOff] {
                                        // The shown count is brought up to date before oneIsOff,
                                        // because the last such call may already lead to the
                                        // result.
                                        UpdateTeamCharCount(team->info.teamTypeNo);
                                        oneIsOff();
                                    }));
    }
}

// A side with nobody to field has lost, even before the first throw. When that is true of both, the player wins.
void ZVInGamePlayingManager::withBothSidesManned(Done playOn) {
    const Team players = info.playerTeamCtr, enemies = info.enemyTeamCtr;
    if (const bool hasWon = isBeaten(*enemies); hasWon || isBeaten(*players)) {
        info.winTeamCtr = hasWon ? players : enemies;
        info.loseTeamCtr = hasWon ? enemies : players;
        // From here on isBeaten holds for this team, whatever its lists contain.
        info.loseTeamCtr->info.isLose = true;
        return DoActionGamePlaying(eGamePlayingStatus::GamePlayResult);
    }
    // An empty court here means that the player's raid has a later team, since isBeaten would have
    // caught the other case above. After the change the whole check runs again, so a new team with
    // nobody inside is treated the same way.
    if (!players->info.insideCharCtrList.empty()) return playOn();
    info.gameMgr->ChangeNextRaidTeam(players->info.raidTeamIndex,
                                     step([this, playOn] { withBothSidesManned(playOn); }));
}

// Freezes the match before it is judged: selection, game speed and the clock are shut off, the
// ball is taken away, and then decideOutcome fills in the teams that the poses depend on.
void ZVInGamePlayingManager::DoActionGamePlayResult(Done inOnFinish) {
    focusOnCourt();
    CameraDarkness_Off();
    SetBlockSelectable(false);
    forgetTimingResult();
    info.gameMgr->SetGameSpeedable(false);
    info.isGamePlayFinish = true;
    DoGamePlayTimePause();
    // Damage saved up in info is taken off the boss in one go: 120 becomes a Health change of
    // -120. The exchange sets the store to zero, so a second pass would not subtract it again. The
    // boss is the first entry of the enemy's charCtrList, which must not be empty here.
    if (isAthletic() && info.athleticOverflowDamage > 0) {
        ZVInGameCharacterStatObject& boss = info.enemyTeamCtr->info.charCtrList.front()->info.statObject;
        boss.updateStat.AddStat(eCharacterStat::Health, -std::exchange(info.athleticOverflowDamage, 0), 0);
        boss.UpdateCurrentStat();
    }
    SetHasBallCharacter({}, false);
    info.ballCtr->Reset();
    HideGhostCharacter(true);
    for (const Team& team : teams()) team->UpdateMvpCharCtrList();
    if (info.gameMgr->IsRepeatBattle()) WindowManager::ins()->CloseAllPopup(false);

    // Must come before the loop, which compares each character's team with the winner and the
    // loser. In a draw both are empty, so neither pose is started.
    decideOutcome();
    for (const Character& character : everybody()) {
        if (!character->view) continue;
        character->DoShowFxCharBody(false);
        if (character->info.myTeamCtr == info.loseTeamCtr) character->view->DoAnimationPlay("idel2");
        if (character->info.myTeamCtr == info.winTeamCtr) character->view->DoAnimationWin();
    }
    RemoveFxObjectList();
    // After a single win the result page offers the supporter as a friend, and dismisses them itself.
    const auto game = GameManager::ins();
    const bool isSingle = !info.gameMgr->IsRepeatBattle() || game->maxRepeatBattleCount == 1;
    if (!isSingle || info.winTeamCtr != info.playerTeamCtr) account().userData.teamInfoData.SupporterInfo = {};

    // In power save mode the cutscene and the two seconds are skipped between repeats, but not
    // after the last one. With a maximum of 5, a RepeatBattleCount of 3 gives 4 < 5 and skips; a
    // count of 4 gives 5 < 5 and shows the ending.
    if (game->IsPowerSaveMode() && game->RepeatBattleCount + 1 < game->maxRepeatBattleCount) return inOnFinish();
    if (info.uiMgr) info.uiMgr->ClosePopupChat();
    info.refreeCtr->DoActionCutsceneGameOver();
    after(2, std::move(inOnFinish));
}

// Once the clock has run out, numbers no longer count: unless a team has nobody left, it is a draw.
void ZVInGamePlayingManager::decideOutcome() {
    const size_t players = info.playerTeamCtr->info.aliveCharCtrList.size();
    const size_t enemies = info.enemyTeamCtr->info.aliveCharCtrList.size();
    // A winner set earlier by withBothSidesManned stands. Otherwise the larger number alive wins
    // while time is left: 3 against 2 at second 120 of 180 is a win, but at second 180 it stays a
    // draw, as do equal numbers.
    if (!info.winTeamCtr && static_cast<float>(info.curPlayTime) < info.gamePlayTime && players != enemies) {
        info.winTeamCtr = players > enemies ? info.playerTeamCtr : info.enemyTeamCtr;
        info.loseTeamCtr = players > enemies ? info.enemyTeamCtr : info.playerTeamCtr;
    }
    // Copied in a draw too, so the team manager then holds two empty teams.
    info.teamMgr->info.winTeamCtr = info.winTeamCtr;
    info.teamMgr->info.loseTeamCtr = info.loseTeamCtr;
}

// The walks and poses go on behind the result screens.
void ZVInGamePlayingManager::DoActionGameResultAnimation(Done inOnFinish) {
    if (isAthletic()) {
        focusOnCourt();
        for (const Character& target : info.enemyTeamCtr->info.aliveCharCtrList) target->view->DoAnimationHit();
        for (const Character& player : onCourt(*info.playerTeamCtr)) celebrateAfter(0.5f, player);
        after(0.5f, [this] { focusOnCourt(); });
    } else {
        for (const Character& enemy : info.enemyTeamCtr->info.charCtrList) {
            const Vec3 at = enemy->object().worldPosition();
            // Each enemy leaves by the side it stands on: x = 3 goes to 20, x = -4 to -20, and
            // exactly 0 also to -20. The idle pose follows at 2.1 seconds, just after the
            // two-second walk.
            walk(enemy, {at.x > 0 ? 20.f : -20.f, at.y, at.z}, 2, engine::Ease::OutQuad);
            after(2.1f, [enemy] { enemy->view->DoAnimationIdle(); });
        }
        lineUpPlayers();
    }
    after(1, std::move(inOnFinish));
}

void ZVInGamePlayingManager::lineUpPlayers() {
    // The rank becomes the formationNo, and the walk below looks up its place by that number. The
    // best player is therefore number 0, and this loop has to finish before the walks begin.
    const Characters players = ranked(onCourt(*info.playerTeamCtr));
    for (size_t i = 0; i < players.size(); ++i) {
        players[i]->info.formationNo = static_cast<int>(i);
        players[i]->RemoveSkill();
        players[i]->view->DoShowFxOutMark(false);
        players[i]->view->DoShowHpBar(false);
    }
    // The callback at the end takes players.front(), so an empty list must not get that far.
    if (players.empty()) return;
    // The Result formation has to be selected before positions are asked for, or the players would
    // walk to places of the former one.
    if (!info.playerTeamCtr->initParams.formationObject->DoSelectFormation(eTeamFormationType::Result))
        return engine::logError("the player's team has no formation for the result");
    for (const Character& player : players)
        walk(player, info.playerTeamCtr->GetCurrentFormationPosition(player->info.formationNo), 0.75f,
             engine::Ease::Linear);

    // Runs as the 0.75 second walk ends. The list and hasWon are captured by value, since this
    // function has returned by then. The best player faces x = 20 and the others turn to him, in
    // defeat as well.
    after(0.75f, [players, hasWon = info.winTeamCtr == info.playerTeamCtr] {
        const Character best = players.front();
        for (const Character& player : players) {
            player->view->DoAnimationStop();
            hasWon ? standAsWinner(player) : player->view->DoAnimationPlay("idel2");
            player->UpdateChracterDirection(player == best ? Vec3{20, 0, 0} : best->object().worldPosition());
        }
        if (hasWon) celebrateAfter(0.1f, best);
    });
}

}  // namespace zorvane
