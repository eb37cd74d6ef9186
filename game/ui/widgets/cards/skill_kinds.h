#pragma once

#include <string>
#include <string_view>

namespace zorvane {

class SkillThumbnail;
class UserCharacterInfo;

enum class eSkillKind {
    none = 0,
    SPECIAL_SHOT = 1,
    POWER_SHOT = 2,
    DEFENCE = 3,
    TRANSCEND = 4,
    LEADER = 5,
    DOUBLE = 6,
    PERSONAL = 7,
    TEAM_BUFF = 8,
    SPECIAL_SHOT_DUO = 9
};

// How screens show one kind of a character's skills.
struct SkillKind {
    eSkillKind kind;
    std::string_view titleId;
    bool isOwn;  // it takes no team mate
    std::string (UserCharacterInfo::*description)() const;
    // False when the character has no such skill.
    bool (*showOn)(SkillThumbnail& icon, const UserCharacterInfo& character);
};

// None for what is no skill of one character.
const SkillKind* skillKind(eSkillKind kind);

}  // namespace zorvane
