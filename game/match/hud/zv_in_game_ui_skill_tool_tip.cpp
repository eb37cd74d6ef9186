/*
 * Fills the tooltips that explain skills and makes single skill icons. The plain tooltip finds its
 * parts when created and shows one skill at its level, while the multi tooltip lists the skills of
 * several groups in rows that it keeps and reuses between calls. Both pass their description text
 * through the same clean-up. The icon class makes its object from a resource and then sets the
 * skill's texture on the pattern object that InitUI prepared.
 */
#include "game/match/hud/zv_in_game_ui_skill_tool_tip.h"

#include "game/match/effects/effects.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/match/skills/zv_in_game_skill_base_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Label;
using engine::Object;
using engine::Ref;
using BuffIcon = ZVInGameUITeamBuffIconObject;

COMPONENT(ZVInGameUISkillToolTip)
COMPONENT(ZVInGameUISkillToolTipMulti)
COMPONENT(ZVInGameUITeamBuffIconObject)

namespace {

constexpr float kRowHeight = 140;

// The parser fills in the values for the level. In what it returns, each "@" stands for a line
// break and "<#TAB>" is dropped, so "a@b" becomes two lines.
std::string describe(std::string_view descriptionId, int level) {
    const std::string text = ZorvaneUtil::ParserSkillDesc(descriptionId, level, "[FF5555]");
    return engine::replaceAll(engine::replaceAll(text, "@", "\n"), "<#TAB>", "");
}

}  // namespace

void ZVInGameUISkillToolTip::created() {
    skillIcon = partOf<engine::Texture>(&object(), "icon");
    skillLevel = partOf<Label>(&object(), "level");
    skillDescription = partOf<Label>(&object(), "description");
    Hide();
}

void ZVInGameUISkillToolTip::Show(const ZVInGameSkillDataStruct& inSkillDataStruct, std::string_view inIconResourceName,
                                  bool inShowLevel) {
    loadInto(skillIcon, inIconResourceName.empty() ? inSkillDataStruct.SkillIcon : inIconResourceName);
    engine::show(skillLevel, inShowLevel);
    setText(skillLevel, engine::format("Lv. {0}", inSkillDataStruct.level));
    setText(skillDescription, describe(inSkillDataStruct.DescriptionId, inSkillDataStruct.level));
    object().setActive(true);
}

// Copied from the first when it is first needed.
Ref<Object> ZVInGameUISkillToolTipMulti::rowAt(size_t index) {
    // Show asks for indexes in rising order from 0, so a missing row is the next one and lands at
    // its own index. The list must already hold its first row, which is the one copied.
    if (index < skillObjectList.size()) return skillObjectList[index];
    const Ref<Object> row = engine::world().copy(*skillObjectList.front(), &object());
    // Rows hang downwards from the first: index 2 sits at -280.
    row->setPosition({0, -kRowHeight * static_cast<float>(index), 0});
    return skillObjectList.emplace_back(row);
}

void ZVInGameUISkillToolTipMulti::Show(const Row<JAIData>& row) {
    object().setScale({0.7f, 0.7f, 0.7f});
    aiData = row;
    // The row laid out in the tooltip itself becomes index 0 and the model for the copies.
    if (skillObjectList.empty()) skillObjectList.push_back(object().find("skill"));
    // Rows left from a longer list would otherwise stay visible below the new ones.
    for (const Ref<Object>& line : skillObjectList) engine::hide(line);

    size_t count = 0;
    for (const int group : row->SkillGroupId) {
        std::string_view told;  // a skill that several events set off has a record for each
        for (const SkillPtr& skill : ZVInGameSkillManager::ins()->GetSkillGroupTableDataList(group)) {
            // Only neighbours are compared, and each group starts afresh: descriptions A, A, B, A
            // give the rows A, B, A. Records with an empty description are not merged.
            if (!told.empty() && told == skill->DescriptionId) continue;
            told = skill->DescriptionId;
            const Ref<Object> line = rowAt(count++);
            setSprite(partOf<engine::Sprite>(line, "icon"), engine::trimmed(row->AiIcon));
            setText(partOf<Label>(line, "name"), GetUIText(skill->NameId));
            setText(partOf<Label>(line, "description"), describe(skill->DescriptionId, 1));
            engine::show(line);
        }
    }
    // The background grows with the rows, so three of them make it 420 high; its width stays.
    if (const auto ground = partOf<engine::Sprite>(&object(), "bg"))
        ground->setSize(ground->width(), kRowHeight * static_cast<float>(count));
    object().setActive(true);
}

void BuffIcon::InitUI() { UIPatternObject = UIIconTitleValuePatternObject::DoCreate(&object()); }

Ref<BuffIcon> BuffIcon::DoShowIcon(const Ref<Object>& parent) {
    const Ref<Object> made = makeFx("InGame/IngameMain/UI/ZVInGameUITeamBuffIconObject", {.parent = parent});
    return made ? made->get<BuffIcon>() : nullptr;
}

Ref<BuffIcon> BuffIcon::DoShowIcon(const Ref<ZVInGameSkillBaseObject>& skill, const Ref<Object>& parent) {
    // Checked before anything is made, so that a skill without an icon leaves no empty object
    // under the parent.
    if (!skill || skill->tableData->Id <= 0 || isNoResource(skill->tableData->SkillIcon)) return nullptr;
    const IconRef icon = DoShowIcon(parent);
    if (icon) icon->UIPatternObject->SetIconTexture(skill->tableData->SkillIcon);
    return icon;
}

}  // namespace zorvane
