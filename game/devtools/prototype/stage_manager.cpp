/*
 * Plays a ball match in turns, the right team by random roll and the left by touch or, with auto
 * play, by the same roll. SwitchTransition opens a turn: the side of Current_Thrower1 attacks,
 * both teams line up, then input opens. In attack a block or a roll picks a pass or a shot; in
 * defence the choice only ends the input, and update then rolls the enemy's move. CleanupProcess
 * settles the result, replaces a player who is out and leads to the next SwitchTransition, until a
 * score reaches zero. Current_Thrower1 must be set before each switch.
 */
#include "game/devtools/prototype/stage_manager.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/widgets/touch.h"
#include "game/devtools/prototype/stage_manager_view.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using namespace engine;

COMPONENT(StageManager)

namespace {

// Upper limits on one draw from 0 to 99, not separate chances: below 10 is a pass, 10 to 69 a
// normal shot, 70 to 89 a power shot, and the rest a special one.
constexpr int aiNoramlPassPercent = 10, aiNoramlShootPercent = 70, aiPowerShootPercent = 90;
constexpr int aiTeamPointNormal = 1, aiTeamPointPower = 3, aiTeamPointSpecial = 5;
constexpr int passBuffCountMax = 5;
constexpr float kFormationSpread = 1.5f;

// True when the effect has just run out.
bool tick(SkillEffectInfo& effect) { return !std::exchange(effect.IsNew, false) && --effect.Duration == 0; }

}  // namespace

Ref<StageManager> StageManager::Instance() { return world().first<StageManager>(); }

void StageManager::started() {
    // This isAutoPlay only decides whether Init is entered at the start. IsAutoPlay, with a
    // capital, is the one that lets the roll play the left team.
    if (isAutoPlay) isLocalMode ? InitLocalMode([this] { Init(); }) : Init();
}

void StageManager::InitLocalMode(Action<> inOnFinish) { delay(this, 1, std::move(inOnFinish)); }

void StageManager::update() {
    if (touches().keyDown("Space")) {
        SetLeftScore(6);
        SetRightScore(5);
    }
    // The roll sets GameProgress at once, so one InputEnd gives one enemy move. When auto play
    // ends the input below, the enemy moves on the following update.
    if (!isAttackPhase && state == StageState::InputEnd) RunEnemyAiPattern();
    if (IsAutoPlay) RunAllyAiPattern();
}

void StageManager::SetState(StageState value) {
    state = value;
    // Other states leave the target marks as they are; only WaitInput shows them and only
    // GameProgress hides them.
    if (value != StageState::WaitInput && value != StageState::GameProgress) return;
    for (const PlayerRef& target : {currentTargetAlly, currentTargetEnemy})
        if (target) target->SetIsTargeted(value == StageState::WaitInput);
}

void StageManager::SetIsAttackPhase(bool value) { TimeSystem->OnTeamPhaseChanged(isAttackPhase = value); }
void StageManager::SetLeftScore(int value) { mgrView->OnLeftScoreChanged(leftScore = value); }
void StageManager::SetRightScore(int value) { mgrView->OnRightScoreChanged(rightScore = value); }
void StageManager::SetTeamPointLeft(int value) { mgrView->OnLeftTeamPointChanged(teamPointLeft = value); }
void StageManager::SetTeamPointRight(int value) { mgrView->OnRightTeamPointChanged(teamPointRight = value); }

void StageManager::SetPassBuffCount(int value) {
    passBuffCount = std::min(value, passBuffCountMax);
    // Only the marker at the position of the count is shown: 3 lights the third alone, 7 is cut to
    // 5, and 0 hides them all.
    for (int level = 0; const Ref<Object>& marker : Ball->ListPassBuff) show(marker, ++level == passBuffCount);
}

void StageManager::mark(PlayerRef& target, const PlayerRef& player) {
    // Without a player the former target stays. The old mark is cleared before the new one is set,
    // so marking the same player twice leaves him marked.
    if (!player) return;
    if (target) target->SetIsTargeted(false);
    target = player;
    target->SetIsTargeted(true);
}

StageManager::Players StageManager::playersOf(bool isLeftTeam, bool areInner) const {
    Players players = team(isLeftTeam);
    std::erase_if(players, [&](const PlayerRef& player) { return player->IsInner != areInner; });
    return players;
}

PlayerRef StageManager::playerAt(bool isLeftTeam, int place) const {
    for (const PlayerRef& player : team(isLeftTeam))
        if (player->PlaceNumber == place) return player;
    return nullptr;
}

PlayerRef StageManager::anyOf(bool isLeftTeam, bool isInner, const PlayerRef& except) const {
    Players players = playersOf(isLeftTeam, isInner);
    // The list is a copy, so the team itself keeps the excepted player. The upper bound of the
    // draw is excluded, since the size would be one past the last index. With nobody left the
    // result is null.
    std::erase(players, except);
    return players.empty() ? nullptr : players[globalRandom().whole(0, static_cast<int>(players.size()))];
}

void StageManager::SwitchTransition() {
    // The phase comes first, because the effects and formations below depend on it. A throw to the
    // other team must therefore have changed the thrower before this call.
    SetIsAttackPhase(Current_Thrower1->IsLeftTeam);
    UpdateSkillEffect(isAttackPhase);
    // Emptied here so that the count in BlockClickProgress starts afresh each turn.
    BlockSystem->SelectedBlockList.clear();
    onTurnSwitched();
    const auto lineUp = [this] {
        BlockSystem->SpinOverBlockList();
        SetFormation(isAttackPhase, PlayerFormation::Normal);
        SetFormation(!isAttackPhase, PlayerFormation::Left);
    };
    const auto awaitInput = [this] {
        DirectingStep = DirectingStep::Ready;
        ShootType = ShootType::NORMAL;
        SetState(StageState::WaitInput);
    };
    delays(this, {{0.5f, lineUp}, {1, awaitInput}});
}

void StageManager::UpdateSkillEffect(bool isLeftTeam) {
    // A new effect is not shortened on its first tick. With Duration 2 the first call only clears
    // IsNew, the second leaves 1, and the third reaches 0 and removes it. A duration already at 0
    // goes below it and does not report an end again.
    for (const PlayerRef& player : playersOf(isLeftTeam, true)) {
        if (tick(player->BuffInfo)) player->RemoveBuffEffect();
        if (tick(player->DebuffInfo)) player->RemoveDebuffEffect();
    }
}

void StageManager::BlockClickProgress(const BlockRef& selectedblock) {
    SetState(StageState::GameProgress);
    BlockSystem->RegisterBlock(selectedblock);
    const size_t count = BlockSystem->SelectedBlockList.size();
    const BlockRef first = BlockSystem->SelectedBlockList.front();
    // The count includes the block just registered: two make a power shot, three a special one,
    // and other counts a normal one.
    ShootType = count == 3 ? ShootType::SPECIAL : count == 2 ? ShootType::POWER : ShootType::NORMAL;
    if (!isAttackPhase) {
        // The number of the attribute is reused as the defence type, so both enumerations must
        // stay aligned: 1 becomes DamageReduce. InputEnd then makes update roll the enemy's move.
        DefenceType = static_cast<zorvane::DefenceType>(first->BlockAttribute);
        state = StageState::InputEnd;
    } else if (selectedblock->BlockAttribute == BlockAttribute::PASS) {
        passAcross(true);
    } else {
        run(Attack(first->Player));
    }
}

void StageManager::OnUseSpecialBlock(std::string_view blockType) {
    logInfo(format("SpecialBlock Used. Type is : {0}", blockType));
}

void StageManager::RunAllyAiPattern() {
    if (state != StageState::WaitInput) return;
    if (isAttackPhase) return roll(true);
    state = StageState::InputEnd;
}

void StageManager::roll(bool isLeftTeam) {
    SetState(StageState::GameProgress);
    const int drawn = globalRandom().whole(0, 100);
    if (drawn < aiNoramlPassPercent) return passAcross(isLeftTeam);
    // An outer thrower gets no more than a normal shot. A draw of 75 gives an inner thrower POWER
    // and 3 points, an outer one NORMAL and 1 point. The shot itself is not run here; onShotChosen
    // passes the choice on.
    const auto [type, points] = drawn < aiNoramlShootPercent || !Current_Thrower1->IsInner
                                    ? std::pair(ShootType::NORMAL, aiTeamPointNormal)
                                : drawn < aiPowerShootPercent ? std::pair(ShootType::POWER, aiTeamPointPower)
                                                              : std::pair(ShootType::SPECIAL, aiTeamPointSpecial);
    ShootType = type;
    isLeftTeam ? SetTeamPointLeft(teamPointLeft + points) : SetTeamPointRight(teamPointRight + points);
    onShotChosen();
}

// The ball changes between the inner and outer groups of one team: an inner thrower looks for an
// outer catcher, and the reverse.
void StageManager::passAcross(bool isLeftTeam) { run(Pass(anyOf(isLeftTeam, !Current_Thrower1->IsInner))); }

void StageManager::throwTo(const PlayerRef& holder) {
    // With nobody to throw to, the ball and its holder stay as they were.
    if (!holder) return;
    Ball->MoveBallWithCurve(holder);
    Current_Thrower1 = holder;
}

void StageManager::restartWith(bool isLeftTeam, float throwAfter) {
    SetPassBuffCount(0);
    // The throw has to come before the switch at 2.5 seconds, which reads the new holder to decide
    // who attacks.
    delays(this, {{throwAfter, [this, isLeftTeam] { throwTo(anyOf(isLeftTeam, true)), showStage(); }},
                  {2.5f, [this] { SwitchTransition(); }}});
}

void StageManager::TimeOver() {
    // Leaving WaitInput also stops the input clock until the next turn opens.
    state = StageState::GameProgress;
    mgrView->OnTimeOverExecuted();
    restartWith(!isAttackPhase, 1.7f);
}

Routine StageManager::CleanupProcess(bool isAlive) {
    const auto goesOn = [this] { return leftScore > 0 && rightScore > 0; };
    TimeSystem->ResetLimitTime();
    SetPassBuffCount(0);
    if (isAlive) {
        // A catcher who survives holds the ball, so his team attacks next.
        Current_Thrower1 = Current_Catcher;
    } else {
        // The score is the number of lives left, and the defending side pays. At zero nobody is
        // replaced, and after the pause play ends without another turn.
        isAttackPhase ? SetRightScore(rightScore - 1) : SetLeftScore(leftScore - 1);
        if (goesOn()) co_await PlayerOutProcess();
    }
    co_await seconds(1.5f);
    if (!goesOn()) co_return onPlayEnded();
    showStage();
    SwitchTransition();
}

Routine StageManager::PlayerOutProcess() {
    // Kept in a local because the routine sleeps several times, and Current_Catcher may be set
    // anew meanwhile.
    const PlayerRef out = Current_Catcher;
    const bool isLeft = !isAttackPhase;
    int& counter = isLeft ? leftPlayerNumToChange : rightPlayerNumToChange;
    std::vector<BlockRef>& selected = BlockSystem->SelectedBlockList;
    // The blocks of the player who is out join the selection, without entering one twice.
    for (const BlockRef& block : BlockSystem->blockList)
        if (block->Player == out && std::ranges::find(selected, block) == selected.end()) selected.push_back(block);
    mgrView->OnPlayerOutProcessExecuted();
    co_await seconds(2);

    // The counter runs from 1, so its first value of 5 picks the fifth player and the fifth outer
    // spot. Past the end of the team there is no substitute, and past the spots the player stays
    // where he is.
    const auto index = static_cast<size_t>(counter - 1);
    const std::vector<Vec3>& spots = isLeft ? leftSpotList : rightSpotList;
    const PlayerRef substitute = index < team(isLeft).size() ? team(isLeft)[index] : nullptr;
    mark(isLeft ? currentTargetAlly : currentTargetEnemy, substitute ? substitute : anyOf(isLeft, true, out));
    if (substitute) substitute->MoveToShift(out->place());
    out->MoveToShift(index < spots.size() ? spots[index] : out->place());
    co_await seconds(0.5f);

    throwTo(anyOf(isLeft, true, out));  // he counts as inner until his walk has ended
    co_await seconds(1.5f);

    // With a substitute the two swap places: out at 2 and substitute at 5 become 5 and 2.
    // Otherwise the player who is out takes the counter's number, so the counter may grow only
    // afterwards.
    out->PlaceNumber = substitute ? std::exchange(substitute->PlaceNumber, out->PlaceNumber) : counter;
    ++counter;
}

void StageManager::InitFormationPos() {
    CourtAnchors::Places places;
    // The left team, by place number from 1, supplies the points for the anchors. SetFormation
    // reads these anchors for both teams, so this has to run first, with the players standing in
    // place.
    for (int place = 0; Vec3 & point : places)
        if (const PlayerRef player = playerAt(true, ++place)) point = player->place();
    anchors = CourtAnchors::around(places);
}

void StageManager::SetFormation(bool leftTeamMove, PlayerFormation formation) {
    // Odd places are scattered along z and even ones along x, by up to 1.5 either way. The target
    // is a copy, so the scatter does not build up in the anchors from turn to turn.
    for (int place = 0; Vec3 target : anchors.placesOf(formation, leftTeamMove)) {
        (++place % 2 == 1 ? target.z : target.x) += globalRandom().between(-kFormationSpread, kFormationSpread);
        if (const PlayerRef player = playerAt(leftTeamMove, place)) player->Move(target);
    }
}

}  // namespace zorvane
