/*
 * Maps a character's skill slot to the skill type, group, trigger event and offence action that go
 * with it. The data is one constant table with a row per slot, and the lookup is a plain index
 * into it, so it keeps no changing state and can be called in any order.
 */
#include "game/match/skills/skill_slots.h"

namespace zorvane {

// The returned reference points into a static table and stays valid for the whole run. Main and
// sub slots differ only in their trigger: Team_Sub is 10 and finds TeamSkill, Team, SubTeamSkill,
// TeamPassShoot. Double shot slots have a type of their own but belong to the Special group.
const SkillSlot& skillSlot(eCharacterSkillType slot) {
    using Type = eSkillType;
    using Group = SkillGroup;
    using Event = eSkillActiveActionEventType;
    using Offence = eOffenceActionType;
    // In the order of eCharacterSkillType.
    static constexpr SkillSlot kSlots[] = {
        {Type::NONE, Group::None, Event::None, Offence::None},
        {Type::SpecialSkill, Group::Special, Event::SpecialSkill, Offence::SpecialShoot},
        {Type::SpecialSkill, Group::Special, Event::SubSpecialSkill, Offence::SpecialShoot},
        {Type::PowerSkill, Group::Power, Event::PowerSkill, Offence::PowerShoot},
        {Type::PowerSkill, Group::Power, Event::SubPowerSkill, Offence::PowerShoot},
        {Type::DefenceSkill, Group::Defence, Event::DefenceSkill, Offence::None},
        {Type::DefenceSkill, Group::Defence, Event::SubDefenceSkill, Offence::None},
        {Type::TranscendSkill, Group::Transcend, Event::TranscendSkill, Offence::None},
        {Type::TranscendSkill, Group::Transcend, Event::SubTranscendSkill, Offence::None},
        {Type::TeamSkill, Group::Team, Event::TeamSkill, Offence::TeamPassShoot},
        {Type::TeamSkill, Group::Team, Event::SubTeamSkill, Offence::TeamPassShoot},
        {Type::DoubleShotSkill, Group::Special, Event::DoubleShoot, Offence::DoubleShoot},
        {Type::DoubleShotSkill, Group::Special, Event::DoubleShoot_Sub, Offence::DoubleShoot},
        {Type::NONE, Group::Passive, Event::ItemSkill, Offence::None},
        {Type::NONE, Group::None, Event::PlanCardBlockItem, Offence::None},
        {Type::NONE, Group::None, Event::None, Offence::None},     // GameRule
        {Type::NONE, Group::Passive, Event::None, Offence::None},  // Passive
        {Type::NONE, Group::None, Event::None, Offence::None},     // Fever
        {Type::AiSkill_1, Group::AI, Event::AISkill_1, Offence::None},
        {Type::AiSkill_2, Group::AI, Event::AISkill_2, Offence::None},
        {Type::AiSkill_3, Group::AI, Event::AISkill_3, Offence::None},
        {Type::AiSkill_4, Group::AI, Event::AISkill_4, Offence::None},
        {Type::AiSkill_5, Group::AI, Event::AISkill_5, Offence::None},
        {Type::AiSkill_6, Group::AI, Event::AISkill_6, Offence::None},
        {Type::AiSkill_7, Group::AI, Event::AISkill_7, Offence::None},
        {Type::AiSkill_8, Group::AI, Event::AISkill_8, Offence::None}};
    // Checks only the number of rows, 26 for the values 0 to 25. Two swapped rows would still
    // compile, so the order must be kept by hand.
    static_assert(std::size(kSlots) == static_cast<size_t>(eCharacterSkillType::AI_Eighth) + 1);
    const auto index = static_cast<size_t>(slot);
    // A negative slot turns into a huge unsigned index, so this one comparison catches values on
    // both sides of the table and gives them the empty first row.
    return kSlots[index < std::size(kSlots) ? index : 0];
}

}  // namespace zorvane
