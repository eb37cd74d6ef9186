#pragma once

#include "game/account/models/user_character_info.h"

namespace zorvane {

// How many the player has of a character that is there to be fed to others.
struct UserExpCharacterInfoData {
    int m_Id = 0;
    int m_Count = 0;
    Row<JCharacterData> m_refTableData;

    void SetData(int id, int count);  // nothing for a character that the table lacks
    bool IsNullOrEmpty() const { return m_Id == 0; }
    int m_Grade() const { return m_refTableData->Grade; }
    eCharacterPlayerType m_Type() const { return eCharacterPlayerType(m_refTableData->ElementalType); }
    std::string name() const;  // for logs
};

// Such a character as the screens show it.
class UserExpCharacterInfo : public UserCharacterInfo {
public:
    UserExpCharacterInfo() = default;
    UserExpCharacterInfo(int characterId, int count) { SetData(characterId, count); }
    explicit UserExpCharacterInfo(const UserExpCharacterInfoData& data) { SetData(data); }
    void SetData(int characterId, int count);
    void SetData(const UserExpCharacterInfoData& data);

    int hasCount = 0;
};

}  // namespace zorvane
