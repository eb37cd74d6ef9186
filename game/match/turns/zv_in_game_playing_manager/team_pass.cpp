/*
 * Plays the team pass, in which the ball runs through a figure of players and comes back to the
 * finisher, who then shoots. playTeamPass lines everybody up, brings the ball to the finisher and
 * starts the first leg; each leg starts the next when it ends, and finishTeamPass turns the result
 * into a TeamPassShoot. Ghosts fill places that the team cannot. Their formationNo is the shared
 * state here: hiding resets it to -1, and PrepareGhostCharacter brings on only those with 4 or
 * more.
 */
#include "engine/motion/tween.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

namespace zorvane {

using engine::Vec3;

namespace {

// The figure that a team's ball draws. It starts and ends with the finisher, at place 0.
struct Pattern {
    eTeamFormationType formation = eTeamFormationType::TeamPass_FiveStar4;
    std::vector<int> outsidePlaces;  // for those outside, in their order
    std::vector<int> stripPlaces;    // who takes part
    // Stops between the finisher's first and last touch; a place may come up repeatedly.
    std::vector<int> order;
    bool bounces = false;
    bool takesGhosts = true;
};

Pattern patternOf(int group, size_t inside) {
    using enum eTeamFormationType;
    switch (group) {
        case 1:
            return {TeamPass_Blackhole, {4, 7, 8, 6, 5, 9}, {0, 4, 7, 8}, {7, 4, 8, 0, 7, 4, 8, 0, 7, 4, 8}};
        case 2:
            // With a single player inside nobody can stand at place 3, so this figure does without
            // it.
            if (inside <= 1)
                return {TeamPass_FiveStar3, {4, 8, 7, 5, 6, 9}, {0, 4, 8, 7, 5}, {4, 8, 7, 5, 0, 4, 8, 7, 5}};
            return {TeamPass_FiveStar4, {4, 6, 9, 5, 7, 8}, {0, 3, 4, 6, 9}, {4, 3, 6, 9, 0, 4, 3, 6, 9}};
        case 3:
            return {TeamPass_V, {4, 5, 6, 7, 8, 9}, {0, 4, 5}, {4, 0, 5, 0, 4, 0, 5, 0, 4, 0, 5, 0, 4}};
        case 4:
            return {TeamPass_Power, {4, 5, 6, 7, 8, 9}, {4, 0}, {4, 0, 4, 0, 4, 0, 4, 0, 4, 0, 4, 0, 4}, true, false};
        default:
            // An unknown group gets empty lists. The order is then just the finisher twice, and
            // that one leg ends at once because DoActionPass does nothing between a character and
            // itself.
            return {};
    }
}

// Gives the team the places that the pattern needs; returns the finisher.
CharacterRef assignPlaces(const ZVInGameTeamController& team, const Pattern& pattern) {
    // Needs at least one player inside, which playTeamPass checks before lining up.
    const auto& inside = team.info.insideCharCtrList;
    const auto& outside = team.info.outsideCharCtrList;
    if (!atPlace(inside, 0)) inside[0]->info.formationNo = 0;
    const CharacterRef finisher = atPlace(inside, 0);
    // Place 3 goes to the second in the list, unless that one is the finisher. With A at 1 and B
    // at 0, B finishes and A moves to 3.
    if (inside.size() > 1 && !atPlace(inside, 3)) inside[inside[1] == finisher ? 0 : 1]->info.formationNo = 3;
    for (size_t i = 0; i < std::min(outside.size(), pattern.outsidePlaces.size()); ++i)
        outside[i]->info.formationNo = pattern.outsidePlaces[i];
    return finisher;
}

// Each leg is faster than the one before.
float legTime(size_t leg, size_t stops) {
    // For 13 stops the first leg takes about 0.31, the eleventh about 0.08 and the last, the
    // twelfth, a fixed 0.05.
    return leg + 1 < stops ? 0.3f - static_cast<float>(leg) / static_cast<float>(stops) * 0.3f + 0.03f : 0.05f;
}

// Out of sight, beyond the line that the place lies on.
Vec3 offCourt(bool isRight, int place) {
    // Place 7 on the right gives (15, 0, 15), place 9 gives (15, 0, -15) and place 4 gives (15, 0,
    // 0).
    const float z = place == 6 || place == 7 ? 15 : place == 8 || place == 9 ? -15 : 0;
    return {isRight ? 15.f : -15.f, 0, z};
}

}  // namespace

// What one run keeps between its delayed steps. The callbacks share it, so it lives until the last
// of them is gone.
struct ZVInGamePlayingManager::TeamPass {
    Pattern pattern;
    Characters strip;
    Characters ghosts;  // that walk in
    Characters order;
};

auto ZVInGamePlayingManager::lineUpTeamPass() -> std::shared_ptr<TeamPass> {
    const ZVInGameTeamController& team = *info.ofnTeamCtr;
    const auto pass = std::make_shared<TeamPass>(
        TeamPass{patternOf(team.info.teamPassSkillGroupId, team.info.insideCharCtrList.size())});
    const Pattern& pattern = pass->pattern;
    // Must come before the lookups below, which find characters by the places given here.
    const Character finisher = assignPlaces(team, pattern);

    Characters players = onCourt(team);
    for (const int place : pattern.stripPlaces)
        if (const Character character = atPlace(players, place)) pass->strip.push_back(character);
    for (const Character& ghost : info.ghostCharacterList) {
        // Doubles as the index of the next vacant place. This counts on the team filling
        // stripPlaces from the front, as outsidePlaces lists those places in the same order. With
        // {0, 4, 7, 8} and two players found, the first ghost gets 7 and the second 8.
        const size_t taken = pass->strip.size() + pass->ghosts.size();
        if (!pattern.takesGhosts || taken == pattern.stripPlaces.size()) break;
        ghost->info.formationNo = pattern.stripPlaces[taken];
        pass->ghosts.push_back(ghost);
        // Without this the loop over the order would not find the ghosts and would leave out their
        // stops.
        players.push_back(ghost);
    }

    pass->order = {finisher};
    // A place that nobody holds is skipped, so the figure gets shorter. If 5 is vacant in 4, 0, 5,
    // 0, the stops are 4, 0, 0, and the leg from 0 to 0 ends at once.
    for (const int place : pattern.order)
        if (const Character character = atPlace(players, place)) pass->order.push_back(character);
    pass->order.push_back(finisher);
    return pass;
}

// Runs onRefused only if nobody is inside. A team pass that is played goes on to finishTeamPass,
// which starts the shot itself, so the callback is not used then.
void ZVInGamePlayingManager::playTeamPass(Done onRefused) {
    const Team team = info.ofnTeamCtr;
    if (team->info.insideCharCtrList.empty()) return onRefused();
    // Has to precede lineUpTeamPass, because it resets the ghosts' places that the line-up then
    // hands out.
    HideGhostCharacter(false);
    const std::shared_ptr<TeamPass> pass = lineUpTeamPass();
    const Character finisher = pass->order.front();

    const auto pose = [this, team, pass] {
        if (info.uiMgr) info.uiMgr->DoAniShowUICharSkillShotCut(team->info.teamTypeNo, pass->strip);
        for (const Character& character : pass->strip) strikeSkillPose(character);
        after(1.3f, [this, team, pass] {
            info.ballCtr->DoShowTeamPassFx(team->info.teamPassSkillGroupId);
            info.ballCtr->DoShowTeamPassTrail(team->info.teamPassSkillGroupId);
            playTeamPassLeg(pass, 1);
        });
    };
    // The first leg starts at the finisher, so the ball must get there first. If the finisher
    // already holds it, DoActionPass goes straight on to the pose.
    const auto fetchBall = [this, finisher, pose] {
        finisher->UpdateChracterDirection(ObjectRef(&info.refreeCtr->object()));
        DoActionPass(info.curHasBallCharCtr(), finisher, pose);
    };
    // A ghost that holds the ball has just been hidden, and may have no part in this figure.
    if (const Character holder = info.curHasBallCharCtr(); holder && holder->info.isGhost)
        SetHasBallCharacter(finisher, true);
    // Puts the chosen ghosts out of sight before they are told to walk in. They get the same time
    // as the formation change, so both should be done when the ball is fetched.
    PrepareGhostCharacter(true);
    team->DoActionChanegFormationType(pass->pattern.formation, 1, {}, step(fetchBall));
    for (const Character& ghost : pass->ghosts) team->DoActionMoveFormation(ghost, 1);
    SetCameraZoom({}, 21);
}

// Leg n goes from order[n - 1] to order[n], so the first is 1 and reaching order.size() means the
// figure is complete.
void ZVInGamePlayingManager::playTeamPassLeg(const std::shared_ptr<TeamPass>& pass, size_t leg) {
    const Characters& order = pass->order;
    if (leg == order.size()) return finishTeamPass(order.back());
    const Character from = order[leg - 1], to = order[leg];
    // Used for both the trail and the pass, which keeps the two together.
    const float time = legTime(leg, order.size());
    CameraDarkness_On(0.9f, order);

    const Vec3 start = from->object().worldPosition() + GetCharHandOffset(from);
    const Vec3 end = to->object().worldPosition() + GetCharHandOffset(to);
    // A bouncing leg goes through a point 2 below the middle, with half of the time for each part.
    if (pass->pattern.bounces)
        info.ballCtr->TeamPassTrailMoveTo(start, {(start + end) * 0.5f - Vec3{0, 2, 0}, end}, {time / 2, time / 2},
                                          0.35f);
    else
        info.ballCtr->TeamPassTrailMoveTo(start, {end}, {time}, 0.35f);

    // The defence is kept from turning at each leg, and skipping the catch animation lets the next
    // leg follow without a wait.
    const PassStyle style{.changeCatcherTeamFormation = false,
                          .isCustomPass = true,
                          .ballMoveTime = time,
                          .skipCatchAni = true,
                          .isBoundPass = pass->pattern.bounces};
    DoActionPass(
        from, to, [this, pass, leg] { playTeamPassLeg(pass, leg + 1); }, style);
}

void ZVInGamePlayingManager::finishTeamPass(const Character& finisher) {
    CameraDarkness_Off();
    info.ballCtr->TeamPassTrailChangeParent(true);
    // Attacker, defender and offence type must be in place before the status changes, since
    // DoActionTurnStart reads them from info.
    info.curOfnCharCtr = finisher;
    const Character marked = info.defTeamCtr->info.EnemyTargetingCharCtr;
    info.curDefCharCtr = marked ? marked : pick(info.defTeamCtr->info.insideCharCtrList);
    SetHasBallCharacter(finisher, true);
    HideGhostCharacter(true);
    info.curOffenceType = eOffenceActionType::TeamPassShoot;
    DoActionGamePlaying(eGamePlayingStatus::TurnActionStart);
}

void ZVInGamePlayingManager::PrepareGhostCharacter(bool inIsPlayerTeam) {
    for (const Character& ghost : info.ghostCharacterList) {
        // Hidden ghosts hold -1 and are passed over, as are places below 4.
        if (ghost->info.formationNo < 4) continue;
        ghost->object().setActive(true);
        // A ghost may still be walking off from an earlier hide, and that motion would drag it
        // away from the position set next.
        engine::stopTweens(ghost);
        ghost->object().setPosition(offCourt(inIsPlayerTeam, ghost->info.formationNo));
    }
}

void ZVInGamePlayingManager::HideGhostCharacter(bool inDoMove) {
    for (const Character& ghost : info.ghostCharacterList) {
        // The place is freed at once, but its old value still decides where the ghost leaves.
        const int place = std::exchange(ghost->info.formationNo, -1);
        if (!inDoMove) ghost->object().setActive(false);
        // Ends the work for ghosts just switched off above and for those that were not showing
        // anyway.
        if (!ghost->object().activeSelf()) continue;
        ghost->view->DoAnimationPlay("walk");
        // Leaves by the side it stands on, judged by the sign of x.
        engine::moveTo(ghost, offCourt(ghost->object().position().x > 0, place), {.time = 0.2f});
        // Within this time the ghost may have been given a new place. Then formationNo is no
        // longer negative and it stays visible.
        delay(ghost, 0.2f, [ghost] {
            if (ghost->info.formationNo < 0) ghost->object().setActive(false);
        });
    }
}

// Sends off all the ghosts, not just this one. The result tells the caller that there is a
// walk-off to wait for.
bool ZVInGamePlayingManager::CheckHideGhostCharacter(const Character& inCharCtr) {
    if (!inCharCtr || !inCharCtr->info.isGhost) return false;
    HideGhostCharacter(true);
    return true;
}

Vec3 ZVInGamePlayingManager::GetCharHandOffset(const Character& inCharCtr) {
    const ObjectRef head = inCharCtr->view->goHead;
    // The hand is taken to be at 70% of the head's height: a head 1.6 above the character's
    // position gives 1.12. Without a head object the offset is zero.
    return {0, head ? 0.7f * (head->worldPosition().y - inCharCtr->object().worldPosition().y) : 0, 0};
}

}  // namespace zorvane
