/*
 * Keeps two panels up to date, one for a boss and one for the target of an athletic match, with
 * name, level, health and, for the boss, marks for the AI rows that wait for a turn or a health
 * level. SetBossInfo and SetBossAIMarkTurn build the marks, so they come before the methods that
 * check and move them. The two mark lists hold those that have yet to fire: a mark leaves its list
 * when it fires, while its object may stay in view. Most methods ask boss() or showBossPanel first
 * and stop when there is no boss.
 */
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/effects/effects.h"
#include "game/match/hud/boss_ai_mark.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/hud/zv_in_game_ui_skill_tool_tip.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/turn_rules.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Label;
using engine::Object;
using engine::Ref;
using engine::Sprite;

namespace {

// The character must not be null here or in healthMaxOf; callers test it beforehand.
float healthOf(const CharacterRef& character) { return character->GetCharStatApplyValue(eCharacterStat::Health); }
float healthMaxOf(const CharacterRef& character) { return character->GetCharStatApplyValue(eCharacterStat::HealthMax); }

// The fill is passed separately because the bar of the athletic panel follows other numbers than
// its text.
void showBar(const Ref<Object>& panel, float value, float maximum, float fill) {
    setText(partOf<Label>(panel, "labelHp"),
            engine::format("[ff4400]{0}[ffffff]/{1}", GetPrettyNumber(value), GetPrettyNumber(maximum)));
    setFill(partOf<Sprite>(panel, "hpFront"), fill);
}

Ref<BossAIMark> makeMark(std::string_view key, const Ref<Object>& parent, float scale, const Row<JAIData>& row,
                         ZVInGameUIManager& hud) {
    // Null is a normal answer when the parent or the effect is missing, so callers test a mark
    // before they keep it.
    const Ref<Object> made = parent ? makeFx(key, {.parent = parent}) : nullptr;
    if (!made) return nullptr;
    made->setScale({scale, scale, 1});
    setSprite(partOf<Sprite>(made, "icon"), engine::trimmed(row->AiIcon));
    // Stays hidden until light shows it, which is how a mark looks when it fires.
    engine::hide(made->find("FX_Skill"));
    const auto mark = made->getOrAdd<BossAIMark>();
    mark->SetData(row, &hud);
    return mark;
}

// Those that have fired, too.
void removeMarks(const Ref<Object>& parent) {
    if (!parent) return;
    // Searches the objects and not the lists, because a mark that has left its list can still hang
    // below the parent.
    for (const Ref<BossAIMark>& mark : parent->allBelow<BossAIMark>()) removeFx(objectOf(mark));
}

void light(const BossAIMark& mark) { engine::show(mark.object().find("FX_Skill")); }

}  // namespace

CharacterRef ZVInGameUIManager::boss() const {
    const TeamRef enemies = info.teamMgr ? info.teamMgr->info.enemyTeamCtr : nullptr;
    // No team manager, no enemy team and rules without boss marks all count as having no boss.
    if (!enemies || !turnRulesOf(rule()).bossMarks) return nullptr;
    return ZVInGameUtil::GetValueInArray(enemies->GetBossCharCtrList(), 0);
}

bool ZVInGameUIManager::ShowBossInfo() const { return bool(boss()); }

// Answers the boss; without one the panel is hidden.
CharacterRef ZVInGameUIManager::showBossPanel() {
    const CharacterRef character = boss();
    engine::show(bossInfoParent, bool(character));
    return character;
}

void ZVInGameUIManager::SetBossInfo() {
    const CharacterRef character = showBossPanel();
    if (!character) return;
    const ZVInGameCharacterData& data = *character->info.charData;
    std::string name = data.charName;
    // In a raid the stadium is put in front, giving "Stadium, Boss" after the level.
    if (const auto* raid = info.gameMgr->stage<ZVInGameStageData_Raid>())
        name = GetUIText(tables().GetRaidStadiumData(raid->raidStageData->RaidStageGroupId)->RaidStadiumName) + ", " +
               name;
    setText(partOf<Label>(bossInfoParent, "labelName"), engine::format("[ffff00]Lv.{0} [ffffff]{1}", data.level, name));

    // The old marks go first, or a second call would leave two sets on the bar.
    removeMarks(bossInfoParent);
    bossAIMarkHealthList.clear();
    const Ref<Object> bar = childOf(bossInfoParent, "hpFront");
    const float scale = bar ? bar->scale().x : 1;
    for (const Row<JAIData>& row : data.refAiTableData) {
        if (!hasCondition(*row, "health")) continue;
        const MarkRef mark = makeMark("BossAiMarkHealth", bossInfoParent, 0.5f, row, *this);
        if (!mark) continue;
        // Maps the percent to a place along the bar. At scale 1, 0 percent lies at -278, 50
        // percent at 283 - 278 = 5 and 100 percent at 288. The scale of the bar is worked in by
        // hand because the marks hang on the panel and not on the bar.
        mark->object().setPosition({scale * 566 * row->HealthPercent * 0.01f - scale * 278, 0, 0});
        bossAIMarkHealthList.push_back(mark);
    }
}

void ZVInGameUIManager::UpdateBossInfo() {
    const CharacterRef character = showBossPanel();
    if (!character) return;
    const float health = healthOf(character), maximum = healthMaxOf(character);
    showBar(bossInfoParent, health, maximum, filledShare(health, maximum));
}

void ZVInGameUIManager::UpdateBossAIMarkHealth(const JAIData* aiData) {
    const CharacterRef character = showBossPanel();
    if (!character) return;
    const float left = filledShare(healthOf(character), healthMaxOf(character));
    // A mark that fires gets another icon, lights up and leaves the list, which keeps it from
    // firing twice. Its object stays on the bar until SetBossInfo builds the marks anew. A row
    // passed as aiData fires its mark whatever health is left.
    std::erase_if(bossAIMarkHealthList, [&](const MarkRef& mark) {
        const bool fires = left <= mark->aiData->HealthPercent / 100 || (aiData && aiData->Id == mark->aiData->Id);
        if (!fires) return false;
        setSprite(partOf<Sprite>(objectOf(mark), "icon"), "ingame_Raid_Skill_Count");
        light(*mark);
        return true;
    });
}

void ZVInGameUIManager::SetBossAIMarkTurn() {
    const CharacterRef character = boss();
    if (!character) return;
    const Ref<Object> parent = objectOf(UITopRightButtonGroupObject);
    removeMarks(parent);
    bossAIMarkTurnList.clear();
    for (const Row<JAIData>& row : character->info.charData->refAiTableData)
        if (hasCondition(*row, "turn"))
            if (const MarkRef mark = makeMark("BossAiMarkTurn", parent, 0.7f, row, *this))
                bossAIMarkTurnList.push_back(mark);
    // placeTurnMarks lays the marks out in list order, so the soonest has to come first. A stable
    // sort keeps rows of the same turn in the order in which the boss's data has them.
    std::ranges::stable_sort(bossAIMarkTurnList, {}, [](const MarkRef& mark) { return mark->aiData->TurnValue; });
    placeTurnMarks(info.playingMgr->info.curPlayingTurnCount);
}

void ZVInGameUIManager::placeTurnMarks(int turnCount) {
    // x starts over on each call, so the remaining marks close the gap when one has left the list.
    float x = aiMarkTurnOffsetX;
    for (const MarkRef& mark : bossAIMarkTurnList) {
        // The label counts down: a mark for turn 5 shows 3 when turnCount is 2.
        setText(partOf<Label>(objectOf(mark), "labelTurn"), std::to_string(mark->aiData->TurnValue - turnCount));
        mark->object().setPosition({x, -122, 0});
        x += aiMarkTurnGapX;
    }
}

void ZVInGameUIManager::UpdateBossAIMarkTurn() {
    const CharacterRef character = boss();
    if (!character) return;
    // While the boss lives only numbers and places change; once it is dead all waiting marks are
    // taken down.
    if (!character->info.isDead) return placeTurnMarks(info.playingMgr->info.curPlayingTurnCount);
    // The member is emptied before the loop, so it never holds a mark whose object has been
    // removed.
    for (const MarkRef& mark : std::exchange(bossAIMarkTurnList, {})) {
        hideToolTipOf(*mark);
        removeFx(objectOf(mark));
    }
}

void ZVInGameUIManager::CheckBossAIMarkTurn() {
    if (bossAIMarkTurnList.empty()) return;
    const int turnCount = info.playingMgr->info.curPlayingTurnCount;
    std::vector<MarkRef> fired;
    std::erase_if(bossAIMarkTurnList, [&](const MarkRef& mark) {
        // At turn 4 the marks for turns 3 and 4 fire and one for turn 5 stays.
        if (mark->aiData->TurnValue > turnCount) return false;
        // Closed now, since the mark it explains is about to disappear.
        hideToolTipOf(*mark);
        light(*mark);
        fired.push_back(mark);
        return true;
    });
    // The lit marks stay for a second so that their effect can be seen, and only then do the
    // others move up. They are captured by copy because the member list no longer holds them.
    delay(this, 1, [this, fired, turnCount] {
        for (const MarkRef& mark : fired) removeFx(objectOf(mark));
        placeTurnMarks(turnCount);
    });
}

void ZVInGameUIManager::ShowSkillToolTipMulti(const Row<JAIData>& aiData, float x, float y, float z) {
    const bool isOnBar = hasCondition(*aiData, "health");
    const Ref<Object> parent = isOnBar ? bossInfoParent : objectOf(UITopRightButtonGroupObject);
    // One tooltip serves all marks. It is made on first use and then moved below the parent of
    // whichever mark asks for it.
    if (!skillToolTipMulti) {
        const Ref<Object> made = makeFx("ZVInGameUISkillToolTipMulti", {.parent = parent});
        if (!made) return;
        skillToolTipMulti = made->getOrAdd<ZVInGameUISkillToolTipMulti>();
    }
    skillToolTipMulti->object().setParent(parent, engine::Keep::Local);
    // Sits a little to the left of the given point but not beyond a limit for each parent. On the
    // bar an x of 5 gives -15, while -278 would give -298 and is held at -100.
    skillToolTipMulti->object().setPosition({std::max(isOnBar ? -100.f : -300.f, x - 20), y - (isOnBar ? 50 : 20), z});
    skillToolTipMulti->Show(aiData);
}

void ZVInGameUIManager::HideSkillToolTipMulti() {
    if (skillToolTipMulti) skillToolTipMulti->Hide();
}

void ZVInGameUIManager::hideToolTipOf(const BossAIMark& mark) {
    // Since the tooltip is shared, it is hidden only if it shows the row of this mark; one opened
    // for another mark stays.
    if (skillToolTipMulti && skillToolTipMulti->aiData == mark.aiData) skillToolTipMulti->Hide();
}

// Answers the target, whose level it shows; outside an athletic match the panel is hidden.
CharacterRef ZVInGameUIManager::showAthleticPanel() {
    const bool isAthletic = rule() == eInGameRule::INGAME_ATHLETIC;
    engine::show(athleticInfoParent, isAthletic);
    if (!isAthletic) return nullptr;
    // The first character of the enemy team is the target, and callers stop when there is none.
    const CharacterRef target = ZVInGameUtil::GetValueInArray(info.teamMgr->info.enemyTeamCtr->info.charCtrList, 0);
    if (target)
        setText(partOf<Label>(athleticInfoParent, "labelLevel"),
                engine::format("Lv. {0}", target->info.charData->level));
    return target;
}

void ZVInGameUIManager::SetAthleticBossInfo() {
    const CharacterRef target = showAthleticPanel();
    if (!target) return;
    // Kept out of sight until UpdateAthleticBossInfo notices a higher level.
    engine::hide(childOf(athleticInfoParent, "FX_LevelUp"));
    setText(partOf<Label>(athleticInfoParent, "labelName"), target->info.charData->charName);
}

void ZVInGameUIManager::UpdateAthleticBossInfo() {
    const CharacterRef target = showAthleticPanel();
    if (!target) return;
    // The level is remembered so that the effect plays once for each rise and not on each update.
    if (const int level = target->info.charData->level; level > athleticBossLevel) {
        athleticBossLevel = level;
        const Ref<Object> levelUp = childOf(athleticInfoParent, "FX_LevelUp");
        // Hiding it first makes it start again even if the last one is still showing.
        engine::hide(levelUp);
        engine::show(levelUp);
    }
    const float health = healthOf(target), maximum = healthMaxOf(target);
    // The text counts damage upwards and includes athleticTotalDamage, while the bar covers the
    // present health alone. With 400 of 1000 health and a total of 5000 the goal is 6000, the text
    // reads 5600 of 6000 and the bar stands for 600 of 1000.
    const float goal = maximum + info.playingMgr->info.athleticTotalDamage;
    showBar(athleticInfoParent, goal - health, goal, filledShare(maximum - health, maximum));
    UpdateCharacterStatusEnemy();
}

}  // namespace zorvane
