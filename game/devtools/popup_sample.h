#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/scroll_view.h"

namespace zorvane {

// The engine at work on one screen, to look at and to copy from: `./run --open Popup_Sample`. A thousand players want
// to join the team; eight rows are enough to show them all.
class Popup_Sample : public engine::Component {
    FIELDS(Popup_Sample, engine::Component, m_List, m_Row, m_Portrait, m_Name, m_Shirt, m_Power, m_PowerLabel, m_Ball)
    HANDLERS(OnName, OnPower, OnClickThrow, OnClickClose)
public:
    void started() override;
    void OnName();
    void OnPower();
    void OnClickThrow();
    void OnClickClose();

private:
    void ShowRows();
    void Choose(const engine::Object& row);

    engine::Ref<engine::ScrollView> m_List;
    engine::Ref<engine::Object> m_Row;
    engine::Ref<engine::Sprite> m_Portrait;
    engine::Ref<engine::Input> m_Name;
    engine::Ref<engine::Label> m_Shirt;
    engine::Ref<engine::Slider> m_Power;
    engine::Ref<engine::Label> m_PowerLabel;
    engine::Ref<engine::Object> m_Ball;
    std::vector<engine::Ref<engine::Object>> m_Rows;
};

}  // namespace zorvane
