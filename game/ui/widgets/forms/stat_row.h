#pragma once

#include "engine/widgets/label.h"

namespace zorvane {

// A name on the left and its value on the right. Template "UI/StatRow".
class StatRow : public engine::Component {
    FIELDS(StatRow, engine::Component, width, m_lblName, m_lblValue)
public:
    void Show(std::string_view name, std::string_view value);
    void Show(std::string_view name, std::string_view before, std::string_view after);  // "120 ▶ 135"

    void created() override;

private:
    float width = 360;
    engine::Ref<engine::Label> m_lblName, m_lblValue;
};

}  // namespace zorvane
