#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/missions/arbeit/arbeit_rules.h"

namespace zorvane {

// The attribute that one place of a job asks for, with a tick once a member has it.
class ArbeitConditionElement : public engine::Component {
    FIELDS(ArbeitConditionElement, engine::Component, m_Check, m_Icon)
public:
    void SetAttribute(int attribute);
    void SetCheck(bool isCheck) { show(m_Check, isCheck); }

private:
    engine::Ref<engine::Object> m_Check;
    engine::Ref<engine::Sprite> m_Icon;
};

// What a job asks of its team, and how much of it is met.
class ArbeitConditions : public engine::Component {
    FIELDS(ArbeitConditions, engine::Component, m_Condition_All_Check_Icon, m_Condition_All_Check_Label,
           m_ConditionRarity_Value, m_ConditionRarity_BG, m_ConditionRarity_Check, m_ConditionLevel, m_ConditionCount,
           m_ConditionAttributeList)
public:
    void UpdateConditionView(const ArbeitJob& job, const ArbeitFit& fit);

private:
    void showQualified(const JArbeitData& row, const ArbeitFit& fit);

    engine::Ref<engine::Sprite> m_Condition_All_Check_Icon, m_ConditionRarity_BG;
    engine::Ref<engine::Label> m_Condition_All_Check_Label, m_ConditionRarity_Value, m_ConditionLevel, m_ConditionCount;
    engine::Ref<engine::Object> m_ConditionRarity_Check;
    std::vector<engine::Ref<ArbeitConditionElement>> m_ConditionAttributeList;
};

}  // namespace zorvane
