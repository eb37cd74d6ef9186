#include "game/account/models/character_skill_info_data.h"

#include <algorithm>

#include "game/app/zorvane_data_storage.h"

namespace zorvane {

CharacterSkillInfoData::CharacterSkillInfoData(int skillGroup, int level, eSkillType type) : m_SkillLevel(level) {
    if (skillGroup < 1) return;
    for (const SkillPtr& skill : ZorvaneDataStorage::Instance()->ListSkillTableData)
        if (skill->SkillGroupId == skillGroup && skill->SkillTypeId == type) m_refSkillTableData.push_back(skill);
}

SkillPtr CharacterSkillInfoData::GetSKillTableData() const {
    const auto main = std::ranges::find(m_refSkillTableData, 1, &ZVSkillTableData::SkillPattenNumberId);
    return main == m_refSkillTableData.end() ? nullptr : *main;
}

}  // namespace zorvane
