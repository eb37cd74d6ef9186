#pragma once

#include <optional>

#include "game/match/skills/zv_skill_table_data.h"

namespace zorvane {

// A skill described to the player, at its present level and, if asked for, at the next one.
class ZVSkillInfoTextStruct {
public:
    struct StringTextStruct {
        std::string text;
        std::string textColor = "[ffffff]";
    };
    // The texts of one level.
    struct LevelSkillTextStruct {
        int level = 0;
        std::string mainTitle;
        std::string titleText;
        std::string discriptionText;  // all of it; the key where there is none
        std::string mainSkillText;
        std::string subTitleText;
        std::string subSkillText;
        std::string transcendTitleText;
        std::string transcendSkillText;
    };

    ZVSkillInfoTextStruct() = default;
    ZVSkillInfoTextStruct(eSkillType type, SkillPtr skill, int level, bool withNextLevel);
    void SetInfo(eSkillType type, SkillPtr skill, int level, bool withNextLevel);  // nothing without a skill
    void SetInfo(const ZVSkillInfoTextStruct& other);  // its skill, levels, colour and titles
    std::string name() const;                          // for logs

    static std::string_view GetSkillTypeColorValue(eSkillType type);

    eSkillType skillType = eSkillType::NONE;
    SkillPtr skillTableData;
    bool isUseNextLevel = true;
    bool isUseTextEnter = true;  // lines break where the description says so
    int curLevel = 1;
    int nextLevel = 0;                        // -1: not wanted
    int levelMax = 1;                         // no next level is shown beyond it
    std::string textColorFocus = "[ffffff]";  // of the title and the values
    std::string curLevelMainTitleText;
    std::string nextLevelMainTitleText;
    std::string subSkillDefultText;  // where the description has no additional effect
    StringTextStruct titlePattern, subTitlePattern, transcendPattern;

    // Builds the texts below.
    void UpdateData();
    std::optional<LevelSkillTextStruct> curLevelTextPattern;
    std::optional<LevelSkillTextStruct> nextLevelTextPattern;

    // Without its titles; none below level 1.
    std::optional<LevelSkillTextStruct> CreateLevelSkillText(int level, const std::string& key,
                                                             std::string_view valueColor) const;

private:
    std::optional<LevelSkillTextStruct> titledText(int level, const std::string& mainTitle) const;
};

}  // namespace zorvane
