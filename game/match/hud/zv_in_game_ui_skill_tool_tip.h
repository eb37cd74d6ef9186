#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"

namespace zorvane {

class UIIconTitleValuePatternObject;
class ZVInGameSkillBaseObject;
struct JAIData;
struct ZVInGameSkillDataStruct;

// Explains the skill of a block while that is held.
class ZVInGameUISkillToolTip : public engine::Component {
    FIELDS(ZVInGameUISkillToolTip, engine::Component)
public:
    // Without an icon's name, the skill's own.
    void Show(const ZVInGameSkillDataStruct& inSkillDataStruct, std::string_view inIconResourceName, bool inShowLevel);
    void Hide() { object().setActive(false); }

    void created() override;

private:
    engine::Ref<engine::Texture> skillIcon;
    engine::Ref<engine::Label> skillLevel, skillDescription;
};

// Lists the skills behind one of the boss's marks.
class ZVInGameUISkillToolTipMulti : public engine::Component {
    FIELDS(ZVInGameUISkillToolTipMulti, engine::Component)
public:
    Row<JAIData> aiData;

    void Show(const Row<JAIData>& row);
    void Hide() { object().setActive(false); }
    bool IsShow() const { return object().activeSelf(); }

private:
    engine::Ref<engine::Object> rowAt(size_t index);

    std::vector<engine::Ref<engine::Object>> skillObjectList;
};

// A skill's icon on its own.
class ZVInGameUITeamBuffIconObject : public engine::Component {
    FIELDS(ZVInGameUITeamBuffIconObject, engine::Component)
public:
    using IconRef = engine::Ref<ZVInGameUITeamBuffIconObject>;

    static IconRef DoShowIcon(const engine::Ref<engine::Object>& parent);
    // None for a skill without an icon.
    static IconRef DoShowIcon(const engine::Ref<ZVInGameSkillBaseObject>& skill,
                              const engine::Ref<engine::Object>& parent);
    void InitUI();

    void created() override { InitUI(); }

private:
    engine::Ref<UIIconTitleValuePatternObject> UIPatternObject;
};

}  // namespace zorvane
