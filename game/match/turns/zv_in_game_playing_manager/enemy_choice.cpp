/*
 * Turns the enemy AI's decisions into the state of the current turn. For an attack, the AI manager
 * picks a block, and DoSelectOffenceBlockEnemyAI translates it into curOffenceType, curOfnCharCtr
 * and curDefCharCtr before actOnChoice reads on. For table skills, collectAiSkills fills
 * dic_AiSkill with what is due, and UpdateEnemyAiSkill spends that queue one slot at a time.
 * SetEnemyAISkillInvoke joins the two and puts a boss scene between them when one is called for.
 */
#include "engine/base/lists.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"
#include "game/tables/character_records.h"

namespace zorvane {

namespace {

// The enemy's skills are numbered through all of its AI rows. Beyond the last slot they do nothing.
eCharacterSkillType aiSlot(int number) {
    // Number 0 is AI_First itself, and higher numbers follow the order of the enum.
    const auto slot = static_cast<eCharacterSkillType>(static_cast<int>(eCharacterSkillType::AI_First) + number);
    return slot <= eCharacterSkillType::AI_Eighth ? slot : eCharacterSkillType::None;
}

}  // namespace

// The AI gets the play time before it chooses. Without a manager the next step runs at once and
// finds no block, which it treats as no action.
void ZVInGamePlayingManager::DoActionSelectDefenceActionForRandom_EnemyTeam() {
    if (!info.enemyAIMgr) return DoSelectOffenceBlockEnemyAI();
    info.enemyAIMgr->SetPlayingGameTime(static_cast<float>(info.curPlayTime));
    info.enemyAIMgr->DoSelectOffenceAction(info.curPlayingTurnCount, step([this] { DoSelectOffenceBlockEnemyAI(); }));
}

void ZVInGamePlayingManager::DoActionWaittingSelectDefenceTeamAtMyOffenceTurn(Done inOnFinish) {
    if (info.enemyAIMgr) info.enemyAIMgr->SetPlayingGameTime(static_cast<float>(info.curPlayTime));
    inOnFinish();
}

void ZVInGamePlayingManager::DoSelectOffenceBlockEnemyAI() {
    const auto enemy = info.enemyAIMgr;
    const EnemyBlockPtr block = enemy ? enemy->info.curSelectOffenceBlock : nullptr;
    // With nothing chosen, the ball holder stands in as the attacker and the turn goes on with
    // NoAction after half a second.
    if (!block) {
        info.curOffenceType = eOffenceActionType::NoAction;
        info.curOfnCharCtr = info.curHasBallCharCtr();
        return after(0.5f, [this] { actOnChoice(); });
    }
    // The target is settled and given to both the AI and the mark before the action is known. A
    // pass then replaces curDefCharCtr with the catcher, while the AI keeps the player's character
    // as its target.
    info.curDefCharCtr = settleTarget(info.playerTeamCtr);
    enemy->SetTargetCharCtr(info.curDefCharCtr);
    DoShowFxPlayerTeamTargeting(info.curDefCharCtr);

    info.curOfnCharCtr = block->charCtr;
    const bool isPlayable = block->curBlockType != eGamePlayingBlockType::Offence_Disturb;
    info.curOffenceType =
        isPlayable ? offenceActionOf(block->curBlockType, block->blockStackCount) : eOffenceActionType::NoAction;
    if (info.curOffenceType == eOffenceActionType::Pass) {
        info.curAddPassLevel = 1;
        info.curDefCharCtr = DoSelectOffencePassCatcherInOtherLine();
    } else {
        // The debug overrides are not applied to a pass, so a forced type does not replace one.
        forceEnemyChoice();
    }
    after(1, [enemy] { enemy->OnSelectOffenceDefaultBlock(); });
    actOnChoice();
}

void ZVInGamePlayingManager::forceEnemyChoice() {
    const Characters& inside = info.ofnTeamCtr->info.insideCharCtrList;
    // Places count from 1 and are capped at the last one inside: with four inside, 2 picks index 1
    // and 9 picks index 3. A forced DoubleShoot below chooses its own shooter and overrides this
    // pick.
    const int place = static_cast<int>(debugSwitch.forceEnemyShooterNoType);
    if (debugSwitch.isForceEnemyShooterNo && place > 0 && !inside.empty())
        info.curOfnCharCtr = inside[std::min<size_t>(place, inside.size()) - 1];
    if (!debugSwitch.isForceOffenceType) return;
    info.curOffenceType = debugSwitch.forceOffenceType;
    if (info.curOffenceType == eOffenceActionType::DoubleShoot)
        info.curOfnCharCtr = info.ofnTeamCtr->GetDoubleShootCharForRandom();
}

void ZVInGamePlayingManager::SetEnemyAISkillInvoke(Done inOnFinish) {
    if (!info.enemyAIMgr || playerAttacks()) return inOnFinish();
    // This call already counts the skills as used, so it must not be repeated merely to look. The
    // queue it leaves decides the way on: empty ends here, no boss goes straight to the skills,
    // and a boss gets 4.5 seconds of show first.
    const Character boss = collectAiSkills();
    if (dic_AiSkill.empty()) return inOnFinish();
    if (!boss) return UpdateEnemyAiSkill(std::move(inOnFinish));
    const auto pose = [this, boss] {
        boss->view->DoAnimationPlay("defSkill");
        if (info.uiMgr) info.uiMgr->CheckBossAIMarkTurn();
    };
    playShow({{1.5f, [boss] { zoomOn(boss, 10); }}, {1.7f, pose}, {4.5f, [this, inOnFinish] {
                                                                       UpdateEnemyAiSkill(inOnFinish);
                                                                   }}});
}

// Counts each skill that is due as used. Returns the boss whose turn for one has come, where the rule announces that.
CharacterRef ZVInGamePlayingManager::collectAiSkills() {
    dic_AiSkill.clear();
    const bool hasMarks = rules().bossMarks;
    Character boss;
    for (const Character& character : info.enemyTeamCtr->info.insideCharCtrList) {
        ZVInGameCharacterData& data = *character->info.charData;
        std::vector<eCharacterSkillType> slots;
        int number = 0;
        // A row needs its list of use counters, so rows beyond the shorter of the two lists are
        // passed over.
        for (size_t r = 0; r < std::min(data.refAiTableData.size(), data.dic_AiSkillCount.size()); ++r) {
            const JAIData& row = *data.refAiTableData[r];
            const bool byHealth = hasCondition(row, "health") &&
                                  IsCheckEnemyStatCondition(character, eCharacterStat::Health, row.HealthPercent);
            // Stays true on later turns. With a TurnValue of 3 and a SkillCount of 2, the skill
            // comes due on two checks from turn 3 on and then stops.
            const bool byTurn = hasCondition(row, "turn") && info.curPlayingTurnCount >= row.TurnValue;
            std::vector<int>& used = data.dic_AiSkillCount[r];
            for (size_t i = 0; i < row.SkillGroupId.size(); ++i) {
                if (row.SkillGroupId[i] <= 0) continue;
                // The number advances for skills that are not due as well, which ties each slot to
                // its place in the table. Groups {5, 0, 7} in the first row take numbers 0 and 1,
                // as the 0 is skipped, and the next row goes on with 2.
                const eCharacterSkillType slot = aiSlot(number++);
                const bool isLeft = i < used.size() && i < row.SkillCount.size() && used[i] < row.SkillCount[i];
                if (!isLeft || !(byHealth || byTurn)) continue;
                ++used[i];
                slots.push_back(slot);
                if (hasMarks && byHealth && info.uiMgr) info.uiMgr->UpdateBossAIMarkHealth(&row);
                // If several characters qualify, the last one in the list is returned.
                if (hasMarks && byTurn) boss = character;
            }
        }
        if (!slots.empty()) dic_AiSkill.push_back({character, std::move(slots)});
    }
    return boss;
}

void ZVInGamePlayingManager::UpdateEnemyAiSkill(Done inOnFinish) {
    // Checked anew before each skill, because a character may have left the court since its skills
    // were collected. Its remaining slots are then dropped, though they stay counted as used.
    std::erase_if(dic_AiSkill, [this](const AiSkills& due) {
        return due.slots.empty() || !engine::contains(info.enemyTeamCtr->info.insideCharCtrList, due.character);
    });
    if (dic_AiSkill.empty()) {
        refreshCharacterStatus();
        return inOnFinish();
    }
    auto& [character, slots] = dic_AiSkill.front();
    const eCharacterSkillType slot = slots.front();
    // The slot is removed before the next round, which comes 0.3 seconds later. Queues of two
    // slots and one slot thus take three rounds, the first character's slots going first, and a
    // fourth finds nothing left and finishes.
    slots.erase(slots.begin());
    useSkill(character, slot);
    after(0.3f, [this, inOnFinish] { UpdateEnemyAiSkill(inOnFinish); });
}

// The limit itself counts: at 30 percent of a maximum of 1000, a health of 300 meets the condition
// and 301 does not. A stat other than Health, or no character, gives false.
bool ZVInGamePlayingManager::IsCheckEnemyStatCondition(const Character& inCharacter, eCharacterStat inStat,
                                                       float inPercent) {
    return inCharacter && inStat == eCharacterStat::Health &&
           inCharacter->GetCharStatApplyValue(inStat) <=
               inPercent / 100 * inCharacter->GetCharStatApplyValue(eCharacterStat::HealthMax);
}

}  // namespace zorvane
