/*
 * Starts and ends the transcend skills of the characters inside. updateTranscendSkills asks
 * isTranscendDue about each one that has such a skill, then casts or cancels accordingly. The flag
 * isRunningTranscendSkill lets both calls be repeated without effect. A cast notes the ids of the
 * skills it may set off, and the cancel uses them to take everything back.
 */
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

// A transcend skill holds for as long as its condition does, which is tested at the start of each turn.

namespace zorvane {

// True when one was cast.
bool ZVInGamePlayingManager::updateTranscendSkills() {
    bool isCast = false;
    for (const Team& team : teams()) {
        // Walks a copy, so that casting or cancelling may change the team's list without upsetting
        // the loop.
        for (const Character& character : Characters(team->info.insideCharCtrList)) {
            if (character->info.charData->transcendSkillLevel < 1 ||
                !character->GetSkillInvoke(eCharacterSkillType::Transcend_Main))
                continue;
            // A skill that is already running and still due is left alone and does not count as a
            // cast.
            if (isTranscendDue(character))
                isCast |= CastTranscendSkill(character);
            else
                CancelTranscendSkill(character);
        }
    }
    return isCast;
}

bool ZVInGamePlayingManager::isTranscendDue(const Character& character) {
    const Skill sub = character->GetSkillInvoke(eCharacterSkillType::Transcend_Sub);
    const bool revives = sub && sub->tableData->StatNameType == eCharacterStat::IntensityHealthPer;
    // Once the revival is used up the skill is no longer due, so one that is still running gets
    // cancelled.
    if (revives && character->info.isUsedIntensityHealthPer) return false;

    const SkillDataPtr main = character->GetSkillInvoke(eCharacterSkillType::Transcend_Main)->tableData;
    if (main->SkillProbType != eSkillActiveActionEventType::ChangeHealth || main->skillProbTargetId < 1) return false;
    // With SkillProb 40 a roll of 39 goes on and 40 fails. A failed roll counts as not due, so it
    // ends a running skill as well.
    if (static_cast<float>(GetRandom(0, 100)) >= main->SkillProb) return false;
    return !ZVInGameTargetSelectData::GetSelectTargetList(
                {&main->skillProbTargetSelectData, character, character, info.randomData})
                .empty();
}

bool ZVInGamePlayingManager::CastTranscendSkill(const Character& inSkillStarter) {
    const Character starter = inSkillStarter;
    if (starter->info.isRunningTranscendSkill || !starter->GetSkillInvoke(eCharacterSkillType::Transcend_Sub))
        return false;
    // Raised before the show, whose steps use the skill only later, so a second call meanwhile is
    // turned away.
    starter->info.isRunningTranscendSkill = true;
    starter->info.transcendActiveSkillIdList.clear();
    for (const Skill& skill : starter->info.transcendSkillList) {
        if (!skill) continue;
        // Ids of 0 or less are empty slots: from {12, 0, 7} only 12 and 7 are kept.
        for (const SkillDataPtr& row : skill->skillTableDataList)
            std::ranges::copy_if(row->ActiveSkillIdList, std::back_inserter(starter->info.transcendActiveSkillIdList),
                                 [](int id) { return id > 0; });
    }

    CameraDarkness_On(0.7f, {starter});
    if (info.uiMgr) info.uiMgr->DoAniShowUICharSkillShotCut(starter->info.teamTypeNo, starter);
    zoomOn(starter, 10);
    const auto pose = [starter] {
        starter->view->DoShowFxTranscendSkillOn();
        strikeSkillPose(starter);
    };
    playShow({{0.2f, pose},
              {2, [starter] { useSkill(starter, eCharacterSkillType::Transcend_Sub); }},
              {3, [this] { CameraDarkness_Off(); }}});
    return true;
}

void ZVInGamePlayingManager::CancelTranscendSkill(const Character& inSkillStarter) {
    // Tests and lowers the flag in one step, so nothing is removed for a skill that is not
    // running.
    if (!std::exchange(inSkillStarter->info.isRunningTranscendSkill, false)) return;
    inSkillStarter->view->DoShowFxTranscendSkillOff();
    std::vector<int> ids;
    for (const Skill& skill : inSkillStarter->info.transcendSkillList)
        if (skill) ids.push_back(skill->tableData->Id);
    std::ranges::copy(inSkillStarter->info.transcendActiveSkillIdList, std::back_inserter(ids));
    // The effects may sit on others than the starter, so each id is removed from everybody.
    for (const Character& character : everybody())
        for (const int id : ids) character->RemoveSkill(inSkillStarter, id);
}

}  // namespace zorvane
