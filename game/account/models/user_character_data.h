#pragma once

#include <cstdint>
#include <vector>

namespace zorvane {

// What the server keeps of a character: its growth, its marks and what it wears.
struct UserCharacterData {
    int64_t Sn = 0;
    int CharacterId = 0;
    int64_t TotalExp = 0;
    int Level = 0;
    int Grade = 0;
    int SpecialSkillLevel = 0;
    int PowerSkillLevel = 0;
    int DefenceSkillLevel = 0;
    int LeaderSkillLevel = 0;
    bool IsLock = false;
    int SecondAttribute = 0;  // eAttributeType
    int64_t GloveSn = 0;
    int64_t HeadbandSn = 0;
    int64_t ArmorSn = 0;
    int64_t BeltSn = 0;
    int64_t ShoesSn = 0;
    int64_t RingSn = 0;
    int TranscendGrade = 0;
    int TranscendSkillLevel = 0;
    std::vector<int> AwakenSlot;  // rows of JCharacterAwaken, in the order they were opened
    bool IsMain = false;

    bool operator==(const UserCharacterData&) const = default;
};

}  // namespace zorvane
