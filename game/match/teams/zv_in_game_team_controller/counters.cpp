// A side's stats as a whole, what it counts during play, and its best player.

#include "engine/base/lists.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using Team = ZVInGameTeamController;
using Event = eSkillActiveActionEventType;

namespace {

// A copy, since skills may change the side's lists.
Team::CharList present(Team::CharList characters) {
    // Drops empty places as well, so the loops over the result need no check for null.
    std::erase(characters, nullptr);
    return characters;
}

}  // namespace

void Team::InitBattlePower() {
    const CharList characters = present(info.charCtrList);
    if (characters.empty()) return;
    // The current stats must be up to date before the sheets are taken from them.
    UpdateCharStat();
    std::vector<ZVInGameCharacterStatObject> sheets;
    for (const CharRef& character : characters) {
        sheets.push_back(character->info.statObject.statsAlone());
        // The whole side follows the mode of its first character. Each sheet is taken before that
        // character's flag is set.
        character->info.statObject.isUsePvpStat = characters.front()->info.charData->isPvpMode;
    }
    refBattlePowerData = TeamSumPower(sheets);
    info.teamPower = refBattlePowerData.battlePower;
}

void Team::AddCharStat(const std::vector<StatGroupPtr>& groups) {
    // The groups are only added here; the current stats are worked out once, after everyone has
    // them all.
    for (const CharRef& character : present(info.charCtrList)) character->info.statObject.AddStat(groups, false);
    UpdateCharStat();
}

void Team::SubCharStat(const std::vector<StatGroupPtr>& groups) {
    // Takes the groups out one by one and, unlike AddCharStat, does not call UpdateCharStat
    // itself.
    for (const CharRef& character : present(info.charCtrList))
        for (const StatGroupPtr& group : groups) character->info.statObject.SubStat(group);
}

void Team::UpdateCharStat() {
    for (const CharRef& character : present(info.charCtrList)) character->info.statObject.UpdateCurrentStat();
}

void Team::AddTeamStat() {
    if (info.myTeamAddStatObjData.IsHasStat()) AddCharStat(info.myTeamAddStatObjData.StatList);
}

// Takes out what the list holds now, so the list has to be the same as when AddTeamStat ran.
void Team::SubTeamStat() { SubCharStat(info.myTeamAddStatObjData.StatList); }

void Team::SetCharActionCount(Event type, float value) { info.teamActionCount.SetValue(type, value); }

void Team::AddCharActionCount(Event type, float value) { info.teamActionCount.AddValue(type, value); }

void Team::AddCharActionCountFromChar(Event type, float value) {
    // These happen to the side as a whole, and count once.
    constexpr Event exceptionCharActionFromCharList[] = {Event::TurnStart, Event::TurnEnd, Event::GameStart,
                                                         Event::OffenceTurn, Event::DefenceTurn};
    // UpdateSkillActionEvent counts such an event once for the side by calling AddCharActionCount
    // directly. If six characters also passed on their TurnStart, one turn would count as seven.
    if (!engine::contains(exceptionCharActionFromCharList, type)) AddCharActionCount(type, value);
}

void Team::UpdateSkillActionEvent(Event type, const engine::Ref<ZVInGameSkillInvokeObject>& invokeObject,
                                  engine::Action<> inOnFinish) {
    // Set and counted before the characters hear of the event, so whatever they do in answer
    // already finds the new type and count.
    info.curSkillActiveActionEventType = type;
    AddCharActionCount(type, 1);
    for (const CharRef& character : present(info.charCtrList)) character->UpdateSkillActionEvent(type, invokeObject);
    // Runs after a delay and not within this call; an empty action starts no delay.
    if (inOnFinish) delay(this, 1, std::move(inOnFinish));
}

void Team::AddTurnStack(int inValue) {
    for (const CharRef& character : present(info.insideCharCtrList)) {
        character->AddTurnStack(inValue);
        character->ResetTurnStackUsed();
    }
}

void Team::RefleshSkill() {
    for (const CharRef& character : present(info.charCtrList)) character->RefleshSkill();
}

void Team::UpdateMvpCharCtrList() {
    // Pairs compare hits first, and damage only breaks a tie: 3 hits with 500 damage beat 2 hits
    // with 900, but lose to 3 hits with 700.
    const auto merit = [](const CharRef& character) {
        const ZVInGameCharActionCountGroup& counts = character->info.actionCount;
        return std::pair(counts.GetValue(Event::Hit), counts.GetValue(Event::DamageValue));
    };
    const CharList characters = present(info.charCtrList);
    const auto best = std::ranges::max_element(characters, {}, merit);
    info.mvpCharCtrList.clear();
    // Without a single hit nobody is named, whatever the damage. On a full tie the earlier
    // character in the list wins.
    if (best != characters.end() && merit(*best).first != 0) info.mvpCharCtrList.push_back(*best);
}

}  // namespace zorvane
