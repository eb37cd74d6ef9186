#pragma once

#include "game/match/combat/character_stat.h"
#include "game/match/skills/zv_in_game_target_select_data.h"
#include "game/match/skills/zv_skill_table_data.h"

namespace zorvane {

// A skill at one level, ready for the match: its values picked, its names read, its targets' rules made.
struct ZVInGameSkillDataStruct {
    ZVInGameSkillDataStruct() = default;
    ZVInGameSkillDataStruct(int skillLevel, int skillId) { SetInfo(skillLevel, skillId); }
    // A record with an unreadable name is taken only as far as that name; this is reported.
    void SetInfo(int skillLevel, int skillId);
    void SetInfo(int skillLevel, SkillPtr skill);
    void UpdateApplyCharAniType();
    // A list's entry for a level, counted from 0; the last one past its end.
    template <class T>
    static T GetValueInArray(const std::vector<T>& values, int index) {
        return atLevel(values, index + 1);
    }

    int level = 1;
    int Id = 0;
    int SkillGroupId = 0;
    eSkillType SkillType = eSkillType::NONE;
    eSkillGroupChildType skillGroupChildType = eSkillGroupChildType::None;
    int SkillPattenNumberId = 0;
    std::string DescriptionId;
    std::string SkillIcon;
    eSkillEffectType SkillEffectType = eSkillEffectType::None;
    eSkillEffect SkillEffect = eSkillEffect::None;
    int SkillUseTurn = 0;
    eSkillRefTargetType RefTargetType = eSkillRefTargetType::None;
    eCharacterStat RefTargetStatType = eCharacterStat::None;
    eCharacterStat RefTargetStatType1 = eCharacterStat::None;
    std::string StatText;  // in the player's language; may be empty
    eCharacterStat StatNameType = eCharacterStat::None;
    std::string_view StatName() const { return engine::enumName(StatNameType); }
    float StatAddValue = 0;
    float StatAddPercent = 0;
    float StatAddValue1 = 0;
    float StatAddPercent1 = 0;
    std::vector<int> ActiveSkillIdList;
    bool isSkillProbMyself = false;  // only events of its own throw count as triggers
    float SkillProb = 0;             // percent
    eSkillActiveActionEventType SkillProbType = eSkillActiveActionEventType::None;
    eSkillSpecialActionType SpecialActionType = eSkillSpecialActionType::None;
    int BallType = 0;  // 1: the skill throws a ball of its own
    std::string SkillBallResoure;
    std::string TargetResourceNameOnce;
    std::string TargetResourceNameKeep;
    std::string TargetResourceNameIcon;
    std::string sfxResourceNameActive;
    eSkillCharAniType charAniType = eSkillCharAniType::None;
    eSkillCharAniType applyCharAniType = eSkillCharAniType::None;  // the one that is played
    std::string fxPrefab;
    float subValue_1 = 0;
    float subValue_2 = 0;
    float subValue_3 = 0;
    int targetSelectId = 0;
    int applyTargetSelectId = 0;
    ZVInGameTargetSelectData targetSelectData;  // of applyTargetSelectId
    int refTargetSelectId = 0;
    ZVInGameTargetSelectData refTargetSelectData;
    int skillProbTargetId = 0;
    ZVInGameTargetSelectData skillProbTargetSelectData;
    SkillPtr skillTableData;

private:
    bool resolve(const ZVSkillTableData& skill);  // false at an unreadable name
};
using SkillDataPtr = std::shared_ptr<const ZVInGameSkillDataStruct>;

// Tables write "none", in any case, or nothing where a skill has no such resource.
bool isNoResource(std::string_view name);

// The animation that goes with an effect; none where there is no such rule.
const eSkillCharAniType* skillAnimationOf(eSkillEffect effect);

}  // namespace zorvane
