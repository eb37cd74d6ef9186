/*
 * Fills a count record from the character table, and turns such a record into a character that
 * also knows how many there are.
 */
#include "game/account/models/user_exp_character_info.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

void UserExpCharacterInfoData::SetData(int id, int count) {
    const Row<JCharacterData> row = tables().GetCharacterData(id);
    // An unknown id leaves the record as it was.
    if (!row) return engine::logWarning("Empty Exp Character TableData : " + std::to_string(id));
    *this = {id, count, row};
}

std::string UserExpCharacterInfoData::name() const {
    return IsNullOrEmpty() ? "" : engine::format("{0}_{1}_{2}", m_Id, m_Grade(), m_Count);
}

void UserExpCharacterInfo::SetData(int characterId, int count) {
    Init();
    hasCount = count;
    SetDataForCharacterId(characterId, false);
}

void UserExpCharacterInfo::SetData(const UserExpCharacterInfoData& data) {
    // An empty record is ignored, so the earlier character and count remain.
    if (!data.IsNullOrEmpty()) SetData(data.m_Id, data.m_Count);
}

}  // namespace zorvane
