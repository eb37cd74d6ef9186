// Knock-outs and who comes in for them: from outside, from a relay line, or with the next raid team.

#include "engine/base/numbers.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_formation_group_object.h"
#include "game/net/protocol/raid_records.h"

namespace zorvane {

using engine::Action;

namespace {

// Seconds passed as the duration of each walk; the walk's own callback comes 0.3 s later, so a
// substitution takes about 1.3 s.
constexpr float kWalkTime = 1;
// `rests` takes a number below 0 as the bench, so a character with this one goes to the bench list
// in `sortIn`.
constexpr int kOnBench = -1;

// Wraps the callback so that the out mark appears and the health bar goes only when the wrapped
// action runs, which for a substitution is at the end of the walk. The reference is tested at that
// moment, not when the wrapper is made, and `then` runs either way.
Action<> markingOut(const CharacterRef& dead, const Action<>& then) {
    return [dead, then] {
        if (dead) {
            dead->view->DoShowFxOutMark(true);
            dead->view->DoShowHpBar(false);
        }
        then();
    };
}

// Visits the members of the account's relay squad that are among the characters, line by line.
template <class Visit>
void forRelayMembers(const std::vector<CharacterRef>& characters, const Visit& visit) {
    // Without a squad nobody is visited. Lines come in ascending order and slots ascend within a
    // line; `initRelay` depends on this to find the first fit member of each line.
    const auto squad = account().userData.RelayGameTeam;
    if (!squad) return;
    for (int line = 0; line < std::ssize(squad->TeamMemberData); ++line)
        for (int slot = 0; slot < std::ssize(squad->TeamMemberData[line]); ++slot) {
            const RelayMemberPtr& member = squad->TeamMemberData[line][slot];
            if (!member || !member->m_charInfo) continue;
            // A member is matched to its character by the character data both refer to, not by
            // serial number or place.
            for (const CharacterRef& character : characters)
                if (character->info.charData->refUCData == member->m_charInfo) visit(*member, character, line, slot);
        }
}

}  // namespace

// Takes the character off the living and the court, then decides who moves. `inOnFinish` is passed
// on along each branch, so the caller is called back whether or not anybody comes in.
void ZVInGameTeamController::DoActionCharacterDead(const CharRef& inCharCtr, Action<> inOnFinish) {
    if (!inCharCtr) return inOnFinish();
    const CharRef dead = inCharCtr;  // the caller's may stand in one of the lists
    dead->DoActionDead();
    std::erase(info.aliveCharCtrList, dead);
    // The number of erased entries tells whether the character stood inside; only then is there a
    // gap to fill.
    const bool stoodInside = std::erase(info.insideCharCtrList, dead) > 0;
    // With the last one down there is no walk and no out mark. Outside relay matches the fallen
    // one is listed as outside but keeps its formation number; in a relay it is left in none of
    // the three lists.
    if (info.aliveCharCtrList.empty()) {
        info.isLose = true;
        if (stoodInside && !IsRelayGameTeam()) info.outsideCharCtrList.push_back(dead);
        return inOnFinish();
    }
    const Action<> finish = markingOut(dead, inOnFinish);
    // Someone who fell outside keeps its place and is only marked.
    if (!stoodInside)
        finish();
    else if (IsRelayGameTeam())
        replaceFromBench(dead, finish);
    else
        replaceFromOutside(dead, finish);
}

// The fallen one's place goes to the next of its relay line: if it stood at 2, it gets -1 and the
// substitute gets 2. Numbers must change before `sortIn`, which picks the list by them.
void ZVInGameTeamController::replaceFromBench(const CharRef& dead, Action<> inOnFinish) {
    const CharRef substitute = GetChangeCharacterInBench(dead);
    const int place = std::exchange(dead->info.formationNo, kOnBench);
    sortIn(dead);
    // With nobody to come in, the walk to the bench carries the callback; otherwise only the
    // substitute's walk does, so that play goes on once.
    if (!substitute) return MoveCharacterToPosition(dead, POSITION_BENCH, kWalkTime, {}, inOnFinish);
    substitute->info.formationNo = place;
    sortIn(substitute);
    MoveCharacterToPosition(dead, POSITION_BENCH, kWalkTime);
    DoActionMoveFormation(substitute, kWalkTime, {}, [substitute, inOnFinish] {
        if (substitute) substitute->view->DoShowHpBar(true);
        inOnFinish();
    });
}

// The two trade numbers: a fallen one at 1 and a substitute at 5 end at 5 and 1, and `sortIn` then
// moves both to the matching lists. Only the substitute's walk calls back.
void ZVInGameTeamController::replaceFromOutside(const CharRef& dead, Action<> inOnFinish) {
    if (const CharRef substitute = GetChangeCharacterInOutSide()) {
        std::swap(dead->info.formationNo, substitute->info.formationNo);
        sortIn(dead);
        sortIn(substitute);
        DoActionMoveFormation(dead, kWalkTime);
        return DoActionMoveFormation(substitute, kWalkTime, {}, inOnFinish);
    }
    // With no living substitute, the fallen one looks for a free outside place from 4 up. If there
    // is none, it does not walk, and the callback runs at once.
    const int place = firstFreePlace(kFirstOutsidePlace);
    if (!placeOf(place)) return inOnFinish();
    initParams.formationObject->takePlace(dead->info.formationNo = place);
    // Added directly, since `sortIn` would count places 4 and 5 as inside in an athletic match.
    info.outsideCharCtrList.push_back(dead);
    DoActionMoveFormation(dead, kWalkTime, {}, inOnFinish);
}

// The bench is in the order of the lines. Who began the match without health is passed over.
CharacterRef ZVInGameTeamController::GetChangeCharacterInBench(const CharRef& inCharCtr) const {
    // Only a higher order in the same line fits, so earlier members who fell and went to the bench
    // don't return. If order 0 falls, order 1 began with 0 health and order 2 with 50, order 2 is
    // chosen. The first fit decides: if it is dead, the result is null.
    const ZVInGameCharacterData& fallen = *inCharCtr->info.charData;
    for (const CharRef& waiting : info.benchCharCtrList) {
        const ZVInGameCharacterData& data = *waiting->info.charData;
        if (data.relayFormation == fallen.relayFormation && data.relayOrder > fallen.relayOrder &&
            data.relaySpawnHp > 0)
            return waiting->info.isDead ? nullptr : waiting;
    }
    return nullptr;
}

CharacterRef ZVInGameTeamController::GetChangeCharacterInOutSide() const {
    for (const CharRef& character : info.outsideCharCtrList)
        if (character && !character->info.isDead) return character;
    return nullptr;
}

// The first of each line who has health left takes the court.
void ZVInGameTeamController::initRelay() {
    // Everybody starts on the bench and the visit below lifts out one per line. `Init` must have
    // filled the living list before, because entries are removed from it here.
    info.jumperCharCtr = nullptr;
    for (const CharRef& character : info.charCtrList) character->info.formationNo = kOnBench;
    int lastLineIn = -1;
    forRelayMembers(info.charCtrList, [&](RelayGameTeamIMember& member, const CharRef& character, int line, int slot) {
        ZVInGameCharacterData& data = *character->info.charData;
        data.relayFormation = line;
        data.relayOrder = slot;
        data.relaySpawnHp = member.m_Hp;
        // Set before the health check, so the captain may be someone who stays on the bench.
        if (member.m_isLeader()) info.captainCharCtr = character;
        // For a line with health 0, 50 and 80, slot 0 stops here for lack of health, slot 1 takes
        // the court, and slot 2 stops because its line is already in. The line's index becomes the
        // formation number.
        if (member.m_Hp <= 0 || line == lastLineIn) return;
        character->info.formationNo = lastLineIn = line;
        if (!info.jumperCharCtr) info.jumperCharCtr = character;
    });
    // Those who came without health must not count as living, or the side could not lose once all
    // the others are down.
    std::erase_if(info.aliveCharCtrList, [](const CharRef& one) { return one->info.charData->relaySpawnHp <= 0; });
    for (const CharRef& character : info.charCtrList) sortIn(character);
}

// Takes off what is missing from full health: with a maximum of 1000 and 600 brought along, 400 is
// subtracted. `GameInit` calls this after the characters' `Init` and the buffs, so the maximum is
// read as it stands then.
void ZVInGameTeamController::applyRelayHealth() {
    forRelayMembers(info.charCtrList, [](RelayGameTeamIMember&, const CharRef& character, int, int) {
        const float lost = character->GetCharStatApplyValue(eCharacterStat::HealthMax) -
                           static_cast<float>(character->info.charData->relaySpawnHp);
        character->AddCharUpdateStat(eCharacterStat::Health, -lost, 0);
    });
}

void ZVInGameTeamController::UpdateRelayGameMemberHP() {
    forRelayMembers(info.charCtrList, [](RelayGameTeamIMember& member, const CharRef& character, int, int) {
        // The account and the character data get the same whole number, which
        // `GetChangeCharacterInBench` and `applyRelayHealth` read afterwards.
        member.m_Hp = character->info.charData->relaySpawnHp =
            engine::toInt(character->GetCharStatApplyValue(eCharacterStat::Health));
    });
}

// Places start again at 0 in each raid team, so several characters can share a number; `rests`
// tells them apart by team index. Empty places and members without a character here are skipped.
void ZVInGameTeamController::numberRaidTeams() {
    const std::vector<UserCharacters> teams = account().userData.RaidGameTeam.TeamMemberData();
    for (int team = 0; team < std::ssize(teams); ++team)
        for (int place = 0; place < std::ssize(teams[team]); ++place) {
            const CharRef character = teams[team][place] ? findBySn(teams[team][place]->Sn) : nullptr;
            if (!character) continue;
            character->info.charData->raidTeamIndex = team;
            character->info.formationNo = place;
        }
}

void ZVInGameTeamController::fieldRaidTeam(int index) {
    // Must come before the sorting, because `rests` compares each character's team with this
    // index. Sorting all of them also sends the former team to the bench.
    info.raidTeamIndex = index;
    info.captainCharCtr = findBySn(account().userData.RaidGameTeam.GetLeader(index));
    for (const CharRef& character : info.charCtrList) sortIn(character);
}

void ZVInGameTeamController::initRaid() {
    numberRaidTeams();
    fieldRaidTeam(0);
    // The first inside is the first of the fielded team in `charCtrList` order, not necessarily
    // the one at place 0.
    info.jumperCharCtr = info.insideCharCtrList.empty() ? nullptr : info.insideCharCtrList.front();
}

// The new team is fielded first, since the health bars and the raid buffs depend on who is on the
// court.
void ZVInGameTeamController::ChangeNextRaidTeam() {
    fieldRaidTeam(info.raidTeamIndex + 1);
    InitTeamFormationPosition(false);
    for (const CharRef& character : info.charCtrList) character->view->DoShowHpBar(!rests(*character));
    DoActionChanegFormationType(eTeamFormationType::Offence, kWalkTime);
    InitRaidBuff();
}

}  // namespace zorvane
